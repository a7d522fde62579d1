"""Brushes for figures too large for edges of one pixel: broad shading, boughs that taper, thorns."""
import math

import numpy

from paint import Picture, inside, moved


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


def scaled(p, points):
    """For a picture that is drawn inside zoomed()."""
    return [(x * p.zoom, y * p.zoom) for x, y in points]


def oval(p, x, y, wide, high):
    """A mask; wide and high are its radii."""
    across, down = p.grid()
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


def limb(thick, thin, length, tones, band=None, fist=None):
    """Hangs down from a joint that lies thick + 2 pixels below its top; a band binds its lower end."""
    p = Picture(2 * thick + 8, length + thick + thin + 8)
    x, y = thick + 4, thick + 2
    shape = bough(p, [(x, y), (x, y + length)], thick, thin, tones)
    if band:
        mass(p, [(0, y + length * 0.55), (p.width, y + length * 0.5), (p.width, y + length * 0.85), (0, y + length * 0.9)], band, 2, within=shape)
    if fist:
        model(p, oval(p, x, y + length, thin + 1, thin + 1.5), fist, 2)
    return p.outline()


def boot(length, high, tones):
    p = Picture(length + 2, high + 2)
    mass(p, [(2, 1), (length * 0.55, 1), (length * 0.62, high * 0.5), (length + 1, high * 0.75), (length + 1, high + 1), (1, high + 1)], tones, 2)
    return p.outline()


def four_limbs(arm, forearm, thigh, shin, foot):
    """The pictures of both sides, from the arguments of limb() and boot()."""
    pictures = {}
    for side in ("front", "back"):
        def toned(arguments):
            return [darker(one) if side == "back" and isinstance(one, list) else one for one in arguments]
        pictures.update({"upper-arm-" + side: limb(*toned(arm)), "forearm-" + side: limb(*toned(forearm)), "thigh-" + side: limb(*toned(thigh)),
                         "shin-" + side: limb(*toned(shin)), "foot-" + side: boot(*toned(foot))})
    return pictures
