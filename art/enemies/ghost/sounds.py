"""The ghost sighs."""
from foley import choir, whoosh
from synth import mix, varied

OFTEN = {"enemies/ghost/sigh": (-26, lambda: varied(mix((0, choir("E5", 1.8, "u"), 0.4), (0, whoosh(1.8, 700, 1500), 1))))}
