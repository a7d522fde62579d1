"""A daughter of the watch: a winged helmet, a long braid, and a shield that is nearly as tall as she is."""
import limbs
from paint import BONE, GOLD, INK, IRON, LEATHER, LINEN, RED, SKIN, WOOD, Picture

BLUE = ["121a30", "1f3054", "35528a", "6c8cc0"]


def head():
    p = Picture(24, 27)
    p.shape([(9, 14), (18, 14), (19, 19), (16, 25), (10, 24)], SKIN[1:])
    p.shape([(7, 22), (7, 12), (13, 7), (19, 12), (19, 16), (12, 16), (11, 23)], IRON[2:])
    p.shape([(11, 14), (3, 10), (1, 1), (5, 5), (6, 2), (9, 7), (12, 9)], BONE[1:])
    p.dot(16, 18, INK)
    return p.outline()


def trunk():
    p = Picture(20, 25)
    p.shape([(4, 4), (9, 1), (15, 3), (17, 9), (14, 16), (15, 24), (5, 24), (6, 16), (3, 9)], IRON[1:4])
    p.box(5, 18, 10, 3, LEATHER[1:])
    return p.outline()


def skirt():
    p = Picture(24, 23)
    cloth = p.shape([(7, 1), (17, 1), (22, 21), (2, 21)], BLUE[1:])
    for x in (8, 15):
        p.line([(x + 1, 4), (x, 20)], BLUE[0], within=cloth)
    p.line([(2, 19), (22, 19)], LINEN[3], within=cloth)
    return p.outline()


def braid():
    p = Picture(7, 26)
    for y in range(3, 24, 4):
        p.disc(3.5, y, 2.5, RED[1:])
    return p.outline()


def shield():
    p = Picture(22, 54)
    p.shape([(1, 7), (11, 1), (21, 7), (20, 32), (11, 53), (2, 32)], IRON[2:])
    p.shape([(4, 9), (11, 4), (18, 9), (17, 31), (11, 46), (5, 31)], BLUE[:3])
    p.shape([(7, 25), (8, 16), (11, 13), (14, 16), (15, 25)], BONE[1:])  # the town's bell
    p.dot(10.5, 26, GOLD[2])
    return p.outline()


def spear():
    """Points right."""
    p = Picture(68, 9)
    p.box(1, 3, 54, 3, WOOD[2:])
    p.shape([(52, 4.5), (56, 1), (67, 4.5), (56, 8)], IRON[2:])
    return p.outline()


def draw():
    pictures = {"head": head(), "trunk": trunk(), "hips": skirt(), "braid": braid(), "shield": shield(), "spear": spear()}
    for side in limbs.SIDES:
        sleeve, mail, boot = (limbs.tones(material, side == "front") for material in (BLUE, IRON, LEATHER))
        pictures.update({"upper-arm-" + side: limbs.limb(5, 11, sleeve), "forearm-" + side: limbs.forearm(4, mail, boot),
                         "thigh-" + side: limbs.limb(6, 14, sleeve), "shin-" + side: limbs.limb(5, 14, mail), "foot-" + side: limbs.foot(10, boot)})
    limbs.save("enemies/shieldmaiden", pictures)
