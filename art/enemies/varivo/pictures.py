"""A giant who stamps the salt pans: a leather apron, a wicker hat that hides his face, and a rammer shod with stone."""
import limbs
from bulk import bough, curve, four_limbs, mass, model, oval
from paint import FLAME, INK, IRON, LEATHER, LINEN, SKIN, STONE, WOOD, Picture, moved, zoomed

SALT = ("a89aa4", "dcd2d4", "fffaf2")
CRYSTAL = ["8c7c90", "c4b4bc", "ece0e0", "fffaf2"]
BROWN = ["4c302c", "845c4c", "b08468", "d8ac84"]
HIDE = ["24120f", "4a281e", "6c4030", "946048"]
WICKER = ["5c4c44", "8c7860", "bca478", "e4d0a0"]


def head():
    """All that shows of his face below the hat is one ember of an eye."""
    p = Picture(68, 34)
    model(p, oval(p, 35, 24, 12, 9), [INK, SKIN[0], SKIN[1], SKIN[1]], 2)
    p.line([(38, 23), (41, 23)], FLAME[2])
    hat = mass(p, curve([(1, 22), (24, 5), (34, -3), (44, 5), (67, 22)]) + curve([(67, 22), (34, 14), (1, 22)]), WICKER, 3)
    for x in range(5, 66, 6):
        p.line([(34, 1), (x, 23)], WICKER[1], within=hat)
    for low in (9, 16):
        p.line(curve([(0, low + 9), (34, low - 6), (67, low + 9)]), WICKER[0], within=hat)
    return p.outline()


def trunk():
    """Salt has grown on his back."""
    p = Picture(80, 66)
    for x, y, far, half in ((9, 36, (0, 28), 5), (13, 27, (0, 10), 6), (22, 20, (12, 0), 6), (31, 17, (27, 3), 5)):
        shard = mass(p, [(x - half, y + 4), far, (x + half, y - 3)], CRYSTAL, 2)
        p.line([(x, y), far], CRYSTAL[1], within=shard)
    body = model(p, oval(p, 40, 42, 31, 23) | oval(p, 34, 33, 24, 19) | oval(p, 54, 36, 19, 17), BROWN, 6)
    p.line(curve([(14, 52), (30, 58), (46, 52)]), BROWN[0], within=body)
    p.line(curve([(20, 24), (30, 34), (28, 46)]), BROWN[1], within=body)
    apron = mass(p, [(52, 20), (64, 22), (80, 40), (80, 66), (38, 66), (40, 48), (50, 36)], HIDE, 4, within=body)
    p.line(curve([(44, 44), (56, 54), (72, 44)]), HIDE[0], within=apron)
    bough(p, [(54, 22), (46, 17), (38, 16)], 2, 2, HIDE)
    for x, y in ((60, 42), (66, 50), (54, 58)):
        p.box(x, y, 3, 2, CRYSTAL[2])
    return p.outline()


def hips():
    """A loincloth, and the apron over it, white with salt at its hem."""
    p = Picture(66, 40)
    mass(p, [(11, 3), (36, 3), (34, 24), (27, 19), (20, 27), (13, 18), (5, 22)], LINEN, 3)
    apron = mass(p, [(26, 4), (56, 3), (62, 20), (61, 35), (53, 32), (45, 37), (36, 33), (28, 36), (25, 18)], HIDE, 4)
    for x, low in ((36, 33), (46, 36), (54, 31)):
        p.line([(x, 10), (x + 1, low)], HIDE[0], within=apron)
    p.fill(apron & ~moved(apron, 0, -2), CRYSTAL[2])
    bough(p, [(10, 5), (34, 13), (57, 5)], 3, 3, LEATHER)
    return p.outline()


def rammer():
    p = Picture(26, 44)
    p.box(11, 1, 4, 24, tuple(WOOD[2:]))
    p.box(5, 5, 16, 3, tuple(WOOD[2:]))
    block = p.shape([(6, 20), (20, 20), (24, 42), (2, 42)], tuple(STONE[3:6]))
    for y in (22, 32):
        p.shape([(0, y), (26, y), (26, y + 3), (0, y + 3)], tuple(IRON[1:4]), within=block)
    p.shape([(2, 42), (3, 37), (7, 39), (11, 36), (15, 39), (19, 37), (23, 39), (24, 42)], SALT)
    return p.outline()


def crack():
    """It glows red where the salt is about to burst."""
    p = Picture(44, 9)
    for x, high in ((6, 4), (14, 6), (22, 8), (30, 6), (38, 4)):
        p.shape([(x - 4, 9), (x + 1, 9 - high), (x + 4, 9)], SALT)
        p.box(x, 9 - high, 2, 2, FLAME[0])
    p.line([(2, 8), (10, 7), (18, 8), (26, 7), (34, 8), (41, 7)], FLAME[0])
    return p.outline()


def crystals():
    p = Picture(48, 58)
    for x, tip, half in ((10, (3, 28), 7), (37, (45, 22), 7), (18, (15, 12), 7), (27, (30, 1), 8)):
        shard = p.shape([(x - half, 58), tip, (x + half, 58)], SALT)
        p.line([(x, 57), tip], SALT[0], within=shard)
        p.disc(*tip, 7, FLAME[0], within=shard)
    return p.outline()


def draw():
    crack().save("effects/ground-wave/crack", pivot=[0.5, 0])
    crystals().save("effects/ground-wave/crystals", pivot=[0.5, 0])
    pictures = {"head": head(), "trunk": trunk(), "hips": hips(), **four_limbs(
        (10, 8, 18, BROWN), (8, 6, 22, BROWN, LEATHER, BROWN), (11, 9, 19, LINEN), (9, 7, 18, HIDE, CRYSTAL), (25, 11, LEATHER))}
    with zoomed(1.7):
        pictures["rammer"] = rammer()
    limbs.save("enemies/varivo", pictures)
