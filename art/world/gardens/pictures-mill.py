"""The great wheel of the salt mill, which lifts the brine, and those who stand on its troughs."""
import math

import boards
from bulk import mass, model, oval
from paint import Picture
from world.gardens.pictures import BRINE, CARVED, CRUST

TIMBER = ["2c2634", "4a4454", "6a6474", "8c8694"]  # grey, since warm wood can be stood on
IRON = ["262834", "464b5c", "6f7688", "a8aebb"]


def wheel():
    """About its axle. The troughs hang from the pins on its rim, 118 pixels from there."""
    p = Picture(272, 272)

    def at(way, far, aside=0):
        c, s = math.cos(math.radians(way)), math.sin(math.radians(way))
        return 136 + far * c - aside * s, 136 + far * s + aside * c
    for way in range(0, 360, 30):
        mass(p, [at(way, 10, -5), at(way, 128, -3), at(way, 128, 3), at(way, 10, 5)], TIMBER, 2)
        mass(p, [at(way + 15, 106, -8), at(way + 15, 133, -10), at(way + 15, 133, 10), at(way + 15, 106, 8)], TIMBER, 2)  # floats
    for outer, inner in ((126, 114), (74, 67), (24, 12)):
        model(p, oval(p, 136, 136, outer, outer) & ~oval(p, 136, 136, inner, inner), TIMBER, 3)
    for way in range(0, 360, 10):
        p.box(*[round(place) for place in at(way, 120)], 2, 2, CRUST[1])
    for way in range(0, 360, 60):
        model(p, oval(p, *at(way, 118), 6, 6), IRON, 2)
    model(p, oval(p, 136, 136, 14, 14), IRON, 3)
    return p


def trestle():
    """Carries the axle, 4.5 units above the ground, on two piers of salt."""
    p = Picture(300, 176)
    for side in (-1, 1):
        mass(p, [(150 + side * 2, 20), (150 + side * 14, 20), (150 + side * 96, 176), (150 + side * 76, 176)], TIMBER, 3)
        mass(p, [(150 + side * 70, 176), (150 + side * 74, 146), (150 + side * 104, 146), (150 + side * 112, 176)], CARVED, 4)
    for y, half in ((70, 32), (118, 58)):
        p.box(150 - half, y, half * 2, 8, (TIMBER[0], TIMBER[1], TIMBER[3]))
    model(p, oval(p, 150, 32, 22, 20), IRON, 4)
    return p.outline(TIMBER[0])


def trough():
    """Two units wide; its upper edge is the place."""
    p = Picture(64, 34)
    mass(p, [(0, 2), (64, 2), (56, 24), (8, 24)], TIMBER, 3)
    for x in (14, 47):
        p.box(x, 2, 4, 22, (IRON[0], IRON[1], IRON[3]))
    for x, high in ((10, 30), (23, 27), (36, 33), (52, 29)):
        p.box(x, 23, 1, high - 23, CRUST[1])
    p.box(4, 3, 56, 3, BRINE)
    boards.edge(p, 0, 0, 64)
    return p


def launder():
    """Leads the brine east: a channel of carved stone, as a board."""
    p = Picture(64, 26)
    p.box(-1, 3, 66, 16, (CARVED[0], CARVED[1], CARVED[3]))
    for x in (0, 32):
        p.box(x + 4, 8, 24, 7, (CARVED[3], CARVED[0], CARVED[0]))
        p.box(x + 6, 10, 20, 3, BRINE[1])
    for x, high in ((5, 5), (17, 2), (29, 6), (40, 3), (53, 6)):
        p.shape([(x, 19), (x + 4, 19), (x + 2, 19 + high)], CRUST[2])
    boards.edge(p, 0, 0, 64)
    return p


def draw():
    wheel().save("world/gardens/mills/wheel", pivot=[0.5, 0.5])
    trestle().save("world/gardens/mills/trestle", pivot=[0.5, 0])
    trough().save("world/gardens/mills/trough", pivot=[0, 1])
    launder().save("world/gardens/mills/launder", pivot=[0, 1])
