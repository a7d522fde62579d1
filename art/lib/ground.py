"""What the ground of every zone is made of: a body that repeats, an edge for each of its sides, and the corners between them.

A zone names a body, a floor and a face, and gives each its tones; `pieces` joins them into all pictures that
GroundRenderer asks for. An edge is half a unit thick, and its stones end on that grid, so that it can be cut anywhere.
"""
import random

import numpy

import scenery
from paint import Picture

HALF = 16  # pixels of half a unit
LENGTH = 256  # after which edges repeat


def stamp(p, part, x, y):
    """Pastes a picture that comes in again on the other side."""
    rows, columns = numpy.nonzero(part.mask)
    p.pixels[(rows + y) % p.height, (columns + x) % p.width] = part.pixels[rows, columns]


def stone(width, height, tones, dice, wear=0.5):
    """A hewn block in (joint, dark, middle, light, glint), with its joints at the right and below."""
    joint, dark, middle, light, glint = tones
    p = Picture(width, height)
    face = dice.choice((dark, middle, middle))
    p.box(0, 0, width, height, joint)
    p.box(0, 0, width - 1, height - 1, face)
    p.line([(0, 0), (width - 2, 0)], light)
    p.line([(0, 0), (0, height - 2)], light if face != dark else middle)
    p.line([(1, height - 2), (width - 2, height - 2)], dark)
    p.line([(width - 2, 1), (width - 2, height - 2)], dark)
    for _ in range(int(width * height / 90 * dice.uniform(0, 2))):  # marks of the chisel
        x, y = dice.randrange(2, max(3, width - 5)), dice.randrange(2, max(3, height - 3))
        p.line([(x, y), (min(x + dice.randrange(1, 4), width - 3), y)], dice.choice((dark, light)))
    for x, y in ((0, 0), (width - 2, 0), (0, height - 2), (width - 2, height - 2)):
        if dice.random() < wear:
            p.dot(x, y, joint)
    if height > 10 and width > 14 and dice.random() < wear * 0.35:
        x = dice.randrange(5, width - 5)
        for y in range(1, height - 1 - dice.randrange(4)):
            p.dot(x, y, joint)
            p.dot(x + 1, y, light)
            x = max(3, min(width - 4, x + dice.choice((-1, 0, 1))))
    elif dice.random() < 0.12:
        p.line([(dice.randrange(3, max(4, width - 4)), 0)] * 2, glint)
    return p


def cut(total, widths, dice):
    """Splits a length into such widths; the last one takes what would be too short."""
    found = []
    while total:
        width = dice.choice(widths)
        found.append(width if total - width >= min(widths) else total)
        total -= found[-1]
    return found


# ---- bodies: 8 by 4 units

def body(paint, tones, seed=1, **more):
    p = Picture(LENGTH, 128)
    p.box(0, 0, LENGTH, 128, tones[2])
    paint(p, tones, random.Random(seed), **more)
    return p


def blocks(p, tones, dice, height=16, widths=(16, 24, 32, 32, 40), wear=0.5):
    for y in range(0, p.height, height):
        x = dice.randrange(0, 16, 8) if height > 8 else y % 16
        for width in cut(p.width, widths, dice):
            stamp(p, stone(width, height, tones, dice, wear), x, y)
            x += width


def bricks(p, tones, dice):
    blocks(p, tones, dice, height=8, widths=(16,), wear=0.1)


def rubble(p, tones, dice, size=15):
    """Rough stones in all sizes."""
    p.pixels[:] = scenery.fieldstones(p.width, p.height, tones, dice.random(), size).pixels


def boulders(p, tones, dice):
    """Great stones with earth between them, and pebbles in the earth."""
    joint, dark, middle, light, glint = tones
    rubble(p, tones, dice, 27)
    for _ in range(70):
        across, high = dice.randrange(4, 11), dice.randrange(3, 7)
        pebble = Picture(across + 2, high + 2)
        pebble.shape([(1, high * 0.6), (2, 2), (across * 0.5, 1), (across, 3), (across + 1, high * 0.7), (across * 0.6, high + 1), (3, high)], (dark, light, glint))
        stamp(p, pebble.outline(joint), dice.randrange(p.width), dice.randrange(p.height))
    for _ in range(90):                                             # where earth has run over them
        x, y = dice.randrange(p.width - 14), dice.randrange(p.height)
        p.line([(x, y), (x + dice.randrange(3, 12), y)], dice.choice((joint, dark)))


