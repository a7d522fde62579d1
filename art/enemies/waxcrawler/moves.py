"""The moves of the crawlers: they well up, drag themselves along by one arm, and run out."""
from rig import Clips

c = Clips("enemies/waxcrawler", weapon=None)


def heap(wide, high, **more):
    return {"hips": {"scale": [wide, high], **more}}


c.pose("reaching", hips=(1, 0), nod=-14, arm=100, crest=6, show=heap(1.12, 0.9))
c.pose("gripping", "reaching", nod=4, arm=56)
c.pose("pulled", hips=(-1, 0), nod=14, arm=-40, crest=-8, show=heap(0.88, 1.12))
c.clip("Walk", 0.5, (0, "pulled"), (0.18, "reaching"), (0.27, "gripping"), (0.5, "pulled"), loops=True)

c.pose("spot", hips=(0, 0), arm=80, show=heap(0.2, 0.05))
c.pose("puddle", hips=(0, 0), arm=80, show=heap(1.35, 0.18))
c.pose("rearing", hips=(0, 0), nod=-30, arm=150, show=heap(0.8, 1.4))
c.clip("Appear", 0.9, (0, "spot"), (0.3, "puddle"), (0.6, "rearing"), (0.72, "rearing"), (0.9, "pulled"))
c.clip("Disappear", 0.7, (0, "pulled"), (0.4, "puddle"), (0.66, "spot"))

c.pose("dented", "rearing", hips=(-4, 0), crest=24, show=heap(0.75, 1.2))
c.clip("Hurt", 0.25, (0, "dented"), (0.12, "dented"), (0.25, "pulled"))

c.pose("gone", "puddle", show=heap(1.6, 0.1, alpha=0))
c.clip("Death", 1.2, (0, "dented"), (0.15, "rearing"), (0.45, "puddle"), (0.8, "puddle"), (1.08, "gone"))
c.write()
