"""The ash charger: a stoker baked grey, bent behind the furnace door that he carries."""
import limbs
from paint import ASH, FLAME, INK, IRON, Picture

GREY = ASH[1:]


def trunk():
    p = Picture(34, 32)
    body = p.shape([(9, 31), (3, 18), (4, 7), (13, 1), (26, 3), (32, 12), (25, 31)], tuple(GREY[1:]))
    for crack in ([(12, 3), (10, 11), (15, 16), (12, 25)], [(24, 8), (20, 14), (23, 22)]):
        p.line(crack, FLAME[1], within=body)
    p.box(8, 26, 18, 4, tuple(IRON[:3]))
    return p.outline()


def head():
    p = Picture(18, 20)
    p.shape([(2, 18), (3, 8), (1, 1), (12, 4), (16, 11), (15, 18)], tuple(GREY[1:]))
    p.box(9, 9, 6, 3, INK)
    p.box(11, 10, 3, 1, FLAME[2])
    return p.outline()


def door():
    p = Picture(24, 62)
    p.shape([(2, 10), (7, 2), (17, 2), (22, 10), (22, 60), (2, 60)], tuple(IRON[1:4]))
    p.box(6, 12, 12, 18, (FLAME[0], FLAME[1], FLAME[2]))
    for x in (9, 14):
        p.box(x, 12, 2, 18, IRON[0])
    for y in (36, 52):
        p.box(1, y, 22, 4, tuple(IRON[2:]))
    return p.outline()


def draw():
    pictures = {"trunk": trunk(), "head": head(), "door": door()}
    for side in limbs.SIDES:
        skin = limbs.tones(GREY, side == "front")
        pictures.update({"thigh-" + side: limbs.limb(10, 15, skin), "shin-" + side: limbs.limb(8, 15, skin), "foot-" + side: limbs.foot(13, skin)})
    limbs.save("enemies/ashcharger", pictures)
