"""What stands, hangs and burns in the monastery, and what is opened, climbed and prayed at."""
import random

import numpy

import blades
from paint import BONE, FLAME, GOLD, INK, IRON, RED, WOOD, Picture, inside
from world.monastery.stone import BOARD, S, pointed


def weeds():
    """Thorns, black against the sky."""
    p = Picture(128, 40)
    dice = random.Random(9)
    for x in range(2, 126, 3):
        height, lean = dice.randrange(6, 22) + int(9 * numpy.sin(x / 14)), dice.randrange(-7, 8)
        p.shape([(x - 1.5, 40), (x + lean * 0.4, 40 - height * 0.6), (x + lean, 40 - height), (x + lean * 0.5 + 1.5, 40 - height * 0.6), (x + 2, 40)], INK)
        if dice.random() < 0.4:
            p.line([(x + lean * 0.4, 40 - height * 0.6), (x + lean * 0.4 + dice.choice((-5, 5)), 40 - height * 0.8)], INK)
    return p


def brazier():
    """An iron bowl on three legs, full of embers."""
    p = Picture(24, 36)
    for x, foot in ((5, 1), (12, 12), (19, 23)):
        p.line([(x, 14), (foot, 35)], IRON[2])
        p.line([(x + 1, 14), (foot + 1, 35)], IRON[1])
    p.line([(4, 25), (20, 25)], IRON[1])
    p.shape([(1, 6), (23, 6), (19, 15), (5, 15)], (IRON[0], IRON[1], IRON[3]))
    p.line([(1, 6), (22, 6)], IRON[3])
    for x in range(4, 20, 3):
        p.dot(x, 5, FLAME[1])
        p.dot(x + 1, 5, FLAME[0])
    return p.outline()


def fire(shape):
    """Of the brazier."""
    p = Picture(20, 26)
    lean, high = ((0, 1), (2, 3), (-2, 2))[shape]
    for tone, wide, top in ((FLAME[0], 8.5, high), (FLAME[1], 6.5, high + 6), (FLAME[2], 4.5, high + 11), (FLAME[3], 2.5, high + 16)):
        p.shape([(10 + lean, top), (10 + wide * 0.7 + lean * 0.5, top + (26 - top) * 0.45), (10 + wide, 21), (10 + wide * 0.5, 26),
                 (10 - wide * 0.5, 26), (10 - wide, 20), (10 - wide * 0.5 + lean * 0.5, top + (26 - top) * 0.4)], tone)
    x, y = ((4, 5), (15, 8), (13, 1))[shape]
    p.dot(x, y, FLAME[1])
    return p


