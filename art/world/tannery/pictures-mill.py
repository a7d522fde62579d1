"""The bark mill in the sluice house: the great wheel's belt turns its gears, and they lift the stampers."""
import math
import random

from paint import INK, IRON, Picture
from world.tannery.pictures import SLIME

WOOD = ("37342a", "5c5744", "7e775c")  # paler and greyer than the boards that are played on
PIN = ("2c2a24", "454136", "5c5744")


def gear(radius, teeth, spokes):
    size = 2 * radius + 8
    p, middle = Picture(size, size), radius + 4

    def at(turn, far, aside=0):
        return middle + far * math.cos(turn) - aside * math.sin(turn), middle + far * math.sin(turn) + aside * math.cos(turn)
    for tooth in range(teeth):
        turn = 2 * math.pi * tooth / teeth
        p.shape([at(turn, radius - 8, -5), at(turn, radius + 3, -3), at(turn, radius + 3, 3), at(turn, radius - 8, 5)], WOOD)
    p.disc(middle, middle, radius - 4, WOOD)
    p.erase(p.disc(middle, middle, radius - 17, INK))
    for spoke in range(spokes):
        turn = 2 * math.pi * spoke / spokes
        p.shape([at(turn, 0, -5), at(turn, radius - 15, -5), at(turn, radius - 15, 5), at(turn, 0, 5)], WOOD)
        p.disc(*at(turn, radius - 10), 2.5, PIN[0])
    p.disc(middle, middle, 12, IRON[0:3])
    p.disc(middle, middle, 5, IRON[0])
    return p.outline("24231d")


def frame():
    """The stampers slide in it; bark lies in the trough below."""
    p, dice = Picture(268, 182), random.Random(4)
    for x in (4, 246):
        p.box(x, 0, 16, 182, WOOD)
        p.shape([(x + 16 if x < 99 else x, 30), (x + 44 if x < 99 else x - 28, 8), (x + 50 if x < 99 else x - 34, 8), (x + 16 if x < 99 else x, 40)], PIN)
    for y in (6, 62):
        p.box(0, y, 268, 11, WOOD)
        for x in range(26, 240, 18):
            p.dot(x, y + 5, PIN[0])
    p.box(10, 142, 248, 40, PIN)
    p.box(8, 140, 252, 6, WOOD)
    for x in range(14, 250, 7):
        p.shape([(x, 141), (x + dice.randrange(3, 9), 141 - dice.randrange(4, 12)), (x + 11, 141)], dice.choice(("54462f", "665638", "4a3e2c")))
    for x in range(11, 256, 4):
        p.box(x, 180 - dice.randrange(2, 9), 4, 10, SLIME[0])
    return p.outline("24231d")


def stamper():
    p = Picture(26, 132)
    p.box(8, 0, 10, 112, WOOD)
    p.box(4, 18, 18, 7, PIN)
    p.box(2, 104, 22, 27, IRON[0:3])
    p.box(2, 110, 22, 2, IRON[0])
    return p.outline("24231d")


def belt():
    """From the wheel's hub up to the smaller gear."""
    p = Picture(292, 104)
    for low, high in (((2, 84), (264, 6)), ((2, 102), (290, 92))):
        p.shape([low, high, (high[0], high[1] + 4), (low[0], low[1] - 4)], "2a261f")
        p.line([(low[0], low[1] - 2), high], "5a4f3e")
    return p


def draw():
    gear(58, 16, 4).save("world/tannery/mill-pinion")
    gear(87, 24, 6).save("world/tannery/mill-gear")
    frame().save("world/tannery/mill-frame", pivot=[0.5, 0])
    stamper().save("world/tannery/mill-stamper", pivot=[0.5, 0])
    belt().save("world/tannery/mill-belt", pivot=[0, 0])
