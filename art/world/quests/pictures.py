"""The ossuary and its keeper, Vevida with her portals and shards, and the pilgrims who fell on the road."""
import math
import random

from bulk import mass
from paint import ASH, BONE, CLOTH, FLAME, GOLD, INK, IRON, RED, SKIN, STONE, Picture, moved
from story.townsfolk.pictures import body, face

CARVED = ["453b40", "62545a", "7b6b6a", "a08c7c"]
GLASS = ("4c4078", "8c7cc0", "dcd0ff")


def fallen():
    """He sits against his sword; one candle of his crown still burns."""
    p = Picture(64, 52)
    p.box(9, 4, 3, 48, IRON[2:5])
    p.box(3, 12, 15, 3, GOLD[1:4])
    p.shape([(11, 51), (13, 28), (24, 24), (31, 36), (42, 33), (52, 46), (61, 46), (61, 51)], ASH[2:5])
    p.shape([(14, 27), (26, 27), (22, 33), (15, 44)], RED[0:3])
    p.disc(25, 22, 7, IRON[2:5])
    p.line([(25, 23), (31, 25)], INK)
    p.line([(17, 16), (32, 19)], GOLD[2])
    for x, top in ((19, 12), (25, 10), (30, 15)):
        p.box(x, top, 2, 5 + (x == 25) * 2, BONE[3])
    p.line([(30, 38), (40, 42)], ASH[1])
    return p.outline()


def skull(p, x, y, tones):
    p.disc(x, y, 5.5, tones)
    p.box(x - 3, y + 4, 6, 3, tones[1])
    p.box(x - 3, y - 1, 2, 2, tones[0])
    p.box(x + 1, y - 1, 2, 2, tones[0])


def wall():
    p = Picture(128, 128)
    p.box(0, 0, 128, 128, "40363a")
    for y in range(0, 128, 32):
        for x in range(8, 128, 16):
            skull(p, x, y + 8, ("40363a", "5c504c", "6a5e56"))
        for x in range(0, 128, 8):
            for down in (20, 27):
                p.disc(x + 4, y + down, 3, "544846")
    return p


