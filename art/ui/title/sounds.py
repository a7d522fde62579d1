"""The music of the main menu."""
from audio.music.sounds import Piece
from battle import deep
from synth import ring, tone

CHORDS = {"Dm": "D3 A3 D4 F4 D4 A3", "C": "C3 G3 C4 E4 C4 G3", "Bb": "A#2 F3 A#3 D4 A#3 F3", "A": "A2 E3 A3 C#4 A3 E3",
          "Gm": "G2 D3 G3 A#3 G3 D3", "F": "F2 C3 F3 A3 F3 C3"}
VERSE = [("Dm", "A4 . . . D5 E5"), ("Dm", "F5 . . E5 D5 ."), ("C", "E5 . . . C5 ."), ("F", "A4 . . . . ."),
         ("Gm", "A#4 . . . D5 ."), ("Dm", "A4 . . G4 F4 ."), ("Bb", "G4 . F4 . D4 ."), ("A", "E4 . . . . .")]
ANSWER = [("F", "C5 . . . F5 G5"), ("F", "A5 . . G5 F5 ."), ("C", "G5 . . . E5 ."), ("Dm", "F5 . E5 . D5 ."),
          ("Bb", "D5 . . . F5 ."), ("Gm", "D5 . . C5 A#4 ."), ("A", "A4 . C#5 . E5 ."), ("Dm", "D5 . . . . .")]


def menu():
    """A slow song in three: the verse alone, the verse with monks, and its answer. A far bell begins each."""
    piece = Piece(24, 66, 3)
    for bar, (chord, tune) in enumerate(VERSE + VERSE + ANSWER):
        piece.guitar(bar, CHORDS[chord], 0.24, 0.3)
        piece.guitar(bar, tune, 0.55, 0.6, 0.25, 4.5)
        piece.add(bar * piece.bar, deep(tone(CHORDS[chord].split()[0]) / 2, piece.bar), 0.05)
        if bar >= 8:
            piece.choir(bar, 1, " ".join(CHORDS[chord].split()[1:3]), "o" if bar < 16 else "a", 0.04)
        if bar % 8 == 0:
            strike = tone("D4")
            piece.add(bar * piece.bar, ring(6, (strike, 6, 1), (strike * 1.19, 4, 0.6), (strike * 2, 3, 0.5), (strike * 3, 1.5, 0.3)), 0.12)
    return piece.done(3.0, 0.45)


LOOPS = {"music/menu": (-21, menu, 2)}
