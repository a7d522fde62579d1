"""The runner: bare feet and a torn voice."""
from foley import groan, scrape
from synth import mix, thump, varied

EFFECTS = {
    "enemies/runner/slide": (-24, lambda: scrape(0.45, 1900, 0.9, 1.2)),
    "enemies/runner/bark": (-21, lambda: groan([(0, 340), (0.1, 520), (0.35, 430)], [(0, "u"), (0.3, "a"), (1, "a")], 1.2, 0.5)),
    "enemies/runner/death": (-16, lambda: groan([(0, 620), (0.15, 560), (0.9, 190)], [(0, "a"), (0.6, "e"), (1, "u")], 1.4, 0.3)),
}
OFTEN = {"enemies/runner/step": (-28, lambda: varied(mix((0, scrape(0.05, 1500, 0.6), 2), (0, thump(0.06, 520, 300), 0.5))))}
