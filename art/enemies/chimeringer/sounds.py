"""The chime ringer has no voice but his three bells."""
from foley import hit_iron
from synth import mix, ring


def chime(strike, fade=1.2):
    return ring(fade, *((strike * partial, fade / partial, 1 / partial) for partial in (1, 1.19, 2, 2.66)))


EFFECTS = {
    "enemies/chimeringer/call": (-20, lambda: mix((0, chime(587), 1), (0.2, chime(880), 0.7), (0.4, chime(831), 0.7))),
    "enemies/chimeringer/death": (-16, lambda: mix((0, chime(560, 0.4), 1), (0.5, hit_iron(), 1.5), (0.6, chime(790, 0.3), 0.7), (0.75, chime(850, 0.2), 0.5))),
}
