"""The moves of the giant of thorns: slow to begin, and slower to get over."""
from rig import Clips

c = Clips("bosses/piety", weapon="claw", ankle=17)


def jaw(down):
    return {"jaw": {"at": [0, -down]}}


c.pose("stand", hips=(0, 88), lean=14, nod=8, front_foot=(-18, 0, 0), back_foot=(20, 0, 0), front_arm=(4, 26), back_arm=(14, 34), show=jaw(0))
c.pose("breathing", "stand", hips=(0, 85), lean=18, nod=16, front_arm=(0, 18), back_arm=(10, 28), briar=-12)
c.clip("Idle", 2.6, (0, "stand"), (1.3, "breathing"), (2.6, "stand"), loops=True)

c.pose("rooted", "stand", hips=(-8, 34), lean=48, nod=80, front_foot=(-24, 0, 0), back_foot=(16, 0, 0), front_arm=(40, 110), back_arm=(30, 100), briar=-20)
c.pose("stirring", "rooted", hips=(-6, 42), lean=40, nod=10, front_arm=(30, 60), back_arm=(30, 70), briar=-46)
c.pose("roaring", "stand", hips=(-4, 90), lean=-14, nod=-44, front_arm=(-60, -20), back_arm=(90, 140), briar=22, show=jaw(0.3))
c.pose("roaring on", "roaring", lean=-18, nod=-52, front_arm=(-68, -34), back_arm=(100, 150), briar=10)
c.clip("Asleep", 1, (0, "rooted"), loops=True)
c.clip("Waking", 3.3, (0, "rooted"), (0.5, "stirring"), (0.8, "stirring"), (1.5, "breathing"), (1.75, "roaring"), (2.1, "roaring on"), (2.4, "roaring"),
       (2.7, "roaring on"), (3.3, "stand"))

c.pose("step 1", "stand", hips=(0, 84), lean=20, front_foot=(26, 0, 0), back_foot=(-26, 0, -10), front_arm=(-14, 6), back_arm=(28, 50), briar=-26)
c.pose("step 2", "stand", hips=(0, 91), lean=15, front_foot=(0, 0, 0), back_foot=(2, 18, -20))
c.pose("step 3", "step 1", front_foot=(-26, 0, -10), back_foot=(26, 0, 0), front_arm=(22, 46), back_arm=(-8, 12))
c.pose("step 4", "step 2", front_foot=(2, 18, -20), back_foot=(0, 0, 0))
c.clip("Walk", 1.6, (0, "step 2"), (0.4, "step 3"), (0.8, "step 4"), (1.2, "step 1"), (1.6, "step 2"), loops=True)
c.clip("WalkToIdle_1", 0.3, (0, "step 3"), (0.3, "stand"))
c.clip("WalkToIdle_2", 0.4, (0, "step 1"), (0.2, "step 2"), (0.4, "stand"))
c.clip("WalkToTurnAround", 0.25, (0, "step 3"), (0.25, "stand"))

c.pose("looking back", "stand", hips=(0, 84), lean=4, nod=-16, back_foot=(8, 12, -10))
c.pose("turning", "looking back", show={"hips": {"scale": [0.45, 1]}})
c.pose("turned half", "looking back", show={"hips": {"scale": [-0.45, 1]}})
c.pose("turned", "stand", show={"hips": {"scale": [-1, 1]}})
c.clip("TurnAround", 1, (0, "stand"), (0.35, "looking back"), (0.55, "turning"), (0.57, "turned half"), (0.8, "turned"), (1, "turned"))

c.pose("claw drawn", "stand", hips=(-10, 88), lean=-10, nod=10, front_arm=(130, 190), back_arm=(30, 70), claw=210, briar=16)
c.pose("claw high", "claw drawn", hips=(-12, 89), lean=-15, front_arm=(165, 215), claw=250)
c.pose("clawing", "stand", hips=(14, 62), lean=52, nod=20, front_foot=(-24, 0, 0), back_foot=(34, 0, 0), front_arm=(66, 76), back_arm=(-70, -44), claw=70)
c.pose("clawed", "clawing", hips=(14, 60), lean=52, front_arm=(30, 60), claw=50, briar=-70)
c.clip("Claw", 2.1, (0, "stand"), (0.4, "claw drawn"), (0.76, "claw high"), (0.9, "clawing"), (1.05, "clawed"), (1.5, "clawed"), (2.1, "stand"))

