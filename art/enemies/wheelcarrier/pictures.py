"""A condemned man with a collar of iron, and the wheel on which he was to be broken."""
import limbs
from paint import INK, IRON, LEATHER, LINEN, RED, SKIN, WOOD, Picture, zoomed

BARE = (SKIN[1], SKIN[2], SKIN[3])


def head():
    """Shorn, with a blindfold, and a beard over the collar."""
    p = Picture(22, 24)
    skull = p.shape([(4, 7), (7, 2), (13, 1), (18, 4), (19, 9), (20, 12), (18, 14), (17, 18), (9, 18), (4, 13)], BARE)
    p.line([(6, 5), (9, 3)], SKIN[1], within=skull)
    p.shape([(3, 7), (19, 6), (19, 10), (4, 11)], (LINEN[1], LINEN[2], LINEN[3]), within=skull)
    p.dot(16, 9, RED[2])                                            # tears of blood
    p.line([(16, 10), (16, 13)], RED[1])
    p.line([(2, 9), (1, 13)], LINEN[2])
    p.shape([(9, 13), (18, 13), (18, 17), (15, 22), (11, 20)], (WOOD[1], WOOD[2], WOOD[3]))
    p.line([(15, 15), (18, 15)], INK)
    return p.outline()


def trunk():
    p = Picture(32, 31)
    body = p.shape([(5, 8), (10, 3), (19, 1), (27, 4), (29, 10), (26, 18), (24, 28), (8, 28), (6, 20), (3, 14)], BARE)
    p.shape([(12, 4), (26, 4), (27, 8), (13, 9)], (IRON[0], IRON[1], IRON[3]), within=body)         # collar
    p.dot(17, 6, IRON[4])
    p.dot(23, 6, IRON[4])
    p.line([(16, 13), (21, 15), (26, 13)], SKIN[1], within=body)    # breast
    p.line([(21, 16), (20, 24)], SKIN[1], within=body)
    p.line([(6, 12), (12, 19)], RED[1], within=body)                # weals
    p.line([(8, 10), (14, 16)], RED[2], within=body)
    p.line([(8, 22), (24, 22)], SKIN[1], within=body)
    return p.outline()


def hips():
    """A loincloth under a broad belt, with a chain that drags behind."""
    p = Picture(28, 22)
    cloth = p.shape([(4, 2), (24, 2), (26, 9), (22, 19), (17, 13), (13, 20), (9, 14), (5, 18), (2, 9)], (LINEN[0], LINEN[1], LINEN[2]))
    p.line([(13, 6), (13, 16)], LINEN[0], within=cloth)
    p.box(3, 1, 22, 4, (LEATHER[1], LEATHER[2], LEATHER[3]))
    p.box(17, 1, 4, 4, (IRON[1], IRON[2], IRON[3]))
    return p.outline()


def wheel():
    """A cartwheel with an iron tyre, and what is left of those before him."""
    p = Picture(42, 42)
    p.disc(21, 21, 20, (IRON[0], IRON[1], IRON[3]))
    p.disc(21, 21, 17, (WOOD[1], WOOD[3], WOOD[4]))
    hole = p.disc(21, 21, 13, INK)
    p.erase(hole)
    for end in ((21, 6), (34, 14), (34, 28), (21, 36), (8, 28), (8, 14)):
        side = (0, 1) if abs(end[0] - 21) > 5 else (1, 0)
        for step, tone in ((-1, WOOD[4]), (0, WOOD[3]), (1, WOOD[1])):
            p.line([(20 + side[0] * step, 20 + side[1] * step), (end[0] + side[0] * step, end[1] + side[1] * step)], tone)
    p.disc(21, 21, 5, (WOOD[1], WOOD[3], WOOD[4]))
    p.disc(21, 21, 2, (IRON[1], IRON[2], IRON[4]))
    for x, y in ((35, 27), (34, 30), (31, 33), (36, 24)):
        p.dot(x, y, RED[2])
        p.dot(x + 1, y + 1, RED[1])
    return p.outline()


@zoomed(1.5)
def draw():
    pictures = {"head": head(), "trunk": trunk(), "hips": hips(), "wheel": wheel()}
    for side in limbs.SIDES:
        front = side == "front"
        skin, iron = limbs.tones(SKIN, front), (IRON[0], IRON[1], IRON[3]) if front else limbs.FAR_IRON
        pictures.update({"upper-arm-" + side: limbs.limb(8, 12, skin), "forearm-" + side: limbs.forearm(7, skin, skin, iron),
                         "thigh-" + side: limbs.limb(10, 12, skin), "shin-" + side: limbs.limb(8, 12, skin, iron),
                         "foot-" + side: limbs.foot(12, skin)})
    limbs.save("enemies/wheelcarrier", pictures)
