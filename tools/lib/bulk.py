"""Brushes for figures too large for edges of one pixel: broad shading, boughs that taper, thorns."""
import math

import numpy

from paint import inside, moved


def model(p, mask, tones, depth=4):
    """Four tones from dark to light: a band of shadow at the lower right, one of light and a rim at the upper left."""
    p.fill(mask, tones[1])
    p.fill(mask & ~moved(mask, depth, depth), tones[2])
    p.fill(mask & ~moved(mask, -depth, -max(1, depth - 1)), tones[0])
    p.fill(mask & ~(moved(mask, 1, 0) & moved(mask, 0, 1)), tones[3])
    return mask


def mass(p, points, tones, depth=4, within=None):
    mask = inside(list(points), p.width, p.height)
    return model(p, mask if within is None else mask & within, tones, depth)


def oval(p, x, y, wide, high):
    """A mask; wide and high are its radii."""
    across, down = numpy.meshgrid(numpy.arange(p.width) + 0.5, numpy.arange(p.height) + 0.5)
    return ((across - x) / wide) ** 2 + ((down - y) / high) ** 2 <= 1


def curve(points, steps=24):
    """Bends from the first point to the last, drawn towards those between."""
    def at(share, row):
        return row[0] if len(row) == 1 else at(share, [(a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share)
                                                       for a, b in zip(row, row[1:])])
    return [at(step / steps, points) for step in range(steps + 1)]


def bough(p, points, thick, thin, tones, thorns=0, every=5):
    """A curve whose radius goes from thick to thin, with thorns of that length on alternate sides."""
    line = curve(points, 90)
    mask = numpy.zeros((p.height, p.width), bool)
    for step, (x, y) in enumerate(line):
        radius = thick + (thin - thick) * step / 90
        mask |= oval(p, x, y, radius, radius)
        if thorns and step % (every * 3) == every and step < 88:
            way = math.atan2(line[step + 1][1] - y, line[step + 1][0] - x)
            out = way + (1.1 if step // (every * 3) % 2 else -1.1)
            foot = 2 * math.cos(way), 2 * math.sin(way)
            mask |= inside([(x - foot[0], y - foot[1]), (x + foot[0], y + foot[1]),
                            (x + (radius + thorns) * math.cos(out), y + (radius + thorns) * math.sin(out))], p.width, p.height)
    return model(p, mask, tones, max(1, round(thick / 2)))


def darker(tones):
    """For the far limbs."""
    return [tones[0], tones[0], tones[1], tones[2]]
