"""Music for a boss: sixteen bars of four beats, a denser second half, and a closing phrase for his fall.

A fight has a tune, a bass and a knock of its own, and one of four arrangements; it may name who leads. The chords follow from tune and bass."""
import functools
from collections import Counter
from math import ceil

import numpy as np

from foley import scrape
from synth import NOTES, Loop, below, chance, flute, mix, pluck, ring, seconds, shape, sing, thump, tone, tune

HALF = 2 ** (1 / 12)


# ---- who plays

@functools.cache
def deep(frequency, length):
    """A bass viol, with enough above its lowest tone for a small loudspeaker."""
    t = seconds(length)
    bowed = sum(np.sin(2 * np.pi * frequency * k * t * (1 + 0.0004 * k)) / k ** 0.8 for k in range(1, 10))
    return bowed * shape(t, (0, 0), (0.02, 1), (length * 0.6, 0.7), (length, 0))


@functools.cache
def string(frequency, length, bright=0.9):
    return pluck(frequency, length, bright, 1)


@functools.cache
def fiddle(frequency, length):
    t = seconds(length)
    phase = 2 * np.pi * np.cumsum(frequency * (1 + 0.006 * np.sin(2 * np.pi * 5.6 * t) * np.minimum(1, t / 0.3))) / 44100
    bowed = sum(np.sin(k * phase) / k ** 0.9 for k in range(1, 14) if k * frequency < 7000)
    return 0.7 * below(bowed, 2600) * shape(t, (0, 0), (0.05, 1), (length - 0.06, 0.8), (length, 0))


@functools.cache
def shawm(frequency, length):
    """A double reed: nasal, loudest near 900 Hz."""
    t = seconds(length)
    phase = 2 * np.pi * np.cumsum(frequency * (1 + 0.004 * np.sin(2 * np.pi * 4.6 * t) * np.minimum(1, t))) / 44100
    pipe = sum(np.exp(-0.5 * (np.log2(k * frequency / 900) / 0.8) ** 2) * np.sin(k * phase) for k in range(1, 16))
    return pipe * shape(t, (0, 0), (0.07, 0.9), (length * 0.5, 1), (length - 0.08, 0.7), (length, 0)) / 2


@functools.cache
def voice(frequency, length, vowel="a", rough=0.15):
    t = seconds(length)
    return sing(np.full(len(t), frequency), [(0, "u"), (0.15, vowel), (1, vowel)], 0.08, rough) * shape(
        t, (0, 0), (0.04, 1), (length - 0.07, 0.8), (length, 0))


@functools.cache
def plate(frequency):
    return ring(0.9, (frequency, 0.9, 1), (frequency * 2.76, 0.3, 0.4), (frequency * 5.4, 0.1, 0.2))


@functools.cache
def drum(low=75):
    return mix((0, thump(0.35, low * 4.4, low), 1), (0, scrape(0.06, low * 9, 0.8), 1.2))


@functools.cache
def rattle(light):
    """The top that drums and reeds lack."""
    return scrape(0.05 if light else 0.09, 7200 if light else 5600, 0.5)


# ---- what they play

class Bar:
    """One bar: its chord, and a place to put sounds by the beat."""

    def __init__(self, piece, start, beat, notes, dense, swell):
        self.piece, self.start, self.beat, self.dense, self.swell = piece, start, beat, dense, swell
        self.root, self.third, self.fifth = notes

    def add(self, at, sound, loudness, pan=0.0):
        """By hand: the first beat is the strongest, the others vary, and each comes up to 9 ms late."""
        accent = 1.15 if at == 0 else chance.uniform(0.7, 1)
        self.piece.add(self.start + at * self.beat + chance.uniform(0, 0.009), sound, loudness * accent * self.swell, pan)

    def beats(self, places, sound, loudness, pan=0.0):
        for at in places:
            self.add(at, sound, loudness, pan)


def march(bar, knock):
    """A string that drives, one drum and a knock between."""
    for step, note in enumerate((1, 1, 2, 1, bar.fifth, 1, 2 * bar.third, bar.fifth)):
        bar.add(step / 2, string(bar.root * note, bar.beat * 0.7), 0.5, 0.25)
    bar.beats((0, 2) if not bar.dense else (0, 1.5, 2, 3.5), deep(bar.root / 2, 1.5 * bar.beat), 0.3)
    bar.beats((0, 0.75, 1.5, 2, 2.75, 3.5) if bar.dense else (0, 2, 2.5), drum(), 0.55)
    bar.beats((1, 2.5, 3, 3.75) if bar.dense else (1, 3), knock, 0.6, -0.4)


