"""Rarazod's voice, her scythe and her fire. Her music is in art/audio/music."""
import numpy as np

from foley import choir, fall, groan, hit_iron, scrape, whoosh
from synth import mix, thump, varied


def together(*sounds):
    """Each is (start, sound, loudness), whatever its own peak."""
    return mix(*((start, sound / np.abs(sound).max(), loudness) for start, sound, loudness in sounds))


def fire(length):
    return together((0, whoosh(length, 400, 1300), 1), (0, scrape(length, 2200, 1), 0.3))


EFFECTS = {"bosses/rarazod/" + name: sound for name, sound in {
    "breath": (-23, lambda: together((0, choir("A4", 0.7, "a"), 1), (0, whoosh(0.7, 900, 2600), 0.4))),
    "slash": (-16, lambda: together((0, whoosh(0.4, 2800, 700, 0.6), 1), (0, choir("D5", 0.35, "e"), 0.5))),
    "drag": (-23, lambda: together((0, scrape(1.4, 2400, 0.4), 1), (0, choir("F4", 1.2, "o"), 0.5))),
    "drag-burning": (-18, lambda: together((0, scrape(1.6, 2400, 0.4), 0.7), (0, fire(1.8), 1))),
    "rise": (-16, lambda: together((0, whoosh(0.5, 600, 3000, 0.6), 1), (0, choir("A4 D5", 0.6, "a"), 0.6))),
    "rise-burning": (-16, lambda: together((0, whoosh(0.5, 600, 3000, 0.6), 1), (0, fire(0.8), 0.8), (0, choir("A4 D5", 0.6, "a"), 0.5))),
    "sparks": (-18, lambda: together((0, scrape(1.6, 3000, 0.3), 1), (0, whoosh(1.6, 500, 2400), 0.8))),
    "fade": (-16, lambda: together((0, whoosh(0.16, 3600, 1200, 0.9), 1), (0.08, hit_iron(), 0.6))),
    "vanish": (-22, lambda: together((0, choir("D5 F5", 0.7, "u"), 1), (0, whoosh(0.6, 2400, 600), 0.5))),
    "ignite": (-16, lambda: together((0, fire(1.4), 1), (0, thump(0.5, 420, 90), 0.8))),
    "break": (-16, lambda: together((0, hit_iron(), 1), (0, fire(1.2), 0.7), (0.15, hit_iron(), 0.5))),
    "lament": (-13, lambda: together((0, groan([(0, 590), (0.5, 880), (1.8, 700), (3.4, 294)], [(0, "a"), (0.6, "o"), (1, "u")], 0.2), 1),
                                     (0.6, choir("D4 F4 A4", 3.4, "o"), 0.6), (0, fall(1.2), 0.9)))}.items()}
OFTEN = {"bosses/rarazod/blast": (-21, lambda: varied(together((0, fire(0.6), 1), (0, thump(0.25, 480, 120), 0.7))))}
