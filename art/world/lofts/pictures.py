"""The Weavers' Lofts: blue beams, torn cloth and idle looms, high over wet roofs."""
import math
import random

import scenery
from paint import INK, STONE, Picture

BEAM = ("161c34", "27345a", "415682")
POST = ("1a2140", "2e3d68", "46598a")  # one fights before them
PLASTER = ("454c68", "4c5470", "555e7a")
FLOOR = ("2c3858", "6078a0", "b8cce4")
LINEN = ("525a78", "7a84a0", "9ca6bc")
WOAD = ("28407c", "3a5ca4", "5c84c4")
MADDER = ("4c2848", "743c60", "985878")
SHADED_CLOTH = ("141426", "20213a", "363a5e")


def beam(p, start, end, thick, tones=BEAM):
    turn = math.atan2(end[1] - start[1], end[0] - start[0])
    x, y = -math.sin(turn) * thick / 2, math.cos(turn) * thick / 2
    p.shape([(start[0] + x, start[1] + y), (end[0] + x, end[1] + y), (end[0] - x, end[1] - y), (start[0] - x, start[1] - y)], tones)


def rag(x, y, width, height, seed):
    """The outline of a cloth whose lower edge is torn."""
    dice = random.Random(seed)
    hem = [(x + width - across, y + height * dice.uniform(0.62, 1)) for across in range(0, width + 1, 4)]
    return [(x, y), (x + width, y), *hem]


def wall():
    """Timber framing, with laths where the plaster has come off."""
    p = Picture(128, 144)
    dice = random.Random(2)
    p.box(0, 0, 128, 144, PLASTER[1])
    for _ in range(60):
        p.box(dice.randrange(122), dice.randrange(142), dice.randrange(2, 7), 1, dice.choice(PLASTER))
    for x, y in ((78, 30), (22, 108)):
        for row in range(5):
            p.box(x + dice.randrange(8), y + row * 3, dice.randrange(12, 24), 2, "3c4460")
    timber = ("323c60", "39466c", "47567e")
    beam(p, (4, 70), (64, 4), 6, timber)
    beam(p, (68, 76), (126, 142), 6, timber)
    for box in ((0, 0, 7, 144), (64, 0, 5, 144), (0, 0, 128, 7), (0, 70, 128, 5)):
        p.box(*box, timber)
    return p


def post(piece):
    if piece == "shaft":
        p = Picture(32, 64)
        p.box(8, -2, 16, 68, POST)
        p.line([(14, 6), (15, 30), (14, 50)], BEAM[0])
        return p
    if piece == "base":
        p = Picture(48, 12)
        p.box(11, 0, 26, 12, POST)
        return p
    p = Picture(112, 56)
    for end in (4, 108):
        beam(p, (56, 52), (end, 0), 8)
    return p


def roofs():
    """The town's gables and hoists, far below."""
    p = Picture(640, 256)
    dice = random.Random(9)
    for body, rim, low in (("52648c", "7488ac", 40), ("425278", "64789c", 84)):
        for x in range(0, 640, 40):
            top, width = low + dice.randrange(36), dice.randrange(34, 48)
            for left in (x, x - 640):
                p.shape([(left, top + 34), (left + width / 2, top), (left + width, top + 34), (left + width, 256), (left, 256)], body)
                p.line([(left, top + 34), (left + width / 2, top)], rim)
                p.box(left + width / 2 - 1, top + 28, 3, 5, "c8b078" if top % 4 == 0 else rim)
    return p


def roof():
    """For a loft that is 10 units wide: wet slates, of which some are gone."""
    p, dice = Picture(352, 58), random.Random(4)
    slates = p.shape([(0, 52), (40, 2), (312, 2), (352, 52)], PLASTER[0])
    for row, y in enumerate(range(2, 52, 7)):
        for x in range(-8 * (row % 2), 352, 16):
            if dice.random() < 0.94:
                p.shape([(x, y), (x + 15, y), (x + 15, y + 5), (x + 8, y + 7), (x, y + 5)], ("2c3858", dice.choice(("3a4870", "42527c")), "54688c"), within=slates)
    p.box(36, 0, 280, 4, BEAM)
    p.box(0, 50, 352, 8, BEAM)
    return p


def drying_lines():
    p = Picture(640, 224)
    body = "34426a"
    for x in range(0, 640, 160):
        top = 26 + x % 320 // 8
        beam(p, (x + 12, 224), (x + 12, top - 12), 6, body)
        beam(p, (x + 12, top + 30), (x + 40, top), 3, body)
        p.box(x + 2, top, 116, 3, body)
        for left, tone in ((x + 44, "3c5488"), (x + 80, "4c4470")):
            p.shape(rag(left, top + 3, 28, 70, left), tone)
    scenery.ridge(p, 150 + abs(scenery.grid(p)[1][0] % 80 - 40) * 0.7, "2c385c", "52648c")
    return p


def cloth(tones, seed, width=36, height=104):
    p = Picture(width + 8, height + 6)
    sheet = p.shape(rag(4, 2, width, height, seed), tones)
    for x in range(11, width, 9):
        p.line([(x, 6), (x + 1, height)], tones[0], within=sheet)
    for y in (16, 20):
        p.line([(0, y), (width + 8, y)], tones[2], within=sheet)
    p.erase(p.disc(width * 0.6, height * 0.5, 4, INK))
    p.box(0, 0, width + 8, 3, BEAM)
    return p


