"""The flying portrait: a creaking frame, and a lady who hums and shrieks."""
from foley import chain, choir, creak, groan, scrape, whoosh
from synth import mix, thump

EFFECTS = {
    "enemies/flyingportrait/unlock": (-20, lambda: mix((0, creak(0.5, [(0, 30), (0.5, 70)]), 1), (0.45, chain(0.1, 4), 0.4))),
    "enemies/flyingportrait/attack": (-19, lambda: mix((0, groan([(0, 440), (0.6, 740)], [(0, "a"), (1, "i")], 0.6, 0.5), 0.5), (0.58, whoosh(0.2, 900, 3000, 0.4), 2.5))),
    "enemies/flyingportrait/death": (-16, lambda: mix((0, groan([(0, 780), (0.6, 330)], [(0, "i"), (1, "o")], 0.8), 0.5), (0, scrape(0.4, 2400, 0.8), 1), (0.55, thump(0.15, 700, 300), 0.8))),
}
HUMS = {"enemies/flyingportrait/floating": (-28, lambda: mix((0, choir("A4", 1.2, "u"), 1), (0.9, choir("G4", 1.4, "u"), 1)))}
