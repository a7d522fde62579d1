"""The Hill of Swords: one flute, far apart from itself, over a string like a far horn, and a storm beyond the horizon."""
import numpy as np

from battle import deep
from synth import Loop, band, chance, flute, noise, seconds, shape, tune

BEAT = 0.5  # seconds
VERSES = ("A4 - - - C5 D5 E5 - - - - - D5 - C5 - D5 - - - A4 - - - - - . . . . . .",
          "A4 - - - C5 D5 E5 - - - G5 - F5 - E5 - D5 - - - E5 - - - - - . . . . . .",
          "A5 - - - G5 - E5 - - - F5 E5 D5 - - - C5 - D5 - A#4 - - - - - . . . . . .",
          "C5 - D5 - E5 - - - D5 C5 A#4 - - - G4 - A4 - - - - - - - . . . . . . . .")
BASS = ("A2 - D2 A2", "A2 C2 G2 A2", "A2 D2 A#2 -", "C2 G2 A2 -")  # a word lasts 8 beats


def hill():
    piece = Loop(72)
    for number, (verse, bass) in enumerate(zip(VERSES, BASS)):
        tune(piece, number * 17, verse, BEAT, flute, 1, -0.15)
        tune(piece, number * 17, bass, 8 * BEAT, deep, 0.3, 0.15)
    piece.room(3.5, 0.5)
    return piece


def thunder():
    """It rolls in a few waves, and grows duller as it goes."""
    t = seconds(5.5)
    rolls = np.interp(t, np.linspace(0, 5.5, 22), chance.uniform(0.25, 1, 22))
    rumble = noise(5.5, lambda at, f: band(f, 520 - 45 * at, 0.8) + 0.7 * band(f, 130, 0.6))[:len(t)]
    return rumble * rolls * shape(t, (0, 0), (0.25, 1), (1.6, 0.7), (5.5, 0))


LOOPS = {"music/hill": (-22, hill, 2)}
EFFECTS = {f"ambience/thunder-{number}": (-18, thunder) for number in (1, 2)}
