"""The fonts of the boss rush's hub. The water is white; each font tints it."""
from paint import GOLD, STONE, Picture


def draw():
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
