"""The pilgrim: a round iron mask under a torn hood with a broken ring of candles, dark cloth, a red scarf, a long sword."""
import numpy

from paint import BONE, CLOTH, FLAME, GOLD, INK, IRON, LEATHER, RED, SKIN, Picture, inside

DARK, SHADE, COLD, PALE = CLOTH
STEEL = (IRON[1], IRON[2], IRON[3])


def candle(p, x, foot, height):
    """A candle of the crown, its flame above it; one of height 1 is a stump that went out."""
    p.line([(x, foot), (x, foot - height + 1)], BONE[3])
    p.line([(x + 1, foot), (x + 1, foot - height + 1)], BONE[1])
    if height > 1:
        p.plot(x, foot - height - 3, ("a", "ba", "cb", "cb"), {"a": FLAME[1], "b": FLAME[2], "c": FLAME[3]})


def head():
    """From the side: a round mask looks out of a torn hood, and round both hangs a ring of candles, broken in front."""
    p = Picture(31, 32)
    p.line([(3, 12), (7, 9), (14, 7), (21, 7)], GOLD[0])            # the ring's far side
    for x, foot, height in ((9, 8, 3), (16, 7, 4)):
        candle(p, x, foot, height)
    hood = p.shape([(7, 19), (8, 14), (11, 11), (15, 10), (20, 11), (23, 15), (23, 21), (20, 27), (21, 30), (17, 28), (14, 31),
                    (12, 28), (8, 31), (7, 27), (3, 28), (6, 24)], (DARK, COLD, PALE))
    p.line([(10, 15), (9, 20), (7, 26)], SHADE, within=hood)
    p.line([(12, 16), (11, 22), (11, 28)], SHADE, within=hood)
    p.disc(18, 21, 7.4, INK, within=hood)                           # its shadow on the mask
    mask = p.disc(18.5, 21, 6.2, (IRON[2], IRON[3], IRON[4]))
    p.shape([(20, 24), (26, 17), (26, 28), (15, 29)], IRON[2], within=mask)
    p.line([(16, 20), (24, 20)], INK)                               # the slit
    p.dot(21, 20, FLAME[1])
    for x, y in ((18, 23), (20, 23), (22, 23), (19, 25), (21, 25)):
        p.dot(x, y, IRON[0])
    for x, foot, height in ((3, 13, 4), (11, 16, 5), (26, 9, 5)):
        candle(p, x, foot, height)
    p.line([(2, 13), (4, 15), (8, 16), (14, 16), (18, 15)], GOLD[3])
    p.line([(3, 15), (8, 17), (14, 17), (18, 16)], GOLD[1])
    p.line([(22, 7), (26, 9), (28, 10)], GOLD[2])
    candle(p, 18, 14, 1)
    return p.outline()


def wisp():
    """Smoke and sparks that the crown's candles leave behind."""
    p = Picture(9, 20)
    for y, tone in enumerate(("c9c0ab18", "c9c0ab20", "c9c0ab28", "c9c0ab30", "c9c0ab38", "ffe49a40", "ffe49a48", "ffe49a58", "ffc94f68",
                              "ffc94f78", "ee7a2c88", "ee7a2c98")):
        x = 4 + 1.6 * numpy.sin(y * 0.75)
        p.line([(x, y + 4), (x + (1 if 2 < y < 9 else 0), y + 4)], tone)
    p.dot(2, 3, "ffc94fa0")
    p.dot(6, 8, "ffc94fc0")
    return p


def trunk():
    p = Picture(22, 27)
    body = p.shape([(5, 4), (14, 3), (18, 7), (18, 14), (16, 19), (16, 25), (5, 25), (5, 18), (3, 11)],
                   (DARK, SHADE, COLD))
    p.shape([(12, 8), (18, 8), (18, 25), (13, 25)], DARK, within=body)
    p.line([(7, 9), (8, 15), (7, 20)], DARK, within=body)           # folds
    p.line([(10, 10), (11, 16)], COLD, within=body)
    p.line([(5, 6), (11, 13), (16, 18)], LEATHER[2], within=body)   # the strap
    p.line([(5, 7), (11, 14), (16, 19)], LEATHER[1], within=body)
    wrap = p.shape([(4, 1), (16, 0), (18, 4), (13, 7), (7, 7), (3, 5)], (RED[0], RED[1], RED[2]))
    p.line([(6, 4), (11, 5), (16, 3)], RED[0], within=wrap)
    return p.outline()


def upper_arm(front):
    p = Picture(11, 17)
    p.shape([(3, 2), (8, 2), (8, 14), (3, 14)], (DARK, SHADE, COLD) if front else (INK, DARK, SHADE))
    if front:                                                       # a plate over the shoulder of the sword arm
        plate = p.shape([(2, 1), (8, 1), (10, 4), (10, 8), (6, 9), (1, 8), (1, 4)], STEEL)
        p.line([(2, 6), (9, 6)], IRON[0], within=plate)
        p.line([(2, 2), (5, 1)], IRON[4], within=plate)
    return p.outline()


def forearm(front):
    p = Picture(10, 17)
    tones = (LEATHER[0], LEATHER[1], LEATHER[2]) if front else (INK, LEATHER[0], LEATHER[1])
    p.shape([(2, 1), (7, 1), (7, 11), (3, 11)], tones)
    p.line([(3, 4), (6, 4)], tones[0])
    p.line([(3, 8), (6, 8)], tones[0])
    hand = (SKIN[0], SKIN[1], SKIN[2]) if front else (SKIN[0], SKIN[0], SKIN[1])
    p.shape([(3, 11), (7, 11), (8, 13), (7, 16), (3, 16)], hand)
    return p.outline()


