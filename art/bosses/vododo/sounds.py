"""Vododo speaks as a cracked bell does; all else is hot steel and melt. His music is beaten on anvils."""
import numpy as np

from battle import battle
from foley import bell, fall, groan, hit_iron, scrape, whoosh
from synth import band, mix, noise, ring, seconds, thump
from world.foundry.sounds import anvil


def toll(faster, length):
    sound = bell()
    sound = np.interp(np.arange(0, len(sound), faster), np.arange(len(sound)), sound)[:len(seconds(length))]
    return sound * np.linspace(1, 0, len(sound))


def hiss(length, start, end):
    return noise(length, lambda t, f: band(f, start + (end - start) * np.clip(t / length, 0, 1), 0.6) * np.sin(np.pi * np.clip(t / length, 0, 1)))


def spin(turns, fading=0):
    return mix(*((turn * 0.16, whoosh(0.16, 600, 2000), 1 - fading * turn / turns) for turn in range(turns)))


def cry():
    return groan([(0, 220), (0.3, 330), (2.4, 110)], [(0, "e"), (0.4, "a"), (1, "u")], 0.7, 0.2)


EFFECTS = {
    "bosses/vododo/toll": (-18, lambda: toll(1.5, 1.8)),
    "bosses/vododo/pre-dash": (-19, lambda: mix((0, toll(3, 0.55)[::-1], 1), (0.1, scrape(0.45, 3000, 0.3, 1.5), 0.8))),
    "bosses/vododo/big-dash": (-17, lambda: mix((0, whoosh(0.6, 500, 2600, 0.15), 2), (0, toll(2, 0.6), 0.4))),
    "bosses/vododo/fire-dash": (-18, lambda: mix((0, whoosh(0.45, 350, 1200), 1.5), (0, hiss(0.6, 900, 500), 0.8), (0, thump(0.2, 320, 90), 0.3))),
    "bosses/vododo/melt": (-21, lambda: hiss(0.45, 3000, 500)),
    "bosses/vododo/pour": (-20, lambda: mix((0, hiss(0.25, 600, 3000), 1), (0.18, toll(4, 0.4), 0.4))),
    "bosses/vododo/plunge": (-17, lambda: mix((0, whoosh(0.35, 700, 2400), 1.5), (0.33, toll(1.7, 1), 1))),
    "bosses/vododo/toss": (-18, lambda: mix((0, scrape(0.25, 2800, 0.4), 1), (0.15, whoosh(0.5, 700, 3000, 0.2), 1.5))),
    "bosses/vododo/hit-wall": (-17, lambda: mix((0, hit_iron(), 1), (0, ring(1, (392, 1, 1), (399, 1, 1), (1180, 0.6, 0.5)), 0.2))),
    "bosses/vododo/spin-end": (-22, lambda: spin(6, 1)),
    "bosses/vododo/final-hit": (-13, lambda: mix((0, hit_iron(), 0.8), (0, toll(1, 3), 1), (0, toll(1.06, 2), 0.6))),
    "bosses/vododo/death": (-13, lambda: mix((0, cry(), 0.6), (1.2, toll(1.4, 1.5), 0.7), (2.2, toll(1.2, 1.5), 0.6), (2.2, fall(1.2), 1), (3.2, hiss(2, 3000, 600), 0.8))),
}
HUMS = {"bosses/vododo/spin": (-22, lambda: spin(4))}

TUNE = ("E4 - B4 - A#4 - B4 - G4 - F#4 E4 F#4 - - - E4 - B4 - C5 - B4 - A4 G4 F#4 G4 E4 - . .",
        "G4 - D5 - C#5 - D5 - B4 - A4 G4 A4 - - - C5 - B4 A4 G4 - A4 - F#4 - D#4 - B3 - . .",
        "E5 - - - D5 - B4 - C5 - - - B4 - G4 - A4 - B4 C5 B4 - G4 - F#4 - - - - - . .",
        "E5 - - - F5 - E5 - D5 - C5 - B4 - - - C5 B4 A4 G4 F#4 - D#4 - E4 - - - - - . .")
BASS = "E3 B2 C3 E3 G3 D3 A2 B2 E3 C3 A2 B2 C3 G2 B2 E3"
LOOPS = battle("vododo", "tocsin", 132, TUNE, BASS, "e", lambda: 0.5 * hit_iron(), 1, lambda pitch, length: 1.5 * anvil(pitch, length), falls=7.1)
