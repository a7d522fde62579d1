"""The salt stamper: boots that crunch, a snore under a hat, and salt that cracks and bursts."""
import numpy as np

from foley import chain, creak, groan, scrape, whoosh
from synth import chance, mix, ring, thump


def crunch(length, grains):
    return mix(*((at, scrape(0.02, chance.uniform(1200, 3600), 0.5), chance.uniform(0.3, 1)) for at in np.sort(chance.uniform(0, length, grains))))


EFFECTS = {
    "enemies/varivo/step": (-25, lambda: mix((0, thump(0.2, 400, 110), 1), (0.01, crunch(0.14, 12), 0.7))),
    "enemies/varivo/snore": (-25, lambda: groan([(0, 62), (0.5, 74), (0.9, 58)], [(0, "o"), (0.5, "a"), (1, "u")], 1.6, 0.8)),
    "enemies/varivo/heave": (-18, lambda: mix((0.1, groan([(0, 78), (0.7, 124)], [(0, "e"), (0.5, "a"), (1, "a")], 1.2), 0.7), (0.2, creak(0.5, [(0, 24), (0.5, 60)]), 0.15),
                                               (0.8, whoosh(0.16, 320, 800), 3), (0.95, crunch(0.3, 26), 1))),
    "enemies/varivo/grunt": (-22, lambda: groan([(0, 104), (0.18, 84)], [(0, "a"), (1, "o")], 1.2)),
    "enemies/varivo/death": (-16, lambda: groan([(0, 118), (0.4, 126), (1.5, 54)], [(0, "e"), (0.4, "a"), (1, "o")], 1.3)),
    "enemies/varivo/burst": (-19, lambda: mix((0, crunch(0.3, 14), 0.6), (0.3, thump(0.12, 620, 200), 0.8), (0.3, crunch(0.1, 20), 1),
                                               (0.31, ring(0.4, (1870, 0.3, 1), (2790, 0.25, 0.7), (3610, 0.2, 0.5)), 0.2))),

    # The one in chains, whose voice is thin and old.
    "enemies/varivo/chained-step": (-25, lambda: mix((0, thump(0.2, 340, 95), 1), (0.01, crunch(0.1, 8), 0.5), (0.05, chain(0.22, 7), 0.35))),
    "enemies/varivo/chained-snore": (-25, lambda: mix((0, groan([(0, 96), (0.4, 118), (0.8, 88)], [(0, "u"), (0.5, "e"), (1, "u")], 1.0, 1.1), 1), (0.5, chain(0.4, 5), 0.12))),
    "enemies/varivo/chained-heave": (-18, lambda: mix((0.05, chain(0.7, 16), 0.35), (0.1, groan([(0, 128), (0.7, 196)], [(0, "u"), (0.5, "e"), (1, "a")], 0.9), 0.7),
                                                       (0.8, whoosh(0.16, 320, 800), 3), (0.95, crunch(0.3, 26), 1))),
    "enemies/varivo/chained-death": (-16, lambda: mix((0, groan([(0, 190), (0.5, 170), (1.6, 82)], [(0, "a"), (0.4, "e"), (1, "u")], 1.0), 1), (1.1, chain(0.6, 18), 0.4))),

    # The one who roars.
    "enemies/varivo/roaring-heave": (-18, lambda: mix((0.05, groan([(0, 62), (0.25, 92), (0.8, 74)], [(0, "o"), (0.4, "a"), (1, "a")], 2.4, 0.5), 1),
                                                       (0.8, whoosh(0.16, 320, 800), 3), (0.95, crunch(0.3, 26), 1))),
    "enemies/varivo/roaring-death": (-16, lambda: groan([(0, 84), (0.3, 112), (0.9, 80), (1.7, 40)], [(0, "a"), (0.5, "a"), (1, "o")], 2.4, 0.5)),
}
