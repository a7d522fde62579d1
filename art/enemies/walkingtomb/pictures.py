"""A dead man who could not stay below, and carries his gravestone before him."""
import limbs
from paint import ASH, INK, LEATHER, LINEN, RED, STONE, Picture, zoomed

SHROUD = (LINEN[1], LINEN[2], LINEN[3])


def head():
    p = Picture(20, 21)
    skull = p.shape([(3, 8), (6, 2), (12, 1), (17, 5), (18, 10), (16, 14), (16, 18), (9, 19), (8, 14), (4, 13)], (ASH[2], ASH[3], ASH[4]))
    p.box(13, 7, 3, 3, INK)
    p.dot(14, 8, RED[3])
    p.line([(12, 15), (16, 15)], INK)
    p.line([(12, 17), (16, 17)], ASH[1])
    p.shape([(2, 7), (7, 1), (12, 1), (9, 5), (7, 12), (6, 18), (2, 14)], (LINEN[1], LINEN[2], LINEN[3]))       # what is left of the shroud
    p.line([(6, 4), (5, 11)], LINEN[1], within=skull)
    return p.outline()


def trunk():
    p = Picture(24, 29)
    body = p.shape([(5, 6), (9, 2), (17, 2), (21, 7), (19, 15), (17, 20), (18, 27), (6, 27), (6, 19), (3, 12)], (ASH[2], ASH[3], ASH[4]))
    for y in (9, 12, 15):
        p.line([(9, y), (15, y + 1), (19, y - 1)], ASH[0], within=body)
    p.shape([(4, 5), (9, 2), (18, 22), (17, 27), (10, 27)], SHROUD, within=body)
    p.line([(6, 6), (15, 25)], LINEN[0], within=body)
    return p.outline()


def hips():
    p = Picture(24, 26)
    cloth = p.shape([(4, 1), (20, 1), (22, 10), (19, 22), (16, 16), (12, 24), (9, 17), (5, 21), (2, 10)], SHROUD)
    p.line([(11, 4), (11, 20)], LINEN[0], within=cloth)
    p.line([(3, 3), (20, 3)], LEATHER[2])
    return p.outline()


def slab():
    """Seen from the side, a little turned: his name is on it, but moss has eaten it."""
    p = Picture(30, 62)
    stone = p.shape([(3, 10), (6, 4), (13, 1), (21, 3), (26, 9), (28, 58), (24, 61), (3, 60), (1, 56)], (STONE[4], STONE[5], STONE[6]))
    p.shape([(3, 10), (7, 6), (7, 60), (2, 59)], (STONE[3], STONE[4], STONE[5]), within=stone)                  # its edge
    p.box(15, 11, 3, 18, STONE[3])                                  # a cross
    p.box(11, 16, 11, 3, STONE[3])
    p.line([(18, 11), (18, 28)], STONE[6])
    for y, end in ((35, 23), (39, 20), (43, 22), (47, 17)):
        p.line([(11, y), (end, y)], STONE[3], within=stone)
    p.line([(27, 20), (22, 26), (24, 33)], INK, within=stone)       # a crack
    for x, y in ((9, 56), (12, 57), (15, 55), (20, 58), (10, 53), (24, 56)):
        p.box(x, y, 3, 2, "3c4a34")
        p.dot(x, y, "5f6e45")
    return p.outline()


@zoomed(1.45)
def draw():
    pictures = {"head": head(), "trunk": trunk(), "hips": hips(), "slab": slab()}
    for side in limbs.SIDES:
        front = side == "front"
        skin, shroud = limbs.tones(ASH, front, 1), limbs.tones(LINEN, front)
        pictures.update({"upper-arm-" + side: limbs.limb(6, 12, skin), "forearm-" + side: limbs.forearm(5, skin, skin, shroud),
                         "thigh-" + side: limbs.limb(7, 12, skin), "shin-" + side: limbs.limb(6, 12, skin, shroud),
                         "foot-" + side: limbs.foot(11, skin)})
    limbs.save("enemies/walkingtomb", pictures)
