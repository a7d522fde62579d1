"""Ruvuriz Uvavod, a bishop who will not stop burning: a charred skull under a tall mitre, and a cope that ends in embers.
Also his pyre, and the signs and shots of the four spells, which the giant casts too."""
import math

import limbs
from bulk import mass, scaled
from paint import ASH, BONE, FLAME, GOLD, INK, RED, STONE, Picture, zoomed

COPE = ["6b5e58", "a59377", "e0d2ae", "fff4d8"]
SILK = ["94806a", "d0be9a", "ecdeba", "fff4d8"]
SPELLS = {"fire": FLAME, "lightning": ["24509c", "4a9cf0", "a8dcff", "f4fcff"],
          "toxic": ["2c6a1c", "62b82c", "c0f060", "f6ffd0"], "magic": ["54208c", "9c48e0", "dca0ff", "fcf0ff"]}


def ring(x, y, radius, corners=28, start=0):
    return [(x + radius * math.sin(start + math.tau * at / corners), y - radius * math.cos(start + math.tau * at / corners)) for at in range(corners + 1)]


def head():
    p = Picture(20, 36)
    p.shape([(4, 20), (7, 20), (5, 35), (1, 33)], tuple(RED[1:]))
    p.shape([(7, 20), (16, 20), (17, 27), (15, 33), (9, 33), (6, 27)], tuple(ASH[2:]))
    for x in (10, 14):
        p.box(x, 23.5, 2.5, 3, INK)
        p.box(x + 0.5, 24.5, 1.5, 1.5, FLAME[2])
    p.box(10.5, 29.5, 5, 2, FLAME[1])
    for x in (11.5, 13, 14.5):
        p.line([(x, 29.5), (x, 31)], INK)
    mitre = mass(p, scaled(p, [(11, 1), (18, 12), (16.5, 22), (5.5, 22), (4, 12)]), SILK, 4)
    p.shape([(10, 0), (12.5, 0), (12.5, 22), (10, 22)], tuple(GOLD[1:]), within=mitre)
    p.box(5, 19, 12, 3, tuple(GOLD[1:]))
    p.disc(11.2, 12, 2.2, tuple(RED[1:]))
    p.shape([(3, 9), (8, 6), (7, 11), (8.5, 14), (4, 17)], ASH[0], within=mitre)
    p.line([(8, 6), (7, 11), (8.5, 14), (5, 17)], FLAME[1], within=mitre)
    return p.outline()


def trunk():
    p = Picture(30, 24)
    cope = mass(p, scaled(p, [(8, 1), (21, 1), (28, 8), (24, 23), (5, 23), (1, 8)]), SILK, 6)
    for x, lean in ((4, 2), (8, 1), (26, -1)):
        p.shape([(x + lean, 6), (x + lean + 0.5, 6), (x + 2 + lean / 2, 24), (x + lean / 2, 24)], SILK[0], within=cope)
    p.shape([(15, 5), (23, 5), (21, 22), (16, 22)], INK)
    for y in (8, 11.5, 15, 18.5):
        p.box(16.5, y, 4.5, 1.5, FLAME[1 + (y < 14)])
    for x in (12, 23):
        p.shape([(x, 1), (x + 3, 1), (x + 2, 24), (x, 24)], tuple(GOLD[1:]), within=cope)
        for y in (9, 13, 17, 21):
            p.box(x + 0.5, y, 1.5, 1.5, RED[1])
    p.shape([(5, 2), (9, 0.5), (22, 0.5), (25, 4), (18, 6), (8, 6)], tuple(RED[1:]))
    return p.outline()


def robe():
    p = Picture(38, 40)
    hem = [(36, 31), (33, 38), (30, 32), (26, 39), (22, 33), (18, 38), (14, 32), (9, 39), (7, 31), (1, 35)]
    cloth = mass(p, scaled(p, [(9, 1), (28, 1), *hem]), COPE, 7)
    for x in (10, 13, 16, 26):
        foot = x + (x - 18) * 0.7
        p.shape([(x + 1, 2), (foot + 2.5, 33), (foot, 33)], COPE[0], within=cloth)
        p.line([(x + 0.5, 2), (foot - 0.5, 33)], COPE[2], within=cloth)
    p.shape([(19, 1), (24, 1), (27, 40), (19, 40)], tuple(RED[1:]), within=cloth)
    for y in (6, 15):
        p.box(21.3, y, 1.5, 6, GOLD[3])
        p.box(20, y + 1.5, 4, 1.5, GOLD[3])
    edge = [(x, 25 + 3 * math.sin(x * 1.3) + x % 3) for x in range(0, 40, 2)]
    for down, tone in ((0, ASH[0]), (3.5, FLAME[0]), (6, FLAME[1]), (9, FLAME[2])):
        p.shape([(x, y + down) for x, y in edge] + [(38, 42), (0, 42)], tone, within=cloth)
    return p.outline()


