"""Brushes for large pictures: more tones between those of a material, and grain that breaks up the steps between them."""
import math

import numpy

from paint import colour

ORDER = numpy.array([[0, 8, 2, 10], [12, 4, 14, 6], [3, 11, 1, 9], [15, 7, 13, 5]]) / 16


def finer(tones):
    """A row of colours with one more between each two."""
    numbers = [numpy.array(colour(tone)[:3], float) for tone in tones]
    between = [[one, (one + other) / 2] for one, other in zip(numbers, numbers[1:])]
    return numpy.array([tone for pair in between for tone in pair] + numbers[-1:]).round().astype(numpy.uint8)


def dithered(p):
    """From 0 to 1 in a pattern of 4 by 4: added before rounding down, it seems to make steps between the steps."""
    return numpy.tile(ORDER, (p.height // 4 + 1, p.width // 4 + 1))[:p.height, :p.width]


def folds(height, width, seed, length, strength):
    """Streaks downwards about 0, each about as long as `length`."""
    dice = numpy.random.default_rng(seed)
    noise = dice.standard_normal((height + length * 4, width + 8))
    noise = sum(noise[at:at + height] for at in range(0, length * 4, 2)) / math.sqrt(length * 2)
    return (noise[:, :width] + noise[:, 1:width + 1] * 1.2 + noise[:, 2:width + 2]) / 2 * strength


def toned(p, mask, tones, light):
    """Fills a mask with the tones of `finer`, as numbered by the light of each pixel."""
    p.pixels[mask, :3] = tones[numpy.clip(numpy.round(light[mask]).astype(int), 0, len(tones) - 1)]
    p.pixels[mask, 3] = 255
