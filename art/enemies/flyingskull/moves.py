"""The moves of the flying skull."""
from rig import Clips

c = Clips("enemies/flyingskull", weapon="jaw")
c.pose("wings up", hips=(0, -2), roll=-6, wing_front=-30, wing_back=-46, jaw=0)
c.pose("wings level", "wings up", hips=(0, 0), wing_front=20, wing_back=6, jaw=-8)
c.pose("wings down", "wings up", hips=(0, 3), roll=2, wing_front=76, wing_back=56, jaw=-22)
c.clip("Fly", 0.5, (0, "wings up"), (0.12, "wings level"), (0.22, "wings down"), (0.5, "wings up"), loops=True)
c.pose("struck", "wings up", hips=(-4, 0), roll=50, wing_front=10, wing_back=60, jaw=-50)
c.pose("falling", "struck", hips=(-6, -14), roll=140, wing_front=60, wing_back=130)
c.pose("gone", "falling", hips=(-8, -46), roll=170, show={"hips": {"alpha": 0}})
c.clip("Death", 0.9, (0, "struck"), (0.12, "struck"), (0.4, "falling"), (0.9, "gone"))
c.write()
