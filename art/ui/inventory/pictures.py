"""The cells of the inventory and the frames that mark the selection."""
from paint import CLOTH, GOLD, INK, RED, STONE, Picture


def cell(rim, ground):
    p = Picture(36, 36)
    p.box(0, 0, 36, 36, INK)
    p.box(1, 1, 34, 34, rim)
    p.box(2, 2, 32, 32, ground)
    return p


def shut():
    p = cell(STONE[1], INK)
    p.line([(12, 12), (23, 23)], STONE[2])
    p.line([(23, 12), (12, 23)], STONE[2])
    return p


def frame(tone, corner):
    p = Picture(40, 40)
    p.line([(1, 1), (38, 1), (38, 38), (1, 38), (1, 1)], tone)
    for x in (0, 31):
        for y in (0, 37):
            p.box(x, y, 9, 3, corner)
            p.box(y, x, 3, 9, corner)
    return p


def draw():
    pictures = {"cell-empty": cell(STONE[2], CLOTH[0]), "cell-full": cell(STONE[4], CLOTH[2]), "cell-shut": shut(),
                "cell-worn": cell(GOLD[2], RED[1]), "frame": frame(GOLD[3], "fff4c4"), "frame-remove": frame(RED[3], GOLD[3])}
    for name, picture in pictures.items():
        picture.save("ui/inventory/" + name)
