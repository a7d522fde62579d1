"""What lies below the floors: hollows in the ground with a little light in them, 2 units high, and what they hold."""
import math
import random

import numpy

from paint import BONE, FLAME, IRON, WOOD, Picture, inside, moved

HEIGHT, FOOT = 64, 58  # of the picture, and the row on which things stand


def arch(x, top, width, foot, pointed=0.0):
    """The outline of an arch on its foot, round or more or less pointed."""
    half = width / 2
    left = [(x + half - half * math.cos(turn) ** (1 - pointed / 2), top + half * (1 + pointed) * (1 - math.sin(turn) ** (1 + pointed * 0.4)))
            for turn in [step * math.pi / 24 for step in range(13)]]
    return [(x, foot)] + left + [(2 * (x + half) - a, b) for a, b in reversed(left)] + [(x + width, foot)]


def cave(x, top, width, foot, dice):
    """A ragged outline."""
    roof = [(x + width * share, top + 18 * abs(share - 0.5) ** 2 * 4 + dice.uniform(0, 5)) for share in [step / 9 for step in range(1, 9)]]
    return [(x + 3, foot), (x, foot - 14)] + roof + [(x + width, foot - 12), (x + width - 4, foot)]


def lit(p, hole, tones, lamp, reach=46):
    """Fills a hollow in tones from dark to light, in rings about its lamp."""
    columns, rows = p.grid()
    far = numpy.hypot(columns - lamp[0], (rows - lamp[1]) * 1.25) / reach
    for step, tone in enumerate(tones):
        edge = 1 - step / len(tones)
        p.fill(hole & ((far < edge) | (step == 0)), tone)
        p.fill(hole & (far < edge + 0.06) & ((rows + columns).astype(int) % 2 == 0), tone)


def hollow(width, zone, shape="round", top=0, light_within=True):
    """An opening of a zone, in its frame. Returns the picture and the mask of the hole."""
    p = Picture(width, HEIGHT)
    dice = random.Random(width)
    joint, dark, middle, light, glint = zone.body
    lamp, dim = (width * dice.uniform(0.35, 0.65), 44), zone.dim if light_within else (zone.dim[0], *zone.dim[:3])
    if shape == "cave":
        hole = inside(cave(4, top + 8, width - 8, FOOT + 2, dice), width, HEIGHT)
        frame = moved(hole, 0, 2) | moved(hole, 0, -2) | moved(hole, 2, 0) | moved(hole, -2, 0) | hole
        p.fill(frame, dark)
        p.fill(moved(hole, 0, 1) & ~hole, light)
        lit(p, hole, dim, lamp)
        return p, hole
    pointed = {"round": 0, "pointed": 0.8}.get(shape)
    if shape == "flat":
        outer, inner = [(0, top + 8), (width, top + 8), (width, 62), (0, 62)], [(6, top + 14), (width - 6, top + 14), (width - 6, FOOT), (6, FOOT)]
    else:
        high = min(width * 0.5, 30 - top * 0.4)
        outer = squeezed(arch(0, 0, width, 100, pointed), width, top + 6, 62, high + 4)
        inner = squeezed(arch(0, 0, width - 12, 100, pointed), width - 12, top + 12, FOOT, high, 6)
    ring, hole = inside(outer, width, HEIGHT), inside(inner, width, HEIGHT)
    p.shade(ring, (dark, middle, light))
    for step in range(0, 13):                                       # joints between the frame's stones
        turn = math.pi * step / 12
        x, y = width / 2, HEIGHT * 0.75
        p.line([(x, y), (x - math.cos(turn) * width, y - math.sin(turn) * width)], joint, within=ring & ~hole)
    p.fill(moved(ring, 0, 1) & ~ring, joint)
    p.fill(ring & ~hole & (moved(hole, 0, -1) | moved(hole, 1, 0) | moved(hole, -1, 0)), joint)
    lit(p, hole, dim, lamp)
    p.fill(hole & ~moved(hole, 0, 3), zone.dim[0])
    p.box(4, FOOT, width - 8, 4, (joint, middle, glint))
    return p, hole


def squeezed(points, width, top, foot, rise, left=0):
    """An arch whose curved part is as high as `rise`."""
    half = width / 2
    curve = max(y for _, y in points[1:-1]) or 1
    return [(x + left, foot if y == 100 else top + y / curve * min(rise, half * 1.3)) for x, y in points]


