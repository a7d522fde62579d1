"""The layers of the ending: the town at dusk and at dawn, the hill in flower, and the pilgrim in the ringer's chair."""
import math
import random

from paint import ASH, BONE, CLOTH, FLAME, GOLD, INK, IRON, RED, STONE, Picture
from story.cutscenes.pictures import HEIGHT, NIGHT, WIDTH, hill, tower

MORNING = ("4c84b8", "68a0c8", "90bcd4", "c0d4d4", "f0e0bc", "ffe8a0")
GRASS = ("24482c", "3c7038", "6ca048", "a8cc68")


def sky(tones, horizon):
    p = Picture(WIDTH, HEIGHT)
    for y in range(HEIGHT):
        share = min(y / horizon, 1) * (len(tones) - 1)
        p.box(0, y, WIDTH, 1, tones[min(int(share) + (y % 2 == 0 and share % 1 > 0.6), len(tones) - 1)])
    return p


def morning(horizon):
    p, dice = sky(MORNING, horizon), random.Random(5)
    for x, y in ((40, 34), (140, 18), (280, 44)):
        for _ in range(7):
            p.box(x + dice.randrange(-22, 10), y + dice.randrange(7), dice.randrange(14, 34), 3, "f4f0e4")
    return p


def sun(rays="fff4c460"):
    p = Picture(120, 120)
    for ray in range(16):
        a = ray * math.pi / 8
        p.shape([(60, 60), *((60 + 59 * math.cos(a + d), 60 + 59 * math.sin(a + d)) for d in (0, 0.15))], rays)
    p.disc(60, 60, 22, FLAME[2])
    p.disc(60, 60, 19, "fffce8")
    return p


def town(day):
    """The same houses twice; by day their lanterns are out and people stand in the street."""
    p, dice = Picture(WIDTH, HEIGHT), random.Random(1)
    hill(p, [(0, 128), (50, 118), (120, 130), (220, 120), (WIDTH, 130)], "7c9ca0" if day else NIGHT[2])
    tower(p, 226, 150, 30, 96, "587c6c" if day else INK)
    p.box(236, 54, 5, 96, "3c5c54" if day else INK)
    p.shape([(218, 80), (218, 66), (226, 59), (234, 66), (234, 80)], MORNING[3] if day else NIGHT[4])
    p.shape([(220, 77), (223, 66), (229, 66), (232, 77)], GOLD[1] if day else INK)
    for row, foot in enumerate((150, 170)):
        for x in range(-8 + row * 9, WIDTH, 21):
            top, width, wall = foot - dice.randrange(14, 30), dice.randrange(15, 21), dice.choice(("d8a860", "e8c888", "c08c54"))
            p.box(x, top, width, 50, ("94683c", wall, "f8e4b0") if day else NIGHT[1 - row])
            p.shape([(x - 2, top), (x + width / 2, top - 8), (x + width + 2, top)], ("6a3024", "a84c30", "d87848") if day else NIGHT[1 - row])
            for across in (3, width - 6):
                p.box(x + across, top + 4, 3, 4, "34504a" if day else FLAME[2] if (x + across) % 3 else NIGHT[2])
    hill(p, [(0, 170), (WIDTH, 170)], "86705a" if day else INK)
    for x in range(14, WIDTH, 13) if day else ():
        x += dice.randrange(7)
        p.box(x, 165, 3, 7, dice.choice((RED[1], CLOTH[2], "2e4460", "2f5a44")))
        p.box(x, 162, 3, 3, "cfa884")
    return p


def birds():
    p, dice = Picture(90, 40), random.Random(2)
    for _ in range(11):
        x, y, wing = dice.randrange(4, 86), dice.randrange(4, 36), dice.choice((-2, -1, 1))
        p.line([(x - 3, y + wing), (x, y), (x + 3, y + wing)], CLOTH[2])
    return p


