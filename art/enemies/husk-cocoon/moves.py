"""The moves of the husk in the cocoon: she spreads her arms, and winds mines off herself."""
from rig import Clips

c = Clips("enemies/husk-cocoon")
c.pose("hanging", hips=(0, 26), roll=-4, nod=14, arm_1=34, arm_2=20, arm_3=-34, arm_4=-20)
c.pose("swung", "hanging", roll=4, nod=6, arm_1=42, arm_3=-42)
c.clip("IDLE", 1.6, (0, "hanging"), (0.8, "swung"), (1.6, "hanging"), loops=True)
c.pose("thread", "hanging", show={"hips": {"scale": [0.1, 1.3]}})
c.clip("Appear", 1, (0, "thread"), (0.5, "thread"), (1, "hanging"))

c.pose("spread", hips=(0, 28), roll=8, nod=-24, arm_1=130, arm_2=80, arm_3=-130, arm_4=-80)
c.pose("winding", "spread", roll=-6, arm_1=90, arm_2=120, arm_3=-90, arm_4=-120)
c.clip("IdleToShoot", 0.7, (0, "hanging"), (0.3, "spread"), (0.7, "spread"))
c.clip("Shoot", 5, *((round(0.25 * i, 2), "winding" if i % 2 else "spread") for i in range(21)))
c.clip("ShootToIdle", 0.4, (0, "spread"), (0.4, "hanging"))

c.pose("unwound", "spread", show={"hips": {"scale": [0.05, 1.4], "alpha": 0}})
c.clip("Death", 0.7, (0, "winding"), (0.2, "spread"), (0.66, "unwound"), (0.7, "unwound"))
c.pose("in two", "spread", hips=(-10, 40), roll=40, nod=-70, point=-30, show={"hips": {"alpha": 0}, "point": {"at": [-0.2, -1.1]}})
c.clip("Cut", 0.7, (0, "spread"), (0.66, "in two"), (0.7, "in two"))
c.write()
