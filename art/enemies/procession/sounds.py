"""The processioners shuffle and chant; the angel rattles its cage."""
from foley import chain, choir, cloth, groan, hit_iron, scrape, whoosh
from synth import mix, thump

EFFECTS = {"enemies/procession/" + name: sound for name, sound in {
    "step": (-28, lambda: mix((0, thump(0.08, 420, 180), 1), (0, cloth(0.2), 0.8), (0.03, chain(0.1, 2), 0.15))),
    "chant": (-21, lambda: choir("A3 E4", 1.7, "o", 0.2)),
    "death": (-16, lambda: mix((0, groan([(0, 240), (0.7, 130)], [(0, "o"), (1, "u")], 0.5), 1), (0.55, hit_iron(), 0.5))),
    "flap": (-28, lambda: mix((0, cloth(0.18), 1), (0.05, chain(0.1, 2), 0.1))),
    "strike": (-19, lambda: mix((0, groan([(0, 620), (0.35, 940)], [(0, "i"), (1, "a")], 0.15), 0.6), (0.4, whoosh(0.3, 700, 2200), 2), (0.4, chain(0.35, 10), 0.4))),
    "angel-death": (-16, lambda: mix((0, groan([(0, 900), (0.5, 440)], [(0, "a"), (1, "u")], 0.2), 0.6), (0, scrape(0.04, 3200), 1), (0.1, chain(0.6, 16), 0.5))),
}.items()}
