"""The Weavers' Lofts: women hum a spinning song in three time, under the rain; further up a wheel fiddle drones along."""
import numpy as np

from battle import deep, drum, fiddle
from depths import depths, part
from foley import scrape
from synth import Loop, band, chance, noise, seconds, shape, sing, tune

BEAT = 60 / 90
VERSES = (("B4 - F#4 G4 - E4 F#4 - D4 B3 - . D4 E4 F#4 A4 - G4 F#4 - - - - .", "D4 - - B3 - - A3 - - F#3 - . B3 - - C#4 - E4 A#3 - - - - ."),
          ("B4 - F#4 G4 - B4 D5 - C#5 B4 - . G4 F#4 E4 D4 - C#4 B3 - - - - .", "D4 - - E4 - - F#4 - E4 D4 - . B3 - - F#3 - A#3 F#3 - - - - ."),
          ("D5 - A4 B4 - G4 A4 - F#4 D4 - . E4 F#4 G4 C5 - B4 A#4 - - - - .", "F#4 - - D4 - - C#4 - - B3 - . C4 - - E4 - G4 F#4 - - - - ."),
          ("B4 - F#4 G4 - E4 F#4 - D4 C4 - . B3 D4 G4 F#4 - A#3 B3 - - - - .", "D4 - - B3 - - A3 - - G3 - . G3 - B3 C#4 - F#3 F#3 - - - - ."))
CHORDS = "b e D b - A F# -  b e D b e F# b -  D G f# b C - F# -  b e D C G F# b -"  # three beats each


def hum(frequency, length):
    t = seconds(length)
    voices = sum(sing(np.full(len(t), frequency * apart), [(0, "m"), (0.5, "u"), (1, "m")], 0.04) for apart in (0.997, 1.004))
    return voices * shape(t, (0, 0), (0.15, 0.85), (length * 0.5, 1), (length - 0.15, 0.7), (length, 0))


def lofts():
    piece = Loop(96 * BEAT)
    for number, (melody, second) in enumerate(VERSES):
        tune(piece, number * 24 * BEAT, melody, BEAT, hum, 1, 0.25)
        tune(piece, number * 24 * BEAT, second, BEAT, hum, 0.55, -0.35)
    tune(piece, 0, part(CHORDS, 0, "F2"), 3 * BEAT, deep, 0.4)
    for bar in range(32):  # a treadle
        piece.add(bar * 3 * BEAT, scrape(0.06, 700), 1.2, -0.6)
    for gust in range(16):
        rain = noise(12 * BEAT, lambda _, f: band(f, 2800, 0.9))
        piece.add(gust * 6 * BEAT, rain * np.hanning(len(rain)), 0.14, chance.uniform(-0.7, 0.7))
    piece.room(3.2, 0.6)
    return piece


LOOPS = {"music/lofts": (-22, lofts, 2),
         "music/lofts-deep": (-27, lambda: depths(3 * BEAT, CHORDS, fiddle, "B3", ((0, drum(60), 1), (2 / 3, drum(90), 0.4))), 2)}
