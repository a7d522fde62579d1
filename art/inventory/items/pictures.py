"""What the player can own, as pop-ups and the inventory show it: 32 by 32 pixels, lit from the upper left."""
from paint import ASH, BONE, CLOTH, FLAME, GOLD, INK, IRON, LEATHER, LINEN, RED, STONE, WOOD, Picture

BLUE = ["131c3a", "22407a", "3f78b8", "9fd0e8"]
GREEN = ["15231a", "2c4a2a", "5c8040", "b0c878"]
VIOLET = ["221430", "452a5e", "7a4f98", "c09ad0"]


def lit(material):
    """The three tones in which a shape of this material is shaded."""
    return tuple(material[1:4])


def key():
    p = Picture(32, 32)
    p.disc(9.5, 9.5, 6.5, (IRON[1], IRON[2], IRON[4]))
    p.erase(hole(p, 9.5, 9.5, 3))
    p.shape([(13, 15), (15, 13), (28, 26), (26, 28)], (IRON[1], IRON[3], IRON[4]))
    p.shape([(24, 22), (27, 19), (29, 21), (26, 24)], (IRON[1], IRON[2], IRON[3]))
    p.shape([(20, 18), (22, 16), (24, 18), (22, 20)], (IRON[1], IRON[2], IRON[3]))
    p.dot(4, 13, GOLD[1])
    p.dot(5, 14, GOLD[1])
    return p.outline()


def hole(p, x, y, radius):
    ring = Picture(p.width, p.height)
    return ring.disc(x, y, radius, INK)


def bead():
    p = Picture(32, 32)
    p.line([(16, 1), (15, 7)], CLOTH[3])
    p.line([(16, 24), (17, 30)], CLOTH[3])
    p.disc(16, 16, 9.5, (BONE[0], BONE[2], BONE[3]))
    p.disc(13, 12.5, 2.2, BONE[4] if len(BONE) > 4 else BONE[3])
    for x, y in ((20, 13), (21, 14), (21, 15), (19, 20), (20, 21)):
        p.dot(x, y, BONE[1])
    p.line([(14, 7), (18, 7)], GOLD[2])
    p.line([(14, 24), (18, 24)], GOLD[1])
    return p.outline()


def tears():
    p = Picture(32, 32)
    for x, y, size in ((11, 15, 5), (21, 12, 4), (19, 23, 3.4)):
        p.disc(x, y, size, (IRON[2], IRON[4], BONE[3]))
        p.shape([(x - size * 0.7, y - size * 0.6), (x, y - size * 2.2), (x + size * 0.7, y - size * 0.6)], (IRON[2], IRON[4], BONE[3]))
        p.dot(x - size / 3, y - size / 4, BONE[3])
    return p.outline()


# ---- beads

def strung(paint):
    """Whatever `paint` draws, on the cord of the rosary."""
    p = Picture(32, 32)
    p.line([(16, 1), (15, 8), (16, 24), (17, 30)], CLOTH[3])
    paint(p)
    return p.outline()


def ball(material, radius):
    def paint(p):
        p.disc(16, 16, radius, (material[0], material[2], material[3]))
        p.disc(16 - radius / 3, 16 - radius / 3, radius / 4, material[3])
        p.line([(16 + radius / 2, 16), (16 + radius / 3, 16 + radius / 2)], material[1])
    return paint


def drop(p):
    p.shape([(16, 6), (22, 18), (10, 18)], lit(RED))
    p.disc(16, 19.5, 6, lit(RED))
    p.disc(14, 18, 1.5, FLAME[3])


def pearl(p):
    ball(IRON[1:], 8)(p)
    p.disc(18, 18, 3.2, (IRON[3], INK, IRON[0]))


def hair(p):
    knot = p.disc(16, 16, 9, lit(LEATHER))
    for step in range(-8, 9, 3):
        p.line([(6, 12 + step), (16, 14 + step), (26, 21 + step)], GOLD[1], knot)
    p.line([(23, 21), (27, 24), (26, 28)], GOLD[1])