def meadow():
    """The opening's hill of swords."""
    p, dice = morning(128), random.Random(2)
    p.paste(sun("e4e4c8"), 24, 26)
    hill(p, [(0, 122), (90, 112), (190, 128), (WIDTH, 108)], GRASS[2])
    hill(p, [(0, 146), (110, 132), (220, 148), (WIDTH, 138)], GRASS[1])
    for x, foot, height, lean in ((26, 146, 34, -3), (62, 142, 26, 2), (104, 136, 44, 4), (150, 142, 30, -4), (188, 147, 38, 1),
                                  (226, 150, 28, 5), (262, 146, 48, -5), (300, 143, 32, 3)):
        for side, tone in enumerate((IRON[4], IRON[2], IRON[1])):
            p.line([(x + side, foot), (x + lean + side, foot - height)], tone)
        p.box(x + lean * 0.75 - 5, foot - height * 0.75, 13, 2, GOLD[1])
        p.disc(x + lean + 1.5, foot - height, 2.2, GOLD[1])
        p.line([(x + 1 + lean * up / height + 3 * math.sin(up * 0.7), foot - up) for up in range(int(height * 0.65))], GRASS[0])
    for _ in range(420):
        x, y = dice.randrange(WIDTH), dice.randrange(148, HEIGHT)
        p.line([(x, y), (x, y - 2)], dice.choice(GRASS))
        if dice.random() < 0.4:
            p.box(x - 1, y - 4, 2, 2, dice.choice((RED[3], BONE[3], FLAME[2])))
    return p


def throne():
    """The chair before the belfry's great window, with the sword that leans on it."""
    p = Picture(WIDTH, HEIGHT)
    p.box(0, 0, WIDTH, HEIGHT, "1c3030")
    window = p.disc(160, 76, 68, INK) | p.box(92, 76, 136, 68, INK)
    p.pixels[window] = morning(130).pixels[window]
    p.box(0, 144, WIDTH, 36, "24443e")
    p.shape([(92, 144), (228, 144), (290, 180), (30, 180)], "7c9c78")
    p.shape([(138, 150), (182, 150), (196, 180), (124, 180)], "3c6a58")
    p.shape([(138, 152), (138, 62), (160, 38), (182, 62), (182, 152)], STONE[2:5])
    p.shape([(144, 118), (144, 65), (160, 48), (176, 65), (176, 118)], RED[0:3])
    p.box(132, 118, 56, 8, STONE[3:6])
    p.shape([(190, 98), (194, 98), (203, 150), (201, 155), (198, 150)], IRON[2:5])
    p.shape([(183, 99), (200, 95), (201, 98), (184, 102)], GOLD[1:4])
    p.shape([(188, 85), (191, 85), (193, 97), (190, 97)], STONE[2])
    p.disc(189.5, 84, 2.6, GOLD[1:4])
    p.box(62, 0, 2, 118, BONE[1])
    p.box(60, 92, 6, 20, RED[1:4])
    return p


def mask(p, x, y):
    p.disc(x, y, 7.5, IRON[2:5])
    p.box(x - 5, y - 1, 10, 1, INK)
    for across in (-3, 0, 3):
        p.dot(x + across, y + 3, INK)
    p.box(x - 12, y - 8, 24, 2, GOLD[2])
    for across in range(-11, 12, 5):
        p.box(x + across, y - 13, 2, 5, BONE[3])


def seated():
    p = Picture(WIDTH, HEIGHT)
    p.shape([(152, 84), (168, 84), (176, 92), (180, 118), (176, 150), (144, 150), (140, 118), (144, 92)], CLOTH[0:3])
    for x in (146, 163):
        p.box(x, 120, 11, 32, IRON[0:3])
        p.disc(x + 5.5, 118, 3.5, STONE[4])
        p.disc(147 + (x > 150) * 26, 93, 5, IRON[1:4])
    p.shape([(151, 85), (169, 85), (166, 92), (156, 93), (153, 110), (149, 106)], RED[1:4])
    mask(p, 160, 79)
    return p.outline()


def remains():
    p = Picture(WIDTH, HEIGHT)
    p.shape([(142, 118), (150, 113), (170, 113), (178, 118)], ASH[2:5])
    p.shape([(164, 114), (172, 114), (174, 138), (167, 134)], RED[1:4])
    mask(p, 158, 108)
    return p.outline()


def flame():
    p = Picture(4, 6)
    p.plot(0, 0, (".o..", ".oo.", "oxo.", "oxxo", "oxxo", ".oo."), {"o": FLAME[1], "x": FLAME[3]})
    return p


def draw():
    layers = {"dusk": sky(NIGHT, 130), "dawn": morning(130), "sun": sun(), "town-dark": town(False), "town": town(True), "birds": birds(),
              "meadow": meadow(), "throne": throne(), "seated": seated(), "remains": remains(), "flame": flame()}
    for name, picture in layers.items():
        picture.save("story/cutscenes/ending/" + name)
