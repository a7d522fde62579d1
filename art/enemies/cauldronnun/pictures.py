"""A stout kitchen sister under a winged cornette, who hangs on the cauldrons' chain with all her weight."""
import limbs
from paint import FLAME, INK, IRON, LINEN, SKIN, Picture

HABIT = ["1e2c48", "34507c", "5c84b0", "a0c4e0"]
STARCH = (LINEN[2], LINEN[3], "fff8e8")


def head():
    p = Picture(50, 30)
    p.shape([(25, 9), (12, 8), (1, 1), (6, 15), (18, 20), (32, 20), (44, 15), (49, 1), (38, 8)], STARCH)
    p.disc(25, 19, 9, STARCH)
    p.disc(28, 20, 5.5, tuple(SKIN[:3]))
    p.box(28, 18, 4, 2, INK)
    p.dot(30, 18, FLAME[2])
    return p.outline()


def trunk():
    p = Picture(32, 26)
    body = p.shape([(6, 3), (16, 1), (26, 4), (30, 14), (28, 25), (3, 25), (2, 12)], tuple(HABIT[1:]))
    p.disc(18, 1, 10, STARCH, within=body)
    return p.outline()


def hips():
    p = Picture(48, 34)
    skirt = p.shape([(11, 1), (36, 1), (44, 14), (46, 33), (1, 33), (3, 14)], tuple(HABIT[:3]))
    apron = p.shape([(24, 1), (38, 1), (47, 27), (26, 29)], STARCH, within=skirt)
    for x, y in ((33, 20), (38, 25), (30, 11)):
        p.disc(x, y, 2, LINEN[0], within=apron)
    return p.outline()


def chain():
    """Ends in a ring; it is long enough to reach any ceiling."""
    p = Picture(14, 260)
    for y in range(0, 246, 8):
        p.box(4, y, 6, 6, tuple(IRON[1:4]))
        p.box(6, y + 4, 2, 6, IRON[3])
    p.disc(7, 252, 6, tuple(IRON[2:]))
    p.erase(p.disc(7, 252, 3.5, INK))
    return p.outline()


def draw():
    limbs.save("enemies/cauldronnun", {"head": head(), "trunk": trunk(), "hips": hips(), "chain": chain(), **limbs.arms(HABIT, SKIN, 7, 11)})
