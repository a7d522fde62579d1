"""The old machine in the corner: two square waves, a triangle and noise, as its chip made them."""
import numpy as np

from synth import RATE, Loop, chance, mix, seconds, shape, tone


def square(pitch, duty=0.5):
    """Pitch has a value for each sample."""
    return np.where((np.cumsum(pitch) / RATE) % 1 < duty, 1.0, -1.0)


def triangle(pitch):
    steps = np.abs(((np.cumsum(pitch) / RATE) % 1) * 4 - 2) - 1
    return np.round(steps * 8) / 8


def burst(length, rate, last=None):
    """Noise that changes so many times a second, at first and at last, and dies away."""
    held = np.cumsum(np.linspace(rate, last or rate, int(length * RATE))) / RATE
    return np.sign(chance.standard_normal(int(held[-1]) + 1))[held.astype(int)] * np.linspace(1, 0, len(held))


def blip(*points, duty=0.5):
    """A tone that slides through (time, frequency) points and dies away."""
    t = seconds(points[-1][0])
    return square(shape(t, *points), duty) * np.linspace(1, 0, len(t))


def notes(text, length, duty=0.25):
    return mix(*((i * length, square(np.full(int(length * RATE * 0.95), tone(name)), duty), 1)
                 for i, name in enumerate(text.split())))


class Machine(Loop):
    """Tunes of eighth notes for the chip. A dot rests, a line holds."""

    def __init__(self, eighths, tempo):
        self.eighth = 30 / tempo
        super().__init__(eighths * self.eighth)

    def play(self, text, wave, loudness, pan=0.0):
        text = text.split()
        for index, name in enumerate(text):
            if name in ".-":
                continue
            held = 1
            while index + held < len(text) and text[index + held] == "-":
                held += 1
            count = int(held * self.eighth * RATE * 0.92)
            self.add(index * self.eighth, wave(np.full(count, tone(name))) * np.linspace(1, 0.35, count), loudness, pan)

    def beat(self, text):
        for index, hit in enumerate(text.split()):
            if hit != ".":
                self.add(index * self.eighth, burst(0.05 if hit == "h" else 0.13, {"k": 900, "s": 6000, "h": 11000}[hit]),
                         0.12 if hit == "h" else 0.25)

    def done(self):
        return self.samples.sum(axis=0)


def theme():
    """The pilgrim's march, in the chip's own E."""
    tune = Machine(64, 150)
    tune.play("E5 - F5 E5 D5 - B4 - C5 - D5 C5 B4 - - . G4 - A4 B4 C5 - B4 A4 G#4 - - - B4 - - . "
              "E5 - F5 G5 F5 - E5 - D5 - E5 F5 E5 - - . C5 - B4 A4 F4 - A4 - G#4 - B4 - E5 - - .", lambda p: square(p, 0.25), 0.3)
    tune.play("E4 B4 E4 B4 F4 C5 F4 C5 A3 E4 A3 E4 E4 B4 E4 B4 C4 G4 C4 G4 F4 C5 F4 C5 E4 G#4 B4 G#4 E4 G#4 B4 G#4 " * 2,
              lambda p: square(p, 0.125), 0.12)
    tune.play("E2 - E3 - F2 - F3 - A2 - A3 - E2 - E3 - C3 - C2 - F2 - F3 - E2 - E3 - E2 E2 E3 E2 " * 2, triangle, 0.5)
    tune.beat("k . h . s . h h " * 8)
    return tune.done()


def march():
    """For the levels: four tunes, each over its own four chords, and each heard twice."""
    parts = (("A4 - C5 E5 A5 - G5 E5 F5 - A5 F5 C5 - - . G5 - F5 D5 B4 - D5 G5 E5 - - B4 G#4 - B4 .", "A F G E"),
             ("C5 C5 . E5 A5 - E5 . D5 D5 . F5 A5 - F5 . E5 - D5 C5 B4 - C5 D5 E5 - G#5 - B5 - - .", "A D G E"),
             ("F5 - - - E5 - C5 - D5 - - - B4 - G4 - E5 - G5 - C6 - B5 G5 A5 - - - E5 - - .", "F G C A"),
             ("D5 F5 A5 F5 D5 F5 A5 D6 C6 - A5 - E5 - C5 - F5 - E5 D5 C5 - D5 F5 E5 - - - E4 - G#4 B4", "D A F E"))
    order = [parts[int(index)] for index in "00112233" + "0123"]
    tune = Machine(32 * len(order), 160)
    tune.play(" ".join(melody for melody, _ in order), lambda p: square(p, 0.25), 0.3)
    roots = [root for _, chords in order for root in chords.split()]
    tune.play(" ".join(f". {root}4 . {root}4 . {root}4 {root}3 {root}4" for root in roots), lambda p: square(p, 0.125), 0.1)
    tune.play(" ".join(f"{root}2 - {root}3 {root}2 {root}2 - {root}3 -" for root in roots), triangle, 0.5)
    tune.beat("k h s h k k s h " * len(roots))
    return tune.done()


def press_start():
    tune = Machine(32, 110)
    tune.play("E4 - B4 - F5 - E5 - D5 - B4 - G4 - - . A4 - C5 - F5 - E5 - G#4 - B4 - E5 - - .", lambda p: square(p, 0.25), 0.3)
    tune.play("E2 - - - F2 - - - G2 - - - E2 - - - A2 - - - F2 - - - E2 - - - E2 - - -", triangle, 0.5)
    return tune.done()


EFFECTS = {
    "arcade/jump": (-23, lambda: blip((0, 220), (0.16, 660))),
    "arcade/attack": (-23, lambda: burst(0.12, 9000, 3000)),
    "arcade/hurt": (-22, lambda: blip((0, 420), (0.06, 180), (0.12, 330), (0.2, 90), duty=0.25)),
    "arcade/death": (-18, lambda: mix((0, notes("E5 D#5 D5 C#5 C5 B4 A#4 A4", 0.07), 1), (0.56, burst(0.5, 3000, 400), 1))),
    "arcade/respawn": (-22, lambda: notes("E4 G#4 B4 E5 G#5 B5 E6", 0.055)),
    "arcade/item": (-20, lambda: notes("B5 E6 G#6 B6", 0.07, 0.5)),
    "arcade/collapse": (-21, lambda: burst(0.6, 2600, 300)),
    "arcade/enemy-step": (-32, lambda: burst(0.04, 2200, 900)),
    "arcade/enemy-warning": (-22, lambda: notes("E4 F4 E4 F4 B4", 0.05)),
    "arcade/enemy-hurt": (-23, lambda: blip((0, 700), (0.1, 300), duty=0.25)),
    "arcade/enemy-death": (-22, lambda: blip((0, 600), (0.08, 240), (0.16, 420), (0.36, 60))),
    "arcade/fanfare": (-19, lambda: notes("E4 F4 E4 D4 C4 B3 A3 G#3 E3 E3 E3", 0.14)),
}
LOOPS = {"arcade/march": (-22, march, 2), "arcade/theme": (-22, theme, 2), "arcade/press-start": (-22, press_start, 2)}
