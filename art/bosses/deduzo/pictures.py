"""Deduzo, who digs for the unburied: a skull in a shroud, a coffin roped to his back, and a spade ground to a blade."""
import limbs
from paint import BONE, GOLD, INK, IRON, LEATHER, LINEN, RED, WOOD, Picture, zoomed

SHROUD = ["4a3a34", "85705a", "bfa67c", "ead9ac"]
WISP = ["1d6b58", "3fbf8a", "a6f5c0", "f0fff0"]
RUST = ["4a2418", "8a4424"]
TOMB = ["16222a", "22343c", "34505a", "4f7478", "7da098"]


def head(burning=False):
    p = Picture(26, 26)
    hood = p.shape([(1, 8), (7, 5), (13, 2), (20, 4), (24, 10), (22, 13), (21, 22), (14, 25), (6, 23), (5, 13)], tuple(SHROUD[1:]))
    for fold in ([(12, 4), (8, 11), (9, 22)], [(6, 7), (6, 12)], [(16, 4), (12, 9)]):
        p.line(fold, SHROUD[0], within=hood)
    p.shape([(13, 8), (21, 7), (23, 11), (21, 22), (13, 23), (11, 14)], INK)
    p.shape([(14, 9), (20, 8), (23, 11), (23, 15), (22, 18), (15, 18), (13, 14)], tuple(BONE[1:]))
    p.shape([(15, 19.5), (22, 20), (21, 23), (16, 23)], tuple(BONE[:3]))                                        # the jaw hangs
    for x in (16.5, 18, 19.5, 21):
        p.line([(x, 16.5), (x, 18)], BONE[0])
    for x, wide in ((15.5, 3), (20.5, 2)):
        p.box(x, 11, wide, 3, INK)
        p.box(x + 0.5, 11.5, wide - 1 if burning else 1, 2 if burning else 1, WISP[2])
    p.line([(19.5, 14.5), (19.5, 15.5)], INK)
    return p.outline()


def trunk():
    p = Picture(32, 30)
    body = p.shape([(3, 8), (10, 1), (22, 1), (29, 7), (28, 16), (23, 22), (23, 28), (8, 28), (7, 20)], tuple(SHROUD[:3]))
    p.shape([(17, 8), (27, 8), (26, 17), (21, 21), (17, 17)], INK)
    for y in (9.5, 12.5, 15.5):
        p.shape([(17, y), (26.5, y - 0.5), (26, y + 1.5), (18, y + 2)], tuple(BONE[1:]))                        # ribs
    for x in (8, 11, 14):
        p.line([(x + 1, 5), (x, 14), (x + 2, 23)], SHROUD[0], within=body)
    p.shape([(22, 1), (25, 3), (7, 23), (5, 19)], tuple(RED[:3]), within=body)                                  # the coffin's strap
    p.box(7, 23, 17, 3, tuple(LEATHER[1:]))
    p.box(18, 22.5, 3.5, 4, tuple(GOLD[:3]))
    return p.outline()


def rags():
    p = Picture(28, 24)
    cloth = p.shape([(6, 1), (22, 1), (26, 12), (25, 21), (21, 15), (18, 23), (14, 16), (10, 22), (7, 15), (2, 20), (2, 10)], tuple(SHROUD[:3]))
    for x in (7, 12, 17, 21):
        p.line([(x + 1, 3), (x, 16)], SHROUD[0], within=cloth)
    p.disc(20, 6, 2.5, tuple(GOLD[:3]))                                                                        # the ring of his keys
    p.disc(20, 6, 1.2, SHROUD[0])
    p.line([(19, 8), (19, 13), (20.5, 13)], GOLD[2])
    p.line([(21.5, 8), (22.5, 12), (24, 12)], GOLD[2])
    return p.outline()


