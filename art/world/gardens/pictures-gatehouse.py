"""The gatehouse at the head of the stairs from the town, in which the gardeners weighed their salt."""
import random

from bulk import bough, mass, oval
from paint import FLAME, Picture, moved
from world.gardens.pictures import BLOCKS, CARVED, DRIFTWOOD, THORN, drips

SHADE = "5c5478"


def tower(p, left, right, top, dice):
    """Sawn blocks, darker towards the right, with quoins at both corners."""
    body = p.box(left, top, right - left, p.height - top, BLOCKS[1])
    for row, y in enumerate(range(top, p.height, 16)):
        for x in range(left - 16 * (row % 2), right, 32):
            p.shape([(x, y), (x + 31, y), (x + 31, y + 15), (x, y + 15)], dice.choice(BLOCKS[1:3]), within=body)
        for x in (left, right - 12 - row % 2 * 6):
            p.box(x, y, 12 + row % 2 * 6, 15, (BLOCKS[0], CARVED[1], CARVED[2]))
    p.fill(body & ~moved(body, -9, 0), BLOCKS[0])
    p.fill(body & ~moved(body, 2, 0), CARVED[2])


def lancet(p, x, top, high, lit):
    p.shape([(x - 11, top + high + 3), (x - 11, top + 10), (x, top - 5), (x + 11, top + 10), (x + 11, top + high + 3)], CARVED[1:])
    p.shape([(x - 7, top + high), (x - 7, top + 12), (x, top + 2), (x + 7, top + 12), (x + 7, top + high)], FLAME[2] if lit else "3a3454")
    p.box(x - 1, top + 4, 2, high - 4, SHADE)
    p.box(x - 7, top + high // 2 + 4, 14, 2, SHADE)


def draw():
    p, dice = Picture(288, 264), random.Random(6)
    tower(p, 64, 224, 96, dice)
    tower(p, 40, 76, 70, dice)
    tower(p, 212, 248, 118, dice)
    # Stepped gable; its peak has fallen.
    for step, (half, y) in enumerate(((80, 84), (62, 68), (44, 52), (28, 36))):
        p.box(144 - half, y, 2 * half - (18 if step == 3 else 0), 17, (BLOCKS[0], BLOCKS[2], CARVED[2]))
        p.box(141 - half, y - 3, 2 * half + 6 - (18 if step == 3 else 0), 5, CARVED[1:])
        drips(p, 141 - half, 147 + half - (18 if step == 3 else 0), y + 1, 13, CARVED[3], dice)
    for left, top, wide in ((36, 66, 44), (208, 114, 44)):
        p.shape([(left - 3, top + 5), (left + wide / 2, top - 42), (left + wide + 3, top + 5)], ("4a4468", "6a6288", "a49cb8"))
        p.box(left - 4, top + 2, wide + 8, 6, CARVED[1:])
        drips(p, left - 3, left + wide + 3, top + 6, 17, CARVED[3], dice)
    # The scales over the door.
    p.fill(oval(p, 144, 116, 30, 28), SHADE)
    p.fill(oval(p, 144, 116, 26, 24), BLOCKS[0])
    p.box(143, 96, 3, 32, CARVED[3])
    p.line([(124, 108), (164, 102)], CARVED[3])
    p.line([(124, 109), (164, 103)], CARVED[3])
    for x, y in ((124, 108), (164, 102)):
        p.line([(x, y), (x - 6, y + 14)], CARVED[2])
        p.line([(x, y), (x + 6, y + 14)], CARVED[2])
        p.shape([(x - 8, y + 14), (x + 8, y + 14), (x + 4, y + 19), (x - 4, y + 19)], CARVED[3])
    for x, top, lit in ((92, 164, True), (196, 164, False), (58, 108, False), (230, 150, True)):
        lancet(p, x, top, 32, lit)
    p.box(60, 148, 168, 6, CARVED[1:])
    drips(p, 60, 228, 153, 12, CARVED[3], dice)
    mass(p, [(36, 264), (40, 246), (252, 246), (256, 264)], CARVED, 4)
    for x in (14, 262):
        mass(p, [(x - 14, 264), (x - 3, 246), (x + 4, 244), (x + 16, 264)], CARVED, 3)
    bough(p, [(256, 262), (216, 200), (268, 170), (226, 110)], 2.6, 0.8, THORN, 6, 3)
    p.box(146, 6, 2, 26, DRIFTWOOD[0])
    p.outline("4a4468")
    p.save("world/gardens/gatehouse", pivot=[0.5, 0])
