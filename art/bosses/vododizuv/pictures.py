"""The three-faced giant: a mountain of cloth with three masks of bone, which rage, weep and sneer."""
import math

from bulk import bough, curve, mass, model, oval
from paint import BONE, FLAME, GOLD, INK, IRON, Picture

MANTLE = ["34101c", "601e2a", "8a343c", "c8705c"]
TEAR = ("3c78b4", "70d0ff", "e8fcff")
BILE = ("4c8c30", "b0f070", "f0ffd0")
SIZE = (100, 148)


def mirrored(points):
    return [(SIZE[0] - x, y) for x, y in points]


# For each face: the left eye, the left brow, the mouth, and the light that they give.
FACES = {
    "wrath": ([(20, 58), (43, 69), (40, 75), (24, 71)], [(15, 47), (46, 61), (45, 66), (15, 54)],
              [(32, 108), (42, 102), (58, 102), (68, 108), (66, 126), (34, 126)], FLAME[1:]),
    "grief": ([(19, 72), (39, 61), (43, 70), (30, 76)], [(14, 63), (42, 48), (44, 53), (16, 67)],
              [(34, 126), (39, 111), (50, 106), (61, 111), (66, 126), (50, 120)], TEAR),
    "scorn": ([(19, 71), (30, 62), (43, 71), (30, 69)], [(15, 58), (28, 48), (44, 57), (28, 53)],
              [(23, 98), (38, 107), (62, 107), (77, 98), (66, 121), (50, 127), (34, 121)], BILE),
}


def face(name, bone=BONE, gold=GOLD):
    eye, brow, mouth, light = FACES[name]
    p = Picture(*SIZE)
    half = [(50, 22), (24, 26), (11, 42), (8, 76), (14, 104), (30, 134), (42, 145), (50, 146)]
    skull = p.shape(half + mirrored(half)[::-1], (bone[1], bone[2], bone[3]))
    p.shape([(80, 26), (96, 40), (96, 110), (60, 148), (56, 146), (78, 108), (84, 72)], bone[1], within=skull)
    p.shape([(22, 36), (48, 32), (46, 44), (18, 46)], bone[3], within=skull)
    for side in (lambda points: points, mirrored):
        p.shape(side([(15, 62), (30, 55), (46, 62), (45, 78), (28, 82), (17, 76)]), bone[1])
        p.shape(side([(14, 86), (27, 92), (29, 108), (21, 104)]), bone[1], within=skull)
        p.shape(side(eye), INK)
        p.shape(side(brow), bone[0])
        if name == "grief":
            p.shape(side([(28, 76), (32, 76), (31, 112), (29, 116)]), light[0])
    p.shape([(47, 60), (53, 60), (59, 95), (50, 99), (41, 95)], (bone[0], bone[2], bone[3]))
    hole = p.shape(mouth, INK)
    for x in range(26, 76, 7) if name != "grief" else ():
        p.shape([(x, 98), (x + 6, 98), (x + 3, 114)], bone[3], within=hole)
    p.line([(62, 34), (59, 42), (64, 48), (60, 56)], bone[0])
    p.shape([(12, 38), (6, 10), (24, 24), (30, 4), (42, 20), (50, 1), (58, 20), (70, 4), (76, 24), (94, 10), (88, 38), (50, 31)], gold[1:])
    if bone is BONE:
        p.disc(50, 23, 5, light)
    return p.outline()


def lit(name):
    eye, _, mouth, light = FACES[name]
    p = Picture(*SIZE)
    for x in (31, 69):
        p.disc(x, 68, 19, light[1] + "50")
        p.disc(x, 68, 13, light[1] + "a0")
    for hole in (eye, mirrored(eye), mouth):
        p.shape(hole, (light[1], light[2], light[1]))
    return p


def effigy():
    p = Picture(SIZE[0], 260)
    for x in (30, 70):
        p.line([(x, 0), (x, 70)], IRON[2])
    p.paste(face("grief", IRON[:2] + ["4a5266", "5c667c"], IRON[:2] + ["4a5266", "5c667c"]), 0, 56)
    return p


