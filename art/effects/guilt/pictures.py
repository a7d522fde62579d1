"""What a death leaves behind: the pilgrim's shade, kneeling in its ashes around a red flame. And the penitences' medals."""
import math

from ui.display.pictures import FERVOUR
from paint import ASH, BONE, CLOTH, FLAME, GOLD, INK, IRON, RED, Picture

FRAMES = 8


def thorns(p, x, y, radius, turn):
    """A halo that slowly turns."""
    for degrees in range(0, 360, 3):
        angle = math.radians(degrees)
        p.dot(x + radius * math.sin(angle), y - radius * math.cos(angle), RED[2] if degrees > 200 or degrees < 60 else RED[1])
    for thorn in range(12):
        angle = math.radians((thorn + 2 * turn) * 30)
        along = lambda far: (x + far * math.sin(angle), y - far * math.cos(angle))
        p.line([along(radius), along(radius + (5 if thorn % 2 else 3))], RED[2])
        p.dot(*along(radius + (5 if thorn % 2 else 3)), RED[3])


def flame(p, x, foot, turn):
    lean = math.sin(turn * 2 * math.tau) * 1.6
    high = 13 + math.sin(turn * 3 * math.tau) * 1.5
    for share, tone in ((1, RED[2]), (0.72, RED[3]), (0.42, FLAME[2]), (0.22, FLAME[3])):
        wide = 4.4 * share
        p.shape([(x + lean * share, foot - high * share), (x + wide, foot - 4 * share), (x + wide / 2, foot), (x - wide / 2, foot),
                 (x - wide, foot - 4 * share)], tone)


def shade(frame):
    turn = frame / FRAMES
    breath = round(math.sin(turn * math.tau) * 0.8)
    body = Picture(56, 72)
    top = 17 + breath
    cloak = body.shape([(28, top), (34, top + 3), (37, top + 11), (36, top + 17), (42, top + 22), (44, 55), (47, 69), (9, 69), (12, 55),
                        (14, top + 22), (20, top + 17), (19, top + 11), (22, top + 3)], (ASH[0], ASH[1], ASH[3]))
    for x, to in ((17, 13), (22, 20), (34, 36), (39, 43)):
        body.line([(x, 53), (to, 68)], ASH[0], within=cloak)
        body.line([(x - 1, 55), (to - 1, 68)], ASH[2], within=cloak)
    body.disc(28, top + 11, 6.6, INK)
    body.disc(28, top + 11.5, 5.2, (ASH[1], ASH[2], ASH[3]))
    body.box(24, top + 10, 8, 2, INK)
    for x in (25, 30):
        body.dot(x, top + 10, RED[3])
        body.line([(x, top + 12), (x, top + 14)], RED[1])
    body.shape([(24, top + 20), (32, top + 20), (35, 52), (21, 52)], RED[0])  # hollow where it burns
    for side in (-1, 1):
        body.shape([(28 + side * 13, top + 23), (28 + side * 14, 51), (28 + side * 3, 56), (28 + side * 3, 51), (28 + side * 9, 47)],
                   (ASH[0], ASH[2], RED[2]))
    body.box(24, 52, 8, 3, (BONE[0], BONE[1], FLAME[1]))
    for x, y, radius in ((10, 71, 4), (17, 71, 5), (27, 72, 6), (38, 71, 5), (46, 71, 4)):
        body.disc(x, y, radius, (ASH[1], ASH[2], ASH[3]))
    for number, x in enumerate((13, 21, 30, 36, 44)):
        body.dot(x, 69 + number % 2, RED[3] if (frame + number * 3) % FRAMES < 4 else RED[1])
    body.outline()
    flame(body, 28, 52, turn)

    p = Picture(56, 72)
    thorns(p, 28, 26, 15, turn)
    p.paste(body, 0, 0)
    return p


def medal(sign, tones):
    p = Picture(17, 17)
    p.disc(8.5, 8.5, 7.5, (GOLD[0], GOLD[1], GOLD[3]))
    p.disc(8.5, 8.5, 5.8, CLOTH[0])
    p.plot(5, 4, sign, tones)
    return p.outline()


def draw():
    for frame in range(FRAMES):
        shade(frame).save(f"effects/guilt/{frame + 1}", pivot=[0.5, 0])
    medals = {
        "PE01": (["...b...", "...g...", ".ggggg.", "...i...", "...i...", "...i...", ".......", "....i..", ".....i."],
                 {"b": FERVOUR[3], "g": GOLD[2], "i": IRON[3]}),
        "PE02": (["...f...", "..fFf..", "...F...", "..www..", "..wwd..", "..wwd..", "..wwd..", "..wwd..", ".ddddd."],
                 {"f": FLAME[1], "F": FLAME[3], "w": BONE[3], "d": BONE[1]}),
        "PE03": (["...r...", "...r...", "..rrr..", "..lrr..", ".rlrrd.", ".lrrrd.", ".rrrrd.", "..rdd..", "......."],
                 {"r": RED[2], "l": RED[3], "d": RED[1]})}
    for name, (sign, tones) in medals.items():
        medal(sign, tones).save("ui/display/medal-" + name)
