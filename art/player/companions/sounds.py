"""Vevida sounds of glass, the guardian of bronze."""
from foley import choir, cloth, hit_iron, scrape, whoosh
from player.prayers.sounds import chime, crackle
from synth import mix, thump

EFFECTS = {
    "companions/vevida-comes": (-22, lambda: mix((0, chime("E5 G#5 B5 D#6", 0.07), 1), (0.1, choir("B4 D#5", 0.9, "u"), 0.6))),
    "companions/vevida-goes": (-24, lambda: chime("D#6 B5 G#5 E5", 0.08, 0.5)),
    "companions/vevida-dives": (-21, lambda: mix((0, crackle(0.2, 16, 3200), 1), (0, chime("G6 C#6", 0.03, 0.3), 0.6), (0.1, whoosh(0.35, 2000, 600), 1))),
    "companions/vevida-lands": (-21, lambda: mix((0, thump(0.25, 700, 300), 1), (0.03, crackle(0.45, 24, 2600), 0.8))),
    "companions/guardian-comes": (-21, lambda: mix((0, choir("D4 A4", 1.2, "o"), 1), (0, chime("D5", 0, 1), 0.5))),
    "companions/guardian-goes": (-25, lambda: mix((0, choir("A3 D4", 0.7, "u"), 1), (0, whoosh(0.5, 600, 1800), 0.6))),
    "companions/guardian-swings": (-21, lambda: mix((0.1, whoosh(0.25, 400, 1400, 0.3), 1), (0.3, chime("G4", 0, 0.7), 0.7), (0.3, thump(0.15, 600, 300), 0.7))),
    "companions/guardian-guards": (-21, lambda: mix((0, scrape(0.1, 900), 0.8), (0.06, hit_iron(), 0.7), (0.06, chime("D5", 0, 0.6), 0.6))),
    "companions/turn": (-30, lambda: cloth(0.15)),
    "companions/chirp": (-26, lambda: mix(*((number * 0.1, thump(0.07, 2000, 3000), 1) for number in range(3)))),
    "companions/dome": (-21, lambda: mix((0, chime("A4 E5", 0.02, 1.8), 1), (0, choir("A4", 1.5, "m"), 0.5))),
    "companions/halo": (-22, lambda: choir("F4 A4 C5 F5", 1.3, "a")),
    "companions/weight": (-21, lambda: mix(*((number * 0.22, hit_iron(), 1) for number in range(2)), (0, choir("C4 G4", 0.9, "o", 0.4), 0.7))),
}
HUMS = {"companions/hum": (-31, lambda: mix((0, whoosh(1.4, 380, 440), 1), (0.7, whoosh(1.4, 440, 380), 1))),
        "companions/sand": (-31, lambda: mix((0, whoosh(1.2, 2400, 2800), 1), (0.6, whoosh(1.2, 2600, 2300), 1)))}
