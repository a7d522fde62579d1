"""The jumper: he giggles before he leaps."""
from foley import groan, scrape, whoosh
from synth import mix, thump

def giggle(pitches, every):
    return mix(*((every * i, groan([(0, pitch * 1.1), (0.08, pitch)], [(0, "i"), (1, "e")], 0.3, 0.4), 1) for i, pitch in enumerate(pitches)))


EFFECTS = {
    "enemies/jumper/jump": (-21, lambda: mix((0, giggle((520, 580, 660, 760), 0.105), 0.6), (0.44, whoosh(0.3, 600, 1500), 1.5))),
    "enemies/jumper/fall": (-22, lambda: mix((0, thump(0.1, 560, 220), 1), (0, scrape(0.14, 1300, 0.8), 1.5))),
    "enemies/jumper/death": (-16, lambda: giggle((880, 740, 600, 470, 360, 290), 0.14)),
}
