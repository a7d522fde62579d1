"""Music and what is heard behind it: pieces of whole bars that go on without a seam."""
import numpy as np

from battle import closing, deep, drum, fiddle
from depths import depths
from foley import creak, scrape
from synth import Loop, above, band, below, chance, flute, mix, noise, pluck, ring, seconds, shape, sing, thump, tone, tune


class Piece(Loop):
    def __init__(self, bars, tempo, beats=4, swell=(1,)):
        """Its parts, of equal length, can differ in strength."""
        self.swell = swell
        self.beat = 60 / tempo
        self.bar = beats * self.beat
        self.bars = bars
        super().__init__(bars * self.bar)

    def add(self, at, sound, loudness=1.0, pan=0.0):
        part = int(at / (self.bars * self.bar) * len(self.swell)) % len(self.swell)
        super().add(at, sound, loudness * self.swell[part], pan)

    def guitar(self, bar, notes, loudness=0.5, bright=0.45, pan=-0.25, fade=3.0):
        """Notes of equal length fill the bar; a dot rests, and notes joined by + sound together."""
        notes = notes.split()
        for index, chord in enumerate(notes):
            for string, name in enumerate(chord.split("+")):
                if name == ".":
                    continue
                accent = 1.2 if index == 0 else chance.uniform(0.75, 1.0)
                at = (bar + index / len(notes)) * self.bar + string * 0.014 + chance.uniform(0, 0.008)
                self.add(at, pluck(tone(name), 2.6, bright * accent, fade), loudness * accent, pan)

    def drum(self, bar, beats, loudness=0.6):
        """A large drum of goatskin, struck with a felt mallet."""
        for beat in beats:
            hit = thump(0.75, 118, 49, 0.045) + 0.25 * np.pad(
                noise(0.06, lambda t, f: band(f, 420, 0.9) * np.exp(-60 * max(t, 0))), (0, int(0.75 * 44100) - int(0.06 * 44100)))
            self.add((bar + beat * self.beat / self.bar) * self.bar, hit, loudness * (1 if beat == 0 else 0.75))

    def choir(self, bar, bars, notes, vowel="o", loudness=0.12, rough=0.0):
        """Three monks a note, who breathe in before and out after."""
        length = bars * self.bar + 0.9
        t = seconds(length)
        swell = np.sin(np.pi / 2 * np.clip(t / 0.9, 0, 1)) * np.cos(np.pi / 2 * np.clip((t - length + 0.9) / 0.9, 0, 1))
        for name in notes.split():
            for pan in (-0.7, 0.1, 0.75):
                pitch = np.full(len(t), tone(name) * 2 ** (chance.uniform(-9, 9) / 1200))
                voice = sing(pitch, [(0, "u"), (0.3, vowel), (0.8, vowel), (1, "u")], 0.12, rough, 0.005)
                self.add(bar * self.bar + chance.uniform(0, 0.06), voice * swell, loudness, pan)

    def done(self, fade=2.2, echo=0.3):
        self.room(fade, echo)
        samples = above(np.concatenate([self.samples, self.samples, self.samples], axis=1), 30)
        samples = samples[:, self.samples.shape[1]:2 * self.samples.shape[1]]  # the filter has settled
        return np.tanh(1.8 * samples / np.abs(samples).max())  # warm, and not all drum


# ---- a fight against a singer, on E with its flat second

CHORDS = {
    "Em": ("E2", "B2 E3 G3 B3 G3 E3 B2"), "F": ("F2", "C3 F3 A3 C4 A3 F3 C3"), "G": ("G2", "D3 G3 B3 D4 B3 G3 D3"),
    "Am": ("A2", "E3 A3 C4 E4 C4 A3 E3"), "Dm": ("D3", "A3 D4 F4 A4 F4 D4 A3"), "E": ("E2", "B2 E3 G#3 B3 G#3 E3 B2"),
}


