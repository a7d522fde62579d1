"""The landmark of the drying yard: the hide of something far too large, laced into a frame."""
import random

from bulk import bough, curve, mass, oval
from paint import INK, LINEN, Picture

HIDE = ["3a3120", "5a4c2e", "75673e", "a39258"]
BEAM = ("14180f", "262c1a", "3c4428")


def draw():
    p, dice = Picture(256, 232), random.Random(8)
    for box in ((4, 4, 10, 228), (242, 4, 10, 228), (0, 10, 256, 9), (0, 204, 256, 8)):
        p.box(*box, BEAM)
    half = [(0, 24), (16, 30), (22, 56), (52, 58), (98, 36), (92, 62), (66, 88), (60, 118), (68, 146), (98, 190), (58, 176), (24, 170), (8, 180), (0, 202)]
    hide = mass(p, [(128 + x, y) for x, y in half] + [(128 - x, y) for x, y in reversed(half)], HIDE, 7)
    p.fill(oval(p, 128, 116, 50, 62) & hide, "665836")  # scraped thin
    for x, y, wide, high in ((84, 96, 9, 13), (168, 140, 12, 8), (150, 74, 7, 6), (96, 160, 10, 7), (190, 62, 8, 6)):
        p.fill(oval(p, x, y, wide, high) & hide, HIDE[0])
        p.fill(oval(p, x + 1, y + 1, wide - 3, high - 3) & hide, HIDE[1])
    for _ in range(90):
        x, y = dice.randrange(30, 226), dice.randrange(30, 204)
        if abs(x - 128) > 46:
            p.line([(x, y), (x + (2 if x > 128 else -2), y + 4)], HIDE[0], within=hide)
    for side in (-1, 1):
        for (x, y), to in (((98, 36), (114, 22)), ((66, 88), (114, 84)), ((60, 118), (114, 120)), ((68, 146), (114, 152)), ((98, 190), (114, 202)), ((16, 30), (30, 18))):
            p.line([(128 + side * x, y), (128 + side * to[0], to[1])], LINEN[1])
        for y in range(70, 166, 14):
            rib = curve([(128 + side * 4, y), (128 + side * 26, y - 3), (128 + side * 44, y + 10)], 12)
            for low, tone in ((0, HIDE[0]), (1, HIDE[0]), (2, HIDE[2])):
                p.line([(x, at + low) for x, at in rib], tone, within=hide)
        p.fill(oval(p, 128 + side * 8, 42, 4, 5), INK)
        p.line([(128 + side * 14, 34), (128 + side * 4, 38)], HIDE[0])
        bough(p, [(128 + side * 12, 30), (128 + side * 26, 20), (128 + side * 20, 6)], 3, 1, ["4a4434", "6c654c", "8e866a", "b4ac8a"])
    p.line(curve([(128, 60), (131, 110), (128, 178)]), HIDE[0], within=hide)
    for x in range(121, 138, 4):  # its mouth was sewn up
        p.line([(x, 50), (x, 56)], LINEN[1])
    p.line([(118, 53), (138, 53)], HIDE[0])
    p.outline().save("world/tannery/great-hide", pivot=[0.5, 0])
