"""The reek: wet leather, a whistle that rises, and a bang."""
from foley import creak, groan, scrape
from synth import mix, thump

EFFECTS = {
    "enemies/explodingenemy/appear": (-22, lambda: mix(*((n * 0.09, thump(0.09, 260 + n * 50, 520 + n * 90), 1) for n in range(6)))),
    "enemies/explodingenemy/step": (-28, lambda: mix((0, thump(0.08, 300, 480), 1), (0, scrape(0.07, 1300), 0.5))),
    "enemies/explodingenemy/swell": (-20, lambda: mix((0, groan([(0, 300), (1.1, 1100)], [(0, "u"), (1, "i")], 0.2, 0.5), 0.6), (0, creak(0.95, [(0, 20), (0.95, 110)]), 0.3))),
    "enemies/explodingenemy/burst": (-18, lambda: mix((0, thump(0.4, 480, 90), 0.7), (0, scrape(0.7, 800, 1.2), 3), (0.05, scrape(0.9, 2600, 0.6), 0.8))),
}
