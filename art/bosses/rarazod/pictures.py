"""Rarazod, who leads the choir of the dead: a veiled skull under a crown of candles, a gown without feet, and a scythe."""
import math

import limbs
from bulk import mass, scaled
from paint import BONE, FLAME, GOLD, INK, IRON, RED, WOOD, Picture, zoomed

ROBE = ["7a7098", "bcb2cc", "e0d8e4", "f8f4f0"]
CRYPT = ["1f1b2e", "352e4a", "4a4164", "5f557c", "7d7298"]
EDGE = [(58, 5), (61, 13), (59, 23), (52, 32), (41, 37), (50, 28), (54, 19), (53, 10)]  # of the scythe's blade


def head():
    p = Picture(26, 28)
    for x, top in ((5, 9), (9, 5), (13, 3), (17, 5), (21, 9)):
        p.box(x - 0.75, top + 1, 1.5, 14 - top, BONE[3])
        p.shape([(x, top - 3), (x + 1.3, top), (x, top + 1), (x - 1.3, top)], FLAME[2])
    mass(p, scaled(p, [(7, 13), (19, 13), (20, 24), (13, 27), (5, 26)]), ROBE, 5)
    p.shape([(11, 15), (19, 15), (20.5, 18), (20, 22), (13, 22), (11, 19)], tuple(BONE[1:]))
    p.box(14, 22, 5, 3, INK)  # she sings
    p.shape([(12.5, 22), (14, 24.5), (19.5, 25), (18.5, 27), (13, 26)], tuple(BONE[1:]))
    for x, wide in ((13, 3), (18, 2)):
        p.box(x, 17, wide, 2.5, INK)
        p.box(x + 1, 18, 1, 1, FLAME[1])
    p.box(4, 12, 18, 2.5, tuple(GOLD[1:]))
    return p.outline()


def cloth(width, height, points, folds, tones):
    """Heavy cloth; a fold is a shadow with a lit ridge behind it."""
    p = Picture(width, height)
    mask = mass(p, scaled(p, points), tones, 5)
    for (top, foot) in folds:
        p.shape([top, foot, (foot[0] + 2.2, foot[1])], tones[0], within=mask)
        p.line([(top[0] - 0.5, top[1]), (foot[0] - 0.5, foot[1])], tones[2], within=mask)
    return p, mask


def veil():
    points = [(13, 1), (18, 1), (17, 18), (13, 33), (10, 25), (6, 31), (5, 23), (1, 26), (6, 10)]
    return cloth(20, 34, points, ([(14, 3), (8, 27)], [(16, 4), (13, 30)], [(11, 5), (4, 24)]), ["540e18", "92202a", "b82428", "e85a48"])[0].outline()


def trunk():
    p, mask = cloth(18, 19, [(2, 3), (7, 1), (12, 1), (16, 4), (15, 10), (12, 18), (6, 18), (4, 10)], ([(5, 3), (5.5, 15)],), ROBE)
    p.shape([(8, 2), (14, 4), (13, 12), (10, 14), (8, 10)], INK)
    for y in (4.5, 7, 9.5):
        p.box(8.5, y, 5, 1.2, BONE[2])
        p.box(8.5, y, 5, 0.5, BONE[3])
    p.line([(7.5, 2), (7.5, 10), (10, 14.5), (13.5, 12), (14.5, 4)], GOLD[2], within=mask)
    p.box(5, 15, 8, 3, tuple(GOLD[1:]))
    return p.outline()


def gown():
    points = [(14, 1), (21, 1), (26, 12), (28, 26), (24, 23), (21, 33), (17, 26), (12, 34), (9, 26), (1, 31), (7, 14)]
    p, mask = cloth(34, 35, points, ([(15, 4), (4, 28)], [(16.5, 4), (11, 33)], [(21, 4), (25.5, 23)], [(20.5, 8), (20.5, 31)]), ROBE)
    p.shape([(17, 1), (19.5, 1), (19, 21), (17, 24), (15, 21)], tuple(RED[:3]), within=mask)
    for y in (7, 12, 17):
        p.box(16.7, y, 1.5, 1.5, GOLD[2])
    for low in (0, 1.5):
        p.line([(4, 21.5 + low), (10, 23 + low), (17, 23.5 + low), (28, 19 + low)], GOLD[2], within=mask)
    return p.outline()


