"""The worm that grew in the tannery's drains, the wax child that the procession left there, and the child's wicker nurse."""
import math

import numpy

import limbs
from bulk import bough, curve, mass, model, oval
from paint import BONE, FLAME, GOLD, INK, IRON, LINEN, RED, WOOD, Picture

HIDE = ["4a2438", "94506a", "d08c94", "ffd8c8"]
WAX = ["7a6448", "c8b080", "ecdcac", "fffbe0"]
BILE = ["2c5020", "62a030", "b4e050", "f4ffb0"]
WICKER = WOOD[1:]


def skull():
    """Faces right: a leech's hood under a mitre of bone, with a row of eyes."""
    p = Picture(104, 76)
    for x, top in ((20, 12), (34, 2), (48, 10)):
        bough(p, [(x + 12, 42), (x + 6, 20), (x - 14, top)], 8, 0.8, BONE)
    for x in range(58, 98, 8):
        p.shape([(x, 54), (x + 7, 54), (x + 2, 68)], tuple(BONE[1:]))
    body = mass(p, [(2, 52), (10, 34), (36, 28), (70, 34), (96, 46), (102, 57), (52, 57), (40, 74), (12, 72)], HIDE, 5)
    mass(p, [(30, 26), (72, 32), (100, 48), (70, 44), (36, 42)], BONE, 3, within=body)
    for x, y, radius in ((52, 48, 4.5), (65, 49, 3.5), (76, 50, 2.5)):
        p.disc(x, y, radius + 1, INK)
        p.disc(x, y, radius, tuple(BILE[1:]))
    return p.outline()


def jaw():
    p = Picture(70, 34)
    for x in range(24, 64, 8):
        p.shape([(x, 15), (x + 7, 15), (x + 5, 2)], tuple(BONE[1:]))
    mass(p, [(1, 8), (20, 13), (68, 13), (56, 25), (24, 32), (4, 26)], HIDE, 4)
    return p.outline()


