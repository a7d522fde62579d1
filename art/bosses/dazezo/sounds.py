"""Dazezo and his sister: plate, thunder, a vane that squeals; and their round dance, to which her voice comes last."""
from audio.music.sounds import Piece
from battle import SWELL, closing
from foley import cloth, creak, groan, hit_iron, scrape, whoosh
from synth import chance, flute, mix, thump, tune, varied


def crackle(length):
    return mix(*((at, scrape(0.02, chance.uniform(1500, 4500), 0.7), chance.uniform(0.5, 2)) for at in chance.uniform(0, length, int(length * 50))))


def thunder(length):
    return mix((0, scrape(0.08, 2800, 1.2), 2), (0, crackle(0.15), 1), (0.03, scrape(length, 520, 0.9), 3), (0, thump(length / 2, 300, 60), 0.6))


def shout(*pitches):
    return groan(list(pitches), [(0, "e"), (0.4, "a"), (1, "o")], 0.6)


def sung(*pitches):
    return groan(list(pitches), [(0, "u"), (0.4, "a"), (1, "i")], 0.05, 0.2)


EFFECTS = {"bosses/dazezo/" + name: sound for name, sound in {
    "thrust": (-18, lambda: mix((0, shout((0, 130), (0.25, 160)), 0.5), (0.42, whoosh(0.22, 600, 2200, 0.3), 4))),
    "ground": (-17, lambda: mix((0, hit_iron(), 0.6), (0, thump(0.4, 360, 70), 1))),
    "heavy": (-16, lambda: mix((0, shout((0, 110), (0.7, 175)), 0.5), (0.1, crackle(0.7), 0.5), (0.85, thunder(0.9), 1))),
    "spin": (-20, lambda: mix((0, whoosh(0.32, 450, 1500), 4), (0, creak(0.32, [(0, 180), (0.16, 320), (0.32, 180)], (1300, 2100, 3300)), 0.05))),
    "spin-charged": (-19, lambda: mix((0, whoosh(0.32, 500, 1700), 4), (0, crackle(0.3), 0.7))),
    "spin-end": (-22, lambda: scrape(0.5, 1500, 0.6)),
    "call": (-13, lambda: shout((0, 165), (0.2, 220), (0.8, 220), (0.9, 196), (1.4, 190))),
    "death": (-13, lambda: mix((0, shout((0, 200), (0.5, 180), (1.3, 80)), 0.8), (1.6, thunder(1.8), 1))),
    "wings": (-21, lambda: mix((0, cloth(0.3), 1), (0.3, cloth(0.3), 0.8))),
    "answer": (-13, lambda: sung((0, 440), (0.2, 587), (0.8, 587), (0.9, 523), (1.3, 520))),
    "dive": (-18, lambda: mix((0, sung((0, 390), (0.7, 780)), 0.4), (0.7, whoosh(0.5, 700, 2800, 0.4), 4))),
    "spell": (-19, lambda: mix((0, sung((0, 660), (0.3, 700), (0.6, 880)), 0.5), (0.1, crackle(0.6), 0.6))),
    "farewell": (-13, lambda: mix((0, sung((0, 780), (0.4, 700), (1.5, 290)), 1), (0.45, thunder(1.1), 0.8))),
}.items()}
OFTEN = {
    "bosses/dazezo/step": (-23, lambda: varied(mix((0, thump(0.1, 420, 150), 1), (0, hit_iron()[:5000], 0.25)))),
    "bosses/dazezo/crackle": (-24, lambda: varied(crackle(0.5))),
    "bosses/dazezo/thunder": (-18, lambda: varied(thunder(0.7))),
}

ROUND = ("B4 - F#4 B4 D5 - C#5 B4 A#4 - F#4 - - - . . G4 - B4 D5 E5 - D5 C#5 D5 - B4 - F#4 - - . "
         "F#5 - E5 D5 E5 - D5 C#5 D5 - C#5 B4 A#4 - F#4 . G4 A4 B4 G4 C5 - B4 A#4 B4 - - - - - . .")
CHORDS = {"B": "B2 F#3 B3 D4", "F#": "F#2 C#3 F#3 A#3", "G": "G2 D3 G3 B3", "E": "E2 B2 G3 B3", "C": "C3 G3 C4 E4"}


def round_dance(stormy):
    piece = Piece(16, 144, swell=SWELL)
    for bar, chord in enumerate("B B F# F# G E B F# B E G F# E C B B".split()):
        strum = CHORDS[chord].replace(" ", "+")
        piece.guitar(bar, f"{strum} . . {strum} . . {strum} .", 0.24, 0.7, -0.3, 1.2)
        if stormy:
            piece.guitar(bar, " ".join([CHORDS[chord]] * 4), 0.24, 0.8, 0.4, 1)
        piece.drum(bar, (0, 0.75, 1.5, 2, 3, 3.5) if stormy else (0, 1.5, 3), 0.45)
    tune(piece, 0, ROUND, piece.beat, flute, 0.3 if stormy else 0.22, 0.2)
    return piece.done()


def her_voice():
    piece = Piece(16, 144)
    tune(piece, 0, ROUND, piece.beat, lambda pitch, length: sung((0, pitch), (length, pitch)), 0.4, -0.2)
    return piece.done()


LOOPS = {"music/dazezo-1": (-18, lambda: round_dance(False), 1), "music/dazezo-2": (-17, lambda: round_dance(True), 1), "music/dazezo-sister": (-23, her_voice, 1),
         "music/dazezo-end": (-18, lambda: closing(144, "C5 - B4 A#4 B4 - - -", flute, 6.6, 1), 1)}
