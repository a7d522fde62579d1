"""The elder brother: a voice inside a tub, wet weight, and a work song for his fight."""
from audio.music.sounds import Piece
from battle import SWELL, closing, voice
from foley import groan, scrape, whoosh
from synth import chance, mix, ring, thump, tune, varied


def bellow(*pitches):
    return groan(list(pitches), [(0, "u"), (0.3, "o"), (0.7, "a"), (1, "u")], 1.6, 0.25)


def splash(length):
    return mix((0, scrape(length, 1300, 1.1), 2), *((at, ring(0.08, (chance.uniform(500, 1500), 0.06, 1)), 0.25) for at in chance.uniform(0.05, length, 9)))


def blow():
    return mix((0, thump(0.6, 420, 60), 1), (0, ring(0.3, (330, 0.25, 1), (570, 0.2, 0.7), (910, 0.1, 0.5)), 0.5), (0.02, splash(0.6), 0.8))


EFFECTS = {"bosses/vuriruvoruva/" + name: sound for name, sound in {
    "heave": (-18, lambda: bellow((0, 74), (0.9, 118))),
    "swing": (-18, lambda: whoosh(0.3, 320, 1000)),
    "blow": (-16, blow),
    "jump": (-18, lambda: mix((0, bellow((0, 100), (0.2, 84), (0.45, 80)), 0.6), (0.55, bellow((0, 130), (0.25, 170)), 0.8), (0.6, whoosh(0.4, 300, 900), 3))),
    "landing": (-16, lambda: mix((0, thump(0.7, 340, 50), 1), (0, splash(0.8), 1))),
    "death": (-13, lambda: mix((0, bellow((0, 140), (0.6, 150), (1.3, 90), (2.2, 52)), 1), (1.8, splash(1.4), 0.5))),
}.items()}
OFTEN = {"bosses/vuriruvoruva/drowned": (-22, lambda: varied(mix((0, splash(0.3), 1), (0.03, groan([(0, 210), (0.35, 280)], [(0, "u"), (1, "a")], 1.5, 0.5), 0.4))))}

SONG = ("C4 - C4 D#4 C4 - G3 - G#3 - C4 G#3 G3 - - . C4 - D#4 F4 F#4 - F4 D#4 C#4 - D#4 C#4 C4 - - . "
        "G4 - G4 F4 D#4 - F4 - F4 - D#4 C#4 C4 - - . G#3 - C4 D#4 C#4 - A#3 - G3 - B3 D4 C4 - - .")


def work_song(haste):
    piece = Piece(16, 120, swell=SWELL)
    for bar, bass in enumerate("C2 C2 G#2 G2 C2 C2 C#2 C2 C2 G#2 F2 C2 G#2 C#2 G2 C2".split()):
        high = bass[:-1] + "4"
        piece.guitar(bar, f"{bass} . {high} {high} {bass} . {high} ." if haste else f"{bass} . {high} .", 0.45, 0.7, -0.3, 1.5)
        piece.drum(bar, (0, 1, 2, 2.5, 3) if haste else (0, 2), 0.5)
        for beat in (1, 3):
            piece.add(bar * piece.bar + beat * piece.beat, ring(0.2, (410, 0.15, 1), (730, 0.1, 0.7), (1290, 0.06, 0.4)), 0.16, 0.4)
    tune(piece, 0, SONG, piece.beat, lambda pitch, length: groan([(0, pitch / 2), (length, pitch / 2)], [(0, "o"), (1, "a")], 0.2), 0.22, 0.1)
    if haste:
        tune(piece, 0, SONG, piece.beat, lambda pitch, length: groan([(0, pitch), (length, pitch)], [(0, "a"), (1, "e")], 0.1), 0.14, -0.4)
    return piece.done()


LOOPS = {"music/vuriruvoruva-1": (-18, lambda: work_song(False), 1), "music/vuriruvoruva-2": (-17, lambda: work_song(True), 1),
         "music/vuriruvoruva-end": (-18, lambda: closing(120, "G3 - B3 D4 C4 - - .", voice, 5.6, 1), 1)}
