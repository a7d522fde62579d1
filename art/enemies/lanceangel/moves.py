"""The moves of the lance angel. Its origin is its waist."""
from gaits import GONE
from rig import Clips

c = Clips("enemies/lanceangel", weapon="lance")

c.pose("wings up", hips=(0, -2), nod=14, front_arm=(10, 70), back_arm=(30, 60), lance=-38, wing_front=-4, wing_back=-34)
c.pose("wings down", "wings up", hips=(0, 3), roll=-6, lance=-42, wing_front=62, wing_back=36)
c.clip("Fly", 0.8, (0, "wings up"), (0.3, "wings down"), (0.8, "wings up"), loops=True)

c.pose("rearing", "wings up", roll=16, lean=-18, nod=0, front_arm=(130, 170), lance=70, wing_front=-30, wing_back=-56)
c.pose("diving", "wings up", roll=-40, lean=20, front_arm=(-30, 40), lance=-20, wing_front=20, wing_back=0)
c.clip("Swoop", 1.7, (0, "wings up"), (0.25, "rearing"), (0.6, "rearing"), (1, "diving"), (1.7, "diving"))
c.pose("couched", "diving", hips=(-8, 0), roll=-50, lean=30, nod=0, front_arm=(-70, 20), lance=0, wing_front=-20, wing_back=-46)
c.clip("Aim", 0.42, (0, "diving"), (0.15, "couched"), (0.42, "couched"))
c.pose("charging", "couched", hips=(-6, -4), roll=-70, lean=62, nod=20, front_arm=(10, 80), back_arm=(-60, -70), lance=-4, wing_front=44, wing_back=30)
c.pose("charging on", "charging", roll=-78, wing_front=52, wing_back=22)
c.clip("Charge", 0.2, (0, "charging"), (0.1, "charging on"), (0.2, "charging"), loops=True)

c.pose("struck", "rearing", nod=-40, lance=110)
c.pose("falling", "struck", hips=(-8, -10), roll=70, lean=-70, nod=-100, wing_front=20, wing_back=-10, lance=160)
c.pose("gone", "falling", hips=(-12, -34), roll=100, lean=-100, nod=-130, show=GONE)
c.clip("Death", 1.1, (0, "struck"), (0.3, "struck"), (0.7, "falling"), (1.1, "gone"))

c.write()
