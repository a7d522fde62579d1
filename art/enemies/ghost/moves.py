"""The ghost only drifts. Its origin is its middle."""
from rig import Clips

c = Clips("enemies/ghost")
c.pose("drifting", hips=(0, 0), roll=-6, rags=-22, spindle=16)
c.pose("fading", "drifting", roll=2, rags=6, spindle=-16, show={"hips": {"alpha": 0.6}})
c.clip("Idle", 2.6, (0, "drifting"), (1.3, "fading"), (2.6, "drifting"), loops=True)
c.write()
