"""The Lantern Market: a slow lute, the thumb under the tune, and a viol under both; indoors a piper and a hand drum join in."""
from battle import deep, drum, shawm
from depths import depths
from synth import Loop, pluck, tune

BEAT = 60 / 90
VERSES = (("D4 - F4 A4 - G4 F4 - E4 D4 - - E4 - F4 G4 - F4 E4 - - A4 - -", "D3 A3 . F3 A3 . A#2 F3 . D3 A3 . C3 G3 . E3 G3 . A2 E3 . C#3 E3 ."),
          ("D4 - F4 A4 - C5 A#4 - A4 G4 - - F4 - G4 A4 - F4 E4 - C#4 D4 - -", "D3 A3 . F3 A3 . G3 A#3 . E3 G3 . F3 A3 . D3 A3 . A2 E3 . D3 A3 ."),
          ("F5 - E5 D5 - C5 D5 - A4 C5 - - A#4 - A4 G4 - A#4 A4 - - E5 - -", "F3 C4 . A#2 F3 . D3 A3 . F3 A3 . G3 D4 . E3 G3 . A2 E3 . C#3 A3 ."),
          ("D5 - A4 F4 - A4 G4 - F4 E4 - - F4 E4 D4 E4 - C#4 D4 - - . . .", "D3 A3 . F3 A3 . G3 A#3 . C3 G3 . A#2 F3 . A2 E3 . D3 A3 . D3 . ."))
CHORDS = "d F A# d C - A -  d F g C F d A d  F A# d F g C A -  d F g C A# A d -"  # three beats each


def market():
    piece = Loop(96 * BEAT)
    for number, (melody, bass) in enumerate(VERSES):
        tune(piece, number * 24 * BEAT, melody, BEAT, lambda pitch, length: pluck(pitch, length + 1.5, 0.65), 1, 0.15)
        tune(piece, number * 24 * BEAT, bass, BEAT, lambda pitch, length: pluck(pitch, length + 1.5, 0.4), 0.5, -0.2)
        tune(piece, number * 24 * BEAT, " ".join(word if at % 3 == 0 else "-" for at, word in enumerate(bass.split())), BEAT, deep, 0.1)
    piece.room(1.8, 0.3)
    return piece


LOOPS = {"music/market": (-22, market, 2),
         "music/market-deep": (-27, lambda: depths(3 * BEAT, CHORDS, shawm, "F4", ((0, drum(70), 1), (1 / 3, drum(125), 0.35), (5 / 6, drum(125), 0.5))), 2)}
