"""The Salt Gardens: a slow dance for one harp, which flutes join on the upper terraces, and its water."""
from battle import deep, drum
from depths import depths
from foley import chain, creak, scrape
from projectiles.sounds import shatter
from synth import Loop, chance, flute, mix, pluck, ring, thump, tone, tune
from world.machinery.sounds import bubbles, endless, rush
from world.mechanisms.sounds import knocks

BEAT = 60 / 135  # a verse has four bars of six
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


def wheel():
    """Half a turn: three troughs. Each drags the axle round, is emptied above, and dips in below."""
    parts = [(0, rush(7.5, 260), 0.35)]
    for trough in range(3):
        at, groan = 2.5 * trough, chance.uniform(17, 22)
        parts += [(at, creak(1.1, [(0, groan), (0.6, groan * 1.8), (1.1, groan)]), 0.5), (at + 1.1, thump(0.3, 190, 70), 0.7),
                  (at + 0.5, scrape(1.6, 1300, 0.8), 0.5), (at + 0.6, bubbles(1.4, 16), 0.35)]
    return endless(7.5, mix(*parts))


def waterfall():
    """A lake that falls from a great height into a shallow pool."""
    return endless(5, mix((0, rush(5, 240), 1), (0, rush(5, 900), 0.8), (0, rush(5, 3200), 0.35), (0, bubbles(5, 90), 0.25)))


def weir():
    """What runs off between its bars."""
    return endless(4, mix((0, bubbles(4, 150), 1), (0, rush(4, 1900), 0.5)))


EFFECTS = {
    "level/jar-cracks": (-21, lambda: mix((0, thump(0.16, 260, 120), 0.8), (0, ring(0.3, (410, 0.25, 1), (1130, 0.12, 0.6)), 0.7), (0.01, knocks(0.12, 6, 1500, 3200), 0.5))),
    # Its chain runs off, wherever the gate is that it held.
    "level/weight-falls": (-20, lambda: mix((0, shatter(), 1), (0, thump(0.3, 200, 70), 0.6), (0.15, chain(0.9, 26), 0.35))),
}
LOOPS = {
    "music/gardens": (-22, gardens, 2), "music/gardens-danger": (-25, danger, 2),
    "music/gardens-deep": (-27, lambda: depths(6 * BEAT, " ".join("".join(chords for _, chords in VERSES)), flute, "G4", ((0, drum(62), 0.8), (0.5, drum(110), 0.4), (5 / 6, drum(110), 0.3))), 2),
    "level/salt-wheel": (-27, wheel, 2), "level/waterfall": (-26, waterfall, 2), "level/weir": (-28, weir, 2),
}
