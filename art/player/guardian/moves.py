"""The guardian swings his clapper over the player's head, and sets his shield down before him."""
from rig import Clips

c = Clips("player/guardian", weapon="clapper")
c.pose("afloat", hips=(0, 56), lean=2, nod=4, tail=0, arm_front=-14, clapper=-16, arm_back=24, shield=0)
c.pose("swaying", "afloat", hips=(0, 58), tail=-9, arm_front=-10, clapper=-9, arm_back=28)
c.clip("Idle", 2, (0, "afloat"), (1, "swaying"), (2, "afloat"), loops=True)

c.pose("unseen", "afloat", hips=(0, 76), nod=24, show={"hips": {"alpha": 0, "scale": [0.3, 1.3]}})
c.clip("Appearing", 0.4, (0, "unseen"), (0.4, "afloat"))
c.clip("Vanish", 0.5, (0, "afloat"), (0.45, "unseen"))
c.clip("Awaiting", 0.25, (0, "afloat"), (0.2, "unseen"))

c.pose("edge on", "afloat", show={"hips": {"scale": [0.3, 1]}})
c.clip("Turn", 0.12, (0, "afloat"), (0.12, "edge on"))

c.pose("lifting", "afloat", hips=(0, 60), lean=-4, tail=-16, arm_front=90, clapper=140, arm_back=0)
c.pose("wound up", "lifting", hips=(2, 64), lean=-14, nod=-8, tail=-24, arm_front=160, clapper=230)
c.pose("struck", "lifting", hips=(26, 48), lean=36, nod=24, tail=-52, arm_front=66, clapper=60, arm_back=-40, shield=-30)
c.clip("Attack", 0.75, (0, "afloat"), (0.08, "lifting"), (0.18, "wound up"), (0.22, "wound up"), (0.3, "struck"), (0.5, "struck"), (0.75, "afloat"))

c.pose("guarding", "afloat", hips=(6, 46), lean=24, nod=20, tail=-34, arm_front=-40, clapper=-60, arm_back=56, shield=0,
       show={"shield": {"scale": [1.3, 1.3]}})
c.clip("Guard", 0.9, (0, "afloat"), (0.08, "guarding"), (0.75, "guarding"), (0.9, "afloat"))
c.write()
