"""The husk pontiff: a dry voice, a wheel and whipping thread. His music is a spinning song, driven too fast."""
from battle import battle, fiddle
from foley import choir, cloth, creak, groan, scrape, whoosh
from synth import Loop, mix, ring, thump


def voice(*pitches):
    return groan(list(pitches), [(0, "u"), (0.3, "a"), (1, "o")], 0.7, 0.5)


def wheel(length):
    return creak(length, [(0, 14), (length, 110)], (420, 760, 1300, 2100))


def gathering():
    return mix((0, wheel(2.4), 0.6), (0.2, choir("E4 B4 F5", 2.6, "a"), 1))


def drone(chords, seconds):
    piece = Loop(len(chords) * seconds)
    for number, chord in enumerate(chords):
        piece.add(number * seconds, choir(chord, seconds * 1.5), 0.5, 0.3 if number % 2 else -0.3)
    piece.room(2.5, 0.4)
    return piece


EFFECTS = {
    "bosses/huskpontiff/turn": (-23, lambda: mix((0, cloth(0.4), 1), (0, whoosh(0.4, 500, 1200), 0.6))),
    "bosses/huskpontiff/charge": (-19, lambda: mix((0, wheel(0.9), 1), (0, voice((0, 170), (0.7, 250)), 0.5))),
    "bosses/huskpontiff/cast": (-19, lambda: mix((0, choir("E4 G4 A#4", 1.4, "o", 0.3), 1), (0, wheel(1.2), 0.3))),
    "bosses/huskpontiff/aim": (-19, lambda: mix(*((at * 0.13, scrape(0.06, 1200 + 200 * at, 0.5), 1) for at in range(7)))),
    "bosses/huskpontiff/shot": (-24, lambda: mix((0, ring(0.25, (660, 0.2, 1), (1320, 0.1, 0.4)), 0.6), (0, whoosh(0.2, 900, 2400), 1))),
    "bosses/huskpontiff/gather": (-17, gathering),
    "bosses/huskpontiff/gather-voiced": (-17, lambda: mix((0, gathering(), 1), (0, groan([(0, 330), (0.2, 440), (0.6, 390)], [(0, "a"), (1, "e")], 0.1), 0.7))),
    "bosses/huskpontiff/blast": (-16, lambda: mix((0, thump(0.6, 400, 60), 1), (0, scrape(1.7, 900, 1.5, 2.5), 2), (0, whoosh(1.6, 2400, 400), 1))),
    "bosses/huskpontiff/death": (-13, lambda: mix((0, voice((0, 220), (0.3, 330), (1.2, 240), (2.4, 90)), 1), (0.3, creak(2, [(0, 90), (2, 8)]), 0.4))),
    "bosses/huskpontiff/execution": (-19, lambda: choir("E3 B3 E4 G#4", 3.4, "a")),
}

TUNE = ("E4 F4 G4 F4 E4 - B4 - A4 G4 F4 G4 E4 - - - E4 F4 G4 A4 B4 - C5 - B4 A4 G4 A4 B4 - . .",
        "C5 B4 A4 B4 C5 - E5 - D5 C5 B4 C5 A4 - - - G4 A4 B4 A4 G4 - F4 - G4 F4 D4 F4 E4 - . .",
        "B4 - - - C5 - B4 - A4 - - - F4 - - - A4 - - - B4 - A4 - G4 - - - E4 - . .",
        "E5 D5 C5 D5 E5 - B4 - C5 B4 A4 B4 C5 - G4 - A4 G4 F4 G4 A4 - F4 - E4 - - - - - . .")
BASS = "E3 E3 C3 B2 A2 A2 G2 E3 E3 D3 F3 E3 C3 A2 F3 E3"
LOOPS = battle("huskpontiff", "march", 120, TUNE, BASS, "a", lambda: scrape(0.07, 1900, 0.6), lead=fiddle)
LOOPS["music/huskpontiff-waiting"] = (-22, lambda: drone(["E3 B3 E4", "F3 C4 E4", "D3 A3 F4", "E3 B3 G4"] * 2, 4), 1)
LOOPS["music/huskpontiff-after"] = (-22, lambda: drone(["E3 B3 G#4", "A3 E4 C#5", "F#3 B3 D#4", "E3 B3 E4"], 5), 1)
