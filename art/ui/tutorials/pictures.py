"""What the pages of the tutorials show where the game has no picture of its own for it: 36 by 36, shown twice as large."""
from paint import BONE, CLOTH, FLAME, GOLD, IRON, LINEN, RED, WOOD, Picture


def relic():
    """A finger bone behind glass."""
    p = Picture(36, 36)
    gold = (GOLD[0], GOLD[2], GOLD[3])
    p.shape([(16, 26), (20, 26), (20, 30), (26, 34), (10, 34), (16, 30)], gold)
    p.shape([(18, 1), (27, 10), (27, 27), (9, 27), (9, 10)], gold)
    p.shape([(18, 6), (24, 12), (24, 24), (12, 24), (12, 12)], RED[0])
    p.box(17, 12, 2, 10, BONE[2])
    for y in (12, 17, 22):
        p.disc(18, y, 1.9, (BONE[1], BONE[2], BONE[3]))
    return p.outline()


def heart():
    p = Picture(36, 36)
    p.shape([(16, 20), (20, 20), (20, 31), (18, 35), (16, 31)], (IRON[1], IRON[3], IRON[4]))
    p.box(16, 1, 4, 8, (CLOTH[1], CLOTH[2], CLOTH[3]))
    p.box(4, 13, 28, 3, (GOLD[0], GOLD[2], GOLD[3]))
    p.shape([(18, 10), (21, 7), (25, 8), (27, 12), (25, 17), (18, 24), (11, 17), (9, 12), (11, 8), (15, 7)], (RED[0], RED[2], RED[3]))
    p.dot(13, 11, FLAME[3])
    return p.outline()


def prayer():
    p = Picture(36, 36)
    p.box(8, 5, 20, 26, (LINEN[1], LINEN[3], LINEN[3]))
    for y in (2, 29):
        p.box(6, y, 24, 4, (LINEN[0], LINEN[2], LINEN[3]))
    p.box(11, 9, 4, 5, RED[2])
    for y, start, end in ((10, 17, 24), (13, 17, 23), (16, 11, 24), (19, 11, 22), (22, 11, 24), (25, 11, 18)):
        p.line([(start, y), (end, y)], LINEN[1])
    return p.outline()


def sword(p, x, y):
    """Upright, x at its middle and y at its point."""
    p.shape([(x, y), (x + 2, y + 4), (x + 2, y + 23), (x - 2, y + 23), (x - 2, y + 4)], (IRON[1], IRON[3], IRON[4]))
    p.box(x - 6, y + 23, 12, 2, (GOLD[0], GOLD[2], GOLD[3]))
    p.box(x - 1, y + 25, 2, 6, CLOTH[3])


def jump():
    p = Picture(36, 36)
    p.box(1, 29, 12, 5, (LINEN[0], LINEN[1], LINEN[2]))
    p.box(23, 24, 12, 10, (LINEN[0], LINEN[1], LINEN[2]))
    for x, y in ((6, 24), (8, 17), (12, 11), (18, 8), (24, 10)):
        p.disc(x, y, 1.6, GOLD[2])
    p.shape([(24, 16), (32, 12), (30, 21)], GOLD[3])
    return p.outline()


def attack():
    p = Picture(36, 36)
    p.shape([(16, 2), (26, 6), (33, 16), (33, 28), (29, 17), (24, 9)], BONE[3])
    sword(p, 11, 3)
    return p.outline()


def parry():
    p = Picture(36, 36)
    sword(p, 18, 3)
    for x, tone in ((7, IRON[4]), (29, RED[3])):
        p.shape([(x, 4), (x + 2, 10), (x + 6, 12), (x + 2, 14), (x, 20), (x - 2, 14), (x - 6, 12), (x - 2, 10)], tone)
    return p.outline()


def ladder():
    p = Picture(36, 36)
    for y in range(5, 33, 6):
        p.box(11, y, 14, 2, WOOD[4])
    for x in (9, 24):
        p.box(x, 1, 3, 34, (WOOD[2], WOOD[3], WOOD[4]))
    return p.outline()


def wall():
    p = Picture(36, 36)
    p.box(10, 16, 16, 4, (IRON[1], IRON[3], IRON[4]))
    p.box(8, 12, 2, 12, GOLD[2])
    p.box(2, 17, 6, 2, CLOTH[3])
    for x in (24, 29):
        p.box(x, 1, 5, 34, (WOOD[2], WOOD[3], WOOD[4]))
    return p.outline()


def draw():
    for drawn in (relic, heart, prayer, jump, attack, parry, ladder, wall):
        drawn().save("ui/tutorials/" + drawn.__name__)
