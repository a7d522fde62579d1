"""The moves of the ghost knight: he salutes, draws back, and lunges. His place is a unit below the floor."""
from rig import Clips

c = Clips("enemies/ghostknight")
c.pose("salute", hips=(0, 76), lean=0, nod=0, front_arm=(20, 110), sword=90, cloak=-10, tail=-10)
c.pose("breathing", "salute", hips=(0, 78), cloak=-18, tail=8)
c.clip("Idle", 1.6, (0, "salute"), (0.8, "breathing"), (1.6, "salute"), loops=True)
c.clip("Appear", 0.5, (0, "breathing"), (0.5, "salute"))

c.pose("drawn", hips=(-8, 72), roll=10, lean=-14, nod=0, front_arm=(-100, -160), sword=-8, cloak=-40, tail=24)
c.pose("drawn far", "drawn", hips=(-12, 70), lean=-20)
c.pose("lunging", hips=(0, 62), roll=-50, lean=48, nod=10, front_arm=(56, 76), sword=-3, cloak=-86, tail=-80)
c.clip("AttackClue", 0.75, (0, "salute"), (0.22, "drawn"), (0.68, "drawn far"), (0.75, "lunging"))
c.clip("Attack", 0.6, (0, "lunging"), (0.6, "lunging"))
c.clip("AttackToIdle", 0.5, (0, "lunging"), (0.5, "salute"))

c.pose("struck", hips=(-6, 76), roll=16, lean=-28, nod=-34, front_arm=(130, 170), sword=140, cloak=10, tail=36)
c.pose("slumped", hips=(-2, 68), roll=0, lean=26, nod=46, front_arm=(0, 20), sword=-34, cloak=-14, tail=10)
c.clip("ParryReaction", 2, (0, "struck"), (0.3, "struck"), (0.7, "slumped"), (2, "slumped"))
c.clip("Hurt", 0.7, (0, "struck"), (0.3, "struck"), (0.7, "slumped"))
c.pose("heap", "slumped", hips=(0, 54), lean=84, nod=170, front_arm=(80, 90), sword=0, cloak=-88,
       show={"head": {"at": [0, 0.5]}, "tail": {"scale": [1, 0.1]}})
c.pose("gone", "heap", show={"head": {"at": [0, 0.5]}, "tail": {"scale": [1, 0.1]}, "hips": {"alpha": 0}})
c.clip("Death", 1.5, (0, "struck"), (0.3, "struck"), (0.5, "slumped"), (0.75, "heap"), (1.1, "heap"), (1.5, "gone"))
c.write()
