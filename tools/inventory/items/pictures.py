"""What the player can own, as pop-ups and the inventory show it: 32 by 32 pixels, lit from the upper left."""
from paint import BONE, CLOTH, GOLD, INK, IRON, Picture, colour


def key():
    p = Picture(32, 32)
    p.disc(9.5, 9.5, 6.5, (IRON[1], IRON[2], IRON[4]))
    p.erase(hole(p, 9.5, 9.5, 3))
    p.shape([(13, 15), (15, 13), (28, 26), (26, 28)], (IRON[1], IRON[3], IRON[4]))
    p.shape([(24, 22), (27, 19), (29, 21), (26, 24)], (IRON[1], IRON[2], IRON[3]))
    p.shape([(20, 18), (22, 16), (24, 18), (22, 20)], (IRON[1], IRON[2], IRON[3]))
    p.dot(4, 13, GOLD[1])
    p.dot(5, 14, GOLD[1])
    return p.outline()


def hole(p, x, y, radius):
    ring = Picture(p.width, p.height)
    return ring.disc(x, y, radius, INK)


def bead():
    p = Picture(32, 32)
    p.line([(16, 1), (15, 7)], CLOTH[3])
    p.line([(16, 24), (17, 30)], CLOTH[3])
    p.disc(16, 16, 9.5, (BONE[0], BONE[2], BONE[3]))
    p.disc(13, 12.5, 2.2, BONE[4] if len(BONE) > 4 else BONE[3])
    for x, y in ((20, 13), (21, 14), (21, 15), (19, 20), (20, 21)):
        p.dot(x, y, BONE[1])
    p.line([(14, 7), (18, 7)], GOLD[2])
    p.line([(14, 24), (18, 24)], GOLD[1])
    return p.outline()


def tears():
    p = Picture(32, 32)
    for x, y, size in ((11, 15, 5), (21, 12, 4), (19, 23, 3.4)):
        p.disc(x, y, size, (IRON[2], IRON[4], BONE[3]))
        p.shape([(x - size * 0.7, y - size * 0.6), (x, y - size * 2.2), (x + size * 0.7, y - size * 0.6)], (IRON[2], IRON[4], BONE[3]))
        p.dot(x - size / 3, y - size / 4, BONE[3])
    return p.outline()


def draw():
    for name, picture in {"key": key(), "bead": bead(), "tears": tears()}.items():
        picture.save("inventory/items/" + name)
