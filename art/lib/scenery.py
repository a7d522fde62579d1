"""What a zone's looks are made of: a sky, skylines, ground and a wall, each from a few tones.

art/world/hill/pictures.py shows all of them in use. Everything repeats sideways without a seam.
"""
import math
import random

import numpy

from grain import finer, toned
from paint import Picture, colour


def grid(p):
    """The row and the column of each pixel."""
    return numpy.meshgrid(numpy.arange(p.height), numpy.arange(p.width), indexing="ij")


def waves(width, seed, *swings):
    """A height for each column: a sum of waves, each (how often it fits into the width, how high it is)."""
    dice, x = random.Random(seed), numpy.arange(width) / width
    return sum(high * numpy.sin(2 * math.pi * (often * x + dice.random())) for often, high in swings)


def strokes(width, height):
    """About 0: what frays the bands of a sky, in long strokes that rise to the left."""
    rows, columns = numpy.meshgrid(numpy.arange(height), numpy.arange(width), indexing="ij")
    dice = numpy.random.default_rng(7)
    return dice.random((height // 2 + 1, width // 9 + 2))[rows // 2, (columns + rows * 5) // 9 % (width // 9 + 1)] - 0.5


def sky(bands):
    """A screen of (first row, tone) bands, with one more between each two."""
    p = Picture(640, 360)
    tops = [top for top, _ in bands] + [max(360, bands[-1][0] + 60)]
    place = numpy.interp(numpy.arange(360), [(top + below) / 2 for top, below in zip(tops, tops[1:])], range(0, len(bands) * 2, 2))
    tones = finer([tone for _, tone in bands])
    toned(p, numpy.ones((360, 640), bool), tones, place[:, None] + strokes(640, 360) * 0.9)
    return p


def ridge(p, line, tone, rim):
    """Fills all below a line that has a row for each column, with a lit edge."""
    under = grid(p)[0] - numpy.round(line)
    p.fill(under >= 0, tone)
    p.fill(under == 0, rim)
    return line


def cloud(p, x, y, width, tones):
    """A flat bank of cloud, lit from below."""
    body, lit = tones
    dice = random.Random(x + y)
    rows, columns = grid(p)
    mask = numpy.zeros((p.height, p.width), bool)
    for _ in range(9):
        middle, half = x + dice.uniform(-0.35, 0.35) * width, dice.uniform(0.12, 0.3) * width
        mask |= ((columns - middle) / half) ** 2 + ((rows - y + dice.uniform(0, 9)) / dice.uniform(3, 8)) ** 2 < 1
    p.fill(mask, body)
    p.fill(mask & ~numpy.roll(mask, -2, 0), lit)


def fieldstones(width, height, tones, seed, size=14):
    """A wall of rough stones in (joint, dark, middle, light)."""
    p = Picture(width, height)
    dice = random.Random(seed)
    rows, columns = grid(p)
    stones = [(x + dice.uniform(0, size), y + dice.uniform(0, size * 0.4))
              for y in range(0, height, size * 3 // 4) for x in range(0, width, size * 3 // 2)]

    def across(place, middle, span):
        return (place - middle + span / 2) % span - span / 2
    nearest = numpy.argmin([across(columns, x, width) ** 2 + 3 * across(rows, y, height) ** 2 for x, y in stones], 0)
    faces = numpy.array([colour(dice.choice(tones[1:3])) for _ in stones], numpy.uint8)
    p.pixels = faces[nearest]
    p.fill(nearest != numpy.roll(nearest, 1, 0), tones[3])
    p.fill((nearest != numpy.roll(nearest, -1, 0)) | (nearest != numpy.roll(nearest, -1, 1)), tones[0])
    return p


def glowing(tones, light, top=0.0, bottom=1.0, width=640, height=360, reach=150, strength=0.5):
    """A sky whose bands bend around a light at (x, y), and fray in long strokes."""
    p = Picture(width, height)
    x, y = p.grid()
    away = numpy.hypot(x - light[0], (y - light[1]) * 1.15)
    shade = top + (bottom - top) * numpy.minimum(y / light[1], 1) ** 1.25
    shade = shade * (1 - strength * 0.5) + strength * numpy.exp(-away / reach)
    index = numpy.clip(shade * len(tones) + strokes(width, height) * 0.55, 0, len(tones) - 1).astype(int)
    p.pixels[:] = numpy.array([colour(tone) for tone in tones], numpy.uint8)[index]
    return p


def spire(p, x, foot, width, height, tone, rim, window):
    """A tower with a steep roof, lit from behind on its left."""
    p.box(x - width / 2, foot - height, width, height + 12, tone)
    p.shape([(x - width / 2 - 2, foot - height), (x, foot - height - width * 1.9), (x + width / 2 + 2, foot - height)], tone)
    p.box(x - width / 2, foot - height, 1, height, rim)
    p.line([(x - width / 2 - 2, foot - height), (x, foot - height - width * 1.9)], rim)
    if window and width > 7:
        p.box(x - 1, foot - height + width * 0.6, 2, 4, window)


def town(p, line, tones, count, seed, window, tallest=34):
    """Towers along a line that has a row for each column."""
    body, rim = tones
    dice = random.Random(seed)
    for _ in range(count):
        x = dice.uniform(0, p.width)
        spire(p, x, line[int(x) % p.width] + 3, dice.randrange(6, 15), dice.uniform(8, tallest), body, rim,
              window if dice.random() < 0.4 else None)


def belfry(p, x, foot, size, tones, window):
    """The tower of the bell, from afar."""
    body, rim = tones

    def part(points, tone=body):
        p.shape([(x + right * size, foot - up * size) for right, up in points], tone)
    part([(-0.34, -0.2), (-0.26, 1.5), (0.26, 1.5), (0.34, -0.2)])
    part([(-0.34, 1.5), (-0.34, 1.62), (0.34, 1.62), (0.34, 1.5)])
    for side in (-0.26, -0.04, 0.18):
        part([(side, 1.6), (side, 2.15), (side + 0.08, 2.15), (side + 0.08, 1.6)])
    part([(-0.4, 2.12), (0, 3.1), (0.4, 2.12)])
    part([(-0.02, 3), (-0.02, 3.4), (0.02, 3.4), (0.02, 3)])
    part([(-0.16, 1.75), (-0.1, 2.05), (0.1, 2.05), (0.16, 1.75)])
    p.line([(x - 0.4 * size, foot - 2.12 * size), (x, foot - 3.1 * size)], rim)
    p.line([(x - 0.26 * size, foot - 1.5 * size), (x - 0.34 * size, foot)], rim)
    p.box(x - 1, foot - size, 3, 6, window)
