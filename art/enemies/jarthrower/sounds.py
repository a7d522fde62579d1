"""The jar thrower: a carrier's cry, bare feet, and brine that slops in clay."""
from foley import groan, scrape, whoosh
from synth import chance, mix, ring, thump


def slop(count, every=0.09):
    return mix(*((i * every, thump(0.08, pitch, pitch * 1.5, 0.03), 1) for i, pitch in enumerate(chance.uniform(330, 560, count))))


def shatter():
    return mix((0, scrape(0.35, 1800, 1), 3), *((at, ring(0.1, (chance.uniform(1100, 3200), 0.08, 1)), 0.5) for at in chance.uniform(0, 0.25, 9)))


EFFECTS = {
    "enemies/jarthrower/step": (-28, lambda: mix((0, scrape(0.06, 1400, 0.7), 2), (0.05, slop(1), 0.3))),
    "enemies/jarthrower/run": (-28, lambda: mix((0, scrape(0.06, 1700, 0.7), 2), (0.03, slop(2, 0.06), 0.4))),
    "enemies/jarthrower/drink": (-22, lambda: slop(5, 0.22)),
    "enemies/jarthrower/jump": (-20, lambda: mix((0, groan([(0, 170), (0.45, 260)], [(0, "e"), (0.7, "o"), (1, "u")], 0.5), 0.6), (0.45, whoosh(0.3, 500, 1300), 2))),
    "enemies/jarthrower/landing": (-20, lambda: mix((0, thump(0.12, 480, 170), 1), (0.05, slop(3), 0.5))),
    "enemies/jarthrower/throw": (-19, lambda: mix((0, groan([(0, 300), (0.25, 350), (0.45, 240)], [(0, "a"), (0.5, "u"), (1, "a")], 0.5), 0.6), (0.42, whoosh(0.22, 700, 1900), 2))),
    "enemies/jarthrower/shatter": (-19, shatter),
    "enemies/jarthrower/death": (-16, lambda: groan([(0, 310), (0.9, 120)], [(0, "a"), (1, "o")], 0.8)),
}
