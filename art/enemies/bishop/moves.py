"""The moves of the bishop: he hovers, leans into a chase, and thrusts from high above his shoulder."""
from finisher import finisher
from gaits import GONE
from rig import Clips

c = Clips("enemies/bishop", weapon="spear", zoom=1.2)

c.pose("hovering", hips=(0, 34), lean=0, nod=6, front_arm=(30, 90), back_arm=(50, 160), spear=88, rags=-6)
c.pose("risen", "hovering", hips=(0, 37), roll=-3, nod=0, back_arm=(56, 170), rags=-20)
c.clip("Idle", 2.4, (0, "hovering"), (1.2, "risen"), (2.4, "hovering"), loops=True)
c.pose("chasing", "hovering", hips=(0, 33), roll=-24, lean=20, nod=6, front_arm=(-10, 70), back_arm=(70, 90), spear=82, rags=-56)
c.pose("chasing on", "chasing", hips=(0, 35), roll=-30, spear=78, rags=-76)
c.clip("Chasing", 0.7, (0, "chasing"), (0.35, "chasing on"), (0.7, "chasing"), loops=True)

# He ends looking the other way; the game then flips him.
c.pose("turning", "hovering", hips=(0, 37), rags=24, show={"hips": {"scale": [0.35, 1]}})
c.pose("turned half", "turning", show={"hips": {"scale": [-0.35, 1]}})
c.pose("turned", "hovering", show={"hips": {"scale": [-1, 1]}})
c.clip("Turn", 0.6, (0, "hovering"), (0.302, "turning"), (0.312, "turned half"), (0.6, "turned"))

c.pose("aiming", "hovering", hips=(-8, 40), roll=10, lean=-14, nod=10, front_arm=(-80, -150), back_arm=(90, 96), spear=-14, rags=24)
c.pose("drawn back", "aiming", hips=(-12, 42), lean=-20, front_arm=(-90, -140), spear=-18)
c.pose("thrusting", "hovering", hips=(5, 27), roll=-30, lean=30, nod=14, front_arm=(56, 76), back_arm=(-30, -10), spear=-6, rags=-70)
c.pose("thrust", "thrusting", hips=(6, 26), roll=-14, lean=34, spear=-9, rags=-20)
c.clip("Attack", 1.6, (0, "hovering"), (0.3, "aiming"), (0.7, "drawn back"), (0.8, "thrusting"), (1.2, "thrust"), (1.6, "hovering"))

c.pose("struck", "hovering", hips=(-4, 36), roll=20, lean=-20, nod=-26, front_arm=(50, 110), back_arm=(80, 120), spear=112, rags=44)
c.clip("Hurt", 0.55, (0, "struck"), (0.2, "struck"), (0.55, "hovering"))

LOW = {"rags": {"alpha": 0}}
EMPTY = {**LOW, "hips": {"scale": [1.3, 0.4]}}
c.pose("ascending", "struck", hips=(-2, 46), roll=0, nod=-40, front_arm=(130, 160), back_arm=(140, 170), spear=96, rags=0)
c.pose("heap", "hovering", hips=(0, 7), lean=40, nod=100, front_arm=(70, 90), back_arm=(80, 90), spear=-4, show=EMPTY)
c.pose("gone", "heap", show={**LOW, "hips": {**EMPTY["hips"], **GONE["hips"]}})
c.clip("Death", 1.9, (0, "struck"), (0.5, "ascending"), (0.75, "ascending"), (1, "heap"), (1.55, "heap"), (1.9, "gone"))

c.pose("dazed", "hovering", hips=(0, 19), lean=26, nod=46, front_arm=(60, 120), back_arm=(10, 30), spear=84, show=LOW)
c.pose("dazed, swaying", "dazed", lean=18, nod=32, front_arm=(54, 116))
c.clip("Stun", 1.6, (0, "dazed"), (0.8, "dazed, swaying"), (1.6, "dazed"), loops=True)

# He tries to rise to heaven; the pilgrim leaps after him and cleaves the mitre.
c.pose("pierced", "dazed", hips=(-3, 20), lean=40, nod=60)
c.pose("fleeing", "ascending", hips=(0, 62))
c.clip("Executed", 3, (0, "dazed"), (0.42, "dazed"), (0.5, "pierced"), (0.75, "pierced"), (1.3, "ascending"), (1.66, "fleeing"), (1.86, "heap"), (2.7, "heap"), (3, "gone"))
finisher("enemies/bishop", voice="event:/SFX/Enemies/Bishop/Death", blows=[(0.45, 0, 1.1), (1.68, 0, 3)], events=[(1.62, "ShowArc", -1.2, 3, 1.7), (1.86, "ShowSlam", -0.2)],
         keys=[(0, "stand", -2), (0.22, "lunge drawn", -2.1), (0.37, "lunge drawn", -2.15), (0.45, "lunging", -1.7), (0.7, "lunging on", -1.7), (0.95, "landed", -1.9),
               (1.3, "raised high", -1.6, 1.6), (1.6, "raised higher", -1.4, 2.3), (1.68, "cleaved", -1.4, 2), (1.88, "cleaved", -1.5), (2.6, "cleaved, held", -1.5), (3, "stand", -1.5)])

c.write(execution=["Stun", "Executed"])
