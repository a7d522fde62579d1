"""What carries one over a depth, the depth itself, and what hangs and lies in the ground."""
import math
import random

import numpy

from boards import edge
from paint import FLAME, GOLD, INK, IRON, RED, Picture, colour
from world.monastery.stone import S


def depth(p, surface):
    """How many pixels each pixel lies below a surface given as a height for each column."""
    return numpy.arange(p.height)[:, None] - numpy.array(surface)[None, :]


def abyss():
    """Darkness that rises out of the depth in veils, whose edges fray like the sky's."""
    p = Picture(64, 128)
    rows, columns = numpy.arange(128)[:, None], numpy.arange(64)[None, :]
    for veil in range(16):
        top = 2 + veil * 7
        shade = (rows >= top) | ((rows >= top - 3) & ((columns // 8 + rows + veil * 3) % 3 == 0))
        p.pixels[shade] = colour(INK, min(255, 14 + round(241 * (veil / 15) ** 1.4)))
    return p


def bier():
    """A slab that hangs from chains, with torn red cloth below."""
    p = Picture(96, 40)
    cloth = p.shape([(6, 9), (90, 9), (90, 20), (85, 27), (80, 21), (73, 31), (66, 23), (58, 34), (52, 26), (45, 36), (38, 25), (31, 32), (24, 22),
                     (17, 29), (11, 20), (6, 24)], (RED[0], RED[1], RED[2]))
    for x in (14, 28, 66, 79):
        p.line([(x, 10), (x - 1, 30)], RED[0], within=cloth)
    p.box(0, 0, 96, 10, (S[1], S[3], S[5]))
    edge(p, 0, 0, 96)
    for x in (4, 24, 64, 84):
        p.box(x, 2, 8, 8, (IRON[0], IRON[2], IRON[3]))
        p.dot(x + 4, 5, IRON[4])
    return p


def bier_sun():
    """A broken sun on the front of the bier, which turns as it goes."""
    p = Picture(27, 27)
    for ray in range(0, 315, 45):
        ends = [(13 + radius * math.sin(math.radians(ray + aside)), 13 - radius * math.cos(math.radians(ray + aside)))
                for radius, aside in ((8, -24), (13.4, 0), (8, 24))]
        p.shape(ends, (GOLD[0], GOLD[2], GOLD[3]))
    p.disc(13, 13, 9, (GOLD[0], GOLD[1], GOLD[3]))
    p.disc(13, 13, 6, (GOLD[2], GOLD[0], GOLD[0]))
    p.box(12, 5, 3, 8, GOLD[2])
    p.disc(13, 13, 2.5, (FLAME[0], FLAME[1], FLAME[2]))
    return p


def skull(p, x, y, tones, hollow):
    """Nine pixels wide, about its middle."""
    p.disc(x, y, 4.5, tones)
    p.box(x - 2, y + 3, 5, 3, tones[1])
    for right, down in ((-3, 0), (-2, 0), (-2, 1), (1, 0), (2, 0), (1, 1), (-1, 4), (1, 4)):
        p.dot(x + right, y + down, hollow)


def root(p, dice, x, y, length, width, tone):
    """Grows downwards, thins out and forks."""
    lean = dice.uniform(-0.6, 0.6)
    for step in range(length):
        lean = max(-1.2, min(1.2, lean + dice.uniform(-0.35, 0.35)))
        x += lean
        thick = width * (1 - step / length)
        p.line([(x, y + step), (x + thick, y + step)], tone)
        if thick > 1.5 and dice.random() < 0.07:
            root(p, dice, x, y + step, (length - step) * 2 // 3, thick * 0.7, tone)


def hanging_roots():
    """Black, in front of the game; they hang from their place."""
    p = Picture(160, 96)
    dice = random.Random(8)
    for x in range(24, 140, 14):
        root(p, dice, x, 0, dice.randrange(40, 94), 7, INK)
    return p


def wrapped(width, points):
    """The same outline three times, so that what leaves at one side comes in at the other."""
    return [[(x + shift, y) for x, y in points] for shift in (-width, 0, width)]


def pieces():
    return {"abyss": abyss(), "bier": bier(), "bier-sun": bier_sun(), "hanging-roots": hanging_roots()}
