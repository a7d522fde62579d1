"""The crawlers: wax hisses and pops high, mud gulps low."""
from foley import groan, scrape, whoosh
from synth import mix, thump, varied


def bubbles(pitch, steps):
    return mix((0, whoosh(0.6, pitch * 2, pitch * 4), 1.5), *((n * 0.09, thump(0.08, pitch * step * 0.6, pitch * step), 0.5) for n, step in enumerate(steps)))


def sounds(name, pitch):
    rising = (1, 1.3, 1.15, 1.6, 1.45, 2)
    return {
        f"enemies/{name}/appear": (-22, lambda: bubbles(pitch, rising)),
        f"enemies/{name}/disappear": (-24, lambda: bubbles(pitch, rising[::-1])),
        f"enemies/{name}/death": (-16, lambda: mix((0, groan([(0, pitch * 0.6), (0.6, pitch * 0.2)], [(0, "o"), (1, "u")], 0.8), 0.7), (0.1, scrape(0.7, pitch * 5), 1.5)))}


def walk(pitch):
    return mix((0, whoosh(0.25, pitch, pitch * 2.5), 2), (0.18, thump(0.06, pitch, pitch * 1.4), 0.4))


EFFECTS = {**sounds("waxcrawler", 620), **sounds("mudcrawler", 360),
           "enemies/waxcrawler/hurt": (-18, lambda: groan([(0, 480), (0.16, 340)], [(0, "e"), (1, "u")], 0.6))}
OFTEN = {f"enemies/{name}/walk": (-28, lambda pitch=pitch: varied(walk(pitch))) for name, pitch in (("waxcrawler", 620), ("mudcrawler", 360))}
