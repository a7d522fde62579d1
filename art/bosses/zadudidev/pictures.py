"""The burnt face: the head of a wooden saint, half painted and half charred, with its hands and the smokehouse it hangs in."""
import math
import random

import limbs
from bulk import bough, curve, mass, model, oval
from paint import FLAME, GOLD, INK, STONE, Picture
from world.tannery.pictures import hide_shape

GESSO = ["7a6458", "c4ab8c", "e4d2b0", "fff4d8"]
CHAR = ["1c1418", "3a2c2e", "5a4642", "ee7a2c"]
SOOT = ["0e0c10", "16131a", "201b22", "2c252a"]
KILN = ["4c3c3c", "6c544c", "604a46", "2c252a"]
BAKED = ("5c4743", "624c48", "67514b")
SKINS = ("715a52", "786054")  # pale, so that the charred half of the face stands out


def burn(p, charred, seed, cracks):
    """Turns a part of the picture to charcoal, with embers in its cracks."""
    dice, charred = random.Random(seed), charred & p.mask
    model(p, charred, CHAR, 5)
    for _ in range(cracks):
        crack = [(dice.uniform(0, p.width), dice.uniform(0, p.height))]
        for _ in range(3):
            crack.append((crack[-1][0] + dice.uniform(-7, 7), crack[-1][1] + dice.uniform(2, 9)))
        p.line(crack, dice.choice([INK, INK, FLAME[0], FLAME[1]]), within=charred)


def east_of(p, x, seed):
    dice = random.Random(seed)
    edge = [(x + dice.uniform(-9, 9) - y / 7, y) for y in range(0, p.height + 9, 9)]
    return Picture(p.width, p.height).shape(edge + [(p.width, p.height), (p.width, 0)], INK)


def skull():
    p = Picture(150, 170)
    mass(p, curve([(4, 168), (-2, 60), (10, -4), (75, 2)]) + curve([(75, 2), (140, -4), (152, 60), (146, 168)]) + [(122, 140), (28, 140)],
         ["1c2c44", "2c4868", "48709a", "8cb0cc"], 6)
    model(p, oval(p, 75, 86, 54, 68) & ~oval(p, 75, 166, 36, 26), GESSO, 9)
    burn(p, east_of(p, 98, 1), 2, 110)
    for side, tones in ((-1, GESSO), (1, CHAR)):
        x = 75 + side * 24
        p.fill(oval(p, x, 78, 16, 10), tones[0])
        p.fill(oval(p, x, 78, 14, 8), INK)
        bough(p, [(x + side * 19, 68), (x + side * 4, 66), (x - side * 14, 55)], 1.5, 3, [tones[0]] * 3 + [tones[2]])
        for drop, length in ((-5, 30), (4, 44)):
            bough(p, [(x + drop, 86), (x + drop + side * 3, 86 + length)], 1, 1.8, FLAME if side > 0 else SOOT)
    mass(p, [(72, 68), (78, 68), (86, 114), (75, 120), (64, 114)], GESSO, 3)
    p.fill(oval(p, 75, 141, 21, 9), INK)
    bough(p, [(53, 140), (75, 122), (97, 140)], 2, 2, ["3d0b14", "741420", "b82428", "c46a58"])
    return p.outline()


def jaw():
    p = Picture(84, 62)
    model(p, oval(p, 42, 16, 38, 44), GESSO, 6)
    burn(p, east_of(p, 48, 3), 4, 24)
    p.fill(oval(p, 42, 14, 21, 22), INK)
    p.fill(oval(p, 42, 26, 12, 8), FLAME[0])
    p.fill(oval(p, 42, 29, 7, 4), FLAME[2])
    return p.outline()


def halo():
    p = Picture(216, 216)
    for ray in range(24):
        way, reach = ray * math.pi / 12, (104, 94)[ray % 2] - 16 * (ray in (21, 22, 2))
        bough(p, [(108 + 76 * math.cos(way), 108 + 76 * math.sin(way)), (108 + reach * math.cos(way), 108 + reach * math.sin(way))], 5, 0.8, GOLD)
    model(p, oval(p, 108, 108, 84, 84) & ~oval(p, 108, 108, 76, 76), GOLD, 2)
    return p.outline()


