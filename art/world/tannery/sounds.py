"""The Flooded Tannery: two low reeds over a viol, and water that drips into the vats; further down men hum as they row.

The golden corpses have a music of their own."""
import numpy as np

from battle import deep, drum, raised, voice
from depths import depths
from synth import RATE, Loop, chance, ring, seconds, shape, sing, thump, tone, tune

BEAT = 60 / 90
VERSES = (("G3 - - A#3 - C4 D4 - - C#4 - - C4 - A#3 G3 - - A3 - - . . .", "G2 - - - - - A#2 - - - - - D#3 - - - - - D3 - - - - ."),
          ("G3 - - A#3 - D4 F4 - - D#4 - D4 C4 - D#4 D4 - - G3 - - . . .", "G2 - - - - - D3 - - - - - C3 - - - - - G2 - - - - ."),
          ("G4 - - F4 - D#4 D4 - - A#3 - C4 C#4 - - C4 - A#3 A3 - - D4 - .", "D#3 - - - - - A#2 - - - - - F#2 - - - - - D3 - - - - ."),
          ("D4 - C4 A#3 - - C4 - A#3 G#3 - - A#3 - A3 F#3 - - G3 - - - . .", "G2 - - - - - G#2 - - - - - D3 - - - - - G2 - - - - ."))
CHORDS = "g A# D# D  g d c g  D# A# F# D  g G# D g"  # six beats each


def reed(frequency, length):
    """Hollow and nasal: mostly odd partials, loudest near 600 Hz."""
    t = seconds(length)
    phase = 2 * np.pi * np.cumsum(frequency * (1 + 0.004 * np.sin(2 * np.pi * 4.2 * t) * np.minimum(1, t))) / RATE
    pipe = sum((1 if k % 2 else 0.35) * np.exp(-0.5 * (np.log2(k * frequency / 600) / 0.95) ** 2) * np.sin(k * phase) / k ** 0.4 for k in range(1, 22))
    return pipe * shape(t, (0, 0), (0.12, 0.8), (length * 0.5, 1), (length - 0.15, 0.6), (length, 0))


def drip(frequency):
    t = seconds(0.16)
    phase = 2 * np.pi * np.cumsum(frequency * (0.75 + 3 * t)) / RATE
    return (np.sin(phase) * np.exp(-t / 0.03) + 0.9 * np.sin(4.2 * phase) * np.exp(-t / 0.012)) * np.minimum(1, t / 0.002)


def tannery():
    piece = Loop(96 * BEAT)
    for number, (melody, bass) in enumerate(VERSES):
        tune(piece, number * 24 * BEAT, melody, BEAT, reed, 1, 0.15)
        tune(piece, number * 24 * BEAT, bass, BEAT, reed, 0.55, -0.25)
        tune(piece, number * 24 * BEAT, raised(bass, -12), BEAT, deep, 0.3)
    for half_beat in chance.choice(192, 70, replace=False):
        piece.add(half_beat * BEAT / 2, drip(tone(chance.choice(("G5", "A#5", "D6", "F6")))), chance.uniform(0.4, 1.3), chance.uniform(-0.9, 0.9))
    piece.room(2.8, 0.5)
    return piece


def hum(note, length):
    t = seconds(length)
    return sing(np.full(len(t), tone(note)), [(0, "m"), (0.3, "o"), (0.7, "o"), (1, "m")], 0.1, 0.5) * shape(t, (0, 0), (1.5, 1), (length - 1.5, 1), (length, 0))


def heart(piece, beat, loudness=1.0):
    piece.add(beat * BEAT, thump(0.4, 420, 210), 0.7 * loudness)
    piece.add((beat + 0.4) * BEAT, thump(0.3, 360, 180), 0.45 * loudness)


def gold(piece, beat):
    """A leaf of it that shivers."""
    leaf = chance.uniform(1500, 1900)
    piece.add(beat * BEAT, ring(1.6, (leaf, 1.5, 1), (leaf * 1.013, 1.4, 0.8), (leaf * 1.71, 0.7, 0.4)), 0.1, chance.uniform(-0.8, 0.8))


def choir(piece, beat, notes, beats):
    for pan, note in zip((-0.6, 0, 0.6), notes):
        piece.add(beat * BEAT, hum(note, beats * BEAT), 0.5, pan)


def gilded_dead():
    """While the golden corpses are about: a heart that limps, gold that shivers, and dead men who hum."""
    piece = Loop(24 * BEAT)
    for beat in range(0, 24, 2):
        heart(piece, beat)
    choir(piece, 0, ("G2", "G3", "D4"), 13)
    choir(piece, 12, ("G#2", "G#3", "D4"), 13)
    for beat in (3.5, 8.5, 11, 15.5, 20, 22.5):
        gold(piece, beat)
    piece.room(2.8, 0.4)
    return piece


def gilded_dead_end():
    """The player has left them behind. The heart slows down and stops."""
    piece = Loop(8 * BEAT)
    for beat, loudness in ((0, 1), (2.3, 0.7), (4.9, 0.4)):
        heart(piece, beat, loudness)
    choir(piece, 0, ("G2", "G3", "D4"), 6)
    gold(piece, 5)
    piece.room(2, 0.4)
    return piece.samples * shape(seconds(8 * BEAT), (0, 1), (6 * BEAT, 1), (8 * BEAT, 0))


LOOPS = {"music/tannery": (-22, tannery, 2),
         "music/tannery-deep": (-27, lambda: depths(6 * BEAT, CHORDS, lambda pitch, length: voice(pitch, length, "o", 0.3), "A3", ((0, drum(58), 1), (0.5, drum(66), 0.7))), 2),
         "music/gilded-dead": (-22, gilded_dead, 2), "music/gilded-dead-end": (-22, gilded_dead_end, 2)}
