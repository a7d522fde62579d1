"""The moulding hall of the foundry: the clay cope of a great bell, lifted off its core on chains."""
from paint import FLAME, IRON, Picture

CLAY = ("33221f", "4e3329", "6d4934")


def bell_shape(middle, top, half, height):
    side = [(0.3, 0), (0.5, 0.1), (0.58, 0.3), (0.64, 0.6), (0.8, 0.85), (1, 1)]
    return [(middle + way * x * half, top + y * height) for way in (1, -1) for x, y in side[::way]]


def mould():
    p = Picture(200, 320)
    p.shape(bell_shape(100, 196, 70, 110), ("5a1c16", "8c3420", "c8602c"))                # the core, still hot
    for points in ([(92, 206), (84, 240), (92, 262), (76, 300)], [(116, 220), (124, 256), (118, 280), (136, 302)]):
        p.line(points, FLAME[2])
    p.box(14, 304, 172, 16, CLAY)
    for x in (72, 126):
        for y in range(0, 64, 8):
            p.box(x - y % 16 // 8, y, 3 + y % 16 // 4, 7, tuple(IRON[:3]))
    cope = p.shape(bell_shape(100, 56, 92, 150), CLAY)
    for x in range(-3, 4):
        p.line([(100 + x * 9, 58), (100 + x * 15, 100), (100 + x * 18, 160), (100 + x * 28, 204)], CLAY[0], within=cope)
    for y in (76, 116, 156, 192):
        p.shape([(0, y), (200, y), (200, y + 6), (0, y + 6)], tuple(IRON[:3]), within=cope)
        for x in range(16, 190, 14):
            p.dot(x, y + 3, IRON[3], within=cope)
    p.line([(10, 205), (190, 205)], FLAME[1], within=cope)
    return p.outline()


def draw():
    mould().save("world/moulds/bell-mould", pivot=[0.5, 0])
