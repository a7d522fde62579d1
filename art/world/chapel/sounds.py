"""Coins in the poor box, the fountain, and a stone that wakes."""
from synth import chance, mix, ring, thump, tone


def coins():
    return mix((0.3, thump(0.15, 420, 200), 0.8),
               *((0.05 * n + chance.uniform(0, 0.03), ring(0.2, (chance.uniform(2200, 3600), 0.16, 1)), 1 - n / 9) for n in range(7)))


def chimes(notes, step):
    return mix(*((n * step, ring(1.8, (tone(note), 1.8, 1), (tone(note) * 2.76, 0.6, 0.3)), 1) for n, note in enumerate(notes.split())))


EFFECTS = {
    "chapel/coins": (-22, coins),
    "chapel/tier": (-20, lambda: mix((0, coins(), 1), (0.35, chimes("D5 F#5 A5 D6", 0.14), 0.8))),
    "chapel/pour": (-22, lambda: mix(*((0.09 * n, thump(0.1, 380 + 45 * n, 620 + 60 * n), 1) for n in range(11)))),
    "chapel/stone": (-21, lambda: chimes("A4 E5 B5", 0.22)),
}
