"""Two more of the tannery's halls, whose walls are nine units high: the wash-house with its tiles, and the bark store."""
import random

from paint import IRON
from world.tannery.pictures import BRICK, SLIME, bricks

GLAZE = ("28382e", "39493c", "405243", "4e6450")
RACK = ("2a241d", "3e362a", "554a38")  # greyer than the boards that are played on
BARK = (("3f3427", "54462f", "665638"), ("3a3128", "4c4032", "5c4f3d"), ("443a26", "5a4d30", "6c5d3b"))


def wash_house():
    """Glazed tiles to above a man's head, for they hosed the skins down here; a pipe with a tap for each washer."""
    p, dice = bricks(256, 288, ("33302a", "47412f", "4e4734", "5c533c"), 4), random.Random(9)
    for y in range(132, 288, 16):
        for x in range(0, 256, 16):
            if dice.random() < 0.07:
                continue  # a lost one shows the brick
            p.box(x, y, 15, 15, (GLAZE[0], GLAZE[1 + (dice.random() < 0.4)], GLAZE[3] if dice.random() < 0.25 else GLAZE[2]))
    p.box(-2, 122, 260, 10, GLAZE[0:1] + GLAZE[2:])
    for y in range(164, 288, 48):
        for x in range(8, 256, 32):
            p.shape([(x, y), (x + 8, y - 8), (x + 16, y), (x + 8, y + 8)], (GLAZE[0], "4a583e", "5a694a"))
    p.box(-2, 92, 260, 7, IRON[0:3])
    for x in range(32, 256, 64):
        p.box(x - 5, 88, 10, 15, IRON[0:3])
        p.box(x - 2, 102, 4, 13, IRON[0:3])
        p.box(x - 6, 106, 12, 3, IRON[0:3])
        for _ in range(5):
            p.box(x - 1, dice.randrange(118, 250), 2, dice.randrange(3, 9), "5c8068")
    for x in (0, 128, 256):
        p.box(x - 3, 0, 6, 96, IRON[0:3])
    for x in range(0, 256, 6):
        p.box(x, 0, 5, dice.randrange(4, 18), SLIME[0])
        p.box(x, 288 - dice.randrange(3, 14), 6, 16, "3c5a3c")
    return p


def bark_store():
    """Oak bark in bundles up to the beams; it tans the whole parish's leather, and some of its floorboards."""
    p, dice = bricks(256, 288, ("2a2721", "38332a", "3d382d", "4a4335"), 6), random.Random(2)
    for bay in (0, 128):
        for shelf, y in enumerate((96, 168, 240)):
            x = bay + 10
            while x < bay + 112:
                wide, high = dice.randrange(15, 24), dice.randrange(30, 58)
                tones = dice.choice(BARK)
                if dice.random() < 0.82 and x + wide < bay + 120:
                    p.box(x, y - high, wide, high, tones)
                    for strip in range(x + 4, x + wide - 2, 5):
                        p.box(strip, y - high + dice.randrange(6), 1, high, tones[0])
                    for band in (y - high + 9, y - 12):
                        p.box(x, band, wide, 3, "776648")
                x += wide + 1
            p.box(bay, y, 128, 7, RACK)
    for x in (0, 128, 256):
        p.box(x - 6, -1, 12, 290, RACK)
        for side in (-1, 1):
            p.shape([(x + side * 6, 44), (x + side * 30, 14), (x + side * 30, 22), (x + side * 6, 54)], RACK[1])
    p.box(-2, 4, 260, 12, RACK)
    p.box(-2, 268, 260, 22, (BRICK[0], BRICK[1], BRICK[3]))
    for x in range(0, 256, 5):
        p.box(x, 268 - dice.randrange(2, 9), 6, 10, BARK[0][dice.randrange(2)])
    return p


def draw():
    wash_house().save("world/tannery/wash-wall", pivot=[0, 1])
    bark_store().save("world/tannery/bark-wall", pivot=[0, 1])
