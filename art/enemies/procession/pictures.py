"""What is left of a procession: a bearer under a reliquary, a tall one with a fire pot, and the angel that they led in a cage."""
import limbs
from bulk import bough, mass, model, oval
from paint import BONE, FLAME, GOLD, INK, IRON, LINEN, RED, SKIN, Picture

PURPLE = ["3a2050", "6a3c88", "a070c0", "e0c0f0"]
WHITE = ["6b6470", "b0a8ac", "e0dad0", "fffaf0"]


def robe(width, height, tones):
    p = Picture(width, height)
    cloth = mass(p, [(width * 0.3, 1), (width * 0.7, 1), (width - 1, height - 2), (1, height - 2)], tones, 3)
    p.shape([(0, height - 7), (width, height - 7), (width, height - 4), (0, height - 4)], GOLD[2], within=cloth)
    p.line([(width / 2, 4), (width * 0.42, height - 8)], tones[0])
    return p.outline()


def trunk(tones):
    p = Picture(26, 28)
    mass(p, [(4, 2), (22, 2), (20, 27), (6, 27)], tones, 3)
    p.box(6, 22, 14, 3, LINEN[3])
    return p.outline()


def veiled(tones, candles):
    """A square veil under a board with so many candles."""
    p = Picture(38, 38)
    mass(p, [(11, 17), (27, 17), (29, 36), (9, 36)], tones, 2)
    p.box(21, 23, 6, 2, INK)
    for x in (4, 17, 30)[:candles]:
        p.box(x, 7, 4, 9, tuple(BONE[1:]))
        p.disc(x + 2, 4, 2.5, FLAME[2])
    if candles:
        p.box(2, 15, 34, 3, tuple(GOLD[1:]))
    return p.outline()


def reliquary():
    """Iron all over, so that nobody expects the sword to bite; the chain hangs at its ring."""
    p = Picture(58, 50)
    p.disc(29, 6, 5, GOLD[2])
    p.erase(oval(p, 29, 6, 2.5, 2.5))
    mass(p, [(29, 9), (56, 24), (52, 48), (6, 48), (2, 24)], IRON[1:], 3)
    for x in (12, 25, 38):
        p.box(x, 28, 8, 15, INK)
        p.disc(x + 4, 36, 3, tuple(BONE[1:]))
    p.line([(4, 24), (54, 24)], GOLD[2])
    return p.outline()


def fire_pot():
    p = Picture(26, 32)
    bough(p, [(13, 16), (17, 9), (12, 2)], 7, 0.6, FLAME)
    mass(p, [(1, 16), (25, 16), (19, 30), (7, 30)], GOLD, 2)
    return p.outline()


def cage():
    p = Picture(38, 52)
    mass(p, [(13, 24), (25, 24), (29, 46), (9, 46)], WHITE, 2)
    model(p, oval(p, 20, 19, 6, 7), SKIN, 2)
    p.box(20, 17, 5, 2, INK)
    for x in (3, 13, 25, 35):
        bough(p, [(19, 5), (x, 6), (x, 20), (x, 45)], 1, 1, GOLD)
    mass(p, [(1, 44), (37, 44), (19, 51)], GOLD, 1)
    p.disc(19, 4, 3, tuple(GOLD[1:]))
    return p.outline()


def wing():
    p = Picture(44, 40)
    mass(p, [(42, 36), (32, 10), (2, 1), (10, 11), (2, 14), (14, 21), (8, 26), (22, 29), (20, 35)], WHITE, 3)
    return p.outline()


def link():
    p = Picture(20, 12)
    model(p, oval(p, 10, 6, 9, 5) & ~oval(p, 10, 6, 5, 1.8), IRON[1:], 1)
    return p.outline()


def draw():
    limbs.save("enemies/processioner", {"hips": robe(44, 28, PURPLE), "trunk": trunk(PURPLE), "head": veiled(PURPLE, 0), "load": reliquary(), **limbs.arms(PURPLE, SKIN)})
    limbs.save("enemies/shooterprocessioner", {"hips": robe(36, 46, RED), "trunk": trunk(WHITE), "head": veiled(WHITE, 3), "load": fire_pot(), **limbs.arms(WHITE, SKIN)})
    limbs.save("enemies/chainedangel", {"hips": cage(), "wing": wing(), "far-wing": wing(), "link": link()})
