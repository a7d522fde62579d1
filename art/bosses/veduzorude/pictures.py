"""The keeper of the bell: a veiled figure with a bronze mask, who is a bell herself from the waist down."""
import math

import limbs
from paint import BONE, GOLD, INK, IRON, LEATHER, RED, STONE, Picture

FOLDER = "bosses/veduzorude"
BRONZE = ["16302e", "2c5a50", "549178", "a5d6b0"]
PALE = ["6f6a78", "aaa5ab", "ded9cf", "fffdf0"]
# The cloth of each fight, from dark to light. The last fight wears the first.
ROBES = {"": ["2a1636", "5a2a6e", "9c52a8", "f0c0e8"], "/red": ["4a0e16", "8c1a22", "d43a2c", "ff9a5c"],
         "/blue": ["141c4c", "26409a", "4c7ae0", "b0d0ff"], "/skyblue": ["16485a", "2c8ca4", "6cd4e0", "e0ffff"],
         "/white": ["5a5666", "9c98a4", "dcd8d4", "ffffff"]}


def head(robe):
    p = Picture(28, 30)
    p.shape([(3, 12), (7, 4), (14, 1), (21, 4), (25, 12), (24, 24), (20, 29), (4, 29)], robe[1:])
    p.shape([(12, 8), (20, 7), (24, 12), (23, 22), (18, 27), (12, 22)], INK)
    mask = p.shape([(13, 9), (20, 8), (23, 12), (24, 17), (22, 22), (18, 26), (14, 21)], GOLD[1:])
    p.line([(15, 14), (17, 15)], INK, within=mask)      # closed eyes, and a tear of verdigris
    p.line([(20, 15), (22, 14)], INK, within=mask)
    p.line([(16, 16), (16, 20)], BRONZE[2], within=mask)
    p.line([(18, 22), (20, 22)], GOLD[0], within=mask)
    p.line([(7, 9), (6, 26)], robe[1])
    return p.outline()


def halo(robe):
    p = Picture(64, 64)
    for ray in range(16):
        x, y = math.cos(ray * math.pi / 8), math.sin(ray * math.pi / 8)
        far = 25 if ray % 2 else 31
        p.shape([(32 + 18 * x - 2.4 * y, 32 + 18 * y + 2.4 * x), (32 + far * x, 32 + far * y),
                 (32 + 18 * x + 2.4 * y, 32 + 18 * y - 2.4 * x)], robe[3] if ray % 2 else GOLD[2])
    p.disc(32, 32, 20, GOLD[1:])
    p.erase(p.disc(32, 32, 17, INK))
    return p.outline()


def veil(robe):
    p = Picture(34, 74)
    cloth = p.shape([(22, 1), (31, 3), (31, 30), (27, 58), (22, 71), (18, 60), (12, 72), (9, 58), (2, 66), (7, 36), (15, 12)], robe[:3])
    for fold in ([(24, 8), (19, 36), (18, 60)], [(19, 14), (12, 38), (9, 58)]):
        p.line(fold, robe[0], within=cloth)
    return p.outline()


def trunk(robe):
    p = Picture(34, 38)
    body = p.shape([(3, 8), (10, 2), (23, 2), (30, 8), (28, 18), (23, 28), (24, 37), (10, 37), (11, 28), (5, 18)], robe[1:])
    p.shape([(9, 9), (27, 9), (27, 18), (20, 30), (11, 20)], BRONZE[1:], within=body)
    p.shape([(2, 7), (10, 1), (24, 1), (31, 7), (20, 11)], GOLD[1:], within=body)
    p.disc(20, 17, 3, (robe[2], robe[3], robe[3]))
    p.box(10, 32, 14, 4, GOLD[1:])
    return p.outline()


def bell(robe):
    p = Picture(64, 52)
    body = p.shape([(24, 1), (40, 1), (46, 7), (49, 22), (53, 36), (62, 46), (62, 50), (2, 50), (2, 46), (11, 36), (15, 22), (18, 7)], BRONZE[1:])
    p.shape([(42, 6), (64, 6), (64, 50), (52, 50), (46, 34)], BRONZE[1], within=body)
    p.line([(22, 9), (19, 26), (13, 40)], BRONZE[3], within=body)
    p.shape([(0, 43), (64, 43), (64, 48), (0, 48)], GOLD[1:], within=body)
    for x in range(13, 54, 4):
        p.line([(x, 37), (x + x % 3 - 1, 40)], BRONZE[0], within=body)      # an inscription
    p.line([(18, 49), (21, 41), (18, 35), (22, 29)], INK, within=body)      # a crack
    p.shape([(27, 1), (41, 1), (44, 34), (36, 42), (28, 34)], robe[1:])
    p.line([(35, 10), (36, 30)], GOLD[3])
    p.line([(31, 16), (40, 16)], GOLD[3])
    return p.outline()


def clapper():
    p = Picture(16, 36)
    p.box(6, 1, 4, 24, IRON[1:4])
    p.disc(8, 26, 6, IRON[1:4])
    p.box(7, 31, 2, 4, IRON[2])
    return p.outline()


