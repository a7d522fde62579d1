"""The husk pontiff: a dried bishop wound in yarn, with a spinning wheel for a halo and a distaff for a crozier."""
import math

import limbs
from paint import BONE, GOLD, INK, IRON, WOOD, Picture
from shroud import claw, shroud

YARN = ("94607c", "dcb4c0", "fff0ec")
ROSE = ("8c1c50", "e0487c", "ffc0d0")
LIGHT = ("3c8c94", "9ce8dc", "f0fff8")


def cope():
    p = Picture(76, 84)
    body = p.shape([(28, 1), (48, 1), (68, 12), (74, 50), (62, 82), (14, 82), (2, 50), (8, 12)], YARN)
    for y in range(8, 104, 6):
        p.line([(0, y), (76, y - 16)], YARN[0], within=body)
    p.shape([(14, 8), (22, 4), (39, 26), (55, 4), (63, 9), (45, 36), (45, 82), (34, 82), (34, 36)], ROSE, within=body)
    p.disc(39, 36, 11, GOLD[1:])
    p.disc(39, 36, 8, INK)
    p.disc(39, 36, 5, ROSE)
    for y in (56, 70):
        p.box(38, y - 4, 3, 10, GOLD[2])
        p.box(35, y - 1, 9, 3, GOLD[2])
    return p.outline()


def head():
    p = Picture(34, 78)
    p.shape([(7, 46), (28, 46), (28, 62), (23, 76), (14, 76), (7, 62)], BONE[1:])
    for x in (13, 22):
        p.box(x, 54, 5, 6, INK)
        p.box(x + 2, 56, 2, 2, ROSE[2])
    p.box(17, 66, 6, 7, INK)
    for x in (18, 21):
        p.line([(x, 64), (x, 74)], ROSE[1])
    mitre = p.shape([(6, 50), (1, 24), (17, 1), (33, 24), (29, 50)], YARN)
    p.shape([(15, 0), (20, 0), (20, 50), (15, 50)], ROSE, within=mitre)
    p.shape([(0, 43), (34, 43), (34, 50), (0, 50)], GOLD[1:], within=mitre)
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
    sleeve = p.shape([(8, 1), (18, 1), (24, 44), (13, 38), (2, 48)], YARN)
    p.line([(2, 42), (13, 33), (24, 39)], ROSE[1], within=sleeve)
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
    p.box(0, 0, 176, 3, "d8a860")
    p.box(44, 7, 88, 9, WOOD[0])
    p.box(52, 8, 72, 7, YARN)
    for x in (0, 168):
        p.box(x, 0, 8, 5, IRON[2:])
    return p


def draw():
    name = "bosses/huskpontiff"
    limbs.save(name, {"hips": cope(), "tatters": shroud(46, 14, 46, YARN), "head": head(), "wheel": wheel(), "arm-front": arm(), "arm-back": arm(),
                      "distaff": distaff(), "orb": ball(13), "ball": ball(10), "bullet": ball(6), "curtain": curtain(), "blast": blast()})
    warden().save(name + "/warden", pivot=[0.5, 0])
    dome().save(name + "/dome", pivot=[0.8, 0])
    shuttle().save(name + "/shuttle", pivot=[0, 1])
