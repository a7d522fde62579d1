"""What all enemies share: a heavy blow on the floor, the stun and the execution."""
from foley import choir, scrape, whoosh
from synth import mix, ring, thump

EFFECTS = {
    "enemies/slam": (0.8, lambda: mix((0, thump(0.4, 420, 80, 0.05), 1), (0, scrape(0.5, 800, 1.1), 3.5))),
    "enemies/stun": (0.6, lambda: ring(1.4, (659, 1.4, 1), (784, 1.1, 0.7), (1318, 0.9, 0.6), (1975, 0.5, 0.4))),
    "enemies/execution-zoom": (0.45, lambda: whoosh(0.5, 300, 1400)),
    "enemies/execution-chant": (0.5, lambda: choir("E3 B3 E4 G4", 3.2, "a")),
    "enemies/execution-blow": (0.85, lambda: mix((0, scrape(0.35, 1500, 1), 3), (0, thump(0.25, 520, 110), 1), (0, ring(0.6, (1870, 0.6, 1), (2790, 0.4, 0.6)), 0.12))),
}
