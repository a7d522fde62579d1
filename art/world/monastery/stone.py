"""Hewn stone, its colours, and the pointed arch: what the monastery and the places below and above it share."""
import random

import numpy

from paint import STONE, colour

S = STONE
WALL = ["40373f", "4f454d", "574c54", "63575d"]  # behind the game: at least 30 of 255 lighter than a dark cloak
BOARD = ["2a140c", "5a2f16", "8f5222", "c27c34", "f0b45c"]  # the warm wood of what is played on; no decoration wears it


def masonry(p, mask, tones, height=8, seed=1, lit=True):
    """Courses of hewn blocks that repeat over the picture's width; tones are (joint, dark, middle, light)."""
    dice = random.Random(seed)
    joint, dark, middle, light = tones
    for row, top in enumerate(range(0, p.height, height)):
        cuts = sorted({(dice.randrange(3, 9) + x) % p.width for x in range(row % 2 * 8, p.width + row % 2 * 8, 16)})
        for start, end in zip(cuts, cuts[1:] + [cuts[0] + p.width]):
            face = dice.choice((dark, middle, middle))
            for x in range(start, end):
                for y in range(top, min(top + height, p.height)):
                    tone = joint if x == start or y == top + height - 1 else light if lit and y == top and face == middle else face
                    if mask[y, x % p.width]:
                        p.pixels[y, x % p.width] = colour(tone)
            if dice.random() < 0.25:                                # a crack, drawn once and short
                x, y = start + (end - start) // 2, top + 1
                for step in range(height - 2):
                    if mask[min(y + step, p.height - 1), x % p.width]:
                        p.pixels[min(y + step, p.height - 1), x % p.width] = colour(joint)
                    x += dice.choice((-1, 0, 1))


def everywhere(p):
    return numpy.ones((p.height, p.width), bool)


def pointed(x, foot, width, height):
    """The outline of a pointed arch that stands on its foot."""
    half, spring = width / 2, foot - height + width * 0.85
    left = [(x + half * (t ** 1.6), spring - (spring - foot + height) * t ** 0.75) for t in [step / 12 for step in range(13)]]
    right = [(2 * (x + half) - a, b) for a, b in reversed(left)]
    return [(x, foot)] + left + right + [(x + width, foot)]
