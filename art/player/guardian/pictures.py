"""The guardian: the upper half of a gilded effigy on a tail of light, with a tomb's lid and a bell's clapper. Also the dome
and the halo."""
import numpy

import limbs
from paint import BONE, GOLD, INK, RED, Picture

PLATE = tuple(GOLD[1:])
PALE = (BONE[1], BONE[2], BONE[3])
LIGHT = "fff4c4"


def tail():
    p = Picture(36, 52)
    cloth = p.shape([(13, 1), (31, 1), (34, 16), (28, 33), (18, 43), (17, 39), (3, 51), (9, 36), (4, 38), (11, 20)], PALE)
    p.shape([(20, 1), (28, 1), (28, 20), (21, 32), (19, 20)], tuple(RED[1:]), within=cloth)
    p.line([(16, 6), (15, 24), (11, 38)], BONE[1], within=cloth)
    p.box(12, 1, 20, 4, PLATE)
    p.outline()
    p.pixels[..., 3] = p.pixels[..., 3] * numpy.clip((58 - numpy.arange(52)) / 30, 0, 1)[:, None]
    return p


def trunk():
    p = Picture(30, 30)
    body = p.shape([(2, 5), (10, 1), (22, 1), (28, 8), (27, 17), (23, 29), (7, 29), (4, 17)], PLATE)
    for y in (19, 23):
        p.line([(4, y), (16, y + 2), (27, y)], GOLD[1], within=body)
    p.line([(20, 4), (22, 16)], LIGHT)
    return p.outline()


def head():
    p = Picture(30, 32)
    p.disc(14, 15, 13, GOLD[3])
    p.erase(p.disc(14, 15, 11.3, GOLD[3]))
    helm = Picture(30, 32)
    helm.shape([(8, 30), (8, 15), (15, 5), (22, 15), (23, 28), (18, 31)], PALE)
    helm.line([(15, 19), (22, 19)], INK)
    helm.line([(19, 16), (19, 26)], INK)
    helm.box(8, 14, 14, 2, GOLD[2])
    p.paste(helm.outline(), 0, 0)
    return p


def arm():
    p = Picture(18, 34)
    p.shape([(5, 8), (13, 8), (13, 27), (6, 27)], PALE)
    p.box(5, 24, 9, 9, PLATE)
    p.shape([(1, 12), (3, 3), (9, 1), (15, 3), (17, 12)], PLATE)
    return p.outline()


def clapper():
    """Held at its top."""
    p = Picture(22, 66)
    p.shape([(9, 1), (13, 1), (14, 44), (8, 44)], PALE)
    p.shape([(8, 56), (14, 56), (15, 65), (7, 65)], PLATE)
    p.disc(11, 49, 9.5, PLATE)
    p.disc(8, 46, 2.5, LIGHT)
    return p.outline()


def shield():
    p = Picture(26, 62)
    p.shape([(7, 1), (19, 1), (25, 14), (19, 61), (7, 61), (1, 14)], PLATE)
    p.shape([(9, 4), (17, 4), (22, 14), (17, 58), (9, 58), (4, 14)], PALE)
    p.shape([(13, 12), (17, 16), (17, 24), (20, 28), (6, 28), (9, 24), (9, 16)], tuple(RED[1:]))
    p.box(12, 28, 2, 22, RED[2])
    return p.outline()


def dome():
    """A bell of light. Its pivot is 48 pixels above the floor."""
    p = Picture(150, 116)
    x, y = numpy.meshgrid(abs(numpy.arange(150) - 74.5), numpy.arange(116) + 0.5)
    half = 54 * numpy.sqrt(numpy.clip(y / 38, 0, 1) * (2 - numpy.clip(y / 38, 0, 1))) + 19 * (y / 116) ** 4
    body = p.fill(x < half, GOLD[2] + "40")
    p.fill(body & (x > half - 8), GOLD[2] + "80")
    p.fill(body & ((abs(y - 34) < 1) | (abs(y - 100) < 1) | (abs(y - 106) < 1)), GOLD[3] + "90")
    p.fill(body & ((x > half - 2) | (y < 2)), LIGHT)
    return p


def halo():
    """A crescent with rays, open to the left."""
    p = Picture(100, 100)
    x, y = numpy.meshgrid(numpy.arange(100) - 49.5, numpy.arange(100) - 49.5)
    radius, angle = numpy.hypot(x, y), numpy.arctan2(y, x)
    front = numpy.clip(numpy.cos(angle * 0.85), 0, 1)
    p.fill((radius > 34) & (radius < 36 + 14 * front * (numpy.cos(angle * 18) > 0.6)) & (front > 0.2), GOLD[2])
    p.fill((radius < 37) & (radius > 37 - 11 * front), GOLD[3])
    p.fill((radius < 36) & (radius > 36 - 5 * front), "ffffff")
    return p


def draw():
    limbs.save("player/guardian", {make.__name__: make() for make in (tail, trunk, head, arm, clapper, shield, halo)})
    dome().save("player/guardian/dome", pivot=[0.5, round(48 / 116, 3)])
