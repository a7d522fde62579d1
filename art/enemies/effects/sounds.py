"""What all enemies share: a heavy blow on the floor, the stun and the execution."""
from foley import choir, fall, scrape, whoosh
from synth import mix, ring, thump

EFFECTS = {
    **{f"enemies/slam-{i}": (-18, lambda i=i: mix((0, thump(0.4, 380 + 30 * i, 74 + 5 * i, 0.05), 1), (0, scrape(0.42 + 0.04 * i, 1050 - 120 * i, 1.1), 3.5), (0, fall(0.7 + 0.1 * i), 1.1)))
       for i in (1, 2, 3, 4)},
    "enemies/stun": (-20, lambda: ring(1.4, (659, 1.4, 1), (784, 1.1, 0.7), (1318, 0.9, 0.6), (1975, 0.5, 0.4))),
    "enemies/execution-zoom": (-22, lambda: whoosh(0.5, 300, 1400)),
    "enemies/execution-chant": (-22, lambda: choir("E3 B3 E4 G4", 3.2, "a")),
    "enemies/execution-blow": (-14, lambda: mix((0, scrape(0.35, 1500, 1), 3), (0, thump(0.25, 520, 110), 1), (0, ring(0.6, (1870, 0.6, 1), (2790, 0.4, 0.6)), 0.12))),
}
