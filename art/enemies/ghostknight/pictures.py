"""The guild's watchman: a great helm, a breastplate and a long sword, with nothing but mist below."""
import limbs
from paint import INK, Picture
from shroud import EYE, PALE, shroud

STEEL = ("3c6470", "84b0b8", "dcf4f0")
CLOAK = ("1c5058", "2c8080", "70c8b8")


def helm():
    p = Picture(28, 32)
    p.shape([(15, 13), (13, 5), (6, 1), (1, 8), (2, 19), (6, 10), (10, 10), (12, 14)], PALE)
    p.shape([(9, 14), (16, 11), (23, 14), (26, 24), (22, 31), (9, 30)], STEEL)
    p.box(15, 19, 10, 3, INK)
    p.box(19, 20, 3, 1, EYE)
    p.line([(21, 23), (21, 29)], STEEL[0])
    return p.outline()


def breastplate():
    p = Picture(32, 30)
    plate = p.shape([(4, 4), (14, 1), (26, 4), (29, 13), (22, 28), (9, 28), (5, 15)], STEEL)
    for y in (19, 23):
        p.line([(0, y), (32, y)], STEEL[0], within=plate)
    p.line([(20, 4), (22, 12), (19, 18)], STEEL[2])
    return p.outline()


def sword():
    """Points right."""
    p = Picture(70, 15)
    p.shape([(13, 5), (60, 5), (69, 7.5), (60, 10), (13, 10)], PALE)
    p.box(1, 6, 11, 3, CLOAK)
    p.box(11, 1, 3, 13, STEEL)
    return p.outline()


def draw():
    limbs.save("enemies/ghostknight", {
        "head": helm(), "trunk": breastplate(), "sword": sword(), "hips": shroud(16, 26, 26).outline(), "tail": shroud(18, 8, 24, seed=6).outline(),
        "cloak": shroud(16, 32, 58, CLOAK, 3).outline(), "upper-arm-front": limbs.limb(9, 14, STEEL), "forearm-front": limbs.forearm(6, STEEL, STEEL)})
