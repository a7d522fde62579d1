"""Two landmarks: the wheel that stirs the tannery's lime, and the cracked brine jar of the salt gardens."""
import math

from bulk import mass, model, oval
from paint import INK, Picture

STAVE = ["1c1816", "332a24", "4a3e34", "66594a"]
LIME = ["4c5a4c", "6f8470", "93a88e", "b4c4a8"]
CLAY = ["3c2a30", "5c4044", "7c5852", "9c7868"]
SALT = ["77748a", "9a98ac", "bcbccc", "dcdce4"]


def wheel():
    p = Picture(232, 232)
    for turn in range(0, 360, 30):
        def at(far, aside):
            c, s = math.cos(math.radians(turn)), math.sin(math.radians(turn))
            return 116 + far * c - aside * s, 116 + far * s + aside * c
        mass(p, [at(8, -4), at(100, -3), at(100, 3), at(8, 4)], STAVE, 2)
        mass(p, [at(92, -11), at(114, -13), at(114, 13), at(92, 11)], STAVE, 3)
        mass(p, [at(106, -13), at(115, -13), at(115, 13), at(109, 13), at(103, 2)], LIME, 2)
    for outer, inner in ((96, 86), (54, 48), (16, 5)):
        model(p, oval(p, 116, 116, outer, outer) & ~oval(p, 116, 116, inner, inner), STAVE, 2)
    p.outline().save("world/limepits/wheel")


def jar():
    p = Picture(200, 240)
    for x in (48, 132):
        model(p, oval(p, x, 62, 26, 34) & ~oval(p, x, 62, 16, 24), CLAY, 3)
    belly = model(p, oval(p, 90, 152, 78, 90) | oval(p, 90, 50, 30, 44) | oval(p, 90, 12, 44, 10), CLAY, 12)
    for y in (108, 118):
        p.line([(x, y + x // 8 % 2 * 6) for x in range(0, 200, 8)], CLAY[0], within=belly)
    p.line([(104, 22), (98, 60), (116, 92), (108, 128), (128, 150)], INK, within=belly)
    p.shape([(118, 146), (140, 138), (156, 160), (146, 184), (122, 176)], INK)
    mass(p, [(122, 170), (142, 158), (156, 172), (170, 212), (199, 240), (70, 240), (112, 214)], SALT, 5)
    mass(p, [(46, 10), (70, 1), (112, 1), (134, 10), (126, 26), (118, 15), (92, 17), (84, 34), (76, 16), (56, 20)], SALT, 3)
    p.outline().save("world/limepits/great-jar", pivot=[0.5, 0])


def draw():
    wheel()
    jar()
