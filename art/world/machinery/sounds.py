"""Platforms, traps and pools."""
import numpy as np

from foley import chain, cloth, creak, scrape, whoosh
from synth import RATE, Loop, band, chance, mix, noise, ring, seconds, shape, thump
from world.mechanisms.sounds import knocks, metal, roar


def crackle(length, count):
    return mix(*((chance.uniform(0, length), scrape(0.012, chance.uniform(1500, 3800), 0.6), chance.uniform(0.2, 1)) for _ in range(count)))


def bubbles(length, count):
    t = seconds(0.09)
    return mix(*((chance.uniform(0, length), np.sin(2 * np.pi * np.cumsum(chance.uniform(320, 700) * (1 + 9 * t)) / RATE) * np.sin(np.pi * t / 0.09) ** 2,
                  chance.uniform(0.4, 1)) for _ in range(count)))


def glass(*pitches):
    return mix(*((0.06 * number, ring(0.6, (pitch, 0.6, 1), (pitch * 2.01, 0.3, 0.3)), 1) for number, pitch in enumerate(pitches)))


def endless(length, sound):
    """What is longer than the loop goes on at its beginning."""
    piece = Loop(length)
    piece.add(0, sound)
    return piece.samples[0]


def rush(length, centre):
    """Noise that fades in and out over a quarter of a second, to overlap itself."""
    t = seconds(length + 0.25)
    return noise(length + 0.25, lambda _, f: band(f, centre, 0.9))[:len(t)] * np.sqrt(shape(t, (0, 0), (0.25, 1), (length, 1), (length + 0.25, 0)))


EFFECTS = {
    "level/ash-gathers": (-25, lambda: roar(0.5, 1300)[::-1]),
    "level/ash-falls": (-24, lambda: mix((0, roar(0.6, 900), 1), (0, knocks(0.5, 10, 500, 1200), 0.3))),
    "level/path-shows": (-27, lambda: glass(880, 1109, 1319)),
    "level/path-fades": (-28, lambda: glass(1109, 880, 659)),
    "level/board-creaks": (-22, lambda: creak(0.6, [(0, 34), (0.6, 70)])),
    "level/root": (-23, lambda: mix((0, creak(1.5, [(0, 22), (0.8, 48), (1.5, 30)]), 1), (0, knocks(1.4, 14, 900, 2200), 0.4))),
    "level/lightning": (-21, lambda: mix((0, scrape(0.35, 2200, 1.2), 1), (0, crackle(0.3, 24), 0.8), (0, thump(0.2, 420, 120), 0.5))),
    "level/mud": (-24, lambda: mix((0, bubbles(0.2, 5), 0.6), (0, scrape(0.2, 700, 0.8), 1))),
    "level/poison": (-24, lambda: mix((0, roar(0.35, 2600), 0.7), (0, bubbles(0.25, 4), 0.5))),
    "level/pour-ends": (-26, lambda: mix((0, scrape(0.9, 1000, 0.9), 1), (0.1, bubbles(0.7, 6), 0.3))),
    "level/lift-halts": (-21, lambda: mix((0, metal(340, 0.5), 0.6), (0, thump(0.25, 240, 80), 1), (0.03, chain(0.3, 6), 0.3))),
}
OFTEN = {
    "level/blade-swings": (-23, lambda: mix((0, creak(0.2, [(0, 60), (0.2, chance.uniform(75, 110))]), 0.15), (0.3, whoosh(0.9, 300, chance.uniform(950, 1300)), 1))),
    "level/pages": (-27, lambda: cloth(chance.uniform(0.16, 0.28), chance.uniform(0.8, 1.7))),
}
LOOPS = {
    "level/elm-fire": (-30, lambda: endless(2, mix((0, crackle(2, 36), 1), (0, rush(2, 600), 0.2))), 2),
    "level/elm-charge": (-26, lambda: endless(1, sum(np.sin(2 * np.pi * 165 * k * seconds(1)) / k for k in range(2, 12)) * (1 + 0.5 * np.sin(2 * np.pi * 18 * seconds(1)))), 2),
    "level/furnace": (-26, lambda: endless(3, mix((0, rush(3, 420), 1), (0, crackle(3, 20), 0.5))), 2),
    "level/vat": (-27, lambda: endless(3, mix((0, bubbles(3, 26), 1), (0, rush(3, 700), 0.25))), 2),
    "level/pour": (-26, lambda: endless(2, mix((0, rush(2, 1000), 1), (0, bubbles(2, 24), 0.3))), 2),
    "level/chains-run": (-26, lambda: endless(2, mix((0, chain(2, 30), 0.4), (0, rush(2, 400), 0.6), *((beat / 4, metal(420, 0.08), 0.6) for beat in range(8)))), 2),
}
