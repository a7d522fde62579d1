"""Things that break, swing and spring, which look the same in every zone."""
import math

import blades
import boards
import scenery
from paint import ASH, BONE, FLAME, GOLD, INK, IRON, RED, STONE, WOOD, Picture
from world.monastery.stone import BOARD

CLAY = ("5a3424", "8f5a38", "c48c58")


def jar(broken=False):
    p = Picture(30, 34)
    if broken:
        for shard in ([(1, 34), (4, 27), (9, 30), (10, 34)], [(11, 34), (12, 24), (16, 29), (20, 25), (22, 34)], [(24, 34), (28, 29), (29, 34)]):
            p.shape(shard, CLAY)
        return p.outline()
    body = p.shape([(10, 2), (20, 2), (18, 7), (25, 13), (26, 21), (20, 33), (10, 33), (4, 21), (5, 13), (12, 7)], CLAY)
    p.line([(4, 15), (9, 18), (15, 15), (21, 18), (26, 15)], BONE[2], within=body)
    return p.outline()


def cracked():
    """A wall that gives way. Light shows through its cracks."""
    p = scenery.fieldstones(32, 128, (STONE[1], STONE[3], STONE[4], STONE[5]), 3, 13)
    for crack in ([(0, 70), (9, 78), (6, 90), (18, 98), (14, 112), (24, 128)], [(32, 60), (22, 72), (9, 78)],
                  [(18, 98), (32, 92)], [(22, 72), (16, 48), (24, 30), (12, 8)]):
        p.line(crack, INK)
        p.line([(x + 1, y) for x, y in crack], GOLD[2])
    return p


def anchor(links):
    """The post that holds a bridge up, with what is left of its rope."""
    p = Picture(28, 60)
    p.box(10, 6, 9, 54, BOARD[1:4])
    for turn in range(links):
        p.box(7, 18 + turn * 8, 15, 6, GOLD[1:4])
    return p.outline()


def planks():
    p = Picture(192, 14)
    for x in range(0, 192, 16):
        p.box(x, 0, 16, 9, WOOD[2:5])
    boards.edge(p, 0, 0, 192)
    p.box(0, 9, 192, 4, WOOD[0:3])
    for x in (8, 94, 180):
        p.box(x, 0, 4, 13, IRON[1:4])
    return p


def gong():
    p = Picture(36, 64)
    p.line([(18, 0), (18, 32)], IRON[2])
    p.disc(18, 46, 16, GOLD[1:4])
    p.disc(18, 46, 10, (GOLD[3], GOLD[2], GOLD[1]))
    p.disc(18, 46, 4, GOLD[1:4])
    return p.outline()


def chime(tones):
    p = Picture(40, 44)
    p.box(18, 0, 4, 8, IRON[1:4])
    p.disc(20, 39, 4, IRON[1:4])
    body = p.shape([(14, 7), (26, 7), (30, 14), (32, 30), (38, 38), (2, 38), (8, 30), (10, 14)], tones)
    p.line([(6, 31), (34, 31)], tones[0], within=body)
    return p.outline()


def brambles():
    p = Picture(48, 44)
    for twig in range(9):
        turn = math.radians(30 + twig * 15)
        points = [(24 + r * math.cos(turn) + 4 * math.sin(r / 5 + twig), 44 - r * math.sin(turn)) for r in range(0, 42 - abs(twig - 4) * 4, 4)]
        p.line(points, BONE[1])
        for x, y in points[2::2]:
            p.line([(x, y), (x + 2 * (-1) ** twig, y - 2)], RED[3])
    return p.outline()


def hammer():
    p = Picture(64, 256)
    p.box(26, 0, 12, 216, IRON[0:3])
    p.box(3, 208, 58, 40, IRON[1:4])
    p.box(3, 218, 58, 3, IRON[0])
    for x in range(4, 60, 8):
        p.shape([(x, 247), (x + 8, 247), (x + 4, 256)], (RED[1], RED[2], RED[3]))
    return p.outline()


