"""The court in which the giant of thorns has taken root: the statue whose face it wears, and what it has overgrown."""
import random

from bosses.piety.pictures import SALT
from bulk import bough, curve, mass, model, oval
from paint import Picture
from world.gardens.pictures import drips

WORN = ["3f3a4c", "565064", "6c6678", "8c8694"]
HEDGE = ["332c44", "403850", "504862", "68607a"]  # paler than the giant, its bushes and the pilgrim
ROSE = ("3d0b14", "741420", "9c2028")


def gardener():
    """A giant woman of salt with a watering jar. Her face has been torn off."""
    p = Picture(190, 270)
    robe = mass(p, [(42, 246), (54, 150), (50, 92), (72, 64), (118, 64), (140, 94), (134, 150), (152, 246)], WORN, 12)
    for x in (66, 82, 98, 114, 128):
        p.line(curve([(x, 120), (x + 8, 180), (x * 1.4 - 40, 246)]), WORN[0], within=robe)
    mass(p, [(62, 84), (66, 26), (82, 5), (108, 5), (124, 26), (130, 84), (96, 72)], WORN, 7)
    p.fill(oval(p, 96, 40, 16, 21), HEDGE[0])
    bough(p, [(58, 96), (44, 150), (104, 138)], 13, 7, WORN)
    model(p, oval(p, 136, 136, 24, 20), WORN, 6)
    bough(p, [(148, 134), (170, 140), (172, 152)], 7, 5, WORN)
    bough(p, [(172, 156), (176, 200), (172, 250)], 1.5, 5, WORN[2:] + SALT[:2])
    mass(p, [(14, 270), (20, 244), (182, 244), (188, 270)], WORN, 5)
    for points in ([(96, 44), (60, 60), (10, 40), (22, 110)], [(96, 40), (130, 0), (170, 50)], [(96, 48), (120, 120), (20, 170), (70, 262)],
                   [(30, 268), (150, 230), (130, 170)]):
        bough(p, points, 3.5, 1, HEDGE, 7, 3)
        p.disc(*points[-1], 3, ROSE)
    return p


def hedge():
    p = Picture(110, 70)
    for start in range(14, 100, 16):
        bough(p, [(start, 70), (start - 26 + start % 5 * 12, 30), (start + 8, -10 + start % 7 * 5), (110 - start, 34)], 2.6, 0.8, HEDGE, 5, 4)
    for x, y in ((30, 30), (62, 22), (84, 40)):
        p.disc(x, y, 2.5, ROSE)
    return p


def trellis():
    p = Picture(96, 140)
    bough(p, [(12, 140), (4, -30), (92, -30), (84, 140)], 5, 5, WORN)
    bough(p, [(4, 138), (40, 80), (-20, 20), (70, 12)], 2.5, 1, HEDGE, 6, 3)
    bough(p, [(90, 138), (60, 90), (104, 50), (60, 50)], 2.5, 1, HEDGE, 6, 3)
    return p


def salt_heap():
    p = Picture(70, 30)
    for x, high in ((14, 14), (54, 17), (26, 24), (40, 28)):
        mass(p, [(x - 13, 30), (x - 3, 32 - high), (x + 2, 30 - high), (x + 13, 30)], WORN[2:] + SALT[:2], 3)
    return p


def wall():
    """Five units high: a moon gate and a fruit tree that was nailed to the stones, by turns."""
    stones = ("565070", "645e7e", "6a6484", "8c86a4")
    p, dice = Picture(320, 160), random.Random(4)
    p.box(0, 26, 320, 134, stones[0])
    for row, y in enumerate(range(26, 160, 16)):
        for x in range(-16 * (row % 2), 320, 32):
            p.box(x, y, 31, 15, dice.choice(stones[1:3]))
    drips(p, 0, 320, 34, 16, stones[3], dice)
    p.box(-2, 20, 324, 10, (stones[0], "78728e", SALT[0]))
    p.disc(94, 92, 56, (stones[0], "78728e", SALT[0]))
    p.erase(p.disc(94, 92, 48, stones[0]))
    p.box(0, 146, 320, 14, (stones[0], "78728e", stones[3]))
    for side in (-1, 1):
        for high in (52, 84, 114):
            bough(p, [(254, high + 16), (254 + side * 30, high - 6), (254 + side * 58, high)], 2.5, 1, HEDGE, 5, 3)
            p.disc(254 + side * 44, high + 4, 3, ROSE)
    bough(p, [(250, 148), (260, 100), (254, 40)], 5, 3, HEDGE)
    for x in (14, 174):  # so that a wall begins with a whole pier
        p.box(x - 11, 14, 22, 146, (stones[0], "78728e", SALT[0]))
        p.box(x - 14, 10, 28, 7, (stones[0], "78728e", SALT[0]))
        p.disc(x, 5, 6, (stones[0], "78728e", SALT[0]))
    return p


def draw():
    wall().save("world/briar-court/wall", pivot=[0, 1])
    for name, picture in {"gardener": gardener(), "hedge": hedge(), "trellis": trellis(), "salt-heap": salt_heap()}.items():
        picture.save("world/briar-court/" + name, pivot=[0.5, 0.01])
