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
    for name, picture in {"wisp": wisp(), "nail": nail(), "jar": jar(), "sickle": sickle(), "dagger": dagger()}.items():
        picture.save("projectiles/" + name)
    for name, gape in (("shut", 0), ("open", 5)):
        gargoyle(gape).save("projectiles/gargoyle-" + name, pivot=[0, 0.45])
