"""The moves of the reek: it bubbles up, bobs along, swells and bursts."""
from rig import Clips

c = Clips("enemies/explodingenemy", weapon=None)


def body(wide, high, **more):
    return {"hips": {"scale": [wide, high], **more}, "blast": {"alpha": 0}}


def blast(size, alpha):
    return {"hips": {"alpha": 0}, "blast": {"scale": [size, size], "alpha": alpha}}


c.pose("stand", hips=(0, 8), leg_front=0, leg_back=0, show=body(1, 1))
c.pose("breathing", "stand", show=body(1.08, 0.94))
c.clip("Idle", 1.2, (0, "stand"), (0.6, "breathing"), (1.2, "stand"), loops=True)

c.pose("puddle", "stand", hips=(0, 0), show=body(1.3, 0.05))
c.pose("stretched", "stand", hips=(0, 12), show=body(0.8, 1.2))
c.clip("Spawn", 0.7, (0, "puddle"), (0.45, "stretched"), (0.58, "breathing"), (0.7, "stand"))
c.clip("Vanish", 0.5, (0, "stand"), (0.15, "stretched"), (0.5, "puddle"))

c.pose("left", "stand", hips=(0, 7), roll=-10, leg_front=40, leg_back=-40, show=body(1.06, 0.95))
c.pose("floating", "stand", hips=(0, 11), roll=-4)
c.pose("right", "left", roll=2, leg_front=-40, leg_back=40)
c.clip("Walk", 0.6, (0, "left"), (0.15, "floating"), (0.3, "right"), (0.45, "floating"), (0.6, "left"), loops=True)

c.pose("turning", "stand", show=body(0.7, 1.1))
c.pose("turned half", "stand", show=body(-0.7, 1.1))
c.pose("turned", "stand", show=body(-1, 1))
c.clip("TurnAround", 0.3, (0, "stand"), (0.137, "turning"), (0.147, "turned half"), (0.3, "turned"))

c.pose("dented", "stand", hips=(-4, 9), roll=22, show=body(0.75, 1.12))
c.clip("Hurt", 0.3, (0, "dented"), (0.15, "breathing"), (0.3, "stand"))

for step in range(7):
    size = 1.1 + step * 0.11
    c.pose(f"swelling {step}", "stand", roll=7 if step % 2 else -7, show=body(size, size, picture="" if step % 2 else "bladder-hot"))
c.clip("Charge", 1, (0, "stand"), *((at, f"swelling {step}") for step, at in enumerate((0.1, 0.3, 0.48, 0.63, 0.76, 0.86, 0.94))))

for name, size, alpha in (("bursting", 0.75, 1), ("burst", 1, 1), ("cleared", 1.08, 0)):
    c.pose(name, hips=(0, 8), show=blast(size, alpha))
c.clip("Explode", 0.5, (0, "bursting"), (0.06, "burst"), (0.16, "burst"), (0.5, "cleared"))
c.write()
