"""The lime water in which the hides lie: one sees through it, and it tiles."""
import scenery
from paint import Picture

FOAM, LIME, DEEP = "e4f4d4e0", "a8d8b0a0", "6cae9688"


def water():
    p = Picture(96, 16)
    rows, _ = scenery.grid(p)
    top = 2 + scenery.waves(96, 4, (2, 0.9), (5, 0.5))
    for tone, under in ((DEEP, 0), (LIME, 0), (DEEP, 5)):
        p.fill(rows >= top + under, tone)
    p.fill((rows >= top) & (rows < top + 1.5), FOAM)
    return p


def draw():
    water().save("world/tannery/lime", pivot=[0, 0])
