"""The Hill of Swords: grey grass under a red sky, and what the fallen left there."""
import math
import random

import scenery
from paint import BONE, IRON, RED, STONE, WOOD, Picture

RUST = ("3a1c18", "6e3424", "a45a34")
DUSK = ("1c0b16", "260d18", "32101b", "40131e", "521820", "661c22", "7c2224", "922a26", "a8362a", "bc4630", "ce5a38", "dc7244",
        "e88c54", "f2a868", "f8c484")
GRASS = ("4a4a4c", "7c7d78", "c4c2b0")


def sword(height, rag=True):
    """Stands point down in the ground; all its measures follow from its height. On a great one hangs what is left of a cloak."""
    unit = height / 64
    p = Picture(int(26 * unit) + 2, height)

    def at(*points):
        return [(p.width / 2 + x * unit, y * unit) for x, y in points]

    blade = p.shape(at((-2.6, 17), (2.6, 17), (2.2, 65), (-2.2, 65)), (IRON[1], IRON[2], IRON[3]))
    p.shape(at((0, 17), (3, 17), (3, 65), (0, 65)), IRON[1], within=blade)
    for y, side in ((24, 1), (37, -1), (50, 1)):
        p.shape(at((side * 3, y), (-side * 0.6, y + 3), (side, y + 6), (side * 0.2, y + 10), (side * 3, y + 9)), RUST[1], within=blade)
    p.shape(at((-1.3, 4), (1.3, 4), (1.3, 15), (-1.3, 15)), RUST)
    p.shape(at((-12, 18), (-10, 14), (10, 14), (12, 18), (8, 16.6), (-8, 16.6)), (IRON[0], IRON[2], IRON[3]))
    p.disc(p.width / 2, 3.2 * unit, 2.8 * unit, (IRON[0], IRON[2], IRON[3]))
    if rag and height > 100:
        p.shape(at((4, 14), (8, 14), (9, 24), (11, 34), (8, 30), (7, 38), (5, 26)), (RED[0], RED[1], RED[2]))
    return p.outline()


def sky():
    """Behind the town with the bell's tower, where he is going, the sun has stopped."""
    p = scenery.glowing(DUSK, (471, 216), 0.02, 0.82, reach=190, strength=0.42)
    line = 222 + scenery.waves(640, 1, (1, 6), (3, 4), (9, 1))
    scenery.town(p, line, ("b45a48", "d8845c"), 34, 6, "f8c484", 22)
    scenery.belfry(p, 471, line[471] + 4, 30, ("a44c42", "d8845c"), "f8c484")
    scenery.ridge(p, line, "b45a48", "d8845c")
    return p


def clouds():
    p = Picture(320, 96)
    for x, y, width in ((90, 30, 150), (230, 62, 130), (70, 84, 90)):
        scenery.cloud(p, x, y, width, ("34101a", "9c2c26"))
    return p


def lightning():
    """So far off that it strikes beyond the town."""
    p, dice = Picture(72, 228), random.Random(4)
    points = [(36, 0)]
    while points[-1][1] < 227:
        x, y = points[-1]
        points.append((min(max(x + dice.randint(-9, 9), 24), 48), min(y + dice.randint(9, 17), 227)))
    for x, y in points[2:-3:3]:
        side = dice.choice((-1, 1))
        p.line([(x, y), (x + side * 9, y + 11), (x + side * 12, y + 24), (x + side * 21, y + 33)], "c8c4e4")
    for aside, tone in ((-1, "c8c4e4"), (1, "c8c4e4"), (0, "ffffff")):
        p.line([(x + aside, y) for x, y in points], tone)
    return p


