"""The shapes that only the undercroft has: walls of burial niches, a cavern full of tombs, and its dead.
Its other pictures are the monastery's in colder colours."""
import random

import numpy

from paint import Picture
from world.monastery.pictures import everywhere, masonry, pointed, skull, wrapped

S = ["0d1418", "16222a", "22343c", "34505a", "4f7478", "7da098", "b9d0b8"]
WALL = ["2c3f44", "344a4e", "395054", "425a5c"]
BONE = ("4f6c6c", "7d968c", "b4c4ac")


def backdrop():
    """Rows of niches, in tones close to the wall's, so that they stay behind the game."""
    p = Picture(192, 96)
    masonry(p, everywhere(p), WALL, height=12, seed=2)
    dice = random.Random(4)
    for row, top in enumerate((10, 58)):
        for x in range(6 + row * 4, 180, 64):
            p.shape([(x, top + 28), (x, top + 8), (x + 8, top), (x + 40, top), (x + 48, top + 8), (x + 48, top + 28)], "2b3d43")
            p.box(x - 2, top + 28, 52, 3, (WALL[0], WALL[3], "4c6664"))
            if dice.random() < 0.5:
                for across, up in ((9, 0), (19, 0), (29, 0), (39, 0), (14, 8), (24, 8), (34, 8)):
                    skull(p, x + across, top + 22 - up, (WALL[1], "465e5c", "566e6a"), "2b3d43")
            else:
                p.shape([(x + 3, top + 28), (x + 5, top + 20), (x + 12, top + 21), (x + 20, top + 17), (x + 40, top + 23), (x + 44, top + 19),
                         (x + 46, top + 28)], (WALL[1], "465e5c", "566e6a"))
    return p


def buried():
    """Below a floor: layer on layer of skulls and long bones."""
    p = Picture(256, 64)
    dice = random.Random(6)
    for y, tones in ((10, (S[2], S[3], S[3])), (32, (S[1], S[2], S[3])), (54, (S[1], S[1], S[2]))):
        for x in range(6, 252, 11):
            if dice.random() < 0.62:
                skull(p, x, y + dice.randrange(-2, 3), tones, S[0])
        for x in range(2, 236, 26):
            p.line([(x, y + 11 + dice.randrange(-1, 2)), (x + 19, y + 11)], tones[0])
    return p


