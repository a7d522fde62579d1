"""The giant of thorns: a dead garden tree that walks on hooves of salt, and wears the face of a votive statue."""
import limbs
from bulk import bough, curve, darker, mass, model, oval
from paint import INK, RED, Picture

BARK = ["2a2026", "54403e", "806250", "c4a880"]
BRIAR = ["120f18", "231d2a", "433850", "9a8ca4"]
SALT = ["77798c", "b4b6bf", "e0dfd8", "fffdf2"]
SAP = ["1f3a26", "4c7a34", "9cc24a", "e6f59a"]


def crystals(p, *shards):
    for x, y, lean, high in shards:
        mass(p, [(x - 4, y + 3), (x - 4 + lean, y - high + 4), (x + lean, y - high), (x + 4 + lean, y - high + 5), (x + 4, y + 3)], SALT, 2)


def trunk():
    """A split bole; a heart of rose hips glows in its hollow."""
    p = Picture(92, 96)
    bole = mass(p, [(28, 92), (25, 72), (14, 54), (8, 34), (18, 18), (42, 11), (68, 16), (82, 32), (78, 54), (66, 72), (62, 92)], BARK, 7)
    for x in (20, 29, 38, 70):
        p.line(curve([(x, 24), (x - 10, 50), (26 + x * 0.3, 62), (24 + x * 0.45, 90)]), BARK[0], within=bole)
    p.fill(oval(p, 58, 50, 13, 21), BARK[3])
    p.fill(oval(p, 57, 49, 12, 20), INK)
    for x, y, radius in ((53, 46, 5), (61, 45, 5), (57, 54, 6)):
        model(p, oval(p, x, y, radius, radius), RED[1:] + ["ffb070"], 2)
    for y in (36, 48, 60):
        bough(p, [(40, y - 4), (58, y + 6), (76, y - 3)], 1.6, 1, BRIAR, 3, 8)
    mass(p, [(7, 36), (16, 17), (42, 9), (68, 14), (74, 24), (60, 22), (55, 29), (46, 22), (38, 33), (31, 25), (23, 40), (17, 32), (12, 46)], SALT, 3)
    crystals(p, (22, 18, -5, 13), (32, 14, -2, 12), (44, 12, 1, 9))
    return p.outline()


def briar():
    """What grows from its back."""
    p = Picture(124, 100)
    for end, bend in (((4, 62), (30, 100)), ((10, 26), (22, 84)), ((38, 5), (36, 50)), ((74, 4), (52, 36)), ((108, 22), (76, 20))):
        bough(p, [(70, 94), bend, end], 4.5, 0.8, BRIAR, 7, 4)
        model(p, oval(p, end[0] + 2, end[1] + 4, 3, 3.5), RED, 1)
    return p.outline()