def glow(wide, high):
    p = Picture(2 * wide, 2 * high)
    for share, tone in zip((1, 0.8, 0.55, 0.3), FLAME):
        p.fill(oval(p, wide, high, wide * share, high * share), tone)
    return p


def hand():
    """Raised in blessing, with a hole burnt through its palm."""
    p = Picture(64, 92)
    for x, tip, top in ((22, 17, 5), (31, 30, 3), (39, 42, 17), (46, 53, 27)):
        bough(p, [(x, 50), (x, 30), (tip, top + 2)], 4.5, 3, GESSO)
    bough(p, [(24, 64), (8, 58), (6, 38)], 6, 3, GESSO)
    mass(p, [(17, 42), (51, 44), (49, 66), (43, 76), (45, 90), (37, 83), (32, 91), (27, 82), (22, 88), (23, 74), (17, 64)], GESSO, 4)
    burn(p, oval(p, 34, 92, 26, 24) | oval(p, 33, 54, 9, 9), 5, 30)
    p.fill(oval(p, 33, 54, 4, 4), FLAME[2])
    return p.outline()


def bead():
    p = Picture(16, 16)
    model(p, oval(p, 8, 8, 6.5, 6.5), GOLD, 2)
    p.disc(8, 8, 2, FLAME[0])
    return p.outline()


def ball():
    """Pale, as all is that the sword can send back."""
    p = Picture(24, 24)
    for radius, tone in ((11, "48709a"), (9, "8cb0cc"), (6, "ffffff")):
        p.disc(12, 12, radius, tone)
    return p


def kiln():
    """One of the three niches in which the face appears: tarred towards the top, with rails of skins that hang in the smoke."""
    p, dice = Picture(208, 288), random.Random(4)
    arch = curve([(2, 288), (-4, 60), (30, 14), (104, 1)]) + curve([(104, 1), (178, 14), (212, 60), (206, 288)])
    wall = mass(p, arch, STONE[1:5], 3)
    for y in range(8, 288, 14):
        p.line([(0, y), (208, y)], STONE[0], within=wall)
    hollow = mass(p, [(104 + (x - 104) * 0.84, 288 - (288 - y) * 0.94) for x, y in arch], KILN, 10)
    for row, y in enumerate(range(10, 288, 12)):
        for x in range(-12 * (row % 2), 208, 24):
            p.shape([(x, y), (x + 23, y), (x + 23, y + 11), (x, y + 11)], dice.choice(BAKED), within=hollow)
    for reach, tone in ((1, "584440"), (0.72, "4c3b39"), (0.45, "3e3131")):
        tar = [reach * (62 + 22 * math.sin(x / 15 + reach * 2) + 9 * math.sin(x / 5.3)) for x in range(209)]
        p.shape([(0, 0), *enumerate(tar), (208, 0)], tone, within=hollow)
    for y, high in ((52, 74), (150, 62)):
        for x in range(22 + y % 20, 176, 31):
            p.shape(hide_shape(x, y + 3, 26, high - dice.randrange(18)), SKINS[y > 100], within=hollow)
        p.shape([(0, y), (208, y), (208, y + 4), (0, y + 4)], "3c3030", within=hollow)
    for x in range(20, 200, 13):
        p.shape([(x - 9, 288), (x - 6, 262 - x * 7 % 16), (x + 2, 246 + x * 5 % 19), (x + 9, 288)], "8c5a44", within=hollow)
    for x in range(28, 190, 19):
        model(p, oval(p, x, 288, 13, 8 + x * 7 % 9) & hollow, CHAR[:3] + [FLAME[0]], 2)
    return p.outline()


def draw():
    limbs.save("bosses/zadudidev", {"hips": skull(), "jaw": jaw(), "halo": halo(), "eye": glow(11, 6), "flash": glow(15, 15),
                                    "bead": bead(), "ball": ball(), "spark": glow(7, 7)})
    hand().save("bosses/zadudidev/hand", pivot=[0.5, 0.41])
    kiln().save("bosses/zadudidev/kiln", pivot=[0.5, 0])
