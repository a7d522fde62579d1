"""A soldier who drowned in the crypts, swollen and overgrown; and the helmet that gives him away."""
import limbs
from paint import INK, IRON, LEATHER, Picture

FLESH = ["1f2b2a", "35493f", "56705a", "86a07c"]
WEED = ["14251c", "25452f", "3f6b41"]
RUST = ["2a1714", "54301f", "83502c"]


def head():
    p = Picture(22, 24)
    skull = p.shape([(4, 8), (7, 2), (13, 1), (18, 5), (19, 11), (17, 15), (17, 21), (9, 21), (8, 15), (4, 13)], tuple(FLESH[1:]))
    p.box(13, 8, 4, 3, INK)
    p.dot(15, 9, "d6efcf")
    p.shape([(11, 15), (17, 14), (16, 20), (12, 20)], INK, within=skull)                                        # a mouth full of water
    p.line([(13, 19), (13, 22)], FLESH[3])
    for line in (((5, 4), (2, 10), (3, 17)), ((8, 2), (5, 8), (6, 16)), ((11, 1), (9, 5))):
        p.line(line, WEED[1])
        p.line([(x + 1, y) for x, y in line], WEED[2])
    return p.outline()


def trunk():
    p = Picture(26, 28)
    body = p.shape([(5, 6), (10, 2), (18, 2), (23, 8), (22, 17), (19, 26), (6, 26), (4, 17)], tuple(FLESH[1:]))
    p.shape([(4, 5), (12, 2), (20, 3), (21, 9), (12, 12), (5, 10)], tuple(RUST), within=body)                   # what is left of his plate
    p.line([(7, 14), (12, 19), (20, 18)], WEED[2], within=body)
    p.line([(8, 20), (15, 23)], WEED[1], within=body)
    p.dot(16, 15, FLESH[0])
    p.dot(10, 22, FLESH[0])
    return p.outline()


def hips():
    p = Picture(22, 20)
    cloth = p.shape([(3, 1), (19, 1), (20, 8), (17, 18), (14, 12), (10, 18), (7, 12), (4, 16), (2, 8)], tuple(WEED))
    p.line([(3, 3), (18, 3)], LEATHER[2])
    p.line([(10, 5), (9, 14)], WEED[0], within=cloth)
    return p.outline()


def helmet(crest):
    """It lies on the floor where he waits."""
    p = Picture(22, 15)
    iron = p.shape([(2, 13), (3, 7), (7, 3), (13, 2), (18, 6), (20, 13)], (IRON[0], IRON[1], IRON[2]))
    p.box(1, 11, 20, 2, tuple(RUST))
    p.line([(11, 8), (18, 8)], INK, within=iron)
    if crest:
        p.line([(5, 4), (9, 1), (14, 1)], WEED[2])
        p.line([(3, 6), (2, 9)], WEED[1])
    return p.outline()


def draw():
    pictures = {"head": head(), "trunk": trunk(), "hips": hips(), "helmet": helmet(False), "helmet-overgrown": helmet(True)}
    for side in limbs.SIDES:
        front = side == "front"
        flesh, rust = limbs.tones(FLESH, front), tuple(RUST) if front else (INK, RUST[0], RUST[1])
        pictures.update({"upper-arm-" + side: limbs.limb(6, 12, flesh), "forearm-" + side: limbs.forearm(5, flesh, flesh, rust),
                         "thigh-" + side: limbs.limb(7, 12, flesh), "shin-" + side: limbs.limb(6, 12, flesh, rust),
                         "foot-" + side: limbs.foot(11, flesh)})
    limbs.save("enemies/drownedcorpse", pictures)
