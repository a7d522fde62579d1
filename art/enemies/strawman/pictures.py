"""A man of straw on a stake, much beaten."""
from paint import BONE, INK, IRON, LEATHER, LINEN, RED, WOOD, Picture

STRAW = ("5a4326", "9a7840", "d0ac62")


def stake():
    p = Picture(21, 34)
    wood = p.shape([(8, 0), (13, 0), (13, 33), (8, 33)], (WOOD[1], WOOD[2], WOOD[3]))
    p.line([(10, 4), (11, 30)], WOOD[0], within=wood)
    p.shape([(1, 29), (20, 29), (20, 33), (1, 33)], (WOOD[1], WOOD[2], WOOD[4]))
    p.line([(3, 31), (18, 31)], WOOD[0])
    return p.outline()


def body():
    """The sack, with the stick that carries its arms."""
    p = Picture(47, 31)
    p.shape([(4, 7), (43, 6), (43, 10), (4, 11)], (WOOD[1], WOOD[3], WOOD[4]))
    for x, way in ((5, -1), (42, 1)):  # straw for hands
        for dy in (-4, -2, 0, 2, 4, 6):
            p.line([(x, 8), (x + 3 * way, 8 + dy)], STRAW[1 + (dy % 4 == 0)])
    sleeve = p.shape([(9, 4), (38, 4), (37, 13), (10, 14)], (LINEN[0], LINEN[1], LINEN[2]))
    sack = p.shape([(15, 2), (32, 2), (34, 14), (32, 26), (27, 29), (20, 29), (15, 26), (13, 13)], (LINEN[0], LINEN[1], LINEN[2]))
    p.line([(12, 5), (11, 12)], LEATHER[1], within=sleeve)
    p.line([(36, 5), (36, 12)], LEATHER[1], within=sleeve)
    p.line([(14, 19), (33, 20)], LEATHER[2], within=sack)
    p.line([(14, 20), (33, 21)], LEATHER[1], within=sack)
    p.line([(19, 6), (28, 15)], INK, within=sack)          # a cut, and what comes out of it
    for x, y in ((21, 8), (23, 10), (25, 12)):
        p.line([(x, y), (x + 3, y - 2)], STRAW[2])
    p.line([(27, 23), (25, 27)], RED[1], within=sack)
    for x in range(17, 31, 3):
        p.line([(x, 28), (x + 1, 30)], STRAW[1 + x % 2])
    return p.outline()


def head():
    p = Picture(21, 23)
    sack = p.shape([(5, 8), (16, 8), (18, 14), (15, 20), (6, 20), (3, 14)], (LINEN[1], LINEN[2], LINEN[3]))
    for x in (7, 13):  # eyes of thread
        p.line([(x, 11), (x + 2, 13)], INK, within=sack)
        p.line([(x + 2, 11), (x, 13)], INK, within=sack)
    p.line([(7, 17), (10, 16), (14, 17)], LEATHER[1], within=sack)
    p.shape([(2, 9), (4, 4), (10, 1), (16, 4), (19, 9)], (IRON[0], IRON[1], IRON[2]))  # an old bowl
    p.line([(2, 9), (18, 9)], IRON[3])
    p.line([(12, 3), (14, 6)], IRON[0])
    p.line([(6, 20), (15, 21)], BONE[1])
    return p.outline()


def draw():
    for name, picture in {"stake": stake(), "body": body(), "head": head()}.items():
        picture.save("enemies/strawman/" + name)
