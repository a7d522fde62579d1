"""The Bell Foundry: sooty brick and riveted iron, lit from below by the melt."""
import math
import random

import scenery
from paint import FLAME, INK, IRON, STONE, Picture, inside, moved
from world.tannery.pictures import bricks

SOOT = ("382c2e", "524040", "594644", "68504a")
DEEP = (STONE[0], "241c1e", "2c2122", "46322c")
PLATE = ("34303a", "57505a", "a89890")
GIRDER = ("2a2228", "3e343a", "6a4c44")
BRONZE = ("4a2c20", "7c5030", "b88848")
LOAM = ("40302c", "6c5446", "907058")
MELT = ("8a2418", "d8541e", "ffa838", "ffe490")


def bell_outline(x, top, width, height):
    half = [(0.12, 0), (0.24, 0.06), (0.29, 0.2), (0.32, 0.6), (0.38, 0.82), (0.5, 0.96), (0.5, 1)]
    return [(x + a * width, top + b * height) for a, b in half] + [(x - a * width, top + b * height) for a, b in half[::-1]]


def arched(x, top, width, foot):
    """The outline of a round arch that stands on its foot."""
    half = width / 2
    return [(x - half, foot), *((x - half * math.cos(step * math.pi / 20), top + half - half * math.sin(step * math.pi / 20)) for step in range(21)),
            (x + half, foot)]


def recess(p, outline, tones, seed):
    """Sinks a part of the wall back: other bricks, in the shade of its upper edge."""
    hole = inside(outline, p.width, p.height)
    p.pixels[hole] = bricks(p.width, p.height, tones, seed).pixels[hole]
    p.fill(hole & ~moved(hole, 3, 6), tones[0])
    return hole


