"""The ghost of a spinner: an empty veil that frays into thread, and her spindle."""
import limbs
from paint import Picture

VEIL = ("6890c890", "a8d0f0a0", "f0fcffd0")


def veil():
    p = Picture(34, 42)
    p.shape([(17, 1), (25, 4), (28, 14), (26, 20), (33, 26), (26, 28), (24, 41), (4, 41), (7, 20), (9, 6)], VEIL)
    p.shape([(18, 7), (25, 8), (25, 17), (20, 19)], "182848c0")
    for x in (20, 23):
        p.dot(x, 12, "f0fcff")
    return p


def rags():
    p = Picture(26, 34)
    p.shape([(3, 0), (23, 0), (19, 20), (16, 9), (10, 33), (9, 12), (1, 24)], VEIL)
    return p


def spindle():
    p = Picture(9, 32)
    p.line([(4, 0), (4, 31)], VEIL[2])
    p.shape([(4, 17), (8, 24), (4, 29), (1, 24)], VEIL)
    return p


def draw():
    limbs.save("enemies/ghost", {"hips": veil(), "rags": rags(), "spindle": spindle()})
