"""A cooper in his cask, seen from its end: boots below, and a head with a blowpipe above."""
import limbs
from bulk import mass
from paint import GOLD, INK, IRON, LEATHER, RED, SKIN, Picture

STAVE = ("2c3640", "566672", "8c9ca4")


def cask():
    p = Picture(34, 34)
    p.disc(17, 17, 16, (IRON[2], IRON[3], IRON[4]))
    lid = p.disc(17, 17, 13, STAVE)
    for x in (9, 14, 19, 24):
        p.line([(x, 3), (x, 31)], STAVE[0], within=lid)
    p.shape([(3, 15), (31, 15), (31, 19), (3, 19)], (IRON[1], IRON[2], IRON[3]), within=lid)
    p.disc(22, 24, 2.6, (RED[0], RED[1], RED[2]))  # the bung
    return p.outline()


def head(puffed):
    p = Picture(22, 24)
    mass(p, [(4, 10), (17, 10), (18, 14), (21, 16), (17, 18), (16, 23), (5, 22)], SKIN, 2)
    if puffed:
        p.disc(11, 18, 5, (RED[1], RED[2], RED[3]))
    mass(p, [(1, 12), (8, 5), (9, 1), (12, 1), (13, 5), (20, 11)], IRON[1:], 2)  # a funnel for a hat
    p.box(13, 13, 3, 2, "efe2b8")
    p.dot(15, 13, INK)
    return p.outline()


def pipe():
    p = Picture(26, 8)
    p.box(1, 3, 20, 2, (GOLD[0], GOLD[1], GOLD[1]))
    p.shape([(19, 3), (25, 1), (25, 7), (19, 5)], (IRON[1], IRON[3], IRON[4]))
    return p.outline()


def boot(front):
    p = Picture(14, 14)
    p.shape([(2, 1), (7, 1), (7, 8), (13, 10), (13, 13), (1, 13)], limbs.tones(LEATHER, front))
    return p.outline()


def draw():
    rags = Picture(12, 12)
    rags.disc(6, 6, 5, LEATHER[1:])
    limbs.save("enemies/roller", {"hips": rags, "cask": cask(), "head": head(False), "head-puffed": head(True), "pipe": pipe(),
                                  "boot-front": boot(True), "boot-back": boot(False)})
