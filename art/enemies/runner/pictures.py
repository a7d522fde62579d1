"""A gaunt flagellant under a sackcloth hood: bare ribs, weals, and a scourge that he uses on himself and others."""
from paint import INK, LEATHER, LINEN, RED, SKIN, Picture

BARE = (SKIN[1], SKIN[2], SKIN[3])
FAR = (SKIN[0], SKIN[1], SKIN[2])
HAIR = ("4a1418", "8c2820", "d05a30")


def head(screaming=False):
    """A starved face under a blindfold, and a mane that has not been cut since his vow."""
    p = Picture(43, 31)
    for tip, root in (((1, 10), (24, 8)), ((0, 17), (23, 12)), ((4, 24), (22, 16)), ((9, 30), (22, 19)), ((8, 4), (26, 5)), ((17, 0), (29, 4))):
        p.shape([(root[0], root[1] - 3), tip, (root[0] + 2, root[1] + 4)], HAIR)
    p.shape([(19, 9), (23, 4), (31, 3), (35, 7), (29, 10), (25, 20), (21, 21)], HAIR)
    face = p.shape([(25, 9), (30, 5), (36, 7), (38, 12), (37, 15), (36, 19), (29, 21), (26, 16)], BARE)
    p.shape([(24, 10), (38, 9), (38, 12), (24, 13)], (LINEN[1], LINEN[2], LINEN[3]), within=face)
    p.line([(34, 13), (34, 16)], RED[2])                            # tears of blood
    if screaming:
        p.shape([(31, 14), (38, 13), (39, 19), (36, 27), (30, 25)], INK)
        p.shape([(33, 19), (37, 19), (35, 24), (32, 23)], RED[1])
        for x in (33, 35, 37):
            p.dot(x, 14, LINEN[3])
        p.line([(30, 25), (36, 27)], SKIN[2])
    else:
        p.line([(33, 17), (37, 17)], INK)
        p.line([(34, 18), (36, 18)], RED[1])
    return p.outline()


def trunk():
    p = Picture(20, 26)
    body = p.shape([(4, 4), (9, 1), (15, 2), (18, 7), (16, 13), (13, 18), (14, 24), (6, 24), (6, 17), (3, 10)], BARE)
    for y in (8, 11, 14):
        p.line([(9, y), (13, y + 1), (16, y - 1)], SKIN[1], within=body)    # ribs
    p.line([(4, 7), (8, 12)], RED[2], within=body)                  # weals
    p.line([(5, 11), (9, 16)], RED[1], within=body)
    p.line([(7, 4), (11, 8)], RED[1], within=body)
    return p.outline()


def hips():
    p = Picture(17, 12)
    p.shape([(3, 1), (14, 1), (15, 6), (12, 8), (10, 10), (7, 8), (4, 10), (2, 6)], (LINEN[0], LINEN[1], LINEN[2]))
    p.line([(2, 2), (14, 2)], LEATHER[3])
    return p.outline()


def rags():
    """What is left of the cloth, behind."""
    p = Picture(15, 23)
    cloth = p.shape([(3, 1), (12, 1), (13, 10), (11, 20), (9, 14), (7, 21), (5, 14), (2, 17), (2, 7)], (LINEN[0], LINEN[0], LINEN[1]))
    p.line([(8, 3), (8, 13)], INK, within=cloth)
    return p.outline()


def limb(width, length, front, knot=False):
    p = Picture(width + 2, length + 4)
    tones = BARE if front else FAR
    p.shape([(1, 1), (1 + width, 1), (width, 1 + length // 2), (width, length + 3), (2, length + 3), (2, 1 + length // 2)], tones)
    if knot:
        p.box(1, 1, width, 3, tones)
    return p.outline()


def forearm(front):
    """With long fingers, wrapped in a stained bandage."""
    p = Picture(9, 21)
    tones = BARE if front else FAR
    p.shape([(2, 1), (7, 1), (6, 12), (3, 12)], tones)
    p.box(2, 7, 4, 4, (LINEN[1], LINEN[2], LINEN[3]) if front else (LINEN[0], LINEN[1], LINEN[2]))
    p.dot(4, 8, RED[2])
    p.dot(4, 9, RED[1])
    p.shape([(3, 12), (7, 12), (8, 16), (6, 19), (5, 16), (4, 19), (2, 16)], tones)
    return p.outline()


def foot(front):
    p = Picture(12, 6)
    p.shape([(1, 1), (5, 1), (11, 3), (11, 5), (1, 5)], BARE if front else FAR)
    return p.outline()


def scourge():
    """Points right: a short grip and three knotted thongs."""
    p = Picture(37, 17)
    p.box(1, 7, 10, 3, (LEATHER[0], LEATHER[2], LEATHER[3]))
    for row in (((11, 8), (20, 4), (28, 3), (35, 5)), ((11, 8), (20, 9), (29, 8), (35, 10)), ((11, 8), (19, 12), (27, 13), (33, 15))):
        p.line(row, LEATHER[2])
        p.dot(*row[1], RED[2])
        p.dot(*row[2], RED[2])
        p.dot(*row[3], RED[3])
    return p.outline()


def draw():
    pictures = {"head": head(), "head-screaming": head(screaming=True), "trunk": trunk(), "hips": hips(), "rags": rags(),
                "scourge": scourge()}
    for side in ("front", "back"):
        front = side == "front"
        pictures.update({"upper-arm-" + side: limb(5, 11, front, knot=True), "forearm-" + side: forearm(front),
                         "thigh-" + side: limb(7, 13, front), "shin-" + side: limb(5, 13, front, knot=True),
                         "foot-" + side: foot(front)})
    for name, picture in pictures.items():
        picture.save("enemies/runner/" + name)
