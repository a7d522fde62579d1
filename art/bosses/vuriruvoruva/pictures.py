"""The master of the tannery: a bloated man with a dye tub over his head, and the mallet of a fulling mill."""
import limbs
from bulk import bough, curve, four_limbs, mass, model, oval
from paint import INK, IRON, LEATHER, LINEN, WOOD, Picture

FLESH = ["5a5048", "94846c", "c0b090", "ece0bc"]
HIDE = ["3a1a18", "6e3024", "9c4c30", "cc8050"]
DYED = ["2c4440", "5c8070", "94b498", "d8f0c8"]
DROWNED = ["6c5478", "c4b4cc", "ece4ec", "ffffff"]
STEEL, OAK = IRON[1:], WOOD[1:]


def trunk():
    p = Picture(100, 80)
    body = model(p, oval(p, 56, 50, 41, 28) | oval(p, 42, 26, 34, 23), FLESH, 7)
    apron = mass(p, [(56, 22), (78, 20), (100, 44), (100, 80), (22, 80), (26, 58), (50, 48)], HIDE, 5, within=body)
    for x, y in ((66, 40), (80, 54), (52, 64)):
        p.fill(oval(p, x, y, 6, 4) & apron, "4c5a2c")
    p.line(curve([(30, 60), (60, 74), (95, 58)]), HIDE[0], within=apron)
    bough(p, [(58, 24), (52, 8), (38, 5)], 2.5, 2.5, LEATHER)
    for x in range(14, 36, 6):
        p.line([(x, 30 + x // 3), (x + 3, 35 + x // 3)], HIDE[1])
    return p.outline()


def head():
    """The tub has lost a stave, and he looks out through the gap."""
    p = Picture(46, 50)
    model(p, oval(p, 26, 38, 15, 10), FLESH, 3)
    p.line([(28, 41), (39, 40)], INK)
    tub = mass(p, [(9, 3), (35, 3), (43, 34), (3, 34)], OAK, 4)
    for x in (15, 22, 29):
        p.line([(x, 4), (x + (x - 22) * 0.6, 33)], WOOD[0], within=tub)
    p.shape([(28, 13), (35, 13), (38, 24), (29, 24)], INK)
    p.box(31, 17, 4, 3, "d8f078")
    for y in (7, 27):
        mass(p, [(0, y), (46, y), (46, y + 4), (0, y + 4)], STEEL, 1, within=tub)
    for x, drip in ((10, 7), (19, 11)):
        p.box(x, 34, 2, drip, "7c9c40")
    return p.outline()


def hips():
    p = Picture(80, 46)
    mass(p, [(6, 2), (72, 2), (78, 26), (70, 42), (60, 32), (50, 44), (40, 30), (26, 36), (16, 26), (3, 32)], HIDE, 4)
    mass(p, [(4, 1), (74, 1), (75, 9), (4, 9)], LEATHER, 2)
    for x in (14, 26):
        bough(p, [(x, 8), (x, 24), (x + 8, 22)], 1.3, 1, STEEL)
    return p.outline()


def mace():
    """It lies to the right of the hand."""
    p = Picture(104, 50)
    bough(p, [(4, 25), (70, 25)], 3, 4, OAK)
    block = mass(p, [(66, 6), (72, 2), (96, 2), (102, 6), (102, 44), (96, 48), (72, 48), (66, 44)], OAK, 5)
    for y in (6, 38):
        mass(p, [(60, y), (104, y), (104, y + 6), (60, y + 6)], STEEL, 1, within=block)
    for x in (74, 84, 94):
        p.disc(x, 25, 2, STEEL[1:])
    return p.outline()


def corpse():
    """One of those whom he has drowned in his vats, reaching up."""
    p = Picture(40, 58)
    bough(p, [(13, 32), (2, 22), (7, 4)], 2.6, 1.8, DROWNED)
    bough(p, [(26, 32), (38, 24), (32, 3)], 2.6, 1.8, DROWNED)
    body = mass(p, [(10, 29), (29, 29), (26, 58), (13, 58)], DROWNED, 3)
    model(p, oval(p, 20, 21, 6.5, 8), DROWNED, 2)
    p.plot(16, 18, ["xx  xx", "xx  xx", "", "  xx", "  xx", "  xx"], {"x": INK})
    for y in (35, 39, 43):
        p.line([(14, y), (25, y)], DROWNED[0], within=body)
    mass(p, [(9, 48), (30, 50), (34, 58), (6, 58)], LINEN, 2)
    return p.outline()


def puddle():
    p = Picture(44, 12)
    model(p, oval(p, 22, 11, 21, 5) | oval(p, 13, 6, 4, 4) | oval(p, 28, 5, 5, 4), ["4c7a34", "9cc24a", "d8f078", "f4ffc0"], 2)
    return p


def draw():
    limbs.save("bosses/vuriruvoruva", {
        "trunk": trunk(), "head": head(), "hips": hips(), "mace": mace(), "corpse": corpse(), "puddle": puddle(),
        **four_limbs((13, 9, 30, FLESH), (9, 8, 30, FLESH, LEATHER, DYED), (14, 11, 24, LINEN), (11, 9, 22, LEATHER, HIDE), (32, 12, LEATHER))})
