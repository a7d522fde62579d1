"""Roziru's waking: ropes take her weight, and she screams with several throats."""
from foley import choir, creak
from synth import mix

EFFECTS = {"enemies/roziru/awakening": (-18, lambda: mix((0, creak(1.2, [(0, 14), (1.2, 40)]), 0.5), (1.1, choir("D4 G4 A4 D5", 1.8, "a", 0.9), 1.2),
                                                         (2.8, creak(1.5, [(0, 45), (1.5, 18)]), 0.4)))}