def sleeve(front):
    p = Picture(14, 22)
    p.shape([(6, 14), (9, 14), (10, 20), (8, 18.5), (7, 21), (5, 19)], tuple(BONE[1:]))
    arm = mass(p, scaled(p, [(4.5, 1), (9.5, 1), (12, 14), (1, 16)]), SILK if front else COPE, 4)
    p.shape([(7, 4), (9, 15), (7, 15)], (SILK if front else COPE)[0], within=arm)
    p.shape([(1.5, 13), (11.5, 11.5), (12, 14), (1, 16)], tuple(GOLD[1:]))
    return p.outline()


def staff():
    p = Picture(16, 72)
    p.box(7, 16, 2, 55, tuple(GOLD[1:]))
    p.shape([(8, 1), (10, 6), (12, 4), (13, 12), (3, 12), (4, 5), (6, 7)], tuple(FLAME[1:]))
    p.shape([(1, 11), (15, 11), (11, 18), (5, 18)], tuple(GOLD[1:]))
    return p.outline()


def sign(tones, corners, skip):
    """A star in two rings; each spell has its own number of corners."""
    p = Picture(36, 36)
    p.disc(18, 18, 17, tones[1])
    p.disc(18, 18, 15.8, tones[0] + "70")
    p.line(ring(18, 18, 13.5), tones[2])
    star = ring(18, 18, 13.5, corners)
    for at in range(corners):
        p.line([star[at], star[(at + skip) % corners]], tones[3])
        p.disc(*star[at], 1.6, tones[3])
    p.disc(18, 18, 2.5, tones[2])
    return p


def orb(tones, radius):
    p = Picture(2 * radius + 2, 2 * radius + 2)
    for at, tone in enumerate(tones):
        p.disc(radius + 1, radius + 1, radius * (1 - 0.22 * at), tone)
    return p


def column(tones, width):
    p = Picture(width, 32)
    for at, tone in enumerate(tones):
        for y in range(32):
            inset = at * width / 9 + 1.5 + 1.5 * math.sin(math.tau * (y + 5 * at) / 16)
            p.box(inset, y, width - 2 * inset, 1, tone)
    return p


def tongue(tones):
    p = Picture(30, 44)
    for at, tone in enumerate(tones):
        p.shape([(1 + 3 * at, 44), (4 + 3 * at, 16 + 6 * at), (11, 24 + 4 * at), (15, 1 + 8 * at), (19, 22 + 4 * at), (26 - 3 * at, 12 + 7 * at), (29 - 3 * at, 44)], tone)
    return p


def pyre():
    """The landmark of his chapel: a throne on the logs that he was burnt on."""
    p = Picture(110, 120)
    stone = tuple(STONE[1:4])
    p.shape([(35, 92), (35, 32), (55, 2), (75, 32), (75, 92)], stone)
    p.shape([(41, 78), (41, 35), (55, 13), (69, 35), (69, 78)], RED[0])
    p.shape([(49, 78), (46, 58), (51, 48), (49, 38), (55, 24), (61, 38), (59, 48), (64, 58), (61, 78)], STONE[0])
    for x in (26, 76):
        p.box(x, 44, 8, 50, stone)
        p.shape([(x - 1, 44), (x + 4, 24), (x + 9, 44)], stone)
    p.box(30, 78, 50, 8, stone)
    for row, y in enumerate(range(94, 122, 7)):
        for x in range(27 - row * 7, 90 + row * 7, 8):
            p.disc(x, y, 4, tuple(STONE[:3]))
            p.disc(x, y, 1.2, RED[1 + (x + row) % 2])
    return p


def draw():
    with zoomed(2):
        limbs.save("bosses/ruvurizuvavod", {
            "head": head(), "trunk": trunk(), "robe": robe(), "staff": staff(), "forearm-front": sleeve(1), "forearm-back": sleeve(0),
            "upper-arm-front": limbs.limb(8, 11, tuple(SILK[:3])), "upper-arm-back": limbs.limb(8, 11, limbs.tones(COPE, False))})
        pyre().save("world/foundry/pyre", pivot=[0.5, 0])
        for (spell, tones), star in zip(SPELLS.items(), ((3, 1), (4, 1), (5, 2), (7, 3))):
            sign(tones, *star).save("effects/spells/sign-" + spell)
    orb(SPELLS["toxic"], 12).outline().save("effects/spells/toxic-orb")
    orb(SPELLS["magic"], 9).outline().save("effects/spells/magic-orb")
    orb(FLAME, 16).save("effects/spells/sun")
    column(SPELLS["magic"], 80).save("effects/spells/beam", pivot=[0.5, 0])
    tongue(SPELLS["magic"]).save("effects/spells/wave", pivot=[0.5, 0])
