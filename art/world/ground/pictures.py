"""The ground of every zone, all in one place: what it is made of, its colours, what lies buried in it, and its boards.

A zone's own pictures.py draws all else. To change how every zone's ground is cut, see art/lib/ground.py; for the hollows
below the floors, art/lib/buried.py; for boards, ladders and soft walls, art/lib/boards.py.
"""
import dataclasses
import random

import boards
import buried
import ground
from paint import Picture


def tones(text):
    return tuple(text.split())


@dataclasses.dataclass
class Zone:
    """All tones go from dark to light: (joint, dark, middle, light, glint)."""
    fill: object    # the brushes of lib/ground.py
    body: tuple
    floor: object
    cover: tuple
    face: object
    side: tuple
    dim: tuple      # the inside of its hollows, out to their lamp
    things: tuple   # what stands in them
    holds: tuple    # (shape, width, what it holds); several hollows of different widths
    boards: tuple   # their brush, and (joint, dark, middle, light)
    roots: tuple = tones("2c2224 4a3834 6c5246")
    is_soft: bool = True  # bones and roots lie in it without a hollow
    cloths: tuple = ()
    floor_more: dict = dataclasses.field(default_factory=dict)


def dead(p, hole, zone, dice):
    """Somebody had a coffin of his own, and candles."""
    buried.coffin(p, p.width // 2 - 26, buried.FOOT, zone.things)
    for x in (12, 18, p.width - 14):
        buried.candle(p, x, high=dice.randrange(5, 11))


def shelves(p, hole, zone, dice):
    buried.skulls(p, hole, zone, dice)
    buried.candle(p, p.width // 2, high=7)


def drain(p, hole, zone, dice):
    buried.water(p, hole, WATERS[zone.things[1]])
    buried.bars(p, hole, zone.things)


def channel(p, hole, zone, dice):
    buried.water(p, hole, WATERS[zone.things[1]], top=buried.FOOT - 18)
    buried.roots(p, hole, zone, dice, 5)


def cellar(p, hole, zone, dice):
    buried.barrels(p, hole, zone, dice)
    buried.candle(p, p.width - 14, high=9)


def pantry(p, hole, zone, dice):
    buried.jars(p, hole, zone, dice)


def grave(p, hole, zone, dice):
    buried.roots(p, hole, zone, dice, 7)
    buried.skulls(p, hole, zone, dice, rows=(buried.FOOT - 6,))


def armoury(p, hole, zone, dice):
    buried.swords(p, hole, zone, dice)
    buried.skulls(p, hole, zone, dice, rows=(buried.FOOT - 5,))


def hot_bell(p, hole, zone, dice):
    buried.embers(p, hole, zone, dice)
    buried.bell(p, p.width / 2, 16, 30, 30, ("5a2018", "a83a1c", "ffa838"), hole)


ZONES = {
    "monastery": Zone(
        ground.blocks, tones("2a2228 40363d 4a3f45 5c4f52 776559"), ground.slabs, tones("2a2228 5c4d4c 7c6a5c a08a6c d8c496"),
        ground.quoins, tones("2a2228 4a3e42 5c4f50 8a7561 c0a680"), tones("2c2328 3e2e2c 5c3e30 86583a b07c48"), tones("3a2a26 6c4e3a a07a54 d0ac7a"),
        (("pointed", 96, dead), ("cave", 112, grave), ("pointed", 80, shelves), ("round", 96, drain)),
        (boards.planks, tones("1f1414 4a3428 6e4e38 94704c"))),
    "undercroft": Zone(
        ground.blocks, tones("101c21 203439 283e45 365157 4c7272"), ground.slabs, tones("142228 3a565c 557c7c 7da098 c4dcc4"),
        ground.quoins, tones("142228 2d444b 3b585e 648c8a 98b8a8"), tones("12282e 1a3c44 24565c 34787a 54a098"), tones("1c3036 3c5e62 6c9490 a4c4b0"),
        (("round", 112, drain), ("pointed", 96, dead), ("flat", 96, shelves), ("round", 80, channel)),
        (boards.planks, tones("101c20 2c3c40 4c6062 748a84"))),
    "belfry": Zone(
        ground.blocks, tones("241e30 3a3249 453c56 584b6a 776478"), ground.slabs, tones("241e30 5a4c66 7c6a80 ab90a0 ecd2cc"),
        ground.quoins, tones("241e30 463c58 584b6a 8a7488 c8aab0"), tones("2a2238 44304c 6c4460 9c6070 d09080"), tones("382c44 6a5470 a08498 d4b4b4"),
        (("pointed", 128, buried.gears), ("pointed", 96, buried.bells), ("round", 96, shelves)),
        (boards.beams, tones("1c1728 40344c 5e4c68 8a7488"))),
    "market": Zone(
        ground.rubble, tones("2a201f 46382f 52423a 66523f 86705a"), ground.slabs, tones("2a201f 6a5240 8e7050 b8946a ecc890"),
        ground.quoins, tones("2a201f 4e3e34 66523f 967650 c8a06c"), tones("30211f 4a3024 704828 a46c34 d8a050"), tones("40281c 7c5030 ac7844 d8ac70"),
        (("round", 112, cellar), ("flat", 96, pantry), ("round", 96, drain), ("cave", 96, grave)),
        (boards.planks, tones("241414 5a2c20 8a4430 b86c44")), floor_more={"widths": (16, 16, 32), "thick": 7}),
    "tannery": Zone(
        ground.bricks, tones("1b211b 31362b 3c4132 4d5441 69754f"), ground.turf, tones("202a20 3a5a3c 547c4c 7ca860 c8dc9c"),
        ground.quoins, tones("20261f 3c4032 52563f 747c50 a4b070"), tones("1c2c24 26443a 36644c 549060 8cc880"), tones("2c2a20 5a5238 8a7c50 bcb078"),
        (("round", 96, drain), ("round", 112, cellar), ("cave", 112, grave), ("round", 80, channel)),
        (boards.grating, tones("181c14 3c3c28 626040 8c8c5c"))),
    "foundry": Zone(
        ground.bricks, tones("2a1e20 453637 503e3d 64483f 8a5c44"), ground.slabs, tones("2a1e20 5a4c50 7a6a6c a89890 f0d8b8"),
        ground.quoins, tones("2a1e20 4a3a3c 60504f 8c7468 c89c78"), tones("341c1c 5a2420 8c341e b84a1c d87428"), tones("3c2624 70463a a87048 e0a868"),
        (("round", 112, buried.embers), ("round", 96, hot_bell), ("flat", 96, buried.pipes)),
        (boards.grating, tones("1c1418 3c343c 605660 8c8084")), is_soft=False, floor_more={"widths": (48, 64, 64)}),
    "gardens": Zone(
        ground.rubble, tones("332c44 4a4260 574e6e 6e6484 968ca8"), ground.turf, tones("554a68 a89cb4 cec4d0 ece6f0 fffaf4"),
        ground.quoins, tones("332c44 5a5072 70668a a098b4 dcd4e0"), tones("382c48 54406a 745680 9c7896 c8a0ac"), tones("5c5078 9088a8 c4bcd0 f4eef4"),
        (("cave", 112, buried.crystals), ("round", 96, drain), ("cave", 96, channel)),
        (boards.crusted, tones("2a2438 544c64 7c748c a49cb0")), roots=tones("221c2c 3a3246 5a5068"),
        floor_more={"hangs": (6, 7, 7, 9, 11, 14)}),
    "lofts": Zone(
        ground.planks, tones("182038 283660 304070 40548a 6480b0"), ground.boards, tones("182038 3e5480 6480a8 8ca8cc d4e8f8"),
        ground.posts, tones("182038 2f3f6c 3d5084 6480b0 a4c0e0"), tones("1c2444 2c3a68 3e5284 5c74a2 86a0c4"), tones("2a3454 50648c 8098bc b8cce0"),
        (("flat", 112, buried.bolts), ("flat", 96, pantry), ("flat", 128, buried.gears)),
        (boards.beams, tones("141a30 2c3c68 465c90 7090c0")), is_soft=False,
        cloths=(tones("28407c 3a5ca4 6c90d0"), tones("5a2c50 8a4870 b87898"), tones("5c6484 8c96b0 bcc4d4"))),
    "bell": Zone(
        ground.plates, tones("182826 28463f 315348 407060 74a488"), ground.slabs, tones("182826 3f6e5c 609878 84b894 d0f0cc"),
        ground.quoins, tones("182826 2f5046 40705e 6ca084 a8d4ac"), tones("1a302c 28504a 38705f 549278 80bc90"), tones("204038 48806c 7cb490 c8e8bc"),
        (("round", 128, buried.gears), ("pointed", 96, buried.bells), ("flat", 96, buried.pipes)),
        (boards.grating, tones("10201e 2c5448 4c8470 80b898")), is_soft=False, floor_more={"widths": (64, 64, 128)}),
    "beyond": Zone(
        ground.rubble, tones("241e44 382f60 443a72 584c94 8c7cc0"), ground.slabs, tones("241e44 50448a 7060ac 9484cc e0d8ff"),
        ground.quoins, tones("241e44 42386c 584c90 8070b8 bcacec"), tones("261c50 40307c 5c48a0 846cc4 ac98e8"), tones("3c3070 6c5cac a494dc e4dcff"),
        (("cave", 128, buried.gears), ("cave", 96, buried.crystals)),
        (boards.beams, tones("1c1838 443878 6c5cac 9c8cd8")), is_soft=False, floor_more={"widths": (32, 48)}),
    "hill": Zone(
        ground.boulders, tones("2c2020 42302b 50392f 664a3a 8c7058"), ground.turf, tones("322a2a 54504c 7c7a72 a8a698 dcdac8"),
        ground.crumbling, tones("2c2020 4a3630 604638 866650 b09478"), tones("341e20 52282a 7c3830 b0543c dc8854"), tones("443834 7c6c5c b0a084 dccfb0"),
        (("cave", 112, armoury), ("cave", 128, buried.ribs), ("cave", 96, grave)),
        (boards.beams, tones("1c1414 443028 6a4e3c 947458")), floor_more={"hangs": (5, 6, 7, 8, 10, 13)}),
}
WATERS = {  # by the tone of what stands in them
    ZONES[zone].things[1]: tones(water) for zone, water in (
        ("monastery", "3a3a3c 7c6850 c8a878"), ("undercroft", "1c5058 3c9094 a0e8d8"), ("market", "3c3a44 806c5c dcb078"),
        ("tannery", "2c6a4c 58a868 b8f0a0"), ("gardens", "8a5c7c c08c9c f4d4cc"))}


def hedge(p, its, dice):
    """The arcade's grass."""
    p.box(0, 0, p.width, 8, its[1])
    p.box(0, 0, p.width, 4, its[4])
    for x in range(0, p.width, 8):
        p.box(x, 8, 4, 2, its[1])


def coarse(p):
    """The arcade's pixels are twice as large."""
    p.pixels = p.pixels[1::2, 1::2].repeat(2, 0).repeat(2, 1)
    return p


def filled(zone, content, dice, width, *shape, **more):
    p, hole = buried.hollow(width, zone, *shape, **more)
    inside = Picture(width, buried.HEIGHT)
    content(inside, hole, zone, dice)
    inside.erase(~hole)
    ground.stamp(p, inside, 0, 0)
    return p


def draw():
    for name, zone in ZONES.items():
        body = ground.body(zone.fill, zone.body)
        dice = random.Random(1)
        for piece, picture in boards.pieces(*zone.boards).items():
            picture.save(f"world/{name}/{piece}", pivot=[0.5, 0] if piece == "ladder" else [0, 1])

        def floor(p, its, chance, zone=zone):
            zone.floor(p, its, chance, **zone.floor_more)
        for piece, picture in ground.pieces(body, (floor, zone.cover), (zone.face, zone.side)).items():
            picture.save(f"world/{name}/{piece}", pivot=[0, 1])
        below = []
        for shape, width, content in zone.holds:                    # each of them once more, smaller and in the dark
            below.append(filled(zone, content, dice, width, shape))
            below.append(filled(zone, content, dice, max(64, (width - 24) // 16 * 16), shape, top=14, light_within=False))
        below += [buried.walled_up(zone)] + [buried.loose(zone, dice)] * zone.is_soft
        for number, picture in enumerate(below, 1):
            picture.save(f"world/{name}/buried/{number}", pivot=[0, 1])
    flat = tones("381030 884870 884870 884870 884870")
    for piece, picture in ground.pieces(ground.body(ground.bricks, flat), (hedge, tones("381030 187838 187838 58d858 58d858")), (ground.quoins, flat)).items():
        coarse(picture).save(f"world/arcade/{piece}", pivot=[0, 1])
    coarse(boards.post(tones("a83000 a83000 a83000 f89020"))).save("world/arcade/platform-post", pivot=[0, 1])
