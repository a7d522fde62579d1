"""What lies beyond three rooms of the Salt Gardens, so that each has an hour of its own: mills before a low sun, an
aqueduct over the lake by moonlight, and a storm behind the court of jars."""
import math
import random

import numpy

import scenery
from bulk import bough, oval
from paint import Picture, colour, inside
from world.gardens.pictures import terraces


def shine(p, x, y, radius, tone, haze, reach):
    """A disc, and its light in the haze around it: rings that fade outwards."""
    across, down = p.grid()
    share = numpy.clip(1 - (numpy.hypot(across - x, down - y) - radius) / reach, 0, 1) ** 1.5
    share = (numpy.floor(share * 9 + scenery.strokes(p.width, p.height) * 0.6) / 9).clip(0, 1)[..., None] * 0.85
    p.pixels[..., :3] = p.pixels[..., :3] * (1 - share) + numpy.array(colour(haze)[:3]) * share
    p.disc(x, y, radius, tone)


def arch(p, left, right, top, foot, tone="00000000"):
    """Cuts a round-headed opening."""
    middle, half = (left + right) / 2, (right - left) / 2
    mask = oval(p, middle, top + half, half, half) | inside([(left, top + half), (right, top + half), (right, foot), (left, foot)], p.width, p.height)
    p.erase(mask) if tone == "00000000" else p.fill(mask, tone)


# ---- the mills, before the sun is down

def low_sun():
    p = scenery.sky(((0, "4e4268"), (24, "664c72"), (46, "88587a"), (66, "ae6c78"), (84, "cc8876"), (100, "e4a87c"), (118, "f2c690"), (150, "f6d8aa"),
                     (260, "d8a890")))
    shine(p, 432, 84, 40, "fff0c8", "ffc07c", 150)
    for x, y, width in ((150, 40, 260), (520, 66, 250), (360, 22, 170), (60, 92, 190), (452, 104, 210)):
        scenery.cloud(p, x, y, width, ("94607c", "f8d0a0"))
    return p


def windmill(p, x, foot, high, tones, turn):
    body, rim = tones
    p.shape([(x - high * 0.16, foot), (x - high * 0.1, foot - high), (x + high * 0.1, foot - high), (x + high * 0.16, foot)], body)
    p.shape([(x - high * 0.13, foot - high), (x, foot - high * 1.2), (x + high * 0.13, foot - high)], body)
    p.line([(x - high * 0.16, foot), (x - high * 0.1, foot - high), (x, foot - high * 1.2)], rim)
    hub = (x, foot - high)
    for quarter in range(4):
        way = turn + quarter * math.pi / 2
        tip = hub[0] + math.cos(way) * high * 0.85, hub[1] + math.sin(way) * high * 0.85
        aside = math.cos(way + 1.57) * high * 0.14, math.sin(way + 1.57) * high * 0.14
        near = hub[0] + math.cos(way) * high * 0.2, hub[1] + math.sin(way) * high * 0.2
        p.shape([near, tip, (tip[0] + aside[0], tip[1] + aside[1]), (near[0] + aside[0], near[1] + aside[1])], body)
        p.line([hub, tip], rim)


def far_mills():
    p = Picture(640, 256)
    line = 66 + scenery.waves(640, 4, (2, 10), (5, 5), (9, 2))
    scenery.ridge(p, line, "c08c8c", "f4cca4")
    for x, high, turn in ((54, 42, 0.3), (150, 30, 0.9), (214, 50, 0.55), (330, 26, 0.1), (470, 44, 0.75), (560, 34, 0.2)):
        windmill(p, x, line[x] + 3, high, ("a8748a", "ecbc9c"), turn)
    return p


