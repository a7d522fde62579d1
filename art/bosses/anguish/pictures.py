"""The three anguishes: shrouds of ash that rose with the foundry's smoke, each behind a mask that was cast there."""
import math

import limbs
from bulk import bough, curve, limb, mass, model, oval
from paint import FLAME, GOLD, INK, IRON, Picture

SHROUD = ["5a5260", "a69ca0", "d4ccc4", "fff8e8"]
VERDIGRIS = ["16403e", "2c8070", "5cc4a0", "c0f4d0"]
VIOLET = ["2c1c4c", "5c409c", "9878dc", "dcc8ff"]
STEEL = IRON[1:]
COLOURS = {"lance": VERDIGRIS, "mace": GOLD, "shield": VIOLET}


def face(p, x, y, tones, size=1):
    """A mask that wails, with the fire behind its eyes."""
    model(p, oval(p, x, y, 9 * size, 12 * size), tones, 2)
    for side in (-1, 1):
        p.shape([(x + side * 1.5 * size, y - 6 * size), (x + side * 7 * size, y - 2 * size), (x + side * 2 * size, y - 1 * size)], INK)
        p.line([(x + side * 4 * size - 0.5, y - 2 * size), (x + side * 5 * size - 0.5, y + 5 * size)], FLAME[2])
    p.fill(oval(p, x, y + 6 * size, 2.5 * size, 4 * size), INK)
    p.fill(oval(p, x, y + 8 * size, 1.2 * size, 1.5 * size), FLAME[1])


def head(kind):
    """Told apart by a crescent, a wheel and a yoke with two bells."""
    p, tones = Picture(76, 62), COLOURS[kind]
    if kind == "lance":
        for side in (-1, 1):
            bough(p, [(38, 34), (38 + side * 30, 28), (38 + side * 9, 2)], 5, 0.6, tones)
    elif kind == "mace":
        for spoke in range(10):
            way = spoke * math.pi / 5
            bough(p, [(38, 34), (38 + 27 * math.cos(way), 34 + 27 * math.sin(way))], 1.2, 2, tones)
        model(p, oval(p, 38, 34, 22, 22) & ~oval(p, 38, 34, 18, 18), tones, 1)
    else:
        bough(p, [(7, 26), (38, 32), (69, 26)], 3, 3, tones)
        for x in (8, 68):
            mass(p, [(x - 2, 28), (x + 2, 28), (x + 4, 39), (x + 7, 43), (x - 7, 43), (x - 4, 39)], tones, 2)
    mass(p, [(31, 28), (45, 28), (51, 40), (54, 60), (22, 60), (25, 40)], SHROUD, 3)
    face(p, 38, 44, tones)
    return p.outline()


def trunk(tones, width=40, height=38):
    p, x = Picture(width, height), width / 2
    body = mass(p, [(x * 0.62, height - 1), (1, height * 0.2), (x * 0.5, 1), (x * 1.5, 1), (width - 1, height * 0.2), (x * 1.38, height - 1)], SHROUD, 3)
    for side in (-1, 1):
        mass(p, [(x + side * x, 2), (x + side * x * 0.55, 0), (x - side * x * 0.45, height), (x - side * x * 0.05, height)], tones, 1, within=body)
    p.disc(x, height * 0.62, width / 10, FLAME[1:])
    return p.outline()


