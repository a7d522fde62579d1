"""The homing turret: a woman's voice, and salt that rings and trickles."""
from foley import choir, groan, scrape, whoosh
from synth import chance, mix, ring


def crystals(length, count):
    return mix(*((length * i / count, ring(0.25, (chance.uniform(1800, 3900), 0.22, 1)), chance.uniform(0.3, 1)) for i in range(count)))


EFFECTS = {
    "enemies/homingturret/wake": (-20, lambda: mix((0, scrape(0.5, 1200, 0.9), 2), (0, crystals(0.5, 8), 0.3), (0.3, choir("E4", 0.6, "a"), 0.6))),
    "enemies/homingturret/charge": (-21, lambda: mix((0, groan([(0, 330), (1, 660)], [(0, "u"), (1, "a")], 0.1), 0.6), (0.2, crystals(0.8, 12), 0.2))),
    "enemies/homingturret/shot": (-20, lambda: mix((0, whoosh(0.45, 600, 2200), 2), (0, ring(0.5, (1320, 0.5, 1), (1980, 0.3, 0.5)), 0.4))),
    "enemies/homingturret/death": (-16, lambda: mix((0, groan([(0, 620), (0.8, 310)], [(0, "a"), (1, "u")], 0.3), 0.5), (0.1, crystals(0.9, 22), 0.3),
                                                    (0.55, scrape(1, 2200, 0.9), 2))),
}
HUMS = {"enemies/homingturret/hum": (-28, lambda: choir("E4 B4", 2, "u"))}
