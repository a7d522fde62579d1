"""Deduzo: a voice from inside a box, earth and iron. His music is a gravediggers' march."""
from battle import battle
from foley import chain, creak, groan, hit_iron, scrape, whoosh
from synth import mix, thump


def voice(*pitches):
    return groan(list(pitches), [(0, "o"), (0.3, "a"), (1, "o")], 1.1, 0.3)


def earth(length):
    return mix(*((at * length / 7, scrape(0.2, 500 + 260 * (at % 3), 0.9), 1 - at / 9) for at in range(7)))


EFFECTS = {
    "bosses/deduzo/wake": (-13, lambda: mix((0, creak(0.8, [(0, 20), (0.8, 60)]), 1), (0.2, chain(0.6, 9), 0.5))),
    "bosses/deduzo/roar": (-13, lambda: voice((0, 95), (0.25, 150), (0.8, 135), (1.2, 80))),
    "bosses/deduzo/prepare": (-18, lambda: mix((0, voice((0, 100), (0.4, 150)), 0.6), (0, scrape(0.55, 2300, 0.3, 1.4), 2))),
    "bosses/deduzo/charge": (-18, lambda: mix((0, whoosh(0.8, 350, 1400), 1), (0, earth(0.7), 0.6))),
    "bosses/deduzo/dig": (-19, lambda: mix((0, hit_iron(), 0.15), (0.02, earth(0.5), 1.5))),
    "bosses/deduzo/drop": (-18, lambda: mix((0, voice((0, 130), (0.45, 210)), 0.6), (0, chain(0.3, 6), 0.3), (0.55, whoosh(0.3, 600, 2200), 2))),
    "bosses/deduzo/break": (-16, lambda: mix((0, hit_iron(), 1), (0.05, hit_iron(), 0.7), (0.08, chain(0.6, 18), 0.5), (0, thump(0.4, 300, 70), 0.8))),
    "bosses/deduzo/death": (-13, lambda: voice((0, 130), (0.3, 190), (1.2, 140), (2.3, 60))),
}

TUNE = ("D4 - - D4 F4 - E4 - D4 - - - A3 - - - D4 - - D4 G4 - F4 - E4 - - - - - . .",
        "F4 - - F4 A4 - G4 - F4 - E4 - D4 - - - A#3 - D4 - C#4 - E4 - D4 - - - - - . .",
        "A4 - - A4 A#4 - A4 - G4 - - - D4 - - - G4 - - G4 A4 - G4 - F4 - E4 - - - . .",
        "D5 - - C5 A#4 - A4 - G4 - F4 - E4 - - - F4 - D4 - E4 - C#4 - D4 - - - - - . .")
BASS = "D3 D3 A#2 A2 F3 D3 A2 D3 D3 G2 G2 A2 A#2 G2 A2 D3"
LOOPS = battle("deduzo", "march", 108, TUNE, BASS, "o", lambda: scrape(0.16, 1300, 0.8), falls=4.6)
