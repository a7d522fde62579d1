"""The melted lady: a votive figure of tallow, whose crown of candles still burns."""
import limbs
from bulk import bough, curve, mass, model, oval
from paint import FLAME, INK, Picture

TALLOW = ["94683c", "dcb878", "f4e0a8", "fffbe0"]


def gown():
    p = Picture(44, 64)
    cloth = mass(p, [(15, 1), (29, 1), (27, 16), (38, 30), (41, 42), (3, 42), (6, 30), (17, 16)], TALLOW, 3)
    for x, length in ((6, 9), (13, 17), (21, 12), (28, 19), (37, 8)):
        bough(p, [(x, 38), (x, 42 + length)], 3, 1.6, TALLOW)
        p.line(curve([(22, 17), (x, 26), (x + 3, 42)]), TALLOW[0], within=cloth)
    mass(p, [(16, 14), (28, 14), (29, 18), (15, 18)], ["3d0b14", "741420", "b82428", "ea5136"], 1)
    return p.outline()


def head():
    p = Picture(34, 38)
    for x, top in ((5, 14), (17, 8), (29, 14)):
        bough(p, [(17, 25), (x, 25), (x, top)], 1.6, 1.6, TALLOW)
        p.fill(oval(p, x, top - 4, 2.2, 3.6), FLAME[1])
        p.fill(oval(p, x, top - 3, 1, 2), FLAME[3])
    model(p, oval(p, 17, 29, 7, 8), TALLOW, 2)
    for x, length in ((17, 4), (21, 6)):
        p.line([(x, 27), (x, 27 + length)], INK)
    return p.outline()


def arm():
    p = Picture(12, 30)
    bough(p, [(6, 4), (6, 26)], 3, 1.5, TALLOW)
    return p.outline()


def draw():
    limbs.save("enemies/meltedlady", {"hips": gown(), "head": head(), "arm": arm()})
