"""The reek: a hide that was sewn shut and has filled with gas. It walks on what were its hind legs."""
import math

import limbs
from paint import INK, LEATHER, RED, Picture

GAS = ("6c7a34", "b4c058", "eef4a8")
HOT = (RED[2], "ee7a2c", "fff4c4")


def bladder(tones):
    p = Picture(32, 38)
    p.shape([(13, 12), (9, 2), (15, 5), (21, 1), (18, 12)], tones)
    skin = p.disc(16, 23, 13.5, tones)
    p.box(12, 8, 8, 3, LEATHER[1:])
    p.line([(10, 12), (8, 22), (11, 34)], LEATHER[1], within=skin)
    for y in range(15, 33, 4):
        p.line([(7, y), (11, y)], LEATHER[1], within=skin)
    p.disc(19, 19, 2, INK)
    p.disc(25, 19, 1.5, INK)
    p.disc(23, 27, 2.8, LEATHER[1])
    return p.outline()


def blast():
    """As wide as the explosion reaches."""
    p = Picture(144, 92)
    for radius, size, tone in ((56, 15, GAS[0]), (50, 15, GAS[1]), (36, 18, GAS[2]), (14, 26, "fffff0")):
        for step in range(11):
            turn = math.pi * step / 10
            p.disc(72 + radius * math.cos(turn), 84 - 1.2 * radius * math.sin(turn), size - step % 2 * 3, tone)
    return p


def draw():
    limbs.save("enemies/explodingenemy", {"bladder": bladder(GAS), "bladder-hot": bladder(HOT), "blast": blast(),
                                          **{"leg-" + side: limbs.limb(4, 7, limbs.tones(LEATHER, side == "front")) for side in limbs.SIDES}})
