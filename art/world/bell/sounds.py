"""One tune for the organ: in the minor while the bell is silent, and in the major once it has been rung. Near the bell monks join in."""
import numpy as np

from battle import drum, voice as monk
from depths import depths
from synth import Loop, mix, pluck, ring, seconds, shape, thump, tune

VERSES = (("A4 - D5 - E5 F5 E5 - D5 - C5 D5 A4 - - -", "F4 - - - G4 - - - F4 - E4 - F4 - - -", "D3 - - - C3 - - - A#2 - C3 - D3 - - -"),
          ("A4 - D5 - E5 F5 G5 - F5 - E5 D5 E5 - - -", "F4 - - - A#4 - - - A4 - G4 - A4 - C#5 -", "D3 - - - G3 - - - F3 - G3 - A3 - - -"),
          ("A5 - G5 F5 G5 - F5 E5 F5 - E5 D5 E5 - A4 -", "C5 - - - C5 - - - A4 - A#4 - C#5 - - -", "F3 - - - E3 - - - D3 - G3 - A3 - - -"),
          ("A#4 - D5 - F5 - E5 D5 D5 - C#5 - D5 - - -", "G4 - - - A4 - G4 - F4 - E4 - F4 - - -", "G3 - - - F3 - G3 - A3 - A2 - D3 - - -"))
CHORDS = "d - C - A# C d -  d - g - F g A -  F - C - d g A -  g - F g d A d -"  # two beats each
MAJOR = {"F": "F#", "A#": "B", "C": "C#"}


def in_major(voice):
    return " ".join(word if word in "-." else MAJOR.get(word[:-1], word[:-1]) + word[-1] for word in voice.split())


def organ(*stops):
    """Each stop is (partial, loudness); two ranks beat slowly against each other."""
    def play(pitch, length):
        t = seconds(length)
        ranks = sum(loudness * np.sin(2 * np.pi * pitch * partial * detune * t) for partial, loudness in stops for detune in (1, 1.002))
        return ranks * shape(t, (0, 0), (0.06, 1), (length - 0.12, 0.9), (length, 0))
    return play


SOFT = organ((1, 1), (2, 0.45), (3, 0.2), (4, 0.16), (6, 0.1), (8, 0.07))
FULL = organ((1, 1), (2, 0.8), (3, 0.45), (4, 0.4), (6, 0.2), (8, 0.12))
PEDAL = organ((0.5, 1.2), (1, 1), (2, 0.8), (3, 0.45), (4, 0.4), (6, 0.2), (8, 0.12))


def toll():
    partials = ((0.5, 7, 0.6), (1, 6, 0.9), (1.19, 5, 0.8), (1.5, 3.5, 0.4), (2, 4.5, 1), (2.51, 2.5, 0.5), (3.01, 2, 0.5), (4.1, 1.2, 0.35),
                (5.4, 0.8, 0.3), (6.8, 0.5, 0.25), (8.2, 0.3, 0.25), (9.9, 0.22, 0.2), (11.8, 0.16, 0.16), (13.9, 0.1, 0.14))
    return mix((0, ring(7, *((293.7 * ratio, fade, loudness) for ratio, fade, loudness in partials)), 1), (0, thump(0.3, 500, 140), 1.2))


def voice(pitch):
    """One of the tower's three small bells, which together are the hymn's chord."""
    partials = ((0.5, 3, 0.3), (1, 2.8, 1), (1.19, 2.2, 0.5), (2, 2, 0.8), (2.51, 1.2, 0.3), (3.01, 0.9, 0.3), (4.1, 0.5, 0.2), (5.4, 0.3, 0.15))
    return mix((0, ring(3.5, *((pitch * ratio, fade, loudness) for ratio, fade, loudness in partials)), 1), (0, thump(0.1, 900, 300), 0.4))


def play(piece, start, verse, beat, stop, major, loudness=1.0):
    for voice, instrument, share, pan in zip(verse, (stop, SOFT, PEDAL), (1, 0.55, 0.5), (0.1, -0.3, 0)):
        tune(piece, start, in_major(voice) if major else voice, beat, instrument, share * loudness, pan)


def finished(piece, fade=4):
    piece.room(fade, 0.5)
    return piece


def hymn(beat, major):
    piece = Loop(64 * beat)
    for number, verse in enumerate(VERSES):
        play(piece, number * 16 * beat, verse, beat, FULL if major and number >= 2 else SOFT, major)
    return finished(piece)


def ending():
    """Four strokes of the bell; then the organ comes in with the dawn, and ends softly with the pilgrim."""
    piece = Loop(54)
    for at, loudness in ((2.5, 2.2), (5, 2.2), (7.5, 2.2), (10, 2.2), (15, 0.7), (20, 0.5), (45.5, 0.5)):
        piece.add(at, toll(), loudness)
    for start, verse, stop, loudness in ((11, 0, SOFT, 0.8), (22.5, 2, FULL, 0.9), (34, 3, SOFT, 0.6)):
        play(piece, start, VERSES[verse], 0.72, stop, True, loudness)
    return finished(piece)


def race():
    """The hymn on a harp, over a clock that is too fast."""
    beat = 0.48
    piece = Loop(128 * beat)
    for number, (melody, middle, bass) in enumerate(VERSES * 2):
        start = number * 16 * beat
        tune(piece, start, melody, beat, SOFT if number >= 4 else lambda pitch, length: pluck(pitch, length + 0.8, 0.8), 0.3 if number >= 4 else 1)
        for offset, voice in ((0, bass), (0.5, middle)):
            words = voice.split()
            struck = [next(word for word in reversed(words[:at + 1]) if word != "-") for at in range(16)]
            tune(piece, start + offset * beat, " ".join(struck), beat, lambda pitch, length: pluck(pitch, length, 0.6), 0.6, offset - 0.25)
    return finished(piece, 2)


EFFECTS = {"level/great-bell": (-15, toll), "level/bell-low": (-20, lambda: voice(440)), "level/bell-middle": (-20, lambda: voice(587.3)),
           "level/bell-high": (-20, lambda: voice(698.5))}
LOOPS = {"music/silent-bell": (-22, lambda: hymn(1, False), 2),
         "music/silent-bell-deep": (-27, lambda: depths(2, CHORDS, lambda pitch, length: monk(pitch, length, "a", 0.1), "A3", ((0, drum(56), 0.8),)), 2),
         "music/credits": (-20, lambda: hymn(0.95, True), 2),
         "music/ending": (-19, ending, 3), "music/race": (-19, race, 2)}