def hips():
    p = Picture(17, 9)
    p.shape([(2, 1), (15, 1), (15, 6), (12, 8), (4, 8), (2, 6)], (DARK, SHADE, COLD))
    p.box(1, 1, 14, 3, (LEATHER[0], LEATHER[1], LEATHER[2]))        # belt
    p.box(10, 1, 3, 3, (GOLD[1], GOLD[2], GOLD[3]))
    return p.outline()


def thigh(front):
    p = Picture(12, 17)
    p.shape([(2, 1), (10, 1), (9, 15), (3, 15)], (DARK, SHADE, COLD) if front else (INK, DARK, SHADE))
    return p.outline()


def shin(front):
    p = Picture(10, 16)
    tones = (LEATHER[0], LEATHER[1], LEATHER[3]) if front else (INK, LEATHER[0], LEATHER[1])
    p.shape([(2, 1), (8, 1), (8, 5), (7, 15), (3, 15), (2, 6)], tones)
    if front:
        p.box(2, 1, 6, 4, STEEL)                                    # knee plate
        p.line([(3, 9), (7, 10)], LEATHER[0])
        p.line([(3, 12), (6, 13)], LEATHER[0])
    return p.outline()


def foot(front):
    p = Picture(13, 7)
    p.shape([(1, 1), (6, 1), (12, 4), (12, 6), (1, 6)],
            (LEATHER[0], LEATHER[1], LEATHER[3]) if front else (INK, LEATHER[0], LEATHER[1]))
    return p.outline()


def skirt():
    """The front panel of the habit, from the belt to the knee, torn."""
    p = Picture(23, 25)
    cloth = p.shape([(5, 1), (16, 1), (19, 9), (20, 17), (18, 21), (17, 17), (15, 23), (13, 18), (11, 22), (9, 17),
                     (6, 21), (3, 16), (3, 9)], (DARK, SHADE, COLD))
    p.line([(8, 4), (7, 10), (6, 17)], COLD, within=cloth)
    p.line([(10, 4), (10, 10), (9, 16)], DARK, within=cloth)
    p.line([(13, 3), (14, 10), (14, 20)], DARK, within=cloth)
    p.line([(15, 5), (17, 12), (18, 18)], DARK, within=cloth)
    return p.outline()


def tail():
    """The back panel: longer, hangs behind the legs and streams when running."""
    p = Picture(19, 31)
    cloth = p.shape([(5, 1), (14, 1), (15, 10), (17, 20), (15, 26), (13, 22), (12, 29), (9, 24), (7, 28), (5, 22),
                     (1, 25), (3, 12)], (INK, DARK, SHADE))
    p.line([(6, 4), (5, 12), (4, 22)], COLD, within=cloth)
    p.line([(10, 5), (10, 14), (11, 25)], INK, within=cloth)
    return p.outline()


def scarf(end):
    """Two lengths of red cloth that trail behind the neck."""
    p = Picture(19, 11) if not end else Picture(19, 12)
    if end:
        cloth = p.shape([(1, 3), (8, 1), (18, 3), (18, 8), (10, 8), (5, 11), (6, 8), (1, 9), (4, 6)], (RED[0], RED[1], RED[2]))
        p.line([(6, 5), (17, 5)], RED[0], within=cloth)
    else:
        cloth = p.shape([(1, 2), (18, 1), (18, 7), (1, 9)], (RED[0], RED[1], RED[2]))
        p.line([(2, 6), (17, 4)], RED[0], within=cloth)
        p.line([(3, 3), (12, 2)], RED[3], within=cloth)
    return p.outline()


def sword(stuck=False):
    """Points right; the hand holds it near the left end. Half of a stuck one is in the wall or the ground."""
    p = Picture(64, 13)
    p.shape([(15, 4), (55, 4), (62, 6.5), (55, 9), (15, 9)], (IRON[2], IRON[3], IRON[4]))
    p.line([(17, 6), (50, 6)], IRON[1])                             # fuller
    p.line([(17, 7), (56, 7)], IRON[3])
    p.box(12, 1, 3, 11, (GOLD[0], GOLD[1], GOLD[2]))                # guard
    p.dot(12, 1, GOLD[3])
    p.box(4, 5, 8, 3, (LEATHER[0], LEATHER[1], LEATHER[2]))         # grip
    p.disc(3, 6.5, 2, (GOLD[0], GOLD[1], GOLD[2]))                  # pommel
    p.outline()
    if stuck:
        p.erase(inside([(33, 0), (64, 0), (64, 13), (31, 13), (34, 8), (31, 5)], p.width, p.height))
    return p


def flask():
    p = Picture(8, 12)
    glass = p.shape([(2, 4), (6, 4), (7, 7), (6, 11), (2, 11), (1, 7)], (RED[0], RED[2], RED[3]))
    p.dot(3, 6, GOLD[3], within=glass)
    p.box(3, 1, 2, 3, (GOLD[0], GOLD[1], GOLD[2]))
    return p.outline()


def draw():
    pictures = {"head": head(), "trunk": trunk(), "hips": hips(), "skirt": skirt(), "tail": tail(), "scarf": scarf(False),
                "scarf-end": scarf(True), "sword": sword(), "sword-stuck": sword(stuck=True), "flask": flask(),
                "wisp": wisp()}
    for side in ("front", "back"):
        front = side == "front"
        pictures.update({"upper-arm-" + side: upper_arm(front), "forearm-" + side: forearm(front),
                         "thigh-" + side: thigh(front), "shin-" + side: shin(front), "foot-" + side: foot(front)})
    for name, picture in pictures.items():
        picture.save("player/zerizazu/" + name)
