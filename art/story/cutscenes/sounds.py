"""What is heard in the opening, by the times of content/clips/story/ash.json: the bell that swings out, those who walk up
the hill and leave their swords, and his candles."""
import numpy as np

from foley import bell, candle, choir, hit_iron, scrape
from synth import band, below, chance, mix, noise, seconds, shape, thump

LENGTH = 20


def wind():
    gusts = np.interp(seconds(LENGTH), np.linspace(0, LENGTH, 15), chance.uniform(0.4, 1, 15))
    air = noise(LENGTH, lambda t, f: band(f, 420 + 160 * np.sin(t * 0.7), 0.9) + 0.25 * band(f, 1300, 0.6))[:len(gusts)]
    return air * gusts / np.abs(air).max() * shape(seconds(LENGTH), (0, 0), (0.6, 1), (LENGTH - 1, 1), (LENGTH, 0))


def opening():
    parts = [(0, wind(), 0.5)]
    parts += [(at, below(bell(), 2600), loud) for at, loud in ((0.35, 0.8), (1.25, 0.5), (2.15, 0.26), (3.05, 0.1))]
    for step in range(15):                                           # fewer and fewer of them
        loud = 0.4 if step < 6 else 0.3 if step < 10 else 0.2
        parts.append((6.3 + step * 0.33 + chance.uniform(0, 0.05), mix((0, thump(0.08, 170, 70), 1), (0.01, scrape(0.07, 1500, 0.9), 0.5)), loud))
    parts += [(at, below(hit_iron(), 3400), 0.4) for at in (9.4, 10.3, 11.1)]
    parts += [(12 + at, candle(), 1) for at in (2.0, 2.35, 2.6, 2.85, 3.1, 3.3)]
    parts.append((15.2, choir("A2 E3 A3", 4.4, "o"), 0.4))
    return mix(*parts)


EFFECTS = {"cutscenes/opening": (-20, opening)}
