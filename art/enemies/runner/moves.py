"""The moves of the flagellant: he hangs about until he sees somebody, and then he charges."""
from finisher import finisher
from rig import Clips

c = Clips("enemies/runner", weapon="scourge")
c.pose("stand", rests=True, hips=(0, 26), lean=16, nod=20, front_foot=(-6, 0, 0), back_foot=(6, 0, 0), front_arm=(-4, 20), back_arm=(8, 30),
       scourge=-28, rags=0)
c.pose("twitching", "stand", hips=(0, 25), lean=20, nod=30, front_arm=(-2, 26), back_arm=(12, 44), scourge=-34, rags=-4)
c.pose("looking up", "twitching", nod=6, lean=14)
c.clip("Idle", 2, (0, "stand"), (0.7, "twitching"), (0.8, "looking up"), (1.1, "twitching"), (2, "stand"), loops=True)

c.pose("step 1", "stand", lean=20, front_foot=(9, 0, 10), back_foot=(-10, 1, -30), front_arm=(-20, 10), back_arm=(24, 50), scourge=-36, rags=-8)
c.pose("step 2", "stand", hips=(0, 27), lean=18, front_foot=(0, 0, 0), back_foot=(0, 4, -10), front_arm=(0, 24), back_arm=(6, 30))
c.pose("step 3", "step 1", front_foot=(-10, 1, -30), back_foot=(9, 0, 10), front_arm=(20, 50), back_arm=(-20, 10), scourge=-24)
c.pose("step 4", "step 2", front_foot=(0, 4, -10), back_foot=(0, 0, 0))
c.clip("Walk", 0.9, *((round(0.225 * i, 3), f"step {i % 4 + 1}") for i in range(5)), loops=True)

RUNNING = dict(nod=18, rags=-60)
c.pose("run 1", hips=(0, 26), lean=42, front_foot=(14, 1, 15), back_foot=(-16, 6, -60), front_arm=(120, 150), back_arm=(60, 120), scourge=150,
       **RUNNING)
c.pose("run 2", "run 1", hips=(0, 23), lean=46, front_foot=(3, 0, 0), back_foot=(-13, 13, -90), front_arm=(130, 165), back_arm=(50, 100), rags=-50)
c.pose("run 3", "run 1", hips=(0, 28), lean=40, front_foot=(-12, 2, -35), back_foot=(8, 10, 0), front_arm=(110, 150), back_arm=(80, 130), rags=-70)
c.pose("run 4", "run 1", back_foot=(14, 1, 15), front_foot=(-16, 6, -60), front_arm=(130, 160), back_arm=(90, 140), scourge=160)
c.pose("run 5", "run 2", back_foot=(3, 0, 0), front_foot=(-13, 13, -90), back_arm=(100, 150))
c.pose("run 6", "run 3", back_foot=(-12, 2, -35), front_foot=(8, 10, 0))
c.clip("Run", 0.42, *((round(0.07 * i, 2), f"run {i % 6 + 1}") for i in range(7)), loops=True)

c.pose("sliding", hips=(-5, 19), lean=-18, nod=-4, front_foot=(-9, 0, 0), back_foot=(16, 0, 16), front_arm=(-60, -30), back_arm=(70, 100),
       scourge=-14, rags=30)
c.pose("sliding on", "sliding", hips=(-5, 18.5), lean=-14, front_arm=(-66, -40), rags=20)
c.clip("Slide", 0.4, (0, "sliding"), (0.2, "sliding on"), (0.4, "sliding"), loops=True)
c.clip("StopRun", 0.3, (0, "sliding"), (0.1, "sliding on"), (0.3, "stand"))

# He ends looking the other way; the game then turns him.
c.pose("turning", "sliding", hips=(0, 20), lean=10, front_foot=(-6, 0, 0), back_foot=(7, 0, 0), show={"hips": {"scale": [0.35, 1]}})
c.pose("turned half", "turning", show={"hips": {"scale": [-0.35, 1]}})
c.pose("turned", "stand", show={"hips": {"scale": [-1, 1]}})
c.clip("TurnAround", 0.55, (0, "sliding"), (0.24, "sliding on"), (0.33, "turning"), (0.35, "turned half"), (0.55, "turned"))

MOUTH = {"head": {"picture": "head-screaming"}}
c.pose("drawing breath", "stand", rests=True, hips=(0, 22), lean=36, nod=50, front_arm=(-30, 20), back_arm=(0, 60), scourge=-40)
c.clip("Charge", 0.4, (0, "twitching"), (0.12, "drawing breath"), (0.32, "drawing breath"), (0.4, "run 1"))
c.pose("screaming", hips=(-2, 25), lean=-18, nod=-34, front_foot=(-9, 0, 0), back_foot=(8, 0, 0), front_arm=(-70, -110), back_arm=(70, 120),
       scourge=-150, rags=8, show=MOUTH)
