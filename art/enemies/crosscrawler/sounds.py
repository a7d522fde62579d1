"""The cross crawler: iron that is dragged over plates, a chain, and a voice inside a sack."""
from foley import chain, creak, groan, hit_iron, scrape, whoosh
from synth import mix, thump

IRON = (380, 710, 1180, 2050)

EFFECTS = {
    "enemies/crosscrawler/turn": (-25, lambda: mix((0, creak(0.7, [(0, 40), (0.4, 140), (0.7, 50)], IRON), 0.3), (0.1, chain(0.6, 12), 0.4))),
    "enemies/crosscrawler/heave": (-18, lambda: mix((0, groan([(0, 90), (0.8, 150)], [(0, "m"), (0.5, "o"), (1, "a")], 1.1), 0.6), (0.1, chain(0.6, 14), 0.2),
                                                    (0.82, whoosh(0.15, 320, 900), 3), (0.97, hit_iron(), 1.2), (1, scrape(0.9, 340, 0.7, 2), 1.4))),
    "enemies/crosscrawler/death": (-16, lambda: mix((0, groan([(0, 140), (0.5, 160), (1, 70)], [(0, "a"), (0.6, "o"), (1, "m")], 1.2), 0.8), (1, hit_iron(), 1),
                                                     (1, thump(0.3, 380, 90), 0.6))),
}
HUMS = {"enemies/crosscrawler/drag": (-26, lambda: mix((0, creak(1.1, [(0, 50), (0.3, 90), (0.6, 45), (0.9, 90), (1.1, 40)], IRON), 0.3), (0, chain(1, 7), 0.3)))}
