"""The shapes that only the belfry has: brick between beams, spires in the clouds, and the works of its clock.
Its other pictures are the monastery's in the light of dawn."""
import math
import random

from paint import IRON, Picture
from world.monastery.stone import everywhere, pointed

S = ["120f1b", "1f1a2c", "322a42", "4e425c", "776478", "ab90a0", "e2c6c4"]
BRICK = ["4e4262", "5c4c6c", "645274"]
BEAM = ("3a324e", "453b5a", "564a6c")
BRONZE = ("22383c", "3c6460", "74a08c")


def around(x, y, radius, degrees):
    return x + radius * math.sin(math.radians(degrees)), y - radius * math.cos(math.radians(degrees))


def backdrop():
    """Bricks in a herringbone between upright and slanting beams. None is level, so none is taken for a board."""
    p = Picture(160, 160)
    p.fill(everywhere(p), BRICK[0])
    dice = random.Random(1)
    for column in range(16):
        for y in range(-10, 160, 5):
            x, (left, right) = column * 10, (0, 8) if column % 2 else (8, 0)
            p.shape([(x, y + left), (x + 10, y + right), (x + 10, y + right + 4), (x, y + left + 4)], dice.choice(BRICK[1:]))
    for start, end in ((0, 160), (160, 0)):
        p.shape([(start - 5, 0), (start + 5, 0), (end + 5, 160), (end - 5, 160)], BEAM[1])
    p.box(0, -1, 10, 162, BEAM)
    p.disc(80, 80, 3, BEAM[0])
    return p


def wheel_into(p, x, y, radius, tones):
    for tooth in range(0, 360, 360 // (radius // 3)):
        p.shape([around(x, y, radius - 7, tooth - 260 / radius), around(x, y, radius, tooth - 140 / radius),
                 around(x, y, radius, tooth + 140 / radius), around(x, y, radius - 7, tooth + 260 / radius)], tones[1])
    p.disc(x, y, radius - 5, tones)
    p.erase(p.disc(x, y, radius * 0.62, tones[0]))
    for spoke in range(0, 180, 60):
        far = radius * 0.7
        p.shape([around(x, y, far, spoke - 6), around(x, y, far, spoke + 6), around(x, y, far, spoke + 174), around(x, y, far, spoke + 186)], tones[1])
    p.disc(x, y, radius * 0.18, tones)


def wheel():
    p = Picture(112, 112)
    wheel_into(p, 56, 56, 54, BRONZE)
    return p


def clouds(p, seed, top, tones):
    dice = random.Random(seed)
    for x in range(0, 640, 32):
        y, radius = top + dice.randrange(0, 26), dice.randrange(22, 36)
        for shift in (-640, 0, 640):
            p.disc(x + shift, y, radius, tones[1])
            p.disc(x + shift + 2, y + 4, radius, tones[0])
    p.box(0, top + 24, 640, 300, tones[0])


def far_spires():
    p = Picture(640, 256)
    body, edge = "86607e", "b8808c"
    for x, top, wide in ((60, 30, 14), (110, 84, 10), (250, 6, 18), (292, 70, 10), (440, 50, 14), (560, 92, 12)):
        p.shape([(x, top), (x + wide * 0.6, top + 70), (x + wide, top + 76), (x + wide, 256), (x - wide, 256), (x - wide, top + 76),
                 (x - wide * 0.6, top + 70)], (body, body, edge))
        p.shape(pointed(x - 3, top + 102, 6, 18), "e8b0a0")
    clouds(p, 2, 196, ("a87890", "dca4a4"))
    return p


def near_clouds():
    p = Picture(640, 224)
    clouds(p, 5, 176, ("7c5c80", "b08498"))
    return p


def dial():
    """The landmark: the clock that stopped at evening, seven units across, seen from within."""
    p = Picture(224, 224)
    p.disc(112, 112, 111, (S[2], S[3], S[5]))
    p.disc(112, 112, 102, BRONZE[0])
    for radius, tone in ((99, "b8808c"), (76, BRONZE[0]), (73, "d8a09c"), (44, "ecc0ac")):
        p.disc(112, 112, radius, tone)
    for hour in range(12):
        p.line([around(112, 112, 20, hour * 30 + 15), around(112, 112, 100, hour * 30 + 15)], BRONZE[0])
        for stroke in range(hour % 3 + 1):
            turn = hour * 30 + (stroke - hour % 3 / 2) * 5
            p.shape([around(112, 112, radius, turn + side) for radius, side in ((80, -1.2), (95, -1.2), (95, 1.2), (80, 1.2))], BRONZE[0])
    for turn, far in ((205, 58), (300, 88)):
        p.shape([around(112, 112, 16, turn + 180), around(112, 112, 8, turn - 90), around(112, 112, far, turn), around(112, 112, 8, turn + 90)], S[1])
    p.disc(112, 112, 10, BRONZE)
    return p


def pendulum():
    p = Picture(48, 192)
    p.box(22, 0, 4, 160, (IRON[0], IRON[1], IRON[2]))
    p.disc(24, 166, 23, BRONZE)
    p.disc(24, 166, 13, BRONZE[::-1])
    p.disc(24, 4, 4, BRONZE)
    return p


def weight():
    p = Picture(24, 128)
    p.line([(12, 0), (12, 84)], S[5])
    p.disc(12, 84, 6, BRONZE)
    p.shape([(6, 92), (18, 92), (22, 126), (2, 126)], (IRON[0], IRON[1], IRON[3]))
    return p


def draw():
    for name, picture in {"backdrop": backdrop(), "far-buildings": far_spires(), "near-arcade": near_clouds()}.items():
        picture.save("world/belfry/" + name, pivot=[0, 1])
    for name, picture in {"dial": dial(), "wheel": wheel()}.items():
        picture.save("world/belfry/" + name, pivot=[0.5, 0.5])
    for name, picture in {"pendulum": pendulum(), "weight": weight()}.items():
        picture.save("world/belfry/" + name, pivot=[0.5, 1])
