"""The ink lady: she kept the tannery's register, and the gall ink has soaked her from her tall hood to her hem."""
import limbs
from bulk import bough, curve, mass, model, oval
from paint import INK, LINEN, Picture

GALL = ["201c4c", "40409c", "7478dc", "d0d8ff"]
PAPER = LINEN[1:] + ["fff8e8"]


def gown():
    p = Picture(44, 66)
    bough(p, [(22, 22), (30, 56), (2, 46), (9, 63)], 9, 0.8, GALL)
    mass(p, [(10, 2), (34, 2), (27, 17), (33, 30), (12, 30), (17, 17)], GALL, 3)
    page = mass(p, [(21, 12), (29, 12), (34, 42), (23, 44)], PAPER, 1)
    for y in range(16, 42, 4):
        p.line([(24, y), (31, y)], GALL[0], within=page)
    return p.outline()


def head():
    p = Picture(44, 44)
    p.shape(curve([(14, 2), (0, 16), (3, 42)]) + curve([(9, 38), (8, 20), (15, 6)]), PAPER[:3])
    mass(p, [(13, 1), (30, 30), (28, 42), (15, 42)], GALL, 2)
    model(p, oval(p, 25, 35, 5, 6.5), PAPER, 1)
    p.line([(23, 33), (29, 33)], INK)
    p.line([(27, 33), (27, 39)], GALL[1])
    return p.outline()


def arm():
    """It holds a quill."""
    p = Picture(16, 42)
    bough(p, [(8, 4), (8, 20)], 2.5, 4.5, GALL)
    mass(p, [(8, 40), (7, 26), (14, 14), (13, 28)], PAPER, 1)
    return p.outline()


def draw():
    limbs.save("enemies/inklady", {"hips": gown(), "head": head(), "arm": arm()})
    beam = Picture(16, 14)
    for edge, tone in zip((0, 1, 3, 5), GALL[::-1][:1] + GALL[::-1][1:]):
        beam.box(0, edge, 16, 14 - 2 * edge, tone)
    beam.save("enemies/inklady/beam", pivot=[0, 0.5])
