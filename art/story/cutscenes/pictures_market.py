"""The shadow play of the pedlar's lantern."""
import math

import numpy

from grain import dithered, finer, folds, toned
from paint import FLAME, Picture, inside

WIDTH, HEIGHT, FRAMES = 640, 360, 48
CLOTH = folds(HEIGHT, WIDTH, 3, 30, 0.4)
GLOW = finer(("08060a", "120a0c", "241110", "421d12", "6e3114", "a04c18", FLAME[1], "f0a040", FLAME[2], FLAME[3]))


def paper(*shapes):
    """What is cut from paper: the shadow of some outlines, with an edge that is a little soft."""
    cut = numpy.zeros((HEIGHT, WIDTH))
    for points in shapes:
        cut[inside(points, WIDTH, HEIGHT)] = 1
    return (cut * 2 + numpy.roll(cut, 1, 0) + numpy.roll(cut, -1, 0) + numpy.roll(cut, 1, 1) + numpy.roll(cut, -1, 1)) / 6


def stick(ax, ay, bx, by, thick=2.0):
    long = math.hypot(bx - ax, by - ay)
    right, down = (by - ay) / long * thick / 2, (ax - bx) / long * thick / 2
    return [(ax + right, ay + down), (bx + right, by + down), (bx - right, by - down), (ax - right, ay - down)]


def sword(x, y, high, lean):
    """One that stands in the ground."""
    return (stick(x, y + 6, x + lean * high, y - high, 3), stick(x + lean * high * 0.72 - 7, y - high * 0.72, x + lean * high * 0.72 + 7, y - high * 0.72 + lean * 8, 3))


def hill(x):
    return 292 - 96 / (1 + math.exp((300 - x) / 52)) + 3 * math.sin(x / 17)


def pilgrim(x, stride):
    """He leans on his sword, and wears his crown."""
    y, step = hill(x), 8 * math.sin(stride)
    y -= 1.5 * abs(math.cos(stride))
    crown = [(x - 5, y - 47), (x - 9, y - 59), (x - 3, y - 53), (x + 1, y - 63), (x + 4, y - 53), (x + 11, y - 59), (x + 8, y - 46)]
    body = (stick(x - 1, y - 20, x - step, hill(x - step) + 1, 5), stick(x + 1, y - 20, x + step, hill(x + step) + 1, 5),
            [(x - 3, y - 41), (x + 7, y - 41), (x + 9, y - 17), (x + 3, y - 12), (x - 8, y - 14), (x - 17 - step * 0.4, y - 9), (x - 10, y - 30)],
            [(x - 4, y - 50), (x + 8, y - 50), (x + 10, y - 43), (x + 5, y - 37), (x - 3, y - 39)], crown,
            stick(x + 4, y - 34, x + 17, y - 29, 4), stick(x + 17, y - 38, x + 20 + step * 0.3, hill(x + 20) + 1, 2.6), stick(x + 12, y - 31, x + 23, y - 30, 2.6))
    return [[(x + (right - x) * 1.4, hill(x) + (down - hill(x)) * 1.4) for right, down in part] for part in body]


def bell(swing):
    """An arch on the hilltop, in which it hangs."""
    x, top, foot = 436, 104, hill(436) + 8
    turned = [(x + right * math.cos(swing) - down * math.sin(swing), top + 13 + right * math.sin(swing) + down * math.cos(swing))
              for right, down in ((-3, 0), (3, 0), (10, 9), (13, 30), (20, 40), (-20, 40), (-13, 30), (-10, 9))]
    clapper = x - 46 * math.sin(swing * 0.6), top + 13 + 46 * math.cos(swing * 0.6)
    return (stick(x - 36, top, x - 40, foot, 10), stick(x + 36, top, x + 40, foot, 10), stick(x - 48, top + 4, x + 48, top + 4, 9),
            [(x - 44, top), (x, top - 24), (x + 44, top)], stick(x, top - 40, x, top - 18, 4), stick(x - 8, top - 32, x + 8, top - 32, 4),
            turned, stick(x, top + 40, *clapper, 5))


GROUND = paper([(0, HEIGHT), *((x, hill(x)) for x in range(0, WIDTH + 8, 8)), (WIDTH, HEIGHT)],
               *sword(196, hill(196), 46, 0.12), *sword(246, hill(246), 34, -0.2), *sword(520, hill(520), 40, -0.1), *sword(368, hill(368), 26, 0.2))
TOWN = paper([(0, HEIGHT), (0, 250), (WIDTH, 214), (WIDTH, HEIGHT)],
             *([(x - wide, 260), (x - wide, 236 - high), (x, 236 - high - wide * 2.4), (x + wide, 236 - high), (x + wide, 260)]
               for x, wide, high in ((172, 8, 18), (200, 12, 6), (232, 7, 34), (258, 10, 12), (292, 8, 26), (324, 12, 10), (352, 7, 40), (492, 9, 44), (520, 12, 24))))


def shadows(share):
    """A paper pilgrim climbs a paper hill, and the bell on it swings."""
    p = Picture(WIDTH, HEIGHT)
    across, down = p.grid()
    flicker = 0.5 * math.sin(share * 61) + 0.3 * math.sin(share * 97)
    away = numpy.hypot(across - 320, down - 176)
    light = numpy.clip((176 + flicker - away) / 7, 0, 1) * (17.5 + flicker - (away / 52) ** 2) + numpy.clip(4 - away / 80, 0, 4)
    walked = min(share / 0.68, 1)
    rung = max(share - 0.68, 0) / 0.32
    x = 190 + 176 * walked
    light = light * (1 - 0.3 * TOWN) * (1 - 0.32 * paper(stick(x, hill(x) - 20, x - 30, HEIGHT, 2.4)))
    light = light * (1 - 0.9 * numpy.maximum.reduce((GROUND, paper(*pilgrim(x, walked * 34)), paper(*bell(0.5 * math.sin(rung * 15) * min(rung * 4, 1))))))
    toned(p, numpy.ones((HEIGHT, WIDTH), bool), GLOW, light + (CLOTH + dithered(p) - 0.5) * (light > 2.5))
    return p


def draw():
    for frame in range(FRAMES):
        shadows(frame / (FRAMES - 1)).save(f"story/cutscenes/shadows/{frame + 1:02}")
