"""Clips that most figures on two legs make in the same way. Places are those of rig.py, for hips 26 pixels high."""


def stride(c, name, seconds, like, reach, lift=4, height=26, swing=({}, {})):
    """A walk or a run. `swing` is what else differs when the front foot leads, and when the back foot does."""
    c.pose(name + " 1", like, hips=(0, height - 1), front_foot=(reach, 0, 8), back_foot=(-reach, 1, -25), **swing[0])
    c.pose(name + " 2", like, hips=(0, height + 1), front_foot=(0, 0, 0), back_foot=(1, lift, -8))
    c.pose(name + " 3", like, hips=(0, height - 1), front_foot=(-reach, 1, -25), back_foot=(reach, 0, 8), **swing[1])
    c.pose(name + " 4", like, hips=(0, height + 1), front_foot=(1, lift, -8), back_foot=(0, 0, 0))
    c.clip(name, seconds, *((round(seconds * i / 4, 3), f"{name} {i % 4 + 1}") for i in range(5)), loops=True)


# Parts of poses: c.pose("dazed", **KNEELING, lean=30)
KNEELING = dict(hips=(-2, 15), front_leg=(0, -92, -92), back_leg=(6, -90, -90))
PRONE = dict(hips=(4, 6), roll=-80, lean=86, nod=92, front_leg=(-88, -92, -100), back_leg=(-80, -96, -100), front_arm=(80, 92), back_arm=(96, 92))
TOPPLING = dict(hips=(-4, 24), roll=50, lean=-56, nod=-60, front_leg=(80, 40, 60), back_leg=(100, 70, 80), front_arm=(110, 140), back_arm=(130, 160))
SUPINE = dict(hips=(-2, 6), roll=84, lean=-84, nod=-88, front_leg=(110, 60, 70), back_leg=(92, 86, 80), front_arm=(70, 90), back_arm=(80, 100))
SITTING = dict(hips=(-2, 7), roll=50, lean=10, nod=24, front_leg=(130, 30, 0), back_leg=(110, 60, 30), front_arm=(20, 70), back_arm=(-30, -10))
GONE = {"hips": {"alpha": 0}}
