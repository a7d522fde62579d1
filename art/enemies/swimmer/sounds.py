"""The swimmer: mud that bubbles, and a throat that is full of it."""
from foley import groan, scrape, whoosh
from synth import chance, mix, thump


def bubbles(length, count, low=320, high=900):
    return mix(*((length * i / count, thump(0.06, pitch, pitch * 1.7, 0.02), chance.uniform(0.4, 1))
                 for i, pitch in enumerate(chance.uniform(low, high, count))))


EFFECTS = {
    "enemies/swimmer/swim": (-28, lambda: bubbles(1.2, 17)),
    "enemies/swimmer/jump": (-19, lambda: mix((0, bubbles(0.5, 14, 500, 1300), 0.6),
                                               (0, groan([(0, 170), (0.55, 390)], [(0, "u"), (1, "a")], 1.2), 0.5), (0.5, whoosh(0.35, 500, 1600), 2))),
    "enemies/swimmer/landing": (-20, lambda: mix((0, thump(0.14, 520, 180), 1), (0, scrape(0.3, 1100, 0.9), 2), (0.1, bubbles(0.3, 5), 0.4))),
    "enemies/swimmer/death": (-16, lambda: mix((0, groan([(0, 420), (0.7, 150)], [(0, "a"), (1, "u")], 1.3), 0.7), (0.2, bubbles(0.6, 12), 0.6))),
}
