"""The moves of the reek leader. He stamps his staff to call a reek, and to be rid of whoever strikes him."""
from gaits import GONE
from rig import Clips

c = Clips("enemies/reekleader", weapon="staff")


def swollen(size):
    return {"bladders": {"scale": [size, size]}}


c.pose("standing", hips=(0, 39), lean=4, nod=8, front_arm=(40, 90), back_arm=(30, 60), staff=0, show=swollen(1))
c.pose("breathing", "standing", lean=0, nod=2, front_arm=(44, 92), show=swollen(1.12))
c.clip("Idle", 2, (0, "standing"), (1, "breathing"), (2, "standing"), loops=True)
c.pose("raised", "standing", lean=-14, nod=-26, front_arm=(120, 160), back_arm=(130, 170), staff=10, show=swollen(1.45))
c.pose("rattling", "raised", staff=-10)
c.pose("stamping", "standing", hips=(0, 37), lean=22, nod=26, front_arm=(50, 70), back_arm=(60, 80), show=swollen(0.7))
c.clip("Cast", 1.5, (0, "standing"), (0.25, "raised"), (0.4, "rattling"), (0.55, "raised"), (0.72, "rattling"), (0.8, "stamping"), (1.15, "stamping"), (1.5, "standing"))
c.pose("struck", "standing", lean=-12, nod=-24, front_arm=(60, 120), staff=16)
c.clip("Hurt", 0.3, (0, "struck"), (0.3, "standing"))
FLAT = {**swollen(0.2), "hips": {"scale": [1.3, 0.25]}}
c.pose("emptied", "stamping", hips=(0, 10), nod=60, staff=-60, show=FLAT)
c.pose("gone", "emptied", show={**FLAT, "hips": {**FLAT["hips"], **GONE["hips"]}})
c.clip("Death", 1.8, (0, "struck"), (0.55, "raised"), (0.9, "emptied"), (1.5, "emptied"), (1.8, "gone"))

c.write()
