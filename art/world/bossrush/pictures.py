"""The boss rush's hub: the gate to the next fight, and the fonts. Their water is white; each font tints it."""
import math

from paint import GOLD, INK, STONE, Picture
from world.bell.pictures import BRONZE


def gate():
    """A landmark, 8.5 units tall: a mouth of bronze, and a mask for each who waits behind it."""
    p = Picture(224, 272)
    p.shape([(10, 272), (22, 120), (52, 44), (112, 2), (172, 44), (202, 120), (214, 272)], BRONZE[0:3])
    for inset, tone in ((0, BRONZE[0]), (0.3, INK), (0.6, "2e485c"), (1.7, "3e5e72"), (2.8, "52788a"), (3.9, "7098a4")):
        half = 64 - inset * 11
        p.shape([(112 - half, 272), *[(112 - half * math.cos(step * math.pi / 20), 160 + inset * 9 - half * 1.25 * math.sin(step * math.pi / 20)) for step in range(21)],
                 (112 + half, 272)], tone)
    for mask in range(9):
        turn = math.pi * (0.02 + 0.96 * mask / 8)
        x, y = 112 - 80 * math.cos(turn), 168 - 108 * math.sin(turn) * (0.92 if mask != 4 else 1)
        p.shape([(x - 11, y - 12), (x, y - 17), (x + 11, y - 12), (x + 8, y + 8), (x, y + 15), (x - 8, y + 8)], GOLD[0:3])
        for side in (-1, 1):
            p.box(x + side * 5 - 2, y - 5, 4, 3, INK)
        p.box(x - 3, y + 5, 6, 3 + mask % 3, INK)
    for x in (4, 178):
        p.box(x, 250, 42, 22, BRONZE[0:3])
    return p.outline()


def draw():
    gate().save("world/bossrush/gate", pivot=[0.5, 0])
    stone = (STONE[3], STONE[5], STONE[6])
    font = Picture(44, 46)
    font.shape([(10, 45), (15, 38), (29, 38), (34, 45)], stone)
    font.box(18, 16, 8, 23, stone)
    font.shape([(2, 3), (42, 3), (37, 13), (28, 18), (16, 18), (7, 13)], stone)
    font.box(1, 2, 42, 3, (GOLD[1], GOLD[2], GOLD[3]))
    font.box(16, 27, 12, 2, GOLD[2])
    font.outline().save("world/bossrush/font", pivot=[0.5, 0])
    water = Picture(38, 22)
    water.shape([(0, 21), (8, 17), (16, 15), (19, 0), (22, 15), (30, 17), (38, 21)], ("a0a0a0", "e0e0e0", "ffffff"))
    water.save("world/bossrush/font-water", pivot=[0.5, 0])
