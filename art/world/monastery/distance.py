"""What lies behind: the monastery's wall, and the layers that move more slowly than the game."""
import scenery
from paint import Picture, inside, moved
from world.monastery.below import depth, wrapped
from world.monastery.stone import S, WALL, everywhere, masonry, pointed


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


def sky():
    """The furthest layer: a sun with a ring, over burnt hills."""
    p = scenery.glowing(("1d1420", "271823", "341c25", "452226", "5a2a27", "743528", "90452b", "ad5c31", "c77a3e", "dd9d55", "e9bd78"),
                        (430, 272), 0, 0.9, reach=190, strength=0.25)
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


def pieces():
    return {"backdrop": backdrop(), "backdrop-ruined": backdrop(ruined=True), "sky": sky(), "far-buildings": far_buildings(),
            "near-arcade": near_arcade()}
