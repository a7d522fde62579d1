"""How loud a sound is to an ear, and not by its highest sample. Levels are in LUFS, as ITU-R BS.1770 counts them."""
import numpy as np
from scipy.signal import lfilter

RATE = 44100
WINDOW, STEP = int(0.4 * RATE), int(0.1 * RATE)
SILENCE = -70.0


def _shelf(frequency, decibels, q):
    """A biquad that lifts what lies above the frequency."""
    amount, k = 10 ** (decibels / 20), np.tan(np.pi * frequency / RATE)
    middle = amount ** 0.4996667741545416
    over = 1 + k / q + k * k
    return (np.array([amount + middle * k / q + k * k, 2 * (k * k - amount), amount - middle * k / q + k * k]) / over,
            np.array([1, 2 * (k * k - 1) / over, (1 - k / q + k * k) / over]))


def _rumble_cut(frequency, q):
    k = np.tan(np.pi * frequency / RATE)
    over = 1 + k / q + k * k
    return np.array([1.0, -2, 1]), np.array([1, 2 * (k * k - 1) / over, (1 - k / q + k * k) / over])


HEAD, LOW_CUT = _shelf(1681.974450955533, 3.999843853973347, 0.7071752369554196), _rumble_cut(38.13547087602444, 0.5003270373238773)


def windows(samples):
    """The power of each 0.4 s, ten a second; samples are mono, or a row for each channel."""
    heard = lfilter(*LOW_CUT, lfilter(*HEAD, np.atleast_2d(samples)))
    total = np.concatenate([[0], np.cumsum((heard ** 2).sum(axis=0))])
    if len(total) <= WINDOW:
        return np.array([total[-1] / WINDOW])
    starts = np.arange(0, len(total) - WINDOW, STEP)
    return (total[starts + WINDOW] - total[starts]) / WINDOW


def lufs(power):
    return max(SILENCE, -0.691 + 10 * np.log10(max(power, 1e-12)))


def loudest(samples):
    """The loudest 0.4 s: for a blow, a step, a cry."""
    return lufs(windows(samples).max())


def integrated(samples):
    """All of it but its pauses: for music and what hums."""
    power = windows(samples)
    for gate in (10 ** ((SILENCE + 0.691) / 10), None):
        power = power[power > (gate if gate else power.mean() / 10)]
        if not len(power):
            return SILENCE
    return lufs(power.mean())


def peak(samples):
    """The highest sample, in dBFS."""
    return 20 * np.log10(max(np.abs(samples).max(), 1e-6))


def _rounded(samples, ceiling):
    """Nothing gets above the ceiling; what comes near it is bent, not cut."""
    knee = 0.6 * ceiling
    over = np.maximum(np.abs(samples) - knee, 0) / (ceiling - knee)
    return np.where(over > 0, np.sign(samples) * (knee + (ceiling - knee) * np.tanh(over)), samples)


def mastered(samples, level, measure=loudest, ceiling=10 ** (-4 / 20), most=7):
    """Brings a sound to its level. Short blows with a high peak are pressed for it, but no more than `most` times."""
    highest = most * ceiling / np.abs(samples).max()
    gain = 1.0
    for _ in range(6):
        gain = min(gain * 10 ** ((level - measure(_rounded(samples * gain, ceiling))) / 20), highest)
    return _rounded(samples * gain, ceiling)
