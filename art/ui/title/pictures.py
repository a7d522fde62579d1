"""What is seen before a game begins: the opening and attract clips, the title, the menu's backgrounds and the slots."""
import math
import random

import numpy
from PIL import Image, ImageDraw, ImageFont

from paint import ASH, BONE, CLOTH, FLAME, GOLD, INK, IRON, LEATHER, PICTURES, RED, STONE, Picture, colour, moved
from story.cutscenes.pictures import HEIGHT, NIGHT, WIDTH, ash, evening, hill, tower

FOLDER = "ui/title/"
LETTERS = "/usr/share/fonts/opentype/ebgaramond/EBGaramond08-Regular.otf"


def letters(words, size, stroke=0):
    """Rows of pixels, without smoothing."""
    font = ImageFont.truetype(LETTERS, size)
    sheet = Image.new("L", (280, 110))
    ImageDraw.Draw(sheet).text((0, size), words, 255, font, anchor="ls", stroke_width=stroke)
    found = numpy.array(sheet) > 150
    return found[:, :numpy.flatnonzero(found.any(0))[-1] + 1]


def title():
    """Gilt letters; the last word has caught fire at its foot."""
    p = Picture(280, 110)
    found, burning = numpy.zeros((110, 280), bool), numpy.zeros((110, 280), bool)
    of, ash_word = letters("of", 26), letters("ASH", 56, 1)
    start = (280 - of.shape[1] - ash_word.shape[1] - 14) // 2
    for word, x, foot, into in ((letters("PILGRIM", 56, 1), None, 49, found), (of, start, 96, found),
                                (ash_word, start + of.shape[1] + 14, 103, burning)):
        size = 26 if word is of else 56
        x = (280 - word.shape[1]) // 2 if x is None else x
        top = foot - size
        into[max(top, 0):foot + 6, x:x + word.shape[1]] |= word[max(-top, 0):size + 6]
    both = found | burning
    p.fill(moved(both, 1, 1) | moved(both, 1, 2) | moved(both, 2, 2), RED[0])
    gilt = numpy.array([colour(tone) for tone in ("6e3f1a", "94602a", "b8802f", "dba043", "edc26a", "ffe49a")], numpy.uint8)
    across, down = p.grid()
    dither = numpy.array([[0, 2], [3, 1]])[(down.astype(int) % 2), (across.astype(int) % 2)] / 4 - 0.4
    height = numpy.where(down < 52, (down - 8) / 41, (down - 62) / 41)
    shine = 4.4 - 3.1 * numpy.clip(height, 0, 1) + 1.2 * (abs(height - 0.42) < 0.05) + dither
    p.pixels[both] = gilt[numpy.clip(numpy.round(shine), 0, 5).astype(int)][both]
    p.fill(both & ~(moved(both, 1, 0) & moved(both, 0, 1)), "fff0bc")
    p.fill(both & ~(moved(both, -1, 0) & moved(both, 0, -1)), "7a4a20")
    chance = random.Random(5)
    ember = numpy.array([chance.gauss(0, 1) for _ in range(280)])
    ember = 91 + 4 * numpy.convolve(ember, (0.3, 0.6, 1, 0.6, 0.3), "same")
    for depth, tone in ((0, RED[2]), (2, FLAME[0]), (4, FLAME[1]), (7, FLAME[2]), (9, FLAME[3])):
        p.fill(burning & (down > ember[None, :] + depth), tone)
    p.outline()
    for _ in range(46):                                              # sparks that leave it
        x, y = chance.randrange(start + of.shape[1] + 10, start + of.shape[1] + ash_word.shape[1] + 22), 109 - abs(chance.gauss(0, 20))
        if not p.mask[int(y), x]:
            p.dot(x, y, chance.choice(FLAME[:3]))
    for side in (1, -1):                                             # two swords that point away from the words
        def at(x):
            return 140 + side * x
        near = 140 - start + 12
        p.line([(at(near + 4), 85), (at(132), 85)], IRON[4])
        p.line([(at(near + 4), 86), (at(130), 86)], IRON[2])
        p.line([(at(near + 8), 81), (at(near + 8), 90)], GOLD[2])
        p.line([(at(near), 85), (at(near + 7), 85)], LEATHER[3])
        p.line([(at(near), 86), (at(near + 7), 86)], LEATHER[1])
        p.disc(at(near - 1) + 0.5, 86, 1.5, GOLD[2])
    return p.outline()


