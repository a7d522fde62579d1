"""What the two floating ladies share: a figure that turns about its waist, and how it vanishes, flinches and dies."""
from rig import Clips


def clips(name):
    """With the poses "floating" and "sinking", for the caller to add her attack."""
    c = Clips(name)
    c.pose("floating", hips=(0, 0), arm=12, head=0)
    c.pose("sinking", "floating", roll=3, arm=22, head=-5)
    c.pose("a thread", "floating", hips=(0, 10), show={"hips": {"scale": [0.1, 1.4], "alpha": 0}})
    c.pose("struck", "floating", hips=(-7, 2), roll=18, arm=120, head=40)
    c.pose("a puddle", "floating", hips=(0, -44), arm=80, head=-50, show={"hips": {"scale": [1.8, 0.12]}})
    c.pose("dried", "a puddle", show={"hips": {"scale": [2, 0.08], "alpha": 0}})
    c.clip("Idle", 1.6, (0, "floating"), (0.8, "sinking"), (1.6, "floating"), loops=True)
    c.clip("Teleport Out", 0.3, (0, "floating"), (0.3, "a thread"))
    c.clip("Teleport In", 0.45, (0, "a thread"), (0.35, "floating"), (0.45, "floating"))
    c.clip("Hurt", 0.5, (0, "struck"), (0.25, "struck"), (0.48, "a thread"), (0.5, "a thread"))
    c.clip("Death", 1.3, (0, "struck"), (0.3, "struck"), (0.9, "a puddle"), (1.3, "dried"))
    return c
