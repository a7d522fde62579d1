"""What hangs between the camera and the game under an open sky: one black outline for each zone.

The first 40 rows lie above the picture's edge: they are seen only while it shakes.
"""
import math
import random

from bulk import bough, curve, oval
from paint import INK, Picture
from world.foundry.pictures import bell_outline

WIDE, HIGH, EDGE = 240, 116, 40


def strand(p, points, thick=1.2, thin=None):
    """Bends from the first point to the last; returns places along it."""
    bough(p, points, thick, thin or thick, [INK] * 4)
    return curve(points, 100)


def branches(p, dice):
    """The monastery's: a tree that died long ago."""
    def grow(x, y, way, long, thick):
        end = x + long * math.cos(way), y + long * math.sin(way)
        bend = x + long * 0.5 * math.cos(way - 0.35), y + long * 0.5 * math.sin(way - 0.35)
        line = strand(p, [(x, y), bend, end], thick, thick * 0.5)
        if thick > 0.9:
            for share in (40, 66, 99):
                grow(*line[share], way + dice.choice((-0.7, -0.45, 0.4, 0.7)), long * dice.uniform(0.4, 0.65), thick * 0.5)
    for x, y, way, long, thick in ((-8, 24, 0.42, 96, 5), (96, 18, 0.5, 58, 3.4), (248, 22, 2.75, 84, 4.4)):
        grow(x, y, way, long, thick)


def ropes(p, dice):
    """The bell tower's: they end in knots, and one still carries its bell."""
    for x, long in ((24, 84), (44, 62), (112, 74), (176, 60), (196, 92)):
        line = strand(p, [(x, 0), (x + dice.uniform(-5, 5), long / 2), (x, long)])
        p.fill(oval(p, *line[-1], 3, 4), INK)
        p.shape([(x - 2, long), (x + 2, long), (x + 4, long + 11), (x - 4, long + 11)], INK)
    strand(p, [(144, 0), (144, 60)])
    p.shape(bell_outline(144, 58, 21, 29), INK)
    p.fill(oval(p, 144, 90, 3, 3), INK)


def pennons(p, dice):
    """The market's: paper flags on a string."""
    for line in (strand(p, [(-4, 26), (70, 98), (150, 24)], 0.8), strand(p, [(120, 30), (190, 90), (246, 26)], 0.8)):
        for x, y in line[6:98:9]:
            if y > 40 or dice.random() < 0.8:
                p.shape([(x - 6, y), (x + 6, y + 0.5), (x + dice.uniform(-2, 2), y + dice.choice((11, 14)))], INK)


def hides(p, dice):
    """The tannery's: scraps that were hung to dry, and forgotten."""
    line = strand(p, [(-4, 22), (120, 78), (244, 18)], 0.9)
    for place, wide, long in ((12, 18, 24), (26, 12, 36), (58, 24, 28), (70, 10, 18), (88, 16, 30)):
        x, y = line[place]
        p.shape([(x - wide / 2, y), (x + wide / 2, y), (x + wide * 0.42, y + long * 0.6), (x + wide * 0.62, y + long * 0.84), (x + wide * 0.2, y + long * 0.76),
                 (x, y + long), (x - wide * 0.24, y + long * 0.74), (x - wide * 0.6, y + long * 0.9), (x - wide * 0.4, y + long * 0.5)], INK)


def briar(p, dice):
    """The gardens': salt has killed it, and grows on it."""
    for points, thick in (([(-4, 20), (40, 96), (104, 74), (126, 30)], 3), ([(60, 0), (84, 84), (150, 66), (168, 90)], 2.4), ([(246, 24), (206, 92), (160, 50), (150, 24)], 3)):
        bough(p, points, thick, 1, [INK] * 4, 4, 4)
        for x, y in curve(points, 100)[10:94:7]:
            p.shape([(x - 2, y), (x + 2, y), (x, y + dice.uniform(5, 12))], INK)


def threads(p, dice):
    """The lofts': a warp that nobody wove, with its weights."""
    for x in range(8, 236, 9):
        if dice.random() < 0.72:
            long = 52 + 26 * abs(math.sin(x / 38)) + dice.uniform(-6, 6)
            p.line([(x, 0), (x, long)], INK)
            if dice.random() < 0.55:
                p.shape([(x - 1, long), (x + 1, long), (x + 4, long + 9), (x, long + 12), (x - 4, long + 9)], INK)


def hand_bells(p, dice):
    """The Silent Bell's: nobody pulls their ropes."""
    for x, long, size in ((26, 58, 11), (58, 70, 14), (92, 52, 9), (170, 60, 12), (208, 76, 15)):
        p.box(x - 0.5, 0, 1, long, INK)
        p.shape(bell_outline(x, long - 2, size * 1.3, size * 1.7), INK)
        p.fill(oval(p, x, long + size * 1.7, 2, 3), INK)


def weights(p, dice):
    """What still hangs from the sky's clock."""
    for x, long in ((28, 66), (48, 86), (196, 78), (216, 58)):
        for y in range(0, long, 5):
            p.fill(oval(p, x, y, 1.8, 2.8) & ~oval(p, x, y, 0.5, 1.2), INK)
        p.shape([(x - 2, long), (x + 2, long), (x + 5, long + 4), (x + 5, long + 19), (x, long + 24), (x - 5, long + 19), (x - 5, long + 4)], INK)
    wheel = oval(p, 122, 24, 44, 44) & ~oval(p, 122, 24, 34, 34)
    for tooth in range(16):
        turn = tooth * math.pi / 8
        x, y = 122 + 46 * math.cos(turn), 24 + 46 * math.sin(turn)
        wheel |= oval(p, x, y, 4, 4)
    p.fill(wheel, INK)
    for spoke in range(6):
        turn = spoke * math.pi / 3 + 0.4
        p.shape([(122 + 3 * math.sin(turn), 24 - 3 * math.cos(turn)), (122 - 3 * math.sin(turn), 24 + 3 * math.cos(turn)), (122 + 38 * math.cos(turn), 24 + 38 * math.sin(turn))], INK)


def banners(p, dice):
    """The hill's: lances of an army that went up, with what the wind has left of its colours."""
    for foot, head, flag in (((-4, 24), (96, 76), 34), ((246, 30), (150, 62), 26)):
        p.shape([(foot[0], foot[1] - 2), (head[0], head[1] - 1), (head[0], head[1] + 1), (foot[0], foot[1] + 2)], INK)
        way = 1 if head[0] > foot[0] else -1
        p.shape([(head[0], head[1] - 4), (head[0] + 15 * way, head[1] + 7), (head[0] - 2 * way, head[1] + 4)], INK)
        edge = [(head[0] + (foot[0] - head[0]) * share / 14, head[1] + (foot[1] - head[1]) * share / 14) for share in range(2, 11)]
        p.shape([*edge, *[(x - 3 * way, y + flag * dice.uniform(0.5, 1)) for x, y in edge[::-1]]], INK)


ZONES = {"monastery": branches, "belfry": ropes, "market": pennons, "tannery": hides, "gardens": briar, "lofts": threads, "bell": hand_bells,
          "beyond": weights, "hill": banners}


def draw():
    for zone, shape in ZONES.items():
        p = Picture(WIDE, HIGH)
        shape(p, random.Random(zone))
        p.save(f"world/{zone}/outline", pivot=[0.5, 1])
