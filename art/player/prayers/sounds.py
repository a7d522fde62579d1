"""The voices of prayers, and the sounds of worn things."""
from foley import bell, choir, cloth, groan, scrape, whoosh
from synth import chance, mix, pluck, ring, thump, tone


def chime(notes, step, fade=0.7):
    return mix(*((number * step, ring(fade, (tone(note), fade, 1), (tone(note) * 2.76, fade / 3, 0.4)), 1)
                 for number, note in enumerate(notes.split())))


def crackle(length, count, centre):
    return mix(*((chance.uniform(0, length), scrape(0.04, centre * chance.uniform(0.6, 1.6)), chance.uniform(0.4, 1))
                 for _ in range(count)))


def bubbles():
    return mix(*((chance.uniform(0, 0.6), thump(0.07, 350, chance.uniform(600, 1200)), 0.6) for _ in range(9)))


def harp(notes, step):
    return mix(*((number * step, pluck(tone(note), 1, 0.7), 1) for number, note in enumerate(notes.split())))


EFFECTS = {
    "prayers/grief": (-19, lambda: mix((0, groan([(0, 523), (0.9, 311)], [(0, "a"), (1, "u")], 0.2), 1), (0, whoosh(0.8, 400, 1200), 1))),
    "prayers/column": (-18, lambda: mix((0, choir("E4 B4 E5", 1.4, "a"), 1), (0.25, whoosh(1, 600, 3200), 1.5))),
    "prayers/salt": (-21, lambda: mix((0, chime("B5 F#5 D6 A5", 0.06), 1), (0, crackle(0.4, 14, 3000), 1))),
    "prayers/thirst": (-19, lambda: mix((0, choir("D3 G#3 D4", 1.3, "e", 0.7), 1), (0.1, scrape(0.7, 2400, 0.3), 0.8))),
    "prayers/cherubs": (-21, lambda: mix(*((number * 0.18, choir(note, 0.6, "a"), 1) for number, note in enumerate(("G5", "E5", "C6"))))),
    "prayers/dart": (-21, lambda: mix((0, thump(0.2, 2600, 900, 0.06), 1), (0, chime("C6", 0, 0.4), 0.6))),
    "prayers/harvest": (-20, lambda: harp("G4 B4 D5 G5 D5 B5", 0.08)),
    "prayers/pyre": (-22, lambda: mix((0, whoosh(0.45, 300, 1000), 2), (0.05, crackle(0.4, 8, 1800), 0.7))),
    "prayers/ray": (-20, lambda: mix((0, thump(0.22, 1900, 420, 0.05), 1), (0, scrape(0.12, 3200), 0.6))),
    "prayers/knell": (-18, lambda: mix((0, bell(), 1), (0, chime("D5", 0, 2), 0.4))),
    "prayers/storm": (-19, lambda: mix((0, crackle(0.5, 26, 2200), 1), (0.1, scrape(1.2, 420, 0.9), 1.5))),
    "prayers/fumes": (-23, lambda: mix((0, bubbles(), 1), (0, scrape(0.7, 2600, 0.8), 0.4))),
    "prayers/lance": (-22, lambda: mix((0, whoosh(0.1, 1500, 3500), 1), (0.06, chime("A5", 0, 0.35), 0.8), (0.06, thump(0.12, 600, 300), 0.7))),
    "prayers/hush": (-18, lambda: mix((0, thump(0.3, 700, 300), 1), (0, scrape(0.05, 1500), 1.5), (0.05, scrape(0.9, 3400, 0.4), 0.6))),
    "prayers/home": (-20, lambda: mix((0, harp("E5 B4 G4 E4", 0.14), 1), (0.2, choir("E4 B4", 1.2, "u"), 0.6))),
    "prayers/penance": (-19, lambda: mix((0, cloth(), 0.6), (0.5, scrape(0.15, 2400, 0.4), 1.5), (0.55, groan([(0, 190), (0.5, 130)], [(0, "a"), (1, "m")], 0.6), 0.8))),
    "prayers/hand-bell": (-22, lambda: chime("A6 A6 A6", 0.13, 0.6)),
    "prayers/shard": (-22, lambda: mix((0, chime("E6", 0, 0.25), 1), (0, whoosh(0.15, 1200, 3000), 1))),
    "prayers/moth": (-22, lambda: mix(*((number * 0.07, cloth(0.06), 1) for number in range(9)), (0.3, chime("F#5", 0), 0.3))),
    "prayers/sprint": (-21, lambda: whoosh(0.4, 500, 2400, 0.3)),
    "prayers/stride": (-30, lambda: crackle(0.05, 3, 1500)),
}
HUMS = {"prayers/wind": (-27, lambda: mix((0, whoosh(0.8, 700, 1100), 1), (0.4, whoosh(0.8, 800, 1300), 1)))}
