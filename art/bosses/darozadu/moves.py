"""The moves of Darozadu, who never touches the ground."""
from rig import Clips

c = Clips("bosses/darozadu", weapon="spear")
c.pose("hover", hips=(0, 46), lean=6, nod=4, front_arm=(-10, 50), back_arm=(20, 60), spear=-24, wing=0, far_wing=-34, tail=-14)
c.pose("beat", "hover", hips=(0, 51), roll=-6, wing=44, far_wing=10, tail=12)
c.clip("Idle", 1.1, (0, "hover"), (0.4, "beat"), (1.1, "hover"), loops=True)
c.pose("flying", "hover", roll=-34, lean=30, wing=-20, far_wing=-50, tail=-60)
c.pose("flying on", "flying", wing=46, far_wing=16, tail=-36)
c.clip("Flap", 0.4, (0, "flying"), (0.16, "flying on"), (0.4, "flying"), loops=True)

c.pose("unseen", "flying", hips=(0, 260), show={"hips": {"alpha": 0}})
c.pose("coming down", "flying on", hips=(0, 150))
c.clip("Hidden", 1, (0, "unseen"))
c.clip("Appear", 1, (0, "unseen"), (0.3, "coming down"), (0.75, "beat"), (1, "hover"))
c.clip("Vanish", 0.7, (0, "hover"), (0.4, "coming down"), (0.7, "unseen"))

c.pose("conjuring", "hover", hips=(0, 52), lean=-14, nod=-30, front_arm=(160, 178), back_arm=(-60, -80), spear=90, wing=-24, far_wing=-64)
c.pose("pointing down", "hover", lean=26, nod=30, front_arm=(50, 40), spear=-56, wing=50, far_wing=20)
c.clip("Spell", 1.3, (0, "hover"), (0.2, "conjuring"), (0.62, "conjuring"), (0.75, "pointing down"), (1.05, "pointing down"), (1.3, "hover"))

c.pose("taking aim", "hover", hips=(-10, 36), roll=-30, lean=10, front_arm=(-70, -10), back_arm=(70, 100), spear=0, wing=-40, far_wing=-80, tail=-50)
c.pose("diving", "hover", hips=(-16, 26), roll=-80, lean=74, nod=20, front_arm=(60, 86), back_arm=(-40, -60), spear=0, wing=24, far_wing=4, tail=-90)
c.pose("diving on", "diving", wing=32, tail=-78)
c.clip("Charge", 0.3, (0, "flying"), (0.3, "taking aim"))
c.clip("Dash", 0.2, (0, "diving"), (0.1, "diving on"), (0.2, "diving"), loops=True)

c.pose("struck", "hover", lean=-30, nod=-40, front_arm=(-40, -20), back_arm=(100, 140), spear=-70, wing=-20, far_wing=-70)
c.pose("blown away", "struck", hips=(-40, 100), roll=50, lean=-70, nod=-90, front_arm=(40, 70), back_arm=(160, 190), wing=70, far_wing=40, tail=50)
c.pose("gone", "blown away", hips=(-120, 230), roll=100, lean=-110, nod=-120, show={"hips": {"alpha": 0}})
c.clip("Death", 2, (0, "struck"), (0.5, "struck"), (1.2, "blown away"), (2, "gone"))
c.write()
