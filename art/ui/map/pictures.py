"""The map's tiles in two sizes, its marks and cursors, and the picture behind the travel stones.

Tiles are grey; the game tints them with their zone's colour.
"""
import itertools

from paint import ASH, BONE, CLOTH, FLAME, GOLD, IRON, RED, STONE, Picture

TONES = {"g": GOLD[2], "G": GOLD[3], "r": RED[2], "R": RED[3], "f": FLAME[1], "F": FLAME[3], "w": BONE[3], "b": BONE[1],
         "i": IRON[3], "u": "4f8fe0", "U": "b5d8ff", "n": "4fb060", "N": "bdf0b0", "v": "a060d8", "V": "e4c4ff"}


def gem(dark, light):
    rows = ("....d....", "...dLd...", "..dLLdd..", ".dLLdddd.", "..ddddd..", "...ddd...", "....d....")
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
    "Blue": gem("u", "U"), "Green": gem("n", "N"), "Red": gem("r", "R"),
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


def parish():
    """The parish from afar, climbing from the hill in the west to the bell tower."""
    p = Picture(520, 230)
    p.box(0, 0, 520, 230, CLOTH[1])
    p.disc(110, 52, 24, ASH[2])
    p.shape([(0, 150), (70, 112), (150, 134), (260, 84), (340, 110), (440, 70), (520, 104), (520, 230), (0, 230)], CLOTH[2])
    for number in range(27):
        x = 130 + number * 14
        top = 150 - min(number, 26 - number) * 4 - number * 37 % 17
        p.shape([(x, top), (x + 7, top - 9), (x + 14, top), (x + 14, 200), (x, 200)], (STONE[1], STONE[2], STONE[3]))
        p.box(x + 6, top + 6, 2, 3, GOLD[1] if number % 3 else STONE[0])
    p.shape([(300, 40), (312, 8), (324, 40), (324, 150), (300, 150)], (STONE[1], STONE[3], STONE[4]))
    p.box(307, 44, 10, 14, STONE[0])
    p.shape([(0, 168), (50, 152), (130, 172), (300, 160), (520, 180), (520, 230), (0, 230)], (STONE[0], STONE[1], STONE[3]))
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
