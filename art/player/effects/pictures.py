"""What the pilgrim's skills throw and leave behind. A folder holds the frames of one effect."""
import numpy

from paint import ASH, BONE, GOLD, RED, Picture

WHITE = "ffffff"


def clash(frame):
    """A parry: a white cross of light inside a ring that widens."""
    p = Picture(96, 96)
    x, y = p.grid()
    right, down = abs(x - 48), abs(y - 48)
    far = numpy.hypot(right, down)
    ring = (10, 22, 32, 39, 44)[frame]
    p.fill((far < ring) & (far > ring - (4, 3, 2, 1.4, 1)[frame]), (WHITE, GOLD[3], GOLD[3], GOLD[2], GOLD[1])[frame])
    reach = (34, 47, 36, 20, 8)[frame]
    for tone, share in ((GOLD[3], 1), (WHITE, 0.72)):
        p.fill(right ** 0.5 + down ** 0.5 < (reach * share) ** 0.5, tone)
    return p


def blade(frame):
    """The thrown blade: two curved edges that spin about a red heart."""
    p = Picture(40, 40)
    x, y = p.grid()
    far = numpy.hypot(x - 20, y - 20)
    share = (numpy.degrees(numpy.arctan2(y - 20, x - 20)) - frame * 45) % 180 / 150
    for tone, thick in ((RED[3], 11), (GOLD[3], 7), (WHITE, 3)):
        p.fill((share < 1) & (far < 19) & (far > 19 - thick * share ** 1.5), tone)
    p.disc(20, 20, 4, RED[2])
    p.disc(20, 20, 2, GOLD[3])
    return p


def wave(frame):
    """The wave of a charged attack: a crest that leans forwards, with streaks behind it."""
    p = Picture(64, 56)
    x, y = p.grid()
    height = (56 - y) / 56
    front = 44 + 18 * numpy.sin(height * 2.4) - 14 * height ** 4
    ragged = 1 + 0.45 * numpy.sin(y * 1.1 + frame * 2.1)
    for tone, thick in ((RED[2], 34 * ragged), (GOLD[2], 20 * ragged), (GOLD[3], 12), (WHITE, 5)):
        p.fill((x < front) & (x > front - thick * (1 - height) ** 0.7), tone)
    return p


def shock(frame):
    """A plunge lands: spikes of light run outwards along the ground."""
    p = Picture(128, 48)
    out, height = ((14, 44), (34, 36), (50, 24), (58, 11))[frame]
    for side in (-1, 1):
        for behind, share in ((0, 1), (11, 0.65), (21, 0.4)):
            foot = 64 + side * max(out - behind, 2)
            for tone, width in ((GOLD[2], 6), (GOLD[3], 4), (BONE[3], 2)):
                p.shape([(foot - width, 48), (foot + side * 6, 48 - height * share * (0.4 + width / 10)), (foot + width, 48)], tone)
        if frame:
            p.disc(64 + side * out * 0.35, 46 - frame * 2, 5 - frame, (ASH[1], ASH[2], ASH[3]))
    return p


def pillar():
    """The beam of the highest plunge; it fades towards its top."""
    p = Picture(40, 256)
    x, y = p.grid()
    for tone, half in ((GOLD[2], 20), (GOLD[3], 13), (WHITE, 6)):
        p.fill(abs(x - 20) < half, tone)
    p.pixels[..., 3] = 255 * numpy.clip(y / 200, 0, 1) * numpy.clip(1.3 - abs(x - 20) / 20, 0, 1)
    return p


def draw():
    for make, count in ((clash, 5), (blade, 4), (wave, 3)):
        for frame in range(count):
            make(frame).save(f"player/effects/{make.__name__}/{frame + 1}")
    for frame in range(4):
        shock(frame).save(f"player/effects/shock/{frame + 1}", pivot=[0.5, 0])
    pillar().save("player/effects/pillar", pivot=[0.5, 0])