def coffin(burning=False):
    p = Picture(24, 58)
    box = p.shape([(7, 1), (17, 1), (23, 15), (18, 57), (6, 57), (1, 15)], tuple(WOOD[2:]))
    for x in (8, 12, 16):
        p.line([(x, 2), (x, 56)], WOOD[1], within=box)
    if burning:
        p.shape([(8, 3), (16, 3), (20, 15), (16, 54), (8, 54), (4, 15)], (WISP[0], WISP[1], WISP[0]))
        p.shape([(11, 6), (14, 12), (17, 16), (13, 46), (10, 36), (7, 16)], WISP[2])
        p.shape([(12, 11), (14, 18), (12, 32), (10, 18)], WISP[3])
        return p.outline()
    p.box(10.5, 5, 3, 20, tuple(GOLD[:3]))
    p.box(6, 10, 12, 3, tuple(GOLD[:3]))
    for y in (29, 46):
        p.shape([(0, y), (24, y), (24, y + 2), (0, y + 2)], tuple(IRON[1:4]), within=box)
    return p.outline()


def blade(broken=False):
    """Points right."""
    p = Picture(64, 18)
    p.box(3, 7.5, 30, 3, tuple(WOOD[2:]))
    p.box(1, 4.5, 3, 9, tuple(WOOD[2:]))
    edge = [(38, 3), (36, 7), (41, 9), (37, 11), (39, 15)] if broken else [(50, 2), (63, 9), (50, 16)]
    steel = p.shape([(28, 7), (32, 6), (32, 2), *edge, (32, 16), (32, 12), (28, 11)], tuple(IRON[2:]))
    p.shape([(33, 9), (63, 9), (50, 15.5), (33, 15.5)], IRON[2], within=steel)
    p.line([(30, 9), (58, 9)], IRON[4], within=steel)
    for x, y, radius in ((35, 13, 2.2), (39, 14, 1.4), (34.5, 4.5, 1.4), (46, 12, 1)):
        p.disc(x, y, radius, RUST[1], within=steel)
    return p.outline()


def portal():
    """The landmark of his crypt: the door of the dead, walled up with coffins."""
    p = Picture(224, 236)
    stone = tuple(TOMB[2:])
    p.shape([(2, 66), (112, 2), (222, 66)], stone)
    p.shape([(32, 58), (112, 13), (192, 58)], TOMB[1])
    p.disc(112, 36, 14, stone)
    p.box(104, 44, 16, 12, stone)
    for x in (106, 118):
        p.disc(x, 37, 4, TOMB[0])
        p.disc(x, 37, 1.5, WISP[1])
    for x in (108, 112, 116):
        p.line([(x, 50), (x, 55)], TOMB[0])
    p.box(24, 76, 176, 160, TOMB[0])
    for row, y in enumerate(range(82, 230, 22)):
        for x in range(40 + row % 2 * 12, 170, 25):
            p.shape([(x + 5, y), (x + 17, y), (x + 22, y + 6), (x + 18, y + 20), (x + 4, y + 20), (x, y + 6)], (TOMB[1], TOMB[2], TOMB[3]))
            p.line([(x + 11, y + 4), (x + 11, y + 15)], TOMB[3])
            p.line([(x + 8, y + 8), (x + 14, y + 8)], TOMB[3])
    p.box(0, 64, 224, 13, stone)
    for x in range(6, 220, 10):
        p.box(x, 68, 5, 5, TOMB[2])
    for x in (10, 188):
        p.box(x, 77, 26, 159, (TOMB[1], TOMB[2], TOMB[3]))
        for groove in (6, 13, 20):
            p.line([(x + groove, 86), (x + groove, 222)], TOMB[1])
        p.box(x - 4, 77, 34, 8, stone)
        p.box(x - 5, 224, 36, 12, stone)
    return p


def draw():
    with zoomed(2):
        pictures = {"head": head(), "trunk": trunk(), "rags": rags(), "coffin": coffin(), "blade": blade(),
                    "head-burning": head(True), "coffin-burning": coffin(True), "blade-broken": blade(True)}
        for side in limbs.SIDES:
            front = side == "front"
            sleeve, bone, wrap, boot = (limbs.tones(material, front) for material in (SHROUD, BONE, LINEN, LEATHER))
            pictures.update({"upper-arm-" + side: limbs.limb(8, 11, sleeve), "forearm-" + side: limbs.forearm(6, bone, bone, limbs.tones(IRON, front)),
                             "thigh-" + side: limbs.limb(8, 14, wrap), "shin-" + side: limbs.limb(7, 14, boot, wrap),
                             "foot-" + side: limbs.foot(13, boot)})
    limbs.save("bosses/deduzo", pictures)
    portal().save("world/undercroft/portal", pivot=[0.5, 0])
