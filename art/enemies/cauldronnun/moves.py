"""The moves of the cauldron nun. The chain hangs by itself, and follows her hands."""
from gaits import GONE
from rig import Clips

c = Clips("enemies/cauldronnun")


def chain(lower, alpha=1):
    return {"chain": {"at": [0, -lower], "alpha": alpha}}


c.pose("holding", hips=(0, 32), lean=0, nod=4, front_arm=(90, 130), back_arm=(84, 136), show=chain(0))
c.pose("nodding", "holding", lean=3, nod=16)
c.clip("Idle", 2, (0, "holding"), (1, "nodding"), (2, "holding"), loops=True)
c.pose("stretching", "holding", hips=(3, 38), lean=6, nod=-26, front_arm=(130, 150), back_arm=(134, 156))
c.pose("hauling", "holding", hips=(-3, 27), lean=-16, nod=14, front_arm=(56, 84), back_arm=(56, 84), show={**chain(0.75), "hips": {"scale": [1.1, 0.85]}})
c.clip("Cast", 1.7, (0, "holding"), (0.35, "stretching"), (0.55, "stretching"), (0.75, "hauling"), (1.25, "hauling"), (1.7, "holding"))
c.pose("fallen", "holding", rests=True, hips=(-16, 15), roll=70, lean=-86, nod=-100, front_arm=(150, 170), back_arm=(130, 160), show=chain(-1))
c.pose("gone", "fallen", show={**chain(-3, 0), **GONE})
c.clip("Death", 1.6, (0, "stretching"), (0.25, "stretching"), (0.6, "fallen"), (1.25, "fallen"), (1.6, "gone"))

c.write()
