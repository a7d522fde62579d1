"""The ending, in layers like the title: the town at dusk and at dawn, the hill in flower, and the ringer's room."""
import math
import random

import numpy

import scenery
from grain import dithered, finer, folds, toned
from paint import ASH, BONE, CLOTH, FLAME, GOLD, INK, IRON, RED, WOOD, Picture, inside
from story.cutscenes.pictures import layered
from ui.title import pictures_scenes as title
from world.hill import pictures as hill

FOLDER = "story/cutscenes/ending/"
MORNING = ("2e5a8a", "3c70a0", "5088b2", "6aa0c2", "88b6cc", "a8c8d0", "c8d6c8", "e2debc", "f6e2ac", "ffeebc")
WIDE = title.WIDE


def dawn():
    return scenery.glowing(MORNING, (250, 232), 0.02, 0.72, reach=190, strength=0.55)


def dusk():
    return scenery.glowing(title.HAZE, (250, 232), 0.02, 0.42, reach=170, strength=0.3)


def sun():
    p = Picture(150, 150)
    title.sun(p, 75, 75, 52, ("ffe09c", "ffe8b0", "fff0c8", "fff8e0"))
    return p


def birds():
    p, dice = Picture(150, 60), random.Random(2)
    for _ in range(14):
        x, y, wing = dice.randrange(6, 144), dice.randrange(5, 55), dice.choice((-3, -1, 2))
        p.line([(x - 5, y + wing), (x - 2, y - 1), (x, y), (x + 2, y - 1), (x + 5, y + wing)], "2c3a4c")
    return p


