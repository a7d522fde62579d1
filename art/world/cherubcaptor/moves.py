"""The flying cage, and the cherub who leaves it."""
from rig import Clips


def cage(drop=0, broken=False, alpha=1):
    """The cherub has no room for his wings and his ring until it is broken."""
    size = [1, 1] if broken else [0.4, 0.4]
    return {"cage": {"at": [0, -drop], "picture": "cage-broken" if broken else "cage", "alpha": alpha},
            "wing-front": {"scale": size}, "wing-back": {"scale": size}, "ring": {"alpha": int(broken)}}


c = Clips("world/cherubcaptor", weapon="arm-front")
c.pose("wings up", hips=(-1, -10), lean=6, nod=18, arm_front=80, arm_back=100, leg_front=85, leg_back=70, wing_front=50, wing_back=40,
       cage=0, raven_front=-30, raven_back=-46, show=cage())
c.pose("wings down", "wings up", hips=(-1, -7), nod=8, raven_front=70, raven_back=50, show=cage(-0.09))
c.clip("Fly", 0.6, (0, "wings up"), (0.26, "wings down"), (0.6, "wings up"), loops=True)
c.pose("broken", "wings up", hips=(0, -4), cage=14, raven_front=10, raven_back=60, show=cage(0, True))
c.pose("free", hips=(0, 6), lean=0, nod=-14, arm_front=150, arm_back=130, leg_front=-20, leg_back=-6, wing_front=-34, wing_back=-50,
       cage=50, raven_front=90, raven_back=150, show=cage(1, True))
c.pose("beating", "free", hips=(2, 16), wing_front=44, wing_back=20, cage=80, show=cage(2.6, True, 0))
c.pose("rising", "beating", hips=(6, 30), wing_front=-34, wing_back=-50)
c.pose("rising on", "beating", hips=(12, 56), show={**cage(2.6, True, 0), "hips": {"alpha": 1}})
c.pose("away", "rising", hips=(24, 110), show={**cage(2.6, True, 0), "hips": {"alpha": 0}})
c.clip("Death", 1.6, (0, "broken"), (0.1, "broken"), (0.4, "free"), (0.65, "beating"), (0.85, "rising"), (1.05, "rising on"), (1.42, "away"))
c.write()
