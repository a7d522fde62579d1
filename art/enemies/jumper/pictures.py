"""A madman whom they tied up and muzzled. His legs they forgot."""
import limbs
from paint import INK, IRON, LEATHER, LINEN, RED, SKIN, Picture, zoomed


def head():
    p = Picture(20, 20)
    skull = p.shape([(3, 8), (6, 2), (12, 1), (17, 4), (18, 10), (17, 17), (9, 18), (4, 13)], (SKIN[1], SKIN[2], SKIN[3]))
    for line in (((6, 2), (4, 6)), ((9, 1), (8, 4)), ((13, 1), (13, 3))):
        p.line(line, LEATHER[1], within=skull)                      # what they left of his hair
    p.box(12, 7, 4, 3, LINEN[3])
    p.dot(14, 8, RED[2])
    p.shape([(9, 11), (19, 10), (19, 16), (15, 18), (10, 17)], (IRON[0], IRON[1], IRON[3]))                     # the muzzle
    for x in (12, 14, 16):
        p.line([(x, 12), (x, 16)], INK)
    p.line([(3, 10), (10, 12)], LEATHER[2], within=skull)
    return p.outline()


def trunk():
    """His arms are crossed under the straps."""
    p = Picture(25, 27)
    sack = p.shape([(4, 6), (9, 1), (17, 1), (22, 7), (22, 15), (19, 25), (6, 25), (3, 15)], (LINEN[1], LINEN[2], LINEN[3]))
    p.shape([(10, 8), (21, 9), (22, 13), (8, 16), (5, 13)], (LINEN[1], LINEN[2], LINEN[3]), within=sack)
    p.line([(5, 13), (20, 13)], LINEN[0], within=sack)
    p.line([(8, 16), (22, 12)], LINEN[0], within=sack)
    for y in (6, 18, 22):
        p.line([(3, y), (22, y + 1)], LEATHER[1], within=sack)
        p.line([(3, y + 1), (22, y + 2)], LEATHER[3], within=sack)
        p.box(16, y, 3, 3, (IRON[1], IRON[2], IRON[4]))
    p.line([(6, 19), (5, 24)], RED[1], within=sack)
    return p.outline()


def loose_strap():
    p = Picture(17, 6)
    p.line([(1, 2), (8, 3), (15, 2)], LEATHER[3])
    p.line([(1, 3), (8, 4), (15, 3)], LEATHER[1])
    p.box(13, 1, 3, 4, (IRON[1], IRON[2], IRON[3]))
    return p.outline()


@zoomed(0.8)
def draw():
    pictures = {"head": head(), "trunk": trunk(), "strap": loose_strap()}
    for side in limbs.SIDES:
        front = side == "front"
        skin = limbs.tones(SKIN, front)
        pictures.update({"thigh-" + side: limbs.limb(9, 13, skin), "shin-" + side: limbs.limb(6, 14, skin, limbs.tones(LINEN, front)),
                         "foot-" + side: limbs.foot(14, skin)})
    limbs.save("enemies/jumper", pictures)
