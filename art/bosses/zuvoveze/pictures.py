"""The first who went up: a white veil under a wax seal, and behind it a ring of the swords of those who followed her.
Unsealed she is bareheaded, and ring and blade burn blue. Also what stands in her field."""
import math

import limbs
from bulk import bough, curve, four_limbs, mass, model, oval
from paint import BONE, GOLD, INK, IRON, RED, STONE, Picture

SILVER = ["2a2c3c", "666e88", "aab4c8", "f4f6f0"]
NIGHT = ["10101c", "1e2038", "323858", "566490"]
VEIL = ["5c5468", "a8a0ac", "e0dad4", "fffaf0"]
GLOW = ["3058c8", "60a8ff", "b8e4ff", "ffffff"]


def trunk(sealed):
    p = Picture(32, 42)
    plate = mass(p, [(11, 40), (11, 28), (4, 14), (6, 5), (16, 2), (26, 5), (30, 15), (22, 28), (22, 40)], SILVER, 3)
    p.line(curve([(19, 5), (23, 16), (17, 38)]), SILVER[0] if sealed else GLOW[1], within=plate)
    if sealed:
        p.shape([(4, 8), (8, 5), (25, 28), (21, 32)], RED[:3], within=plate)
    return p.outline()


def head(sealed):
    p = Picture(26, 30)
    if sealed:
        mass(p, [(3, 28), (5, 10), (12, 1), (19, 9), (23, 22), (17, 28)], VEIL, 3)
        p.box(5, 12, 16, 2, RED[1])
        p.box(17, 17, 2, 9, RED[1])
        p.disc(17.5, 14, 4.2, RED[1:])
        p.dot(17, 13, GOLD[3])
    else:
        mass(p, [(9, 28), (8, 12), (20, 10), (22, 19), (19, 25), (15, 25), (15, 28)], BONE, 2)
        mass(p, [(2, 26), (4, 11), (10, 6), (18, 6), (22, 12), (14, 13), (11, 24)], VEIL, 2)
        p.box(16, 15, 5, 3, INK)
        p.box(17, 16, 3, 1, GLOW[2])
    return p.outline()


def ring(sealed):
    p, tones = Picture(68, 68), IRON[1:] if sealed else GLOW
    for step, degrees in enumerate(range(-10, 220, 32)):
        x, y = math.cos(math.radians(degrees)), -math.sin(math.radians(degrees))
        far = 32 if step % 2 else 26
        bough(p, [(34 + 13 * x, 34 + 13 * y), (34 + far * x, 34 + far * y)], 2.2, 0.6, tones)
        p.line([(34 + 17 * x - 3 * y, 34 + 17 * y + 3 * x), (34 + 17 * x + 3 * y, 34 + 17 * y - 3 * x)], GOLD[2])
    p.fill(oval(p, 34, 34, 14, 14) & ~oval(p, 34, 34, 12, 12), GOLD[2])
    return p.outline()


def hips():
    p = Picture(34, 36)
    cloth = mass(p, [(11, 2), (23, 2), (31, 30), (24, 26), (19, 34), (13, 27), (2, 32)], NIGHT, 3)
    p.shape([(17, 5), (22, 5), (25, 30), (19, 34)], VEIL[1:], within=cloth)
    mass(p, [(10, 1), (24, 1), (25, 6), (9, 6)], GOLD, 1)
    return p.outline()


def veil(sealed):
    p = Picture(30, 88)
    hem = [(27, 70), (21, 86), (16, 72), (10, 84), (2, 74)] if sealed else [(22, 50), (19, 68), (15, 46), (9, 60), (8, 38)]
    cloth = mass(p, [(18, 1), (27, 2), *hem, (11, 24)], VEIL if sealed else GLOW[1:] + ["ffffff"], 3)
    for x in (10, 20):
        p.line(curve([(22, 6), (x + 3, 30), (x, 74)]), VEIL[0] if sealed else GLOW[0], within=cloth)
    return p.outline()


def sword(sealed):
    p = Picture(92, 18)
    bough(p, [(3, 9), (18, 9)], 1.6, 1.6, NIGHT)
    p.shape([(19, 6.4), (78, 7), (91, 9), (78, 11), (19, 11.6)], (SILVER if sealed else GLOW)[1:])
    p.box(17, 1, 3, 16, GOLD[1:])
    p.disc(3.5, 9, 2.6, GOLD[1:])
    return p.outline()


def empty_grave():
    """A ring of great swords on a standing stone, with the broken likeness of her seal."""
    p = Picture(230, 240)
    for degrees in range(0, 181, 20):
        x, y = math.cos(math.radians(degrees)), -math.sin(math.radians(degrees))
        far = 108 if degrees % 40 else 90
        bough(p, [(115 + 44 * x, 114 + 44 * y), (115 + far * x, 114 + far * y)], 6, 1, STONE[1:5])
        bough(p, [(115 + 60 * x - 11 * y, 114 + 60 * y + 11 * x), (115 + 60 * x + 11 * y, 114 + 60 * y - 11 * x)], 2, 2, STONE[1:5])
    model(p, oval(p, 115, 114, 50, 50) & ~oval(p, 115, 114, 38, 38), STONE[1:5], 3)
    stone = mass(p, [(92, 226), (99, 156), (131, 156), (138, 226)], STONE[2:6], 5)
    p.line([(112, 158), (119, 176), (110, 192), (117, 214)], STONE[0], within=stone)
    mass(p, [(66, 240), (72, 222), (158, 222), (164, 240)], STONE[1:5], 3)
    return p.outline()


def keyholes():
    p = Picture(26, 76)
    mass(p, [(2, 76), (3, 8), (13, 1), (23, 8), (24, 76)], STONE[2:6], 3)
    for y in range(16, 64, 14):
        p.disc(13, y, 5.5, GOLD[1:])
        p.disc(13, y - 1, 1.8, INK)
        p.box(12, y, 2, 4, INK)
    return p.outline()


def wave():
    p = Picture(30, 44)
    model(p, oval(p, 8, 22, 21, 21) & ~oval(p, -4, 22, 23, 25), GLOW, 3)
    return p


def draw():
    for folder, sealed in (("bosses/zuvoveze", True), ("bosses/zuvoveze-unsealed", False)):
        limbs.save(folder, {
            "trunk": trunk(sealed), "head": head(sealed), "ring": ring(sealed), "hips": hips(), "veil": veil(sealed), "sword": sword(sealed),
            **four_limbs((5, 3, 20, SILVER, GOLD), (3, 3, 20, NIGHT, SILVER, SILVER), (5, 3, 28, NIGHT), (4, 3, 28, SILVER, GOLD), (16, 6, SILVER))})
    wave().save("bosses/zuvoveze/wave")
    empty_grave().save("world/hill/empty-grave", pivot=[0.5, 0])
    keyholes().save("world/hill/keyholes", pivot=[0.5, 0])
