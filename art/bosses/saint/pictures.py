"""The saint of the Salt Gardens: a jewelled skeleton on a litter, which five great arms carry."""
import math

import limbs
from bulk import bough, mass, model, oval
from paint import BONE, GOLD, INK, RED, Picture

IVORY = ["6c5c50", "c2ad86", "efe2b8", "fffbe8"]
SALT = ["5c6078", "b4bccc", "e4e8ec", "ffffff"]
SLATE = ["14202c", "28485c", "44788c", "9cd0d4"]
GEMS = (["0c4030", "20a060", "a0f8c0"], ["14286c", "3868d8", "b0d8ff"], ["500c20", "d82848", "ffb0b0"])


def gem(p, x, y, radius, kind):
    p.disc(x, y, radius + 1.2, GOLD[1:])
    p.disc(x, y, radius, GEMS[kind % 3])


def skull():
    p = Picture(60, 52)
    model(p, oval(p, 30, 23, 27, 21) | oval(p, 30, 38, 17, 11), IVORY, 4)
    for x in (19, 41):
        p.fill(oval(p, x, 27, 9, 8), INK)
        gem(p, x, 27, 3.5, 2)
    p.shape([(30, 33), (34, 42), (26, 42)], INK)
    for x in range(18, 44, 4):
        p.line([(x, 45), (x, 49)], BONE[0], within=p.mask)
    return p.outline()


def jaw():
    p = Picture(44, 20)
    mass(p, [(2, 1), (8, 4), (36, 4), (42, 1), (38, 13), (28, 18), (16, 18), (6, 13)], IVORY, 2)
    for x in range(10, 36, 4):
        p.line([(x, 4), (x, 8)], BONE[0])
    gem(p, 22, 13, 1.5, 0)
    return p.outline()


def crown():
    p = Picture(64, 34)
    mass(p, [(6, 32), (2, 8), (13, 19), (19, 4), (26, 17), (32, 1), (38, 17), (45, 4), (51, 19), (62, 8), (58, 32), (32, 28)], GOLD, 2)
    for kind, x in enumerate((12, 22, 32, 42, 52)):
        gem(p, x, 24, 2.2, kind)
    return p.outline()


def halo(size, rays, tones):
    p = Picture(size, size)
    middle = size / 2
    for ray in range(rays):
        reach = middle - (2 if ray % 2 else 12)
        points = [(middle + far * math.cos(turn), middle + far * math.sin(turn))
                  for far, turn in ((30, (ray - 0.5) * math.tau / rays), (reach, ray * math.tau / rays), (30, (ray + 0.5) * math.tau / rays))]
        p.shape(points, tones)
    return p.outline()


def trunk():
    p = Picture(144, 70)
    robe = mass(p, [(54, 2), (90, 2), (122, 12), (132, 40), (142, 68), (2, 68), (12, 40), (22, 12)], RED, 6)
    chest = p.shape([(54, 4), (90, 4), (96, 34), (82, 68), (62, 68), (48, 34)], INK)
    for y in range(12, 52, 8):
        for side in (-1, 1):
            bough(p, [(72, y), (72 + side * 16, y - 3), (72 + side * (22 - y / 5), y + 6)], 2, 1.5, IVORY)
    bough(p, [(72, 2), (72, 66)], 3, 3, IVORY)
    gem(p, 72, 28, 6, 0)
    for side in (-1, 1):
        bough(p, [(72 + side * 20, 4), (72 + side * 34, 34), (72 + side * 14, 68)], 3.5, 3.5, GOLD)
        for kind, (x, y) in enumerate(((42, 20), (50, 36), (40, 52), (58, 58))):
            gem(p, 72 + side * x, y, 2.2, kind)
        p.line([(72 + side * 36, 28), (72 + side * 32, 66)], RED[0], within=robe & ~chest)
    return p.outline()


def litter():
    p = Picture(252, 26)
    bough(p, [(5, 10), (247, 10)], 4, 4, GOLD)
    mass(p, [(36, 2), (216, 2), (210, 18), (42, 18)], GOLD, 3)
    for kind, x in enumerate(range(54, 210, 18)):
        gem(p, x, 10, 2.5, kind)
        p.shape([(x + 5, 18), (x + 13, 18), (x + 9, 25)], SALT[1:])
    return p.outline()


def sleeve():
    p = Picture(56, 52)
    bough(p, [(10, 34), (36, 48), (44, 12)], 9, 7, RED)
    bough(p, [(37, 11), (51, 13)], 2.5, 2.5, GOLD)
    return p.outline()