def loom(width, height):
    """Upright, with a bell half woven into its cloth, and the weights of its warp."""
    p = Picture(width, height)
    thick, woven = max(4, width // 18), height * 0.55
    for x in range(thick * 2 + 2, width - thick * 2, 4):
        p.line([(x, thick * 2), (x, height * 0.88)], LINEN[1])
        if x % 12 < 4:
            p.disc(x, height * 0.89, thick * 0.4, LINEN)
    web = p.shape(rag(thick * 2, thick * 2, width - thick * 4, woven, width), WOAD)
    bell = ((0.5, 0.16), (0.6, 0.2), (0.63, 0.38), (0.72, 0.48), (0.28, 0.48), (0.37, 0.38), (0.4, 0.2))
    p.shape([(x * width, y * height) for x, y in bell], LINEN, within=web)
    for x in (thick, width - thick):
        beam(p, (x, 1), (x, height), thick)
    for y in (thick * 1.6, height * 0.72):
        beam(p, (0, y), (width, y), thick * 0.8)
    return p


def wheel(radius):
    p = Picture(radius * 2 + 2, radius * 2 + 2)
    middle, thick = radius + 1, max(3, radius // 9)
    p.disc(middle, middle, radius, (BEAM[0], BEAM[1], FLOOR[1]))
    p.erase(p.disc(middle, middle, radius - thick, INK))
    for spoke in range(10):
        x, y = math.cos(spoke * math.pi / 5), math.sin(spoke * math.pi / 5)
        beam(p, (middle, middle), (middle + x * (radius - 2), middle + y * (radius - 2)), thick * 0.7)
    p.disc(middle, middle, thick * 1.5, LINEN)
    return p


def trestle(height):
    p = Picture(height, height + 4)
    for foot in (height * 0.1, height * 0.9):
        beam(p, (height / 2, 2), (foot, height + 4), max(3, height // 10))
    beam(p, (height * 0.2, height * 0.75), (height * 0.8, height * 0.75), max(3, height // 14))
    return p


def spools():
    p = Picture(52, 36)
    for x, height, tones in ((2, 22, MADDER), (18, 33, WOAD), (35, 16, LINEN)):
        p.box(x + 2, 35 - height, 11, height, tones)
        for y in range(38 - height, 33, 3):
            p.line([(x + 2, y + 1), (x + 12, y)], tones[0])
        for y in (34 - height, 33):
            p.box(x, y, 15, 3, BEAM)
    return p.outline()


def dormer(lit):
    p = Picture(48, 96)
    p.shape([(2, 95), (2, 46), (24, 20), (46, 46), (46, 95)], BEAM)
    pane = p.shape([(8, 89), (8, 48), (24, 29), (40, 48), (40, 89)], "a4bcdc" if lit else STONE[0])
    for x in range(-60, 60, 12):
        p.line([(x, 30), (x + 60, 90)], BEAM[1], within=pane)
        p.line([(x + 48, 30), (x - 12, 90)], BEAM[1], within=pane)
    return p


def rags_in_front():
    """Dark, and not black: a black one looks like a hole in the wall behind it."""
    p = Picture(160, 96)
    for x, width, height in ((6, 32, 60), (52, 44, 92), (116, 28, 46)):
        p.paste(cloth(SHADED_CLOTH, x, width, height).outline(), x - 4, -3)
    return p


def rafters_in_front():
    p = Picture(64, 40)
    for start, end in (((4, 44), (30, 4)), ((58, 44), (22, 8)), ((44, 44), (56, 18))):
        beam(p, start, end, 5, INK)
    return p


def draw():
    sky = scenery.sky(((0, "242c48"), (44, "303c5c"), (88, "405074"), (128, "54688c"), (164, "6c80a4"), (196, "8c94b0"), (222, "b09ca8")))
    for x, y, width in ((120, 70, 220), (430, 40, 260), (520, 120, 180)):
        scenery.cloud(sky, x, y, width, ("2c3656", "54688c"))
    tiles = {"sky": sky, "far-buildings": roofs(), "near-arcade": drying_lines(), "backdrop": wall()}
    standing = {"pillar-shaft": post("shaft"), "pillar-base": post("base"), "window": dormer(True), "window-dark": dormer(False),
                "weeds": rafters_in_front(), "loom": loom(72, 88), "great-loom": loom(208, 240), "spools": spools(), "trestle": trestle(36),
                "great-trestle": trestle(124), "roof": roof()}
    hanging = {"pillar-capital": post("capital"), "hanging-roots": rags_in_front(), "banner-torn": cloth(WOAD, 1), "cloth": cloth(MADDER, 2, 44, 132)}
    turning = {"wheel": wheel(24), "great-wheel": wheel(104)}
    for pictures, pivot in ((tiles, [0, 1]), (standing, [0.5, 0]), (hanging, [0.5, 1]), (turning, [0.5, 0.5])):
        for name, picture in pictures.items():
            picture.save("world/lofts/" + name, pivot=pivot)
