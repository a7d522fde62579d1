"""The swords that the fallen left on the hill."""
from paint import IRON, RED, Picture

RUST = ("3a1c18", "6e3424", "a45a34")


def sword(height):
    """Stands point down in the ground; all its measures follow from its height."""
    unit = height / 64
    p = Picture(int(26 * unit) + 2, height)

    def at(*points):
        return [(p.width / 2 + x * unit, y * unit) for x, y in points]

    blade = p.shape(at((-2.6, 17), (2.6, 17), (2.2, 65), (-2.2, 65)), (IRON[1], IRON[2], IRON[3]))
    p.shape(at((0, 17), (3, 17), (3, 65), (0, 65)), IRON[1], within=blade)
    for y, side in ((24, 1), (37, -1), (50, 1)):
        p.shape(at((side * 3, y), (-side * 0.6, y + 3), (side, y + 6), (side * 0.2, y + 10), (side * 3, y + 9)), RUST[1], within=blade)
    p.shape(at((-1.3, 4), (1.3, 4), (1.3, 15), (-1.3, 15)), RUST)
    p.shape(at((-12, 18), (-10, 14), (10, 14), (12, 18), (8, 16.6), (-8, 16.6)), (IRON[0], IRON[2], IRON[3]))
    p.disc(p.width / 2, 3.2 * unit, 2.8 * unit, (IRON[0], IRON[2], IRON[3]))
    if height > 100:
        p.shape(at((4, 14), (8, 14), (9, 24), (11, 34), (8, 30), (7, 38), (5, 26)), (RED[0], RED[1], RED[2]))
    return p.outline()


def draw():
    sword(44).save("world/hill/sword", pivot=[0.5, 0.1])
    sword(232).save("world/hill/great-sword", pivot=[0.5, 0.05])
