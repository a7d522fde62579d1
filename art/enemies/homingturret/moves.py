"""The moves of the homing turret: she sits up, lets a skull grow above her head, and sends it off."""
from rig import Clips


def shown(skull=0, asleep=False, left=1):
    """`left` is how much of her has not crumbled."""
    return {"skull": {"scale": [skull, skull]}, "head": {"picture": "head-asleep" if asleep else ""},
            "hips": {"scale": [round(1.3 - 0.3 * left, 2), max(left, 0.1)], "alpha": min(1, left * 4)}}


c = Clips("enemies/homingturret", weapon="skull")
c.pose("awake", hips=(0, 36), lean=0, nod=6, front_arm=(10, 80), back_arm=(20, 90), skull=0, show=shown())
c.pose("swaying", "awake", lean=4, nod=12, front_arm=(14, 74), back_arm=(24, 84))
c.pose("asleep", "awake", lean=52, nod=84, front_arm=(30, 150), back_arm=(40, 160), show=shown(asleep=True))
c.clip("Sleep", 1, (0, "asleep"), (1, "asleep"), loops=True)
c.pose("starting up", "awake", lean=-12, nod=-24, front_arm=(-30, 10), back_arm=(60, 100))
c.clip("Wake", 0.8, (0, "asleep"), (0.4, "starting up"), (0.8, "awake"))
c.clip("Idle", 2, (0, "awake"), (1, "swaying"), (2, "awake"), loops=True)

c.pose("lifting", "awake", lean=-8, nod=-30, front_arm=(140, 165), back_arm=(135, 165), show=shown(0.5))
c.pose("holding", "lifting", lean=-12, front_arm=(152, 175), back_arm=(146, 175), show=shown(1))
c.pose("holding, flaring", "holding", show=shown(1.25))
c.clip("Charge", 0.5, (0, "awake"), (0.25, "lifting"), (0.5, "holding"))
c.clip("Hold", 0.24, (0, "holding"), (0.12, "holding, flaring"), (0.24, "holding"), loops=True)
c.pose("sending", "awake", lean=14, nod=0, front_arm=(115, 125), back_arm=(110, 125), show=shown(1))
c.pose("sent", "sending", lean=22, front_arm=(95, 100), back_arm=(95, 105), show=shown())
c.clip("Release", 0.7, (0, "holding"), (0.1, "sending"), (0.13, "sent"), (0.35, "sent"), (0.7, "awake"))

c.pose("struck", "awake", lean=-22, nod=-36, front_arm=(60, 140), back_arm=(80, 150))
c.clip("Hurt", 0.35, (0, "struck"), (0.15, "struck"), (0.35, "awake"))
c.pose("a heap", "asleep", hips=(0, 11), show=shown(asleep=True, left=0.3))
c.pose("gone", "asleep", hips=(0, 4), show=shown(asleep=True, left=0))
c.clip("Death", 1.6, (0, "struck"), (0.3, "struck"), (0.6, "asleep"), (1.1, "a heap"), (1.6, "gone"))

c.write()
