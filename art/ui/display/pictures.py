"""What stands at the edges of the screen during play: the mask in its ring of candles, the bars, flasks and tears."""
import math

from paint import BONE, CLOTH, FLAME, GOLD, INK, IRON, RED, Picture

FERVOUR = ["16304a", "245a7e", "3f93ad", "9fdcd2"]
RING = (-78, -52, -26, 0, 26, 78, 104)  # the candles' places, in degrees from the top; two are missing
BROKEN = range(38, 68)


def candle(p, x, foot, height, lit=True):
    top = foot - height
    p.box(x - 1, top, 3, height, (BONE[1], BONE[2], BONE[3]) if lit else (BONE[0], BONE[1], BONE[1]))
    if lit:
        p.dot(x, top - 1, FLAME[2])
        p.dot(x, top - 2, FLAME[2])
        p.dot(x, top - 3, FLAME[1])
    else:
        p.dot(x, top - 1, INK)


def ring(p, x, y, radius, lit):
    """Of iron, with wax on it. It burns down from the right."""
    for degrees in range(-110, 132):
        if degrees in BROKEN:
            continue
        angle = math.radians(degrees)
        for inner, tone in ((0, GOLD[1]), (1, GOLD[2]), (2, GOLD[0])):
            p.dot(x + (radius - inner) * math.sin(angle), y - (radius - inner) * math.cos(angle), tone)
    for number, degrees in enumerate(RING):
        angle = math.radians(degrees)
        candle(p, round(x + radius * math.sin(angle)), round(y - radius * math.cos(angle)) + 1, 5 - number % 2, number < lit)


def mask(p, x, y, radius):
    """Closed and round, with a slit to see through."""
    p.disc(x, y, radius, (IRON[0], IRON[2], IRON[4]))
    p.disc(x, y, radius - 1.5, (IRON[1], IRON[2], IRON[3]))
    p.line([(x, y - radius + 2), (x, y - 3)], IRON[1])
    p.box(x - radius + 3, y - 2, 2 * radius - 6, 2, INK)
    for side in (-4, 3):
        p.dot(x + side, y - 2, FLAME[1])
    for row, width in enumerate((2, 1)):
        for step in range(-width, width + 1):
            p.dot(x + step * 3, y + 3 + row * 3, INK)


def emblem():
    p = Picture(48, 48)
    hood = p.shape([(24, 8), (33, 11), (38, 20), (38, 32), (43, 44), (34, 41), (29, 46), (24, 42), (18, 46), (14, 41), (5, 44),
                    (10, 32), (10, 20), (15, 11)], (CLOTH[0], CLOTH[1], CLOTH[3]))
    p.line([(13, 18), (11, 34), (8, 42)], CLOTH[2], within=hood)
    p.line([(35, 18), (37, 34), (40, 42)], CLOTH[0], within=hood)
    p.disc(24, 26, 12, INK)
    mask(p, 24, 26, 11)
    ring(p, 24, 27, 19, len(RING))
    return p.outline()


def guilt(level):
    """Each guilt puts out one of the seven candles."""
    p = Picture(36, 36)
    ring(p, 18, 21, 13, 7 - level)
    heart = RED if level else GOLD
    p.shape([(18, 13), (23, 21), (18, 29), (13, 21)], (heart[0], heart[1], heart[2]))
    p.dot(17, 18, heart[3])
    return p.outline()


def frame(width, height, part):
    """Iron with a golden edge around a hollow; wax has run over it where it begins."""
    p = Picture(width, height)
    for y, tone in ((0, INK), (1, GOLD[2]), (2, IRON[1]), (height - 3, IRON[2]), (height - 2, GOLD[1]), (height - 1, INK)):
        p.line([(0, y), (width - 1, y)], tone)
    if part == "start":
        p.box(0, 1, 2, height - 2, (IRON[0], IRON[1], IRON[2]))
        for x, length in ((4, 3), (8, 2), (9, 4), (10, 3), (15, 2)):
            p.line([(x, 1), (x, length)], BONE[3])
            p.dot(x, length + 1, BONE[2])
    if part == "end":
        inner = width - 4
        p.box(inner, 0, 4, height, INK)
        p.shape([(inner, 1), (width - 1, height / 2), (inner, height - 1)], (GOLD[0], GOLD[1], GOLD[3]))
    return p


def trough(height):
    p = Picture(8, height)
    for y in range(height):
        p.line([(0, y), (7, y)], INK if y < 2 else "1b1720")
    return p


def fill(tones, height):
    p = Picture(8, height)
    for y in range(height):
        tone = 3 if y == 1 else 2 if y < height * 0.6 else 1 if y < height - 1 else 0
        p.line([(0, y), (7, y)], tones[tone])
    return p