def shade():
    """Night from the left, so that words can be read on any picture."""
    p = Picture(360, 360)
    across, down = p.grid()
    dither = numpy.array([[0, 8, 2, 10], [12, 4, 14, 6], [3, 11, 1, 9], [15, 7, 13, 5]])[down.astype(int) % 4, across.astype(int) % 4] / 16
    dark = numpy.clip(1 - across / 350, 0, 1) ** 0.8 * 10
    p.pixels[..., :3] = colour("0a060c")[:3]
    p.pixels[..., 3] = numpy.floor(dark + dither).astype(numpy.uint8) * 21
    return p


def sky(tones, horizon=150):
    p = Picture(WIDTH, HEIGHT)
    for y in range(HEIGHT):
        share = min(y / horizon, 1) * (len(tones) - 1)
        p.box(0, y, WIDTH, 1, tones[min(int(share) + (y % 2 == 0 and share % 1 > 0.6), len(tones) - 1)])
    return p


def pilgrim(p, x, foot, stride=0.0):
    """His outline, with the ring of candles over his hood."""
    for side in (1, -1):
        step = side * stride * 5
        p.shape([(x - 2, foot - 12), (x + 2, foot - 12), (x + step + 2, foot), (x + step - 1, foot)], INK)
    p.shape([(x - 9 - abs(stride) * 2, foot - 6), (x - 4, foot - 24), (x + 3, foot - 25), (x + 6, foot - 7)], INK)
    p.disc(x + 1, foot - 27, 4, INK)
    p.line([(x + 4, foot - 15), (x + 19, foot - 5)], IRON[3])
    for right in (-5, -2, 4, 7):
        top = foot - 34 + (right in (-5, 7))
        p.box(x + right, top, 1, 3, BONE[2])
        p.dot(x + right, top - 1, FLAME[3])


def sword(p, x, foot, height, lean, tone):
    top = (x + lean, foot - height)
    p.shape([(x - 1, foot), (top[0] - 1, top[1]), (top[0] + 1, top[1]), (x + 1, foot)], tone)
    p.box(x + lean * 0.75 - height / 7, foot - height * 0.75, height / 3.5, 2, tone)
    p.disc(*top, 2, tone)


def swords(chance):
    p = evening(150, (240, 104, 38))
    hill(p, [(0, 140), (90, 128), (180, 142), (WIDTH, 126)], NIGHT[2])
    for x in range(6, WIDTH, 19):
        sword(p, x, 144, chance.randrange(18, 30), chance.randrange(-4, 5), NIGHT[2])
    hill(p, [(0, 168), (140, 160), (225, 138), (260, 138), (WIDTH, 154)], INK)
    for x, foot, height, lean in ((172, 156, 36, -5), (200, 148, 50, 3), (284, 148, 62, 6), (308, 154, 34, -2)):
        sword(p, x, foot, height, lean, INK)
    pilgrim(p, 238, 139, 0.5)
    return p


def gardens(chance):
    p = sky(["0b0d18", "121829", "1c2740", "2c3c58", "47597a"])
    p.disc(246, 48, 24, "2c3c58")
    p.disc(246, 48, 19, (IRON[3], IRON[4], IRON[4]))
    for step, tone in enumerate(("47597a", "6b7a92", "97a2b0", "c5c9c6")):
        left, top = 216 - step * 18, 96 + step * 17
        p.shape([(left - 60, HEIGHT), (left, top), (WIDTH, top), (WIDTH, HEIGHT)], "1c2740")
        p.box(left, top, WIDTH, 4, tone)
        for x in range(left + 8, WIDTH, 23):
            p.box(x + 5, top + 4, 1, chance.randrange(3, 11), tone)
            for _ in range(3):
                knee = (x + chance.randrange(-5, 6), top - chance.randrange(4, 9))
                p.line([(x, top - 1), knee, (knee[0] + chance.randrange(-5, 6), knee[1] - 5)], INK)
    hill(p, [(0, 160), (120, 166), (210, 164), (WIDTH, 176)], INK)
    pilgrim(p, 188, 165, 0.5)
    return p


