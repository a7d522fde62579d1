"""The ash charger: a bellow behind iron, and a door that falls."""
from foley import groan, hit_iron, scrape, whoosh
from synth import mix

EFFECTS = {
    "enemies/ashcharger/charge": (-19, lambda: mix((0, groan([(0, 140), (0.5, 230), (0.9, 210)], [(0, "u"), (1, "a")], 1.2, 0.4), 1), (0.5, whoosh(1.2, 350, 1300), 0.7))),
    "enemies/ashcharger/death": (-16, lambda: mix((0, scrape(0.7, 900, 1.2), 1.5), (0.25, hit_iron(), 0.5))),
}
