"""The front of the first house: a portal that was walled up, a row of its founders above it, and a gable whose peak is gone."""
import random

import numpy

from bulk import curve, mass, model, oval
from paint import Picture, inside, moved
from world.monastery.distance import backdrop

CARVED = ["392f37", "54484e", "6b5d60", "89776e"]
SUNK = "413841"
WIDE, HIGH = 512, 560


def arch(x, top, half, foot):
    side = curve([(x - half, top + half * 1.3), (x - half, top + half * 0.35), (x, top)], 14)
    return [(x - half, foot), *side, *[(2 * x - across, y) for across, y in side[::-1]], (x + half, foot)]


def founder(p, x, foot, dice):
    """One in his niche, some without a head."""
    hole = p.shape(arch(x, foot - 78, 17, foot), SUNK)
    p.fill(hole & ~moved(hole, 2, 4), CARVED[0])
    mass(p, [(x - 11, foot), (x - 8, foot - 34), (x - 7, foot - 48), (x + 7, foot - 48), (x + 8, foot - 34), (x + 11, foot)], CARVED, 3)
    for fold in (-4, 1, 5):
        p.line([(x + fold / 2, foot - 30), (x + fold, foot - 2)], CARVED[0])
    if dice.random() < 0.65:
        model(p, oval(p, x, foot - 55, 6, 8), CARVED, 2)
        p.box(x - 2, foot - 55, 5, 4, CARVED[0])


def draw():
    p, dice = Picture(WIDE, HIGH), random.Random(2)
    tile = backdrop()
    stones = numpy.tile(tile.pixels, (HIGH // tile.height + 1, WIDE // tile.width + 1, 1))[:HIGH, :WIDE]
    body = inside([(0, 112), (0, 96), (70, 96), (190, 18), (212, 30), (222, 12), (246, 26), (262, 4), (284, 34), (310, 30), (416, 96), (512, 96), (512, 560), (0, 560)], WIDE, HIGH)
    p.pixels[body] = stones[body]
    p.fill(body & ~moved(body, 0, 3), CARVED[3])
    for x, top in ((16, 44), (484, 40)):
        p.box(x - 14, top + 40, 28, HIGH - top - 40, CARVED[1:])
        p.shape([(x - 16, top + 42), (x, top - 30), (x + 16, top + 42)], CARVED[1:])
        for y in range(top + 60, HIGH, 92):
            p.shape([(x - 18, y + 12), (x - 14, y), (x + 14, y), (x + 18, y + 12)], CARVED[1:])
    for radius, tones in ((70, CARVED[1:]), (60, CARVED[0]), (54, CARVED[1:])):  # for the rose window
        p.disc(240, 150, radius, tones)
    p.disc(240, 150, 48, SUNK)
    for y in (236, 336):
        p.box(30, y, 440, 8, CARVED[1:])
    for x in range(58, 460, 44):
        founder(p, x, 334, dice)
    for half, top, tones in ((112, 352, CARVED[1:]), (102, 364, CARVED[0]), (98, 368, CARVED[1:]), (88, 380, CARVED[0]), (84, 384, CARVED[1:])):
        p.shape(arch(240, top, half, HIGH), tones)
    hole = p.shape(arch(240, 394, 74, HIGH), CARVED[1])
    p.pixels[hole] = (stones[hole] * numpy.array([0.86, 0.86, 0.9, 1])).astype(numpy.uint8)
    p.fill(hole & ~moved(hole, 4, 8), CARVED[0])
    p.shape([(166, 472), (314, 472), (314, 480), (166, 480)], CARVED[1:])
    for ray in range(-4, 5):  # the bell over the town
        p.line([(240, 470), (240 + ray * 17, 400 + abs(ray) * 9)], CARVED[2], within=hole)
    p.shape([(226, 468), (232, 438), (236, 428), (244, 428), (248, 438), (254, 468)], CARVED[1:])
    p.disc(240, 470, 4, CARVED[3])
    p.save("world/monastery/front", pivot=[0, 0])
