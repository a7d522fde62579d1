"""The landmark of the bell's last fight: two colossal ringers kneel and still bear the yoke, though only the crown of
their bell hangs on it. They are as hazy as the clouds behind them, so that fighters stand out."""
import math

from bulk import bough, curve, mass, model, oval
from paint import Picture, inside

HAZE = ["2e4854", "3a5862", "4a6a70", "86a8a2"]
BELL = ["2a4a48", "35605a", "457468", "8cbca0"]


def ringer():
    """He faces right; his hands reach over the picture's edge."""
    p = Picture(240, 296)
    robe = mass(p, [(14, 296), (22, 232), (34, 168), (50, 118), (82, 100), (114, 112), (122, 156), (138, 196), (186, 216), (204, 250), (208, 296)], HAZE, 9)
    for fold in ([(60, 128), (44, 200), (38, 296)], [(80, 126), (70, 210), (74, 296)], [(98, 140), (104, 220), (128, 296)], [(118, 176), (150, 230), (172, 296)]):
        line = curve(fold)
        p.line(line, HAZE[0], within=robe)
        p.line([(x + 1, y) for x, y in line], HAZE[2], within=robe)
    ring = oval(p, 92, 70, 38, 38) & ~oval(p, 92, 70, 32, 32)
    for ray in range(12):
        x, y = math.cos(ray * math.pi / 6), math.sin(ray * math.pi / 6)
        ring |= inside([(92 + 35 * x - 3 * y, 70 + 35 * y + 3 * x), (92 + 50 * x, 70 + 50 * y), (92 + 35 * x + 3 * y, 70 + 35 * y - 3 * x)], 240, 296)
    model(p, ring, HAZE, 2)
    mass(p, [(66, 112), (68, 74), (80, 52), (100, 46), (116, 58), (122, 84), (112, 108), (92, 122)], HAZE, 6)
    mass(p, [(98, 66), (112, 66), (118, 84), (108, 100), (98, 94)], [HAZE[0]] * 2 + HAZE[:2], 2)
    for shift, tones in ((16, [HAZE[0]] + HAZE[:3]), (0, HAZE)):
        bough(p, [(84 + shift, 126), (150 + shift, 132), (156 + shift, 36)], 14, 8, tones)
        mass(p, [(138 + shift, 62), (170 + shift, 62), (176 + shift, 104), (150 + shift, 120)], tones, 4)
        model(p, oval(p, 156 + shift, 30, 11, 12), tones, 3)
    mass(p, [(6, 296), (10, 276), (214, 276), (218, 296)], HAZE, 4)
    return p


def bearers():
    p = Picture(560, 296)
    one = ringer()
    p.paste(one, 0, 0)
    p.paste(one, 320, 0, flip=True)
    mass(p, [(130, 14), (280, 6), (430, 14), (430, 27), (280, 22), (130, 27)], HAZE, 4)
    for x in (152, 172, 388, 408):
        p.box(x - 5, 10, 10, 20, HAZE[1:])
    for x in (262, 298):
        for y in range(20, 62, 10):
            model(p, oval(p, x, y, 4, 6) & ~oval(p, x, y, 1.5, 3), HAZE, 1)
    torn = [(334, 150), (322, 132), (312, 146), (300, 120), (286, 138), (276, 112), (262, 130), (250, 116), (240, 142), (228, 130), (222, 154)]
    crown = mass(p, [(226, 140), (232, 96), (246, 74), (266, 62), (294, 62), (314, 74), (328, 96), (334, 140), *torn], BELL, 7)
    for y in (92, 98):
        p.line([(220, y), (340, y)], BELL[0], within=crown)
    shard = mass(p, [(214, 296), (226, 262), (246, 232), (256, 244), (268, 222), (282, 240), (296, 228), (306, 256), (330, 270), (352, 296)], BELL, 6)
    for drop in (0, 8):
        p.line(curve([(214, 280 + drop), (280, 262 + drop), (352, 286 + drop)]), BELL[0], within=shard)
    return p


def draw():
    bearers().save("world/bell/bearers", pivot=[0.5, 0])
