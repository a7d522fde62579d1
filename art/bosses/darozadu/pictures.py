"""Dazezo's sister, who has been lashed to a kite to fetch the lightning down."""
import limbs
from bosses.dazezo.pictures import COPPER, SPARK, STORM
from bulk import bough, curve, limb, mass, model, oval
from paint import INK, RED, SKIN, WOOD, Picture

SAIL = ["6c6478", "b0a8b0", "e0d8cc", "fffaf0"]


def wing(tones):
    """Linen on three canes, which meet at its lower right corner."""
    p = Picture(74, 76)
    mass(p, [(70, 70), (52, 3), (38, 22), (14, 14), (18, 38), (2, 56), (34, 58)], tones, 3)
    for end in ((52, 3), (14, 14), (2, 56)):
        bough(p, [(70, 70), end], 1.6, 0.8, WOOD[1:])
    p.shape([(40, 30), (48, 34), (46, 44), (38, 40)], RED[1])
    return p.outline()


def trunk():
    p = Picture(26, 34)
    body = mass(p, [(8, 33), (8, 22), (3, 8), (8, 2), (19, 2), (24, 12), (18, 22), (19, 33)], STORM[1:] + [SAIL[2]], 3)
    for y in (8, 16, 24):
        p.line([(3, y), (24, y + 5)], COPPER[2], within=body)
    return p.outline()


def head():
    p = Picture(40, 28)
    for y in (4, 11, 19):
        bough(p, [(28, 9), (16, y - 4), (12, y + 8), (1, y)], 4, 0.7, COPPER)
    model(p, oval(p, 30, 16, 6.5, 9), SKIN[1:] + [SAIL[3]], 2)
    p.box(26, 12, 11, 3, STORM[1])
    p.dot(33, 13, SPARK[2])
    p.line([(32, 21), (34, 21)], INK)
    return p.outline()


def hips():
    p = Picture(34, 50)
    skirt = mass(p, [(12, 1), (24, 1), (30, 22), (22, 40), (17, 34), (8, 48), (7, 34), (2, 36)], STORM[1:] + [SAIL[2]], 3)
    p.line(curve([(19, 4), (22, 22), (12, 40)]), STORM[0], within=skirt)
    return p.outline()


def tail():
    p = Picture(22, 46)
    p.line(curve([(11, 0), (22, 16), (0, 28), (10, 44)]), SAIL[2])
    for x, y in ((14, 12), (9, 27), (9, 41)):
        p.shape([(x - 6, y - 3), (x + 6, y + 3), (x + 6, y - 3), (x - 6, y + 3)], RED[2])
    return p.outline()


def spear():
    p = Picture(100, 16)
    bough(p, [(2, 8), (76, 8)], 1.4, 1.4, COPPER)
    mass(p, [(70, 8), (80, 1), (82, 6), (99, 8), (84, 14), (81, 10)], SPARK, 1)
    return p.outline()


def draw():
    pictures = {"trunk": trunk(), "head": head(), "hips": hips(), "tail": tail(), "spear": spear(), "wing": wing(SAIL), "far-wing": wing([STORM[1]] + SAIL[:3])}
    for side in limbs.SIDES:
        pictures.update({"upper-arm-" + side: limb(4, 3, 15, SAIL), "forearm-" + side: limb(3, 2, 15, SKIN, COPPER, SKIN)})
    limbs.save("bosses/darozadu", pictures)
