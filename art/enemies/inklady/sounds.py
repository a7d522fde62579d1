from foley import cloth, groan, scrape
from synth import mix, thump


def hum(*pitches):
    return groan(list(pitches), [(0, "o"), (1, "u")], 0.25, 0.2)


def drops(*pitches):
    return mix(*((0.08 * i, thump(0.09, pitch, pitch * 1.8), 1) for i, pitch in enumerate(pitches)))


EFFECTS = {"enemies/inklady/" + name: sound for name, sound in {
    "appear": (-22, lambda: mix((0, drops(400, 520, 700), 1), (0, cloth(), 1))),
    "disappear": (-24, lambda: drops(700, 520, 400)),
    "charge": (-21, lambda: hum((0, 300), (0.55, 470))),
    "fire": (-22, lambda: mix(*((0.08 * i, scrape(0.1, 1500 + 900 * (i % 3), 0.5, 0.4), 1) for i in range(6)))),
    "fade": (-25, lambda: drops(600, 450)),
    "hit": (-18, lambda: hum((0, 560), (0.25, 400))),
    "death": (-16, lambda: mix((0, hum((0, 520), (1, 200)), 1), (0.6, drops(620, 540, 470, 380), 0.6))),
}.items()}
