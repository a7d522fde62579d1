"""The portrait hall: a tapestry of the bell that was never finished, and frames whose sitters have left, but for one."""
import math

from paint import BONE, INK, RED, Picture

WOOL = ("161c38", "26305a", "3c4c80")
THREAD = ("40506c", "5c7090", "8498b4")
PALLOR = ("5c6a68", "94a8a0", "d0dccc")


def tapestry():
    p = Picture(224, 330)
    for x in range(12, 214, 4):
        p.line([(x, 200), (x, 290 + 30 * math.sin(x * 0.7) + 8 * math.sin(x * 0.11))], WOOL[2])
    cloth = p.shape([(10, 6), (214, 6), (214, 215), (170, 226), (150, 250), (80, 244), (50, 268), (10, 262)], WOOL)
    for x in (18, 200):
        for y in range(16, 260, 14):
            p.shape([(x + 3, y), (x + 8, y + 5), (x + 3, y + 10), (x - 2, y + 5)], "643048", within=cloth)
    for ray in range(16):
        turn = ray * math.pi / 8
        p.shape([(112, 120)] + [(112 + 84 * math.cos(turn + side), 120 + 100 * math.sin(turn + side)) for side in (0, 0.16)], WOOL[2], within=cloth)
    half = [(14, 62), (30, 78), (36, 140), (58, 172)]
    p.disc(112, 178, 9, THREAD)
    p.shape([(112 + x, y) for x, y in half] + [(112 - x, y) for x, y in reversed(half)], THREAD)
    p.box(0, 1, 224, 6, THREAD)
    return p.outline()


def frame():
    p = Picture(40, 54)
    for wide, high, tones in ((18, 25, ("1d1f29", "3b404d", "566074")), (14, 21, "1c1424")):
        p.shape([(20 + wide * math.cos(step * math.pi / 12), 27 + high * math.sin(step * math.pi / 12)) for step in range(24)], tones)
    return p.outline()


def portrait():
    """Her eyes are a picture of their own, since they move."""
    p = frame()
    canvas = p.disc(20, 25, 13, "1c1424") | p.disc(20, 34, 13, "1c1424")
    p.shape([(12, 12), (20, 7), (28, 12), (31, 26), (30, 42), (10, 42), (9, 26)], (INK, "262030", "3b3244"), within=canvas)
    p.shape([(6, 50), (11, 40), (20, 36), (29, 40), (34, 50)], RED[:3], within=canvas)
    p.shape([(17, 30), (23, 30), (24, 39), (20, 42), (16, 39)], PALLOR[0])
    p.shape([(15, 12), (25, 12), (28, 19), (26, 27), (22, 33), (18, 33), (14, 27), (12, 19)], PALLOR)
    for x in (13, 21):
        p.box(x, 19, 6, 4, INK)
    p.line([(20, 23), (20, 26)], PALLOR[0])
    p.box(18, 29, 4, 1, RED[1])
    return p


def eyes():
    p = Picture(10, 2)
    for x in (0, 8):
        p.box(x, 0, 2, 2, BONE[3])
    return p


def draw():
    tapestry().save("world/lofts/tapestry", pivot=[0.5, 1])
    frame().save("world/lofts/empty-frame")
    portrait().save("world/lofts/portrait")
    eyes().save("world/lofts/portrait-eyes")
