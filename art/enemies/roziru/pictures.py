"""Roziru, the first weaver: a giantess with four arms, wound into her own yarn and hanging from it."""
import limbs
from paint import BONE, INK, RED, Picture

YARN = ["3a3454", "625a84", "9c94b8", "dcd8ec"]


def cocoon():
    p = Picture(84, 140)
    body = p.shape([(24, 4), (60, 4), (80, 24), (74, 70), (56, 112), (42, 139), (28, 112), (10, 70), (4, 24)], tuple(YARN[1:]))
    for y in range(0, 140, 7):
        p.line([(0, y + 12), (84, y)], YARN[1], within=body)
    for y in (20, 52, 84):
        p.line([(0, y), (84, y + 22)], RED[2], within=body)
    return p.outline()


def head(awake):
    p = Picture(56, 62)
    p.shape([(28, 1), (46, 8), (54, 34), (52, 60), (4, 60), (2, 34), (10, 8)], tuple(YARN[:3]))
    p.shape([(28, 10), (42, 17), (42, 38), (33, 57), (23, 57), (14, 38), (14, 17)], tuple(BONE[1:]))
    for x, y in ((17, 28), (31, 28), (19, 19), (29, 19)):
        p.box(x, y, 8, 5 if awake else 1, INK)
        if awake:
            p.box(x + 3, y + 1, 3, 3, RED[3])
    p.box(24, 43, 8, 10 if awake else 1, INK)
    return p.outline()


def arm():
    p = Picture(26, 104)
    p.shape([(8, 1), (18, 1), (16, 40), (18, 45), (15, 80), (19, 86), (7, 86), (11, 80), (8, 45), (10, 40)], tuple(BONE[1:]))
    for root, tip in ((7, 2), (10, 9), (13, 17), (16, 24)):
        p.shape([(root, 85), (root + 3, 85), (tip, 103)], BONE[3])
    return p.outline()


def threads():
    p = Picture(90, 420)
    for top, bottom in ((2, 24), (30, 38), (58, 52), (87, 66)):
        p.line([(top, 0), (bottom, 419)], YARN[2])
    return p


def draw():
    limbs.save("enemies/roziru", {"hips": cocoon(), "head": head(True), "head-asleep": head(False), "threads": threads(), **{f"arm-{number}": arm() for number in range(1, 5)}})
