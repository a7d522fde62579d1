"""The flagellant: bare feet, a whip, and a voice under a sack."""
from foley import groan, scrape, whoosh
from synth import below, mix, thump, varied


def crack():
    return mix((0, scrape(0.03, 3000, 1), 1), (0.012, scrape(0.12, 1700, 0.7), 0.4))


def muffled(pitches, vowels):
    return below(groan(pitches, vowels, 0.7, 0.3), 1600)


EFFECTS = {
    "enemies/flagellant/wind-up": (-20, lambda: mix((0, muffled([(0, 170), (0.45, 250)], [(0, "u"), (1, "a")]), 0.6), (0.1, whoosh(0.25, 600, 1400), 1),
                                                    (0.48, whoosh(0.16, 900, 3000), 2))),
    "enemies/flagellant/crack": (-19, crack),
    "enemies/flagellant/self-lash": (-22, lambda: mix((0, crack(), 1), (0.08, muffled([(0, 230), (0.4, 160)], [(0, "a"), (1, "m")]), 0.25))),
    "enemies/flagellant/fall": (-20, lambda: mix((0, muffled([(0, 260), (0.2, 200)], [(0, "o"), (1, "u")]), 0.6), (0.33, thump(0.18, 460, 140), 1))),
    "enemies/flagellant/death": (-16, lambda: muffled([(0, 210), (0.4, 290), (1, 130)], [(0, "o"), (0.4, "a"), (1, "u")])),
}
OFTEN = {"enemies/flagellant/step": (-28, lambda: varied(mix((0, thump(0.06, 560, 260), 0.5), (0, scrape(0.05, 1100, 0.7), 1))))}
