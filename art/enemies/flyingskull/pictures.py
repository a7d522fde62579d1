"""A skull on raven's wings; a candle burns where its thoughts were."""
from paint import BONE, CLOTH, FLAME, INK, Picture

RAVEN = (INK, CLOTH[0], CLOTH[2])


def skull():
    p = Picture(22, 24)
    bone = p.shape([(2, 10), (4, 5), (9, 3), (15, 4), (19, 8), (19, 13), (17, 16), (16, 20), (9, 20), (7, 16), (3, 14)], (BONE[1], BONE[2], BONE[3]))
    p.disc(14, 12, 3, INK, within=bone)
    p.dot(15, 12, FLAME[1])
    p.dot(15, 13, FLAME[2])
    p.shape([(17, 14), (19, 14), (18, 17)], INK)
    for x in (10, 12, 14):
        p.line([(x, 18), (x, 20)], BONE[0])
    p.line([(5, 8), (8, 6), (7, 10)], BONE[0], within=bone)         # cracks
    p.box(8, 1, 2, 4, BONE[3])                                      # a stump of a candle
    return p.outline()


def jaw():
    p = Picture(13, 7)
    p.shape([(1, 1), (3, 3), (11, 3), (11, 5), (4, 6), (1, 4)], (BONE[0], BONE[1], BONE[2]))
    for x in (5, 7, 9):
        p.dot(x, 2, BONE[3])
    return p.outline()


def wing(front):
    """Spread upwards; its joint is at the lower right."""
    p = Picture(31, 29)
    tones = RAVEN if front else (INK, INK, CLOTH[1])
    feathers = p.shape([(29, 25), (25, 27), (17, 26), (18, 22), (10, 22), (12, 17), (4, 15), (8, 11), (1, 5), (10, 6), (20, 11), (28, 19)], tones)
    for row in (((26, 22), (17, 21)), ((23, 18), (12, 15)), ((18, 13), (8, 8))):
        p.line(row, CLOTH[3] if front else CLOTH[1], within=feathers)
    return p.outline()


def draw():
    for name, picture in {"skull": skull(), "jaw": jaw(), "wing-front": wing(True), "wing-back": wing(False)}.items():
        picture.save("enemies/flyingskull/" + name)
