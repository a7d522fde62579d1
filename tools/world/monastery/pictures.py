"""What levels are built of: a monastery under a merciless sun, and in other colours the cold undercroft below it and the
belfry in the first light of a day that nobody asked for.

Ground pieces have their upper edge at the floor's surface. Pieces called -top, -fill, -wall, -bottom, and all that are
as wide or high as a tile, repeat without a seam.
"""
import math
import random

import numpy

from paint import BONE, FLAME, GOLD, INK, IRON, RED, STONE, WOOD, Picture, colour, inside, moved

S = STONE
WALL = ["40373f", "4f454d", "574c54", "63575d"]  # behind the game: at least 30 of 255 lighter than a dark cloak
BOARD = ["2a140c", "5a2f16", "8f5222", "c27c34", "f0b45c"]  # the warm wood of what is played on; no decoration wears it

# What the player stands on, climbs, fears or uses looks the same in every zone: no zone has a picture of that name.
PLAYED_ON = {"platform", "platform-end", "ladder", "soft-wall", "spikes", "bier", "bier-sun", "gate", "door", "door-open", "altar",
             "lever-base", "lever-handle", "chest-box", "chest-lid", "pickup"}
# What the other places draw themselves, in scripts of their own.
OWN = {"undercroft": {"backdrop", "ground-buried", "sky", "far-buildings", "near-arcade"},
       "belfry": {"backdrop", "ground-buried", "far-buildings", "near-arcade"}}

# The other places: what becomes of these materials there. All other colours follow by how light they are.
PLACES = {
    "undercroft": [(WALL, "2c3f44 344a4e 395054 425a5c"), (STONE, "0d1418 16222a 22343c 34505a 4f7478 7da098 b9d0b8"), (WOOD, "10141a 1e242c 333a42 51585c 7a8078"),
                   (RED, "1c1040 33206c 5a3cae 9a7be0"), (FLAME, "2c58b0 3fa0c8 8fe0d8 f0fff0")],
    "belfry": [(WALL, "40385a 50466a 584d72 655980"), (STONE, "120f1b 1f1a2c 322a42 4e425c 776478 ab90a0 e2c6c4"), (WOOD, "171220 2a2130 45364a 6a5566 967c88"),
               (RED, "3a2410 6e4516 b07a2a e8b85a"), (FLAME, "a03068 e0708c ffb8a8 fff4e4")]}
LIGHT = {  # from black to white, in equal steps
    "undercroft": ["00040a", "9ef6ff"],
    "belfry": ["0a0814", "2a1f40", "683f68", "b2687e", "e89c90", "fcd0b0", "fff6e0"]}


def masonry(p, mask, tones, height=8, seed=1, lit=True):
    """Courses of hewn blocks that repeat over the picture's width; tones are (joint, dark, middle, light)."""
    dice = random.Random(seed)
    joint, dark, middle, light = tones
    for row, top in enumerate(range(0, p.height, height)):
        cuts = sorted({(dice.randrange(3, 9) + x) % p.width for x in range(row % 2 * 8, p.width + row % 2 * 8, 16)})
        for start, end in zip(cuts, cuts[1:] + [cuts[0] + p.width]):
            face = dice.choice((dark, middle, middle))
            for x in range(start, end):
                for y in range(top, min(top + height, p.height)):
                    tone = joint if x == start or y == top + height - 1 else light if lit and y == top and face == middle else face
                    if mask[y, x % p.width]:
                        p.pixels[y, x % p.width] = colour(tone)
            if dice.random() < 0.25:                                # a crack, drawn once and short
                x, y = start + (end - start) // 2, top + 1
                for step in range(height - 2):
                    if mask[min(y + step, p.height - 1), x % p.width]:
                        p.pixels[min(y + step, p.height - 1), x % p.width] = colour(joint)
                    x += dice.choice((-1, 0, 1))


def everywhere(p):
    return numpy.ones((p.height, p.width), bool)


def depth(p, surface):
    """How many pixels each pixel lies below a surface given as a height for each column."""
    return numpy.arange(p.height)[:, None] - numpy.array(surface)[None, :]


def ground(width, height, surface, seed):
    """Flagstones over courses that sink into the dark."""
    p = Picture(width, height)
    under = depth(p, surface)
    masonry(p, under >= 8, (S[0], S[1], S[2], S[3]), seed=seed)
    masonry(p, under >= 16, (S[0], S[0], S[1], S[1]), seed=seed)
    p.fill(under >= 24, S[0])
    dice = random.Random(seed)
    p.fill((under >= 0) & (under < 8), S[4])
    p.fill(under == 0, S[6])
    p.fill(under == 1, S[5])
    p.fill((under == 6) | (under == 7), S[2])
    x = dice.randrange(4, 10)
    while x < width:                                                # joints, and worn places beside them
        for down in range(1, 7):
            y = surface[x] + down
            if 0 <= y < height:
                p.pixels[y, x] = colour(S[1])
                if down < 4 and x + 1 < width:
                    p.pixels[y, x + 1] = colour(S[5])
        if x > 0 and surface[x] < height:
            p.pixels[surface[x], x] = colour(S[4])
        for chip in range(dice.randrange(2, 6)):
            if x + chip + 4 < width and surface[x + chip + 4] + 5 < height:
                p.pixels[surface[x + chip + 4] + 5, x + chip + 4] = colour(S[3])
        x += dice.randrange(13, 22)
    return p


def slope(run, rise, seed):
    """Rises to the right; the ground goes on for a unit below its foot."""
    return ground(run, rise + 32, [int(rise - 1 - (x + 0.5) * rise / run + 0.5) for x in range(run)], seed)


def fill():
    """Deep stone: hardly anything shows."""
    p = Picture(128, 128)
    p.fill(everywhere(p), S[0])
    dice = random.Random(5)
    for _ in range(9):
        x, y = dice.randrange(2, 112), dice.randrange(16) * 8
        p.box(x, y, dice.randrange(8, 14), 7, (S[0], "1c181f", "1f1b23"))
    return p


