"""The pilgrim: steps, sword and body."""
import numpy as np

from foley import bell, chain, choir, cloth, groan, hit_iron, scrape, whoosh
from synth import band, below, chance, mix, noise, ring, seconds, thump


def step(floor):
    """The heel, then the sole, and what the floor answers."""
    heel, sole = chance.uniform(0.85, 1.15), chance.uniform(0.055, 0.085)
    answer = {
        "stone": ring(0.12, (190 * heel, 0.05, 0.5), (610 * heel, 0.03, 0.2), (1900 * heel, 0.012, 0.25)),
        "wood": ring(0.25, (128 * heel, 0.16, 0.9), (246 * heel, 0.12, 0.7), (413 * heel, 0.07, 0.35)),
        "dirt": below(scrape(0.12, 420, 0.8), 900) * 0.8,
        "metal": ring(0.3, (331 * heel, 0.2, 0.4), (887 * heel, 0.14, 0.35), (1420 * heel, 0.09, 0.3), (2650 * heel, 0.04, 0.2)),
        "water": noise(0.22, lambda t, f: band(f, 500 + 5500 * max(t, 0), 0.7) * np.exp(-22 * max(t, 0))),
    }[floor]
    grit = {"stone": 3100, "wood": 1500, "dirt": 2300, "metal": 3600, "water": 1100}[floor]
    return mix((0, thump(0.09, 240 * heel, 85), 0.35), (0, answer, 0.8), (0.002, scrape(0.03, grit), 1.0),
               (sole, scrape(0.07, grit * 1.3, 0.7), 0.6), (sole, answer, 0.3))


def landing():
    return mix((0, thump(0.22, 190, 55), 0.8), (0, step("stone"), 1.2), (0.02, step("stone"), 0.8),
               (0.01, cloth(0.2), 0.35), (0.05, chain(0.15, 4), 0.12))


def jump():
    return mix((0, scrape(0.06, 2600), 0.5), (0, thump(0.08, 120, 70), 0.35), (0.02, cloth(0.3), 1))


def ladder():
    knock = chance.uniform(0.9, 1.1)
    return mix((0, ring(0.2, (310 * knock, 0.1, 1), (520 * knock, 0.08, 0.6), (1180 * knock, 0.03, 0.3)), 0.8),
               (0, thump(0.06, 200, 100), 0.5), (0.05, scrape(0.1, 1700), 0.3))


def swing(weight):
    blade = ring(0.3, (2380 / weight, 0.25, 0.5), (3710 / weight, 0.2, 0.4), (5230 / weight, 0.12, 0.3))
    length = 0.2 + 0.07 * weight
    return mix((0, whoosh(length, 320 / weight, 2100 / weight, 0.35), 1),
               (length * 0.42, blade, 0.035), (0, cloth(0.16), 0.12))


def hit_flesh():
    wet = chance.uniform(0.9, 1.1)
    return mix((0, thump(0.16, 300 * wet, 75, 0.02), 0.7), (0, scrape(0.025, 2600 * wet, 0.8), 1.6),
               (0.012, below(scrape(0.14, 700 * wet, 0.6), 1500), 1.8), (0.05, scrape(0.12, 1400 * wet, 0.35), 0.6))


def hit_stone():
    crumbs = [(chance.uniform(0.04, 0.28), ring(0.03, (chance.uniform(1800, 4200), 0.015, 1)),
               chance.uniform(0.03, 0.12)) for _ in range(12)]
    return mix((0, ring(0.12, (760, 0.04, 0.6), (1730, 0.03, 0.7), (2950, 0.02, 0.6)), 0.6),
               (0, scrape(0.05, 3300, 0.9), 0.8), (0, thump(0.1, 210, 80), 0.6), *crumbs)


def parry():
    """Two blades that lock: bright, with a beat between them, and a deep knock that is felt."""
    modes = [(f * d, 0.9 * (1500 / f) ** 0.5, loud) for f, loud in (
        (1174, 0.6), (1863, 0.8), (2794, 0.7), (4010, 0.5), (5587, 0.35), (7420, 0.2)) for d in (1, 1.006)]
    return mix((0, ring(1.1, *modes), 0.35), (0, scrape(0.035, 5200, 0.8), 1), (0, thump(0.2, 190, 52), 0.9),
               (0.03, scrape(0.16, 3600, 0.25), 0.25))


def dash():
    return mix((0, whoosh(0.36, 180, 1250), 1), (0, scrape(0.22, 2400, 0.6), 0.22), (0.02, cloth(0.3), 0.5),
               (0, thump(0.12, 110, 50), 0.5))


def hurt():
    voice = groan([(0, 150), (0.05, 172), (0.34, 104)], [(0, "a"), (0.5, "o"), (1, "m")], 0.8)
    return mix((0, below(voice, 3200), 0.8), (0, hit_flesh(), 0.35))


