"""Zuvoveze: thin steel that sings, a veil, and a quick tune for two swords. Her slashes ring upwards or downwards as they will go."""
from battle import battle
from foley import bell, cloth, fall, groan, hit_iron, scrape, whoosh
from synth import mix, ring, thump


def steel(pitch, length=0.6):
    return ring(length, (pitch, length, 1), (pitch * 1.51, length * 0.7, 0.5), (pitch * 2.32, length * 0.4, 0.3))


def run(*pitches):
    return mix(*((0.07 * step, steel(pitch, 0.45), 1) for step, pitch in enumerate(pitches)))


def cry(*pitches):
    return groan(list(pitches), [(0, "e"), (0.4, "a"), (1, "a")], 0.15, 0.25)


EFFECTS = {"bosses/zuvoveze/" + name: sound for name, sound in {
    "low": (-19, lambda: mix((0, scrape(0.35, 1900, 0.5), 2), (0, run(880, 1175, 1568), 0.3))),
    "high": (-18, lambda: mix((0, cry((0, 300), (0.5, 430)), 0.5), (0, run(1568, 1175, 784), 0.25))),
    "slash": (-17, lambda: mix((0, whoosh(0.22, 800, 3000, 0.5), 4), (0.08, steel(2100, 0.3), 0.2))),
    "guard": (-20, lambda: mix((0, hit_iron()[:4000], 0.5), (0, steel(660, 1.4), 0.6))),
    "parry": (-16, lambda: mix((0, hit_iron(), 1), (0, steel(1760), 0.6))),
    "vanish": (-19, lambda: mix((0, run(587, 784, 1175, 1568, 2349), 0.4), (0.2, cloth(0.35), 1))),
    "appear": (-19, lambda: mix((0, run(2349, 1568, 1175, 587), 0.4), (0, cloth(0.3), 1))),
    "air": (-17, lambda: mix((0, cry((0, 420), (0.35, 640)), 0.5), (0.38, whoosh(0.3, 700, 3200, 0.5), 4))),
    "roll": (-23, lambda: mix((0, cloth(0.3), 1), (0.1, whoosh(0.35, 450, 1200), 2))),
    "landing": (-20, lambda: mix((0, thump(0.14, 440, 150), 1), (0, scrape(0.18, 1100, 0.8), 1.5))),
    "knee": (-17, lambda: mix((0, fall(0.8), 1), (0.05, hit_iron(), 0.3), (0.2, cry((0, 290), (0.4, 230)), 0.2))),
    "unseal": (-16, lambda: mix((0, scrape(0.1, 2400, 1), 3), (0, bell(), 0.6), (0.1, cry((0, 330), (0.8, 660), (1.3, 650)), 0.5))),
    "death": (-13, lambda: cry((0, 560), (0.4, 500), (1.3, 250))),
}.items()}

TUNE = ("E4 - B4 - A4 G4 F#4 G4 E4 - - - B3 - - . E4 - B4 - C5 B4 A4 G4 F#4 - - - - - . .",
        "G4 - D5 - C5 B4 A4 B4 G4 - - - E4 - - . C5 - B4 A4 G4 - F#4 - E4 - - - - - . .",
        "E5 - - D5 C5 - B4 - C5 - - B4 A4 - G4 - A4 - C5 - B4 - G4 - F#4 - - - D#4 - . .",
        "E4 G4 B4 E5 D5 - B4 - C5 - A4 - F4 - - . G4 - E4 - F#4 - D#4 - E4 - - - - - . .")
BASS = "E3 E3 C3 B2 G2 E3 A2 E3 C3 A2 D3 B2 E3 F3 B2 E3"
LOOPS = battle("zuvoveze", "gallop", 132, TUNE, BASS, "a", lambda: steel(1980, 0.2) * 0.3, -5, falls=12.7)