def planks(p, tones, dice):
    """Boards, one on another, as walls and floors are built where stone would be too heavy."""
    joint, dark, middle, light, glint = tones
    for y in range(0, p.height, 16):
        x = dice.randrange(0, 64, 16)
        for width in cut(p.width, (48, 64, 80), dice):
            board = Picture(width, 16)
            board.box(0, 0, width, 16, joint)
            board.box(0, 0, width - 1, 15, dice.choice((dark, middle, middle)))
            board.line([(0, 0), (width - 2, 0)], light)
            for _ in range(width // 9):
                left, down = dice.randrange(2, width - 14), dice.randrange(3, 13)
                board.line([(left, down), (left + dice.randrange(5, 12), down)], dice.choice((dark, dark, joint)))
            for nail in (3, width - 5):
                board.box(nail, 4, 2, 2, glint)
                board.box(nail, 10, 2, 2, glint)
            stamp(p, board, x, y)
            x += width


def plates(p, tones, dice, size=32):
    """Riveted sheets of metal."""
    joint, dark, middle, light, glint = tones
    for row, y in enumerate(range(0, p.height, size)):
        for x in range(-size * (row % 2), p.width - size, size * 2):
            sheet = Picture(size * 2, size)
            sheet.box(0, 0, size * 2, size, joint)
            sheet.box(0, 0, size * 2 - 1, size - 1, (dark, dice.choice((middle, middle, dark)), light))
            for across in range(5, size * 2 - 3, 9):
                for down in (3, size - 5):
                    sheet.dot(across, down, glint)
                    sheet.dot(across, down + 1, joint)
            for _ in range(3):                                      # where water ran down
                left, top = dice.randrange(4, size * 2 - 4), dice.randrange(5, size - 12)
                sheet.line([(left, top), (left, top + dice.randrange(4, 12))], dark)
            stamp(p, sheet, x, y)


# ---- floors: what one stands on, 16 pixels deep

def slabs(p, tones, dice, thick=8, widths=(32, 32, 48, 64)):
    """Flagstones that were worn bright. Tones are (joint, dark, middle, light, glint)."""
    joint, dark, middle, light, glint = tones
    x = 0
    for width in cut(p.width, widths, dice):
        p.box(x, 0, width, thick, middle)
        p.line([(x, 0), (x + width - 1, 0)], glint)
        p.line([(x, 1), (x + width - 1, 1)], light)
        p.line([(x, thick - 2), (x + width - 1, thick - 2)], dark)
        p.line([(x + width - 1, 1), (x + width - 1, thick - 1)], joint)
        p.line([(x, 2), (x, thick - 3)], light)
        for _ in range(width // 12):
            left = x + dice.randrange(3, width - 8)
            p.line([(left, dice.randrange(3, thick - 2))] * 2, dark)
            p.line([(left + 3, dice.randrange(2, thick - 3)), (left + 5, dice.randrange(2, 4))], light)
        if dice.random() < 0.4:
            left = x + dice.randrange(4, width - 6)
            p.line([(left, 0), (left + dice.randrange(1, 4), 0)], middle)
        x += width
    p.line([(0, thick - 1), (p.width, thick - 1)], joint)
    p.fill((p.grid()[1] >= thick) & (p.grid()[1] < thick + 2), joint)


def turf(p, tones, dice, hangs=(4, 5, 5, 6, 8, 11), rim=2):
    """What grows or gathers on the ground and hangs over it."""
    joint, dark, middle, light, glint = tones
    deep = numpy.array([dice.choice(hangs) for _ in range(p.width)])
    deep = numpy.maximum(deep, numpy.roll(deep, 1) - 2)
    under = p.grid()[1].astype(int)
    p.fill(under < deep + 2, joint)
    p.fill(under < deep, dark)
    p.fill(under < deep - 2, middle)
    p.fill(under < numpy.maximum(rim, deep - 5), light)
    p.fill(under < 1 + (deep > 6), glint)


def boards(p, tones, dice):
    """A plank floor on the ends of its joists."""
    joint, dark, middle, light, glint = tones
    p.fill(p.grid()[1] >= 8, joint)
    for x in range(0, p.width, 32):
        p.box(x + 10, 8, 12, 8, (joint, dark, middle))
    x = 0
    for width in cut(p.width, (48, 64, 80), dice):
        p.box(x, 0, width, 8, (dark, middle, light))
        p.line([(x, 0), (x + width - 1, 0)], glint)
        p.line([(x + width - 1, 1), (x + width - 1, 7)], joint)
        p.line([(x + 6, 4), (x + width - 12, 4)], dark)
        for nail in (3, width - 5):
            p.dot(x + nail, 3, joint)
        x += width


# ---- faces: the side of solid ground, whose left column meets the air

def quoins(p, tones, dice, long=16, short=10):
    """Corner stones, by turns long and short."""
    for row, y in enumerate(range(0, p.height, HALF)):
        width = short if row % 2 else long
        block = stone(width, HALF, tones, dice, 0.2)
        p.pixels[y:y + HALF, :width] = block.pixels
    p.line([(0, 0), (0, p.height - 1)], tones[4])
    p.line([(1, 0), (1, p.height - 1)], tones[3])
    for y in range(HALF - 1, p.height, HALF):
        p.line([(0, y), (1, y)], tones[1])


def crumbling(p, tones, dice):
    """Earth and stones that the weather has laid bare."""
    joint, dark, middle, light, glint = tones
    columns, rows = p.grid()
    deep = numpy.repeat([dice.choice((5, 7, 9, 12)) for _ in range(p.height // 4)], 4)[:, None]
    p.fill(columns < deep, dark)
    p.fill(columns < deep - 3, middle)
    for y in range(0, p.height, HALF):
        high, far = dice.randrange(7, 13), dice.randrange(6, 13)
        p.shape([(0, y + 2), (far * 0.6, y + 1), (far, y + high * 0.4), (far * 0.8, y + high), (0, y + high + 1)], (dark, light, glint))
        p.line([(0, y + high + 2), (far, y + high + 1)], joint)
    p.line([(0, 0), (0, p.height - 1)], light)
    for y in range(0, p.height, 4):
        if dice.random() < 0.5:
            p.line([(0, y), (0, y + 2)], glint)


def posts(p, tones, dice):
    """An upright beam, held by iron every second unit."""
    joint, dark, middle, light, glint = tones
    p.box(0, 0, 12, p.height, middle)
    p.box(11, 0, 2, p.height, joint)
    p.line([(9, 0), (9, p.height)], dark)
    p.line([(10, 0), (10, p.height)], dark)
    p.line([(0, 0), (0, p.height)], glint)
    p.line([(1, 0), (1, p.height)], light)
    for y in range(0, p.height, HALF):
        x, top = dice.randrange(3, 9), y + dice.randrange(6)
        p.line([(x, top), (x, top + dice.randrange(4, 10))], dark)
        if y % 64 == 0:
            p.box(0, y + 5, 13, 5, (joint, dark, light))
            p.box(3, y + 7, 2, 2, glint)


# ---- what the renderer asks for

def under(p, source, tones):
    """The lower edge of a mass: the stones of its face, in the shade."""
    joint, dark, middle, light, glint = tones
    p.pixels[:] = source.pixels[:HALF]
    p.fill(p.grid()[1] < 0, joint)
    p.line([(0, HALF - 3), (p.width, HALF - 3)], joint)
    p.line([(0, HALF - 2), (p.width, HALF - 2)], middle)
    p.line([(0, HALF - 1), (p.width, HALF - 1)], light)


def sheared(top, run):
    """The floor's edge along a slope that rises to the right by a unit."""
    p = Picture(run, 3 * HALF)
    for x in range(run):
        surface = int(2 * HALF - (x + 0.5) * 2 * HALF / run)
        p.pixels[surface:surface + HALF, x] = top.pixels[:, x]
    return p


def pieces(ground, floor, face):
    """All edges that follow from a body and its (brush, tones) for floors and faces."""
    (paint_floor, floor_tones), (paint_face, face_tones) = floor, face
    top, wall, bottom = Picture(LENGTH, HALF), Picture(HALF, LENGTH), Picture(LENGTH, HALF)
    top.pixels[:] = ground.pixels[:HALF]
    paint_floor(top, floor_tones, random.Random(3))
    paint_face(wall, face_tones, random.Random(5))
    under(bottom, ground, face_tones)

    joint, dark, middle, light, glint = floor_tones
    corner = top.cut(0, 0, HALF, HALF)                              # the floor's end, and below it the side
    rows = corner.grid()[1].astype(int)
    deep = 8
    side = wall.cut(0, 0, HALF, HALF)
    corner.pixels[deep + 1:, :] = numpy.where(side.mask[deep + 1:, :, None], side.pixels[deep + 1:], corner.pixels[deep + 1:])
    corner.line([(0, 0), (0, deep - 1)], glint)
    corner.line([(1, 1), (1, deep - 2)], light)
    corner.line([(0, deep), (HALF, deep)], joint)
    corner.fill((rows == deep) & (corner.grid()[0] < 1), dark)

    low = bottom.cut(0, 0, HALF, HALF)
    low.pixels[:HALF - 3] = numpy.where(side.mask[:HALF - 3, :, None], side.pixels[:HALF - 3], low.pixels[:HALF - 3])
    low.line([(0, 0), (0, HALF - 1)], face_tones[4])

    inner = Picture(HALF, HALF)                                     # the floor goes a little way below the wall
    inner.pixels[:, :5] = top.pixels[:, 2:7]
    inner.line([(5, 0), (5, 7)], joint)
    inner.line([(0, 0), (HALF, 0)], face_tones[0])
    inner_low = Picture(HALF, HALF)
    inner_low.pixels[HALF - 6:, :4] = bottom.pixels[HALF - 6:, 2:6]
    inner_low.line([(4, HALF - 6), (4, HALF - 1)], face_tones[0])
    return {"ground-fill": ground, "ground-top": top, "ground-wall": wall, "ground-bottom": bottom, "ground-corner": corner, "ground-corner-low": low,
            "ground-inner": inner, "ground-inner-low": inner_low, "slope-26": sheared(top, 64), "slope-45": sheared(top, 32)}