def olive(p):
    for y in (13, 16, 19):
        p.disc(16, y, 6, GREEN[2])
    p.shade(p.disc(16, 12, 5.5, GREEN[2]), (BLUE[2], BLUE[3], IRON[4]))
    p.line([(20, 17), (19, 22), (16, 24)], GREEN[1])


def felt(p):
    ball(VIOLET, 8.5)(p)
    for y in range(10, 23, 3):
        p.line([(16, y), (19, y + 1)], LINEN[3])


def finger(p):
    p.shape([(12, 26), (11, 15), (14, 6), (18, 6), (19, 15), (21, 26)], (STONE[4], STONE[5], STONE[6]))
    p.box(14, 7, 3, 3, BONE[3])
    p.line([(12, 14), (17, 14)], STONE[3])
    p.box(11, 19, 10, 3, lit(GOLD))


def bird(p):
    p.shape([(3, 12), (11, 16), (19, 13), (23, 18), (18, 24), (10, 23)], (IRON[2], IRON[3], IRON[4]))
    p.disc(21, 11.5, 4, (IRON[2], IRON[3], IRON[4]))
    p.shape([(24, 10), (30, 13), (24, 14)], GOLD[2])
    p.line([(10, 18), (15, 21), (18, 18)], IRON[1])
    p.dot(21, 10, INK)


def seal(material, strokes):
    def paint(p):
        p.disc(16, 16, 10, lit(GOLD))
        p.disc(16, 16, 7.5, (material[2], material[1], material[0]))
        for stroke in range(strokes):
            p.box(16 - strokes * 2 + stroke * 4 + 1, 12, 2, 8, GOLD[3])
    return paint


def buckle(p):
    p.box(3, 13, 26, 6, lit(LEATHER))
    p.box(9, 9, 14, 14, lit(GOLD))
    p.box(12, 12, 8, 8, LEATHER[2])
    p.box(15, 15, 9, 2, GOLD[3])


def charm(material, outline, marks=(), tone=INK):
    """A bead of any outline, with lines drawn on it."""
    def paint(p):
        p.shape(outline, lit(material))
        for line in marks:
            p.line(line, tone)
    return paint


def marked(material, radius, marks, tone):
    def paint(p):
        ball(material, radius)(p)
        for line in marks:
            p.line(line, tone)
    return paint


STAR = [[(16, 5), (16, 27)], [(5, 16), (27, 16)], [(8, 8), (24, 24)], [(24, 8), (8, 24)]]
CHARMS = {
    "mirror": charm(IRON[1:], [(8, 8), (25, 6), (21, 18), (13, 27)], [[(12, 14), (18, 9)], [(13, 18), (21, 11)]], IRON[4]),
    "gem": charm(GREEN, [(11, 8), (21, 8), (26, 14), (16, 26), (6, 14)], [[(7, 14), (25, 14)], [(13, 9), (16, 24), (19, 9)]], GREEN[3]),
    "knot": marked(LINEN, 7.5, [[(10, 12), (21, 20)], [(10, 19), (20, 11)], [(9, 17), (4, 22)], [(22, 17), (27, 23)]], LINEN[1]),
    "cork": charm(WOOD[1:], [(9, 8), (23, 8), (21, 25), (11, 25)], [[(11, 22), (20, 22)], [(12, 23), (19, 23)]], RED[1]),
    "feather": charm(IRON[1:], [(25, 4), (25, 14), (18, 23), (9, 25), (10, 15), (17, 7)], [[(6, 28), (22, 8)]], GOLD[2]),
    "cocoon": charm(ASH[1:], [(16, 5), (22, 11), (22, 21), (16, 28), (10, 21), (10, 11)], [[(11, y), (21, y + 3)] for y in (10, 15, 20)], ASH[1]),
    "moth": charm(LINEN, [(16, 13), (28, 6), (26, 17), (22, 26), (16, 20), (10, 26), (6, 17), (4, 6)], [[(16, 9), (16, 24)], [(9, 12), (10, 14)], [(23, 12), (22, 14)]]),
    "moss": marked(GREEN, 9, [[(x, y), (x + 1, y + 2)] for x, y in ((10, 16), (15, 19), (19, 10), (21, 17), (12, 22))], GREEN[3]),
    "amber": marked(GOLD, 9, [[(18, 9), (13, 16), (18, 16), (14, 23)]], BLUE[1]),
    "burr": marked(LEATHER, 6.5, STAR, LINEN[2]),
    "tick": marked(RED, 6.5, [[(16 + side * 6, y), (16 + side * 11, y - 3)] for side in (-1, 1) for y in (13, 17, 21)], ASH[3]),
    "thorn": charm(ASH[1:], [(7, 24), (14, 18), (25, 4), (21, 20), (23, 26)], [[(24, 5), (22, 11)]], RED[3]),
    "lees": charm(VIOLET, [(7, 18), (11, 10), (19, 9), (25, 15), (23, 24), (12, 25)], [[(10, 19), (22, 20)], [(12, 15), (20, 15)]], RED[2]),
    "dregs": lambda p: (p.disc(16, 20, 7, lit(GOLD)), p.disc(16, 10.5, 4.2, lit(GOLD)), p.line([(18, 16), (16, 20), (19, 24)], INK)),
    "ember": marked(CLOTH, 8.5, [[(11, 13), (15, 16), (14, 22)], [(15, 16), (21, 13)], [(17, 19), (21, 20)]], FLAME[1]),
    "wheel": charm(WOOD[1:], [(4, 17), (16, 11), (28, 17), (16, 23)], [[(16, 4), (16, 16)], [(9, 17), (16, 20), (23, 17)]], LINEN[3]),
    "lens": marked(BLUE, 10.5, STAR, GOLD[2])}


