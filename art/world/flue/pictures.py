"""The foundry's great flue: the fire that climbs it, and the three mourners on the wall of its porch."""
import math
import random

from bosses.anguish.pictures import face
from bulk import mass, model, oval
from paint import FLAME, Picture
from world.foundry.pictures import BRONZE, GIRDER, MELT, SOOT
from world.tannery.pictures import bricks


def flames():
    """Repeats sideways; below it all is the last of its tones."""
    p = Picture(128, 160)
    for layer, tone in enumerate(MELT):
        tips = [(x, 4 + layer * 11 + 26 * abs(math.sin((x + layer * 13) * math.pi / 32)) ** 0.6 + 5 * math.sin(x * math.pi / 64 + layer)) for x in range(129)]
        p.shape(tips + [(128, 160), (0, 160)], tone)
    return p


def wall():
    """Eight units high, so that two fit into a piece of the shaft: an iron hoop every four, and rungs for the sweeps."""
    p, dice = bricks(128, 256, SOOT, 4), random.Random(2)
    for x in range(4, 128, 17):
        y = dice.randrange(0, 190)
        p.shape([(x, y), (x + 7, y), (x + 4, y + dice.randrange(24, 60))], "483a3a")
    for y in (20, 148):
        p.box(-2, y, 132, 13, ("362c31", "463a3f", "64504b"))
        for x in range(8, 128, 16):
            p.dot(x, y + 6, "806860")
    for y in range(6, 256, 16):
        p.box(54, y, 20, 3, ("2c2428", "50434a", "6a5650"))
    return p


def vent():
    p = Picture(56, 72)
    mass(p, [(3, 70), (3, 24), (14, 7), (28, 1), (42, 7), (53, 24), (53, 70)], SOOT, 3)
    mouth = p.shape([(11, 64), (11, 27), (19, 14), (28, 10), (37, 14), (45, 27), (45, 64)], "30181a")
    p.shape([(0, 54), (56, 54), (56, 72), (0, 72)], "6a2418", within=mouth)
    for x in (18, 27, 36):
        p.shape([(x, 0), (x + 3, 0), (x + 3, 72), (x, 72)], GIRDER, within=mouth)
    return p


def strut():
    """Holds a board from below."""
    p = Picture(26, 26)
    p.shape([(0, 0), (26, 0), (15, 20), (15, 26), (11, 26), (11, 20)], GIRDER)
    p.erase(oval(p, 13, 8, 4, 4))
    return p


def mourners():
    p, dull = Picture(176, 220), ["32201c", *BRONZE]
    mass(p, [(6, 219), (20, 70), (50, 20), (88, 2), (126, 20), (156, 70), (170, 219)], SOOT, 6)
    for x, y in ((52, 112), (124, 112), (88, 58)):
        model(p, oval(p, x, y, 29, 36), ["241c1e", "2c2122", "2c2122", "46322c"], 3)
        face(p, x, y, dull, 2.4)
    for x in (40, 63, 112, 135):
        p.line([(x, 150), (x, 160 + x % 37)], FLAME[0])
    return p


def draw():
    wall().save("world/flue/wall", pivot=[0, 1])
    flames().save("world/flue/flames", pivot=[0.5, 1])
    strut().save("world/flue/strut", pivot=[0.5, 1])
    for name, picture in {"vent": vent(), "mourners": mourners()}.items():
        picture.save("world/flue/" + name, pivot=[0.5, 0])
