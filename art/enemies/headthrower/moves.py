"""The moves of the head thrower, and of a head, whose origin is its middle."""
from gaits import GONE
from rig import Clips

c = Clips("enemies/headthrower")
c.pose("standing", hips=(0, 47), lean=8, front_arm=(6, 24), back_arm=(16, 40))
c.pose("groping", "standing", lean=2, front_arm=(40, 90), back_arm=(-10, 10))
c.clip("Idle", 2.2, (0, "standing"), (1.1, "groping"), (2.2, "standing"), loops=True)
c.pose("reaching", "standing", lean=-14, front_arm=(190, 230), back_arm=(170, 210))
c.pose("thrown", "standing", lean=24, front_arm=(110, 100), back_arm=(96, 90))
c.clip("Throw", 0.9, (0, "reaching"), (0.15, "reaching"), (0.3, "thrown"), (0.55, "thrown"), (0.9, "standing"))
c.pose("struck", "standing", lean=-20, front_arm=(60, 110), back_arm=(70, 130))
c.clip("Hurt", 0.35, (0, "struck"), (0.35, "standing"))
c.pose("fallen", "standing", rests=True, hips=(36, 9), roll=-86, lean=88, front_arm=(90, 92), back_arm=(96, 92), basket=-130)
c.pose("gone", "fallen", show=GONE)
c.clip("Death", 1.7, (0, "struck"), (0.45, "reaching"), (0.85, "fallen"), (1.4, "fallen"), (1.7, "gone"))
c.write()


def head(figure, seconds_to_burst, swells):
    c = Clips(figure)
    c.pose("gaping", hips=(0, 0), roll=8, jaw=-30, hair=14)
    c.pose("biting", "gaping", roll=-6, jaw=-6, hair=-16)
    c.clip("Chasing", 0.45, (0, "gaping"), (0.3, "biting"), (0.45, "gaping"), loops=True)
    c.pose("struck", "gaping", roll=60, jaw=10, hair=110)
    c.clip("Hurt", 0.45, (0, "struck"), (0.45, "gaping"))
    c.pose("swollen", "gaping", jaw=-50, show={"hips": {"scale": [swells, swells]}})
    c.pose("gone", "swollen", show={"hips": {"scale": [swells, swells], "alpha": 0}})
    c.clip("Death", seconds_to_burst + 0.1, (0, "struck"), (seconds_to_burst, "swollen"), (seconds_to_burst + 0.04, "gone"), (seconds_to_burst + 0.1, "gone"))
    c.write()


head("enemies/chasinghead", 0.15, 1.3)
head("enemies/explodinghead", 0.9, 1.8)