def gallop(bar, knock):
    """Hooves under a guitar that is struck in threes."""
    for at in (0, 1.5, 3) if not bar.dense else (0, 0.75, 1.5, 2.25, 3, 3.5):
        for number, note in enumerate((1, bar.fifth, 2, 2 * bar.third)):
            bar.add(at + number * 0.02, string(bar.root * note, bar.beat * 1.2, 0.7), 0.34, -0.3)
    bar.beats((0, 1.5, 3), deep(bar.root / 2, bar.beat), 0.34)
    for beat in range(4):
        bar.beats((beat, beat + 0.5, beat + 0.75), drum(118), 0.3 if beat else 0.5, 0.2)
    bar.beats((1, 3) if not bar.dense else (0.5, 1, 2.5, 3, 3.5), knock, 0.55, 0.45)


def litany(bar, knock):
    """Monks who hold each chord, over the beat of a heart; later a harp hurries them."""
    for note, pan in ((1, -0.5), (bar.fifth, 0), (2 * bar.third, 0.5)):
        bar.add(0, voice(bar.root * note, 4.2 * bar.beat, "o", 0.3), 0.3, pan)
    bar.add(0, deep(bar.root / 2, 3.9 * bar.beat), 0.3)
    bar.beats((0, 0.5, 2) if not bar.dense else (0, 0.5, 1.5, 2, 2.5, 3.5), drum(62), 0.7)
    bar.beats((3,) if not bar.dense else (1, 3, 3.5), knock, 0.6, 0.4)
    if bar.dense:
        for step, note in enumerate((2, 2 * bar.third, 2 * bar.fifth, 4, 4 * bar.third, 4, 2 * bar.fifth, 2 * bar.third)):
            bar.add(step / 2, string(bar.root * note, bar.beat, 0.6), 0.4, -0.35)


def tocsin(bar, knock):
    """Struck plates that ring an alarm over skins in three and three and two."""
    climb = (4, 4 * bar.third, 4 * bar.fifth, 8)
    for step in range(16 if bar.dense else 8):
        bar.add(step * 4 / (16 if bar.dense else 8), plate(bar.root * climb[(0, 2, 1, 3, 2, 1, 3, 2)[step % 8]] / 2), 0.2, 0.5 if step % 2 else -0.5)
    for at, octave in ((0, 0.5), (0.5, 1), (1.5, 0.5), (2, 1), (3, 0.5), (3.5, 1)):
        bar.add(at, deep(bar.root * octave, 0.55 * bar.beat), 0.36)
    bar.beats((0, 1.5, 3), drum(84), 0.7)
    bar.beats((0.75, 2.25, 3.5) if not bar.dense else (0.5, 0.75, 1, 2, 2.25, 2.5, 3.5, 3.75), drum(150), 0.4, 0.3)
    bar.beats((1, 3) if bar.dense else (3,), knock, 0.6, -0.3)


# Who leads with the tune, unless the fight names another, and who joins him in the second half.
ARRANGEMENTS = {"march": (march, voice, flute), "gallop": (gallop, fiddle, voice), "litany": (litany, shawm, voice), "tocsin": (tocsin, voice, fiddle)}


