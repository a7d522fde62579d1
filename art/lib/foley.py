"""Noises that many sounds are put together from."""
import numpy as np

from synth import band, below, chance, mix, noise, ring, seconds, shape, sing, thump, tone


def scrape(length, centre, octaves=0.5, fade=None):
    """A dry rub that dies away."""
    fade = fade or length
    return noise(length, lambda t, f: band(f, centre, octaves) * np.exp(-6.9 * max(t, 0) / fade)) * np.minimum(
        1, seconds(length) / 0.001)


def cloth(length=0.28, light=1.0):
    """Heavy wool that is pulled through the air; a light one rustles higher."""
    flutter = chance.uniform(0.4, 1, 40)
    return noise(length, lambda t, f: band(f, light * (900 + 900 * np.sin(np.pi * np.clip(t / length, 0, 1))), 0.9)
                 * np.sin(np.pi * np.clip(t / length, 0, 1)) * flutter[int(np.clip(t, 0, length) / length * 39)])


def whoosh(length, low, high, edge=0.0):
    """Air that gives way: the pitch rises and falls with the speed."""
    def colour(t, f):
        moment = np.clip(t / length, 0, 1)
        speed = np.sin(np.pi * moment ** 0.75) ** 2
        return band(f, low + (high - low) * speed, 0.45) * speed + edge * band(f, 6500, 0.3) * speed ** 3
    return noise(length, colour)


def slash(length, low, high, edge=0.0):
    """The same air behind something that is quick from the start: loudest within 30 ms."""
    def colour(t, f):
        speed = np.interp(t, [-0.01, 0.005, 0.3 * length, length], [0, 1, 0.4, 0])
        return band(f, low + (high - low) * speed, 0.45) * speed + edge * band(f, 6500, 0.3) * speed ** 3
    return noise(length, colour)


def hit_iron():
    plate = chance.uniform(0.8, 1.25)  # no two plates are alike
    sings = ring(0.7, *((f * plate, fade, loud) for f, fade, loud in (
        (523, 0.5, 0.5), (871, 0.45, 0.6), (1409, 0.4, 0.7), (2237, 0.3, 0.6), (3391, 0.2, 0.5), (4903, 0.12, 0.4))))
    return mix((0, sings, 0.5), (0, scrape(0.02, 4200, 0.9), 0.8), (0, thump(0.1, 260, 90), 0.7))


def groan(pitches, vowels, rough, breath=0.12):
    """A cry. Where its pitch moves, it breaks; a held note is sung."""
    t = seconds(pitches[-1][0])
    pitch = shape(t, *pitches)
    loudness = shape(t, (0, 0), (0.03, 1), (t[-1] * 0.55, 0.75), (t[-1], 0))
    if pitch.max() == pitch.min():
        return np.tanh(1.8 * sing(pitch, vowels, breath, rough, 0.01) * loudness)
    # The voice jumps near its top, at most by a half, and once more in each second after it; it trembles more and more.
    length, reach = t[-1], min(pitch.max() / pitch.min() - 1, 0.5)
    top, lasts = np.clip(t[pitch.argmax()], 0.15 * length, 0.6 * length), min(0.07, 0.25 * length)
    crack = np.zeros(len(t))
    while top < 0.9 * length:
        top += chance.uniform(0, 0.08) * length
        crack += np.interp(t, [top - 0.003, top, top + lasts, top + lasts + 0.003], [0, reach, 0.6 * reach, 0])
        top, reach = top + chance.uniform(0.5, 1), 0.6 * reach
    flutter = np.sin(2 * np.pi * np.cumsum(shape(t, (0, 20), (length, 30))) / 44100) * np.minimum(1, t / (0.6 * length))
    cry = sing(pitch * (1 + crack + 0.035 * flutter), vowels, breath, rough, 0.01) * loudness * (0.8 - 0.2 * flutter - 0.5 * crack)
    air = noise(min(0.09, 0.4 * length), lambda at, f: band(f, 1500, 0.9) * np.exp(-40 * max(at, 0)))
    return mix((0, np.tanh(2.2 * cry), 1), (0, air / np.abs(air).max(), 0.3))


