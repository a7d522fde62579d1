"""Where the tannery's liquors come together: mains with valves along the wall, nine units high. What leaks has no name."""
import random

from world.tannery.pictures import BRICK, SLIME, bricks

COPPER = ("2a362f", "3d4d41", "4d6150", "667c64")
DARK = ("33302a", "454034", "4c4638", "5a523f")
BANE = ("4a3a58", "5e4a70")


def pipe(p, x, y, width, height):
    """Lit along its upper or its left side."""
    lies = width > height
    for share, tone in ((0, COPPER[1]), (0.14, COPPER[3]), (0.28, COPPER[2]), (0.5, COPPER[1]), (0.8, COPPER[0])):
        if lies:
            p.box(x, y + height * share, width, height * (1 - share), tone)
        else:
            p.box(x + width * share, y, width * (1 - share), height, tone)


def flange(p, x, y, width, height):
    p.box(x, y, width, height, COPPER[0:1] + COPPER[2:4])
    for along in range(3, max(width, height) - 2, 7):
        p.dot(*((x + along, y + height / 2) if width > height else (x + width / 2, y + along)), COPPER[0])


def valve(p, x, y):
    p.disc(x, y, 15, ("3c2c26", "63463a", "80604c"))
    p.disc(x, y, 10, COPPER[1])
    for dx, dy in ((1, 0), (0, 1)):
        p.box(x - 12 * dx - 1.5 * dy, y - 12 * dy - 1.5 * dx, 24 * dx + 3 * dy, 24 * dy + 3 * dx, "63463a")
    p.disc(x, y, 3.5, "80604c")


def leak(p, x, y, width, tones, dice):
    for across in range(0, width, 2):
        long = dice.randrange(30, 120) * (1 - abs(across - width / 2) / width)
        p.box(x + across, y, 2, long, tones[0])
        p.box(x + across, y, 2, long * 0.4, tones[1])


def wall():
    p, dice = bricks(320, 288, DARK, 6), random.Random(8)
    leak(p, 70, 108, 34, BANE, dice)
    leak(p, 210, 146, 40, ("3c5a3c", "4c7048"), dice)
    leak(p, 262, 108, 18, ("3c5a3c", "4c7048"), dice)
    pipe(p, 0, 76, 320, 32)
    pipe(p, 0, 128, 320, 18)
    for x in (32, 192):
        pipe(p, x, 108, 22, 154)
        flange(p, x - 5, 108, 32, 8)
        flange(p, x - 5, 226, 32, 8)
        valve(p, x + 11, 186)
    pipe(p, 118, 0, 26, 76)
    flange(p, 113, 66, 36, 9)
    for x in (80, 160, 240, 318):
        flange(p, x, 71, 9, 42)
    for x in (100, 260):
        flange(p, x, 124, 7, 26)
    p.disc(280, 92, 13, COPPER[0:1] + COPPER[2:4])
    p.disc(280, 92, 9, "a8a888")
    p.line([(280, 92), (285, 86)], "5a2c1c")
    p.box(-2, 262, 324, 28, (BRICK[0], BRICK[1], BRICK[3]))
    for x in range(0, 320, 4):
        p.box(x, 288 - dice.randrange(4, 16), 4, 18, "3c5a3c")
        p.box(x, 0, 4, dice.randrange(3, 16), SLIME[0])
    return p


def draw():
    wall().save("world/tannery/mains-wall", pivot=[0, 1])
