"""A stoker in an iron mask, with a furnace on his back and its nozzle in his hands."""
import random

import limbs
from paint import FLAME, GOLD, INK, IRON, LINEN, SKIN, Picture, zoomed

JET = (112, 44)


def head():
    p = Picture(20, 20)
    p.shape([(3, 8), (7, 2), (14, 2), (18, 8), (18, 18), (5, 18)], IRON[2:])
    p.box(11, 8, 7, 3, INK)
    p.box(13, 9, 4, 1, FLAME[2])
    for x in (12, 15):
        p.line([(x, 13), (x, 16)], IRON[1])
    return p.outline()


def trunk():
    p = Picture(28, 26)
    body = p.shape([(3, 6), (10, 1), (20, 3), (25, 12), (26, 20), (22, 25), (5, 25)], SKIN[1:])
    p.shape([(16, 2), (20, 3), (28, 12), (28, 26), (13, 26), (16, 12)], LINEN[1:], within=body)
    return p.outline()


def apron():
    p = Picture(26, 20)
    cloth = p.shape([(3, 1), (23, 1), (25, 18), (12, 18), (2, 10)], LINEN[1:])
    p.shape([(15, 18), (18, 11), (20, 15), (23, 12), (25, 18)], LINEN[0], within=cloth)
    return p.outline()


def furnace(hot):
    p = Picture(28, 54)
    p.box(8, 5, 7, 18, IRON[1:4])
    p.shape([(4, 2), (19, 2), (15, 7), (8, 7)], IRON[1:4])
    p.shape([(6, 20), (21, 20), (26, 30), (26, 46), (21, 52), (6, 52), (1, 46), (1, 30)], GOLD[:3])
    p.disc(12, 37, 8, FLAME[1:] if hot else (INK, FLAME[0], FLAME[1]))
    for x in (7, 11, 15):
        p.box(x, 29, 2, 16, IRON[0])
    return p.outline()


def nozzle():
    """Points right."""
    p = Picture(36, 12)
    p.box(1, 4, 24, 4, IRON[1:4])
    p.shape([(22, 4), (34, 1), (34, 11), (22, 8)], GOLD[1:])
    p.box(34, 4, 2, 4, FLAME[2])
    return p.outline()


def jet(seed):
    p = Picture(*JET)
    dice = random.Random(seed)
    for tone, reach, size in zip(FLAME, (100, 94, 76, 46), (1, 0.78, 0.52, 0.3)):
        for x in range(2, reach, 4):
            radius = (3 + min(x, 80) * 0.15) * size * dice.uniform(0.7, 1.15)
            p.disc(x, 22 + dice.uniform(-1, 1) * x * 0.07, radius, tone)
    return p


def draw():
    pictures = {"jet": jet(1), "jet-2": jet(2), "jet-3": jet(3)}
    with zoomed(1.2):
        pictures.update({"head": head(), "trunk": trunk(), "hips": apron(), "furnace": furnace(False), "furnace-hot": furnace(True), "nozzle": nozzle()})
        for side in limbs.SIDES:
            skin, iron, linen = (limbs.tones(material, side == "front") for material in (SKIN, IRON, LINEN))
            pictures.update({"upper-arm-" + side: limbs.limb(7, 10, skin), "forearm-" + side: limbs.forearm(5, skin, iron, iron),
                             "thigh-" + side: limbs.limb(9, 11, linen), "shin-" + side: limbs.limb(7, 11, iron), "foot-" + side: limbs.foot(12, iron)})
    limbs.save("enemies/firethrower", pictures)
