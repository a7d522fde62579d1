"""A tall flayer without a head, who has a basket of other people's; and those heads, cold and burning."""
import limbs
from paint import BONE, FLAME, INK, LEATHER, LINEN, RED, SKIN, WOOD, Picture

DROWNED = ["4c5c6c", "8098a4", "bcd0d0", "f0f8ec"]
CHARRED = ["3d0b14", "8a3020", "d86a30", "ffc94f"]


def trunk():
    p = Picture(32, 44)
    p.box(12, 1, 9, 8, tuple(SKIN[1:]))
    p.box(12, 1, 9, 3, tuple(RED[1:]))
    body = p.shape([(2, 9), (16, 6), (30, 9), (26, 26), (24, 43), (8, 43), (6, 26)], tuple(SKIN[1:]))
    apron = p.shape([(14, 15), (28, 15), (26, 44), (10, 44)], (LINEN[2], LINEN[3], "f4ecd4"), within=body)
    p.shape([(17, 15), (23, 15), (21, 33), (19, 22)], RED[2], within=apron)
    return p.outline()


def hips():
    p = Picture(34, 50)
    p.box(9, 34, 5, 15, tuple(SKIN[:3]))
    p.box(20, 34, 5, 15, tuple(SKIN[1:]))
    p.box(9, 46, 9, 3, tuple(SKIN[:3]))
    p.box(20, 46, 10, 3, tuple(SKIN[1:]))
    p.shape([(8, 1), (25, 1), (28, 34), (4, 36)], tuple(LEATHER[1:]))
    apron = p.shape([(12, 1), (26, 1), (31, 38), (13, 39)], (LINEN[2], LINEN[3], "f4ecd4"))
    for x, y in ((20, 12), (24, 25), (17, 30)):
        p.disc(x, y, 2.5, RED[1], within=apron)
    return p.outline()


def basket():
    p = Picture(34, 48)
    for x, y in ((9, 14), (24, 13), (16, 8)):
        p.disc(x, y, 6.5, tuple(DROWNED[1:]))
        p.box(x - 3, y - 2, 2, 2, INK)
        p.box(x + 1, y - 2, 2, 2, INK)
    wicker = p.shape([(1, 17), (33, 17), (28, 47), (7, 47)], tuple(WOOD[2:]))
    for y in range(21, 47, 4):
        p.line([(1, y), (33, y)], WOOD[2], within=wicker)
    return p.outline()


def head(skin, hair):
    face, jaw, mane = Picture(24, 20), Picture(16, 9), Picture(28, 20)
    face.disc(11, 10, 9, tuple(skin[1:]))
    face.shape([(12, 8), (20, 8), (23, 14), (19, 15), (19, 19), (10, 19)], tuple(skin[1:]))
    face.box(14, 8, 4, 4, INK)
    face.dot(16, 9, RED[3])
    face.line([(13, 18), (18, 18)], BONE[3])
    jaw.shape([(1, 1), (14, 2), (14, 7), (5, 7)], tuple(skin[:3]))
    jaw.line([(8, 2), (13, 2)], BONE[3])
    mane.shape([(26, 2), (14, 1), (1, 4), (11, 7), (2, 12), (13, 12), (7, 19), (24, 16)], hair)
    return {"hips": face.outline(), "jaw": jaw.outline(), "hair": mane.outline()}


def draw():
    limbs.save("enemies/headthrower", {"trunk": trunk(), "hips": hips(), "basket": basket(), **limbs.arms(SKIN, RED, 6, 18)})
    limbs.save("enemies/chasinghead", head(DROWNED, tuple(RED[:3])))
    limbs.save("enemies/explodinghead", head(CHARRED, tuple(FLAME[1:])))