def shrine():
    """Twelve niches, 40 pixels apart, in three rows of four, below a gable on which time has run out."""
    p, dice = Picture(200, 216), random.Random(12)
    front = mass(p, [(8, 216), (8, 64), (100, 8), (192, 64), (192, 216)], CARVED, 4)
    for y in range(8, 216, 12):
        for x in range(-12 * (y // 12 % 2), 200, 24):
            if dice.random() < 0.4:
                p.line([(x, y), (x + 22, y)], CARVED[0], within=front)
    for step, tone in ((0, CARVED[3]), (4, CARVED[1]), (5, CARVED[0])):
        p.line([(2, 64 + step), (100, 4 + step), (198, 64 + step)], tone)
        p.line([(2, 65 + step), (100, 5 + step), (198, 65 + step)], tone)
    for x, y in ((100, 2), (4, 56), (196, 56)):
        p.disc(x, y + 2, 4, tuple(CARVED[1:]))
    p.disc(100, 39, 19, CARVED[0])
    p.disc(100, 39, 16, tuple(CARVED[1:]))
    for lean in (-1, 1):
        p.line([(100 - 13 * lean, 51), (100 + 13 * lean, 33)], BONE[1])
        p.line([(100 - 13 * lean, 52), (100 + 13 * lean, 34)], BONE[2])
    skull(p, 100, 38, (INK, BONE[2], BONE[3]))
    for side in (-1, 1):  # wings, for how fast it went
        for feather in range(4):
            p.shape([(100 + side * 21, 44 + feather * 2), (100 + side * (48 - feather * 7), 46 + feather * 4), (100 + side * 21, 49 + feather * 2)], tuple(CARVED[1:]))
    for row in range(3):
        for column in range(4):
            x, y = 22 + column * 40, 66 + row * 40
            p.shape([(x - 2, y + 36), (x - 2, y + 7), (x + 18, y - 5), (x + 38, y + 7), (x + 38, y + 36)], CARVED[3])
            hole = p.shape([(x, y + 36), (x, y + 8), (x + 18, y - 2), (x + 36, y + 8), (x + 36, y + 36)], STONE[0])
            p.fill(hole & ~moved(hole, 3, 4), "0c0a10")
            p.line([(x, y + 35), (x + 36, y + 35)], STONE[2], within=hole)
        p.box(12, 102 + row * 40, 176, 3, tuple(CARVED[1:]))
    for x in (12, 186):
        p.box(x - 3, 66, 8, 126, tuple(CARVED[1:]))
        for y in (66, 186):
            p.box(x - 5, y, 12, 5, tuple(CARVED[1:]))
    p.box(0, 190, 200, 7, STONE[4:7])
    for x in range(6, 196, 8):
        p.box(x, 198, 4, 4, CARVED[0])
    p.box(2, 208, 196, 8, tuple(CARVED[1:]))
    return p.outline()


def basin(full):
    p = Picture(64, 46)
    p.shape([(2, 8), (62, 8), (54, 24), (38, 28), (38, 38), (48, 46), (16, 46), (26, 38), (26, 28), (10, 24)], STONE[3:6])
    p.box(1, 5, 62, 5, GOLD[0:3])
    if full:
        p.box(5, 3, 54, 3, RED[2])
    return p.outline()


def portal(state):
    """A standing mirror: blind before the quest, a whirl while it is open, and in pieces afterwards."""
    p, dice = Picture(76, 116), random.Random(3)

    def oval(across, up):
        return [(38 + across * math.cos(i * math.pi / 16), 55 + up * math.sin(i * math.pi / 16)) for i in range(32)]
    p.box(14, 104, 48, 12, STONE[2:5])
    p.shape(oval(35, 53), GOLD[1:4] if state == "open" else IRON[1:4])
    glass = p.shape(oval(28, 46), GLASS[0] if state == "open" else CLOTH[2])
    if state == "open":
        for arm in range(5):
            p.line([(38 + r * 0.65 * math.cos(r / 11 + arm * 1.257), 55 + r * math.sin(r / 11 + arm * 1.257)) for r in range(48)],
                   GLASS[1 + arm % 2], within=glass)
    elif state == "blind":
        for x in (0, 8):
            p.line([(18 + x, 62), (46 + x, 24)], CLOTH[3], within=glass)
    else:
        p.erase(p.shape([(38 + math.cos(i * 0.52) * dice.uniform(9, 27), 55 + math.sin(i * 0.52) * dice.uniform(16, 44)) for i in range(12)], INK))
    return p.outline()


def shard():
    p = Picture(20, 34)
    p.shape([(12, 1), (18, 14), (9, 33), (2, 17)], GLASS)
    p.line([(12, 3), (9, 30)], GLASS[2])
    return p.outline()


def plinth():
    p = Picture(32, 22)
    p.shape([(3, 2), (29, 2), (24, 8), (24, 16), (30, 22), (2, 22), (8, 16), (8, 8)], GOLD[0:3])
    return p.outline()


def keeper():
    """Hooded, with a basket of skulls and a spade."""
    head, basket, spade = face(), Picture(28, 36), Picture(14, 70)
    head.shape([(6, 25), (7, 11), (13, 4), (22, 13), (15, 15), (13, 25)], ASH[1:4])
    for x, y in ((8, 10), (17, 8)):
        skull(basket, x, y, (INK, BONE[2], BONE[3]))
    basket.shape([(1, 13), (24, 13), (21, 35), (4, 35)], STONE[3:6])
    spade.box(6, 2, 2, 52, SKIN[1])
    spade.shape([(2, 52), (12, 52), (12, 64), (7, 69), (2, 64)], IRON[2:5])
    return {**body(ASH[2:5], 1), "head": head, "bundle": basket, "staff": spade}


def vevida():
    """White hair to the ground, and an hourglass."""
    head, hair, glass = face(), Picture(20, 60), Picture(15, 40)
    head.shape([(7, 25), (8, 13), (15, 10), (22, 14), (14, 15), (12, 25)], IRON[2:5])
    hair.shape([(15, 12), (19, 20), (13, 58), (1, 54), (8, 30)], IRON[2:5])
    glass.shape([(2, 20), (13, 20), (8, 28), (13, 36), (2, 36), (7, 28)], (GOLD[1], FLAME[2], FLAME[3]))
    return {**body(GLASS, -1), "head": head, "bundle": hair, "staff": glass}


def draw():
    standing = {"fallen-pilgrim": fallen(), "niches": shrine(), "basin": basin(False), "basin-full": basin(True), "shard": shard(),
                "plinth": plinth(), **{"portal-" + state: portal(state) for state in ("blind", "open", "broken")}}
    for name, picture in standing.items():
        picture.save("world/quests/" + name, pivot=[0.5, 0.01])
    wall().save("world/quests/bone-wall", pivot=[0, 1])
    for person in (keeper, vevida):
        for name, picture in person().items():
            picture.outline().save(f"story/{person.__name__}/{name}")
