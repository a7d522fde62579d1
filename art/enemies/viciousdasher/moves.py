"""The moves of the vicious dasher: a bow, a lunge over half the room, and a storm of thrusts."""
from finisher import finisher
from rig import Clips

c = Clips("enemies/viciousdasher", weapon="blade")
c.pose("stand", hips=(0, 29), roll=0, lean=4, nod=6, front_foot=(8, 0, 0), back_foot=(-8, 0, 0), front_arm=(30, 70), back_arm=(-30, 40), blade=-30)
c.pose("feinting", "stand", hips=(0, 28.5), lean=7, front_arm=(34, 78), blade=-18)
c.clip("Idle", 1.6, (0, "stand"), (0.8, "feinting"), (1.6, "stand"), loops=True)

c.pose("coiled", hips=(-5, 23), roll=6, lean=-6, nod=-4, front_foot=(9, 0, 0), back_foot=(-12, 0, 0), front_arm=(-40, 60), back_arm=(30, 90), blade=2)
c.pose("flying", hips=(6, 22), roll=-50, lean=58, nod=40, front_leg=(70, 20, 10), back_leg=(-66, -76, -70), front_arm=(84, 92), back_arm=(-90, -70), blade=0)
c.pose("flying on", "flying", hips=(6, 21.5), roll=-56, back_arm=(-96, -80))
c.clip("Dash", 0.9, (0, "stand"), (0.2, "coiled"), (0.48, "coiled"), (0.54, "flying"), (0.75, "flying on"), (0.9, "flying"))

c.pose("drawn", hips=(0, 26), roll=0, lean=6, nod=4, front_foot=(12, 0, 0), back_foot=(-12, 0, 0), front_arm=(-10, 80), back_arm=(-40, 30), blade=6)
c.pose("thrust high", "drawn", hips=(4, 25), lean=22, front_arm=(96, 100), back_arm=(-80, -40), blade=14)
c.pose("thrust low", "drawn", hips=(4, 23), lean=30, front_arm=(76, 80), back_arm=(-80, -50), blade=-16)
c.pose("drawn far", "drawn", hips=(-6, 25), lean=-14, front_arm=(-90, 50), back_arm=(70, 100), blade=4)
c.clip("Attack", 1.5, (0, "drawn"), (0.2, "drawn far"), (0.42, "drawn far"), (0.5, "thrust high"), (0.62, "thrust high"), (0.75, "drawn"),
       (0.95, "drawn far"), (1.17, "drawn far"), (1.25, "thrust low"), (1.37, "thrust low"), (1.5, "drawn"), loops=True)

c.pose("struck", "stand", hips=(-5, 28), lean=-24, nod=-26, front_arm=(120, 150), back_arm=(40, 90), blade=110)
c.pose("reeling", "struck", hips=(-3, 25), lean=24, nod=40, front_arm=(0, 30), back_arm=(10, 30), blade=-18)
c.pose("reeling on", "reeling", lean=17, nod=30, front_arm=(6, 34), blade=-16)
c.clip("Parry", 1, (0, "struck"), (0.2, "struck"), (0.4, "reeling"), (0.7, "reeling on"), (1, "reeling"))

c.pose("on his knees", rests=True, hips=(-2, 17), lean=6, nod=20, front_leg=(0, -92, -92), back_leg=(6, -90, -90), front_arm=(40, 60), back_arm=(20, 10), blade=-14)
c.pose("on his face", rests=True, hips=(4, 5), roll=-80, lean=88, nod=92, front_leg=(-88, -92, -100), back_leg=(-80, -96, -100), front_arm=(80, 92), back_arm=(96, 92),
       blade=0)
c.pose("gone", "on his face", show={"hips": {"alpha": 0}})
c.clip("Death", 1.8, (0, "struck"), (0.15, "struck"), (0.4, "on his knees"), (0.9, "on his knees"), (1.15, "on his face"), (1.5, "on his face"),
       (1.8, "gone"))

c.pose("dazed", "on his knees", lean=30, nod=50, front_arm=(40, 60), blade=-10)
c.pose("dazed, swaying", "dazed", lean=22, nod=34, front_arm=(46, 58))
c.clip("Stun", 1.1, (0, "dazed"), (0.55, "dazed, swaying"), (1.1, "dazed"), loops=True)

# He tries one last thrust; the pilgrim turns it aside, cuts, and runs him through.
c.pose("run through", "struck", hips=(-8, 27), lean=44, nod=60, front_arm=(20, 10), back_arm=(60, 90), blade=-18)
c.pose("sliding off", "run through", hips=(-16, 25), lean=-20, nod=-40, front_arm=(-20, 0), back_arm=(-10, 10))
c.pose("on his back", rests=True, hips=(-24, 5), roll=80, lean=-88, nod=-92, front_leg=(100, 80, 80), back_leg=(110, 70, 70), front_arm=(70, 92), back_arm=(80, 90), blade=0)
c.pose("gone on his back", "on his back", show={"hips": {"alpha": 0}})
c.clip("Executed", 3.1, (0, "dazed"), (0.3, "drawn far"), (0.45, "thrust high"), (0.58, "struck"), (0.88, "reeling"), (0.98, "struck"), (1.4, "reeling on"),
       (1.68, "reeling on"), (1.78, "run through"), (2.2, "run through"), (2.4, "sliding off"), (2.6, "on his back"), (2.85, "on his back"), (3.1, "gone on his back"))
finisher("enemies/viciousdasher", voice="event:/SFX/Enemies/ViciousDasher/Death", blows=[(0.9, 0, 1.3), (1.72, 0.3, 1)],
         events=[(0.46, "ShowGlint", -1.4, 1.4), (0.46, "PlaySound", "event:/SFX/Zerizazu/Attack/Parry"), (0.85, "ShowArc", -1.3, 1.2, 1.5), (1.68, "ShowThrust", -1.2, 0.9, 2.2)],
         keys=[(0, "stand", -2.2), (0.25, "guard held", -2.3), (0.44, "guard held", -2.3), (0.52, "turned aside", -2.2), (0.76, "over the shoulder", -2),
               (0.9, "cut down", -1.8), (1, "cut through", -1.8), (1.25, "lunge drawn", -2.2), (1.62, "lunge drawn", -2.3), (1.73, "lunging", -1.8),
               (2.2, "lunging on", -1.75), (2.5, "cut across held", -1.9), (3.1, "stand", -1.5)])

c.write(execution=["Stun", "Executed"])
