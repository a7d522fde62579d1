"""A kneeling woman of rose salt with a skull in her hands, and the thorns that bar the way behind her."""
import limbs
from bulk import bough, mass
from paint import BONE, INK, Picture

SALT = ["5a3f5c", "a87c98", "e2b8c4", "fff0ec"]
THORN = ["120e1a", "2a2238", "4d4266", "a89cc8"]
GLOW = "8ff0e0"


def skirt():
    p = Picture(56, 42)
    for x, top, lean in ((6, 18, -4), (49, 22, 5), (13, 10, -5)):
        mass(p, [(x - 4, 41), (x - 3 + lean, top + 5), (x + lean, top), (x + 3 + lean, top + 5), (x + 5, 41)], SALT, 2)
    cloth = mass(p, [(21, 1), (34, 1), (38, 14), (47, 28), (47, 41), (9, 41), (14, 20)], SALT, 4)
    for fold in ([(24, 6), (19, 38)], [(29, 8), (29, 39)], [(33, 12), (40, 38)]):
        p.line(fold, SALT[0], within=cloth)
    return p.outline()


def trunk():
    p = Picture(22, 28)
    body = mass(p, [(3, 6), (8, 1), (16, 2), (20, 11), (16, 27), (5, 27)], SALT, 3)
    p.line([(9, 6), (13, 12), (10, 17), (13, 23)], SALT[0], within=body)
    return p.outline()


def head(awake):
    p = Picture(30, 36)
    for x, y in ((6, 4), (13, 0), (21, 3)):
        mass(p, [(x - 2, 14), (x, y + 1), (x + 5, 12)], SALT, 1)  # a crown of crystals
    mass(p, [(8, 12), (15, 8), (23, 11), (25, 18), (22, 27), (14, 28), (3, 35), (5, 20)], SALT, 3)
    p.shape([(16, 14), (24, 14), (23, 25), (17, 24)], INK if awake else SALT[0])
    if awake:
        p.box(18, 17, 2, 2, GLOW)
        p.box(22, 17, 1, 2, GLOW)
    return p.outline()


def skull():
    p = Picture(20, 20)
    p.disc(10, 10, 9.5, GLOW + "70")
    p.disc(10, 9, 6, BONE[1:])
    p.box(7, 13, 7, 3, BONE[1:])
    p.box(7, 8, 2, 3, INK)
    p.box(12, 8, 2, 3, INK)
    return p


def barrier():
    p = Picture(44, 144)
    for start, swing in ((14, 34), (30, -34), (22, 26), (20, -22)):
        bough(p, [(start, 146), (start + swing, 100), (start - swing, 50), (44 - start, -2)], 3.5, 2.5, THORN, 7, 2)
    for x, y in ((16, 20), (27, 44), (15, 66), (28, 90)):
        mass(p, [(x, y - 6), (x + 3, y), (x, y + 6), (x - 3, y)], SALT, 1)
    p.outline().save("enemies/homingturret/barrier", pivot=[0.5, 0])


def draw():
    pictures = {"hips": skirt(), "trunk": trunk(), "head": head(True), "head-asleep": head(False), "skull": skull()}
    for side in limbs.SIDES:
        salt = limbs.tones(SALT, side == "front")
        pictures.update({"upper-arm-" + side: limbs.limb(6, 12, salt), "forearm-" + side: limbs.forearm(4, salt, salt)})
    limbs.save("enemies/homingturret", pictures)
    barrier()
