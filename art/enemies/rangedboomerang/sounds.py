"""The pruner whets his blade before he throws it; the tallyman leafs through his book."""
from foley import cloth, groan, scrape, whoosh
from synth import mix, ring, thump


def flutter(count, apart):
    return mix(*((number * apart, scrape(0.06, 1700 + number % 3 * 500, 0.7), 1) for number in range(count)))


EFFECTS = {
    "enemies/thrower/step": (-28, lambda: mix((0, thump(0.07, 520, 260), 0.6), (0, scrape(0.06, 1900, 0.6), 1))),
    "enemies/thrower/whet": (-20, lambda: mix((0.05, scrape(0.4, 3100, 0.2, 1.2), 1), (0.08, ring(0.5, (2350, 0.5, 1), (3520, 0.3, 0.5)), 0.15),
                                              (0.5, groan([(0, 210), (0.14, 260)], [(0, "i"), (1, "a")], 0.5), 0.5), (0.54, whoosh(0.2, 500, 1700), 2))),
    "enemies/thrower/catch": (-22, lambda: mix((0, thump(0.06, 700, 330), 1), (0, ring(0.2, (2350, 0.2, 1)), 0.3))),
    "enemies/thrower/death": (-16, lambda: groan([(0, 250), (0.2, 290), (0.9, 130)], [(0, "i"), (0.4, "e"), (1, "u")], 0.7)),
    "enemies/thrower/leaf": (-20, lambda: mix((0.03, flutter(9, 0.05), 1), (0.48, groan([(0, 140), (0.16, 175)], [(0, "e"), (1, "o")], 0.4), 0.4), (0.54, cloth(0.2), 2))),
    "enemies/thrower/pages": (-25, lambda: flutter(24, 0.07)),
    "enemies/thrower/clap": (-21, lambda: mix((0, thump(0.09, 620, 280), 1), (0, scrape(0.05, 1100, 0.8), 1))),
    "enemies/thrower/book-death": (-16, lambda: mix((0, groan([(0, 170), (0.9, 90)], [(0, "o"), (1, "u")], 0.6), 1), (0.5, flutter(8, 0.08), 0.6))),
}
