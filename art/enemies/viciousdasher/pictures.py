"""A fencer of the old guard: a velvet coat, a bandaged face under a flat hat, and a blade as long as he is."""
import limbs
from paint import GOLD, INK, IRON, LEATHER, LINEN, RED, Picture

VELVET = ["1c0a12", "33101c", "571826", "7d2a30"]
HOSE = ["131018", "211a26", "352a36", "4d3e48"]


def head():
    p = Picture(26, 22)
    face = p.shape([(8, 8), (18, 8), (20, 13), (17, 19), (10, 19), (7, 13)], (LINEN[1], LINEN[2], LINEN[3]))
    p.line([(8, 11), (19, 13)], LINEN[1], within=face)
    p.line([(9, 16), (18, 15)], LINEN[1], within=face)
    p.line([(15, 12), (18, 12)], INK)
    p.dot(17, 12, RED[3])
    p.shape([(2, 7), (6, 8), (7, 3), (17, 2), (19, 7), (25, 8), (20, 10), (6, 10)], tuple(VELVET[:3]))         # the hat
    p.line([(7, 7), (18, 7)], GOLD[1])
    p.line([(4, 2), (1, 5), (5, 8)], RED[2])                        # a feather
    p.line([(5, 2), (3, 5), (6, 8)], RED[3])
    return p.outline()


def trunk():
    p = Picture(22, 27)
    coat = p.shape([(5, 4), (10, 1), (16, 2), (19, 6), (18, 13), (15, 18), (16, 25), (5, 25), (6, 17), (3, 10)], tuple(VELVET[1:]))
    p.shape([(9, 1), (17, 1), (18, 5), (10, 6)], (LINEN[1], LINEN[2], LINEN[3]))                                # a ruff
    for y in (9, 12, 15, 18):
        p.dot(15, y, GOLD[2])
    p.line([(7, 7), (8, 13), (7, 23)], VELVET[0], within=coat)
    p.box(5, 18, 12, 2, tuple(LEATHER[1:]))
    return p.outline()


def tails():
    """The coat below the belt, which flies behind him."""
    p = Picture(20, 30)
    cloth = p.shape([(3, 1), (17, 1), (18, 12), (16, 28), (12, 21), (9, 28), (6, 20), (2, 26), (1, 12)], tuple(VELVET[:3]))
    p.line([(9, 3), (9, 20)], VELVET[0], within=cloth)
    p.line([(2, 12), (2, 22)], GOLD[0], within=cloth)
    return p.outline()


def blade():
    """Points right."""
    p = Picture(60, 13)
    p.line([(12, 6), (58, 6)], IRON[4])
    p.line([(12, 7), (52, 7)], IRON[2])
    p.disc(11, 6.5, 4.5, (GOLD[0], GOLD[1], GOLD[2]))
    p.disc(11, 6.5, 2, INK)
    p.box(2, 5, 8, 3, tuple(LEATHER[1:]))
    return p.outline()


def draw():
    pictures = {"head": head(), "trunk": trunk(), "tails": tails(), "blade": blade()}
    for side in limbs.SIDES:
        front = side == "front"
        sleeve, hose, boot = (limbs.tones(material, front) for material in (VELVET, HOSE, LEATHER))
        pictures.update({"upper-arm-" + side: limbs.limb(6, 11, sleeve), "forearm-" + side: limbs.forearm(5, sleeve, boot, limbs.tones(LINEN, front)),
                         "thigh-" + side: limbs.limb(6, 14, hose), "shin-" + side: limbs.limb(5, 14, boot, limbs.tones(LEATHER, front)),
                         "foot-" + side: limbs.foot(11, boot)})
    limbs.save("enemies/viciousdasher", pictures)
