"""The axe roller: a snout that grunts, and blades that rattle."""
from foley import chain, groan, scrape, whoosh
from synth import mix, thump

EFFECTS = {
    "enemies/axeroller/breath": (-28, lambda: groan([(0, 130), (0.3, 105)], [(0, "o"), (1, "m")], 1.3, 0.5)),
    "enemies/axeroller/scratch": (-28, lambda: mix((0, scrape(0.25, 1500, 0.8), 1), (0, chain(0.2, 4), 0.1))),
    "enemies/axeroller/heave": (-20, lambda: groan([(0, 120), (0.45, 200)], [(0, "m"), (0.4, "e"), (1, "a")], 1.2)),
    "enemies/axeroller/throw": (-20, lambda: mix(*((i * 0.13, whoosh(0.16, 700, 2000, 0.3), 1 - i * 0.25) for i in range(3)))),
    "enemies/axeroller/reload": (-28, lambda: scrape(0.2, 3300, 0.15)),
    "enemies/axeroller/bristle": (-19, lambda: mix((0, chain(0.9, 40), 0.25), (0.1, groan([(0, 95), (0.9, 150)], [(0, "u"), (1, "o")], 1.5), 0.6))),
    "enemies/axeroller/roll": (-28, lambda: mix(*((i * 0.07, mix((0, thump(0.06, 520, 260), 1), (0, scrape(0.05, 2900, 0.3), 2)), 1) for i in range(4)))),
    "enemies/axeroller/stop": (-28, lambda: mix((0, scrape(0.4, 1700, 0.6), 2), (0, chain(0.3, 6), 0.2))),
    "enemies/axeroller/death": (-16, lambda: mix((0, groan([(0, 240), (0.2, 280), (1, 90)], [(0, "e"), (0.5, "a"), (1, "u")], 1.4), 0.7), (0.9, chain(0.25, 9), 0.25))),
}
