"""The foundry's strangest halls: the burnt chapel and the pit for the ash, whose walls are nine units high, and the hall in
which its master casts, whose walls are eight."""
import math
import random

from bulk import curve, mass
from paint import IRON, Picture, moved
from world.foundry.pictures import BRONZE, GIRDER, MELT, SOOT, arched, bell_outline, recess
from world.tannery.pictures import bricks


def lancet(x, top, width, foot):
    """The outline of a pointed arch that stands on its foot."""
    side = curve([(x - width / 2, top + width), (x - width / 2, top + width * 0.35), (x, top)])
    return [(x - width / 2, foot), *side, *[(2 * x - across, y) for across, y in side[::-1]], (x + width / 2, foot)]


def saint(p, x, within):
    """Faded paint: a robe, a halo, two hands that hold a bell."""
    p.disc(x, 112, 19, ("604a40", "70583f", "86694a"), within=within)
    p.shape([(x - 26, 250), (x - 21, 160), (x - 12, 134), (x + 12, 134), (x + 21, 160), (x + 26, 250)], ("42333a", "553f46", "644b4e"), within=within)
    p.disc(x, 116, 10, ("4c3b3c", "66514c", "786058"), within=within)
    p.shape([(x - 7, 176), (x - 5, 164), (x + 5, 164), (x + 7, 176)], "7c6244", within=within)
    for fold in (-12, 0, 12):
        p.line([(x + fold * 0.5, 186), (x + fold, 250)], "42333a", within=within)


def chapel():
    """Painted saints, black from the floor up where the pyre's flames have licked."""
    p, dice = Picture(256, 288), random.Random(5)
    p.box(0, 0, 256, 288, "4d4045")
    for row, y in enumerate(range(0, 288, 18)):
        p.box(0, y, 256, 1, "43373c")
        for x in range(row % 2 * 16, 256, 32):
            p.box(x, y, 1, 18, "43373c")
    for x in (64, 192):
        p.shape(lancet(x, 50, 104, 262), ("3a2f34", "5e4d50", "78625c"))
        hole = p.shape(lancet(x, 62, 84, 262), "493a44")
        p.fill(hole & ~moved(hole, 3, 6), "362b31")
        saint(p, x, hole)
    for x in (0, 128, 256):
        p.box(x - 6, 40, 12, 222, ("3a2f34", "574850", "78625c"))
        p.box(x - 10, 96, 20, 7, ("3a2f34", "5e4d50", "78625c"))
    for y, high in ((24, 12), (262, 10)):
        p.box(-2, y, 260, high, ("3a2f34", "574850", "78625c"))
    for reach, tone in ((1, "483b40"), (0.8, "43363b"), (0.55, "3f3337")):
        licks = [70 + 24 * math.sin(x * math.pi / 64 + reach) + 34 * abs(math.sin((x + 20 * reach) * math.pi / 32)) ** 3 for x in range(257)]
        p.shape([(0, 288), *[(x, 288 - reach * lick) for x, lick in enumerate(licks)], (256, 288)], tone)
    for _ in range(60):
        p.box(dice.randrange(250), dice.randrange(210, 284), dice.randrange(2, 6), 1, "483a3d")
    return p


def ash_pit():
    """The chutes of every floor above end here, and each has left its grey trail."""
    p, dice = bricks(256, 288, SOOT, 6), random.Random(8)
    for x, y in ((64, 40), (192, 168)):
        hole = recess(p, arched(x, y, 68, y + 64), ("241c1f", "2c2326", "30272a", "3a2f31"), x)
        p.shape([(x - 40, y + 70), (x - 30, y + 52), (x + 30, y + 52), (x + 40, y + 70)], GIRDER)
        p.fill(hole & ~moved(hole, 0, -14), "5f5556")
        for fall in range(-34, 34, 2):
            long = (34 + dice.randrange(24)) * math.sqrt(1 - (fall / 36) ** 2)
            for share, tone in ((2.2, "564a4b"), (1.5, "605455"), (0.8, "6b6062")):
                p.box(x + fall, y + 70, 2, long * share, tone)
    for x in (0, 128, 256):
        p.box(x - 7, -2, 14, 292, ("362c31", "453a3f", "5e4b48"))
        for y in range(8, 288, 24):
            p.dot(x, y, "806860")
    return p


def patterns():
    """He keeps the pattern of every bell that he ever cast, and has marked the ones that cracked."""
    p, dice = bricks(320, 256, SOOT, 4), random.Random(7)
    for bay in (0, 160):
        p.box(bay + 14, 30, 132, 190, "30262a")
        for y, count, wide, high in ((84, 5, 20, 30), (142, 4, 28, 42), (216, 2, 54, 62)):
            for bell in range(count):
                x = bay + 80 + (bell - (count - 1) / 2) * 126 / count
                tones = dice.choice((("3a2e30", "54433f", "6c564c"), ("352d33", "4b4046", "605057"), ("3e302c", "5c4638", "745a44")))
                mask = p.shape(bell_outline(x, y - high, wide, high), tones)
                for band in (0.3, 0.8):
                    p.line([(x - wide, y - high * (1 - band)), (x + wide, y - high * (1 - band))], tones[0], within=mask)
                if dice.random() < 0.3:
                    for lean in (-1, 1):
                        p.line([(x - lean * wide / 5, y - high * 0.65), (x + lean * wide / 5, y - high * 0.4)], "8c3c2c", within=mask)
            p.box(bay + 10, y, 140, 6, GIRDER)
    for x in (0, 160, 320):
        p.box(x - 9, -1, 18, 258, ("362c31", "453a3f", "5e4b48"))
        for y in range(8, 250, 22):
            p.dot(x - 5, y, "745e58")
            p.dot(x + 4, y, "745e58")
    for y, high in ((6, 13), (232, 26)):
        p.box(-2, y, 324, high, ("322930", "40353a", "5e4b48"))
    return p


def censer():
    """On its four chains; what is left of its copper."""
    p = Picture(48, 160)
    p.box(23, 0, 2, 84, IRON[1])
    for x in (8, 18, 30, 40):
        p.line([(24, 82), (x, 118)], IRON[1])
    p.shape([(14, 116), (24, 104), (34, 116)], BRONZE)
    p.shape([(6, 118), (42, 118), (38, 136), (28, 145), (20, 145), (10, 136)], BRONZE)
    for x in (14, 21, 28):
        p.box(x, 122, 4, 8, MELT[0])
    p.shape([(20, 145), (28, 145), (24, 156)], BRONZE)
    return p.outline()


def ash_heap():
    p, dice = Picture(104, 44), random.Random(3)
    mass(p, [(0, 44), (16, 33), (34, 22), (48, 7), (58, 5), (70, 20), (86, 34), (104, 44)], ("3c3335", "594e50", "6e6365", "94898a"), 4)
    for _ in range(16):
        p.box(dice.randrange(20, 80), dice.randrange(28, 43), 3, 1, "4a4042")
    p.shape([(60, 44), (63, 27), (67, 26), (66, 44)], GIRDER)
    return p


def draw():
    chapel().save("world/foundry/chapel-wall", pivot=[0, 1])
    ash_pit().save("world/foundry/ash-wall", pivot=[0, 1])
    patterns().save("world/foundry/pattern-wall", pivot=[0, 1])
    censer().save("world/foundry/censer", pivot=[0.5, 1])
    ash_heap().save("world/foundry/ash-heap", pivot=[0.5, 0])
