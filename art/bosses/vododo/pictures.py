"""Vododo, the founder who fell into his own mould: a cracked bell for a head, green bronze for skin, and the melt still
glowing inside. His sword was never quenched."""
import math

import limbs
from paint import ASH, FLAME, GOLD, INK, IRON, RED, Picture, zoomed

BRONZE = ["173230", "2c5f55", "55a08a", "a5dcbc"]
APRON = ["4a4044", "8d8178", "c9c0ab", "f0e8d0"]
CLAY = ["1e1618", "2e2121", "43302b", "5c4236"]


def bell_outline(middle, top, width, height):
    side = [(0.2, 0), (0.42, 0.08), (0.54, 0.25), (0.6, 0.55), (0.74, 0.8), (1, 0.94), (1, 1)]
    return [(middle + way * x * width / 2, top + y * height) for way in (1, -1) for x, y in side[::way]]


def head():
    p = Picture(26, 28)
    p.disc(13, 4, 3, tuple(GOLD[:3]))
    p.erase(p.disc(13, 3.7, 1.4, INK))
    p.shape([(8, 22), (18, 22), (15, 27), (11, 27)], (FLAME[1], FLAME[2], FLAME[3]))
    bell = p.shape(bell_outline(13, 5, 24, 18), tuple(BRONZE[1:]))
    p.shape([(15, 5), (26, 5), (26, 23), (20, 23), (17, 16)], BRONZE[1], within=bell)
    p.line([(9.5, 8), (8.5, 15), (6, 20)], BRONZE[3], within=bell)
    for y in (9, 20):
        p.shape([(0, y), (26, y), (26, y + 1.5), (0, y + 1.5)], tuple(GOLD[1:]), within=bell)
    p.shape([(12, 12.5), (20, 13), (20, 15), (16.5, 15), (17.5, 23), (15.5, 18), (14.5, 15)], (FLAME[1], FLAME[2], FLAME[3]))   # he looks through the crack
    return p.outline()


def trunk():
    p = Picture(24, 27)
    body = p.shape([(2, 5), (8, 2), (17, 2), (22, 5), (20, 13), (16, 19), (17, 25), (7, 25), (8, 19), (4, 12)], tuple(BRONZE[1:]))
    p.shape([(11, 7), (20, 7), (19, 13), (16, 19), (17, 25), (10, 25)], tuple(APRON[1:]))
    p.line([(11, 7), (9, 2)], APRON[2])
    p.line([(7, 6), (8.5, 10), (6.5, 12), (9, 17)], FLAME[2], within=body)
    p.disc(15, 11.5, 2.2, (FLAME[0], FLAME[1], FLAME[2]))
    p.box(7, 20, 10.5, 3, tuple(RED[:3]))
    return p.outline()


def apron():
    p = Picture(26, 26)
    cloth = p.shape([(8, 1), (18, 1), (20, 12), (25, 23), (20, 21), (17, 25), (13, 22), (9, 25), (6, 21), (1, 23), (6, 12)], tuple(APRON[1:]))
    for x, foot in ((10, 6), (13, 13), (16, 20)):
        p.line([(x, 3), (foot, 21)], APRON[1], within=cloth)
    p.shape([(0, 19), (7, 17), (12, 20), (18, 17), (26, 19), (26, 26), (0, 26)], (FLAME[1], ASH[1], ASH[2]), within=cloth)      # the hem smoulders
    return p.outline()


def stole():
    p = Picture(12, 42)
    cloth = p.shape([(5, 1), (11, 1), (10, 20), (9, 41), (6, 36), (1, 40), (3, 20)], tuple(RED[:3]))
    for y in (30, 33):
        p.line([(1, y), (11, y)], GOLD[2], within=cloth)
    return p.outline()


def sword():
    """Points right."""
    p = Picture(48, 15)
    steel = p.shape([(11, 4.5), (40, 4.5), (47, 7.5), (40, 10.5), (11, 10.5)], (FLAME[0], FLAME[1], FLAME[2]))
    p.shape([(15, 7), (38, 6), (45, 7.5), (38, 9), (15, 8)], FLAME[3], within=steel)
    p.box(3, 6.5, 7, 2, tuple(IRON[1:4]))
    p.shape([(8, 5), (11, 1), (13, 1), (11.5, 7.5), (13, 14), (11, 14), (8, 10)], tuple(BRONZE[1:]))
    p.disc(3, 7.5, 2, tuple(GOLD[1:]))
    return p.outline()


