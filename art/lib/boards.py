"""What one jumps through, climbs and sticks a sword into. A zone builds it of its own material, in (joint, dark, middle,
light); the warm upper edge is the same everywhere, and tells at once where one can stand. No decoration wears it."""
import random

from paint import IRON, Picture

EDGE = ("8f5222", "c27c34", "f0b45c")


def edge(p, x, y, width):
    for down, tone in enumerate(EDGE[::-1]):
        p.line([(x, y + down), (x + width - 1, y + down)], tone)


def planks(p, tones, width):
    joint, dark, middle, light = tones
    p.box(0, 3, width, 8, middle)
    p.line([(0, 3), (width, 3)], light)
    p.line([(0, 8), (width, 8)], dark)
    p.line([(0, 9), (width, 9)], dark)
    for x in range(31, width, 32):
        p.line([(x, 1), (x, 10)], joint)
        p.dot(x - 4, 5, IRON[3])
        p.dot(x - 27, 5, IRON[3])
        p.line([(x - 20, 6), (x - 11, 6)], dark)


def beams(p, tones, width):
    """Squared timber, bound with iron."""
    joint, dark, middle, light = tones
    p.box(0, 3, width, 8, (dark, middle, light))
    p.line([(0, 6), (width, 6)], dark)
    for x in range(12, width, 32):
        p.box(x, 3, 6, 8, (IRON[0], IRON[1], IRON[2]))
        p.dot(x + 2, 6, IRON[3])


def grating(p, tones, width):
    """Bars that the light falls through."""
    joint, dark, middle, light = tones
    p.box(0, 3, width, 2, dark)
    for x in range(1, width, 8):
        p.box(x, 4, 3, 6, middle)
        p.line([(x, 4), (x, 9)], light)
        p.line([(x + 2, 4), (x + 2, 9)], dark)
    p.box(0, 8, width, 3, (dark, middle, light))


def crusted(p, tones, width):
    """Planks under a crust that has run over their side."""
    planks(p, tones, width)
    dice = random.Random(4)
    for x in range(0, width, 2):
        p.line([(x, 3), (x, 3 + dice.choice((1, 2, 2, 3, 5)))], "ece6f0")
        p.line([(x + 1, 3), (x + 1, 3 + dice.choice((0, 1, 2, 3)))], "c4b8c8")


def board(material, tones):
    p = Picture(64, 12)
    material(p, tones, 64)
    p.line([(0, 11), (63, 11)], tones[0])
    edge(p, 0, 0, 64)
    return p


def end(material, tones):
    """The board's end, with the brace that carries it."""
    joint, dark, middle, light = tones
    p = Picture(20, 26)
    p.shape([(3, 10), (8, 10), (19, 11), (7, 25), (3, 25)], joint)
    p.shape([(3, 19), (13, 10), (18, 10), (6, 24), (3, 24)], (dark, middle, light))
    p.erase((p.grid()[0] > 6) & (p.grid()[1] < 17) & (p.grid()[0] + p.grid()[1] < 22))
    p.box(0, 6, 6, 20, (joint, middle, light))
    material(p, tones, 20)
    p.box(0, 3, 5, 8, (dark, middle, light))
    p.line([(0, 11), (19, 11)], joint)
    edge(p, 0, 0, 20)
    p.line([(0, 1), (0, 2)], EDGE[2])
    return p


def post(tones):
    """Carries a board from the ground below it; duller than the board, since nobody stands on it."""
    joint, dark, middle, light = tones
    p = Picture(6, 64)
    p.box(0, 0, 6, 64, dark)
    p.line([(1, 0), (1, 63)], middle)
    p.line([(5, 0), (5, 63)], joint)
    for y in (9, 30, 47):
        p.line([(3, y), (3, y + 8)], joint)
    p.box(0, 20, 6, 3, joint)
    return p


def chain():
    """Holds a board from above."""
    p = Picture(6, 16)
    for y in (0, 8):
        p.box(1, y, 4, 6, (IRON[0], IRON[1], IRON[2]))
        p.box(2, y + 2, 2, 2, "00000000")
        p.box(2, y + 5, 2, 4, IRON[1])
    return p


def ladder(tones):
    """Upside down, as it is shown: it hangs from its place."""
    joint, dark, middle, light = tones
    p = Picture(32, 32)
    for y in (3, 11, 19, 27):
        p.box(9, y, 14, 4, (dark, middle, middle))
        p.line([(9, y), (22, y)], EDGE[2])
        p.line([(9, y + 1), (22, y + 1)], EDGE[1])
        p.line([(9, y + 4), (22, y + 4)], joint)
    for x in (5, 22):
        p.box(x, 0, 5, 32, middle)
        p.line([(x, 0), (x, 31)], light)
        p.line([(x + 4, 0), (x + 4, 31)], joint)
        for y in (3, 11, 19, 27):
            p.dot(x + 2, y + 1, EDGE[2])
    p.pixels = p.pixels[::-1].copy()
    return p


def soft_wall(tones):
    """Boards that a sword holds in, as the scars show; they shine like an edge, since here too one finds hold."""
    joint, dark, middle, light = tones
    p = Picture(32, 64)
    for x, width, cut in ((0, 9, 40), (9, 7, 16), (16, 9, 56), (25, 7, 28)):
        p.box(x, 0, width, 64, middle)
        p.line([(x, 0), (x, 63)], light)
        p.line([(x + width - 1, 0), (x + width - 1, 63)], joint)
        p.line([(x + width // 2, (cut + 14) % 64), (x + width // 2, min(63, (cut + 14) % 64 + 20))], dark)
        p.line([(x, cut), (x + width - 1, cut)], joint)
        edge(p, x, (cut + 1) % 64, width - 1)
    for y in (8, 40):
        p.box(0, y, 32, 4, (IRON[0], IRON[1], IRON[2]))
        for x in (4, 12, 20, 28):
            p.dot(x, y + 1, IRON[3])
    for x, y in ((5, 22), (21, 30), (12, 52), (27, 60), (19, 4)):   # where others hung
        p.line([(x, y), (x + 2, y + 5)], joint)
        p.line([(x + 1, y), (x + 3, y + 5)], EDGE[2])
    return p


def pieces(material, tones):
    return {"platform": board(material, tones), "platform-end": end(material, tones), "platform-post": post(tones), "platform-chain": chain(),
            "ladder": ladder(tones), "soft-wall": soft_wall(tones)}
