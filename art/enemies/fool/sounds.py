"""The fool: the bells of his cap, a giggle, and a barrel that breaks."""
from foley import chain, creak, groan
from synth import mix, thump, varied

EFFECTS = {
    "enemies/fool/giggle": (-24, lambda: mix(*((n * 0.11, groan([(0, 520 - n * 35), (0.09, 440 - n * 35)], [(0, "i"), (1, "e")], 0.2, 0.3), 1) for n in range(3)))),
    "enemies/fool/death": (-16, lambda: mix((0, groan([(0, 420), (0.12, 620), (0.45, 260)], [(0, "i"), (1, "u")], 0.3), 0.6), (0.2, creak(0.25, [(0, 60), (0.25, 20)]), 0.6),
                                            *((0.28 + n * 0.07, thump(0.1, 700 - n * 60, 320), 0.6) for n in range(4)), (0.5, chain(0.3, 6), 0.2))),
}
OFTEN = {"enemies/fool/step": (-28, lambda: varied(mix((0, thump(0.08, 620, 330), 1), (0.01, chain(0.06, 2), 0.2))))}
