"""The moves of the husk with the shears: it opens them wide, and snips its way through the room."""
from rig import Clips

c = Clips("enemies/husk-shears")
c.pose("lying", hips=(-6, 30), roll=24, nod=0, tail=-40, tip=-60, upper_blade=-4, lower_blade=-22)
c.pose("sagging", "lying", roll=18, tail=-52, tip=-36, upper_blade=-10, lower_blade=-16)
c.clip("Idle", 1.2, (0, "lying"), (0.6, "sagging"), (1.2, "lying"), loops=True)
c.pose("curled", hips=(-6, 24), roll=-30, nod=60, tail=30, tip=90, upper_blade=-80, lower_blade=-80)
c.clip("Appear", 1, (0, "curled"), (0.5, "curled"), (1, "lying"))

c.pose("gaping", hips=(-14, 36), roll=44, nod=-20, tail=-10, tip=20, upper_blade=46, lower_blade=-46)
c.pose("open", hips=(-6, 24), roll=0, nod=0, tail=-84, tip=-100, upper_blade=22, lower_blade=-22)
c.pose("shut", "open", tail=-96, tip=-76, upper_blade=0, lower_blade=0)
c.clip("ReadyAttack", 0.75, (0, "lying"), (0.25, "gaping"), (0.67, "gaping"), (0.75, "open"))
c.clip("Dash", 0.24, (0, "open"), (0.08, "shut"), (0.24, "open"), loops=True)

c.pose("crumbled", "curled", hips=(-6, 6), show={"hips": {"scale": [1.2, 0.2], "alpha": 0}})
c.clip("Death", 0.7, (0, "gaping"), (0.25, "curled"), (0.66, "crumbled"), (0.7, "crumbled"))
c.pose("in pieces", "gaping", nod=-140, upper_blade=150, lower_blade=-120, show={
    "hips": {"alpha": 0}, "head": {"at": [0.7, 0.7]}, "tail": {"at": [-1, -0.2]}, "upper-blade": {"at": [0.9, -0.4]}, "lower-blade": {"at": [0, -1]}})
c.clip("Cut", 0.7, (0, "gaping"), (0.66, "in pieces"), (0.7, "in pieces"))
c.write()
