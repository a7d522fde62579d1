"""The moves of the walking tomb: behind his stone he paces up and down, and he lets it fall on whoever is in the way."""
from finisher import finisher
from rig import Clips

c = Clips("enemies/walkingtomb", weapon="slab", zoom=1.45)
c.pose("stand", hips=(-4, 27), lean=16, nod=10, front_foot=(-8, 0, 0), back_foot=(6, 0, 0), front_arm=(30, 76), back_arm=(40, 84), slab=-4)
c.pose("waiting", "stand", hips=(-4, 26.5), lean=18, nod=14)
c.clip("Idle", 2, (0, "stand"), (1, "waiting"), (2, "stand"), loops=True)

c.pose("step 1", "stand", hips=(-4, 26), lean=20, front_foot=(6, 0, 6), back_foot=(-14, 1, -20), slab=-7)
c.pose("step 2", "stand", hips=(-4, 28), front_foot=(-4, 0, 0), back_foot=(-3, 4, -8), slab=0)
c.pose("step 3", "step 1", front_foot=(-14, 1, -20), back_foot=(6, 0, 6))
c.pose("step 4", "step 2", front_foot=(-3, 4, -8), back_foot=(-4, 0, 0))
c.clip("Walk", 1.4, *((round(0.35 * i, 2), f"step {i % 4 + 1}") for i in range(5)), loops=True)

c.pose("heaving", "stand", hips=(-7, 24), lean=-6, nod=-10, front_arm=(60, 110), back_arm=(70, 120), slab=16)
c.pose("heaved", "heaving", hips=(-7, 26), lean=-12, front_arm=(90, 136), back_arm=(96, 140), slab=22)
c.pose("falling", "stand", hips=(0, 23), lean=36, nod=6, back_foot=(10, 0, 0), front_arm=(60, 78), back_arm=(66, 84), slab=-62)
c.pose("fallen", "falling", rests=True, hips=(1, 20), lean=44, front_arm=(40, 62), back_arm=(46, 70), slab=-78)
c.clip("Attack", 1.6, (0, "stand"), (0.12, "heaving"), (0.65, "heaved"), (0.8, "falling"), (0.88, "fallen"), (1.2, "fallen"), (1.6, "stand"))

c.pose("struck", "stand", hips=(-8, 26), lean=-14, nod=-20, front_arm=(50, 96), back_arm=(60, 110), slab=10)
c.pose("on his knees", "stand", rests=True, hips=(-4, 15), lean=14, nod=30, front_leg=(0, -92, -92), back_leg=(6, -90, -90), front_arm=(50, 80), back_arm=(50, 84), slab=8)
c.pose("buried", rests=True, hips=(-4, 5), roll=-80, lean=86, nod=92, front_leg=(-88, -92, -100), back_leg=(-80, -96, -100), front_arm=(80, 92), back_arm=(96, 92), slab=86)
c.pose("gone", "buried", show={"hips": {"alpha": 0}})
c.clip("Death", 2.2, (0, "struck"), (0.2, "struck"), (0.55, "on his knees"), (1, "on his knees"), (1.35, "buried"), (1.85, "buried"), (2.2, "gone"))

c.pose("dazed", "on his knees", lean=30, nod=56, front_arm=(44, 70), back_arm=(44, 74), slab=4)
c.pose("dazed, swaying", "dazed", lean=24, nod=44, slab=7)
c.clip("Stun", 1.6, (0, "dazed"), (0.8, "dazed, swaying"), (1.6, "dazed"), loops=True)

# The pilgrim strikes the stone until it tips, and it buries the man who carried it.
c.pose("rocked", "on his knees", hips=(-6, 15), lean=0, nod=0, front_arm=(60, 100), back_arm=(60, 104), slab=16)
c.pose("holding it up", "on his knees", hips=(-7, 14), lean=-22, nod=-36, front_arm=(90, 130), back_arm=(96, 136), slab=38)
c.pose("crushed", rests=True, hips=(-8, 4), roll=80, lean=-86, nod=-92, front_leg=(96, 84, 90), back_leg=(100, 80, 90), front_arm=(80, 120), back_arm=(-90, -92), slab=88)
c.pose("gone when crushed", "crushed", show={"hips": {"alpha": 0}})
c.clip("Executed", 3.2, (0, "dazed"), (0.42, "dazed"), (0.5, "rocked"), (0.85, "on his knees"), (0.92, "on his knees"), (1.05, "holding it up"), (1.82, "holding it up"),
       (1.95, "crushed"), (2.85, "crushed"), (3.2, "gone when crushed"))
STONE = "event:/SFX/Enemies/WalkingTomb/Guard"
finisher("enemies/walkingtomb", voice="event:/SFX/Enemies/WalkingTomb/Death", blows=[(1.85, 0.4, 0.6)],
         events=[(0.42, "PlaySound", STONE), (0.42, "ShowGlint", -1, 1.4), (0.42, "CamShake"), (0.92, "PlaySound", STONE), (0.92, "ShowGlint", -0.9, 1.6),
                 (0.92, "CamShake"), (1.95, "ShowSlam", 0.3)],
         keys=[(0, "stand", -2.6), (0.3, "over the shoulder", -2.7), (0.42, "cut down", -2.6), (0.55, "cut through", -2.6), (0.8, "low across", -2.5),
               (0.92, "cut up", -2.3), (1.05, "cut up through", -2.3), (1.2, "landed", -2.3), (1.4, "raised higher", -1.3, 1.7), (1.72, "blade down high", -0.6, 2.6),
               (1.85, "driven in", -0.6, 1.3), (1.95, "driven in", -0.6, 0.6), (2.5, "driven in, held", -0.6, 0.6), (2.75, "raised higher", -1.2, 0.9),
               (2.95, "landed", -1.7), (3.2, "stand", -1.7)])

c.write(execution=["Stun", "Executed"])
