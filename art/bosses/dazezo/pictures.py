"""The warden of the weather: verdigris plate, a weathercock on his helm, and a lightning rod for a mace."""
import limbs
from bulk import bough, curve, four_limbs, mass, model, oval
from paint import INK, IRON, LEATHER, Picture

VERDIGRIS = ["173638", "2f6a64", "58a08c", "b4e4c4"]
COPPER = ["4a2018", "944426", "d07a3c", "ffd094"]
STORM = ["141428", "262a4c", "404a78", "8894c4"]
SPARK = ["4060d0", "70b0ff", "c0e8ff", "ffffff"]


def trunk():
    p = Picture(56, 50)
    plate = mass(p, [(18, 48), (14, 32), (5, 18), (9, 6), (28, 2), (47, 7), (53, 20), (43, 34), (38, 48)], VERDIGRIS, 5)
    for y in (34, 40):
        p.line(curve([(12, y), (28, y + 5), (46, y)]), VERDIGRIS[0], within=plate)
    p.shape([(40, 9), (32, 21), (37, 21), (33, 32), (45, 17), (40, 17), (44, 9)], COPPER[1:])
    mass(p, [(16, 1), (40, 1), (38, 7), (18, 7)], COPPER, 1)
    return p.outline()


def head():
    p = Picture(36, 50)
    p.box(16, 12, 2, 16, COPPER[1])
    p.line([(5, 19), (30, 19)], COPPER[2])
    p.shape([(28, 16), (34, 19.5), (28, 23)], COPPER[2])
    mass(p, [(4, 3), (10, 2), (14, 9), (20, 8), (21, 2), (26, 2), (30, 6), (25, 7), (23, 13), (17, 16), (10, 13)], COPPER, 1)
    mass(p, [(8, 48), (7, 33), (12, 26), (22, 25), (27, 31), (34, 40), (26, 43), (25, 48)], VERDIGRIS, 3)
    p.box(17, 33, 11, 3, INK)
    p.box(22, 34, 4, 1, SPARK[2])
    return p.outline()


def hips():
    p = Picture(44, 32)
    for x, low in ((3, 26), (28, 27), (15, 30)):
        mass(p, [(x + 3, 3), (x + 12, 3), (x + 14, low - 4), (x + 7, low), (x, low - 4)], VERDIGRIS, 2)
    mass(p, [(7, 1), (37, 1), (38, 7), (6, 7)], COPPER, 1)
    return p.outline()


def cloak():
    p = Picture(44, 84)
    cloth = mass(p, [(26, 1), (40, 3), (40, 74), (32, 66), (27, 82), (19, 68), (11, 80), (9, 64), (2, 70), (12, 26)], STORM, 4)
    for x in (14, 28):
        p.line(curve([(30, 8), (x + 2, 30), (x, 70)]), STORM[0], within=cloth)
    return p.outline()


def mace():
    p = Picture(88, 34)
    bough(p, [(3, 17), (66, 17)], 2, 2, IRON[1:])
    for x in range(30, 56, 5):
        p.line([(x, 14), (x + 2, 20)], COPPER[2])
    for end in ((86, 17), (76, 2), (76, 32), (58, 3), (58, 31)):
        bough(p, [(67, 17), end], 3.5, 0.6, COPPER)
    model(p, oval(p, 67, 17, 9, 9), COPPER, 3)
    model(p, oval(p, 67, 17, 4, 4), SPARK, 1)
    return p.outline()


def draw():
    limbs.save("bosses/dazezo", {
        "trunk": trunk(), "head": head(), "hips": hips(), "cloak": cloak(), "mace": mace(),
        **four_limbs((9, 5, 22, VERDIGRIS, COPPER), (5, 5, 22, STORM, VERDIGRIS, COPPER), (8, 5, 28, STORM), (6, 4, 28, VERDIGRIS, COPPER), (22, 8, LEATHER))})
