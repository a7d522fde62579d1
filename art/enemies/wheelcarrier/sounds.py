"""The wheel carrier: shackled feet, a creaking wheel and a deep chest."""
from foley import chain, creak, groan, whoosh
from synth import mix, thump

EFFECTS = {
    "enemies/wheelcarrier/step": (-25, lambda: mix((0, thump(0.16, 430, 130), 1), (0.03, chain(0.12, 4), 0.16))),
    "enemies/wheelcarrier/heave": (-19, lambda: mix((0, groan([(0, 92), (0.7, 138)], [(0, "m"), (0.4, "o"), (1, "a")], 0.9), 0.7),
                                                    (0.1, creak(0.55, [(0, 30), (0.55, 80)]), 0.2), (0.66, whoosh(0.28, 330, 900), 3))),
    "enemies/wheelcarrier/death": (-16, lambda: groan([(0, 150), (0.3, 132), (1.3, 66)], [(0, "a"), (0.6, "o"), (1, "u")], 1.1)),
}
