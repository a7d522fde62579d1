"""The tuning hall: panels that keep the sound in, and handbells that were filed until they rang true. As high as a storey."""
import math
import random

from paint import moved
from world.foundry.pictures import SOOT, arched, bell_outline
from world.tannery.pictures import bricks

PANEL = ("30262a", "453639", "524044", "6a5452")
DULL = (("33292a", "5a4438", "755a44"), ("2e2a2e", "4c4446", "625856"), ("2a2c2c", "435049", "586a5e"))


def draw():
    p, dice = bricks(320, 384, SOOT, 9), random.Random(11)
    for x in (0, 160):
        p.box(x + 14, 156, 132, 182, PANEL[0:3])
        for row in range(4):  # wedges, each turned from the next
            for column in range(3):
                left, top = x + 18 + column * 42, 160 + row * 44
                slant = (row + column) % 2
                p.box(left, top, 40, 42, PANEL[1])
                for step in range(5):
                    p.box(left + (0 if slant else step * 8), top + (step * 8 + 2 if slant else 0), 40 if slant else 6, 6 if slant else 42, PANEL[2])
                    p.box(left + (0 if slant else step * 8), top + (step * 8 + 2 if slant else 0), 40 if slant else 1, 1 if slant else 42, PANEL[3])
        frame = p.shape(arched(x + 80, 28, 112, 134), PANEL[0:3])
        hole = p.shape(arched(x + 80, 36, 96, 134), "2a2126")
        p.fill(hole & ~moved(hole, 3, 5), "211a1f")
        for y, count, size in ((74, 4, 17), (112, 5, 15)):
            p.shape([(x, y - 20), (x + 160, y - 20), (x + 160, y - 17), (x, y - 17)], PANEL[3], within=hole)
            for bell in range(count):
                across = x + 80 + (bell - (count - 1) / 2) * (size + 4)
                tones = dice.choice(DULL)
                p.line([(across, y - 17), (across, y - 12)], PANEL[3], within=hole)
                p.shape(bell_outline(across, y - 12, size, size + 5), tones, within=hole)
        p.fill(frame & ~hole & ~moved(frame, 2, 2), PANEL[3])
    for x in (0, 160, 320):
        p.box(x - 9, -1, 18, 386, ("362c31", "453a3f", "5e4b48"))
        for y in range(8, 376, 22):
            p.dot(x - 5, y, "745e58")
            p.dot(x + 4, y, "745e58")
    for y, high in ((136, 13), (344, 42)):
        p.box(-2, y, 324, high, ("322930", "40353a", "5e4b48"))
    for x in range(16, 320, 32):  # a row of pitches, and how far each was off
        p.box(x, 354, 16, 10, "4c3e40")
        p.line([(x + 8, 362), (x + 8 + 5 * math.sin(x), 355)], "8a6a54")
    p.save("world/foundry/tuning-wall", pivot=[0, 1])