def cavern():
    """In the sky's place: the roof of the cave, and daylight through a crack."""
    p = Picture(640, 360)
    rows = numpy.arange(360)[:, None] + numpy.zeros((1, 640))
    for top, tone in ((0, "1a2c34"), (60, "243c44"), (110, "305056"), (150, "406668"), (185, "527c7a"), (220, "66928a")):
        p.fill(rows >= top, tone)
    p.shape([(400, 0), (428, 0), (380, 360), (270, 360)], "7aa69a")
    p.shape([(408, 0), (420, 0), (350, 360), (300, 360)], "96bcaa")
    dice = random.Random(1)
    for tone, longest in (("22383f", 130), ("142229", 76)):
        for x in range(-10, 650, 22):
            if not 385 < x < 430:
                p.shape([(x - 18, -1), (x + 18, -1), (x + 5, longest * 0.4), (x, dice.randrange(longest // 2, longest)), (x - 6, longest * 0.35)], tone)
    return p


def far_tombs():
    """Domed tombs on terraces, between columns of rock."""
    p = Picture(640, 256)
    body, edge = "456a6c", "5e8884"
    for x, wide in ((70, 26), (330, 40), (540, 20)):
        p.shape([(x - wide * 1.6, -1), (x + wide * 1.6, -1), (x + wide / 2, 70), (x + wide / 3, 130), (x + wide * 1.4, 256), (x - wide * 1.4, 256),
                 (x - wide / 3, 120), (x - wide / 2, 60)], (body, body, edge))
    for x, top, wide in ((130, 150, 44), (190, 170, 30), (240, 136, 50), (410, 160, 40), (466, 142, 34), (590, 164, 42), (10, 172, 30)):
        p.disc(x + wide / 2, top, wide / 2 - 3, (body, body, edge))
        p.box(x + wide // 2 - 1, top - wide // 2 - 8, 2, 12, body)
        p.box(x, top, wide, 256, (body, body, edge))
        p.shape(pointed(x + wide / 2 - 5, top + 30, 10, 20), "8fc8c0")
    p.box(0, 204, 640, 52, body)
    p.pixels[:60, :, 3] = p.pixels[:60, :, 3] * (numpy.arange(60)[:, None] / 60)  # the columns rise into the haze
    return p


def near_crosses():
    p = Picture(640, 224)
    body, edge = "3a5a5e", "4e7474"
    dice = random.Random(7)
    for x in range(10, 630, 38):
        top, lean = dice.randrange(84, 140), dice.randrange(-8, 9)
        if dice.random() < 0.5:
            p.shape([(x - 14, 190), (x + lean, top - 20), (x + 14, 190)], (body, body, edge))
            continue
        p.shape([(x - 3, 190), (x - 3 + lean, top), (x + 3 + lean, top), (x + 3, 190)], (body, body, edge))
        p.box(x - 13 + lean, top + 14, 26, 6, (body, body, edge))
    for points in wrapped(640, [(0, 225), (0, 168), (110, 156), (230, 176), (380, 158), (520, 174), (640, 168), (640, 225)]):
        p.shape(points, body)
    return p


def king():
    """The landmark: the first of the unburied, eight units tall, on his seat of stone."""
    p = Picture(192, 264)
    stone = (S[1], S[3], S[4])
    p.shape(pointed(36, 240, 120, 238), stone)
    p.shape(pointed(48, 240, 96, 216), S[2])
    for x in (14, 148):
        p.box(x, 160, 30, 88, stone)
        p.box(x - 4, 152, 38, 10, (S[2], S[4], S[5]))
    p.box(2, 246, 188, 18, (S[1], S[3], S[5]))
    p.shape([(62, 88), (130, 88), (142, 180), (50, 180)], ("1c1040", "2c2058", "463488"))
    p.box(92, 78, 8, 90, BONE)
    for rib in range(6):
        y, far = 98 + rib * 10, 26 - abs(rib - 2) * 3
        for side in (-1, 1):
            p.shape([(96, y), (96 + side * far, y + 2), (96 + side * (far + 2), y + 10), (96 + side * (far - 4), y + 6), (96, y + 4)], BONE)
    p.shape([(70, 162), (122, 162), (112, 184), (80, 184)], BONE)
    for side in (-1, 1):
        at = lambda *points: [(96 + side * x, y) for x, y in points]
        p.shape(at((2, 88), (36, 84), (38, 92), (2, 94)), BONE)
        p.shape(at((30, 88), (39, 86), (54, 132), (46, 135)), BONE)
        p.shape(at((46, 130), (54, 128), (70, 146), (63, 151)), BONE)
        for finger in range(4):
            p.shape(at((58 + finger * 5, 147), (61 + finger * 5, 147), (62 + finger * 5, 168), (59 + finger * 5, 168)), BONE)
        p.shape(at((8, 176), (22, 170), (36, 190), (24, 196)), BONE)
        p.shape(at((23, 192), (35, 190), (31, 240), (23, 240)), BONE)
        p.shape(at((20, 238), (34, 238), (42, 247), (18, 247)), BONE)
    p.disc(96, 56, 20, BONE)
    p.box(85, 68, 22, 14, BONE)
    for x in (87, 105):
        p.disc(x, 57, 6, S[0])
        p.disc(x, 58, 1.6, "8fe0d8")
    p.shape([(96, 62), (99, 69), (93, 69)], S[0])
    for x in range(88, 106, 4):
        p.line([(x, 74), (x, 81)], S[1])
    p.shape([(75, 46), (72, 22), (83, 34), (89, 18), (96, 32), (103, 18), (109, 34), (120, 22), (117, 46)], ("1d1f29", "3b404d", "6b7280"))
    return p.outline(S[0])


def coffin():
    """Leans against the wall, open."""
    p = Picture(40, 76)
    p.shape([(12, 1), (28, 1), (38, 20), (30, 75), (10, 75), (2, 20)], (S[1], S[3], S[5]))
    p.shape([(14, 5), (26, 5), (33, 21), (27, 71), (13, 71), (7, 21)], S[2])
    skull(p, 20, 15, BONE, S[0])
    p.shape([(13, 23), (27, 23), (25, 68), (16, 68)], (S[3], S[4], S[5]))
    for y in range(28, 66, 7):
        p.line([(14, y), (26, y + 3)], S[3])
    return p


def sarcophagus():
    p = Picture(80, 36)
    p.box(6, 16, 68, 20, (S[1], S[3], S[4]))
    for x in range(12, 66, 15):
        p.shape(pointed(x, 33, 10, 14), S[2])
    p.shape([(2, 16), (4, 11), (76, 11), (78, 16)], (S[2], S[3], S[4]))
    p.shape([(18, 11), (22, 5), (34, 3), (36, 0), (39, 4), (64, 7), (68, 2), (71, 11)], (S[2], S[4], S[5]))
    p.disc(13, 7, 5, (S[2], S[4], S[5]))
    return p


def heap():
    p = Picture(64, 36)
    for row in range(4):
        for x in range(7 + row * 6, 60 - row * 6, 10):
            skull(p, x, 30 - row * 8, BONE, S[1])
    return p


def shroud():
    """One of the unburied, hung up by the feet."""
    p = Picture(24, 112)
    p.line([(12, 0), (12, 48)], S[5])
    body = p.shape([(10, 46), (15, 46), (18, 70), (21, 92), (16, 99), (17, 108), (12, 111), (7, 108), (8, 99), (3, 92), (7, 70)], (S[3], S[5], S[6]))
    for y in range(52, 100, 8):
        p.line([(2, y), (22, y + 4)], S[3], within=body)
    return p.outline(S[1])


def draw():
    tiles = {"backdrop": backdrop(), "ground-buried": buried(), "sky": cavern(), "far-buildings": far_tombs(), "near-arcade": near_crosses()}
    for name, picture in tiles.items():
        picture.save("world/undercroft/" + name, pivot=[0, 1])
    for name, picture in {"king": king(), "coffin": coffin(), "sarcophagus": sarcophagus(), "skulls": heap()}.items():
        picture.save("world/undercroft/" + name, pivot=[0.5, 0])
    shroud().save("world/undercroft/shroud", pivot=[0.5, 1])
