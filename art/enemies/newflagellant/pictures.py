"""A penitent of the salt gardens: white with salt, under a huge wreath of thorns, with a lump of rock salt on a chain."""
import math

import limbs
from paint import INK, IRON, LEATHER, RED, WOOD, Picture, zoomed

SALTED = ["4a4852", "84828c", "bebcc0", "eeeae2"]
KILT = ("141c2c", "24344e", "3e587a")


def head():
    p = Picture(36, 36)
    for spike in range(14):
        turn = spike * math.tau / 14
        p.shape([(17 + radius * math.cos(turn + aside), 17 + radius * math.sin(turn + aside)) for radius, aside in ((11, -0.2), (17.5, 0.1), (11, 0.2))], WOOD[3])
    p.disc(17, 17, 13, tuple(WOOD[2:]))
    p.erase(p.disc(17, 17, 10, INK))
    face = p.shape([(12, 16), (15, 12), (22, 12), (25, 16), (26, 22), (24, 23), (23, 29), (19, 33), (15, 33), (12, 23)], tuple(SALTED[1:]))
    p.line([(20, 18), (24, 18)], INK)
    p.line([(21, 25), (23, 25)], INK)
    for x, y in ((15, 21), (18, 17), (22, 23)):
        p.line([(x, 13), (x, y)], RED[2], within=face)
    return p.outline()


def trunk():
    p = Picture(28, 30)
    body = p.shape([(2, 6), (9, 2), (20, 2), (26, 7), (23, 16), (19, 28), (9, 28), (6, 16)], tuple(SALTED[1:]))
    for step in range(3):
        p.line([(4, 6 + step * 6), (24, 14 + step * 5)], WOOD[1], within=body)
        p.line([(4, 7 + step * 6), (24, 15 + step * 5)], RED[1], within=body)
    return p.outline()


def hips():
    p = Picture(26, 24)
    kilt = p.shape([(7, 1), (19, 1), (24, 19), (19, 22), (14, 18), (8, 22), (2, 19)], KILT)
    p.line([(3, 17), (8, 19), (14, 15), (19, 19), (23, 17)], SALTED[2], within=kilt)
    p.box(6, 1, 14, 3, tuple(RED[:3]))
    return p.outline()


def haft():
    p = Picture(7, 24)
    p.box(2, 1, 3, 20, tuple(LEATHER[1:]))
    p.box(1.5, 19, 4, 4, tuple(IRON[1:4]))
    return p.outline()


def lump():
    p = Picture(22, 32)
    for y in range(1, 14, 3):
        p.box(10 - y % 2 * 0.5, y, 2 + y % 2, 3, tuple(IRON[2:]))
    p.shape([(11, 13), (15, 16), (20, 15), (18, 21), (21, 26), (15, 26), (11, 31), (8, 26), (1, 25), (4, 21), (2, 15), (8, 16)], ("b0868a", "e4c4c0", "fff6ee"))
    p.line([(8, 18), (11, 22), (16, 19)], "b0868a")
    p.line([(11, 22), (11, 28)], RED[2])
    return p.outline()


@zoomed(1.15)
def draw():
    pictures = {"head": head(), "trunk": trunk(), "hips": hips(), "flail": haft(), "lump": lump()}
    for side in limbs.SIDES:
        skin = limbs.tones(SALTED, side == "front")
        pictures.update({"upper-arm-" + side: limbs.limb(6, 12, skin), "forearm-" + side: limbs.forearm(5, skin, skin, tuple(RED[:3])),
                         "thigh-" + side: limbs.limb(8, 12, skin), "shin-" + side: limbs.limb(6, 12, skin, KILT), "foot-" + side: limbs.foot(10, skin)})
    limbs.save("enemies/newflagellant", pictures)
