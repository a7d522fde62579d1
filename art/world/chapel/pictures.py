"""The chapel of the market, what serves the pilgrim in it, and the travel stones."""
import random

from paint import BONE, CLOTH, FLAME, GOLD, INK, IRON, LINEN, RED, SKIN, STONE, WOOD, Picture

LIME = ("4a4458", "5c566a", "6c667a")
PALE = STONE[4:7]
BLUE = ("1c2838", "2e4460", "56769a")
LIGHT = ("3f7a8a", "7cd0d0", "e0fff4")


def arch(x, y, width, height):
    """The outline of a pointed arch, by its upper left corner."""
    return [(x, y + height), (x, y + width * 0.6), (x + width * 0.15, y + width * 0.25), (x + width / 2, y),
            (x + width * 0.85, y + width * 0.25), (x + width, y + width * 0.6), (x + width, y + height)]


def wall():
    """Limewash with faded stars, over a skirt of blue tiles; nine units high."""
    p, dice = Picture(128, 288), random.Random(7)
    p.box(0, 0, 128, 288, LIME[1])
    for _ in range(260):
        p.box(dice.randrange(128), dice.randrange(240), dice.randrange(2, 7), 1, dice.choice(("565064", "635d71")))
    for x, y in ((20, 24), (84, 40), (52, 74), (112, 96), (14, 118)):
        p.plot(x, y, (".o.", "ooo", ".o."), {"o": STONE[5]})
    p.box(0, 244, 128, 44, "3c4c68")
    for x in range(0, 128, 16):
        for y in (250, 268):
            p.shape([(x + 8, y), (x + 15, y + 8), (x + 8, y + 16), (x + 1, y + 8)], "52688a")
    p.box(-1, 241, 130, 5, STONE[3:6])
    return p


def travel_stone(lit):
    p = Picture(52, 92)
    p.shape([(10, 84), (8, 34), (14, 10), (27, 2), (39, 12), (44, 40), (42, 84)], STONE[3:6])
    p.box(3, 82, 46, 10, STONE[2:5])
    sign = LIGHT if lit else GOLD[0:3]
    p.disc(26, 30, 11, sign)
    p.disc(26, 30, 7, LIGHT[0] if lit else STONE[0])
    p.line([(26, 42), (19, 50), (33, 58), (19, 66), (30, 76)], sign[2])
    p.line([(26, 43), (19, 51), (33, 59), (19, 67), (30, 77)], sign[1])
    return p.outline()


def alms(level):
    """The poor box, and all that the alms have bought by that level."""
    p = Picture(124, 150)
    if level >= 7:
        for ray in range(-4, 5):
            p.shape([(74, 46), (78 + ray * 10.5, 2 + ray * ray * 1.5), (82, 46)], GOLD[2 + ray % 2])
    frame = GOLD[0:3] if level >= 6 else STONE[2:5]
    p.shape(arch(50, 36, 56, 114), frame)
    p.shape(arch(57, 45, 42, 105), CLOTH[0])
    if level >= 2:  # the confessor behind his grille
        p.shape([(64, 112), (67, 86), (89, 86), (92, 112)], LINEN[1:4])
        p.disc(78, 78, 10, LINEN[1:4])
        p.disc(75, 80, 6, SKIN[1:4])
        p.line([(71, 79), (73, 79)], INK)
        for x in range(60, 99, 6):
            p.line([(x, 92), (x, 112)], IRON[1])
        p.box(57, 91, 42, 2, IRON[2])
    p.box(54, 110, 48, 40, STONE[2:5])
    if level >= 4:
        p.shape([(56, 110), (100, 110), (100, 134), (78, 144), (56, 134)], RED[0:3])
        p.disc(78, 124, 5, GOLD[1:4])
    if level >= 5:
        for side in (-1, 1):
            p.shape([(78, 46), (78 + side * 17, 56), (78 + side * 22, 72), (78 + side * 21, 106), (78 + side * 15, 70)], RED[1:4])
    p.box(28, 124, 6, 26, IRON[0:3])
    p.box(18, 106, 26, 20, GOLD[0:3])
    p.box(25, 109, 12, 2, INK)
    p.box(29, 116, 4, 6, IRON[1])
    return p.outline()


