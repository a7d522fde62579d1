"""The landmark of the soaking halls: what was inside the great hide, hung in chains until the water has it clean."""
import math

from bulk import bough, curve, mass, oval
from paint import INK, IRON, Picture

BONE = ["272a1c", "454a30", "646a48", "8f9468"]  # dull, so that the gilded dead stand out before it
FAR = ["20251a", "333a27", "424a32", "525c40"]
SPINE = [(104, 144), (150, 72), (236, 42), (330, 92), (388, 200)]


def draw():
    p = Picture(416, 288)
    spine = curve(SPINE, 60)
    for x, y in (spine[17], spine[41]):
        for link in range(0, int(y), 8):
            p.box(x - 2, link, 4, 6, IRON[0:3])
            p.box(x - 1, link + 6, 2, 3, IRON[1])
    ribs = [(spine[at], reach) for at, reach in ((11, 40), (16, 50), (21, 56), (26, 58), (31, 56), (36, 48), (41, 36), (46, 22))]
    for tones, way, thick in ((FAR, 0.45, 4), (BONE, 1, 6)):
        for (x, y), reach in ribs:
            foot = y + (282 - y) * (0.92 if reach > 40 else 0.72)
            bough(p, [(x, y), (x + reach * way, y + 14), (x + reach * way * 1.1, (y + foot) / 2 + 20), (x + 6 - 26 * way, foot)], thick, 2.5, tones)
    bough(p, SPINE, 9, 3, BONE)
    for step in range(3, 57, 3):  # its thorns, longest over the shoulders
        (x, y), (to, down) = spine[step], spine[step + 1]
        way, long = math.atan2(down - y, to - x) - math.pi / 2 - 0.25, 10 + 14 * math.exp(-((step - 15) / 9) ** 2)
        mass(p, [(x - 5, y), (x + 5, y), (x + 2 + long * math.cos(way), y + long * math.sin(way)), (x - 2 + long * math.cos(way), y + long * math.sin(way))], BONE, 2)
        p.line([(x - 3, y - 5), (x - 2, y + 6)], BONE[0])
    skull(p, 66, 182)
    p.outline().save("world/tannery/great-bones", pivot=[0.5, 0])


def skull(p, x, y):
    """It looks to the left and down; one horn is nearer."""
    bough(p, [(x + 26, y - 30), (x + 30, y - 78), (x - 6, y - 92), (x - 20, y - 118)], 7, 1.5, FAR)
    head = mass(p, [(x + 44, y - 34), (x + 14, y - 44), (x - 14, y - 22), (x - 40, y + 34), (x - 46, y + 62), (x - 30, y + 72), (x - 12, y + 56), (x + 6, y + 22), (x + 36, y + 8)], BONE, 6)
    mass(p, [(x + 34, y + 6), (x + 30, y + 26), (x + 4, y + 56), (x - 22, y + 86), (x - 36, y + 84), (x - 8, y + 48), (x + 12, y + 20)], BONE, 4)  # its jaw
    p.fill(oval(p, x + 4, y - 10, 11, 9) & head, INK)
    p.fill(oval(p, x - 36, y + 52, 4, 8) & head, INK)
    p.line([(x - 8, y + 6), (x - 30, y + 44)], BONE[0], within=head)
    for tooth in range(5):
        p.box(x - 26 + tooth * 7, y + 62 - tooth * 8, 4, 7, BONE[1:])
    bough(p, [(x + 34, y - 30), (x + 74, y - 58), (x + 40, y - 104), (x + 10, y - 140)], 9, 1.5, BONE)
