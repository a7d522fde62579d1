"""The weathercock: copper that squeaks and crows, and four fuses."""
from foley import creak, groan, hit_iron, scrape
from synth import mix, thump, varied

COPPER = (880, 1390, 2100, 3050)

EFFECTS = {
    "enemies/crosscannon/volley": (-20, lambda: mix((0, groan([(0, 520), (0.12, 700), (0.2, 600), (0.3, 780), (0.65, 690)], [(0, "i"), (0.3, "e"), (1, "o")], 0.9), 0.5),
                                                    (0.7, thump(0.18, 640, 200), 1), (0.7, scrape(0.25, 1500, 1), 3))),
    "enemies/crosscannon/death": (-16, lambda: mix((0, hit_iron(), 1), (0.05, groan([(0, 820), (0.5, 330)], [(0, "a"), (1, "u")], 1.1), 0.5))),
}
OFTEN = {"enemies/crosscannon/flap": (-28, lambda: varied(creak(0.2, [(0, 90), (0.2, 50)], COPPER)))}
