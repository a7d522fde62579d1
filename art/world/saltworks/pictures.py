"""The landmark of the first salt terrace: a weeping woman, grown over with salt."""
import random

from paint import Picture

SALT = ("6e6474", "968a98", "c0b4bc")
SHADE = "574e60"


def weeper():
    p = Picture(150, 270)
    robe = p.shape([(58, 26), (70, 8), (88, 6), (100, 20), (102, 48), (114, 72), (116, 120), (108, 150), (120, 240), (30, 240), (42, 150), (40, 84), (52, 56)], SALT)
    p.shape([(80, 22), (96, 24), (97, 50), (84, 58), (76, 44)], SHADE)                    # the dark of her veil
    p.shape([(86, 34), (98, 30), (104, 52), (110, 104), (92, 118), (58, 106), (60, 92), (88, 98)], SALT)       # a hand before her face
    for x, far in ((56, 42), (68, 60), (82, 84), (96, 104)):
        p.line([(x, 122), ((x + far) / 2 + 3, 180), (far, 238)], SHADE, within=robe)
    p.line([(66, 20), (56, 62), (50, 110)], SHADE, within=robe)
    for x, length in ((100, 30), (105, 52), (110, 22)):                                   # her tears have become stone
        p.shape([(x - 3, 106), (x + 3, 104), (x, 106 + length)], SALT[2])
    dice = random.Random(19)
    for _ in range(46):
        x, size = dice.uniform(14, 136), dice.uniform(8, 18)
        y = 270 - size - dice.uniform(0, 44) * (1 - abs(x - 75) / 66)
        p.box(x - size / 2, y, size, 270 - y, SALT)
    return p.outline("3a3442")


def draw():
    weeper().save("world/saltworks/weeper", pivot=[0.5, 0])
