"""A mourner under a wide hat and its veil, who rings a hand bell at arm's length."""
import limbs
from paint import GOLD, INK, Picture
from shroud import EYE, claw, shroud

VEIL = ("7c6ca8", "c0b0e0", "f8f0ff")


def head():
    p = Picture(42, 26)
    p.shape([(14, 10), (28, 10), (29, 24), (13, 24)], VEIL)
    p.shape([(21, 12), (27, 12), (27, 21), (22, 20)], INK)
    p.box(24, 14, 2, 2, EYE)
    p.shape([(1, 12), (14, 7), (16, 2), (26, 2), (28, 7), (41, 12)], VEIL)
    p.box(15, 5, 12, 2, GOLD[2])
    return p.outline()


def hand_bell():
    p = Picture(15, 18)
    p.box(6, 1, 3, 6, GOLD[:3])
    p.shape([(5, 6), (10, 6), (11, 12), (14, 16), (1, 16), (4, 12)], GOLD[1:])
    return p.outline()


def toll():
    """Her shot: a ring of sound."""
    p = Picture(20, 20)
    for radius, tone in ((9, VEIL[2]), (7, "a070f080"), (5, VEIL[1]), (3, "ffffff")):
        p.disc(10, 10, radius, tone)
    return p


def draw():
    limbs.save("enemies/bellghost-veiled", {"head": head(), "hips": shroud(14, 20, 30, VEIL).outline(), "tail": shroud(14, 4, 24, VEIL, 4).outline(),
                                            "veil": shroud(4, 12, 34, VEIL, 2).outline(), "arm": claw(24, VEIL), "bell": hand_bell(), "toll": toll()})