def segment(size, tones=HIDE):
    """Points right, with a plate and a spine on its back."""
    p, middle = Picture(size + 8, size + 28), (size / 2 + 4, size / 2 + 14)
    x, y = middle
    bough(p, [(x + 3, 20), (x, 8), (x - 9, 2)], size / 8, 0.6, BONE)
    bough(p, [(x, y + size * 0.4), (x + 6, y + size * 0.55), (x - 3, y + size / 2 + 10)], size / 12, 0.6, BONE)
    body = model(p, oval(p, x, y, size * 0.47, size / 2), tones, max(2, size // 10))
    model(p, oval(p, x, y - size * 0.42, size * 0.5, size * 0.28) & body, BONE, 2)
    p.line(curve([(x - size * 0.1, y - size * 0.1), (x - size * 0.3, y + size * 0.2), (x - size * 0.05, y + size / 2)]), tones[0], within=body)
    return p.outline()


def heart():
    p = segment(54)
    p.disc(31, 44, 17, INK)
    p.disc(31, 44, 15, tuple(RED[1:]))
    p.disc(31, 44, 9, tuple(FLAME[1:]))
    for x in (20, 31, 42):
        bough(p, [(x, 27), (x - 5, 44), (x, 62)], 1.4, 1, BONE)
    return p


def sting():
    p = Picture(64, 34)
    blade = mass(p, [(20, 9), (34, 3), (36, 11), (63, 17), (36, 23), (34, 31), (20, 25)], BONE, 2)
    p.shape([(47, 0), (64, 0), (64, 34), (47, 34)], RED[3], within=blade)
    model(p, oval(p, 16, 17, 14, 14), HIDE, 3)
    return p.outline()


def drop(radius, tones):
    p = Picture(2 * radius + 4, 2 * radius + 4)
    model(p, oval(p, radius + 2, radius + 2, radius, radius), tones, 3)
    p.disc(radius - 1, radius - 1, 2, tones[3])
    return p.outline()


def rib():
    p = Picture(36, 36)
    for end in ((3, 30), (33, 30)):
        bough(p, [(18, 8), (end[0], 12), end], 5, 1, BONE)
    return p.outline()


def baby_head(wails):
    """A votive candle: its wick still burns, and the wax has run over its eyes."""
    p = Picture(96, 112)
    bough(p, [(48, 22), (54, 12), (47, 2)], 6, 0.6, FLAME)
    for x in (8, 88):
        model(p, oval(p, x, 72, 6, 9), WAX, 2)
    face = model(p, oval(p, 48, 66, 39, 42), WAX, 6)
    for x in (30, 66):  # eyes that the wax has closed, and cheeks that have sagged
        model(p, oval(p, x, 70, 10, 8) & face, WAX, 3)
        p.line(curve([(x - 9, 73), (x, 79), (x + 9, 73)], 10), WAX[0], within=face)
        model(p, oval(p, x + (x - 48) * 0.3, 90, 10, 9) & face, WAX, 3)
    model(p, oval(p, 48, 78, 6, 5), WAX, 2)
    for x, top, length in ((20, 84, 17), (40, 100, 9), (58, 101, 10), (77, 86, 18)):
        bough(p, [(x, top), (x, top + length)], 2.4, 1.6, WAX)
    for crack in ([(60, 58), (66, 64), (62, 72), (70, 84)], [(13, 66), (20, 74), (17, 82)]):
        p.line(crack, WAX[0], within=face)
    runs = oval(p, 48, 40, 42, 22) & face
    for x, length in ((17, 14), (27, 26), (36, 20), (48, 8), (60, 22), (69, 30), (79, 12)):
        runs |= oval(p, x, 54, 6, length) & face
    model(p, runs, RED, 4)
    for x, y in ((27, 74), (60, 70), (36, 66)):
        p.disc(x - 2, y, 1.5, RED[3])
    p.fill(oval(p, 48, 94, 15 if wails else 9, 10 if wails else 2.5), INK)
    if wails:
        p.fill(oval(p, 48, 100, 8, 3), RED[2])
    return p.outline()


def swaddling():
    p = Picture(104, 116)
    body = mass(p, [(22, 2), (82, 2), (100, 30), (90, 80), (62, 114), (42, 114), (14, 80), (4, 30)], LINEN, 7)
    for y in range(0, 116, 9):
        p.line(curve([(0, y), (52, y + 12), (104, y)], 16), LINEN[0], within=body)
        p.line(curve([(0, y + 1), (52, y + 13), (104, y + 1)], 16), LINEN[2], within=body)
    for y in range(6, 110, 22):
        for ends in ((y, y + 22), (y + 22, y)):
            mass(p, [(0, ends[0]), (104, ends[1]), (104, ends[1] + 5), (0, ends[0] + 5)], GOLD, 1, within=body)
    return p.outline()


def arm():
    p = Picture(34, 62)
    bough(p, [(17, 15), (17, 50)], 13, 10, WAX)
    return p.outline()


def hand():
    p = Picture(52, 84)
    for finger in range(-2, 3):
        bough(p, [(26 + finger * 4, 56), (26 + finger * 10, 66), (26 + finger * 10.5, 80 - abs(finger) * 5)], 4.5, 3, WAX)
    bough(p, [(26, 12), (26, 30), (26, 54)], 10, 13, WAX)
    return p.outline()


def catch():
    """The pilgrim, as the wax closes over him."""
    p = Picture(30, 66)
    mass(p, [(9, 18), (21, 18), (27, 44), (22, 64), (17, 48), (11, 64), (3, 44)], ["16131d", "3b3244", "594b5c", "a59377"], 2)
    model(p, oval(p, 15, 11, 7, 9), IRON[1:], 2)
    p.box(7, 19, 16, 4, RED[2])
    return p.outline()


def nurse():
    """A giant of basketwork, as processions carry them, with an empty hood."""
    p = Picture(250, 380)
    body = mass(p, [(100, 56), (150, 56), (222, 100), (196, 220), (240, 378), (10, 378), (54, 220), (28, 100)], WICKER, 8)
    for offset in range(-380, 260, 16):
        p.line([(offset, 0), (offset + 380, 380)], WICKER[0], within=body)
        p.line([(offset + 380, 0), (offset, 380)], WICKER[2], within=body)
    for side in (-1, 1):
        bough(p, [(125 + side * 90, 104), (125 + side * 140, 230), (125 + side * 20, 262)], 17, 10, WICKER)
    mass(p, [(125, 1), (158, 26), (176, 96), (74, 96), (92, 26)], LINEN, 5)
    p.fill(oval(p, 125, 50, 19, 27), INK)
    return p.outline()


def mark():
    """The shadow of two hands, as wide as the grab."""
    p = Picture(84, 64)
    for x in range(4, 84, 12):
        p.shape([(x - 2, 64), (x + 6, 64), (x + 2, 14 + abs(x - 40) * 0.8)], "ff3a26a0")
    p.fill(oval(p, 42, 62, 42, 5), "ff3a26")
    p.fill(oval(p, 42, 62, 30, 2), FLAME[3])
    return p


def float_of_the_procession():
    """The litter on which the child was carried, sunk in the mud with its canopy torn."""
    p, dim = Picture(208, 262), ["3a2418", "5c4026", "846236", "a8875a"]
    mass(p, [(26, 64), (182, 64), (178, 190), (30, 190)], ["1c1016", "2a1520", "34182a", "44203a"], 6)  # the lining
    for x in range(34, 180, 12):
        p.line([(x, 64), (x + 3 * math.sin(x), 176)], "1c1016")
    for x in (24, 74, 134, 184):
        bough(p, [(x, 196), (x, 54)], 3.5, 3.5, dim)
        for y in (80, 120, 160):
            p.disc(x, y, 5.5, tuple(dim[1:]))
    top = curve([(10, 62), (40, 50), (74, 8), (104, 6)], 12) + curve([(104, 6), (134, 8), (168, 50), (198, 62)], 12)
    roof = mass(p, top, RED, 7)
    for x in (50, 86, 122, 158):
        p.line(curve([(104, 6), (x, 24), (104 + (x - 104) * 1.8, 64)]), RED[0], within=roof)
    for x in range(13, 196, 26):  # what is left of the valance
        torn = 13 + 15 * abs(math.sin(x * 2.3))
        mass(p, [(x, 58), (x + 26, 58), (x + 24, 58 + torn), (x + 16, 62 + torn * 1.4), (x + 10, 56 + torn), (x + 3, 66 + torn)], RED, 3)
    p.box(8, 56, 192, 5, tuple(dim[1:]))
    for x in range(12, 198, 8):
        p.box(x, 61, 2, 5, dim[2])
    for x, y in ((104, 4), (10, 56), (198, 56)):
        p.disc(x, y, 4.5, tuple(dim[1:]))
    for x in range(34, 178, 12):
        height = 16 + 18 * abs(math.sin(x))
        p.box(x, 190 - height, 5, height, tuple(WAX[:3]))
        p.box(x + 2, 187 - height, 1, 3, INK)
    mass(p, [(10, 188), (198, 188), (204, 262), (4, 262)], WICKER, 5)
    p.box(6, 186, 196, 6, tuple(dim[1:]))
    for x in range(22, 180, 34):
        p.shape([(x, 240), (x, 210), (x + 13, 200), (x + 26, 210), (x + 26, 240)], tuple(dim[:3]))
        p.shape([(x + 4, 240), (x + 4, 212), (x + 13, 205), (x + 22, 212), (x + 22, 240)], WICKER[0])
        p.shape([(x + 8, 232), (x + 10, 218), (x + 16, 218), (x + 18, 232)], dim[2])
    for x in range(p.width):  # it has tilted
        sinks = round((p.width - x) * 0.1)
        p.pixels[:, x] = numpy.roll(p.pixels[:, x], sinks, 0)
        p.pixels[:sinks, x] = 0
    return p.outline()


def draw():
    name = "bosses/durereveva"
    limbs.save(name, {"hips": skull(), "jaw": jaw(), "segment": segment(44), "heart": heart(), "tail-segment": segment(28),
                      "spit": drop(9, BILE), "drip": drop(11, RED), "rib": rib(), "nurse": nurse()})
    sting().save(name + "/sting", pivot=[0.3, 0.5])
    mark().save(name + "/mark", pivot=[0.5, 0])
    limbs.save(name + "/baby", {"hips": swaddling(), "head": baby_head(False), "head-wailing": baby_head(True), "catch": catch(),
                                **{part + side: picture() for side in limbs.SIDES for part, picture in (("upper-arm-", arm), ("forearm-", hand))}})
    float_of_the_procession().save("world/procession/litter", pivot=[0.5, 0])
