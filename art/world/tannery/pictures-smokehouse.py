"""The smokehouse: brick that a hundred years of smoke have tarred, and its rails of skins. Nine units high."""
import math
import random

from paint import IRON, Picture, inside, moved
from world.tannery.pictures import bricks, hide_shape

TAR = ("332c26", "463c32", "504437", "5e5140")
RAIL = ("221d1a", "37302a", "5a5044")
SKIN = ("4a3f34", "5c4e3e", "6e5f48")


def wall():
    p, dice = bricks(320, 288, TAR, 8), random.Random(6)
    for reach, tone in ((1, "37302a"), (0.75, "2f2924"), (0.5, "27221f")):
        p.shape([(-1, -1), *[(x, reach * (60 + 22 * math.sin(x * math.pi / 80 + reach) + 8 * math.sin(x * math.pi / 20))) for x in range(322)], (321, -1)], tone)
    for x in (80, 240):
        hole = p.shape([(x - 58, 262), (x - 58, 120), (x - 44, 98), (x - 16, 84), (x + 16, 84), (x + 44, 98), (x + 58, 120), (x + 58, 262)], "443a33")
        for rail, (y, high) in enumerate(((112, 62), (186, 56))):
            for left in range(x - 52 + rail * 8, x + 40, 26):
                p.shape(hide_shape(left, y + 3, 23, high - dice.randrange(14)), SKIN, within=hole)
            p.box(x - 58, y, 116, 4, RAIL)
        p.shape([(x - 64, 268), (x - 64, 118), (x - 48, 92), (x - 17, 77), (x + 17, 77), (x + 48, 92), (x + 64, 118), (x + 64, 268),
                 (x + 58, 268), (x + 58, 120), (x + 44, 98), (x + 16, 84), (x - 16, 84), (x - 44, 98), (x - 58, 120), (x - 58, 268)], "5e5140")
    for x in (0, 160, 320):
        p.box(x - 8, 60, 16, 204, ("2c2621", "463b2f", "645744"))
        p.box(x - 2, 100, 4, 12, IRON[1])
    p.box(-2, 262, 324, 28, ("2c2722", "4a4036", "6a5c48"))
    for x in range(12, 320, 27):
        p.box(x, 274, 15, 2, "5a3420")
    return p


def stove():
    """A landmark, 7.5 units tall: it smoulders under a wheel of skins."""
    p, brick = Picture(224, 240), bricks(224, 240, ("3a2a22", "5c4030", "6e4c38", "8a6248"), 5)
    dome = inside([(12, 240), (12, 186), (24, 154), (56, 130), (92, 122), (132, 122), (168, 130), (200, 154), (212, 186), (212, 240)], 224, 240)
    dome |= inside([(92, 126), (98, 30), (126, 30), (132, 126)], 224, 240)
    p.pixels[dome] = brick.pixels[dome]
    p.fill(dome & ~moved(dome, 2, 2), "a07858")
    p.fill(dome & ~moved(dome, -5, -2), "3a2a22")
    for x, wide in ((54, 26), (112, 34), (170, 26)):
        p.shape([(x - wide / 2 - 4, 226), (x - wide / 2 - 4, 190), (x, 172), (x + wide / 2 + 4, 190), (x + wide / 2 + 4, 226)], "3a2a22")
        for inset, tone in enumerate(("6a2418", "a83c1c", "d8641e")):
            p.shape([(x - wide / 2 + inset * 4, 226), (x - wide / 2 + inset * 4, 194 + inset * 9), (x, 182 + inset * 12), (x + wide / 2 - inset * 4, 194 + inset * 9),
                     (x + wide / 2 - inset * 4, 226)], tone)
        for bar in range(round(x - wide / 2), round(x + wide / 2), 7):
            p.box(bar, 182, 2, 44, IRON[0])
    p.box(90, 20, 44, 12, ("3a2a22", "6e4c38", "a07858"))
    for x, high in ((6, 64), (38, 74), (146, 74), (178, 64)):
        p.line([(x + 20, 50), (x + 20, 60)], IRON[2])
        p.shape(hide_shape(x, 60, 38, high), ("4a382c", "7c6248", "a08866"))
    p.box(2, 44, 220, 6, ("2a2420", "4a4038", "74685a"))
    return p.outline()


def draw():
    stove().save("world/tannery/smoke-stove", pivot=[0.5, 0])
    wall().save("world/tannery/smoke-wall", pivot=[0, 1])
