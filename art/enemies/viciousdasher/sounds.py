"""The dasher: a sneer, and thin steel."""
from foley import groan, scrape, whoosh
from synth import mix, ring

EFFECTS = {
    "enemies/viciousdasher/salute": (-21, lambda: mix((0, groan([(0, 250), (0.1, 330)], [(0, "e"), (1, "a")], 0.2, 0.5), 0.7),
                                                       (0.15, groan([(0, 350), (0.22, 240)], [(0, "a"), (1, "a")], 0.2, 0.4), 1))),
    "enemies/viciousdasher/lunge": (-21, lambda: whoosh(0.38, 700, 2600, 0.1)),
    "enemies/viciousdasher/thrust": (-21, lambda: mix((0, ring(0.35, (2350, 0.35, 1), (3520, 0.25, 0.6)), 0.12), (0, scrape(0.2, 3200, 0.3), 0.6),
                                                       (0.38, whoosh(0.13, 1500, 3600), 2))),
    "enemies/viciousdasher/death": (-16, lambda: groan([(0, 300), (0.1, 410), (0.8, 170)], [(0, "i"), (0.3, "e"), (1, "o")], 0.5, 0.45)),
}