# ---- prayers and hearts

def prayer(material, sign):
    """A leaf of parchment with a sign, given as lines, and a seal."""
    p = Picture(32, 32)
    p.box(7, 4, 18, 23, (LINEN[2], LINEN[3], BONE[3]))
    for y in (2, 26):
        p.box(5, y, 22, 3, lit(LINEN))
    for line in sign:
        for thick in (0, 1):
            p.line([(x + thick, y) for x, y in line], material[1 + thick])
    p.disc(23, 25, 3.5, lit(material))
    return p.outline()


def heart(material, marks=(), tone=INK):
    p = Picture(32, 32)
    body = p.disc(11, 13, 6.5, INK) | p.disc(21, 13, 6.5, INK) | p.shape([(5, 16), (27, 16), (16, 29)], INK)
    p.shade(body, lit(material))
    p.disc(10, 11, 1.6, material[3])
    p.box(14, 3, 4, 6, lit(GOLD))
    for line in marks:
        p.line(line, tone)
    return p.outline()


# ---- relics

def boot():
    p = Picture(32, 32)
    p.shape([(8, 4), (18, 4), (18, 18), (28, 22), (28, 27), (8, 27)], lit(LEATHER))
    p.box(7, 3, 12, 4, lit(GOLD))
    p.box(7, 26, 22, 3, lit(WOOD))
    for y in (10, 13, 16):
        p.line([(14, y), (17, y)], LINEN[3])
    return p.outline()


def veil():
    p = Picture(32, 32)
    p.line([(2, 5), (6, 9), (26, 9), (30, 5)], GOLD[2])
    p.shape([(5, 9), (27, 9), (25, 21), (16, 29), (7, 21)], lit(GREEN))
    for y in (13, 18):
        p.line([(9, y), (16, y + 4), (22, y)], GREEN[1])
    return p.outline()


def spool():
    p = Picture(32, 32)
    p.box(9, 7, 12, 17, lit(BLUE))
    for y in range(9, 23, 3):
        p.line([(9, y + 1), (20, y)], BLUE[3])
    for y in (4, 24):
        p.box(6, y, 18, 3, tuple(WOOD[2:]))
    p.line([(21, 14), (27, 17), (26, 24), (29, 29)], BLUE[3])
    return p.outline()


def bell(material=GOLD):
    p = Picture(32, 32)
    p.box(14, 2, 4, 8, tuple(WOOD[2:]))
    p.disc(16, 26.5, 2.5, lit(IRON))
    p.shape([(12, 9), (20, 9), (23, 13), (24, 21), (28, 25), (4, 25), (8, 21), (9, 13)], lit(material))
    p.line([(8, 21), (23, 21)], material[1])
    p.line([(12, 12), (11, 19)], material[3])
    return p.outline()


