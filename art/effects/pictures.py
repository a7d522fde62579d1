"""What flies, flashes and fades. A folder holds the frames of one effect, in their order."""
import random

import numpy

from paint import ASH, BONE, FLAME, GOLD, INK, RED, Picture, colour, moved


def slash(size, frame, tones):
    """A crescent that opens backwards: the blade came from above. Its centre, the fist, is a third of the way along it."""
    edge, bright, faint = tones
    p = Picture(size * 2, size * 2)
    x, y = p.grid()
    right, down = x - size, y - size
    far = numpy.hypot(right, down * 1.25)
    turn = numpy.degrees(numpy.arctan2(down * 1.25, right))         # -90 above, 0 in front, 90 below
    start, end, width = ((-125, 10, 0.3), (-110, 62, 0.34), (-40, 72, 0.2), (15, 76, 0.1))[frame]
    share = (turn - start) / (end - start)
    thick = size * width * numpy.clip(numpy.sin(numpy.clip(share, 0, 1) ** 1.6 * numpy.pi), 0, 1)
    blade = (share > 0) & (share < 1) & (far < size - 1) & (far > size - 1 - thick)
    p.fill(blade, faint)
    p.fill(blade & (far > size - 1 - thick * 0.6), bright)
    p.fill(blade & (far > size - 1 - numpy.maximum(thick * 0.28, 1.6)), edge)
    if frame >= 2:                                                  # it tears along its way
        p.erase((far.astype(int) % 5 == 0) | ((far.astype(int) % 5 == 2) & (turn.astype(int) // 9 % 3 == 0)))
    return p.cut(size // 2, size // 5, size * 3 // 2, size * 2 - size // 5 * 2)


def puff(frame):
    """Dust at a heel: it rises backwards and opens."""
    p = Picture(32, 24)
    clouds = (((22, 19, 4), (17, 20, 3)), ((19, 17, 5), (12, 19, 4), (24, 20, 3)), ((16, 14, 5), (8, 17, 4), (22, 18, 3), (13, 20, 3)),
              ((13, 10, 3.5), (5, 14, 3), (20, 15, 2), (10, 18, 2)))[frame]
    for x, y, radius in clouds:
        p.disc(x, y, radius, (ASH[1], ASH[2], ASH[3]))
    for x, y, radius in clouds[:1 + frame // 2]:
        if frame >= 2:
            p.erase((numpy.hypot(p.grid()[0] - x - 1, p.grid()[1] - y - 1.5) < radius * 0.55))
    return p


def star(frame):
    """Iron on iron."""
    p = Picture(40, 40)
    reach = (9, 18, 14)[frame]
    for dx, dy, share in ((1, 0, 1), (0, 1, 0.8), (0.7, 0.7, 0.55), (0.7, -0.7, 0.55)):
        for side in (-1, 1):
            hollow = 0 if frame < 2 else reach * share * 0.55
            p.line([(20 + side * dx * hollow, 20 + side * dy * hollow), (20 + side * dx * reach * share, 20 + side * dy * reach * share)],
                   (GOLD[3], GOLD[3], GOLD[2])[frame])
    if frame < 2:
        p.disc(20.5, 20.5, (4.5, 3)[frame], GOLD[2])
        p.disc(20.5, 20.5, (3.2, 1.6)[frame], BONE[3])
    return p


def blood(frame):
    p = Picture(48, 40)
    dice = random.Random(9)
    for _ in range(16):
        right, up, size = dice.uniform(4, 22), dice.uniform(-3, 15), dice.choice((1, 1, 2, 3))
        time = (0.45, 0.85, 1.25, 1.6)[frame]
        x, y = 10 + right * time, 22 - up * time + 7 * time * time
        if frame == 3 and size == 1:
            continue
        p.shape([(x - size * 1.2, y), (x, y - size / 2), (x + size, y), (x, y + size / 2 + 0.5)], RED[dice.choice((1, 2, 2))])
        p.dot(x, y, RED[2])
    if frame < 2:
        p.shape([(4, 22), (14 + frame * 6, 15), (22 + frame * 8, 19), (13, 25)], (RED[0], RED[1], RED[2]))
    return p


def smoke(frame):
    p = Picture(32, 32)
    for x, y, radius in (((16, 22, 7), (11, 25, 4)), ((16, 17, 8), (10, 22, 5), (23, 22, 4)), ((15, 13, 7), (22, 9, 5), (9, 19, 4)),
                         ((14, 9, 4), (22, 6, 3), (9, 14, 2.5)))[frame]:
        p.disc(x, y, radius, (ASH[0], ASH[1], ASH[2]))
    return p


def burst(frame):
    """Fire that opens into a ring."""
    p = Picture(80, 80)
    radius = (14, 26, 33, 37)[frame]
    for tone, share in zip((RED[1], *FLAME), (1, 0.92, 0.76, 0.56, 0.36)):
        p.disc(40, 40, radius * share, tone)
    x, y = p.grid()
    far, turn = numpy.hypot(x - 40, y - 40), numpy.degrees(numpy.arctan2(y - 40, x - 40)).astype(int)
    if frame:
        p.erase(far < radius * (0, 0.35, 0.72, 0.88)[frame])
        p.erase((far > radius * 0.86) & (turn // 15 % 2 == frame % 2))
    return p


def glow():
    """White, in steps of alpha; coloured and laid over lights."""
    p = Picture(96, 96)
    x, y = p.grid()
    far = numpy.hypot(x - 48, y - 48)
    for radius, alpha in ((47, 16), (39, 34), (30, 58), (21, 90), (12, 130)):
        p.pixels[far < radius] = (255, 255, 255, alpha)
    return p


def light():
    """What a flame throws on its surroundings: it fades without steps."""
    p = Picture(256, 256)
    x, y = p.grid()
    near = numpy.clip(1 - numpy.hypot(x - 128, y - 128) / 127, 0, 1)
    p.pixels[..., :3] = 255
    p.pixels[..., 3] = 255 * near ** 2.2
    return p


def beam():
    """What a window lets in: a slanting shaft, striped by its leads, that fades before it reaches the floor."""
    p = Picture(224, 176)
    x, y = p.grid()
    across = (x - y * 0.8) / (34 + y * 0.12)                        # 0 to 1 from its left to its right edge
    soft = numpy.clip(numpy.minimum(across, 1 - across) * 7, 0, 1)
    leads = 1 - 0.35 * (numpy.abs(numpy.sin(across * 3 * numpy.pi)) < 0.25)
    p.pixels[..., :3] = 255
    p.pixels[..., 3] = 255 * soft * leads * numpy.clip(1 - y / 170, 0, 1) ** 1.3 * numpy.clip(y / 12, 0, 1)
    return p


def ring(thick):
    p = Picture(96, 96)
    x, y = p.grid()
    far = numpy.hypot(x - 48, y - 48)
    p.fill((far < 47) & (far > 47 - thick), "ffffff")
    return p


def shadow():
    p = Picture(48, 10)
    x, y = p.grid()
    far = numpy.hypot((x - 24) / 24, (y - 5) / 5)
    p.pixels[far < 1] = (*colour(INK)[:3], 90)
    p.pixels[far < 0.7] = (*colour(INK)[:3], 150)
    return p


def feather():
    p = Picture(12, 7)
    vane = p.shape([(1, 5), (4, 1), (10, 1), (11, 2), (7, 5), (3, 6)], (ASH[2], ASH[3], ASH[4]))
    p.line([(0, 6), (9, 2)], ASH[1], within=vane | moved(vane, -1, 1))
    return p


def drop(tones, width, height):
    p = Picture(width, height)
    p.shape([(width / 2, 0), (width, height * 0.65), (width / 2, height), (0, height * 0.65)], tones[0])
    p.dot(width // 2, height // 2, tones[1])
    return p


def vignette():
    """The screen's dark edges, in steps."""
    p = Picture(640, 360)
    x, y = p.grid()
    far = numpy.hypot((x - 320) / 320, (y - 180) / 180)
    for reach, alpha in ((0.98, 24), (1.06, 52), (1.14, 84), (1.22, 120), (1.3, 160)):
        p.pixels[far > reach] = (*colour(INK)[:3], alpha)
    return p


def draw():
    frames = {"puff": (puff, 4), "star": (star, 3), "blood": (blood, 4), "smoke": (smoke, 4), "burst": (burst, 4)}
    for name, (make, count) in frames.items():
        for frame in range(count):
            make(frame).save(f"effects/{name}/{frame + 1}")
    plain, red = (BONE[3], GOLD[3], GOLD[2]), (GOLD[3], RED[3], RED[2])
    for name, size, tones in (("medium", 72, plain), ("large", 96, plain), ("large-red", 96, red), ("huge", 128, plain), ("huge-red", 128, red)):
        for frame in range(4):
            slash(size, frame, tones).save(f"effects/slash/{name}-{frame + 1}")
    glow().save("effects/glow")
    light().save("effects/light")
    beam().save("effects/beam", pivot=[0.08, 1])
    ring(2).save("effects/ring")
    ring(7).save("effects/ring-thick")
    shadow().save("effects/shadow")
    feather().save("effects/feather")
    drop((RED[2], RED[3]), 3, 4).save("effects/blood-drop")
    drop((FLAME[1], FLAME[3]), 3, 3).save("effects/ember")
    drop((GOLD[2], GOLD[3]), 5, 2).save("effects/spark")
    drop((ASH[2], ASH[3]), 3, 3).save("effects/dust")
    vignette().save("effects/vignette")
    white = Picture(4, 4)
    white.box(0, 0, 4, 4, "ffffff")
    white.save("effects/white")
