"""The people of the square, who share the bystander's joints, and the oil that goes from one to the other."""
from paint import BONE, CLOTH, FLAME, GOLD, INK, IRON, LEATHER, LINEN, RED, SKIN, WOOD, Picture


def face():
    p = Picture(29, 26)
    p.disc(15, 18, 6, SKIN[1:4])
    p.line([(17, 17), (19, 17)], INK)
    return p


def body(cloth, girth):
    trunk, robe, arm, foot = Picture(32, 25), Picture(37, 33), Picture(11, 22), Picture(12, 6)
    trunk.shape([(11, 2), (21, 2), (22 + girth, 12), (22 + girth, 23), (10 - girth, 23), (9 - girth, 9)], cloth)
    skirt = robe.shape([(12 - girth, 1), (24 + girth, 1), (28 + girth, 30), (8 - girth, 30)], cloth)
    for x in (14, 22):
        robe.line([(x, 4), (x + (x - 18) // 2, 29)], cloth[0], within=skirt)
    robe.box(12 - girth, 1, 12 + 2 * girth, 2, LEATHER[1])
    arm.shape([(3, 1), (8, 1), (9, 15), (2, 15)], cloth)
    arm.disc(5.5, 18, 2.6, SKIN[1:4])
    foot.shape([(1, 1), (5, 1), (11, 3), (11, 5), (1, 5)], LEATHER[0:3])
    return {"trunk": trunk, "robe": robe, "robe-kneeling": robe.cut(0, 0, 37, 21), "arm": arm, "foot": foot}


def ringer():
    """Bald and bearded, with the bell's rope on his back and a hand bell."""
    head, rope, bell = face(), Picture(26, 26), Picture(15, 30)
    head.shape([(11, 20), (21, 20), (19, 26), (14, 26)], BONE[1:4])
    for radius, tones in ((12, LINEN[1:4]), (9, LINEN[0]), (8, LINEN[1:4]), (5, LINEN[0])):
        rope.disc(13, 13, radius, tones)
    bell.box(6, 11, 2, 7, WOOD[3])
    bell.shape([(4, 18), (10, 18), (11, 25), (14, 28), (0, 28), (3, 25)], IRON[2:5])
    return {**body(("1c2838", "2e4460", "56769a"), 0), "head": head, "bundle": rope, "staff": bell}


def pedlar():
    """Stout, in a pointed cap, under a pack; a lantern hangs from her pole."""
    head, pack, pole = face(), Picture(30, 48), Picture(25, 80)
    head.shape([(7, 16), (22, 14), (14, 5), (3, 1)], RED[1:4])
    pack.box(1, 10, 20, 32, LEATHER[1:4])
    pack.disc(10, 8, 7, LINEN[1:4])
    pack.box(1, 22, 20, 2, LEATHER[0])
    pole.box(10, 2, 2, 72, WOOD[2:5])
    pole.line([(11, 2), (19, 3), (19, 7)], IRON[2])
    pole.disc(19, 12, 5, FLAME[1:4])
    return {**body(("1c3028", "2f5a44", "5c9068"), 5), "head": head, "bundle": pack, "staff": pole}


def widow():
    """Veiled, with a bowl."""
    head, veil, bowl = face(), Picture(18, 36), Picture(17, 12)
    head.shape([(6, 25), (8, 12), (15, 9), (22, 13), (15, 15), (13, 25)], CLOTH[1:4])
    veil.shape([(14, 1), (17, 10), (12, 35), (1, 32)], CLOTH[1:4])
    bowl.shape([(1, 2), (16, 2), (12, 8), (5, 8)], BONE[1:4])
    return {**body(CLOTH[0:3], -1), "head": head, "bundle": veil, "staff": bowl}


def lamplighter():
    """Thin, in a flat hat and a yellow coat; the wick on his pole is cold."""
    head, ladder, pole = face(), Picture(22, 40), Picture(25, 86)
    head.shape([(6, 13), (24, 13), (20, 7), (9, 7)], LEATHER[1:4])
    for x in (4, 14):
        ladder.box(x, 1, 3, 38, WOOD[2:5])
    for y in range(6, 38, 8):
        ladder.box(4, y, 13, 2, WOOD[4])
    pole.box(10, 8, 2, 70, WOOD[2:5])
    pole.line([(11, 8), (15, 3), (19, 6)], IRON[3])
    pole.disc(19, 8, 2, LINEN[1:4])
    return {**body(("4a3418", "8a6428", "c09444"), -2), "head": head, "bundle": ladder, "staff": pole}


def innkeeper():
    """Broad, in an apron, with a jug."""
    head, cloth, jug = face(), Picture(14, 20), Picture(18, 18)
    head.shape([(9, 21), (21, 21), (17, 26), (13, 25)], LEATHER[1:4])
    cloth.shape([(3, 1), (11, 1), (13, 19), (1, 19)], LINEN[1:4])
    jug.box(3, 4, 10, 12, IRON[1:4])
    jug.box(13, 7, 3, 6, IRON[2])
    jug.box(3, 2, 10, 3, BONE[2:4] + [BONE[3]])
    parts = {**body(("3c1c1c", "6e3428", "9c5440"), 6), "head": head, "bundle": cloth, "staff": jug}
    parts["robe"].shape([(11, 3), (27, 3), (29, 27), (11, 27)], LINEN[1:4], within=parts["robe"].mask)
    return parts


def tanner():
    """Stained to the elbows, with a hide over his shoulder and a scraper."""
    head, rawhide, scraper = face(), Picture(22, 38), Picture(14, 34)
    head.shape([(8, 14), (21, 13), (22, 9), (9, 8)], LINEN[0:3])
    rawhide.shape([(4, 1), (18, 1), (16, 16), (21, 36), (12, 32), (2, 36), (6, 16)], ("5c3a2b", "9c6844", "c89468"))
    scraper.box(6, 4, 2, 24, WOOD[2:5])
    scraper.shape([(1, 2), (13, 2), (10, 8), (4, 8)], IRON[2:5])
    return {**body(("2a3020", "4c5634", "74805a"), 2), "head": head, "bundle": rawhide, "staff": scraper}


def oil():
    p = Picture(32, 32)
    p.box(13, 4, 6, 10, GOLD[0:3])
    p.disc(16, 20, 9, GOLD[1:4])
    p.box(14, 2, 4, 3, WOOD[3])
    p.line([(19, 7), (25, 9), (24, 16)], GOLD[1])
    return p.outline()


def draw():
    for person in (ringer, pedlar, widow, lamplighter, innkeeper, tanner):
        for name, picture in person().items():
            picture.outline().save(f"story/{person.__name__}/{name}")
    oil().save("inventory/items/lamp-oil")
