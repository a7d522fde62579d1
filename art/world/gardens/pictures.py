"""The Salt Gardens: white terraces under a pale evening, and the black thorns that alone grow there."""
import random

import numpy

import scenery
from bulk import bough, mass, model, oval
from paint import INK, Picture, colour

CRUST = ("9a8fa4", "dcd4dc", "fffaf4")
BLOCKS = ("7a728c", "8c849c", "928aa0", "a49cb0")
CARVED = ("6e6684", "9890aa", "b4acc0", "d8d0dc")
CRYSTAL = ("8478a0", "b8b0cc", "ece6f0")
THORN = ("15121b", "1d1924", "2b2535", "474052")
BRINE = ("8a5c7c", "c08c9c", "ecc4c0")
DRIFTWOOD = ("4a4454", "6a6474", "8c8694")  # grey, since warm wood can be stood on


def drips(p, left, right, top, longest, tone, dice):
    """Salt that has run over an edge."""
    for x in range(int(left), int(right), 4):
        p.shape([(x, top), (x + 4, top), (x + 2, top + dice.uniform(2, longest))], tone)


def shards(p, x, foot, tips, half):
    for aside, high in tips:
        shard = p.shape([(x + aside * 0.4 - half, foot), (x + aside - half, foot - high + half), (x + aside, foot - high),
                         (x + aside + half, foot - high + half), (x + aside * 0.4 + half, foot)], CRYSTAL)
        p.line([(x + aside, foot - high), (x + aside * 0.4, foot)], CRYSTAL[0], within=shard)


# ---- the distance

def sky():
    p = scenery.sky(((0, "3c3c62"), (34, "4c4870"), (68, "62587e"), (100, "7c6a8c"), (130, "987c96"), (158, "b08e9c"), (184, "c4a2a0"),
                     (250, "9c8ca6"), (290, "807898")))
    p.disc(452, 132, 27, "d8b8ac")
    p.disc(452, 132, 23, "f0dcc4")
    for x, y, width in ((130, 84, 220), (480, 150, 190), (330, 46, 150)):
        scenery.cloud(p, x, y, width, ("786488", "c8a4a4"))
    return p


