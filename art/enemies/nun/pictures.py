"""An old nun, bent double under a starched cornette, with a censer on a chain."""
from paint import ASH, FLAME, GOLD, INK, IRON, LINEN, RED, SKIN, Picture

HABIT = ("1a1418", "2e2329", "4b3a3e")
HABIT_BACK = (INK, "1a1418", "2e2329")


def head():
    p = Picture(27, 25)
    wing = p.shape([(1, 2), (8, 4), (14, 9), (15, 15), (9, 14), (3, 9)], (LINEN[1], LINEN[2], LINEN[3]))
    p.line([(2, 4), (9, 9), (13, 14)], LINEN[1], within=wing)
    p.shape([(8, 8), (16, 5), (21, 8), (21, 13), (17, 22), (9, 22), (6, 15)], (LINEN[1], LINEN[2], LINEN[3]))
    brow = p.shape([(10, 6), (16, 1), (25, 4), (22, 9), (15, 9)], (LINEN[1], LINEN[2], LINEN[3]))
    p.line([(12, 7), (17, 4), (23, 5)], LINEN[1], within=brow)
    face = p.shape([(15, 10), (21, 9), (22, 12), (24, 15), (21, 16), (21, 19), (17, 20), (14, 16)], (SKIN[0], SKIN[1], SKIN[2]))
    p.line([(18, 12), (20, 12)], INK, within=face)
    p.dot(19, 12, RED[3])
    p.line([(18, 17), (21, 17)], INK, within=face)
    p.dot(16, 14, SKIN[0], within=face)
    return p.outline()


def veil():
    p = Picture(19, 31)
    cloth = p.shape([(6, 1), (16, 2), (17, 10), (15, 20), (12, 28), (10, 24), (7, 29), (5, 23), (2, 25), (2, 12)], HABIT_BACK)
    p.line([(7, 4), (5, 14), (4, 22)], HABIT[2], within=cloth)
    p.line([(12, 4), (11, 15), (10, 22)], INK, within=cloth)
    return p.outline()


def trunk():
    p = Picture(27, 25)
    back = p.shape([(4, 6), (11, 1), (20, 1), (24, 6), (24, 12), (20, 23), (7, 23), (3, 14)], HABIT)
    p.shape([(15, 2), (23, 5), (22, 12), (18, 23), (13, 23), (14, 10)], (ASH[1], ASH[2], ASH[3]), within=back)   # scapular
    p.line([(17, 6), (17, 14), (16, 22)], ASH[1], within=back)
    p.line([(7, 7), (6, 13), (9, 20)], HABIT[0], within=back)
    p.box(6, 20, 15, 2, (RED[0], RED[1], RED[2]))                   # cord
    return p.outline()


def habit():
    p = Picture(39, 37)
    cloth = p.shape([(11, 1), (26, 1), (30, 10), (34, 22), (37, 31), (34, 35), (31, 32), (28, 35), (24, 32), (20, 35), (16, 32),
                     (12, 35), (8, 32), (4, 35), (1, 30), (5, 18), (8, 8)], HABIT)
    p.shape([(18, 1), (25, 1), (28, 14), (30, 25), (27, 28), (24, 25), (21, 29), (18, 24)], (ASH[1], ASH[2], ASH[3]), within=cloth)
    p.line([(22, 3), (23, 13), (24, 23)], ASH[1], within=cloth)
    for x, far in ((13, 7), (16, 13), (31, 33), (28, 34)):
        p.line([(x if x < 20 else 27, 5), ((x + far) / 2, 18), (far, 32)], HABIT[0], within=cloth)
    p.line([(10, 9), (6, 22), (4, 30)], HABIT[2], within=cloth)
    p.line([(25, 4), (27, 10)], RED[2], within=cloth)               # the cord's end
    p.line([(27, 10), (27, 16)], RED[1], within=cloth)
    return p.outline()


def habit_kneeling():
    p = Picture(41, 27)
    cloth = p.shape([(12, 1), (27, 1), (33, 9), (38, 18), (39, 24), (35, 25), (30, 23), (25, 25), (19, 23), (13, 25), (8, 23),
                     (3, 25), (1, 21), (5, 11)], HABIT)
    p.shape([(19, 1), (26, 1), (31, 10), (33, 18), (29, 20), (24, 18), (20, 20)], (ASH[1], ASH[2], ASH[3]), within=cloth)
    p.line([(13, 5), (9, 14), (4, 22)], HABIT[0], within=cloth)
    p.line([(17, 5), (15, 14), (13, 22)], HABIT[0], within=cloth)
    p.line([(10, 6), (5, 16)], HABIT[2], within=cloth)
    return p.outline()


