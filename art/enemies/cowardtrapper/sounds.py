"""The coward trapper whimpers and clanks; his traps are wound up and snap."""
from foley import chain, creak, groan, hit_iron, scrape
from synth import mix, thump

EFFECTS = {
    "enemies/cowardtrapper/whimper": (-26, lambda: mix(*((at, groan([(0, 380), (0.16, 330)], [(0, "u"), (1, "i")], 0.2), 1) for at in (0, 0.22, 0.44)))),
    "enemies/cowardtrapper/yelp": (-20, lambda: groan([(0, 360), (0.1, 680), (0.3, 560)], [(0, "a"), (1, "i")], 0.3)),
    "enemies/cowardtrapper/step": (-28, lambda: mix((0, thump(0.05, 500, 250), 1), (0.02, chain(0.08, 3), 0.4))),
    "enemies/cowardtrapper/death": (-16, lambda: mix((0, groan([(0, 620), (0.45, 260)], [(0, "i"), (1, "u")], 0.5), 0.7), (0.5, hit_iron(), 0.6), (0.5, chain(0.3, 9), 0.4))),
    "enemies/cowardtrapper/set": (-22, lambda: creak(0.3, [(0, 25), (0.3, 45)], (900, 1500, 2400))),
    "enemies/cowardtrapper/snap": (-21, lambda: mix((0, scrape(0.03, 3000, 0.9), 1), (0.01, hit_iron(), 0.6))),
}
