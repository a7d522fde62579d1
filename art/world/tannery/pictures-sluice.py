"""The vat yard: the wall through which the dyers let their liquor out, and the casks that they never emptied."""
import random

from paint import IRON, Picture, inside, moved
from world.tannery.pictures import BRICK, LIQUOR, SLIME, WET, bricks

PALE = ("3c4636", "4c5842", "56634a", "6c7a58")  # brick in the yard's green haze
OAK = ("2e2a22", "4c4434", "655a42")


def wall():
    """Five units high, with an outlet in each bay; one still runs."""
    p, dice = Picture(320, 160), random.Random(5)
    p.paste(bricks(320, 148, PALE, 3), 0, 12)
    for x, runs in ((94, True), (254, False)):
        p.disc(x, 84, 38, (PALE[0], PALE[3], "84946a"))
        for joint in range(-36, 40, 9):
            p.line([(x + joint, 40), (x + joint * 0.8, 128)], PALE[1], within=p.mask & inside([(x - 38, 46), (x + 38, 46), (x + 38, 52), (x - 38, 52)], 320, 160))
        hole = p.disc(x, 84, 29, "1e2a22")
        p.fill(hole & ~moved(hole, 4, 7), "141a16")
        if runs:
            p.shape([(x - 26, 95), (x + 26, 95), (x + 32, 160), (x - 32, 160)], LIQUOR[0])
            for _ in range(34):
                p.box(x - 27 + dice.randrange(54), 98 + dice.randrange(48), 1 + dice.randrange(2), 6 + dice.randrange(16), "2f6c4e")
            p.box(x - 26, 95, 52, 2, LIQUOR[1])
        else:
            for bar in range(x - 20, x + 24, 10):
                p.box(bar, 56, 3, 56, IRON[0:3])
            p.box(x - 28, 82, 56, 3, IRON[0:3])
            for left in range(x - 24, x + 20, 8):
                p.box(left, 110, 3, 8 + dice.randrange(34), SLIME[0])
    for x in (14, 174):
        p.box(x - 12, 4, 24, 156, (PALE[0], PALE[2], PALE[3]))
        for y in range(22, 150, 16):
            p.box(x - 12, y, 24, 1, PALE[0])
        p.box(x - 15, 2, 30, 9, (PALE[0], PALE[3], "84946a"))
    p.box(-2, 11, 324, 8, (PALE[0], PALE[3], "84946a"))
    for x in range(0, 320, 7):
        p.box(x, 11, 6, 3 + dice.randrange(12), SLIME[0])
        p.box(x, 10, 7, 2, SLIME[1])
    p.box(-2, 150, 324, 12, (WET[0], WET[3], BRICK[3]))
    for left in range(58, 128, 4):
        p.box(left, 151 - dice.randrange(5), 5, 9, LIQUOR[1])
    return p


def casks():
    """A landmark, 6 units tall."""
    p, dice = Picture(230, 196), random.Random(3)
    for row, (y, count) in enumerate(((160, 3), (98, 2), (36, 1))):
        for cask in range(count):
            x = 115 + (cask - (count - 1) / 2) * 74
            rim = p.disc(x, y, 35, OAK)
            p.disc(x, y, 31, (OAK[0], "5a503c", OAK[2]))
            for stave in range(-28, 30, 9):
                p.line([(x + stave, y - 34), (x + stave, y + 34)], OAK[0], within=rim & inside([(x - 30, y - 26), (x + 30, y - 26), (x + 30, y + 26), (x - 30, y + 26)], 230, 196))
            p.box(x - 26, y - 4, 52, 8, OAK)
            p.disc(x + 12, y + 14, 4, IRON[0:3])
            if dice.random() < 0.6:
                p.box(x + 10, y + 17, 4, 18, LIQUOR[1])
    for x in (2, 212):
        p.shape([(x, 196), (x + 4, 176), (x + 12, 176), (x + 16, 196)], OAK)
    return p.outline()


def draw():
    wall().save("world/tannery/sluice-wall", pivot=[0, 1])
    casks().save("world/tannery/casks", pivot=[0.5, 0])
