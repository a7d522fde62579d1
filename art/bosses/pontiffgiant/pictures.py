"""The giant under the foundry, seen from the front: a pontiff of packed ash, buried to the ribs, with a mask of two
golden halves over a face of embers. Also his sword, and the niche that he stands in."""
import math

import limbs
from paint import ASH, FLAME, GOLD, INK, IRON, RED, STONE, Picture, zoomed

BRASS = tuple(GOLD[1:])
DULL = tuple(GOLD[:3])


def both(half, width):
    """A shape from its left half."""
    return half + [(width - x, y) for x, y in reversed(half)]


def mirrored(picture):
    other = Picture(1, 1)
    other.pixels = picture.pixels[:, ::-1].copy()
    return other


def face():
    p = Picture(44, 50)
    skin = p.shape(both([(12, 1), (3, 9), (2, 26), (8, 38), (13, 47)], 44), tuple(ASH[2:]))
    for crack in ([(22, 1), (20, 7), (24, 11), (22, 16)], [(5, 26), (10, 29), (11, 35)], [(40, 10), (33, 12), (31, 7)], [(38, 27), (33, 31), (33, 36)]):
        p.line(crack, FLAME[1], within=skin)
    for x in (13, 31):
        p.disc(x, 20, 6, ASH[0])
        p.disc(x, 21, 3.4, tuple(FLAME[1:]))
    p.shape([(22, 23), (25, 31), (19, 31)], ASH[0])
    p.box(13, 35, 18, 13, (RED[0], FLAME[0], FLAME[1]))
    for x in range(13, 31, 3):
        p.box(x, 34, 2.5, 4, ASH[4])
    return p.outline()


def jaw():
    p = Picture(26, 16)
    p.shape(both([(1, 6), (5, 13), (10, 15)], 26), tuple(ASH[2:]))
    for x in range(4, 22, 3):
        p.box(x, 3, 2.5, 4, ASH[4])
    return p.outline()


def mask():
    """Its left half."""
    p = Picture(24, 56)
    gold = p.shape([(24, 1), (12, 2), (2, 10), (1, 29), (7, 43), (16, 53), (24, 55)], BRASS)
    p.shape([(0, 30), (8, 32), (12, 42), (24, 50), (24, 56), (0, 56)], GOLD[1], within=gold)
    p.shape([(7, 22), (13, 21), (19, 23), (13, 26)], INK)
    p.line([(5, 18), (12, 15), (20, 18), (20.5, 31), (18, 34), (23, 35)], GOLD[0])
    p.shape([(16, 42), (24, 40), (24, 43)], GOLD[0])
    p.shape([(12, 26), (13.5, 26), (14, 35), (12.5, 37), (11.5, 35)], RED[2])
    p.line([(4, 11), (13, 7), (23, 6)], GOLD[3])
    return p.outline()


def hood():
    p = Picture(64, 96)
    p.shape(both([(14, 30), (5, 50), (1, 90), (16, 95)], 64), tuple(RED[:3]))
    for y, half in ((24, 23), (15, 18), (7, 12)):
        p.box(32 - half, y, 2 * half, 12, tuple(ASH[2:]))
        p.box(31 - half, y + 5, 2 * half + 2, 4, DULL)
        for x in range(34 - half, 32 + half, 7):
            p.shape([(x - 2, y + 5), (x, y), (x + 2, y + 5)], DULL)
            p.disc(x, y + 7, 1.1, RED[3])
    p.disc(32, 4.5, 3, DULL)
    return p.outline()


def halo():
    p = Picture(120, 120)
    for ray in range(24):
        turn, far = math.tau * ray / 24, 59 if ray % 2 else 50
        p.shape([(60 + radius * math.sin(turn + aside), 60 + radius * math.cos(turn + aside)) for radius, aside in ((38, -0.08), (far, 0), (38, 0.08))], GOLD[1])
    p.disc(60, 60, 41, DULL)
    p.erase(p.disc(60, 60, 37, INK))
    return p


