"""The legionary: nailed boots, a bark under a tin hat."""
from foley import chain, groan, hit_iron, scrape, whoosh
from synth import mix, thump


def bark(*pitches):
    return groan(list(pitches), [(0, "o"), (0.5, "e"), (1, "u")], 0.9)


EFFECTS = {"enemies/legionary/" + name: sound for name, sound in {
    "step": (-25, lambda: mix((0, thump(0.08, 520, 200), 1), (0.01, chain(0.05, 2), 0.2))),
    "blow": (-19, lambda: mix((0, bark((0, 150), (0.2, 190)), 0.5), (0.45, whoosh(0.2, 600, 1900), 4))),
    "wind-up": (-20, lambda: bark((0, 105), (0.7, 180))),
    "spin": (-22, lambda: mix((0, whoosh(0.36, 600, 1700), 4), (0, scrape(0.36, 2600, 0.5, 2), 0.3))),
    "ground": (-19, lambda: mix((0, hit_iron(), 0.5), (0, thump(0.25, 480, 110), 1))),
    "death": (-16, lambda: mix((0, bark((0, 190), (0.8, 90)), 0.8), (1.05, hit_iron(), 0.5))),
}.items()}
