"""Lightning: a bolt from the sky, the sparks that warn of it, and a ball that is thrown."""
import random

from bosses.dazezo.pictures import SPARK
from bulk import oval
from paint import Picture


def zigzag(p, points, widths):
    for width, tone in zip(widths, SPARK[-len(widths):]):
        for aside in range(-width, width + 1):
            p.line([(x + aside, y) for x, y in points], tone)


def bolt(seed, foot=True):
    p, dice = Picture(48, 320), random.Random(seed)
    points = [(24 + dice.randint(-13, 13), y) for y in range(0, 310, 22)] + [(24, 319)]
    for x, y in points[2::3]:
        zigzag(p, [(x, y), (48 - x, y + 14), (dice.choice((3, 44)), y + 36)], (1, 0))
    zigzag(p, points, (5, 4, 2, 1))
    if foot:
        p.fill(oval(p, 24, 320, 20, 9), SPARK[3])
    return p


def warning():
    p = Picture(44, 40)
    p.fill(oval(p, 22, 40, 20, 4), SPARK[1])
    for points in ([(8, 39), (4, 30), (10, 26), (6, 16)], [(22, 39), (26, 26), (19, 18), (24, 2)], [(35, 39), (39, 31), (34, 24), (39, 18)]):
        zigzag(p, points, (1, 0))
    return p


def ball():
    p = Picture(28, 28)
    for points in ([(14, 14), (6, 9), (1, 13)], [(14, 14), (19, 6), (15, 1)], [(14, 14), (22, 19), (26, 14)], [(14, 14), (9, 21), (13, 26)]):
        zigzag(p, points, (1, 0))
    for radius, tone in zip((8, 7, 5, 3), SPARK):
        p.disc(14, 14, radius, tone)
    return p


def draw():
    for name, picture in {"bolt": bolt(1), "other-bolt": bolt(2), "warning": warning()}.items():
        picture.save("effects/lightning/" + name, pivot=[0.5, 0])
    ball().save("effects/lightning/ball")
    lying = Picture(320, 48)
    lying.pixels = bolt(3, foot=False).pixels.transpose(1, 0, 2).copy()
    lying.save("effects/lightning/lying")
    lying.save("effects/lightning/beam", pivot=[0, 0.5])
