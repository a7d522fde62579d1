"""The stoner: pebbles, and a thin wail."""
import numpy as np

from foley import groan, scrape, whoosh
from synth import chance, mix, ring


def knock():
    pitch = chance.uniform(700, 1700)
    return mix((0, ring(0.06, (pitch, 0.05, 1), (pitch * 1.7, 0.03, 0.6)), 0.6), (0, scrape(0.02, pitch * 1.5, 0.7), 1))


def pebbles(length, count):
    return mix(*((at, knock(), chance.uniform(0.3, 1)) for at in np.sort(chance.uniform(0, length, count))))


EFFECTS = {
    "enemies/stoners/rise": (-19, lambda: mix((0, pebbles(0.7, 22), 1), (0.45, groan([(0, 260), (0.3, 390), (0.7, 330)], [(0, "u"), (1, "a")], 0.4), 0.7))),
    "enemies/stoners/pick": (-22, lambda: mix((0, pebbles(0.15, 5), 1), (0.2, groan([(0, 280), (0.35, 350)], [(0, "m"), (1, "e")], 0.3, 0.5), 0.4))),
    "enemies/stoners/throw": (-22, lambda: whoosh(0.22, 420, 1300)),
    "enemies/stoners/hurt": (-18, lambda: groan([(0, 420), (0.2, 330)], [(0, "a"), (1, "e")], 0.6)),
    "enemies/stoners/death": (-16, lambda: mix((0, groan([(0, 400), (0.3, 470), (1.1, 190)], [(0, "a"), (0.5, "o"), (1, "u")], 0.5), 1), (0.8, pebbles(0.6, 16), 0.7))),
    "enemies/stoners/rock-struck": (-21, knock),
    "enemies/stoners/rock-broken": (-21, lambda: mix((0, scrape(0.15, 800, 0.8), 1.4), (0, pebbles(0.25, 9), 1))),
}
