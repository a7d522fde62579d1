"""The roller: a thin voice in a hollow cask."""
from foley import chain, creak, groan, scrape, whoosh
from synth import chance, mix, ring


def knock(pitch=380):
    return ring(0.14, (pitch, 0.13, 1), (pitch * 1.7, 0.09, 0.6), (pitch * 2.9, 0.05, 0.4))


EFFECTS = {
    "enemies/roller/breath": (-28, lambda: groan([(0, 330), (0.25, 290)], [(0, "m"), (1, "u")], 0.4, 0.5)),
    "enemies/roller/scratch": (-28, lambda: creak(0.3, [(0, 60), (0.3, 25)])),
    "enemies/roller/inhale": (-21, lambda: groan([(0, 300), (0.5, 620)], [(0, "u"), (1, "i")], 0.3, 0.8)),
    "enemies/roller/blow": (-19, lambda: mix((0, knock(700), 0.6), (0, scrape(0.12, 2200, 0.7), 2), (0.02, whoosh(0.2, 1200, 2800), 1))),
    "enemies/roller/reload": (-28, lambda: chain(0.15, 3)),
    "enemies/roller/roll": (-28, lambda: mix(*((i * 0.056, knock(chance.uniform(330, 440)), 1 if i % 4 == 0 else 0.4) for i in range(6)))),
    "enemies/roller/stop": (-28, lambda: mix(*((at, knock(400 - 90 * at), 1 - at * 1.6) for at in (0, 0.1, 0.23, 0.4)))),
    "enemies/roller/death": (-16, lambda: mix((0, knock(), 1), (0.04, groan([(0, 640), (0.7, 260)], [(0, "i"), (1, "u")], 0.5), 0.6), (0.5, knock(300), 1))),
}