c.pose("hoof lifted", "stand", hips=(-8, 92), lean=-12, nod=24, front_foot=(44, 62, 16), back_foot=(-8, 0, 0), front_arm=(-50, -10), back_arm=(60, 110))
c.pose("hoof high", "hoof lifted", lean=-18, front_foot=(50, 78, 24), front_arm=(-66, -30), briar=30)
c.pose("stamping", "stand", hips=(18, 70), lean=30, nod=30, front_foot=(60, 0, 0), back_foot=(-8, 0, 0), front_arm=(-10, 30), back_arm=(20, 50), briar=-48)
c.pose("grinding", "stamping", hips=(19, 68), lean=33, briar=-28)
c.pose("hoof drawn", "stand", front_foot=(16, 16, -10), back_foot=(4, 0, 0))
c.clip("Stomp", 2.4, (0, "stand"), (0.5, "hoof lifted"), (0.92, "hoof high"), (1.05, "stamping"), (1.8, "grinding"), (2.15, "hoof drawn"), (2.4, "stand"))

c.pose("retching", "stand", hips=(-6, 80), lean=38, nod=60, front_arm=(10, 100), back_arm=(20, 100))
c.pose("throat full", "stand", hips=(-8, 88), lean=-16, nod=-40, front_arm=(-30, 10), back_arm=(-10, 30), briar=24, show=jaw(0.12))
c.pose("spitting", "stand", hips=(6, 84), lean=26, nod=-20, front_arm=(-36, -10), back_arm=(-20, 0), briar=-40, show=jaw(0.35))
c.clip("StartSpit", 0.75, (0, "stand"), (0.3, "retching"), (0.75, "throat full"))
c.clip("Spit", 0.7, (0, "throat full"), (0.12, "spitting"), (0.3, "spitting"), (0.7, "throat full"), loops=True)
c.clip("SpitToIdle", 0.6, (0, "spitting"), (0.2, "spitting"), (0.6, "stand"))

c.pose("arms high", "roaring", hips=(-6, 94), front_arm=(160, 185), back_arm=(150, 180))
c.pose("arms higher", "arms high", lean=-22, front_arm=(178, 205), back_arm=(168, 200))
c.pose("fallen on its fists", "stand", hips=(-30, 58), lean=74, nod=60, front_foot=(-52, 0, 0), back_foot=(-14, 0, 0), front_arm=(-14, 76), back_arm=(-30, 90),
       claw=90, briar=-96)
c.pose("spent", "fallen on its fists", hips=(-30, 55), lean=77, nod=86, briar=-70)
c.clip("Smash", 2.6, (0, "stand"), (0.2, "breathing"), (0.6, "arms high"), (1.05, "arms higher"), (1.2, "fallen on its fists"), (1.6, "spent"), (2.6, "spent"))
c.clip("SmashToIdle", 1, (0, "spent"), (0.6, "breathing"), (1, "stand"))
c.clip("SmashToIdleReverse", 1.1, (0, "spent"), (0.5, "looking back"), (0.68, "turning"), (0.7, "turned half"), (0.95, "turned"), (1.1, "turned"))

c.pose("on its knees", "stand", rests=True, hips=(-6, 44), lean=0, nod=-40, front_leg=(6, -88, -90), back_leg=(16, -84, -90), front_arm=(-30, -50), back_arm=(110, 150),
       show=jaw(0.3))
c.pose("reaching", "on its knees", lean=10, back_arm=(130, 140), briar=-20)
c.pose("felled", "on its knees", rests=True, hips=(-14, 24), lean=84, nod=96, front_leg=(-62, -92, -100), back_leg=(-56, -94, -100), front_arm=(60, 92), back_arm=(76, 94),
       claw=92, briar=-20, show={"jaw": {"at": [0, -0.1]}, "briar": {"scale": [0.7, 0.7]}})
c.pose("still breathing", "felled", lean=80, nod=94, front_arm=(54, 92), briar=-14)
c.clip("Death", 3, (0, "roaring"), (0.4, "roaring on"), (0.7, "roaring"), (1.1, "on its knees"), (2, "reaching"), (2.45, "felled"), (3, "felled"))
c.clip("Breathing", 4, (0, "felled"), (1.6, "still breathing"), (4, "felled"), loops=True)
c.write()
