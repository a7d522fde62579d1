"""The map's tiles in two sizes, its marks and cursors, and the picture behind the travel stones.

Tiles are grey; the game tints them with their zone's colour.
"""
import itertools
import random

import numpy

import scenery
from paint import BONE, FLAME, GOLD, IRON, RED, STONE, Picture

TONES = {"g": GOLD[2], "G": GOLD[3], "r": RED[2], "R": RED[3], "f": FLAME[1], "F": FLAME[3], "w": BONE[3], "b": BONE[1],
         "i": IRON[3], "u": "4f8fe0", "U": "b5d8ff", "n": "4fb060", "N": "bdf0b0", "v": "a060d8", "V": "e4c4ff"}


GEM = ("....d....", "...dLd...", "..dLLdd..", ".dLLdddd.", "..ddddd..", "...ddd...", "....d....")
DISC = ("..ddddd..", ".dLLdddd.", ".dLLdddd.", ".ddddddd.", ".ddddddd.", ".ddddddd.", "..ddddd..")
PEAK = ("....d....", "....d....", "...dLd...", "...dLd...", "..dLLdd..", "..dLddd..", ".dLddddd.", ".ddddddd.")


def toned(rows, dark, light):
    return [row.replace("d", dark).replace("L", light) for row in rows]


MARKS = {
    "PrieDieu": ("....f....", "...fFf...", "...fFf...", "....w....", "...www...", "...www...", ".ggggggg.", "..g...g..", ".gg...gg."),
    "Teleport": ("...iii...", "..iiiii..", "..iiUii..", "..iUUUi..", "..iiUii..", "..iiUii..", "..iiiii..", ".iiiiiii."),
    "SwordGrade": ("....g....", "....g....", "..ggggg..", "....w....", "...wwi...", "...wwi...", "...wwi...", "...wwi...", "....w...."),
    "Cherub": ("...GGG...", ".........", "w..www..w", "ww.www.ww", "wwwbwbwww", ".wwwwwww.", "...www...", "...w.w..."),
    "Npc": ("...www...", "...www...", "....w....", "..bbbbb..", ".bbbbbbb.", ".w.bbb.w.", "...bbb...", "..bbbbb.."),
    "Chest": (".ggggggg.", "gGGGGGGGg", "ggggggggg", "....w....", "ggg.w.ggg", "ggggggggg", "ggggggggg"),
    "Enemy": ("..wwwww..", ".wwwwwww.", ".wrrwrrw.", ".wrrwrrw.", ".www.www.", "..wwwww..", "..w.w.w.."),
    "Question": ("..GGGG...", ".GG..GG..", ".....GG..", "....GG...", "...GG....", "...GG....", ".........", "...GG...."),
    # Three marks of the player's own; not everybody can tell their colours apart.
    "Blue": toned(DISC, "u", "U"), "Green": toned(GEM, "n", "N"), "Red": toned(PEAK, "r", "R"),
    "Doruvez": ("....g....", "...gGg...", "..ggggg..", ".gg.r.gg.", ".g..r..g.", ".g.....g.", ".gg...gg.", "..ggggg.."),
    "Vazirodu": ("..r...r..", ".rRr.rRr.", ".rrrrrrr.", ".rrrGrrr.", "..rrGrr..", "...rrr...", "....r...."),
    "Confessor": ("....i....", "...iii...", "..ii.ii..", "..i...i..", "..ii.ii..", ".iiiiiii.", ".iiiviii.", "iiiiviiii"),
    "FountainFlask": ("...ggg...", "....i....", "...iii...", "..i...i..", ".irrrrri.", ".irRrrri.", ".irrrrri.", "..iiiii.."),
    "VevidaPortal": ("...UUU...", "..UuuuU..", ".Uuu.uuU.", ".Uu...uU.", ".Uu...uU.", ".Uuu.uuU.", "..UuuuU..", "...UUU...")}
GUILT = ("..v..", "..v..", ".vVv.", ".vVv.", "vVvvv", "vvvvv", "vvvvv", ".vvv.")


