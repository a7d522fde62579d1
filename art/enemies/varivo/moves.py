"""The moves of the salt stamper: he dozes over his rammer, carries it step by step, and lifts it high for a smash."""
from finisher import finisher
from gaits import GONE, KNEELING, PRONE, SUPINE
from rig import Clips

c = Clips("enemies/varivo", weapon="rammer", zoom=1.7)

c.pose("stand", hips=(0, 24), lean=12, nod=14, front_foot=(-9, 0, 0), back_foot=(9, 0, 0), front_arm=(38, 84), back_arm=(30, 80), rammer=0)
c.pose("breathing", "stand", hips=(0, 23), lean=15, nod=24, front_arm=(42, 89), back_arm=(34, 85))
c.clip("Idle", 2.6, (0, "stand"), (1.3, "breathing"), (2.6, "stand"), loops=True)

c.pose("carrying", "stand", lean=6, front_arm=(34, 104), back_arm=(28, 100), rammer=8)
c.pose("back foot up", "carrying", hips=(0, 26), front_foot=(-5, 0, 0), back_foot=(12, 7, 10))
c.pose("astride", "carrying", hips=(0, 22), lean=14, front_foot=(-14, 1, -20), back_foot=(14, 0, 0), rammer=-4)
c.pose("front foot up", "carrying", hips=(0, 25), front_foot=(-7, 6, -14), back_foot=(8, 0, 0))
c.clip("StepForward", 1, (0, "stand"), (0.25, "back foot up"), (0.45, "astride"), (0.7, "front foot up"), (0.9, "stand"), (1, "stand"), loops=True)
c.clip("StepBack", 1, (0, "stand"), (0.25, "front foot up"), (0.45, "astride"), (0.7, "back foot up"), (0.9, "stand"), (1, "stand"), loops=True)

c.pose("heaved up", "stand", hips=(-3, 27), lean=-10, nod=-24, front_arm=(100, 138), back_arm=(90, 134), rammer=24)
c.pose("lifted", "stand", hips=(-2, 27), lean=-12, nod=-24, front_arm=(140, 170), back_arm=(130, 166), rammer=50)
c.pose("held high", "lifted", hips=(-3, 27), lean=-18, front_arm=(156, 186), back_arm=(146, 182), rammer=84)
c.pose("smashed", "stand", hips=(4, 17), lean=34, nod=20, front_foot=(-12, 0, 0), back_foot=(13, 0, 0), front_arm=(92, 106), back_arm=(84, 106), rammer=4)
c.pose("leaning on it", "smashed", lean=38, nod=38, front_arm=(94, 112))
c.clip("Attack", 1.7, (0, "stand"), (0.12, "heaved up"), (0.6, "lifted"), (0.85, "held high"), (0.95, "smashed"), (1.35, "leaning on it"), (1.7, "stand"))

c.pose("struck", "stand", hips=(-4, 24), lean=-16, nod=-24, front_arm=(50, 110), back_arm=(80, 130), rammer=24)
c.pose("on his knees", **KNEELING, lean=16, nod=24, front_arm=(60, 116), back_arm=(20, 50), rammer=6)
c.pose("prone", **{**PRONE, "hips": (2, 10)}, rammer=90)
c.pose("gone", "prone", show=GONE)
c.clip("Death", 2.3, (0, "struck"), (0.3, "struck"), (0.65, "on his knees"), (1.1, "on his knees"), (1.4, "prone"), (1.95, "prone"), (2.3, "gone"))
c.pose("dazed", "on his knees", lean=28, nod=50, front_arm=(70, 122))
c.pose("dazed, swaying", "dazed", lean=22, nod=36, front_arm=(64, 118))
c.clip("Stun", 1.8, (0, "dazed"), (0.9, "dazed, swaying"), (1.8, "dazed"), loops=True)

# A cut from below throws the rammer up and him onto his back, where it comes down on him.
c.pose("rammer thrown", "on his knees", lean=-20, nod=-36, front_arm=(160, 180), back_arm=(100, 140), rammer=30)
c.pose("on his back", **{**SUPINE, "hips": (-2, 10), "front_arm": (170, 180)}, rammer=0, show={"rammer": {"at": [0, -2.6]}})
c.pose("crushed", "on his back", nod=-50, front_leg=(130, 100, 90), show={"rammer": {"at": [0, -0.2]}})
c.pose("still", "crushed", nod=-88, front_leg=(104, 76, 70))
c.pose("gone when crushed", "still", show={"rammer": {"at": [0, -0.2]}, **GONE})
c.clip("Executed", 3.1, (0, "dazed"), (0.45, "dazed"), (0.62, "rammer thrown"), (0.8, "rammer thrown"), (1.15, "on his back"), (1.62, "on his back"), (1.76, "crushed"),
       (2.2, "still"), (2.8, "still"), (3.1, "gone when crushed"))
finisher("enemies/varivo", voice="event:/SFX/Enemies/Varivo/Death", blows=[(0.5, -0.7, 1.4), (1.75, 1, 0.8)],
         events=[(0.44, "ShowArc", -2, 1.3, 1.8), (1.15, "ShowSlam", 0.8), (1.76, "ShowSlam", 1)],
         keys=[(0, "stand", -2.6), (0.2, "gathered low", -2.6), (0.42, "gathered low", -2.5), (0.5, "plunging up", -2, 0.3), (0.75, "plunging up, spent", -1.9, 1.3),
               (1.05, "landed", -2.2), (1.4, "stand", -2.2), (2.6, "resting on the sword", -2.2), (3.1, "stand", -2.2)])

c.write(execution=["Stun", "Executed"])
