"""Two founders who were walled in up to the belt: a mason with a maul, and a hooded pourer with a ladle of lead."""
import limbs
from paint import FLAME, INK, IRON, LEATHER, RED, STONE, WOOD, Picture

LIME = ["5a5250", "968c80", "d0c8b0", "f8f0d8"]
SLATE = ["24344a", "44648a", "7ca0c0", "c4dcec"]


def bricks():
    """The broken wall around him; its left edge is inside the wall."""
    p = Picture(24, 52)
    for row, length in enumerate((9, 14, 19, 22, 18, 13, 8)):
        p.box(1, 1 + row * 7, length, 7, tuple(STONE[3:6]))
    return p.outline()


def trunk(shades, wide):
    p = Picture(30, 36)
    body = p.shape([(15 - wide, 5), (15, 1), (15 + wide, 5), (14 + wide, 18), (21, 35), (9, 35), (16 - wide, 18)], tuple(shades[1:]))
    for y in (14, 18, 22):
        p.line([(17, y), (26, y - 1)], shades[1], within=body)
    p.box(8, 29, 14, 4, tuple(LEATHER[1:]))
    return p.outline()


def mason():
    p = Picture(20, 22)
    p.shape([(3, 6), (16, 6), (18, 14), (15, 21), (5, 19)], tuple(LIME[1:]))
    p.box(2, 1, 16, 7, tuple(RED[1:]))                 # a brick for a cap
    p.box(11, 10, 4, 3, INK)
    p.dot(13, 11, FLAME[2])
    p.box(11, 16, 5, 2, INK)
    return p.outline()


def pourer():
    p = Picture(28, 32)
    p.shape([(1, 1), (16, 12), (23, 22), (20, 31), (7, 30), (7, 16)], tuple(SLATE[1:]))
    p.disc(17, 22, 3.5, INK)
    p.disc(17.5, 22, 2, FLAME[2])
    return p.outline()


def maul():
    p = Picture(56, 26)
    p.box(1, 11, 42, 3, tuple(WOOD[2:]))
    p.box(38, 1, 16, 24, tuple(IRON[2:]))
    p.box(38, 10, 16, 5, tuple(IRON[:3]))
    return p.outline()


def ladle():
    p = Picture(52, 18)
    p.box(1, 4, 32, 3, tuple(IRON[1:4]))
    p.shape([(29, 4), (51, 4), (47, 14), (40, 17), (33, 14)], tuple(IRON[1:4]))
    p.box(31, 2, 18, 3, tuple(FLAME[1:]))
    return p.outline()


def drop():
    p = Picture(16, 28)
    p.shape([(8, 1), (14, 19), (2, 19)], tuple(FLAME[:3]))
    p.disc(8, 20, 6.5, tuple(FLAME[:3]))
    p.disc(8, 21, 3.5, FLAME[3])
    return p.outline()


def draw():
    limbs.save("enemies/wallenemy", {"hips": bricks(), "trunk": trunk(LIME, 13), "head": mason(), "tool": maul(), **limbs.arms(LIME, LIME, 7)})
    limbs.save("enemies/wallpourer", {"hips": bricks(), "trunk": trunk(SLATE, 8), "head": pourer(), "tool": ladle(), **limbs.arms(SLATE, LIME, 5)})
    drop().save("projectiles/lead")