def bell(p, x, top, size, tones):
    half = [(0.18, 0), (0.34, 0.14), (0.4, 0.6), (0.52, 0.86), (0.66, 1)]
    return p.shape([(x + side * across * size, top + down * size) for side in (1, -1) for across, down in half[::side]], tones)


def foundry(chance):
    p = sky(["0c0a10", "170f12", "2a1412", "4a1c12", "8a3416"], 170)
    for x in range(10, WIDTH, 44):
        p.box(x, chance.randrange(70, 110), 12, 110, "170f12")
    for y in range(0, 44, 5):
        p.box(237 - y % 2, y, 3 + y % 2 * 2, 4, IRON[1])
    body = bell(p, 238, 42, 84, (FLAME[0], INK, STONE[2]))
    for y, tone in ((108, RED[0]), (114, RED[1]), (119, FLAME[0]), (123, FLAME[1])):
        p.shape([(0, y), (WIDTH, y), (WIDTH, 130), (0, 130)], tone, body)
    for x in (196, 221, 250, 277):
        p.box(x, 126, 1, chance.randrange(8, 30), FLAME[2])
    p.box(160, 158, 160, 10, (FLAME[0], FLAME[1], FLAME[3]))
    hill(p, [(0, 152), (172, 152), (184, 164), (296, 164), (306, 150), (WIDTH, 150)], INK)
    pilgrim(p, 162, 152, 0.5)
    return p


def belfry(chance):
    p = evening(160, (240, 66, 50))
    for x in range(-6, WIDTH, 22):
        tower(p, x + chance.randrange(10), 172, 12 + chance.randrange(8), 14 + chance.randrange(30), NIGHT[2])
    for x in (208, 264):
        p.box(x, 36, 8, 70, INK)
    p.shape([(200, 38), (240, -4), (280, 38), (264, 50), (252, 39), (228, 39), (216, 50)], INK)
    p.shape([(204, 100), (276, 100), (282, HEIGHT), (198, HEIGHT)], INK)
    p.box(239, 38, 2, 54, INK)
    bell(p, 240, 50, 30, INK)
    for side in (1, -1):  # the two chains on the clapper
        for link in range(34):
            p.box(240 + side * link * 3, 90 + link * 3.4 - link * link * 0.045, 2, 2, INK)
    p.box(238, 124, 4, 9, FLAME[1])
    hill(p, [(0, 166), (90, 162), (170, 170), (WIDTH, 166)], INK)
    pilgrim(p, 176, 169, 0.5)
    return p


def falling_ash():
    """Twice as high as the screen and the same in both halves, so that it can fall for ever."""
    half, p = Picture(WIDTH, HEIGHT), Picture(WIDTH, HEIGHT * 2)
    ash(half, random.Random(8), 110)
    p.pixels = numpy.vstack([half.pixels, half.pixels])
    return p


def opening(share):
    """An ember catches, lights its candle, and is gone."""
    p = Picture(WIDTH, HEIGHT)
    p.box(0, 0, WIDTH, HEIGHT, "000000")
    light = math.sin(math.pi * share) ** 0.8
    for radius, tone in ((70, NIGHT[0]), (50, NIGHT[1]), (34, NIGHT[2]), (20, NIGHT[3])):
        p.disc(160, 82, radius * light, tone)
    p.box(154, 94, 12, 34, (BONE[0], BONE[1], BONE[2]) if light > 0.6 else STONE[1 + (light > 0.3)])
    sway = math.sin(share * 19) * 2
    for size, tone in ((1, FLAME[1]), (0.7, FLAME[2]), (0.4, FLAME[3])):
        wide, high = 1 + 4 * size * light, 2 + 22 * size * light
        p.shape([(160, 93), (160 - wide, 93 - high * 0.3), (160 + sway * size, 93 - high), (160 + wide, 93 - high * 0.3)], tone)
    return p


