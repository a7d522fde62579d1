from foley import candle, groan, scrape, whoosh
from synth import mix


def sigh(*pitches):
    return groan(list(pitches), [(0, "a"), (1, "u")], 0.05, 0.4)


EFFECTS = {"enemies/meltedlady/" + name: sound for name, sound in {
    "appear": (-22, lambda: mix((0, candle(), 1), (0, sigh((0, 390), (0.4, 520)), 0.3))),
    "disappear": (-24, lambda: candle()[::-1]),
    "attack": (-20, lambda: mix((0, sigh((0, 440), (0.6, 700)), 0.5), (0.62, whoosh(0.2, 900, 3000, 0.3), 3), (0.7, scrape(0.3, 2600), 1))),
    "hit": (-18, lambda: sigh((0, 760), (0.25, 560))),
    "death": (-16, lambda: mix((0, sigh((0, 700), (1.1, 260)), 1), (0.5, scrape(0.7, 2800, 0.7), 1))),
}.items()}
