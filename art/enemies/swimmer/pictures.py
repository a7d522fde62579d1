"""A tanner whom the lime has bleached and drawn out into an eel, and the mud that he throws up."""
import limbs
from bulk import bough, mass, model, oval
from paint import BONE, INK, RED, Picture

LIME = ["3c5550", "7fa597", "bfdcc6", "f0fae4"]
FIN = ["3d0b14", "8a2a3a", "cf5560", "f4a79a"]
MUD = ["3a2c1c", "6e5632", "a88448", "e2d4a4"]


def trunk():
    p = Picture(26, 28)
    mass(p, [(0, 4), (9, 8), (9, 24), (2, 20), (5, 15), (1, 12), (5, 9)], FIN, 1)
    body = mass(p, [(8, 4), (14, 1), (22, 4), (24, 11), (20, 27), (9, 27), (7, 14)], LIME, 3)
    for y in (10, 14, 18):
        p.line([(14, y), (21, y + 1)], LIME[0], within=body)
    return p.outline()


def head(gaping):
    p = Picture(22, 20)
    mass(p, [(3, 9), (6, 2), (13, 1), (20, 6), (20, 11), (17, 18), (7, 17)], LIME, 2)
    p.disc(13, 7, 2.5, INK)
    p.dot(13, 6, "ffe49a")
    p.shape([(11, 11), (21, 10), (19, 17 if gaping else 13), (12, 15 if gaping else 13)], RED[0])
    for x in (13, 16, 19):
        p.dot(x, 11, BONE[3])
    return p.outline()


def tail(thick, thin, fluke=False):
    p = Picture(22, 30)
    if fluke:
        mass(p, [(11, 12), (20, 28), (11, 23), (2, 28)], FIN, 1)
    bough(p, [(11, thick + 1), (11, 18)], thick, thin, LIME)
    return p.outline()


def fin():
    p = Picture(26, 24)
    sail = mass(p, [(24, 23), (19, 10), (10, 3), (1, 1), (7, 9), (3, 11), (8, 16), (4, 23)], FIN, 2)
    for end in ((3, 2), (5, 11), (12, 5)):
        p.line([(19, 22), end], BONE[3], within=sail)
    return p.outline()


def mound():
    p = Picture(46, 10)
    model(p, oval(p, 23, 11, 22, 6) | oval(p, 29, 10, 10, 8), MUD, 2)
    return p.outline()


def gob():
    p = Picture(14, 14)
    model(p, oval(p, 7, 7, 6, 5.5), LIME, 2)
    return p.outline()


def burst():
    p = Picture(52, 36)
    mass(p, [(10, 36), (1, 12), (14, 24), (14, 3), (22, 20), (27, 1), (31, 21), (40, 5), (38, 25), (51, 14), (42, 36)], MUD, 2)
    p.outline().save("enemies/swimmer/burst", pivot=[0.5, 0])


def draw():
    pictures = {"hips": trunk(), "head": head(False), "head-gaping": head(True), "tail": tail(6, 4), "fluke": tail(4, 2, True),
                "fin": fin(), "mound": mound(), "gob": gob()}
    for side in limbs.SIDES:
        skin = limbs.tones(LIME, side == "front")
        pictures.update({"upper-arm-" + side: limbs.limb(4, 10, skin), "forearm-" + side: limbs.forearm(3, skin, FIN[1:])})
    limbs.save("enemies/swimmer", pictures)
    burst()
