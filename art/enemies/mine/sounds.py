"""A mine bursts into needles, or its yarn is cut."""
from foley import chain, scrape
from synth import mix, pluck, thump

EFFECTS = {
    "enemies/mine/burst": (-19, lambda: mix((0, thump(0.25, 700, 240), 0.8), (0, scrape(0.3, 1400, 1), 2), (0.05, chain(0.3, 9), 0.2))),
    "enemies/mine/cut": (-21, lambda: mix((0, scrape(0.04, 3000), 2), (0.01, pluck(660, 0.4, 0.9, 0.4), 0.6))),
}