def scythe():
    """Points right."""
    p = Picture(66, 42)
    p.box(1, 6, 57, 2, tuple(WOOD[2:]))
    steel = p.shape(EDGE, tuple(IRON[2:]))
    p.line(EDGE[4:], IRON[4], within=steel)
    p.disc(56, 7, 3, tuple(GOLD[1:]))
    p.box(1, 5, 3, 4, tuple(GOLD[1:]))
    return p.outline()


def burning_scythe():
    p = Picture(66, 42)
    p.shape([(55, 2), (63, 1), (62, 8), (66, 11), (63, 16), (66, 23), (60, 27), (60, 34), (53, 35), (50, 41), (38, 39), (48, 27), (51, 12)], FLAME[1])
    p.shape(EDGE, (FLAME[2], FLAME[3], FLAME[3]))
    return p


def flame(width, height, phase):
    p = Picture(width, height)
    for tone, share in zip(FLAME, (1, 0.8, 0.55, 0.3)):
        def side(way):
            steps = [step / 16 for step in range(17)]
            return [(width / 2 + math.sin(up * 7 + phase) * up * width * 0.12
                     + way * share * width * 0.42 * (1 - up ** 2.5) * (0.85 + 0.15 * math.sin(up * 19 - phase + way)),
                     height * (1 - up * (0.55 + 0.45 * share))) for up in steps]
        p.shape(side(-1) + side(1)[::-1], tone)
    return p


def skull(p, x, y, tones):
    p.disc(x, y, 5, tones)
    p.box(x - 3, y + 3, 6, 5, tones)
    for aside in (-3, 1):
        p.box(x + aside, y - 1, 2, 2, CRYPT[0])
    p.box(x - 1, y + 4, 2, 3, CRYPT[0])


def bowl(broken=False):
    p = Picture(72, 34)
    rim = [(14, 14), (22, 6), (30, 18), (41, 9), (49, 17), (60, 10)] if broken else [(1, 4), (71, 4)]
    iron = p.shape([*rim, (62, 20), (46, 28), (46, 33), (26, 33), (26, 28), (10, 20)], tuple(IRON[1:4]))
    p.shape([(0, 4), (72, 4), (72, 8), (0, 8)], tuple(IRON[2:]), within=iron)
    for x in () if broken else (20, 36, 52):
        skull(p, x, 15, tuple(BONE[:3]))
    return p.outline()


def choir():
    """The landmark of her crypt: organ pipes above the tiers of her singers, and the column that carries the brazier."""
    p = Picture(448, 272)
    for pipe in range(-13, 14):
        x, top = 217 + 16 * pipe, 6 + 5 * abs(pipe) + 26 * (abs(pipe) % 3 == 1)
        p.box(x, top, 14, 272 - top, tuple(CRYPT[1:4]))
        p.shape([(x + 3, top + 46), (x + 7, top + 36), (x + 11, top + 46)], CRYPT[0])
    for tier, y in enumerate(range(150, 272, 24)):
        left = 110 - 26 * tier
        p.box(left, y, 448 - 2 * left, 24, "3f3859")
        p.box(left - 4, y + 18, 456 - 2 * left, 6, tuple(CRYPT[1:4]))
        for x in range(left + 10, 444 - left, 16):
            skull(p, x, y + 10, tuple(CRYPT[2:]))
    p.box(214, 160, 20, 112, tuple(CRYPT[2:]))
    for y, wide in ((158, 32), (250, 36), (260, 56)):
        p.box(224 - wide / 2, y, wide, 12, tuple(CRYPT[2:]))
    return p


def orb():
    p = Picture(20, 20)
    for radius, tone in ((9, GOLD[2]), (7, FLAME[2]), (4.5, FLAME[3])):
        p.disc(10, 10, radius, tone)
    return p


def draw():
    with zoomed(2):
        pictures = {"head": head(), "veil": veil(), "trunk": trunk(), "gown": gown(), "blade": scythe(), "blade-burning": burning_scythe(),
                    "nothing": Picture(1, 1), **limbs.arms(ROBE, BONE, width=4, length=11)}
    limbs.save("bosses/rarazod", {**pictures, "bowl": bowl(), "bowl-broken": bowl(True), "orb": orb()})
    for frame in range(4):
        flame(44, 136, frame * math.pi / 2).save(f"bosses/rarazod/blast/{frame + 1}", pivot=[0.5, 0])
        flame(56, 60, frame * math.pi / 2).save(f"bosses/rarazod/fire/{frame + 1}", pivot=[0.5, 0])
    choir().save("bosses/rarazod/choir", pivot=[0.5, 0])
