"""A saint's body that was dipped in gold: all ribs, under a halo of rays."""
import math

import limbs
from paint import GOLD, INK, LINEN, Picture


def head():
    p = Picture(34, 32)
    for ray in range(-1, 8):
        turn, long = math.pi * ray / 6, 12 if ray % 2 else 15
        p.line([(16, 18), (16 - long * math.cos(turn), 18 - long * math.sin(turn))], GOLD[3])
    p.shape([(11, 14), (15, 11), (21, 12), (23, 19), (21, 27), (16, 27), (11, 21)], GOLD[1:])
    p.plot(16, 17, ["xx.xx", "xx.xx", "", "", "", "..xx", "..xx"], {"x": INK})
    return p.outline()


def trunk():
    p = Picture(18, 26)
    chest = p.shape([(3, 3), (9, 1), (15, 4), (15, 13), (11, 17), (12, 25), (6, 25), (6, 17), (3, 12)], GOLD[1:])
    for y in (6, 9, 12):
        p.line([(6, y), (10, y + 1), (15, y)], GOLD[0], within=chest)
    return p.outline()


def cloth():
    p = Picture(16, 18)
    p.shape([(2, 1), (14, 1), (14, 8), (11, 16), (8, 10), (4, 14), (1, 8)], LINEN[1:])
    return p.outline()


def draw():
    pictures = {"head": head(), "trunk": trunk(), "hips": cloth()}
    for side in limbs.SIDES:
        gold = limbs.tones(GOLD, side == "front")
        pictures.update({"upper-arm-" + side: limbs.limb(4, 11, gold), "forearm-" + side: limbs.forearm(3, gold, gold),
                         "thigh-" + side: limbs.limb(4, 14, gold), "shin-" + side: limbs.limb(4, 14, gold), "foot-" + side: limbs.foot(9, gold)})
    limbs.save("enemies/goldencorpse", pictures)
