"""The Flooded Tannery: wet brick, brown vats and hides, in a green haze."""
import random

import scenery
from paint import BONE, INK, IRON, STONE, Picture

BRICK = ("33302a", "4e4636", "574c3a", "655a44")
WET = (STONE[0], "302e26", "3e392e", "544d3b")
SLIME = ("2f4a34", "5c8450", "b4cc8c")
LIQUOR = ("1e4a3c", "3f8a5e", "9ad890")
STAVE = ("2a201c", "4c3c34", "685242")  # greyer than the wood that is played on
HIDE = ("4a382c", "7c6248", "a08866")
SHADED_HIDE = ("1c1514", "32261f", "56432f")


def bricks(width, height, tones, seed):
    p = Picture(width, height)
    dice = random.Random(seed)
    p.box(0, 0, width, height, tones[0])
    for y in range(0, height, 8):
        for x in range(y % 16, width, 16):
            tone = dice.choice(tones[1:3])
            for left in (x, x - width):
                p.box(left, y, 15, 7, tone)
                p.box(left, y, 15, 1, tones[3])
    return p


def wall():
    """A footing of great stones up to where the floods stand, and a rail with hooks for wet hides. As high as a storey."""
    p, dice = bricks(256, 384, ("433e32",) + BRICK[1:], 1), random.Random(3)
    for x, y, mark in ((60, 216, (0, 8, 16)), (186, 192, (0, 8, 16, 24))):  # tallies in faded lime
        for across in mark:
            p.box(x + across, y, 3, 24, "6c6650")
        p.shape([(x - 4, y + 19), (x + mark[-1] + 6, y + 2), (x + mark[-1] + 6, y + 5), (x - 4, y + 22)], "6c6650")
    for _ in range(34):
        x, y = dice.randrange(248), dice.randrange(4, 38) * 8
        for aside in range(dice.randrange(3, 8)):
            p.box(x + aside, y, 1, dice.randrange(8, 44), "46523a")
    p.box(-2, 158, 260, 5, ("2c2a24", "3f3b31", "6a624c"))
    for x in range(10, 256, 32):
        p.box(x, 162, 3, 10, "2c2a24")
        p.box(x - 4, 170, 7, 3, "2c2a24")
    for row, y in enumerate((334, 359)):
        for x in range(-20 * row, 256, 40):
            for left in (x, x + 256):
                p.box(left, y, 39, 24, ("38352b", "4a4537", "5e5744"))
    damp = 328 + scenery.waves(256, 5, (3, 2), (9, 2), (16, 2))
    rows = scenery.grid(p)[0]
    p.fill((rows >= damp) & (rows < damp + 3), "64764c")
    p.fill((rows >= damp + 3) & (rows < damp + 9 + 6 * scenery.waves(256, 6, (21, 1), (34, 1))), "4c5a3c")
    return p


def pier(piece):
    if piece == "shaft":
        p = Picture(32, 64)
        p.paste(bricks(24, 64, (WET[0], "3c3a31", "4b4638", "61593f"), 2), 4, 0)
        p.box(4, 0, 1, 64, BRICK[3])
        return p
    p = Picture(48, 28)
    for step in range(3):
        y = 19 - step * 9 if piece == "base" else step * 9
        p.box(step * 4, y, 48 - step * 8, 9, (WET[0], WET[3], SLIME[1] if piece == "base" else BRICK[3]))
    return p


def sheds():
    """Drying lofts on stilts, and their chimneys."""
    p = Picture(640, 256)
    dice = random.Random(7)
    body, slat = "4a6650", "5c7c5c"
    for x in range(6, 600, 91):
        top, width = dice.randrange(40, 90), dice.randrange(52, 74)
        p.shape([(x - 5, top + 20), (x + width / 2, top), (x + width + 5, top + 20), (x + width, top + 20), (x + width, top + 62), (x, top + 62), (x, top + 20)], body)
        p.box(x + dice.randrange(width - 8), top - 30, 7, 50, body)
        for y in range(top + 26, top + 56, 5):
            p.box(x + 7, y, width - 14, 2, slat)
        for leg in range(x + 2, x + width, 16):
            p.box(leg, top + 60, 3, 120, body)
    scenery.ridge(p, 150 + scenery.waves(640, 1, (4, 0.4)), "4c7458", "86ac78")
    for _ in range(50):
        p.box(dice.randrange(610), dice.randrange(154, 230), dice.randrange(8, 30), 1, "648c66")
    return p


def hide_shape(x, y, width, height):
    """A skin with its four legs, hung by the upper two."""
    return [(x + across * width, y + down * height) for across, down in (
        (0, 0), (0.3, 0.1), (0.5, 0.03), (0.7, 0.1), (1, 0), (0.86, 0.3), (0.92, 0.6), (1, 0.92), (0.72, 0.82), (0.5, 1), (0.28, 0.82), (0, 0.92),
        (0.08, 0.6), (0.14, 0.3))]


