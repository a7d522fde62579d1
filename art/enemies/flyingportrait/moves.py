"""The moves of the flying portrait. Its origin is on the floor below it."""
from finisher import finisher
from rig import Clips

c = Clips("enemies/flyingportrait", weapon="claw")


def arm(length, **more):
    return {"claw": {"scale": [1, length], "alpha": min(1, length * 5)}, **more}


c.pose("floating", hips=(0, 46), roll=-4, nod=4, claw=20, show=arm(0.45))
c.pose("risen", "floating", hips=(0, 51), roll=4, nod=-4, claw=34)
c.pose("hanging", "floating", hips=(0, 100), roll=0, nod=8, show=arm(0, head={"picture": "head-asleep"}))
c.clip("Hanging", 1, (0, "hanging"), (1, "hanging"), loops=True)
c.pose("stirring", "floating", hips=(0, 100), roll=14, show=arm(0))
c.pose("stirring back", "stirring", roll=-14)
c.pose("dropped", "floating", hips=(0, 38), roll=-10)
c.clip("Release", 1, (0, "stirring"), (0.15, "stirring back"), (0.3, "stirring"), (0.45, "stirring back"), (0.75, "dropped"), (1, "floating"))
c.clip("Idle", 1.6, (0, "floating"), (0.8, "risen"), (1.6, "floating"), loops=True)

c.pose("reaching up", "floating", hips=(-8, 56), roll=20, nod=-20, claw=200, show=arm(0.9))
c.pose("clawing", "floating", hips=(20, 44), roll=-26, nod=24, claw=76, show=arm(1.1))
c.pose("clawed", "clawing", hips=(18, 42), claw=52, show=arm(0.9))
c.clip("Attack", 1.25, (0, "floating"), (0.25, "reaching up"), (0.6, "reaching up"), (0.68, "clawing"), (0.9, "clawed"), (1.25, "floating"))

c.pose("knocked", "floating", hips=(-10, 50), roll=40, nod=-50, claw=130, show=arm(0.7))
c.pose("askew", "floating", hips=(-4, 33), roll=24, nod=30, claw=50, show=arm(0.55))
c.pose("askew, swaying", "askew", roll=14, nod=44)
c.clip("Parry", 1.5, (0, "knocked"), (0.4, "askew"), (1.5, "askew, swaying"))
c.clip("StunToIdle", 0.4, (0, "askew"), (0.4, "floating"))
c.pose("flat", "askew", hips=(-8, 5), roll=0, show=arm(0, hips={"scale": [1.1, 0.15]}))
c.pose("gone", "flat", show=arm(0, hips={"scale": [1.1, 0.15], "alpha": 0}))
c.clip("Death", 1.3, (0, "knocked"), (0.35, "askew"), (0.55, "flat"), (1, "flat"), (1.3, "gone"))

# The pilgrim runs the canvas through, and cuts it from the frame when it tries to regain its hook.
c.clip("Stun", 1.6, (0, "askew"), (0.8, "askew, swaying"), (1.6, "askew"), loops=True)
c.pose("fleeing", "reaching up", hips=(0, 70))
c.clip("Executed", 2.7, (0, "askew"), (0.42, "askew"), (0.5, "knocked"), (0.8, "knocked"), (1.4, "fleeing"), (1.6, "flat"), (2.4, "flat"), (2.7, "gone"))
finisher("enemies/flyingportrait", voice="event:/SFX/Enemies/FlyingPortrait/Death", blows=[(0.45, 0, 1.2), (1.42, 0, 2.2)], events=[(1.36, "ShowArc", -1.2, 2.2, 1.7), (1.6, "ShowSlam", -0.2)],
         keys=[(0, "stand", -2), (0.22, "lunge drawn", -2.1), (0.37, "lunge drawn", -2.15), (0.45, "lunging", -1.6), (0.7, "lunging on", -1.6), (0.85, "landed", -1.8),
               (1.1, "raised high", -1.6, 0.6), (1.34, "raised higher", -1.4, 1.1), (1.42, "cleaved", -1.4, 0.8), (1.6, "cleaved", -1.5), (2.3, "cleaved, held", -1.5), (2.7, "stand", -1.5)])

c.write(execution=["Stun", "Executed"])
