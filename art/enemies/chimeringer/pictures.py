"""A ringer whose head is a bell, under a yoke that is hung with two more."""
import limbs
from paint import FLAME, INK, LEATHER, LINEN, SKIN, WOOD, Picture

VERDIGRIS = ["1c4440", "348070", "6cc0a0", "c8f0d0"]


def bell(width, height):
    p = Picture(width + 2, height + 6)
    middle = width / 2 + 1
    p.disc(middle, height + 2, 2.5, LINEN[3])
    p.shape([(middle - width * 0.18, 1), (middle + width * 0.18, 1), (middle + width * 0.3, height * 0.25), (middle + width * 0.34, height * 0.7), (width + 1, height + 1),
             (1, height + 1), (middle - width * 0.34, height * 0.7), (middle - width * 0.3, height * 0.25)], tuple(VERDIGRIS[1:]))
    p.line([(4, height - 2), (width - 3, height - 2)], VERDIGRIS[0])
    return p


def head():
    p = bell(28, 26)
    p.box(16, 12, 7, 3, INK)
    p.dot(20, 13, FLAME[2])
    return p.outline()


def yoke():
    p = Picture(76, 12)
    p.shape([(1, 1), (20, 5), (56, 5), (75, 1), (74, 6), (56, 10), (20, 10), (2, 6)], tuple(WOOD[2:]))
    return p.outline()


def trunk():
    p = Picture(24, 24)
    p.shape([(2, 3), (12, 1), (22, 3), (19, 23), (5, 23)], tuple(LINEN[1:]))
    p.box(5, 19, 14, 3, tuple(LEATHER[1:]))
    return p.outline()


def hips():
    p = Picture(32, 30)
    p.box(7, 25, 8, 4, tuple(SKIN[:3]))
    p.box(18, 25, 10, 4, tuple(SKIN[1:]))
    smock = p.shape([(9, 1), (23, 1), (29, 25), (2, 25)], tuple(LINEN[1:]))
    for x in (12, 19):
        p.line([(x, 3), (x + (x - 16) // 2, 24)], LINEN[1], within=smock)
    return p.outline()


def draw():
    small = bell(18, 18).outline()
    limbs.save("enemies/chimeringer", {"head": head(), "yoke": yoke(), "bell-front": small, "bell-back": small, "trunk": trunk(), "hips": hips(), **limbs.arms(LINEN, SKIN, 5, 10)})
    bell(34, 32).outline().save("world/mechanisms/alarm-bell", pivot=[0.5, 1])
