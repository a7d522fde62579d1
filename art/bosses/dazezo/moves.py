"""The moves of Dazezo, who turns like the vane on his helm."""
from rig import Clips, whirl

c = Clips("bosses/dazezo", weapon="mace", ankle=7)
c.pose("stand", hips=(0, 60), lean=2, nod=0, front_foot=(-13, 0, 0), back_foot=(14, 0, 0), front_arm=(-4, 44), back_arm=(14, 50), mace=-30, cloak=-4)
c.pose("breathing", "stand", hips=(0, 58.5), lean=5, nod=4, mace=-28, cloak=-10)
c.clip("Idle", 2, (0, "stand"), (1, "breathing"), (2, "stand"), loops=True)

c.pose("run 1", "stand", hips=(0, 54), lean=20, front_foot=(26, 2, 14), back_foot=(-28, 10, -50), front_arm=(-40, 30), back_arm=(40, 110), mace=20, cloak=-44)
c.pose("run 2", "run 1", hips=(0, 59), front_foot=(0, 0, 0), back_foot=(-2, 18, -30), cloak=-56)
c.pose("run 3", "run 1", front_foot=(-28, 10, -50), back_foot=(26, 2, 14), back_arm=(-20, 50))
c.pose("run 4", "run 2", front_foot=(-2, 18, -30), back_foot=(0, 0, 0))
c.clip("Run", 0.64, (0, "run 1"), (0.16, "run 2"), (0.32, "run 3"), (0.48, "run 4"), (0.64, "run 1"), loops=True)

c.pose("drawn back", "stand", hips=(-8, 52), lean=-8, front_arm=(-70, -20), back_arm=(60, 100), mace=12, cloak=8)
c.pose("lunging", "stand", hips=(10, 44), lean=28, front_foot=(-26, 0, -20), back_foot=(32, 0, 0), front_arm=(62, 80), back_arm=(-40, -10), mace=-16, cloak=-60)
c.pose("lunged", "lunging", lean=32, front_arm=(40, 60), mace=-26, cloak=-30)
c.clip("LightAttack", 1.5, (0, "stand"), (0.25, "drawn back"), (0.5, "drawn back"), (0.62, "lunging"), (0.8, "lunged"), (1.2, "lunged"), (1.5, "stand"))

c.pose("lifted", "stand", hips=(-4, 62), lean=-14, nod=-16, front_arm=(160, 190), back_arm=(150, 185), mace=130, cloak=6)
c.pose("lifted high", "lifted", lean=-22, front_arm=(175, 215), back_arm=(165, 205), mace=170)
c.pose("brought down", "lunging", hips=(8, 38), lean=44, nod=20, front_arm=(30, 44), back_arm=(20, 40), mace=-16)
c.pose("stuck", "brought down", nod=34, cloak=-36)
c.clip("HeavyAttack", 2.1, (0, "stand"), (0.35, "lifted"), (0.8, "lifted high"), (0.92, "brought down"), (1.7, "stuck"), (2.1, "stand"))

c.pose("wound up", "stand", hips=(-4, 44), lean=18, front_foot=(-22, 0, 0), back_foot=(20, 0, 0), front_arm=(-70, -80), back_arm=(70, 110), mace=-176)
c.pose("spinning", "stand", hips=(0, 48), lean=-4, front_foot=(-14, 0, 0), back_foot=(16, 0, 0), front_arm=(30, 60), back_arm=(-70, -80), mace=-16, cloak=-70)
c.clip("SpinAttack", 2.5, (0, "stand"), (0.2, "wound up"), (0.42, "wound up"), *whirl(c, "spinning", 0.52, 1.2, 4), (1.9, "lunged"), (2.2, "lunged"), (2.5, "stand"))
c.clip("SpinStart", 0.2, (0, "stand"), (0.1, "wound up"), (0.2, "wound up"))
c.clip("SpinLoop", 0.32, *whirl(c, "spinning", 0, 0.32, 1), loops=True)
c.clip("SpinEnd", 1.1, (0, "spinning"), (0.25, "lunged"), (0.8, "lunged"), (1.1, "stand"))

c.pose("calling", "stand", hips=(0, 63), lean=-10, nod=-30, front_arm=(165, 178), back_arm=(-40, -20), mace=90, cloak=-24)
c.pose("earthing", "stand", hips=(0, 44), lean=16, nod=16, front_arm=(90, 130), back_arm=(70, 120), mace=-88, cloak=-50)
c.clip("Taunt", 1.3, (0, "stand"), (0.2, "calling"), (0.45, "calling"), (0.55, "earthing"), (1, "earthing"), (1.3, "stand"))

c.pose("struck", "stand", hips=(-8, 56), lean=-22, nod=-26, front_arm=(-30, 10), back_arm=(70, 120), mace=-20, cloak=14)
c.pose("reeling", "struck", hips=(-6, 46), lean=26, nod=40, front_arm=(0, 20), back_arm=(0, 30), mace=-12, cloak=-14)
c.clip("HURT", 0.65, (0, "struck"), (0.2, "struck"), (0.45, "reeling"), (0.65, "stand"))
c.clip("Parry", 1, (0, "struck"), (0.25, "struck"), (0.5, "reeling"), (0.8, "reeling"), (1, "stand"))

c.pose("kneeling", "stand", rests=True, hips=(-2, 32), lean=14, nod=30, front_leg=(0, -90, -90), back_leg=(80, 0, 0), front_arm=(30, 70), back_arm=(10, 30), mace=-20)
c.pose("calling once more", "kneeling", lean=-10, nod=-40, front_arm=(160, 176), mace=90)
c.pose("fallen", "stand", rests=True, hips=(6, 10), roll=-80, lean=88, nod=96, front_leg=(-86, -92, -120), back_leg=(-80, -96, -120), front_arm=(80, 92), back_arm=(96, 92), mace=0,
       cloak=-86)
c.pose("toppling", "kneeling", hips=(4, 26), roll=-40, lean=50, nod=40, front_leg=(-40, -90, -100), back_leg=(-30, -94, -110), mace=10, cloak=-50)
c.pose("gone", "fallen", show={"hips": {"alpha": 0}})
c.clip("Death", 3.6, (0, "struck"), (0.3, "struck"), (0.7, "kneeling"), (1, "kneeling"), (1.4, "calling once more"), (1.9, "calling once more"), (2.12, "toppling"), (2.3, "fallen"),
       (3, "fallen"), (3.6, "gone"))
c.write()
