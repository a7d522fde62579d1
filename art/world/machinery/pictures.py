"""Platforms, traps and pools that look the same in every zone."""
import math
import random

import numpy

import boards
import scenery
from paint import ASH, BONE, FLAME, GOLD, INK, IRON, LINEN, RED, WOOD, Picture
from world.monastery.stone import BOARD

MUD = ("1c1610", "403020", "8a7858")
LYE = ("3f8a3e", "a4e05a", "f0ffc0")
BLUE = ("2c58b0", "3fa0e8", "a8e8ff", "ffffff")
LEAF = ("2f5a2c", "5f8f3e", "a8cf6a")
STEEL = (IRON[1], IRON[2], IRON[4])


def ash_platform():
    p = Picture(96, 26)
    body = p.shape([(0, 0), (96, 0), (92, 9), (80, 13), (70, 21), (58, 15), (46, 25), (34, 16), (22, 20), (14, 11), (3, 8)], ASH[1:4])
    boards.edge(p, 0, 0, 96)
    for x in (18, 40, 63, 79):
        p.line([(x, 4), (x + 3, 8), (x - 1, 13), (x + 3, 19)], FLAME[1], within=body)
    return p


def faith_platform():
    p = Picture(96, 24)
    p.box(0, 0, 96, 5, (GOLD[2], GOLD[3], FLAME[3]))
    for x in range(0, 96, 16):
        p.line([(x, 5), (x + 3, 12), (x + 8, 16 + x % 32 // 3), (x + 13, 12), (x + 15, 5)], GOLD[2])
        p.disc(x + 8, 9, 2, GOLD[3])
    return p


def rotten(half):
    """Half of a board that is about to break, hung on a fraying rope."""
    p = Picture(40, 14)
    p.shape([(0, 0), (40, 0), (37, 3), (40, 5), (36, 9), (24, 8), (20, 12), (14, 8), (0, 9)], WOOD[1:4])
    boards.edge(p, 0, 0, 38)
    for x in (11, 22, 30):
        p.line([(x, 0), (x + 2, 3), (x, 5), (x + 2, 8)], INK)
    p.box(2, 0, 3, 10, LINEN[1:4])
    p.outline()
    if half == "right":
        p.pixels = p.pixels[:, ::-1].copy()
    return p


def root_core():
    """A knot that sleeps in the ground until it grows. Its leaves are those of the relic that wakes it."""
    p = Picture(40, 40)
    for side in (-1, 1):
        def mirrored(*points):
            return [(20 + side * x, y) for x, y in points]
        p.shape(mirrored((3, 20), (13, 19), (19, 25), (17, 31), (15, 26), (11, 24), (3, 26)), BOARD[1:4])
        p.shape(mirrored((1, 24), (7, 26), (8, 33), (5, 38), (4, 32), (0, 30)), BOARD[1:4])
        p.shape(mirrored((0, 15), (4, 7), (12, 2), (19, 4), (15, 10), (8, 13)), LEAF)
        p.line(mirrored((2, 13), (8, 9), (14, 6)), LEAF[0])
    p.disc(20, 22, 8, BOARD[1:4])
    p.line([(16, 20), (19, 18), (23, 19), (24, 23), (21, 25), (19, 22)], BOARD[1])
    return p.outline()


def root_tile(tip):
    """Two strands that wind about each other, to the right."""
    p = Picture(64, 24)
    for phase, tones in ((math.pi, BOARD[1:4]), (0, BOARD[2:5])):
        def strand(side):
            return [(x, 12 + (4 * math.sin(x * math.pi / 16 + phase) + side * 3.5) * (min(1, (68 - x) / 24) if tip else 1)) for x in range(-2, 67, 2)]
        p.shape(strand(-1) + strand(1)[::-1], tones)
    for x in (8, 40):
        p.shape([(x - 2, 18), (x + 4, 24), (x + 3, 18)], RED[2])
    return p


def elm_flame(frame):
    p = Picture(30, 44)
    lean = (0, 3, 1, -3)[frame]
    for tone, radius, top in zip(BLUE, (12, 9, 6, 3), (1, 9, 17, 24)):
        p.disc(15, 30, radius, tone)
        p.shape([(15 - radius, 28), (14 - lean, (top + 26) / 2), (15 + lean, top + frame % 2 * 2), (15 + radius, 28)], tone)
    return p


def lightning():
    p = Picture(64, 20)
    zigzag = [(0, 10), (7, 4), (13, 14), (22, 6), (29, 15), (37, 5), (46, 13), (55, 5), (64, 10)]
    for reach, tone in ((3, BLUE[1]), (2, BLUE[2]), (1, BLUE[3])):
        p.shape([(x, y - reach) for x, y in zigzag] + [(x, y + reach) for x, y in zigzag[::-1]], tone)
    return p


def stream(tones):
    """A unit of falling liquid, from top to bottom."""
    p = Picture(22, 32)
    rows, columns = scenery.grid(p)
    off = abs(columns - 10.5 + numpy.sin(rows * math.pi / 16))
    for tone, reach in zip(tones, (9.5, 7, 2.5)):
        p.fill(off < reach, tone)
    for x, y in ((5, 3), (15, 13), (7, 21)):
        p.line([(x, y), (x, y + 7)], tones[2])
    return p


def lying(picture):
    p = Picture(picture.height, picture.width)
    p.pixels = picture.pixels.transpose(1, 0, 2).copy()
    return p


def spout():
    p = Picture(44, 30)
    p.box(10, -1, 24, 20, IRON[0:3])
    p.shape([(10, 14), (34, 14), (40, 28), (4, 28)], IRON[1:4])
    p.box(10, 26, 24, 3, LYE[1])
    return p.outline()


def page(kind="written"):
    p = Picture(10, 12)
    if kind == "torn":
        sheet = p.shape([(0, 0), (10, 0), (10, 5), (7, 7), (5, 10), (2, 11), (0, 12)], BONE[1:4])
    else:
        sheet = p.box(0, 0, 10, 12, BONE[1:4])
    if kind == "woodcut":
        p.disc(5, 4, 2.5, RED[1:4])
        p.line([(5, 6), (5, 10)], IRON[0])
        return p
    for y in (3, 5, 8):
        p.line([(2, y), (7, y)], BONE[1], within=sheet)
    return p


def papers():
    p = Picture(64, 10)
    dice = random.Random(3)
    for _ in range(26):
        x, y = dice.randrange(0, 54), dice.randrange(3, 9)
        p.shape([(x, y), (x + 9, y + dice.randrange(-3, 2)), (x + 10, y + 2), (x + 1, y + 3)], BONE[1:4])
    return p


def guillotine():
    """Hangs from its axle; the edge is 7 units below it."""
    p = Picture(84, 232)
    p.box(39, 6, 6, 196, IRON[1:4])
    p.disc(42, 8, 7, STEEL)
    blade = p.shape([(1, 186), (22, 198), (42, 192), (62, 198), (83, 186), (76, 210), (60, 225), (42, 230), (24, 225), (8, 210)], (IRON[2], IRON[3], IRON[4]))
    p.line([(2, 190), (9, 209), (24, 223), (42, 228), (60, 223), (75, 209), (82, 190)], RED[3], within=blade)
    p.disc(42, 203, 6, IRON[0:3])
    return p.outline()


def cauldron():
    p = Picture(60, 50)
    p.shape([(2, 4), (58, 4), (54, 12), (57, 28), (46, 47), (14, 47), (3, 28), (6, 12)], IRON[1:4])
    p.box(6, 2, 48, 4, FLAME[0:3])
    p.box(4, 20, 52, 5, IRON[0:3])
    p.disc(30, 22, 5, STEEL)
    return p.outline()


def deck(width):
    """Boards on an iron truss."""
    p = Picture(width, 26)
    for x in range(0, width, 32):
        for down in (0, 1):
            p.line([(x, 9 + down), (x + 16, 21 + down), (x + 32, 9 + down)], IRON[down])
    p.box(14, 21, width - 28, 3, IRON[0:3])
    for x in range(0, width, 16):
        p.box(x, 0, 16, 7, WOOD[2:5])
    boards.edge(p, 0, 0, width)
    p.box(0, 7, width, 4, (INK, IRON[0], IRON[1]))
    return p


def arrow():
    p = Picture(16, 16)
    p.shape([(8, 1), (15, 9), (11, 9), (11, 15), (5, 15), (5, 9), (1, 9)], GOLD[1:4])
    return p.outline()


def mud(end):
    p = Picture(16 if end else 64, 24)
    rows, columns = scenery.grid(p)
    top = 2 + ((16 - columns) / 4.4) ** 2 if end else 2 + scenery.waves(64, 2, (2, 1), (5, 0.6))
    for tone, under in zip(MUD[::-1], (0, 2, 13)):
        p.fill(rows >= top + under, tone)
    for x in () if end else (9, 30, 49):
        p.disc(x, 8 + x % 3, 2.4, MUD)
    return p


def streak():
    p = Picture(24, 24)
    p.line([(0, 12), (23, 12)], BONE[3])
    return p


def fog():
    """White, so that its renderer's colour tints it."""
    p = Picture(96, 64)
    rows, columns = scenery.grid(p)
    for step, alpha in enumerate((70, 120, 170)):
        inside = ((columns - 47.5) / (48 - step * 9)) ** 2 + ((rows - 64) / (58 - step * 14 + scenery.waves(96, step, (3, 3), (5, 2)))) ** 2 < 1
        p.fill(inside, f"ffffff{alpha:02x}")
    return p


def draw():
    by_pivot = {
        (0, 1): {"ash-platform": ash_platform(), "faith-platform": faith_platform(), "rotten-left": rotten("left"), "cradle": deck(96), "lift": deck(128)},
        (1, 1): {"rotten-right": rotten("right")},
        (0, 0.5): {"root": root_tile(False), "root-tip": root_tile(True), "melt": lying(stream(FLAME[0:3]))},
        (0.5, 0.5): {"root-core": root_core(), "lightning": lightning(), "page": page(), "page-torn": page("torn"), "page-woodcut": page("woodcut"), "cauldron": cauldron(), "arrow": arrow(), "streak": streak()},
        (0.5, 1): {"lye": stream(LYE), "spout": spout()},
        (0.5, 0): {"papers": papers(), "fog": fog()},
        (0, 0.4): {"mud": mud(False)},
        (1, 0.4): {"mud-end": mud(True)},
        (0.5, 0.965): {"guillotine": guillotine()},
        (0.5, 0.32): {f"elm-flame/{frame + 1}": elm_flame(frame) for frame in range(4)}}
    for pivot, pictures in by_pivot.items():
        for name, picture in pictures.items():
            picture.save("world/machinery/" + name, pivot=list(pivot))
