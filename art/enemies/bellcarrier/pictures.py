"""A bell on two legs: its carrier has his head and arms inside, and only his back shows."""
import limbs
from paint import GOLD, INK, LINEN, RED, SKIN, Picture, zoomed
from world.foundry.pictures import bell_outline

PATINA = ("1c3434", "3c6860", "78a890", "c0e0c0")


def bell():
    p = Picture(72, 70)
    p.disc(36, 8, 7, PATINA[:3])
    p.erase(p.disc(36, 7, 3, INK))
    body = p.shape(bell_outline(36, 10, 70, 59), PATINA[1:])
    p.shape([(44, 10), (72, 10), (72, 70), (56, 70), (48, 46)], PATINA[1], within=body)
    for y in (20, 54, 64):
        p.line([(0, y), (72, y)], PATINA[0], within=body)
        p.line([(0, y + 1), (72, y + 1)], GOLD[1], within=body)
    for x in (27, 41):  # holes to look through
        p.box(x, 30, 5, 4, INK)
        p.box(x + 2, 31, 2, 2, RED[3])
    p.line([(18, 68), (22, 58), (19, 50), (23, 44)], PATINA[0], within=body)
    return p.outline()


def trunk():
    p = Picture(26, 28)
    body = p.shape([(2, 8), (9, 1), (20, 3), (23, 14), (21, 27), (5, 27)], SKIN[1:])
    for y in (12, 17, 22):
        p.line([(3, y), (11, y - 3)], RED[2], within=body)
    return p.outline()


def hips():
    p = Picture(24, 16)
    p.shape([(3, 1), (21, 1), (22, 10), (13, 15), (1, 12)], LINEN[1:])
    return p.outline()


def draw():
    pictures = {"bell": bell()}
    with zoomed(1.3):
        pictures.update({"trunk": trunk(), "hips": hips()})
        for side in limbs.SIDES:
            skin = limbs.tones(SKIN, side == "front")
            pictures.update({"thigh-" + side: limbs.limb(10, 12, skin), "shin-" + side: limbs.limb(8, 12, skin, LINEN[1:]), "foot-" + side: limbs.foot(13, skin)})
    limbs.save("enemies/bellcarrier", pictures)
