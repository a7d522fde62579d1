"""What runs from a wound, and what stays of it on the floor."""
import random

from paint import RED, Picture

FRAMES = 6


def splash(frame):
    """It bursts to both sides at the height of a chest, and rains down. The picture stands on the floor."""
    p = Picture(48, 56)
    dice = random.Random(4)
    time = frame / (FRAMES - 1)
    if frame < 2:
        p.disc(24, 20, (4, 2.5)[frame], (RED[0], RED[1], RED[2]))
    for _ in range(22):
        right, up, size = dice.uniform(-15, 15), dice.uniform(4, 52), dice.choice((1, 1, 2))
        tone = RED[dice.choice((1, 2, 2))]
        flown = 0.12 + time
        x, y = 24 + right * flown ** 0.7, 20 - up * flown + (up + 36) * flown * flown
        if y < 54:
            p.box(int(x), int(y), size, size + (time > 0.3) + (time > 0.5), tone)
        else:
            p.box(int(x) - 1, 55, size + 2, 1, tone)
    return p


def stain(width, runs):
    """A pool on the edge of the floor, which is its third row, and where it has run down the stone."""
    p = Picture(width, 10)
    p.box(width // 4, 1, width // 2, 1, RED[2])
    p.box(2, 2, width - 4, 2, RED[2])
    p.box(4, 4, width - 9, 1, RED[1])
    p.box(width // 3, 1, 3, 1, RED[3])
    for x in (0, width - 1):
        p.dot(x, 2, RED[1])
    for x, length in runs:
        p.box(x, 3, 1, length, RED[2])
        p.box(x + 1, 3, 1, length // 2 + 1, RED[1])
    return p


def draw():
    for frame in range(FRAMES):
        splash(frame).save(f"effects/splash/{frame + 1}", pivot=[0.5, 0])
    stain(24, ((7, 4), (15, 6))).save("effects/stain-1", pivot=[0.5, 0.8])
    stain(30, ((6, 3), (13, 7), (22, 4))).save("effects/stain-2", pivot=[0.5, 0.8])
