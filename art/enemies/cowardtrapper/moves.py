"""The moves of the coward trapper, and of his trap."""
from gaits import GONE, PRONE, stride
from rig import Clips

c = Clips("enemies/cowardtrapper")

c.pose("cowering", hips=(0, 18), lean=28, nod=0, front_arm=(20, 130), back_arm=(30, 140), front_foot=(5, 0, 0), back_foot=(-6, 0, 0))
c.pose("peering", "cowering", hips=(0, 19), lean=20, nod=-16, front_arm=(26, 120))
c.clip("Idle", 1.2, (0, "cowering"), (0.3, "peering"), (0.8, "peering"), (1.2, "cowering"), loops=True)
c.pose("leaping", "cowering", hips=(-3, 36), lean=-14, nod=-24, front_arm=(130, 170), back_arm=(110, 150), front_leg=(70, 0, 10), back_leg=(40, -30, 0), pack=40)
c.clip("Scared", 0.45, (0, "cowering"), (0.12, "leaping"), (0.25, "leaping"), (0.4, "cowering"), (0.45, "cowering"))
c.pose("running", "cowering", lean=44, nod=0, front_arm=(100, 130), back_arm=(80, 120))
stride(c, "Run", 0.36, "running", reach=12, lift=8, height=19, swing=({"pack": -30}, {"pack": -52}))
c.pose("struck", "cowering", hips=(-3, 20), lean=-10, nod=-36, front_arm=(90, 150), back_arm=(70, 130))
c.clip("Hurt", 0.25, (0, "struck"), (0.25, "cowering"))
c.clip("Startled", 0.3, (0, "struck"), (0.3, "cowering"))
c.pose("buried", "cowering", **PRONE)
c.pose("gone", "buried", show=GONE)
c.clip("Death", 1.5, (0, "struck"), (0.2, "leaping"), (0.5, "buried"), (1.2, "buried"), (1.5, "gone"))
c.write()

c = Clips("enemies/cowardtrap")
c.pose("open", hips=(0, 3), jaw_right=0, jaw_left=0)
c.pose("shut", "open", hips=(0, 6), jaw_right=80, jaw_left=-80)
c.pose("gone", "shut", hips=(0, 3), show=GONE)
c.clip("Set", 0.3, (0, "shut"), (0.3, "open"))
c.clip("Snap", 0.5, (0, "open"), (0.05, "shut"), (0.3, "shut"), (0.5, "gone"))
c.write()
