"""The moves of the stoker: he pumps his furnace until it glows, and braces himself against the jet."""
from gaits import GONE, SITTING, stride, turn_round
from rig import Clips

c = Clips("enemies/firethrower", weapon="nozzle", zoom=1.2)


def fire(length=0, picture="jet", swollen=1, **more):
    return {"jet": {"scale": [length, min(1, length * 1.5)], "picture": picture},
            "furnace": {"scale": [swollen, swollen], "picture": "furnace-hot" if length or swollen > 1 else "furnace"}, **more}


c.pose("stand", hips=(0, 23), lean=14, nod=8, front_foot=(8, 0, 0), back_foot=(-8, 0, 0), front_arm=(-6, 50), back_arm=(24, 64), nozzle=-24, show=fire())
c.pose("breathing", "stand", hips=(0, 22), lean=17, nod=14, nozzle=-28)
c.clip("Idle", 1.6, (0, "stand"), (0.8, "breathing"), (1.6, "stand"), loops=True)
stride(c, "Walk", 0.9, "stand", reach=8, height=22)
turn_round(c, "TurnAround", 0.45, "stand")

c.pose("pumping", "stand", hips=(-2, 17), lean=4, nod=-10, front_arm=(20, 110), back_arm=(50, 120), nozzle=60, show=fire(swollen=1.05))
c.pose("pumped", "pumping", hips=(-2, 24), lean=-10, nozzle=74, show=fire(swollen=1.22))
BRACED = dict(hips=(-2, 19), lean=12, nod=0, front_foot=(12, 0, 0), back_foot=(-14, 0, 0), front_arm=(-10, 70), back_arm=(30, 76), nozzle=0)
c.pose("braced", **BRACED, show=fire(swollen=1.22))
c.clip("Charge", 1, (0, "stand"), (0.1, "pumped"), (0.28, "pumping"), (0.46, "pumped"), (0.64, "pumping"), (0.85, "braced"), (1, "braced"))

for name, length, picture in (("first tongue", 0.34, "jet"), ("growing", 0.67, "jet-2"), ("jet 1", 1, "jet"), ("jet 2", 0.97, "jet-2"), ("jet 3", 1.02, "jet-3")):
    c.pose(name, "braced", hips=(-3 - 2 * length, 19), show=fire(length, picture, 1.1))
c.clip("AttackStart", 0.3, (0, "braced"), (0.08, "first tongue"), (0.18, "growing"), (0.3, "jet 1"))
c.clip("Attack", 0.21, (0, "jet 1"), (0.07, "jet 2"), (0.14, "jet 3"), (0.21, "jet 1"), loops=True)
c.pose("spent", "stand", hips=(0, 19), lean=34, nod=40, front_arm=(10, 30), back_arm=(20, 40), nozzle=-30)
c.clip("AttackEnd", 0.9, (0, "growing"), (0.1, "braced"), (0.3, "spent"), (0.6, "spent"), (0.9, "stand"))

# The furnace swells, and bursts.
c.pose("struck", "stand", hips=(-4, 23), lean=-20, nod=-30, front_arm=(100, 140), back_arm=(-50, -70), nozzle=70)
c.pose("sitting", **SITTING, nozzle=-6)
c.pose("swelling", "sitting", nod=-20, show=fire(swollen=1.45))
c.pose("burst", "sitting", lean=60, nod=80, show=fire(furnace={"alpha": 0, "scale": [1.6, 1.6], "picture": "furnace-hot"}))
c.pose("gone", "burst", show={**c.said["burst"]["show"], **GONE})
c.clip("Death", 1.8, (0, "struck"), (0.15, "struck"), (0.45, "sitting"), (0.95, "swelling"), (1.03, "burst"), (1.5, "burst"), (1.8, "gone"))

c.write()
