"""A plaque of 40 by 40 pixels for each achievement: an emblem on a coloured ground, in a gilded frame."""
from inventory.items import pictures as items
from inventory.items.pictures import BLUE, GREEN, VIOLET, lit
from paint import ASH, BONE, CLOTH, FLAME, GOLD, IRON, LEATHER, RED, STONE, Picture


def swords(count):
    p = Picture(32, 32)
    p.shape([(27, 3), (29, 3), (29, 5), (12, 23), (9, 20)], tuple(IRON[2:]))
    p.shape([(6, 18), (8, 16), (16, 24), (14, 26)], lit(GOLD))
    p.shape([(9, 21), (11, 23), (5, 29), (3, 27)], lit(LEATHER))
    p.outline()
    if count == 2:
        p.paste(p.cut(0, 0, 32, 32), 0, 0, flip=True)
    return p


def chain():
    p = Picture(32, 32)
    for x, y in ((8, 8), (14, 14), (24, 24)):
        link = Picture(32, 32)
        link.disc(x, y, 6, tuple(IRON[2:]))
        link.erase(items.hole(link, x, y, 3))
        p.paste(link.outline(), 0, 0)
    return p


def hourglass():
    p = Picture(32, 32)
    p.shape([(8, 5), (24, 5), (17, 16), (24, 27), (8, 27), (15, 16)], lit(BLUE))
    p.shape([(16, 20), (22, 27), (10, 27)], GOLD[3])
    for y in (2, 27):
        p.box(6, y, 20, 3, lit(GOLD))
    return p.outline()


def flame():
    p = Picture(32, 32)
    p.shape([(16, 2), (21, 12), (25, 9), (26, 22), (20, 29), (11, 29), (6, 22), (9, 10), (12, 14)], tuple(FLAME[:3]))
    p.shape([(16, 14), (21, 24), (16, 29), (11, 24)], FLAME[3])
    return p.outline()


def stone():
    p = Picture(32, 32)
    p.shape([(12, 3), (20, 2), (24, 29), (8, 29)], tuple(STONE[4:]))
    p.line([(16, 8), (13, 14), (19, 17), (16, 24)], BLUE[3])
    return p.outline()


def alone(paint):
    p = Picture(32, 32)
    paint(p)
    return p.outline()


def plaque(emblem, ground):
    p = Picture(40, 40)
    p.box(1, 1, 38, 38, lit(GOLD))
    p.box(3, 3, 34, 34, (ground[1], ground[0], CLOTH[0]))
    p.disc(20, 20, 15, ground[1])
    p.paste(emblem, 4, 4)
    return p.outline()


def draw():
    plaques = {
        1: (items.skull(), RED), 2: (chain(), GREEN), 3: (chain(), RED), 4: (items.root(), ASH), 5: (swords(2), GREEN),
        6: (items.lantern(), GREEN), 7: (items.eye(), VIOLET), 8: (flame(), ASH), 9: (flame(), RED),
        10: (items.skull(ASH[1:]), GOLD), 11: (items.bell(), BLUE), 12: (items.bell(GREEN), VIOLET),
        13: (alone(items.bird), BLUE), 14: (items.boot(), ASH), 15: (swords(2), RED),
        16: (items.prayer(GOLD, [[(15, 7), (15, 22)], [(11, 12), (19, 12)]]), VIOLET), 17: (items.veil(), GOLD),
        18: (items.bead(), RED), 19: (items.BONES[3](), CLOTH), 20: (items.heart(RED), CLOTH), 21: (items.boot(), GREEN),
        22: (items.hand(2.6), VIOLET), 23: (items.heart(BLUE), ASH), 24: (items.key(), RED), 25: (flame(), VIOLET),
        26: (items.skull(GREEN), CLOTH), 27: (swords(1), RED), 28: (swords(1), BLUE), 29: (alone(items.buckle), BLUE),
        30: (items.bell(IRON[1:]), GREEN), 31: (items.chalice(2), CLOTH), 32: (hourglass(), VIOLET),
        33: (items.tears(), GOLD), 34: (swords(1), GOLD), 35: (items.vial(RED), BLUE), 36: (items.coins(), GREEN),
        37: (items.hand(0.6), BLUE), 38: (items.key(), GREEN), 39: (items.skull(BONE), BLUE), 40: (stone(), CLOTH),
        41: (items.skull(RED), ASH), 42: (items.coins(), VIOLET), 43: (items.chalice(0), RED), 44: (hourglass(), RED),
        46: (alone(items.seal(RED, 3)), BLUE)}
    for number, (emblem, ground) in plaques.items():
        plaque(emblem, ground).save(f"progression/achievements/AC{number:02}")
