"""The moves of the jar thrower: he plods, bounds, drinks, and throws from the top of a leap."""
from gaits import GONE, KNEELING, PRONE, stride
from rig import Clips

c = Clips("enemies/jarthrower", weapon="jar", zoom=1.25)
c.pose("stand", hips=(0, 26), lean=14, nod=6, front_foot=(-6, 0, 0), back_foot=(7, 0, 0), front_arm=(6, 24), back_arm=(-10, 120), jar=0)
c.pose("breathing", "stand", hips=(0, 25), lean=17, nod=10)
c.clip("Idle", 1.8, (0, "stand"), (0.9, "breathing"), (1.8, "stand"), loops=True)
stride(c, "Walk", 1, "stand", 9, swing=({"front_arm": (-10, 6)}, {"front_arm": (20, 40)}))
c.pose("hurrying", "stand", lean=30)
stride(c, "Run", 0.6, "hurrying", 12, 8, swing=({"front_arm": (-30, 10)}, {"front_arm": (30, 80)}))

c.pose("drinking", "stand", lean=-8, nod=-36, front_arm=(100, 165), jar=115)
c.pose("gulping", "drinking", lean=-14, nod=-46, front_arm=(112, 178), jar=135)
c.clip("Drink", 1.6, (0, "stand"), (0.3, "drinking"), (0.55, "gulping"), (0.8, "drinking"), (1.05, "gulping"), (1.3, "drinking"), (1.6, "stand"))

c.pose("crouching", "stand", hips=(-4, 13), lean=46, nod=0, front_arm=(-50, -30), jar=-30)
c.pose("crouched", "crouching", hips=(-5, 12), lean=50, front_arm=(-64, -44))
c.clip("Crouch", 0.5, (0, "stand"), (0.15, "crouching"), (0.5, "crouched"))
c.pose("rising", "stand", hips=(0, 27), lean=6, nod=-14, front_leg=(-8, -20, -60), back_leg=(50, -30, -40), front_arm=(110, 150), jar=0)
c.clip("Rise", 0.12, (0, "crouched"), (0.12, "rising"))
c.pose("drawn up", "rising", lean=-10, nod=20, front_leg=(70, -50, -30), back_leg=(90, -20, -10), front_arm=(185, 215), jar=30)
c.pose("drawn back", "drawn up", lean=-22, front_arm=(205, 245), jar=60)
c.pose("thrown", "drawn up", lean=40, nod=36, front_leg=(20, -60, -60), front_arm=(55, 50), jar=-60, show={"jar": {"alpha": 0}})
c.pose("letting go", "drawn up", lean=20, front_arm=(120, 130), jar=-30)
c.pose("falling", "stand", hips=(0, 27), lean=16, nod=20, front_leg=(24, -6, -20), back_leg=(44, 4, -10), front_arm=(70, 110))
c.clip("Throw", 0.7, (0, "rising"), (0.15, "drawn up"), (0.42, "drawn back"), (0.48, "letting go"), (0.51, "thrown"), (0.7, "thrown"))
c.clip("Fall", 0.2, (0, "falling"), (0.2, "falling"), loops=True)
c.pose("down", "stand", hips=(-3, 12), lean=44, nod=30, front_arm=(20, 40))
c.clip("Landing", 0.6, (0, "down"), (0.25, "down"), (0.6, "stand"))

c.pose("struck", "stand", hips=(-4, 25), lean=-18, nod=-30, front_arm=(70, 120), jar=60)
c.pose("on his knees", "stand", **KNEELING, lean=16, nod=36)
c.pose("under his load", "stand", **PRONE, jar=-80)
c.pose("shattered", "under his load", show={"amphora": {"alpha": 0}})
c.pose("gone", "under his load", show={**GONE, "amphora": {"alpha": 0}})
c.clip("Death", 1.8, (0, "struck"), (0.15, "struck"), (0.45, "on his knees"), (0.7, "on his knees"), (0.92, "under his load"), (0.96, "shattered"),
       (1.45, "shattered"), (1.8, "gone"))

c.write()