def wall():
    """Walled-up furnace mouths between riveted ribs, below the pipe that fed them. As high as a storey."""
    p, dice = bricks(320, 384, SOOT, 4), random.Random(2)
    for x in range(6, 320, 17):
        y = dice.randrange(40, 186)
        p.shape([(x, y), (x + 7, y), (x + 4, y + dice.randrange(20, 60))], "483a3a")
    for x, stoked in ((80, True), (240, False)):
        ring = p.shape(arched(x, 172, 124, 362), SOOT[3])
        for joint in range(21):
            turn = joint * math.pi / 20
            p.line([(x, 234), (x - 64 * math.cos(turn), 234 - 64 * math.sin(turn))], SOOT[0], within=ring)
        for y in range(234, 362, 8):
            p.line([(x - 64, y), (x + 64, y)], SOOT[0], within=ring)
        hole = recess(p, arched(x, 184, 100, 362), ("34282a", "463638", "4a393a", "56433f"), x)
        if stoked:
            for left in range(x - 30, x + 24, 12):
                p.box(left, 312, 6, 26, "2c2022")
                p.box(left, 324, 6, 14, "6a3024")
            p.box(x - 38, 338, 76, 5, GIRDER)
        else:
            for side in (-1, 1):
                for thick in (0, 1, 2, 3):
                    p.line([(x - side * 42, 222 + thick), (x + side * 42, 328 + thick)], GIRDER[thick // 2], within=hole)
    for x in (0, 160, 320):
        p.box(x - 9, -1, 18, 386, ("362c31", "453a3f", "5e4b48"))
        for y in range(8, 376, 22):
            p.dot(x - 5, y, "745e58")
            p.dot(x + 4, y, "745e58")
    p.box(-2, 122, 324, 13, ("362c31", "4a3e43", "6a5550"))
    for x in (36, 124, 196, 284):
        p.box(x, 119, 8, 19, ("362c31", "4a3e43", "6a5550"))
    p.box(-2, 360, 324, 26, ("322930", "40353a", "5e4b48"))
    for x in range(10, 320, 20):
        p.dot(x, 366, "745e58")
    return p


def sky():
    p = scenery.sky(((0, "201618"), (44, "30191a"), (88, "4a201c"), (126, "6c2a1c"), (160, "983c1e"), (192, "b85424"), (224, "c86c2c"), (290, "a84a22"), (324, "84341e")))
    for x, y, width in ((120, 70, 220), (430, 110, 260), (280, 150, 160), (560, 44, 150)):
        scenery.cloud(p, x, y, width, ("34201e", "8a3a20"))
    return p


def stacks():
    p = Picture(640, 256)
    body, edge = "74362a", "b85a2c"
    for x, top, wide in ((50, 20, 9), (92, 64, 7), (230, 4, 11), (330, 76, 8), (450, 30, 10), (486, 58, 7), (590, 84, 8)):
        p.shape([(x - wide, top), (x + wide, top), (x + wide * 1.7, 256), (x - wide * 1.7, 256)], (body, body, edge))
        p.box(x - wide - 2, top + 5, wide * 2 + 4, 4, body)
        p.box(x - wide + 1, top - 2, wide * 2 - 2, 2, MELT[2])
    for x in range(0, 640, 64):
        p.shape([(x, 170), (x + 48, 142 + x % 3 * 6), (x + 48, 170), (x + 64, 170), (x + 64, 256), (x, 256)], body)
        p.box(x + 14, 180, 22, 6, MELT[1])
    return p


def gantries():
    p = Picture(640, 224)
    body, edge = "543234", "8a4c38"
    for left, top, wide in ((20, 50, 150), (270, 86, 110), (460, 36, 140)):
        for x in (left, left + wide):
            p.shape([(x - 4, top), (x + 4, top), (x + 14, 224), (x + 7, 224), (x, top + 50), (x - 7, 224), (x - 14, 224)], body)
        p.box(left - 12, top - 6, wide + 24, 9, (body, body, edge))
        p.box(left + wide / 2 - 1, top, 2, 30, body)
        p.shape(bell_outline(left + wide / 2, top + 28, wide * 0.36, wide * 0.36), (edge, body, body))
    scenery.ridge(p, 176 + scenery.waves(640, 3, (3, 12), (8, 5)), body, edge)
    return p


def girder(piece):
    if piece == "shaft":
        p = Picture(32, 64)
        for y in (0, 32):
            for right in (0, 1, 2):
                p.line([(7 + right, y), (21 + right, y + 16), (7 + right, y + 32)], GIRDER[1])
        for x in (3, 23):
            p.box(x, -1, 6, 66, GIRDER)
        return p
    p = Picture(48, 24)
    p.shape([(10, 0), (38, 0), (47, 19), (47, 24), (1, 24), (1, 19)], GIRDER)
    for x in (9, 19, 29, 39):
        p.dot(x, 19, PLATE[2])
    if piece == "capital":
        p.pixels = p.pixels[::-1].copy()
    return p


def firehole(lit):
    p = Picture(64, 64)
    p.disc(32, 32, 30, GIRDER)
    for inset, tone in enumerate(MELT[:3] if lit else DEEP[1:3]):
        p.disc(32, 32 + inset * 3, 24 - inset * 6, tone)
    for x in (18, 30, 42):
        p.box(x, 8, 4, 48, GIRDER[0])
    return p


def great_bell():
    """The landmark: a bell that cracked while it cooled, and still glows within."""
    p = Picture(224, 240)
    p.disc(112, 22, 20, BRONZE)
    p.erase(p.disc(112, 20, 9, INK))
    body = p.shape(bell_outline(112, 30, 216, 208), BRONZE)
    p.shape([(140, 30), (224, 30), (224, 240), (176, 240), (152, 160)], "603c28", within=body)
    for y in (66, 72, 180, 204, 226):
        p.line([(0, y), (224, y)], BRONZE[0], within=body)
        p.line([(0, y + 1), (150, y + 1)], BRONZE[2], within=body)
    for x in range(40, 190, 9):
        p.line([(x, 187), (x + x % 4, 198), (x + 4, 190 + x % 7)], BRONZE[0], within=body)
    crack = [(104, 238), (112, 206), (98, 176), (116, 146), (106, 118), (118, 92)]
    for reach, tone in ((1, MELT[0]), (0.6, MELT[1]), (0.25, MELT[3])):
        p.shape([(x - reach * (y - 90) / 16, y) for x, y in crack] + [(x + reach * (y - 90) / 16, y) for x, y in crack[::-1]], tone, within=body)
    return p.outline()


def crucible():
    """A landmark: the ladle between its two posts, and the melt that runs down the wall behind it."""
    p = Picture(192, 224)
    for reach, tone in zip((9, 6, 2), ("6a2018", MELT[0], "b04020")):  # dull, unlike a stream that hurts
        p.box(96 - reach, 0, reach * 2, 110, tone)
    for x in (8, 170):
        p.shape([(x, 110), (x + 14, 110), (x + 20, 224), (x - 6, 224)], GIRDER)
    p.box(8, 124, 176, 9, GIRDER)
    p.shape([(34, 98), (158, 98), (150, 112), (146, 176), (124, 204), (68, 204), (46, 176), (42, 112)], (GIRDER[0], "4c4048", "8a6a5c"))
    p.box(40, 94, 112, 6, MELT[1:])
    for y in (122, 166):
        p.box(44, y, 104, 8, GIRDER)
        for x in range(50, 146, 12):
            p.dot(x, y + 4, PLATE[2])
    p.shape([(60, 100), (68, 100), (65, 140), (63, 140)], MELT[1])
    return p.outline()


def mould():
    p = Picture(72, 72)
    body = p.shape(bell_outline(36, 6, 68, 65), LOAM)
    for y in (22, 42, 62):
        p.line([(0, y), (72, y)], IRON[1], within=body)
        p.line([(0, y + 1), (72, y + 1)], IRON[0], within=body)
    p.box(30, 1, 12, 6, MELT[0:3])
    return p.outline()


def anvil():
    p = Picture(52, 36)
    p.box(14, 22, 26, 14, LOAM)
    p.shape([(1, 4), (50, 3), (50, 10), (36, 13), (35, 18), (42, 23), (12, 23), (20, 18), (18, 12)], IRON[0:3])
    p.box(24, 1, 16, 2, FLAME[1])
    return p.outline()


def ingots():
    p = Picture(60, 26)
    for row, count in enumerate((4, 3, 2)):
        for x in range(2 + row * 7, 2 + row * 7 + count * 14, 14):
            p.shape([(x + 2, 17 - row * 8), (x + 12, 17 - row * 8), (x + 14, 25 - row * 8), (x, 25 - row * 8)], BRONZE)
    return p.outline()


def bellows():
    p = Picture(84, 44)
    body = p.shape([(2, 30), (18, 27), (70, 4), (78, 22), (72, 42), (18, 36), (2, 34)], ("2c1c1c", "54342c", "7c5040"))
    for y in (12, 22, 32):
        p.line([(18, 31), (80, y)], "2c1c1c", within=body)
    p.line([(18, 26), (82, 0)], IRON[2])
    p.box(0, 28, 18, 8, IRON[0:3])
    p.box(30, 38, 40, 6, GIRDER)
    return p.outline()


def tongs():
    p = Picture(64, 56)
    p.box(0, 0, 64, 3, GIRDER)
    for x, long in ((10, 44), (30, 52), (50, 36)):
        for side in (-1, 1):
            for thick in (0, 1):
                p.line([(x + side * 3 + thick, 3), (x - side + thick, long - 14), (x - side * 5 + thick, long - 6), (x - side + thick, long)], GIRDER[thick * 2])
    return p


def hooks_in_front():
    p = Picture(160, 96)
    for x, long in ((24, 44), (62, 72), (104, 30), (136, 56)):
        for y in range(0, long, 9):
            wide = 7 if y % 2 else 3
            p.box(x - wide / 2, y, wide, 10, INK)
        p.disc(x, long + 11, 10, INK)
        p.erase(p.disc(x + 3, long + 9, 6, INK))
        p.erase(p.box(x + 3, long, 9, 9, INK))
    return p


def scrap_in_front():
    p = Picture(128, 40)
    for x, width in ((24, 30), (98, 22)):
        p.shape(bell_outline(x, 36 - width, width, width), INK)
    scenery.ridge(p, 34 + scenery.waves(128, 1, (2, 3), (9, 2)), INK, INK)
    for x, lean in ((52, 9), (64, -6), (76, 12)):
        p.shape([(x, 40), (x + lean, 14), (x + lean + 2, 15), (x + 3, 40)], INK)
    return p


def draw():
    tiles = {"sky": sky(), "far-buildings": stacks(), "near-arcade": gantries(), "backdrop": wall()}
    standing = {"pillar-shaft": girder("shaft"), "pillar-base": girder("base"), "window": firehole(True), "window-dark": firehole(False),
                "weeds": scrap_in_front(), "great-bell": great_bell(), "crucible": crucible(), "mould": mould(), "anvil": anvil(), "ingots": ingots(),
                "bellows": bellows()}
    hanging = {"pillar-capital": girder("capital"), "hanging-roots": hooks_in_front(), "tongs": tongs()}
    for pictures, pivot in ((tiles, [0, 1]), (standing, [0.5, 0]), (hanging, [0.5, 1])):
        for name, picture in pictures.items():
            picture.save("world/foundry/" + name, pivot=pivot)
