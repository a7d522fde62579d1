"""One of Dazezo's soldiers: a hat like a spire, a roof tile of copper for a shield."""
import limbs
from bosses.dazezo.pictures import COPPER, SPARK, STORM, VERDIGRIS
from bulk import bough, four_limbs, mass, model, oval
from paint import INK, IRON, LEATHER, LINEN, Picture


def trunk():
    p = Picture(42, 36)
    coat = model(p, oval(p, 21, 19, 18, 16), LINEN, 4)
    for x in range(8, 38, 6):
        p.line([(x, 4), (x, 34)], LINEN[0], within=coat)
    mass(p, [(5, 6), (20, 1), (36, 6), (33, 13), (20, 10), (7, 14)], IRON[1:], 2)
    return p.outline()


def head():
    p = Picture(40, 42)
    model(p, oval(p, 21, 33, 8, 7), IRON[:4], 2)
    p.box(21, 31, 8, 2, INK)
    p.dot(25, 31, SPARK[2])
    mass(p, [(1, 30), (12, 23), (18, 8), (21, 8), (28, 23), (39, 30)], VERDIGRIS, 3)
    p.box(19, 1, 2, 8, COPPER[2])
    return p.outline()


def hips():
    p = Picture(38, 22)
    mass(p, [(5, 1), (33, 1), (37, 18), (26, 20), (20, 13), (13, 20), (1, 18)], LINEN, 3)
    mass(p, [(4, 1), (34, 1), (34, 6), (4, 6)], LEATHER, 1)
    return p.outline()


def shield():
    p = Picture(28, 58)
    tile = model(p, oval(p, 14, 44, 12, 13) | p.box(2, 2, 24, 42, INK), COPPER, 3)
    for y in (14, 28, 42):
        p.fill((oval(p, 14, y - 6, 13, 9) ^ oval(p, 14, y - 8, 13, 9)) & tile & ~oval(p, 14, y - 14, 30, 9), VERDIGRIS[2])
    return p.outline()


def mace():
    p = Picture(54, 20)
    bough(p, [(2, 10), (40, 10)], 1.6, 1.6, IRON[1:])
    mass(p, [(32, 10), (38, 1), (46, 4), (53, 10), (46, 16), (38, 19)], VERDIGRIS, 2)
    p.line([(35, 10), (50, 10)], VERDIGRIS[0])
    return p.outline()


def draw():
    limbs.save("enemies/legionary", {
        "trunk": trunk(), "head": head(), "hips": hips(), "shield": shield(), "mace": mace(),
        **four_limbs((6, 4, 14, LINEN), (4, 3, 14, LINEN, IRON[1:], LEATHER), (6, 4, 16, STORM), (4, 4, 16, STORM, IRON[1:]), (16, 6, LEATHER))})
