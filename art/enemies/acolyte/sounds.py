"""The acolyte: buckled shoes, candles that flare, and a thin voice that still sings the responses."""
from foley import candle, cloth, groan, hit_iron, scrape, slash, whoosh
from synth import mix, thump, varied

EFFECTS = {
    "enemies/acolyte/brake": (-25, lambda: mix((0, scrape(0.25, 1500, 0.6, 0.5), 1), (0.02, cloth(), 0.6))),
    "enemies/acolyte/charge": (-19, lambda: mix((0, candle(), 1.5), (0.05, groan([(0, 294), (0.25, 294), (0.3, 392), (0.6, 392)], [(0, "a"), (0.5, "m"), (1, "e")], 0.1), 0.5))),
    "enemies/acolyte/lunge": (-19, lambda: mix((0, slash(0.2, 600, 1500), 1.8), (0, whoosh(0.36, 420, 1500), 2), (0.04, candle(), 1))),
    "enemies/acolyte/fall": (-20, lambda: mix((0, groan([(0, 380), (0.25, 290)], [(0, "a"), (1, "u")], 0.4), 0.5), (0.36, thump(0.2, 420, 120), 1), (0.4, hit_iron(), 0.3))),
    "enemies/acolyte/death": (-16, lambda: groan([(0, 392), (0.3, 370), (0.9, 196)], [(0, "a"), (0.6, "e"), (1, "m")], 0.3)),
    "enemies/acolyte/snuff": (-24, lambda: scrape(0.5, 3200, 0.6, 0.7)),
}
OFTEN = {"enemies/acolyte/step": (-28, lambda: varied(mix((0, thump(0.07, 760, 320), 1), (0, scrape(0.05, 2200), 0.5))))}