def walled_up(zone):
    """An opening that somebody closed, with a sign that it stay so."""
    p, hole = hollow(64, zone, "round", 10)
    joint, dark, middle, light, glint = zone.body
    p.fill(hole, joint)
    for row, y in enumerate(range(20, FOOT, 7)):
        for x in range(6 - row % 2 * 6, 60, 12):
            block = inside([(x, y), (x + 11, y), (x + 11, y + 6), (x, y + 6)], 64, HEIGHT) & hole
            p.fill(block, dark)
            p.fill(block & ~moved(block, 0, 1), middle)
    for points in ([(32, 27), (32, 51)], [(25, 34), (39, 34)]):
        p.line([(x + 1, y + 1) for x, y in points], joint, within=hole)
        p.line(points, glint, within=hole)
    return p


def loose(zone, dice):
    """Bones and roots that no hollow holds."""
    p = Picture(80, HEIGHT)
    everywhere = p.grid()[1] > 15
    dark, middle, light = zone.roots
    for x, length in ((12, 34), (30, 22), (61, 42)):
        lean = 0
        for step in range(length):
            lean = max(-0.8, min(0.8, lean + dice.uniform(-0.3, 0.3)))
            x += lean
            p.line([(x, 16 + step), (x + 3 * (1 - step / length), 16 + step)], dark)
            p.dot(x, 16 + step, middle)
    bones = (zone.things[0], zone.things[1], zone.things[1], zone.body[0])
    for x, y in ((24, 50), (44, 36), (72, 28)):
        skull(p, x, y, bones)
    for x, y in ((30, 54), (50, 42), (8, 58)):
        p.line([(x, y), (x + 11, y - 2)], zone.things[1])
        p.line([(x, y + 1), (x + 11, y - 1)], zone.things[0])
    return p


# ---- what they hold. Each draws into a hole, in the light of its zone.

def candle(p, x, foot=FOOT, high=8):
    p.box(x - 1, foot - high, 3, high, (BONE[1], BONE[2], BONE[3]))
    p.box(x, foot - high - 3, 1, 3, FLAME[2])
    p.dot(x, foot - high - 4, FLAME[3])
    p.dot(x - 1, foot - high - 2, FLAME[1])


def skull(p, x, y, tones):
    p.disc(x, y, 4, (tones[0], tones[1], tones[2]))
    p.box(x - 2, y + 3, 5, 2, tones[1])
    for right, down in ((-2, 0), (-2, 1), (1, 0), (2, 0), (1, 1), (0, 3)):
        p.dot(x + right, y + down, tones[3])


def skulls(p, hole, zone, dice, rows=(FOOT - 6, FOOT - 15, FOOT - 24)):
    bones = (*zone.things, zone.dim[0])
    for level, y in enumerate(rows):
        for x in range(9 + level % 2 * 5, p.width - 8, 10):
            if hole[max(y - 5, 0), x] and hole[min(y + 3, HEIGHT - 1), x] and dice.random() < 0.9 - level * 0.15:
                skull(p, x, y, bones)


def coffin(p, x, foot, tones, is_open=True):
    """Lies on two stones; from its side."""
    dark, middle, light = tones[:3]
    p.box(x + 6, foot - 3, 6, 3, dark)
    p.box(x + 36, foot - 3, 6, 3, dark)
    p.shape([(x, foot - 13), (x + 50, foot - 12), (x + 47, foot - 3), (x + 3, foot - 3)], (dark, middle, light))
    p.line([(x + 4, foot - 8), (x + 46, foot - 8)], dark)
    if is_open:
        p.shape([(x + 9, foot - 13), (x + 14, foot - 17), (x + 40, foot - 15), (x + 44, foot - 12)], (BONE[0], BONE[1], BONE[2]))
        skull(p, x + 9, foot - 16, (BONE[0], BONE[1], BONE[2], dark))
    else:
        p.shape([(x - 2, foot - 13), (x + 3, foot - 18), (x + 46, foot - 17), (x + 52, foot - 12)], (dark, middle, light))


def water(p, hole, tones, top=FOOT - 14):
    """Flows through, and glimmers. Tones from dark to light."""
    rows, columns = p.grid()[1], p.grid()[0]
    p.fill(hole & (rows > top), tones[0])
    for row in range(top, FOOT, 3):
        wave = (numpy.sin(columns / 7 + row * 1.7) + numpy.sin(columns / 3.1 - row) > 0.7)
        p.fill(hole & (rows.astype(int) == row) & wave, tones[1])
        p.fill(hole & (rows.astype(int) == row) & wave & (numpy.sin(columns / 5 + row) > 0.6), tones[2])
    p.fill(hole & (rows.astype(int) == top), tones[2])


