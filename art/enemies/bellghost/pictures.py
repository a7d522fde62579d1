"""A ringer whose bell fell on him: he wears it still, and trails his shroud and his rope."""
import limbs
from paint import INK, LINEN, Picture
from shroud import EYE, claw, shroud

BRONZE = ("5c6030", "a8a050", "ecdc90")


def bell():
    p = Picture(38, 35)
    p.disc(19, 5, 4, BRONZE)
    body = p.shape([(12, 6), (26, 6), (30, 12), (31, 24), (37, 33), (1, 33), (7, 24), (8, 12)], BRONZE)
    for y in (12, 28):
        p.line([(0, y), (38, y)], BRONZE[0], within=body)
    p.shape([(17, 17), (30, 16), (30, 22), (24, 22), (22, 33), (20, 22)], INK)
    p.box(21, 18, 2, 2, EYE)
    p.box(26, 18, 2, 2, EYE)
    return p.outline()


def rope():
    p = Picture(7, 26)
    p.box(2, 1, 3, 18, LINEN[1:])
    p.box(1, 18, 5, 7, LINEN[1:])
    return p.outline()


def draw():
    limbs.save("enemies/bellghost", {"head": bell(), "hips": shroud(24, 22, 24).outline(), "tail": shroud(16, 8, 22, seed=3).outline(), "rope": rope(),
                                     "arm": claw(21), "far-arm": claw(21)})
