"""The pilgrim: steps, sword and body."""
import numpy as np

from foley import bell, chain, choir, cloth, groan, hit_iron, scrape, slash, whoosh
from synth import band, below, chance, mix, noise, ring, seconds, thump, varied


def step(floor):
    """The heel, then the sole, and what the floor answers."""
    heel, sole = chance.uniform(0.75, 1.3), chance.uniform(0.05, 0.09)
    answer = {
        "stone": ring(0.12, (190 * heel, 0.05, 0.5), (610 * heel, 0.03, 0.2), (1900 * heel, 0.012, 0.25)),
        "wood": ring(0.25, (128 * heel, 0.16, 0.9), (246 * heel, 0.12, 0.7), (413 * heel, 0.07, 0.35)),
        "dirt": below(scrape(0.12, 420, 0.8), 900) * 0.8,
        "metal": ring(0.3, (331 * heel, 0.2, 0.4), (887 * heel, 0.14, 0.35), (1420 * heel, 0.09, 0.3), (2650 * heel, 0.04, 0.2)),
        "scale": mix((0, below(scrape(0.1, 600, 0.6), 1300), 0.7), (0.02, scrape(0.09, 3400, 0.25), 0.35)),
        "water": noise(0.22, lambda t, f: band(f, 500 + 5500 * max(t, 0), 0.7) * np.exp(-22 * max(t, 0))),
    }[floor]
    grit = {"stone": 3100, "wood": 1500, "dirt": 2300, "metal": 3600, "water": 1100, "scale": 1900}[floor] * chance.uniform(0.6, 1.4)
    return mix((0, thump(0.09, 240 * heel, 85), 0.35), (0, answer, 0.8), (0.002, scrape(0.03, grit), 1.0),
               (sole, scrape(0.07, grit * 1.3, 0.7), 0.6), (sole, answer, 0.3))


def landing():
    return mix((0, thump(0.22, chance.uniform(170, 215), 55), 0.8), (0, step("stone"), 1.2), (0.02, step("stone"), 0.8),
               (0.01, cloth(0.2, chance.uniform(0.7, 1.4)), 0.5), (0.05, chain(0.15, 4), chance.uniform(0.05, 0.25)))


def jump():
    return mix((0, scrape(0.06, chance.uniform(2200, 3000)), 0.5), (0, thump(0.08, 120, 70), 0.35), (0.02, cloth(chance.uniform(0.22, 0.36), chance.uniform(0.55, 1.7)), 1))


def ladder():
    knock = chance.uniform(0.72, 1.35)
    return mix((0, ring(0.2, (310 * knock, 0.1, 1), (520 * knock, 0.08, 0.6), (1180 * knock, 0.03, 0.3)), 0.8),
               (0, thump(0.06, 200, 100), 0.5), (0.05, scrape(0.1, 1700), 0.3))


def swing(weight):
    """The blade is on its way already: the air is loudest at once, since the blow lands two frames later."""
    steel = ring(0.32, *((f / weight * chance.uniform(0.96, 1.04), fade, loud) for f, fade, loud in (
        (2380, 0.28, 0.5), (3710, 0.24, 0.45), (5230, 0.16, 0.35), (6900, 0.1, 0.2))))
    return mix((0, slash(0.2 + 0.07 * weight, 320 / weight, chance.uniform(1300, 3600) / weight, chance.uniform(0.1, 0.9)), 1), (0.01, steel, 0.13), (0, cloth(0.16), 0.12))


def hit_flesh():
    """A slap, what cracks beneath it, and weight."""
    wet, bone = chance.uniform(0.7, 1.35), chance.uniform(0.75, 1.3)
    crack = ring(0.12, (290 * bone, 0.1, 1), (430 * bone, 0.08, 0.9), (610 * bone, 0.06, 0.7), (880 * bone, 0.04, 0.4))
    return np.tanh(1.5 * mix((0, thump(0.24, 340 * wet, 85, 0.03), 0.8), (0, scrape(0.035, 2600 * wet, 0.8), 1.5), (0.004, crack, 0.8),
                             (0.012, below(scrape(0.22, 700 * wet, 0.6), 1700), 2), (chance.uniform(0.04, 0.08), scrape(0.16, 1400 / wet, 0.4), 0.9)))


def hit_heavy():
    """The stroke that ends a combo: the same slap, but it goes through to the bone and the ground."""
    bone = chance.uniform(0.85, 1.15)
    crack = ring(0.24, (145 * bone, 0.2, 1), (215 * bone, 0.16, 0.9), (305 * bone, 0.12, 0.7), (440 * bone, 0.08, 0.4))
    return mix((0, hit_flesh(), 1), (0, thump(0.4, 300, chance.uniform(62, 72), 0.025), 0.85), (0.006, crack, 0.35), (0.02, below(scrape(0.3, 650, 0.7), 1700), 2.2),
               (0, scrape(0.05, 1500, 0.8), 2.5))


