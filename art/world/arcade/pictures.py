"""The game in the inn, in pixels of twice the size and a few flat colours; and the inn's own furniture."""
import random

import numpy
from paint import FLAME, GOLD, IRON, LINEN, PICTURES, RED, WOOD, Picture, colour
from PIL import Image

BLACK, NIGHT, DUSK, BLUE, PALE, WHITE = "000000", "101038", "282868", "6080ff", "b8c8f8", "ffffff"
BRICK, MORTAR, MOSS, LEAF = "884870", "381030", "187838", "58d858"
RUST, ORANGE, YELLOW = "a83000", "f89020", "f8e060"


def coarse(p, name, **more):
    p.pixels = p.pixels.repeat(2, 0).repeat(2, 1)
    p.save(name, **more)


def bricks(width, height, tone=BRICK, joint=MORTAR):
    p = Picture(width, height)
    p.box(0, 0, width, height, joint)
    for row in range(height // 4):
        for x in range(-4 * (row % 2), width, 8):
            p.box(x, row * 4, 7, 3, tone)
    return p


def sky():
    p, dice = Picture(320, 180), random.Random(3)
    p.box(0, 0, 320, 180, NIGHT)
    for _ in range(60):
        p.dot(dice.randrange(320), dice.randrange(120), dice.choice((BLUE, PALE)))
    p.disc(250, 44, 20, PALE)
    p.disc(241, 39, 18, NIGHT)
    return p


def towers(height, top, size, tone, light, seed):
    p, dice = Picture(320, height), random.Random(seed)
    for x in range(0, 320, size):
        y = top + 4 * dice.randrange(size // 3)
        p.box(x, y, size, height, tone)
        for tooth in range(0, size, 8):
            p.box(x + tooth, y - 4, 4, 4, tone)
        p.box(x + size // 2 - 1, y + 8, 3, 6, light)
    return p


def draw_land():
    board, spikes, keep = Picture(32, 6), Picture(16, 12), Picture(72, 112)
    for x in range(0, 32, 8):
        board.box(x, 0, 8, 6, (RUST, ORANGE, YELLOW))
    for x in (0, 8):
        spikes.shape([(x, 12), (x + 4, 0), (x + 8, 12)], WHITE)
        spikes.box(x + 3, 1, 2, 3, "f83800")
    post = Picture(10, 13)
    post.box(0, 0, 2, 13, RUST)
    keep.paste(bricks(72, 104, DUSK, NIGHT), 0, 8)
    for x in range(0, 72, 16):
        keep.box(x, 0, 8, 8, DUSK)
    keep.disc(36, 36, 14, BLACK)
    keep.shape([(26, 44), (30, 38), (31, 28), (41, 28), (42, 38), (46, 44)], (RUST, ORANGE, YELLOW))
    keep.disc(36, 84, 13, BLACK)
    keep.box(23, 84, 26, 28, BLACK)
    hanging = {"sky": sky(), "far-buildings": towers(128, 40, 32, "181850", DUSK, 1), "near-arcade": towers(112, 44, 40, BLACK, RUST, 2),
               "platform": board, "platform-end": post}
    for name, p in hanging.items():
        coarse(p, "world/arcade/" + name, pivot=[0, 1])
    for name, p in (("spikes", spikes), ("keep", keep)):
        coarse(p, "world/arcade/" + name, pivot=[0.5, 0])


def hero(feet=(-3, 2), crouch=0, blade=((4, 20), (11, 12)), lean=0, tone=BLUE):
    """His place is at x = 24; the blade is a line from there."""
    p, x, y = Picture(48, 44), 24 + lean, 12 + crouch
    for foot in feet:
        p.shape([(22, 34), (26, 34), (26 + foot, 44), (22 + foot, 44)], DUSK)
        p.box(22 + foot, 42, 5, 2, RUST)
    p.shape([(x - 4, y + 9), (x + 4, y + 9), (29, 37), (17, 37)], (DUSK, tone, PALE))
    p.box(x - 5, y + 17, 10, 2, ORANGE)
    p.disc(x, y + 5, 5, (DUSK, tone, PALE))
    p.box(x + 1, y + 4, 4, 3, BLACK)
    p.dot(x + 3, y + 5, WHITE)
    p.shape([(x + 4, y + 9), (x + 4, y + 12), (x - 11, y + 13), (x - 8, y + 9)], ORANGE)
    for thick in (0, 1):
        p.line([(x + across, y + down + thick) for across, down in blade], (WHITE, PALE)[thick])
    p.box(x + blade[0][0] - 1, y + blade[0][1] - 1, 3, 3, YELLOW)
    return p.outline(BLACK)


def draw_hero():
    thrust, raised = ((5, 14), (21, 14)), ((5, 9), (5, -10))
    poses = {
        "stand": [hero(), hero(crouch=1)],
        "run": [hero((-7, 7), lean=1), hero((-2, 1), 1, lean=1), hero((-5, 4), lean=1), hero((0, -1), 1, lean=1)],
        "jump": [hero((-6, 4), blade=((4, 14), (12, 6)))],
        "dash": [hero((4, 11), 12, ((4, 14), (-10, 16)), -3)],
        "strike": [hero((-5, 5), 1, thrust, 2)],
        "hurt": [hero((2, 5), 1, ((3, 14), (8, 4)), -3, WHITE), hero((2, 5), 1, ((3, 14), (8, 4)), -3, "f83800")],
        "win": [hero((-4, 4), blade=raised), hero((-4, 4), 1, raised)]}
    for pose, frames in poses.items():
        for number, p in enumerate(frames, 1):
            coarse(p, f"arcade/{pose}/{number}", pivot=[0.5, 0])


def draw_small_things():
    for number, radius in enumerate((3, 6), 1):
        spark, burst = Picture(14, 14), Picture(24, 24)
        spark.disc(7, 7, radius, BLUE)
        spark.disc(7, 7, radius - 2, WHITE)
        coarse(spark, f"arcade/spark/{number}")
        for across, down in ((-1, -1), (1, -1), (-1, 1), (1, 1)):
            burst.box(11 + across * radius * 1.5, 11 + down * radius * 1.5, 3, 3, "f83800")
        coarse(burst, f"arcade/burst/{number}")
    cut = Picture(48, 24)
    cut.shape([(24, 0), (38, 5), (43, 12), (38, 19), (24, 24), (35, 16), (37, 12), (35, 8)], WHITE)
    coarse(cut, "effects/slash/arcade")
    bell, habit, flag = Picture(14, 14), Picture(14, 14), Picture(22, 64)
    bell.shape([(1, 11), (3, 7), (4, 1), (10, 1), (11, 7), (13, 11)], (ORANGE, YELLOW, WHITE))
    bell.box(6, 11, 2, 2, ORANGE)
    habit.shape([(1, 13), (4, 5), (7, 1), (10, 5), (13, 13)], ("306230", "8bac0f", "c8e060"))
    flag.box(1, 0, 2, 64, WHITE)
    flag.shape([(3, 1), (21, 8), (3, 15)], ORANGE)
    for name, p in (("bell", bell), ("habit", habit), ("flag", flag)):
        coarse(p.outline(BLACK), "arcade/" + name, pivot=[0.5, 0])


def flat(picture):
    """Pixels of twice the size, each in the nearest of the game's few colours. Its size stays, so that a figure's joints fit."""
    tones = numpy.array([colour(tone)[:3] for tone in (BLACK, DUSK, BLUE, PALE, WHITE, BRICK, RUST, "f83800", ORANGE, YELLOW)])
    height, width = picture.shape[:2]
    picture = numpy.pad(picture, ((0, height % 2), (0, width % 2), (0, 0)), "edge")
    fours = numpy.stack([picture[down::2, right::2] for down in (0, 1) for right in (0, 1)])
    brightest = (fours[..., :3].sum(-1, dtype=int) + fours[..., 3]).argmax(0)  # so that no outlines are left as specks
    small = numpy.take_along_axis(fours, brightest[None, ..., None], 0)[0]
    far = ((small[..., None, :3] * 1.6 - tones) ** 2).sum(-1)
    small[..., :3] = tones[far.argmin(-1)]
    return small.repeat(2, 0).repeat(2, 1)[:height, :width]


def draw_enemies():
    """They are those of the other game, as its machine would show them."""
    for kind in ("fool", "nun"):
        for path in sorted((PICTURES / "enemies" / kind).glob("*.png")):
            pixels = flat(numpy.array(Image.open(path).convert("RGBA")))
            p = Picture(pixels.shape[1], pixels.shape[0])
            p.pixels = pixels
            p.save(f"arcade/{kind}/{path.stem}")


def draw_inn():
    machine = Picture(64, 112)
    machine.shape([(4, 112), (4, 24), (32, 1), (60, 24), (60, 112)], WOOD[2:5])
    machine.box(9, 27, 46, 42, GOLD[1:4])
    machine.box(12, 30, 40, 36, NIGHT)
    machine.paste(hero().cut(10, 10, 28, 34), 15, 30)
    machine.box(12, 63, 40, 3, LEAF)
    machine.disc(32, 17, 5, GOLD[1:4])
    machine.box(1, 73, 62, 7, GOLD[1:4])
    machine.box(17, 68, 2, 6, IRON[3])
    for x in (17, 38, 47):
        machine.disc(x + 1, 68 + 4 * (x > 20), 2.5, RED[3])
    machine.box(27, 88, 10, 14, IRON[1:4])
    machine.box(31, 91, 2, 8, BLACK)
    table, barrel, hearth = Picture(76, 44), Picture(36, 44), Picture(150, 224)
    for x in (8, 62):
        table.box(x, 18, 6, 26, WOOD[0:3])
    table.box(1, 14, 74, 5, WOOD[1:4])
    table.box(18, 5, 7, 9, IRON[1:4])
    table.box(46, 10, 16, 4, LINEN[1:4])
    staves = barrel.shape([(6, 1), (30, 1), (35, 22), (30, 43), (6, 43), (1, 22)], WOOD[1:4])
    for y in (8, 35):
        barrel.line([(0, y), (36, y)], IRON[2], within=staves)
    hearth.paste(bricks(80, 130, "6a3024", "3c1c1a"), 35, 0)
    hearth.paste(bricks(144, 100, "6a3024", "3c1c1a"), 3, 124)
    hearth.box(0, 120, 150, 8, WOOD[1:4])
    hearth.disc(75, 190, 44, "100a0c")
    hearth.box(31, 190, 88, 34, "100a0c")
    hearth.line([(75, 146), (75, 170)], IRON[2])
    hearth.disc(75, 182, 14, IRON[0:3])
    for tone, inset in zip(FLAME, (0, 6, 13, 19)):
        hearth.shape([(48 + inset, 223), (56 + inset, 202 + inset // 2), (68, 212), (75, 194 + inset), (83, 211), (94 - inset, 203 + inset // 2),
                      (102 - inset, 223)], tone)
    for name, p in (("machine", machine), ("table", table), ("barrel", barrel), ("hearth", hearth)):
        p.outline().save("world/inn/" + name, pivot=[0.5, 0])


def draw():
    draw_land()
    draw_hero()
    draw_small_things()
    draw_enemies()
    draw_inn()
