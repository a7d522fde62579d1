"""The Silent Bell: green bronze over the clouds. Vevida's races wear the same shapes in violet, under stars."""
import math
import random

import scenery
from paint import FLAME, GOLD, INK, IRON, LINEN, RED, STONE, Picture, moved
from world.foundry.pictures import arched, bell_outline
from world.monastery.pictures import elsewhere
from world.monastery.things import railing, statue

BRONZE = ("16282a", "24443e", "3c6a58", "7cb090", "c4e8c0")
VIOLET = ("1c1830", "3a3160", "4c4078", "8c7cc0", "dcd0ff")
RUST = ("5a2c1c", "9a5228", "d88a48")


def plates(width, height, tones):
    """Riveted sheets in (joint, face, light)."""
    p = Picture(width, height)
    p.box(0, 0, width, height, tones[0])
    for row, y in enumerate(range(0, height, 32)):
        for x in range(-32 * (row % 2), width, 64):
            p.box(x, y, 63, 31, tones[1])
            p.box(x, y, 63, 1, tones[2])
            for across in range(4, 63, 11):
                p.dot(x + across, y + 4, tones[2])
    return p


def wall():
    """Nine units high: a blind arch in each bay, by turns with a bell that hangs in it and with the pipes of an organ."""
    shade, face, light = "3a5650", "46665c", "587c6c"
    p, dice = plates(256, 288, (shade, face, light)), random.Random(2)
    for _ in range(40):
        p.box(dice.randrange(254), dice.randrange(9) * 32 + 5, 2, dice.randrange(6, 24), "507464")
    for x, has_bell in ((64, True), (192, False)):
        p.shape(arched(x, 40, 104, 262), (shade, "527264", "6a9080"))
        hole = p.shape(arched(x, 50, 84, 262), "3c5a54")
        p.fill(hole & ~moved(hole, 3, 6), "304a46")
        if has_bell:
            p.box(x - 1, 50, 3, 74, "304a46")
            p.shape(bell_outline(x, 122, 29, 66), (shade, "4a6c60", "5e8474"), within=hole)
            p.disc(x, 192, 6, (shade, "4a6c60", "5e8474"), within=hole)
            for y in (140, 176):
                p.box(x - 22, y, 44, 2, shade)
        else:
            for pipe, top in enumerate((132, 112, 92, 92, 112, 132)):
                p.box(x - 36 + pipe * 12, top, 11, 140, (shade, "4a6c60", "5e8474"))
                p.shape([(x - 34 + pipe * 12, 222), (x - 31 + pipe * 12, 212), (x - 28 + pipe * 12, 222)], "304a46")
            p.box(x - 42, 236, 84, 28, (shade, "4a6c60", "5e8474"))
    for x in (0, 128, 256):
        p.box(x - 7, -1, 14, 290, (shade, "507064", "6a9080"))
        for y in range(40, 260, 22):
            p.dot(x, y, "304a46")
    p.box(-2, 12, 260, 16, (shade, "507064", "6a9080"))
    for x in range(8, 256, 16):
        p.disc(x, 20, 4, shade)
    p.box(-2, 262, 260, 28, (shade, "507064", "6a9080"))
    return p


def pipe(piece, tones):
    """Pillars are bundles of organ pipes."""
    p = Picture(32, 64) if piece == "shaft" else Picture(48, 28)
    if piece == "shaft":
        for x in (2, 20, 10):
            p.box(x, -2, 11, 68, tones[0:3])
        return p
    for step in range(3):
        p.box(step * 4, 19 - step * 9 if piece == "base" else step * 9, 48 - step * 8, 9, tones[1:4])
    return p


def clouds(height, top, tones, seed, spires=None):
    p, dice = Picture(640, height), random.Random(seed)
    for x in range(50, 600, 170) if spires else ():
        x, y = x + dice.randrange(50), top - dice.randrange(20, 60)
        p.shape([(x - 7, height), (x - 7, y + 24), (x, y), (x + 7, y + 24), (x + 7, height)], spires)
    for bank, drop in enumerate((0, 26, 60)):
        swell = abs(scenery.waves(640, seed + bank, (5, 9), (11, 6), (2, 5)))
        scenery.ridge(p, top + drop + 16 - swell, tones[bank + 1], tones[bank])
    return p


def stars(p):
    dice = random.Random(4)
    for _ in range(140):
        p.dot(dice.randrange(640), dice.randrange(190), dice.choice(VIOLET[3:]))
    return p


def great_bell():
    p = Picture(300, 250)
    half = [(14, 2), (18, 22), (56, 34), (76, 62), (88, 150), (108, 196), (146, 228), (146, 246)]
    body = p.shape([(150 + x, y) for x, y in half] + [(150 - x, y) for x, y in reversed(half)], BRONZE[1:4])
    p.shape([(185, 30), (300, 30), (300, 250), (245, 250), (205, 170)], BRONZE[1], within=body)
    p.shape([(104, 48), (116, 44), (100, 170), (62, 226), (44, 226), (84, 168)], BRONZE[3], within=body)
    for y in (70, 92, 204, 226):
        p.shape([(0, y), (300, y), (300, y + 3), (0, y + 3)], BRONZE[0], within=body)
    for x in range(84, 220, 11):
        p.box(x, 77, 5, 11 - x % 4, BRONZE[4] if x < 180 else BRONZE[2])
    p.shape([(150 + math.sin(i * math.pi / 12) * (18 if i % 2 else 30), 146 + math.cos(i * math.pi / 12) * (18 if i % 2 else 30)) for i in range(24)],
            BRONZE[2:5])
    p.disc(150, 146, 13, BRONZE[1:4])
    return p.outline()


