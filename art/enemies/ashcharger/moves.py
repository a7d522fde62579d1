"""The ash charger's moves: he rises from a heap, waits behind his door, runs, and is a heap again."""
from rig import Clips

c = Clips("enemies/ashcharger", weapon="door")
c.pose("braced", hips=(-6, 28), lean=16, nod=10, front_foot=(4, 0, 0), back_foot=(-16, 0, 0), door=0)
c.pose("breathing", "braced", hips=(-6, 26), lean=21)
c.pose("heap", "braced", hips=(-6, 6), lean=70, show={"hips": {"alpha": 0, "scale": [1.3, 0.2]}})
c.clip("Appear", 0.5, (0, "heap"), (0.5, "braced"))
c.clip("Idle", 1.2, (0, "braced"), (0.6, "breathing"), (1.2, "braced"), loops=True)

c.pose("stride", hips=(-6, 25), lean=48, nod=30, front_leg=(60, -10, 0), back_leg=(-50, -80, -70), door=-14)
c.pose("passing", "stride", hips=(-6, 29), front_leg=(5, -60, -40), back_leg=(10, -70, -50))
c.pose("other stride", "stride", front_leg=(-50, -80, -70), back_leg=(60, -10, 0))
c.clip("Brace", 0.3, (0, "braced"), (0.1, "stride"), (0.3, "stride"))
c.clip("Charge", 0.7, (0, "stride"), (0.175, "passing"), (0.35, "other stride"), (0.525, "passing"), (0.7, "stride"), loops=True)

c.pose("stumbling", "braced", hips=(0, 18), lean=70, nod=80, door=-50)
c.clip("Death", 0.7, (0, "stride"), (0.25, "stumbling"), (0.7, "heap"))
c.write()
