"""The bell carrier: all that he does rings, and his voice comes from inside."""
from foley import groan, scrape
from synth import mix, ring, thump


def toll(length, strike=392):
    return ring(length, *((strike * partial, length * fade, loud) for partial, fade, loud in (
        (1, 1, 0.7), (1.19, 0.9, 0.6), (1.5, 0.5, 0.3), (2, 0.7, 0.8), (2.66, 0.35, 0.35), (4.17, 0.2, 0.3))))


def struck(length, strike=392):
    return mix((0, toll(length, strike), 0.5), (0, scrape(0.02, 2600, 0.8), 0.6), (0, thump(0.12, 420, 140), 0.7))


def bellow(*pitches):
    return groan(list(pitches), [(0, "u"), (0.5, "o"), (1, "u")], 1)


EFFECTS = {
    "enemies/bellcarrier/wake": (-20, lambda: mix((0.1, struck(0.5), 0.6), (0.4, struck(0.9), 0.8), (0.5, bellow((0, 98), (0.6, 131)), 0.6))),
    "enemies/bellcarrier/start": (-19, lambda: mix((0, bellow((0, 110), (0.75, 196)), 1), (0.22, scrape(0.14, 1200, 0.7), 0.8), (0.52, scrape(0.14, 1200, 0.7), 0.8))),
    "enemies/bellcarrier/run": (-25, lambda: mix((0, thump(0.12, 440, 150), 1), (0.02, toll(0.35), 0.2))),
    "enemies/bellcarrier/skid": (-22, lambda: mix((0, scrape(0.45, 1300, 0.6, 0.9), 1), (0.1, toll(0.6), 0.1))),
    "enemies/bellcarrier/turn": (-25, lambda: mix((0, thump(0.1, 440, 170), 1), (0.2, toll(0.7), 0.25), (0.45, thump(0.1, 440, 170), 1))),
    "enemies/bellcarrier/crash": (-18, lambda: struck(2.6)),
    "enemies/bellcarrier/drop": (-20, lambda: struck(0.4)),
    "enemies/bellcarrier/clang": (-20, lambda: struck(0.8, 784)),
    "enemies/bellcarrier/death": (-16, lambda: bellow((0, 196), (0.3, 208), (0.85, 82))),
}