def pillar(piece):
    if piece == "shaft":
        p = Picture(32, 64)
        p.box(4, 0, 24, 64, S[2])
        p.box(6, 0, 14, 64, S[3])
        for x, tone in ((4, S[4]), (5, S[4]), (10, S[1]), (17, S[1]), (23, S[0]), (24, S[1]),
                        (25, S[1]), (26, S[0]), (27, S[0])):
            p.line([(x, 0), (x, 63)], tone)
        p.line([(4, 31), (27, 31)], S[0])
        p.line([(4, 32), (16, 32)], S[4])
        return p
    p = Picture(48, 28)
    rows = ((12, 24), (11, 26), (9, 30), (8, 32), (8, 32), (9, 30), (7, 34), (5, 38), (4, 40), (4, 40), (2, 44), (0, 48), (0, 48), (0, 48))
    for row, (x, width) in enumerate(rows):
        p.box(x, row * 2, width, 2, S[2])
        p.box(x, row * 2, width * 2 // 3, 2, S[3])
        p.line([(x, row * 2), (x + 2, row * 2)], S[5])
        p.line([(x, row * 2 + 1), (x + 1, row * 2 + 1)], S[4])
        p.box(x + width - 6, row * 2, 6, 2, S[1])
    for row in (4, 11, 19, 21):
        p.line([(rows[row // 2][0], row), (rows[row // 2][0] + rows[row // 2][1] - 1, row)], S[0])
    if piece == "capital":
        p.pixels = p.pixels[::-1].copy()
        p.line([(0, 0), (47, 0)], S[5])
    return p


def window(lit=True):
    """A lancet with leaded panes; the evening stands in it."""
    p = Picture(48, 96)
    frame = inside(pointed(3, 95, 42, 94), p.width, p.height)
    glass = inside(pointed(9, 90, 30, 80), p.width, p.height)
    p.shade(frame, (S[1], S[3], S[4]))
    p.fill(glass, INK)
    glow = ("58202a", "8a2c26", "c45a2a", "e89a44", "ffd27a") if lit else (S[0], S[0], S[1], S[1], S[2])
    for y in range(p.height):
        tone = glow[min(4, max(0, (y - 14) // 16))]
        p.fill(glass & (numpy.arange(p.height)[:, None] == y), tone)
    lead = INK
    for x in (16, 24, 31):
        p.line([(x, 0), (x, 95)], lead, within=glass)
    for y in range(22, 92, 11):
        p.line([(8, y), (40, y)], lead, within=glass)
    p.disc(24, 27, 7, lead, within=glass)
    p.disc(24, 27, 6, RED[2] if lit else S[1], within=glass)
    p.disc(24, 27, 3, GOLD[2] if lit else S[2], within=glass)
    p.box(1, 91, 46, 5, (S[1], S[4], S[5]))
    return p


def rose():
    p = Picture(96, 96)
    p.disc(48, 48, 47, (S[1], S[3], S[4]))
    p.disc(48, 48, 41, S[0])
    for step in range(12):
        angle = step * numpy.pi / 6
        for far, radius, tone in ((31, 7.5, "c45a2a"), (31, 5, "ffd27a"), (17, 4.5, "8a2c26")):
            p.disc(48 + far * numpy.sin(angle), 48 - far * numpy.cos(angle), radius, tone)
    p.disc(48, 48, 9, (S[1], S[3], S[4]))
    p.disc(48, 48, 6, RED[2])
    p.disc(48, 48, 3, GOLD[3])
    return p


def railing():
    p = Picture(64, 32)
    p.box(0, 0, 64, 4, (S[1], S[4], S[5]))
    p.line([(0, 0), (63, 0)], S[6])
    p.box(0, 28, 64, 4, (S[0], S[3], S[4]))
    for x in range(8, 64, 16):
        p.shape([(x - 2, 4), (x + 2, 4), (x + 3, 12), (x + 4, 19), (x + 2, 28), (x - 2, 28), (x - 4, 19), (x - 3, 12)], (S[1], S[3], S[5]))
    return p


def bell():
    """Cracked, and as tall as whoever rang it. It hangs from its yoke."""
    p = Picture(88, 104)
    p.box(0, 0, 88, 8, (WOOD[0], WOOD[2], WOOD[4]))
    for x in (10, 70):
        p.box(x, 0, 8, 9, (IRON[0], IRON[1], IRON[3]))
    p.box(37, 8, 14, 8, (IRON[0], IRON[2], IRON[3]))
    outline = [(36, 16), (52, 16), (60, 22), (64, 34), (66, 56), (71, 74), (80, 88), (80, 93), (8, 93), (8, 88), (17, 74), (22, 56), (24, 34), (28, 22)]
    body = p.shape(outline, (GOLD[0], GOLD[1], GOLD[2]))
    p.shape([(52, 16), (60, 22), (64, 34), (66, 56), (71, 74), (80, 88), (80, 93), (58, 93), (54, 60)], GOLD[0], within=body)
    p.shape([(30, 24), (34, 20), (34, 50), (30, 74), (22, 86), (26, 64), (28, 40)], GOLD[2], within=body)
    for y in (26, 29, 70, 74, 88):
        p.line([(0, y), (87, y)], GOLD[0], within=body)
        p.line([(0, y + 1), (40, y + 1)], GOLD[2], within=body)
    for step in range(12):
        angle = step * numpy.pi / 6
        p.line([(44 + 7 * numpy.sin(angle), 50 - 7 * numpy.cos(angle)), (44 + 11 * numpy.sin(angle), 50 - 11 * numpy.cos(angle))], GOLD[0], within=body)
    p.disc(44.5, 50.5, 5, GOLD[0], within=body)
    p.line([(60, 92), (57, 82), (61, 74), (56, 64), (58, 56)], INK)
    p.disc(44, 97, 6, (IRON[0], IRON[1], IRON[3]))
    return p.outline()


def door(opened=False):
    p = Picture(56, 96)
    frame = inside(pointed(0, 96, 56, 95), p.width, p.height)
    leaf = inside(pointed(7, 96, 42, 84), p.width, p.height)
    p.shade(frame, (S[1], S[3], S[5]))
    p.fill(leaf, INK)
    if opened:
        p.shape([(7, 40), (13, 30), (13, 92), (7, 96)], (BOARD[0], BOARD[2], BOARD[3]), within=leaf)
        p.line([(10, 40), (10, 92)], IRON[1], within=leaf)
        return p
    p.shade(leaf, (BOARD[0], BOARD[2], BOARD[3]))
    for x in (14, 21, 28, 35, 42):
        p.line([(x, 0), (x, 95)], BOARD[0] if x == 28 else BOARD[1], within=leaf)
    for y in (36, 78):
        p.box(7, y, 42, 3, (IRON[0], IRON[2], IRON[3]))
        for x in (11, 18, 24, 32, 38, 45):
            p.dot(x, y + 1, IRON[4])
    p.disc(33, 60, 3, (GOLD[0], GOLD[1], GOLD[3]))
    p.disc(33, 60, 1.2, BOARD[0])
    return p


def gate():
    p = Picture(32, 96)
    for x in (3, 11, 19, 27):
        p.shape([(x - 1, 0), (x + 2, 0), (x + 2, 88), (x + 0.5, 95), (x - 1, 88)], (IRON[0], IRON[2], IRON[3]))
    for y in range(6, 88, 16):
        p.box(0, y, 32, 3, (IRON[0], IRON[1], IRON[3]))
    return p


def lever(piece):
    if piece == "base":
        p = Picture(24, 16)
        p.shape([(2, 15), (5, 5), (18, 5), (21, 15)], (S[1], S[3], S[5]))
        p.box(0, 13, 24, 3, (S[0], S[2], S[4]))
        p.disc(12, 7, 4, (IRON[0], IRON[2], IRON[3]))
        return p.outline()
    p = Picture(9, 32)
    p.box(3, 6, 3, 25, (IRON[1], IRON[2], IRON[4]))
    p.disc(4.5, 4.5, 3.3, (RED[0], RED[2], RED[3]))
    return p.outline()


def chest(piece):
    """Iron-bound wood. The lid turns about its back edge."""
    p = Picture(40, 20 if piece == "box" else 13)
    if piece == "box":
        p.box(1, 1, 38, 18, (BOARD[0], BOARD[2], BOARD[3]))
        p.line([(2, 10), (37, 10)], BOARD[1])
        bands, top = range(1, 19), 1
    else:
        p.shape([(1, 12), (1, 7), (5, 2), (35, 2), (39, 7), (39, 12)], (BOARD[1], BOARD[3], BOARD[4]))
        p.line([(3, 8), (36, 8)], BOARD[1])
        bands, top = range(2, 12), 2
    for x in (6, 31):
        p.box(x, top, 3, len(bands), (IRON[0], IRON[2], IRON[3]))
        p.dot(x + 1, top + len(bands) // 2, IRON[4])
    p.disc(20, 4 if piece == "box" else 10.5, 3, (GOLD[0], GOLD[1], GOLD[3]))
    return p.outline()


def candle(p, x, foot, height):
    """Wax with drips; flames are pictures of their own."""
    p.box(x, foot - height, 4, height, (BONE[1], BONE[2], BONE[3]))
    p.dot(x + 4, foot - height + 2, BONE[2])
    p.dot(x - 1, foot - height + 3, BONE[3])
    p.dot(x - 1, foot - height + 4, BONE[2])
    p.dot(x + 2, foot - height - 1, INK)


def candles():
    p = Picture(32, 24)
    for x, height in ((3, 9), (9, 17), (16, 12), (22, 20), (27, 7)):
        candle(p, x, 23, height)
    p.box(0, 21, 32, 3, (BONE[0], BONE[1], BONE[2]))
    return p


def altar():
    """One kneels before it, to rest and be remembered: a broken sun over a kneeler, candles on both sides."""
    p = Picture(64, 72)
    p.box(4, 64, 56, 8, (S[1], S[3], S[5]))
    p.box(10, 56, 44, 8, (S[1], S[3], S[5]))
    p.shape([(18, 56), (20, 34), (44, 34), (46, 56)], (S[1], S[2], S[4]))
    p.box(15, 30, 34, 5, (S[1], S[4], S[6]))
    cloth = p.shape([(22, 35), (42, 35), (42, 50), (38, 47), (35, 53), (32, 48), (28, 54), (25, 48), (22, 50)], (RED[0], RED[1], RED[2]))
    p.line([(22, 37), (42, 37)], GOLD[2], within=cloth)
    for step in range(12):                                          # rays, three of them broken off
        angle, far = step * numpy.pi / 6, 7 if step in (2, 3, 7) else 14
        p.line([(32 + 6 * numpy.sin(angle), 15 - 6 * numpy.cos(angle)), (32 + far * numpy.sin(angle), 15 - far * numpy.cos(angle))], GOLD[1])
    p.disc(32, 15.5, 7.5, (GOLD[0], GOLD[1], GOLD[3]))
    p.disc(32, 15.5, 4, (GOLD[2], GOLD[0], GOLD[0]))
    p.box(31, 22, 3, 8, (GOLD[0], GOLD[1], GOLD[2]))
    for x, foot, height in ((17, 30, 7), (43, 30, 9), (6, 64, 12), (11, 64, 8), (50, 64, 10), (55, 64, 15)):
        candle(p, x, foot, height)
    return p


def flame(shape):
    p = Picture(9, 13)
    tips = ((4, 1), (5.4, 1.6), (3, 2.4))
    x, y = tips[shape]
    p.shape([(x, y), (7, 7), (6.6, 11), (2.4, 11), (2, 7)], FLAME[1])
    p.shape([((x + 4.5) / 2, y + 3), (6, 8), (5.6, 11), (3.4, 11), (3, 8)], FLAME[2])
    p.shape([(4.5, 7), (5.5, 9), (5, 11), (4, 11), (3.5, 9)], FLAME[3])
    return p


def lantern():
    p = Picture(19, 32)
    p.line([(9, 0), (9, 6)], IRON[3])
    p.shape([(9, 5), (10, 5), (16, 12), (3, 12)], (IRON[0], IRON[2], IRON[4]))
    p.box(4, 12, 11, 13, FLAME[0])
    p.box(5, 14, 9, 11, FLAME[1])
    p.box(7, 16, 5, 8, FLAME[2])
    p.box(8, 19, 3, 5, FLAME[3])
    for x in (4, 9, 14):
        p.line([(x, 12), (x, 25)], IRON[1])
    p.box(3, 25, 13, 3, (IRON[0], IRON[2], IRON[3]))
    p.shape([(8, 28), (11, 28), (9.5, 31)], (GOLD[0], GOLD[1], GOLD[2]))
    return p.outline()


def statue():
    """A hooded mourner without a face, hands on a sword."""
    p = Picture(48, 104)
    p.box(4, 92, 40, 12, (S[1], S[3], S[5]))
    p.box(8, 84, 32, 8, (S[1], S[3], S[5]))
    robe = p.shape([(15, 26), (24, 20), (33, 26), (36, 44), (36, 66), (39, 84), (9, 84), (12, 66), (12, 44)], (S[1], S[3], S[5]))
    p.shape([(27, 24), (36, 40), (39, 84), (28, 84)], S[2], within=robe)
    for row in (((18, 44), (17, 64), (14, 82)), ((23, 60), (22, 83)), ((30, 50), (32, 66), (35, 83))):
        p.line(row, S[1], within=robe)
    p.line([(15, 46), (14, 66)], S[5], within=robe)
    hood = p.shape([(18, 9), (23, 7), (29, 9), (33, 14), (34, 21), (31, 28), (17, 28), (14, 20), (15, 13)], (S[1], S[3], S[5]))
    p.shape([(23, 13), (29, 14), (31, 20), (28, 26), (22, 26), (20, 19)], S[0], within=hood)
    p.shape([(13, 40), (23, 46), (25, 46), (35, 40), (35, 47), (27, 52), (21, 52), (13, 47)], (S[1], S[3], S[5]))
    p.box(22, 50, 4, 34, (S[1], S[4], S[6]))
    p.box(17, 50, 14, 3, (S[1], S[4], S[6]))
    p.line([(30, 86), (33, 91), (31, 98)], S[1])
    return p.outline(S[0])


def banner(torn=False):
    """Hangs from its upper edge: the broken sun on red."""
    p = Picture(34, 96)
    foot = [(32, 70), (28, 82), (25, 74), (21, 92), (17, 78), (13, 86), (10, 60), (6, 66), (2, 48)] if torn else \
        [(32, 78), (17, 94), (2, 78)]
    cloth = p.shape([(2, 3), (32, 3)] + foot, (RED[0], RED[1], RED[2]))
    for x, far in ((9, 88), (24, 80)):
        p.line([(x, 4), (x - 1, far)], RED[0], within=cloth)
        p.line([(x + 2, 4), (x + 1, far)], RED[2], within=cloth)
    for step in range(12):
        angle, far = step * numpy.pi / 6, 6 if step in (2, 3, 7) else 11
        p.line([(17 + 5 * numpy.sin(angle), 28 - 5 * numpy.cos(angle)), (17 + far * numpy.sin(angle), 28 - far * numpy.cos(angle))],
               GOLD[1], within=cloth)
    p.disc(17.5, 28.5, 5, GOLD[1], within=cloth)
    p.disc(17.5, 28.5, 3, RED[0], within=cloth)
    p.line([(4, 6), (30, 6)], GOLD[1], within=cloth)
    p.box(0, 0, 34, 3, (WOOD[0], WOOD[3], WOOD[4]))
    return p


def chain():
    p = Picture(8, 32)
    for y in range(0, 32, 8):
        p.plot(1, y, (".abb.", "a...c", "a...c", ".bcc.", "..a..", "..b..", "..b..", "..c.."), {"a": IRON[3], "b": IRON[2], "c": IRON[1]})
    return p


def rubble():
    p = Picture(48, 14)
    for points in ([(1, 13), (3, 6), (10, 4), (14, 13)], [(12, 13), (15, 8), (22, 9), (24, 13)], [(22, 13), (25, 2), (34, 1), (38, 13)],
                   [(36, 13), (40, 8), (46, 10), (47, 13)]):
        p.shape(points, (S[1], S[3], S[5]))
    p.line([(28, 3), (30, 8)], S[1])
    return p


def bones():
    p = Picture(28, 12)
    p.disc(8, 6, 5, (BONE[0], BONE[2], BONE[3]))
    p.box(5, 9, 6, 2, (BONE[0], BONE[1], BONE[2]))
    p.dot(6, 6, INK)
    p.dot(9, 6, INK)
    p.dot(10, 6, INK)
    p.line([(13, 10), (26, 7)], BONE[2])
    p.line([(13, 9), (26, 6)], BONE[3])
    p.line([(15, 5), (22, 11)], BONE[1])
    return p


def grave():
    p = Picture(28, 40)
    p.shape([(11, 1), (17, 1), (17, 10), (26, 10), (26, 16), (17, 16), (18, 39), (10, 39), (11, 16), (2, 16), (2, 10), (11, 10)],
            (S[1], S[3], S[5]))
    p.line([(13, 18), (15, 24), (13, 31)], S[1])
    p.shape([(4, 39), (8, 35), (21, 36), (25, 39)], (S[0], S[2], S[3]))
    return p


def tree():
    """Dead, and bent away from the sun."""
    p = Picture(96, 112)
    wood = (WOOD[0], WOOD[1], WOOD[3])
    p.shape([(38, 111), (42, 80), (38, 56), (44, 40), (49, 54), (50, 78), (56, 111)], wood)
    for row in ([(40, 56), (28, 40), (12, 34), (3, 24), (14, 30), (31, 34), (45, 48)],
                [(44, 46), (50, 26), (64, 14), (72, 2), (68, 16), (56, 30), (50, 52)],
                [(48, 58), (64, 44), (80, 42), (93, 34), (82, 47), (66, 52), (50, 68)],
                [(26, 38), (24, 24), (17, 12), (28, 22), (31, 36)], [(62, 18), (76, 18), (86, 12), (77, 23), (61, 25)]):
        p.shape(row, wood)
    return p


def post():
    """Holds a board up from the ground. It is dark, since nobody climbs it."""
    p = Picture(8, 32)
    p.box(1, 0, 6, 32, WOOD[1])
    p.line([(1, 0), (1, 31)], WOOD[3])
    p.line([(6, 0), (6, 31)], WOOD[0])
    p.box(0, 14, 8, 3, (IRON[0], IRON[1], IRON[2]))
    return p


def pickup():
    """Something to take: a bundle with a golden seal."""
    p = Picture(20, 18)
    p.shape([(2, 17), (3, 9), (8, 6), (6, 2), (14, 2), (12, 6), (17, 9), (18, 17)], (BONE[1], BONE[2], BONE[3]))
    p.line([(7, 6), (13, 6)], RED[2])
    p.disc(10, 11, 3.5, (GOLD[1], GOLD[2], GOLD[3]))
    return p.outline()


def mourner():
    """The landmark of the courtyard: a veiled woman, seven units tall, who holds out an empty bell."""
    p = Picture(144, 232)
    stone = (S[2], S[4], S[6])
    p.box(14, 214, 116, 18, stone)
    p.box(26, 200, 92, 14, stone)
    robe = p.shape([(52, 46), (84, 42), (98, 66), (100, 120), (112, 200), (32, 200), (42, 130), (40, 70)], stone)
    p.shape([(80, 44), (100, 66), (114, 200), (84, 200), (86, 110)], S[3], within=robe)
    for fold in (((54, 96), (52, 150), (42, 198)), ((64, 110), (63, 160), (58, 198)), ((76, 104), (76, 150), (74, 198)), ((92, 110), (94, 160), (100, 198))):
        p.line(fold, S[2], within=robe)
        p.line([(x + 2, y) for x, y in fold], S[5], within=robe)
    veil = p.shape([(50, 14), (62, 4), (78, 8), (88, 26), (96, 72), (80, 58), (66, 56), (44, 62), (42, 34)], stone)
    p.shape([(48, 24), (60, 16), (68, 26), (66, 46), (54, 52), (47, 42)], S[1], within=veil)
    p.shape([(50, 30), (59, 24), (63, 32), (60, 45), (53, 46)], (S[3], S[5], S[6]))
    p.line([(52, 34), (56, 35)], S[1])
    p.line([(54, 36), (54, 48)], RED[1])
    p.line([(74, 14), (82, 56)], S[2], within=veil)
    p.shape([(48, 66), (64, 72), (46, 104), (16, 96), (14, 86), (36, 86)], stone)
    p.shape([(46, 104), (58, 86), (54, 140), (38, 122), (30, 100)], (S[2], S[3], S[5]))
    p.line([(16, 96), (16, 108)], IRON[2])
    p.shape([(11, 108), (21, 108), (25, 126), (30, 134), (2, 134), (7, 126)], ("1c3a34", "3c6a58", "78a884"))
    p.line([(70, 130), (80, 146), (76, 160), (84, 176)], S[1], within=robe)
    return p.outline(S[1])


def pieces():
    return {"weeds": weeds(), "brazier": brazier(), "bell": bell(), "window": window(), "window-dark": window(lit=False), "window-rose": rose(),
            "railing": railing(), "spikes": blades.row(), "door": door(), "door-open": door(opened=True), "gate": gate(),
            "lever-base": lever("base"), "lever-handle": lever("handle"), "chest-box": chest("box"), "chest-lid": chest("lid"),
            "altar": altar(), "candles": candles(), "lantern": lantern(), "statue": statue(), "banner": banner(),
            "banner-torn": banner(torn=True), "chain": chain(), "rubble": rubble(), "bones": bones(), "grave": grave(), "tree": tree(),
            "post": post(), "pickup": pickup(), **{"pillar-" + piece: pillar(piece) for piece in ("base", "shaft", "capital")},
            **{f"flame/{shape + 1}": flame(shape) for shape in range(3)}, **{f"fire/{shape + 1}": fire(shape) for shape in range(3)}}
