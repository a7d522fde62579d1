"""What prayers and worn things call up. A folder holds the frames of one effect."""
import numpy

from paint import FLAME, GOLD, Picture

WHITE = "ffffff"
VIOLET = ["2c1850", "6436a8", "b07cf0", "ecd8ff"]
SKY = ["1c3c78", "3f7fd8", "9cd4ff", "eaf8ff"]
FUMES = ["1e3a1c", "3f7028", "7fb83c", "d4f078"]
SALT = ["4c6078", "9cb4c8", "dcecf4", WHITE]


def grief(frame):
    """A weeping face that rolls along the ground, its veil behind it."""
    p = Picture(56, 40)
    x, y = p.grid()
    height = 36 * (x / 40) ** 1.6 * (1 + 0.16 * numpy.sin(x * 0.45 + frame * 2.1))
    for tone, share in zip(VIOLET[1:], (1, 0.7, 0.35)):
        p.fill((x < 41) & (40 - y < height * share), tone)
    p.disc(41, 22, 14, VIOLET[2])
    p.disc(43, 22, 10.5, VIOLET[3])
    for eye in (40, 48):
        p.box(eye - 1, 17, 3, 3, VIOLET[0])
        p.line([(eye, 20), (eye, 23 + frame * 2)], VIOLET[1])
    p.disc(44.5, 28, 2.5, VIOLET[0])
    return p


def column(frame):
    """The column of light; threads of it run upwards."""
    p = Picture(96, 352)
    x, y = p.grid()
    aside = abs(x - 48) - 14 * numpy.exp((y - 352) / 18)
    for tone, half in zip(SKY[1:] + [WHITE], (34, 27, 18, 7)):
        p.fill(aside < half + 2 * numpy.sin(y * 0.09 + frame * 2.1 + half), tone)
    p.fill((aside < 34) & (x % 11 < 1) & ((y + x * 7 + frame * 20) % 60 < 26), WHITE)
    p.pixels[..., 3] = p.pixels[..., 3] * numpy.clip(y / 90, 0, 0.8)
    return p


def pyre(frame):
    p = Picture(48, 120)
    x, y = p.grid()
    up = 1 - y / 120
    sway = 6 * up * numpy.sin(up * 7 - frame * 2.1)
    for tone, wide, tall in zip(FLAME, (20, 16, 11, 6), (1, 0.88, 0.66, 0.4)):
        left = numpy.clip(1 - up / tall, 0, 1)
        p.fill(abs(x - 24 - sway) < wide * left ** 0.7 * (1 + 0.2 * numpy.sin(y * 0.3 + frame * 2.1)), tone)
    return p


def lance():
    """A long nail of light, point down."""
    p = Picture(28, 150)
    for tone, half in ((GOLD[2], 7), (GOLD[3], 4.5), (WHITE, 2)):
        p.shape([(14, 0), (14 + half, 40), (14 + half, 112), (14, 150), (14 - half, 112), (14 - half, 40)], tone)
    p.shape([(0, 38), (14, 33), (28, 38), (14, 43)], GOLD[3])
    return p


def bell():
    """The shade of the great bell. It hangs from its top."""
    p = Picture(72, 76)
    x, y = p.grid()
    body = (y > 8) & (y < 64) & (abs(x - 36) < 17 * numpy.sqrt(numpy.clip((y - 8) / 12, 0, 1)) + 18 * (y / 64) ** 5)
    p.disc(36, 67, 6, GOLD[3])
    p.disc(36, 6, 6, GOLD[2])
    p.shade(body, (GOLD[2], GOLD[2], WHITE))
    p.fill(body & ((abs(y - 24) < 1) | (abs(y - 54) < 2) | (abs(x - 26 + y / 12) < 2)), GOLD[3])
    return p


def shield():
    p = Picture(26, 32)
    p.shape([(2, 5), (13, 1), (24, 5), (23, 19), (13, 31), (3, 19)], (SALT[0], SALT[1], SALT[3]))
    p.shape([(13, 5), (20, 14), (13, 25), (6, 14)], (SALT[2], SALT[2], SALT[3]))
    p.line([(13, 6), (13, 24)], SALT[1])
    return p.outline(SKY[0])


def cloud(frame):
    p = Picture(104, 72)
    for tone, shrink, lift in zip(FUMES, (0, 3, 8, 15), (0, 1, 4, 7)):
        for number, (x, y, radius) in enumerate(((22, 48, 18), (42, 30, 22), (68, 32, 20), (82, 50, 18), (52, 50, 20))):
            p.disc(x - lift / 2, y - lift, radius - shrink + 1.6 * numpy.sin(frame * 1.57 + number * 2), tone)
    return p


def ray():
    """Flickers along its length. Pictures of it lie side by side, so it ends as it begins."""
    p = Picture(64, 14)
    x, y = p.grid()
    for turns, (tone, half) in enumerate(zip(VIOLET[1:] + [WHITE], (5.5, 4, 2.6, 1)), 1):
        wave = numpy.sin(x * numpy.pi / 32 * turns) + numpy.sin(x * numpy.pi / 32 * (turns + 3) + turns)
        p.fill(abs(y - 7) < half + wave * 0.7, tone)
    return p


def ray_end():
    p = Picture(20, 14)
    x, y = p.grid()
    for tone, half, length in zip(VIOLET[1:] + [WHITE], (5.5, 4, 2.6, 1), (20, 15, 11, 7)):
        p.fill(abs(y - 7) < half * (1 - x / length), tone)
    return p


def shard():
    p = Picture(32, 14)
    p.shape([(0, 7), (21, 1), (31, 7), (21, 13)], (FUMES[1], FUMES[2], FUMES[3]))
    p.line([(12, 7), (27, 7)], WHITE)
    return p


def sheaf():
    """A wreath of ears of corn."""
    p = Picture(88, 88)
    for ear in range(12):
        for grain in range(4):
            angle = (ear + grain * 0.16) * numpy.pi / 6
            for radius in (38 + 2 - grain / 2, 38 - 2 + grain / 2):
                p.disc(44 + radius * numpy.cos(angle), 44 + radius * numpy.sin(angle), 1.6, GOLD[2 + grain % 2])
    return p


def draw():
    for make, count in ((grief, 3), (column, 3), (pyre, 3), (cloud, 4)):
        for frame in range(count):
            make(frame).save(f"prayers/{make.__name__}/{frame + 1}", pivot=[0.5, 0])
    lance().save("prayers/lance", pivot=[0.5, 0])
    bell().save("prayers/bell", pivot=[0.5, 1])
    ray().save("prayers/ray", pivot=[0, 0.5])
    ray_end().save("prayers/ray-end", pivot=[0, 0.5])
    for make in (shield, shard, sheaf):
        make().save("prayers/" + make.__name__)
