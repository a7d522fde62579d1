"""The stoker: iron boots, a wheezing pump, and the roar of his jet."""
import numpy as np

from foley import creak, groan, hit_iron, scrape, whoosh
from synth import band, chance, mix, noise, ring, thump


def roar(length):
    flames = noise(length, lambda t, f: (band(f, 520, 0.9) + 0.4 * band(f, 1900, 0.7)) * np.interp(t, [0, 0.1, length - 0.3, length], [0, 1, 0.8, 0]))
    return mix((0, flames, 1), *((at, scrape(0.01, 3200, 0.6), 0.5) for at in chance.uniform(0, length - 0.1, 18)))


EFFECTS = {
    "enemies/firethrower/step": (-28, lambda: mix((0, thump(0.1, 460, 200), 1), (0, ring(0.12, (930, 0.1, 1), (1510, 0.07, 0.6)), 0.3))),
    "enemies/firethrower/pump": (-20, lambda: mix(*((at, whoosh(0.26, pitch, pitch * 2.2), 1) for at, pitch in ((0, 450), (0.33, 620), (0.64, 900))),
                                                  (0, creak(0.8, [(0, 30), (0.8, 110)], (640, 1130, 1900)), 0.04))),
    "enemies/firethrower/jet": (-19, lambda: roar(1.4)),
    "enemies/firethrower/death": (-16, lambda: mix((0, groan([(0, 150), (0.7, 96)], [(0, "u"), (1, "m")], 1), 0.6), (0.45, whoosh(0.55, 900, 3200), 1),
                                                    (0.98, hit_iron(), 1), (0.98, roar(0.6), 1.5))),
}
