"""A cherub of weathered stone with a gilded ring, small and strong."""
import enemies.flyingskull.pictures as flyingskull
from paint import ASH, BONE, GOLD, INK, IRON, RED, Picture

STONE = (BONE[0], BONE[2], BONE[3])
FAR = (BONE[0], BONE[1], BONE[2])


def head():
    p = Picture(14, 14)
    p.shape([(3, 2), (9, 1), (12, 4), (12, 9), (9, 12), (5, 12), (2, 8)], STONE)
    p.shape([(2, 3), (4, 1), (9, 1), (11, 3), (7, 4), (4, 7), (2, 7)], (GOLD[0], GOLD[1], GOLD[2]))   # curls
    p.line([(9, 7), (10, 7)], INK)
    p.dot(10, 10, RED[1])
    p.dot(11, 8, BONE[0])
    return p.outline()


def ring():
    p = Picture(15, 6)
    p.plot(1, 1, ("...abbba...", "abb.....bba", "ab.......ba", "..accccca.."), {"a": GOLD[1], "b": GOLD[3], "c": GOLD[2]})
    return p


def trunk():
    p = Picture(12, 15)
    body = p.shape([(2, 1), (9, 1), (11, 6), (10, 12), (6, 14), (3, 12), (1, 6)], STONE)
    p.line([(6, 8), (7, 9)], BONE[1], within=body)
    p.line([(1, 4), (6, 8), (10, 11)], RED[2], within=body)         # sash
    p.line([(1, 5), (6, 9), (10, 12)], RED[1], within=body)
    return p.outline()


def limb(front, length):
    p = Picture(7, length)
    p.shape([(1, 1), (6, 1), (6, length - 3), (4, length - 1), (2, length - 1), (1, length - 4)], STONE if front else FAR)
    return p.outline()


def wing(front):
    """Spread upwards; its joint is at the lower right."""
    p = Picture(27, 27)
    tones = (ASH[1], ASH[3], ASH[4]) if front else (ASH[0], ASH[1], ASH[2])
    feathers = p.shape([(25, 23), (21, 25), (13, 24), (15, 21), (7, 19), (10, 16), (2, 12), (7, 11), (1, 4), (10, 6), (19, 12),
                        (25, 19)], tones)
    for row in (((22, 20), (13, 18)), ((19, 16), (9, 13)), ((15, 12), (6, 7))):
        p.line(row, tones[0], within=feathers)
    return p.outline()


def cage(broken):
    """Made for a bird."""
    p = Picture(32, 44)
    iron = (IRON[1], IRON[2], IRON[3])
    for x, top in ((2, 9), (10, 12), (21, 19), (29, 22)):
        bar = [(top, 6), (x, 15), (x, 39)]
        if broken and x > 2:
            p.line([(top, 6), (x, 15), (x + 2, 19)], IRON[3])
            bar = [(x + 2, 33), (x, 39)]
        p.line(bar, IRON[3])
    p.shape([(7, 8), (12, 4), (20, 4), (25, 8)], iron)
    p.box(14, 1, 4, 4, (GOLD[0], GOLD[1], GOLD[2]))
    p.box(1, 39, 30, 4, iron)
    return p.outline()


def emblem():
    """A head between wings, for the count of those who were freed."""
    p = Picture(54, 30)
    p.paste(wing(True), 0, 2)
    p.paste(wing(True), 27, 2, flip=True)
    p.paste(head(), 20, 14)
    p.paste(ring(), 20, 7)
    return p


def draw():
    for name, picture in {"cage": cage(False), "cage-broken": cage(True), "raven-front": flyingskull.wing(True),
                          "raven-back": flyingskull.wing(False), "emblem": emblem()}.items():
        picture.save("player/cherub/" + name)
    for name, picture in {"head": head(), "ring": ring(), "trunk": trunk(), "arm-front": limb(True, 11), "arm-back": limb(False, 11),
                          "leg-front": limb(True, 12), "leg-back": limb(False, 12), "wing-front": wing(True),
                          "wing-back": wing(False)}.items():
        picture.save("player/cherub/" + name)
