"""The chandlers' street: the votive candle that the whole town paid for, and the arcade that carries the upper street."""
import math
import random

import scenery
from paint import FLAME, IRON, RED, Picture

WAX = ("6e5844", "9c8462", "c8b088")  # duller than the crawlers that come out of it


def arcade():
    """Ten units high, and cooler than the houses that are built into it."""
    p = scenery.fieldstones(320, 320, ("2e2432", "43343f", "4b3a44", "594650"), 2, 16)
    for x in (80, 240):
        for half, top, tone in ((76, 36, "6a5158"), (66, 46, "33283a"), (62, 52, "45384c")):
            p.shape([(x - half, 320), *[(x - half * math.cos(step * math.pi / 24), top + half - half * math.sin(step * math.pi / 24)) for step in range(25)],
                     (x + half, 320)], tone)
        for y in range(120, 320, 24):
            for left in range(x - 60 + y // 24 % 2 * 12, x + 50, 24):
                p.box(left, y, 23, 1, "3c3044")
        p.box(x - 14, 128, 28, 44, "2a2030")
        p.box(x - 9, 136, 18, 30, "7a4a3c")
        p.box(x - 3, 146, 6, 20, "c88048")
        p.box(x - 17, 170, 34, 5, "6a5158")
    for x in (0, 160, 320):
        p.box(x - 3, 112, 6, 208, "6a5158")
    return p


def draw():
    arcade().save("world/market/arcade-wall", pivot=[0, 1])
    p = Picture(96, 232)
    dice = random.Random(3)
    p.shape([(26, 226), (28, 40), (36, 34), (50, 42), (66, 32), (70, 226)], WAX)
    for y in (84, 150):
        p.box(27, y, 42, 9, RED[:3])
    for x in range(24, 70, 5):
        long = dice.randrange(14, 110)
        p.box(x, 38, 5, long, WAX)
        p.disc(x + 2.5, 38 + long, 3.2, WAX)
    p.shape([(2, 232), (12, 220), (26, 206), (70, 210), (82, 222), (94, 232)], WAX)
    p.box(22, 190, 52, 6, IRON[:3])
    p.outline()
    p.shape([(40, 28), (43, 14), (49, 1), (55, 18), (56, 28), (48, 40)], FLAME[1])
    p.shape([(44, 29), (48, 14), (52, 29), (48, 38)], FLAME[3])
    p.save("world/market/great-candle", pivot=[0.5, 0])
