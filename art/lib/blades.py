"""The iron blades on which one dies, the same in every zone: broad at the foot, with blood on their points."""
from paint import ASH, BONE, INK, IRON, RED, Picture

HEIGHT = 37
# Of each blade in three units: its middle, its height, its lean, and how far the blood has run down.
BLADES = ((7, 33, -1, 17), (23, 36, 1, 12), (39, 36, -1, 13), (55, 30, 2, 20), (71, 35, 0, 11), (88, 31, 1, 15))


def blade(height, lean=0, blood=12, foot=13):
    """The edge that catches the light stays pale up to the point, for whoever can't see red."""
    p = Picture(foot + 8, height + 1)
    for down in range(height):
        wide = 1 + (foot - 1) * down // height
        left = int(4.5 + foot / 2 + lean * (1 - down / height)) - wide // 2
        ridge = left + (wide + 1) // 2
        for x in range(left, left + wide):
            bright = x < ridge
            wet = down < blood - 2 * abs(x - ridge)  # it has run furthest along the ridge
            p.dot(x, down + 1, RED[2 if bright or wide < 5 else 1] if wet else IRON[3 if bright else 1])
        p.dot(left, down + 1, IRON[4])
    return p.outline()


def row():
    """They stand before a second, darker row."""
    p = Picture(96, HEIGHT)
    for x, tall in [(-8, 31)] + [known[:2] for known in BLADES]:  # the last of them reaches into the next three units
        p.shape([(x + 2, HEIGHT), (x + 8, HEIGHT - tall * 0.7), (x + 14, HEIGHT)], IRON[0])
    for x, tall, lean, blood in BLADES:
        p.paste(blade(tall, lean, blood), x - 10, HEIGHT - tall - 1)
    p.box(0, HEIGHT - 5, 96, 5, (INK, IRON[1], IRON[2]))
    return p


def pierced(p, *numbers, down=12):
    """The points of a row's blades come out of what hangs on them."""
    p.outline()
    for number in numbers:
        x, tall, lean, blood = BLADES[number]
        top = HEIGHT - tall - 1
        p.paste(blade(tall, lean, blood).cut(0, 0, 21, down - top), x - 10, top)
        p.line([(x - 1, down), (x + 2, down)], RED[0])
        p.line([(x, down), (x, down + 4)], RED[1])
    return p


def pilgrim():
    """Who fell onto a row hangs on its second and third blade, in what is left of his cloak."""
    p = Picture(64, HEIGHT)
    p.shape([(17, 13), (24, 9), (34, 10), (43, 9), (50, 12), (48, 19), (38, 19), (30, 21), (22, 20), (17, 33), (13, 31), (10, 34), (9, 27),
             (13, 18)], ASH[1:4])
    p.line([(20, 14), (17, 22), (14, 28)], ASH[0])
    p.line([(33, 12), (35, 18)], ASH[1])
    p.shape([(41, 9), (49, 11), (48, 18), (46, 24), (44, 29), (42, 22), (43, 16)], RED[0:3])
    p.line([(33, 19), (32, 26), (34, 31)], BONE[2])
    p.line([(33, 31), (35, 33)], BONE[2])
    p.disc(53, 16, 5, BONE[1:4])
    p.box(53, 20, 5, 3, BONE[1:4])
    p.box(54, 15, 2, 3, INK)
    p.dot(57, 16, INK)
    return pierced(p, 1, 2)


def remains():
    """Of somebody who fell long ago: his skull on the third blade, a rag of his cloak on the second."""
    p = Picture(64, HEIGHT)
    p.shape([(17, 13), (23, 11), (29, 13), (30, 22), (27, 31), (25, 24), (22, 28), (20, 21), (17, 25)], ASH[1:4])
    p.disc(40, 17, 6, BONE[1:4])
    p.box(37, 21, 6, 5, BONE[1:4])
    p.box(36, 17, 3, 3, INK)
    p.box(41, 17, 3, 3, INK)
    p.line([(39, 23), (39, 25)], BONE[0])
    p.line([(41, 23), (41, 25)], BONE[0])
    return pierced(p, 1, 2)
