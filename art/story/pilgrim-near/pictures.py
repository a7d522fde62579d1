"""The pilgrim from near, three times as large as he is in play: the same limbs, with what only shows from there."""
import math

import numpy

from grain import dithered, finer, folds, toned
from paint import BONE, CLOTH, FLAME, GOLD, INK, IRON, LEATHER, RED, SKIN, Picture, colour, inside, moved, zoomed
from player.zerizazu import pictures as worn

ZOOM = 3
SUN = "d2683c"  # the light behind him
MATERIALS = [(row, finer(row)) for row in (CLOTH, IRON, LEATHER, RED, GOLD, SKIN, BONE)]


def modelled(p, seed, lying=False, strength=0.9, rim=True):
    """Gives every surface the roundness, the folds and the rim of light for which a small picture has no room."""
    mask = p.mask
    along = mask.T if lying else mask
    first, last = along.argmax(1), along.shape[1] - along[:, ::-1].argmax(1)
    across = (numpy.arange(along.shape[1])[None, :] - first[:, None]) / numpy.maximum(last - first, 1)[:, None] * 2 - 1
    light = -1.5 * across - 0.5 * across ** 2
    light = (light.T if lying else light) + (folds(p.width, p.height, seed, 9, strength).T if lying else
                                             folds(p.height, p.width, seed, 9, strength))
    light = light + dithered(p) * 0.7 - 0.34
    before = p.pixels.copy()
    for tones, fine in MATERIALS:
        for index, tone in enumerate(tones):
            there = (before[..., :3] == colour(tone)[:3]).all(2) & mask
            toned(p, there, fine, index * 2 + light)
    if rim:
        edge = mask & ~moved(mask, 1, 1) & moved(mask, -2, -2)
        p.fill(moved(edge, 1, 1) & mask & ~edge, SUN)
    return p


def ring(p, start, end, tones):
    """A length of the ring that bears his candles, between two angles; 90 is the side that is nearest to us."""
    for step in range(start * 4, end * 4):
        turn = math.radians(step / 4)
        x, y = 46 + 41 * math.cos(turn), 33 + 13 * math.sin(turn) + 5 * math.cos(turn)
        for down, tone in enumerate(tones):
            p.dot(x, y + down, tone)


CANDLES = ((196, 15), (128, 19), (244, 12), (290, 15), (352, 17), (70, 6))  # where on the ring, and how high


def candle(p, turn, height):
    turn = math.radians(turn)
    x, y = 46 + 41 * math.cos(turn), 34 + 13 * math.sin(turn) + 5 * math.cos(turn)
    p.box(x - 3, y - height, 6, height + 2, (BONE[1], BONE[2], BONE[3]))
    p.box(x + 1, y - height + 2, 2, height, BONE[1])
    p.line([(x - 2, y - height + 1), (x - 2, y - height * 0.3)], BONE[3])
    p.line([(x, y - height), (x, y - height + 4)], BONE[3])      # wax that ran down
    p.shape([(x - 4, y), (x + 4, y), (x + 3, y + 4), (x - 3, y + 4)], (GOLD[0], GOLD[1], GOLD[2]))
    return x, y - height


