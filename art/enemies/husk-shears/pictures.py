"""A cloth-cutter's husk: a bare back and ribs, lying on the air behind a great pair of shears."""
import limbs
from paint import BONE, INK, IRON, Picture
from shroud import EYE, shroud

RAGS = ("743c60", "b06888", "e8b0c0")


def ribs():
    p = Picture(32, 20)
    p.shape([(1, 7), (16, 1), (31, 4), (31, 8), (16, 5), (1, 10)], BONE[1:])
    for x, length in ((8, 8), (14, 13), (20, 14), (26, 11)):
        p.shape([(x, 5), (x + 3, 5), (x + 2, 4 + length), (x - 2, 5 + length), (x, 2 + length)], BONE[1:])
    return p.outline()


def skull():
    p = Picture(19, 18)
    p.disc(8, 8, 7, BONE[1:])
    p.box(9, 10, 8, 6, BONE[1:])
    p.box(10, 6, 4, 4, INK)
    p.box(11, 7, 2, 2, EYE)
    p.line([(11, 14), (16, 14)], INK)
    return p.outline()


def blade(upper):
    """Points right."""
    p = Picture(48, 13)
    p.disc(6, 6.5, 5, IRON[1:4])
    p.erase(p.disc(6, 6.5, 2.4, INK))
    p.shape([(10, 5), (22, 1 if upper else 5), (47, 6.5), (22, 8 if upper else 12), (10, 8)], IRON[2:])
    return p.outline()


def draw():
    limbs.save("enemies/husk-shears", {"hips": ribs(), "head": skull(), "upper-blade": blade(True), "lower-blade": blade(False),
                                       "tail": shroud(10, 16, 24, RAGS).outline(), "tip": shroud(10, 5, 20, RAGS, 5).outline()})
