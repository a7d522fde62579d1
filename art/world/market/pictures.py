"""The Lantern Market: ochre plaster, lit windows and paper lanterns under a violet evening."""
import math
import random

import scenery
from paint import BONE, FLAME, GOLD, INK, IRON, LINEN, RED, STONE, WOOD, Picture

PLASTER = ("6a4830", "8a6238", "a47a44")
TILES = ("3c1c1a", "6a3024", "904a30")
COBBLES = ("241b1c", "4a3a34", "5e4a3e", "86705a")
PAPERS = ((RED[1], RED[3], FLAME[2]), (FLAME[1], FLAME[2], FLAME[3]), ("3f7a6a", "7cc0a0", FLAME[3]))


def sky():
    return scenery.sky(((0, "17122a"), (50, "241838"), (90, "382044"), (124, "542a4a"), (152, "7a3a4c"), (178, "a4544a"), (200, "c87850")))


def roofs(height, top, size, wall, light, seed):
    """A skyline of gables with a few lit windows."""
    p, dice = Picture(640, height), random.Random(seed)
    for x in range(0, 640, size):
        y = top + dice.randrange(size)
        p.shape([(x, height), (x, y), (x + size / 2, y - size * dice.uniform(0.3, 0.7)), (x + size, y), (x + size, height)], wall)
        p.box(x + size // 6, y - size // 2, size // 8, size // 2, wall)
        for _ in range(3):
            p.box(x + size // 4 * dice.randrange(1, 4), y + size // 3 * dice.randrange(4), size // 12 + 1, size // 8 + 1, light)
    return p


def plaster(width, height, seed):
    """It has flaked off the bricks here and there."""
    p, dice = Picture(width, height), random.Random(seed)
    p.box(0, 0, width, height, PLASTER[1])
    for _ in range(width * height // 160):
        p.box(dice.randrange(width), dice.randrange(height), dice.randrange(2, 7), 1, dice.choice(("805a34", "946c3c")))
    for _ in range(width * height // 5000):
        x, y = dice.randrange(width - 24), dice.randrange(height - 12)
        for across, down in ((4, 0), (13, 0), (0, 4), (9, 4), (5, 8)):
            p.box(x + across, y + down, 8, 3, PLASTER[0])
    return p


def house(width, height, seed):
    p, dice = Picture(width + 16, height), random.Random(seed)
    p.paste(plaster(width, height - 36, seed), 8, 36)
    p.box(width + 2, 36, 6, height, PLASTER[0])
    p.paste(scenery.fieldstones(width, 20, COBBLES, seed, 10), 8, height - 20)
    roof = p.shape([(0, 40), (22, 6), (width - 6, 6), (width + 16, 40)], TILES)
    for x in range(0, width + 16, 6):
        p.line([(x, 6), (x, 40)], TILES[0], within=roof)
    p.box(8, 40, width, 4, PLASTER[0])
    for x in range(26, width - 16, 46):
        p.box(x - 7, 58, 32, 28, ("22302e", "34504a", "4a6a5c"))
        p.box(x, 58, 18, 28, (FLAME[1], FLAME[2], FLAME[2]) if dice.random() < 0.75 else STONE[1])
        p.line([(x + 9, 58), (x + 9, 85)], WOOD[1])
        p.line([(x, 69), (x + 17, 69)], WOOD[1])
        p.box(x - 3, 86, 24, 3, STONE[3:6])
    return p.outline()


def paper_lantern(p, x, y, kind):
    p.disc(x, y + 7, 5.5, PAPERS[kind % 3])
    p.box(x - 1, y + 5, 2, 4, FLAME[3])
    for rim in (0, 12):
        p.box(x - 2, y + rim, 4, 2, INK)


def garland():
    p = Picture(192, 44)
    cord = [(x, 1 + 24 * math.sin(x / 191 * math.pi)) for x in range(192)]
    p.line(cord, INK)
    for kind, (x, y) in enumerate(cord[18::26]):
        paper_lantern(p, x, round(y), kind)
    return p


def lantern_tree():
    """The dry fountain's iron mast, on which the town hangs a lantern for each who went up."""
    p = Picture(150, 232)
    p.box(72, 10, 6, 190, IRON[0:3])
    p.shape([(45, 232), (62, 204), (40, 190), (40, 184), (110, 184), (110, 190), (88, 204), (105, 232)], STONE[2:5])
    for tier, reach in enumerate((22, 38, 54, 68)):
        y = 20 + tier * 34
        for side in (-1, 1):
            for thick in (0, 1):
                p.line([(75, y + 14 + thick), (75 + side * reach // 2, y + thick), (75 + side * reach, y + 3 + thick)], IRON[1])
            for kind, share in enumerate((1, 0.5)[:1 + (tier > 0)]):
                paper_lantern(p, 75 + int(side * reach * share), y + 4, tier + kind)
    paper_lantern(p, 75, 1, 1)
    return p.outline()


def stall(cloth=RED[1], seed=9):
    """Its wares stand in the light of a candle, so that who stops before it is seen."""
    p, dice = Picture(216, 124), random.Random(seed)
    p.box(8, 20, 200, 80, "54382c")
    for reach, tone in ((70, "62422e"), (48, "744e30"), (28, "8c6036")):
        p.disc(108, 60, reach, tone, within=p.mask)
    for shelf in (58, 94):
        p.box(10, shelf, 196, 3, (WOOD[1], WOOD[2], WOOD[4]))
        for x in range(16, 196, 13):
            high, tones = dice.randrange(9, 20), dice.choice(((WOOD[1], "a06444", "cc9464"), ("2c4a48", "4c7c70", "84b09c"), (RED[0], RED[1], RED[2]), (LINEN[0], LINEN[1], LINEN[2])))
            p.shape([(x + 3, shelf - high), (x + 7, shelf - high), (x + 10, shelf - high * 0.6), (x + 8, shelf), (x + 2, shelf), (x, shelf - high * 0.6)], tones)
    for x in (6, 206):
        p.box(x, 10, 4, 114, IRON[0:3])
    for stripe in range(12):
        tone = (cloth, LINEN[2])[stripe % 2]
        p.shape([(12 + stripe * 16, 2), (28 + stripe * 16, 2), (18 + stripe * 18, 26), (stripe * 18, 26)], tone)
        p.disc(9 + stripe * 18, 25, 8.5, tone)
    p.box(10, 94, 196, 30, ("22302e", "34504a", "4a6a5c"))
    for x in range(22, 200, 16):
        p.line([(x, 98), (x - 1, 123)], "22302e")
    return p.outline()


def lamp_post():
    """A crook on a stone, from which a street lantern hangs."""
    p = Picture(52, 104)
    p.shape([(6, 104), (9, 92), (23, 92), (26, 104)], STONE[2:5])
    p.box(14, 8, 5, 86, IRON[0:3])
    p.box(12, 60, 9, 3, IRON[1:4])
    for thick in range(3):
        p.line([(16, 10 + thick), (22, 3 + thick), (34, 2 + thick), (41, 7 + thick)], IRON[1 + thick % 2])
    return p.outline()


def street_lantern(light):
    """Tall paper in a gilded frame; "light" is how bright it burns, from 0 to 3."""
    p = Picture(30, 44)
    tones = ((FLAME[1], FLAME[2], FLAME[3]), (RED[3], FLAME[2], FLAME[3]), (FLAME[2], FLAME[3], "fff2c0"))[light - 1] if light else ("2e2a3a", "443e50", "5a5264")
    p.shape([(7, 10), (23, 10), (27, 22), (23, 36), (7, 36), (3, 22)], tones)
    if light:
        p.disc(15, 25, 4 + light, "fff2c0")
    for x in (9, 15, 21):
        p.line([(x, 10), (15 + (x - 15) * 1.6, 22), (x, 36)], tones[0])
    for y in (7, 35):
        p.box(7, y, 16, 4, ("6a4820", "c08c34", "f0cc6c"))
    p.line([(15, 0), (15, 7)], IRON[2])
    p.line([(15, 39), (15, 43)], "c08c34")
    return p.outline()


def flowers():
    """A pot of what grows again."""
    p, dice = Picture(52, 62), random.Random(4)
    for _ in range(26):
        x, y = dice.randrange(8, 44), dice.randrange(8, 34)
        p.line([(26, 42), (x, y)], "34604a")
        p.shape([(x - 4, y), (x, y - 3), (x + 4, y), (x, y + 3)], ("2c5240", "4c8460", "78b084"))
    for _ in range(11):
        p.disc(dice.randrange(9, 43), dice.randrange(7, 30), 2.6, dice.choice((GOLD[1:4], (RED[1], RED[3], "f8a070"), LINEN[1:4])))
    p.shape([(14, 38), (38, 38), (34, 60), (18, 60)], TILES)
    p.box(12, 36, 28, 5, TILES)
    return p.outline()


def sign(emblem):
    """A painted board on an iron arm, which says what is behind a door."""
    p = Picture(40, 44)
    p.line([(1, 4), (38, 4)], IRON[2])
    p.line([(1, 5), (38, 5)], IRON[0])
    p.line([(2, 16), (14, 5)], IRON[1])
    for x in (11, 33):
        p.line([(x, 5), (x, 12)], IRON[2])
    p.box(6, 12, 32, 28, (WOOD[1], WOOD[2], WOOD[4]))
    p.box(8, 14, 28, 24, ("22302e", "2c4440", "3c5a54"))
    emblem(p)
    return p.outline()


def skull(p):
    p.disc(22, 23, 7, BONE[1:4])
    p.box(18, 28, 8, 6, BONE[1:4])
    for x in (19, 25):
        p.disc(x, 23, 1.8, INK)


def bell(p):
    p.shape([(19, 17), (25, 17), (28, 30), (31, 33), (13, 33), (16, 30)], GOLD[1:4])
    p.disc(22, 34.5, 2, GOLD[3])


def hide(p):
    p.shape([(14, 16), (30, 16), (27, 24), (31, 35), (24, 32), (20, 32), (13, 35), (17, 24)], ("5c3a2b", "9c6844", "c89468"))


def jug(p):
    p.box(15, 20, 12, 14, LINEN[1:4])
    p.box(27, 23, 3, 7, LINEN[2])
    p.box(14, 17, 14, 4, BONE[3])


def lantern(p):
    paper_lantern(p, 22, 18, 1)


SIGNS = {"bones": skull, "chapel": bell, "tannery": hide, "inn": jug, "street": lantern}


def jars():
    p = Picture(50, 38)
    for x, radius in ((15, 13), (37, 10)):
        p.box(x - 5, 33 - 2 * radius, 10, 8, TILES)
        p.disc(x, 37 - radius, radius, TILES)
    return p.outline()


def sacks():
    p = Picture(54, 34)
    for x, y in ((13, 22), (39, 22), (26, 13)):
        p.disc(x, y, 12, LINEN[0:3])
        p.line([(x - 4, y - 7), (x + 4, y - 7)], WOOD[1])
    return p.outline()


def draw():
    tiles = {"sky": sky(), "far-buildings": roofs(256, 84, 32, "4c2c48", "d8905c", 1), "near-arcade": roofs(224, 70, 64, "5c3c40", FLAME[2], 2),
             "backdrop": plaster(128, 128, 3)}
    for name, picture in tiles.items():
        picture.save("world/market/" + name, pivot=[0, 1])
    standing = {"house": house(200, 176, 4), "tall-house": house(156, 212, 7), "lantern-tree": lantern_tree(), "stall": stall(),
                "stall-green": stall("3f7a6a", 5), "stall-blue": stall("3c4c7e", 12), "lamp-post": lamp_post(), "flowers": flowers(), "jars": jars(),
                "sacks": sacks()}
    for name, picture in standing.items():
        picture.save("world/market/" + name, pivot=[0.5, 0.01])
    garland().save("world/market/garland", pivot=[0.5, 1])
    for light in range(4):
        street_lantern(light).save(f"world/market/lantern/{light}", pivot=[0.5, 1])
    for name, emblem in SIGNS.items():
        sign(emblem).save("world/market/sign-" + name, pivot=[0, 1])
