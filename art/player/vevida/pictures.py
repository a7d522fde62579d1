"""Vevida as a prayer calls her: afloat in her mirror, with an hourglass as long as she is. Also her shards and pillars."""
import numpy

import limbs
from paint import FLAME, GOLD, INK, IRON, SKIN, Picture

GLASS = ("4c4078", "8c7cc0", "dcd0ff")
HAIR = (IRON[3], IRON[4], "ffffff")
FRAME = tuple(GOLD[1:])


def mirror():
    p = Picture(54, 84)
    x, y = numpy.meshgrid(numpy.arange(54) - 26.5, numpy.arange(84) - 43.5)
    oval = (x / 24) ** 2 + (y / 38) ** 2
    p.shade(oval < 1, FRAME)
    pane = p.fill(oval < 0.8, "1c1830")
    p.fill(pane & ((x + y * 0.6) % 23 < 4), "302850")
    p.shape([(22, 8), (27, 1), (32, 8), (27, 11)], FRAME)
    return p.outline()


def robe():
    p = Picture(28, 40)
    cloth = p.shape([(13, 1), (22, 1), (26, 14), (23, 27), (17, 33), (15, 29), (9, 38), (9, 31), (2, 35), (9, 18)], GLASS)
    for fold in (((16, 5), (12, 28)), ((20, 6), (20, 26))):
        p.line(fold, GLASS[0], within=cloth)
    p.box(13, 1, 10, 2, GOLD[2])
    return p.outline()


def trunk():
    p = Picture(14, 19)
    body = p.shape([(2, 3), (6, 1), (11, 2), (13, 8), (11, 18), (3, 18)], GLASS)
    p.line([(6, 2), (9, 8), (11, 3)], GOLD[2], within=body)
    return p.outline()


def head():
    p = Picture(16, 16)
    p.shape([(5, 3), (12, 3), (14, 9), (12, 14), (7, 14), (4, 9)], (SKIN[2], SKIN[3], SKIN[3]))
    p.shape([(1, 13), (2, 4), (7, 1), (13, 2), (14, 5), (9, 5), (7, 9), (6, 14)], HAIR)
    p.line([(10, 8), (11, 8)], INK)
    return p.outline()


def hair():
    p = Picture(26, 50)
    mass = p.shape([(19, 1), (24, 4), (22, 20), (16, 34), (12, 48), (10, 39), (2, 45), (7, 29), (13, 12)], HAIR)
    for strand in (((20, 6), (16, 24), (11, 37)), ((16, 13), (8, 35))):
        p.line(strand, IRON[2], within=mass)
    return p.outline()


def arm():
    p = Picture(12, 22)
    p.shape([(4, 1), (8, 1), (11, 15), (1, 16)], GLASS)
    p.box(4, 16, 4, 5, SKIN[3])
    return p.outline()


def hourglass():
    """Its handle is at the top."""
    p = Picture(22, 46)
    p.box(10, 1, 2, 15, GOLD[2])
    glass = p.shape([(4, 17), (18, 17), (17, 24), (12, 29), (17, 35), (18, 42), (4, 42), (5, 35), (10, 29), (5, 24)], GLASS)
    p.shape([(6, 23), (16, 23), (11, 30)], FLAME[2], within=glass)
    p.shape([(11, 33), (19, 42), (3, 42)], FLAME[2], within=glass)
    p.line([(11, 29), (11, 35)], FLAME[3])
    for y in (14, 42):
        p.box(1, y, 20, 3, FRAME)
    return p.outline()


def pillar():
    """A cluster of splinters of mirror."""
    p = Picture(40, 100)
    for left, tip, height, right in ((1, 4, 42, 18), (24, 37, 56, 38), (10, 20, 98, 30)):
        blade = p.shape([(left, 100), (left + 1, 100 - height * 0.6), (tip, 100 - height), (right, 100 - height * 0.7), (right, 100)], GLASS)
        p.shape([(left, 100), (left, 100 - height), (tip, 100 - height), ((left + right) / 2 - 1, 100)], GLASS[2], within=blade)
        p.line([(tip, 101 - height), ((left + right) / 2, 99)], "ffffff", within=blade)
    return p.outline("302850")


def shard():
    p = Picture(9, 12)
    p.shape([(0, 3), (8, 0), (5, 12)], (GLASS[1], GLASS[2], "ffffff"))
    return p


def draw():
    limbs.save("player/vevida", {make.__name__: make() for make in (mirror, robe, trunk, head, hair, arm, hourglass, shard)})
    pillar().save("player/vevida/pillar", pivot=[0.5, 0])
