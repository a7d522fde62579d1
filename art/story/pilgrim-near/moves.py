"""The pilgrim from near: kneels at his sword, and gets up again."""
import random

from rig import Clips

c = Clips("story/pilgrim-near", zoom=3)
FLAMES = ["flame " + letter for letter in "abcdef"]


def burning(clip, seconds, lit=None, out=None):
    """Lets the flames of a clip flicker; `lit` says when each of them catches, `out` when it goes out."""
    dice = random.Random(clip)
    move = {}
    for number, flame in enumerate(FLAMES):
        shown, keys = dice.randrange(4), []
        for step in range(round(seconds * 10)):
            shown = (shown + dice.choice((1, 1, 2, 3))) % 4
            keys.append([round(step / 10 + number * 0.015, 3), f"flame-{shown + 1}"])
        keys[0][0] = 0
        move[flame] = {"picture": keys}
        if lit:
            move[flame]["scale"] = [[0, [0.01, 0.01]], [lit[number], [0.01, 0.01]], [lit[number] + 0.12, [1.3, 1.7]],
                                    [lit[number] + 0.4, [1, 1]]]
        if out:
            move[flame]["scale"] = [[0, [1, 1]], [out[number] - 0.5, [1, 1]], [out[number] - 0.2, [0.8, 1.5]], [out[number], [0.01, 0.01]]]
    c.clips[clip]["move"] = move


FOLDED = {"skirt": {"scale": [1, 0.74]}}  # on the ground
c.pose("kneeling", hips=(-5, 15), lean=10, nod=20, front_leg=(-6, -92, -170), back_foot=(6, 0, 0), front_arm=(44, 92),
       grip=13, sword=-90, skirt=4, tail=-66, scarf=56, scarf_end=40, show=FOLDED)
c.pose("kneeling, breathing in", "kneeling", hips=(-5, 14.7), lean=12, nod=18, scarf=48, scarf_end=62, tail=-69, skirt=1)
c.pose("kneeling, in a gust", "kneeling", hips=(-5, 15), lean=11, nod=22, scarf=26, scarf_end=10, tail=-80, skirt=-5)
c.pose("kneeling, cloth beating", "kneeling, in a gust", scarf=36, scarf_end=-8, tail=-74, skirt=-1)
c.clip("Kneeling", 8, (0, "kneeling"), (1.6, "kneeling, breathing in"), (3.2, "kneeling"), (4.4, "kneeling, in a gust"),
       (4.8, "kneeling, cloth beating"), (5.2, "kneeling, in a gust"), (5.7, "kneeling, cloth beating"),
       (6.6, "kneeling, breathing in"), (8, "kneeling"), loops=True)
burning("Kneeling", 8)

c.pose("standing", hips=(-3, 27), lean=6, nod=4, front_foot=(-8, 0, 0), back_foot=(4, 0, 0), front_arm=(26, 70),
       grip=13, sword=-90, skirt=-4, tail=-12, scarf=44, scarf_end=28, show={})
c.pose("standing, breathing in", "standing", hips=(-3, 26.5), lean=8, nod=8, scarf=34, scarf_end=50, tail=-18, skirt=-1)
c.pose("standing, in a gust", "standing", lean=7, nod=2, scarf=12, scarf_end=-4, tail=-36, skirt=-12)
c.pose("standing, cloth beating", "standing, in a gust", scarf=22, scarf_end=-16, tail=-28, skirt=-7)
c.clip("Standing", 8, (0, "standing"), (1.6, "standing, breathing in"), (3.2, "standing"), (4.4, "standing, in a gust"),
       (4.8, "standing, cloth beating"), (5.2, "standing, in a gust"), (5.7, "standing, cloth beating"),
       (6.6, "standing, breathing in"), (8, "standing"), loops=True)
burning("Standing", 8)

# He has long been dead: hangs on his sword, no candle burns, nothing looks out of the slit.
c.pose("dead", "kneeling", hips=(-6, 12), lean=34, nod=46, front_arm=(62, 92), scarf=74, scarf_end=84,
       show={"eye": {"alpha": 0}, **FOLDED})
c.pose("dead, moved by the wind", "dead", scarf=62, scarf_end=76, tail=-70)
c.pose("waking", "dead", hips=(-6, 12.6), lean=28, nod=40, show={"eye": {"alpha": 1}, **FOLDED})
c.pose("looking up", "kneeling", hips=(-5, 15), lean=8, nod=2, scarf=50, scarf_end=36, show={"eye": {"alpha": 1}, **FOLDED})
c.clip("Waking", 7, (0, "dead"), (1, "dead, moved by the wind"), (2, "dead"), (3.7, "dead"), (4.1, "waking"), (4.6, "waking"),
       (5.6, "looking up"), (6.2, "kneeling, breathing in"), (7, "looking up"))
burning("Waking", 7, lit=(2.0, 2.35, 2.6, 2.85, 3.1, 3.3))

# In the ringer's chair, at the end of his road.
UNARMED = {"sword": {"alpha": 0}, "skirt": {"scale": [1, 0.8]}, "tail": {"scale": [1, 0.5]}}
c.pose("seated", hips=(-2, 15), lean=-4, nod=6, front_foot=(13, 0, 0), back_foot=(16, 0, 0), front_arm=(20, 62), back_arm=(30, 66), sword=0,
       skirt=52, tail=-2, scarf=70, scarf_end=82, show={**UNARMED, "eye": {"alpha": 1}})
c.pose("seated, breathing in", "seated", lean=-6, nod=4, front_arm=(18, 61), scarf=66)
c.pose("asleep", "seated", lean=4, nod=44, front_arm=(26, 58), scarf=74, show={**UNARMED, "eye": {"alpha": 0}})
c.clip("Resting", 10, (0, "seated"), (1.2, "seated, breathing in"), (2.4, "seated"), (3.6, "seated, breathing in"), (5, "seated"), (7.6, "asleep"),
       (10, "asleep"))
burning("Resting", 10, out=(3.9, 4.6, 5.3, 6, 6.7, 7.4))
c.write()
