"""The cherub that carries the fallen back."""
from rig import Clips

c = Clips("player/cherub", weapon="arm-front")
c.pose("wings up", hips=(0, 93), lean=14, nod=20, wing_front=-34, wing_back=-50, arm_front=14, arm_back=22, leg_front=-30, leg_back=-16)
c.pose("wings down", "wings up", hips=(0, 96), lean=18, wing_front=44, wing_back=20, leg_front=-22, leg_back=-26)
c.clip("Carry", 0.3, (0, "wings up"), (0.15, "wings down"), (0.3, "wings up"), loops=True)
c.pose("far above", "wings up", hips=(-20, 150), show={"hips": {"alpha": 0}})
c.pose("swooping", "wings down", hips=(-8, 112))
c.clip("Appear", 0.6, (0, "far above"), (0.25, "swooping"), (0.4, "wings up"), (0.5, "wings down"), (0.6, "wings up"))
c.pose("letting go", "wings down", hips=(2, 100), arm_front=60, arm_back=80, nod=-6)
c.pose("away", "wings up", hips=(24, 160), show={"hips": {"alpha": 0}})
c.pose("rising", "letting go", hips=(8, 116), wing_front=-34, wing_back=-50)
c.pose("rising on", "rising", hips=(14, 132), wing_front=44, wing_back=24)
c.clip("Vanish", 0.8, (0, "letting go"), (0.15, "letting go"), (0.35, "rising"), (0.5, "rising on"), (0.8, "away"))
c.write()
