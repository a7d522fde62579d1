"""What has dripped from the town's candles, with the stumps still burning on its back. In the tannery it is mud and reeds."""
import limbs
from paint import BONE, FLAME, INK, Picture

WAX = ("a8906c", "e6d8b0", "fff8e0")
MUD = ("2a1e16", "856440", "d0b480")


def heap(tones):
    p = Picture(44, 22)
    body = p.shape([(1, 21), (6, 16), (13, 13), (19, 5), (28, 2), (36, 5), (40, 13), (43, 21)], tones)
    for x, top, long in ((14, 14, 5), (20, 8, 8), (26, 5, 6), (31, 10, 9)):
        p.line([(x, top), (x - 1, top + long)], tones[0], within=body)
    return p.outline()


def face(tones):
    p = Picture(16, 20)
    p.shape([(2, 5), (6, 1), (12, 2), (14, 8), (13, 18), (10, 15), (7, 19), (3, 13)], tones)
    p.plot(6, 6, ["xx..xx", "xx..xx", "x....x", "", "..xx", "..xx", "..xx"], {"x": INK})
    return p.outline()


def candles():
    p = Picture(24, 22)
    for x, top in ((2, 13), (9, 7), (17, 9)):
        p.box(x, top, 4, 21 - top, WAX)
        p.shape([(x, top - 2), (x + 2, top - 7), (x + 4, top - 2), (x + 2, top)], FLAME[1:])
    return p.outline()


def reeds():
    p = Picture(24, 22)
    for x, top in ((4, 9), (10, 2), (16, 5), (20, 11)):
        p.line([(x + 1, 21), (x - 1, top)], "8cb468")
        p.box(x - 2, top, 3, 5, BONE[1:])
    return p.outline()


def draw():
    for name, tones, crest in (("waxcrawler", WAX, candles()), ("mudcrawler", MUD, reeds())):
        limbs.save("enemies/" + name, {"hips": heap(tones), "head": face(tones), "crest": crest, "arm": limbs.forearm(3, tones, tones)})
