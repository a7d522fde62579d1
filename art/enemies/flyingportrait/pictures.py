"""A lady in an oval frame of black silver. She sleeps while she hangs, and has one very long arm."""
import math

import limbs
from paint import BONE, INK, IRON, RED, Picture

PALLOR = ["5c6a68", "94a8a0", "d0dccc", "f4f8e8"]


def oval(x, y, wide, high):
    return [(x + wide * math.cos(step * math.pi / 12), y + high * math.sin(step * math.pi / 12)) for step in range(24)]


def frame():
    p = Picture(48, 68)
    p.shape([(24, 1), (33, 10), (15, 10)], tuple(IRON[2:]))
    p.shape([(24, 67), (30, 58), (18, 58)], tuple(IRON[2:]))
    for x, y in oval(24, 35, 19, 24)[::3]:
        p.disc(x, y, 3.6, tuple(IRON[2:]))
    p.shape(oval(24, 35, 20, 26), tuple(IRON[1:4]))
    canvas = p.shape(oval(24, 35, 15, 21), RED[0])
    p.shape([(10, 58), (14, 45), (24, 41), (34, 45), (38, 58)], tuple(RED[1:]), within=canvas)
    p.shape([(15, 41), (33, 41), (29, 47), (19, 47)], tuple(BONE[1:]))
    return p.outline()


def face(awake):
    p = Picture(22, 26)
    p.disc(9, 9, 8, (INK, "262030", "594b5c"))
    p.shape([(7, 6), (17, 5), (19, 13), (16, 24 if awake else 21), (11, 24 if awake else 21), (6, 15)], tuple(PALLOR[1:]))
    for x in (10, 15):
        p.box(x, 10, 3, 3 if awake else 1, INK)
        if awake:
            p.dot(x + 1, 11, RED[3])
    p.box(12, 17, 3, 5 if awake else 1, RED[0] if awake else RED[2])
    return p.outline()


def claw():
    """Hangs down from the shoulder."""
    p = Picture(22, 72)
    p.shape([(7, 1), (15, 1), (16, 22), (6, 24)], tuple(RED[1:]))
    p.shape([(8, 22), (14, 22), (13, 50), (16, 56), (6, 56), (9, 50)], tuple(PALLOR[1:]))
    for root, tip in ((6, 2), (9, 8), (12, 14), (14, 20)):
        p.shape([(root, 55), (root + 2.5, 55), (tip, 71)], PALLOR[3])
    return p.outline()


def draw():
    limbs.save("enemies/flyingportrait", {"hips": frame(), "head": face(True), "head-asleep": face(False), "claw": claw()})
