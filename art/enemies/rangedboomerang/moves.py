"""The moves of both throwers: he draws far back, throws, and holds his hand out until the thing returns."""
from finisher import finisher
from gaits import GONE, KNEELING, PRONE, stride
from rig import Clips

c = Clips("enemies/rangedboomerang", weapon="weapon")
EMPTY = {"weapon": {"alpha": 0}}

c.pose("stand", hips=(0, 34), lean=12, nod=6, front_foot=(6, 0, 0), back_foot=(-7, 0, 0), front_arm=(10, 70), back_arm=(-14, 10), weapon=0)
c.pose("breathing", "stand", hips=(0, 33), lean=15, nod=14, front_arm=(14, 80), weapon=14)
c.clip("Idle", 1.8, (0, "stand"), (0.9, "breathing"), (1.8, "stand"), loops=True)
stride(c, "Walk", 1, "stand", reach=11, lift=7, height=33, swing=({"back_arm": (20, 40)}, {"back_arm": (-30, -10)}))

c.pose("drawn", hips=(-4, 31), lean=-14, nod=0, front_foot=(12, 0, 0), back_foot=(-12, 0, 0), front_arm=(-84, -140), back_arm=(80, 96), weapon=-150)
c.pose("drawn far", "drawn", hips=(-7, 30), lean=-24, front_arm=(-92, -160), weapon=-190)
c.pose("letting go", "drawn", hips=(2, 29), lean=16, front_arm=(10, 30), back_arm=(-10, 10), weapon=-20)
c.pose("thrown", hips=(5, 27), lean=30, nod=4, front_foot=(16, 0, 0), back_foot=(-14, 0, -30), front_arm=(86, 96), back_arm=(-60, -50), show=EMPTY)
c.pose("waiting", "thrown", hips=(2, 29), lean=18, front_arm=(74, 104))
c.clip("Attack", 1, (0, "stand"), (0.22, "drawn"), (0.54, "drawn far"), (0.61, "letting go"), (0.62, "thrown"), (1, "waiting"))
c.pose("caught", "stand", hips=(-4, 31), lean=-10, front_foot=(14, 0, 0), back_foot=(-12, 0, 0), front_arm=(-40, 40), weapon=-60)
c.clip("Recover", 0.5, (0, "letting go"), (0.14, "caught"), (0.5, "stand"))

c.pose("struck", "stand", hips=(-5, 33), lean=-26, nod=-30, front_arm=(120, 160), back_arm=(-50, -70), show=EMPTY)
c.pose("kneeling", **{**KNEELING, "hips": (-2, 19)}, lean=26, nod=44, front_arm=(10, 20), back_arm=(0, 14), show=EMPTY)
c.pose("swaying", "kneeling", lean=16, nod=26)
c.pose("prone", **PRONE, show=EMPTY)
c.pose("gone", "prone", show={**EMPTY, **GONE})
c.clip("Death", 1.8, (0, "struck"), (0.2, "struck"), (0.5, "kneeling"), (0.7, "kneeling"), (1, "prone"), (1.5, "prone"), (1.8, "gone"))
c.clip("Stun", 1.4, (0, "kneeling"), (0.7, "swaying"), (1.4, "kneeling"), loops=True)

# A thrust throws him back; his load tips him forward again, under the second blow.
c.pose("arched", "kneeling", lean=-34, nod=-50, front_arm=(130, 160), back_arm=(-70, -90))
c.pose("bowed", "kneeling", lean=62, nod=90, front_arm=(30, 20), back_arm=(24, 14))
c.clip("Executed", 2.9, (0, "kneeling"), (0.5, "kneeling"), (0.62, "arched"), (0.95, "arched"), (1.35, "bowed"), (1.6, "bowed"), (1.72, "prone"), (2.6, "prone"), (2.9, "gone"))
finisher("enemies/rangedboomerang", voice="event:/SFX/Enemies/Thrower/Death", blows=[(0.55, 0, 1.2), (1.62, -0.4, 0.8)],
         events=[(0.5, "ShowThrust", -1.4, 1.1, 1.8), (1.55, "ShowArc", -1.6, 1.2, 1.6)],
         keys=[(0, "stand", -2.2), (0.2, "lunge drawn", -2.3), (0.45, "lunge drawn", -2.3), (0.55, "lunging", -1.6), (0.85, "lunging on", -1.6), (1.15, "raised high", -2.2),
               (1.5, "raised high", -2.2, 0.3), (1.62, "cut through", -1.9), (2.3, "cut through", -1.9), (2.9, "stand", -1.9)])

c.write(execution=["Stun", "Executed"])
