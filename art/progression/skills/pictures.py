"""A sign for each line of skills, with a pip for each step along it: iron until it is bought, then gold."""
from paint import GOLD, IRON, RED, STONE, Picture


def combo(p, tones, step):
    for x in range(11 - step * 3, 17 + step * 3, 6):
        p.shape([(x, 23), (x + 5, 13), (x + 7, 2), (x + 9, 14)], tones)


def ranged(p, tones, step):
    p.shape([(15, 3), (24, 7), (28, 13), (24, 19), (15, 23), (21, 13)], tones)
    for y in (13, 8, 18)[:step]:
        p.box(3, y - 1, 13, 2, tones[1])


def charged(p, tones, step):
    p.disc(16, 13, 3 + step * 1.3, tones)
    for x, y in ((1, 0), (-1, 0), (0.7, 0.7), (-0.7, 0.7), (0.7, -0.7), (-0.7, -0.7), (0, -0.9)):
        p.line([(16 + x * 9, 13 + y * 9), (16 + x * 13, 13 + y * 13)], tones[2])


def lunge(p, tones, step):
    p.shape([(9, 11), (25, 11), (31, 13.5), (25, 16), (9, 16)], tones)
    p.box(8, 7, 3, 13, tones)
    p.box(2, 12, 6, 3, tones[0])
    for y in (7, 20, 4)[:step]:
        p.line([(14, y), (24, y)], tones[1])


def vertical(p, tones, step):
    p.shape([(14, 7), (18, 7), (18, 19), (16, 25), (14, 19)], tones)
    p.box(10, 5, 12, 3, tones)
    p.box(15, 1, 2, 4, tones[0])
    for side in (-1, 1):
        for ray in range(step):
            p.line([(16 + side * 5, 23 - ray * 3), (16 + side * 12, 22 - ray * 6)], tones[2])


def shrine():
    """A great sword that stands in a stepped block of stone."""
    p = Picture(56, 104)
    p.shape([(23, 24), (33, 24), (32, 80), (24, 80)], tuple(IRON[2:]))
    p.line([(28, 28), (28, 74)], IRON[1])
    p.box(26, 7, 4, 14, tuple(RED[:3]))
    p.disc(28, 6, 4, tuple(GOLD[1:]))
    p.shape([(10, 17), (28, 20), (46, 17), (44, 24), (12, 24)], tuple(GOLD[1:]))
    p.box(13, 74, 30, 20, tuple(STONE[3:6]))
    p.box(4, 93, 48, 10, tuple(STONE[3:6]))
    p.disc(28, 84, 4, tuple(GOLD[1:]))
    return p.outline()


def draw():
    shrine().save("progression/skills/shrine", pivot=[0.5, 0])
    for sign in (combo, ranged, charged, lunge, vertical):
        for step in (1, 2, 3):
            for ending, tones in (("", tuple(IRON[2:])), ("-owned", tuple(GOLD[1:]))):
                p = Picture(32, 32)
                sign(p, tones, step)
                for pip in range(step):
                    p.box(17 - step * 3 + pip * 6, 27, 4, 3, tones[2])
                p.outline().save(f"progression/skills/{sign.__name__}-{step}{ending}")
