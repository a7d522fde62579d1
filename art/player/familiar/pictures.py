"""A fledgling of the cherubs' brood: all down, under a ring that is too large for it."""
import limbs
from paint import BONE, FLAME, INK, RED, Picture
from player.cherub.pictures import ring

DOWN = (BONE[2], BONE[3], "ffffff")


def body():
    p = Picture(24, 19)
    p.shape([(1, 6), (8, 9), (7, 14), (2, 11)], DOWN)
    p.disc(12, 10, 7, DOWN)
    p.shape([(10, 4), (11, 1), (13, 3), (15, 1), (15, 5)], DOWN)
    p.shape([(18, 7), (23, 9), (18, 11)], FLAME[2])
    p.box(15, 7, 2, 2, INK)
    p.line([(14, 11), (15, 11)], RED[3])
    for x in (10, 13):
        p.dot(x, 17, FLAME[1])
    return p.outline()


def wing():
    """Its joint is at the lower right."""
    p = Picture(14, 14)
    p.shape([(13, 12), (7, 12), (3, 9), (6, 8), (1, 5), (4, 4), (2, 1), (9, 4)], DOWN)
    return p.outline()


def draw():
    limbs.save("player/familiar", {"body": body(), "wing": wing(), "ring": ring()})
