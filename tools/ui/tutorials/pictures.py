"""What the pages of the tutorials show where the game has no picture of its own for it: 36 by 36, shown twice as large."""
from paint import BONE, CLOTH, FLAME, GOLD, IRON, LINEN, RED, Picture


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


def draw():
    for name, picture in {"relic": relic(), "heart": heart(), "prayer": prayer()}.items():
        picture.save("ui/tutorials/" + name)