def clapper():
    """Twenty-three units long, and red with the rust that holds it."""
    p, dice = Picture(96, 740), random.Random(1)
    p.shape([(41, 0), (55, 0), (55, 560), (64, 640), (32, 640), (41, 560)], RUST)
    p.shape([(40, 700), (56, 700), (60, 738), (36, 738)], RUST)
    p.disc(48, 668, 44, RUST)
    p.disc(34, 652, 9, RUST[2])
    for y in range(40, 600, 80):
        p.box(37, y, 22, 8, RUST)
    for _ in range(500):
        p.dot(dice.randrange(96), dice.randrange(740), RUST[0], within=p.mask)
    return p.outline()


def great_chain():
    p = Picture(48, 22)
    p.box(2, 1, 30, 20, IRON[2:5])
    p.erase(p.box(8, 7, 18, 8, INK))
    p.outline()
    for x in (23, -25):
        p.box(x, 8, 36, 6, IRON[1:4])
    return p


def anchor():
    p = Picture(60, 34)
    p.disc(30, 16, 14, IRON[1:4])
    p.erase(p.disc(30, 16, 7, INK))
    p.box(2, 22, 56, 12, BRONZE[1:4])
    return p.outline()


def small_bell(metal=BRONZE[1:4]):
    p = Picture(40, 120)
    p.box(19, 0, 2, 88, IRON[1])
    p.disc(20, 115, 3.5, IRON[1:4])
    p.shape([(17, 84), (23, 84), (29, 90), (32, 106), (38, 114), (2, 114), (8, 106), (11, 90)], metal)
    return p.outline()


def pipes():
    p = Picture(112, 150)
    for n in range(7):
        top = 4 + abs(n - 3) * 20
        p.box(2 + n * 15, top, 14, 150, BRONZE[1:4])
        p.shape([(5 + n * 15, 118), (9 + n * 15, 110), (13 + n * 15, 118)], INK)
    p.box(0, 132, 112, 18, BRONZE[0:3])
    return p.outline()


def chair():
    p = Picture(52, 96)
    p.shape([(8, 96), (8, 20), (26, 2), (44, 20), (44, 96)], STONE[3:6])
    p.shape([(14, 62), (14, 24), (26, 12), (38, 24), (38, 62)], RED[0:3])
    p.box(2, 62, 48, 8, STONE[3:6])
    return p.outline()


def rope():
    p = Picture(14, 170)
    p.box(5, 0, 4, 166, LINEN[1:4])
    for y in range(112, 152, 8):
        p.box(2, y, 10, 8, GOLD[1:4] if y % 16 else RED[1:4])
    return p.outline()


def vanes():
    """The outline in front."""
    p = Picture(64, 40)
    for x, top in ((10, 14), (32, 2), (54, 18)):
        p.shape([(x - 5, 40), (x - 1, top + 8), (x - 3, top + 5), (x, top), (x + 3, top + 5), (x + 1, top + 8), (x + 5, 40)], INK)
    return p


def theme(folder, tones, sky, far, near):
    for name, picture in {"sky": sky, "far-buildings": far, "near-arcade": near}.items():
        picture.save(folder + name, pivot=[0, 1])
    for piece, height in (("shaft", 0), ("base", 0), ("capital", 1)):
        pipe(piece, tones).save(folder + "pillar-" + piece, pivot=[0.5, height])
    vanes().save(folder + "weeds", pivot=[0.5, 0])


def draw():
    sky = scenery.sky(((0, "24344c"), (44, "304660"), (84, "446078"), (120, "64808c"), (152, "7c8c8c"), (180, "9c9488"), (204, "b89878")))
    sky.disc(470, 206, 26, FLAME[2])
    theme("world/bell/", BRONZE, sky, clouds(256, 92, ("dcbc94", "a08884", "8c7c84", "787080"), 1, "647078"),
          clouds(224, 116, ("c0ac9c", "747488", "606880", "505c74"), 5))
    night = stars(scenery.sky(((0, "201a40"), (60, "2c2454"), (120, "40346c"), (170, "5c4884"), (206, "806098"))))
    theme("world/beyond/", VIOLET, night, clouds(256, 96, ("b89cd0", "7c68a4", "6c5c98", "5c508c"), 2, "54487c"),
          clouds(224, 124, ("9c88c8", "544884", "483e74", "3c3464"), 8))
    for name, picture in {"railing": railing(), "statue": statue()}.items():
        elsewhere(picture, {}, BRONZE).save("world/bell/" + name, pivot=[0.5, 0])
    wall().save("world/bell/backdrop", pivot=[0, 1])
    great_chain().save("world/bell/great-chain", pivot=[0, 0.5])
    for name, picture in {"great-bell": great_bell(), "clapper": clapper(), "small-bell": small_bell(), "voice": small_bell(GOLD[1:4]),
                          "rope": rope()}.items():
        picture.save("world/bell/" + name, pivot=[0.5, 1])
    for name, picture in {"anchor": anchor(), "pipes": pipes(), "chair": chair()}.items():
        picture.save("world/bell/" + name, pivot=[0.5, 0])