def tile(key, width, height, thick):
    """`key` has a letter for west, north, east and south: W is a wall, D a wall with a door in it."""
    p = Picture(width, height)
    p.box(0, 0, width, height, "606060")
    walls = ((0, 0, thick, height), (0, 0, width, thick), (width - thick, 0, thick, height), (0, height - thick, width, thick))
    gap = 4 * thick
    for letter, (x, y, across, down) in zip(key, walls):
        if letter != "_":
            p.box(x, y, across, down, "ffffff")
        if letter == "D" and across == thick:
            p.box(x, (height - gap) // 2, thick, gap, "606060")
        elif letter == "D":
            p.box((width - gap) // 2, y, gap, thick, "606060")
    return p


def tile_keys():
    """One of each set of keys that are mirror images of each other."""
    order = "_WD"
    for west, north, east, south in itertools.product(order, repeat=4):
        if order.index(west) >= order.index(east) and order.index(north) >= order.index(south):
            yield west + north + east + south


def mark(rows, width=11, x=1):
    p = Picture(width, 12)
    p.plot(x, (12 - len(rows)) // 2, rows, TONES)
    return p.outline()


def cursor(tone):
    p = Picture(38, 26)
    for x, inward in ((1, 1), (36, -1)):
        for y, down in ((1, 1), (24, -1)):
            p.line([(x + 6 * inward, y), (x, y), (x, y + 5 * down)], tone)
    return p.outline()


def stone(lit):
    p = Picture(20, 26)
    p.shape([(7, 2), (13, 2), (16, 7), (16, 22), (4, 22), (4, 7)], (IRON[1], IRON[3 if lit else 2], IRON[4]))
    p.box(2, 21, 16, 3, (STONE[2], STONE[4], STONE[5]))
    rune = FLAME[2] if lit else IRON[0]
    p.box(9, 6, 2, 12, rune)
    p.box(6, 9, 8, 2, rune)
    return p.outline(GOLD[3] if lit else "0c0a10")


DUSK = ("17101e", "20142a", "2c1a34", "3c2240", "502c48", "683a4c", "844a50", "a46254", "c07c5c")


def parish():
    """The parish at dusk, from the hill of swords in the west to the bell tower."""
    p = scenery.glowing(DUSK, (430, 128), 0.0, 0.62, width=520, height=230, reach=110, strength=0.5)
    p.disc(436, 66, 32, ("c07c5c", "dc9c72", "e8b080"))
    x = numpy.arange(520)
    far = 112 + scenery.waves(520, 3, (2, 5), (5, 3)) - 12 * numpy.exp(-((x - 300) / 70) ** 2)
    scenery.town(p, far, ("5c3446", "94585a"), 58, 6, "f8c484", 26)
    scenery.belfry(p, 312, far[312] + 6, 30, ("54304a", "a46254"), "fcdcae")
    scenery.ridge(p, far, "5c3446", "94585a")
    middle = 146 + scenery.waves(520, 8, (2, 4), (7, 2)) - 40 * numpy.exp(-((x - 78) / 62) ** 2)
    dice = random.Random(4)
    for _ in range(24):                                               # the hill of swords
        at, high = dice.randrange(14, 136), dice.randrange(10, 22)
        top = (at + dice.uniform(-0.3, 0.3) * high, middle[at] - high)
        p.line([(at, middle[at] + 2), top], "1e1426")
        p.line([(top[0] - 2, top[1] + 4), (top[0] + 2, top[1] + 4)], "1e1426")
    scenery.ridge(p, middle, "3c2440", "6e4250")
    near = 184 + scenery.waves(520, 12, (2, 6), (5, 3))
    market = Picture(520, 230)
    scenery.town(market, near, ("2e1c34", "6e4250"), 90, 9, "ffdca0", 26)
    market.erase((market.grid()[0] < 122) | (market.grid()[0] > 262))
    p.paste(market, 0, 0)
    for at, high in ((322, 34), (336, 22), (372, 42), (384, 28)):     # the foundry's chimneys, and their smoke
        for puff in range(9):
            p.disc(at + 3 + puff * 3, near[at] - high - 3 - puff * 2.2, 2 + puff * 0.5, "4a2c44")
        p.box(at, near[at] - high, 7, high + 4, "241830")
        p.box(at, near[at] - high, 7, 2, "e0703c")
    scenery.ridge(p, near, "241830", "4a2c44")
    shore = near + 20 + scenery.waves(520, 13, (3, 3))
    scenery.ridge(p, shore, "18101f", "30203a")
    for _ in range(40):                                               # the tannery's water
        at = dice.randrange(110, 290)
        p.box(at, shore[at] + dice.randrange(5, 26), dice.randrange(6, 26), 1, dice.choice(("2c4a44", "3c6a58")))
    return p


def draw():
    for key in tile_keys():
        tile(key, 30, 18, 2).save("ui/map/near/" + key)
        tile(key, 12, 8, 1).save("ui/map/far/" + key)
    for name, rows in MARKS.items():
        mark(rows).save("ui/map/marks/" + name)
    mark(GUILT, 27).save("ui/map/marks/Guilt")  # off centre, so that another mark of its cell does not hide it
    cursor(BONE[3]).save("ui/map/cursor")
    cursor(FLAME[2]).save("ui/map/travel-cursor", border=9)
    stone(False).save("ui/map/stone")
    stone(True).save("ui/map/stone-selected")
    parish().save("ui/map/parish")
