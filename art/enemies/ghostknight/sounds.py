"""The ghost knight: a low voice in an empty helm. His lunge is heard at once, and until it arrives."""
from foley import chain, choir, groan, hit_iron, scrape, slash, whoosh
from synth import mix, ring

EFFECTS = {
    "enemies/ghostknight/appear": (-21, lambda: mix((0, hit_iron()[::-1], 0.3), (0.1, choir("D3 A3 D#4", 0.9, "a"), 0.6))),
    "enemies/ghostknight/disappear": (-25, lambda: choir("D3 G#3", 0.7, "o")),
    "enemies/ghostknight/draw": (-20, lambda: mix((0, scrape(0.5, 2600, 0.3, 1.2)[::-1], 2.5), (0.3, ring(0.5, (1760, 0.5, 1), (2640, 0.3, 0.5)), 0.2))),
    "enemies/ghostknight/lunge": (-19, lambda: mix((0, slash(0.3, 600, 2200, 0.3), 2.6), (0, whoosh(0.75, 500, 2200, 0.3), 3), (0, groan([(0, 170), (0.4, 130)], [(0, "a"), (1, "o")], 0.4, 0.5), 0.4))),
    "enemies/ghostknight/hit": (-18, lambda: mix((0, hit_iron(), 1), (0.03, groan([(0, 200), (0.3, 140)], [(0, "a"), (1, "o")], 0.5), 0.4))),
    "enemies/ghostknight/death": (-16, lambda: mix((0, groan([(0, 210), (0.9, 110)], [(0, "a"), (1, "o")], 0.5, 0.5), 0.6), (0.72, hit_iron(), 0.6),
                                                   (0.88, hit_iron(), 0.3), (0.75, chain(0.4, 10), 0.2))),
}
