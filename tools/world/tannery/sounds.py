"""The Flooded Tannery: two low reeds, and water that drips into the vats."""
import numpy as np

from synth import RATE, Loop, chance, seconds, shape, tone, tune

BEAT = 0.68  # seconds
VERSES = (("G3 - - A#3 - C4 D4 - - C#4 - - C4 - A#3 G3 - - A3 - - . . .", "G2 - - - - - A#2 - - - - - D#3 - - - - - D3 - - - - ."),
          ("G3 - - A#3 - D4 F4 - - D#4 - D4 C4 - D#4 D4 - - G3 - - . . .", "G2 - - - - - D3 - - - - - C3 - - - - - G2 - - - - ."),
          ("G4 - - F4 - D#4 D4 - - A#3 - C4 C#4 - - C4 - A#3 A3 - - D4 - .", "D#3 - - - - - A#2 - - - - - F#2 - - - - - D3 - - - - ."),
          ("D4 - C4 A#3 - - C4 - A#3 G#3 - - A#3 - A3 F#3 - - G3 - - - . .", "G2 - - - - - G#2 - - - - - D3 - - - - - G2 - - - - ."))


def reed(frequency, length):
    """Hollow and nasal: mostly odd partials, loudest near 600 Hz."""
    t = seconds(length)
    phase = 2 * np.pi * np.cumsum(frequency * (1 + 0.004 * np.sin(2 * np.pi * 4.2 * t) * np.minimum(1, t))) / RATE
    pipe = sum((1 if k % 2 else 0.35) * np.exp(-0.5 * (np.log2(k * frequency / 600) / 0.95) ** 2) * np.sin(k * phase) / k ** 0.4 for k in range(1, 22))
    return pipe * shape(t, (0, 0), (0.12, 0.8), (length * 0.5, 1), (length - 0.15, 0.6), (length, 0))


def drip(frequency):
    t = seconds(0.16)
    return np.sin(2 * np.pi * np.cumsum(frequency * (0.75 + 3 * t)) / RATE) * np.exp(-t / 0.03) * np.minimum(1, t / 0.002)


def tannery():
    piece = Loop(96 * BEAT)
    for number, (melody, bass) in enumerate(VERSES):
        tune(piece, number * 24 * BEAT, melody, BEAT, reed, 1, 0.15)
        tune(piece, number * 24 * BEAT, bass, BEAT, reed, 0.55, -0.25)
    for half_beat in chance.choice(192, 70, replace=False):
        piece.add(half_beat * BEAT / 2, drip(tone(chance.choice(("G5", "A#5", "D6", "F6")))), chance.uniform(0.4, 1.3), chance.uniform(-0.9, 0.9))
    piece.room(2.8, 0.5)
    return piece.samples * 0.32 / np.abs(piece.samples).max()


LOOPS = {"music/tannery": (tannery, 2)}
