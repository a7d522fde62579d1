"""Arms and legs for figures: each is drawn hanging down, the far ones in darker tones."""
from paint import IRON, Picture

SIDES = ("front", "back")
FAR_IRON = (IRON[0], IRON[0], IRON[1])


def tones(material, front, dark=0):
    """Three tones of a material, one step darker on the far side."""
    first = dark + (1 if front else 0)
    return tuple(material[first:first + 3])


def limb(width, length, shades, cuff=None):
    """Upper arm, thigh or shin; a cuff binds its lower end."""
    p = Picture(width + 2, length + 4)
    p.shape([(1, 1), (1 + width, 1), (1 + width, 3 + length // 2), (width, length + 3), (2, length + 3), (1, 3 + length // 2)], shades)
    if cuff:
        p.box(1, length - 2, width, 4, cuff)
    return p.outline()


def forearm(width, shades, hand, cuff=None):
    """Ends in a fist."""
    p = Picture(width + 4, 21)
    p.shape([(1, 1), (width + 2, 1), (width + 1, 12), (3, 12)], shades)
    if cuff:
        p.box(2, 8, width, 3, cuff)
    p.shape([(2, 12), (width + 2, 12), (width + 3, 17), (width, 19), (2, 18)], hand)
    return p.outline()


def foot(length, shades):
    p = Picture(length + 2, 7)
    p.shape([(1, 1), (length // 2, 1), (length + 1, 4), (length + 1, 6), (1, 6)], shades)
    return p.outline()


def save(figure, pictures):
    for name, picture in pictures.items():
        picture.save(figure + "/" + name)


def arms(sleeve, skin, width=6, length=12, cuff=None):
    """The pictures of both arms, by the names that rig.py poses."""
    pictures = {}
    for side in SIDES:
        cloth = tones(sleeve, side == "front")
        pictures.update({"upper-arm-" + side: limb(width + 1, length, cloth), "forearm-" + side: forearm(width - 1, cloth, tones(skin, side == "front"), cuff)})
    return pictures
