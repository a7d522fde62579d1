"""A woman who was buried to the waist and stoned. She has kept the stones."""
import limbs
from paint import CLOTH, INK, RED, SKIN, STONE, Picture, zoomed

ROCK = (STONE[2], STONE[4], STONE[6])


def mound():
    p = Picture(60, 22)
    for x, y, radius in ((22, 12, 7), (38, 12, 7), (8, 18, 6), (52, 18, 6), (30, 14, 7), (18, 19, 6), (42, 19, 6), (30, 21, 5)):
        p.disc(x, y, radius + 1, INK)
        p.disc(x, y, radius, ROCK)
    p.shape([(25, 8), (31, 7), (33, 15), (29, 12), (26, 17)], RED[1:])  # a corner of her shroud gives her away
    return p


def grave():
    p = mound()
    p.box(28, 0, 3, 10, CLOTH[1:])
    p.box(24, 2, 11, 3, CLOTH[1:])
    return p


def rock():
    p = Picture(18, 18)
    p.shape([(2, 6), (8, 1), (15, 4), (17, 11), (11, 17), (3, 14)], ROCK)
    p.line([(7, 6), (10, 9), (9, 12)], STONE[2])
    return p.outline()


def head():
    p = Picture(26, 28)
    p.shape([(8, 4), (15, 1), (21, 6), (21, 14), (12, 20), (8, 27), (1, 25), (6, 14)], CLOTH[:3])
    p.shape([(15, 7), (21, 7), (22, 13), (19, 19), (14, 17)], SKIN[1:])
    p.box(13, 9, 10, 3, RED[1:])
    p.box(18, 15, 2, 2, INK)
    return p.outline()


def trunk():
    p = Picture(24, 36)
    shroud = p.shape([(4, 5), (10, 1), (18, 4), (20, 12), (16, 21), (21, 35), (3, 35), (7, 21)], RED[:3])
    for y in (8, 16, 24):
        p.line([(3, y), (21, y + 6)], RED[0], within=shroud)
    return p.outline()


def draw():
    grave().save("enemies/stoners/grave", pivot=[0.5, 0])
    pictures = {"hips": mound(), "rock": rock()}
    with zoomed(1.15):
        pictures.update({"head": head(), "trunk": trunk()})
        for side in limbs.SIDES:
            skin = limbs.tones(SKIN, side == "front")
            pictures.update({"upper-arm-" + side: limbs.limb(4, 13, skin), "forearm-" + side: limbs.forearm(3, skin, skin)})
    limbs.save("enemies/stoners", pictures)