def near_mills():
    p = terraces(224, ((80, 74, 60), (420, 84, 80), (250, 108, 60)), 17, ("84647e", "946f86", "f0c8a8", "ffdc94"), 8)
    for x, foot, size in ((90, 76, 24), (440, 86, 30)):  # wheels that lift the brine from pan to pan
        ring = oval(p, x, foot - size, size, size) & ~oval(p, x, foot - size, size - 3, size - 3)
        p.fill(ring, "6c5070")
        for spoke in range(5):
            reach = math.cos(spoke * math.pi / 5) * size, math.sin(spoke * math.pi / 5) * size
            p.line([(x - reach[0], foot - size - reach[1]), (x + reach[0], foot - size + reach[1])], "6c5070")
        for side in (-size, size):
            p.shape([(x, foot - size - 2), (x + side * 0.7, foot), (x + side * 0.55, foot), (x, foot - size + 6)], "6c5070")
        p.box(x + size - 2, foot - size * 1.5, 120, 3, "6c5070")
        for post in range(20, 120, 24):
            p.box(x + size + post, foot - size * 1.5, 2, size * 1.5 + 40, "6c5070")
    return p


def later(p):
    """The same in less light: brighter ones would flicker behind whoever fights as he runs."""
    p.pixels[..., :3] = p.pixels[..., :3] * numpy.array((0.72, 0.66, 0.72))
    return p


# ---- the dam, by moonlight

def moonlight():
    p = scenery.sky(((0, "10182e"), (30, "162440"), (62, "1e3454"), (92, "2a4a6a"), (118, "3c667e"), (142, "568692"), (170, "74a0a4"),
                     (260, "4c7888")))
    dice = random.Random(12)
    for _ in range(90):
        p.dot(dice.randrange(640), dice.randrange(84), dice.choice(("5c7c98", "8cacb8", "d0e4e4")))
    shine(p, 180, 62, 28, "e8f0e0", "84b4bc", 90)
    for x, y, far in ((170, 54, 6), (192, 70, 8), (174, 78, 4)):
        p.disc(x, y, far, "d0dcd0")
    for x, y, width in ((330, 96, 240), (560, 60, 160), (90, 112, 210)):
        scenery.cloud(p, x, y, width, ("2c4864", "84a8b0"))
    return p


def far_aqueduct():
    """It crosses the lake on two rows of arches."""
    p = Picture(640, 256)
    body, rim = "3e647e", "8cb4bc"
    p.box(0, 20, 640, 100, body)
    for x in range(0, 640, 40):
        arch(p, x + 7, x + 33, 30, 62)
        arch(p, x + 6, x + 34, 72, 120)
    for y in (20, 65):
        p.box(0, y, 640, 1, rim)
    for x in range(0, 640, 160):
        p.box(x - 6, 8, 12, 16, body)
        p.box(x - 8, 6, 16, 3, rim)
    rows = numpy.arange(256)
    p.fill(numpy.repeat((rows >= 118)[:, None], 640, 1), "48748a")
    dice = random.Random(3)
    for _ in range(420):  # the moon on the water
        y = 118 + int(dice.random() ** 1.6 * 120)
        x = int(dice.gauss(200, 26 + (y - 118) * 0.5)) % 640
        p.box(x, y, dice.randrange(3, 12), 1, dice.choice(("7cacb4", "a8d0cc", "dcf0dc")))
    return p


