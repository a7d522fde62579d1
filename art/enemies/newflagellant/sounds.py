"""The thorn-crowned flagellant: a chain that whirls, salt that shatters, and a throat full of it."""
from foley import chain, groan, scrape, whoosh
from synth import mix, thump


def rasp(pitches, vowels):
    return groan(pitches, vowels, 1.4, 0.7)


EFFECTS = {
    "enemies/newflagellant/whirl": (-19, lambda: mix((0, rasp([(0, 130), (0.7, 190)], [(0, "e"), (1, "a")]), 0.4), (0.05, chain(0.6, 14), 0.2),
                                                      *((at, whoosh(0.2, 450, 1300), 1.5) for at in (0.15, 0.38, 0.66)))),
    "enemies/newflagellant/dart": (-19, lambda: mix((0, rasp([(0, 240), (0.35, 330)], [(0, "i"), (1, "e")]), 0.5), (0.45, scrape(0.2, 2400, 0.7, 0.4), 0.8),
                                                     (0.58, whoosh(0.18, 700, 2200), 2))),
    "enemies/newflagellant/hurt": (-18, lambda: rasp([(0, 220), (0.2, 160)], [(0, "a"), (1, "e")])),
    "enemies/newflagellant/death": (-16, lambda: mix((0, rasp([(0, 250), (0.25, 270), (0.9, 110)], [(0, "a"), (0.5, "e"), (1, "u")]), 0.8),
                                                      (0.68, thump(0.16, 440, 140), 0.8), (0.7, chain(0.2, 6), 0.2))),
}
