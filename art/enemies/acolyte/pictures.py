"""An altar server in a red cassock and a lace surplice. Wax has run over his head; he carries a candlestick of three arms."""
import limbs
from paint import BONE, FLAME, GOLD, INK, LEATHER, LINEN, RED, SKIN, Picture, zoomed

LACE = (LINEN[2], LINEN[3], "f4ecd4")


def head():
    """A lit candle stands on it, and has blinded him."""
    p = Picture(20, 32)
    p.shape([(4, 17), (7, 13), (14, 13), (17, 17), (18, 23), (15, 29), (8, 29), (4, 24)], tuple(SKIN[1:]))
    p.shape([(3, 17), (7, 12), (8, 7), (12, 7), (13, 12), (18, 17), (18, 22), (16, 20), (14, 23), (12, 20), (9, 26), (7, 21), (4, 26)], tuple(BONE[1:]))
    p.line([(13, 26), (16, 26)], INK)
    p.outline()
    p.shape([(10, 0), (12.5, 4), (10, 7), (7.5, 4)], FLAME[1])
    p.box(9, 3, 2, 3, FLAME[3])
    return p


def trunk():
    p = Picture(26, 30)
    cloth = p.shape([(6, 4), (12, 1), (19, 3), (22, 10), (22, 28), (4, 28), (3, 12)], LACE)
    for x in (8, 13, 18):
        p.line([(x, 12), (x - 1, 27)], LINEN[2], within=cloth)
    p.shape([(5, 3), (12, 0), (20, 2), (24, 11), (13, 13), (1, 11)], tuple(RED[:3]))      # a short cape
    p.line([(3, 10), (13, 12), (22, 10)], GOLD[2])
    return p.outline()


def hips():
    p = Picture(38, 26)
    cassock = p.shape([(10, 1), (28, 1), (36, 23), (28, 24), (19, 22), (10, 24), (2, 23)], tuple(RED[:3]))
    for x in (11, 19, 27):
        p.line([(x, 14), (x + (x - 19) // 3, 23)], RED[0], within=cassock)
    lace = p.shape([(10, 1), (28, 1), (34, 14), (30, 12), (27, 15), (23, 12), (19, 15), (15, 12), (11, 15), (8, 12), (4, 14)], LACE)
    for x in range(9, 31, 3):
        p.dot(x, 9, RED[1], within=lace)
    return p.outline()


def candlestick(flame):
    """Lies with its candles to the right. They flare while nothing can hurt him."""
    p = Picture(76, 26)
    brass = tuple(GOLD[:3])
    p.box(3, 11.5, 50, 3, brass)
    p.shape([(1, 7), (4, 8), (8, 13), (4, 18), (1, 19)], brass)
    for x in (16, 40):
        p.disc(x, 13, 3, brass)
    p.shape([(45, 13), (48, 5), (54, 3), (54, 6), (50, 7), (48, 13), (50, 19), (54, 20), (54, 23), (48, 21)], brass)
    tips = ((60, 4.5), (63, 13), (60, 21.5))
    for x, y in tips:
        p.box(53, y - 1.5, x - 53, 3, tuple(BONE[1:]))
        p.box(53, y - 2.5, 2, 5, GOLD[2])
    p.outline()
    for x, y in tips:
        p.shape([(x, y), (x + flame * 0.3, y - flame * 0.3), (x + flame, y), (x + flame * 0.3, y + flame * 0.3)], FLAME[1])
        p.shape([(x + 1, y), (x + flame * 0.3, y - flame * 0.16), (x + flame * 0.7, y), (x + flame * 0.3, y + flame * 0.16)], FLAME[3])
    return p


@zoomed(1.25)
def draw():
    pictures = {"head": head(), "trunk": trunk(), "hips": hips(), "candlestick": candlestick(6), "candlestick-flaring": candlestick(13)}
    for side in limbs.SIDES:
        front = side == "front"
        sleeve, stocking = LACE if front else tuple(LINEN[:3]), limbs.tones(LEATHER, front)
        pictures.update({"upper-arm-" + side: limbs.limb(8, 12, sleeve), "forearm-" + side: limbs.forearm(6, sleeve, limbs.tones(SKIN, front), tuple(RED[:3])),
                         "thigh-" + side: limbs.limb(7, 12, tuple(RED[:3])), "shin-" + side: limbs.limb(5, 12, sleeve), "foot-" + side: limbs.foot(10, stocking)})
    limbs.save("enemies/acolyte", pictures)