def house(p, x, foot, width, height, wall, roof, panes, beams):
    """Its gable to us; wall and roof are (dark, middle, light)."""
    top = foot - height
    body = p.box(x, top, width, height + 40, wall)
    p.shape([(x - 4, top + 2), (x + width / 2, top - width * 0.62), (x + width + 4, top + 2)], roof)
    for step in range(2, int(width * 0.6), 5):                       # rows of tiles
        share = step / (width * 0.62)
        p.line([(x + width / 2 * (1 - share) + 2, top - width * 0.62 + step), (x + width / 2 * (1 + share) - 2, top - width * 0.62 + step)], roof[0])
    if beams:
        for across in (0, width / 2 - 1, width - 3):
            p.line([(x + across + 1, top + 2), (x + across + 1, foot + 30)], beams, within=body)
        for down in (3, 22, 41):
            p.line([(x, top + down), (x + width, top + down)], beams, within=body)
    for row in range(int(height // 20) + 1):
        for across in (width * 0.22, width * 0.64):
            tone = panes[(int(x) + row * 3 + int(across)) % len(panes)]
            p.box(x + across, top + 8 + row * 19, 5, 8, tone)
            p.box(x + across + 2, top + 8 + row * 19, 1, 8, wall[0])


def town(day):
    """The same houses twice; by day their lanterns are out, and people stand in the street."""
    p, dice = Picture(WIDE, 300), random.Random(4)
    line = 96 + scenery.waves(WIDE, 3, (1, 8), (4, 5))
    far = ("90a8a8", "c8d4c4") if day else ("3c2238", "6c3c4c")
    scenery.town(p, line, far, 40, 12, "46606c" if day else FLAME[2], 34)
    scenery.belfry(p, 560, line[560] + 10, 44, ("6c8c88", "f0e4bc") if day else ("2c1a30", "74384a"), "f6e2ac" if day else FLAME[2])
    scenery.ridge(p, line, *far)
    walls = (("a8743c", "d8a860", "f4cc88"), ("b89468", "e8cc98", "fbecc4"), ("8c5c3c", "c08c58", "e0b07c"), ("7c8c8c", "b0bcb0", "dce0cc"),
             ("a86454", "d08c74", "f0b494"))
    roofs = (("6a2c20", "a44a30", "d4744c"), ("5a3428", "8c5a3c", "b88458"), ("3c4c5c", "5c7484", "8ca4ac"))
    for row, foot in enumerate((166, 204)):
        x = -20 - row * 14
        while x < WIDE:
            width, height = dice.randrange(32, 56), dice.randrange(26, 62)
            wall, roof = dice.choice(walls), dice.choice(roofs)
            if not day:
                dark = ("1c1226", "281a32", "4a2a3e") if row == 0 else ("120b18", "1a1222", "34202e")
                wall = roof = dark
            panes = ("34504a", "2c4450", "f6e2ac") if day else (FLAME[2], "1a1222", FLAME[1], "120b18")
            timbered = dice.random() < 0.6
            house(p, x, foot, width, height, wall, roof, panes, ("6c4428" if row else "8a6440") if day and timbered else None)
            x += width + dice.randrange(-4, 6)
    street = 212 + scenery.waves(WIDE, 5, (3, 2), (11, 1))
    scenery.ridge(p, street, "86705a" if day else "0e0912", "c8a880" if day else "2a1a28")
    for x in range(0, WIDE, 9):                                      # cobbles
        for y in range(222, 298, 8):
            p.box(x + y % 3 * 3, y, 6, 3, "967e66" if day else "150d18")
    for _ in range(46 if day else 0):
        person(p, dice.randrange(10, WIDE - 10), 228 + dice.randrange(14), dice)
    return p


def person(p, x, foot, dice):
    """Stands in the street and looks up."""
    cloth = dice.choice((("5a1420", "8c2430", "b84c44"), ("26304c", "3c5074", "6480a4"), ("24443c", "3c6a58", "6c9c7c"), ("5c4424", "8c6c3c", "bc9c64"),
                         CLOTH[1:]))
    tall = dice.randrange(20, 27)
    p.shape([(x - 3, foot - tall + 6), (x + 3, foot - tall + 6), (x + 5, foot), (x - 5, foot)], tuple(cloth))
    p.disc(x, foot - tall + 3, 2.8, "cfa884")
    p.shape([(x - 3, foot - tall + 3), (x - 2, foot - tall), (x + 2, foot - tall - 1), (x + 3, foot - tall + 1)], dice.choice(("3a2420", "1f1413", "8c6c3c", "c9c0ab")))
    if dice.random() < 0.4:                                          # an arm that points at the tower
        p.line([(x + 3, foot - tall + 9), (x + 8, foot - tall + 3)], "cfa884")


GREEN = ("2c5a34", "5a9044", "b4d47c")


def vine(p, x, foot, high, lean, dice):
    """Climbs a sword, and flowers there."""
    for up in range(0, int(high * 0.8)):
        across = x + lean * up + 4 * math.sin(up * 0.28)
        p.dot(across, foot - up, "3c7038")
        if up % 5 == 2:
            p.box(across - 2, foot - up - 1, 3, 2, "6ca048")
        if up % 11 == 6:
            flower(p, across, foot - up, dice.choice(("ea5136", "fff4c4", "f0a0b0", "ffc94f")))


def flower(p, x, y, tone):
    for right, down in ((1, 0), (-1, 0), (0, 1), (0, -1)):
        p.dot(x + right, y + down, tone)
    p.dot(x, y, GOLD[2])


def meadow_mid():
    p = Picture(WIDE, 190)
    line = 100 + scenery.waves(WIDE, 8, (1, 12), (3, 7), (13, 1.5))
    scenery.town(p, line - 12, ("8cacac", "d8e0c4"), 34, 5, "5c7c84", 24)
    scenery.belfry(p, 628, line[628] - 6, 36, ("84a4a4", "e8e8c8"), "fff4c4")
    scenery.ridge(p, line - 12, "8cb494", "c8dcac")
    dice = random.Random(12)
    for _ in range(40):
        x = dice.randrange(6, WIDE - 6)
        title.set_in(p, hill.sword(dice.randrange(20, 40)), x, line[x] + 12, dice.uniform(-0.35, 0.35), "5c8c74")
    scenery.ridge(p, line + 8, "6ca060", "b4d47c")
    scenery.ridge(p, line + 34 + scenery.waves(WIDE, 9, (5, 3), (9, 2)), "558c4c", "8cbc64")
    return p


def meadow_near():
    p = Picture(WIDE, 220)
    line = title.crest(numpy.arange(WIDE)) + 110 + scenery.waves(WIDE, 5, (9, 1.2), (23, 0.7))
    dice = random.Random(9)
    for at, height, lean in ((30, 108, 0.12), (84, 66, -0.2), (132, 82, 0.06), (196, 64, 0.25), (250, 92, -0.12), (306, 62, 0.1), (372, 74, -0.05),
                             (452, 112, 0.04), (528, 70, 0.18), (592, 58, -0.22), (640, 92, 0.16), (690, 118, -0.1), (736, 70, 0.2)):
        title.set_in(p, title.rimmed(hill.sword(height, rag=False), "fff0c8"), at, line[at] + 6, lean)
        vine(p, at + 1, line[at] + 4, height * 0.9, lean, dice)
    body = title.ground(WIDE, 220, line, GREEN, ("6c5034", "4c3a28", "34281e", "221a16"), 6)
    p.pixels[body.mask] = body.pixels[body.mask]
    title.grass(p, line, ("2c5a34", "3c7038", "5a9044", "8cbc54", "b4d47c"), 900, 3, (5, 15))
    for _ in range(240):
        x = dice.randrange(4, WIDE - 4)
        y = line[x] - dice.randrange(0, 13)
        p.line([(x, y), (x, line[x] + 2)], "3c7038")
        flower(p, x, y, dice.choice(("ea5136", "fff4c4", "f0a0b0", "ffc94f", "c8b4f0", "ffffff")))
    return p


def room():
    """High in the tower, with a great window that stands open on the sky."""
    p = Picture(640, 360)
    rows, columns = scenery.grid(p)
    wall = scenery.fieldstones(640, 360, ("141c20", "1c282c", "243438", "34484a"), 8, 22)
    light = numpy.clip(1.5 - numpy.hypot(columns - 320, (rows - 150) * 1.1) / 330, 0.45, 1.2)
    p.pixels[..., :3] = (wall.pixels[..., :3] * light[..., None]).clip(0, 255).astype(numpy.uint8)
    p.pixels[..., 3] = 255

    def arch(grow):
        return (((columns - 320) ** 2 + (rows - 150) ** 2 < (128 + grow) ** 2) & (rows < 151)) | ((abs(columns - 320) < 128 + grow) & (rows >= 150) & (rows < 262 + grow / 2))
    for grow, tone in ((20, "141c20"), (17, "4c6060"), (9, "344848"), (4, "7c9088"), (2, "141c20")):
        p.fill(arch(grow), tone)
    for step in range(15):                                           # the stones of its arch
        turn = math.pi * (1 + step / 14)
        p.line([(320 + 132 * math.cos(turn), 150 + 132 * math.sin(turn)), (320 + 146 * math.cos(turn), 150 + 146 * math.sin(turn))], "141c20")
    open_sky = arch(0)
    for x in (234, 318, 402):                                        # mullions
        open_sky &= ~((abs(columns - x) < 3) & (rows > 40))
    open_sky &= ~((abs(rows - 150) < 3))
    p.fill(arch(0) & ~open_sky, "243438")
    p.fill(arch(0) & ~open_sky & numpy.roll(open_sky, 1, 1), "7c9088")
    p.erase(open_sky)
    floor = rows >= 276
    boards = ((columns - 320) * 300 // (rows.clip(276) - 150) // 60) % 3
    for number, tone in enumerate(("3c2c26", "46342c", "352721")):
        p.fill(floor & (boards == number), tone)
    pool = floor & (abs(columns - 320) < 60 + (rows - 276) * 1.9)    # where the morning falls on it
    p.pixels[pool, :3] = (p.pixels[pool, :3] * 1.7 + (26, 20, 8)).clip(0, 255).astype(numpy.uint8)
    p.fill(rows == 276, "141c20")
    p.fill(rows == 277, "8c7454")
    rope = ("85745f", "c2ad86", "efe2b8")
    for y in range(0, 236, 5):                                       # the rope of the bell
        p.shape([(148, y), (153, y + 2), (153, y + 7), (148, y + 5)], rope)
    p.shape([(146, 232), (155, 232), (156, 262), (150, 268), (145, 262)], (RED[0], RED[1], RED[3]))
    return p


def chair():
    """The ringer's, seen from the side; the sword leans on its back."""
    p = Picture(150, 190)
    wood = (WOOD[1], WOOD[2], WOOD[4])
    p.shape([(30, 8), (44, 4), (52, 100), (52, 186), (40, 186), (38, 110)], wood)
    p.shape([(28, 2), (46, -2), (48, 12), (31, 16)], (GOLD[0], GOLD[1], GOLD[2]))
    p.shape([(40, 104), (118, 104), (118, 116), (40, 118)], wood)
    p.shape([(44, 98), (116, 98), (118, 105), (42, 106)], (RED[0], RED[1], RED[2]))
    p.box(104, 114, 11, 72, wood)
    p.shape([(46, 150), (106, 150), (106, 156), (46, 156)], wood)
    seat = p.mask
    grain = 1 + folds(190, 150, 4, 12, 0.12)
    p.pixels[seat, :3] = (p.pixels[seat, :3] * grain[seat][:, None]).clip(0, 255).astype(numpy.uint8)
    return p.outline()


def remains():
    """A heap of ash on the seat, with what did not burn."""
    p = Picture(120, 100)
    heap = inside([(14, 96), (26, 84), (42, 74), (58, 70), (76, 74), (92, 86), (104, 96)], 120, 100)
    p.fill(heap, ASH[3])
    toned(p, heap, finer(ASH), 6 - (p.grid()[0] - 50) * 0.06 + folds(100, 120, 5, 2, 1) + dithered(p))
    p.shape([(70, 74), (84, 78), (96, 92), (92, 98), (80, 88)], (RED[0], RED[1], RED[2]))
    p.paste(mask_alone(), 12, 8)
    return p


def mask_alone():
    """The iron of his face, fallen back."""
    p = Picture(93, 96)
    face = p.disc(46, 54, 18.6, IRON[3])
    x, y = p.grid()
    toned(p, face, finer(IRON), 5.4 - (x - 40) * 0.09 - (y - 48) * 0.07 + folds(96, 93, 8, 3, 0.45))
    p.shape([(30, 48), (46, 50), (64, 48), (64, 53), (46, 54), (30, 53)], INK, within=face)
    for row in range(3):
        for hole in range(3):
            p.box(40 + hole * 4, 60 + row * 4, 2, 2, IRON[0])
    p.line([(42, 54), (42, 60), (41, 65)], RED[1])
    for step in range(150, 352):
        turn = math.radians(step)
        for down, tone in enumerate((GOLD[3], GOLD[2], GOLD[0])):
            p.dot(46 + 34 * math.cos(turn), 46 + 12 * math.sin(turn) + down, tone)
    for turn in (170, 215, 262, 318):
        across, down = 46 + 34 * math.cos(math.radians(turn)), 46 + 12 * math.sin(math.radians(turn))
        p.box(across - 2, down - 10, 5, 11, (BONE[1], BONE[2], BONE[3]))
    return p.outline()


def meadow():
    """As the credits show it."""
    return layered(dawn(), (meadow_mid(), -60, 140), (meadow_near(), -60, 140))


def draw():
    for name, picture in {"dusk": dusk(), "dawn": dawn(), "sun": sun(), "birds": birds(), "room": room(), "meadow": meadow()}.items():
        picture.save(FOLDER + name)
    for name, picture in {"town-dark": town(False), "town": town(True), "meadow-mid": meadow_mid(), "meadow-near": meadow_near(),
                          "chair": chair(), "remains": remains()}.items():
        picture.save(FOLDER + name, pivot=[0.5, 0])