def bars(p, hole, tones, step=9):
    for x in range(8, p.width - 4, step):
        p.fill(hole & (p.grid()[0] >= x) & (p.grid()[0] < x + 2), tones[1])
        p.fill(hole & (p.grid()[0] >= x) & (p.grid()[0] < x + 1), tones[2])
    p.fill(hole & (abs(p.grid()[1] - 30) < 1.2), tones[1])


def barrel(p, x, foot, tones, high=20):
    dark, middle, light = tones[:3]
    p.shape([(x + 2, foot - high), (x + 14, foot - high), (x + 16, foot - high / 2), (x + 14, foot), (x + 2, foot), (x, foot - high / 2)], (dark, middle, light))
    for y in (foot - high + 3, foot - 5):
        p.line([(x + 1, y), (x + 15, y)], dark)
        p.line([(x + 1, y + 1), (x + 14, y + 1)], IRON[2])
    for aside in (5, 10):
        p.line([(x + aside, foot - high + 1), (x + aside, foot - 2)], dark)


def barrels(p, hole, zone, dice):
    for x in range(10, p.width - 24, 19):
        barrel(p, x, FOOT, zone.things, dice.choice((17, 20)))
    for x in range(20, p.width - 40, 19):
        if dice.random() < 0.6:
            barrel(p, x, FOOT - 20, zone.things, 16)


def jars(p, hole, zone, dice):
    dark, middle, light = zone.things[:3]
    shelf = 38
    p.fill(hole & (abs(p.grid()[1] - shelf) < 1.5), dark)
    for foot in (shelf - 1, FOOT):
        for x in range(10, p.width - 14, 12):
            high = dice.randrange(8, 14)
            if hole[foot - high - 3, x] and hole[foot - high - 3, x + 8]:
                p.shape([(x + 2, foot - high), (x + 6, foot - high), (x + 9, foot - high * 0.6), (x + 6, foot), (x + 2, foot), (x - 1, foot - high * 0.6)], (dark, middle, light))
                p.line([(x + 2, foot - high), (x + 6, foot - high)], light)


def gear(p, x, y, radius, tones, within):
    dark, middle, light = tones[:3]
    teeth = max(8, int(radius * 0.9))
    outline = []
    for tooth in range(teeth):
        for part, reach in ((0, 0.84), (0.22, 1), (0.5, 1), (0.72, 0.84)):
            turn = (tooth + part) * 2 * math.pi / teeth
            outline.append((x + math.cos(turn) * radius * reach, y + math.sin(turn) * radius * reach))
    wheel = inside(outline, p.width, p.height) & within
    columns, rows = p.grid()
    far = numpy.hypot(columns - x, rows - y)
    spokes = (abs(columns - x) < 2) | (abs(rows - y) < 2)
    p.shade(wheel & ((far > radius * 0.6) | (far < radius * 0.24) | spokes), (dark, middle, light))
    p.disc(x, y, 1.5, dark)


def gears(p, hole, zone, dice):
    for x, y, radius in ((p.width * 0.3, 40, 19), (p.width * 0.3 + 28, 31, 11), (p.width * 0.3 + 50, 44, 15), (p.width * 0.3 + 76, 34, 12)):
        gear(p, x, y, radius, zone.things, hole)


def bell(p, x, top, width, high, tones, within):
    dark, middle, light = tones[:3]
    half = [(0.1, 0), (0.24, 0.07), (0.3, 0.3), (0.34, 0.65), (0.42, 0.86), (0.5, 0.95), (0.5, 1)]
    p.line([(x, 8), (x, top)], dark, within=within)
    p.shape([(x + a * width, top + b * high) for a, b in half] + [(x - a * width, top + b * high) for a, b in half[::-1]], (dark, middle, light), within=within)
    p.line([(x - width * 0.32, top + high * 0.7), (x + width * 0.32, top + high * 0.7)], light, within=within)
    p.disc(x, top + high + 1, 2, dark, within=within)


def bells(p, hole, zone, dice):
    for index, x in enumerate(range(20, p.width - 12, 26)):
        bell(p, x, 27 + index % 2 * 4, 20 - index % 2 * 4, 20 - index % 2 * 4, zone.things, hole)


