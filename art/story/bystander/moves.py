"""The pilgrim on whom people practise."""
from rig import Clips

c = Clips("story/bystander", weapon="staff")
c.pose("stand", hips=(0, 31), lean=4, nod=8, arm=40, staff=0, bundle=0)
c.pose("breathing in", "stand", hips=(0, 30.5), lean=6, nod=12, arm=38, bundle=-4)
c.clip("Idle", 2.6, (0, "stand"), (1.3, "breathing in"), (2.6, "stand"), loops=True)
KNEELING = {"hips": {"picture": "robe-kneeling"}, "foot-front": {"alpha": 0}, "foot-back": {"alpha": 0}}
c.pose("kneeling", hips=(0, 18), lean=14, nod=34, arm=70, staff=0, bundle=-6, show={**KNEELING, "staff": {"at": [0.34, 0.12]}})
c.pose("kneeling, breathing in", "kneeling", lean=19, nod=34, bundle=-10)
c.clip("Kneeling", 3, (0, "kneeling"), (1.5, "kneeling, breathing in"), (3, "kneeling"), loops=True)
c.pose("struck", hips=(-3, 30), lean=-22, nod=-26, arm=70, staff=20, bundle=30, roll=4)
c.pose("struck back", "stand", lean=14, nod=20, staff=-6, bundle=-14)
c.clip("Hurt", 0.45, (0, "struck"), (0.08, "struck"), (0.25, "struck back"), (0.45, "stand"))
c.pose("fallen", hips=(4, 13), roll=84, lean=-88, nod=-92, arm=80, staff=-86, bundle=-80)
c.clip("Death", 1, (0, "struck"), (0.15, "struck"), (0.55, "fallen"), (1, "fallen"))
c.write()
