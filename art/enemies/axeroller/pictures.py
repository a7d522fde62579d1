"""A flenser, bent under a hide that is stuck full of blades. Curled up, he is all hide."""
import math

import limbs
from bulk import mass, model, oval
from paint import INK, IRON, LEATHER, LINEN, RED, SKIN, Picture

HIDE = ["2e1c24", "5c3440", "8c5658", "c49484"]
STEEL = (IRON[2], IRON[3], IRON[4])


def blades(p, x, y, radius, turns):
    for turn in turns:
        def at(far, aside):
            return x + far * math.cos(math.radians(turn + aside)), y - far * math.sin(math.radians(turn + aside))
        p.shape([at(radius - 3, -11), at(radius + 9, -9), at(radius - 3, 11)], STEEL)


def mantle():
    p = Picture(52, 56)
    blades(p, 30, 29, 18, range(70, 250, 28))
    fur = model(p, oval(p, 30, 29, 19, 20) & ~oval(p, 46, 38, 15, 21), HIDE, 4)
    for x, y in ((20, 20), (27, 15), (17, 30), (24, 27), (21, 39)):
        p.line([(x, y), (x - 3, y + 2)], HIDE[0], within=fur)
    return p.outline()


def ball():
    """The same after a quarter turn, which is all that its clip makes."""
    p = Picture(62, 62)
    blades(p, 31, 31, 20, range(0, 360, 45))
    p.disc(31, 31, 21, (HIDE[3], HIDE[2], HIDE[3]))
    p.disc(31, 31, 16, HIDE[1])
    for turn in range(0, 360, 90):
        p.line([(30.5 + far * math.cos(math.radians(turn + far * 5)), 30.5 + far * math.sin(math.radians(turn + far * 5))) for far in range(2, 20, 2)], HIDE[0])
    return p.outline()


def head():
    """A leather mask with a snout."""
    p = Picture(24, 18)
    mass(p, [(2, 6), (7, 1), (14, 2), (17, 7), (23, 11), (21, 15), (12, 16), (3, 14)], LINEN, 2)
    p.disc(13, 7, 2.2, INK)
    p.dot(13, 6, RED[3])
    p.line([(14, 13), (21, 13)], LINEN[0])
    return p.outline()


def trunk():
    p = Picture(24, 26)
    body = mass(p, [(3, 6), (9, 1), (19, 2), (22, 10), (20, 25), (4, 25)], SKIN, 2)
    p.shape([(13, 7), (23, 7), (22, 26), (10, 26)], LEATHER[1:], within=body)
    return p.outline()


def hips():
    p = Picture(24, 20)
    apron = mass(p, [(3, 1), (21, 1), (23, 18), (12, 16), (8, 9), (2, 8)], LEATHER, 2)
    p.line([(15, 6), (18, 12), (16, 14)], RED[1], within=apron)
    return p.outline()


def cleaver():
    p = Picture(28, 16)
    p.box(1, 3, 12, 3, LEATHER[1:])
    p.shape([(11, 1), (26, 1), (27, 12), (22, 14), (11, 12)], STEEL)
    p.line([(12, 12), (22, 13)], RED[2])
    p.dot(23, 4, INK)
    return p.outline()


def draw():
    pictures = {"mantle": mantle(), "ball": ball(), "cleaver": cleaver(), "head": head(), "trunk": trunk(), "hips": hips()}
    for side in limbs.SIDES:
        skin, leather = limbs.tones(SKIN, side == "front"), limbs.tones(LEATHER, side == "front")
        pictures.update({"upper-arm-" + side: limbs.limb(7, 11, skin), "forearm-" + side: limbs.forearm(6, skin, skin, leather),
                         "thigh-" + side: limbs.limb(8, 12, leather), "shin-" + side: limbs.limb(6, 12, skin, leather),
                         "foot-" + side: limbs.foot(11, leather)})
    limbs.save("enemies/axeroller", pictures)
