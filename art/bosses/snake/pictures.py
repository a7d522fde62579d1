"""The storm serpent: a hide like wet weaving, pale with teal lozenges, a crown of spindles, and a red tongue."""
import math

from paint import BONE, GOLD, INK, RED, Picture

HIDE = ["12262e", "1f4a52", "37807c", "6fb8a4", "c4e8cf"]
BELLY = ["5a5a52", "9a9880", "d2cca8", "f0ecd0"]
SPARK = ["5878e0", "a0d0ff", "ffffff"]
FOLDER = "bosses/snake/"


def scales(picture, within, top, bottom, tones, step=8):
    """Rows of scales that repeat every `step` pixels across."""
    for row, y in enumerate(range(top, bottom, 6)):
        for x in range(-step + row % 2 * step // 2, picture.width + step, step):
            picture.line([(x, y), (x + 2, y + 3), (x + step // 2, y + 4), (x + step - 2, y + 3), (x + step, y)], tones[0], within)
            picture.line([(x + 3, y + 1), (x + 5, y + 1)], tones[1], within)


def coil(height):
    """Two units of the body, which repeat sideways."""
    p = Picture(64, height)
    belly = height * 0.72
    back = p.box(0, 0, 64, belly, HIDE[2])
    p.box(0, belly * 0.75, 64, belly * 0.25, HIDE[1])
    scales(p, back, 2, int(belly), (HIDE[1], HIDE[3]))
    middle = belly / 2
    for size, tone in ((1, HIDE[0]), (0.8, BELLY[2]), (0.55, HIDE[1]), (0.22, GOLD[2])):
        p.shape([(32 - 26 * size, middle), (32, middle - middle * 0.8 * size), (32 + 26 * size, middle), (32, middle + middle * 0.8 * size)], tone)
    for x in range(0, 64, 8):
        p.box(x, belly, 8, height - belly, BELLY[:3])
    p.box(0, height - 5, 64, 5, BELLY[0])
    p.box(0, belly, 64, 1, HIDE[0])
    p.box(0, 0, 64, 3, HIDE[4])
    p.box(0, height - 1, 64, 1, INK)
    return p


def back():
    """It darkens downwards, where the boss's name is written."""
    p = coil(96)
    for y in range(96):
        p.pixels[y, :, :3] = p.pixels[y, :, :3] * max(0.25, min(1, 1.2 - y // 6 * 0.14))
    return p


def clouds():
    """A bank that repeats sideways, and hides the horizon from the upper stages."""
    p = Picture(256, 224)
    for top, tones in ((40, ["56648c", "56648c", "8c98bc"]), (90, ["465278", "465278", "7482a8"]), (140, ["384264", "384264", "5c6890"])):
        bank = Picture(768, 224)
        bank.box(0, top, 768, 224, INK)
        for i in range(24):
            bank.disc(i * 32 + top % 29, top + 6 * math.sin(i % 8 * 2.3 + top), 22 + (i % 8 * 7 + top) % 13, INK)
        bank.shade(bank.mask, tones)
        p.paste(bank.cut(256, 0, 256, 224), 0, 0)
    for y in range(176, 224):
        p.pixels[y, :, 3] = 255 * (224 - y) // 48
    return p


def hood():
    """Hides the end of the neck."""
    p = Picture(84, 116)
    for x, y, lean in ((8, 6, 30), (26, 2, 22), (2, 28, 34), (4, 108, 34), (22, 113, 24)):
        root = 44 if y < 58 else 72
        p.shape([(x, y), (x + lean + 16, root - 4), (x + lean, root + 6)], BONE[1:])
        p.disc(x + lean * 0.35, y + (root - y) * 0.3, 4, RED[:3])
    body = p.shape([(16, 58), (26, 30), (52, 20), (80, 34), (82, 76), (58, 96), (28, 88)], HIDE[:3])
    scales(p, body, 24, 96, (HIDE[0], HIDE[2]))
    return p.outline()


def skull(open_eye):
    p = Picture(132, 84)
    for x, length in ((112, 20), (98, 9), (86, 12), (74, 8), (62, 9), (50, 6)):
        p.shape([(x - 4, 60), (x + 4, 60), (x - 1, 62 + length)], BONE[1:])
    p.shape([(4, 3), (44, 14), (34, 26)], BONE[1:])
    head = p.shape([(6, 40), (18, 18), (46, 10), (74, 15), (90, 28), (118, 36), (129, 48), (126, 62), (70, 63), (14, 62)], HIDE[2:])
    scales(p, head, 16, 52, (HIDE[2], HIDE[4]))
    p.shape([(10, 54), (70, 55), (128, 53), (126, 63), (14, 63)], BELLY[1:], head)
    for x in range(22, 126, 10):
        p.line([(x, 55), (x - 1, 62)], BELLY[0], head)
    p.shape([(18, 32), (58, 22), (88, 34), (74, 44), (52, 42)], HIDE[0])
    p.shape([(114, 42), (122, 45), (116, 47)], HIDE[0])
    if open_eye:
        p.shape([(54, 29), (80, 35), (72, 41), (59, 39)], GOLD[1:])
        p.box(66, 31, 3, 10, INK)
    else:
        p.line([(54, 34), (64, 39), (79, 36)], HIDE[3])
    p.shape([(46, 20), (62, 18), (90, 33), (56, 26)], BELLY[1:])
    return p.outline()


def jaw():
    p = Picture(118, 38)
    for x, length in ((104, 10), (90, 6), (76, 8), (62, 6)):
        p.shape([(x - 3, 14), (x + 3, 14), (x, 12 - length)], BONE[1:])
    bone = p.shape([(2, 10), (114, 12), (110, 22), (70, 31), (24, 36), (4, 26)], BELLY[:3])
    for x in range(14, 110, 10):
        p.line([(x, 18), (x - 3, 36)], BELLY[0], bone)
    p.shape([(2, 10), (114, 12), (113, 16), (3, 18)], HIDE[1:4])
    return p.outline()


def throat():
    p = Picture(64, 64)
    p.shape([(2, 22), (50, 2), (42, 30), (58, 58), (4, 52)], RED[0])
    p.shape([(6, 28), (34, 18), (30, 34), (36, 48), (8, 46)], "1c060c")
    return p


def tongue():
    p = Picture(104, 44)
    p.shape([(2, 4), (40, 2), (66, 8), (82, 20), (101, 22), (86, 27), (92, 42), (76, 28), (60, 18), (38, 13), (2, 14)], ["b82428", "ea5136", "ffb090"])
    p.line([(8, 9), (40, 7), (64, 13), (78, 23)], RED[1])
    return p.outline()


def tail():
    p = Picture(96, 256)
    def middle(y): return 52 + 20 * math.sin(y / 44 - 0.6) * min(1, y / 90)
    def half(y): return 4 + y * 0.085
    rows = range(40, 260, 4)
    body = p.shape([(middle(y) - half(y), y) for y in rows] + [(middle(y) + half(y), y) for y in reversed(rows)], HIDE[1:4])
    scales(p, body, 42, 256, (HIDE[1], HIDE[3]))
    for y in range(70, 256, 34):
        p.shape([(middle(y) - half(y) * 0.7, y), (middle(y - 10), y - 12), (middle(y) + half(y) * 0.7, y), (middle(y + 10), y + 12)], BELLY[2], body)
        p.disc(middle(y), y, 3, GOLD[2])
    p.shape([(50, 2), (61, 26), (50, 54), (39, 26)], BONE[1:])  # a shuttle
    p.shape([(50, 13), (55, 26), (50, 41), (45, 26)], SPARK)
    return p.outline()


def spike():
    p = Picture(40, 48)
    for points in ([(2, 48), (3, 20), (18, 48)], [(22, 48), (37, 16), (37, 48)], [(10, 48), (19, 1), (30, 48)]):
        blade = p.shape(points, BELLY[1:])
        tip = min(y for _, y in points)
        p.shape([(0, 0), (40, 0), (40, tip + 13), (0, tip + 13)], RED[1:], blade)
    return p.outline()


def plain(width, height, tone):
    p = Picture(width, height)
    p.box(0, 0, width, height, tone)
    return p


def tip_of_body():
    p = coil(64)
    p.erase(p.mask & ~Picture(64, 64).shape([(0, 0), (24, 6), (48, 26), (64, 62), (0, 64)], INK))
    return p


def eye(opening):
    """What is seen of it in the dark: an eye as wide as the screen's middle, and the scales that it lights."""
    p = Picture(208, 96)
    across = range(14, 195, 6)
    def lid(x, height, more): return (height * opening + more) * math.sin(math.pi * ((x - 14) / 180) ** 0.8)
    def almond(more): return [(x, 50 - lid(x, 32, more)) for x in across] + [(x, 50 + lid(x, 24, more)) for x in reversed(across)]
    rim = p.shape(almond(9), "0c1a22")
    scales(p, rim, 4, 96, ("0c1a22", HIDE[1]))
    p.shape(almond(4), HIDE[0])
    ball = p.shape(almond(0), GOLD[0])
    p.disc(100, 46, 40, GOLD[1], ball)
    p.disc(100, 46, 29, GOLD[2], ball)
    for i in range(28):
        turn = i * math.tau / 28
        p.line([(100 + 16 * math.cos(turn), 46 + 16 * math.sin(turn)), (100 + 38 * math.cos(turn), 46 + 38 * math.sin(turn))], GOLD[1 - i % 2], ball)
    p.shape([(100, 8), (108, 30), (108, 62), (100, 84), (92, 62), (92, 30)], INK, ball)
    p.shape([(114, 28), (122, 30), (116, 38)], BONE[3], ball)
    p.line(almond(0)[:len(across)], HIDE[2])
    return p


def stroke():
    """The pilgrim's sword, from inside."""
    p = Picture(260, 130)
    for thick, tone in ((9, RED[1]), (6, RED[2]), (3, "ffffff")):
        upper = [(x, 118 - 108 * (x / 260) ** 1.4 - thick * math.sin(math.pi * x / 260)) for x in range(4, 257, 12)]
        lower = [(x, 118 - 108 * (x / 260) ** 1.4 + thick * math.sin(math.pi * x / 260)) for x in range(256, 3, -12)]
        p.shape(upper + lower, tone)
    return p


def draw():
    for name, opening in (("wide", 1.15), ("open", 0.85), ("narrow", 0.4), ("slit", 0.12)):
        eye(opening).save(FOLDER + "eye-" + name)
    stroke().save(FOLDER + "stroke")
    parts = {"hips": hood(), "head": skull(True), "head-blind": skull(False), "jaw": jaw(), "throat": throat(), "tongue": tongue()}
    for name, picture in parts.items():
        picture.save(FOLDER + name)
    clouds().save(FOLDER + "clouds", pivot=[0.5, 0])
    back().save(FOLDER + "back", pivot=[1, 1])
    coil(64).save(FOLDER + "coil", pivot=[1, 0.5])
    tip_of_body().save(FOLDER + "coil-end", pivot=[0, 0.5])
    tail().save(FOLDER + "tail", pivot=[0.52, 0.9])
    spike().save(FOLDER + "spike", pivot=[0.5, 0])
    plain(128, 128, "060818").save(FOLDER + "gloom", pivot=[0.5, 0])
