"""The Bell Foundry: a work song, beaten on tuned anvils over drums; by the furnaces men sing below it."""
from battle import deep, voice
from depths import depths
from foley import scrape
from synth import Loop, chance, mix, pluck, ring, thump, tone, tune

BEAT = 30 / 90  # a verse has four bars of eight
CALL = "D5 - D5 F5 E5 - D5 - A4 - - C5 D5 - . . D5 - D5 F5 G5 - F5 - E5 - C5 - A4 - . ."
ANSWER = "A#4 - D5 - F5 - E5 D5 C5 - E5 - G5 - F5 E5 F5 - E5 D5 C#5 - E5 - D5 - - - . . . ."
HIGH = "A5 - - G5 A5 - F5 - G5 - - F5 G5 - E5 - F5 - - E5 F5 - D5 - E5 - C#5 - A4 - . ."
VERSES = ((CALL, "D3 D3 D3 A2"), (ANSWER, "A#2 C3 A2 D3"), (CALL, "D3 F3 G3 A2"), (ANSWER, "A#2 C3 A2 D3"), (HIGH, "F3 C3 D3 A2"), (ANSWER, "A#2 C3 A2 D3"))
CHORDS = "d - - a  A# C A d  d F g a  A# C A d  F C d A  A# C A d"  # a bar each


def anvil(frequency, length):
    fade = min(1.6, 0.6 + length)
    return mix((0, ring(fade, (frequency, fade, 1), (frequency * 2, fade * 0.6, 0.4), (frequency * 2.76, 0.25, 0.35), (frequency * 5.4, 0.08, 0.25)), 1),
               (0, scrape(0.015, 3200, 0.7), 0.4))


def drum(pitch):
    return mix((0, thump(0.3, pitch * 2.2, pitch), 1), (0, scrape(0.07, pitch * 5, 0.8), 0.6))


def foundry():
    piece = Loop(len(VERSES) * 32 * BEAT)
    for number, (melody, roots) in enumerate(VERSES):
        tune(piece, number * 32 * BEAT, melody, BEAT, anvil, 0.8, 0.15)
        for bar, root in enumerate(roots.split()):
            start = (number * 32 + bar * 8) * BEAT
            for beat in (0, 3, 6):
                piece.add(start + beat * BEAT, drum(105), 0.6, -0.1)
                piece.add(start + beat * BEAT, pluck(tone(root), 0.9, 0.8), 0.6, -0.3)
                piece.add(start + beat * BEAT, deep(tone(root) / 2, 2 * BEAT), 0.2)
            for beat in (2, 5, 7, 7.5) if bar == 3 else (2, 5):
                piece.add(start + beat * BEAT, drum(190), 0.45, 0.3)
            for beat in (1, 4, 7) if number else ():
                piece.add(start + beat * BEAT, anvil(2349, -0.45), chance.uniform(0.1, 0.2), -0.7)
    piece.room(2, 0.35)
    return piece


LOOPS = {"music/foundry": (-22, foundry, 2),
         "music/foundry-deep": (-27, lambda: depths(8 * BEAT, CHORDS, lambda pitch, length: voice(pitch, length, "o", 0.4), "A3", ((0, drum(52), 1.2), (0.5, drum(52), 0.8), (0.625, drum(70), 0.6))), 2)}
