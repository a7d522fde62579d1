"""The reeks' shepherd: a swollen leper under a wide hat, with their bladders on his back and a clapper on his staff."""
import limbs
from paint import BONE, INK, LEATHER, LINEN, RED, WOOD, Picture

GAS = ["3c5a24", "6e9430", "b0d04c", "ecf8a0"]
SACK = ["4a4038", "82745c", "bcac84", "e8dcb0"]


def head():
    p = Picture(46, 28)
    face = p.shape([(15, 11), (31, 11), (32, 22), (27, 27), (17, 25)], tuple(BONE[1:]))
    for y in (15, 19, 23):
        p.line([(15, y + 1), (32, y - 1)], BONE[1], within=face)
    p.box(25, 15, 4, 3, INK)
    p.dot(27, 16, GAS[3])
    p.shape([(1, 13), (14, 8), (17, 1), (28, 1), (31, 8), (45, 13)], tuple(RED[:3]))
    return p.outline()


def trunk():
    p = Picture(50, 40)
    robe = p.shape([(10, 4), (24, 1), (36, 5), (46, 22), (48, 38), (3, 38), (3, 18)], tuple(SACK[1:]))
    for x, y, radius in ((36, 25, 4), (28, 32, 3), (16, 26, 2.5)):
        p.disc(x, y, radius, tuple(GAS[1:]), within=robe)
    return p.outline()


def hips():
    p = Picture(58, 42)
    robe = p.shape([(6, 1), (52, 1), (56, 16), (53, 41), (44, 38), (36, 41), (24, 38), (14, 41), (1, 41), (3, 16)], tuple(SACK[:3]))
    p.shape([(0, 1), (58, 1), (58, 6), (0, 5)], tuple(LEATHER[1:]), within=robe)
    for x in (14, 28, 42):
        p.line([(x, 9), (x - 2, 37)], SACK[0], within=robe)
    return p.outline()


def bladders():
    p = Picture(42, 46)
    for x, y, radius in ((24, 12, 10), (12, 26, 11), (27, 33, 11)):
        p.disc(x, y, radius, tuple(GAS[:3]))
        p.disc(x - 3, y - 4, 2.5, GAS[3])
    return p.outline()


def staff():
    """Stands upright."""
    p = Picture(22, 96)
    p.box(9, 18, 3, 77, tuple(WOOD[2:]))
    for left in (1, 8, 15):
        p.shape([(left, 1 + abs(left - 8) // 2), (left + 6, 1 + abs(left - 8) // 2), (12, 22), (9, 22)], tuple(LINEN[1:]))
    return p.outline()


def draw():
    limbs.save("enemies/reekleader", {"head": head(), "trunk": trunk(), "hips": hips(), "bladders": bladders(), "staff": staff(), **limbs.arms(SACK, BONE, 9, 14)})
