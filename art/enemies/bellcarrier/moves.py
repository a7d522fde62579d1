"""The moves of the bell carrier: he rises beneath his bell, lowers it like a ram, and runs."""
from gaits import GONE, stride, turn_round
from rig import Clips

c = Clips("enemies/bellcarrier", weapon="bell", zoom=1.3)


def bell(right=0, up=0, **more):
    return {"bell": {"at": [right, up]}, **more}


c.pose("stand", hips=(-17, 23), lean=48, front_foot=(-8, 0, 0), back_foot=(-24, 0, 0), bell=-38, show=bell(0.3))
c.pose("breathing", "stand", hips=(-17, 22), lean=51, bell=-41)
c.clip("Idle", 1.6, (0, "stand"), (0.8, "breathing"), (1.6, "stand"), loops=True)

c.pose("hidden", hips=(-3, 9), lean=20, front_foot=(6, 0, 0), back_foot=(2, 0, 0), bell=0, show=bell(-0.83, 0.16))
c.pose("stirring", "hidden", bell=-3, show=bell(-0.83, 0.22))
c.pose("rocked", "hidden", bell=9, show=bell(-0.83, 0.34))
c.pose("lifted", hips=(-3, 24), lean=10, front_foot=(6, 0, 0), back_foot=(-10, 0, 0), bell=-6, show=bell(-0.8, 0.35))
c.clip("Hidden", 3, (0, "hidden"), (2.2, "hidden"), (2.6, "stirring"), (3, "hidden"), loops=True)
c.clip("WakeUp", 1.2, (0, "hidden"), (0.15, "rocked"), (0.3, "stirring"), (0.45, "rocked"), (0.8, "lifted"), (1.2, "stand"))
c.clip("IdleToHidden", 0.9, (0, "stand"), (0.5, "lifted"), (0.68, "hidden"), (0.78, "stirring"), (0.9, "hidden"))

c.pose("ramming", hips=(-20, 22), lean=76, bell=-84, show=bell(0.4, -0.25))
c.pose("pawing", "ramming", hips=(-22, 21), back_foot=(-39, 8, -60))
c.pose("set", "ramming", hips=(-23, 19), back_foot=(-19, 0, 0))
c.clip("StartRun", 0.85, (0, "stand"), (0.2, "set"), (0.35, "pawing"), (0.5, "set"), (0.65, "pawing"), (0.85, "ramming"))
stride(c, "Running", 0.44, "ramming", reach=13, lift=9, height=22, middle=-20)
c.pose("skidding", hips=(-16, 18), lean=30, front_foot=(4, 0, 30), back_foot=(-10, 0, 10), bell=-16, show=bell(-0.2, 0.15))
c.clip("StopRun", 0.6, (0, "ramming"), (0.12, "skidding"), (0.4, "skidding"), (0.6, "stand"))
turn_round(c, "TurnAround", 1, "stand", hips=(-3, 24), lean=24, front_foot=(4, 4, 0), back_foot=(-6, 0, 0), bell=-10)

c.pose("sitting", hips=(-18, 7), lean=40, front_leg=(110, 70, 60), back_leg=(100, 84, 70), bell=-30, show=bell(-0.15, 0.3))
c.pose("ringing", "sitting", lean=46, bell=-44)
c.clip("WallCrash", 2.2, (0, "ramming"), (0.1, "skidding"), (0.3, "sitting"), *((round(0.5 + 0.2 * i, 1), ("ringing", "sitting")[i % 2]) for i in range(6)),
       (1.8, "sitting"), (2.2, "stand"))

# The bell comes down over him for good.
c.pose("gone", "hidden", show=bell(-0.83, 0.16, **GONE))
c.clip("Death", 2.4, (0, "skidding"), (0.4, "lifted"), (0.7, "lifted"), (0.85, "hidden"), (0.95, "rocked"), (1.1, "hidden"), (1.8, "hidden"), (2.15, "gone"), (2.4, "gone"))

c.write()
