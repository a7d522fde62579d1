"""Both husks: dry things that rustle and rattle."""
from foley import cloth, creak, groan, scrape, whoosh
from synth import mix, pluck, ring


def snip():
    return mix((0, scrape(0.08, 3200, 0.4), 2), (0.05, ring(0.12, (1900, 0.1, 1), (3100, 0.06, 0.6)), 0.4))


def rattle(length):
    return creak(length, [(0, 40), (length, 12)], (620, 980, 1700))


EFFECTS = {
    "enemies/husk/in": (-22, lambda: mix((0, rattle(0.8)[::-1], 0.3), (0.3, cloth(0.6), 2))),
    "enemies/husk/out": (-25, lambda: mix((0, cloth(0.7), 2), (0, rattle(0.6), 0.2))),
    "enemies/husk/shears": (-19, lambda: mix((0, creak(0.45, [(0, 90), (0.45, 260)], (1400, 2300)), 0.3), (0.72, whoosh(0.6, 600, 2000), 2),
                                              *((0.8 + 0.24 * number, snip(), 1) for number in range(6)))),
    "enemies/husk/spin": (-21, lambda: mix((0, creak(0.7, [(0, 20), (0.7, 120)]), 0.4), (0.65, pluck(392, 0.5, 0.8, 0.6), 0.7))),
    "enemies/husk/cut": (-19, lambda: mix((0, scrape(0.25, 1800, 0.8), 3), (0.05, rattle(0.5), 0.4))),
    "enemies/husk/crumble": (-20, lambda: mix((0, groan([(0, 340), (0.6, 180)], [(0, "e"), (1, "u")], 0.7, 1.5), 0.5), (0.1, rattle(0.7), 0.4))),
}
