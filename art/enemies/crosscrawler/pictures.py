"""A pale giant on all fours, chained beneath a cross that is still hot from the mould."""
import limbs
from paint import BONE, FLAME, INK, IRON, LINEN, RED, Picture, zoomed


def head():
    """In a sack."""
    p = Picture(20, 22)
    p.shape([(4, 7), (2, 1), (9, 3), (15, 3), (18, 10), (17, 18), (8, 21), (4, 16)], LINEN[1:])
    p.box(12, 9, 3, 3, INK)
    p.line([(5, 17), (16, 18)], RED[1])
    return p.outline()


def trunk():
    p = Picture(26, 30)
    body = p.shape([(3, 6), (10, 1), (21, 4), (23, 14), (18, 22), (18, 29), (6, 29), (4, 18)], BONE[1:])
    for y in (11, 15, 19):
        p.line([(13, y), (22, y - 2)], BONE[1], within=body)
    for y in range(4, 26, 3):
        p.box(3 + y / 2, y, 3, 2, IRON[1 + y % 2])
    return p.outline()


def hips():
    p = Picture(20, 15)
    p.shape([(3, 1), (17, 1), (18, 9), (12, 14), (8, 9), (2, 12)], RED[:3])
    return p.outline()


def cross():
    """Its head points right."""
    p = Picture(116, 56)
    p.box(1, 22, 114, 12, IRON[1:4])
    p.box(80, 1, 12, 54, IRON[1:4])
    p.box(8, 27, 101, 2, FLAME[0])
    p.box(85, 7, 2, 42, FLAME[0])
    p.disc(86, 28, 5, FLAME[:3])
    for x, y, wide, high in ((108, 19, 7, 18), (77, 1, 18, 6), (77, 49, 18, 6)):
        p.box(x, y, wide, high, IRON[2:])
    return p.outline()


def crack():
    p = Picture(44, 7)
    p.shape([(1, 7), (8, 3), (15, 5), (22, 0), (29, 5), (36, 2), (43, 7)], FLAME[:3])
    return p


def crosses():
    p = Picture(48, 58)
    for x, top in ((9, 26), (39, 20), (24, 1)):
        p.shape([(x - 3, 58), (x - 3, top + 7), (x, top), (x + 3, top + 7), (x + 3, 58)], FLAME[1:])
        p.box(x - 8, top + 13, 16, 4, FLAME[1:])
    return p.outline(FLAME[0])


def draw():
    crack().save("effects/iron-wave/crack", pivot=[0.5, 0])
    crosses().save("effects/iron-wave/crosses", pivot=[0.5, 0])
    pictures = {"cross": cross()}
    with zoomed(1.5):
        pictures.update({"head": head(), "trunk": trunk(), "hips": hips()})
        for side in limbs.SIDES:
            skin = limbs.tones(BONE, side == "front")
            pictures.update({"upper-arm-" + side: limbs.limb(6, 13, skin), "forearm-" + side: limbs.forearm(5, skin, skin, IRON[1:4]),
                             "thigh-" + side: limbs.limb(8, 13, skin), "shin-" + side: limbs.limb(6, 13, skin), "foot-" + side: limbs.foot(10, skin)})
    limbs.save("enemies/crosscrawler", pictures)
