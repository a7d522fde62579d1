"""A condemned man with a collar of iron, and the wheel on which he was to be broken."""
import limbs
from bulk import bough, curve, four_limbs, mass, model, oval
from paint import INK, IRON, LEATHER, LINEN, RED, SKIN, WOOD, Picture, zoomed

BARE = (SKIN[1], SKIN[2], SKIN[3])
FLESH = ["5e4038", "94695a", "b88e70", "dcb68e"]
RAGS = ["3a3236", "746860", "a0907c", "c8b898"]


def head():
    """Shorn, with a blindfold, and a beard over the collar."""
    p = Picture(22, 24)
    skull = p.shape([(4, 7), (7, 2), (13, 1), (18, 4), (19, 9), (20, 12), (18, 14), (17, 18), (9, 18), (4, 13)], BARE)
    p.line([(6, 5), (9, 3)], SKIN[1], within=skull)
    p.shape([(3, 7), (19, 6), (19, 10), (4, 11)], (LINEN[1], LINEN[2], LINEN[3]), within=skull)
    p.dot(16, 9, RED[2])                                            # tears of blood
    p.line([(16, 10), (16, 13)], RED[1])
    p.line([(2, 9), (1, 13)], LINEN[2])
    p.shape([(9, 13), (18, 13), (18, 17), (15, 22), (11, 20)], (WOOD[1], WOOD[2], WOOD[3]))
    p.line([(15, 15), (18, 15)], INK)
    return p.outline()


def trunk():
    p = Picture(50, 48)
    body = model(p, oval(p, 25, 17, 20, 14) | oval(p, 23, 34, 13, 14), FLESH, 5)
    p.line(curve([(22, 22), (31, 30), (42, 20)]), FLESH[0], within=body)          # breast
    p.line([(31, 26), (29, 42)], FLESH[0], within=body)
    for y in (31, 37):
        p.line([(22, y), (35, y)], FLESH[0], within=body)
    mass(p, [(17, 3), (41, 3), (43, 9), (18, 12)], IRON[1:], 2, within=body)     # collar
    for x in (24, 31, 38):
        p.box(x, 6, 2, 2, IRON[4])
    for x, y in ((8, 16), (11, 12), (15, 24)):                                   # weals
        p.line([(x, y), (x + 9, y + 9)], RED[1], within=body)
        p.line([(x + 1, y), (x + 8, y + 7)], RED[2], within=body)
    return p.outline()


def hips():
    """A loincloth under a broad belt."""
    p = Picture(42, 34)
    cloth = mass(p, [(7, 3), (35, 3), (39, 14), (36, 27), (30, 20), (25, 31), (19, 22), (13, 30), (9, 20), (3, 24), (4, 12)], RAGS, 3)
    for x, low in ((14, 26), (22, 20), (30, 19)):
        p.line([(x, 9), (x - 1, low)], RAGS[0], within=cloth)
    bough(p, [(7, 5), (21, 9), (35, 5)], 3, 3, LEATHER)
    p.box(25, 4, 6, 6, IRON[1:4])
    return p.outline()


def wheel():
    """A cartwheel with an iron tyre, and what is left of those before him."""
    p = Picture(42, 42)
    p.disc(21, 21, 20, (IRON[0], IRON[1], IRON[3]))
    p.disc(21, 21, 17, (WOOD[1], WOOD[3], WOOD[4]))
    hole = p.disc(21, 21, 13, INK)
    p.erase(hole)
    for end in ((21, 6), (34, 14), (34, 28), (21, 36), (8, 28), (8, 14)):
        side = (0, 1) if abs(end[0] - 21) > 5 else (1, 0)
        for step, tone in ((-1, WOOD[4]), (0, WOOD[3]), (1, WOOD[1])):
            p.line([(20 + side[0] * step, 20 + side[1] * step), (end[0] + side[0] * step, end[1] + side[1] * step)], tone)
    p.disc(21, 21, 5, (WOOD[1], WOOD[3], WOOD[4]))
    p.disc(21, 21, 2, (IRON[1], IRON[2], IRON[4]))
    for x, y in ((35, 27), (34, 30), (31, 33), (36, 24)):
        p.dot(x, y, RED[2])
        p.dot(x + 1, y + 1, RED[1])
    return p.outline()


def draw():
    with zoomed(1.5):
        pictures = {"head": head(), "wheel": wheel()}
    limbs.save("enemies/wheelcarrier", {**pictures, "trunk": trunk(), "hips": hips(), **four_limbs(
        (8, 6, 16, FLESH), (6, 5, 19, FLESH, IRON, FLESH), (8, 6, 17, FLESH), (7, 5, 16, FLESH, IRON), (20, 9, FLESH))})
