"""The husk pontiff: a dried bishop wound in yarn, with a spinning wheel for a halo and a distaff for a crozier."""
import math

import boards
import limbs
from bulk import curve, mass, oval
from paint import BONE, GOLD, INK, IRON, WOOD, Picture
from shroud import claw, shroud

YARN = ("94607c", "dcb4c0", "fff0ec")
WOUND = ["6c4468", "a8748e", "dcb4c0", "fff0ec"]
ROSE = ("8c1c50", "e0487c", "ffc0d0")
LIGHT = ("3c8c94", "9ce8dc", "f0fff8")


def cope():
    """Wound so tightly that he has dried out; where the yarn has slipped, his ribs hold what glows."""
    p = Picture(76, 84)
    body = mass(p, curve([(28, 1), (0, 10), (-6, 52), (17, 83)], 14) + curve([(59, 83), (82, 52), (76, 10), (48, 1)], 14), WOUND, 6)
    for y in range(2, 100, 5):  # each turn sags across his belly
        p.line(curve([(0, y - 4), (38, y + 7), (76, y - 14)]), WOUND[0] if y % 3 else WOUND[1], within=body)
    for start, end in (((0, 30), (76, 2)), ((0, 66), (76, 30)), ((4, 10), (76, 60))):
        band = curve([start, (38, (start[1] + end[1]) / 2 + 9), end])
        for lower in range(4):
            p.line([(x, y + lower) for x, y in band], WOUND[(2, 3, 2, 0)[lower]], within=body)
    hole = p.shape([(28, 30), (40, 24), (52, 33), (54, 50), (45, 64), (33, 62), (24, 48)], "2c0c20", within=body)
    p.fill(oval(p, 39, 44, 9, 12) & hole, ROSE[0])
    p.fill(oval(p, 39, 44, 6, 8) & hole, ROSE[1])
    p.fill(oval(p, 39, 43, 3, 4) & hole, ROSE[2])
    for y in (33, 41, 49, 57):
        for side in (-1, 1):
            p.line(curve([(39 + side * 2, y + 1), (39 + side * 10, y - 4), (39 + side * 16, y + 4)], 10), BONE[2], within=hole)
    p.box(38, 25, 2, 38, BONE[3])
    for side in (-1, 1):
        p.shape([(38 + side * 24, 5), (38 + side * 16, 2), (38 + side * 5, 22), (38 + side * 10, 27)], ROSE, within=body)
        p.disc(38 + side * 9, 21, 3, GOLD[1:])
    for x, long in ((20, 12), (31, 9), (50, 13)):
        p.line([(x, 70), (x + 2, 70 + long)], WOUND[3], within=body)
    return p.outline()


def head():
    p = Picture(34, 78)
    mass(p, [(7, 46), (28, 46), (28, 60), (25, 66), (23, 77), (13, 77), (11, 66), (7, 60)], BONE, 2)
    for x in (11, 20):
        p.box(x, 53, 6, 7, INK)
        p.box(x + 2, 56, 2, 2, ROSE[2])
    p.shape([(16, 60), (19, 60), (18, 64)], INK)
    p.box(14, 67, 9, 7, INK)
    for x in range(14, 24, 3):  # his mouth is sewn up
        p.line([(x, 65), (x, 75)], ROSE[1])
    for x in (9, 25):
        p.line([(x, 61), (x + (2 if x < 17 else -2), 68)], BONE[0])
    mitre = mass(p, [(6, 50), (0, 25), (17, 1), (34, 25), (29, 50)], WOUND, 4)
    for y in range(14, 44, 5):
        p.line(curve([(0, y), (17, y + 5), (34, y)], 10), WOUND[1], within=mitre)
    p.shape([(14, 0), (20, 0), (20, 50), (14, 50)], ROSE, within=mitre)
    p.shape([(0, 42), (34, 42), (34, 50), (0, 50)], GOLD[1:], within=mitre)
    for x in (8, 17, 26):
        p.disc(x, 46, 1.6, ROSE[1])
    return p.outline()


def wheel():
    p = Picture(100, 100)
    p.disc(50, 50, 46, GOLD[:3])
    p.erase(Picture(100, 100).disc(50, 50, 41, INK))
    for spoke in range(12):
        x, y = math.cos(spoke * math.pi / 6), math.sin(spoke * math.pi / 6)
        p.line([(49.5, 49.5), (49.5 + 48 * x, 49.5 + 48 * y)], GOLD[2])
    return p.outline()


