"""The worm hisses and slithers, the wax child wails; their music is a cradle song, marched."""
from battle import battle
from foley import bell, choir, creak, groan, hit_iron, scrape, whoosh
from synth import flute, mix, thump, varied


def wail(*pitches):
    return groan(list(pitches), [(0, "u"), (0.2, "a"), (1, "i")], 0.35, 0.15)


def snarl(*pitches):
    return mix((0, groan(list(pitches), [(0, "o"), (0.4, "a"), (1, "u")], 1.3, 0.5), 1), (0, scrape(pitches[-1][0], 3000, 0.5), 0.8))


def mud(length):
    return mix(*((at * length / 8, scrape(0.18, 450 + 330 * (at % 3), 0.7), 1 - at / 11) for at in range(8)))


EFFECTS = {"bosses/durereveva/" + name: sound for name, sound in {
    "appear": (-18, lambda: mix((0, choir("E4 G4 B4", 3, "u"), 1), (0, creak(2.6, [(0, 14), (2.6, 40)]), 0.5), (0, bell()[:130000], 0.4))),
    "cry": (-13, lambda: mix((0, wail((0, 420), (0.2, 560), (0.7, 470)), 1), (0.8, wail((0, 450), (0.25, 620), (1.1, 400)), 1))),
    "mark": (-14, lambda: mix(*((at * 0.45, mix((0, hit_iron(), 1), (0, thump(0.2, 700, 300), 1)), 1) for at in range(3)))),
    "grab": (-16, lambda: mix((0, thump(0.3, 380, 90), 1), (0.9, creak(1.8, [(0, 18), (1.8, 70)]), 0.8), (2.85, mud(0.3), 3))),
    "death": (-13, lambda: mix((0, snarl((0, 180), (0.3, 300), (2.2, 70)), 1), (0.6, wail((0, 600), (0.4, 700), (2.8, 260)), 0.7))),
    "move": (-22, lambda: whoosh(0.45, 400, 1100)),
    "long-move": (-22, lambda: mix((0, whoosh(1.3, 320, 900), 1), (0, mud(1.1), 0.4))),
    "attack": (-17, lambda: mix((0, snarl((0, 200), (0.4, 130)), 1), (0, whoosh(0.35, 600, 2200), 2))),
    "pre-attack": (-18, lambda: mix((0, mud(0.7), 2), (0.3, snarl((0, 110), (0.5, 190), (0.9, 140)), 1))),
    "growl": (-19, lambda: snarl((0, 100), (0.5, 150))),
    "bite": (-18, lambda: mix((0, scrape(0.05, 1800, 0.8), 1), (0, thump(0.12, 480, 160), 1))),
    "sting-1": (-17, lambda: mix((0, mud(0.4), 1), (0.2, whoosh(0.35, 700, 2600, 0.3), 1.5))),
    "sting-2": (-18, lambda: whoosh(0.45, 900, 3000, 0.4)),
    "sting-hit": (-18, lambda: mix((0, hit_iron(), 0.3), (0, mud(0.3), 2))),
    "burst": (-20, lambda: mix((0, thump(0.2, 420, 90), 1), (0, mud(0.2), 1.5))),
}.items()}
OFTEN = {"bosses/durereveva/hit": (-21, lambda: varied(snarl((0, 260), (0.18, 170))))}
HUMS = {"bosses/durereveva/alive": (-28, lambda: mix((0, whoosh(1.1, 500, 900), 1), (0.6, whoosh(1.8, 350, 600), 1), (1.2, whoosh(1.2, 500, 900), 1)))}

TUNE = ("G4 - E4 - G4 - E4 - A4 G4 F#4 E4 B3 - - - G4 - E4 - G4 - B4 - A4 G4 F#4 - E4 - . .",
        "A4 - F#4 - A4 - F#4 - C5 B4 A4 G4 F#4 - - - G4 - B4 - E5 - B4 - C5 A4 F#4 D#4 E4 - . .",
        "C5 - G4 - C5 - G4 - A4 C5 B4 A4 G4 - E4 - B4 - G4 - E4 F#4 G4 - F#4 - D#4 - B3 - . .",
        "G4 - E4 - G4 - E4 - C5 B4 A4 G4 F4 - - - E4 G4 B4 - A4 - F#4 D#4 E4 - - - - - . .")
BASS = "E3 B2 E3 E3 D3 B2 G2 B2 C3 A2 E3 B2 E3 A2 B2 E3"
LOOPS = battle("durereveva", "litany", 96, TUNE, BASS, "u", lambda: scrape(0.05, 2100, 0.3), 3, flute, falls=6.9)
