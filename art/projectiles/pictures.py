"""What is shot and thrown, flying to the right, and the gargoyle that spits some of it."""
from paint import BONE, FLAME, INK, IRON, LEATHER, RED, STONE, Picture

PALE = ("2f5560", "79b3b0", "dff6e6")


def ember(frame):
    """A ball with a flickering tail."""
    p = Picture(28, 14)
    lick = (0, 2, -2)[frame]
    for tone, radius, tail in zip(FLAME, (6, 4.6, 3.2, 1.8), (1, 7, 12, 17)):
        p.shape([(tail, 7 + lick * radius / 6), (20, 7 - radius), (20, 7 + radius)], tone)
        p.disc(20.5, 7, radius, tone)
    p.dot(3 + frame * 2, 3 + frame * 4, FLAME[1])
    return p


def wisp():
    p = Picture(14, 14)
    for tone, radius in zip(PALE, (6.5, 5, 3)):
        p.disc(7, 7, radius, tone)
    return p


def nail():
    p = Picture(26, 9)
    p.shape([(3, 3), (18, 3), (25, 4.5), (18, 6), (3, 6)], (IRON[2], IRON[3], IRON[4]))
    p.box(1, 1, 3, 7, (IRON[1], IRON[3], IRON[4]))
    p.line([(19, 4), (23, 4)], RED[3])
    return p.outline()


def jar():
    p = Picture(16, 19)
    clay = p.disc(8, 11.5, 6.5, (LEATHER[1], LEATHER[3], BONE[1]))
    p.box(5, 2, 6, 4, (LEATHER[1], LEATHER[3], BONE[1]))
    p.box(4, 1, 8, 2, BONE[2])
    p.line([(2, 10), (5, 12), (8, 10), (11, 12), (14, 10)], RED[2], within=clay)
    return p.outline()


def sickle():
    p = Picture(26, 26)
    p.disc(13, 11, 10, (IRON[2], IRON[3], IRON[4]))
    p.erase(Picture(26, 26).disc(10, 13, 9, INK))
    p.shape([(13, 18), (17, 18), (13, 25), (10, 24)], (LEATHER[1], LEATHER[2], LEATHER[3]))
    return p.outline()


def dagger():
    """The shade of one."""
    p = Picture(30, 13)
    p.shape([(9, 4), (22, 4), (29, 6.5), (22, 9), (9, 9)], PALE)
    p.box(7, 1, 3, 11, PALE)
    p.box(1, 5, 6, 3, PALE)
    return p.outline()


def skull():
    """It burns with a pale flame."""
    p = Picture(28, 18)
    for tone, radius, tail in zip(PALE, (8, 6.5), (0, 7)):
        p.shape([(tail, 6), (19, 9 - radius), (19, 9 + radius)], tone)
        p.disc(19, 9, radius, tone)
    p.disc(19.5, 8, 5, (BONE[1], BONE[2], BONE[3]))
    p.box(19, 11, 5, 4, BONE[2])
    for x in (18, 22):
        p.box(x, 7, 2, 3, INK)
    for x in (20, 22):
        p.dot(x, 13, INK)
    return p


def coal():
    p = Picture(16, 16)
    lump = p.shape([(1, 6), (5, 1), (12, 2), (15, 8), (11, 15), (3, 13)], (RED[1], RED[2], FLAME[1]))
    p.line([(3, 7), (7, 8), (10, 4)], FLAME[2], within=lump)
    p.line([(7, 8), (9, 13)], FLAME[3], within=lump)
    return p.outline()


def blaze(frame):
    """Fire that runs along the floor."""
    p = Picture(26, 26)
    lick = (0, 3, -2)[frame]
    for tone, half, top in zip(FLAME, (12, 9, 6, 3), (1, 7, 13, 19)):
        p.shape([(13 - half, 26), (13 - half, top + 10 - lick), (11 - half / 3, top + 9), (9 + lick, top),
                 (13 + half * 0.7, top + 9), (13 + half, 26)], tone)
    return p


