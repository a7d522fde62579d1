"""The drowned corpse: boots and lungs full of water."""
import numpy as np

from foley import groan, scrape
from synth import RATE, chance, mix, thump

def bubbles(count, length):
    return mix(*((chance.uniform(0, length), thump(0.07, 320, chance.uniform(600, 1200)), chance.uniform(0.4, 1)) for _ in range(count)))


def gurgle():
    voice = groan([(0, 120), (0.4, 175), (0.9, 140)], [(0, "u"), (0.5, "a"), (1, "o")], 0.8)
    return mix((0, voice * (0.6 + 0.4 * np.sin(2 * np.pi * 23 * np.arange(len(voice)) / RATE)), 1), (0, bubbles(12, 0.8), 0.4))


EFFECTS = {
    "enemies/drownedcorpse/step": (-28, lambda: mix((0, scrape(0.12, 1400, 0.8), 2), (0.02, bubbles(2, 0.06), 0.5))),
    "enemies/drownedcorpse/sink": (-22, lambda: mix((0, scrape(0.4, 900, 0.9, 0.8), 1.5), (0.05, bubbles(14, 0.55), 0.5))),
    "enemies/drownedcorpse/gurgle": (-19, gurgle),
}
