"""The chandlers' street: the votive candle that the whole town paid for."""
import random

from paint import FLAME, IRON, RED, Picture

WAX = ("6e5844", "9c8462", "c8b088")  # duller than the crawlers that come out of it


def draw():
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
