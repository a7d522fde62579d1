"""Small pixel pictures from shapes: polygons filled pixel by pixel, shaded in a few tones, never smoothed.

Points are pixels with y downwards, and shapes may hang over the edge. Light falls from above and behind
(the upper left of a figure that faces right).
"""
import contextlib
import json
import pathlib

import numpy
from PIL import Image

PICTURES = pathlib.Path(__file__).resolve().parents[2] / "content" / "pictures"

INK = "0c0a10"

# Each material is a row of tones from dark to light.
CLOTH = ["16131d", "262030", "3b3244", "594b5c"]
IRON = ["1d1f29", "3b404d", "6b7280", "a3a9a8", "e2e1d0"]
LEATHER = ["1f1413", "3a2420", "5c3a2b", "83573a"]
RED = ["3d0b14", "741420", "b82428", "ea5136"]
GOLD = ["4d2c14", "94602a", "dba043", "ffe49a"]
SKIN = ["3b2729", "6c4a42", "a0775e", "cfa884"]
LINEN = ["3a3236", "6b5e58", "a59377", "d8c7a0"]
BONE = ["443a38", "85745f", "c2ad86", "efe2b8"]
STONE = ["17141a", "262128", "3a3238", "55494a", "776559", "a08a6c", "cbb58a"]
WOOD = ["1a1215", "2f1f1d", "4c3328", "6f4d36", "947049"]
FLAME = ["b82428", "ee7a2c", "ffc94f", "fff4c4"]
ASH = ["201c22", "3b353b", "625a5b", "948a80", "c9c0ab"]


def colour(text, alpha=255):
    if len(text) == 8:
        alpha = int(text[6:], 16)
    return int(text[0:2], 16), int(text[2:4], 16), int(text[4:6], 16), alpha


def inside(points, width, height):
    """The pixels whose centres lie in the polygon."""
    found = numpy.zeros((height, width), bool)
    columns, rows = (slice(max(int(min(along)) - 1, 0), max(int(max(along)) + 2, 0)) for along in zip(*points))
    part = found[rows, columns]  # most shapes are far smaller than the picture
    x, y = numpy.arange(width)[columns] + 0.5, numpy.arange(height)[rows, None] + 0.5
    for (ax, ay), (bx, by) in zip(points, points[1:] + points[:1]):
        if ay == by:
            continue
        crosses = (ay > y) != (by > y)
        part ^= crosses & (x < ax + (y - ay) * (bx - ax) / (by - ay))
    return found


def extent(mask):
    """The rows and columns between which the mask has pixels."""
    return tuple(slice(found[0], found[-1] + 1) if len(found) else slice(0)
                 for found in (numpy.flatnonzero(mask.any(axis=across)) for across in (1, 0)))


def moved(mask, right, down):
    """The mask moved by whole pixels; what comes in from the edge is empty."""
    height, width = mask.shape
    result = numpy.zeros_like(mask)
    result[max(0, down):height + min(0, down), max(0, right):width + min(0, right)] = \
        mask[max(0, -down):height + min(0, -down), max(0, -right):width + min(0, -right)]
    return result


@contextlib.contextmanager
def zoomed(factor):
    """Pictures that are drawn inside it come out larger or smaller, with edges and lines still one pixel thick."""
    Picture.zoom = factor
    yield
    Picture.zoom = 1


class Picture:
    zoom = 1

    def __init__(self, width, height):
        width, height = round(width * self.zoom), round(height * self.zoom)
        self.width, self.height = width, height
        self.pixels = numpy.zeros((height, width, 4), numpy.uint8)

    @property
    def mask(self):
        return self.pixels[..., 3] > 0

    def grid(self):
        """How far right and how far down the middle of each pixel lies."""
        return numpy.meshgrid(numpy.arange(self.width) + 0.5, numpy.arange(self.height) + 0.5)

    def fill(self, mask, tone):
        place = extent(mask)
        self.pixels[place][mask[place]] = colour(tone)
        return mask

    def shape(self, points, tones, within=None):
        """A polygon in one tone, or in (dark, middle, light): lit from the upper left, dark at the lower right."""
        mask = inside([(x * self.zoom, y * self.zoom) for x, y in points], self.width, self.height)
        if within is not None:
            mask &= within
        return self.shade(mask, tones)

    def shade(self, mask, tones):
        if isinstance(tones, str):
            return self.fill(mask, tones)
        dark, middle, light = tones
        self.fill(mask, middle)
        self.fill(mask & ~(moved(mask, -1, 0) & moved(mask, 0, -1)), dark)
        self.fill(mask & ~(moved(mask, 1, 0) & moved(mask, 0, 1)), light)
        return mask

    def box(self, x, y, width, height, tones):
        return self.shape([(x, y), (x + width, y), (x + width, y + height), (x, y + height)], tones)

    def disc(self, x, y, radius, tones, within=None):
        across, down = self.grid()
        mask = (across - x * self.zoom) ** 2 + (down - y * self.zoom) ** 2 <= (radius * self.zoom) ** 2
        if within is not None:
            mask &= within
        return self.shade(mask, tones)

    def line(self, points, tone, within=None):
        """A line one pixel thick through all points."""
        for (ax, ay), (bx, by) in zip(points, points[1:]):
            steps = int(max(abs(bx - ax), abs(by - ay), 1) * max(self.zoom, 1))
            step = numpy.arange(steps + 1)
            x, y = (numpy.floor((a + (b - a) * step / steps) * self.zoom + 0.5).astype(int) for a, b in ((ax, bx), (ay, by)))
            seen = (x >= 0) & (x < self.width) & (y >= 0) & (y < self.height)
            x, y = x[seen], y[seen]
            if within is not None:
                x, y = x[within[y, x]], y[within[y, x]]
            self.pixels[y, x] = colour(tone)

    def dot(self, x, y, tone, within=None):
        x, y = int(numpy.floor(x * self.zoom + 0.5)), int(numpy.floor(y * self.zoom + 0.5))
        if 0 <= x < self.width and 0 <= y < self.height and (within is None or within[y, x]):
            self.pixels[y, x] = colour(tone)

    def plot(self, x, y, rows, tones):
        """Pixels by hand: each letter of a row is a key of `tones`; a blank or a dot leaves what is there."""
        for down, row in enumerate(rows):
            for right, letter in enumerate(row):
                if letter in tones:
                    self.dot(x + right, y + down, tones[letter])

    def paste(self, other, x, y, flip=False):
        pixels = other.pixels[:, ::-1] if flip else other.pixels
        for down in range(other.height):
            for right in range(other.width):
                if pixels[down, right, 3] and 0 <= y + down < self.height and 0 <= x + right < self.width:
                    self.pixels[y + down, x + right] = pixels[down, right]

    def cut(self, x, y, width, height):
        part = Picture(width, height)
        part.pixels = self.pixels[y:y + height, x:x + width].copy()
        return part

    def erase(self, mask):
        self.pixels[mask] = 0

    def outline(self, tone=INK):
        """A dark edge around everything, so that limbs stay apart where they cross."""
        mask = self.mask
        around = moved(mask, 1, 0) | moved(mask, -1, 0) | moved(mask, 0, 1) | moved(mask, 0, -1)
        self.fill(around & ~mask, tone)
        return self

    def save(self, name, **more):
        """`more` goes into a file beside the picture: its pivot, the border that is not stretched."""
        path = PICTURES / (name + ".png")
        path.parent.mkdir(parents=True, exist_ok=True)
        Image.fromarray(self.pixels, "RGBA").save(path, optimize=True)
        if more:
            path.with_suffix(".json").write_text(json.dumps(more) + "\n")
        return self