def rarazod_first():
    piece = Piece(8, 90)
    for bar, chord in enumerate(("Em", "F", "Em", "Dm", "Am", "G", "F", "E")):
        bass, rest = CHORDS[chord]
        piece.guitar(bar, f"{bass} {rest}", 0.42)
        piece.guitar(bar, bass, 0.4, 0.2, 0.1, 5)
        piece.drum(bar, (0, 2, 3.5) if bar % 4 == 3 else (0, 2))
    for bar, melody in ((2, "B4 . . C5 B4 . A4 G4"), (3, "A4 . . . F4 . . ."), (6, "C5 . A4 . F4 . E4 F4"), (7, "E4 . . . . . . .")):
        piece.guitar(bar, melody, 0.5, 0.75, 0.35, 3.5)
    piece.choir(0, 4, "E2 B2", "u", 0.07)
    piece.choir(4, 4, "E2 A2", "u", 0.07)
    return piece.done()


def rarazod_bridge():
    piece = Piece(4, 90)
    for bar, (bass, string) in enumerate((("A2+E3", "E5"), ("G2+D3", "D5"), ("F2+C3", "C5"), ("E2+B2+G#3", "B4"))):
        piece.guitar(bar, f"{bass} . . .", 0.55, 0.3, 0.1, 5)
        piece.guitar(bar, f". {string} {string} {string} " * 4, 0.27, 0.6, 0.3, 1.6)  # the same string, trembling
        piece.drum(bar, (0,) if bar < 3 else (0, 1, 2, 2.5, 3, 3.5), 0.5)
        piece.choir(bar, 1, bass.split("+")[0] + " " + string[0] + "4", "a", 0.08 + 0.015 * bar)
    return piece.done()


def rarazod_second():
    piece = Piece(8, 90)
    for bar, chord in enumerate(("Em", "Em", "F", "F", "G", "F", "F", "E")):
        bass, rest = CHORDS[chord]
        up = " ".join(rest.split()[:4])
        piece.guitar(bar, f"{bass} {up} {up[3:]} {bass} {up} {up[3:]}", 0.36, 0.6, -0.35, 1.8)
        piece.guitar(bar, f"{bass}+{'+'.join(rest.split()[:3])} . . {bass} . . {bass} .", 0.42, 0.5, 0.2)
        piece.drum(bar, (0, 0.75, 1.5, 2, 3) if bar % 2 else (0, 1.5, 2, 3))
    for bar, melody in ((1, "E5 F5 E5 D5 E5 . B4 ."), (3, "F5 E5 D5 C5 A4 . . ."), (5, "C5 D5 C5 A#4 A4 . F4 ."),
                        (7, "E4 F4 G#4 B4 E5 . . .")):
        piece.guitar(bar, melody, 0.5, 0.85, 0.35)
    piece.choir(0, 2, "E2 B2 G3", "a", 0.06)
    piece.choir(2, 2, "F2 C3 A3", "a", 0.06)
    piece.choir(4, 4, "F2 C3 A3", "o", 0.06)
    return piece.done()


def rarazod_choir():
    """The skulls join in. The chords below differ from part to part, so they keep to E and what never rubs against it."""
    piece = Piece(4, 90)
    for bar, vowel in enumerate("aoai"):
        piece.choir(bar, 1, "E3 E4", vowel, 0.12, 0.5)
    return piece.done()


def rarazod_voice():
    """Her own voice, which goes before an attack."""
    piece = Piece(2, 90)
    t = seconds(5.2)
    steps = ((0, "B4"), (0.9, "C5"), (1.4, "B4"), (1.8, "A4"), (2.6, "G#4"), (3.4, "A4"), (3.8, "F4"), (4.2, "E4"), (5.2, "E4"))
    melody = np.interp(t, [at for at, _ in steps], [tone(name) for _, name in steps])
    held = np.array([tone(max(step for step in steps if step[0] <= now)[1]) for now in t[::441]])
    melody = 0.2 * melody + 0.8 * below(np.pad(np.repeat(held, 441)[:len(t)], 4410, "edge"), 12)[4410:4410 + len(t)]
    loudness = shape(t, (0, 0), (0.3, 1), (4.3, 0.9), (5.2, 0))
    piece.add(0, sing(melody, [(0, "a"), (0.4, "a"), (0.7, "o"), (1, "u")], 0.1, 0, 0.014) * loudness, 0.5)
    return piece.done()


