"""The walking tomb: a dragged gravestone, and a voice as from under it."""
from foley import creak, groan, scrape
from synth import mix, ring, thump, varied

STONE = (330, 560, 940, 1500)

EFFECTS = {
    "enemies/walkingtomb/heave": (-19, lambda: mix((0, creak(0.7, [(0, 50), (0.7, 170)], STONE), 0.3),
                                                    (0.05, groan([(0, 70), (0.7, 84)], [(0, "u"), (1, "o")], 1.6, 0.6), 0.7))),
    "enemies/walkingtomb/guard": (-19, lambda: mix((0, ring(0.25, *((f * 1.7, 0.16, 1) for f in STONE)), 0.3), (0, scrape(0.1, 2400, 0.9), 2))),
    "enemies/walkingtomb/death": (-16, lambda: groan([(0, 96), (1.5, 52)], [(0, "o"), (0.4, "a"), (1, "u")], 1.8, 0.9)),
}
OFTEN = {"enemies/walkingtomb/step": (-25, lambda: varied(mix((0, thump(0.12, 380, 150), 0.7), (0.04, creak(0.3, [(0, 110), (0.3, 50)], STONE), 0.25))))}
