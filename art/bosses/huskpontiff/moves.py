"""The husk pontiff's moves. His place is his head, so his shoulders lie below 0; for the execution it is the floor."""
from finisher import finisher
from rig import Clips

c = Clips("bosses/huskpontiff")
DARK, LIT = {"orb": {"alpha": 0}}, {"orb": {"alpha": 1}}
c.pose("floating", hips=(0, -26), nod=4, arm_front=24, arm_back=-22, distaff=-6, tatters=-6, wheel=0, show=DARK)
c.pose("swaying", "floating", hips=(0, -21), roll=2, nod=0, arm_front=30, arm_back=-28, tatters=8, wheel=15)
c.pose("floating on", "floating", wheel=30)
c.clip("IDLE", 2, (0, "floating"), (1, "swaying"), (2, "floating on"), loops=True)

c.pose("thread", "floating", show={**DARK, "hips": {"scale": [0.04, 1.25]}})
c.pose("unseen", "floating", show={**DARK, "hips": {"scale": [0.04, 1.4], "alpha": 0}})
c.pose("mirrored", "floating", show={**DARK, "hips": {"scale": [-1, 1]}})
c.clip("IDLE TO HIDE", 0.5, (0, "floating"), (0.3, "thread"), (0.5, "unseen"))
c.clip("HIDE", 1, (0, "unseen"), (1, "unseen"), loops=True)
c.clip("HIDE TO IDLE", 0.5, (0, "unseen"), (0.2, "thread"), (0.5, "floating"))
c.clip("TURN", 0.4, (0, "floating"), (0.4, "mirrored"))


def loop(name, pose, seconds, **swung):
    """The wheel has twelve spokes, so a turn of 60 degrees joins up."""
    c.pose(pose + ", swung", pose, wheel=30, tatters=14, **swung)
    c.pose(pose + ", again", pose, wheel=60)
    c.clip(name, seconds, (0, pose), (seconds / 2, pose + ", swung"), (seconds, pose + ", again"), loops=True)


c.pose("raised", "floating", nod=-14, arm_front=125, arm_back=-125, distaff=10, tatters=-14, show=LIT)
c.clip("Raise", 0.3, (0, "floating"), (0.3, "raised"))
loop("Charge", "raised", 0.4, arm_front=130, arm_back=-130)
c.pose("pointing", "floating", roll=-6, nod=16, arm_front=36, arm_back=-70, distaff=-140, tatters=-20, show=LIT)
loop("Shoot", "pointing", 0.5, arm_front=32)
c.pose("levelled", "floating", roll=6, nod=10, arm_front=20, arm_back=-100, distaff=-110, tatters=-24, show=LIT)
c.clip("Aim", 0.4, (0, "floating"), (0.4, "levelled"))
loop("Burst", "levelled", 0.2, arm_front=17)
c.pose("winding", "floating", nod=22, arm_front=8, arm_back=30, distaff=20, show={"orb": {"alpha": 1, "scale": [1.3, 1.3]}})
c.clip("Wind", 0.4, (0, "floating"), (0.4, "winding"))
loop("Cast", "winding", 0.6, arm_back=44, arm_front=-4)
c.pose("gathering", "raised", roll=8, nod=-26, arm_front=155, arm_back=-150, distaff=70, show={"orb": {"alpha": 1, "scale": [2.2, 2.2]}})
loop("Gather", "gathering", 0.16, arm_front=158)
c.pose("loosing", "pointing", roll=-12, arm_front=24, arm_back=40, tatters=-50, show={"orb": {"alpha": 1, "scale": [3, 3]}})
loop("Blast", "loosing", 0.12, arm_front=21)

c.pose("stricken", "floating", roll=14, nod=-40, arm_front=110, arm_back=-110, distaff=-50, tatters=20)
c.pose("spent", "floating", hips=(0, -76), roll=-3, nod=38, arm_front=6, arm_back=-4, distaff=-24, tatters=0, wheel=-50)
c.clip("Death", 3, (0, "floating"), (0.1, "stricken"), (0.9, "stricken"), (3, "spent"))

# He cuts the thread that the pontiff hangs by, and the husk unwinds.
c.pose("hanging", "spent", hips=(0, 132))
c.pose("hanging, swung", "hanging", roll=2, nod=32, tatters=8)
c.clip("Stun", 2, (0, "hanging"), (1, "hanging, swung"), (2, "hanging"), loops=True)
c.pose("torn", "stricken", hips=(0, 140), wheel=-50)
c.pose("dropped", "hanging", hips=(4, 84), roll=-16, nod=50, arm_front=50, arm_back=-40, tatters=-80, distaff=-70)
c.pose("cleft", "stricken", hips=(0, 96), tatters=-60, wheel=40)
c.pose("unwound", "cleft", hips=(0, 170), wheel=160, show={**DARK, "hips": {"scale": [0.03, 1.6], "alpha": 0}})
c.clip("Executed", 3.4, (0, "hanging"), (0.68, "hanging"), (0.76, "torn"), (1, "torn"), (1.4, "dropped"), (1.9, "dropped"), (2, "cleft"), (2.4, "cleft"),
       (3.3, "unwound"), (3.4, "unwound"))
finisher("bosses/huskpontiff", voice="event:/SFX/Bosses/HuskPontiff/Death", blows=[(0.72, 0, 2), (1.95, 0, 1.8)], events=[(1.9, "ShowArc", -1.2, 1.2, 1.9)],
         keys=[(0, "stand", -1.5), (0.45, "lunge drawn", -1.5), (0.7, "cut up", -1.2, 0.6), (0.95, "cut up through", -1.2, 0.3), (1.4, "raised high", -1.4),
               (1.84, "raised higher", -1.4, 0.5), (1.96, "cleaved", -1.4), (3, "cleaved, held", -1.4), (3.4, "stand", -1.2)])
c.write(execution=["Stun", "Executed"])
