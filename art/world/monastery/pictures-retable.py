"""The retable of the first chapel: two ringers keep a rose window, and the town's dead look on from below."""
import random

from bulk import curve, mass, model, oval
from paint import Picture, moved

CARVED = ["43383e", "5f5152", "7b6a62", "a28c74"]
GILT = ["4c3626", "765634", "a07c48", "d0ac6c"]
HOLLOW = "332b33"


def spire(p, x, top, foot, wide):
    p.box(x - wide / 2, top + 34, wide, foot - top - 34, CARVED[1:])
    p.shape([(x - wide / 2 - 1, top + 36), (x, top), (x + wide / 2 + 1, top + 36)], CARVED[1:])
    for y in range(top + 12, top + 34, 8):
        half = (y - top) * wide / 72 + 1
        for side in (-1, 1):
            p.disc(x + side * half, y, 1.6, GILT[2])
    p.disc(x, top + 1, 2.5, GILT[2:] + GILT[3:])


def ringer(p, x, way):
    """In a niche; he holds a hand bell before him."""
    hole = p.shape([(x - 17, 196), (x - 17, 122), *curve([(x - 17, 122), (x - 14, 100), (x, 90)], 6), *curve([(x, 90), (x + 14, 100), (x + 17, 122)], 6), (x + 17, 196)],
                   HOLLOW)
    p.fill(hole & ~moved(hole, 2, 3), "2a232b")
    mass(p, [(x - 11, 194), (x - 8, 146), (x - 6, 130), (x + 6, 130), (x + 8, 146), (x + 11, 194)], CARVED, 3)
    for fold in (-4, 2):
        p.line([(x + fold / 2, 152), (x + fold, 192)], CARVED[0])
    model(p, oval(p, x, 122, 6, 8), CARVED, 2)
    p.fill(oval(p, x, 123, 9.5, 9.5) & ~oval(p, x, 123, 8, 8), GILT[2])
    p.box(x - 8, 146, 16, 4, CARVED[1:])
    p.shape([(x + way * 4 - 3, 150), (x + way * 4 + 3, 150), (x + way * 4 + 6, 160), (x + way * 4 - 6, 160)], GILT[1:])


def draw():
    p, dice = Picture(192, 240), random.Random(3)
    p.box(10, 84, 172, 156, CARVED[0])
    outer = [(34, 206), (34, 118), *curve([(34, 118), (38, 48), (96, 18)], 14), *curve([(96, 18), (154, 48), (158, 118)], 14), (158, 206)]
    mass(p, outer, CARVED, 4)
    inner = [(96 + (x - 96) * 0.84, 206 - (206 - y) * 0.9) for x, y in outer]
    hole = p.shape(inner, HOLLOW)
    p.fill(hole & ~moved(hole, 3, 5), "2a232b")
    for ray in range(7):
        p.line([(96, 206), (50 + ray * 15.4, 40)], "3d343c", within=hole)
    for x, way in ((22, 1), (170, -1)):
        p.box(x - 22, 86, 44, 116, CARVED[1:])
        ringer(p, x, way)
        p.shape([(x - 22, 88), (x, 64), (x + 22, 88)], CARVED[1:])
        p.disc(x, 79, 4, GILT[1:])
    for x, top in ((3, 44), (42, 30), (150, 30), (189, 44)):
        spire(p, x, top, 204, 8)
    spire(p, 96, 0, 30, 12)
    p.box(0, 200, 192, 7, GILT[1:])
    p.box(0, 207, 192, 26, CARVED[1:])
    for x in range(9, 192, 14):
        p.disc(x, 218, 4.5, CARVED[3])
        p.box(x - 2.5, 220, 5, 5, CARVED[3])
        p.dot(x - 2, 218, HOLLOW)
        p.dot(x + 1, 218, HOLLOW)
        if dice.random() < 0.2:
            p.box(x - 5, 212, 11, 14, CARVED[1])
    p.box(-2, 231, 196, 10, CARVED[1:])
    p.outline("2a232b").save("world/monastery/retable", pivot=[0.5, 0])
