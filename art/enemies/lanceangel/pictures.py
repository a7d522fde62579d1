"""An angel from a tomb: white stone, a helm without eyes, and a lance longer than itself."""
import limbs
from paint import FLAME, INK, IRON, RED, Picture

MARBLE = ["4c5064", "8a8fa0", "c8cad0", "f6f4ea"]


def wing(shades):
    """Points up and back from its root at the lower right."""
    p = Picture(52, 58)
    whole = p.shape([(50, 56), (50, 34), (40, 16), (22, 5), (2, 1), (13, 13), (3, 14), (16, 24), (7, 28), (21, 34), (14, 41), (29, 43), (25, 51), (38, 50)], shades)
    for tip in ((13, 13), (16, 24), (21, 34), (29, 43)):
        p.line([tip, (tip[0] * 0.4 + 26, tip[1] * 0.6 + 17)], shades[0], within=whole)
    return p.outline()


def head():
    p = Picture(26, 28)
    p.disc(11, 11, 10, FLAME[2])
    p.erase(p.disc(11, 11, 8.4, INK))
    p.shape([(7, 12), (13, 7), (18, 11), (23, 20), (17, 21), (16, 26), (8, 25)], tuple(IRON[2:]))
    p.line([(13, 16), (20, 16)], RED[2])
    return p.outline()


def trunk():
    p = Picture(22, 24)
    plate = p.shape([(2, 3), (10, 1), (18, 3), (20, 10), (15, 22), (6, 22)], tuple(MARBLE[1:]))
    p.shape([(3, 2), (7, 1), (19, 17), (16, 21)], tuple(RED[1:]), within=plate)
    return p.outline()


def hips():
    p = Picture(30, 36)
    gown = p.shape([(12, 1), (23, 1), (26, 10), (21, 22), (12, 30), (1, 34), (7, 25), (3, 24), (10, 13)], tuple(MARBLE[1:]))
    for x in (15, 20):
        p.line([(x, 3), (x - 1, 15), (x - 8, 27)], MARBLE[1], within=gown)
    return p.outline()


def lance():
    p = Picture(100, 18)
    p.box(1, 5, 40, 3, tuple(IRON[1:4]))
    p.shape([(52, 8), (70, 8), (60, 11), (64, 16), (48, 14)], tuple(RED[1:]))
    p.shape([(36, 1), (43, 4), (99, 6.5), (43, 9), (36, 12)], tuple(IRON[2:]))
    return p.outline()


def draw():
    limbs.save("enemies/lanceangel", {"wing-front": wing(tuple(MARBLE[1:])), "wing-back": wing(tuple(MARBLE[:3])), "head": head(), "trunk": trunk(),
                                      "hips": hips(), "lance": lance(), **limbs.arms(MARBLE, MARBLE, 5)})
