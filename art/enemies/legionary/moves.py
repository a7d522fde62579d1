"""The moves of the legionary: behind his shield until he strikes."""
from rig import Clips, whirl

c = Clips("enemies/legionary", weapon="mace", ankle=5)
c.pose("stand", hips=(0, 35), lean=6, nod=0, front_foot=(-9, 0, 0), back_foot=(10, 0, 0), front_arm=(-24, 40), back_arm=(30, 70), mace=40, shield=0)
c.pose("breathing", "stand", hips=(0, 34), lean=9, mace=34)
c.clip("Idle", 1.8, (0, "stand"), (0.9, "breathing"), (1.8, "stand"), loops=True)

for gait, seconds, stride, lean in (("Walk", 1, 11, 6), ("Run", 0.52, 17, 20)):
    c.pose(gait + " 1", "stand", hips=(0, 33), lean=lean, front_foot=(stride, 0, 10), back_foot=(-stride, 2, -25))
    c.pose(gait + " 2", "stand", hips=(0, 36), lean=lean, front_foot=(0, 0, 0), back_foot=(0, stride / 2, -14), mace=48)
    c.pose(gait + " 3", gait + " 1", front_foot=(-stride, 2, -25), back_foot=(stride, 0, 10))
    c.pose(gait + " 4", gait + " 2", front_foot=(0, stride / 2, -14), back_foot=(0, 0, 0))
    c.clip(gait, seconds, *((seconds * step / 4, f"{gait} {step % 4 + 1}") for step in range(5)), loops=True)

c.pose("raised", "stand", hips=(-4, 34), lean=-10, front_arm=(160, 210), mace=160)
c.pose("struck down", "stand", hips=(6, 26), lean=34, back_foot=(18, 0, 0), front_arm=(60, 70), back_arm=(-50, -30), mace=-14, shield=-50)
c.pose("spent", "struck down", lean=38, nod=24, front_arm=(40, 50), mace=-24)
c.clip("LightAttack", 1.7, (0, "stand"), (0.3, "raised"), (0.55, "raised"), (0.67, "struck down"), (1.35, "spent"), (1.7, "stand"))

c.pose("wound up", "stand", hips=(-3, 25), lean=20, front_foot=(-14, 0, 0), back_foot=(13, 0, 0), front_arm=(-76, -86), mace=-178)
c.pose("spinning", "stand", hips=(0, 31), lean=-4, front_arm=(60, 80), back_arm=(-60, -70), mace=-8, shield=-20)
c.clip("SpinAttack", 3.2, (0, "stand"), (0.3, "wound up"), (0.68, "wound up"), *whirl(c, "spinning", 0.76, 1.44, 4), (2.45, "spent"), (2.9, "spent"), (3.2, "stand"))

c.pose("calling", "stand", hips=(0, 37), lean=-12, nod=-26, front_arm=(168, 180), mace=90)
c.pose("earthing", "stand", hips=(0, 26), lean=20, front_arm=(80, 110), mace=-80)
c.clip("Summon", 1.6, (0, "stand"), (0.2, "calling"), (0.5, "calling"), (0.6, "earthing"), (1.3, "earthing"), (1.6, "stand"))

c.pose("struck", "stand", hips=(-5, 33), lean=-22, nod=-24, front_arm=(-40, -10), back_arm=(110, 150), mace=-30, shield=50)
c.pose("reeling", "struck", rests=True, hips=(-4, 27), lean=24, nod=36, front_arm=(0, 20), back_arm=(-20, 0), shield=-30)
c.clip("Hurt", 0.85, (0, "struck"), (0.25, "struck"), (0.55, "reeling"), (0.85, "breathing"))
c.clip("Parry", 1.1, (0, "struck"), (0.25, "struck"), (0.5, "reeling"), (1.1, "reeling"))

c.pose("kneeling", "reeling", rests=True, hips=(-2, 19), front_leg=(0, -90, -90), back_leg=(6, -90, -90))
c.pose("fallen", "stand", rests=True, hips=(4, 10), roll=-80, lean=86, nod=96, front_leg=(-84, -92, -110), back_leg=(-78, -96, -110), front_arm=(70, 92), back_arm=(96, 92), mace=0,
       shield=-88)
c.pose("gone", "fallen", show={"hips": {"alpha": 0}})
c.clip("Death", 2, (0, "struck"), (0.2, "struck"), (0.5, "kneeling"), (0.85, "kneeling"), (1.1, "fallen"), (1.6, "fallen"), (2, "gone"))
c.write()
