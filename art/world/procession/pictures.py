"""What the procession left in the tannery's yard: its standards, and the drain out of which the worm came for it."""
import math

from paint import BONE, GOLD, INK, IRON, RED, Picture, inside, moved
from world.tannery.pictures import BRICK, LIQUOR, SLIME, WET, bricks


def standard():
    """A landmark, 8 units tall: a cross of lances under a bell, with a torn cloth."""
    p = Picture(120, 260)
    p.box(57, 18, 6, 242, IRON[0:3])
    p.box(12, 48, 96, 5, IRON[0:3])
    for x in (12, 108):
        p.shape([(x - 4, 48), (x, 34), (x + 4, 48)], GOLD[1:4])
    p.shape([(50, 18), (60, 1), (70, 18)], GOLD[1:4])
    hem = [(102 - across, 190 + 22 * math.sin(across * 0.31) - abs(across - 42) * 0.7) for across in range(0, 85, 6)]
    cloth = p.shape([(18, 54), (102, 54), *hem], tuple(RED[0:3]))
    for x in (34, 50, 70, 88):
        p.line([(x, 54), (x - 2, 210)], RED[0], within=cloth)
    for y in (66, 160):
        p.shape([(0, y), (120, y), (120, y + 4), (0, y + 4)], GOLD[1], within=cloth)
    half = [(5, 88), (14, 96), (17, 122), (26, 136)]
    p.shape([(60 + x, y) for x, y in half] + [(60 - x, y) for x, y in half[::-1]], tuple(GOLD[0:3]), within=cloth)
    p.disc(60, 139, 5, GOLD[1], within=cloth)
    p.shape([(40, 260), (48, 244), (72, 244), (82, 260)], tuple(BONE[0:3]))
    return p.outline()


def drain():
    """A landmark, 9 units tall: its bars are bent outwards, and it still runs."""
    p, brick = Picture(330, 288), bricks(330, 288, ("2c2a24", "484236", "544b3b", "6a6048"), 7)
    half = [(150, 288), (146, 150), (120, 84), (78, 42), (30, 22), (0, 18)]
    body = inside([(165 - x, y) for x, y in half] + [(165 + x, y) for x, y in half[::-1]], 330, 288)
    p.pixels[body] = brick.pixels[body]
    p.fill(body & ~moved(body, 3, 3), BRICK[3])
    for radius, tone in ((112, "6a6048"), (100, "2c2a24"), (94, "191a17"), (70, "1e211c")):
        p.disc(165, 158, radius, tone)
        p.box(165 - radius, 158, 2 * radius, 130, tone)
    for step in range(25):
        turn = step * math.pi / 24
        p.line([(165 + radius * math.cos(turn), 158 - radius * math.sin(turn)) for radius in (100, 112)], "2c2a24")
    water = inside([(66, 288), (66, 236), (264, 236), (264, 288)], 330, 288)
    p.fill(water, LIQUOR[0])
    for x in range(74, 256, 14):
        p.box(x, 240 + x % 5 * 7, 10, 2, LIQUOR[1])
    for x, bend in ((92, -16), (116, -26), (140, 0), (190, 0), (214, 28), (238, 16)):
        p.line([(x, 84 + abs(x - 165) * 0.4), (x, 150), (x + bend, 190), (x + bend * 1.4, 214)] if bend else [(x, 66), (x, 118)], IRON[2])
        p.line([(x + 1, 84 + abs(x - 165) * 0.4), (x + 1, 150), (x + 1 + bend, 190), (x + 1 + bend * 1.4, 214)] if bend else [(x + 1, 66), (x + 1, 118)], IRON[1])
    for x in range(24, 306, 11):
        top = next(y for y in range(288) if body[y, x])
        p.box(x, top, 7, 8 + x % 7 * 4, SLIME[0])
        p.box(x, top, 7, 3, SLIME[1])
    p.box(0, 276, 330, 12, (WET[0], WET[3], SLIME[1]))
    return p.outline(INK)


def draw():
    standard().save("world/procession/standard", pivot=[0.5, 0])
    drain().save("world/procession/drain", pivot=[0.5, 0])