def arm():
    p = Picture(26, 70)
    p.paste(claw(66, BONE[1:]), 9, 0)
    sleeve = mass(p, [(8, 1), (18, 1), (24, 44), (18, 36), (13, 42), (8, 37), (2, 48)], WOUND, 4)
    for y in range(6, 50, 5):
        p.line([(0, y + 3), (13, y), (26, y + 2)], WOUND[1], within=sleeve)
    for y in (27, 29):
        p.line([(2, y + 3), (13, y), (24, y + 3)], ROSE[1], within=sleeve)
    return p.outline()


def distaff():
    p = Picture(22, 132)
    p.box(9, 2, 4, 128, GOLD[:3])
    wool = p.shape([(11, 6), (20, 22), (16, 40), (6, 40), (2, 22)], ROSE)
    for y in range(12, 46, 5):
        p.line([(0, y), (22, y - 6)], ROSE[0], within=wool)
    return p.outline()


def ball(radius):
    size = 2 * radius + 2
    p = Picture(size, size)
    body = p.disc(size / 2, size / 2, radius, ROSE)
    for y in range(2, 2 * size, 4):
        p.line([(0, y), (size, y - size * 0.7)], ROSE[0], within=body)
    p.disc(size / 2, size / 2, radius * 0.4, YARN[2])
    return p.outline(YARN[2])


def warden():
    """Zuvoveze as an apparition, behind a tall shield."""
    p = Picture(44, 84)
    p.shape([(12, 22), (26, 22), (30, 83), (1, 83)], LIGHT)
    p.shape([(13, 24), (14, 10), (19, 0), (25, 10), (26, 24)], LIGHT)
    p.box(19, 14, 7, 2, LIGHT[0])
    p.shape([(22, 30), (34, 36), (34, 41), (20, 37)], LIGHT)
    p.shape([(31, 16), (42, 20), (42, 60), (35, 78), (31, 60)], LIGHT)
    for x in (10, 16, 22):
        p.line([(x + 4, 44), (x - 2, 82)], LIGHT[0])
    return p.outline("17444c")


def dome():
    p = Picture(160, 110)
    outer = p.disc(50, 110, 108, LIGHT[1] + "50")
    p.fill(outer & ~Picture(160, 110).disc(46, 112, 107, INK), LIGHT[2])
    for x in range(80):
        p.pixels[:, x, 3] = p.pixels[:, x, 3] * (x / 80)
    return p


def curtain():
    """Burning warp threads, denser towards the left."""
    p = Picture(96, 64)
    p.box(0, 0, 62, 64, "30081ce8")
    for x in range(2, 96, 5):
        points = [(x + 2 * math.sin(y * math.pi / 16 + x), y) for y in range(65)]
        p.line(points, ROSE[2] if x > 84 else ROSE[1] if x > 58 else ROSE[0])
    return p


def blast():
    p = Picture(64, 64)
    p.box(0, 0, 64, 64, ROSE[1] + "70")
    for y in range(1, 64, 5):
        x = y * 23 % 40
        p.box(x, y, 24, 1, YARN[2] + "d0")
    return p


def shuttle():
    """A platform, five and a half units long."""
    p = Picture(176, 22)
    p.shape([(0, 0), (176, 0), (164, 14), (140, 20), (36, 20), (12, 14)], WOOD[2:])
    boards.edge(p, 0, 0, 176)
    p.box(44, 7, 88, 9, WOOD[0])
    p.box(52, 8, 72, 7, YARN)
    for x in (0, 168):
        p.box(x, 0, 8, 5, IRON[2:])
    return p


def draw():
    name = "bosses/huskpontiff"
    limbs.save(name, {"hips": cope(), "tatters": shroud(46, 14, 46, tuple(WOUND[:3])), "head": head(), "wheel": wheel(), "arm-front": arm(), "arm-back": arm(),
                      "distaff": distaff(), "orb": ball(13), "ball": ball(10), "bullet": ball(6), "curtain": curtain(), "blast": blast()})
    warden().save(name + "/warden", pivot=[0.5, 0])
    dome().save(name + "/dome", pivot=[0.8, 0])
    shuttle().save(name + "/shuttle", pivot=[0, 1])