def crystals(p, hole, zone, dice):
    dark, middle, light = zone.things[:3]
    for x in range(12, p.width - 10, 7):
        for foot, way in ((FOOT + 1, -1), (10, 1)):
            high, lean = dice.uniform(7, 24 if way < 0 else 14), dice.uniform(-5, 5)
            shard = p.shape([(x - 3, foot), (x + lean - 2, foot + way * high * 0.8), (x + lean, foot + way * high), (x + lean + 2, foot + way * high * 0.8), (x + 4, foot)],
                            (dark, middle, light), within=hole)
            p.line([(x, foot), (x + lean, foot + way * high)], light, within=shard)


def roots(p, hole, zone, dice, count=9):
    dark, middle, light = zone.roots
    for _ in range(count):
        x, lean, thick = dice.uniform(10, p.width - 10), 0, dice.uniform(2, 4.5)
        length = dice.randrange(18, 46)
        for step in range(length):
            lean = max(-1, min(1, lean + dice.uniform(-0.3, 0.3)))
            x += lean
            wide = thick * (1 - step / length)
            p.line([(x, 8 + step), (x + wide, 8 + step)], middle, within=hole)
            p.dot(x, 8 + step, light, within=hole)


def swords(p, hole, zone, dice):
    for x in range(14, p.width - 8, 13):
        lean, high = dice.uniform(-7, 7), dice.uniform(18, 32)
        tip, top = (x, FOOT), (x + lean, FOOT - high)
        p.shape([(tip[0] - 1, tip[1]), (top[0] - 1.5, top[1]), (top[0] + 1.5, top[1]), (tip[0] + 1, tip[1])], (IRON[1], IRON[2], IRON[3]), within=hole)
        p.shape([(top[0] - 5, top[1] + lean * 0.2), (top[0] + 5, top[1] - lean * 0.2), (top[0] + 5, top[1] + 2 - lean * 0.2), (top[0] - 5, top[1] + 2 + lean * 0.2)],
                         (IRON[1], IRON[2], IRON[4]), within=hole)
        p.box(top[0] - 1, top[1] - 5, 2, 5, WOOD[3])


def ribs(p, hole, zone, dice):
    """Of something that was far larger than a man."""
    dark, middle, light = zone.things[:3]
    for index, x in enumerate(range(16, p.width - 14, 12)):
        high = 34 - abs(x - p.width / 2) * 0.3
        curve = [(x + 9 * math.sin(step / 10 * math.pi), FOOT - high * step / 10) for step in range(11)]
        for aside, tone in ((0, dark), (1, middle), (2, light), (3, dark)):
            p.line([(a + aside, b) for a, b in curve], tone, within=hole)
    for x in range(12, p.width - 12, 7):
        p.box(x, FOOT - 36 + abs(x - p.width / 2) * 0.25, 6, 5, (dark, middle, light))


def bolts(p, hole, zone, dice):
    """Cloth, rolled and stacked; the dye still shows."""
    for row, y in enumerate((FOOT - 5, FOOT - 14, FOOT - 23)):
        for x in range(14 + row * 6, p.width - 12 - row * 4, 11):
            tones = dice.choice(zone.cloths)
            if hole[max(0, y - 6), x]:
                p.disc(x, y, 5, tones)
                p.disc(x, y, 2.4, tones[0])
                p.dot(x, y, tones[2])


def pipes(p, hole, zone, dice):
    dark, middle, light = zone.things[:3]
    for index, x in enumerate(range(12, p.width - 12, 9)):
        top = 16 + abs(index % 8 - 4) * 4
        p.box(x, top, 7, FOOT - top, (dark, middle, light))
        p.line([(x + 1, top), (x + 1, FOOT)], light)
        p.box(x + 2, FOOT - 14, 3, 5, zone.dim[0])
        p.line([(x, top + 3), (x + 6, top + 3)], dark)


def embers(p, hole, zone, dice):
    """Coals that have not gone out since the last bell was cast."""
    columns, rows = p.grid()
    heap = FOOT - 8 - 6 * numpy.sin(columns / p.width * math.pi) - 2 * numpy.sin(columns / 3)
    p.fill(hole & (rows > heap), "5a1c18")
    for _ in range(p.width * 2):
        x, y = dice.randrange(8, p.width - 8), dice.randrange(FOOT - 16, FOOT)
        if hole[y, x] and y > heap[y, x]:
            p.box(x, y, dice.randrange(2, 5), 2, dice.choice(("8a2418", "d8541e", "ffa838", "3a1c1c", "3a1c1c", "ffe490")))
    for _ in range(p.width // 5):
        x, y = dice.randrange(10, p.width - 10), dice.randrange(18, FOOT - 14)
        p.dot(x, y, dice.choice(("ffa838", "d8541e")), within=hole)
