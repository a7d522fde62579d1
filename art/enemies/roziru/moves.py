"""Roziru's one scene: she wakes, spreads her arms, screams, and hauls herself up into the dark."""
from rig import Clips

c = Clips("enemies/roziru")
c.pose("asleep", hips=(0, 160), nod=24, arm_1=30, arm_2=-30, arm_3=14, arm_4=-14, show={"head": {"picture": "head-asleep"}})
c.pose("staring", "asleep", nod=-6, show={"head": {"picture": "head"}})
c.pose("spread", "staring", hips=(0, 150), nod=0, arm_1=-118, arm_2=120, arm_3=-66, arm_4=66)
c.pose("screaming", "spread", hips=(0, 140), roll=3, nod=-10, arm_1=-118, arm_2=112, arm_3=-56, arm_4=76)
c.pose("climbing", "spread", hips=(0, 200), arm_1=-118, arm_2=170, arm_3=-100, arm_4=60)
c.pose("climbing on", "spread", hips=(0, 330), arm_1=-118, arm_2=120, arm_3=-60, arm_4=110)
c.pose("gone", "climbing", hips=(0, 560), show={"head": {"picture": "head"}, "hips": {"alpha": 0}})
c.clip("Awakening", 4.6, (0, "asleep"), (0.25, "asleep"), (0.4, "staring"), (0.9, "staring"), (1.4, "spread"), (1.7, "screaming"), (2, "spread"), (2.3, "screaming"),
       (3, "climbing"), (3.7, "climbing on"), (4.6, "gone"))
c.write()
