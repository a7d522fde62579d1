"""Houses that break the square's row: a timbered one that turns its gable to the street, and the chandlers' tower."""
import math

import scenery
from paint import FLAME, INK, WOOD, Picture
from world.market.pictures import COBBLES, PLASTER, TILES, paper_lantern, plaster

LIME = ("5c4a54", "7c6668", "94807a")  # plaster that took no ochre
BEAM = ("2a1e22", "42302e", "5c4640")  # greyer than the boards that are played on
SLATE = ("2c2838", "403a4e", "585068")


def window(p, x, y, wide, high, lit=True):
    p.box(x - 2, y - 2, wide + 4, high + 4, BEAM)
    p.box(x, y, wide, high, (FLAME[1], FLAME[2], FLAME[2]) if lit else INK)
    for pane in range(8, wide, 9):
        p.line([(x + pane, y), (x + pane, y + high - 1)], WOOD[1])
    for pane in range(9, high, 10):
        p.line([(x, y + pane), (x + wide - 1, y + pane)], WOOD[1])


def gable():
    """Seven units tall; each floor leans out over the one below."""
    p = Picture(206, 226)
    p.box(23, 110, 160, 116, LIME)
    p.paste(scenery.fieldstones(160, 22, COBBLES, 3, 10), 23, 204)
    p.box(15, 66, 176, 52, LIME)
    p.shape([(15, 68), (103, 6), (191, 68)], LIME)
    for x in (15, 55, 97, 139, 181):
        p.box(x, 66, 10, 52, BEAM)
    for x, lean in ((23, 1), (173, -1)):
        p.box(x, 118, 10, 90, BEAM)
        p.shape([(x + 5 + lean * 5, 150), (x + 5 + lean * 30, 120), (x + 5 + lean * 38, 120), (x + 5 + lean * 5, 162)], BEAM)
    for y in (62, 114):
        p.box(11, y, 184, 9, BEAM)
    p.box(62, 142, 82, 46, BEAM)  # the shop is shut
    for x in range(66, 140, 19):
        p.box(x, 146, 17, 38, ("3a3440", "4a4450", "5c5662"))
        for y in range(151, 182, 6):
            p.box(x + 3, y, 11, 2, "3a3440")
    p.box(58, 188, 90, 5, BEAM)
    p.box(99, 20, 8, 44, BEAM)
    for side in (-1, 1):
        p.shape([(103 + side * 4, 50), (103 + side * 44, 62), (103 + side * 32, 62), (103 + side * 4, 56)], BEAM)
        p.shape([(103, 0), (103, 12), (103 + side * 92, 80), (103 + side * 103, 80), (103 + side * 103, 74)], SLATE)
        window(p, 103 + side * 58 - 10, 78, 20, 28, side > 0)
        window(p, 103 + side * 21 - 10, 78, 20, 28)
    window(p, 97, 30, 12, 18)
    return p.outline()


def tower():
    """Nine units tall. A candle burns in it for ships that no longer come."""
    p = Picture(140, 290)
    body = plaster(92, 196, 5)
    p.paste(body, 24, 94)
    p.box(108, 94, 8, 196, PLASTER[0])
    p.paste(scenery.fieldstones(92, 40, COBBLES, 6, 11), 24, 250)
    for x in (24, 100):
        for y in range(96, 250, 20):
            p.box(x + (0 if x < 50 else y // 20 % 2 * 5), y, 16 - y // 20 % 2 * 5, 10, COBBLES[1:4])
    p.shape([(10, 96), (70, 16), (130, 96)], TILES)
    for x in range(16, 130, 7):
        p.line([(70, 16), (x, 96)], TILES[0], within=p.mask)
    p.box(14, 94, 112, 8, BEAM)
    p.box(68, 4, 4, 16, WOOD[1])
    for y in (112, 172):
        window(p, 58, y, 24, 34, y < 150)
        p.shape([(56, y - 2), *[(70 - 15 * math.cos(step * math.pi / 10), y - 2 - 13 * math.sin(step * math.pi / 10)) for step in range(11)], (84, y - 2)], COBBLES[1:4])
    p.box(42, 152, 56, 6, BEAM)
    for x in range(44, 98, 9):
        p.box(x, 140, 3, 12, BEAM)
    p.box(40, 137, 60, 4, BEAM)
    paper_lantern(p, 108, 110, 1)
    return p.outline()


def draw():
    gable().save("world/market/gable-house", pivot=[0.5, 0.01])
    tower().save("world/market/tower-house", pivot=[0.5, 0.01])
