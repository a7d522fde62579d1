"""The moves of the swimmer: a fin in the floor, a head that comes up to look, a leap and a belly landing."""
from rig import Clips


def shown(body=1, tail=1, mud=0, fin=0, gaping=False, heap=(1, 1), sunk=1):
    return {"hips": {"alpha": body, "scale": [1, sunk]}, "tail": {"alpha": tail}, "mound": {"alpha": mud, "scale": list(heap)},
            "fin": {"alpha": fin}, "head": {"picture": "head-gaping" if gaping else ""}}


c = Clips("enemies/swimmer", weapon="fin")
c.pose("under", hips=(0, 0), front_arm=(20, 40), back_arm=(20, 40), tail=0, fluke=0, fin=4, show=shown(0, 0, 1, 1, sunk=0.1))
c.pose("under, rolling", "under", fin=-8, show=shown(0, 0, 1, 1, heap=(1.15, 0.7), sunk=0.1))
c.clip("Underground", 0.5, (0, "under"), (0.25, "under, rolling"), (0.5, "under"), loops=True)

c.pose("breaking", "under", nod=-50, front_arm=(120, 160), back_arm=(-100, -150), fin=50, show=shown(1, 0, 1, 0, True, (1.3, 1.6), 0.3))
c.pose("looking up", "breaking", nod=-64, show=shown(1, 0, 1, 0, True, (1.5, 1.6), 0.85))
c.clip("Swell", 0.55, (0, "under"), (0.1, "breaking"), (0.55, "looking up"))

c.pose("shooting up", "under", hips=(0, 6), nod=-60, front_arm=(170, 180), back_arm=(120, 170), show=shown(tail=0, gaping=True))
c.pose("rising", "shooting up", hips=(0, 16), tail=14, fluke=-16, show=shown(gaping=True))
c.pose("rising, lashing", "rising", tail=-14, fluke=20)
c.clip("Jump", 0.15, (0, "shooting up"), (0.15, "rising"))
c.clip("Ascending", 0.24, (0, "rising"), (0.12, "rising, lashing"), (0.24, "rising"), loops=True)

c.pose("flinging", "rising", hips=(0, 20), nod=0, front_arm=(95, 110), back_arm=(-95, -110), tail=-40, fluke=-100)
c.pose("turning over", "flinging", roll=-50, nod=50, front_arm=(60, 70), back_arm=(20, 40), tail=-90, fluke=-140, show=shown())
c.pose("falling", "turning over", hips=(-10, 14), roll=-84, nod=30, tail=-110, fluke=-150)
c.clip("MaxHeight", 0.35, (0, "rising"), (0.08, "flinging"), (0.35, "turning over"))
c.clip("Falling", 0.2, (0, "turning over"), (0.2, "falling"))

c.pose("stranded", "falling", hips=(-8, 7), roll=-66, nod=-10, front_arm=(40, 100), back_arm=(60, 110), tail=-92, fluke=-130, show=shown(mud=1, heap=(1.5, 0.7)))
c.pose("flapping", "stranded", roll=-50, nod=-24, tail=-110, fluke=-170, show=shown(mud=1, gaping=True, heap=(1.5, 0.7)))
c.pose("sunk", "stranded", hips=(-4, 2), roll=-88, nod=70, fluke=-92, show=shown(0, 0, 1, 1, sunk=0.6))
c.clip("Landing", 1.2, (0, "falling"), (0.08, "stranded"), (0.3, "flapping"), (0.5, "stranded"), (0.72, "flapping"), (0.95, "stranded"), (1.2, "sunk"))

c.pose("struck", "rising", roll=30, nod=-70, front_arm=(120, 150), back_arm=(40, 80), tail=50, fluke=100)
c.pose("gone", "struck", roll=70, tail=110, fluke=170, show=shown(0, gaping=True, sunk=1.2))
c.clip("Death", 0.6, (0, "struck"), (0.25, "struck"), (0.6, "gone"))

c.write()
