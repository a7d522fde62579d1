"""The shroud that the weavers began for the bell. It hangs over the deep, and was never finished."""
import math
import random

import numpy

from paint import Picture, moved
from world.foundry.pictures import bell_outline

CLOTH = ("37426a", "424e78", "4e5b86")
THREAD = ("5a6790", "7682a6")
DYED = ("5a4268", "6d4f78", "7e6088")


def shroud():
    p, dice = Picture(480, 640), random.Random(9)
    # Each weaver left off at another height.
    hem = [430 + 60 * math.sin(x // 24 * 1.7) + 46 * math.sin(x // 24 * 0.45 + 1) for x in range(480)]
    rows, columns = numpy.meshgrid(numpy.arange(640), numpy.arange(480), indexing="ij")
    woven = (rows >= 26) & (rows < numpy.array(hem)) & (columns >= 8) & (columns < 472)
    for x in range(10, 472, 8):  # the warp, and the stones that keep it straight
        end = int(min(hem[x] + dice.randrange(70, 130), 622))
        p.box(x, 14, 1, end - 14, THREAD[0])
        p.disc(x + 0.5, end + 4, 4.5, (CLOTH[0], THREAD[0], THREAD[1]))
    p.fill(woven, CLOTH[1])
    for top, tones in ((46, DYED), (118, CLOTH), (372, DYED), (444, CLOTH)):
        for y, high in ((top, 3), (top + 44, 3)):
            p.fill(woven & (rows >= y) & (rows < y + high), THREAD[0])
        for x in range(-20, 500, 40):
            p.shape([(x, top + 24), (x + 20, top + 7), (x + 40, top + 24), (x + 20, top + 41)], tones[2], within=woven)
            p.shape([(x + 9, top + 24), (x + 20, top + 15), (x + 31, top + 24), (x + 20, top + 33)], tones[0], within=woven)
    for ray in range(32):
        turn, far = ray * math.pi / 16, 118 if ray % 2 else 146
        p.shape([(240 + 90 * math.cos(turn - 0.07), 262 + 90 * math.sin(turn - 0.07)), (240 + far * math.cos(turn), 262 + far * math.sin(turn)),
                 (240 + 90 * math.cos(turn + 0.07), 262 + 90 * math.sin(turn + 0.07))], THREAD[0], within=woven)
    p.disc(240, 262, 92, THREAD[0], within=woven)
    p.disc(240, 262, 85, DYED[0], within=woven)
    bell = p.shape(bell_outline(240, 198, 112, 106), THREAD[0], within=woven)
    p.disc(240, 316, 9, THREAD[0], within=woven)
    for y in (232, 288):
        p.fill(bell & (rows >= y) & (rows < y + 4), DYED[1])
    for x in (8, 30, 446, 468):
        p.fill(woven & (columns >= x) & (columns < x + 4), DYED[2])
    folds = 1 + 0.07 * numpy.sign(numpy.round(1.4 * numpy.sin(columns / 17 + 0.9 * numpy.sin(rows / 130))))
    p.pixels[woven, :3] = (p.pixels[..., :3] * folds[..., None])[woven].clip(0, 255)
    p.fill(woven & ~moved(woven, 0, -2), THREAD[1])
    p.box(0, 4, 480, 18, ("1c2440", "34426a", "56689a"))
    for x in range(4, 480, 58):
        p.box(x, 0, 9, 26, ("1c2440", "2c385c", "46567f"))
    return p


def draw():
    shroud().save("world/lofts/shroud", pivot=[0.5, 1])
