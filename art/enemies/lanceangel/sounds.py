"""The lance angel: stone wings, and one high voice."""
from foley import choir, cloth, scrape, whoosh
from synth import mix, ring, thump

EFFECTS = {
    "enemies/lanceangel/flap": (-28, lambda: mix((0, cloth(0.3), 1), (0.05, scrape(0.15, 700), 0.3))),
    "enemies/lanceangel/swoop": (-20, lambda: mix((0, choir("E5 B4", 1.2, "a"), 1), (0.4, whoosh(0.7, 400, 1500), 1.5))),
    "enemies/lanceangel/charge": (-19, lambda: mix((0, ring(0.4, (1976, 0.4, 1), (2960, 0.3, 0.5)), 0.2), (0.3, whoosh(0.55, 700, 2800, 0.4), 2.5))),
    "enemies/lanceangel/death": (-16, lambda: mix((0, choir("E5 F5", 0.8, "i", 0.5), 1), (0, scrape(0.3, 1400, 1), 1), (0.6, thump(0.2, 600, 200), 0.6))),
}
