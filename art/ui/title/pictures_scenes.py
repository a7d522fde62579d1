"""The scenes behind title and menu, in layers that drift: each a sky, two skylines, the ground where he is, and what is
nearest. A layer that drifts is wider than the screen."""
import math
import random

import numpy

import scenery
from paint import BONE, FLAME, GOLD, INK, IRON, RED, STONE, Picture, colour
from world.hill import pictures as hill

FOLDER = "ui/title/"
WIDE = 760


def glowing(tones, light, top=0.0, bottom=1.0, width=640, height=360, reach=150, strength=0.5):
    """A sky whose bands bend around a light at (x, y), and fray in long strokes."""
    p = Picture(width, height)
    x, y = p.grid()
    away = numpy.hypot(x - light[0], (y - light[1]) * 1.15)
    shade = top + (bottom - top) * numpy.minimum(y / light[1], 1) ** 1.25
    shade = shade * (1 - strength * 0.5) + strength * numpy.exp(-away / reach)
    rows, columns = scenery.grid(p)
    dice = numpy.random.default_rng(7)
    strokes = dice.random((height // 2 + 1, width // 9 + 2))[rows // 2, (columns + rows * 5) // 9 % (width // 9 + 1)]
    index = numpy.clip(shade * len(tones) + (strokes - 0.5) * 0.55, 0, len(tones) - 1).astype(int)
    p.pixels[:] = numpy.array([colour(tone) for tone in tones], numpy.uint8)[index]
    return p


def sun(p, x, y, radius, tones):
    """Its edge trembles in the heat, and streaks of haze lie before its foot."""
    across, down = p.grid()
    for step, tone in enumerate(tones):
        size = radius - step * radius * 0.045 + numpy.sin(down * 0.9 + step) * 0.8
        p.fill((across - x) ** 2 + (down - y) ** 2 <= size ** 2, tone)
    return p


def streaks(p, x, y, radius, tone, count, seed):
    dice = random.Random(seed)
    for _ in range(count):
        down = y + radius * dice.uniform(-0.15, 0.95)
        long = radius * dice.uniform(0.2, 0.9)
        start = x + radius * dice.uniform(-1.3, 1.1) - long / 2
        p.box(start, down, long, dice.choice((1, 1, 2)), tone)
        p.box(start + long * 0.2, down + 1, long * 0.5, 1, tone)


def spire(p, x, foot, width, height, tone, rim, window):
    """A tower with a steep roof, lit from behind on its left."""
    p.box(x - width / 2, foot - height, width, height + 12, tone)
    p.shape([(x - width / 2 - 2, foot - height), (x, foot - height - width * 1.9), (x + width / 2 + 2, foot - height)], tone)
    p.box(x - width / 2, foot - height, 1, height, rim)
    p.line([(x - width / 2 - 2, foot - height), (x, foot - height - width * 1.9)], rim)
    if window and width > 7:
        p.box(x - 1, foot - height + width * 0.6, 2, 4, window)


def town(p, line, tones, count, seed, window, tallest=34, places=(0, WIDE)):
    body, rim = tones
    dice = random.Random(seed)
    for _ in range(count):
        x = dice.uniform(*places)
        spire(p, x, line[int(x) % p.width] + 3, dice.randrange(6, 15), dice.uniform(8, tallest), body, rim,
              window if dice.random() < 0.4 else None)


def belfry(p, x, foot, size, tones, window):
    """The tower of the bell, from afar."""
    body, rim = tones

    def part(points, tone=body):
        p.shape([(x + right * size, foot - up * size) for right, up in points], tone)
    part([(-0.34, -0.2), (-0.26, 1.5), (0.26, 1.5), (0.34, -0.2)])
    part([(-0.34, 1.5), (-0.34, 1.62), (0.34, 1.62), (0.34, 1.5)])
    for side in (-0.26, -0.04, 0.18):
        part([(side, 1.6), (side, 2.15), (side + 0.08, 2.15), (side + 0.08, 1.6)])
    part([(-0.4, 2.12), (0, 3.1), (0.4, 2.12)])
    part([(-0.02, 3), (-0.02, 3.4), (0.02, 3.4), (0.02, 3)])
    part([(-0.16, 1.75), (-0.1, 2.05), (0.1, 2.05), (0.16, 1.75)])
    p.line([(x - 0.4 * size, foot - 2.12 * size), (x, foot - 3.1 * size)], rim)
    p.line([(x - 0.26 * size, foot - 1.5 * size), (x - 0.34 * size, foot)], rim)
    p.box(x - 1, foot - size, 3, 6, window)


def ground(width, height, line, cover, earth, seed, depths=None):
    """The near ground: soil with stones, bones and roots, which darkens downwards."""
    p = scenery.soil(width, height, [int(y) for y in line], cover, earth, seed)
    dice = random.Random(seed)
    rows, columns = scenery.grid(p)
    under = rows - numpy.array(line).astype(int)[None, :]
    for _ in range(width // 14):
        x = dice.randrange(8, width - 20)
        y = int(line[x]) + dice.randrange(16, 60)
        size = dice.randrange(3, 9)
        p.shape([(x, y + size * 0.7), (x + size * 0.3, y), (x + size * 1.2, y - 1), (x + size * 1.8, y + size * 0.5), (x + size, y + size)],
                (earth[-1], earth[2], earth[1]), within=p.mask & (under > 10))
    for _ in range(width // 60):                                     # roots
        x, y = dice.randrange(10, width - 10), 0
        y, lean = line[x] + 8, dice.uniform(-1, 1)
        points = [(x, y)]
        for _ in range(6):
            x, y = x + lean * 6 + dice.uniform(-5, 5), y + dice.uniform(4, 10)
            points.append((x, y))
        p.line(points, earth[0])
        p.line([(x + 1, y) for x, y in points[:4]], earth[1])
    fade = numpy.clip((under - 26) / 70, 0, 1)
    for step in range(1, 5):                                         # into the dark
        deep = (fade * 4 + ((rows + columns) % 2) * 0.35 >= step) & p.mask
        p.pixels[deep, :3] = (p.pixels[deep, :3] * 0.62 + numpy.array(colour(INK)[:3]) * 0.38).astype(numpy.uint8)
    return p


def grass(p, line, tones, count, seed, long=(6, 15), places=None):
    """Blades in the wind, on a line."""
    dice = random.Random(seed)
    for _ in range(count):
        x = dice.uniform(*(places or (0, p.width - 1)))
        high, lean = dice.uniform(*long), dice.uniform(0.1, 0.7)
        y = line[int(x)] + 2
        tone = dice.choice(tones)
        p.line([(x, y), (x + lean * high * 0.3, y - high * 0.6), (x + lean * high, y - high)], tone)


def set_in(p, picture, x, foot, lean=0.0, tone=None):
    """Pastes a picture by its foot, leaning by `lean` pixels for each pixel of height; `tone` makes it an outline."""
    pixels = picture.pixels
    for row in range(picture.height):
        y = int(foot) - picture.height + row
        shift = round(x - picture.width / 2 + lean * (picture.height - row))
        if not 0 <= y < p.height:
            continue
        there = numpy.flatnonzero(pixels[row, :, 3])
        there = there[(there + shift >= 0) & (there + shift < p.width)]
        p.pixels[y, there + shift] = colour(tone) if tone else pixels[row, there]


def rimmed(picture, tone):
    """Lit from behind: the left edge glows."""
    mask = picture.mask
    edge = mask & ~numpy.roll(mask, 1, 1)
    picture.fill(numpy.roll(edge, 1, 1) & mask, tone)
    return picture


# ---- The Hill of Swords

DUSK = ("1c0b16", "260d18", "32101b", "40131e", "521820", "661c22", "7c2224", "922a26", "a8362a", "bc4630", "ce5a38", "dc7244",
        "e88c54", "f2a868", "f8c484")


def hill_sky():
    p = glowing(DUSK, (424, 214), 0.02, 0.78, reach=170, strength=0.6)
    sun(p, 424, 196, 92, ("f8b070", "fcc888", "ffdca0", "ffe8b4"))
    streaks(p, 424, 196, 92, "f2a868", 16, 4)
    return p


def hill_clouds(seed, tones, count, high):
    """Drifts for ever: it repeats after 640 pixels."""
    p = Picture(640, high)
    dice = random.Random(seed)
    for number in range(count):
        width = dice.uniform(90, 170)
        scenery.cloud(p, int(width * 0.6 + (640 - width * 1.2) * number / max(count - 1, 1)), dice.randrange(14, high - 16), width, tones)
    return p


def hill_far():
    """The town below the bell."""
    p = Picture(WIDE, 170)
    line = 118 + scenery.waves(WIDE, 3, (1, 7), (4, 4), (11, 1.5))
    town(p, line, ("a04a40", "d07850"), 46, 5, "f8c484", 30)
    belfry(p, 628, line[628] + 4, 40, ("94423c", "d88458"), "ffdca0")
    scenery.ridge(p, line, "a04a40", "cc7450")
    rows, columns = scenery.grid(p)
    for step, tone in enumerate(("a8523f", "b45c44", "c06a4a")):      # mist at its foot
        p.fill((rows > 136 + step * 10) & p.mask & ((columns // 7 + rows // 2 * 3) % (4 - step) == 0), tone)
    return p


def hill_mid():
    p = Picture(WIDE, 170)
    line = 96 + scenery.waves(WIDE, 8, (1, 12), (3, 7), (13, 1.5))
    dice = random.Random(12)
    for _ in range(54):
        x, height = dice.randrange(6, WIDE - 6), dice.randrange(22, 46)
        one = hill.sword(height)
        set_in(p, one, x, line[x] + 4, dice.uniform(-0.35, 0.35), "5a2830" if dice.random() < 0.7 else "6c3436")
    scenery.ridge(p, line, "5a2830", "a8523f")
    scenery.ridge(p, line + 16 + scenery.waves(WIDE, 9, (5, 3), (9, 2)), "4a2029", "6c3436")
    scenery.ridge(p, line + 40 + scenery.waves(WIDE, 10, (4, 4), (7, 2)), "3a1a23", "56282e")
    return p


def crest(x):
    """Where the near ground begins, in the row of its picture."""
    return 66 - 26 * numpy.exp(-((x - 470) / 210.0) ** 2) + 12 * numpy.exp(-((x - 60) / 120.0) ** 2) * -1


def hill_near():
    """He kneels on the flat crest of this one."""
    p = Picture(WIDE, 220)
    x = numpy.arange(WIDE)
    line = crest(x) + 110 + scenery.waves(WIDE, 5, (9, 1.2), (23, 0.7))
    dice = random.Random(9)
    for at, height, lean in ((36, 108, 0.12), (96, 66, -0.2), (140, 88, 0.06), (196, 60, 0.25), (248, 96, -0.12), (300, 62, 0.1),
                             (640, 92, 0.16), (690, 118, -0.1), (736, 70, 0.2), (592, 58, -0.22)):
        set_in(p, rimmed(hill.sword(height), "e0824c"), at, line[at] + 6, lean)
    body = ground(WIDE, 220, line, ("4a3a3c", "8a6a5c", "e8a878"), hill.EARTH, 6)
    p.pixels[body.mask] = body.pixels[body.mask]
    for at, thing in ((172, hill.shield()), (668, hill.helmet()), (276, hill.helmet())):
        set_in(p, rimmed(thing, "e0824c"), at, line[at] + 5, dice.uniform(-0.1, 0.1))
    grass(p, line, ("4a3a3c", "8a6a5c", "c08a68", "e8a878"), 420, 3)
    for at in (120, 334, 566):                                        # who lies here
        skull(p, at, line[at] + 1)
    return p


def skull(p, x, foot):
    p.shape([(x - 5, foot - 3), (x - 5, foot - 8), (x - 2, foot - 11), (x + 3, foot - 11), (x + 6, foot - 8), (x + 5, foot - 3),
             (x + 3, foot), (x - 2, foot)], (BONE[0], BONE[1], BONE[3]))
    p.box(x - 1, foot - 7, 2, 3, INK)
    p.box(x + 3, foot - 7, 2, 3, INK)


def hill_front():
    """Dark and close: passes before everything."""
    p = Picture(900, 150)
    line = 128 + scenery.waves(900, 2, (2, 9), (5, 5), (13, 2))
    for x, height, lean in ((46, 210, 0.16), (860, 170, -0.2)):
        set_in(p, hill.sword(height), x, line[x] + 60, lean, "150a12")
    scenery.ridge(p, line, "150a12", "3a1a20")
    grass(p, line, ("150a12", "150a12", "2a121a"), 520, 4, (10, 34))
    return p


def rays():
    """Beams of the sun, as faint as breath."""
    p = Picture(440, 440)
    x, y = p.grid()
    turn, away = numpy.arctan2(y - 220, x - 220), numpy.hypot(x - 220, y - 220)
    beam = sum(numpy.sin(turn * often + at) for often, at in ((7, 0.4), (11, 2), (17, 4.4)))
    strength = numpy.clip(beam - 0.5, 0, 1.6) * numpy.clip(1 - away / 218, 0, 1) * numpy.clip((away - 70) / 40, 0, 1)
    p.pixels[..., :3] = colour("ffc080")[:3]
    p.pixels[..., 3] = numpy.round(strength * 5).astype(numpy.uint8) * 9
    return p


def draw():
    hill_sky().save(FOLDER + "hill/sky")
    hill_clouds(3, ("481620", "d8643a"), 5, 110).save(FOLDER + "hill/clouds")
    hill_clouds(11, ("30101c", "8a2a28"), 4, 90).save(FOLDER + "hill/high-clouds")
    hill_far().save(FOLDER + "hill/far", pivot=[0.5, 0])
    hill_mid().save(FOLDER + "hill/mid", pivot=[0.5, 0])
    hill_near().save(FOLDER + "hill/near", pivot=[0.5, 0])
    hill_front().save(FOLDER + "hill/front", pivot=[0.5, 0])
    rays().save(FOLDER + "rays")
