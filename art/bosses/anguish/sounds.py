"""The three anguishes: three voices in a flue, and the dance to which they climb."""
from battle import battle, voice
from foley import bell, cloth, fall, groan, hit_iron, scrape, whoosh
from synth import mix, ring, thump


def wail(*pitches):
    return groan(list(pitches), [(0, "u"), (0.4, "a"), (1, "o")], 0.1, 0.25)


def trio(length, start, end):
    """Each voice slides from its note of one chord to that of another."""
    return mix(*((0.04 * number, wail((0, one), (length * 0.7, other), (length, other)), 1) for number, (one, other) in enumerate(zip(start, end))))


def roar(length):
    return mix((0, scrape(length, 600, 1, length * 2), 2), (0, scrape(length, 2200, 0.8), 0.7), (0, thump(0.4, 320, 70), 0.4))


APART, UNISON = (330, 466, 622), (440, 440, 440)
EFFECTS = {"bosses/anguish/" + name: sound for name, sound in {
    "appear": (-20, lambda: wail((0, 330), (1.2, 440), (2.4, 415))),
    "raise": (-21, lambda: mix((0, wail((0, 440), (0.3, 587), (0.6, 560)), 1), (0, cloth(), 0.5))),
    "merge": (-16, lambda: mix((0, trio(1.3, APART, UNISON), 1), (0, bell()[:60000], 0.5))),
    "divide": (-17, lambda: trio(1.3, UNISON, APART)),
    "pre-death": (-13, lambda: trio(2.4, (660, 700, 740), APART)),
    "death": (-13, lambda: mix(*((0.5 + 0.5 * number, wail((0, pitch), (0.2, pitch * 1.2), (1.3, pitch / 2)), 1) for number, pitch in enumerate((700, 590, 470))), (2.4, fall(), 1.2))),
    "charge": (-22, lambda: ring(0.9, (1240, 1.2, 1), (1870, 0.8, 0.6), (1250, 1, 0.8))[::-1]),
    "shot": (-17, lambda: mix((0, ring(0.4, (2480, 0.4, 1), (3300, 0.3, 0.5)), 0.15), (0.52, whoosh(0.2, 900, 3200, 0.4), 3), (0.62, hit_iron(), 0.7))),
    "spawn": (-20, lambda: wail((0, 520), (0.4, 990))),
    "mace": (-21, lambda: whoosh(0.3, 380, 1200)),
    "mace-end": (-21, lambda: hit_iron()),
    "draught": (-21, lambda: scrape(1.2, 1100, 0.7)[::-1]),
    "beam": (-17, lambda: roar(1.5)),
    "burst": (-18, lambda: roar(0.45)),
    "minion-fly": (-23, lambda: cloth(0.16)),
    "minion-death": (-13, lambda: mix((0, wail((0, 1050), (0.35, 500)), 1), (0, hit_iron(), 0.3))),
}.items()}

TUNE = ("D4 - F4 G#4 A4 - - - G4 F4 E4 F4 D4 - . . D4 - F4 G#4 A4 - D5 - C#5 - A#4 - A4 - . .",
        "E4 - G4 A4 A#4 - - - A4 G4 F4 G4 E4 - . . F4 - A4 C5 D5 - F5 - E5 - C#5 - A4 - . .",
        "F5 - - E5 D5 - - C#5 D5 - A#4 - A4 - - - A#4 - - A4 G4 - - F4 G4 - E4 - A4 - . .",
        "D4 E4 F4 G4 A4 - A#4 - G4 A4 A#4 C#5 D5 - E5 - F5 - E5 D5 C#5 - E5 - D5 - - - - - . .")
BASS = "D3 D3 A#2 A2 G2 A2 F3 A2 D3 A#2 G2 A2 D3 G2 A2 D3"
LOOPS = battle("anguish", "gallop", 138, TUNE, BASS, "a", lambda: scrape(0.09, 3200, 0.4), -4, voice, falls=5.4)
