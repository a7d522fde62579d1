"""The golden corpse: thin metal, and a hymn through closed teeth."""
from foley import choir, creak, scrape
from synth import mix, ring, varied

EFFECTS = {
    "enemies/goldencorpse/wake": (-21, lambda: mix((0, creak(0.6, [(0, 18), (0.6, 50)], (620, 1130, 1900)), 0.3), (0.2, choir("D4 G#4", 1.2, "a", 0.4), 1))),
    "enemies/goldencorpse/hit": (-18, lambda: mix((0, ring(1.4, (587, 1.3, 1), (593, 1.3, 0.7), (1410, 0.9, 0.6), (2480, 0.5, 0.4)), 1), (0, scrape(0.03, 3500), 2))),
}
OFTEN = {"enemies/goldencorpse/step": (-28, lambda: varied(mix((0, ring(0.2, (940, 0.15, 1), (1530, 0.1, 0.6)), 0.5), (0, scrape(0.1, 1800), 1))))}