def edge(height):
    """Thorns where guilt begins."""
    p = Picture(3, height)
    for y in range(height):
        p.line([(y % 3, y), (2, y)], RED[1] if y % 3 == 0 else CLOTH[2])
    return p


def flask(tones, level):
    """A glass in an iron cage under a seal of wax; upgrades add golden bands, then gild the neck and the seal."""
    p = Picture(13, 20)
    glass = p.shape([(5, 5), (8, 5), (8, 8), (12, 12), (12, 16), (9, 19), (4, 19), (1, 16), (1, 12), (5, 8)], (IRON[0], IRON[1], IRON[2]))
    if tones:
        p.shape([(2, 12), (11, 12), (11, 16), (9, 18), (4, 18), (2, 16)], (tones[0], tones[2], tones[3]), within=glass)
        p.dot(4, 13, BONE[3])
    p.line([(6, 8), (6, 18)], IRON[3] if tones else IRON[2], within=glass)
    for band in range(min(level, 3)):
        p.line([(1, 12 + 3 * band), (11, 12 + 3 * band)], GOLD[2] if tones else GOLD[0], within=glass)
    wax = (RED[0], RED[2], RED[3]) if tones else (IRON[0], IRON[1], IRON[2])
    if level >= 4:
        p.box(4, 7, 5, 2, GOLD[2] if tones else GOLD[0])
    p.box(4, 2, 5, 3, GOLD[1:4] if tones and level >= 5 else wax)
    p.dot(4, 5, wax[1])
    return p.outline()


def spark():
    p = Picture(9, 13)
    p.shape([(4.5, 0), (7, 5), (9, 6.5), (7, 8), (4.5, 13), (2, 8), (0, 6.5), (2, 5)], FERVOUR[3])
    p.shape([(4.5, 3), (6, 6.5), (4.5, 10), (3, 6.5)], FLAME[3])
    return p


def stock(full):
    """A candle for a portion of life."""
    p = Picture(12, 20)
    if full:
        p.box(3, 8, 6, 10, (BONE[1], BONE[2], BONE[3]))
        p.shape([(6, 0), (8.5, 5), (7, 8), (5, 8), (3.5, 5)], FLAME[1])
        p.shape([(6, 3), (7.2, 6), (6, 8), (4.8, 6)], FLAME[3])
        return p
    p.box(2, 17, 8, 2, (IRON[1], IRON[2], IRON[3]))
    p.box(3, 14, 6, 3, IRON[0])
    return p.outline()


def link():
    p = Picture(6, 4)
    p.box(0, 0, 6, 4, INK)
    p.line([(0, 1), (5, 1)], GOLD[2])
    p.line([(0, 2), (5, 2)], GOLD[0])
    return p


def halo():
    """Around the emblem while a prayer lasts; the interface tints it."""
    p = Picture(48, 48)
    for degrees in range(0, 360, 2):
        angle = math.radians(degrees)
        for radius in (22, 23) if degrees % 30 == 0 else (22,):
            p.dot(23.5 + radius * math.sin(angle), 23.5 - radius * math.cos(angle), "ffffff")
    return p


def boss_key():
    """Pale, since the interface gives each of the four its colour."""
    p = Picture(11, 20)
    p.disc(5.5, 5.5, 4.4, (BONE[1], BONE[2], BONE[3]))
    p.box(4, 4, 3, 3, INK)
    p.box(4, 9, 2, 10, (BONE[1], BONE[2], BONE[3]))
    for y in (14, 17):
        p.box(6, y, 3, 2, BONE[2])
    return p.outline()


def draw():
    pictures = {"emblem": emblem(), "life": fill(RED, 8), "loss": fill(BONE, 8), "life-trough": trough(8),
                "fervour": fill(FERVOUR, 6), "fervour-loss": fill(BONE, 6),
                "fervour-trough": trough(6), "guilt-bar": fill(CLOTH, 6), "guilt-edge": edge(6), "spark": spark(),
                "stock": stock(True), "stock-empty": stock(False), "link": link(), "halo": halo(), "boss-key": boss_key()}
    for part, width in (("start", 60), ("middle", 8), ("end", 14)):
        pictures["life-" + part] = frame(width, 14, part)
    for part, width in (("start", 20), ("middle", 8), ("end", 14)):
        pictures["fervour-" + part] = frame(width, 12, part)
    for level in range(6):
        for name, tones in (("full", RED), ("fervour", FERVOUR), ("empty", None)):
            pictures[f"flask-{name}-{level}"] = flask(tones, level)
    for level in range(8):
        pictures[f"guilt-{level}"] = guilt(level)
    for name, picture in pictures.items():
        picture.save("ui/display/" + name)