def near_dam():
    """The lake's wall, and the water that it lets through."""
    p = Picture(640, 224)
    dice = random.Random(9)
    stone, dark, rim, water = "2c4a62", "243e56", "6c98a4", ("5c90a0", "9cccd0", "dcf0e8")
    for left, right, top in ((0, 150, 92), (150, 330, 64), (330, 470, 80), (470, 640, 104)):
        p.box(left, top, right - left, 224 - top, stone)
        for y in range(top + 12, 224, 12):
            for x in range(left - 14 * (y // 12 % 2), right, 28):
                p.line([(max(left, x), y), (max(left, x), y + 10)], dark)
            p.line([(left, y), (right - 1, y)], dark)
        p.box(left, top, right - left, 3, rim)
        for x in range(left + 4, right - 6, 14):
            p.box(x, top - 6, 7, 6, stone)
            p.box(x, top - 6, 7, 1, rim)
    for x, top, wide in ((60, 104, 26), (206, 82, 34), (276, 82, 34), (394, 96, 28), (548, 118, 36)):
        arch(p, x - 4, x + wide + 4, top - 6, top + 20, "142a40")
        p.box(x, top + 8, wide, 224, water[0])
        for _ in range(wide * 2):
            high = dice.randrange(8, 40)
            p.box(x + dice.randrange(wide), top + 8 + dice.randrange(130), 1, high, dice.choice(water))
        p.box(x, top + 8, wide, 2, water[2])
    return p


# ---- the court of jars, before the storm

def storm():
    p = scenery.sky(((0, "382c5a"), (26, "422f64"), (50, "52346e"), (72, "6c3c78"), (90, "8e477c"), (104, "b45480"), (118, "e07488"),
                     (136, "b85c80"), (260, "5a3c6c")))
    for x, y, width in ((120, 14, 420), (470, 24, 460), (300, 44, 380), (60, 60, 320), (560, 68, 300), (250, 84, 260), (460, 96, 200),
                        (40, 102, 180)):
        scenery.cloud(p, x, y, width, (("3a2c58", "84508c") if y < 50 else ("4a3468", "d4688c")))
    return p


def far_thorns():
    """Briars that have grown as high as hills, and a glasshouse that they have broken."""
    p = Picture(640, 256)
    scenery.ridge(p, 92 + scenery.waves(640, 6, (2, 8), (7, 3)), "64447c", "a85c8c")
    tones = ["64447c", "64447c", "64447c", "a85c8c"]
    for start, end, high in ((20, 200, -22), (130, 330, 8), (300, 520, -22), (470, 610, 14), (560, 690, -6), (-80, 50, -6)):
        bough(p, [(start, 110), (start + 20, high), (end - 20, high), (end, 110)], 7, 3, tones, 9, 4)
    for x, half in ((250, 46), (420, 30)):
        ring = oval(p, x, 96, half, half * 1.1)
        p.fill(ring & ~oval(p, x, 96, half - 3, half * 1.1 - 3), "84508c")
        for aside in (-0.5, 0, 0.5):
            p.line([(x + aside * half, 96 - half * 1.1 * math.sqrt(1 - aside * aside)), (x + aside * half, 100)], "84508c")
        p.line([(x - half, 80), (x + half, 80)], "84508c")
    return p


def near_jars():
    p = terraces(224, ((110, 96, 90), (420, 104, 110), (280, 124, 60)), 19, ("543c70", "5e447a", "9a70a4", "dc7890"), 21)
    body, rim = "4e3868", "b86490"
    for x, foot, high in ((40, 98, 46), (78, 98, 64), (128, 98, 38), (166, 98, 56), (282, 126, 40), (352, 106, 52), (396, 106, 74), (446, 106, 44),
                          (492, 106, 60)):
        half = high * 0.34
        neck = [(x + half * aside, foot - high * up) for aside, up in ((-0.5, 1), (0.5, 1), (0.34, 0.7), (-0.34, 0.7))]
        jar = oval(p, x, foot - high * 0.42, half, high * 0.44) | inside(neck, p.width, p.height)
        p.fill(jar & ~numpy.roll(jar, 1, 1), rim)
        p.fill(jar & numpy.roll(jar, 1, 1), body)
        p.box(x - half * 0.6, foot - high - 2, half * 1.2, 3, rim)
    for x in (222, 560):  # an arch for roses
        bough(p, [(x - 26, 150), (x - 34, 50), (x + 34, 50), (x + 26, 150)], 3, 3, [body, body, body, rim], 5, 4)
    return p


def draw():
    for hour, pictures in {"mills": map(later, (low_sun(), far_mills(), near_mills())), "dam": (moonlight(), far_aqueduct(), near_dam()),
                           "jars": (storm(), far_thorns(), near_jars())}.items():
        for layer, picture in zip(("sky", "far-buildings", "near-arcade"), pictures):
            picture.save(f"world/gardens/{hour}/{layer}", pivot=[0, 1])
