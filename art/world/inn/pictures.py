"""The inn of the Lantern Market: a panelled room, and the counter that everybody owes something at."""
import random

from paint import FLAME, GOLD, INK, IRON, LINEN, RED, Picture
from world.market.pictures import plaster

# Greyer and darker than the boards that are played on.
OAK = ("241815", "3a2822", "503a30", "6a5040")
GLASS = (("22403a", "3f7a6a", "7cc0a0"), tuple(RED[0:3]), ("4d2c14", "94602a", "dba043"), tuple(IRON[1:4]))


def shelf(p, x, y, width, seed):
    """Jugs, plates and bottles on a board."""
    dice = random.Random(seed)
    at = x + 4
    while at < x + width - 12:
        tones, wide = dice.choice(GLASS), dice.choice((6, 7, 9))
        tones = tones[0], tones[0], tones[1]
        high = dice.randrange(9, 19)
        if wide == 9:
            p.disc(at + 6, y - 7, 6.5, ("5a4434", "70563c", "8c7048"))
            at += 5
        else:
            p.box(at, y - high + 5, wide, high - 5, tones)
            p.box(at + wide // 2 - 1, y - high, 2, 6, tones[0])
        at += wide + dice.randrange(3, 9)
    p.box(x, y, width, 3, OAK[0:3])


def wall():
    """Nine units high: panels to a man's chest, plaster above them, and the beams of the floor upstairs."""
    p = plaster(256, 288, 4)
    p.pixels[..., :3] = (p.pixels[..., :3] * 0.82).astype("uint8")
    for x in (0, 128, 256):
        p.box(x - 6, 26, 12, 200, OAK[0:3])
        for side in (-1, 1):
            p.shape([(x + side * 6, 62), (x + side * 34, 28), (x + side * 34, 38), (x + side * 6, 74)], OAK[1])
    shelf(p, 24, 148, 80, 3)
    shelf(p, 152, 148, 80, 9)
    p.box(-2, 12, 260, 18, OAK[0:3])
    for x in range(16, 256, 32):
        p.box(x - 6, -1, 12, 16, (OAK[0], OAK[1], OAK[3]))
    p.box(0, 212, 256, 76, "5a4032")
    for x in range(0, 256, 32):
        p.box(x + 4, 222, 24, 52, ("6a4c3a", "4e382d", OAK[1]))
    p.box(-2, 208, 260, 7, OAK[1:4])
    p.box(-2, 280, 260, 9, OAK[0:3])
    return p


def bar():
    """A landmark, 6.5 units tall: casks above bottles above the counter, below the house's sign."""
    p = Picture(232, 208)
    p.box(6, 30, 220, 178, OAK[0])
    for x in (4, 220):
        p.box(x, 24, 9, 184, OAK[1:4])
    for x in (44, 92, 140, 188):
        p.disc(x, 52, 20, (OAK[0], OAK[2], OAK[3]))
        p.disc(x, 52, 14, (OAK[2], OAK[1], OAK[1]))
        p.box(x - 2, 58, 4, 9, GOLD[1:4])
    p.box(8, 74, 216, 5, OAK[1:4])
    for y, seed in ((104, 1), (134, 6)):
        shelf(p, 14, y, 204, seed)
    p.box(4, 148, 224, 8, ("4a3a30", "6a5444", "8c745c"))
    p.box(10, 156, 212, 52, OAK[1:4])
    for x in range(16, 216, 34):
        p.box(x, 164, 28, 36, (OAK[3], OAK[2], OAK[1]))
    for x in (48, 150, 162):
        p.box(x, 139, 8, 9, IRON[1:4])
        p.box(x + 1, 137, 6, 3, LINEN[3])
    p.box(192, 137, 4, 11, LINEN[3])
    p.box(193, 133, 2, 4, FLAME[2])
    p.shape([(86, 1), (146, 1), (150, 24), (82, 24)], ("22302e", "34504a", "4a6a5c"))
    p.disc(116, 12, 8, GOLD[1:4])
    p.box(115, 6, 2, 12, INK)
    return p.outline()


def draw():
    wall().save("world/inn/wall", pivot=[0, 1])
    bar().save("world/inn/bar", pivot=[0.5, 0])
