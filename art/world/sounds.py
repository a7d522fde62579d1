"""Doors, levers and the other things of the levels."""
import numpy as np

from foley import bell, candle, chain, creak, guilt, hit_iron, scrape, whoosh
from synth import band, below, mix, noise, ring, seconds, shape, thump


def door():
    return mix((0, creak(1.0, [(0, 34), (0.4, 62), (0.8, 48), (1, 30)]), 0.35), (0, scrape(0.9, 300, 0.7, 2), 0.5),
               (1.02, thump(0.4, 120, 38), 1.1), (1.02, ring(0.4, (86, 0.35, 1), (143, 0.25, 0.7), (231, 0.15, 0.4)), 0.7),
               (1.05, hit_iron(), 0.13))


def lever():
    return mix((0, creak(0.3, [(0, 70), (0.3, 130)], (520, 990, 1730)), 0.3), (0.31, hit_iron(), 0.5),
               (0.31, thump(0.2, 160, 60), 0.7), (0.42, chain(0.4, 9), 0.25))


def lever_pulls():
    """Its chain runs through the wall to what it moves, which may be out of sight."""
    wall = mix((0, chain(1.1, 40), 1), *((tooth / 6, thump(0.12, 210, 90), 0.6) for tooth in range(7)))
    return mix((0, lever(), 1), (0.5, below(wall, 1400), 0.8))


def chest():
    return mix((0, hit_iron(), 0.18), (0.09, creak(0.45, [(0, 45), (0.3, 95), (0.45, 70)]), 0.35),
               (0.56, ring(0.3, (152, 0.2, 1), (271, 0.14, 0.7), (488, 0.08, 0.4)), 0.7), (0.56, thump(0.12, 140, 70), 0.5))


def censer():
    return mix((0, chain(0.55, 16), 0.4), (0.05, whoosh(0.5, 140, 480), 0.7),
               (0.3, ring(0.5, (640, 0.4, 1), (1515, 0.3, 0.6), (2630, 0.2, 0.4)), 0.12))


def portal():
    t = seconds(1.8)
    churn = noise(1.8, lambda now, f: band(f, 260 + 160 * np.sin(now * 17), 0.25) + 0.3 * band(f, 1900, 0.2))
    return mix((0, churn * shape(t, (0, 0), (0.5, 1), (1.8, 0)), 0.8), (0.1, guilt()[:int(1.6 * 44100)], 0.5))


EFFECTS = {
    "level/bell": (-20, bell),
    "level/door": (-20, door),
    "level/lever": (-21, lever),
    "level/lever-pulls": (-21, lever_pulls),
    "level/chest": (-21, chest),
    "level/candle": (-24, candle),
    "level/censer": (-25, censer),
    "level/guilt-vanish": (-22, lambda: guilt(0.5)),
    "level/portal": (-24, portal),
}
HUMS = {"level/portal-hum": (-30, portal)}