c.pose("screaming on", "screaming", hips=(-2, 24), lean=-14, nod=-26, front_arm=(-64, -100), back_arm=(66, 112), rags=14)
c.clip("Scream", 1.1, (0, "drawing breath"), (0.2, "drawing breath"), (0.3, "screaming"), (0.42, "screaming on"), (0.54, "screaming"),
       (0.66, "screaming on"), (0.78, "screaming"), (0.9, "screaming on"), (1.1, "stand"))
c.pose("whip raised", "screaming", lean=-10, front_arm=(160, 200), back_arm=(40, 90), scourge=120)
c.pose("whip down", "screaming", hips=(0, 20), lean=36, nod=10, front_arm=(150, 215), scourge=215, back_arm=(20, 60))
c.clip("Rage", 1.2, (0, "drawing breath"), (0.15, "whip raised"), (0.3, "whip down"), (0.45, "whip raised"), (0.6, "whip down"),
       (0.75, "whip raised"), (0.95, "whip raised"), (1.2, "stand"))

c.pose("struck", hips=(-4, 25), lean=-24, nod=-30, front_foot=(-9, 0, 0), back_foot=(8, 2, 20), front_arm=(-40, -10), back_arm=(60, 100),
       scourge=-30, rags=20)
c.clip("Hurt", 0.3, (0, "struck"), (0.08, "struck"), (0.3, "stand"))
c.pose("on his knees", rests=True, hips=(-2, 15), lean=6, nod=-20, front_leg=(0, -92, -92), back_leg=(6, -90, -90), front_arm=(20, 10), back_arm=(20, 10),
       scourge=-10, rags=0, show=MOUTH)
c.pose("on his face", rests=True, hips=(4, 4), roll=-80, lean=88, nod=92, front_leg=(-88, -92, -100), back_leg=(-80, -96, -100), front_arm=(80, 92), back_arm=(96, 92),
       scourge=0, rags=-88)
c.pose("gone", "on his face", show={"hips": {"alpha": 0}})
c.clip("Death", 1.7, (0, "struck"), (0.12, "struck"), (0.35, "on his knees"), (0.75, "on his knees"), (1, "on his face"), (1.4, "on his face"),
       (1.7, "gone"))

c.pose("dazed", "on his knees", lean=34, nod=56, front_arm=(10, 10), back_arm=(14, 10), show={})
c.pose("dazed, panting", "dazed", lean=24, nod=36)
c.clip("Stun", 0.7, (0, "dazed"), (0.35, "dazed, panting"), (0.7, "dazed"), loops=True)

# A stroke from below throws him upright; the next one takes his head.
c.pose("thrown upright", "on his knees", hips=(-3, 17), lean=-30, nod=-50, front_arm=(-50, -30), back_arm=(70, 110))
c.pose("offering his neck", "on his knees", lean=4, nod=-20)
c.pose("beheaded", "on his knees", lean=-12, nod=-120, front_arm=(60, 120), back_arm=(50, 110), show={"head": {"picture": "head-screaming", "at": [-0.5, 0.9]}})
c.pose("head falling", "beheaded", lean=0, nod=-175, front_arm=(30, 40), back_arm=(20, 30), show={"head": {"picture": "head-screaming", "at": [-1.5, -0.8]}})
c.pose("headless", "head falling", show={"head": {"picture": "head-screaming", "at": [-1.7, -0.85], "alpha": 0}})
c.pose("lying headless", "on his face", nod=-90, show={"head": {"at": [-1.7, -0.85], "alpha": 0}})
c.pose("gone headless", "lying headless", show={"head": {"at": [-1.7, -0.85], "alpha": 0}, "hips": {"alpha": 0}})
c.clip("Executed", 2.8, (0, "dazed"), (0.38, "dazed"), (0.48, "thrown upright"), (0.8, "thrown upright"), (1.2, "offering his neck"), (1.4, "offering his neck"),
       (1.58, "beheaded"), (1.9, "head falling"), (2.05, "headless"), (2.3, "lying headless"), (2.55, "lying headless"), (2.8, "gone headless"))
finisher("enemies/runner", voice="event:/SFX/Enemies/Runner/Death", blows=[(0.42, 0, 0.9), (1.4, 0, 1.2)], events=[(1.36, "ShowThrust", -1.3, 1.15, 2.2)],
         keys=[(0, "stand", -1.8), (0.2, "low across", -1.8), (0.34, "low across", -1.75), (0.42, "cut up", -1.65), (0.52, "cut up through", -1.65),
               (0.75, "cut up held", -1.7), (0.95, "lunge drawn", -1.95), (1.32, "lunge drawn", -2.05), (1.41, "cut across", -1.8), (1.55, "cut across through", -1.75),
               (2.3, "cut across held", -1.75), (2.8, "stand", -1.5)])

c.write(execution=["Stun", "Executed"])
