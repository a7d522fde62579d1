"""The shapes that only the undercroft has: walls of burial niches, a cavern full of tombs, and its dead.
Its other pictures are the monastery's in colder colours."""
import random

import numpy

from bulk import bough, curve, mass, model, oval
from paint import Picture
from world.monastery.below import skull, wrapped
from world.monastery.stone import everywhere, masonry, pointed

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
    """The landmark: the first of the unburied, eight units tall, on his seat of stone. His mantle has outlasted him."""
    p = Picture(192, 264)
    seat, bones, cloth = [S[1], S[2], S[3], S[5]], ["3c5258", "6c8c8a", "9cb8a8", "d8e8cc"], ["1a1438", "362a68", "4c3c90", "7262b8"]
    mass(p, pointed(32, 240, 128, 238), seat, 5)
    hollow = mass(p, pointed(46, 240, 100, 214), [S[2], S[2], S[3], S[3]], 4)
    for ray in range(9):
        p.line([(96, 150), (46 + ray * 12.5, 20)], S[0], within=hollow)
    for x, y in ((30, 118), (30, 96), (162, 118), (162, 96)):
        p.disc(x, y, 7, (S[2], S[4], S[5]))
        for side in (-3, 2):
            p.box(x + side, y - 1, 2, 2, S[0])
    for x in (12, 146):
        mass(p, [(x, 162), (x + 34, 162), (x + 32, 250), (x + 2, 250)], seat, 4)
        mass(p, [(x - 5, 152), (x + 39, 152), (x + 36, 164), (x - 2, 164)], seat, 3)
        p.shape([(x + 8, 240), (x + 8, 186), (x + 17, 176), (x + 26, 186), (x + 26, 240)], S[1])
    mass(p, [(0, 246), (192, 246), (192, 264), (0, 264)], seat, 3)
    for x in range(8, 188, 16):
        p.box(x, 253, 9, 5, S[1])

    def both(*points):
        return [[(96 + side * x, y) for x, y in points] for side in (-1, 1)]
    mantle = mass(p, curve([(58, 84), (34, 130), (42, 176), (28, 214)], 12) + [(66, 222), (78, 206), (96, 226), (114, 206), (126, 222)] +
                  curve([(164, 214), (150, 176), (158, 130), (134, 84)], 12), cloth, 7)
    for top, middle, foot in (((66, 90), (50, 150), (44, 214)), ((126, 90), (142, 150), (148, 214)), ((76, 180), (70, 196), (66, 222)), ((116, 180), (122, 196), (126, 222))):
        p.line(curve([top, middle, foot]), cloth[0], within=mantle)
        p.line([(x + 1, y) for x, y in curve([top, middle, foot])], cloth[3], within=mantle)
    p.shape([(72, 92), (120, 92), (124, 150), (112, 172), (80, 172), (68, 150)], "332c5e")
    bough(p, [(96, 80), (98, 130), (96, 176)], 4.5, 4, bones)
    for rib in range(6):
        y, far = 98 + rib * 11, 25 - abs(rib - 2) * 2.5
        for line in both((2, y), (far + 4, y - 6), (far, y + 11)):
            bough(p, line, 2.4, 1.5, bones)
    for line in both((0, 172), (26, 158), (20, 186)):
        bough(p, line, 5, 4, bones)
    for way, lines in enumerate((both((4, 90), (20, 82), (38, 88)), both((38, 90), (52, 108), (52, 134)), both((52, 134), (56, 150), (68, 152)))):
        for line in lines:
            bough(p, line, 4.5 - way * 0.4, 3.8 - way * 0.4, bones)
    for finger in range(4):
        for line in both((62 + finger * 4, 150), (70 + finger * 4, 154), (64 + finger * 5, 174 - finger * 2)):
            bough(p, line, 2, 1.2, bones)
    for line in both((18, 182), (30, 186), (32, 196)) + both((32, 198), (30, 220), (29, 240)):
        bough(p, line, 6, 4.5, bones)
    for line in both((28, 242), (34, 240), (44, 248)):
        bough(p, line, 4, 2.5, bones)
    model(p, oval(p, 96, 54, 21, 22), bones, 5)
    mass(p, [(80, 62), (112, 62), (108, 84), (102, 88), (90, 88), (84, 84)], bones, 3)
    for x in (87, 105):
        p.fill(oval(p, x, 58, 6, 7), S[0])
        p.disc(x, 60, 1.8, "8fe0d8")
    p.shape([(96, 64), (99, 72), (93, 72)], S[0])
    p.box(86, 76, 20, 2, S[0])
    for x in range(87, 106, 4):
        p.line([(x, 73), (x, 81)], S[1])
    mass(p, [(73, 46), (69, 18), (82, 32), (88, 12), (96, 28), (104, 12), (110, 32), (123, 18), (119, 46), (96, 40)], ["1d1f29", "3b404d", "6b7280", "a3a9a8"], 3)
    for x in (80, 96, 112):
        p.disc(x, 39, 2.5, "8fe0d8")
    for start, end in (((123, 46), (150, 100)), ((69, 50), (40, 108)), ((40, 108), (36, 150))):  # webs
        p.line(curve([start, ((start[0] + end[0]) / 2, end[1]), end]), S[4])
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
    tiles = {"backdrop": backdrop(), "sky": cavern(), "far-buildings": far_tombs(), "near-arcade": near_crosses()}
    for name, picture in tiles.items():
        picture.save("world/undercroft/" + name, pivot=[0, 1])
    for name, picture in {"king": king(), "coffin": coffin(), "sarcophagus": sarcophagus(), "skulls": heap()}.items():
        picture.save("world/undercroft/" + name, pivot=[0.5, 0])
    shroud().save("world/undercroft/shroud", pivot=[0.5, 1])
