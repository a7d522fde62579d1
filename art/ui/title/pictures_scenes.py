"""The scenes behind title and menu, in layers that drift: each a sky, two skylines, the ground where he is, and what is
nearest. A layer that drifts is wider than the screen."""
import math
import random

import numpy

import scenery
from grain import toned
from paint import BONE, FLAME, INK, Picture, colour
from world.hill import pictures as hill

FOLDER = "ui/title/"
EARTH = ("4a3029", "34231f", "241a1b", "17141a")
WIDE = 760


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


def ground(width, height, line, cover, earth, seed):
    """The near ground: soil with stones, bones and roots, which darkens downwards."""
    p = Picture(width, height)
    dice = random.Random(seed)
    rows, columns = scenery.grid(p)
    under = rows - numpy.array(line).astype(int)[None, :]
    for layer, tone in enumerate(earth):
        p.fill(under >= (layer and 6 + layer * 6 + scenery.waves(width, seed + layer, (2, 1.5), (5, 1))), tone)
    hangs = numpy.array([dice.choice((3, 4, 4, 5, 7, 8)) for _ in range(width)])
    for tone, ends in zip(cover, (hangs + 1, hangs - 1, hangs // 5 + 1)):
        p.fill((under >= 0) & (under < ends), tone)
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


def brim(near, line):
    """The part of the ground that lies before whoever stands on it."""
    p = Picture(near.width, near.height)
    x = numpy.arange(near.width)
    before = scenery.grid(p)[0] >= (line + 6 + scenery.waves(near.width, 2, (31, 1), (57, 1)))[None, x]
    p.pixels[before] = near.pixels[before]
    return p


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

def hill_sky():
    p = scenery.glowing(hill.DUSK, (424, 214), 0.02, 0.78, reach=170, strength=0.6)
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
    scenery.town(p, line, ("a04a40", "d07850"), 46, 5, "f8c484", 30)
    scenery.belfry(p, 628, line[628] + 4, 40, ("94423c", "d88458"), "ffdca0")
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
    for at, height, lean in ((30, 108, 0.12), (84, 66, -0.2), (132, 52, 0.06), (196, 44, 0.25), (250, 50, -0.12), (306, 62, 0.1),
                             (640, 92, 0.16), (690, 118, -0.1), (736, 70, 0.2), (592, 58, -0.22)):
        set_in(p, rimmed(hill.sword(height), "e0824c"), at, line[at] + 6, lean)
    body = ground(WIDE, 220, line, ("4a3a3c", "8a6a5c", "e8a878"), EARTH, 6)
    p.pixels[body.mask] = body.pixels[body.mask]
    for at, thing in ((172, hill.shield()), (668, hill.helmet()), (330, hill.helmet())):
        set_in(p, rimmed(thing, "e0824c"), at, line[at] + 5, dice.uniform(-0.1, 0.1))
    grass(p, line, ("4a3a3c", "8a6a5c", "c08a68", "e8a878"), 420, 3)
    for at in (120, 334, 566):                                        # who lies here
        skull(p, at, line[at] + 1)
    before = brim(p, line)
    grass(before, line + 6, ("4a3a3c", "8a6a5c", "c08a68"), 300, 8, (4, 11))
    return p, before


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
        set_in(p, hill.sword(height, rag=False), x, line[x] + 60, lean, "150a12")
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


# ---- The Salt Gardens

NIGHT = ("0a0c18", "0e1222", "131a30", "1a2440", "243050", "304062", "415478", "586c90", "7888a8", "9cabc2")
SALT = ("5c6484", "98a2bc", "e4e8ee")


def moon(p, x, y, radius):
    p.disc(x, y, radius + 3, "9cabc2")
    face = p.disc(x, y, radius, "dfe4e4")
    dice = random.Random(3)
    for _ in range(26):                                              # its seas
        turn, far = dice.uniform(0, 6.3), dice.uniform(0, radius * 0.85)
        across, down = x + far * math.cos(turn), y + far * math.sin(turn)
        size = dice.uniform(2, radius * 0.16)
        p.disc(across, down, size, "c2cad2", within=face)
        p.disc(across + 1, down + 1, size * 0.7, "ccd4d8", within=face)
    across, down = p.grid()
    p.fill(face & ((across - x + 9) ** 2 + (down - y + 7) ** 2 > (radius + 2) ** 2), "aab6c6")


def stars(p, count, seed, tones, above):
    dice = random.Random(seed)
    for _ in range(count):
        x, y = dice.randrange(p.width), int(above * dice.random() ** 1.4)
        p.dot(x, y, dice.choice(tones))
        if dice.random() < 0.06:
            for right, down in ((1, 0), (-1, 0), (0, 1), (0, -1)):
                p.dot(x + right, y + down, tones[0])


def gardens_sky():
    p = scenery.glowing(NIGHT, (446, 150), 0.02, 0.62, reach=130, strength=0.45)
    stars(p, 210, 5, ("586c90", "9cabc2", "dfe4e4"), 190)
    moon(p, 446, 118, 62)
    return p


def gardens_near():
    """Salt that lies like snow, and the thorns that grew through it."""
    p = Picture(WIDE, 220)
    x = numpy.arange(WIDE)
    line = crest(x) + 112 + scenery.waves(WIDE, 15, (5, 2), (17, 0.8))
    dice = random.Random(19)
    for at, size in ((70, 1.2), (210, 0.7), (318, 0.5), (622, 0.8), (708, 1.4)):
        thorn(p, at, line[at] + 4, size * 70, -90 + dice.uniform(-12, 12), size * 5, dice)
    for at in (120, 262, 590, 664):
        crystals(p, at, line[at] + 3, dice)
    body = ground(WIDE, 220, line, SALT, ("4a5070", "343a58", "242a44", "161a2c"), 16)
    p.pixels[body.mask] = body.pixels[body.mask]
    for at in (160, 350, 580):
        skull(p, at, line[at] + 2)
    return p, brim(p, line)


def thorn(p, x, y, long, turn, thick, dice):
    """A bare branch that forks; the moon lights its upper side."""
    if thick < 0.7:
        return
    steps = max(int(long / 7), 2)
    for _ in range(steps):
        turn += dice.uniform(-16, 16)
        end = x + long / steps * math.cos(math.radians(turn)), y + long / steps * math.sin(math.radians(turn))
        p.shape([(x - thick / 2, y), (x + thick / 2, y + 1), (end[0] + thick * 0.42, end[1]), (end[0] - thick * 0.42, end[1] - 1)],
                "11121f")
        p.line([(x - thick / 2, y), (end[0] - thick * 0.42, end[1])], "586c90")
        x, y = end
        p.line([end, (x + dice.choice((-4, 4)), y - 3)], "11121f")
    for aside in (dice.uniform(-50, -20), dice.uniform(15, 45)):
        thorn(p, x, y, long * 0.66, turn + aside, thick * 0.62, dice)


def crystals(p, x, foot, dice):
    for lean in (-0.7, -0.35, 0.1, 0.45, 0.8):
        high, wide = dice.uniform(14, 34) * (1 - abs(lean) * 0.4), dice.uniform(3, 5)
        top = (x + lean * high, foot - high)
        base = x + lean * 10
        p.shape([(base - wide, foot), (top[0] - wide * 0.6, top[1] + wide), top, (top[0] + wide * 0.7, top[1] + wide * 1.4), (base + wide, foot)],
                ("586c90", "98a2bc", "e4e8ee"))
        p.line([top, (base, foot)], "c4ccda")


# ---- The Bell Foundry

FORGE = ("0b080c", "120b0e", "1b0f10", "281412", "3a1a14", "521f16", "702a18", "94381c", "ba4c22", "dc6a2c")


def foundry_sky():
    """Heat behind the pillars of the hall."""
    p = scenery.glowing(FORGE, (420, 250), 0.05, 0.5, reach=150, strength=0.75)
    for x in range(20, 640, 150):
        for side, tone in ((0, "120b0e"), (30, "3a1a14")):
            p.box(x + side, 0, 30 - side + 2, 360, tone)
        p.box(x + 2, 0, 2, 360, "281412")
        for y in range(6, 360, 22):
            p.box(x, y, 30, 1, "0b080c")
        p.shape([(x - 40, 0), (x - 4, 66), (x, 70), (x + 32, 70), (x + 36, 66), (x + 72, 0)], "120b0e")
        p.line([(x + 32, 70), (x + 36, 66), (x + 72, 0)], "521f16")
    return p


def great_bell(width, height, metal, shade=1.0):
    """Hangs from its yoke. Its metal goes from dark to light, which falls on it from the left; `shade` narrows the light."""
    p = Picture(width, height)
    x, y = p.grid()
    middle, top = width / 2, height * 0.16
    share = numpy.clip((y - top) / (height * 0.8), 0, 1)
    half = numpy.interp(share, (0, 0.03, 0.1, 0.25, 0.55, 0.78, 0.9, 0.97, 1), (0.1, 0.2, 0.25, 0.27, 0.31, 0.38, 0.46, 0.5, 0.47)) * width
    body = (abs(x - middle) < half) & (y >= top) & (y < height * 0.95)
    across = (x - middle) / half
    light = numpy.clip(numpy.cos(across * 1.3 + 0.8), 0, 1) ** shade * (len(metal) - 1)
    dice = numpy.random.default_rng(5)
    light = light + dice.standard_normal((height // 2 + 1, width // 2 + 1)).repeat(2, 0).repeat(2, 1)[:height, :width] * 0.22
    for ring in (0.12, 0.16, 0.3, 0.72, 0.76, 0.9, 0.94):            # cast in rings
        line = abs(share - ring) < 0.006
        light = light + line * 1.6 - (abs(share - ring - 0.014) < 0.008) * 1.8
    toned(p, body, numpy.array([colour(tone)[:3] for tone in metal], numpy.uint8), light)
    for step in range(-4, 5):                                        # the saints around its waist, worn away
        turn = step * 0.36
        if abs(turn) > 1.3:
            continue
        at, wide = middle + math.sin(turn) * width * 0.3, max(width * 0.028 * math.cos(turn), 1)
        foot = height * 0.62
        dark, pale = metal[max(2, int(len(metal) * 0.3))], metal[-2 if turn < 0.4 else -4]
        p.shape([(at - wide, foot), (at - wide * 0.8, foot - height * 0.13), (at, foot - height * 0.16), (at + wide * 0.8, foot - height * 0.13),
                 (at + wide, foot)], (metal[1], dark, pale), within=body)
        p.disc(at, foot - height * 0.175, wide * 0.62, (metal[1], dark, pale), within=body)
    yoke = [(0.2, 0.02), (0.8, 0.02), (0.84, 0.1), (0.66, 0.13), (0.6, 0.17), (0.4, 0.17), (0.34, 0.13), (0.16, 0.1)]
    p.shape([(a * width, b * height) for a, b in yoke], (metal[0], metal[2], metal[4]))
    for a in (0.28, 0.5, 0.72):
        p.box(a * width - 3, 0, 6, height * 0.16, (metal[0], metal[1], metal[3]))
    p.disc(middle, height * 0.955, width * 0.06, (metal[0], metal[1], metal[3]))
    return p.outline()


BRONZE = ("1a0d0c", "2e1610", "4a2416", "6c381c", "925026", "b87032", "dc9a48", "f6c878")
VERDIGRIS = ("0e0d16", "181826", "262638", "383a4a", "545058", "7c6258", "b88060", "f0b078")


def foundry_mid():
    """Moulds, chains and the ladle that pours."""
    p = Picture(WIDE, 200)
    dice = random.Random(4)
    line = 150 + scenery.waves(WIDE, 8, (3, 3))
    for x in range(20, WIDE, 64):
        high, wide = dice.randrange(26, 70), dice.randrange(24, 40)
        p.shape([(x, 160), (x + 2, 160 - high), (x + wide - 2, 160 - high), (x + wide, 160)], ("120b0e", "1b0f10", "3a1a14"))
        for band in range(8, high, 14):
            p.box(x + 1, 160 - high + band, wide - 2, 2, "3a1a14")
        p.box(x + 4, 160 - high, wide - 8, 2, dice.choice(("dc6a2c", "94381c", "521f16")))
    scenery.ridge(p, line, "1b0f10", "94381c")
    return p


def foundry_near():
    p = Picture(WIDE, 220)
    x = numpy.arange(WIDE)
    line = numpy.round(crest(x) / 6) * 6 + 112 + scenery.waves(WIDE, 25, (17, 0.8))
    dice = random.Random(21)
    for at, size in ((60, 46), (232, 30), (646, 40), (712, 60)):     # bells that cracked
        bell = great_bell(int(size * 1.5), int(size * 1.7), BRONZE[:6])
        set_in(p, rimmed(bell, "ee7a2c"), at, line[at] + 5, dice.uniform(-0.3, 0.3))
    body = ground(WIDE, 220, line, ("2a1c1c", "5c3a2c", "dc7a3c"), ("3a241e", "281816", "1a1012", "0f0a0e"), 26)
    p.pixels[body.mask] = body.pixels[body.mask]
    for _ in range(30):                                              # molten drops that have not gone out
        at = dice.randrange(8, WIDE - 8)
        p.box(at, line[at] + dice.randrange(1, 8), dice.randrange(2, 7), 1, dice.choice(FLAME[:3]))
    return p


# ---- The Silent Bell

HAZE = ("1a1020", "24142a", "321a34", "44223e", "5a2c46", "74384a", "904a50", "ac6056", "c67c60", "dc9c72", "eebc8c")


def bell_sky():
    p = scenery.glowing(HAZE, (430, 230), 0.04, 0.7, reach=180, strength=0.6)
    sun(p, 430, 170, 116, ("e4a478", "eebc8c", "f6cc9c", "fcdcae"))
    streaks(p, 430, 190, 116, "dc9c72", 14, 9)
    return p


def bell_far():
    p = Picture(WIDE, 170)
    line = 110 + scenery.waves(WIDE, 33, (2, 6), (5, 4))
    scenery.town(p, line, ("7a4450", "b87060"), 70, 15, "fcdcae", 52)
    scenery.ridge(p, line, "7a4450", "b06a5c")
    scenery.ridge(p, line + 26 + scenery.waves(WIDE, 34, (7, 4)), "5e3444", "7a4450")
    return p


def chain(p, start, end, sag, tones):
    """Links seen from the front and from the side in turn."""
    steps = int(math.dist(start, end) / 8)

    def at(share):
        share = min(max(share, 0), 1)
        return start[0] + (end[0] - start[0]) * share, start[1] + (end[1] - start[1]) * share + sag * math.sin(math.pi * share)
    for step in range(steps + 1):
        (ax, ay), (x, y), (bx, by) = (at((step + aside) / steps) for aside in (-0.7, 0, 0.7))
        if step % 2 == 0:
            long = math.hypot(bx - ax, by - ay)
            right, down = (by - ay) / long * 2, (ax - bx) / long * 2
            p.shape([(ax + right, ay + down), (bx + right, by + down), (bx - right, by - down), (ax - right, ay - down)], tones)
        else:
            link = p.disc(x, y, 5, tones)
            p.disc(x, y, 2.2, tones[0], within=link)


def belfry_arch():
    """Two piers and a beam, between which the bell hangs."""
    p = Picture(420, 400)
    stone = ("17121e", "2a2030", "8a5450")
    for x in (16, 340):
        p.box(x, 0, 64, 400, ("17121e", "261c2c", "a86458"))
        dice = random.Random(x)
        for row, y in enumerate(range(0, 400, 16)):
            p.line([(x, y), (x + 63, y)], "17121e")
            p.line([(x + 1, y + 1), (x + 40, y + 1)], "3a2a38")
            for joint in range(row % 2 * 12, 64, 24):
                p.line([(x + joint, y), (x + joint, y + 15)], "17121e")
            if dice.random() < 0.4:
                p.box(x + dice.randrange(4, 44), y + 3, 14, 10, "302434")
        p.box(x - 6, 78, 76, 10, stone)
        p.box(x - 3, 88, 70, 5, stone)
        p.box(x - 8, 330, 80, 70, stone)
    p.box(0, 0, 420, 24, stone)
    for x in range(6, 420, 28):
        p.disc(x + 8, 12, 2, "8a5450")
    return p


def chains(side, iron=("0e0d16", "3a3a48", "a08070")):
    """Hold the bell in its arch: -1 is the left side, 1 the right one."""
    p = Picture(420, 400)
    for (across, down), (end, foot), sag in (((134, 110), (50, 210), 26), ((134, 306), (44, 238), 18)):
        chain(p, (210 + side * across, down), (210 + side * end, foot), sag, iron)
    return p


def bell_near():
    p = Picture(WIDE, 220)
    x = numpy.arange(WIDE)
    line = numpy.round(crest(x) / 8) * 8 + 112
    dice = random.Random(41)
    body = ground(WIDE, 220, line, ("2e2432", "6a4a50", "e0a078"), ("4a3440", "33242f", "221a26", "14101a"), 36)
    for row in range(0, 200, 14):                                    # flags of stone
        for at in range(row * 5 % 40, WIDE, 40):
            y = int(line[min(at, WIDE - 1)]) + 9 + row
            p.line([(at, y), (at, y + 13)], INK)
    p.pixels[body.mask] = body.pixels[body.mask]
    for at in (70, 112, 200, 640, 690):                              # candles of those who waited for the bell
        for aside in range(-8, 10, 6):
            foot, high = line[at] + 2, dice.randrange(5, 15)
            p.box(at + aside, foot - high, 4, high, (BONE[0], BONE[1], BONE[3]))
            p.shape([(at + aside, foot - high), (at + aside + 2, foot - high - 7), (at + aside + 4, foot - high)], FLAME[2])
            p.box(at + aside + 1.5, foot - high - 3, 1, 3, FLAME[3])
    for at in (150, 586):
        skull(p, at, line[at] + 1)
    return p


def front(body, rim, seed, blades=(10, 34)):
    """Dark and close: passes before everything."""
    p = Picture(900, 150)
    line = 130 + scenery.waves(900, seed, (2, 8), (5, 5), (13, 2))
    scenery.ridge(p, line, body, rim)
    grass(p, line, (body, body, rim), 300, seed, blades)
    return p


def draw():
    hill_sky().save(FOLDER + "hill/sky")
    hill_sky().cut(322, 106, 180, 172).save("ui/extras/dusk")          # behind a habit that is tried on, and behind their row
    hill_sky().cut(56, 196, 528, 46).save("ui/extras/dusk-row")
    hill_clouds(3, ("481620", "d8643a"), 5, 110).save(FOLDER + "hill/clouds")
    hill_clouds(11, ("30101c", "8a2a28"), 4, 90).save(FOLDER + "hill/high-clouds")
    hill_far().save(FOLDER + "hill/far", pivot=[0.5, 0])
    hill_mid().save(FOLDER + "hill/mid", pivot=[0.5, 0])
    for zone, ground_and_brim in (("hill", hill_near()), ("gardens", gardens_near())):
        for name, picture in zip(("near", "brim"), ground_and_brim):
            picture.save(f"{FOLDER}{zone}/{name}", pivot=[0.5, 0])
    hill_front().save(FOLDER + "hill/front", pivot=[0.5, 0])
    rimmed(hill.sword(74), "e0824c").save(FOLDER + "hill/sword", pivot=[0.5, 0.08])
    rays().save(FOLDER + "rays")
    gardens_sky().save(FOLDER + "gardens/sky")
    front("0c0e1a", "242a44", 52).save(FOLDER + "gardens/front", pivot=[0.5, 0])
    foundry_sky().save(FOLDER + "foundry/sky")
    great_bell(230, 270, BRONZE, 1.7).save(FOLDER + "foundry/bell", pivot=[0.5, 1])
    foundry_mid().save(FOLDER + "foundry/mid", pivot=[0.5, 0])
    foundry_near().save(FOLDER + "foundry/near", pivot=[0.5, 0])
    front("0a070a", "281412", 53, (3, 8)).save(FOLDER + "foundry/front", pivot=[0.5, 0])
    bell_sky().save(FOLDER + "bell/sky")
    bell_far().save(FOLDER + "bell/far", pivot=[0.5, 0])
    belfry_arch().save(FOLDER + "bell/arch", pivot=[0.5, 1])
    great_bell(214, 250, VERDIGRIS, 3.2).save(FOLDER + "bell/bell", pivot=[0.5, 0.93])
    for name, side in (("left", -1), ("right", 1)):
        chains(side).save(f"{FOLDER}bell/chains-{name}", pivot=[0.5, 1])
        chains(side, ("808080", "ffffff", "ffffff")).save(f"{FOLDER}bell/chains-{name}-lit", pivot=[0.5, 1])
    bell_near().save(FOLDER + "bell/near", pivot=[0.5, 0])
