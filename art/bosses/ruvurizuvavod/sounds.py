"""The caster: a dry chant over a fire. His music is a litany in a hurry."""
from battle import battle
from foley import fall, groan, scrape, whoosh
from synth import mix, varied


def chant(*pitches):
    return groan(list(pitches), [(0, "e"), (0.5, "a"), (1, "o")], 0.5, 0.45)


def crackle(length, fading=0):
    return mix(*((at * length / 16, scrape(0.12, 900 + 700 * (at * 7 % 4), 0.8), 1 - fading * at / 16) for at in range(16)))


EFFECTS = {
    "bosses/ruvurizuvavod/cast": (-18, lambda: mix((0, chant((0, 165), (0.3, 220), (0.8, 208)), 1), (0.3, whoosh(0.5, 500, 1800), 0.5))),
    "bosses/ruvurizuvavod/burning-end": (-24, lambda: crackle(0.6, 1)),
    "bosses/ruvurizuvavod/wind-end": (-24, lambda: whoosh(1.2, 350, 700)),
    "bosses/ruvurizuvavod/out": (-20, lambda: mix((0, whoosh(0.5, 700, 2800), 1), (0.2, crackle(0.4, 1), 0.5))),
    "bosses/ruvurizuvavod/in": (-20, lambda: mix((0, crackle(0.3), 0.5), (0.1, whoosh(0.5, 400, 1500), 1))),
    "bosses/ruvurizuvavod/death": (-13, lambda: mix((0, chant((0, 200), (0.5, 310), (1.8, 280), (2.8, 110)), 1), (0.3, crackle(3, 1), 0.8), (3, fall(1.2), 1.2))),
}
OFTEN = {"bosses/ruvurizuvavod/hurt": (-21, lambda: varied(chant((0, 260), (0.25, 170))))}
HUMS = {"bosses/ruvurizuvavod/wind": (-22, lambda: mix((0, whoosh(1.8, 400, 1100), 1), (0.7, whoosh(1.3, 600, 1500), 0.7))),
        "bosses/ruvurizuvavod/burning": (-25, lambda: crackle(1.2))}

TUNE = ("E4 E4 E4 E4 F4 - E4 - G4 - F4 - E4 - - - E4 E4 E4 E4 A4 - G4 - F4 - - - - - . .",
        "A4 A4 A4 A4 B4 - A4 - C5 - B4 - A4 - - - G4 - A4 - F4 - G4 - E4 - - - - - . .",
        "B4 - - - C5 - B4 - A4 - G4 - A4 - - - A4 - - - B4 - A4 - G4 - F4 - G4 - . .",
        "E5 - D5 - C5 - B4 - A4 - G4 - F4 - - - G4 - F4 - D4 - F4 - E4 - - - - - . .")
BASS = "E3 E3 A2 F3 A2 A2 F3 E3 E3 A2 F3 G2 C3 F3 D3 E3"
LOOPS = battle("ruvurizuvavod", "tocsin", 126, TUNE, BASS, "e", lambda: scrape(0.08, 2400, 0.7), 4, falls=5.9)
