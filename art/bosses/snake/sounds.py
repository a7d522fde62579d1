"""The storm serpent: hissing, wet scales, thunder and rain, and the march that climbs with it."""
import numpy as np

from battle import battle, fight, raised
from foley import creak, groan, scrape, whoosh
from synth import Loop, band, chance, mix, noise, pluck, ring, seconds, shape, thump, tone


def hiss(length, low=2200, high=3600):
    return noise(length, lambda t, f: band(f, low + (high - low) * t / length, 0.5)) * shape(seconds(length), (0, 0), (length / 4, 1), (length, 0))


def loud(sound):
    return sound / np.abs(sound).max()


def roar(*pitches):
    throat = groan(list(pitches), [(0, "o"), (0.3, "a"), (1, "e")], 2, 0.5)
    return mix((0, loud(throat), 1), (0, loud(hiss(pitches[-1][0])), 0.5))


def rattle(length, count, centre=1800):
    return loud(mix(*((at, scrape(0.04, centre * chance.uniform(0.6, 1.5), 0.6), chance.uniform(0.4, 1)) for at in chance.uniform(0, length, count))))


def thunder():
    return mix((0, loud(scrape(0.25, 1800, 1.4)), 0.8), (0.02, loud(scrape(1.6, 420, 1.1)), 1), (0.3, loud(scrape(1.2, 330, 0.8)), 0.6), (0, thump(0.6, 300, 60), 0.5))


def buzz(length, pitch):
    t = seconds(length)
    return mix((0, np.sign(np.sin(2 * np.pi * pitch * t)) * loud(noise(length, lambda _, f: band(f, 1700, 1))), 1), (0, (t * pitch * 3 % 1 - 0.5), 0.25))


def endless(make):
    """Two seconds of a steady noise, without a seam."""
    piece = Loop(2)
    for start in range(2):
        sound = loud(make(2))
        piece.add(start, sound * np.sqrt(np.hanning(len(sound))), 1, 0.4 - 0.8 * start)
    return piece.samples


EFFECTS = {"bosses/snake/" + name: sound for name, sound in {
    "roar": (-13, lambda: roar((0, 95), (0.5, 170), (1.2, 130))),
    "song": (-18, lambda: roar((0, 210), (0.3, 310), (0.9, 290))),
    "rasp": (-18, lambda: mix((0, loud(hiss(0.9)), 1), (0, rattle(0.9, 40), 0.7))),
    "wail": (-13, lambda: roar((0, 240), (0.4, 330), (1, 180), (1.4, 260), (2, 120))),
    "bite": (-16, lambda: mix((0, thump(0.3, 620, 110), 1), (0, rattle(0.06, 6, 2400), 0.9))),
    "crawl": (-23, lambda: mix((0, rattle(1.4, 70, 1100), 1), (0, loud(hiss(1.4, 900, 700)), 0.6))),
    "burst": (-17, lambda: mix((0, thump(0.25, 500, 140), 1), (0, loud(scrape(0.4, 900, 1)), 0.9))),
    "death": (-13, lambda: roar((0, 200), (0.4, 220), (1.4, 110), (2.4, 60))),
    "stinger": (-18, lambda: mix(*((0.03 * i, pluck(tone(name), 2.4, 0.9, 3), 1) for i, name in enumerate("E2 E3 F3 B3 F4".split())))),
    "out": (-20, lambda: whoosh(1.3, 1500, 400)),
    "in": (-19, lambda: mix((0, loud(whoosh(1.3, 400, 1500)), 1), (0.5, loud(hiss(0.8)), 0.5))),
    "tail": (-18, lambda: mix((0, loud(whoosh(0.5, 500, 1900)), 1), (0.25, rattle(0.5, 30, 2800), 0.7))),
    "shot": (-19, lambda: buzz(0.25, 180) * shape(seconds(0.25), (0, 1), (0.25, 0))),
    "thunder": (-16, thunder),
    "climb": (-17, lambda: mix((0, loud(creak(2.8, [(0, 18), (2.8, 52)])), 0.7), (0, rattle(2.8, 140, 800), 1))),
    "wind": (-20, lambda: whoosh(1.5, 500, 1100)),
    "spike": (-21, lambda: mix((0, loud(scrape(0.12, 2200, 0.7)), 1), (0, ring(0.2, (1320, 0.2, 1), (2100, 0.1, 0.5)), 0.3))),
}.items()}

VERSES = ("E4 - - F4 E4 - B3 - C4 - D4 E4 F4 - E4 - G4 - - F4 E4 - D4 - E4 - - - - - . .",
          "E4 - - F4 G4 - A4 - B4 - A4 G4 F4 - G4 - A4 - - G4 F4 - D4 - B3 - - - - - . .",
          "B4 - - C5 B4 - G4 - A4 - B4 C5 D5 - C5 - B4 - - A4 G4 - F4 - G4 - - - A4 - . .",
          "E5 - - D5 C5 - B4 - A4 - G4 F4 G4 - A4 - F4 - - G4 F4 - D4 - E4 - - - - - . .")
BASS = "E3 F3 G2 E3 E3 G2 D3 B2 E3 A2 G2 C3 A2 F2 D3 E3"


def scales():
    return rattle(0.08, 5, 2600) * 0.5


LOOPS = {**battle("snake", "tocsin", 128, VERSES, BASS, "u", scales, falls=15.2),
         "music/snake-3": (-16, lambda: fight("tocsin", 128, [raised(verse, 2) for verse in VERSES], raised(BASS, 2), "a", scales, True), 1),
         "bosses/snake/rain": (-30, lambda: endless(lambda length: noise(length, lambda _, f: band(f, 2600, 1.1))), 1),
         "bosses/snake/charge": (-22, lambda: endless(lambda length: buzz(length, 100)), 1),
         "bosses/snake/beam": (-18, lambda: endless(lambda length: buzz(length, 160)), 1)}
