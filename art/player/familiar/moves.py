"""The fledgling can only just fly."""
from rig import Clips

c = Clips("player/familiar")
c.pose("wings up", hips=(0, -1), wing_front=-20, wing_back=-40, ring=8)
c.pose("wings down", "wings up", hips=(0, 1), wing_front=80, wing_back=50, ring=0)
c.clip("Fly", 0.24, (0, "wings up"), (0.12, "wings down"), (0.24, "wings up"), loops=True)
c.write()
