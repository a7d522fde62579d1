"""The moves of the drowned corpse: he comes out of the floor, runs until somebody stops him, and sinks again."""
from rig import Clips

c = Clips("enemies/drownedcorpse", weapon="forearm-front")
c.pose("out", hips=(0, 25), lean=20, nod=-20, front_foot=(-8, 0, 0), back_foot=(8, 0, 0), front_arm=(60, 100), back_arm=(50, 90))
c.pose("below", hips=(0, -40), lean=10, nod=0, front_arm=(150, 170), back_arm=(140, 170), front_leg=(0, 0, 0), back_leg=(0, 0, 0), show={"hips": {"alpha": 0}})
c.clip("Hidden", 1, (0, "below"), (1, "below"), loops=True)
c.pose("coming", "below", hips=(0, -38), show={})
c.pose("half out", "coming", hips=(0, -6), lean=30, nod=-10, front_arm=(80, 60), back_arm=(70, 50))
c.clip("Rise", 0.8, (0, "coming"), (0.4, "half out"), (0.5, "half out"), (0.8, "out"))
c.pose("swaying", "out", lean=14, nod=-8, front_arm=(50, 84), back_arm=(44, 80))
c.clip("Stand", 0.8, (0, "out"), (0.4, "swaying"), (0.8, "out"), loops=True)

REACHING = dict(lean=34, nod=-6)
c.pose("run 1", hips=(0, 25), front_foot=(14, 1, 15), back_foot=(-16, 6, -60), front_arm=(70, 100), back_arm=(90, 110), **REACHING)
c.pose("run 2", "run 1", hips=(0, 22), front_foot=(3, 0, 0), back_foot=(-13, 13, -90), front_arm=(80, 110), back_arm=(80, 100))
c.pose("run 3", "run 1", hips=(0, 27), front_foot=(-12, 2, -35), back_foot=(8, 10, 0), front_arm=(90, 110), back_arm=(70, 100))
c.pose("run 4", "run 1", back_foot=(14, 1, 15), front_foot=(-16, 6, -60), front_arm=(90, 110), back_arm=(70, 100))
c.pose("run 5", "run 2", back_foot=(3, 0, 0), front_foot=(-13, 13, -90))
c.pose("run 6", "run 3", back_foot=(-12, 2, -35), front_foot=(8, 10, 0), front_arm=(70, 100), back_arm=(90, 110))
c.clip("Run", 0.5, *((round(0.5 / 6 * i, 3), f"run {i % 6 + 1}") for i in range(7)), loops=True)

c.pose("sinking", "coming", hips=(0, 4), lean=-10, nod=-30, front_arm=(150, 170), back_arm=(140, 160))
c.clip("Vanish", 0.75, (0, "run 2"), (0.3, "sinking"), (0.74, "coming"), (0.75, "below"))
c.pose("struck", "out", hips=(-5, 24), lean=-24, nod=-30, front_arm=(110, 150), back_arm=(100, 130))
c.clip("Damaged", 0.7, (0, "struck"), (0.12, "struck"), (0.35, "sinking"), (0.69, "coming"), (0.7, "below"))

c.write()
