"""What her bow, lance and falcata leave in the air and on the floor. Whatever flies points to the right."""
import boards
import limbs
from paint import BONE, GOLD, INK, WOOD, Picture

FOLDER = "bosses/veduzorude/shots"
BLUE = ["141c4c", "26409a", "4c7ae0", "b0d0ff"]
ICE = ["16485a", "2c8ca4", "6cd4e0", "e0ffff"]


def arrow():
    p = Picture(52, 14)
    p.box(6, 6, 34, 3, (BLUE[3], "ffffff", BLUE[3]))
    p.shape([(37, 2), (51, 7), (37, 12), (40, 7)], (BLUE[2], BLUE[3], "ffffff"))
    p.shape([(1, 1), (9, 2), (14, 7), (9, 12), (1, 13), (6, 7)], BLUE[1:])
    return p.outline()


def lance():
    p = Picture(72, 16)
    p.shape([(1, 8), (10, 5), (46, 6), (46, 11), (10, 11)], ICE[1:])
    p.shape([(42, 8), (50, 1), (71, 8), (50, 15)], ICE[1:])
    p.line([(8, 8), (66, 8)], ICE[3])
    return p.outline()


def hail():
    p = Picture(24, 16)
    p.shape([(1, 8), (8, 2), (16, 2), (23, 8), (16, 14), (8, 14)], ICE[1:])
    p.line([(6, 8), (18, 8)], "ffffff")
    return p.outline()


def crystal():
    """A lance that stands in the floor, with a slab of ice on it. It hangs from the middle of its top."""
    p = Picture(48, 74)
    p.shape([(21, 10), (27, 10), (26, 58), (29, 62), (24, 73), (19, 62), (22, 58)], ICE[:3])
    p.shape([(1, 1), (47, 1), (44, 8), (39, 16), (35, 9), (29, 22), (24, 12), (18, 20), (13, 9), (8, 15), (4, 8)], ICE[1:])
    p.box(1, 1, 46, 2, ICE[3])
    return p.outline()


def slash():
    p = Picture(44, 44)
    p.disc(22, 22, 20, ("9c98a4", "dcd8d4", "ffffff"))
    p.erase(p.disc(14, 22, 18, INK))
    return p.outline()


def line():
    """A piece of any beam; its template gives it a length and a thickness. The dark rim shows it against a pale sky."""
    p = Picture(32, 32)
    for half, tone in ((16, BLUE[0]), (13, BLUE[1]), (10, BLUE[2]), (7, "ffffff")):
        p.box(0, 16 - half, 32, 2 * half, tone)
    return p


def board():
    """A board that two gilded wings hold in the air."""
    p = Picture(128, 36)
    for side in (-1, 1):
        for feather in range(5):
            reach, drop = 58 - 9 * feather, 12 + 5 * feather
            p.shape([(64, 10), (64 + side * reach, drop), (64 + side * (reach - 8), drop + 3), (64, 22)], BONE[1:] if feather % 2 else GOLD[1:])
    p.disc(64, 19, 7, GOLD[1:])
    p.box(1, 1, 126, 9, WOOD[2:])
    boards.edge(p, 1, 1, 126)
    return p.outline()


def draw():
    limbs.save(FOLDER, {"arrow": arrow(), "lance": lance(), "hail": hail(), "slash": slash()})
    line().save(FOLDER + "/line", pivot=[0, 0.5])
    crystal().save(FOLDER + "/crystal", pivot=[0.5, 1])
    board().save(FOLDER + "/board", pivot=[0.5, 1])
