"""What is stood on. The pieces have their upper edge at the floor's surface, and those called -top, -fill, -wall and -bottom
repeat without a seam."""
import math
import random

import numpy

from paint import FLAME, GOLD, INK, IRON, RED, Picture, colour
from world.monastery.stone import BOARD, S, everywhere, masonry


def depth(p, surface):
    """How many pixels each pixel lies below a surface given as a height for each column."""
    return numpy.arange(p.height)[:, None] - numpy.array(surface)[None, :]


def ground(width, height, surface, seed):
    """Flagstones over courses that sink into the dark."""
    p = Picture(width, height)
    under = depth(p, surface)
    masonry(p, under >= 8, (S[0], S[1], S[2], S[3]), seed=seed)
    masonry(p, under >= 16, (S[0], S[0], S[1], S[1]), seed=seed)
    p.fill(under >= 24, S[0])
    dice = random.Random(seed)
    p.fill((under >= 0) & (under < 8), S[4])
    p.fill(under == 0, S[6])
    p.fill(under == 1, S[5])
    p.fill((under == 6) | (under == 7), S[2])
    x = dice.randrange(4, 10)
    while x < width:                                                # joints, and worn places beside them
        for down in range(1, 7):
            y = surface[x] + down
            if 0 <= y < height:
                p.pixels[y, x] = colour(S[1])
                if down < 4 and x + 1 < width:
                    p.pixels[y, x + 1] = colour(S[5])
        if x > 0 and surface[x] < height:
            p.pixels[surface[x], x] = colour(S[4])
        for chip in range(dice.randrange(2, 6)):
            if x + chip + 4 < width and surface[x + chip + 4] + 5 < height:
                p.pixels[surface[x + chip + 4] + 5, x + chip + 4] = colour(S[3])
        x += dice.randrange(13, 22)
    return p


def slope(run, rise, seed):
    """Rises to the right; the ground goes on for a unit below its foot."""
    return ground(run, rise + 32, [int(rise - 1 - (x + 0.5) * rise / run + 0.5) for x in range(run)], seed)


def fill():
    """Deep stone: hardly anything shows."""
    p = Picture(128, 128)
    p.fill(everywhere(p), S[0])
    dice = random.Random(5)
    for _ in range(9):
        x, y = dice.randrange(2, 112), dice.randrange(16) * 8
        p.box(x, y, dice.randrange(8, 14), 7, (S[0], "1c181f", "1f1b23"))
    return p


def wall():
    """The side of solid ground: its left edge is the face, and its teeth reach into the dark."""
    p = Picture(32, 64)
    for top, far in ((0, 12), (16, 17), (32, 10), (48, 15)):
        p.box(far, top + 2, 10, 13, (S[0], S[1], S[1]))
        p.box(0, top, far, 15, (S[1], S[2], S[3]))
        p.line([(0, top), (0, top + 14)], S[5])
        p.line([(1, top), (1, top + 14)], S[4])
        p.line([(0, top + 15), (far, top + 15)], S[0])
    return p


