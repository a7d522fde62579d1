"""The dam: the head from whose mouth the lake falls, and what guides the water."""
import random

import numpy

import boards
from bulk import mass, oval
from paint import Picture
from world.gardens.pictures import CARVED, CRUST, drips

WORN = ["2c3850", "44546e", "60748c", "94a8b4"]
WATER = ("3c7488", "64a0ac", "9cd0d0", "e4f8f0")


def head():
    """A landmark, 9 units tall: who built the dam. The water comes out of his mouth, 3.6 units above the ground."""
    p = Picture(256, 288)
    dice = random.Random(4)
    mass(p, [(8, 288), (20, 150), (40, 60), (84, 14), (172, 14), (216, 60), (236, 150), (248, 288)], WORN, 12)      # hood
    for x in (34, 58, 198, 222):
        p.line([(128 + (x - 128) * 0.5, 30), (x, 130), (128 + (x - 128) * 1.12, 288)], WORN[0])
    face = mass(p, [(70, 70), (96, 46), (160, 46), (186, 70), (190, 150), (170, 214), (86, 214), (66, 150)], WORN, 9)
    for side in (-1, 1):
        def at(*points, side=side):
            return [(128 + side * x, y) for x, y in points]
        p.fill(oval(p, 128 + side * 32, 106, 17, 11), WORN[0])
        mass(p, at((10, 92), (30, 84), (58, 94), (56, 100), (30, 94), (12, 102)), WORN, 2, within=face)
        mass(p, at((15, 104), (32, 99), (49, 106), (32, 112)), WORN[1:] + ["c0d0d0"], 2)
        p.line(at((54, 128), (44, 150), (46, 176)), WORN[0], within=face)
        p.shape(at((30, 113), (38, 113), (35, 150)), CRUST[1])  # it weeps salt
    mass(p, [(118, 92), (138, 92), (146, 138), (128, 146), (110, 138)], WORN, 4)
    mass(p, [(84, 158), (172, 158), (178, 186), (164, 214), (92, 214), (78, 186)], WORN, 5)
    p.fill(oval(p, 128, 184, 37, 21), "101a2c")
    crown = [(50, 30), (66, 2), (78, 22), (100, 0), (114, 20), (128, 0), (142, 20), (156, 0), (178, 22), (190, 2), (206, 30), (204, 48), (52, 48)]
    mass(p, crown, WORN[1:] + ["c8dcd8"], 4)
    drips(p, 54, 204, 48, 22, CRUST[1], dice)
    drips(p, 94, 164, 166, 9, CRUST[1], dice)
    return p.outline("182438")


def fall(step):
    """Falling water, one unit wide; it repeats after two units, and after four steps."""
    p, dice = Picture(32, 64), random.Random(2)
    p.box(0, 0, 32, 64, WATER[0] + "d8")
    for _ in range(70):
        x, y, high = dice.randrange(32), dice.randrange(64), dice.randrange(8, 30)
        tone = dice.choice((WATER[1] + "e0", WATER[1] + "e0", WATER[2] + "e8", WATER[3] + "f0"))
        for down in range(high):
            p.dot(x, (y + down) % 64, tone)
    p.pixels = numpy.roll(p.pixels, step * 16, 0)
    return p


def foam():
    p, dice = Picture(64, 14), random.Random(6)
    for _ in range(34):
        x = dice.uniform(4, 60)
        p.disc(x, 14 - dice.uniform(0, 7) * (1 - abs(x - 32) / 34), dice.uniform(1.5, 4), dice.choice((WATER[2], WATER[3], WATER[3])))
    return p


def shore():
    """Where the shallows run out."""
    p = Picture(64, 16)
    x, y = p.grid()
    surface = 16 - 16 * (x / 64) ** 0.7
    p.fill(y >= surface, WATER[0] + "b0")
    p.fill((y >= surface) & (y < surface + 2), WATER[2] + "e0")
    return p


def shallows():
    """Half a unit deep, with the moon on it."""
    p, dice = Picture(128, 16), random.Random(8)
    p.box(0, 0, 128, 16, WATER[0] + "b0")
    p.box(0, 0, 128, 2, WATER[2] + "e0")
    for _ in range(26):
        tone = dice.choice((WATER[1] + "c0", WATER[2] + "c0", WATER[3] + "d0"))
        p.box(dice.randrange(-4, 124), dice.randrange(3, 15), dice.randrange(4, 16), 1, tone)
    return p


def basin():
    """A shell on a bracket, three units wide, which runs over."""
    p = Picture(96, 54)
    mass(p, [(0, 3), (96, 3), (88, 22), (62, 36), (58, 54), (38, 54), (34, 36), (8, 22)], CARVED, 5)
    for x in range(14, 90, 12):
        p.line([(x, 6), (48 + (x - 48) * 0.4, 34)], CARVED[0])
    p.box(6, 4, 84, 3, WATER[1])
    drips(p, 2, 94, 8, 12, CRUST[1], random.Random(5))
    boards.edge(p, 0, 0, 96)
    return p


def shaft():
    """Carries a basin; it repeats after two units."""
    p = Picture(20, 64)
    mass(p, [(2, -9), (18, -9), (18, 73), (2, 73)], CARVED, 4)
    for y in (0, 32):
        p.box(0, y, 20, 3, (CARVED[2], CARVED[1], CARVED[1]))
        p.box(0, y + 3, 20, 1, CARVED[0])
    return p


def font():
    """Stands on a foot of its own, and is as high as a man can jump."""
    p = Picture(84, 96)
    mass(p, [(34, 30), (50, 30), (48, 74), (62, 96), (22, 96), (36, 74)], CARVED, 4)
    mass(p, [(0, 3), (84, 3), (76, 20), (54, 32), (30, 32), (8, 20)], CARVED, 5)
    p.box(6, 4, 72, 3, WATER[1])
    drips(p, 2, 82, 8, 14, CRUST[1], random.Random(7))
    boards.edge(p, 0, 0, 84)
    return p


def plate():
    """The sluice: slides into the wall beside it."""
    p = Picture(100, 24)
    iron = ("262c3c", "46546a", "8ca0ac")
    p.box(0, 0, 100, 24, iron)
    for x in range(7, 96, 12):
        p.box(x, 5, 6, 14, ("182030", "101828", "101828"))
    for x in range(4, 100, 12):
        p.dot(x, 3, iron[2])
        p.dot(x, 20, iron[2])
    return p


def draw():
    head().save("world/gardens/dam/head", pivot=[0.5, 0])
    for step in range(4):
        fall(step).save(f"world/gardens/dam/fall/{step + 1}", pivot=[0, 1])
    foam().save("world/gardens/dam/foam", pivot=[0.5, 0])
    shallows().save("world/gardens/dam/shallows", pivot=[0, 0])
    shore().save("world/gardens/dam/shore", pivot=[1, 0])
    basin().save("world/gardens/dam/basin", pivot=[0, 1])
    shaft().save("world/gardens/dam/shaft", pivot=[0.5, 0])
    font().save("world/gardens/dam/font", pivot=[0, 1])
    plate().save("world/gardens/dam/plate", pivot=[0, 0.5])
