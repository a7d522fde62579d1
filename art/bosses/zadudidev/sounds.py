"""The burnt face: old wood that groans, fire in its cracks, and a litany."""
from battle import battle, fiddle
from foley import candle, choir, creak, fall, groan, scrape, whoosh
from synth import mix, ring, thump


def moan(*pitches):
    return groan(list(pitches), [(0, "u"), (0.3, "a"), (1, "o")], 0.5, 0.2)


EFFECTS = {"bosses/zadudidev/" + name: sound for name, sound in {
    "appear": (-17, lambda: mix((0, moan((0, 150), (0.5, 220), (1.3, 165)), 1), (0, creak(1, [(0, 30), (1, 70)]), 0.3), (0.1, candle(), 0.8))),
    "death": (-13, lambda: mix((0, moan((0, 220), (0.6, 350), (4.5, 90)), 1), (0.3, choir("E4 F4 B4", 4, "a", 0.2), 0.7),
                               *((0.6 * i, candle(), 1) for i in range(7)), (2.8, creak(2, [(0, 80), (2, 15)]), 0.4), (5.2, fall(1.5), 1.5))),
    "charge": (-24, lambda: ring(0.6, (660, 1, 1), (990, 0.8, 0.6), (668, 1, 0.8))[::-1]),
    "fire": (-24, lambda: mix((0, scrape(0.5, 900, 0.9, 30), 2), (0, ring(0.5, (330, 30, 1), (496, 30, 0.6)), 0.15))),
    "fade": (-24, lambda: scrape(0.25, 1600, 0.8)),
    "ball": (-21, lambda: mix((0, whoosh(0.25, 500, 1500), 2), (0, thump(0.15, 620, 310), 0.5))),
}.items()}

TUNE = ("E4 - - - F4 - E4 - G4 - F4 - E4 - . . E4 - - - F4 - G4 - B4 - A4 G4 F4 - . .",
        "A4 - - - B4 - C5 - B4 - A4 - G4 - . . F4 - G4 - A4 - G4 F4 E4 - - - - - . .",
        "E5 - - - D5 - C5 - B4 - C5 D5 B4 - . . C5 - - - B4 - A4 - G4 - A4 B4 F4 - . .",
        "E4 - G4 - B4 - E5 - F5 - E5 - D5 - C5 - B4 - A4 G4 F4 - G4 F4 E4 - - - - - . .")
BASS = "E3 E3 E3 F3 A2 G2 F3 E3 C3 G2 A2 F3 E3 D3 F3 E3"
LOOPS = battle("zadudidev", "litany", 112, TUNE, BASS, "o", lambda: thump(0.07, 1100, 700), -3, fiddle, falls=9.5)
