"""A gaunt penitent with a sack over his head, a flayed back and a whip of knotted hide."""
import limbs
from paint import ASH, BONE, INK, LEATHER, LINEN, RED, SKIN, Picture, zoomed


def head():
    """The sack's long corner hangs behind him."""
    p = Picture(32, 26)
    sack = p.shape([(1, 16), (4, 6), (12, 1), (21, 2), (27, 7), (28, 15), (25, 20), (29, 24), (14, 24), (16, 19), (13, 10), (8, 9)], tuple(LINEN[1:]))
    p.line([(10, 4), (16, 8), (18, 16)], LINEN[1], within=sack)
    p.box(22, 9, 3, 3, INK)
    p.line([(23, 12), (23, 16)], RED[1])
    p.box(15, 19, 11, 2, tuple(LEATHER[1:]))
    return p.outline()


def trunk():
    p = Picture(24, 30)
    body = p.shape([(3, 9), (8, 2), (17, 2), (21, 8), (19, 17), (16, 28), (7, 28), (5, 19)], tuple(SKIN[1:]))
    for y in (11, 14, 17):
        p.line([(14, y), (19, y - 1)], SKIN[1], within=body)
    for y in range(4, 24, 4):
        p.line([(3, y + 4), (11, y)], RED[2], within=body)
        p.line([(3, y + 5), (9, y + 2)], RED[1], within=body)
    return p.outline()


def hips():
    p = Picture(24, 20)
    rag = p.shape([(6, 1), (18, 1), (21, 10), (18, 8), (16, 17), (12, 10), (8, 18), (6, 10), (2, 13)], tuple(ASH[2:]))
    p.line([(7, 5), (8, 13)], RED[1], within=rag)
    p.box(5, 1, 14, 2, tuple(LEATHER[1:]))
    return p.outline()


def thong(handle=False):
    p = Picture(7, 20)
    p.box(2.5, 1, 2, 18, (LEATHER[3], LINEN[2], LINEN[2]))
    if handle:
        p.box(2, 1, 3, 9, tuple(LEATHER[1:]))
    p.disc(3.5, 16, 2, tuple(RED[1:]))
    return p.outline()


def tails():
    p = Picture(15, 20)
    for x, y in ((2, 14), (7, 17), (12, 14)):
        p.line([(7, 1), (x, y)], RED[2])
        p.disc(x + 0.5, y, 1.6, BONE[3])
    return p.outline()


@zoomed(1.1)
def draw():
    pictures = {"head": head(), "trunk": trunk(), "hips": hips(), "whip": thong(True), "thong": thong(), "tails": tails()}
    for side in limbs.SIDES:
        skin = limbs.tones(SKIN, side == "front")
        pictures.update({"upper-arm-" + side: limbs.limb(5, 12, skin), "forearm-" + side: limbs.forearm(4, skin, skin),
                         "thigh-" + side: limbs.limb(7, 12, skin), "shin-" + side: limbs.limb(5, 12, skin, tuple(LINEN[:3])), "foot-" + side: limbs.foot(10, skin)})
    limbs.save("enemies/flagellant", pictures)
