"""A pilgrim in a wide hat, with staff and bundle; people practise on him, and he bears it."""
from paint import BONE, GOLD, INK, LEATHER, LINEN, RED, SKIN, WOOD, Picture

CLOAK = ("2b2022", "4a3630", "6f5442")


def head():
    p = Picture(29, 20)
    p.shape([(10, 8), (19, 8), (20, 13), (18, 18), (11, 18), (9, 13)], (SKIN[0], SKIN[1], SKIN[2]))
    p.shape([(9, 12), (20, 13), (18, 19), (12, 19)], (LINEN[0], LINEN[1], LINEN[2]))     # beard
    p.line([(16, 10), (18, 10)], INK)
    brim = p.shape([(1, 7), (9, 5), (20, 5), (28, 8), (27, 10), (14, 9), (3, 10)], (WOOD[1], WOOD[2], WOOD[3]))
    p.shape([(9, 6), (10, 2), (18, 1), (20, 6)], (WOOD[1], WOOD[2], WOOD[3]))
    p.line([(3, 9), (26, 9)], WOOD[0], within=brim)
    p.plot(16, 3, (".a.", "aba", "bab"), {"a": BONE[3], "b": BONE[1]})                   # the shell
    return p.outline()


def trunk():
    p = Picture(24, 25)
    cloth = p.shape([(5, 3), (12, 1), (18, 2), (21, 8), (20, 23), (4, 23), (3, 10)], CLOAK)
    p.line([(14, 3), (15, 12), (14, 22)], CLOAK[0], within=cloth)
    p.line([(8, 6), (7, 14), (8, 22)], CLOAK[0], within=cloth)
    p.shape([(5, 3), (13, 1), (20, 5), (14, 8), (6, 8)], CLOAK, within=cloth)
    p.line([(6, 8), (18, 19)], LEATHER[3], within=cloth)
    return p.outline()


def robe():
    p = Picture(29, 33)
    cloth = p.shape([(7, 1), (22, 1), (25, 14), (27, 26), (24, 31), (21, 28), (17, 31), (13, 28), (9, 31), (6, 28), (2, 30),
                     (3, 16)], CLOAK)
    for row in (((11, 3), (9, 16), (8, 27)), ((17, 3), (18, 16), (17, 28)), ((21, 4), (23, 16), (24, 27))):
        p.line(row, CLOAK[0], within=cloth)
    p.line([(8, 5), (5, 18)], CLOAK[2], within=cloth)
    return p.outline()


def robe_kneeling():
    p = Picture(33, 21)
    cloth = p.shape([(8, 1), (23, 1), (28, 8), (31, 15), (31, 19), (26, 18), (21, 19), (15, 18), (9, 19), (2, 19), (1, 15), (4, 7)], CLOAK)
    p.line([(12, 3), (9, 10), (6, 17)], CLOAK[0], within=cloth)
    p.line([(20, 3), (23, 10), (24, 17)], CLOAK[0], within=cloth)
    p.line([(8, 4), (4, 12)], CLOAK[2], within=cloth)
    return p.outline()


def bundle():
    p = Picture(15, 15)
    sack = p.shape([(3, 4), (8, 1), (13, 5), (13, 11), (9, 14), (4, 13), (1, 9)], (LINEN[0], LINEN[1], LINEN[2]))
    p.line([(2, 7), (12, 6)], RED[1], within=sack)
    return p.outline()


def staff():
    """Stands upright; a gourd and a red ribbon hang from the crook."""
    p = Picture(9, 69)
    p.shape([(3, 4), (5, 4), (5, 68), (3, 68)], (WOOD[2], WOOD[3], WOOD[4]))
    p.disc(4, 3.5, 2.5, (WOOD[2], WOOD[3], WOOD[4]))
    p.line([(5, 8), (7, 11), (6, 16)], RED[2])
    p.line([(5, 9), (6, 13)], RED[1])
    p.box(2, 65, 4, 3, (GOLD[0], GOLD[1], GOLD[2]))
    return p.outline()


def arm():
    p = Picture(11, 22)
    p.shape([(3, 1), (8, 1), (9, 12), (7, 16), (2, 15)], CLOAK)
    p.shape([(4, 15), (7, 15), (8, 18), (6, 21), (4, 20)], (SKIN[0], SKIN[2], SKIN[3]))
    return p.outline()


def foot():
    p = Picture(12, 6)
    p.shape([(1, 1), (5, 1), (11, 3), (11, 5), (1, 5)], (LEATHER[0], LEATHER[1], LEATHER[2]))
    return p.outline()


def draw():
    for name, picture in {"head": head(), "trunk": trunk(), "robe": robe(), "robe-kneeling": robe_kneeling(), "bundle": bundle(), "staff": staff(), "arm": arm(),
                          "foot": foot()}.items():
        picture.save("story/bystander/" + name)