def racks():
    p = Picture(640, 224)
    dice = random.Random(4)
    body, rim = "38493a", "56704e"
    for x in range(10, 600, 160):
        top = dice.randrange(30, 60)
        p.box(x - 6, top, 104, 3, body)
        for post in (x, x + 88):
            p.box(post, top - 8, 4, 120, body)
        for left in range(x + 8, x + 80, 27):
            p.shape(hide_shape(left, top + 2, 23, dice.randrange(30, 46)), body)
        p.shape([(x + 104, 96), (x + 146, 96), (x + 142, 140), (x + 108, 140)], body)
        p.box(x + 104, 96, 42, 1, rim)
    scenery.ridge(p, 134 + scenery.waves(640, 2, (7, 0.4)), "30503e", "6c9c6c")
    for _ in range(40):
        p.box(dice.randrange(610), dice.randrange(138, 200), dice.randrange(8, 30), 1, "467050")
    return p


def vat(width, height):
    """Staves and hoops; the liquor stands at the brim and runs over."""
    p = Picture(width, height)
    dice = random.Random(width)
    taper = width / 14
    tub = p.shape([(1, 4), (width - 1, 4), (width - taper, height), (taper, height)], STAVE)
    for x in range(8, width - 4, 9):
        p.line([(x, 5), (taper + x * (width - 2 * taper) / width, height)], STAVE[0], within=tub)
    for y in range(11, height - 6, max(20, height // 5)):
        p.shape([(0, y), (width, y), (width, y + 4), (0, y + 4)], IRON[0:3], within=tub)
    p.box(3, 1, width - 6, 4, LIQUOR)
    for _ in range(width // 14):
        p.box(dice.randrange(6, width - 8), 4, dice.randrange(2, 4), dice.randrange(4, height // 2), LIQUOR[:2] + LIQUOR[1:2])
    return p.outline()


def great_vat():
    """On brick legs, with its stirring pole."""
    p = Picture(208, 232)
    p.shape([(150, 1), (156, 3), (122, 60), (116, 58)], STAVE)
    for x in (26, 90, 154):
        p.paste(bricks(28, 56, WET, x), x, 176)
    p.paste(vat(204, 140), 2, 40)
    p.paste(hide(), 40, 38)
    return p.outline()


def hide(width=40, height=56, tones=HIDE):
    p = Picture(width + 2, height + 2)
    skin = p.shape(hide_shape(1, 1, width, height), tones)
    middle = width / 2 + 1
    p.line([(middle, 6), (middle - 1, height / 2), (middle, height - 4)], tones[0], within=skin)
    for x, y, radius in ((12, 22, 4), (29, 35, 5), (14, 40, 2)):
        p.disc(x * width / 40, y * height / 56, radius, tones[0], within=skin)
    return p.outline()


def frame():
    """A skin that is laced up to dry."""
    p = Picture(64, 84)
    for x, y in ((12, 12), (52, 12), (12, 63), (52, 63), (15, 38), (49, 38)):
        p.line([(x, y), (4 if x < 32 else 59, y - 3)], BONE[1])
    p.paste(hide(), 11, 10)
    for box in ((2, 1, 4, 83), (58, 1, 4, 83), (0, 4, 64, 3), (0, 69, 64, 3)):
        p.box(*box, STAVE)
    return p


def bales():
    p = Picture(54, 30)
    dice = random.Random(2)
    for y in range(25, 2, -4):
        x = dice.randrange(2, 9)
        p.shape([(x, y + 5), (x + 3, y), (x + 40, y), (x + 44, y + 6)], HIDE)
    for x in (16, 36):
        p.line([(x, 5), (x + 1, 29)], BONE[2])
    return p.outline()


def louvre(lit):
    p = Picture(48, 96)
    p.box(3, 22, 42, 73, (WET[0], WET[3], BRICK[3]))
    p.box(8, 27, 32, 63, "b4d08c" if lit else STONE[0])
    for y in range(29, 90, 8):
        p.box(8, y, 32, 4, STAVE)
    return p


def reeds():
    p = Picture(64, 40)
    dice = random.Random(5)
    for x in range(5, 60, 4):
        top, lean = dice.randrange(1, 24), dice.uniform(-4, 4)
        p.line([(x, 40), (x + lean / 3, 25), (x + lean, top)], INK)
        if top < 12:
            p.box(x + lean - 1, top + 1, 3, 7, INK)
    return p


def hides_in_front():
    """Dark, and not black: a black one looks like a hole in the wall behind it."""
    p = Picture(160, 96)
    for x, width, height in ((4, 46, 62), (56, 54, 88), (116, 40, 50)):
        p.paste(hide(width, height, SHADED_HIDE), x - 1, -9)
    return p


def draw():
    sky = scenery.sky(((0, "1e2620"), (40, "2a3628"), (80, "3a4c34"), (116, "506842"), (150, "6c8652"), (182, "8ca462"), (210, "a8ba78")))
    tiles = {"sky": sky, "far-buildings": sheds(), "near-arcade": racks(), "backdrop": wall()}
    standing = {"pillar-shaft": pier("shaft"), "pillar-base": pier("base"), "window": louvre(True), "window-dark": louvre(False), "weeds": reeds(),
                "vat": vat(72, 52), "great-vat": great_vat(), "frame": frame(), "bales": bales()}
    hanging = {"pillar-capital": pier("capital"), "hanging-roots": hides_in_front(), "hide": hide()}
    for pictures, pivot in ((tiles, [0, 1]), (standing, [0.5, 0]), (hanging, [0.5, 1])):
        for name, picture in pictures.items():
            picture.save("world/tannery/" + name, pivot=pivot)
