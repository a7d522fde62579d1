"""The penitent: a tall iron helm like a candle snuffer, worn dark cloth, a red scarf and a long sword."""
from paint import CLOTH, GOLD, INK, IRON, LEATHER, RED, SKIN, Picture, inside

DARK, SHADE, COLD, PALE = CLOTH
STEEL = (IRON[1], IRON[2], IRON[3])


def head():
    p = Picture(19, 37)
    cone = p.shape([(5, 1), (7.6, 1), (10, 9), (13, 17), (15, 24), (3, 24), (3, 17), (4, 9)], STEEL)
    p.shape([(9, 4), (16, 24), (11, 24)], IRON[1], within=cone)     # the side that turns away from the light
    p.line([(6, 3), (7, 12), (8, 23)], IRON[1], within=cone)        # seam
    p.line([(5, 4), (4, 17), (4, 22)], IRON[4], within=cone)        # light along the back
    face = p.shape([(3, 23), (16, 23), (16, 29), (13, 34), (6, 34), (3, 30)], STEEL)
    p.shape([(11, 23), (17, 23), (17, 35), (11, 35)], IRON[1], within=face)
    p.line([(9, 26), (15, 26)], INK)                                # the slit
    p.line([(10, 27), (15, 27)], INK)
    for y in (29, 31):
        p.dot(12, y, INK)
        p.dot(14, y, INK)
    p.line([(2, 23), (16, 23)], GOLD[2])
    p.line([(2, 24), (16, 24)], GOLD[0])
    p.dot(3, 23, GOLD[3])
    p.dot(4, 23, GOLD[3])
    p.shape([(4, 0), (8, 0), (8, 3), (4, 3)], (GOLD[0], GOLD[1], GOLD[2]))
    return p.outline()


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
                "scarf-end": scarf(True), "sword": sword(), "sword-stuck": sword(stuck=True), "flask": flask()}
    for side in ("front", "back"):
        front = side == "front"
        pictures.update({"upper-arm-" + side: upper_arm(front), "forearm-" + side: forearm(front),
                         "thigh-" + side: thigh(front), "shin-" + side: shin(front), "foot-" + side: foot(front)})
    for name, picture in pictures.items():
        picture.save("zerizazu/" + name)
