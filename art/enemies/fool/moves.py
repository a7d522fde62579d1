"""The moves of the fool: he waddles, and his barrel falls apart."""
from rig import Clips

c = Clips("enemies/fool", weapon=None)
c.pose("stand", hips=(0, 13), leg_front=-4, leg_back=4, shoe_front=0, shoe_back=0)
c.pose("giggling", "stand", hips=(0, 12), roll=3, nod=-14)
c.clip("Idle", 0.9, (0, "stand"), (0.45, "giggling"), (0.9, "stand"), loops=True)

c.pose("left", "stand", hips=(0, 11.5), roll=-12, nod=-8, leg_front=36, leg_back=-36, shoe_front=20, shoe_back=-20)
c.pose("between", "stand", hips=(0, 14), roll=-4, nod=8)
c.pose("right", "stand", hips=(0, 11.5), roll=3, nod=16, leg_front=-36, leg_back=36, shoe_front=-20, shoe_back=20)
c.clip("Walk", 0.56, (0, "left"), (0.14, "between"), (0.28, "right"), (0.42, "between"), (0.56, "left"), loops=True)

c.pose("hopping", "stand", hips=(0, 18), show={"hips": {"scale": [0.6, 1]}})
c.pose("hopping round", "hopping", show={"hips": {"scale": [-0.6, 1]}})
c.pose("turned", "stand", show={"hips": {"scale": [-1, 1]}})
c.clip("TurnAround", 0.3, (0, "stand"), (0.137, "hopping"), (0.147, "hopping round"), (0.3, "turned"))

LEGLESS = {"leg-front": {"alpha": 0}, "leg-back": {"alpha": 0}}
c.pose("struck", "stand", hips=(-4, 17), roll=24, nod=-50, leg_front=70, leg_back=40)
c.pose("burst", "stand", hips=(-6, 3), nod=-120, show={"hips": {"picture": "staves"}, "head": {"at": [-0.2, 0.6]}, **LEGLESS})
c.pose("heap", "burst", nod=-100, show={"hips": {"picture": "staves"}, "head": {"at": [-0.5, -0.35]}, **LEGLESS})
c.pose("gone", "heap", show={"hips": {"picture": "staves", "alpha": 0}, "head": {"at": [-0.5, -0.35]}, **LEGLESS})
c.clip("Death", 1.4, (0, "struck"), (0.15, "struck"), (0.3, "burst"), (0.55, "heap"), (1.1, "heap"), (1.4, "gone"))
c.write()