def habit_heap():
    """What is left when nobody holds it up."""
    p = Picture(49, 16)
    cloth = p.shape([(14, 2), (22, 1), (30, 4), (38, 6), (45, 11), (47, 14), (1, 14), (3, 10), (8, 7)], HABIT)
    p.shape([(22, 5), (31, 6), (36, 10), (30, 13), (21, 11)], (ASH[1], ASH[2], ASH[3]), within=cloth)
    p.line([(13, 6), (19, 9), (16, 13)], HABIT[0], within=cloth)
    p.line([(38, 8), (36, 13)], HABIT[0], within=cloth)
    p.line([(18, 4), (25, 7), (24, 13)], RED[1], within=cloth)
    return p.outline()


def upper_arm(front):
    p = Picture(12, 16)
    p.shape([(3, 1), (9, 1), (10, 14), (2, 14)], HABIT if front else HABIT_BACK)
    return p.outline()


def forearm(front):
    p = Picture(15, 19)
    sleeve = p.shape([(4, 1), (10, 1), (13, 11), (11, 14), (8, 11), (5, 14), (2, 10)], HABIT if front else HABIT_BACK)
    p.line([(6, 4), (5, 11)], HABIT[0], within=sleeve)
    hand = (SKIN[0], SKIN[2], SKIN[3]) if front else (SKIN[0], SKIN[1], SKIN[2])
    p.shape([(6, 11), (9, 11), (10, 15), (8, 18), (6, 17)], hand)
    return p.outline()


def shoe():
    p = Picture(12, 7)
    p.shape([(1, 1), (6, 1), (11, 4), (11, 6), (1, 6)], (INK, "2a1c1c", "5a4034"))
    return p.outline()


def chain():
    """Hangs down; links of iron."""
    p = Picture(5, 14)
    for y in range(1, 13, 4):
        p.plot(1, y, (".a.", "a.b", ".b.", ".c."), {"a": IRON[4], "b": IRON[3], "c": IRON[2]})
    return p.outline()


def censer():
    """Hangs from its ring: pierced gold over glowing coal."""
    p = Picture(17, 21)
    p.shape([(8, 1), (10, 1), (11, 5), (7, 5)], (GOLD[0], GOLD[1], GOLD[2]))
    body = p.shape([(6, 5), (12, 5), (15, 9), (15, 13), (11, 18), (7, 18), (3, 13), (3, 9)], (GOLD[0], GOLD[1], GOLD[2]))
    p.line([(3, 11), (15, 11)], GOLD[0], within=body)
    for x, y in ((5, 9), (8, 8), (11, 9), (13, 9), (6, 14), (9, 14), (12, 13)):
        p.dot(x, y, FLAME[1])
        p.dot(x, y - 1, FLAME[2])
    p.line([(4, 7), (7, 6)], GOLD[3], within=body)
    p.box(7, 18, 4, 2, (GOLD[0], GOLD[1], GOLD[2]))
    return p.outline()


def oil(frame):
    """Boiling oil on the floor, with low flames that wander over it."""
    p = Picture(44, 18)
    for flame, x in enumerate(range(8, 38, 7)):
        high = (5, 9, 13, 8)[(frame + flame * 3) % 4]
        p.shape([(x - 3, 15), (x + (frame + flame) % 3 - 1, 15 - high), (x + 3, 15)], FLAME[1])
        p.shape([(x - 1.5, 15), (x, 15 - high * 0.6), (x + 1.5, 15)], FLAME[2])
    pool = p.shape([(0, 18), (5, 14), (38, 14), (44, 18)], (GOLD[0], GOLD[0], GOLD[1]))
    for x in range(6 + frame * 2, 38, 9):
        p.line([(x, 15), (x + 2, 15)], GOLD[2], within=pool)
    return p


def draw():
    for frame in range(4):
        oil(frame).save(f"effects/oil/{frame + 1}", pivot=[0.5, 0])
    pictures = {"head": head(), "veil": veil(), "trunk": trunk(), "habit": habit(), "habit-kneeling": habit_kneeling(),
                "habit-heap": habit_heap(), "shoe": shoe(), "chain": chain(),
                "censer": censer()}
    for side in ("front", "back"):
        pictures.update({"upper-arm-" + side: upper_arm(side == "front"), "forearm-" + side: forearm(side == "front")})
    for name, picture in pictures.items():
        picture.save("enemies/nun/" + name)
