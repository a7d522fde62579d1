"""The landmark of the loft before the two trials: the shears that cut the parish's last shroud, hung up by one handle."""
import math

from bulk import bough, mass, oval
from paint import Picture

STEEL = ["39435c", "505c7a", "68769a", "aab6d2"]
FAR = ["343d55", "47526e", "5a6886", "8894b0"]
RUST = ("4a4058", "6c5a70", "8c7284")


def blade(p, lean, tones):
    """From the ring of its handle past the pivot at (120, 132) to its point."""
    def at(x, y):
        return 120 + x * math.cos(lean) - y * math.sin(lean), 132 + x * math.sin(lean) + y * math.cos(lean)
    side = 1 if lean > 0 else -1
    bough(p, [at(0, 6), at(side * 4, -40), at(side * 2, -64)], 9, 6, tones)
    middle = at(side * 2, -88)
    ring = oval(p, *middle, 26, 30) & ~oval(p, *middle, 16, 20)
    p.fill(ring, tones[2])
    p.fill(ring & oval(p, middle[0] + 3, middle[1] + 4, 26, 30) & ~oval(p, middle[0] - 2, middle[1] - 3, 22, 26), tones[0])
    mass(p, [at(-16, -14), at(16, -14), at(side * 20, 34), at(side * -2, 146), at(side * -17, 44)], tones, 5)
    p.line([at(side * -4, 16), at(side * -2, 126)], tones[3])


def draw():
    p = Picture(240, 288)
    for link in range(0, 20, 8):
        p.box(86, link, 5, 6, FAR[0:3])
        p.box(88, link + 6, 1, 3, FAR[1])
    blade(p, 0.36, FAR)
    blade(p, -0.36, STEEL)
    p.disc(120, 132, 9, RUST)
    p.disc(120, 132, 3, RUST[0])
    p.outline().save("world/lofts/great-shears", pivot=[0.5, 0])
