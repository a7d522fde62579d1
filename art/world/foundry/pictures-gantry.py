"""The landmark of the casting floors, a gantry that still holds the bell its carrier came from; and what his runs do to walls."""
import math
import random

from bulk import bough, curve, mass
from paint import Picture
from world.foundry.pictures import GIRDER, bell_outline

IRONWORK = ("2a2228", "4a3d43", "76594f")
GREEN = ["241f24", "34393a", "42504c", "5e7268"]  # dull, so that the carrier stands out before it
ROPE = "8a7460"


def gantry():
    p = Picture(300, 262)
    for side in (-1, 1):
        for lean in (0, 26):
            p.shape([(150 + side * (112 - lean * 0.3), 24), (150 + side * (122 - lean * 0.3), 24), (150 + side * (144 - lean * 2), 262), (150 + side * (132 - lean * 2), 262)], IRONWORK)
        for y in (86, 150, 214):
            p.shape([(150 + side * 98, y), (150 + side * 134, y), (150 + side * 134, y + 7), (150 + side * 98, y + 7)], IRONWORK)
            p.line([(150 + side * 104, y + 60), (150 + side * 130, y + 8)], IRONWORK[1])
    p.box(14, 10, 272, 18, IRONWORK)
    for x in range(22, 280, 14):
        p.dot(x, 19, IRONWORK[2])
        p.line([(x, 27), (x + 7, 12)], IRONWORK[0])
    for x in (118, 182):
        p.disc(x, 34, 10, IRONWORK)
        p.disc(x, 34, 3, IRONWORK[0])
    for x, foot in ((112, 96), (124, 86), (176, 86), (188, 96)):
        p.line([(x, 36), (150 + (x - 150) * 0.4, foot)], ROPE)
        p.line([(x + 1, 36), (151 + (x - 150) * 0.4, foot)], ROPE)
    bell = mass(p, bell_outline(150, 88, 156, 140), GREEN, 9)
    for y in (112, 118, 196, 204):
        p.shape([(0, y), (300, y), (300, y + 3), (0, y + 3)], GREEN[0], within=bell)
    for x in range(106, 190, 13):
        p.box(x, 123, 7, 9, GREEN[2])
    for x in (-1, 1):  # two eyes were cut through, from inside
        p.shape([(150 + x * 10, 152), (150 + x * 24, 148), (150 + x * 23, 160), (150 + x * 12, 162)], "100c10", within=bell)
    p.line([(150, 88), (143, 120), (152, 146), (146, 176), (154, 228)], GREEN[0], within=bell)
    for start, end in (((84, 226), (214, 120)), ((92, 128), (218, 224))):
        p.line(curve([start, (150, (start[1] + end[1]) / 2 + 12), end]), ROPE, within=bell)
    return p.outline("1c161a")


def dent():
    """Cracks around the print of a bell's mouth."""
    p, dice = Picture(112, 112), random.Random(6)
    for crack in range(13):
        turn, x, y = crack * math.tau / 13 + dice.uniform(-0.15, 0.15), 56, 66
        points = [(x, y)]
        for step in range(4):
            x, y = x + 13 * math.cos(turn) + dice.uniform(-5, 5), y + 12 * math.sin(turn) + dice.uniform(-5, 5)
            points.append((x, y))
        p.line(points, "2a2024")
        p.line([(x + 1, y + 1) for x, y in points], "7c6258")
    p.shape([(34, 92), (40, 58), (50, 46), (62, 46), (72, 58), (78, 92)], ("2a2024", "453739", "2a2024"))
    bough(p, [(34, 92), (56, 98), (78, 92)], 2, 2, ["2a2024", "382b2e", GIRDER[2], "8c6e62"])
    return p


def draw():
    gantry().save("world/foundry/gantry", pivot=[0.5, 0])
    dent().save("world/foundry/dent")
