"""The shield maiden: mail, a short cry, and a shield like a dull gong."""
from foley import chain, groan, hit_iron, scrape, whoosh
from synth import mix, ring, thump, varied


def shield():
    return mix((0, ring(0.5, (340, 0.4, 1), (610, 0.3, 0.8), (1170, 0.25, 0.7), (2050, 0.15, 0.5)), 0.6), (0, scrape(0.03, 3000, 0.9), 2))


EFFECTS = {
    "enemies/shieldmaiden/thrust": (-19, lambda: mix((0, chain(0.2, 8), 0.15), (0.05, groan([(0, 300), (0.3, 400)], [(0, "e"), (1, "a")], 0.15), 0.45),
                                                      (0.54, whoosh(0.2, 800, 2600, 0.3), 2.5))),
    "enemies/shieldmaiden/shield": (-19, shield),
    "enemies/shieldmaiden/death": (-16, lambda: mix((0, groan([(0, 440), (0.15, 500), (0.8, 250)], [(0, "a"), (1, "o")], 0.3), 0.7), (1.05, shield(), 0.5), (1.15, hit_iron(), 0.2))),
}
OFTEN = {"enemies/shieldmaiden/step": (-28, lambda: varied(mix((0, thump(0.07, 520, 260), 0.7), (0, chain(0.08, 4), 0.2))))}
