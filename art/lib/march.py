"""Music for a boss: sixteen bars of four beats, with drums, a driving string and a sung tune."""
import functools

import numpy as np

from foley import scrape
from synth import Loop, flute, mix, pluck, seconds, shape, sing, thump, tone, tune


def march(tempo, verses, bass, vowel, phase, knock):
    """Four verses of four bars, a word to half a beat, and a bass note for each bar. `knock` makes the sound on the
    weak beats. In phase 1 the drums double, and a flute takes up the tune an octave higher."""
    beat = 60 / tempo
    piece = Loop(64 * beat)

    @functools.cache
    def voice(frequency, length):
        t = seconds(length)
        return sing(np.full(len(t), frequency), [(0, "u"), (0.15, vowel), (1, vowel)], 0.08, 0.15) * shape(t, (0, 0), (0.04, 1), (length - 0.07, 0.8), (length, 0))

    string = functools.cache(lambda frequency: pluck(frequency, beat * 0.7, 0.9, 1))
    pipe = functools.cache(lambda frequency, length: flute(frequency * 2, length) if length > 0.35 else np.zeros(1))
    drum, knocks = mix((0, thump(0.35, 330, 75), 1), (0, scrape(0.06, 700, 0.8), 1.2)), [knock() for _ in range(3)]
    for number, verse in enumerate(verses):
        tune(piece, number * 16 * beat, verse, beat / 2, voice, 0.8, -0.1)
        if phase:
            tune(piece, number * 16 * beat, verse, beat / 2, pipe, 0.25, 0.35)
    for bar, note in enumerate(bass.split()):
        start = bar * 4 * beat
        for step, above in enumerate((1, 1, 2, 1, 1.5, 1, 2, 1.5)):
            piece.add(start + step * beat / 2, string(tone(note) * above), 0.5, 0.25)
        for at in (0, 0.75, 1.5, 2, 2.75, 3.5) if phase else (0, 2, 2.5):
            piece.add(start + at * beat, drum, 0.6)
        for at in (1, 2.5, 3, 3.75) if phase else (1, 3):
            piece.add(start + at * beat, knocks[bar % 3], 0.6, -0.4)
    piece.room(1.8, 0.3)
    return piece.samples * 0.55 / np.abs(piece.samples).max()


def marches(name, *piece):
    """LOOPS for the two halves of a boss's fight; `piece` is what `march` takes, without the phase."""
    *written, knock = piece
    return {f"music/{name}-{phase + 1}": (lambda phase=phase: march(*written, phase, knock), 1) for phase in (0, 1)}