def raised(text, steps):
    """The same notes in another key."""
    def higher(word):
        if word in "-.":
            return word
        key = NOTES[word[:-1]] + 12 * int(word[-1]) + steps
        return list(NOTES)[key % 12] + str(key // 12)
    return " ".join(map(higher, text.split()))


def pitches(words):
    return [NOTES[word[:-1]] for word in words if word not in "-."]


def chords(verses, bass):
    """Root, third and fifth of each bar, as the tune above it wants them."""
    words = " ".join(verses).split()
    sung = Counter(pitches(words))
    for bar, root in enumerate(bass.split()):
        here = Counter(pitches(words[bar * 8:bar * 8 + 8]))

        def fits(step):
            note = NOTES[root[:-1]] + step
            return 9 * here[note % 12] - 9 * (here[(note + 1) % 12] + here[(note - 1) % 12]) + sung[note % 12]
        yield tone(root), HALF ** max((3, 4), key=fits), HALF ** (6 if fits(6) > 9 + fits(7) else 7)


def second(verses):
    """A voice that follows the tune a third below, within its scale."""
    sung = Counter(pitches(" ".join(verses).split()))

    def lower(word):
        return word if word in "-." else raised(word, -max((3, 4), key=lambda step: sung[(NOTES[word[:-1]] - step) % 12]))
    return [" ".join(map(lower, verse.split())) for verse in verses]


SWELL = (0.85, 1, 0.6, 1.15)  # how strong the verses are, in the order in which they are played


def fight(arrangement, tempo, verses, bass, vowel, knock, dense, lead=None):
    """A word of a verse lasts half a beat. The second half tells the verses in another order, and in two voices."""
    beat = 60 / tempo
    piece = Loop(64 * beat)
    accompany, usual, other = ARRANGEMENTS[arrangement]
    lead, join = (functools.partial(voice, vowel=vowel) if player is voice else player for player in (lead or usual, other))
    knocks = [knock() for _ in range(3)]
    harmony, lower = list(chords(verses, bass)), second(verses)
    for place, (number, swell) in enumerate(zip((2, 1, 0, 3) if dense else (0, 1, 2, 3), SWELL)):
        start = place * 16 * beat
        tune(piece, start, verses[number], beat / 2, lead, 0.8 * swell, -0.1)
        if dense:
            tune(piece, start, lower[number], beat / 2, join, 0.4 * swell, 0.35)
        for bar in range(4):
            now = Bar(piece, start + bar * 4 * beat, beat, harmony[number * 4 + bar], dense, swell)
            accompany(now, knocks[bar % 3])
            now.beats((0, 1, 2, 3), rattle(False), 1, 0.5)
            now.beats((0.5, 1.5, 2.5, 3.5), rattle(True), 0.6, 0.5)
    piece.room(1.8, 0.3)
    return piece


HYMN = ("B3 E4 F#4 G#4", "B3 - E4 - F#4 G#4 F#4 -", "B3 - E4 - F#4 G#4 F#4 - E4 - D#4 E4 B3 - - -")  # more and more of its first line


def closing(tempo, phrase, instrument, falls, word=0.5, beats=4):
    """What remains when he falls: his last phrase alone, the opening of the hymn, and a major chord. These two are in E for everybody,
    as the sound of victory is. That brings drum and bell, and awaits the chord; so the hymn lasts until he lies, `falls` seconds after his death."""
    beat = 60 / tempo
    bar = beats * beat
    alone = round(len(phrase.split()) * word / beats)
    answer, chord = max(1, ceil((falls - 0.25) / bar - alone)), ceil(3.6 / bar)
    bars = alone + answer + chord
    piece = Loop(bars * bar + 8)
    last = [note for note in phrase.split() if note not in "-."][-1]
    piece.add(0, mix((0, drum(62), 1), (0, deep(tone(last[:-1] + "2"), alone * bar), 0.4)), 1)
    tune(piece, 0, phrase, word * beat, instrument, 0.7, -0.1)
    hymn = HYMN[(answer * bar > 3.5) + (answer * bar > 7)]
    pace = answer * bar / len(hymn.split())
    tune(piece, alone * bar, raised(hymn, 12), pace, flute, 0.5, 0.2)
    tune(piece, alone * bar, hymn, pace, functools.partial(voice, vowel="o"), 0.5, -0.2)
    tonic, at = tone("E4"), (alone + answer) * bar
    for step, pan in ((-12, 0), (0, -0.4), (4, 0.4), (7, -0.2), (12, 0.2)):
        piece.add(at, voice(tonic * HALF ** step, chord * bar, "a"), 0.4, pan)
        piece.add(at + 0.03 * (step + 12) / 12, string(tonic * HALF ** step, chord * bar, 0.5), 0.5, pan)
    piece.add(at, deep(tonic / 4, chord * bar), 0.4)
    piece.room(3, 0.5)
    samples = piece.samples[:, :int(round(bars * bar * 44100))]
    return samples * np.minimum(1, seconds(bars * bar)[::-1] / (0.4 * chord * bar))


def battle(name, arrangement, tempo, verses, bass, vowel, knock, key=0, lead=None, falls=5):
    """LOOPS for a boss; `key` raises what is written, and `falls` is for closing()."""
    verses, bass = [raised(verse, key) for verse in verses], raised(bass, key)
    piece = tempo, verses, bass, vowel, knock
    last = " ".join(verses[3].split()[-16 if tempo > 110 else -8:])
    return {f"music/{name}-1": (-18, lambda: fight(arrangement, *piece, False, lead), 1),
            f"music/{name}-2": (-17, lambda: fight(arrangement, *piece, True, lead), 1),
            f"music/{name}-end": (-18, lambda: closing(tempo, last, lead or ARRANGEMENTS[arrangement][1], falls), 1)}
