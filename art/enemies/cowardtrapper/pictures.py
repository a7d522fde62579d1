"""A small poacher with a long nose, bent under a pack of iron jaws; and one pair of those jaws."""
import limbs
from paint import FLAME, INK, IRON, LEATHER, LINEN, RED, SKIN, Picture

FUR = ["4a3020", "84562e", "c08c48", "ecc47c"]


def head():
    p = Picture(32, 22)
    p.shape([(11, 9), (21, 9), (31, 16), (21, 16), (18, 20), (11, 18)], tuple(SKIN[1:]))
    p.box(17, 11, 3, 3, LINEN[3])
    p.dot(19, 12, INK)
    p.shape([(1, 14), (8, 4), (16, 1), (23, 9), (13, 10), (11, 19), (8, 11)], tuple(FUR[1:]))
    return p.outline()


def trunk():
    p = Picture(20, 22)
    coat = p.shape([(3, 4), (10, 1), (17, 4), (18, 20), (2, 20)], tuple(FUR[1:]))
    p.line([(15, 3), (4, 16)], LEATHER[1], within=coat)
    return p.outline()


def hips():
    p = Picture(20, 13)
    p.shape([(2, 1), (18, 1), (19, 10), (14, 7), (10, 12), (6, 7), (1, 10)], tuple(FUR[:3]))
    return p.outline()


def pack():
    p = Picture(36, 46)
    p.shape([(8, 20), (30, 16), (34, 40), (22, 45), (5, 40)], tuple(LINEN[1:]))
    for x, y, radius in ((20, 12, 10), (10, 28, 8)):
        p.disc(x, y, radius, tuple(IRON[2:]))
        p.disc(x, y, radius - 2.5, IRON[0])
        for step in range(-radius + 4, radius - 3, 4):
            p.shape([(x + step - 2, y - 5), (x + step + 2, y - 5), (x + step, y)], IRON[4])
            p.shape([(x + step, y + 5), (x + step + 4, y + 5), (x + step + 2, y)], IRON[4])
    return p.outline()


def jaw():
    """Lies to the right of its hinge, with pale teeth that have red tips."""
    p = Picture(21, 14)
    for x in (4, 9, 14):
        tooth = p.shape([(x, 10), (x + 5, 10), (x + 3, 1)], IRON[4])
        p.shape([(0, 0), (21, 0), (21, 5), (0, 5)], RED[3], within=tooth)
    p.box(1, 9, 19, 4, tuple(IRON[1:4]))
    return p.outline()


def plate():
    p = Picture(14, 8)
    p.box(1, 3, 12, 4, tuple(IRON[1:4]))
    p.box(5, 1, 4, 2, FLAME[1])
    return p.outline()


def draw():
    pictures = {"head": head(), "trunk": trunk(), "hips": hips(), "pack": pack(), **limbs.arms(FUR, SKIN, 4, 9)}
    for side in limbs.SIDES:
        hose = limbs.tones(LINEN, side == "front")
        pictures.update({"thigh-" + side: limbs.limb(5, 9, hose), "shin-" + side: limbs.limb(4, 9, hose), "foot-" + side: limbs.foot(11, limbs.tones(LEATHER, side == "front"))})
    limbs.save("enemies/cowardtrapper", pictures)
    other = Picture(21, 14)
    other.paste(jaw(), 0, 0, flip=True)
    limbs.save("enemies/cowardtrap", {"hips": plate(), "jaw-right": jaw(), "jaw-left": other})