def death():
    voice = groan([(0, 138), (0.15, 150), (0.7, 108), (1.7, 66)], [(0, "a"), (0.35, "o"), (1, "u")], 0.9, 0.2)
    return mix((0, below(voice, 2800), 0.8), (1.05, landing(), 0.7), (1.25, hit_iron(), 0.2), (1.4, cloth(0.5), 0.3))


def fervour():
    """Blood that is offered burns."""
    t = seconds(0.9)
    burn = noise(0.9, lambda now, f: band(f, 500 + 900 * np.exp(-max(now, 0) * 4), 0.7) + 0.2 * band(f, 4200, 0.4))
    return mix((0, burn * np.exp(-4 * t) * np.minimum(1, t / 0.04), 1), (0, choir("B2 F3", 0.9, "a", 0.8), 0.35),
               (0, thump(0.3, 140, 52), 0.6))


def drink():
    """A cork, then three gulps."""
    gulps = [(0.2 + 0.12 * i, thump(0.09, 380 + 60 * i, 760, 0.05), 0.6) for i in range(3)]
    return mix((0, thump(0.05, 1100, 520, 0.01), 0.9), (0.02, ring(0.2, (2640, 0.15, 1), (3910, 0.1, 0.5)), 0.2), *gulps)


def empty_flask():
    return mix(*((at, ring(0.2, (1480, 0.16, 1), (2310, 0.1, 0.6), (3620, 0.06, 0.3)), loud) for at, loud in ((0, 1), (0.11, 0.6))))


def healed():
    return mix((0, choir("E4 B4", 0.7, "a"), 0.8), (0, ring(0.7, (1319, 0.6, 1), (1976, 0.5, 0.6)), 0.25), (0, whoosh(0.3, 500, 1800), 0.4))


def gathering():
    """Air that is drawn into the blade, higher and higher."""
    return noise(1.6, lambda t, f: band(f, 400 + 1100 * max(t, 0), 0.15) * (0.3 + max(t, 0)))


def gathered():
    return mix((0, ring(0.7, (1568, 0.6, 1), (2349, 0.5, 0.7), (3136, 0.3, 0.4)), 0.6), (0, scrape(0.03, 4200), 0.5))


def blade():
    return mix((0, whoosh(0.22, 700, 3200, 0.4), 1), (0.04, ring(0.35, (1760, 0.3, 1), (2637, 0.25, 0.6)), 0.15))


def blast():
    return mix((0, thump(0.35, 420, 70, 0.05), 0.8), (0, scrape(0.55, 900, 1.2), 2), (0, scrape(0.05, 3000, 0.9), 1))


def plunge(weight):
    """The blade bites the ground; the heavier, the more of a bell is in it."""
    toll = bell()[:int(44100 * 0.5 * weight)]
    return mix((0, hit_stone(), 1), (0, thump(0.3, 320, 60, 0.04), 0.6), (0, scrape(0.2 * weight, 700, 1), 1),
               (0, toll * np.linspace(1, 0, len(toll)), 0.5 * (weight - 1)))


def block():
    return mix((0, hit_iron(), 1), (0, thump(0.2, 260, 60), 0.6), (0.08, scrape(0.6, 1900, 0.6), 0.7))


EFFECTS = {
    **{f"player/plunge-{weight}": (0.85, lambda weight=weight: plunge(weight)) for weight in (1, 2, 3)},
    "player/drink": (0.6, drink),
    "player/empty-flask": (0.45, empty_flask),
    "player/healed": (0.55, healed),
    "player/gathering": (0.4, gathering),
    "player/gathered": (0.6, gathered),
    "player/blade": (0.6, blade),
    "player/blast": (0.8, blast),
    "player/block": (0.85, block),
    **{f"player/step-{floor}-{i}": (0.42, lambda floor=floor: step(floor))
       for floor in ("stone", "wood", "dirt", "metal", "water") for i in (1, 2, 3)},
    **{f"player/sword-{i}": (0.55, lambda weight=weight: swing(weight)) for i, weight in ((1, 1), (2, 1.15), (3, 1.5))},
    **{f"player/hit-flesh-{i}": (0.8, hit_flesh) for i in (1, 2)},
    **{f"player/hit-iron-{i}": (0.7, hit_iron) for i in (1, 2)},
    **{f"player/ladder-{i}": (0.4, ladder) for i in (1, 2)},
    "player/hit-stone": (0.65, hit_stone),
    "player/parry": (0.85, parry),
    "player/dash": (0.6, dash),
    "player/jump": (0.4, jump),
    "player/land": (0.6, landing),
    "player/cloth": (0.3, cloth),
    "player/hurt": (0.75, hurt),
    "player/death": (0.8, death),
    "player/fervour": (0.65, fervour),
}