def road(share):
    """He walks on under the sun that does not set. Every layer repeats after one run of the clip."""
    p = evening(140, (220, 84, 30))
    for x in range(-80, WIDTH + 160, 80):
        for right, width, height in ((0, 14, 40), (24, 10, 22), (52, 18, 28)):
            tower(p, x + right - round(share * 80), 146, width, height, NIGHT[2])
    p.box(0, 144, WIDTH, 40, INK)
    for x in range(-160, WIDTH + 320, 160):
        for right, height, lean in ((10, 30, -3), (58, 44, 4), (112, 24, 1)):
            sword(p, x + right - round(share * 160), 146, height, lean, INK)
    pilgrim(p, 130, 144, math.sin(share * 12 * math.pi))
    chance = random.Random(4)
    for _ in range(90):
        x, y = chance.randrange(WIDTH), chance.randrange(HEIGHT)
        p.dot((x - share * WIDTH) % WIDTH, (y + share * HEIGHT) % HEIGHT, chance.choice(ASH[2:]))
    return p


def frame(edge, ground):
    p = Picture(24, 24)
    p.shape([(3, 0), (21, 0), (24, 3), (24, 21), (21, 24), (3, 24), (0, 21), (0, 3)], (edge, ground, edge))
    for x, y in ((3, 3), (20, 3), (3, 20), (20, 20)):
        p.dot(x, y, edge)
    return p


def line(width):
    p = Picture(width, 47)
    for x in range(width):
        p.pixels[45, x] = colour(GOLD[1], int(min(x, width - x, 60) * 2))
    return p


def medals(name):
    """The display's medal: among rays once the penitence is completed, grey and cracked once it is abandoned."""
    plain = Picture(17, 17)
    plain.pixels = numpy.array(Image.open(PICTURES / f"ui/display/medal-{name}.png").convert("RGBA"))
    current, completed, abandoned = (Picture(23, 23) for _ in range(3))
    completed.shape([(11.5 + math.sin(i * math.pi / 8) * (8 if i % 2 else 12.5),
                      11.5 + math.cos(i * math.pi / 8) * (8 if i % 2 else 12.5)) for i in range(16)], GOLD[3])
    for p in (current, completed, abandoned):
        p.paste(plain, 3, 3)
    abandoned.pixels[..., :3] = abandoned.pixels[..., :3].mean(axis=2, keepdims=True) * 0.7
    abandoned.line([(15, 4), (11, 10), (13, 13), (8, 19)], INK)
    for state, p in (("current", current), ("completed", completed), ("abandoned", abandoned)):
        p.save(f"{FOLDER}medals/{name}-{state}")


def draw():
    title().save(FOLDER + "title")
    shade().save(FOLDER + "shade")
    for index, paint in enumerate((swords, gardens, foundry, belfry)):
        paint(random.Random(index)).save(f"{FOLDER}background-{index}")
    falling_ash().save(FOLDER + "ash")
    for index in range(22):
        opening((index + 0.5) / 22).save(f"{FOLDER}opening/{index:02}")
    for index in range(80):
        road(index / 80).save(f"{FOLDER}attract/{index:02}")
    for name, dim, lit, ground in (("normal", STONE[3], GOLD[2], CLOTH[0]), ("plus", RED[1], RED[3], "240a10"),
                                   ("finished", IRON[2], IRON[4], IRON[0])):
        frame(dim, ground + "c8").save(f"{FOLDER}slot-{name}", border=6)
        frame(lit, ground + "f4").save(f"{FOLDER}slot-{name}-selected", border=6)
    line(614).save(FOLDER + "line-long")
    line(493).save(FOLDER + "line-short")
    for name in ("PE01", "PE02", "PE03"):
        medals(name)
