"""A weathercock that has torn itself loose, with the four arms of its compass for guns."""
import numpy

import limbs
from bulk import mass
from paint import FLAME, INK, IRON, RED, Picture

COPPER = ["12332e", "25695a", "4fae8e", "b8f0cc"]


def cock():
    p = Picture(46, 44)
    for tip in ((1, 8), (1, 18), (4, 27)):
        mass(p, [(18, 22), (tip[0] + 7, tip[1] - 2), tip, (tip[0] + 6, tip[1] + 5), (16, 30)], COPPER, 1)
    mass(p, [(28, 8), (28, 2), (31, 5), (33, 1), (35, 5), (38, 3), (37, 9)], RED, 1)
    mass(p, [(12, 24), (18, 18), (26, 19), (28, 8), (36, 7), (38, 14), (35, 28), (28, 35), (18, 34)], COPPER, 3)
    p.shape([(37, 9), (44, 12), (37, 14)], IRON[2:])
    p.box(33, 10, 2, 2, INK)
    p.box(36, 15, 2, 5, RED[2])
    return p.outline()


def wing(shades):
    p = Picture(28, 22)
    mass(p, [(26, 20), (24, 9), (13, 2), (1, 1), (8, 8), (3, 9), (11, 14), (8, 16)], shades, 2)
    return p.outline()


def four_times(arm):
    whole = Picture(arm.width, arm.height)
    for quarter in range(4):
        turned = numpy.rot90(arm.pixels, quarter)
        whole.pixels[turned[..., 3] > 0] = turned[turned[..., 3] > 0]
    return whole


def cross():
    p = Picture(68, 68)
    p.box(34, 32, 24, 4, IRON[1:4])
    p.shape([(55, 32), (65, 28), (65, 40), (55, 36)], IRON[2:])
    p.box(47, 30, 2, 8, IRON[2:])
    return four_times(p).outline()


def fuses():
    p = Picture(80, 80)
    for radius, tone in ((7, FLAME[0] + "a0"), (5, FLAME[1]), (3, FLAME[3])):
        p.disc(72, 40, radius, tone)
    return four_times(p)


def draw():
    limbs.save("enemies/crosscannon", {"hips": cock(), "wing-front": wing(COPPER), "wing-back": wing([COPPER[0], *COPPER[:3]]),
                                       "cross": cross(), "fuses": fuses()})