# ---- between fights: a courtyard at night

def courtyard():
    """A guitar that waits for itself. When it comes round, a flute remembers the hymn of the bell."""
    piece = Piece(16, 60)
    first = ("E2+B2 . . E4 F4 . . .", ". . . . B3 . C4 .", "A2+E3 . . . C4 . B3 .", ". . . . . . . .",
             "F2+C3 . . A3 . . E4 .", ". . D4 . C4 . . .", "E2 . B2 . G#3 . . B3", ". . . . . . . .")
    again = ("E2+B2 . . G3 . . B3 .", ". . . . E4 . . .", "C3+G3 . . . E4 . D4 .", ". . B3 . . . G3 .",
             "A2+E3 . . C4 . . E4 .", "F2+C3 . . . A3 . F3 .", "E2 . B2 . E3 . G#3 .", "B3 . . . . . . .")
    for bar, notes in enumerate(first + again):
        piece.guitar(bar, notes, 0.4, 0.25, -0.1 if bar % 2 else 0.2, 6)
    for bar, notes in ((0, "E2 B2"), (2, "A2 E3"), (4, "F2 C3"), (6, "E2 B2"), (8, "E2 B2"), (10, "C3 G3"), (12, "A2 E3"), (14, "E2 B2")):
        piece.choir(bar, 2, notes, "u", 0.045)
        piece.add(bar * piece.bar, deep(tone(notes.split()[0]), 2 * piece.bar), 0.05)
    tune(piece, 8 * piece.bar, "B4 - E5 - F5 - G5 - - - - . . . . . B4 - C5 - B4 - A4 - - - G#4 - - - . .", piece.beat, flute, 0.13, 0.35)
    return piece.done(3.5, 0.55)


def courtyard_danger():
    piece = Piece(2, 60)
    piece.choir(0, 2, "E2 F2", "m", 0.14, 0.6)
    for bar in (0, 1):
        piece.drum(bar, (0, 0.4, 2, 2.4), 0.4)
    return piece.done(2.5, 0.3)


def danger():
    """A roll on low drums that swells and sinks. Without key or beat, it fits below the music of any zone."""
    roll, at = Loop(8), 0.0
    while at < 7.95:
        swell = 0.25 + 0.75 * np.sin(np.pi * at / 4) ** 2
        roll.add(at, mix((0, thump(0.3, 210, 82), 1), (0, scrape(0.05, 620, 0.8), 0.5)), swell * chance.uniform(0.7, 1))
        at += chance.uniform(0.075, 0.095)
    roll.room(1.8, 0.4)
    return roll.samples.mean(axis=0)


# ---- places

def endless(length, colour, overlap=2.0):
    """Noise that crosses over into its own beginning."""
    t = seconds(length + overlap)
    sound = noise(length + overlap, colour)[:len(t)]
    return sound * np.sin(np.pi / 2 * np.clip(t / overlap, 0, 1)) * np.cos(
        np.pi / 2 * np.clip((t - length) / overlap, 0, 1))


def wind():
    place = Loop(16)
    for pan, start in ((-0.8, 0.0), (0.8, 0.35)):
        gusts = np.interp(np.linspace(0, 1, 300), np.linspace(0, 1, 15), chance.uniform(0.25, 1, 15))

        def colour(t, f):
            gust = gusts[int(np.clip(t / 18 * 299, 0, 299))]
            return gust * (band(f, 260 + 420 * gust, 0.5) + 0.25 * gust * band(f, 900 + 900 * gust, 0.12)
                           + 0.05 * gust * band(f, 3800, 0.8))
        side = endless(16, colour)
        place.add(start, side / side.std(), 1, pan)
    return place


