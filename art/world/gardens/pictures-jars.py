"""What stands in the court of jars: brine jars taller than houses, on whose lids one climbs, and the walk of briars."""
import random

import boards
from bulk import bough, model, oval
from paint import GOLD, INK, Picture
from world.gardens.pictures import CARVED, CRUST, drips

CLAYS = {"red": ["3c2228", "6c3c3c", "94584a", "c08464"], "blue": ["23283c", "3c4a64", "5c7488", "94acb4"],
         "ochre": ["40302c", "74583c", "a48450", "d4b478"]}
BRIAR = ["1d1520", "2f2230", "4a3444", "684c5c"]
ROSE = ("741420", "b82c34", "e8685c")


def jar(width, height, clay, seed, handles=True):
    """Its lid is flat, and carries who climbs there; see lid()."""
    p, tones, dice = Picture(width, height), CLAYS[clay], random.Random(seed)
    middle, neck, shoulder = width / 2, width * 0.2, height * 0.24
    if handles:
        for side in (-1, 1):
            x = middle + side * width * 0.27
            model(p, oval(p, x, shoulder, width * 0.15, height * 0.14) & ~oval(p, x, shoulder, width * 0.09, height * 0.09), tones, 3)
    belly = oval(p, middle, height * 0.56, width * 0.46, height * 0.36) | oval(p, middle, shoulder, neck, height * 0.3)
    rows, columns = p.grid()[1], p.grid()[0]
    foot = (abs(columns - middle) < width * 0.2 + (rows - height * 0.94) * 0.5) & (rows > height * 0.86)
    belly = model(p, belly | foot, tones, max(4, width // 14))
    top, low = round(height * 0.4), round(height * 0.68)
    for y in (top, low):
        p.fill(belly & (abs(rows - y) < 2), tones[0])
    for x in range(0, width, 10):  # a row of thorns between two bands
        p.shape([(x, low - 3), (x + 5, low - 12), (x + 10, low - 3)], tones[0], within=belly)
    for _ in range(5):             # salt that has sweated through
        x, y = middle + dice.uniform(-0.34, 0.34) * width, height * dice.uniform(0.3, 0.5)
        p.shape([(x - 5, y), (x + 6, y), (x + 1, y + dice.uniform(0.1, 0.24) * height)], tones[3], within=belly)
    p.outline()
    drips(p, middle - neck * 1.5, middle + neck * 1.5, 0, 11, CRUST[1], dice)
    return p


def lid():
    p = Picture(64, 12)
    p.box(-1, 3, 66, 8, (CARVED[0], CARVED[1], CARVED[3]))
    p.line([(0, 11), (63, 11)], INK)
    boards.edge(p, 0, 0, 64)
    return p


def weight(whole):
    """Hangs over the road in a golden net, and keeps a gate shut for as long as it is whole."""
    p = Picture(60, 66)
    tones = CLAYS["red"]
    if whole:
        belly = model(p, oval(p, 30, 42, 25, 22) | oval(p, 30, 18, 11, 12), tones, 5)
        p.box(16, 9, 28, 5, (tones[0], tones[2], tones[3]))
        for x in (8, 22, 38, 52):
            p.line([(30, 14), (x, 36), (30 + (x - 30) * 0.5, 62)], GOLD[2], within=belly)
        p.shape([(4, 36), (56, 36), (56, 40), (4, 40)], (GOLD[1], GOLD[2], GOLD[3]), within=belly)
    for x in (18, 42):
        p.line([(30, 0), (x, 12), (x + (x - 30) * 0.5, 20 if whole else 34)], GOLD[2])
    return p.outline()


def walk():
    """The side of a walk of trellises, five units high: four units of it, with the roses that hold it together."""
    p, dice = Picture(128, 160), random.Random(11)
    for x in (2, 66):
        p.box(x, 0, 7, 160, (BRIAR[1], CARVED[0], CARVED[1]))
    p.box(0, 12, 128, 5, (BRIAR[1], CARVED[0], CARVED[1]))
    for x in (34, 98):
        for side in (-1, 1):
            for high in (18, 34):
                p.line([(x + side * 28, high + 18), (x, high)], CARVED[0])
    for points in ([(5, 160), (30, 110), (-14, 70), (12, 20)], [(70, 160), (46, 120), (92, 60), (66, 14)], [(2, 30), (40, 60), (90, 6), (126, 30)]):
        bough(p, points, 3, 1.4, BRIAR, 6, 3)
    for _ in range(13):
        above, beside = (dice.uniform(0, 126), dice.uniform(16, 40)), (dice.choice((6, 70)) + dice.uniform(-8, 8), dice.uniform(40, 120))
        x, y = dice.choice((above, beside))
        p.disc(x, y, dice.choice((2.5, 3.5)), ROSE)
    return p


def draw():
    for name, picture in {"red": jar(150, 224, "red", 1), "blue": jar(112, 160, "blue", 2), "ochre": jar(80, 80, "ochre", 3, False)}.items():
        picture.save("world/gardens/jars/" + name, pivot=[0.5, 0])
    lid().save("world/gardens/jars/lid", pivot=[0, 1])
    weight(True).save("world/gardens/jars/weight", pivot=[0.5, 1])
    weight(False).save("world/gardens/jars/weight-broken", pivot=[0.5, 1])
    walk().save("world/gardens/jars/walk", pivot=[0, 1])