def struck():
    """He is hit: heard from within, dull, without the slap of a blade."""
    body = chance.uniform(0.85, 1.15)
    return mix((0, thump(0.3, 160 * body, 55), 0.5), (0, below(scrape(0.12, 480 * body, 0.6), 900), 3.5),
               (0.01, ring(0.35, (349 * body, 0.3, 1), (370 * body, 0.26, 0.8), (587 * body, 0.14, 0.5)), 0.3))


def struck_iron():
    """By a blade, which also grates on his belt."""
    return mix((0, struck(), 1), (0, below(hit_iron(), 1500), 0.35), (0.03, scrape(0.14, 1300, 0.4), 0.3))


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


def guard():
    """The sword comes up and rings, short and high: from now on a blow can be parried."""
    pitch = chance.uniform(0.96, 1.04)
    return mix((0, ring(0.26, (2093 * pitch, 0.24, 1), (3140 * pitch, 0.18, 0.7), (4710 * pitch, 0.1, 0.4)), 0.5), (0, scrape(0.05, 4200, 0.5), 0.8))


def returned():
    """Back from death: the bell that tolled for him, heard backwards, and his first breath."""
    toll = bell()[:int(0.9 * 44100)][::-1]
    breath = noise(0.7, lambda t, f: band(f, 700 + 900 * np.clip(t / 0.6, 0, 1), 0.6) * np.interp(t, [0, 0.5, 0.7], [0, 1, 0]))
    return mix((0, toll * np.linspace(0, 1, len(toll)) ** 2, 0.7), (0.88, thump(0.5, 120, 52), 0.9), (0.95, breath, 0.9), (0.88, choir("D3 A3", 1.8, "o"), 0.35))


def last_blow():
    """The stroke that fells a boss: the whole room answers."""
    toll = bell()
    low = np.interp(np.arange(0, len(toll) - 1, 0.5), np.arange(len(toll)), toll)[:int(2.4 * 44100)]
    return mix((0, hit_heavy(), 1), (0, hit_iron(), 0.3), (0.01, low * np.linspace(1, 0, len(low)), 0.5), (0, thump(0.9, 180, 48, 0.06), 0.8))


def dash():
    return mix((0, whoosh(0.36, 180, 1250), 1), (0, scrape(0.22, 2400, 0.6), 0.22), (0.02, cloth(0.3), 0.5),
               (0, thump(0.12, 110, 50), 0.5))


def hurt():
    pitch, length = chance.uniform(0.85, 1.2), chance.uniform(0.28, 0.4)
    voice = groan([(0, 150 * pitch), (0.05, 172 * pitch), (length, 104 * pitch)], [(0, "aeo"[chance.integers(3)]), (0.5, "aou"[chance.integers(3)]), (1, "m")], 0.8)
    return mix((0, below(voice, 3200), 0.8), (0, struck(), 0.5))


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
    **{f"player/plunge-{weight}": (-17, lambda weight=weight: plunge(weight)) for weight in (1, 2, 3)},
    "player/drink": (-22, drink),
    "player/empty-flask": (-24, empty_flask),
    "player/healed": (-20, healed),
    "player/gathering": (-24, gathering),
    "player/gathered": (-21, gathered),
    "player/blade": (-20, blade),
    "player/blast": (-17, blast),
    "player/block": (-17, block),
    **{f"player/sword-{i}": (-22, lambda i=i: swing(0.85 + 0.1 * i)) for i in (1, 2, 3, 4)},
    "player/sword-heavy": (-21, lambda: swing(1.5)),
    "player/last-blow": (-14, last_blow),
    "player/returned": (-19, returned),
    "player/parry": (-16, parry),
    "player/dash": (-21, dash),
    "player/death": (-16, death),
    "player/fervour": (-19, fervour),
}
OFTEN = {
    **{f"player/step-{floor}": (-30, lambda floor=floor: step(floor)) for floor in ("stone", "wood", "dirt", "metal", "water", "scale")},
    "player/hit-flesh": (-18, hit_flesh),
    "player/hit-iron": (-18, hit_iron),
    "player/hit-heavy": (-16, hit_heavy),
    "player/hit-stone": (-20, lambda: varied(hit_stone())),
    "player/struck": (-21, struck),
    "player/struck-iron": (-21, struck_iron),
    "player/guard": (-25, guard),
    "player/ladder": (-29, ladder),
    "player/jump": (-26, jump),
    "player/land": (-24, landing),
    "player/cloth": (-28, lambda: cloth(chance.uniform(0.2, 0.34), chance.uniform(0.65, 1.5))),
    "player/hurt": (-18, hurt),
}
HUMS = {"player/slide": (-27, lambda: mix((0, noise(1, lambda t, f: band(f, 1500, 0.6)), 1), (0, noise(1, lambda t, f: band(f, 420, 0.4)), 0.7)))}