def field(height, base, tones, count, size, seed):
    """A skyline of barrows that bristle with swords."""
    p = Picture(640, height)
    body, rim = tones
    line = base + scenery.waves(640, seed, (2, 14), (5, 6), (17, 1))
    dice = random.Random(seed)
    for x in dice.sample(range(14, 626), count):
        long, lean = size * dice.uniform(0.6, 1.3), dice.uniform(-0.35, 0.35)
        top = (x + long * math.sin(lean), line[x] - long * math.cos(lean))
        guard = (x + (top[0] - x) * 0.74, line[x] + (top[1] - line[x]) * 0.74)
        arm = (long * 0.18 * math.cos(lean), long * 0.18 * math.sin(lean))
        for aside in range(1 + size // 24):
            p.line([(x + aside, line[x] + 3), (top[0] + aside, top[1])], body)
            p.line([(guard[0] - arm[0], guard[1] - arm[1] + aside), (guard[0] + arm[0], guard[1] + arm[1] + aside)], body)
    scenery.ridge(p, line, body, rim)
    return p


def tuft():
    p = Picture(28, 20)
    dice = random.Random(2)
    for blade in range(15):
        x, lean = 7 + blade, dice.uniform(-6, 6) + blade - 7
        p.line([(x, 20), (x + lean * 0.3, 13), (x + lean * 0.6, dice.randrange(2, 10))], GRASS[blade % 3])
    return p


def shield():
    p = Picture(30, 26)
    face = p.disc(15, 15, 13, RUST)
    p.disc(15, 15, 10, (RED[0], RED[1], RED[1]))
    p.disc(15, 15, 3.5, IRON[1:4])
    p.line([(20, 3), (17, 8), (20, 11)], IRON[0], within=face)
    return p.outline()


def helmet():
    """On a spear, as a grave's sign."""
    p = Picture(20, 72)
    p.box(9, 12, 3, 60, WOOD[1:4])
    p.shape([(3, 20), (3, 8), (7, 2), (13, 2), (17, 8), (17, 20)], IRON[1:4])
    p.box(5, 10, 11, 2, IRON[0])
    p.shape([(12, 14), (17, 13), (17, 20), (13, 20)], RUST[1])
    return p.outline()


def cairn():
    p = Picture(52, 44)
    for x, y, radius in ((9, 37, 8), (25, 36, 10), (42, 37, 8), (17, 25, 8), (33, 24, 8), (25, 14, 7)):
        p.disc(x, y, radius, (STONE[2], STONE[3], STONE[5]))
    p.disc(25, 5, 4, BONE[1:4])
    p.plot(23, 4, ["x x"], {"x": STONE[0]})
    return p.outline()


def pennant(frame):
    """A torn flag on its lance, in a wind from the right."""
    p = Picture(56, 112)
    p.box(50, 4, 3, 108, WOOD[1:4])
    p.shape([(49, 6), (51.5, -1), (54, 6)], IRON[1:4])

    def edge(top, far):
        return [(50 - x, top + (22 - top) * x / 90 + x / 14 * math.sin(x / 7 - frame * math.pi / 2)) for x in range(0, far, 3)]
    p.shape(edge(10, 48) + edge(22, 30)[-1:] + edge(34, 42)[::-1], (RED[0], RED[1], RED[2]))
    return p.outline()


def draw():
    tiles = {"sky": sky(), "far-buildings": field(256, 122, ("84383c", "b0584a"), 70, 16, 2),
             "near-arcade": field(224, 108, ("64404a", "94605a"), 22, 34, 5),
             "backdrop": scenery.fieldstones(128, 128, ("3e3236", "544646", "5c4e4c", "6c5c56"), 8, 20)}
    for name, picture in tiles.items():
        picture.save("world/hill/" + name, pivot=[0, 1])
    clouds().save("world/hill/clouds", pivot=[0.5, 0.5])
    lightning().save("world/hill/lightning", pivot=[0.5, 0])
    for name, picture in {"tuft": tuft(), "shield": shield(), "helmet": helmet(), "cairn": cairn()}.items():
        picture.save("world/hill/" + name, pivot=[0.5, 0.08])
    for frame in range(4):
        pennant(frame).save(f"world/hill/pennant/{frame + 1}", pivot=[0.92, 0.03])
    sword(44).save("world/hill/sword", pivot=[0.5, 0.1])
    sword(232).save("world/hill/great-sword", pivot=[0.5, 0.05])