def sleeve(robe, front):
    p = Picture(18, 28)
    p.shape([(6, 14), (12, 14), (13, 24), (10, 27), (6, 25)], limbs.tones(PALE, front))
    cloth = p.shape([(5, 1), (13, 1), (15, 17), (1, 20)], limbs.tones(robe, front))
    p.shape([(0, 17), (18, 14), (18, 22), (0, 22)], GOLD[2 if front else 1], within=cloth)
    return p.outline()


# Weapons point to the right, and are held in the middle of their pictures.

def axe():
    p = Picture(140, 64)
    p.box(52, 30, 76, 4, LEATHER[1:])
    for side in (-1, 1):
        def at(points):
            return [(x, 32 + side * y) for x, y in points]
        p.shape(at([(108, 2), (106, 12), (97, 20), (106, 28), (120, 28), (131, 20), (121, 12), (119, 2)]), IRON[1:4])
        p.shape(at([(97, 20), (106, 28), (120, 28), (131, 20), (119, 24), (107, 24)]), RED[3])
    p.box(107, 28, 13, 8, GOLD[1:])
    p.shape([(127, 29), (137, 32), (127, 35)], IRON[2:])
    return p.outline()


def lance():
    p = Picture(180, 24)
    ice = ROBES["/skyblue"]
    p.box(34, 11, 110, 3, BONE[1:])
    p.shape([(138, 12), (148, 4), (179, 12), (148, 20)], ice[1:])
    p.line([(143, 12), (174, 12)], ice[3])
    p.box(134, 6, 4, 13, GOLD[1:])
    p.shape([(26, 12), (35, 9), (35, 16)], GOLD[1:])
    return p.outline()


def falcata():
    p = Picture(140, 32)
    p.shape([(77, 13), (100, 11), (120, 13), (138, 24), (120, 25), (108, 22), (96, 18), (77, 19)], (IRON[2], IRON[4], PALE[3]))
    p.line([(82, 15), (116, 15), (126, 20)], IRON[2])
    p.box(63, 14, 12, 4, LEATHER[1:])
    p.box(74, 10, 4, 13, GOLD[1:])
    p.shape([(60, 13), (65, 13), (65, 23), (61, 21)], GOLD[1:])
    return p.outline()


def bow():
    p = Picture(56, 100)
    blue = ROBES["/blue"]
    for side in (-1, 1):
        p.shape([(x, 50 + side * y) for x, y in [(26, 0), (25, 16), (19, 30), (9, 42), (12, 49), (14, 43), (24, 33), (31, 17), (31, 0)]], blue[1:])
    p.box(25, 44, 7, 12, GOLD[1:])
    p.outline()
    p.line([(10, 8), (10, 92)], blue[3])
    return p


def fragment():
    """A pane of the shield; its outer edge is at the right."""
    p = Picture(20, 36)
    pane = p.shape([(2, 5), (14, 1), (18, 12), (18, 24), (14, 35), (2, 31), (5, 18)], (GOLD[1], GOLD[2], GOLD[3]))
    p.line([(9, 7), (12, 18), (9, 29)], GOLD[3], within=pane)
    return p.outline(GOLD[0])


def light():
    p = Picture(64, 8)
    for half, tone in ((32, "ffffff28"), (24, "ffffff50"), (15, "ffffff90"), (6, "ffffffe0")):
        p.box(32 - half, 0, 2 * half, 8, tone)
    return p


def stand():
    p = Picture(44, 30)
    p.box(2, 23, 40, 6, STONE[2:5])
    p.shape([(10, 7), (34, 7), (31, 23), (13, 23)], STONE[2:5])
    p.box(5, 1, 34, 6, GOLD[1:])
    p.disc(22, 15, 3, GOLD[1:])
    return p.outline()


def great_halo():
    """The ring in which a bell once hung; it stands behind the last of her weapons."""
    p = Picture(288, 288)
    dark = ("182a2e", "2a484a", "3e625e")
    for ray in range(24):
        x, y = math.cos(ray * math.pi / 12), math.sin(ray * math.pi / 12)
        far = 126 if ray % 2 else 143
        p.shape([(144 + 108 * x - 6 * y, 144 + 108 * y + 6 * x), (144 + far * x, 144 + far * y), (144 + 108 * x + 6 * y, 144 + 108 * y - 6 * x)], dark)
    p.disc(144, 144, 112, dark)
    p.disc(144, 144, 105, dark[0])
    p.disc(144, 144, 103, dark[1])
    p.erase(p.disc(144, 144, 97, INK))
    p.shape([(120, 250), (168, 250), (184, 288), (104, 288)], dark)
    return p


def draw():
    for folder, robe in ROBES.items():
        pictures = {"head": head(robe), "halo": halo(robe), "veil": veil(robe), "trunk": trunk(robe), "hips": bell(robe)}
        for side in limbs.SIDES:
            pictures["upper-arm-" + side] = limbs.limb(8, 18, limbs.tones(robe, side == "front"))
            pictures["forearm-" + side] = sleeve(robe, side == "front")
        limbs.save(FOLDER + folder, pictures)
    limbs.save(FOLDER, {"clapper": clapper(), "axe": axe(), "lance": lance(), "falcata": falcata(), "bow": bow(), "fragment": fragment()})
    for name, picture in {"light": light(), "stand": stand(), "great-halo": great_halo()}.items():
        picture.save(f"{FOLDER}/{name}", pivot=[0.5, 0])
