"""A brine carrier: long legs, a hat like a dish, and an amphora on his back that is taller than he is wide."""
import limbs
from bulk import mass, model, oval
from paint import INK, LINEN, SKIN, Picture, zoomed

CLAY = ["4a1f18", "8f4428", "c9713c", "f0b07a"]
SMOCK = ["141c38", "26386a", "40609c", "86a6d0"]


def head():
    p = Picture(34, 20)
    mass(p, [(11, 7), (22, 7), (23, 12), (25, 14), (22, 15), (21, 19), (12, 18)], SKIN, 2)
    p.box(17, 10, 6, 2, INK)
    p.dot(20, 10, "efe2b8")
    p.shape([(1, 9), (13, 2), (20, 2), (33, 8), (17, 9)], LINEN[1:])
    return p.outline()


def trunk():
    p = Picture(20, 25)
    body = p.shape([(3, 5), (8, 1), (16, 2), (18, 9), (15, 24), (4, 24)], SMOCK[1:])
    p.line([(4, 4), (16, 14)], LINEN[2], within=body)
    return p.outline()


def hips():
    p = Picture(20, 16)
    p.shape([(4, 1), (16, 1), (19, 13), (12, 11), (8, 15), (1, 12)], SMOCK[:3])
    p.box(3, 1, 14, 3, LINEN[1:])
    return p.outline()


def pot(width, height):
    p = Picture(width, height)
    middle, neck = width / 2, height * 0.3
    for side in (-1, 1):
        p.fill(oval(p, middle + side * width * 0.26, neck, width * 0.2, height * 0.16) & ~oval(p, middle + side * width * 0.26, neck, width * 0.1, height * 0.09), CLAY[1])
    belly = model(p, oval(p, middle, height * 0.62, middle - 1, height * 0.38 - 1) | oval(p, middle, neck, width * 0.17, neck - 1) |
                  oval(p, middle, 2.5, width * 0.27, 1.6), CLAY, max(2, width // 9))
    p.line([(x, height * 0.55 + x % 4 // 2 * 2) for x in range(0, width, 2)], LINEN[3], within=belly)
    return p.outline()


def draw():
    pictures = {"amphora": pot(30, 52), "jar": pot(18, 22)}
    with zoomed(1.25):
        pictures.update({"head": head(), "trunk": trunk(), "hips": hips()})
        for side in limbs.SIDES:
            skin, smock = limbs.tones(SKIN, side == "front"), limbs.tones(SMOCK, side == "front")
            pictures.update({"upper-arm-" + side: limbs.limb(5, 11, smock), "forearm-" + side: limbs.forearm(4, skin, skin),
                             "thigh-" + side: limbs.limb(6, 13, skin), "shin-" + side: limbs.limb(4, 13, skin, LINEN[1:]),
                             "foot-" + side: limbs.foot(10, skin)})
    limbs.save("enemies/jarthrower", pictures)