def mantle():
    """Its folds fall from the hood; in the dark behind the faces wait others that nobody has woken."""
    p = Picture(330, 400)
    body = mass(p, curve([(176, 2), (250, 6), (318, 90), (312, 160)], 16) + curve([(312, 160), (296, 230), (264, 280), (272, 399)], 12) +
                [(2, 399)] + curve([(2, 399), (26, 250), (16, 60), (176, 2)], 24), MANTLE, 12)
    for fold in range(11):
        top, foot = 70 + fold * 21, -6 + fold * 29
        left, right = curve([(top, 170), (top - 10, 270), (foot, 400)], 12), curve([(top + 3, 170), (top + 4, 270), (foot + 15, 400)], 12)
        p.shape(left + right[::-1], MANTLE[0], within=body)
        p.line([(x + 1, y) for x, y in right], MANTLE[2], within=body)
        p.line([(x + 2, y) for x, y in right], MANTLE[2], within=body)
    for y in (352, 380):
        p.shape([(0, y), (300, y), (300, y + 5), (0, y + 5)], GOLD[1], within=body)
    for x in range(8, 280, 22):
        p.shape([(x, 369), (x + 7, 360), (x + 14, 369), (x + 7, 378)], GOLD[2], within=body)
    hood = model(p, oval(p, 176, 120, 122, 106) & body, MANTLE, 9)
    for rib in range(16):
        turn = rib * math.pi / 8 + 0.2
        p.line([(176 + 100 * math.cos(turn), 120 + 86 * math.sin(turn)), (176 + 121 * math.cos(turn + 0.06), 120 + 105 * math.sin(turn + 0.06))], MANTLE[0], within=hood)
    model(p, oval(p, 176, 120, 104, 89), GOLD, 2)
    dark = p.fill(oval(p, 176, 120, 100, 85), "140810")
    p.fill(dark & ~oval(p, 180, 126, 98, 83), "2c1018")
    for x, y in ((112, 64), (176, 46), (238, 64)):
        p.fill(oval(p, x, y, 15, 20) & dark, "24101a")
        for side in (-5, 5):
            p.fill(oval(p, x + side, y - 2, 3, 2), "5c2028")
    return p.outline()


def arm():
    p = Picture(190, 84)
    for knuckle, tip in (((150, 20), (184, 14)), ((160, 34), (188, 32)), ((156, 50), (182, 56)), ((136, 56), (156, 68))):
        bough(p, [(118, 38), knuckle, tip], 6, 1.8, BONE)
    mass(p, [(84, 28), (120, 24), (140, 32), (138, 48), (118, 54), (84, 48)], BONE, 3)
    sleeve = mass(p, curve([(2, 16), (50, 4), (98, 14)], 12) + curve([(98, 14), (112, 50), (92, 82)], 8) + curve([(92, 82), (60, 58), (2, 56)], 12), MANTLE, 5)
    for start, middle, end in (((6, 28), (50, 22), (88, 76)), ((8, 40), (40, 40), (74, 70)), ((20, 18), (60, 12), (100, 50))):
        p.line(curve([start, middle, end]), MANTLE[0], within=sleeve)
        p.line([(x, y + 1) for x, y in curve([start, middle, end])], MANTLE[2], within=sleeve)
    bough(p, [(98, 13), (113, 50), (91, 81)], 3.5, 3.5, GOLD)
    return p.outline()


def flames(width, edges):
    """A band of fire that repeats upwards. `edges` gives each tone's left and right side."""
    p = Picture(width, 64)
    for turn, (tone, left, right) in enumerate(edges):
        for y in range(64):
            lick = 3 * math.sin(y * math.pi / 16 + turn) + 2 * math.sin(y * math.pi / 8 + 2 * turn)
            p.box(left and left - lick, y, right + lick - (left and left - lick), 1, tone)
    return p


def tear():
    p = Picture(24, 30)
    p.shape([(12, 1), (19, 15), (5, 15)], TEAR[1])
    p.disc(12, 18, 9, TEAR)
    p.disc(9, 16, 2.5, TEAR[2])
    return p.outline(TEAR[2])


def tooth():
    p = Picture(24, 12)
    p.shape([(1, 1), (10, 2), (23, 6), (10, 10), (1, 11), (4, 6)], BILE)
    return p.outline()


def cut():
    p = Picture(260, 30)
    p.shape([(0, 6), (130, 6), (260, 24), (130, 22)], ("9ce8dc", "f0fff8", "9ce8dc"))
    return p


def omen():
    p = Picture(56, 56)
    p.disc(28, 28, 27, "ffffffc0")
    p.erase(Picture(56, 56).disc(28, 28, 25, INK))
    return p


def draw():
    name = "bosses/vododizuv/"
    for mood in FACES:
        face(mood).save(name + mood)
        lit(mood).save(name + mood + "-lit")
    mantle().save(name + "mantle", pivot=[0.533, 0.7])
    arm().save(name + "arm", pivot=[0.1, 0.55])
    flames(56, [(FLAME[0], 5, 51), (FLAME[1], 10, 46), (FLAME[2], 16, 40), (FLAME[3], 23, 33)]).save(name + "column")
    flames(96, [(FLAME[2], 0, 91), (FLAME[1], 0, 86), (FLAME[0], 0, 78), ("30080c", 0, 66)]).save(name + "wake")
    for draw_it in (effigy, tear, tooth, cut, omen):
        draw_it().save(name + draw_it.__name__)
