"""Both bell ghosts: a moan under cracked bronze."""
from foley import chain, choir, groan, whoosh
from synth import Loop, mix, ring


def clank(pitch, length=0.6):
    return ring(length, *((pitch * partial, length / (1 + i / 2), 0.6) for i, partial in enumerate((1, 1.19, 2.04, 2.7, 4.2))))


def floating():
    piece = Loop(3)
    for at, notes in ((0, "E4"), (1.5, "F4")):
        piece.add(at, choir(notes, 2.4, "u"))
    return piece.samples.mean(0)


EFFECTS = {
    "enemies/bellghost/appear": (-22, lambda: mix((0, clank(520, 0.9)[::-1], 0.3), (0.3, choir("E4 F4", 0.9), 0.6))),
    "enemies/bellghost/disappear": (-24, lambda: choir("E4 A#3", 0.9, "u")),
    "enemies/bellghost/attack": (-20, lambda: mix((0, groan([(0, 260), (0.8, 420), (1.3, 300)], [(0, "u"), (1, "a")], 0.2, 0.4), 0.5), (0.78, whoosh(0.5, 500, 1800), 2.5))),
    "enemies/bellghost/charge": (-20, lambda: mix(*((at, clank(620, 0.3), 0.5 + at) for at in (0, 0.2, 0.36, 0.48)))),
    "enemies/bellghost/hurt": (-18, lambda: clank(440)),
    "enemies/bellghost/broken": (-19, lambda: mix((0, clank(370, 0.3), 1), (0.06, clank(810, 0.2), 0.6), (0.08, chain(0.4, 10), 0.3))),
    "enemies/bellghost/death": (-16, lambda: groan([(0, 480), (0.2, 540), (1, 220)], [(0, "a"), (1, "u")], 0.15, 0.6)),
    "enemies/bellghost/shoot": (-20, lambda: mix(*((at, clank(1240, 0.25), 0.3) for at in (0, 0.16, 0.32)), (0.62, clank(930, 0.45), 0.7), (0.62, whoosh(0.25, 900, 2400), 2))),
    "enemies/bellghost/veiled-hurt": (-18, lambda: groan([(0, 620), (0.25, 480)], [(0, "i"), (1, "e")], 0.1, 0.5)),
}
LOOPS = {"enemies/bellghost/floating": (-28, floating, 2)}
