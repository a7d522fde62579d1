"""The moves of the veiled bell ghost: she shakes her bell on high, and flings its toll."""
from rig import Clips

c = Clips("enemies/bellghost-veiled")
c.pose("hanging", hips=(0, 44), roll=-4, nod=8, tail=-18, veil=-24, arm=50, bell=0)
c.pose("swung", "hanging", roll=2, nod=2, tail=6, veil=-10, arm=42, bell=12)
c.clip("Idle", 1.8, (0, "hanging"), (0.9, "swung"), (1.8, "hanging"), loops=True)
c.pose("edge on", "hanging", show={"hips": {"scale": [0.15, 1]}})
c.pose("mirrored", "hanging", roll=4, show={"hips": {"scale": [-1, 1]}})
c.clip("TurnAround", 0.2, (0, "hanging"), (0.1, "edge on"), (0.2, "mirrored"))

c.pose("raised", hips=(-3, 46), roll=14, nod=-18, tail=36, veil=-70, arm=156, bell=100)
c.pose("shaken", "raised", arm=146, bell=170)
c.pose("flung", hips=(4, 43), roll=-20, nod=20, tail=-44, veil=-50, arm=84, bell=90)
c.clip("Shoot", 1.2, (0, "hanging"), (0.18, "raised"), (0.3, "shaken"), (0.42, "raised"), (0.54, "shaken"), (0.64, "flung"), (0.9, "flung"), (1.2, "hanging"))

c.pose("struck", "raised", hips=(-5, 44), roll=26, nod=-40, arm=100, bell=40)
c.clip("Hurt", 0.5, (0, "struck"), (0.2, "struck"), (0.5, "hanging"))
c.pose("emptied", "raised", hips=(0, 60), show={"hips": {"scale": [0.1, 1.5], "alpha": 0}})
c.clip("Death", 0.8, (0, "struck"), (0.25, "raised"), (0.75, "emptied"), (0.8, "emptied"))
c.write()