def head():
    """A round mask looks out of a torn hood, and round both hangs a ring of candles, broken in front."""
    p = Picture(93, 96)
    ring(p, 180, 345, (GOLD[1], GOLD[0], INK))
    for turn, height in CANDLES[2:4]:
        candle(p, turn, height)
    hood = p.shape([(20, 58), (22, 46), (27, 37), (35, 31), (45, 29), (56, 31), (64, 37), (69, 46), (70, 60), (67, 72), (61, 80),
                    (64, 90), (58, 86), (51, 84), (47, 92), (42, 94), (37, 85), (31, 88), (24, 94), (21, 82), (9, 85), (15, 76), (18, 68)],
                   (CLOTH[1], CLOTH[2], CLOTH[2]))
    for points in ([(34, 34), (27, 50), (24, 74)], [(43, 32), (34, 46), (31, 80)], [(50, 32), (38, 48), (36, 78)], [(26, 70), (18, 80)]):
        p.line(points, CLOTH[0], within=hood)
        p.line([(x + 1, y) for x, y in points], CLOTH[1], within=hood)
        p.line([(x - 2, y + 1) for x, y in points], CLOTH[3], within=hood)
    modelled(p, 3, rim=False)
    p.disc(54, 63, 22, INK, within=hood)                            # its shadow on the mask
    face = p.disc(56, 63, 18.6, (IRON[1], IRON[3], IRON[4]))
    x, y = p.grid()
    round_light = 5.2 - ((x - 50) * 0.09 + (y - 56) * 0.07) - (((x - 56) ** 2 + (y - 63) ** 2) / 346) ** 3 * 1.6
    toned(p, face, finer(IRON), round_light + folds(96, 93, 8, 3, 0.45) + dithered(p) * 0.6 - 0.3)
    p.line([(60, 45), (62, 56), (62, 70), (59, 81)], IRON[2], within=face)      # the ridge down its middle
    p.line([(61, 45), (63, 56), (63, 70), (60, 81)], IRON[4], within=face)
    p.shape([(42, 58), (56, 59), (74, 57), (74, 62), (56, 63), (43, 62)], INK, within=face)
    p.line([(43, 57), (56, 58), (74, 56)], IRON[4], within=face)
    p.line([(43, 63), (56, 64), (74, 62)], IRON[1], within=face)
    for side, rows in ((49, 3), (67, 2)):                            # holes to breathe through
        for row in range(rows):
            for hole in range(3):
                x, y = side + hole * 4 - row, 69 + row * 4
                p.shape([(x, y), (x + 2, y), (x + 2, y + 2), (x, y + 2)], IRON[0], within=face)
    for step in range(9):                                            # rivets
        turn = math.radians(96 + step * 22)
        p.dot(56 + 16.6 * math.cos(turn), 63 + 16.6 * math.sin(turn), IRON[4])
        p.dot(57 + 16.6 * math.cos(turn), 64 + 16.6 * math.sin(turn), IRON[1])
    p.line([(46, 50), (52, 54), (53, 57)], IRON[1], within=face)     # what blades left on it
    p.line([(47, 50), (53, 54)], IRON[4], within=face)
    p.line([(68, 66), (71, 73)], IRON[1], within=face)
    p.line([(52, 63), (52, 68), (51, 74)], RED[1], within=face)      # rust, like a tear
    p.line([(53, 63), (53, 66)], RED[0], within=face)
    ring(p, 30, 200, (GOLD[3], GOLD[2], GOLD[1], GOLD[0]))
    ring(p, 345, 352, (GOLD[2], GOLD[1], GOLD[0]))
    for turn, height in (CANDLES[0], CANDLES[1], CANDLES[4], CANDLES[5]):
        candle(p, turn, height)
    mask = p.mask
    edge = hood & ~moved(mask, 1, 1)
    p.fill(moved(edge, 1, 1) & hood, SUN)
    return p.outline()


def flame(frame):
    """Stands on its wick."""
    p = Picture(11, 20)
    sway = (0, 1.3, 0.4, -1)[frame]
    high = (15, 13, 16, 14)[frame]
    for size, tone in ((1, FLAME[1] + "d0"), (0.72, FLAME[2]), (0.42, FLAME[3])):
        p.shape([(5.5, 19), (5.5 - 4 * size, 19 - high * 0.28), (5.5 - 2 * size + sway * 0.6, 19 - high * 0.6 * size - 2),
                 (5.5 + sway * 2 * size, 19 - high * size - 2), (5.5 + 2.4 * size + sway * 0.6, 19 - high * 0.55 * size - 2),
                 (5.5 + 4 * size, 19 - high * 0.28)], tone)
    return p


def eye():
    """The ember behind the slit."""
    p = Picture(15, 5)
    p.box(1, 1, 13, 2, FLAME[0] + "a0")
    p.box(4, 1, 7, 2, FLAME[1])
    p.box(6, 1, 3, 2, FLAME[3])
    return p