def lantern():
    p = Picture(32, 32)
    p.line([(13, 6), (14, 2), (18, 2), (19, 6)], IRON[3])
    p.shape([(13, 5), (19, 5), (24, 10), (8, 10)], lit(IRON))
    p.box(9, 10, 14, 16, lit(IRON))
    p.box(11, 11, 10, 14, RED[1])
    p.disc(16, 20, 3.5, lit(FLAME))
    p.shape([(16, 12), (19, 19), (13, 19)], FLAME[2])
    p.box(7, 26, 18, 3, lit(IRON))
    return p.outline()


def eye():
    p = Picture(32, 32)
    p.shape([(1, 16), (9, 8), (23, 8), (31, 16), (23, 24), (9, 24)], lit(GOLD))
    p.shape([(5, 16), (11, 11), (21, 11), (27, 16), (21, 21), (11, 21)], BONE[3])
    p.disc(16, 16, 4.6, lit(BLUE))
    p.disc(16, 16, 2, INK)
    return p.outline()


def root():
    p = Picture(32, 32)
    p.shape([(13, 9), (20, 9), (19, 18), (16, 30), (13, 18)], tuple(WOOD[2:]))
    for line in ([(13, 14), (8, 18), (5, 26)], [(19, 15), (24, 20), (26, 27)], [(14, 20), (10, 27)]):
        p.line(line, WOOD[4])
    p.shape([(16, 9), (9, 7), (6, 2), (14, 3)], lit(GREEN))
    p.shape([(17, 9), (19, 3), (26, 2), (23, 7)], lit(GREEN))
    return p.outline()


# ---- quest items

def chalice(filled):
    p = Picture(32, 32)
    p.box(14, 17, 4, 9, lit(GOLD))
    p.shape([(13, 25), (19, 25), (24, 29), (8, 29)], lit(GOLD))
    p.shape([(6, 4), (26, 4), (24, 14), (19, 19), (13, 19), (8, 14)], lit(GOLD))
    p.box(8, 5, 16, 3, GOLD[0])
    if filled >= 1:
        p.box(11, 6, 10, 2, RED[2])
    if filled >= 2:
        p.box(7, 3, 18, 5, lit(RED))
        p.box(10, 8, 2, 5, RED[2])
    for jewel in range(3):
        p.disc(12 + jewel * 4, 14, 1.3, RED[2] if jewel < (0, 1, 3)[filled] else GOLD[0])
    return p.outline()


def coins():
    p = Picture(32, 32)
    for x, y in ((21, 12), (12, 19)):
        p.disc(x, y, 8.5, lit(GOLD))
        p.disc(x, y, 5.5, (GOLD[3], GOLD[2], GOLD[1]))
        p.box(x - 1, y - 3, 2, 6, GOLD[0])
    return p.outline()


def vial(material):
    p = Picture(32, 32)
    glass = p.disc(16, 20, 9, INK) | p.box(13, 6, 6, 8, INK)
    p.shade(glass, (IRON[2], IRON[1], IRON[4]))
    p.shape([(0, 17), (32, 17), (32, 32), (0, 32)], lit(material), hole(p, 16, 20, 8))
    p.box(12, 3, 8, 4, tuple(WOOD[2:]))
    p.line([(11, 16), (10, 20)], IRON[4])
    return p.outline()


# ---- bones

def skull(material=BONE, size=10):
    p = Picture(32, 32)
    p.shade(p.disc(16, 14, size, INK) | p.box(11, 18, 10, size - 1, INK), lit(material))
    for x in (12, 20):
        p.disc(x, 15, 2.6, INK)
    p.shape([(16, 18), (18, 21), (14, 21)], INK)
    for x in (13, 16, 19):
        p.line([(x, 23), (x, 16 + size)], material[0])
    return p.outline()


def bone(outline, knobs=(), material=BONE, holes=()):
    p = Picture(32, 32)
    mask = p.shape(outline, INK)
    for knob in knobs:
        mask |= p.disc(*knob, INK)
    p.shade(mask, lit(material))
    for gap in holes:
        p.erase(hole(p, *gap))
    return p.outline()


