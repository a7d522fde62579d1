"""The three-faced giant: a voice for each face, and all three together when he wakes and dies. His music is a gallop."""
from battle import battle, shawm
from foley import choir, fall, groan, scrape, whoosh
from synth import mix, ring, thump


def wrath(length=0.9):
    return groan([(0, 110), (length * 0.3, 170), (length, 120)], [(0, "o"), (0.3, "a"), (1, "a")], 0.9, 0.3)


def grief(length=1.3):
    return groan([(0, 330), (length * 0.2, 392), (length, 247)], [(0, "u"), (0.4, "o"), (1, "u")], 0.15)


def laugh():
    return mix(*((at * 0.16, groan([(0, 300 - 18 * at), (0.13, 250 - 18 * at)], [(0, "e"), (1, "a")], 0.5, 0.4), 1) for at in range(5)))


EFFECTS = {
    "bosses/vododizuv/wrath": (-13, wrath),
    "bosses/vododizuv/grief": (-13, grief),
    "bosses/vododizuv/scorn": (-13, laugh),
    "bosses/vododizuv/wake": (-13, lambda: mix((0, wrath(2), 1), (0.8, grief(2.4), 0.7), (2.2, laugh(), 0.7), (0, whoosh(2, 300, 900), 0.5))),
    "bosses/vododizuv/blast": (-17, lambda: mix((0, thump(0.4, 420, 70), 1), (0, scrape(0.8, 800, 1.5, 4), 2), (0, whoosh(0.7, 1800, 400), 1))),
    "bosses/vododizuv/strike": (-18, lambda: mix((0, choir("D5 A5", 1, "a"), 0.5), *((0.2 + 0.2 * at, ring(0.5, (880 + 220 * at, 0.4, 1), (2400, 0.2, 0.4)), 1) for at in range(3)))),
    "bosses/vododizuv/death": (-13, lambda: mix((0, wrath(1.3), 1), (0.8, laugh(), 0.7), (1.3, grief(2.4), 1), (3.2, fall(1.4), 1.5), (3.6, fall(1.7), 2))),
}

TUNE = ("D4 D4 F4 D4 A4 - G4 F4 D4 D4 F4 D4 A#4 - A4 G4 C4 C4 E4 C4 G4 - F4 E4 F4 E4 D4 C#4 D4 - . .",
        "A4 A4 D5 A4 F5 - E5 D5 A#4 A#4 D5 A#4 G4 - A4 A#4 A4 A4 C#5 A4 E5 - D5 C#5 D5 - A4 - D4 - . .",
        "F4 - - - G4 - A4 - A#4 - - - A4 - G4 - E4 - - - F4 - G4 - A4 - - - C#4 - . .",
        "D5 C5 A#4 A4 D5 C5 A#4 A4 A#4 A4 G4 F4 A#4 A4 G4 F4 G4 F4 E4 D4 E4 - A4 - D4 - - - - - . .")
BASS = "D3 A#2 C3 D3 D3 G2 A2 D3 F3 G2 C3 A2 D3 A#2 A2 D3"
LOOPS = battle("vododizuv", "gallop", 150, TUNE, BASS, "o", lambda: thump(0.12, 520, 180), lead=shawm, falls=6.1)
