"""Clips that most figures on two legs make in the same way. Places are those of rig.py, for hips 26 pixels high."""


def stride(c, name, seconds, like, reach, lift=4, height=26, swing=({}, {}), middle=0):
    """A walk or a run. `swing` is what else differs when the front foot leads, and when the back foot does; `middle` is the hips' x."""
    c.pose(name + " 1", like, hips=(middle, height - 1), front_foot=(middle + reach, 0, 8), back_foot=(middle - reach, 1, -25), **swing[0])
    c.pose(name + " 2", like, hips=(middle, height + 1), front_foot=(middle, 0, 0), back_foot=(middle + 1, lift, -8))
    c.pose(name + " 3", like, hips=(middle, height - 1), front_foot=(middle - reach, 1, -25), back_foot=(middle + reach, 0, 8), **swing[1])
    c.pose(name + " 4", like, hips=(middle, height + 1), front_foot=(middle + 1, lift, -8), back_foot=(middle, 0, 0))
    c.clip(name, seconds, *((round(seconds * i / 4, 3), f"{name} {i % 4 + 1}") for i in range(5)), loops=True)


# Parts of poses: c.pose("dazed", **KNEELING, lean=30)
KNEELING = dict(rests=True, hips=(-2, 15), front_leg=(0, -92, -92), back_leg=(6, -90, -90))
PRONE = dict(rests=True, hips=(4, 6), roll=-80, lean=86, nod=92, front_leg=(-88, -92, -100), back_leg=(-80, -96, -100), front_arm=(80, 92), back_arm=(96, 92))
TOPPLING = dict(hips=(-4, 24), roll=50, lean=-56, nod=-60, front_leg=(80, 40, 60), back_leg=(100, 70, 80), front_arm=(110, 140), back_arm=(130, 160))
SUPINE = dict(rests=True, hips=(-2, 6), roll=84, lean=-84, nod=-88, front_leg=(110, 60, 70), back_leg=(92, 86, 80), front_arm=(70, 90), back_arm=(80, 100))
SITTING = dict(rests=True, hips=(-2, 7), roll=50, lean=10, nod=24, front_leg=(130, 30, 0), back_leg=(110, 60, 30), front_arm=(20, 70), back_arm=(-30, -10))
GONE = {"hips": {"alpha": 0}}


def turn_round(c, name, seconds, like, **halfway):
    """It ends looking the other way; the game then flips the sprite. `halfway` is what else differs in the middle."""
    shown = c.said[like].get("show") or {}
    for pose, width, more in ((" 1", 0.35, halfway), (" 2", -0.35, halfway), (" 3", -1, {})):
        c.pose(name + pose, like, **more, show={**shown, "hips": {"scale": [width, 1]}})
        hips = c.poses[name + pose]["hips"]
        hips["at"][0] = round(hips["at"][0] * width, 2)
        hips["turn"] *= 1 if width > 0 else -1
    c.clip(name, seconds, (0, like), (round(seconds * 0.51, 3), name + " 1"), (round(seconds * 0.51 + 0.001, 3), name + " 2"), (seconds, name + " 3"))
