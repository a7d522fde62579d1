"""What tells the lofts' halls apart: racks of bobbins where they spin, hanging webs where they weave, both nine units high,
and the masters' gallery with its panels, eight units high."""
import random

from paint import Picture
from world.lofts.pictures import BEAM, LINEN, MADDER, PLASTER, WOAD, beam

TIMBER = ("323c60", "39466c", "47567e")


def muted(tones):
    """Halfway to the plaster, since a wall stays behind the game."""
    def mix(one, other):
        return "".join(f"{(int(one[at:at + 2], 16) + 2 * int(other[at:at + 2], 16)) // 3:02x}" for at in (0, 2, 4))
    return tuple(mix(tone, PLASTER[0]) for tone in tones)


WOOLS = [muted(tones) for tones in (WOAD, MADDER, LINEN, WOAD)]


def framed():
    p, dice = Picture(256, 288), random.Random(3)
    p.box(0, 0, 256, 288, PLASTER[1])
    for _ in range(220):
        p.box(dice.randrange(250), dice.randrange(286), dice.randrange(2, 7), 1, dice.choice(PLASTER))
    return p


def timbers(p, across):
    for x in (0, 128, 256):
        p.box(x - 5, -1, 10, 290, TIMBER)
    for y in across:
        p.box(-2, y, 260, 7, TIMBER)


def bobbins():
    """Threads run from them up to the ceiling, and on to the wheels."""
    p, dice = framed(), random.Random(5)
    for bay in (5, 133):
        p.box(bay, 96, 118, 156, "363f5c")
        for row in range(6):
            y = 116 + row * 26
            for x in range(bay + 8, bay + 108, 14):
                tones, full = dice.choice(WOOLS), dice.randrange(4)
                if full:
                    p.box(x, y - 15, 9, 15, tones)
                    for thread in range(y - 13, y, 3):
                        p.line([(x, thread + 1), (x + 8, thread)], tones[0])
                    if row == 0:
                        p.line([(x + 4, y - 16), (bay + 59 + (x - bay - 59) * 0.3, 8)], "69738f")
                p.box(x - 1, y - 17, 11, 2, "2c3654")
            p.box(bay, y, 118, 3, TIMBER)
    timbers(p, (0, 88, 252))
    return p


def webs():
    """Finished cloth, let down from a roller in each bay."""
    p = framed()
    for bay, tones, trim in ((5, WOOLS[0], WOOLS[1]), (133, WOOLS[1], WOOLS[0])):
        sheet = p.shape([(bay + 16, 30), (bay + 102, 30), (bay + 102, 226), (bay + 59, 238), (bay + 16, 226)], tones)
        for y in (52, 196):
            p.shape([(bay, y), (bay + 118, y), (bay + 118, y + 12), (bay, y + 12)], trim, within=sheet)
            for x in range(bay + 20, bay + 100, 12):
                p.shape([(x + 5, y + 1), (x + 9, y + 6), (x + 5, y + 11), (x + 1, y + 6)], trim[2], within=sheet)
        half = [(6, 88), (16, 94), (20, 134), (30, 152)]
        p.shape([(bay + 59 + x, y) for x, y in half] + [(bay + 59 - x, y) for x, y in half[::-1]], (tones[0], WOOLS[2][0], WOOLS[2][1]), within=sheet)
        p.disc(bay + 59, 156, 5, WOOLS[2][1], within=sheet)
        for x in range(bay + 24, bay + 100, 17):
            p.line([(x, 30), (x + 1, 236)], tones[0], within=sheet)
        p.box(bay + 8, 24, 102, 9, BEAM)
        for x in (bay + 22, bay + 96):
            beam(p, (x, 4), (x, 26), 4, TIMBER)
    timbers(p, (0, 252))
    return p


def gallery():
    """Woven paper over panels. Where a portrait was sold, it has not faded."""
    p, dice = Picture(256, 256), random.Random(4)
    paper, figure, dark = "4c5070", "575b7e", "3c4162"
    p.box(0, 0, 256, 256, paper)
    for row, y in enumerate(range(14, 190, 22)):
        for x in range(-16 * (row % 2) + 16, 272, 32):
            p.shape([(x - 3, y - 6), (x + 3, y - 6), (x + 5, y + 2), (x + 8, y + 6), (x - 8, y + 6), (x - 5, y + 2)], figure)
            p.disc(x, y + 9, 2, figure)
    for x, wide, high in ((38, 34, 44), (200, 26, 34)):
        p.box(x, 62, wide, high, ("5a4868", "664c6c", "664c6c"))
        p.box(x + wide / 2, 48, 1, 14, TIMBER[0])
    p.box(-2, 40, 260, 5, TIMBER)
    p.box(0, 186, 256, 70, TIMBER[0])
    for x in range(0, 256, 64):
        p.box(x + 6, 198, 52, 42, (TIMBER[1], "2c3656", dark))
        p.box(x + 14, 206, 36, 26, ("2c3656", TIMBER[0], TIMBER[1]))
    for y, high in ((0, 12), (182, 8), (246, 12)):
        p.box(-2, y, 260, high, TIMBER)
    for _ in range(30):
        p.box(dice.randrange(250), dice.randrange(46, 178), dice.randrange(2, 6), 1, dark)
    return p


def draw():
    gallery().save("world/lofts/gallery-wall", pivot=[0, 1])
    bobbins().save("world/lofts/bobbin-wall", pivot=[0, 1])
    webs().save("world/lofts/web-wall", pivot=[0, 1])
