"""The burnt face hangs still, since its eyes are objects of their own: only its jaw and its halo move."""
from rig import Clips

c = Clips("bosses/zadudidev")


def face(name, jaw=0, halo=0, alpha=1, rays=1, roll=0):
    c.pose(name, hips=(0, 0), roll=roll, halo=halo, show={"hips": {"alpha": alpha}, "jaw": {"at": [0, -jaw]}, "halo": {"scale": [rays, rays]}})


face("calm")
face("sighing", jaw=0.14, halo=7, rays=1.03)
face("unseen", alpha=0, rays=0.6)
face("in the smoke", alpha=0.12, rays=0.6)
face("screaming", jaw=0.55, halo=-20, rays=1.15)
face("shaking", jaw=0.45, halo=25, rays=1.1, roll=3)
face("burnt out", jaw=0.7, halo=100, rays=0.7, roll=-14)
c.clip("Hidden", 1, (0, "unseen"), (1, "unseen"))
c.clip("Eyes", 1, (0, "in the smoke"), (1, "in the smoke"))
c.clip("Appear", 1.1, (0, "in the smoke"), (0.4, "screaming"), (0.8, "screaming"), (1.1, "calm"))
c.clip("Head", 3, (0, "calm"), (1.5, "sighing"), (3, "calm"), loops=True)
c.clip("Disappear", 0.8, (0, "calm"), (0.8, "in the smoke"))
c.clip("Poison", 1.2, (0, "calm"), (0.4, "screaming"), (1.2, "calm"))
c.clip("Death", 8.5, (0, "calm"), *((round(0.2 + 0.3 * i, 1), ("screaming", "shaking")[i % 2]) for i in range(9)), (5.5, "burnt out"), (8.5, "burnt out"))
c.write()
