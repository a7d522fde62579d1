"""The bones of a bishop, kept upright by his cope. He has no legs, and his crozier ends in a spearhead."""
import limbs
from paint import BONE, FLAME, GOLD, INK, IRON, LINEN, RED, Picture, zoomed

VIOLET = ["251434", "48255e", "74408c", "a674b8"]


def head():
    p = Picture(22, 38)
    p.shape([(5, 22), (17, 22), (18, 29), (16, 31), (16, 36), (10, 36), (6, 30)], tuple(BONE[1:]))
    p.box(12, 25, 3, 3, INK)
    p.dot(13, 26, FLAME[2])
    for x in (11, 13, 15):
        p.line([(x, 32), (x, 33)], INK)
    p.shape([(4, 22), (6, 22), (4, 36), (1, 35)], tuple(RED[:3]))                         # a ribbon of the mitre
    mitre = p.shape([(4, 23), (2, 12), (11, 1), (20, 12), (18, 23)], (LINEN[2], LINEN[3], "f4ecd4"))
    p.shape([(10, 0), (13, 0), (13, 23), (10, 23)], GOLD[1], within=mitre)
    p.shape([(0, 19), (22, 19), (22, 23), (0, 23)], tuple(GOLD[:3]), within=mitre)
    p.disc(11.5, 12, 2, RED[2])
    return p.outline()


def trunk():
    p = Picture(36, 30)
    cope = p.shape([(4, 1), (12, 5), (24, 3), (31, 8), (33, 28), (2, 28), (5, 12)], tuple(VIOLET[1:]))
    p.shape([(21, 3), (26, 3), (29, 28), (23, 28)], tuple(GOLD[:3]), within=cope)
    p.line([(9, 12), (7, 27)], VIOLET[0], within=cope)
    p.disc(25, 11, 2, RED[2])
    return p.outline()


def hips():
    p = Picture(40, 24)
    cope = p.shape([(4, 1), (35, 1), (37, 10), (32, 18), (28, 14), (23, 22), (18, 16), (12, 22), (9, 15), (1, 19)], tuple(VIOLET[1:]))
    p.shape([(25, 1), (31, 1), (32, 15), (26, 17)], tuple(GOLD[:3]), within=cope)
    for x in (9, 17):
        p.line([(x, 2), (x - 2, 16)], VIOLET[0], within=cope)
    return p.outline()


def rags():
    """What trails below the cope."""
    p = Picture(26, 22)
    p.shape([(3, 1), (23, 1), (20, 12), (17, 8), (13, 20), (10, 10), (4, 17)], tuple(LINEN[:3]))
    return p.outline()


def spear():
    """Lies with its point to the right."""
    p = Picture(88, 20)
    p.box(1, 9, 68, 2.5, tuple(GOLD[:3]))
    p.disc(62, 6, 5, tuple(GOLD[:3]))
    p.erase(p.disc(62, 6, 2.5, INK))
    p.shape([(67, 10), (73, 6), (87, 10), (73, 14)], tuple(IRON[2:]))
    p.shape([(56, 11), (59, 11), (55, 19), (51, 17)], tuple(RED[1:]))
    return p.outline()


@zoomed(1.2)
def draw():
    pictures = {"head": head(), "trunk": trunk(), "hips": hips(), "rags": rags(), "spear": spear()}
    for side in limbs.SIDES:
        front = side == "front"
        sleeve = limbs.tones(VIOLET, front)
        pictures.update({"upper-arm-" + side: limbs.limb(9, 12, sleeve), "forearm-" + side: limbs.forearm(6, sleeve, limbs.tones(BONE, front), tuple(GOLD[:3]))})
    limbs.save("enemies/bishop", pictures)
