"""Things that break, swing and spring."""
from foley import chain, creak, whoosh
from synth import band, chance, mix, noise, ring, seconds, shape, thump


def knocks(length, count, low, high):
    """Stones or rungs that strike each other, ever more rarely."""
    return mix(*((length * chance.uniform(0, 1) ** 2, ring(0.1, (chance.uniform(low, high), 0.06, 1)), chance.uniform(0.3, 1))
                 for _ in range(count)))


def roar(length, centre):
    t = seconds(length)
    return noise(length, lambda _, f: band(f, centre, 1.1))[:len(t)] * shape(t, (0, 0), (0.06, 1), (length * 0.7, 0.7), (length, 0))


def metal(pitch, length):
    return ring(length, (pitch, length, 1), (pitch * 2.02, length * 0.7, 0.6), (pitch * 2.76, length * 0.5, 0.5), (pitch * 4.1, length * 0.2, 0.3))


EFFECTS = {
    "level/crumble": (-20, lambda: mix((0, knocks(0.9, 30, 300, 1100), 0.6), (0, roar(0.9, 420), 1), (0, thump(0.4, 160, 60), 0.6))),
    "level/chop": (-21, lambda: mix((0, knocks(0.03, 3, 400, 900), 1), (0, thump(0.12, 320, 140), 0.7))),
    "level/bridge": (-20, lambda: mix((0, creak(0.7, [(0, 30), (0.35, 46), (0.7, 24)]), 0.6), (0.7, knocks(0.25, 9, 300, 700), 1), (0.7, thump(0.4, 200, 70), 1))),
    "level/unroll": (-22, lambda: knocks(1, 22, 450, 900)),
    "level/gong": (-21, lambda: metal(330, 2.2)),
    "level/chime": (-22, lambda: metal(660, 1.6)),
    "level/chime-struck": (-24, lambda: metal(990, 0.3)),
    "level/chime-dull": (-24, lambda: metal(240, 0.07)),
    "level/anvil": (-23, lambda: mix((0, metal(1180, 0.7), 1), (0, metal(740, 0.35), 0.5), (0, thump(0.06, 900, 350), 0.6))),
    "level/hammer-lifts": (-24, lambda: chain(0.6, 9)),
    "level/hammer": (-20, lambda: mix((0, whoosh(0.15, 300, 900), 0.4), (0.12, metal(310, 0.5), 0.7), (0.12, thump(0.3, 220, 60), 1))),
    "level/jet": (-23, lambda: mix((0, roar(0.7, 2400), 0.15), (0.7, roar(0.9, 700), 1))),
    "level/twigs": (-23, lambda: knocks(0.25, 14, 1200, 3200)),
}
