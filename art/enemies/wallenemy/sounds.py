"""The two in the wall: their voices come through mortar."""
from foley import groan, scrape, whoosh
from synth import below, chance, mix, thump


def rubble():
    return mix(*((chance.uniform(0, 0.5), thump(0.06, chance.uniform(500, 1200), 300), chance.uniform(0.4, 1)) for _ in range(12)))


EFFECTS = {
    "enemies/wallenemy/heave": (-20, lambda: mix((0, below(groan([(0, 140), (0.6, 210)], [(0, "u"), (1, "a")], 0.9), 1800), 0.7), (0, scrape(0.5, 800, 0.8), 0.8))),
    "enemies/wallenemy/whoosh": (-20, lambda: whoosh(0.25, 400, 1700, 0.2)),
    "enemies/wallenemy/hurt": (-18, lambda: mix((0, groan([(0, 200), (0.18, 150)], [(0, "a"), (1, "u")], 0.9), 0.6), (0, scrape(0.1, 1200), 1))),
    "enemies/wallenemy/death": (-16, lambda: mix((0, groan([(0, 220), (0.7, 100)], [(0, "a"), (1, "o")], 1), 0.6), (0.45, rubble(), 0.8))),
}
