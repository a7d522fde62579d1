"""The caster's moves: he floats, lifts staff and hand for a spell, and goes up like a flame when he vanishes."""
from rig import Clips

c = Clips("bosses/ruvurizuvavod", weapon="staff", zoom=2)
c.pose("floating", hips=(0, 40), roll=0, lean=4, nod=6, front_arm=(-6, 50), back_arm=(24, 76), staff=0)
c.pose("risen", "floating", hips=(0, 43), roll=-3, nod=0, front_arm=(-12, 40))
c.clip("Idle", 2.4, (0, "floating"), (1.2, "risen"), (2.4, "floating"), loops=True)

c.pose("praying", "floating", hips=(0, 32), lean=34, nod=60, front_arm=(30, 130), back_arm=(20, 80), staff=-8)
c.pose("gathering", "floating", hips=(-3, 39), lean=18, nod=30, front_arm=(40, 140), back_arm=(10, 100), staff=14)
c.pose("casting", "floating", hips=(0, 44), roll=-7, lean=-10, nod=-16, front_arm=(-60, -125), back_arm=(100, 130), staff=-14)
c.pose("casting on", "casting", hips=(0, 46), roll=-11, front_arm=(-66, -140), back_arm=(106, 140), staff=-8)
c.clip("Asleep", 1, (0, "praying"), (1, "praying"), loops=True)
c.clip("Intro", 1.5, (0, "praying"), (0.25, "gathering"), (0.6, "casting"), (1.1, "casting on"), (1.5, "floating"))
c.clip("CastStart", 0.6, (0, "floating"), (0.35, "gathering"), (0.6, "casting"))
c.clip("CastLoop", 0.8, (0, "casting"), (0.4, "casting on"), (0.8, "casting"), loops=True)
c.clip("CastEnd", 0.4, (0, "casting"), (0.4, "floating"))

c.pose("struck", "floating", hips=(-4, 41), roll=12, lean=-24, nod=-36, front_arm=(50, 90), back_arm=(70, 110), staff=24)
c.clip("HURT", 1, (0, "struck"), (0.25, "struck"), (0.6, "gathering"), (1, "floating"))

c.pose("smoke", "floating", hips=(0, 60), show={"hips": {"alpha": 0, "scale": [0.1, 1.5]}})
c.clip("VANISH", 0.6, (0, "floating"), (0.2, "gathering"), (0.55, "smoke"), (0.6, "smoke"))
c.clip("Gone", 1, (0, "smoke"), (1, "smoke"), loops=True)
c.clip("Appear", 0.6, (0, "smoke"), (0.4, "gathering"), (0.6, "floating"))

c.pose("taken up", "casting on", hips=(0, 62), lean=-22, nod=-44, staff=-50)
c.pose("burnt out", "praying", hips=(0, 8), show={"hips": {"alpha": 0, "scale": [1.3, 0.2]}})
c.clip("Death", 4, (0, "struck"), (0.6, "casting"), (2.4, "taken up"), (3.1, "burnt out"), (4, "burnt out"))
c.write()
