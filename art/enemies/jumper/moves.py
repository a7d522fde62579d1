"""The moves of the jumper: he crouches, and throws himself at people."""
from rig import Clips

c = Clips("enemies/jumper", weapon="strap", zoom=0.8)
c.pose("stand", hips=(0, 23), roll=-16, nod=0, front_foot=(-5, 0, 0), back_foot=(6, 0, 0), strap=20)
c.pose("shivering", "stand", hips=(0, 22), roll=-20, nod=8, strap=30)
c.clip("Idle", 0.9, (0, "stand"), (0.3, "shivering"), (0.5, "stand"), (0.62, "shivering"), (0.9, "stand"), loops=True)

c.pose("crouching", "stand", hips=(-3, 11), roll=-46, nod=6, strap=-20)
c.pose("crouched", "crouching", hips=(-3.5, 11), roll=-49)
c.clip("JumpReady", 0.45, (0, "stand"), (0.15, "crouching"), (0.45, "crouched"))
c.pose("rising", hips=(0, 26), roll=-40, nod=-16, front_leg=(-50, -70, -90), back_leg=(-34, -56, -76), strap=-70)
c.clip("JumpAscending", 0.3, (0, "rising"), (0.3, "rising"), loops=True)
c.pose("drawn up", "rising", hips=(0, 26), roll=-20, nod=0, front_leg=(70, -60, -30), back_leg=(90, -40, -10), strap=-20)
c.clip("JumpMax", 0.15, (0, "rising"), (0.15, "drawn up"))
c.pose("falling", "rising", hips=(0, 26), roll=0, nod=14, front_leg=(60, 30, 20), back_leg=(76, 44, 30), strap=80)
c.clip("JumpDescending", 0.3, (0, "falling"), (0.3, "falling"), loops=True)
c.pose("down", "stand", hips=(-2, 12), roll=-30, nod=20, front_foot=(-4, 0, 0), back_foot=(9, 0, 0), strap=50)
c.clip("Landing", 0.7, (0, "down"), (0.2, "down"), (0.7, "stand"))

c.pose("struck", "stand", hips=(-4, 22), roll=24, nod=-30, strap=60)
c.pose("on his knees", "stand", rests=True, hips=(-2, 14), roll=-14, nod=40, front_leg=(0, -92, -92), back_leg=(6, -90, -90), strap=0)
c.pose("on his side", "stand", rests=True, hips=(-6, 5), roll=-84, nod=80, front_leg=(-60, -120, -110), back_leg=(-74, -100, -100), strap=-80)
c.pose("gone", "on his side", show={"hips": {"alpha": 0}})
c.clip("Death", 1.6, (0, "struck"), (0.12, "struck"), (0.35, "on his knees"), (0.65, "on his knees"), (0.9, "on his side"), (1.3, "on his side"), (1.6, "gone"))

c.write()
