"""The saint: dry bone, jewels that rattle, salt that cracks, and a processional hymn."""
from battle import battle
from foley import chain, choir, creak, groan, hit_iron, scrape, whoosh
from synth import chance, mix, ring, thump, varied


def voice(*pitches):
    return groan(list(pitches), [(0, "a"), (0.6, "e"), (1, "a")], 1.2, 0.45)


def crumble(length):
    return mix((0, scrape(length, 1500, 1.2), 1.5), *((at, scrape(0.05, chance.uniform(700, 3000), 0.5), 1.2) for at in chance.uniform(0, length, 14)))


def blow():
    return mix((0, thump(0.5, 420, 70), 1), (0, crumble(0.5), 0.8))


def glass(pitch, length):
    return ring(length, (pitch, length, 1), (pitch * 1.5, length * 0.8, 0.6), (pitch * 2.76, length * 0.5, 0.4))


EFFECTS = {"bosses/saint/" + name: sound for name, sound in {
    "fall": (-16, lambda: mix((0, voice((0, 330), (0.9, 140)), 0.6), (0, chain(1, 24), 0.3), (0.95, blow(), 1))),
    "rise": (-17, lambda: mix((0, choir("E4 B4 E5", 1.8, "a"), 1), (0, crumble(1.2), 0.4))),
    "death": (-13, lambda: mix((0, voice((0, 260), (0.5, 420), (2, 300), (3.4, 90)), 1), (0.4, chain(3, 60), 0.3), (1.5, crumble(2.4), 0.6))),
    "lift": (-19, lambda: mix((0, creak(0.6, [(0, 30), (0.6, 90)]), 1), (0, chain(0.5, 10), 0.5))),
    "staff": (-16, lambda: mix((0, whoosh(0.14, 500, 1600), 2), (0.1, hit_iron(), 0.8), (0.1, blow(), 1))),
    "slide": (-18, lambda: mix((0, whoosh(0.7, 400, 1300), 2), (0, crumble(0.7), 0.7))),
    "hand-rises": (-21, lambda: crumble(0.5)),
    "hand": (-17, blow),
    "thunder": (-18, lambda: mix((0, choir("B4 E5 F5", 1.1, "e"), 1), (0.3, scrape(0.9, 600, 1.2), 1))),
    "beam": (-21, lambda: mix((0, glass(1320, 0.6), 0.4), (0.7, scrape(0.4, 1800, 1.3), 2), (0.7, glass(660, 0.4), 0.6))),
    "holder-breaks": (-17, lambda: mix((0, thump(0.3, 500, 110), 0.7), (0, crumble(0.8), 1), (0.1, chain(0.5, 9), 0.3))),
}.items()}
OFTEN = {
    "bosses/saint/cackle": (-21, lambda: varied(mix(*((0.16 * n, voice((0, 340 - 18 * n), (0.12, 290 - 18 * n)), 1) for n in range(3))))),
    "bosses/saint/hit": (-19, lambda: varied(mix((0, ring(0.12, (620, 0.1, 1), (1130, 0.07, 0.7)), 1), (0.02, voice((0, 300), (0.2, 230)), 0.5), (0, chain(0.15, 4), 0.3)))),
    "bosses/saint/holder-hit": (-19, lambda: varied(mix((0, glass(940, 0.12), 0.6), (0, crumble(0.15), 1)))),
}

TUNE = ("E4 - - - F4 - E4 - G4 - - - F4 - E4 - D4 - - - F4 - A4 - E4 - - - - - . .",
        "E4 - - - G4 - A4 - B4 - - - C5 - B4 - A4 - G4 - F4 - G4 - E4 - - - - - . .",
        "B4 - - B4 C5 - D5 - C5 - - - B4 - A4 - A4 - - A4 B4 - C5 - B4 - - - - - . .",
        "E5 - - - D5 - C5 - B4 - A4 - G4 - - - A4 - F4 - D4 - F4 - E4 - - - - - . .")
BASS = "E3 C3 D3 E3 E3 G2 F2 E3 G2 A2 F2 E3 C3 G2 D3 E3"
LOOPS = battle("saint", "march", 96, TUNE, BASS, "a", lambda: 0.4 * chain(0.12, 6), 2, falls=6.5)
