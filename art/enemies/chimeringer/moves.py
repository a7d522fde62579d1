"""The moves of the chime ringer: he leans far back, and rings by bowing."""
from gaits import GONE
from rig import Clips

c = Clips("enemies/chimeringer")

c.pose("standing", hips=(0, 28), lean=4, nod=4, front_arm=(70, 170), back_arm=(-60, -110), yoke=3, bell_front=6, bell_back=6)
c.pose("swaying", "standing", lean=-3, nod=-6, yoke=-3, bell_front=-8, bell_back=-8)
c.clip("Idle", 1.8, (0, "standing"), (0.9, "swaying"), (1.8, "standing"), loops=True)
c.pose("leaning back", "standing", lean=-30, nod=-50, front_arm=(110, 190), back_arm=(-30, -80), yoke=32, bell_front=-20, bell_back=-20)
c.pose("bowing", "standing", lean=34, nod=60, front_arm=(36, 130), back_arm=(-90, -120), yoke=-30, bell_front=56, bell_back=56)
c.pose("ringing", "bowing", nod=30, bell_front=-40, bell_back=-40)
c.clip("Cast", 1.5, (0, "standing"), (0.4, "leaning back"), (0.6, "leaning back"), (0.7, "bowing"), (0.9, "ringing"), (1.1, "bowing"), (1.5, "standing"))
c.clip("Hurt", 0.3, (0, "leaning back"), (0.3, "standing"))
LOW = {"hips": {"scale": [1.15, 0.45]}}
c.pose("crushed", "bowing", hips=(0, 12), lean=60, nod=100, yoke=-10, show=LOW)
c.pose("gone", "crushed", show={"hips": {**LOW["hips"], **GONE["hips"]}})
c.clip("Death", 1.5, (0, "leaning back"), (0.3, "leaning back"), (0.55, "crushed"), (1.2, "crushed"), (1.5, "gone"))

c.write()
