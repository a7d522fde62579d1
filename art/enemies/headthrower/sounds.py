"""The head thrower gurgles through his neck; his heads moan."""
from foley import groan, scrape, whoosh
from synth import chance, mix, thump


def gurgle(length):
    return mix(*((chance.uniform(0, length), thump(0.07, chance.uniform(300, 500), chance.uniform(600, 1000)), chance.uniform(0.4, 1)) for _ in range(int(length * 22))))


EFFECTS = {
    "enemies/headthrower/throw": (-20, lambda: mix((0, gurgle(0.25), 0.6), (0.1, whoosh(0.3, 500, 1600), 2))),
    "enemies/headthrower/death": (-16, lambda: mix((0, gurgle(0.8), 1), (0.85, thump(0.2, 420, 120), 1.5))),
    "enemies/headthrower/burst": (-20, lambda: mix((0, thump(0.1, 800, 250), 1), (0, scrape(0.25, 1300, 0.9), 1))),
    "enemies/headthrower/shriek": (-21, lambda: groan([(0, 300), (0.85, 900)], [(0, "a"), (1, "i")], 0.6, 0.4)),
    "enemies/headthrower/blast": (-18, lambda: mix((0, thump(0.35, 500, 80), 1), (0, scrape(0.7, 800, 1.2), 2))),
}
HUMS = {"enemies/headthrower/moan": (-28, lambda: groan([(0, 270), (0.7, 320), (1.5, 255)], [(0, "o"), (0.5, "a"), (1, "o")], 0.3, 0.3))}
