"""The cauldron nun calls to table, and her chain runs over its wheel."""
from foley import chain, groan
from synth import mix, thump

EFFECTS = {
    "enemies/cauldronnun/call": (-20, lambda: mix((0, groan([(0, 392), (0.3, 392), (0.36, 330), (0.7, 320)], [(0, "e"), (0.5, "o"), (1, "o")], 0.3), 0.6), (0.55, chain(0.45, 16), 0.5))),
    "enemies/cauldronnun/death": (-16, lambda: mix((0, groan([(0, 470), (0.55, 240)], [(0, "a"), (1, "u")], 0.7), 0.7), (0.2, chain(0.8, 24), 0.4), (0.6, thump(0.2, 400, 110), 1))),
}
