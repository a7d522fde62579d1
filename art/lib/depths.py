"""What joins a zone's track in its deeper rooms: over the same bars somebody holds the chords, and a drum goes below."""
import numpy as np

from synth import NOTES, Loop, tune


def part(chords, step, middle):
    """What one of three players plays of "d - A# C": 0 has the roots, 1 the thirds, 2 the fifths, all near the middle. Minor chords have small letters."""
    centre = 12 * int(middle[-1]) + NOTES[middle[:-1]]

    def note(chord):
        if chord in "-.":
            return chord
        above = (0, 3 if chord.islower() else 4, 7)[step] + NOTES[chord.upper()]
        pitch = centre + (above - centre + 6) % 12 - 6
        return list(NOTES)[pitch % 12] + str(pitch // 12)
    return " ".join(map(note, chords.split()))


def depths(bar, chords, player, middle, drums):
    """A chord lasts a bar, in seconds. Each of the drums is (share of the bar, sound, loudness). It all comes near and goes away twice a round."""
    bars = len(chords.split())
    piece = Loop(bars * bar)
    for step in range(3):
        tune(piece, 0, part(chords, step, middle), bar, player, 0.35)
    for number in range(bars):
        for share, sound, loudness in drums:
            piece.add((number + share) * bar, sound, loudness)
    piece.room(2.5, 0.4)
    samples = piece.samples.mean(axis=0)
    return samples * (1 - 0.4 * np.cos(np.linspace(0, 4 * np.pi, len(samples), endpoint=False)))
