"""The giant of thorns: dry wood, salt that crunches, a woman's voice in a hollow tree. And the harp that it fights to."""
from audio.music.sounds import Piece
from battle import SWELL, closing, deep
from foley import creak, groan, scrape, whoosh
from synth import chance, flute, mix, thump, tone, tune, varied


def twigs(length, count):
    return mix(*((at, scrape(0.03, chance.uniform(900, 3200), 0.6), chance.uniform(0.4, 1)) for at in chance.uniform(0, length, count)))


def crash(length):
    return mix((0, thump(length, 380, 70), 1), (0, scrape(length, 700, 1.1), 2.5), (0.03, twigs(length, int(length * 20)), 2))


def wail(*pitches):
    return mix((0, groan(list(pitches), [(0, "o"), (0.3, "a"), (1, "u")], 1.2), 0.7),
               (0.03, groan([(at, pitch * 3.02) for at, pitch in pitches], [(0, "e"), (0.4, "a"), (1, "o")], 0.1), 0.5))


def timber(length, low, high):
    return creak(length, [(0, low), (length, high)], (380, 610, 1040, 1700))


EFFECTS = {"bosses/piety/" + name: sound for name, sound in {
    "step": (-23, lambda: crash(0.3)),
    "crunch": (-24, lambda: scrape(0.2, 2400, 0.8)),
    "turn": (-23, lambda: timber(0.7, 22, 60)),
    "stop": (-23, lambda: timber(0.25, 50, 18)),
    "claw": (-17, lambda: mix((0, timber(0.6, 30, 120), 0.25), (0.68, whoosh(0.3, 500, 1900, 0.3), 4))),
    "lift": (-18, lambda: mix((0, groan([(0, 80), (0.8, 126)], [(0, "m"), (1, "o")], 1), 0.6), (0, timber(0.8, 18, 46), 0.3))),
    "stomp": (-16, lambda: crash(0.6)),
    "scream": (-13, lambda: wail((0, 110), (0.35, 175), (0.9, 165), (1.3, 120))),
    "smash": (-16, lambda: mix((0, crash(1.1), 1), (0.12, crash(0.5), 0.6))),
    "get-up": (-21, lambda: mix((0, timber(0.9, 16, 40), 0.4), (0, twigs(0.9, 9), 2))),
    "retch": (-19, lambda: groan([(0, 70), (0.25, 120), (0.35, 80), (0.7, 170)], [(0, "u"), (0.5, "o"), (1, "e")], 2, 0.6)),
    "spit": (-18, lambda: mix((0, thump(0.12, 700, 240), 0.7), (0.02, whoosh(0.25, 900, 2600), 4))),
    "burst": (-20, lambda: mix((0, thump(0.08, 900, 400), 0.4), (0, twigs(0.15, 8), 2))),
    "grow": (-22, lambda: mix((0, timber(0.35, 60, 220), 0.3), (0, twigs(0.35, 6), 1.5))),
    "cut": (-20, lambda: twigs(0.3, 14)),
    "death": (-13, lambda: wail((0, 180), (0.5, 196), (1.2, 147), (1.7, 156), (2.6, 65))),
}.items()}
OFTEN = {"bosses/piety/root": (-19, lambda: varied(mix((0, scrape(0.25, 1100, 0.9), 2), (0, timber(0.22, 90, 300), 0.25))))}

# ---- a slow dance in three, on D; each part is denser than the one before

BARS = (("D2", "D3 A3 D4 F4 D4 A3"), ("D2", "D3 A3 D4 F4 A4 F4"), ("A#2", "A#3 D4 F4 A#4 F4 D4"), ("A2", "A3 C#4 E4 A4 E4 C#4"),
        ("G2", "G3 A#3 D4 G4 D4 A#3"), ("D2", "F3 A3 D4 F4 D4 A3"), ("D#2", "D#3 A#3 D#4 G4 D#4 A#3"), ("A2", "E3 A3 C#4 E4 G4 E4")) * 2
LAMENT = ("A4 - - D5 - E5 F5 - D5 E5 - - D5 - A#4 A4 - F4 G4 - A#4 A4 - - "
          "D5 - - F5 - A5 A#5 - F5 A5 - - G5 F5 D5 F5 - D5 D#5 - D5 C#5 - -")


def dance(weight):
    piece = Piece(16, 132, 3, SWELL)
    for bar, (bass, harp) in enumerate(BARS):
        piece.guitar(bar, harp if weight < 2 else harp + " " + harp, 0.34, 0.4 + 0.2 * weight, -0.35, 2.5 - 0.5 * weight)
        piece.guitar(bar, bass, 0.4, 0.3, 0.1, 4)
        piece.add(bar * piece.bar, deep(tone(bass), piece.bar), 0.06 + 0.02 * weight)
        piece.drum(bar, ((0,), (0, 2), (0, 1, 2, 2.5))[weight], 0.45)
        if weight and bar % 2 == 0:
            piece.choir(bar, 2, harp.split()[1], "oa"[weight - 1], 0.07)
    tune(piece, 0, LAMENT, piece.beat, flute, 0.2 + 0.05 * weight, 0.3)
    return piece.done()


def keening():
    """Over eight bars of the dance, a voice for each of its chords."""
    piece = Piece(8, 132, 3)
    for bar, notes in enumerate(("A4 D5", "A4 D5", "A#4 D5", "A4 E5", "A#4 D5", "A4 D5", "A#4 D#5", "A4 E5")):
        piece.choir(bar, 1, notes, "ae"[bar % 2], 0.1, 0.3)
    return piece.done()


LOOPS = {"music/piety-1": (-18, lambda: dance(0), 1), "music/piety-2": (-17.5, lambda: dance(1), 1), "music/piety-3": (-17, lambda: dance(2), 1),
         "music/piety-keening": (-22, keening, 1), "music/piety-end": (-18, lambda: closing(132, "F5 - D5 D#5 - D5", flute, 5.5, 1, 3), 1)}
