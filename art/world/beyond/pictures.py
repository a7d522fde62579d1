"""Where Vevida's races are run: what is left of a clockwork sky."""
import math
import random

from bulk import mass
from paint import Picture, inside, moved
from world.bell.pictures import VIOLET

FACE = ("4a3c74", "584884", "66549a")
ROCK = ("2c2650", "3c3468", "4c4280", "7c6cb0")


def clock():
    """A landmark, 9 units across, that broke at midnight."""
    p = Picture(300, 300)
    p.disc(150, 150, 146, (VIOLET[1], VIOLET[2], VIOLET[3]))
    p.disc(150, 150, 130, FACE)
    p.disc(150, 150, 74, (FACE[2], FACE[0], FACE[0]))
    for hour in range(12):
        turn = hour * math.pi / 6
        across, up = math.sin(turn), math.cos(turn)
        for aside in ((-5, 5) if hour % 3 else (-9, 0, 9)):
            near, far = [(150 + across * reach + up * aside, 150 - up * reach + across * aside) for reach in (90, 120)]
            p.shape([(near[0] - up * 2, near[1] - across * 2), (near[0] + up * 2, near[1] + across * 2),
                     (far[0] + up * 2, far[1] + across * 2), (far[0] - up * 2, far[1] - across * 2)], VIOLET[3])
    for turn, long, thick in ((-0.09, 112, 5), (-0.5, 72, 8)):
        across, up = math.sin(turn), math.cos(turn)
        p.shape([(150 - up * thick, 150 - across * thick), (150 + across * long, 150 - up * long), (150 + up * thick, 150 + across * thick),
                 (150 - across * 6, 150 + up * 6)], (VIOLET[2], VIOLET[3], VIOLET[4]))
    p.disc(150, 150, 11, VIOLET[1:4])
    crack = [(300, 176), (236, 190), (222, 214), (190, 210), (176, 236), (184, 300), (300, 300)]
    shard = inside([(x + 16, y + 16) for x, y in crack], 300, 300)
    p.erase(inside(crack, 300, 300) & ~moved(shard, 6, 8))
    p.fill(p.mask & ~(moved(p.mask, 1, 0) & moved(p.mask, 0, 1)), VIOLET[3])
    return p


def hourglass():
    """A landmark, 7 units tall."""
    p = Picture(132, 230)
    for x in (14, 108):
        p.box(x, 16, 10, 200, VIOLET[1:4])
        for y in (46, 112, 178):
            p.box(x - 3, y, 16, 6, VIOLET[1:4])
    half = [(40, 22), (40, 56), (30, 84), (6, 108), (6, 122), (30, 146), (40, 174), (40, 208)]
    glass = p.shape([(66 + x, y) for x, y in half] + [(66 - x, y) for x, y in half[::-1]], ("4c4280", "5c5094", "a898dc"))
    p.shape([(20, 74), (66, 82), (112, 74), (112, 112), (20, 112)], "c8b8f0", within=glass)
    p.shape([(20, 208), (36, 190), (66, 168), (96, 190), (112, 208)], "c8b8f0", within=glass)
    p.box(65, 108, 2, 64, "dcd0ff")
    p.shape([(34, 30), (40, 30), (40, 58), (34, 64)], "8c7cc0", within=glass)
    for y in (4, 206):
        p.box(4, y, 124, 12, VIOLET[1:4])
        p.box(0, y + 9, 132, 9, VIOLET[1:4])
    return p.outline()


def isle():
    """Seven units wide; a piece of a cloister that never came down."""
    p, dice = Picture(230, 190), random.Random(6)
    for x, top in ((52, 20), (106, 20), (160, 52)):
        p.box(x, top, 14, 100 - top, ROCK[1:4])
        p.box(x - 4, 88, 22, 12, ROCK[1:4])
        p.box(x - 4, top, 22, 8, ROCK[1:4])
    ring = inside([(86 - 41 * math.cos(step * math.pi / 16), 24 - 26 * math.sin(step * math.pi / 16)) for step in range(17)], 230, 190)
    p.shade(ring & ~moved(ring, 0, 11), ROCK[1:4])
    p.shape([(120, 12), (140, 14), (134, 24), (120, 22)], ROCK[1:4])
    mass(p, [(8, 100), (222, 100), (206, 116), (184, 120), (170, 142), (148, 138), (132, 170), (116, 186), (104, 158), (84, 146), (70, 150), (54, 126), (28, 120)], ROCK, 5)
    for _ in range(26):
        p.box(dice.randrange(40, 190), dice.randrange(106, 134), dice.randrange(4, 12), 2, ROCK[0])
    p.box(4, 98, 222, 5, ROCK[1:4])
    return p


def draw():
    clock().save("world/beyond/clock", pivot=[0.5, 0.5])
    isle().save("world/beyond/isle", pivot=[0.5, 0.5])
    hourglass().save("world/beyond/hourglass", pivot=[0.5, 0])
