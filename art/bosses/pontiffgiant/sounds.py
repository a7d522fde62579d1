"""The giant: a voice behind metal, hinges, and a great blade in the air. His music is a slow procession."""
from battle import battle
from foley import creak, groan, hit_iron, scrape, whoosh
from synth import mix, ring, thump


def word(vowel, *pitches):
    return mix((0, groan(list(pitches), [(0, "u"), (0.3, vowel), (1, vowel)], 0.9, 0.25), 1), (0, ring(0.9, (pitches[0][1] * 6, 0.9, 1)), 0.05))


def hinge():
    return creak(0.7, [(0, 25), (0.7, 70)], (420, 760, 1300, 2100))


EFFECTS = {
    "bosses/pontiffgiant/purple": (-18, lambda: word("o", (0, 98), (0.4, 147), (1, 147))),
    "bosses/pontiffgiant/green": (-18, lambda: word("e", (0, 131), (0.5, 123), (1, 92))),
    "bosses/pontiffgiant/blue": (-18, lambda: word("a", (0, 110), (0.15, 175), (0.8, 165))),
    "bosses/pontiffgiant/open": (-18, lambda: mix((0, hit_iron(), 0.6), (0.25, hinge(), 1))),
    "bosses/pontiffgiant/close": (-18, lambda: mix((0, hinge(), 0.6), (0.7, hit_iron(), 1))),
    "bosses/pontiffgiant/beam": (-19, lambda: mix((0, whoosh(1.3, 500, 2000), 1), (0, ring(1.3, (440, 1.6, 1), (622, 1.6, 0.7)), 0.3))),
    "bosses/pontiffgiant/death": (-13, lambda: mix((0, word("a", (0, 120), (0.6, 170), (2.5, 130), (4.2, 55)), 1), (4, scrape(2.8, 500, 1.2), 2))),
    "bosses/pontiffgiant/sword-appear": (-20, lambda: mix((0, scrape(0.5, 2800, 0.3, 1.4), 2), (0.2, ring(0.9, (880, 0.9, 1), (1320, 0.7, 0.5)), 0.3))),
    "bosses/pontiffgiant/sword-vanish": (-17, lambda: mix((0, hit_iron(), 1), (0.07, hit_iron(), 0.6), (0.1, scrape(0.7, 1500, 1), 1))),
    "bosses/pontiffgiant/sword-slash": (-18, lambda: whoosh(1.2, 350, 1900)),
    "bosses/pontiffgiant/sword-plunge": (-17, lambda: mix((0, whoosh(0.25, 700, 2400), 1), (0.25, hit_iron(), 0.8), (0.25, thump(0.5, 300, 70), 1))),
}

TUNE = ("C4 - - - G4 - - - G#4 - G4 - F4 - G4 - D#4 - - - F4 - D#4 - D4 - - - - - . .",
        "C4 - - - G4 - - - A#4 - G#4 - G4 - F4 - G4 - - - D#4 - D4 - C4 - - - - - . .",
        "C5 - - - A#4 - G#4 - A#4 - - - G4 - - - G#4 - - - G4 - F4 - G4 - - - - - . .",
        "D#5 - - - D5 - C5 - G#4 - - - C5 - - - G4 - G#4 - G4 - B3 - C4 - - - - - . .")
BASS = "C3 F3 G#2 G2 C3 D#3 G2 C3 G#2 D#3 F3 G2 C3 F3 G2 C3"
LOOPS = battle("pontiffgiant", "litany", 92, TUNE, BASS, "a", lambda: hit_iron() * 0.3, falls=9.5)