def fall(weight=1.0):
    """A body drops: what is felt of it, and the dust."""
    return mix((0, thump(0.55, 170 / weight, 46, 0.05), 1), (0, below(scrape(0.4, 420, 0.9), 1200), 0.8), (0.09, thump(0.3, 130 / weight, 50), 0.5))


def bell(strike=220):
    """Cast bronze: its minor third, its hum an octave below, and the slow beat of an uneven rim."""
    partials = ((0.5, 4.5, 0.5), (1, 3.2, 0.7), (1.19, 2.8, 0.65), (1.5, 1.8, 0.3), (2, 2.4, 0.9), (2.51, 1.2, 0.35),
                (2.66, 1.1, 0.3), (3.01, 0.9, 0.35), (4.17, 0.6, 0.3), (5.43, 0.4, 0.22), (6.8, 0.25, 0.15),
                (8.1, 0.3, 0.2), (9.7, 0.22, 0.16), (11.9, 0.16, 0.14), (14.2, 0.1, 0.12))
    modes = [(strike * p * d, fade, loud) for p, fade, loud in partials for d in (1, 1.0021)]
    return mix((0, ring(4.2, *modes), 0.2), (0, scrape(0.02, 2600, 0.8), 0.3), (0, thump(0.1, 300, 120), 0.3))


def creak(length, pitches, wood=(240, 410, 730, 1240)):
    """Something that sticks and slips many times a second, heard through old wood."""
    t = seconds(length)
    phase = np.cumsum(shape(t, *pitches) * (1 + 0.12 * np.interp(t, np.linspace(0, length, 40),
                                                              chance.uniform(-1, 1, 40)))) / 44100
    slips = np.diff(np.floor(phase), prepend=0) * chance.uniform(0.5, 1, len(t))
    body = ring(0.05, *((f * chance.uniform(0.95, 1.05), 0.04, 1 / (1 + i)) for i, f in enumerate(wood)))
    return np.convolve(slips, body)[:len(t)]


def candle():
    """The wick catches: a breath of flame, then two crackles."""
    flame = noise(0.5, lambda t, f: band(f, 380 + 300 * np.exp(-max(t, 0) * 9), 0.9)
                  * np.interp(t, [0, 0.05, 0.16, 0.5], [0, 1, 0.4, 0]))
    sparks = [(at, scrape(0.008, 5200, 0.7), loud) for at, loud in ((0.0, 0.3), (0.17, 0.35), (0.21, 0.2), (0.33, 0.15))]
    return mix((0, flame, 1), *sparks)


def chain(length, links):
    """The chain of a censer: many small rings that knock each other."""
    knocks = []
    for at in np.sort(chance.uniform(0, length, links)):
        f = chance.uniform(2100, 3900)
        knocks.append((at, ring(0.16, (f, 0.12, 1), (f * 1.83, 0.08, 0.7), (f * 2.71, 0.05, 0.4)),
                       chance.uniform(0.3, 1)))
    return mix(*knocks)


def choir(notes, length, vowel="o", rough=0.0):
    t = seconds(length)
    swell = shape(t, (0, 0), (0.15 * length, 1), (0.5 * length, 0.8), (length, 0))
    return mix(*((0, sing(np.full(len(t), tone(name) * drift), [(0, "u"), (0.4, vowel), (1, "u")], 0.12, rough) * swell, 0.4)
                 for name in notes.split() for drift in (0.997, 1.004)))


def guilt(swell=1.1):
    """A bell heard backwards, and what it leaves behind."""
    toll = bell()[:int(swell * 44100)][::-1]
    return mix((0, toll * np.linspace(0, 1, len(toll)) ** 2, 0.8), (swell - 0.05, thump(0.5, 120, 40), 0.8),
               (swell - 0.05, choir("E2", 1.4, "m", 0.6), 0.4))
