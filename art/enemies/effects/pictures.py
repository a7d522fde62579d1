"""What announces and shows the attacks of all enemies, and the picture of the lesson on executions."""
import numpy

from paint import BONE, GOLD, IRON, RED, Picture

EDGE, BRIGHT, FAINT = "ffffff", "d6e2ea", "8597adb0"


def around(p):
    x, y = p.grid()
    return x - p.width / 2, y - p.height / 2


def glint(reach, tone="ffffff", core="ffffff", slanted=False):
    """A star of four rays. Its dark edge lets it stand out from any sky or cloud."""
    p = Picture(45, 45)
    x, y = around(p)
    if slanted:
        x, y = (x + y) / 2 ** 0.5, (x - y) / 2 ** 0.5
    rays = numpy.abs(x) ** 0.55 + numpy.abs(y) ** 0.55
    p.fill(rays < (reach * 1.25) ** 0.55, tone)
    p.outline().outline()
    p.fill(rays < (reach * 0.4) ** 0.55, core)
    return p


def arc(start, end, width):
    """A crescent 2 units from the middle; -90 degrees is above, 0 in front."""
    p = Picture(128, 128)
    x, y = around(p)
    far, share = numpy.hypot(x, y), (numpy.degrees(numpy.arctan2(y, x)) - start) / (end - start)
    thick = width * numpy.sin(numpy.clip(share, 0, 1) ** 1.6 * numpy.pi)
    for depth, tone in ((1, FAINT), (0.6, BRIGHT), (0.3, EDGE)):
        p.fill((share > 0) & (share < 1) & (far < 63) & (far > 63 - thick * depth), tone)
    return p


def thrust(start, half):
    p = Picture(64, 12)
    for share, tone in ((1, FAINT), (0.6, BRIGHT), (0.3, EDGE)):
        p.shape([(start, 6), (46, 6 - half * share), (64, 6), (46, 6 + half * share)], tone)
    return p


def execution():
    """A sword through a skull."""
    p = Picture(36, 36)
    p.shape([(16, 8), (20, 8), (20, 31), (18, 35), (16, 31)], (IRON[1], IRON[3], IRON[4]))
    p.box(17, 1, 2, 6, RED[1])
    p.box(10, 6, 16, 3, (GOLD[0], GOLD[2], GOLD[3]))
    p.shape([(10, 16), (14, 12), (22, 12), (26, 16), (26, 23), (23, 25), (23, 29), (13, 29), (13, 25), (10, 23)], BONE[1:])
    for x in (14.5, 21.5):
        p.disc(x, 20, 2.4, RED[0])
    return p.outline()


def draw():
    reaches = (7, 16, 13, 15, 9, 4)
    frames = {"glint": [glint(reach) for reach in reaches],
              "glint-red": [glint(reach, "ff2a18", "ffd8a0", slanted=True) for reach in reaches],  # for who can't see red
              "enemy-arc": [arc(*frame) for frame in ((-125, -5, 16), (-105, 38, 22), (-45, 42, 12), (5, 44, 6))],
              "enemy-thrust": [thrust(*frame) for frame in ((0, 6), (14, 4), (34, 2))]}
    for name, pictures in frames.items():
        for number, picture in enumerate(pictures, 1):
            picture.save(f"effects/{name}/{number}")
    execution().save("ui/tutorials/execution")
