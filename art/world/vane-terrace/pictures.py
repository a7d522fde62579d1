"""The terrace from which the gardens' weather is kept: a tower full of vanes, lightning rods, kites on their lines."""
import random

from bulk import bough, curve, mass, oval
from paint import Picture
from world.gardens.pictures import drips

WORN = ["3f3a4c", "565064", "6c6678", "8c8694"]
GREEN = ["1c2c34", "28444a", "3c605c", "5c8478"]
PIPE = ["46505f", "52626e", "607680", "86a0a4"]  # paler, since whole rows of them stand behind the game


def vane(p, x, y, high, side):
    p.box(x - 1, y - high, 2, high, GREEN[2])
    p.line([(x - 12, y - high + 8), (x + 12, y - high + 8)], GREEN[3])
    p.shape([(x + 9 * side, y - high + 4), (x + 17 * side, y - high + 8.5), (x + 9 * side, y - high + 13)], GREEN[3])
    p.shape([(x - 7 * side, y - high + 8), (x - 16 * side, y - high + 2), (x - 16 * side, y - high + 15)], GREEN[2])


def tower():
    p = Picture(180, 236)
    wall = mass(p, [(44, 236), (54, 100), (126, 100), (136, 236)], WORN, 10)
    for y in range(112, 236, 14):
        p.line([(40, y), (140, y)], WORN[0], within=wall)
    p.fill(oval(p, 90, 236, 18, 46), "15121b")
    p.disc(90, 140, 22, GREEN[1:])
    p.shape([(90, 120), (94, 136), (110, 140), (94, 144), (90, 160), (86, 144), (70, 140), (86, 136)], WORN[3])
    for side in (-1, 1):
        bough(p, [(90 + 36 * side, 150), (90 + 72 * side, 150), (90 + 70 * side, 120)], 3, 2, GREEN)
        vane(p, 90 + 70 * side, 122, 40, side)
    mass(p, [(38, 104), (70, 80), (88, 34), (92, 34), (110, 80), (142, 104)], GREEN, 7)
    vane(p, 90, 36, 34, 1)
    return p


def rod():
    p = Picture(40, 130)
    vane(p, 20, 116, 114, -1)
    p.disc(20, 60, 4, GREEN[1:])
    mass(p, [(8, 130), (12, 108), (28, 108), (32, 130)], WORN, 3)
    return p


def kite():
    p = Picture(90, 200)
    p.line(curve([(4, 199), (40, 150), (62, 30)]), WORN[2])
    mass(p, [(70, 2), (86, 24), (56, 52), (48, 14)], WORN, 3)
    p.line([(70, 2), (56, 52)], WORN[0])
    p.line([(48, 14), (86, 24)], WORN[0])
    p.line(curve([(56, 52), (76, 66), (60, 80), (84, 96)]), "741420")
    return p


def flutes():
    """Four units high: the upper terrace, and the pipes in its wall that the wind plays."""
    stones = ("565070", "625c7c", "6a6484", "8c86a4")
    p, dice = Picture(256, 128), random.Random(7)
    p.box(0, 40, 256, 88, stones[0])
    for row, y in enumerate(range(40, 128, 16)):
        for x in range(-16 * (row % 2), 256, 32):
            p.box(x, y, 31, 15, dice.choice(stones[1:3]))
    drips(p, 0, 256, 44, 14, stones[3], dice)
    for x in range(8, 256, 16):
        mass(p, [(x - 2, 8), (x + 2, 8), (x + 5, 24), (x + 2, 30), (x + 5, 36), (x - 5, 36), (x - 2, 30), (x - 5, 24)], WORN, 2)
    for x in range(64, 256, 128):
        for pipe, high in enumerate((34, 48, 62, 48, 34)):
            left = x - 30 + pipe * 12
            p.box(left, 120 - high, 10, high, PIPE[0:3])
            p.box(left - 1, 118 - high, 12, 5, PIPE[1:])
            p.shape([(left + 2, 108), (left + 5, 100), (left + 8, 108)], PIPE[0])
        p.box(x - 34, 114, 68, 6, PIPE[0:3])
    for y, high in ((3, 6), (36, 6), (118, 10)):
        p.box(-2, y, 260, high, (stones[0], "7c7694", "a8a2ba"))
    return p


def draw():
    flutes().save("world/vane-terrace/flutes", pivot=[0, 1])
    tower().save("world/vane-terrace/tower", pivot=[0.5, 0.01])
    rod().save("world/vane-terrace/rod", pivot=[0.5, 0.01])
    kite().save("world/vane-terrace/kite", pivot=[0.04, 0])