def monastery():
    """A nave after the last prayer: stone that hums, a voice too far off to be sure of, drops in the crypt."""
    place = Piece(4, 60)
    place.add(0, endless(16, lambda t, f: band(f, 92, 0.35) + 0.12 * band(f, 240, 0.2)), 1.1, -0.3)
    place.add(5, endless(16, lambda t, f: band(f, 110, 0.3) + 0.12 * band(f, 330, 0.15)), 1.1, 0.3)
    place.choir(0, 2, "E2 B2", "u", 0.05)
    place.choir(2, 2, "E2 A2", "m", 0.05)
    for at, pan in ((2.3, -0.5), (7.9, 0.7), (8.25, 0.7), (13.1, 0.1)):
        drop = chance.uniform(1100, 1700)
        place.add(at, ring(0.12, (drop, 0.07, 1), (drop * 1.52, 0.04, 0.4)), 0.10, pan)
    return place.done(3.2, 0.5)


def breathing(length, centre, width, low=0.4):
    """Air that comes and goes, from both sides."""
    place = Loop(length)
    for pan, start in ((-0.7, 0), (0.7, length / 3)):
        breath = np.interp(np.linspace(0, 1, 200), np.linspace(0, 1, 9), chance.uniform(low, 1, 9))
        place.add(start, endless(length, lambda t, f: breath[int(np.clip(t / (length + 2) * 199, 0, 199))] * band(f, centre, width)), 1, pan)
    return place


def scattered(place, count, make, low, high):
    """Small things here and there."""
    length = place.samples.shape[1] / 44100
    for at in chance.uniform(0, length, count):
        place.add(at, make(), chance.uniform(low, high), chance.uniform(-0.9, 0.9))
    place.room(1.8, 0.3)
    return place


def market_air():
    """Lanterns that creak in a draught, and people behind shutters."""
    def murmur():
        t = seconds(chance.uniform(0.5, 1.4))
        pitch = chance.uniform(95, 210) * (1 + 0.1 * np.sin(t * chance.uniform(4, 9)))
        return below(sing(pitch, [(0, "m"), (0.3, "aoe"[chance.integers(3)]), (0.6, "u"), (1, "m")], 0.2, 0.2), 900) * np.hanning(len(t))
    place = scattered(breathing(24, 320, 0.7), 26, murmur, 0.3, 0.8)
    return scattered(place, 7, lambda: creak(0.5, [(0, 16), (0.25, chance.uniform(25, 40)), (0.5, 14)]), 0.15, 0.3)


def tannery_air():
    """Water that laps at stone, and now and then a drop."""
    def lap():
        return noise(0.9, lambda t, f: band(f, 420 + 500 * np.sin(np.pi * np.clip(t / 0.9, 0, 1)), 0.5) * np.sin(np.pi * np.clip(t / 0.9, 0, 1)))
    return scattered(scattered(breathing(20, 210, 0.6), 16, lap, 0.4, 1), 9, lambda: ring(0.15, (chance.uniform(900, 1700), 0.1, 1)), 0.15, 0.4)


def foundry_air():
    """A furnace that draws breath behind the wall; far hammers that keep no time."""
    def hammer():
        return below(mix((0, ring(0.5, (chance.uniform(380, 520), 0.45, 1), (1190, 0.2, 0.4)), 1), (0, scrape(0.03, 900), 1)), 1400)
    return scattered(scattered(breathing(24, 150, 0.8, 0.6), 6, hammer, 0.3, 0.7), 40, lambda: scrape(0.012, chance.uniform(1800, 4200), 0.6), 0.1, 0.4)