def terraces(height, hills, step, tones, seed):
    """Hills of (middle, top, half of the top's width) that fall in pans of brine, each wider than the one above."""
    p = Picture(640, height)
    shade, face, rim, brine = tones
    dice = random.Random(seed)

    def strip(x, y, wide, high, tone):  # it wraps round the sides
        p.pixels[y:y + high, numpy.arange(x, x + wide) % 640] = colour(tone)
    for middle, top, half in hills:
        left, right = middle - half, middle + half
        for y in range(top, height, step):
            strip(left + 2, y, right - left - 4, step, face)
            for x in range(left + 5, right - 5, 7):
                high = dice.randrange(2, step - 3)
                strip(x, y + step - high, 2, high, shade)
            for x in range(left, right - 1, 2):
                strip(x, y, 2, dice.choice((2, 2, 3, step // 2)), rim)
            strip(left + dice.randrange(4, 14), y, half, 1, brine)
            left, right = left - dice.randrange(step, step * 3), right + dice.randrange(step, step * 3)
    return p


def far_terraces():
    return terraces(256, ((110, 4, 14), (470, 44, 22), (300, 70, 30)), 11, ("94849e", "9c8ca6", "c0b0bc", "d8b4b8"), 3)


def near_terraces():
    p = terraces(224, ((60, 56, 30), (390, 34, 24), (230, 100, 40)), 21, ("787090", "807898", "aca4bc", "c89ca8"), 8)
    for x, y in ((50, 57), (398, 35), (250, 101)):
        for lean in (-16, 3, 18):
            bough(p, [(x, y), (x - lean / 2, y - 16), (x + lean, y - 30 + abs(lean) / 2)], 1.6, 0.6, ["504868"] * 4, 3, 5)
    return p


# ---- what rooms are built of

def wall(ruined=False):
    """Blocks that were sawn from the pans, each course weeping onto the next."""
    p = Picture(64, 64)
    dice = random.Random(5)
    p.box(0, 0, 64, 64, BLOCKS[0])
    for y in (0, 16, 32, 48):
        for x in range(-16 * (y // 16 % 2), 64, 32):
            p.box(x, y, 31, 15, BLOCKS[1 + (x // 32 + y // 16) % 2])
        drips(p, 0, 64, y, 7 if y % 32 == 0 else 2.5, BLOCKS[3], dice)
    if ruined:
        rows, columns = scenery.grid(p)
        edge = numpy.array([32, 16, 16, 32])[columns // 16]
        p.erase(rows < edge)
        p.fill((rows >= edge) & (rows < edge + 2), CARVED[3])
    return p


def column(piece):
    """Twisted, as the wind has worn it."""
    if piece == "shaft":
        p = Picture(32, 64)
        shaft = p.box(5, -1, 22, 66, (CARVED[0], CARVED[1], CARVED[3]))
        for y in range(-16, 80, 16):
            p.shape([(5, y + 12), (27, y), (27, y + 5), (5, y + 17)], CARVED[2], within=shaft)
            p.line([(5, y + 18), (27, y + 6)], CARVED[0], within=shaft)
        return p
    p = Picture(48, 28)
    if piece == "base":
        mass(p, [(1, 28), (5, 16), (12, 6), (36, 6), (43, 16), (47, 28)], CARVED, 3)
        return p
    mass(p, [(1, 0), (47, 0), (45, 8), (36, 16), (12, 16), (3, 8)], CARVED, 3)
    drips(p, 2, 46, 5, 20, CARVED[3], random.Random(1))
    return p


def balustrade():
    p = Picture(64, 32)
    for x in range(8, 64, 16):
        mass(p, [(x - 2, 6), (x + 2, 6), (x + 5, 22), (x + 2, 28), (x + 5, 32), (x - 5, 32), (x - 2, 28), (x - 5, 22)], CARVED, 2)
    p.box(-1, 2, 66, 5, CARVED[1:])
    drips(p, 0, 64, 6, 7, CARVED[3], random.Random(4))
    return p


# ---- what grows and stands there

def thorn_tree():
    p = Picture(112, 128)
    bough(p, [(52, 130), (74, 90), (30, 70), (54, 40)], 6, 2.5, THORN, 5, 6)
    for points in ([(52, 74), (90, 70), (104, 34)], [(50, 58), (14, 62), (10, 26)], [(54, 42), (80, 26), (66, 6)], [(52, 46), (30, 30), (38, 10)]):
        bough(p, points, 2.4, 0.7, THORN, 6, 4)
    drips(p, 66, 86, 70, 12, CRUST[1], random.Random(2))
    return p


def thorns():
    p = Picture(128, 40)
    for x, far, high in ((10, 34, -14), (44, -26, 0), (58, 30, 12), (96, -24, -18), (92, 28, 4)):
        bough(p, [(x, 42), (x + far * 0.2, high), (x + far, high + 14), (x + far * 0.8, 34)], 1.8, 0.6, [INK] * 4, 4, 4)
    return p


def crystals():
    p = Picture(56, 44)
    shards(p, 28, 45, ((-20, 20), (19, 25), (-8, 34), (5, 42)), 5)
    return p.outline(CARVED[0])


def urn():
    p = Picture(48, 76)
    for lean in (-18, 2, 17):
        bough(p, [(24, 38), (24 + lean, 6), (24 + lean * 1.2, 20 + abs(lean))], 1.5, 0.6, THORN, 3, 5)
    mass(p, [(8, 34), (40, 34), (36, 40), (39, 50), (28, 62), (28, 67), (37, 76), (11, 76), (20, 67), (20, 62), (9, 50), (12, 40)], CARVED, 3)
    return p


def rakes():
    """Left standing in a heap."""
    p = Picture(72, 64)
    for x, lean in ((30, -16), (42, 12)):
        for thick in (0, 1):
            p.line([(x + thick, 50), (x + lean + thick, 8)], DRIFTWOOD[thick])
        p.box(x + lean - 9, 7, 20, 3, DRIFTWOOD)
        for tooth in range(-9, 11, 4):
            p.box(x + lean + tooth, 2, 1, 5, DRIFTWOOD[0])
    mass(p, [(1, 64), (26, 40), (38, 36), (50, 44), (71, 64)], CARVED, 4)
    return p


def sundial():
    p = Picture(44, 56)
    mass(p, [(15, 22), (29, 22), (31, 48), (40, 56), (4, 56), (13, 48)], CARVED, 3)
    p.shape([(12, 18), (30, 2), (30, 18)], THORN[1:])
    model(p, oval(p, 22, 20, 20, 4), CARVED, 1)
    return p


def fountain():
    """A landmark: three basins, whose water has turned to salt as it fell."""
    p = Picture(256, 288)
    dice = random.Random(20)
    mass(p, [(120, 30), (136, 30), (146, 288), (110, 288)], CARVED, 6)
    shards(p, 128, 46, ((-14, 26), (14, 30), (0, 44)), 5)
    for top, half, fall in ((238, 124, 0), (146, 86, 92), (62, 48, 84)):
        mass(p, [(128 - half, top), (128 + half, top), (128 + half * 0.8, top + 22), (128 + half * 0.3, top + (34 if fall else 50)),
                 (128 - half * 0.3, top + (34 if fall else 50)), (128 - half * 0.8, top + 22)], CARVED, 6)
        p.box(130 - half, top - 2, half * 2 - 4, 3, BRINE)
        drips(p, 128 - half, 128 + half, top + 1, 26, CARVED[3], dice)
        for x in (131 - half, 141 - half, 118 + half, 125 + half) if fall else ():
            p.shape([(x - 4, top), (x + 4, top), (x + 1, top + fall * dice.uniform(0.6, 1.05))], CRYSTAL)
    mass(p, [(40, 288), (56, 270), (200, 270), (216, 288)], CARVED, 4)
    bough(p, [(70, 286), (190, 220), (70, 190), (150, 110)], 3, 0.8, THORN, 6, 3)
    return p


def wind_pump():
    """A landmark: it lifted the brine to the upper pans."""
    p = Picture(176, 256)
    for side in (-1, 1):
        p.shape([(88 + side * 4, 70), (88 + side * 9, 70), (88 + side * 44, 256), (88 + side * 36, 256)], DRIFTWOOD)
    for y, half in ((120, 15), (170, 24), (220, 33)):
        p.box(88 - half, y, half * 2, 4, DRIFTWOOD)
        drips(p, 88 - half, 88 + half, y + 3, 16, CARVED[3], random.Random(y))
    return p.outline(CARVED[0])


def sails():
    """Of the wind pump, about its hub. One is lost."""
    p = Picture(144, 144)
    for turn in numpy.arange(0.3, 6.2, numpy.pi / 4)[:-1]:
        p.shape([(72 + far * numpy.cos(turn + aside), 72 + far * numpy.sin(turn + aside)) for far, aside in ((8, 0), (70, 0), (66, 0.4), (26, 0.3))], CARVED[1:])
    p.disc(72, 72, 9, DRIFTWOOD)
    return p.outline(CARVED[0])


def draw():
    tiles = {"sky": sky(), "far-buildings": far_terraces(), "near-arcade": near_terraces(), "backdrop": wall(), "backdrop-ruined": wall(True)}
    standing = {"pillar-shaft": column("shaft"), "pillar-base": column("base"), "railing": balustrade(), "tree": thorn_tree(), "weeds": thorns(),
                "crystals": crystals(), "urn": urn(), "rakes": rakes(), "sundial": sundial(), "fountain": fountain(), "wind-pump": wind_pump()}
    for pictures, pivot in ((tiles, [0, 1]), (standing, [0.5, 0]), ({"pillar-capital": column("capital")}, [0.5, 1]), ({"sails": sails()}, [0.5, 0.5])):
        for name, picture in pictures.items():
            picture.save("world/gardens/" + name, pivot=pivot)
