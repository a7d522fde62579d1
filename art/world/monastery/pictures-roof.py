"""What stands and sits on the monastery's roof."""
import random

from paint import INK, Picture
from world.monastery.stone import S


def chimney():
    p, dice = Picture(60, 92), random.Random(3)
    stack = p.box(12, 14, 36, 78, (S[1], S[2], S[4]))
    for y in range(16, 92, 8):
        for x in range(12 + y % 16 // 2, 48, 14):
            p.shape([(x, y), (x + 11, y), (x + 11, y + 6), (x, y + 6)], S[dice.choice((1, 2, 3))], within=stack)
    p.line([(13, 14), (13, 91)], S[5])
    for y, out in ((12, 5), (30, 2), (86, 4)):
        p.box(12 - out, y, 36 + 2 * out, 6, (S[1], S[3], S[5]))
    for pot in (17, 32):
        p.shape([(pot, 12), (pot + 2, 1), (pot + 9, 1), (pot + 11, 12)], (S[1], S[2], S[4]))
    return p.outline()


def raven(sits):
    """He looks west."""
    p = Picture(26, 18)
    sheen = "4a4458"
    if sits:
        p.shape([(6, 4), (11, 3), (16, 8), (24, 14), (15, 14), (9, 14), (6, 9)], INK)
        p.shape([(1, 6), (6, 3), (7, 6)], INK)
        p.line([(11, 7), (18, 12)], sheen)
        p.line([(11, 14), (11, 17)], INK)
        p.line([(14, 14), (14, 17)], INK)
        p.dot(7, 5, "e0a860")
    else:
        p.shape([(1, 10), (6, 7), (16, 9), (24, 12), (15, 13), (7, 12)], INK)
        p.shape([(8, 9), (12, 0), (22, 2), (16, 10)], INK)
        p.line([(13, 3), (20, 3)], sheen)
    return p


def draw():
    chimney().save("world/monastery/chimney", pivot=[0.5, 0])
    raven(sits=True).save("world/monastery/raven", pivot=[0.5, 0])
    raven(sits=False).save("world/monastery/raven-flying", pivot=[0.5, 0.5])
