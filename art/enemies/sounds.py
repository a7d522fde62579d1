"""What several kinds of enemies share."""
import numpy as np

from foley import chain, hit_iron
from synth import above, below, chance, mix, seconds, shape, sing, thump


def moan():
    """An old nun who has forgotten the words of her prayer."""
    t = seconds(1.9)
    pitch = shape(t, (0, 205), (0.35, 246), (0.8, 232), (1.2, 251), (1.9, 168))
    voice = sing(pitch, [(0, "m"), (0.15, "o"), (0.45, "u"), (0.7, "o"), (1, "m")], 0.16, 0.35, 0.022)
    shiver = 1 - 0.35 * (0.5 + 0.5 * np.sin(2 * np.pi * 6.3 * t + 2 * np.sin(2 * np.pi * 0.9 * t)))
    return below(voice * shiver * shape(t, (0, 0), (0.3, 1), (1.3, 0.8), (1.9, 0)), 3600)


def scream():
    """A runner that has seen the player."""
    t = seconds(0.95)
    pitch = shape(t, (0, 380), (0.09, 790), (0.5, 860), (0.95, 430))
    voice = sing(pitch, [(0, "e"), (0.2, "a"), (0.8, "a"), (1, "o")], 0.3, 1.5, 0.015)
    torn = np.tanh(3 * voice * (1 + 0.5 * np.sin(2 * np.pi * 71 * t)))
    return above(torn * shape(t, (0, 0), (0.03, 1), (0.6, 0.8), (0.95, 0)), 300)


def oil():
    """Bubbles that burst in thick oil."""
    return mix(*((at, thump(0.09, chance.uniform(380, 720), 160), chance.uniform(0.4, 1)) for at in np.linspace(0, 1.1, 14) ** 1.1))


def cage():
    """Bars that give way, and a child's voice that rises."""
    t = seconds(0.8)
    voice = sing(shape(t, (0, 520), (0.25, 700), (0.8, 784)), [(0, "o"), (0.3, "a"), (1, "a")], 0.05)
    return mix((0, hit_iron(), 0.8), (0.04, chain(0.4, 12), 0.3), (0.2, voice * shape(t, (0, 0), (0.15, 1), (0.8, 0)), 0.45))


EFFECTS = {
    "enemies/oil": (-30, oil),
    "enemies/nun-moan": (-20, moan),
    "enemies/runner-scream": (-19, scream),
    "enemies/cage": (-19, cage),
}
