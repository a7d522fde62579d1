"""The landmark of the ossuary: the sexton's chandelier, made of at least one of every bone."""
import math

from bulk import bough, curve, model, oval
from paint import BONE, FLAME, IRON, Picture

AGED = ["3f3638", "75675a", "a89a80", "d4c6a4"]  # duller than what can be gathered


def bone(p, start, end, thick=2):
    bough(p, [start, end], thick, thick, AGED)
    for x, y in (start, end):
        p.disc(x - 1.5, y, thick + 1, tuple(AGED[1:]))
        p.disc(x + 1.5, y, thick + 1, tuple(AGED[1:]))


def skull(p, x, y, size=1.0):
    model(p, oval(p, x, y, 8 * size, 8 * size), AGED, 3)
    p.box(x - 4.5 * size, y + 5 * size, 9 * size, 6 * size, tuple(AGED[:3]))
    for side in (-1, 1):
        p.disc(x + side * 3.4 * size, y + 1, 2.3 * size, "221c22")
    p.box(x - 0.5, y + 4 * size, 1.5, 2, "221c22")


def draw():
    p = Picture(236, 190)
    for y in range(0, 40, 8):
        p.fill(oval(p, 118, y + 3, 3, 5) & ~oval(p, 118, y + 3, 1, 3), IRON[2])
    for y, half in ((66, 22), (106, 62), (140, 104)):
        for side in (-1, 1):  # strings of finger bones
            line = curve([(118, 42), (118 + side * half * 0.5, y + 6), (118 + side * half, y)], 12)
            for (ax, ay), (bx, by) in zip(line, line[1:]):
                p.line([(ax, ay), (bx, by)], AGED[2])
                p.disc(ax, ay, 1.7, AGED[1])
    for y, half, count in ((66, 22, 3), (106, 62, 5), (140, 104, 7)):
        for x in range(count - 1):
            step = 2 * half / (count - 1)
            bone(p, (118 - half + x * step + 3, y + 3), (118 - half + (x + 1) * step - 3, y + 3))
        for x in range(count):
            at = 118 - half + x * 2 * half / (count - 1)
            skull(p, at, y, 0.85)
            p.box(at - 1.5, y - 18, 4, 11, tuple(BONE[1:]))
            p.shape([(at - 2, y - 19), (at + 0.5, y - 27), (at + 3, y - 19)], FLAME[2])
            p.dot(at, y - 20, FLAME[3])
    for x in range(30, 210, 22):
        long = 14 + 12 * math.sin(x * 1.3)
        bone(p, (x, 152), (x, 158 + long), 1.5)
    skull(p, 118, 168, 1.2)
    p.outline("2a2228").save("world/quests/chandelier", pivot=[0.5, 1])
