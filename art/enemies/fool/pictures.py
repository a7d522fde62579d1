"""The town's fool, still in the barrel that he was put into for a day. Its nails point outwards."""
import limbs
from paint import GOLD, INK, IRON, LINEN, RED, Picture

STAVE = ("1e2634", "35465c", "5c7690")  # painted blue, once


def barrel():
    p = Picture(38, 27)
    for y in (7, 13, 19):
        p.line([(1, y + (y - 13) // 3), (8, y), (29, y), (36, y + (y - 13) // 3)], IRON[4])
    tub = p.shape([(11, 1), (27, 1), (31, 9), (31, 17), (27, 26), (11, 26), (7, 17), (7, 9)], STAVE)
    for x in (14, 19, 24):
        p.line([(x, 1), (x + (x - 19) / 3, 13), (x, 25)], STAVE[0], within=tub)
    for y in (5, 20):
        p.shape([(0, y), (38, y), (38, y + 2), (0, y + 2)], IRON[3], within=tub)
    for x, y in ((12, 11), (17, 15), (22, 10), (27, 14)):
        p.dot(x, y, IRON[4])
    return p.outline()


def staves():
    p = Picture(38, 27)
    for x, y, lean in ((1, 22, 2), (18, 24, -3), (8, 18, 4), (16, 21, -6)):
        p.shape([(x, y), (x + 18, y + lean), (x + 18, y + lean + 4), (x, y + 4)], STAVE)
    p.line([(6, 24), (12, 15), (24, 14), (31, 24)], IRON[3])
    return p.outline()


def head():
    p = Picture(30, 24)
    p.disc(16, 17, 6, LINEN[1:])
    p.shape([(10, 15), (9, 8), (3, 9), (6, 3), (13, 4), (17, 13)], RED[1:])
    p.shape([(14, 13), (17, 3), (24, 2), (27, 8), (22, 7), (22, 14)], LINEN[1:])
    p.disc(3.5, 11, 2.2, GOLD[1:])
    p.disc(26.5, 10, 2.2, GOLD[1:])
    p.dot(18, 16, INK)
    p.disc(22, 17.5, 1.6, RED[2])
    p.line([(15, 19), (17, 21), (20, 21)], RED[1])
    return p.outline()


def draw():
    pictures = {"barrel": barrel(), "staves": staves(), "head": head()}
    for side, hose in (("front", RED), ("back", LINEN)):
        leg = limbs.limb(4, 10, limbs.tones(hose, side == "front"))
        pictures.update({"leg-" + side: leg, "shoe-" + side: limbs.foot(9, limbs.tones(hose, side == "front"))})
    limbs.save("enemies/fool", pictures)
