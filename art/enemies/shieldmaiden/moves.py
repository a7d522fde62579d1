"""The moves of the shield maiden: the shield is before her, except when she thrusts."""
from finisher import finisher
from rig import Clips

c = Clips("enemies/shieldmaiden", weapon="spear")
c.pose("stand", hips=(0, 28), lean=6, front_foot=(7, 0, 0), back_foot=(-8, 0, 0), front_arm=(-44, -6), back_arm=(30, 80), spear=92, shield=0, braid=-8)
c.pose("breathing", "stand", hips=(0, 27), lean=8, spear=94, braid=-3)
c.clip("Idle", 1.6, (0, "stand"), (0.8, "breathing"), (1.6, "stand"), loops=True)

c.pose("step 1", "stand", hips=(0, 27), lean=10, front_foot=(11, 0, 0), back_foot=(-11, 0, -20), braid=-20)
c.pose("step 2", "stand", hips=(0, 29), lean=9, front_foot=(0, 0, 0), back_foot=(0, 5, -20), spear=96)
c.pose("step 3", "step 1", front_foot=(-11, 0, -20), back_foot=(11, 0, 0))
c.pose("step 4", "step 2", front_foot=(0, 5, -20), back_foot=(0, 0, 0))
c.clip("Walk", 0.8, *((round(0.2 * i, 1), f"step {i % 4 + 1}") for i in range(5)), loops=True)

c.pose("aiming", hips=(-4, 27), lean=-14, nod=-4, front_foot=(9, 0, 0), back_foot=(-12, 0, 0), front_arm=(-100, -170), back_arm=(-20, -30), spear=-6, shield=-50)
c.pose("aimed", "aiming", hips=(-6, 26), lean=-20)
c.pose("thrust", hips=(7, 23), lean=28, nod=8, front_foot=(18, 0, 0), back_foot=(-12, 0, -30), front_arm=(76, 88), back_arm=(-50, -60), spear=-3, shield=-70, braid=-70)
c.pose("thrust held", "thrust", hips=(6, 23), lean=24, spear=-9, braid=-10)
c.clip("Attack", 1.6, (0, "stand"), (0.22, "aiming"), (0.56, "aimed"), (0.65, "thrust"), (1.25, "thrust held"), (1.6, "stand"))

c.pose("struck", "stand", hips=(-6, 28), lean=-26, nod=-30, front_arm=(120, 160), back_arm=(-50, -70), spear=130, shield=-70, braid=20)
c.pose("reeling", "stand", hips=(-4, 24), lean=26, nod=44, front_arm=(0, 20), back_arm=(-30, -40), spear=-16, shield=-70, braid=0)
c.pose("reeling on", "reeling", lean=17, nod=28)
c.clip("Parry", 2, (0, "struck"), (0.25, "struck"), (0.55, "reeling"), (1, "reeling on"), (1.5, "reeling"), (2, "reeling on"))
c.clip("Recover", 0.25, (0, "reeling on"), (0.25, "stand"))

c.pose("kneeling", rests=True, hips=(-2, 17), lean=22, nod=44, front_leg=(0, -92, -92), back_leg=(6, -90, -90), front_arm=(10, 30), back_arm=(60, 110), spear=-6, shield=8, braid=0)
c.pose("kneeling, swaying", "kneeling", lean=14, nod=28, shield=4)
c.pose("fallen", rests=True, hips=(-12, 5), roll=80, lean=-88, nod=-92, front_leg=(100, 80, 80), back_leg=(110, 70, 70), front_arm=(70, 92), back_arm=(100, 92), spear=0,
       shield=88, braid=-90)
c.pose("gone", "fallen", show={"hips": {"alpha": 0}})
c.clip("Death", 1.9, (0, "struck"), (0.15, "struck"), (0.45, "kneeling"), (0.8, "kneeling, swaying"), (1.1, "fallen"), (1.6, "fallen"), (1.9, "gone"))
c.clip("Stun", 1.2, (0, "kneeling"), (0.6, "kneeling, swaying"), (1.2, "kneeling"), loops=True)

# She lifts the shield once more; he knocks it up, and thrusts beneath it.
c.pose("covering", "kneeling", lean=-4, nod=10, back_arm=(90, 120), shield=20)
c.pose("laid open", "kneeling", lean=-26, nod=-30, back_arm=(170, 200), shield=110, braid=20)
c.pose("run through", "laid open", hips=(-6, 17), lean=40, nod=60, back_arm=(-20, -30), shield=-70, braid=-40)
c.clip("Executed", 3, (0, "kneeling"), (0.35, "covering"), (0.62, "covering"), (0.74, "laid open"), (1.5, "laid open"), (1.6, "run through"), (2.1, "run through"),
       (2.45, "fallen"), (2.75, "fallen"), (3, "gone"))
finisher("enemies/shieldmaiden", voice="event:/SFX/Enemies/ShieldMaiden/Death", blows=[(0.66, 0.2, 1.2), (1.55, 0.1, 0.9)],
         events=[(0.64, "PlaySound", "event:/SFX/Enemies/ShieldMaiden/Shield"), (1.5, "ShowThrust", -1.3, 0.9, 2)],
         keys=[(0, "stand", -2.1), (0.3, "cut through", -2), (0.55, "cut through", -2), (0.66, "cut up", -1.7), (0.85, "cut up through", -1.7), (1.1, "lunge drawn", -2.1),
               (1.45, "lunge drawn", -2.2), (1.56, "lunging", -1.7), (2.1, "lunging on", -1.65), (2.45, "cut across held", -1.9), (3, "stand", -1.5)])

c.write(execution=["Stun", "Executed"])
