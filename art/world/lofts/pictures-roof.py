"""On the roof of the lofts: gables that look over the floor, the weavers' chimneys and the hoist for their bales."""
import random

from paint import FLAME, Picture, moved
from world.lofts.pictures import BEAM, FLOOR, LINEN, WOAD, beam

SLATE = ("2a3352", "3a4668", "4a587c", "7086ac")
BRICK = ("262c46", "39415e", "4d5674", "7480a0")


def slates(p, outline, seed):
    """A roof of slates within the outline, with a lit ridge."""
    dice = random.Random(seed)
    roof = p.shape(outline, SLATE[1])
    for row, y in enumerate(range(0, p.height, 7)):
        for x in range(-(row % 2) * 5, p.width, 10):
            p.shape([(x, y), (x + 9, y), (x + 9, y + 6), (x, y + 6)], dice.choice(SLATE[1:3]), within=roof)
    p.fill(roof & ~moved(roof, 0, 2), SLATE[3])


def gables():
    """Repeats sideways; stands behind the floor of a roof."""
    p = Picture(256, 112)
    for x, half, top, lit in ((60, 58, 14, True), (188, 66, 4, False)):
        slates(p, [(x - half, 112), (x, top), (x + half, 112)], x)
        p.shape([(x - 14, 112), (x - 14, 74), (x, 58), (x + 14, 74), (x + 14, 112)], BEAM)
        p.box(x - 8, 78, 16, 24, FLAME[2] if lit else "1c2440")
        p.box(x - 1, 78, 2, 24, BEAM[1])
        p.box(x - 8, 88, 16, 2, BEAM[1])
    p.box(-2, 102, 260, 12, (SLATE[0], SLATE[2], SLATE[3]))
    return p


def chimneys():
    """A landmark, 8 units tall."""
    p, dice = Picture(176, 256), random.Random(4)
    for x, top, wide in ((30, 92, 36), (124, 60, 40), (74, 30, 48)):
        stack = p.box(x, top, wide, 256 - top, BRICK[0:3])
        for y in range(top + 2, 256, 8):
            for brick in range(x + y % 16 // 2, x + wide, 16):
                p.shape([(brick, y), (brick + 13, y), (brick + 13, y + 6), (brick, y + 6)], dice.choice(BRICK[1:3]), within=stack)
        p.box(x, top, 2, 256 - top, BRICK[3])
        for y, out in ((top, 5), (top + 22, 3), (206, 3)):
            p.box(x - out, y, wide + 2 * out, 7, BRICK[0:1] + BRICK[2:4])
        for pot in range(x + 3, x + wide - 8, 14):
            p.shape([(pot, top), (pot + 2, top - 15), (pot + 9, top - 15), (pot + 11, top)], ("3c2840", "5c3c54", "84607a"))
    slates(p, [(0, 256), (18, 214), (156, 214), (176, 256)], 2)
    return p.outline()


def hoist():
    """A landmark, 7.5 units tall: the last bale still hangs from it."""
    p = Picture(188, 240)
    for start, end, thick in (((30, 240), (30, 12), 12), ((66, 240), (34, 120), 8), ((6, 30), (172, 16), 10), ((32, 92), (98, 24), 7)):
        beam(p, start, end, thick)
    p.disc(168, 22, 11, (BEAM[0], BEAM[2], FLOOR[1]))
    p.disc(168, 22, 4, BEAM[0])
    p.line([(178, 24), (178, 118)], LINEN[2])
    p.line([(24, 34), (18, 196), (26, 210)], LINEN[1])
    for x, y, tones in ((150, 132, WOAD), (150, 150, LINEN)):
        p.box(x, y, 37, 20, tones)
    for x in (158, 178):
        p.line([(x, 130), (x, 170)], BEAM[0])
    p.shape([(178, 116), (158, 132), (182, 132)], LINEN[0])
    return p.outline()


def draw():
    gables().save("world/lofts/gables", pivot=[0, 1])
    for name, picture in {"chimneys": chimneys(), "hoist": hoist()}.items():
        picture.save("world/lofts/" + name, pivot=[0.5, 0])
