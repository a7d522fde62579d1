"""The nun: felt slippers, a starched habit and a censer on its chain."""
from foley import chain, cloth, groan, scrape, whoosh
from synth import mix, varied

EFFECTS = {
    "enemies/nun/turn": (-28, lambda: mix((0, cloth(0.42), 1), (0.15, chain(0.2, 4), 0.1))),
    "enemies/nun/swing": (-19, lambda: mix((0, groan([(0, 260), (0.45, 340)], [(0, "m"), (1, "a")], 0.4, 0.4), 0.35), (0.05, chain(0.6, 16), 0.2),
                                            (0.62, whoosh(0.32, 500, 1700), 2))),
}
OFTEN = {"enemies/nun/step": (-28, lambda: varied(scrape(0.2, 1100, 0.7, 0.35)))}
