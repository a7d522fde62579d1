"""Two servants of the gardens on the same long legs: the pruner with his basket of thorns, and the tallyman under his ledgers."""
import limbs
from bulk import bough
from paint import BONE, CLOTH, FLAME, GOLD, INK, IRON, LEATHER, LINEN, RED, SKIN, WOOD, Picture

GREEN = ["101c18", "1e3428", "345238", "5c7c48"]
THORN = ("15121b", "1d1924", "2b2535", "474052")


def beaked_hood():
    p = Picture(36, 28)
    p.shape([(11, 26), (10, 12), (2, 2), (16, 5), (23, 12), (23, 26)], GREEN[1:])
    p.shape([(17, 13), (24, 14), (35, 24), (18, 22)], BONE[1:])
    p.box(20, 15, 2, 2, INK)
    return p.outline()


def spectacles():
    p = Picture(36, 28)
    p.disc(18, 17, 7, SKIN[1:])
    p.shape([(17, 21), (25, 20), (24, 27), (19, 27)], LINEN[1:])
    p.shape([(6, 9), (18, 5), (31, 9), (24, 13), (11, 13)], CLOTH[1:])
    p.disc(22, 16, 3, GOLD[2])
    p.disc(22, 16, 1.8, FLAME[3])
    return p.outline()


def trunk(cloth):
    p = Picture(20, 27)
    body = p.shape([(3, 5), (9, 1), (16, 4), (16, 14), (14, 26), (6, 26), (4, 14)], cloth[1:])
    p.shape([(12, 1), (15, 2), (7, 22), (4, 21)], LEATHER[2], within=body)
    p.box(5, 21, 10, 3, LEATHER[1:])
    return p.outline()


def coat(cloth):
    p = Picture(28, 22)
    p.shape([(9, 1), (19, 1), (23, 14), (17, 11), (13, 17), (9, 14), (1, 21)], cloth[1:])
    return p.outline()


def basket():
    p = Picture(36, 60)
    for lean in (-15, -5, 9):
        bough(p, [(18, 36), (18 + lean / 3, 14), (18 + lean, 4 + abs(lean) / 2)], 1.6, 0.7, THORN, 4, 4)
    wicker = p.shape([(7, 30), (29, 30), (25, 58), (13, 58)], WOOD[1:4])
    for y in range(34, 58, 5):
        p.line([(0, y), (36, y)], WOOD[1], within=wicker)
    return p.outline()


def ledgers():
    p = Picture(36, 60)
    for number, aside in enumerate((0, -2, 1, -3, -1, 3, 0)):
        y = 51 - number * 8
        p.box(7 + aside, y, 22, 8, (RED[:3], LEATHER[1:], GREEN[1:])[number % 3])
        p.box(7 + aside, y + 2, 16, 4, BONE[2])
    p.line([(20, 3), (20, 58)], LEATHER[0])
    return p.outline()


def blade():
    p = Picture(28, 28)
    p.disc(14, 14, 12.5, IRON[2:])
    p.erase(p.disc(10, 14, 10, INK))
    p.box(6, 2, 8, 4, RED[1:])
    return p.outline()


def book():
    p = Picture(28, 28)
    p.shape([(2, 7), (14, 11), (26, 7), (26, 20), (14, 24), (2, 20)], RED[:3])
    for side in (-1, 1):
        p.shape([(14, 9), (14 + side * 10, 4), (14 + side * 10, 17), (14, 21)], BONE[1:])
        for y in (9, 13):
            p.line([(14 + side * 3, y + 2), (14 + side * 8, y)], BONE[0])
    return p.outline()


def draw():
    for figure, cloth, own in (("rangedboomerang", GREEN, {"head": beaked_hood(), "load": basket(), "weapon": blade()}),
                               ("bookthrower", RED, {"head": spectacles(), "load": ledgers(), "weapon": book()})):
        pictures = {**own, "trunk": trunk(cloth), "hips": coat(cloth)}
        for side in limbs.SIDES:
            sleeve, hose, boot = (limbs.tones(material, side == "front") for material in (cloth, CLOTH, LEATHER))
            pictures.update({"upper-arm-" + side: limbs.limb(5, 13, sleeve), "forearm-" + side: limbs.forearm(4, sleeve, boot),
                             "thigh-" + side: limbs.limb(5, 17, hose), "shin-" + side: limbs.limb(4, 17, hose), "foot-" + side: limbs.foot(12, boot)})
        limbs.save("enemies/" + figure, pictures)