def vent():
    p = Picture(44, 10)
    p.shape([(0, 10), (5, 1), (39, 1), (44, 10)], IRON[0:3])
    for x in range(9, 36, 6):
        p.box(x, 2, 3, 5, FLAME[1])
    return p.outline()


def jet():
    p = Picture(40, 112)
    for inset, tone in enumerate(FLAME):
        side = [(3 + inset * 4 + (112 - y) / 9 * (1 - inset / 5) + 2 * math.sin(y / 5), y) for y in range(112, inset * 16, -4)]
        p.shape(side + [(20, inset * 16)] + [(40 - x, y) for x, y in reversed(side)], tone)
    return p


def coals():
    p = scenery.fieldstones(32, 12, (FLAME[1], RED[0], ASH[0], FLAME[0]), 5, 6)
    p.erase(scenery.grid(p)[0] < 2 + scenery.waves(32, 1, (3, 1.5)))
    return p


def spikes():
    """One unit of a row that rises from slots in the floor."""
    p = Picture(32, 28)
    for x, blood in ((8, 10), (24, 14)):
        p.paste(blades.blade(27, blood=blood), x - 10, 0)
    return p


def slots():
    p = Picture(32, 6)
    p.box(0, 0, 32, 6, IRON[0:3])
    for x in (3, 19):
        p.box(x, 0, 10, 2, RED[2])
    return p


def sluice_wheel():
    p = Picture(288, 288)
    tones = ("1e1a1c", "3a3230", "5a4e46")

    def at(turn, far, aside=0):
        return 144 + far * math.cos(turn) - aside * math.sin(turn), 144 + far * math.sin(turn) + aside * math.cos(turn)
    p.disc(144, 144, 126, tones)
    p.erase(p.disc(144, 144, 110, INK))
    for spoke in range(16):
        turn = spoke * math.pi / 8
        p.shape([at(turn, 104, -3), at(turn, 143, -3), at(turn, 143, 12), at(turn, 136, 4), at(turn, 104, 4)], tones)
        if spoke % 2:
            p.shape([at(turn, 0, -4), at(turn, 112, -4), at(turn, 112, 4), at(turn, 0, 4)], tones)
    p.disc(144, 144, 18, IRON[0:3])
    return p


def furnace():
    p = Picture(224, 272)
    bricks = scenery.fieldstones(224, 272, ("24161a", "4a2c2a", "553430", "70483c"), 7, 12)
    outline = p.shape([(0, 272), (14, 150), (70, 84), (78, 0), (146, 0), (154, 84), (210, 150), (224, 272)], INK)
    p.pixels[outline] = bricks.pixels[outline]
    for inset, tone in enumerate((IRON[1], "3a1014", "741c1c", "b8442a")):
        p.disc(112, 190, 50 - inset * 9, tone)
    for x in range(76, 150, 14):
        p.box(x, 146, 4, 88, IRON[0])
    return p.outline()


def cord():
    p = Picture(4, 8)
    for y in (0, 4):
        p.plot(0, y, ("ogbo", "oggo", "obgo", "oggo"), {"o": WOOD[0], "g": GOLD[2], "b": GOLD[1]})
    return p


def draw():
    standing = {"jar": jar(), "jar-broken": jar(True), "brambles": brambles(), "hammer": hammer(), "vent": vent(), "jet": jet(),
                "coals": coals(), "spikes": spikes(), "slots": slots(), "furnace": furnace(),
                "cracked": cracked(), **{f"anchor-{links}": anchor(links) for links in range(4)}}
    for name, picture in standing.items():
        picture.save("world/mechanisms/" + name, pivot=[0.5, 0])
    for name, picture in {"gong": gong(), "cord": cord(), "chime": chime(GOLD[1:4]), "chime-dull": chime(("2c4a40", "4a7a66", "8ab89a"))}.items():
        picture.save("world/mechanisms/" + name, pivot=[0.5, 1])
    planks().save("world/mechanisms/planks", pivot=[1, 1])
    sluice_wheel().save("world/mechanisms/sluice-wheel", pivot=[0.5, 0.5])
