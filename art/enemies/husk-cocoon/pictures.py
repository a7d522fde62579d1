"""A spinner's husk, wound into her own yarn like a spindle, with four arms free."""
import limbs
from paint import BONE, INK, Picture
from shroud import claw

YARN = ("94607c", "dcb4c0", "fff0ec")


def spindle(upper):
    p = Picture(28, 28)
    wide, narrow = (27, 1) if upper else (1, 27)
    half = 6 if upper else 1
    body = p.shape([(1, wide), (27, wide), (24, 14), (14 + half, narrow), (14 - half, narrow), (4, 14)], YARN)
    for y in range(2, 32, 5):
        p.line([(0, y), (28, y - 5)], YARN[0], within=body)
    if upper:
        p.disc(19, 22, 4, ("8c1c50", "e0487c", "ffc0d0"))
    return p.outline()


def head():
    p = Picture(16, 27)
    p.shape([(7, 12), (8, 1), (9, 12)], BONE[2])
    p.disc(8, 18, 6.5, BONE[1:])
    for x in (7, 11):
        p.box(x, 16, 2, 3, INK)
    p.box(9, 21, 2, 2, INK)
    return p.outline()


def draw():
    arm = claw(22, BONE[1:])
    limbs.save("enemies/husk-cocoon", {"hips": spindle(True), "point": spindle(False), "head": head(), "arm-1": arm, "arm-2": arm, "arm-3": arm, "arm-4": arm})
