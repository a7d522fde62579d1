"""What ghosts are made of: pale cloth that frays out, and thin arms."""
import random

from paint import Picture

PALE = ("6c94a0", "b4d8d4", "f0fff4")
EYE = "70ffe0"


def shroud(top, bottom, height, tones=PALE, seed=1):
    """Hangs down, widening or narrowing from `top` pixels to `bottom`, and ends in tatters."""
    width = max(top, bottom) + 2
    p, middle, dice = Picture(width, height + 2), width / 2, random.Random(seed)
    hem = [(middle + bottom / 2 - step * bottom / 6, height - (step % 2) * dice.uniform(0.2, 0.4) * height) for step in range(7)]
    cloth = p.shape([(middle - top / 2, 1), (middle + top / 2, 1), *hem], tones)
    for aside in (-0.2, 0.17):
        p.line([(middle + aside * top, 4), (middle + aside * bottom, height)], tones[0], within=cloth)
    return p


def claw(length, tones=PALE):
    """A thin arm that hangs down, with three fingers."""
    p = Picture(9, length + 2)
    p.shape([(2, 1), (7, 1), (6, length - 5), (3, length - 5)], tones)
    for x in (1, 4, 7):
        p.line([(4, length - 6), (x, length)], tones[2])
    return p.outline()
