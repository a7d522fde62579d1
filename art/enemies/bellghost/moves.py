"""The moves of the bell ghost: he swings back like a bell, and rams head first."""
from rig import Clips

c = Clips("enemies/bellghost")
c.pose("hanging", hips=(0, 34), roll=-6, nod=6, tail=-20, rope=-14, arm=36, far_arm=56)
c.pose("swung", "hanging", roll=3, nod=-6, tail=4, rope=10, arm=20, far_arm=40)
c.clip("Idle", 1.4, (0, "hanging"), (0.7, "swung"), (1.4, "hanging"), loops=True)
c.pose("edge on", "hanging", show={"hips": {"scale": [0.15, 1]}})
c.pose("mirrored", "hanging", roll=6, show={"hips": {"scale": [-1, 1]}})
c.clip("TurnAround", 0.2, (0, "hanging"), (0.1, "edge on"), (0.2, "mirrored"))

c.pose("reared", hips=(-6, 42), roll=30, nod=-44, tail=60, rope=50, arm=150, far_arm=200)
c.pose("trembling", "reared", nod=-26)
c.pose("diving", hips=(0, 22), roll=-125, nod=125, tail=-125, rope=-130, arm=-50, far_arm=0)
c.clip("ReadyAttack", 0.8, (0, "hanging"), (0.25, "reared"), (0.38, "trembling"), (0.5, "reared"), (0.62, "trembling"), (0.72, "reared"), (0.8, "diving"))
c.clip("Ram", 1.2, (0, "diving"), (0.85, "diving"), (1.2, "hanging"))

c.pose("struck", "reared", hips=(-4, 34), arm=100, far_arm=120)
c.clip("Hurt", 0.5, (0, "struck"), (0.2, "struck"), (0.5, "hanging"))
gone = {"scale": [0.2, 1.6], "alpha": 0}
c.pose("emptied", "struck", nod=-110, show={"head": {"at": [-0.5, -1.4], "alpha": 0}, "hips": {"alpha": 0}, "tail": gone, "arm": gone, "far-arm": gone})
c.clip("Death", 0.8, (0, "struck"), (0.2, "trembling"), (0.75, "emptied"), (0.8, "emptied"))
c.write()
