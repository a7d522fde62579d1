"""Deduzo's moves: he charges behind his spade, digs himself in, and comes down on its point."""
from rig import Clips

c = Clips("bosses/deduzo", weapon="blade", zoom=2)
GONE = {"hips": {"alpha": 0}}
c.pose("stand", hips=(0, 28), roll=0, lean=14, nod=8, front_foot=(9, 0, 0), back_foot=(-10, 0, 0), front_arm=(10, 60), back_arm=(10, 40), blade=-24)
c.pose("breathing", "stand", hips=(0, 26.5), lean=19, nod=16, front_arm=(14, 66), back_arm=(16, 48), blade=-20)
c.clip("Idle", 2, (0, "stand"), (1, "breathing"), (2, "stand"), loops=True)

c.pose("kneeling", rests=True, hips=(-2, 16), lean=52, nod=80, front_foot=(12, 0, 0), back_leg=(-4, -90, -90), front_arm=(90, 150), back_arm=(60, 110), blade=-88)
c.pose("looking up", "kneeling", lean=36, nod=0)
c.pose("roaring", "stand", hips=(0, 29), lean=-16, nod=-36, front_arm=(140, 170), back_arm=(-60, -20), blade=70)
c.pose("roaring on", "roaring", lean=-20, nod=-44, front_arm=(148, 178), blade=84)
c.pose("striking", "stand", hips=(4, 22), lean=44, nod=30, front_arm=(60, 70), back_arm=(-40, -10), blade=-22)
c.clip("Asleep", 1, (0, "kneeling"), (1, "kneeling"), loops=True)
c.clip("Intro", 3, (0, "kneeling"), (0.3, "kneeling"), (0.6, "looking up"), (0.9, "looking up"), (1.4, "roaring"), (2.2, "roaring on"), (2.35, "striking"),
       (2.7, "striking"), (3, "stand"))
c.clip("Break", 2, (0, "stand"), (0.3, "roaring"), (0.55, "roaring on"), (0.68, "striking"), (1, "striking"), (1.25, "roaring"), (1.7, "roaring on"), (2, "stand"))

c.pose("coiled", hips=(-9, 22), lean=28, nod=0, front_foot=(12, 0, 0), back_foot=(-20, 0, 0), front_arm=(-70, 10), back_arm=(70, 100), blade=-3)
c.pose("coiled tight", "coiled", hips=(-12, 20), lean=36, front_arm=(-78, 0))
c.pose("charging", hips=(-18, 19), roll=-45, lean=76, nod=40, front_leg=(70, -20, 0), back_leg=(-64, -80, -70), front_arm=(10, 70), back_arm=(-90, -70), blade=0)
c.pose("charging on", "charging", front_leg=(-56, -86, -70), back_leg=(70, -20, 0))
c.pose("bounding", "charging", hips=(-18, 21), front_leg=(10, -90, -70), back_leg=(10, -84, -60))
c.clip("Prepare", 0.9, (0, "stand"), (0.22, "coiled"), (0.9, "coiled tight"))
c.clip("Launch", 0.08, (0, "coiled tight"), (0.08, "charging"))
c.clip("Dash", 0.3, (0, "charging"), (0.075, "bounding"), (0.15, "charging on"), (0.225, "bounding"), (0.3, "charging"), loops=True)
c.clip("Brake", 0.7, (0, "charging"), (0.15, "coiled"), (0.4, "coiled"), (0.7, "stand"))

c.pose("stuck", hips=(-6, 17), lean=48, nod=50, front_foot=(10, 0, 0), back_foot=(-16, 0, 0), front_arm=(70, 130), back_arm=(60, 110), blade=-90)
c.pose("sunk", "stuck", show={"hips": {"alpha": 0, "scale": [1.1, 0.5]}}, hips=(-6, 8))
c.pose("poised", hips=(-10, 32), lean=6, nod=50, front_leg=(70, -20, -30), back_leg=(30, -50, -50), front_arm=(110, 150), back_arm=(100, 140), blade=-90)
c.pose("not yet there", "poised", show=GONE)
c.pose("plunging", "poised", hips=(-10, 30), lean=26, front_arm=(40, 50), back_arm=(-100, -130))
c.clip("TeleportOut", 0.6, (0, "stuck"), (0.25, "stuck"), (0.6, "sunk"))
c.clip("TeleportIn", 0.6, (0, "not yet there"), (0.15, "poised"), (0.6, "poised"))
c.clip("Plunge", 0.1, (0, "poised"), (0.1, "plunging"))
c.clip("Land", 1.2, (0, "stuck"), (0.8, "stuck"), (1.2, "stand"))

c.pose("struck", "roaring", hips=(-5, 27), front_arm=(100, 130), back_arm=(-80, -110), blade=120)
c.pose("on his knees", rests=True, hips=(-2, 16), lean=4, nod=-30, front_leg=(0, -92, -92), back_leg=(6, -90, -90), front_arm=(10, 20), back_arm=(0, 10), blade=-8)
c.pose("bowed", "on his knees", lean=30, nod=70)
c.pose("buried", rests=True, hips=(4, 11), roll=-80, lean=88, nod=92, front_leg=(-88, -92, -100), back_leg=(-80, -96, -100), front_arm=(80, 92), back_arm=(96, 92), blade=0)
c.pose("dust", "buried", show=GONE)
c.clip("Death", 4.6, (0, "struck"), (0.7, "roaring on"), (1.2, "on his knees"), (1.9, "on his knees"), (2.4, "bowed"), (2.7, "buried"), (3.6, "buried"), (4.4, "dust"),
       (4.6, "dust"))

c.write()