def head():
    p = Picture(52, 56)
    mass(p, [(4, 30), (8, 10), (22, 2), (38, 6), (44, 18), (40, 46), (20, 52), (8, 46)], BARK, 4)
    face = model(p, oval(p, 32, 27, 14, 18) & ~oval(p, 36, 54, 22, 16), SALT, 3)
    mass(p, [(42, 22), (49, 33), (42, 34)], SALT, 1)
    for x, wide in ((27, 7), (39, 4)):
        p.line(curve([(x, 24), (x + wide / 2, 28), (x + wide, 24)]), INK)
        p.line(curve([(x, 20), (x + wide / 2, 19), (x + wide, 17 if wide > 5 else 21)]), SALT[0])
        p.box(x + 2, 27, 2, 9 + wide // 2, RED[2])
    p.line([(30, 10), (33, 14), (31, 17)], SALT[0], within=face)
    bough(p, [(5, 22), (20, 4), (47, 13)], 2.5, 1.5, BRIAR, 5, 4)
    return p.outline()


def jaw():
    p = Picture(30, 24)
    p.fill(oval(p, 16, 6, 10, 5), SAP[2])
    mass(p, [(2, 2), (10, 8), (27, 7), (25, 16), (17, 21), (7, 15)], SALT, 2)
    p.line([(16, 8), (26, 8)], INK)
    return p.outline()


def hips():
    p = Picture(60, 52)
    for x in (10, 20, 32, 44):
        bough(p, [(x + 3, 12), (x - 6, 30), (x + 2, 48 - x % 7)], 4, 0.8, BARK)
    mass(p, [(10, 3), (50, 3), (55, 18), (42, 28), (16, 27), (5, 17)], BARK, 4)
    bough(p, [(4, 12), (28, 22), (56, 8)], 2.2, 2.2, BRIAR, 4, 4)
    return p.outline()


def limb(thick, thin, length, front, crust=False):
    """Two roots wound round each other; the joint is 14 pixels below the top."""
    p, bark = Picture(40, length + 26), BARK if front else darker(BARK)
    bough(p, [(20, 14), (12, 14 + length / 2), (20, 14 + length)], thick, thin, bark)
    bough(p, [(24, 16), (34, 14 + length * 0.4), (6, 14 + length * 0.7), (22, 14 + length)], thick / 3, thin / 2, bark)
    bough(p, [(10, 22), (32, 14 + length * 0.5), (12, 10 + length)], 1.3, 1.3, BRIAR, 4, 5)
    if crust:
        mass(p, [(7, 16), (11, 4), (22, 1), (32, 7), (33, 18), (27, 14), (23, 24), (17, 15), (12, 23)], SALT if front else darker(SALT), 3)
    return p.outline()


def hoof(front):
    p = Picture(38, 22)
    mass(p, [(8, 2), (24, 2), (35, 20), (3, 20)], SALT if front else darker(SALT), 3)
    p.line([(21, 10), (25, 19)], INK)
    p.line([(22, 11), (26, 19)], INK)
    mass(p, [(6, 1), (26, 1), (27, 7), (20, 5), (15, 9), (10, 5), (5, 8)], BARK, 2)
    return p.outline()


def claw(front, size):
    p = Picture(48, 58)
    for bend, end in ((2, 10), (22, 26), (46, 40)):
        bough(p, [(24, 8), (24 + (bend - 24) * size, 26 * size), (24 + (end - 24) * size, (55 - abs(end - 26) / 2) * size)], 5 * size, 0.7,
              BRIAR[1:] + [SALT[2]] if front else BRIAR)
    model(p, oval(p, 24, 9, 8, 8), BARK if front else darker(BARK), 3)
    return p.outline()


def thorn():
    p = Picture(28, 28)
    for x, y in ((14, 1), (26, 8), (25, 22), (12, 27), (2, 20), (3, 6)):
        bough(p, [(14, 14), (x, y)], 3.5, 0.5, BRIAR[1:] + [SALT[3]])
    model(p, oval(p, 14, 14, 6, 6), SAP, 2)
    return p.outline()


def bush():
    p = Picture(48, 42)
    for bend, end in (((2, 40), (4, 18)), ((4, 14), (22, 10)), ((26, 16), (14, 4)), ((46, 14), (30, 5)), ((46, 40), (44, 18))):
        bough(p, [(24, 41), bend, end], 2.6, 0.8, [BRIAR[1]] + SAP[:3], 5, 6)
        p.disc(*end, 2.2, RED[1:])
    return p.outline()


def root():
    p = Picture(40, 100)
    stem = bough(p, [(20, 104), (8, 66), (32, 40), (19, 2)], 10, 0.6, BARK[1:] + [SALT[3]], 8, 4)
    mass(p, [(0, 0), (40, 0), (40, 20), (0, 26)], RED, 2, within=stem)
    return p.outline()


def mound():
    """The floor breaks open where a root will come."""
    p = Picture(44, 18)
    p.fill(oval(p, 22, 16, 15, 11), SAP[2])
    crystals(p, (8, 15, -3, 8), (17, 15, -2, 12), (29, 15, 3, 11), (37, 15, 2, 7))
    return p.outline()


def draw():
    pictures = {"trunk": trunk(), "briar": briar(), "head": head(), "jaw": jaw(), "hips": hips(), "claw": claw(True, 1),
                "hand": claw(False, 0.75), "root": root(), "mound": mound(), "bush": bush(), "thorn": thorn()}
    for side in limbs.SIDES:
        front = side == "front"
        pictures.update({"upper-arm-" + side: limb(11, 6, 42, front, True), "forearm-" + side: limb(6, 8, 42, front),
                         "thigh-" + side: limb(13, 7, 40, front), "shin-" + side: limb(7, 7, 38, front), "foot-" + side: hoof(front)})
    limbs.save("bosses/piety", pictures)
