"""What the sounds are built from. All of it works on numpy arrays of mono samples."""
import subprocess
import tempfile
import wave

import numpy as np
from scipy.signal import butter, fftconvolve, lfilter, sosfilt

from loudness import integrated, mastered

RATE = 44100
chance = np.random.default_rng(1)


NOTES = {name: index for index, name in enumerate(("C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"))}


def tone(name):
    """"E2" is the lowest string of the guitar."""
    return 440 * 2 ** ((NOTES[name[:-1]] - 9) / 12 + int(name[-1]) - 4)


def seconds(length):
    """The moments of a sound of that length."""
    return np.arange(int(round(length * RATE))) / RATE


def shape(t, *points):
    """A line through (time, value) points."""
    return np.interp(t, *zip(*points))


def noise(length, colour):
    """Noise whose spectrum is colour(t, f), as seen at moments t and frequencies f."""
    size, hop = 1024, 256
    count = int(round(length * RATE))
    white = chance.standard_normal(count + 2 * size)
    result = np.zeros_like(white)
    window = np.hanning(size + 1)[:-1]
    f = np.fft.rfftfreq(size, 1 / RATE)
    for start in range(0, count + size, hop):
        spectrum = np.fft.rfft(white[start:start + size] * window)
        t = (start - size / 2) / RATE
        result[start:start + size] += np.fft.irfft(spectrum * colour(t, f)) * window
    return result[size:size + count] / 1.5


def band(f, centre, octaves):
    """A hill in the spectrum, for noise()."""
    return np.exp(-0.5 * (np.log2(np.maximum(f, 1) / centre) / octaves) ** 2)


def ring(length, *modes):
    """What a struck thing sings: (frequency, seconds until it has faded to a thousandth, loudness)."""
    t = seconds(length)
    result = np.zeros_like(t)
    for frequency, fade, loudness in modes:
        result += loudness * np.sin(2 * np.pi * frequency * t + chance.uniform(0, 0.5)) * np.exp(-6.9 * t / fade)
    return result * np.minimum(1, t / 0.0007)


def thump(length, high, low, drop=0.03):
    """A skin or a body that is struck: a tone that falls from high to low."""
    t = seconds(length)
    frequency = low + (high - low) * np.exp(-t / drop)
    return np.sin(2 * np.pi * np.cumsum(frequency) / RATE) * np.exp(-6.9 * t / length) * np.minimum(1, t / 0.001)


