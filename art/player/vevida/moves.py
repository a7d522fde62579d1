"""Vevida floats in her mirror, and leaves it to bring her hourglass down."""
from rig import Clips

c = Clips("player/vevida", weapon="hourglass")
BROKEN = {"mirror": {"alpha": 0, "scale": [0.2, 0.6]}}
c.pose("afloat", hips=(0, 35), lean=2, nod=6, robe=0, hair=0, arm=62, hourglass=4)
c.pose("swaying", "afloat", hips=(0, 37), robe=-8, hair=-9, arm=68, hourglass=-6)
c.clip("Idle", 1.6, (0, "afloat"), (0.8, "swaying"), (1.6, "afloat"), loops=True)

c.pose("a slit", "afloat", show={"mirror": {"scale": [0.05, 1.2], "alpha": 0}, "hips": {"alpha": 0}})
c.pose("an empty mirror", "afloat", arm=10, show={"hips": {"alpha": 0}})
c.clip("Appearing", 0.5, (0, "a slit"), (0.2, "an empty mirror"), (0.5, "afloat"))
c.clip("Vanish", 0.55, (0, "afloat"), (0.3, "an empty mirror"), (0.5, "a slit"))
c.clip("Awaiting", 0.2, (0, "afloat"), (0.15, "a slit"))

c.pose("edge on", "afloat", show={"mirror": {"scale": [0.2, 1]}, "hips": {"scale": [0.3, 1]}})
c.clip("Turn", 0.12, (0, "afloat"), (0.12, "edge on"))

c.pose("breaking out", "afloat", lean=-14, nod=-10, arm=160, hourglass=200, show=BROKEN)
c.pose("diving", "breaking out", lean=24, nod=10, robe=-50, hair=-85, arm=150, hourglass=175)
c.pose("down", "diving", hips=(6, 24), lean=42, nod=30, robe=-62, hair=-110, arm=74, hourglass=62)
c.pose("resting", "down", hips=(4, 27), lean=30, robe=-36, hair=-30, arm=64, hourglass=56)
c.clip("Attack", 0.8, (0, "breaking out"), (0.06, "diving"), (0.1, "diving"), (0.18, "down"), (0.5, "resting"), (0.8, "afloat"))
c.write()