def gardens_air():
    """A dry wind that carries salt over stone."""
    def grains():
        return noise(1.6, lambda t, f: band(f, 5200, 0.35) * np.sin(np.pi * np.clip(t / 1.6, 0, 1)) ** 2)
    return scattered(breathing(24, 620, 0.35, 0.2), 9, grains, 0.2, 0.5)


def lofts_air():
    """Rain on a roof of slates, and beams that settle."""
    rain = breathing(20, 2400, 0.9, 0.7)
    return scattered(scattered(rain, 120, lambda: scrape(0.02, chance.uniform(700, 1900), 0.4), 0.3, 1), 5, lambda: creak(0.7, [(0, 12), (0.7, 22)]), 0.4, 0.8)


def winch():
    """An oak drum with an iron pawl that lifts a gate, for as long as it takes."""
    drum = Piece(1, 120, 2)
    for tooth in range(6):
        drum.add(tooth / 6, ring(0.12, (740 * chance.uniform(0.97, 1.03), 0.06, 0.8), (1660, 0.04, 0.6), (2980, 0.03, 0.4)),
                 chance.uniform(0.5, 0.7))
        drum.add(tooth / 6, thump(0.1, 210, 90), 0.5)
    drum.add(0, endless(1, lambda t, f: band(f, 330, 0.5) + 0.3 * band(f, 1250, 0.2), 0.3), 0.6)
    return drum.done(0.3, 0.1).mean(axis=0)


def burning():
    """A flame that is carried through the air."""
    fire = Piece(1, 120, 2)
    fire.add(0, endless(1, lambda t, f: band(f, 420, 0.9) + 0.1 * band(f, 3000, 0.6), 0.3), 0.7)
    for at in chance.uniform(0, 1, 9):
        fire.add(at, ring(0.02, (chance.uniform(2500, 5200), 0.008, 1)), chance.uniform(0.1, 0.3))
    return fire.done(0.3, 0.1).mean(axis=0)


def hold():
    """What is paid drop by drop, for as long as the button is held."""
    drops = Piece(1, 120, 2)
    for at in range(8):
        drops.add(at / 8, ring(0.09, (1480 + 90 * (at % 4), 0.05, 1), (2960, 0.03, 0.4)), 0.3)
    drops.add(0, endless(1, lambda t, f: band(f, 420, 0.4), 0.3), 0.8)
    return drops.done(0.4, 0.1).mean(axis=0)


# What makes each file, and how finely it is stored.
LOOPS = {
    "music/rarazod-1": (-18, rarazod_first, 2),
    "music/rarazod-2": (-18, rarazod_bridge, 2),
    "music/rarazod-3": (-17, rarazod_second, 2),
    "music/rarazod-choir": (-25, rarazod_choir, 2),
    "music/rarazod-voice": (-22, rarazod_voice, 2),
    "music/rarazod-end": (-18, lambda: closing(90, "E5 F5 E5 D5 C5 A4 F4 E4", lambda pitch, length: pluck(pitch, length + 1, 0.7), 8.2), 2),
    "music/courtyard": (-22, courtyard, 2),
    "music/courtyard-deep": (-27, lambda: depths(4, "e - a - F - E - e - C - a F E -", fiddle, "B3", ((0, drum(60), 0.9), (0.5, drum(60), 0.5))), 2),
    "music/courtyard-danger": (-25, courtyard_danger, 2),
    "music/danger": (-23, danger, 2),
    "ui/hold": (-24, hold, 3),
    "level/winch": (-22, winch, 3),
    "projectiles/burning": (-28, burning, 3),
    "ambience/wind": (-28, wind, 2),
    "ambience/monastery": (-30, monastery, 2),
    **{f"ambience/{zone}": (-30, air, 2) for zone, air in (
        ("market", market_air), ("tannery", tannery_air), ("foundry", foundry_air), ("gardens", gardens_air), ("lofts", lofts_air))},
}
