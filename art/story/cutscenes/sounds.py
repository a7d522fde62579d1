"""What is heard in the openings. That of a first game follows content/clips/story/ash.json: the bell that swings out, those
who walk up the hill and leave their swords, and his candles. That of a new game plus follows again.json beside it."""
import numpy as np

from foley import bell, candle, choir, hit_iron, scrape
from synth import band, below, chance, mix, noise, seconds, shape, thump



def wind(length):
    gusts = np.interp(seconds(length), np.linspace(0, length, 15), chance.uniform(0.4, 1, 15))
    air = noise(length, lambda t, f: band(f, 420 + 160 * np.sin(t * 0.7), 0.9) + 0.25 * band(f, 1300, 0.6))[:len(gusts)]
    return air * gusts / np.abs(air).max() * shape(seconds(length), (0, 0), (0.6, 1), (length - 1, 1), (length, 0))


def candles():
    return mix(*((at, candle(), 1) for at in (0, 0.35, 0.6, 0.85, 1.1, 1.3)))


def opening():
    parts = [(0, wind(20), 0.5)]
    parts += [(at, below(bell(), 2600), loud) for at, loud in ((0.35, 0.8), (1.25, 0.5), (2.15, 0.26), (3.05, 0.1))]
    for step in range(15):                                           # fewer and fewer of them
        loud = 0.4 if step < 6 else 0.3 if step < 10 else 0.2
        parts.append((6.3 + step * 0.33 + chance.uniform(0, 0.05), mix((0, thump(0.08, 170, 70), 1), (0.01, scrape(0.07, 1500, 0.9), 0.5)), loud))
    parts += [(at, below(hit_iron(), 3400), 0.4) for at in (9.4, 10.3, 11.1)]
    return mix(*parts, (14, candles(), 1), (15.2, choir("A2 E3 A3", 4.4, "o"), 0.4))


def again():
    tolls = [(at, below(bell(), 2600), loud) for at, loud in ((1.5, 0.15), (2.4, 0.35), (3.3, 0.6), (4.2, 0.8), (5.1, 0.8))]
    return mix((0, wind(14), 0.5), *tolls, (8, candles(), 1), (9.2, choir("A2 E3 A3", 4.4, "o"), 0.4))


EFFECTS = {"cutscenes/opening": (-20, opening), "cutscenes/again": (-20, again)}