def fist():
    p = Picture(26, 26)
    for y in (5, 10, 15, 20):
        bough(p, [(4, y), (21, y + 1)], 2.4, 2.4, IVORY)
    gem(p, 14, 10, 2, 1)
    return p.outline()


def staff():
    p = Picture(44, 204)
    bough(p, [(22, 14), (22, 170)], 3, 3.5, GOLD)
    bough(p, [(22, 22), (50, -4), (0, -6), (10, 16)], 3, 2, GOLD)
    for y in (60, 110, 150):
        gem(p, 22, y, 3, y // 10)
    mass(p, [(14, 160), (30, 160), (42, 174), (40, 194), (30, 202), (14, 202), (4, 194), (2, 174)], GOLD, 4)
    gem(p, 22, 182, 8, 1)
    return p.outline()


def open_hand(p, x, y, size, tones, spread):
    """Seen from the front; x and y are the middle of the palm."""
    for finger, length in zip((-1.5, -0.5, 0.5, 1.5), (1.6, 2, 2.1, 1.8)):
        bough(p, [(x + finger * size * 0.45, y), (x + finger * size * spread, y - size * length * 0.7), (x + finger * size * spread, y - size * length)],
              size * 0.26, size * 0.19, tones)
    bough(p, [(x + size * 0.5, y + size * 0.5), (x + size * 1.5, y + size * 0.2), (x + size * 1.6, y - size * 0.6)], size * 0.3, size * 0.2, tones)
    model(p, oval(p, x, y + size * 0.1, size * 0.9, size * 0.95), tones, 3)


def cast_arm():
    """It stands up from the shoulder."""
    p = Picture(44, 92)
    bough(p, [(22, 50), (22, 30)], 3, 3, IVORY)
    open_hand(p, 22, 24, 10, IVORY, 0.6)
    gem(p, 22, 25, 3, 1)
    bough(p, [(22, 82), (12, 64), (22, 46)], 9, 8, RED)
    bough(p, [(14, 42), (30, 42)], 2.5, 2.5, GOLD)
    return p.outline()


def holder(kind):
    p = Picture(48, 136)
    bough(p, [(24, 134), (18 + kind * 6, 80), (24, 32)], 11, 6.5, SALT)
    open_hand(p, 23, 26, 11, SALT, 0.75)
    for y in range(50, 52 + 12 * kind, 12):
        bough(p, [(16 + kind, y), (31 + kind, y + 2)], 2.5, 2.5, GOLD)
    gem(p, 23, 28, 3.5, kind)
    p.line([(20, 86), (26, 94), (22, 102), (28, 112)], SALT[0])
    return p.outline()


def hand(clenched):
    p = Picture(72, 108)
    bough(p, [(34, 106), (34, 56)], 13, 11, SLATE)
    if clenched:
        model(p, oval(p, 34, 46, 25, 22), SLATE, 4)
        for x in (16, 28, 40, 52):
            bough(p, [(x, 28), (x, 46)], 6, 5.5, SLATE)
    else:
        open_hand(p, 34, 46, 19, SLATE, 0.7)
        gem(p, 34, 48, 5, 2)
    bough(p, [(22, 76), (46, 76)], 3, 3, GOLD)
    return p.outline()


def beam():
    p = Picture(38, 400)
    for inset, tone in ((0, "ffb02880"), (4, "ffd860d0"), (9, "fff4c4"), (14, "ffffff")):
        p.box(inset, 0, 38 - 2 * inset, 400, tone)
    return p


def mark():
    p = Picture(44, 14)
    model(p, oval(p, 22, 13, 21, 9), ["b82428", "ee7a2c", "ffc94f", "fff4c4"], 2)
    return p


def draw():
    limbs.save("bosses/saint", {
        "skull": skull(), "jaw": jaw(), "crown": crown(), "trunk": trunk(), "litter": litter(), "sleeve": sleeve(), "fist": fist(), "staff": staff(),
        "halo": halo(116, 24, GOLD[1:]), "halo-second": halo(150, 32, SALT[1:]), "halo-third": halo(186, 40, RED[1:]), "cast-arm": cast_arm(),
        "holder": holder(0), "holder-ringed": holder(1), "holder-laden": holder(2), "hand": hand(False), "hand-clenched": hand(True),
        "beam": beam(), "mark": mark()})
