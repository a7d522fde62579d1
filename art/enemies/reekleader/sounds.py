"""The reek leader wheezes, and calls with a leper's clapper."""
from foley import groan, scrape, whoosh
from synth import mix, ring, thump


def clack():
    return mix((0, ring(0.08, (820, 0.06, 1), (1370, 0.04, 0.7)), 1), (0, scrape(0.01, 2500), 0.5))


EFFECTS = {
    "enemies/reekleader/idle": (-28, lambda: mix((0, whoosh(0.9, 500, 1100), 1), (1, groan([(0, 110), (0.8, 92)], [(0, "o"), (1, "u")], 0.9, 0.7), 0.25))),
    "enemies/reekleader/call": (-19, lambda: mix(*((0.1 + step * 0.11, clack(), 0.8) for step in range(6)), (0, groan([(0, 130), (0.75, 196)], [(0, "o"), (1, "a")], 0.9, 0.4), 0.5),
                                                 (0.8, whoosh(0.5, 500, 1400), 2))),
    "enemies/reekleader/death": (-16, lambda: mix((0, groan([(0, 150), (0.55, 260)], [(0, "a"), (1, "e")], 1), 0.6), (0.55, thump(0.15, 600, 150), 1), (0.55, scrape(0.9, 900, 1), 1.2))),
}
