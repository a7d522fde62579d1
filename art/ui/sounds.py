"""Menus and announcements."""
import numpy as np

from foley import bell, choir, cloth, guilt, scrape
from synth import above, band, mix, noise, pluck, ring, seconds, thump, tone


def menu_move():
    """A rosary bead slips along its string."""
    return mix((0, ring(0.07, (1320, 0.035, 1), (2890, 0.02, 0.6), (4700, 0.01, 0.4)), 0.7), (0, scrape(0.012, 3800), 0.3))


def menu_accept():
    return mix((0, menu_move(), 0.6), (0.01, pluck(146.8, 0.9, 0.45, 1.6), 0.8), (0.045, pluck(220, 0.85, 0.4, 1.6), 0.6),
               (0.08, pluck(293.7, 0.8, 0.4, 1.6), 0.5))


def menu_back():
    return mix((0, menu_move(), 0.4), (0.01, pluck(220, 0.5, 0.25, 1), 0.7), (0.07, pluck(146.8, 0.6, 0.2, 1.1), 0.8))


def menu_tab():
    """A leaf of parchment is turned."""
    return mix((0, noise(0.2, lambda t, f: band(f, 2300 + 7000 * max(t, 0), 0.6)
                         * np.interp(t, [0, 0.02, 0.07, 0.12, 0.2], [0, 0.8, 0.3, 1, 0])), 1),
               (0.13, thump(0.05, 260, 130), 0.25))


def strum(notes, length=1.6, spread=0.03, bright=0.5):
    """A chord, from its lowest string up."""
    return mix(*((i * spread, pluck(tone(name), length, bright, 3), 0.6) for i, name in enumerate(notes.split())))


def equip(up):
    """Something small is put into its place, or taken out."""
    click = ring(0.14, (1850, 0.08, 0.7), (3120, 0.05, 0.6), (4870, 0.03, 0.4))
    notes = (("A3", 0.03), ("E4", 0.09)) if up else (("E4", 0.03), ("A3", 0.09))
    return mix((0, click, 0.4), (0, cloth(0.14), 0.3), *((at, pluck(tone(name), 0.5, 0.35, 0.9), 0.5) for name, at in notes))


def bead(pitch=1.0):
    return mix((0, ring(0.05, (1650 * pitch, 0.03, 1), (3300 * pitch, 0.015, 0.5)), 0.7), (0, scrape(0.01, 4200), 0.3))


def found(last="E4"):
    """Something holy has been found: a few notes that climb, and a small bell."""
    return mix((0, strum("E2 B2 E3", 2.6), 0.5), (0.22, pluck(tone("F3"), 1.2, 0.5, 2), 0.5),
               (0.44, pluck(tone("G#3"), 1.2, 0.5, 2), 0.5), (0.66, pluck(tone("B3"), 1.4, 0.55, 2), 0.5),
               (0.92, pluck(tone(last), 2, 0.6, 3), 0.6), (0.92, ring(1.8, (1318, 1.6, 1), (2637, 1.0, 0.4), (3560, 0.6, 0.3)), 0.07))


def dread():
    """They come: two beats of a great drum and voices that are a semitone apart."""
    drum = mix((0, thump(0.9, 105, 38, 0.05), 1), (0, scrape(0.05, 380, 0.9), 0.5))
    return mix((0, drum, 1), (0.28, drum, 0.8), (0.05, choir("E2 F2 B2", 2.2, "a", 0.9), 0.45))


def place():
    """The name of a place appears."""
    return mix((0, above(bell(tone("G3")), 150), 0.6), (0.1, choir("D2 A2", 2.6, "u"), 0.3))


def fallen():
    return mix((0, thump(1.3, 90, 31, 0.08), 1), (0, choir("E2 A#2", 3.2, "u", 0.5), 0.5),
               (0.5, pluck(tone("E3"), 1.6, 0.3, 3), 0.4), (1.0, pluck(tone("C3"), 1.6, 0.25, 3), 0.4),
               (1.6, pluck(tone("E2"), 2.2, 0.2, 4), 0.5))


def victory():
    return mix((0, strum("E2 B2 E3 G#3 B3 E4", 3.5, 0.045, 0.7), 0.5), (0, thump(0.9, 105, 40, 0.05), 0.7),
               (0.1, bell(), 0.4), (0.1, choir("E3 B3", 3, "a"), 0.3))


def white():
    t = seconds(2.4)
    air = noise(2.4, lambda now, f: band(f, 500 * 2 ** np.clip(now * 1.4, 0, 4), 0.7)) * (t / 2.4) ** 2
    return mix((0, air, 0.6), (0, choir("E4 B4", 2.4, "a") * 0.7, 0.35))


EFFECTS = {
    "ui/move": (-28, menu_move),
    "ui/accept": (-22, menu_accept),
    "ui/back": (-23, menu_back),
    "ui/tab": (-25, menu_tab),
    "ui/equip": (-23, lambda: equip(True)),
    "ui/unequip": (-24, lambda: equip(False)),
    "ui/count": (-32, bead),
    "ui/tick": (-27, lambda: mix((0, bead(0.6), 1), (0, thump(0.1, 170, 75), 0.6))),
    "ui/fail": (-20, lambda: mix((0, strum("E2 F2 A#2", 1.2, 0.02, 0.3), 0.6), (0, thump(0.5, 110, 40), 0.8))),
    "ui/white": (-20, white),
    "moments/found": (-20, found),
    "moments/prayer": (-19, lambda: found("F4")),
    "moments/dread": (-15, dread),
    "moments/place": (-21, place),
    "moments/fallen": (-16, fallen),
    "moments/guilt": (-21, guilt),
    "moments/victory": (-15, victory),
}