def hand(spread):
    p = Picture(32, 32)
    for number, length in enumerate((9, 13, 14, 13, 10)):
        x = 11 + number * 2.4
        for thick, tone in enumerate((BONE[3], BONE[2])):
            p.line([(x + thick, 21), (x + thick + (number - 2) * spread, 19 - length)], tone)
    p.shape([(10, 19), (23, 19), (20, 29), (13, 29)], lit(BONE))
    return p.outline()


RIB = [(6, 4), (10, 4), (11, 14), (17, 22), (28, 25), (27, 28), (14, 26), (7, 16)]
BONES = [
    skull,
    lambda: bone([(3, 7), (7, 7), (9, 18), (23, 18), (25, 7), (29, 7), (27, 22), (21, 26), (11, 26), (5, 22)],
                 [(x, 17, 1.5) for x in (11, 14.5, 18, 21.5)]),
    lambda: bone(RIB, material=ASH[1:]),
    lambda: bone([(6, 23), (23, 6), (26, 9), (9, 26)], [(5.5, 23, 3), (9, 26.5, 3), (23, 5.5, 3), (26.5, 9, 3)]),
    lambda: bone([(3, 14), (13, 11), (16, 2), (19, 11), (29, 14), (20, 18), (12, 18)], [(16, 22, 7)], holes=[(16, 14, 2.2)]),
    lambda: hand(0.6),
    lambda: bone([(9, 10), (23, 10), (22, 28), (19, 28), (16, 19), (13, 28), (10, 28)], [(12, 10, 4.5), (20, 10, 4.5)],
                 holes=[(16, 8, 2)]),
    lambda: bone([(5, 7), (24, 6), (22, 14), (12, 29), (8, 20)], [(25, 7, 3.5)]),
    lambda: skull(LINEN, 8),
    lambda: bone([(13, 6), (19, 6), (18, 27), (14, 27)], [(13, 5, 3), (19, 5, 3), (16, 27, 3.2)],
                 holes=[(19, 12, 1.4), (19, 17, 1.4), (18.5, 21, 1.4)]),
    lambda: bone([(32 - x, y) for x, y in RIB], material=GREEN),
    lambda: hand(2.6)]


