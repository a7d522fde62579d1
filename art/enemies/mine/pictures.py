"""A mine: a ball of glowing yarn, stuck full of needles."""
import math

from paint import IRON, Picture

YARN = ("8c1c50", "e0487c", "ffc0d0")


def draw():
    p = Picture(30, 30)
    for needle in range(8):
        x, y = math.cos(needle * math.pi / 4), math.sin(needle * math.pi / 4)
        p.line([(14.5, 14.5), (14.5 + x * 13, 14.5 + y * 13)], IRON[4])
    ball = p.disc(15, 15, 8, YARN)
    for aside in (-5, 0, 5):
        p.line([(7, 11 + aside), (15, 13 + aside), (23, 20 + aside)], YARN[0], within=ball)
    p.outline().save("enemies/mine/ball")