def fountain():
    p = Picture(84, 112)
    p.shape(arch(14, 2, 56, 100), PALE)
    p.shape(arch(21, 11, 42, 80), BLUE[0])
    p.disc(42, 40, 11, GOLD[1:4])
    for x in (37, 46):
        p.line([(x - 1, 38), (x + 2, 38)], INK)
        p.box(x, 40, 2, 42, RED[2])
    p.shape([(2, 80), (82, 80), (74, 98), (54, 102), (60, 112), (24, 112), (30, 102), (10, 98)], PALE)
    p.box(6, 80, 72, 3, RED[2])
    return p.outline()


def vows():
    """A blindfolded saint, who holds out the three medals."""
    p = Picture(88, 138)
    p.disc(44, 18, 15, GOLD[0:3])
    robe = p.shape([(34, 30), (54, 30), (62, 70), (64, 118), (24, 118), (26, 70)], PALE)
    for x in (34, 44, 54):
        p.line([(x, 66), (x + (x - 44) // 3, 116)], PALE[0], within=robe)
    p.disc(44, 21, 9, PALE)
    p.box(35, 18, 18, 4, RED[1])
    for side in (-1, 1):
        p.shape([(44 + side * 9, 32), (44 + side * 36, 52), (44 + side * 34, 59), (44 + side * 10, 50)], PALE)
    for x, top, tone in ((11, 56, BLUE[2]), (44, 36, BONE[3]), (77, 56, RED[2])):
        p.line([(x, top), (x, top + 14)], IRON[3])
        p.disc(x, top + 20, 7, GOLD[1:4])
        p.disc(x, top + 20, 3.5, tone)
    p.box(16, 116, 56, 22, STONE[2:5])
    return p.outline()


def great_window():
    """The landmark: the bell in coloured glass, as it was when it rang."""
    p, dice = Picture(176, 250), random.Random(3)
    p.shape(arch(0, 0, 176, 250), STONE[2:5])
    glass = p.shape(arch(9, 11, 158, 230), INK)
    for row, y in enumerate(range(12, 240, 13)):
        for x in range(10 - row % 2 * 6, 168, 13):
            tones = ("2e4460", "38547a", "44386a") if y < 130 else ("7a3a4c", "a4544a") if y < 160 else ("1e3a34", "2a4a44")
            p.shape([(x, y), (x + 12, y), (x + 12, y + 12), (x, y + 12)], dice.choice(tones), within=glass)
    p.disc(88, 78, 46, (INK, "b88050", INK))
    p.disc(88, 116, 7, (INK, FLAME[3], INK))
    p.shape([(82, 44), (94, 44), (106, 56), (110, 92), (122, 110), (54, 110), (66, 92), (70, 56)], (INK, "4f9a86", INK))
    p.line([(66, 92), (110, 92)], INK)
    for x in (34, 139):
        p.shape([(x, 0), (x + 3, 0), (x + 3, 250), (x, 250)], STONE[2], within=glass)
    return p.outline()


def pew():
    p = Picture(44, 34)
    p.shape([(2, 2), (8, 2), (10, 18), (40, 18), (40, 34), (34, 34), (34, 24), (10, 24), (10, 34), (3, 34)], CLOTH[1:4])
    return p.outline()


def votives():
    """Wax hands and hearts, left by those who came back."""
    p, dice = Picture(70, 54), random.Random(5)
    p.box(0, 1, 70, 2, IRON[1])
    for x in range(7, 66, 11):
        y = dice.randrange(14, 40)
        p.line([(x, 3), (x, y)], WOOD[0])
        p.shape([(x - 4, y), (x + 4, y), (x + 4, y + 6), (x, y + 12), (x - 4, y + 6)], dice.choice((BONE[0:3], RED[0:3])))
    return p


def no_vow():
    p = Picture(17, 17)
    p.disc(8.5, 8.5, 7.5, STONE[3:6])
    p.disc(8.5, 8.5, 4.5, STONE[0])
    return p.outline()


def arrow():
    p = Picture(22, 14)
    p.shape([(11, 1), (21, 13), (1, 13)], GOLD[1:4])
    return p.outline()


def draw():
    standing = {"travel-stone": travel_stone(False), "travel-stone-lit": travel_stone(True), "fountain": fountain(), "vows": vows(),
                "great-window": great_window(), "pew": pew(), "votives": votives(), **{f"alms-{n}": alms(n) for n in range(1, 8)}}
    for name, picture in standing.items():
        picture.save("world/chapel/" + name, pivot=[0.5, 0.01])
    wall().save("world/chapel/wall", pivot=[0, 1])
    no_vow().save("ui/chapel/no-vow")
    up = arrow().save("ui/chapel/more")
    up.pixels = up.pixels[::-1].copy()
    up.save("ui/chapel/less")
