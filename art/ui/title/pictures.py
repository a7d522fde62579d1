"""What is seen before a game begins: the opening clip, the title and the slots. pictures_scenes.py has what lies behind them."""
import math
import random

import numpy
from PIL import Image, ImageDraw, ImageFont

from grain import dithered, finer, folds, toned
from paint import BONE, CLOTH, FLAME, GOLD, INK, IRON, LEATHER, PICTURES, RED, STONE, Picture, colour, moved
from scenery import glowing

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
    down = p.grid()[1]
    height = numpy.where(down < 52, (down - 8) / 41, (down - 62) / 41)
    toned(p, both, finer(GOLD), 5.6 - 3.2 * numpy.clip(height, 0, 1) + 1.2 * (abs(height - 0.42) < 0.05) + dithered(p) - 0.5)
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
    p.pixels[..., :3] = colour("0a060c")[:3]
    p.pixels[..., 3] = numpy.floor((1 - numpy.clip(p.grid()[0] / 350, 0, 1) ** 2) * 9 + dithered(p)).astype(numpy.uint8) * 21
    return p


def nightfall():
    """Night from below, behind what is said in a cutscene."""
    p = Picture(640, 100)
    rows = p.grid()[1]
    p.pixels[..., :3] = colour("08060c")[:3]
    p.pixels[..., 3] = numpy.floor(numpy.clip(rows / 64, 0, 1) * 9 + dithered(p)).astype(numpy.uint8) * 24
    return p


def opening(share):
    """An ember catches, lights its candle, and is gone."""
    light = min(share * 3, 1) * min((1 - share) * 4, 1)
    p = glowing(("000000", "080507", "150b0b", "27130f", "3e1d12", "5a2a16", "7c3c1b", "a45524", "cc7a34"), (320, 152), 0, 0.02, reach=74 + 30 * light,
                strength=0.95 * light)
    wick = 176
    body = p.shape([(303, wick + 6), (306, wick + 1), (312, wick - 1), (329, wick + 2), (337, wick + 5), (338, 290), (302, 290)], BONE[1])
    across, down = p.grid()
    wax = finer(("241a1a", *BONE, FLAME[3]))
    glow = numpy.clip(1.25 - (down - wick) / (30 + 74 * light), 0, 1) * 9 * light + 1.1 - abs(across - 316) * 0.09 + folds(360, 640, 4, 7, 0.5) + dithered(p) - 0.5
    toned(p, body, wax, glow)
    p.fill(body & (down + dithered(p) * 46 > 262), "000000")
    for x, long in ((304, 30), (311, 12), (325, 46), (333, 22)):     # wax that ran down
        for row in range(long):
            tone = wax[int(numpy.clip(glow[wick + 8 + row, x] + 2, 0, len(wax) - 1))]
            p.pixels[wick + 6 + row, x:x + 3, :3] = tone
        p.pixels[wick + 6 + long:wick + 9 + long, x - 1:x + 4, :3] = tone
    p.line([(320, wick + 1), (320, wick - 7), (321, wick - 9)], "1a1010")
    p.box(320, wick - 10, 2, 2, FLAME[1] if share < 0.9 else FLAME[0])
    sway = math.sin(share * 19) * 3
    for size, tone in ((1, FLAME[0]), (0.86, FLAME[1]), (0.66, "ffa83c"), (0.5, FLAME[2]), (0.3, FLAME[3])):
        wide, high = 11 * size * light, (4 + 62 * size) * light
        foot = wick - 3
        if light > 0.1:
            p.shape([(320.5, foot), (320 - wide * 0.7, foot - high * 0.1), (320 - wide, foot - high * 0.3), (320 - wide * 0.55 + sway * 0.3, foot - high * 0.62),
                     (320 + sway * size, foot - high), (320 + wide * 0.5 + sway * 0.4, foot - high * 0.58), (320 + wide, foot - high * 0.28),
                     (320 + wide * 0.7, foot - high * 0.1)], tone)
    chance = random.Random(2)
    for _ in range(26):                                              # embers rise
        start, x = chance.random(), 320 + chance.gauss(0, 26)
        up = (share - start) % 1
        if start < share:
            p.dot(x + math.sin(up * 9 + x) * 5, wick - 20 - up * 150, FLAME[2] if up < 0.3 else FLAME[1] if up < 0.6 else FLAME[0])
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
    nightfall().save(FOLDER + "nightfall")
    for index in range(22):
        opening((index + 0.5) / 22).save(f"{FOLDER}opening/{index:02}")
    for name, dim, lit, ground in (("normal", STONE[3], GOLD[2], CLOTH[0]), ("plus", RED[1], RED[3], "240a10"),
                                   ("finished", IRON[2], IRON[4], IRON[0])):
        frame(dim, ground + "c8").save(f"{FOLDER}slot-{name}", border=6)
        frame(lit, ground + "f4").save(f"{FOLDER}slot-{name}-selected", border=6)
    line(614).save(FOLDER + "line-long")
    line(493).save(FOLDER + "line-short")
    for name in ("PE01", "PE02", "PE03"):
        medals(name)
