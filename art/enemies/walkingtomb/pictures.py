"""A dead man who could not stay below, and carries his gravestone before him."""
import limbs
from bulk import bough, curve, four_limbs, mass, model, oval
from paint import ASH, INK, LEATHER, LINEN, RED, STONE, Picture, zoomed

BODY = ["4c464a", "7c746c", "a89c8c", "d4c8b0"]
RAGS = ["4a4240", "84766a", "b4a488", "dccca8"]


def head():
    p = Picture(20, 21)
    skull = p.shape([(3, 8), (6, 2), (12, 1), (17, 5), (18, 10), (16, 14), (16, 18), (9, 19), (8, 14), (4, 13)], (ASH[2], ASH[3], ASH[4]))
    p.box(13, 7, 3, 3, INK)
    p.dot(14, 8, RED[3])
    p.line([(12, 15), (16, 15)], INK)
    p.line([(12, 17), (16, 17)], ASH[1])
    p.shape([(2, 7), (7, 1), (12, 1), (9, 5), (7, 12), (6, 18), (2, 14)], (LINEN[1], LINEN[2], LINEN[3]))       # what is left of the shroud
    p.line([(6, 4), (5, 11)], LINEN[1], within=skull)
    return p.outline()


def trunk():
    """Ribs, and what is left of the shroud across them."""
    p = Picture(38, 44)
    body = model(p, oval(p, 19, 14, 14, 11) | oval(p, 18, 31, 8, 13), BODY, 3)
    for y in (11, 16, 21, 26):
        p.line(curve([(14, y), (24, y + 5), (33, y - 2)]), BODY[0], within=body)
    mass(p, [(5, 9), (13, 2), (30, 40), (27, 44), (14, 44), (12, 26)], RAGS, 3, within=body)
    for x in (10, 15):
        p.line([(x, 9), (x + 10, 40)], RAGS[0], within=body)
    return p.outline()


def hips():
    p = Picture(36, 40)
    cloth = mass(p, [(8, 2), (28, 2), (33, 16), (31, 32), (26, 24), (22, 37), (17, 27), (12, 35), (9, 25), (3, 30), (4, 14)], RAGS, 3)
    for x, low in ((12, 30), (18, 26), (25, 24)):
        p.line([(x, 7), (x - 1, low)], RAGS[0], within=cloth)
    bough(p, [(8, 4), (18, 7), (28, 4)], 2, 2, LEATHER)
    return p.outline()


def slab():
    """Seen from the side, a little turned: his name is on it, but moss has eaten it."""
    p = Picture(30, 62)
    stone = p.shape([(3, 10), (6, 4), (13, 1), (21, 3), (26, 9), (28, 58), (24, 61), (3, 60), (1, 56)], (STONE[4], STONE[5], STONE[6]))
    p.shape([(3, 10), (7, 6), (7, 60), (2, 59)], (STONE[3], STONE[4], STONE[5]), within=stone)                  # its edge
    p.box(15, 11, 3, 18, STONE[3])                                  # a cross
    p.box(11, 16, 11, 3, STONE[3])
    p.line([(18, 11), (18, 28)], STONE[6])
    for y, end in ((35, 23), (39, 20), (43, 22), (47, 17)):
        p.line([(11, y), (end, y)], STONE[3], within=stone)
    p.line([(27, 20), (22, 26), (24, 33)], INK, within=stone)       # a crack
    for x, y in ((9, 56), (12, 57), (15, 55), (20, 58), (10, 53), (24, 56)):
        p.box(x, y, 3, 2, "3c4a34")
        p.dot(x, y, "5f6e45")
    return p.outline()


def draw():
    with zoomed(1.45):
        pictures = {"head": head(), "slab": slab()}
    limbs.save("enemies/walkingtomb", {**pictures, "trunk": trunk(), "hips": hips(), **four_limbs(
        (5, 4, 15, BODY), (4, 3, 18, BODY, RAGS, BODY), (6, 5, 16, BODY), (5, 4, 15, BODY, RAGS), (17, 8, BODY))})