def moth(frame):
    p = Picture(20, 20)
    tip = (1, 7, 18)[frame]
    p.shape([(6, 10), (2, tip), (11, tip), (14, 10)], PALE)
    p.box(4, 9, 12, 3, (BONE[1], BONE[2], BONE[3]))
    p.line([(16, 9), (18, 6)], BONE[3])
    return p.outline()


def axe():
    p = Picture(32, 32)
    p.box(14, 3, 3, 27, (LEATHER[1], LEATHER[2], LEATHER[3]))
    p.shape([(11, 7), (19, 7), (26, 2), (29, 10), (26, 18), (19, 12), (11, 12)], (IRON[2], IRON[3], IRON[4]))
    return p.outline()


def gun(frame):
    """Three barrels that turn."""
    p = Picture(40, 18)
    for barrel in range(3):
        p.box(12, 3 + barrel * 4, 26, 4, IRON[2:] if barrel == frame else IRON[:3])
    for x, width in ((1, 13), (29, 3)):
        p.box(x, 1, width, 16, (LEATHER[1], LEATHER[3], BONE[1]))
    return p.outline()


def beam():
    """One tile of it."""
    p = Picture(16, 14)
    for tone, half in zip(PALE, (7, 5, 2)):
        p.box(0, 7 - half, 16, half * 2, tone)
    p.line([(0, 3), (4, 1), (9, 4), (15, 3)], PALE[2])
    return p


def impact():
    """Where a beam meets a wall, which lies below."""
    p = Picture(32, 18)
    for tone, size in zip(PALE, (1, 0.75, 0.45)):
        rays = ((-16, 0), (-8, 4), (-13, 13), (-4, 8), (0, 18), (4, 8), (13, 13), (8, 4), (16, 0))
        p.shape([(16 + x * size, 18 - y * size) for x, y in rays], tone)
    return p


def gargoyle(gape):
    """Its neck comes out of the wall at the left edge."""
    p = Picture(36, 30)
    tones = (STONE[3], STONE[4], STONE[5])
    if gape:
        p.shape([(14, 13), (29, 13), (27, 22), (14, 19)], FLAME[1])
        p.disc(21, 16, 3, FLAME[3])
    p.shape([(12, 17), (30, 17 + gape), (29, 21 + gape), (12, 24)], tones)
    p.shape([(0, 6), (10, 7), (16, 4), (23, 6), (25, 9), (33, 10), (34, 15), (16, 16), (14, 24), (0, 27)], tones)
    p.shape([(13, 7), (8, 1), (18, 5)], (BONE[0], BONE[1], BONE[2]))    # a horn
    p.box(19, 8, 3, 2, FLAME[2] if gape else INK)
    for x in (23, 27, 31):
        p.line([(x, 15), (x, 16)], BONE[3])
    p.line([(5, 9), (7, 16), (4, 23)], STONE[2])
    return p.outline()


def draw():
    for frame in range(3):
        ember(frame).save(f"projectiles/ember/{frame + 1}", pivot=[0.73, 0.5])
        blaze(frame).save(f"projectiles/blaze/{frame + 1}", pivot=[0.5, 0])
        moth(frame).save(f"projectiles/moth/{frame + 1}")
        gun(frame).save(f"projectiles/gun/{frame + 1}", pivot=[0.2, 0.5])
    for name, picture in {"skull": skull(), "coal": coal(), "axe": axe()}.items():
        picture.save("projectiles/" + name)
    beam().save("projectiles/beam", pivot=[0, 0.5])
    impact().save("projectiles/beam-impact", pivot=[0.5, 0])
    for name, picture in {"wisp": wisp(), "nail": nail(), "jar": jar(), "sickle": sickle(), "dagger": dagger()}.items():
        picture.save("projectiles/" + name)
    for name, gape in (("shut", 0), ("open", 5)):
        gargoyle(gape).save("projectiles/gargoyle-" + name, pivot=[0, 0.45])
