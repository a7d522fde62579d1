"""The flying skull: leathern wings and loose teeth."""
from foley import groan, whoosh
from synth import chance, mix, ring

def clatter(count, length):
    return mix(*((length * (i / count) ** 1.4, ring(0.05, (chance.uniform(900, 2200), 0.04, 1), (3100, 0.02, 0.4)), 1 - 0.7 * i / count) for i in range(count)))


EFFECTS = {
    **{f"enemies/flyingskull/flap-{i}": (-28, lambda: mix((0, whoosh(chance.uniform(0.13, 0.2), chance.uniform(280, 480), chance.uniform(600, 1200)), 3), (0.1, clatter(2, 0.08), 0.12))) for i in (1, 2, 3, 4)},
    "enemies/flyingskull/death": (-16, lambda: mix((0, groan([(0, 1100), (0.3, 700)], [(0, "i"), (1, "e")], 1, 1.2), 0.4), (0, clatter(14, 0.6), 0.7))),
}
