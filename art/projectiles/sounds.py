"""What flies and lands."""
from foley import candle, scrape, whoosh
from synth import below, chance, mix, ring, thump, varied


def spit():
    """A stone throat that coughs."""
    return mix((0, thump(0.18, 170, 60), 0.7), (0, below(scrape(0.2, 520, 0.7), 1400), 1.2), (0.03, whoosh(0.3, 260, 1300), 0.7))


def fizzle():
    return mix((0, thump(0.14, 210, 70), 0.6), (0, candle(), 1.2), (0.02, scrape(0.35, 4800, 0.6), 0.25))


def shatter():
    """Fired clay, and its shards on the floor."""
    shards = [(at, ring(0.08, (f, 0.05, 1), (f * 1.62, 0.03, 0.6)), chance.uniform(0.1, 0.4) * (1 - at * 2))
              for at, f in zip(chance.uniform(0.02, 0.4, 16), chance.uniform(1200, 3400, 16))]
    return mix((0, ring(0.15, (410, 0.08, 1), (930, 0.06, 0.8), (1570, 0.04, 0.6)), 0.5), (0, scrape(0.07, 2400, 0.9), 1), *shards)


def charge():
    """A beam gathers."""
    return mix((0, whoosh(0.7, 400, 3200, 0.5), 0.8), (0.35, ring(0.6, (880, 0.4, 1), (1325, 0.3, 0.7), (1770, 0.2, 0.4)), 0.35))


EFFECTS = {
    "projectiles/charge": (-23, charge),
    "projectiles/shatter": (-21, shatter),
}
OFTEN = {
    "projectiles/spit": (-22, lambda: varied(spit())),
    "projectiles/fizzle": (-23, lambda: varied(fizzle())),
}