def pluck(frequency, length, bright=0.5, fade=4.0):
    """A gut string on a wooden body. Bright runs from 0, the thumb, to 1, the nail."""
    period = RATE / frequency - 0.5
    whole = int(period)
    part = period - whole
    burst = chance.uniform(-1, 1, whole)
    burst = lfilter([1 - 0.75 * (1 - bright)], [1, -0.75 * (1 - bright)], burst)
    count = len(seconds(length))
    string = np.zeros(count)
    string[:whole] = burst - burst.mean()
    string = string - 0.9 * np.roll(string, whole // 7)  # struck near one end
    keep = 10 ** (-3 / (fade * frequency))
    loop = np.zeros(whole + 3)
    loop[0] = 1
    loop[whole:whole + 3] = -keep * np.convolve([1 - part, part], [0.5, 0.5])
    string = lfilter([1], loop, string)
    body = sum(loudness * fftconvolve(string, ring(0.12, (f, 0.1, 1)))[:count] * f / RATE
               for f, loudness in ((104, 1.2), (196, 1.0), (287, 0.6), (405, 0.4)))
    result = string + 3 * body
    return result / np.abs(result).max() * np.minimum(1, seconds(length)[::-1] / 0.05)


def flute(frequency, length):
    """A wooden flute: it breathes into the note, and trembles when it is held."""
    t = seconds(length)
    tremble = 0.007 * np.sin(2 * np.pi * 4.8 * t) * np.clip((t - 0.4) / 0.8, 0, 1)
    phase = 2 * np.pi * np.cumsum(frequency * (1 + tremble - 0.02 * np.exp(-t / 0.05))) / RATE
    pipe = np.sin(phase) + 0.22 * np.sin(2 * phase) + 0.1 * np.sin(3 * phase)
    breath = noise(length, lambda _, f: band(f, frequency, 0.08) + 0.12 * band(f, 2600, 0.7))[:len(t)]
    swell = shape(t, (0, 0), (0.09, 0.8), (length * 0.55, 1), (length - 0.15, 0.55), (length, 0))
    return (pipe + breath / breath.std() * (0.08 + 0.25 * np.exp(-t / 0.1))) * swell


def tune(loop, start, text, beat, instrument, loudness=1.0, pan=0.0):
    """Plays "E4 - G4 . A4" into a Loop, a word to a beat: "-" holds the note and "." is a rest."""
    words = text.split() + ["."]
    for at, word in enumerate(words):
        if word not in "-.":
            beats = next(n for n, later in enumerate(words[at + 1:], 1) if later != "-")
            loop.add(start + at * beat, instrument(tone(word), beats * beat + 0.08), loudness, pan)


# Formants: frequency, width and loudness.
VOWELS = {
    "a": ((700, 110, 1.0), (1150, 120, 0.5), (2600, 180, 0.20), (3400, 250, 0.10)),
    "o": ((450, 80, 1.0), (800, 100, 0.35), (2500, 180, 0.06), (3300, 250, 0.04)),
    "u": ((320, 70, 1.0), (700, 90, 0.18), (2300, 170, 0.02), (3200, 250, 0.01)),
    "e": ((480, 80, 1.0), (1750, 130, 0.35), (2500, 170, 0.20), (3400, 250, 0.08)),
    "i": ((300, 70, 1.0), (2150, 140, 0.25), (2900, 180, 0.20), (3500, 250, 0.08)),
    "m": ((240, 90, 1.0), (1000, 250, 0.04), (2200, 300, 0.02), (3300, 300, 0.01)),
}


def throat(frequencies, vowel):
    """How loud the mouth lets each frequency out."""
    return sum(loudness / (1 + ((frequencies - f) / width) ** 2) for f, width, loudness in vowel)


def sing(pitch, vowels, breath=0.03, rough=0.0, wobble=0.006):
    """A voice. Pitch has a value for each sample; vowels are (share of the length, name) points; breath is its share."""
    count = len(pitch)
    t = np.arange(count) / RATE
    drift = np.interp(np.linspace(0, 1, count), np.linspace(0, 1, 2 + int(t[-1] * 9)),
                      chance.uniform(-1, 1, 2 + int(t[-1] * 9)))
    vibrato = np.sin(2 * np.pi * 5.1 * t + chance.uniform(0, 6)) * np.minimum(1, t / 0.5)
    pitch = pitch * (1 + wobble * vibrato + 0.8 * wobble * drift)
    phase = 2 * np.pi * np.cumsum(pitch) / RATE
    if rough:
        phase = phase + rough * np.sin(phase / 2 + 2 * drift) + 0.6 * rough * np.sin(phase / 3)
    times, names = zip(*vowels)
    weights = [np.interp(np.linspace(0, 1, count), times, [name == wanted for name in names]) for wanted in VOWELS]

    # The mouth changes slowly: its filter is worked out a hundred times a second.
    grid = np.arange(0, count + 441, 441)
    weights_at = [np.interp(grid, np.arange(count), weight) for weight in weights]
    pitch_at = np.interp(grid, np.arange(count), pitch)
    voice = np.zeros(count)
    for k in range(1, int(7000 / pitch.min()) + 1):
        loudness = sum(weight * throat(k * pitch_at, vowel) for weight, vowel in zip(weights_at, VOWELS.values()))
        loudness = loudness * (k * pitch_at < 9000) / k ** 0.7
        voice += np.interp(np.arange(count), grid, loudness) * np.sin(k * phase)

    def air(moment, f):
        place = int(np.clip(moment * RATE / 441, 0, len(grid) - 1))
        return sum(weight[place] * throat(f, vowel) for weight, vowel in zip(weights_at, VOWELS.values())) ** 0.7
    hiss = noise(count / RATE, air)[:count]
    result = voice / voice.std() + breath * hiss / hiss.std()
    return result / np.abs(result).max()


def mix(*parts):
    """Adds up (moment, sound, loudness)."""
    length = max(int(at * RATE) + len(sound) for at, sound, _ in parts)
    result = np.zeros(length)
    for at, sound, loudness in parts:
        start = int(at * RATE)
        result[start:start + len(sound)] += loudness * sound
    return result


def varied(sound):
    """The same by something a little larger or smaller."""
    return np.interp(np.arange(0, len(sound) - 1, chance.uniform(0.86, 1.16)), np.arange(len(sound)), sound)


def below(sound, frequency, order=2):
    return sosfilt(butter(order, frequency, "low", fs=RATE, output="sos"), sound)


def above(sound, frequency, order=2):
    return sosfilt(butter(order, frequency, "high", fs=RATE, output="sos"), sound)


class Loop:
    """A stereo piece without an end: what rings beyond it goes on at its beginning."""

    def __init__(self, length):
        self.samples = np.zeros((2, int(round(length * RATE))))

    def add(self, at, sound, loudness=1.0, pan=0.0):
        """Pan runs from -1, the left, to 1."""
        places = (int(round(at * RATE)) + np.arange(len(sound))) % self.samples.shape[1]
        for side, share in zip(self.samples, (np.cos((pan + 1) * np.pi / 4), np.sin((pan + 1) * np.pi / 4))):
            np.add.at(side, places, loudness * share * sound)

    def room(self, fade, amount, dark=3500):
        """The echo of a nave."""
        count = self.samples.shape[1]
        t = seconds(min(fade * 1.2, count / RATE))
        for index, side in enumerate(self.samples.copy()):
            echo = below(chance.standard_normal(len(t)) * np.exp(-6.9 * t / fade), dark) * np.minimum(1, t / 0.02)
            echo /= np.sqrt((echo ** 2).sum())
            wet = np.fft.irfft(np.fft.rfft(side) * np.fft.rfft(echo, count), count)
            self.samples[index] += amount * wet


def finish(sound, level):
    """A short sound, ready to be saved: as loud as it shall be, without hum, clicks at its ends, or silence behind it."""
    sound = above(sound, 35)
    heard = np.nonzero(np.abs(sound) > 0.0015 * np.abs(sound).max())[0]
    sound = sound[:heard[-1] + 1]
    fade = min(len(sound) // 4, int(0.02 * RATE))
    sound[-fade:] *= np.linspace(1, 0, fade) ** 2
    sound[:30] *= np.linspace(0, 1, 30)
    return mastered(sound, level, ceiling=0.5)  # many of them sound at once


def endless(sound, level):
    """The same for a sound that goes on: its end crosses over into its beginning, and it swells no more than a little."""
    over = len(sound) // 4
    fade = np.linspace(0, np.pi / 2, over)
    sound = above(sound, 35)
    sound, beyond = sound[:-over].copy(), sound[-over:]
    sound[:over] = sound[:over] * np.sin(fade) + beyond * np.cos(fade)
    near = np.hanning(int(0.3 * RATE))
    power = np.convolve(np.tile(sound ** 2, 3), near / near.sum(), "same")[len(sound):2 * len(sound)]
    return mastered(sound / np.sqrt(power + 0.02 * power.max()), level, integrated)


def whole(piece, level):
    """A finished piece at its level, without what is too low to hear; a Loop or its samples."""
    samples = getattr(piece, "samples", piece)
    spectrum = np.fft.rfft(samples)
    spectrum[..., :int(25 * samples.shape[-1] / RATE)] = 0
    return mastered(np.fft.irfft(spectrum, samples.shape[-1]), level, integrated)


def save(path, samples, quality=3):
    """Mono samples, or two rows of them."""
    path.parent.mkdir(parents=True, exist_ok=True)
    samples = np.atleast_2d(samples)
    with tempfile.NamedTemporaryFile(suffix=".wav") as raw:
        with wave.open(raw.name, "wb") as file:
            file.setnchannels(len(samples))
            file.setsampwidth(2)
            file.setframerate(RATE)
            file.writeframes((np.clip(samples.T, -1, 1) * 32767).astype("<i2").tobytes())
        subprocess.run(["oggenc", "-Q", "--serial", "1", "-q", str(quality), "-o", path, raw.name], check=True)
