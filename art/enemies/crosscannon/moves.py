"""The moves of the weathercock. Its guns have a clip of their own, enemies/crosscannon-guns."""
from rig import Clips

c = Clips("enemies/crosscannon", weapon="wing-front")
c.pose("wings up", hips=(0, -1), wing_front=-40, wing_back=-70)
c.pose("wings down", hips=(0, 1), roll=4, wing_front=60, wing_back=30)
c.clip("Fly", 0.6, (0, "wings up"), (0.22, "wings down"), (0.6, "wings up"), loops=True)
c.pose("struck", roll=30, wing_front=-60, wing_back=-100)
c.pose("gone", hips=(0, -50), roll=170, wing_front=150, wing_back=120, show={"hips": {"alpha": 0}})
c.clip("Death", 0.9, (0, "struck"), (0.2, "struck"), (0.9, "gone"))

c.write()
