"""A giant who stamps the salt pans: a leather apron, a wicker hat that hides his face, and a rammer shod with stone."""
import limbs
from paint import FLAME, INK, IRON, LEATHER, LINEN, SKIN, STONE, WOOD, Picture, zoomed

SALT = ("a89aa4", "dcd2d4", "fffaf2")


def head():
    p = Picture(40, 20)
    p.shape([(14, 9), (26, 9), (26, 16), (22, 19), (15, 18)], (INK, SKIN[0], SKIN[1]))
    p.line([(22, 13), (24, 13)], FLAME[2])
    hat = p.shape([(1, 12), (16, 2), (20, 1), (24, 2), (39, 12), (20, 11)], tuple(LINEN[1:]))
    for x in range(4, 39, 5):
        p.line([(20, 1), (x, 12)], LINEN[1], within=hat)
    return p.outline()


def trunk():
    """Salt has grown on his back."""
    p = Picture(46, 38)
    for x, y, far in ((8, 16, (0, 7)), (12, 11, (6, 1)), (17, 10, (15, 2)), (6, 22, (0, 19))):
        p.shape([(x - 3, y + 3), far, (x + 4, y - 1)], SALT)
    body = p.shape([(6, 18), (12, 10), (24, 8), (35, 11), (41, 20), (42, 29), (37, 36), (11, 36), (6, 28)], tuple(SKIN[1:]))
    p.shape([(27, 9), (31, 9), (35, 17), (44, 20), (44, 37), (22, 37), (25, 20)], tuple(LEATHER[1:]), within=body)
    p.line([(7, 29), (24, 30)], LEATHER[1], within=body)
    for x, y in ((33, 24), (37, 29), (29, 31)):
        p.line([(x, y), (x + 2, y)], SALT[1], within=body)
    return p.outline()


def hips():
    p = Picture(36, 20)
    p.shape([(3, 1), (32, 1), (33, 10), (18, 12), (2, 10)], tuple(LINEN[:3]))
    p.shape([(16, 1), (33, 1), (34, 18), (17, 18)], tuple(LEATHER[1:]))
    p.line([(17, 17), (33, 17)], SALT[1])
    return p.outline()


def rammer():
    p = Picture(26, 44)
    p.box(11, 1, 4, 24, tuple(WOOD[2:]))
    p.box(5, 5, 16, 3, tuple(WOOD[2:]))
    block = p.shape([(6, 20), (20, 20), (24, 42), (2, 42)], tuple(STONE[3:6]))
    for y in (22, 32):
        p.shape([(0, y), (26, y), (26, y + 3), (0, y + 3)], tuple(IRON[1:4]), within=block)
    p.shape([(2, 42), (3, 37), (7, 39), (11, 36), (15, 39), (19, 37), (23, 39), (24, 42)], SALT)
    return p.outline()


def crack():
    """It glows red where the salt is about to burst."""
    p = Picture(44, 9)
    for x, high in ((6, 4), (14, 6), (22, 8), (30, 6), (38, 4)):
        p.shape([(x - 4, 9), (x + 1, 9 - high), (x + 4, 9)], SALT)
        p.box(x, 9 - high, 2, 2, FLAME[0])
    p.line([(2, 8), (10, 7), (18, 8), (26, 7), (34, 8), (41, 7)], FLAME[0])
    return p.outline()


def crystals():
    p = Picture(48, 58)
    for x, tip, half in ((10, (3, 28), 7), (37, (45, 22), 7), (18, (15, 12), 7), (27, (30, 1), 8)):
        shard = p.shape([(x - half, 58), tip, (x + half, 58)], SALT)
        p.line([(x, 57), tip], SALT[0], within=shard)
        p.disc(*tip, 7, FLAME[0], within=shard)
    return p.outline()


def draw():
    crack().save("effects/ground-wave/crack", pivot=[0.5, 0])
    crystals().save("effects/ground-wave/crystals", pivot=[0.5, 0])
    with zoomed(1.7):
        pictures = {"head": head(), "trunk": trunk(), "hips": hips(), "rammer": rammer()}
        for side in limbs.SIDES:
            front = side == "front"
            skin, boot = limbs.tones(SKIN, front), limbs.tones(LEATHER, front)
            pictures.update({"upper-arm-" + side: limbs.limb(10, 12, skin), "forearm-" + side: limbs.forearm(8, skin, skin, boot),
                             "thigh-" + side: limbs.limb(12, 12, limbs.tones(LINEN, front)), "shin-" + side: limbs.limb(10, 12, boot, SALT), "foot-" + side: limbs.foot(15, boot)})
    limbs.save("enemies/varivo", pictures)