def draw():
    pictures = {"key": key(), "bead": bead(), "tears": tears(), "token": coins()}
    beads = {"crier": drop, "pearl": pearl, "hair": hair, "olive": olive, "felt": felt, "finger": finger, "bird": bird,
             "sandal": buckle} | CHARMS
    for number, (radius, vow) in enumerate(((4.5, BLUE), (7, RED), (10, VIOLET)), 1):
        beads |= {f"red-wax-{number}": ball(RED, radius), f"blue-wax-{number}": ball(BLUE, radius),
                  f"vow-{number}": seal(vow, number)}
    pictures |= {name: strung(paint) for name, paint in beads.items()}
    pictures |= {
        "prayer-street": prayer(VIOLET, [[(9, y), (12, y - 3), (15, y), (18, y - 3), (21, y)] for y in (13, 19)]),
        "prayer-foundry": prayer(GOLD, [[(15, 7), (15, 22)], [(10, 16), (13, 22)], [(20, 16), (17, 22)]]),
        "prayer-salt": prayer(BLUE, [[(10, 9), (20, 9), (20, 16), (15, 22), (10, 16), (10, 9)]]),
        "prayer-thirst": prayer(RED, [[(15, 7), (15, 22)], [(11, 11), (19, 11)], [(19, 17), (19, 19)]]),
        "prayer-companion": prayer(IRON, [[(10, 8), (20, 8), (10, 21), (20, 21), (10, 8)]]),
        "prayer-home": prayer(GREEN, [[(19, 21), (20, 14), (17, 11), (10, 11)], [(13, 7), (9, 11), (13, 15)]]),
        "prayer-cherubs": prayer(BLUE, [[(9, 9), (12, 15), (15, 12), (18, 15), (21, 9)], [(15, 17), (15, 21)]]),
        "prayer-harvest": prayer(GOLD, [[(15, 7), (10, 17), (15, 22), (20, 17), (15, 7)]]),
        "prayer-pyre": prayer(FLAME, [[(x, top), (x, 21)] for x, top in ((10, 14), (15, 7), (20, 12))]),
        "prayer-rays": prayer(VIOLET, [[(9, 14), (20, y)] for y in (8, 14, 20)]),
        "prayer-knell": prayer(IRON, [[(9, 19), (12, 10), (15, 8), (18, 10), (21, 19), (9, 19)], [(15, 19), (15, 22)]]),
        "prayer-storm": prayer(BLUE, [[(18, 7), (11, 15), (18, 14), (12, 23)]]),
        "prayer-fumes": prayer(GREEN, [[(x, 8), (x + 2, 12), (x, 17), (x + 2, 21)] for x in (9, 14, 19)]),
        "prayer-nails": prayer(GOLD, [line for x in (10, 19) for line in ([(x, 8), (x, 22)], [(x - 2, 10), (x + 2, 10)])]),
        "prayer-guardian": prayer(GOLD, [[(10, 9), (19, 9), (19, 16), (15, 22), (10, 16), (10, 9)], [(15, 12), (15, 17)]]),
        "prayer-dome": prayer(BLUE, [[(8, 21), (11, 18), (11, 11), (15, 8), (18, 11), (18, 18), (21, 21)], [(15, 17), (15, 21)]]),
        "prayer-halo": prayer(RED, [[(11, 8), (16, 11), (17, 15), (16, 19), (11, 22)], [(19, 9), (21, 8)], [(20, 15), (22, 15)]]),
        "prayer-weight": prayer(LEATHER, [[(15, 7), (15, 16), (11, 19), (15, 22), (18, 19), (15, 16)]]),
        "prayer-hush": prayer(IRON, [[(9, 15), (20, 15)], [(15, 8), (15, 21)], [(11, 19), (19, 19)]]),
        "heart-hare": heart(FLAME, [[(12, 11), (15, 19), (17, 19), (20, 11)], [(14, 22), (18, 22)]]),
        "heart-candle": heart(BONE, [[(x, 11), (x, end)] for x, end in ((13, 19), (18, 23), (23, 16))], FLAME[1]),
        "heart-glass": heart(GREEN, [[(9, 17), (14, 12)], [(13, 21), (23, 11)]], IRON[4]),
        "heart-coin": heart(GOLD, [[(16, 13), (13, 16), (16, 19), (19, 16), (16, 13)], [(16, 19), (16, 23)]], GOLD[0]),
        "heart-iron": heart(IRON, [[(9, 14), (23, 14), (18, 17), (20, 21), (12, 21), (14, 17), (9, 14)]], IRON[4]),
        "heart-swift": heart(LEATHER, [[(7, 16), (12, 13), (16, 17), (20, 13), (25, 16)], [(16, 17), (16, 23)]], BONE[3]),
        "heart-incense": heart(VIOLET, [[(16, 24), (14, 20), (18, 16), (16, 12)]], ASH[4]),
        "heart-dry": heart(LINEN, [[(16, 10), (14, 15), (18, 19), (16, 25)], [(18, 19), (23, 16)]]),
        "heart-storm": heart(BLUE, [[(x, 14), (x - 2, 20)] for x in (14, 18, 22)], BLUE[3]),
        "heart-true": heart(RED, [[(16, 12), (16, 23)], [(12, 16), (20, 16)]], GOLD[3]),
        "relic-boot": boot(), "relic-mask": veil(), "relic-thread": spool(), "relic-bell": bell(),
        "relic-lantern": lantern(), "relic-eye": eye(), "relic-root": root(),
        "chalice-empty": chalice(0), "chalice-filling": chalice(1), "chalice-full": chalice(2)}
    pictures |= {f"vial-{number}": vial(liquid) for number, liquid in enumerate((GREEN, VIOLET, FLAME, ASH[1:], BLUE), 1)}
    pictures |= {f"bone-{number:02}": paint() for number, paint in enumerate(BONES, 1)}
    for name, picture in pictures.items():
        picture.save("inventory/items/" + name)
