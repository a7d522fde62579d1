"""The bishop: he drones a psalm without a throat, and rattles when he falls."""
import numpy as np

from foley import choir, cloth, groan, scrape, whoosh
from synth import chance, mix, ring, thump


def bones():
    return mix(*((at, thump(0.04, chance.uniform(900, 1900), 600), chance.uniform(0.4, 1)) for at in np.sort(chance.uniform(0, 0.45, 14))))


EFFECTS = {
    "enemies/bishop/thrust": (-19, lambda: mix((0, groan([(0, 147), (0.65, 220)], [(0, "o"), (1, "i")], 0.8, 0.6), 0.5), (0.1, ring(0.6, (1760, 0.6, 1), (2640, 0.4, 0.5)), 0.15),
                                               (0.7, whoosh(0.2, 800, 2600, 0.4), 2.5), (0.8, scrape(0.04, 3000), 0.6))),
    "enemies/bishop/death": (-16, lambda: mix((0, choir("D4 A4 F4", 1.1, "a", 0.8), 1), (0.9, bones(), 0.7))),
}
HUMS = {"enemies/bishop/floating": (-28, lambda: mix((0, choir("D3 A3", 1.6, "o", 0.3), 1), (1.1, choir("C3 G3", 1.6, "o", 0.3), 1))),
        "enemies/bishop/chasing": (-25, lambda: mix((0, choir("D4 A3", 1.4, "a", 0.7), 1), (0.2, cloth(0.5), 0.8), (0.8, cloth(0.5), 0.8)))}
