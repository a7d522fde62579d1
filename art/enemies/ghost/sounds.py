"""The ghost sighs."""
from foley import choir, whoosh
from synth import mix

EFFECTS = {"enemies/ghost/sigh": (-26, lambda: mix((0, choir("E5", 1.8, "u"), 0.4), (0, whoosh(1.8, 700, 1500), 1)))}
