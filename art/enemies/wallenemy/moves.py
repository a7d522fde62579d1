"""The moves of the two in the wall. Their origin is on its face, and they lean out to the right."""
from rig import Clips


def hang(c, tool):
    c.pose("hanging", hips=(4, 0), lean=62, nod=40, front_arm=(10, 30), back_arm=(20, 40), tool=tool)
    c.pose("heaving", "hanging", lean=54, nod=24, front_arm=(16, 40))
    c.clip("Idle", 2, (0, "hanging"), (1, "heaving"), (2, "hanging"), loops=True)


def die(c):
    """The tool slips from his hands."""
    c.pose("struck", "hanging", lean=14, nod=-30, front_arm=(120, 150), back_arm=(140, 170), tool=40)
    c.pose("limp", "hanging", lean=140, nod=160, front_arm=(0, 0), back_arm=(6, 4), tool=-90, show={"tool": {"at": [0, -1], "alpha": 0}})
    c.pose("gone", "limp", show={"tool": {"at": [0, -1], "alpha": 0}, "hips": {"alpha": 0}})
    c.clip("Death", 1.3, (0, "struck"), (0.3, "struck"), (0.55, "limp"), (1, "limp"), (1.3, "gone"))
    c.write()


c = Clips("enemies/wallenemy", weapon="tool")
hang(c, -80)
c.pose("wound up", "hanging", lean=12, nod=10, front_arm=(150, 180), back_arm=(140, 170), tool=100)
c.pose("smashing", "hanging", lean=88, nod=70, front_arm=(70, 60), back_arm=(64, 56), tool=-36)
c.pose("smashed", "smashing", lean=94, front_arm=(40, 30), back_arm=(36, 30), tool=-66)
c.clip("Attack", 1.5, (0, "hanging"), (0.35, "wound up"), (0.7, "wound up"), (0.78, "smashing"), (1.1, "smashed"), (1.5, "hanging"))
die(c)

c = Clips("enemies/wallpourer", weapon="tool")
hang(c, 0)
c.pose("scooping", "hanging", lean=20, nod=0, front_arm=(100, 150), back_arm=(90, 140), tool=24)
c.pose("pouring", "hanging", lean=66, nod=80, front_arm=(50, 70), back_arm=(46, 66), tool=-64)
c.clip("Attack", 1.4, (0, "hanging"), (0.3, "scooping"), (0.6, "scooping"), (0.7, "pouring"), (1.05, "pouring"), (1.4, "hanging"))
die(c)
