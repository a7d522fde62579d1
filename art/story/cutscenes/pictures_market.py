"""The shadow play of the pedlar's lantern."""
import math

from paint import FLAME, INK, Picture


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
    for frame in range(36):
        shadows(frame / 35).save(f"story/cutscenes/shadows/{frame + 1:02}")