def sword():
    """Half of it is in the ground."""
    p = Picture(192, 39)
    blade = p.shape([(45, 13), (104, 13), (104, 26), (45, 26)], (IRON[2], IRON[3], IRON[4]))
    p.box(45, 13, 60, 6, IRON[3])
    p.box(45, 20, 60, 6, IRON[2])
    modelled(p, 12, lying=True, strength=0.5, rim=False)
    p.box(48, 18, 50, 3, IRON[1])                                    # the fuller, with what is written in it
    p.line([(48, 21), (98, 21)], IRON[4])
    for x in range(52, 92, 6):
        p.plot(x, 18, (("x x", " x ", "x x"), ("xx ", " xx", "xx "), (" x ", "xxx", " x "))[x // 6 % 3], {"x": GOLD[2]})
    p.line([(45, 13), (104, 13)], IRON[4])
    for x, side in ((62, 13), (81, 25), (90, 13)):                   # notches
        p.shape([(x, side - 1), (x + 4, side - 1), (x + 2, side + 2)] if side < 20 else [(x, side + 1), (x + 4, side + 1), (x + 2, side - 2)],
                INK, within=blade)
    p.shape([(34, 5), (38, 2), (45, 3), (46, 13), (46, 26), (45, 36), (38, 37), (34, 34), (37, 26), (37, 13)], (GOLD[0], GOLD[1], GOLD[2]))
    p.line([(38, 4), (40, 13), (40, 26), (38, 35)], GOLD[3])
    p.disc(41.5, 19.5, 3.4, (RED[0], RED[2], RED[3]))
    p.box(12, 15, 25, 9, (LEATHER[0], LEATHER[1], LEATHER[2]))
    for x in range(14, 36, 4):
        p.line([(x, 15), (x + 3, 23)], LEATHER[0])
        p.line([(x + 1, 15), (x + 4, 23)], LEATHER[3])
    p.disc(8, 19.5, 6.4, (GOLD[0], GOLD[1], GOLD[3]))
    p.disc(8, 19.5, 2.5, GOLD[0])
    p.outline()
    x, y = p.grid()
    p.erase(x > 100 + 2 * numpy.sin(y * 0.9))
    return p


def fist(p, front):
    """Fingers that close around a hilt, at the end of a forearm."""
    skin = SKIN if front else [SKIN[0], SKIN[0], SKIN[1], SKIN[2]]
    p.erase(p.grid()[1] > 32)
    p.shape([(7, 33), (23, 33), (26, 38), (26, 46), (22, 49), (9, 49), (6, 44)], (skin[0], skin[1], skin[2]))
    for x in (7, 12, 17, 21):                                        # each finger, from its knuckle to its tip
        p.shape([(x, 36), (x + 4, 35), (x + 5, 39), (x + 4, 48), (x + 1, 49), (x - 1, 44)], (skin[0], skin[1], skin[2]))
        p.line([(x + 1, 37), (x + 3, 36)], skin[3])
        p.line([(x, 42), (x + 3, 42)], skin[0])
    p.box(5, 30, 20, 4, (LEATHER[0], LEATHER[2], LEATHER[3]))         # the cuff
    p.outline()


def straps(p):
    """Bind the leather of a forearm, each with its buckle."""
    for y in (8, 19):
        p.shape([(5, y), (24, y + 2), (24, y + 6), (5, y + 4)], (LEATHER[0], LEATHER[1], LEATHER[3]), within=p.mask)
        p.box(15, y, 6, 6, (GOLD[0], GOLD[1], GOLD[2]))
        p.box(17, y + 2, 2, 2, LEATHER[0])


def shoulder(p):
    """Three plates that slide over each other, riveted at their edges."""
    mask = p.mask & ~(p.pixels[..., :3] == colour(INK)[:3]).all(2) & (p.grid()[1] < 28)
    for top, left, right in ((2, 6, 25), (10, 3, 30), (18, 3, 30)):
        plate = inside([(left, top), ((left + right) / 2, top - 3), (right, top), (right + 1, top + 9), ((left + right) / 2, top + 12), (left - 1, top + 9)],
                       p.width, p.height) & mask
        x = p.grid()[0]
        toned(p, plate, finer(IRON), 5.8 - (x - left) * 0.15 + folds(p.height, p.width, top, 3, 0.5) + dithered(p) * 0.5)
        p.line([(left, top), ((left + right) / 2, top - 3)], IRON[4], within=mask)
        p.line([(left, top + 8), ((left + right) / 2, top + 11), (right, top + 8)], IRON[0], within=mask)
        for rivet in (left + 3, right - 4):
            p.dot(rivet, top + 3, IRON[4])
            p.dot(rivet + 1, top + 4, IRON[0])
    p.line([(14, 13), (14, 21)], GOLD[2], within=mask)               # the sign of the bell's town
    p.line([(11, 16), (17, 16)], GOLD[2], within=mask)


def breast(p):
    """What his scarf leaves to be seen: a strap with its buckle, and the seams of the habit."""
    mask = p.mask
    for start, end in (((14, 18), (48, 56)),):
        for aside, tone in enumerate((LEATHER[3], LEATHER[2], LEATHER[2], LEATHER[1], LEATHER[0])):
            p.line([(start[0], start[1] + aside), (end[0], end[1] + aside)], tone, within=mask)
    p.box(30, 36, 7, 7, (GOLD[0], GOLD[2], GOLD[3]))
    p.box(32, 38, 3, 3, LEATHER[0])
    for y in range(26, 74, 6):
        p.dot(22, y, CLOTH[3])
        p.dot(22, y + 1, CLOTH[0])


def draw():
    with zoomed(ZOOM):
        small = {"trunk": worn.trunk(), "hips": worn.hips(), "skirt": worn.skirt(), "tail": worn.tail(), "scarf": worn.scarf(False),
                 "scarf-end": worn.scarf(True)}
        for side in ("front", "back"):
            for name, limb in (("upper-arm", worn.upper_arm), ("forearm", worn.forearm), ("thigh", worn.thigh),
                               ("shin", worn.shin), ("foot", worn.foot)):
                small[f"{name}-{side}"] = limb(side == "front")
    for seed, (name, picture) in enumerate(small.items()):
        modelled(picture, seed, lying=name.startswith(("scarf", "foot")), rim=not name.endswith("-back"))
    for side in ("front", "back"):
        fist(small["forearm-" + side], side == "front")
    straps(small["forearm-front"])
    shoulder(small["upper-arm-front"])
    breast(small["trunk"])
    pictures = {**small, "head": head(), "sword": sword(), "eye": eye(), **{f"flame-{frame + 1}": flame(frame) for frame in range(4)}}
    for name, picture in pictures.items():
        picture.save("story/pilgrim-near/" + name)