def chest():
    p = Picture(160, 98)
    robe = p.shape(both([(62, 1), (36, 10), (19, 20), (9, 55), (1, 98)], 160), tuple(ASH[:3]))
    for x in range(14, 150, 11):
        p.line([(80 + (x - 80) * 0.75, 22), (x, 60), (80 + (x - 80) * 1.1, 97)], ASH[0], within=robe)
    p.shape(both([(62, 1), (36, 10), (19, 20), (17, 30), (46, 36), (70, 46)], 160), (RED[0], RED[0], RED[1]))
    p.shape(both([(40, 9), (32, 13), (73, 54), (73, 98)], 160) + [(80, 42)], (GOLD[0], GOLD[0], GOLD[1]))
    for x, y in ((52, 26), (108, 26), (80, 56), (80, 76)):
        p.box(x - 1, y - 4, 2, 9, ASH[0])
        p.box(x - 3, y - 2, 6, 2, ASH[0])
    for crack in ([(30, 50), (38, 58), (36, 68), (44, 76)], [(122, 44), (116, 56), (123, 66), (119, 80)]):
        p.line(crack, RED[2])
    return p.outline()


def arm():
    """His right one, lifted in blessing."""
    p = Picture(44, 100)
    skin = tuple(ASH[1:4])
    p.box(16, 38, 13, 20, skin)
    for x, top, aside in ((10, 12, -3), (16, 4, -1), (22, 2, 0), (28, 7, 2)):
        p.shape([(x + aside, top + 1), (x + aside + 2, top - 1), (x + aside + 4.5, top + 1), (x + 5, 28), (x, 28)], skin)
    p.shape([(30, 34), (38, 22), (42, 24), (33, 43)], skin)
    p.shape([(10, 25), (33, 25), (33, 41), (28, 46), (16, 46), (10, 39)], skin)
    p.disc(21.5, 34, 3.5, tuple(RED[1:]))
    p.shape([(9, 54), (36, 50), (43, 100), (3, 100)], tuple(ASH[:3]))
    p.shape([(9, 54), (36, 50), (37, 57), (8, 61)], (GOLD[0], GOLD[0], GOLD[1]))
    return p.outline()


def sword():
    """Points down."""
    p = Picture(30, 80)
    steel = p.shape(both([(10, 24), (9.5, 66), (15, 79)], 30), tuple(IRON[2:]))
    p.shape([(10, 24), (15, 24), (15, 79), (9, 66)], IRON[4], within=steel)
    for y in range(32, 64, 6):
        p.box(14, y, 2, 3.5, "9c48e0")
    p.box(13, 6, 4, 14, tuple(RED[1:]))
    p.disc(15, 5, 3.8, BRASS)
    p.shape(both([(10, 18), (4, 20), (1, 15), (1, 27), (10, 27), (15, 32)], 30), BRASS)
    return p.outline()


def niche():
    """A vault that leads down to the furnaces, rib after rib, and the ash that has drifted out of it."""
    p = Picture(240, 176)
    ribs = ((118, 120, tuple(STONE[1:4])), (108, 120, STONE[1]), (104, 120, "42353a"), (92, 122, "352a2f"), (88, 122, "4c3a3c"), (74, 125, "3e2e32"),
            (70, 126, "593f3d"), (57, 129, "483032"), (53, 130, "6c4439"), (40, 134, "543130"), (36, 136, "844a33"), (25, 140, "a85830"))
    for radius, y, tones in ribs:
        p.disc(120, y, radius, tones)
        p.box(120 - radius, y, 2 * radius, 56, tones)
    for stone in range(1, 24):
        turn = math.pi * stone / 24
        p.line([(120 + radius * math.cos(turn), 120 - radius * math.sin(turn)) for radius in (108, 118)], STONE[1])
    for top, tones in ((148, ("231d22", "2c2429", "3c3033")), (156, tuple(STONE[1:4])), (164, ("2f282d", "453b40", "6a5a58"))):
        p.shape([(0, 176), (24, top + 8), (52, top + 10), (84, top + 2), (122, top + top % 5), (160, top + 6), (196, top + 1), (240, 176)], tones)
    return p


def draw():
    with zoomed(2):
        half, right = mask(), arm()
        limbs.save("bosses/pontiffgiant", {
            "face": face(), "jaw": jaw(), "mask-west": half, "mask-east": mirrored(half), "hood": hood(), "halo": halo(), "chest": chest(),
            "arm-west": right, "arm-east": mirrored(right), "sword": sword()})
        niche().save("world/foundry/niche", pivot=[0.5, 0])
