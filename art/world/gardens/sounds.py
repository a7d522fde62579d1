"""The Salt Gardens: a slow dance for one harp."""
from battle import deep, drum
from synth import Loop, mix, pluck, ring, tone, tune

BEAT = 0.44  # seconds; a verse has four bars of six
OPENING = "B4 - - E5 - F#5 G5 - - F#5 - E5 D5 - - B4 - D5 E5 - - - . ."
RISING = "G5 - - A5 - B5 A5 - - F#5 - D5 E5 - G5 F#5 - E5 D#5 - - - . ."
HIGH = "E6 - - D6 - B5 C6 - B5 A5 - G5 A5 - - B5 A5 G5 F#5 - - - . ."
CLOSING = "G5 - F#5 E5 - B4 C5 - - E5 - A5 G5 - - F#5 - D#5 E5 - - - . ."
CHORDS = {"e": "E3 B3 E4 G4", "C": "C3 G3 E4 G4", "G": "G3 D4 G4 B4", "D": "D3 A3 D4 F#4", "a": "A3 E4 A4 C5", "B": "B2 F#3 D#4 F#4"}
VERSES = ((OPENING, "eCGe"), (RISING, "GDaB"), (OPENING, "eCGe"), (CLOSING, "eaBe"), (HIGH, "CaDB"), (RISING, "GDaB"), (CLOSING, "eaBe"))


def harp(frequency, length):
    """Its strings are never damped."""
    return mix((0, pluck(frequency, 2.4, 0.35, 3), 1), (0, ring(2.4, (frequency, 2.4, 1), (frequency * 2, 1.2, 0.2)), 0.12))


def gardens():
    piece = Loop(len(VERSES) * 24 * BEAT)
    for number, (melody, chords) in enumerate(VERSES):
        tune(piece, number * 24 * BEAT, melody, BEAT, harp, 1, 0.2)
        for bar, chord in enumerate(chords):
            notes = CHORDS[chord].split()
            piece.add((number * 24 + bar * 6) * BEAT, deep(tone(notes[0]) / 2, 6 * BEAT), 0.09)
            for beat, string in enumerate((0, 1, 2, 3, 2, 1) if number else (0, 1, 3)):
                piece.add((number * 24 + bar * 6 + beat) * BEAT, harp(tone(notes[string]), 0), 0.42, string * 0.15 - 0.5)
    piece.room(3, 0.4)
    return piece


def danger():
    """Feet and a low string below the harp while gates are shut: one verse, in its time."""
    piece = Loop(24 * BEAT)
    for bar, root in enumerate(("E2", "F2", "E2", "D#2")):
        piece.add(bar * 6 * BEAT, deep(tone(root), 6 * BEAT), 0.3, -0.2)
        for beat, loudness in ((0, 0.9), (1, 0.45), (3, 0.7), (4, 0.45), (5, 0.3)):
            piece.add((bar * 6 + beat) * BEAT, drum(84), loudness, 0.2)
    piece.room(2, 0.3)
    return piece


LOOPS = {"music/gardens": (-22, gardens, 2), "music/gardens-danger": (-25, danger, 2)}