def skirt(width, height, stripes):
    """A bell of cloth whose hem smoulders."""
    p, x = Picture(width, height), width / 2
    teeth = max(4, width // 10)
    hem = [(width - 1 - (width - 2) * i / (2 * teeth), height - (3 if i % 2 else 14) - 7 * (i * 7 % 3 == 0)) for i in range(2 * teeth + 1)]
    cloth = mass(p, [(x * 0.7, 1), (x * 1.3, 1), (x * 1.62, height * 0.4)] + hem + [(x * 0.38, height * 0.4)], SHROUD, 4)
    for fold in range(1, teeth):
        p.line(curve([(x + (fold / teeth - 0.5) * x * 0.5, 4), (width * fold / teeth, height * 0.6), (width * fold / teeth, height)]), SHROUD[0], within=cloth)
    for number, tones in enumerate(stripes):
        aside = number - (len(stripes) - 1) / 2
        mass(p, [(x + aside * 8 - 3, 0), (x + aside * 8 + 3, 0), (x + aside * 24 + 6, height), (x + aside * 24 - 6, height)], tones, 1, within=cloth)
    for rise, tone in ((6, "3b353b"), (3, FLAME[0]), (1, FLAME[1])):
        p.shape([(a, b - rise - 1) for a, b in hem] + [(0, height), (width, height)], tone, within=cloth)
    return p.outline()


def tail():
    p = Picture(34, 36)
    for x, end in ((10, 3), (17, 20), (24, 31)):
        bough(p, [(x, 3), (x + 10, 14), (end - 8, 22), (end, 34)], 4, 0.6, ["3b353b", "625a5b", "948a80", FLAME[1]])
    return p


def arms(length, band):
    return {part + side: picture for side in limbs.SIDES for part, picture in
            (("upper-arm-", limb(4, 3, length, SHROUD)), ("forearm-", limb(3, 2, length, SHROUD, band, STEEL)))}


def three_heads():
    p = Picture(140, 74)
    for kind, x, y in (("lance", 2, 12), ("shield", 62, 12), ("mace", 32, 0)):
        p.paste(head(kind), x, y)
    return p


def spear(tones):
    p = Picture(104, 18)
    bough(p, [(3, 9), (78, 9)], 1.6, 1.6, STEEL)
    bough(p, [(76, 2), (70, 9), (76, 16)], 1.4, 1.4, tones)
    mass(p, [(72, 9), (82, 3), (103, 9), (82, 15)], tones, 2)
    return p.outline()


def mace():
    p = Picture(76, 40)
    bough(p, [(3, 20), (50, 20)], 2.4, 2, STEEL)
    for spike in range(8):
        way = spike * math.pi / 4
        bough(p, [(55, 20), (55 + 18 * math.cos(way), 20 + 18 * math.sin(way))], 6, 0.5, STEEL)
    model(p, oval(p, 55, 20, 12, 12), GOLD, 3)
    p.disc(55, 20, 4, FLAME[1:])
    return p.outline()


def shield():
    p = Picture(42, 60)
    mass(p, [(2, 6), (21, 1), (40, 6), (38, 36), (21, 58), (4, 36)], STEEL, 2)
    mass(p, [(6, 9), (21, 5), (36, 9), (34, 35), (21, 52), (8, 35)], VIOLET, 3)
    face(p, 21, 25, STEEL, 0.8)
    return p.outline()


def minion_wing():
    p = Picture(26, 24)
    mass(p, [(24, 20), (16, 4), (1, 1), (6, 8), (2, 12), (10, 15), (9, 20)], SHROUD, 2)
    return p.outline()


def beam():
    """Repeats upwards."""
    p = Picture(96, 64)
    for half, tone in zip((42, 36, 27, 15), FLAME):
        edge = [(half + 5 * math.sin((y + half * 3) * math.pi / 16), y) for y in range(0, 65, 2)]
        p.shape([(48 + x, y) for x, y in edge] + [(48 - x, y) for x, y in edge[::-1]], tone)
    return p


def draw():
    for kind, tones in COLOURS.items():
        limbs.save("bosses/anguish/" + kind, {"head": head(kind), "trunk": trunk(tones), "hips": skirt(52, 56, [tones]), "tail": tail(), **arms(19, tones)})
    limbs.save("bosses/anguish/master", {"head": three_heads(), "trunk": trunk(GOLD, 84, 52), "hips": skirt(132, 86, list(COLOURS.values())), **arms(32, GOLD)})
    mask = Picture(24, 30)
    face(mask, 12, 15, VIOLET)
    limbs.save("bosses/anguish/minion", {"hips": mask.outline(), "wing": minion_wing(), "far-wing": minion_wing()})
    limbs.save("bosses/anguish", {"lance-spear": spear(VERDIGRIS), "shield-spear": spear(VIOLET), "mace-weapon": mace(), "shield-weapon": shield(), "beam": beam()})
    spear(FLAME).save("bosses/anguish/crashed-spear", pivot=[0.85, 0.5])