def soft_wall():
    """Boards that a sword holds in, as the scars show."""
    p = Picture(32, 64)
    for x, width, cut in ((0, 9, 40), (9, 7, 16), (16, 9, 56), (25, 7, 28)):
        p.box(x, 0, width, 64, BOARD[2])
        p.line([(x, 0), (x, 63)], BOARD[3])
        p.line([(x + width - 1, 0), (x + width - 1, 63)], BOARD[0])
        p.line([(x + width // 2, (cut + 14) % 64), (x + width // 2, min(63, (cut + 14) % 64 + 20))], BOARD[1])
        p.line([(x, cut), (x + width - 1, cut)], BOARD[0])
        p.line([(x, (cut + 1) % 64), (x + width - 2, (cut + 1) % 64)], BOARD[4])
    for y in (8, 40):
        p.box(0, y, 32, 4, (IRON[0], IRON[1], IRON[2]))
        for x in (4, 12, 20, 28):
            p.dot(x, y + 1, IRON[3])
    for x, y in ((5, 22), (21, 30), (12, 52), (27, 60), (19, 4)):   # where others hung
        p.line([(x, y), (x + 2, y + 5)], INK)
        p.line([(x + 1, y), (x + 3, y + 5)], BOARD[4])
    return p


def abyss():
    """Darkness that rises out of the depth in veils, whose edges fray like the sky's."""
    p = Picture(64, 128)
    rows, columns = numpy.arange(128)[:, None], numpy.arange(64)[None, :]
    for veil in range(16):
        top = 2 + veil * 7
        shade = (rows >= top) | ((rows >= top - 3) & ((columns // 8 + rows + veil * 3) % 3 == 0))
        p.pixels[shade] = colour(INK, min(255, 14 + round(241 * (veil / 15) ** 1.4)))
    return p


def end():
    """Of the last flagstone, where it stands out over a wall."""
    p = Picture(4, 8)
    p.box(0, 0, 4, 7, (S[2], S[4], S[5]))
    p.line([(0, 0), (3, 0)], S[6])
    p.dot(0, 6, S[1])
    return p


def bottom():
    """The underside of a ceiling."""
    p = Picture(64, 32)
    band = numpy.zeros((32, 64), bool)
    band[16:] = True
    masonry(p, band, (S[0], S[1], S[1], S[2]), seed=4)
    p.line([(0, 31), (63, 31)], S[3])
    for x in (9, 27, 44, 58):
        p.line([(x, 25), (x, 31)], S[0])
    return p


def plank(end=None):
    """One may jump through it from below."""
    p = Picture(64 if end is None else 20, 12 if end is None else 26)
    p.box(0, 0, p.width, 7, (BOARD[1], BOARD[3], BOARD[4]))
    p.line([(0, 0), (p.width - 1, 0)], BOARD[4])
    p.line([(0, 4), (p.width - 1, 4)], BOARD[2])
    p.line([(0, 7), (p.width - 1, 7)], BOARD[0])
    if end is None:
        for x in (15, 31, 47, 63):
            p.line([(x, 0), (x, 6)], BOARD[1])
            p.dot(x - 3, 2, IRON[3])
            p.dot(x - 13, 2, IRON[3])
        return p
    p.shape([(2, 8), (7, 8), (7, 12), (16, 21), (12, 25), (2, 14)], (BOARD[0], BOARD[2], BOARD[3]))   # bracket
    p.box(0, 6, 5, 20, (BOARD[0], BOARD[2], BOARD[3]))
    p.box(0, 12, 6, 3, (IRON[1], IRON[2], IRON[3]))
    return p


def bier():
    """A slab that is carried to and fro by nobody, with torn red cloth below."""
    p = Picture(96, 40)
    cloth = p.shape([(6, 9), (90, 9), (90, 20), (85, 27), (80, 21), (73, 31), (66, 23), (58, 34), (52, 26), (45, 36), (38, 25), (31, 32), (24, 22),
                     (17, 29), (11, 20), (6, 24)], (RED[0], RED[1], RED[2]))
    for x in (14, 28, 66, 79):
        p.line([(x, 10), (x - 1, 30)], RED[0], within=cloth)
    p.box(0, 0, 96, 10, (S[1], S[3], S[5]))
    p.line([(0, 0), (95, 0)], S[6])
    p.line([(0, 1), (95, 1)], S[5])
    for x in (4, 24, 64, 84):
        p.box(x, 2, 8, 8, (IRON[0], IRON[2], IRON[3]))
        p.dot(x + 4, 5, IRON[4])
    return p


def bier_sun():
    """A broken sun on the front of the bier, which turns as it goes."""
    p = Picture(27, 27)
    for ray in range(0, 315, 45):
        ends = [(13 + radius * math.sin(math.radians(ray + aside)), 13 - radius * math.cos(math.radians(ray + aside)))
                for radius, aside in ((8, -24), (13.4, 0), (8, 24))]
        p.shape(ends, (GOLD[0], GOLD[2], GOLD[3]))
    p.disc(13, 13, 9, (GOLD[0], GOLD[1], GOLD[3]))
    p.disc(13, 13, 6, (GOLD[2], GOLD[0], GOLD[0]))
    p.box(12, 5, 3, 8, GOLD[2])
    p.disc(13, 13, 2.5, (FLAME[0], FLAME[1], FLAME[2]))
    return p


def skull(p, x, y, tones, hollow):
    """Nine pixels wide, about its middle."""
    p.disc(x, y, 4.5, tones)
    p.box(x - 2, y + 3, 5, 3, tones[1])
    for right, down in ((-3, 0), (-2, 0), (-2, 1), (1, 0), (2, 0), (1, 1), (-1, 4), (1, 4)):
        p.dot(x + right, y + down, hollow)


def root(p, dice, x, y, length, width, tone):
    """Grows downwards, thins out and forks."""
    lean = dice.uniform(-0.6, 0.6)
    for step in range(length):
        lean = max(-1.2, min(1.2, lean + dice.uniform(-0.35, 0.35)))
        x += lean
        thick = width * (1 - step / length)
        p.line([(x, y + step), (x + thick, y + step)], tone)
        if thick > 1.5 and dice.random() < 0.07:
            root(p, dice, x, y + step, (length - step) * 2 // 3, thick * 0.7, tone)


def buried():
    """Below a floor: roots, and the dead of the churchyard between them."""
    p = Picture(384, 64)
    dice = random.Random(3)
    for x in (24, 60, 170, 236, 262, 350):
        root(p, dice, x, 0, dice.randrange(36, 60), 4, "3a2a28")
    for x, y in ((84, 22), (284, 34)):
        p.shape([(x, y + 4), (x + 14, y), (x + 56, y + 4), (x + 56, y + 14), (x + 14, y + 18), (x, y + 14)], (S[1], S[0], S[3]))
        skull(p, x + 9, y + 8, (S[2], S[3], S[4]), S[0])
        p.line([(x + 15, y + 9), (x + 52, y + 9)], S[3])
        for rib in range(18, 32, 3):
            p.line([(x + rib, y + 5), (x + rib + 1, y + 13)], S[3])
    for x, y in ((150, 48), (204, 18), (44, 54)):
        skull(p, x, y, (S[1], S[2], S[3]), S[0])
    return p


def hanging_roots():
    """Black, in front of the game; they hang from their place."""
    p = Picture(160, 96)
    dice = random.Random(8)
    for x in range(24, 140, 14):
        root(p, dice, x, 0, dice.randrange(40, 94), 7, INK)
    return p


def wrapped(width, points):
    """The same outline three times, so that what leaves at one side comes in at the other."""
    return [[(x + shift, y) for x, y in points] for shift in (-width, 0, width)]


def pieces():
    return {"ground-top": ground(64, 32, [0] * 64, 3), "ground-fill": fill(), "ground-wall": wall(), "ground-bottom": bottom(),
            "ground-end": end(), "ground-buried": buried(), "slope-26": slope(64, 32, 6), "slope-45": slope(32, 32, 7), "soft-wall": soft_wall(),
            "abyss": abyss(), "platform": plank(), "platform-end": plank(end=True), "bier": bier(), "bier-sun": bier_sun(),
            "hanging-roots": hanging_roots()}
