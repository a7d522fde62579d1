"""The stills of cutscenes: silhouettes before an evening without an end."""
import math
import random

from paint import ASH, BONE, FLAME, GOLD, INK, STONE, Picture

WIDTH, HEIGHT = 320, 180
NIGHT = ["0d0a14", "1a1224", "2c1a2c", "47222c", "6e2f2a", "9a4a2c"]


def evening(horizon, sun):
    """Bands of dusk, and a sun that does not set."""
    p = Picture(WIDTH, HEIGHT)
    for y in range(HEIGHT):
        share = min(y / horizon, 1) * (len(NIGHT) - 1)
        band = int(share) + (1 if (y % 4 == 0 and share % 1 > 0.6) else 0)
        p.line([(0, y), (WIDTH - 1, y)], NIGHT[min(band, len(NIGHT) - 1)])
    if sun:
        x, y, radius = sun
        p.disc(x, y, radius + 5, NIGHT[4])
        p.disc(x, y, radius, FLAME[2])
        p.disc(x, y, radius - 3, FLAME[3])
    return p


def ash(p, chance, count):
    for _ in range(count):
        x, y = chance.randrange(WIDTH), chance.randrange(HEIGHT)
        p.dot(x, y, chance.choice(ASH[2:]))
        if chance.random() < 0.3:
            p.dot(x + 1, y, ASH[2])


def tower(p, x, foot, width, height, tone):
    p.box(x - width / 2, foot - height, width, height, tone)
    p.shape([(x - width / 2 - 2, foot - height), (x, foot - height - width * 1.4), (x + width / 2 + 2, foot - height)], tone)


def hill(p, points, tone):
    p.shape([(0, HEIGHT), *points, (WIDTH, HEIGHT)], tone)


def bell():
    """The belfry over the town; its bell hangs still."""
    chance = random.Random(1)
    p = evening(150, (212, 74, 34))
    for x in range(-10, WIDTH, 26):
        tower(p, x + chance.randrange(12), 162, 12 + chance.randrange(8), 18 + chance.randrange(34), NIGHT[2])
    tower(p, 212, 170, 44, 104, INK)
    p.shape([(198, 84), (203, 74), (212, 70), (221, 74), (226, 84), (226, 104), (198, 104)], FLAME[2])
    p.shape([(204, 98), (207, 84), (212, 80), (217, 84), (220, 98)], INK)
    p.box(211, 98, 2, 4, INK)
    hill(p, [(0, 158), (70, 150), (150, 162), (212, 166), (270, 156), (WIDTH, 164)], INK)
    ash(p, chance, 160)
    return p


def fallen():
    """Those who went before, and what is left of them: their swords."""
    chance = random.Random(2)
    p = evening(128, (84, 112, 26))
    hill(p, [(0, 122), (90, 112), (190, 128), (WIDTH, 108)], NIGHT[2])
    hill(p, [(0, 146), (110, 132), (220, 148), (WIDTH, 138)], INK)
    for x, foot, height, lean in ((26, 146, 34, -3), (62, 142, 26, 2), (104, 136, 44, 4), (150, 142, 30, -4), (188, 147, 38, 1),
                                  (226, 150, 28, 5), (262, 146, 48, -5), (300, 143, 32, 3)):
        top = (x + lean, foot - height)
        for side in (0, 1):
            p.line([(x + side, foot), (top[0] + side, top[1])], INK)
        guard = (x + lean * 0.75, foot - height * 0.75)
        p.line([(guard[0] - 5, guard[1] - lean / 4), (guard[0] + 6, guard[1] + lean / 4)], INK)
        p.disc(top[0] + 0.5, top[1], 1.6, INK)
        if chance.random() < 0.6:
            p.shape([(guard[0], guard[1] + 1), (guard[0] + 12, guard[1] + 5), (guard[0] + 1, guard[1] + 8)], "5c1018")
    for x in (40, 118, 171, 240, 288):
        p.box(x, 152, 2, 5, BONE[1])
        p.dot(x, 150, FLAME[3])
        p.dot(x + 1, 151, FLAME[2])
        p.dot(x, 151, FLAME[1])
    ash(p, chance, 120)
    return p


def risen():
    """One of them kneels, and gets up."""
    chance = random.Random(3)
    p = evening(190, None)
    for radius, tone in ((86, NIGHT[2]), (62, NIGHT[3]), (42, NIGHT[4]), (26, NIGHT[5])):
        p.disc(160, 74, radius, tone)
    hill(p, [(0, 150), (120, 142), (200, 142), (WIDTH, 152)], INK)
    # A cloak over a bent back, one knee raised, both hands on the sword before it.
    p.shape([(132, 146), (136, 118), (144, 98), (156, 90), (168, 94), (176, 108), (186, 118), (190, 146)], INK)
    p.shape([(176, 112), (194, 104), (198, 110), (186, 124)], INK)
    p.box(197, 84, 3, 62, INK)
    p.box(190, 96, 17, 3, INK)
    p.disc(198.5, 82, 3, INK)
    p.disc(164, 86, 11, INK)
    p.disc(167, 87, 7, STONE[3])
    p.box(165, 85, 6, 1, INK)
    # The broken ring of candles.
    for step in range(7):
        if step == 2:
            continue
        angle = math.pi * (0.94 + step * 0.145)
        x, y = 164 + math.cos(angle) * 18, 80 + math.sin(angle) * 9
        p.box(round(x), round(y) - 5, 2, 6, BONE[2])
        p.dot(round(x), round(y) - 7, FLAME[3])
        p.dot(round(x) + 1, round(y) - 7, FLAME[2])
        p.dot(round(x), round(y) - 8, FLAME[2])
    p.line([(146, 82), (152, 86), (164, 88), (176, 86), (182, 82)], GOLD[2])
    ash(p, chance, 90)
    return p


def draw():
    for name, picture in (("bell", bell()), ("fallen", fallen()), ("risen", risen())):
        picture.save("story/cutscenes/ash-" + name)