def wall():
    """The side of solid ground: its left edge is the face, and its teeth reach into the dark."""
    p = Picture(32, 64)
    for top, far in ((0, 12), (16, 17), (32, 10), (48, 15)):
        p.box(far, top + 2, 10, 13, (S[0], S[1], S[1]))
        p.box(0, top, far, 15, (S[1], S[2], S[3]))
        p.line([(0, top), (0, top + 14)], S[5])
        p.line([(1, top), (1, top + 14)], S[4])
        p.line([(0, top + 15), (far, top + 15)], S[0])
    return p


def soft_wall():
    """Boards that a sword holds in, as the scars show."""
    p = Picture(32, 64)
    for x, width, cut in ((0, 9, 40), (9, 7, 16), (16, 9, 56), (25, 7, 28)):
        p.box(x, 0, width, 64, BOARD[2])
        p.line([(x, 0), (x, 63)], BOARD[3])
        p.line([(x + width - 1, 0), (x + width - 1, 63)], BOARD[0])
        p.line([(x + width // 2, (cut + 14) % 64), (x + width // 2, min(63, (cut + 14) % 64 + 20))], BOARD[1])
        p.line([(x, cut), (x + width - 1, cut)], BOARD[0])
        p.line([(x, (cut + 1) % 64), (x + width - 2, (cut + 1) % 64)], BOARD[4])
    for y in (8, 40):
        p.box(0, y, 32, 4, (IRON[0], IRON[1], IRON[2]))
        for x in (4, 12, 20, 28):
            p.dot(x, y + 1, IRON[3])
    for x, y in ((5, 22), (21, 30), (12, 52), (27, 60), (19, 4)):   # where others hung
        p.line([(x, y), (x + 2, y + 5)], INK)
        p.line([(x + 1, y), (x + 3, y + 5)], BOARD[4])
    return p


def abyss():
    """Darkness that rises out of the depth in veils, whose edges fray like the sky's."""
    p = Picture(64, 128)
    rows, columns = numpy.arange(128)[:, None], numpy.arange(64)[None, :]
    for veil in range(16):
        top = 2 + veil * 7
        shade = (rows >= top) | ((rows >= top - 3) & ((columns // 8 + rows + veil * 3) % 3 == 0))
        p.pixels[shade] = colour(INK, min(255, 14 + round(241 * (veil / 15) ** 1.4)))
    return p


def weeds():
    """Thorns, black against the sky."""
    p = Picture(128, 40)
    dice = random.Random(9)
    for x in range(2, 126, 3):
        height, lean = dice.randrange(6, 22) + int(9 * numpy.sin(x / 14)), dice.randrange(-7, 8)
        p.shape([(x - 1.5, 40), (x + lean * 0.4, 40 - height * 0.6), (x + lean, 40 - height), (x + lean * 0.5 + 1.5, 40 - height * 0.6), (x + 2, 40)], INK)
        if dice.random() < 0.4:
            p.line([(x + lean * 0.4, 40 - height * 0.6), (x + lean * 0.4 + dice.choice((-5, 5)), 40 - height * 0.8)], INK)
    return p


def brazier():
    """An iron bowl on three legs, full of embers."""
    p = Picture(24, 36)
    for x, foot in ((5, 1), (12, 12), (19, 23)):
        p.line([(x, 14), (foot, 35)], IRON[2])
        p.line([(x + 1, 14), (foot + 1, 35)], IRON[1])
    p.line([(4, 25), (20, 25)], IRON[1])
    p.shape([(1, 6), (23, 6), (19, 15), (5, 15)], (IRON[0], IRON[1], IRON[3]))
    p.line([(1, 6), (22, 6)], IRON[3])
    for x in range(4, 20, 3):
        p.dot(x, 5, FLAME[1])
        p.dot(x + 1, 5, FLAME[0])
    return p.outline()


def fire(shape):
    """Of the brazier."""
    p = Picture(20, 26)
    lean, high = ((0, 1), (2, 3), (-2, 2))[shape]
    for tone, wide, top in ((FLAME[0], 8.5, high), (FLAME[1], 6.5, high + 6), (FLAME[2], 4.5, high + 11), (FLAME[3], 2.5, high + 16)):
        p.shape([(10 + lean, top), (10 + wide * 0.7 + lean * 0.5, top + (26 - top) * 0.45), (10 + wide, 21), (10 + wide * 0.5, 26),
                 (10 - wide * 0.5, 26), (10 - wide, 20), (10 - wide * 0.5 + lean * 0.5, top + (26 - top) * 0.4)], tone)
    x, y = ((4, 5), (15, 8), (13, 1))[shape]
    p.dot(x, y, FLAME[1])
    return p


def end():
    """Of the last flagstone, where it stands out over a wall."""
    p = Picture(4, 8)
    p.box(0, 0, 4, 7, (S[2], S[4], S[5]))
    p.line([(0, 0), (3, 0)], S[6])
    p.dot(0, 6, S[1])
    return p


def bottom():
    """The underside of a ceiling."""
    p = Picture(64, 32)
    band = numpy.zeros((32, 64), bool)
    band[16:] = True
    masonry(p, band, (S[0], S[1], S[1], S[2]), seed=4)
    p.line([(0, 31), (63, 31)], S[3])
    for x in (9, 27, 44, 58):
        p.line([(x, 25), (x, 31)], S[0])
    return p


def backdrop(ruined=False):
    """The wall behind the game, in quiet tones, so that everybody stands out before it."""
    p = Picture(64, 64)
    mask = everywhere(p)
    if ruined:
        edge = [30, 30, 22, 22, 22, 34, 34, 44, 44, 44, 38, 38, 26, 26, 18, 18]
        mask = depth(p, [edge[x // 4] for x in range(64)]) >= 0
    masonry(p, mask, WALL, height=16, seed=11)
    if ruined:
        p.fill(mask & ~moved(mask, 0, 1), S[3])
    return p


def plank(end=None):
    """One may jump through it from below."""
    p = Picture(64 if end is None else 20, 12 if end is None else 26)
    p.box(0, 0, p.width, 7, (BOARD[1], BOARD[3], BOARD[4]))
    p.line([(0, 0), (p.width - 1, 0)], BOARD[4])
    p.line([(0, 4), (p.width - 1, 4)], BOARD[2])
    p.line([(0, 7), (p.width - 1, 7)], BOARD[0])
    if end is None:
        for x in (15, 31, 47, 63):
            p.line([(x, 0), (x, 6)], BOARD[1])
            p.dot(x - 3, 2, IRON[3])
            p.dot(x - 13, 2, IRON[3])
        return p
    p.shape([(2, 8), (7, 8), (7, 12), (16, 21), (12, 25), (2, 14)], (BOARD[0], BOARD[2], BOARD[3]))   # bracket
    p.box(0, 6, 5, 20, (BOARD[0], BOARD[2], BOARD[3]))
    p.box(0, 12, 6, 3, (IRON[1], IRON[2], IRON[3]))
    return p


def bier():
    """A slab that is carried to and fro by nobody, with torn red cloth below."""
    p = Picture(96, 40)
    cloth = p.shape([(6, 9), (90, 9), (90, 20), (85, 27), (80, 21), (73, 31), (66, 23), (58, 34), (52, 26), (45, 36), (38, 25), (31, 32), (24, 22),
                     (17, 29), (11, 20), (6, 24)], (RED[0], RED[1], RED[2]))
    for x in (14, 28, 66, 79):
        p.line([(x, 10), (x - 1, 30)], RED[0], within=cloth)
    p.box(0, 0, 96, 10, (S[1], S[3], S[5]))
    p.line([(0, 0), (95, 0)], S[6])
    p.line([(0, 1), (95, 1)], S[5])
    for x in (4, 24, 64, 84):
        p.box(x, 2, 8, 8, (IRON[0], IRON[2], IRON[3]))
        p.dot(x + 4, 5, IRON[4])
    return p


def bier_sun():
    """A broken sun on the front of the bier, which turns as it goes."""
    p = Picture(27, 27)
    for ray in range(0, 315, 45):
        ends = [(13 + radius * math.sin(math.radians(ray + aside)), 13 - radius * math.cos(math.radians(ray + aside)))
                for radius, aside in ((8, -24), (13.4, 0), (8, 24))]
        p.shape(ends, (GOLD[0], GOLD[2], GOLD[3]))
    p.disc(13, 13, 9, (GOLD[0], GOLD[1], GOLD[3]))
    p.disc(13, 13, 6, (GOLD[2], GOLD[0], GOLD[0]))
    p.box(12, 5, 3, 8, GOLD[2])
    p.disc(13, 13, 2.5, (FLAME[0], FLAME[1], FLAME[2]))
    return p


def pillar(piece):
    if piece == "shaft":
        p = Picture(32, 64)
        p.box(4, 0, 24, 64, S[2])
        for x, tone in ((4, S[4]), (5, S[4]), (6, S[3]), (10, S[1]), (11, S[3]), (12, S[3]), (17, S[1]), (18, S[2]), (23, S[0]), (24, S[1]),
                        (25, S[1]), (26, S[0]), (27, S[0])):
            p.line([(x, 0), (x, 63)], tone)
        p.line([(4, 31), (27, 31)], S[0])
        p.line([(4, 32), (16, 32)], S[4])
        return p
    p = Picture(48, 28)
    rows = ((12, 24), (11, 26), (9, 30), (8, 32), (8, 32), (9, 30), (7, 34), (5, 38), (4, 40), (4, 40), (2, 44), (0, 48), (0, 48), (0, 48))
    for row, (x, width) in enumerate(rows):
        p.box(x, row * 2, width, 2, S[2])
        p.box(x, row * 2, width // 3, 2, S[3])
        p.line([(x, row * 2), (x + 2, row * 2)], S[5])
        p.line([(x, row * 2 + 1), (x + 1, row * 2 + 1)], S[4])
        p.box(x + width - 6, row * 2, 6, 2, S[1])
    for row in (4, 11, 19, 21):
        p.line([(rows[row // 2][0], row), (rows[row // 2][0] + rows[row // 2][1] - 1, row)], S[0])
    if piece == "capital":
        p.pixels = p.pixels[::-1].copy()
        p.line([(0, 0), (47, 0)], S[5])
    return p


def pointed(x, foot, width, height):
    """The outline of a pointed arch that stands on its foot."""
    half, spring = width / 2, foot - height + width * 0.85
    left = [(x + half * (t ** 1.6), spring - (spring - foot + height) * t ** 0.75) for t in [step / 12 for step in range(13)]]
    right = [(2 * (x + half) - a, b) for a, b in reversed(left)]
    return [(x, foot)] + left + right + [(x + width, foot)]


def window(lit=True):
    """A lancet with leaded panes; the evening stands in it."""
    p = Picture(48, 96)
    frame = inside(pointed(3, 95, 42, 94), p.width, p.height)
    glass = inside(pointed(9, 90, 30, 80), p.width, p.height)
    p.shade(frame, (S[1], S[3], S[4]))
    p.fill(glass, INK)
    glow = ("58202a", "8a2c26", "c45a2a", "e89a44", "ffd27a") if lit else (S[0], S[0], S[1], S[1], S[2])
    for y in range(p.height):
        tone = glow[min(4, max(0, (y - 14) // 16))]
        p.fill(glass & (numpy.arange(p.height)[:, None] == y), tone)
    lead = INK
    for x in (16, 24, 31):
        p.line([(x, 0), (x, 95)], lead, within=glass)
    for y in range(22, 92, 11):
        p.line([(8, y), (40, y)], lead, within=glass)
    p.disc(24, 27, 7, lead, within=glass)
    p.disc(24, 27, 6, RED[2] if lit else S[1], within=glass)
    p.disc(24, 27, 3, GOLD[2] if lit else S[2], within=glass)
    p.box(1, 91, 46, 5, (S[1], S[4], S[5]))
    return p


def rose():
    p = Picture(96, 96)
    p.disc(48, 48, 47, (S[1], S[3], S[4]))
    p.disc(48, 48, 41, S[0])
    for step in range(12):
        angle = step * numpy.pi / 6
        for far, radius, tone in ((31, 7.5, "c45a2a"), (31, 5, "ffd27a"), (17, 4.5, "8a2c26")):
            p.disc(48 + far * numpy.sin(angle), 48 - far * numpy.cos(angle), radius, tone)
    p.disc(48, 48, 9, (S[1], S[3], S[4]))
    p.disc(48, 48, 6, RED[2])
    p.disc(48, 48, 3, GOLD[3])
    return p


def railing():
    p = Picture(64, 32)
    p.box(0, 0, 64, 4, (S[1], S[4], S[5]))
    p.line([(0, 0), (63, 0)], S[6])
    p.box(0, 28, 64, 4, (S[0], S[3], S[4]))
    for x in range(8, 64, 16):
        p.shape([(x - 2, 4), (x + 2, 4), (x + 3, 12), (x + 4, 19), (x + 2, 28), (x - 2, 28), (x - 4, 19), (x - 3, 12)], (S[1], S[3], S[5]))
    return p


def ladder():
    p = Picture(32, 32)
    for x in (6, 23):
        p.box(x, 0, 3, 32, (BOARD[1], BOARD[3], BOARD[4]))
        p.line([(x, 0), (x, 31)], BOARD[4])
        p.line([(x + 2, 0), (x + 2, 31)], BOARD[1])
    for y in (3, 11, 19, 27):
        p.box(5, y, 22, 3, (BOARD[1], BOARD[3], BOARD[4]))
        p.dot(7, y + 1, IRON[3])
        p.dot(24, y + 1, IRON[3])
    return p


def bell():
    """Cracked, and as tall as whoever rang it. It hangs from its yoke."""
    p = Picture(88, 104)
    p.box(0, 0, 88, 8, (WOOD[0], WOOD[2], WOOD[4]))
    for x in (10, 70):
        p.box(x, 0, 8, 9, (IRON[0], IRON[1], IRON[3]))
    p.box(37, 8, 14, 8, (IRON[0], IRON[2], IRON[3]))
    outline = [(36, 16), (52, 16), (60, 22), (64, 34), (66, 56), (71, 74), (80, 88), (80, 93), (8, 93), (8, 88), (17, 74), (22, 56), (24, 34), (28, 22)]
    body = p.shape(outline, (GOLD[0], GOLD[1], GOLD[2]))
    p.shape([(52, 16), (60, 22), (64, 34), (66, 56), (71, 74), (80, 88), (80, 93), (58, 93), (54, 60)], GOLD[0], within=body)
    p.shape([(30, 24), (34, 20), (34, 50), (30, 74), (22, 86), (26, 64), (28, 40)], GOLD[2], within=body)
    for y in (26, 29, 70, 74, 88):
        p.line([(0, y), (87, y)], GOLD[0], within=body)
        p.line([(0, y + 1), (40, y + 1)], GOLD[2], within=body)
    for step in range(12):
        angle = step * numpy.pi / 6
        p.line([(44 + 7 * numpy.sin(angle), 50 - 7 * numpy.cos(angle)), (44 + 11 * numpy.sin(angle), 50 - 11 * numpy.cos(angle))], GOLD[0], within=body)
    p.disc(44.5, 50.5, 5, GOLD[0], within=body)
    p.line([(60, 92), (57, 82), (61, 74), (56, 64), (58, 56)], INK)
    p.disc(44, 97, 6, (IRON[0], IRON[1], IRON[3]))
    return p.outline()


def spikes():
    p = Picture(32, 24)
    for x, top in ((4, 5), (12, 0), (20, 4), (28, 1)):
        p.shape([(x - 3, 24), (x - 1, top + 3), (x, top), (x + 1, top + 3), (x + 3, 24)], (IRON[0], IRON[2], IRON[4]))
        p.line([(x, top), (x, top + 5)], RED[2])
    p.dot(12, 7, RED[1])
    p.line([(28, 5), (27, 10)], RED[1])
    p.box(0, 21, 32, 3, (IRON[0], IRON[1], IRON[2]))
    return p


def door(opened=False):
    p = Picture(56, 96)
    frame = inside(pointed(0, 96, 56, 95), p.width, p.height)
    leaf = inside(pointed(7, 96, 42, 84), p.width, p.height)
    p.shade(frame, (S[1], S[3], S[5]))
    p.fill(leaf, INK)
    if opened:
        p.shape([(7, 40), (13, 30), (13, 92), (7, 96)], (BOARD[0], BOARD[2], BOARD[3]), within=leaf)
        p.line([(10, 40), (10, 92)], IRON[1], within=leaf)
        return p
    p.shade(leaf, (BOARD[0], BOARD[2], BOARD[3]))
    for x in (14, 21, 28, 35, 42):
        p.line([(x, 0), (x, 95)], BOARD[0] if x == 28 else BOARD[1], within=leaf)
    for y in (36, 78):
        p.box(7, y, 42, 3, (IRON[0], IRON[2], IRON[3]))
        for x in (11, 18, 24, 32, 38, 45):
            p.dot(x, y + 1, IRON[4])
    p.disc(33, 60, 3, (GOLD[0], GOLD[1], GOLD[3]))
    p.disc(33, 60, 1.2, BOARD[0])
    return p


def gate():
    p = Picture(32, 96)
    for x in (3, 11, 19, 27):
        p.shape([(x - 1, 0), (x + 2, 0), (x + 2, 88), (x + 0.5, 95), (x - 1, 88)], (IRON[0], IRON[2], IRON[3]))
    for y in range(6, 88, 16):
        p.box(0, y, 32, 3, (IRON[0], IRON[1], IRON[3]))
    return p


def lever(piece):
    if piece == "base":
        p = Picture(24, 16)
        p.shape([(2, 15), (5, 5), (18, 5), (21, 15)], (S[1], S[3], S[5]))
        p.box(0, 13, 24, 3, (S[0], S[2], S[4]))
        p.disc(12, 7, 4, (IRON[0], IRON[2], IRON[3]))
        return p.outline()
    p = Picture(9, 32)
    p.box(3, 6, 3, 25, (IRON[1], IRON[2], IRON[4]))
    p.disc(4.5, 4.5, 3.3, (RED[0], RED[2], RED[3]))
    return p.outline()


def chest(piece):
    """Iron-bound wood. The lid turns about its back edge."""
    p = Picture(40, 20 if piece == "box" else 13)
    if piece == "box":
        p.box(1, 1, 38, 18, (BOARD[0], BOARD[2], BOARD[3]))
        p.line([(2, 10), (37, 10)], BOARD[1])
        bands, top = range(1, 19), 1
    else:
        p.shape([(1, 12), (1, 7), (5, 2), (35, 2), (39, 7), (39, 12)], (BOARD[1], BOARD[3], BOARD[4]))
        p.line([(3, 8), (36, 8)], BOARD[1])
        bands, top = range(2, 12), 2
    for x in (6, 31):
        p.box(x, top, 3, len(bands), (IRON[0], IRON[2], IRON[3]))
        p.dot(x + 1, top + len(bands) // 2, IRON[4])
    p.disc(20, 4 if piece == "box" else 10.5, 3, (GOLD[0], GOLD[1], GOLD[3]))
    return p.outline()


def candle(p, x, foot, height):
    """Wax with drips; flames are pictures of their own."""
    p.box(x, foot - height, 4, height, (BONE[1], BONE[2], BONE[3]))
    p.dot(x + 4, foot - height + 2, BONE[2])
    p.dot(x - 1, foot - height + 3, BONE[3])
    p.dot(x - 1, foot - height + 4, BONE[2])
    p.dot(x + 2, foot - height - 1, INK)


def candles():
    p = Picture(32, 24)
    for x, height in ((3, 9), (9, 17), (16, 12), (22, 20), (27, 7)):
        candle(p, x, 23, height)
    p.box(0, 21, 32, 3, (BONE[0], BONE[1], BONE[2]))
    return p


def altar():
    """One kneels before it, to rest and be remembered: a broken sun over a kneeler, candles on both sides."""
    p = Picture(64, 72)
    p.box(4, 64, 56, 8, (S[1], S[3], S[5]))
    p.box(10, 56, 44, 8, (S[1], S[3], S[5]))
    p.shape([(18, 56), (20, 34), (44, 34), (46, 56)], (S[1], S[2], S[4]))
    p.box(15, 30, 34, 5, (S[1], S[4], S[6]))
    cloth = p.shape([(22, 35), (42, 35), (42, 50), (38, 47), (35, 53), (32, 48), (28, 54), (25, 48), (22, 50)], (RED[0], RED[1], RED[2]))
    p.line([(22, 37), (42, 37)], GOLD[2], within=cloth)
    for step in range(12):                                          # rays, three of them broken off
        angle, far = step * numpy.pi / 6, 7 if step in (2, 3, 7) else 14
        p.line([(32 + 6 * numpy.sin(angle), 15 - 6 * numpy.cos(angle)), (32 + far * numpy.sin(angle), 15 - far * numpy.cos(angle))], GOLD[1])
    p.disc(32, 15.5, 7.5, (GOLD[0], GOLD[1], GOLD[3]))
    p.disc(32, 15.5, 4, (GOLD[2], GOLD[0], GOLD[0]))
    p.box(31, 22, 3, 8, (GOLD[0], GOLD[1], GOLD[2]))
    for x, foot, height in ((17, 30, 7), (43, 30, 9), (6, 64, 12), (11, 64, 8), (50, 64, 10), (55, 64, 15)):
        candle(p, x, foot, height)
    return p


def flame(shape):
    p = Picture(9, 13)
    tips = ((4, 1), (5.4, 1.6), (3, 2.4))
    x, y = tips[shape]
    p.shape([(x, y), (7, 7), (6.6, 11), (2.4, 11), (2, 7)], FLAME[1])
    p.shape([((x + 4.5) / 2, y + 3), (6, 8), (5.6, 11), (3.4, 11), (3, 8)], FLAME[2])
    p.shape([(4.5, 7), (5.5, 9), (5, 11), (4, 11), (3.5, 9)], FLAME[3])
    return p


def lantern():
    p = Picture(19, 32)
    p.line([(9, 0), (9, 6)], IRON[3])
    p.shape([(9, 5), (10, 5), (16, 12), (3, 12)], (IRON[0], IRON[2], IRON[4]))
    p.box(4, 12, 11, 13, FLAME[0])
    p.box(5, 14, 9, 11, FLAME[1])
    p.box(7, 16, 5, 8, FLAME[2])
    p.box(8, 19, 3, 5, FLAME[3])
    for x in (4, 9, 14):
        p.line([(x, 12), (x, 25)], IRON[1])
    p.box(3, 25, 13, 3, (IRON[0], IRON[2], IRON[3]))
    p.shape([(8, 28), (11, 28), (9.5, 31)], (GOLD[0], GOLD[1], GOLD[2]))
    return p.outline()


def statue():
    """A hooded mourner without a face, hands on a sword."""
    p = Picture(48, 104)
    p.box(4, 92, 40, 12, (S[1], S[3], S[5]))
    p.box(8, 84, 32, 8, (S[1], S[3], S[5]))
    robe = p.shape([(15, 26), (24, 20), (33, 26), (36, 44), (36, 66), (39, 84), (9, 84), (12, 66), (12, 44)], (S[1], S[3], S[5]))
    p.shape([(27, 24), (36, 40), (39, 84), (28, 84)], S[2], within=robe)
    for row in (((18, 44), (17, 64), (14, 82)), ((23, 60), (22, 83)), ((30, 50), (32, 66), (35, 83))):
        p.line(row, S[1], within=robe)
    p.line([(15, 46), (14, 66)], S[5], within=robe)
    hood = p.shape([(18, 9), (23, 7), (29, 9), (33, 14), (34, 21), (31, 28), (17, 28), (14, 20), (15, 13)], (S[1], S[3], S[5]))
    p.shape([(23, 13), (29, 14), (31, 20), (28, 26), (22, 26), (20, 19)], S[0], within=hood)
    p.shape([(13, 40), (23, 46), (25, 46), (35, 40), (35, 47), (27, 52), (21, 52), (13, 47)], (S[1], S[3], S[5]))
    p.box(22, 50, 4, 34, (S[1], S[4], S[6]))
    p.box(17, 50, 14, 3, (S[1], S[4], S[6]))
    p.line([(30, 86), (33, 91), (31, 98)], S[1])
    return p.outline(S[0])


def banner(torn=False):
    """Hangs from its upper edge: the broken sun on red."""
    p = Picture(34, 96)
    foot = [(32, 70), (28, 82), (25, 74), (21, 92), (17, 78), (13, 86), (10, 60), (6, 66), (2, 48)] if torn else \
        [(32, 78), (17, 94), (2, 78)]
    cloth = p.shape([(2, 3), (32, 3)] + foot, (RED[0], RED[1], RED[2]))
    for x, far in ((9, 88), (24, 80)):
        p.line([(x, 4), (x - 1, far)], RED[0], within=cloth)
        p.line([(x + 2, 4), (x + 1, far)], RED[2], within=cloth)
    for step in range(12):
        angle, far = step * numpy.pi / 6, 6 if step in (2, 3, 7) else 11
        p.line([(17 + 5 * numpy.sin(angle), 28 - 5 * numpy.cos(angle)), (17 + far * numpy.sin(angle), 28 - far * numpy.cos(angle))],
               GOLD[1], within=cloth)
    p.disc(17.5, 28.5, 5, GOLD[1], within=cloth)
    p.disc(17.5, 28.5, 3, RED[0], within=cloth)
    p.line([(4, 6), (30, 6)], GOLD[1], within=cloth)
    p.box(0, 0, 34, 3, (WOOD[0], WOOD[3], WOOD[4]))
    return p


def chain():
    p = Picture(8, 32)
    for y in range(0, 32, 8):
        p.plot(1, y, (".abb.", "a...c", "a...c", ".bcc.", "..a..", "..b..", "..b..", "..c.."), {"a": IRON[3], "b": IRON[2], "c": IRON[1]})
    return p


def rubble():
    p = Picture(48, 14)
    for points in ([(1, 13), (3, 6), (10, 4), (14, 13)], [(12, 13), (15, 8), (22, 9), (24, 13)], [(22, 13), (25, 2), (34, 1), (38, 13)],
                   [(36, 13), (40, 8), (46, 10), (47, 13)]):
        p.shape(points, (S[1], S[3], S[5]))
    p.line([(28, 3), (30, 8)], S[1])
    return p


def bones():
    p = Picture(28, 12)
    p.disc(8, 6, 5, (BONE[0], BONE[2], BONE[3]))
    p.box(5, 9, 6, 2, (BONE[0], BONE[1], BONE[2]))
    p.dot(6, 6, INK)
    p.dot(9, 6, INK)
    p.dot(10, 6, INK)
    p.line([(13, 10), (26, 7)], BONE[2])
    p.line([(13, 9), (26, 6)], BONE[3])
    p.line([(15, 5), (22, 11)], BONE[1])
    return p


def grave():
    p = Picture(28, 40)
    p.shape([(11, 1), (17, 1), (17, 10), (26, 10), (26, 16), (17, 16), (18, 39), (10, 39), (11, 16), (2, 16), (2, 10), (11, 10)],
            (S[1], S[3], S[5]))
    p.line([(13, 18), (15, 24), (13, 31)], S[1])
    p.shape([(4, 39), (8, 35), (21, 36), (25, 39)], (S[0], S[2], S[3]))
    return p


def tree():
    """Dead, and bent away from the sun."""
    p = Picture(96, 112)
    wood = (WOOD[0], WOOD[1], WOOD[3])
    p.shape([(38, 111), (42, 80), (38, 56), (44, 40), (49, 54), (50, 78), (56, 111)], wood)
    for row in ([(40, 56), (28, 40), (12, 34), (3, 24), (14, 30), (31, 34), (45, 48)],
                [(44, 46), (50, 26), (64, 14), (72, 2), (68, 16), (56, 30), (50, 52)],
                [(48, 58), (64, 44), (80, 42), (93, 34), (82, 47), (66, 52), (50, 68)],
                [(26, 38), (24, 24), (17, 12), (28, 22), (31, 36)], [(62, 18), (76, 18), (86, 12), (77, 23), (61, 25)]):
        p.shape(row, wood)
    return p


def skull(p, x, y, tones, hollow):
    """Nine pixels wide, about its middle."""
    p.disc(x, y, 4.5, tones)
    p.box(x - 2, y + 3, 5, 3, tones[1])
    for right, down in ((-3, 0), (-2, 0), (-2, 1), (1, 0), (2, 0), (1, 1), (-1, 4), (1, 4)):
        p.dot(x + right, y + down, hollow)


def root(p, dice, x, y, length, width, tone):
    """Grows downwards, thins out and forks."""
    lean = dice.uniform(-0.6, 0.6)
    for step in range(length):
        lean = max(-1.2, min(1.2, lean + dice.uniform(-0.35, 0.35)))
        x += lean
        thick = width * (1 - step / length)
        p.line([(x, y + step), (x + thick, y + step)], tone)
        if thick > 1.5 and dice.random() < 0.07:
            root(p, dice, x, y + step, (length - step) * 2 // 3, thick * 0.7, tone)


def buried():
    """Below a floor: roots, and the dead of the churchyard between them."""
    p = Picture(384, 64)
    dice = random.Random(3)
    for x in (24, 60, 170, 236, 262, 350):
        root(p, dice, x, 0, dice.randrange(36, 60), 4, "3a2a28")
    for x, y in ((84, 22), (284, 34)):
        p.shape([(x, y + 4), (x + 14, y), (x + 56, y + 4), (x + 56, y + 14), (x + 14, y + 18), (x, y + 14)], (S[1], S[0], S[3]))
        skull(p, x + 9, y + 8, (S[2], S[3], S[4]), S[0])
        p.line([(x + 15, y + 9), (x + 52, y + 9)], S[3])
        for rib in range(18, 32, 3):
            p.line([(x + rib, y + 5), (x + rib + 1, y + 13)], S[3])
    for x, y in ((150, 48), (204, 18), (44, 54)):
        skull(p, x, y, (S[1], S[2], S[3]), S[0])
    return p


def post():
    """Holds a board up from the ground. It is dark, since nobody climbs it."""
    p = Picture(8, 32)
    p.box(1, 0, 6, 32, WOOD[1])
    p.line([(1, 0), (1, 31)], WOOD[3])
    p.line([(6, 0), (6, 31)], WOOD[0])
    p.box(0, 14, 8, 3, (IRON[0], IRON[1], IRON[2]))
    return p


def pickup():
    """Something to take: a bundle with a golden seal."""
    p = Picture(20, 18)
    p.shape([(2, 17), (3, 9), (8, 6), (6, 2), (14, 2), (12, 6), (17, 9), (18, 17)], (BONE[1], BONE[2], BONE[3]))
    p.line([(7, 6), (13, 6)], RED[2])
    p.disc(10, 11, 3.5, (GOLD[1], GOLD[2], GOLD[3]))
    return p.outline()


def mourner():
    """The landmark of the courtyard: a veiled woman, seven units tall, who holds out an empty bell."""
    p = Picture(144, 232)
    stone = (S[2], S[4], S[6])
    p.box(14, 214, 116, 18, stone)
    p.box(26, 200, 92, 14, stone)
    robe = p.shape([(52, 46), (84, 42), (98, 66), (100, 120), (112, 200), (32, 200), (42, 130), (40, 70)], stone)
    p.shape([(80, 44), (100, 66), (114, 200), (84, 200), (86, 110)], S[3], within=robe)
    for fold in (((54, 96), (52, 150), (42, 198)), ((64, 110), (63, 160), (58, 198)), ((76, 104), (76, 150), (74, 198)), ((92, 110), (94, 160), (100, 198))):
        p.line(fold, S[2], within=robe)
        p.line([(x + 2, y) for x, y in fold], S[5], within=robe)
    veil = p.shape([(50, 14), (62, 4), (78, 8), (88, 26), (96, 72), (80, 58), (66, 56), (44, 62), (42, 34)], stone)
    p.shape([(48, 24), (60, 16), (68, 26), (66, 46), (54, 52), (47, 42)], S[1], within=veil)
    p.shape([(50, 30), (59, 24), (63, 32), (60, 45), (53, 46)], (S[3], S[5], S[6]))
    p.line([(52, 34), (56, 35)], S[1])
    p.line([(54, 36), (54, 48)], RED[1])
    p.line([(74, 14), (82, 56)], S[2], within=veil)
    p.shape([(48, 66), (64, 72), (46, 104), (16, 96), (14, 86), (36, 86)], stone)
    p.shape([(46, 104), (58, 86), (54, 140), (38, 122), (30, 100)], (S[2], S[3], S[5]))
    p.line([(16, 96), (16, 108)], IRON[2])
    p.shape([(11, 108), (21, 108), (25, 126), (30, 134), (2, 134), (7, 126)], ("1c3a34", "3c6a58", "78a884"))
    p.line([(70, 130), (80, 146), (76, 160), (84, 176)], S[1], within=robe)
    return p.outline(S[1])


def hanging_roots():
    """Black, in front of the game; they hang from their place."""
    p = Picture(160, 96)
    dice = random.Random(8)
    for x in range(24, 140, 14):
        root(p, dice, x, 0, dice.randrange(40, 94), 7, INK)
    return p


def wrapped(width, points):
    """The same outline three times, so that what leaves at one side comes in at the other."""
    return [[(x + shift, y) for x, y in points] for shift in (-width, 0, width)]


def sky():
    """The furthest layer: a sun with a ring, over burnt hills."""
    p = Picture(640, 360)
    bands = ["1d1420", "271823", "341c25", "452226", "5a2a27", "743528", "90452b", "ad5c31", "c77a3e", "dd9d55", "e9bd78"]
    heights = [0, 60, 104, 140, 170, 196, 218, 236, 250, 262, 272]
    rows, columns = numpy.arange(360)[:, None], numpy.arange(640)[None, :]
    for band, (tone, top) in enumerate(zip(bands, heights)):
        p.fill((rows >= top) & (columns >= 0), tone)
        if band:                                                    # the band above frays in long strokes
            for step in range(1, 4):
                p.fill((rows == top - step * 2) & ((columns // 8 + step * 3) % (step + 2) == 0) & (columns >= 0), tone)
    p.disc(430, 150, 62, "6b3026")
    p.disc(430, 150, 58, "4a2326")
    p.disc(430, 150, 40, "e9bd78")
    p.disc(428, 148, 37, "ffe0a0")
    for x, y, far in ((60, 96, 130), (250, 128, 90), (500, 176, 110), (330, 206, 70), (140, 188, 84), (560, 84, 70)):   # thin clouds
        for points in wrapped(640, [(x, y), (x + far * 0.3, y - 3), (x + far * 0.8, y - 2), (x + far, y + 1), (x + far * 0.5, y + 2)]):
            p.shape(points, "7d3d2c" if y > 120 else "3d2027")
    for tone, base, hills in (("9a5a40", 268, ((0, 14), (90, 34), (170, 12), (260, 26), (360, 8), (470, 30), (560, 16))),
                              ("84503e", 290, ((40, 20), (130, 6), (230, 28), (330, 14), (420, 34), (520, 10), (610, 24)))):
        line = [(x, base - height) for x, height in hills]
        p.shape([(-60, 361)] + [(x - 640, y) for x, y in line[-1:]] + line + [(x + 640, y) for x, y in line[:1]] + [(760, 361)], tone)
    return p


def tower(p, x, foot, width, height, tones, windows):
    """A belfry with a broken cap."""
    body, edge, light = tones
    for shift in (-640, 0, 640):
        left = x + shift
        p.box(left, foot - height, width, height + 400, body)
        p.shape([(left - 3, foot - height), (left + width * 0.45, foot - height - width * 1.5), (left + width * 0.6, foot - height - width * 0.8),
                 (left + width + 3, foot - height)], body)
        p.line([(left, foot - height), (left, 360)], edge)
        p.line([(left - 3, foot - height), (left + width * 0.45, foot - height - width * 1.5)], edge)
        for row in range(windows):
            p.shape(pointed(left + width * 0.35, foot - height + 22 + row * 34, width * 0.3, 16), light)


def far_buildings():
    """The middle layer: the great house on its hill."""
    p = Picture(640, 256)
    body, edge, light = tones = ("7c4842", "a2604a", "e0985a")
    tower(p, 96, 160, 34, 96, tones, 2)
    tower(p, 150, 170, 22, 60, tones, 1)
    tower(p, 420, 178, 42, 110, tones, 3)
    tower(p, 560, 180, 26, 70, tones, 1)
    for left, top, right in ((60, 150, 240), (380, 140, 500), (540, 170, 640)):
        p.box(left, top, right - left, 300, body)
        p.line([(left, top), (right, top)], edge)
        for x in range(left + 8, right - 14, 20):
            p.shape(pointed(x, top + 40, 10, 24), "6a3e3e")
        for x in range(left, right - 4, 10):
            p.box(x, top - 4, 5, 4, body)
    for x in range(240, 380, 28):                                   # a bridge between the parts
        p.box(x, 168, 28, 200, body)
        p.erase(inside(pointed(x + 4, 256, 20, 74), 640, 256))
    p.line([(240, 168), (380, 168)], edge)
    hills = [(-40, 220), (60, 196), (160, 204), (250, 226), (330, 232), (420, 200), (540, 206), (600, 220), (700, 196)]
    p.shape([(-40, 260)] + hills + [(700, 260)], "704240")
    return p


def near_arcade():
    """The nearest layer: cloister arches and cypresses, in a haze that is lighter than a cloak."""
    p = Picture(640, 224)
    body, edge = "5a3a3e", "7e504a"
    for left, right, top in ((0, 300, 70), (420, 640, 96)):
        p.box(left, top, right - left, 300, body)
        p.line([(left, top), (right - 1, top)], edge)
        p.line([(left, top + 1), (right - 1, top + 1)], edge)
        for x in range(left + 8, right - 40, 46):
            hole = inside(pointed(x, 224, 34, 224 - top - 18), 640, 224)
            p.erase(hole)
            p.fill(moved(hole, -1, 0) & ~hole & p.mask, edge)
    p.erase(inside([(262, 60), (302, 60), (302, 150), (292, 128), (284, 132), (276, 96), (268, 92)], 640, 224))
    for x, height in ((330, 150), (356, 118), (388, 168), (408, 96)):
        p.shape([(x, 224 - height), (x + 6, 224 - height * 0.6), (x + 9, 224 - height * 0.2), (x + 5, 225), (x - 5, 225),
                 (x - 9, 224 - height * 0.2), (x - 6, 224 - height * 0.6)], (body, body, edge))
    p.box(0, 206, 640, 18, body)
    return p


HANGING = {"hanging-roots", "bell", "banner", "banner-torn", "chain", "lantern", "ground-bottom", "pillar-capital"}
TILES = {"ground-buried", "ground-top", "ground-fill", "ground-wall", "ground-end", "soft-wall", "abyss", "slope-26", "slope-45", "platform", "platform-end", "bier", "backdrop", "backdrop-ruined",
         "sky", "far-buildings", "near-arcade"}


def pivot(name):
    """Things stand on their place or hang from it; the ground has its upper left corner there."""
    if name == "bier-sun":
        return [0.5, 0.5]
    return [0, 1] if name in TILES else [0.5, 1 if name in HANGING else 0]


def pieces():
    found = {"ground-top": ground(64, 32, [0] * 64, 3), "ground-fill": fill(), "ground-wall": wall(), "ground-bottom": bottom(), "ground-end": end(), "soft-wall": soft_wall(), "abyss": abyss(), "weeds": weeds(), "brazier": brazier(),
             "slope-26": slope(64, 32, 6), "slope-45": slope(32, 32, 7), "backdrop": backdrop(), "backdrop-ruined": backdrop(ruined=True),
             "platform": plank(), "bier": bier(), "bier-sun": bier_sun(), "bell": bell(), "platform-end": plank(end=True), "window": window(), "window-dark": window(lit=False),
             "window-rose": rose(), "railing": railing(), "ladder": ladder(), "spikes": spikes(), "door": door(),
             "door-open": door(opened=True), "gate": gate(), "lever-base": lever("base"), "lever-handle": lever("handle"),
             "chest-box": chest("box"), "chest-lid": chest("lid"),
             "altar": altar(), "candles": candles(), "lantern": lantern(), "statue": statue(), "banner": banner(),
             "banner-torn": banner(torn=True), "chain": chain(), "rubble": rubble(), "bones": bones(), "grave": grave(), "tree": tree(),
             "ground-buried": buried(), "post": post(), "pickup": pickup(), "hanging-roots": hanging_roots(),
             "sky": sky(), "far-buildings": far_buildings(), "near-arcade": near_arcade()}
    found.update({"pillar-" + piece: pillar(piece) for piece in ("base", "shaft", "capital")})
    found.update({f"flame/{shape + 1}": flame(shape) for shape in range(3)})
    found.update({f"fire/{shape + 1}": fire(shape) for shape in range(3)})
    return found


def lit(tone, ramp):
    """The colour of the same thing in another light."""
    grey = (0.35 * tone[0] + 0.5 * tone[1] + 0.15 * tone[2]) / 255 * (len(ramp) - 1)
    low, high = colour(ramp[int(grey)]), colour(ramp[min(int(grey) + 1, len(ramp) - 1)])
    return tuple(int(a + (b - a) * (grey % 1)) for a, b in zip(low[:3], high[:3]))


def elsewhere(picture, swaps, ramp):
    found = Picture(picture.width, picture.height)
    flat = picture.pixels.reshape(-1, 4)
    for tone in {tuple(pixel[:3]) for pixel in flat if pixel[3]}:
        swaps.setdefault(tone, lit(tone, ramp))
    found.pixels = picture.pixels.copy()
    found.pixels.reshape(-1, 4)[:, :3] = [swaps.get(tuple(pixel[:3]), (0, 0, 0)) for pixel in flat]
    return found


def draw():
    everything = pieces()
    for name, picture in everything.items():
        picture.save("world/monastery/" + name, pivot=pivot(name))
    mourner().save("world/monastery/mourner", pivot=pivot("mourner"))
    for place, materials in PLACES.items():
        swaps = {colour(tone)[:3]: colour(tone)[:3] for tone in (*GOLD, *BONE, *IRON, INK)}
        for material, tones in materials:
            swaps.update({colour(old)[:3]: colour(new)[:3] for old, new in zip(material, tones.split())})
        for name, picture in everything.items():
            if name not in PLAYED_ON | OWN[place]:
                elsewhere(picture, swaps, LIGHT[place]).save(f"world/{place}/{name}", pivot=pivot(name))