def wheel():
    """The sword as it spins."""
    p = Picture(64, 64)
    for start in (0, math.pi):
        for tone, lag, depth in ((FLAME[0], 1.9, 8), (FLAME[1], 1.3, 7), (FLAME[2], 0.7, 5)):
            def rim(step, inward):
                turn = start + lag * step / 10
                return 32 + (31 - inward) * math.cos(turn), 32 + (31 - inward) * math.sin(turn)
            p.shape([rim(step, 0) for step in range(11)] + [rim(step, depth * (1 - step / 10)) for step in range(10, -1, -1)], tone)
    with zoomed(1.3):
        blade = sword()
    p.paste(blade, 1, 22)
    return p


def jet(frame):
    """Melt that shoots out of the floor."""
    p = Picture(30, 76)
    for tone, wide, top in zip(FLAME, (13, 10, 6.5, 3), (1, 8, 20, 38)):
        def edge(y, way):
            return 15 + 2 * math.sin(y / 9 + frame * 2.1) + way * wide * ((y - top) / (76 - top)) ** 0.55 * (0.8 + 0.2 * math.sin(y / 4 + frame * 2.1 + way)), y
        p.shape([edge(y, 1) for y in range(top, 77)] + [edge(y, -1) for y in range(76, top - 1, -1)], tone)
    return p


def mould():
    """The landmark of his hall: the clay mould of a great bell, burst where he came out."""
    p = Picture(232, 200)
    clay = p.shape(bell_outline(116, 8, 228, 192), tuple(CLAY[1:]))
    p.shape([(140, 0), (232, 0), (232, 200), (190, 200), (160, 130)], CLAY[1], within=clay)
    for y in (40, 84, 128, 172):
        p.shape([(0, y), (232, y), (232, y + 7), (0, y + 7)], (IRON[0], IRON[0], IRON[1]), within=clay)
        for x in range(8, 232, 14):
            p.disc(x, y + 3.5, 1.4, IRON[1], within=clay)
    hole = [(112, 62), (126, 84), (122, 100), (144, 126), (140, 160), (152, 200), (80, 200), (92, 158), (86, 130), (106, 104), (102, 84)]
    p.shape(hole, (RED[1], "140c10", RED[1]))
    for crack in ([(112, 62), (118, 44), (110, 28)], [(144, 126), (160, 112), (164, 96)], [(86, 130), (70, 118), (72, 102)], [(92, 158), (62, 164), (48, 186)]):
        p.line(crack, FLAME[0])
    p.box(102, 0, 28, 10, tuple(IRON[:3]))
    return p


def chain():
    """Two links of the chain that holds the clapper; it repeats upwards."""
    p = Picture(32, 64)
    p.shape([(9, 6), (23, 6), (30, 14), (30, 42), (23, 50), (9, 50), (2, 42), (2, 14)], tuple(BRONZE[:3]))
    p.erase(p.box(10, 14, 12, 28, INK))
    for top in (-26, 38):
        p.box(12, top, 8, 44, tuple(BRONZE[1:]))
    return p


def draw():
    with zoomed(2):
        pictures = {"head": head(), "trunk": trunk(), "apron": apron(), "stole": stole(), "sword": sword()}
        for side in limbs.SIDES:
            front = side == "front"
            skin, gold = limbs.tones(BRONZE, front), limbs.tones(GOLD, front)
            pictures.update({"upper-arm-" + side: limbs.limb(4, 11, skin), "forearm-" + side: limbs.forearm(4, skin, limbs.tones(FLAME, front), gold),
                             "thigh-" + side: limbs.limb(5, 14, skin), "shin-" + side: limbs.limb(4, 14, skin, gold),
                             "foot-" + side: limbs.foot(10, skin)})
    limbs.save("bosses/vododo", pictures)
    pictures["sword"].save("bosses/vododo/sword", pivot=[0.5, 0.5])
    wheel().save("bosses/vododo/wheel", pivot=[0.5, 0.5])
    for frame in range(3):
        jet(frame).save(f"hazards/melt/{frame + 1}", pivot=[0.5, 0])
    mould().save("bosses/vododo/mould", pivot=[0.5, 0])
    chain().save("bosses/vododo/chain", pivot=[0.5, 0])
