"""The moves of the stoner. Her sprite is never flipped, so each clip is written for both sides."""
from rig import Clips

c = Clips("enemies/stoners", weapon="rock")


def pose(name, risen=1, holds=False, **said):
    for side, mirror in (("Right", 1), ("Left", -1)):
        c.pose(f"{name} {side}", hips=(0, 0), **said,
               show={"hips": {"scale": [mirror, 1]}, "trunk": {"scale": [min(1, risen * 2), risen]}, "rock": {"alpha": int(holds)}})


def clip(name, seconds, *keys, **more):
    for side in ("Right", "Left"):
        c.clip(name + side, seconds, *((time, f"{key} {side}") for time, key in keys), **more)


pose("stand", lean=8, nod=10, front_arm=(14, 50), back_arm=(-16, 14))
pose("swaying", lean=15, nod=26, front_arm=(18, 60), back_arm=(-10, 24))
clip("Idle", 2, (0, "stand"), (1, "swaying"), (2, "stand"), loops=True)

pose("buried", risen=0, lean=30, nod=60, front_arm=(170, 180), back_arm=(160, 170))
pose("clawing", risen=0.5, lean=24, nod=50, front_arm=(150, 120), back_arm=(170, 190))
pose("wailing", lean=-16, nod=-40, front_arm=(130, 160), back_arm=(200, 190))
clip("Rising", 1.2, (0, "buried"), (0.3, "clawing"), (0.5, "clawing"), (0.8, "wailing"), (1.2, "stand"))
for side, other in (("Right", "Left"), ("Left", "Right")):
    c.clip("Flip" + side, 0.2, (0, "stand " + other), (0.09, "swaying " + other), (0.1, "swaying " + side), (0.2, "stand " + side))

pose("stooping", lean=56, nod=70, front_arm=(20, 10), back_arm=(-30, 0))
pose("picking", holds=True, lean=54, nod=66, front_arm=(22, 14), back_arm=(-30, 0))
pose("aiming", holds=True, lean=-20, nod=-16, front_arm=(200, 240), back_arm=(90, 110))
pose("aimed", holds=True, lean=-30, nod=-20, front_arm=(214, 260), back_arm=(100, 120))
pose("letting go", holds=True, lean=0, nod=0, front_arm=(170, 170), back_arm=(30, 50))
pose("thrown", lean=6, nod=4, front_arm=(160, 156), back_arm=(20, 40))
pose("spent", lean=38, nod=24, front_arm=(60, 50), back_arm=(-50, -30))
clip("Attack", 1.4, (0, "stand"), (0.2, "stooping"), (0.24, "picking"), (0.55, "aiming"), (0.82, "aimed"), (0.89, "letting go"), (0.9, "thrown"), (1, "spent"), (1.4, "stand"))

pose("struck", lean=-28, nod=-44, front_arm=(70, 130), back_arm=(40, 90))
clip("Hurt", 0.3, (0, "struck"), (0.12, "struck"), (0.3, "stand"))
clip("Death", 1.5, (0, "struck"), (0.3, "wailing"), (0.7, "wailing"), (1.1, "clawing"), (1.45, "buried"), (1.5, "buried"))

c.write()
