"""The saint's shrine in the Salt Gardens: the niche that it has left, and racks of candles."""
from bulk import bough, mass, model, oval
from paint import FLAME, Picture

CRUST = ["3c3450", "524a68", "6a6080", "8c84a0"]
DEPTH = ["1c1628", "2e2648", "383050", "463c5c"]


def niche():
    p = Picture(320, 290)
    mass(p, [(14, 290), (14, 96), (50, 70), (160, 2), (270, 70), (306, 96), (306, 290)], CRUST, 6)
    hollow = oval(p, 160, 140, 104, 96) | p.box(56, 140, 208, 150, DEPTH[1])
    model(p, hollow, DEPTH[::-1], 5)
    for x in range(70, 260, 18):
        p.line([(160, 150), (x + (x - 160) * 0.6, 40)], DEPTH[0], within=hollow)
    for x in (32, 288):
        bough(p, [(x, 100), (x, 288)], 10, 12, CRUST)
        for y in range(112, 280, 16):
            p.line([(x - 9, y + 6), (x + 9, y)], CRUST[0])
        mass(p, [(x - 20, 88), (x + 20, 88), (x + 14, 102), (x - 14, 102)], CRUST, 2)
    for x in range(76, 250, 13):
        top = 140 - 96 * (1 - ((x - 160) / 104) ** 2) ** 0.5
        p.shape([(x - 4, top - 2), (x + 4, top - 2), (x, top + 8 + x % 17)], CRUST[1:])
    return p.outline(DEPTH[0])


def candles():
    p = Picture(56, 52)
    mass(p, [(4, 52), (10, 38), (46, 38), (52, 52)], CRUST, 2)
    for x, tall in ((13, 12), (20, 22), (27, 16), (34, 27), (41, 10)):
        p.box(x, 38 - tall, 4, tall, ["8c84a0", "c8c0d0", "e8e4ec"])
        p.fill(oval(p, x + 2, 34 - tall, 1.6, 3), FLAME[2])
    return p


def draw():
    for picture in (niche, candles):
        picture().save("world/salt-shrine/" + picture.__name__, pivot=[0.5, 0.01])
