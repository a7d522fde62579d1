"""What is shown in the square: the chained bell, and the shadow play of the pedlar's lantern."""
import math

from paint import FLAME, INK, IRON, Picture

BRONZE = ("1e3a34", "3c6a58", "7cb090")


def belfry():
    p = Picture(336, 196)
    p.box(0, 0, 336, 196, "100c18")
    for x in (58, 168, 278):
        p.disc(x, 66, 42, "542a4a")
        p.box(x - 42, 66, 84, 84, "542a4a")
        p.box(x - 42, 116, 84, 34, "a4544a")
    p.box(0, 14, 336, 10, INK)
    return p


def bell():
    p = Picture(120, 112)
    p.box(58, 80, 4, 22, IRON[1])
    p.disc(60, 103, 7, IRON[1:4])
    body = p.shape([(54, 0), (66, 0), (68, 12), (84, 20), (92, 58), (110, 84), (110, 90), (10, 90), (10, 84), (28, 58), (36, 20), (52, 12)], BRONZE)
    for y in (30, 34, 76):
        p.line([(0, y), (120, y)], BRONZE[0], within=body)
    return p.outline()


def chain():
    p = Picture(200, 9)
    for x in range(0, 200, 12):
        p.box(x, 1, 9, 7, "e2e1d0")
        p.box(x + 2, 3, 5, 3, INK)
        p.box(x + 7, 3, 7, 3, "a3a9a8")
    return p


def shadows(share):
    """A paper pilgrim climbs a paper hill, and the bell on it swings."""
    p = Picture(160, 90)
    p.box(0, 0, 160, 90, INK)
    for radius, tone in ((58, FLAME[0]), (54, FLAME[1]), (46, FLAME[2])):
        p.disc(80, 42, radius, tone)
    p.shape([(0, 90), (20, 72), (106, 50), (160, 50), (160, 90)], INK)
    p.line([(104, 50), (104, 18), (124, 18), (124, 50)], INK)
    swing = 4 * math.sin(share * 40) * (share > 0.7)
    p.shape([(112, 19), (116, 19), (120 + swing, 31), (108 + swing, 31)], INK)
    walked = min(share / 0.7, 1)
    x, y, step = 30 + 68 * walked, 70 - 17.5 * walked, 3 * math.sin(walked * 30)
    p.shape([(x - 4, y - 5), (x, y - 17), (x + 4, y - 5)], INK)
    p.disc(x + 0.5, y - 17, 2.6, INK)
    p.line([(x - step, y), (x, y - 6), (x + step, y)], INK)
    p.line([(x, y - 11), (x + 9, y - 18)], INK)
    return p


def draw():
    belfry().save("story/cutscenes/belfry")
    bell().save("story/cutscenes/chained-bell", pivot=[0.5, 1])
    chain().save("story/cutscenes/chain", pivot=[0, 0.5])
    for frame in range(36):
        shadows(frame / 35).save(f"story/cutscenes/shadows/{frame + 1:02}")
