"""What the bell's keeper throws and raises: rocks, waves, blades, fire, and her axe in the air."""
import math

from paint import FLAME, GOLD, IRON, LEATHER, RED, STONE, Picture

FOLDER = "bosses/veduzorude/"
ROCKS = {"night": ("2c3340", "566070", "a3adb4"), "dawn": ("4a3238", "85605a", "d6a888"), "day": (STONE[3], STONE[5], STONE[6])}
FUMES = ["2c5a30", "5aa040", "b4e060", "f4ffd0"]
FRAMES = 4


def rock_top(tones):
    p = Picture(32, 16)
    rock = p.shape([(1, 4), (5, 1), (20, 1), (27, 2), (31, 5), (31, 18), (1, 18)], tones)
    p.shape([(0, 0), (32, 0), (32, 4), (20, 6), (0, 5)], tones[2], within=rock)
    p.shape([(21, 6), (32, 4), (32, 16), (22, 16)], tones[0], within=rock)
    return p.outline()


def rock_body(tones):
    p = Picture(32, 64)
    rock = p.box(1, 0, 30, 64, tones[1])
    p.shape([(22, 0), (32, 0), (32, 64), (20, 64), (24, 30)], tones[0], within=rock)
    p.line([(1, 0), (1, 63)], tones[2])
    for crack in ([(2, 9), (10, 12), (15, 10)], [(22, 22), (13, 26), (12, 34)], [(2, 43), (9, 46)]):
        p.line(crack, tones[0])
    return p.outline()


def fire(width, height, frame, taper):
    """A column in four layers; its edges ripple upwards from frame to frame."""
    p = Picture(width, height)
    for layer, tone in enumerate(FLAME):
        top = layer * height * 0.06 + 4 * (frame % 2)

        def edge(side):
            for y in range(int(top), height + 4, 2):
                ripple = math.sin(y / 7 + frame * 2 * math.pi / FRAMES + side + layer) + 0.6 * math.sin(y / 17 + 2 * side)
                half = (width / 2 - 4) * (1 - 0.24 * layer) + 2.2 * ripple
                yield width / 2 + side * max(0, half) * min(1, max(0, y - top) / (height * taper)) ** 0.6, y
        p.shape([*edge(-1), *reversed([*edge(1)])], tone)
    return p


def wave(frame):
    """Splinters of light that burst from the floor."""
    p = Picture(40, 44)
    for scale, tone in ((1, FLAME[1]), (0.75, FLAME[2]), (0.45, FLAME[3])):
        for ray in range(-2, 3):
            length = (42 - 7 * abs(ray) - 6 * ((ray + frame) % 2)) * scale
            p.shape([(20 + ray * 4 - 5 * scale, 44), (20 + ray * (4 + 5 * scale), 44 - length), (20 + ray * 4 + 5 * scale, 44)], tone)
    return p


def blade(tones):
    """A crescent that flies to the right."""
    p = Picture(44, 58)
    for layer, tone in enumerate(tones):
        angles = [math.radians(degrees) for degrees in range(-90, 91, 10)]
        tall = 28 - 2 * layer
        front = [(16 + (26 - layer) * math.cos(a), 29 + tall * math.sin(a)) for a in angles]
        back = [(16 + (5 * layer + 4) * math.cos(a), 29 + tall * math.sin(a)) for a in reversed(angles)]
        p.shape(front + back, tone)
    for y, length in ((10, 12), (20, 18), (30, 13), (39, 19), (48, 11)):
        p.line([(20 - length, y), (20, y)], tones[1])
    return p


def lava_ball():
    p = Picture(32, 32)
    p.disc(16, 16, 15, FLAME[0])
    ball = p.disc(16, 16, 13, FLAME[1:])
    for crust in ([(6, 9), (14, 5), (15, 12), (9, 16)], [(19, 9), (27, 13), (25, 20), (18, 16)], [(10, 20), (17, 19), (20, 27), (12, 27)]):
        p.shape(crust, RED[:3], within=ball)
    return p


def thrown_axe():
    """It turns about its middle."""
    p = Picture(64, 64)
    p.box(2, 30, 50, 4, LEATHER[1:])
    for side in (-1, 1):
        def at(points):
            return [(x, 32 + side * y) for x, y in points]
        p.shape(at([(35, 2), (33, 10), (25, 17), (33, 24), (46, 24), (55, 17), (47, 10), (45, 2)]), IRON[1:4])
        p.shape(at([(25, 17), (33, 24), (46, 24), (55, 17), (45, 20), (34, 20)]), RED[3])
    p.box(34, 28, 12, 8, GOLD[1:])
    p.shape([(51, 29), (61, 32), (51, 35)], IRON[2:])
    return p.outline()


def draw():
    for time, tones in ROCKS.items():
        rock_top(tones).save(f"{FOLDER}rocks/{time}-top", pivot=[0.5, 1])
        rock_body(tones).save(f"{FOLDER}rocks/{time}-body", pivot=[0.5, 1])
    for frame in range(FRAMES):
        fire(44, 320, frame, 0.15).save(f"{FOLDER}pillar/{frame + 1}", pivot=[0.5, 0])
        fire(38, 150, frame, 0.5).save(f"{FOLDER}blast/{frame + 1}", pivot=[0.5, 0])
    for frame in range(2):
        wave(frame).save(f"{FOLDER}wave/{frame + 1}", pivot=[0.5, 0])
    for name, picture in {"flame-blade": blade(FLAME), "noxious-blade": blade(FUMES), "lava-ball": lava_ball(), "thrown-axe": thrown_axe()}.items():
        picture.save(FOLDER + name)
