"""The moves of the pilgrim."""
import math

from preview import UNIT
from rig import Clips

BLADE = 55  # pixels from the hand to the tip
# Where the panels of the habit end, in pixels from the belt.
TAIL_HEM = [(-8, -23), (-2, -26), (3, -27), (6, -24)]
SKIRT_HEM = [(-5, -19), (0, -20), (4, -21), (7, -19)]


class Pilgrim(Clips):
    def solved(self, scarf, **said):
        """The candles' smoke streams the way the scarf does, but rises when that hangs."""
        along = math.cos(math.radians(scarf))
        pose = super().solved(scarf=scarf, wisp=75 * along * abs(along), **said)
        self.lift_blade(pose, said)
        if "back_foot" in said:
            self.lift_habit(pose)
        return pose

    def lift_blade(self, pose, said):
        """Turns the sword of a standing pose upwards until its tip is out of the floor."""
        sword = pose["sword"]
        if "back_foot" not in said or sword.keys() & {"picture", "alpha", "scale"}:
            return
        turns = {}
        for part in ("hips", "trunk", "upper-arm-front", "forearm-front"):
            turns[part] = turns.get(self.parts[part].get("on"), 0) + pose[part]["turn"]
        hips = [rest + step * UNIT for rest, step in zip(self.joint("hips"), pose["hips"]["at"])]
        hand = self.place("sword", turns, hips)[1]
        while hand + BLADE * math.sin(turn := math.radians(turns["forearm-front"] + sword["turn"])) < 1:
            sword["turn"] += 1 if math.cos(turn) > 0 else -1

    def lift_habit(self, pose):
        """Where he bends his knees, the back panel of the habit trails on the floor, and the front one folds up."""
        height = self.joint("hips")[1] + pose["hips"]["at"][1] * UNIT
        roll = pose["hips"]["turn"]

        def lowest(hem, turn):
            turn = math.radians(turn + roll)
            return height + min(x * math.sin(turn) + y * math.cos(turn) for x, y in hem)
        while pose["tail"]["turn"] > -85 and lowest(TAIL_HEM, pose["tail"]["turn"]) < 0:
            pose["tail"]["turn"] -= 1
        below = -lowest(SKIRT_HEM, pose["skirt"]["turn"])
        if below > 0:
            pose["skirt"]["scale"] = [1, round(height / (height + below), 2)]


c = Pilgrim("player/zerizazu")
SHEATHED = {"worn": {"picture": "sword"}, "sword": {"alpha": 0}}
STUCK = {"sword": {"picture": "sword-stuck"}}
BACKWARDS = {"sword": {"scale": [-1, 1]}}  # in a flat swing the blade points at us on its way to the front


# On the ground
c.pose("stand", hips=(0, 27), lean=4, nod=2, front_foot=(-6, 0, 0), back_foot=(6, 0, 0), front_arm=(-22, 10),
       back_arm=(14, 44), sword=-24, skirt=0, tail=-4, scarf=60, scarf_end=75)
c.pose("breathing in", "stand", hips=(0, 26.4), lean=6, nod=3, front_arm=(-20, 14), back_arm=(16, 48), sword=-23,
       scarf=56, scarf_end=70, tail=-6)
c.clip("Idle", 2.4, (0, "stand"), (1.2, "breathing in"), (2.4, "stand"), loops=True)
RUNNING = dict(nod=8, sword=160, skirt=-22, tail=-48, scarf=8, scarf_end=-6)
c.pose("run 1", hips=(0, 26), lean=18, front_foot=(11, 1, 15), back_foot=(-13, 4, -50), front_arm=(-50, 10),
       back_arm=(40, 90), **RUNNING)
c.pose("run 2", "run 1", hips=(0, 24), lean=20, front_foot=(4, 0, 0), back_foot=(-12, 11, -70), front_arm=(-35, 15),
       back_arm=(25, 80), tail=-42, scarf=12, scarf_end=6)
c.pose("run 3", "run 1", hips=(0, 27), lean=18, front_foot=(-4, 0, 0), back_foot=(0, 9, -30), front_arm=(-10, 35),
       back_arm=(-10, 40), tail=-38, scarf=6, scarf_end=12)
c.pose("run 4", "run 1", hips=(0, 28.5), lean=16, front_foot=(-11, 2, -30), back_foot=(9, 8, 5), front_arm=(10, 60),
       back_arm=(-40, 10), tail=-46, scarf=2, scarf_end=-4)
c.pose("run 5", "run 1", hips=(0, 26), lean=18, back_foot=(12, 1, 15), front_foot=(-13, 4, -50), front_arm=(15, 70),
       back_arm=(-55, -5))
c.pose("run 6", "run 2", back_foot=(5, 0, 0), front_foot=(-12, 11, -70), front_arm=(5, 60), back_arm=(-45, 0))
c.pose("run 7", "run 3", back_foot=(-3, 0, 0), front_foot=(0, 9, -30), front_arm=(-15, 35), back_arm=(-10, 40))
c.pose("run 8", "run 4", back_foot=(-10, 2, -30), front_foot=(9, 8, 5), front_arm=(-45, 10), back_arm=(30, 80))
c.pose("pushing off", hips=(2, 23), lean=26, nod=10, front_foot=(-9, 0, -10), back_foot=(8, 0, 0), front_arm=(-45, -10),
       back_arm=(30, 70), sword=170, skirt=-10, tail=-16, scarf=40, scarf_end=50)
c.clip("Run Start", 0.16, (0, "pushing off"), (0.16, "run 8"))
c.clip("Run", 0.56, *((round(0.07 * i, 2), f"run {i % 8 + 1}") for i in range(9)), loops=True)
c.pose("crouched", hips=(-2, 15), lean=26, nod=14, front_foot=(-9, 0, -12), back_foot=(8, 0, 0), front_arm=(-40, 30),
       back_arm=(30, 70), sword=-10, skirt=-8, tail=-20, scarf=60, scarf_end=74)
c.pose("sinking", "crouched", hips=(-1, 21), lean=16, nod=8, front_arm=(-30, 20), scarf=30, scarf_end=20, tail=-8)
c.clip("Crouch Down", 0.16, (0, "sinking"), (0.1, "crouched"))
c.clip("Crouch Up", 0.14, (0, "sinking"), (0.14, "stand"))
c.pose("low draw", "crouched", hips=(-5, 15), lean=10, nod=6, front_arm=(-80, -40), back_arm=(50, 90), sword=10, scarf=70,
       show=BACKWARDS)
c.pose("low thrust", "crouched", hips=(3, 14), lean=34, nod=20, front_foot=(-14, 0, -25), back_foot=(12, 0, 0),
       front_arm=(80, 88), back_arm=(-50, -70), sword=-2, scarf=-10, scarf_end=-25, tail=-50)
c.pose("low thrust held", "low thrust", hips=(2, 14), front_arm=(70, 80), back_arm=(-40, -60), sword=-8, scarf=20,
       scarf_end=0, tail=-35)
c.clip("Crouch Attack", 0.4, (0, "low draw"), (0.1, "low draw"), (0.15, "low thrust"), (0.28, "low thrust held"),
       (0.4, "crouched"))
c.pose("sheathed", hips=(0, 27), lean=2, nod=12, front_foot=(-4, 0, 0), back_foot=(4, 0, 0), front_arm=(4, 24),
       back_arm=(10, 30), sword=-90, show=SHEATHED)
c.pose("sheathed, breathing in", "sheathed", hips=(0, 26.5), lean=3, nod=14, front_arm=(6, 27), scarf=56, scarf_end=70)
c.clip("Sheathed", 3, (0, "sheathed"), (1.5, "sheathed, breathing in"), (3, "sheathed"), loops=True)
c.pose("reaching behind", hips=(0, 26.5), lean=-2, nod=0, front_foot=(-5, 0, 0), back_foot=(5, 0, 0),
       front_arm=(-170, -215), back_arm=(10, 34), sword=-118)
c.pose("drawing", hips=(0, 26.5), lean=6, nod=2, front_foot=(-6, 0, 0), back_foot=(6, 0, 0), front_arm=(150, 130),
       back_arm=(14, 40), sword=70)
c.clip("SheathedToIdle", 0.5, (0, "reaching behind"), (0.15, "reaching behind"), (0.3, "drawing"), (0.5, "stand"))
c.clip("IdleToSheathed", 0.5, (0, "stand"), (0.2, "drawing"), (0.35, "reaching behind"), (0.5, "reaching behind"))

# In the air
c.pose("springing", hips=(0, 29), lean=8, nod=-4, front_leg=(-30, -40, -70), back_leg=(35, -25, -30),
       front_arm=(-30, 0), back_arm=(120, 150), sword=215, skirt=-6, tail=-4, scarf=86, scarf_end=92)
c.pose("rising", "springing", hips=(0, 30), lean=4, nod=-6, front_leg=(-14, -50, -70), back_leg=(70, -20, -25),
       front_arm=(-40, -5), back_arm=(60, 110), sword=236, scarf=80, scarf_end=88, tail=-2)
c.pose("topping out", "rising", lean=8, nod=2, front_leg=(10, -50, -60), back_leg=(60, -30, -25), front_arm=(-30, 10),
       back_arm=(50, 90), sword=205, scarf=30, scarf_end=50, tail=-24, skirt=-14)
c.clip("Jump", 0.45, (0, "pushing off"), (0.05, "springing"), (0.2, "rising"), (0.45, "topping out"))
c.pose("leaping", hips=(0, 29), lean=20, nod=0, front_leg=(-45, -70, -95), back_leg=(75, 20, 5), front_arm=(-60, -30),
       back_arm=(70, 100), sword=165, skirt=-30, tail=-50, scarf=24, scarf_end=36)
c.pose("soaring", "leaping", hips=(0, 30), lean=16, front_leg=(-30, -80, -100), back_leg=(80, 0, 0),
       front_arm=(-50, -20), back_arm=(50, 90), sword=155, scarf=10, scarf_end=20, tail=-56)
c.pose("soaring down", "soaring", lean=12, front_leg=(-10, -70, -80), back_leg=(60, -10, -5), front_arm=(-50, -10),
       back_arm=(60, 110), sword=150, scarf=-20, scarf_end=-10, tail=-70, skirt=-36)
c.clip("Jump Forward", 0.5, (0, "pushing off"), (0.05, "leaping"), (0.22, "soaring"), (0.5, "soaring down"))
# A fall begins at the top of a leap, or where the floor ends: for a moment all still floats, or streams behind him.
c.pose("weightless", "topping out", hips=(0, 29.5), lean=10, nod=8, front_leg=(28, -62, -50), back_leg=(66, -50, -45),
       front_arm=(-40, 20), back_arm=(72, 112), sword=178, scarf=4, scarf_end=-14, tail=-52, skirt=-24)
c.pose("running off", "soaring down", hips=(0, 28), lean=20, nod=10, front_leg=(-26, -64, -74), back_leg=(46, 14, 6),
       front_arm=(-48, 4), back_arm=(46, 92), sword=156, scarf=-2, scarf_end=-12, tail=-56, skirt=-28)


def fall(name, *start):
    """The cloth beats until he lands; no fall is as long as that."""
    pose, beats = name.lower(), [0.18 + 0.15 * i for i in range(20)]
    c.clip(name, 3.03, (0, start[0]), (0.05, start[-1]),
           *((round(at, 2), pose + (", cloth beating" if i % 2 else "")) for i, at in enumerate(beats)))


c.pose("falling", hips=(0, 29), lean=6, nod=12, front_leg=(-20, -50, -50), back_leg=(45, -10, -15),
       front_arm=(-75, -50), back_arm=(110, 140), sword=130, skirt=-34, tail=-112, scarf=-70, scarf_end=-86)
c.pose("falling, cloth beating", "falling", lean=8, front_arm=(-70, -42), back_arm=(104, 146), sword=126, skirt=-26,
       tail=-128, scarf=-58, scarf_end=-100, front_leg=(-16, -54, -54))
fall("Falling", "topping out", "weightless")
c.pose("falling forward", "falling", lean=18, nod=6, front_leg=(-35, -70, -80), back_leg=(55, 10, 0),
       front_arm=(-60, -30), back_arm=(80, 120), sword=150, tail=-88, scarf=-40, scarf_end=-56, skirt=-40)
c.pose("falling forward, cloth beating", "falling forward", lean=20, front_arm=(-56, -24), back_arm=(76, 126),
       sword=146, tail=-100, scarf=-30, scarf_end=-70, skirt=-32)
fall("Falling Forward", "running off")
c.pose("landed", hips=(0, 16), lean=30, nod=14, front_foot=(-9, 0, -10), back_foot=(9, 0, 0), front_arm=(-50, 0),
       back_arm=(60, 80), sword=-14, skirt=-4, tail=-60, scarf=-50, scarf_end=-80)
c.pose("rising from the knees", "landed", hips=(0, 22), lean=16, nod=8, front_arm=(-34, 10), back_arm=(30, 56),
       sword=-18, tail=-6, scarf=50, scarf_end=30)
c.clip("Landing", 0.26, (0, "landed"), (0.06, "landed"), (0.16, "rising from the knees"), (0.26, "stand"))
c.pose("landed running", hips=(0, 20), lean=30, nod=10, front_foot=(-10, 3, -40), back_foot=(10, 0, 0),
       front_arm=(-50, -10), back_arm=(10, 60), sword=165, skirt=-16, tail=-70, scarf=-10, scarf_end=-40)
c.clip("Landing Running", 0.18, (0, "landed running"), (0.18, "run 7"))
c.pose("crushed", hips=(-2, 10), lean=52, nod=30, front_leg=(-20, -100, -172), back_foot=(9, 0, 0), front_arm=(20, 0),
       back_arm=(60, 20), sword=-4, skirt=0, tail=-70, scarf=-60, scarf_end=-90)
c.pose("kneeling after the fall", "crushed", hips=(-2, 12), lean=44, nod=26, tail=-14, scarf=40, scarf_end=50,
       front_arm=(10, 0), back_arm=(50, 10))
c.clip("HardLanding", 0.9, (0, "crushed"), (0.12, "crushed"), (0.3, "kneeling after the fall"),
       (0.55, "kneeling after the fall"), (0.75, "rising from the knees"), (0.9, "stand"))
c.pose("dropping", "falling", sword=-230)
c.clip("Jump Off", 0.2, (0, "crouched"), (0.2, "dropping"))
c.pose("on the wall", hips=(1, 24), lean=-10, nod=-8, front_foot=(12, 13, 70), back_foot=(13, 24, 80),
       front_arm=(60, 110), back_arm=(70, 130), sword=-12, skirt=6, tail=-2, scarf=80, scarf_end=88, show=STUCK)
c.pose("hitting the wall", "on the wall", hips=(0, 27), lean=6, front_foot=(10, 14, 60), front_arm=(90, 120), sword=-4,
       scarf=-30, scarf_end=-50, tail=-70, skirt=-20)
c.pose("on the wall, breathing", "on the wall", hips=(1, 23.4), lean=-8, tail=-5, scarf=76, scarf_end=84,
       front_arm=(64, 112))
c.clip("WallClimbContact", 0.25, (0, "hitting the wall"), (0.12, "on the wall"), (0.25, "on the wall"))
c.clip("WallClimbIdle", 1.6, (0, "on the wall"), (0.8, "on the wall, breathing"), (1.6, "on the wall"), loops=True)
c.pose("letting go", "falling", sword=130, lean=-6)
c.clip("WallClimbUnhang", 0.35, (0, "letting go"), (0.35, "falling"))

# Dash
c.pose("ducking to dash", hips=(-4, 18), lean=34, nod=26, front_foot=(-12, 0, -20), back_foot=(7, 0, 0),
       front_arm=(-50, -30), back_arm=(20, 60), sword=178, skirt=0, tail=-10, scarf=50, scarf_end=40)
c.pose("dashing", hips=(2, 12), lean=58, nod=52, front_foot=(-17, 2, -50), back_foot=(15, 0, 0), front_arm=(-80, -75),
       back_arm=(-60, -80), sword=182, skirt=-40, tail=-72, scarf=6, scarf_end=-4)
c.pose("dashing on", "dashing", hips=(2, 11.5), scarf=-2, scarf_end=8, tail=-78, front_arm=(-78, -80), skirt=-46)
c.clip("Dash", 0.4, (0, "ducking to dash"), (0.05, "dashing"), (0.15, "dashing on"), (0.25, "dashing"), (0.4, "dashing on"))
c.pose("braking", hips=(-4, 18), lean=-6, nod=-4, front_foot=(-9, 0, -10), back_foot=(13, 0, 12), front_arm=(-50, -10),
       back_arm=(60, 90), sword=135, skirt=20, tail=20, scarf=150, scarf_end=165)
c.clip("Dash Stop", 0.28, (0, "dashing"), (0.08, "braking"), (0.28, "stand"))
c.clip("Start_Run_After_Dash", 0.2, (0, "dashing"), (0.2, "run 1"))
c.pose("flying", hips=(0, 26), lean=80, nod=76, front_leg=(-80, -90, -100), back_leg=(-60, -85, -100),
       front_arm=(-80, -84), back_arm=(-70, -88), sword=178, skirt=-72, tail=-84, scarf=2, scarf_end=8)
c.pose("flying on", "flying", scarf=8, scarf_end=-6, tail=-90, skirt=-78)
c.clip("Air Dash", 0.35, (0, "leaping"), (0.05, "flying"), (0.18, "flying on"), (0.35, "flying"))
c.clip("Run Stop", 0.25, (0, "braking"), (0.08, "braking"), (0.25, "stand"))

# Ladder and ledge
CLIMBING = dict(show=SHEATHED, nod=-6, sword=0)
c.pose("rung 1", hips=(-5, 27), lean=-2, front_foot=(4, 8, 0), back_foot=(4, 1, 0), front_arm=(95, 175),
       back_arm=(120, 160), skirt=2, tail=-2, scarf=80, scarf_end=88, **CLIMBING)
c.pose("rung 2", "rung 1", hips=(-6, 26), lean=2, front_foot=(3, 4, 0), back_foot=(2, 6, -10), front_arm=(80, 165),
       back_arm=(85, 175), skirt=-4, tail=-6, scarf=74)
c.pose("rung 3", "rung 1", hips=(-5, 27), front_foot=(4, 1, 0), back_foot=(4, 8, 0), front_arm=(120, 160),
       back_arm=(95, 175))
c.pose("rung 4", "rung 2", front_foot=(2, 6, -10), back_foot=(3, 4, 0), front_arm=(85, 175), back_arm=(80, 165))
for name, rungs in (("ladder_going_up", (1, 2, 3, 4, 1)), ("ladder_going_down", (1, 4, 3, 2, 1))):
    c.clip(name, 0.6, *((round(0.15 * i, 2), f"rung {rung}") for i, rung in enumerate(rungs)), loops=True)
c.pose("sliding down", hips=(-7, 22), lean=-8, nod=10, front_foot=(4, 12, 0), back_foot=(6, 15, 0), front_arm=(70, 140),
       back_arm=(90, 150), skirt=-30, tail=-120, scarf=-70, scarf_end=-86, show=SHEATHED, sword=0)
c.pose("sliding down, cloth beating", "sliding down", skirt=-20, tail=-136, scarf=-56, scarf_end=-100)
c.clip("ladder_sliding", 0.24, (0, "sliding down"), (0.12, "sliding down, cloth beating"), (0.24, "sliding down"),
       loops=True)
c.pose("reaching up", hips=(-2, 27), lean=-2, nod=-8, front_foot=(-6, 0, 0), back_foot=(5, 0, 0), front_arm=(110, 160),
       back_arm=(130, 165), show=SHEATHED, sword=0)
c.clip("grab_ladder_to_go_up", 0.25, (0, "reaching up"), (0.25, "rung 2"))
# stepping onto the ladder from its top: the body sinks below the edge while its place stays above
def below(pose, depth):
    """The same pose further down: the body goes over an edge while its place stays above."""
    said = c.said[pose]
    feet = {foot: (said[foot][0], said[foot][1] - depth, said[foot][2]) for foot in ("front_foot", "back_foot")}
    c.pose(f"{pose}, {depth} below", pose, hips=(said["hips"][0], said["hips"][1] - depth), **feet)
    return f"{pose}, {depth} below"


c.pose("bending to the ladder", hips=(-4, 14), lean=40, nod=24, front_foot=(-9, 0, -12), back_foot=(7, 0, 0),
       front_arm=(30, 20), back_arm=(50, 30), skirt=-8, tail=-14, show=SHEATHED, sword=0)
c.clip("grab_ladder_to_go_down", 0.5, (0, "bending to the ladder"), (0.14, "bending to the ladder"),
       (0.32, below("rung 2", 34)), (0.5, below("rung 1", 66)))
c.clip("release_ladder_to_floor_up", 0.45, (0, below("rung 1", 66)), (0.16, "rung 2, 34 below"),
       (0.3, "bending to the ladder"), (0.45, "sheathed"))
c.clip("release_ladder_to_floor_down", 0.2, (0, "rung 2"), (0.2, "sheathed"))
c.pose("hanging", hips=(-5, 27), lean=-3, nod=-14, front_leg=(8, 6, -30), back_leg=(22, 10, -20), front_arm=(160, 172),
       back_arm=(158, 170), skirt=2, tail=-3, scarf=84, scarf_end=90, show=SHEATHED, sword=0)
c.pose("catching the ledge", "hanging", hips=(-7, 24), front_leg=(40, 20, -10), back_leg=(55, 30, 0), lean=-14,
       skirt=24, tail=18, scarf=-40, scarf_end=-70)
c.pose("swinging back", "hanging", hips=(-5, 27), front_leg=(-14, -24, -50), back_leg=(2, -10, -40), lean=4, skirt=-12,
       tail=-16, scarf=70, scarf_end=60)
c.clip("Hang On Ledge", 0.6, (0, "catching the ledge"), (0.18, "swinging back"), (0.38, "hanging"), (0.6, "hanging"))
c.pose("hanging below", "hanging", hips=(-17, -35), front_leg=(8, 6, -30), back_leg=(22, 10, -20))
c.pose("pulling up", "hanging", hips=(-14, -16), lean=10, nod=0, front_leg=(30, -20, -30), back_leg=(50, 0, 0),
       front_arm=(60, 150), back_arm=(70, 140), tail=-12, skirt=-10)
c.pose("over the edge", hips=(-8, 12), lean=62, nod=30, front_leg=(-30, -60, -90), back_leg=(80, -40, 0),
       front_arm=(40, 10), back_arm=(60, 20), skirt=-20, tail=-20, scarf=70, scarf_end=80, show=SHEATHED, sword=0)
c.pose("kneeling up", hips=(-3, 16), lean=30, nod=14, front_leg=(-20, -95, -95), back_foot=(8, 0, 0),
       front_arm=(20, 20), back_arm=(40, 40), skirt=-4, tail=-10, show=SHEATHED, sword=0)
c.clip("Player_Climb_Edge", 0.55, (0, "hanging below"), (0.15, "pulling up"), (0.3, "over the edge"),
       (0.42, "kneeling up"), (0.55, "sheathed"))

# Sword
c.pose("over the shoulder", hips=(-4, 25), lean=-8, nod=0, front_foot=(-10, 0, 0), back_foot=(8, 0, 0),
       front_arm=(150, 205), sword=158, grip=5, skirt=6, tail=10, scarf=76, scarf_end=60)
c.pose("cut down", hips=(7, 21), lean=28, nod=6, front_foot=(-12, 0, -14), back_foot=(16, 0, 0), front_arm=(80, 78),
       sword=-4, grip=5, skirt=-16, tail=-40, scarf=-14, scarf_end=-30)
c.pose("cut through", "cut down", hips=(8, 20.5), lean=34, nod=8, front_arm=(40, 20), sword=-34, tail=-30, scarf=14,
       scarf_end=-6, skirt=-10)
c.pose("cut held", "cut through", hips=(7, 21), lean=30, sword=-30, tail=-14, scarf=50, scarf_end=40, skirt=-6)
c.clip("Attack", 0.42, (0, "over the shoulder"), (0.08, "over the shoulder"), (0.13, "cut down"), (0.17, "cut through"),
       (0.3, "cut held"), (0.42, "stand"))
# rising backhand
c.pose("low across", hips=(0, 20), lean=34, nod=14, front_foot=(-12, 0, -14), back_foot=(12, 0, 0),
       front_arm=(-30, -60), back_arm=(20, -20), sword=14, show=BACKWARDS, skirt=-4, tail=-10, scarf=40, scarf_end=30)
c.pose("cut up", hips=(5, 25), lean=2, nod=2, front_foot=(-12, 0, -20), back_foot=(11, 0, 0), front_arm=(95, 110),
       back_arm=(-60, -40), sword=30, skirt=-22, tail=-46, scarf=10, scarf_end=-20)
c.pose("cut up through", "cut up", hips=(4, 26), lean=-10, nod=-6, front_arm=(140, 165), back_arm=(-70, -50), sword=96,
       tail=-30, scarf=40, scarf_end=20)
c.pose("cut up held", "cut up through", lean=-6, sword=88, front_arm=(135, 158), tail=-10, scarf=64, scarf_end=56, skirt=-6)
c.clip("Combo_1", 0.4, (0, "low across"), (0.06, "low across"), (0.11, "cut up"), (0.16, "cut up through"),
       (0.28, "cut up held"), (0.4, "stand"))
# flat swing round the body
c.pose("wound round", hips=(-3, 22), lean=8, nod=-4, front_foot=(-12, 0, -8), back_foot=(9, 0, 0), front_arm=(-75, -95),
       back_arm=(60, 20), sword=-6, show=BACKWARDS, skirt=8, tail=6, scarf=60, scarf_end=50)
c.pose("cut across", hips=(9, 21), lean=24, nod=4, front_foot=(-11, 0, -20), back_foot=(19, 0, 0), front_arm=(88, 92),
       back_arm=(-80, -100), sword=4, skirt=-26, tail=-60, scarf=-6, scarf_end=-24)
c.pose("cut across through", "cut across", hips=(10, 20.5), lean=32, front_arm=(60, 100), back_arm=(-60, -80), sword=24,
       tail=-44, scarf=20, scarf_end=0)
c.pose("cut across held", "cut across through", sword=20, tail=-20, scarf=50, scarf_end=40, skirt=-10, back_arm=(-40, -50))
c.clip("Combo_2", 0.42, (0, "wound round"), (0.07, "wound round"), (0.12, "cut across"), (0.18, "cut across through"),
       (0.3, "cut across held"), (0.42, "stand"))
# leap and great cleave
c.pose("raised high", hips=(-2, 27), lean=-16, nod=-8, front_foot=(-8, 0, -25), back_foot=(7, 0, 0),
       front_arm=(175, 195), sword=128, grip=5, skirt=10, tail=14, scarf=80, scarf_end=70)
c.pose("raised higher", "raised high", hips=(0, 29), front_foot=(-6, 3, -45), back_foot=(9, 5, 0), lean=-20,
       front_arm=(180, 200), sword=140, scarf=86, scarf_end=84)
c.pose("cleaved", hips=(10, 18), lean=46, nod=16, front_foot=(-11, 0, -40), back_foot=(20, 0, 0), front_arm=(70, 50),
       sword=-24, grip=5, skirt=-20, tail=-66, scarf=-40, scarf_end=-60)
c.pose("cleaved, held", "cleaved", hips=(10, 17), lean=50, front_arm=(62, 44), sword=-20, tail=-24, scarf=30,
       scarf_end=20, skirt=-6)
c.clip("Combo_3", 0.5, (0, "raised high"), (0.1, "raised higher"), (0.15, "cleaved"), (0.4, "cleaved, held"),
       (0.5, "rising from the knees"))
# whirl: the body turns once about itself
c.pose("whirl 1", hips=(4, 22), lean=12, nod=0, front_foot=(-12, 0, -10), back_foot=(14, 0, 0), front_arm=(-85, -95),
       back_arm=(70, 40), show=BACKWARDS, sword=4, skirt=30, tail=40, scarf=120, scarf_end=150)
TURNED = {"hips": {"scale": [-1, 1]}}
c.pose("whirl 2", hips=(8, 24), lean=8, nod=0, front_foot=(-12, 2, -20), back_foot=(10, 0, 0), front_arm=(85, 92),
       back_arm=(-80, -90), sword=2, skirt=-40, tail=-60, scarf=-4, scarf_end=-20)
c.pose("whirl 3", "whirl 2", show=TURNED, front_arm=(88, 90), sword=0)
c.pose("whirl 4", hips=(12, 20), lean=34, nod=10, front_foot=(-12, 0, -30), back_foot=(18, 0, 0), front_arm=(90, 88),
       back_arm=(-90, -100), sword=-2, skirt=-40, tail=-76, scarf=-10, scarf_end=-30)
c.pose("whirl held", "whirl 4", lean=36, front_arm=(78, 70), sword=-16, tail=-24, scarf=40, scarf_end=30, skirt=-10,
       back_arm=(-50, -60))
c.clip("Combo_4", 0.62, (0, "whirl 1"), (0.08, "whirl 1"), (0.13, "whirl 2"), (0.21, "whirl 3"), (0.29, "whirl 4"),
       (0.48, "whirl held"), (0.62, "stand"))
c.pose("plunging up", hips=(4, 31), lean=-6, nod=-10, front_leg=(-14, -50, -70), back_leg=(80, 0, -10),
       front_arm=(150, 172), back_arm=(-60, -40), sword=84, skirt=0, tail=-6, scarf=88, scarf_end=92)
c.pose("gathered low", "low across", hips=(0, 15), lean=40, sword=6, front_arm=(-30, -50))
c.pose("plunging up, spent", "plunging up", lean=4, front_arm=(130, 160), sword=110, tail=-40, scarf=30, scarf_end=40,
       skirt=-20)
c.clip("ComboFinisherUp", 0.7, (0, "gathered low"), (0.1, "gathered low"), (0.17, "plunging up"), (0.4, "plunging up"),
       (0.7, "plunging up, spent"))
c.pose("driven in", hips=(8, 13), lean=44, nod=20, front_leg=(-20, -100, -172), back_foot=(12, 0, 0),
       front_arm=(66, 20), sword=-82, grip=5, skirt=-10, tail=-70, scarf=-60, scarf_end=-80, show=STUCK)
c.pose("blade down high", hips=(2, 33), lean=10, nod=16, front_leg=(-20, -90, -100), back_leg=(70, -20, -10),
       front_arm=(140, 120), sword=-86, grip=5, skirt=-30, tail=-80, scarf=-60, scarf_end=-80)
c.pose("driven in, held", "driven in", lean=40, tail=-16, scarf=50, scarf_end=60)
c.clip("ComboFinisherDown", 0.7, (0, "raised high"), (0.12, "blade down high"), (0.22, "blade down high"),
       (0.25, "driven in"), (0.55, "driven in, held"), (0.7, "rising from the knees"))
c.pose("running cut drawn", hips=(2, 23), lean=24, nod=6, front_foot=(-13, 4, -50), back_foot=(10, 0, 0),
       front_arm=(-60, -80), back_arm=(60, 80), show=BACKWARDS, sword=-20, skirt=-24, tail=-50, scarf=4, scarf_end=-4)
c.clip("Attack_Running", 0.42, (0, "running cut drawn"), (0.06, "running cut drawn"), (0.11, "cut across"),
       (0.18, "cut across through"), (0.3, "cut across held"), (0.42, "stand"))
c.pose("drawn low", hips=(0, 21), lean=14, nod=0, front_foot=(-9, 0, -8), back_foot=(8, 0, 0), front_arm=(-40, -20),
       back_arm=(40, 60), sword=-28, skirt=-4, tail=-4, scarf=50, scarf_end=60)
c.pose("thrown up", hips=(2, 28), lean=-8, nod=-22, front_foot=(-5, 1, -25), back_foot=(6, 0, 0), front_arm=(150, 178),
       back_arm=(-30, -20), sword=92, skirt=-6, tail=-10, scarf=86, scarf_end=92)
c.pose("thrown up through", "thrown up", lean=-14, front_arm=(165, 200), sword=122, scarf=76, scarf_end=60, tail=0)
c.clip("GroundUpwardAttack", 0.42, (0, "drawn low"), (0.07, "drawn low"), (0.12, "thrown up"),
       (0.3, "thrown up through"), (0.42, "stand"))
AIR = dict(front_leg=(-20, -60, -70), back_leg=(60, -10, -15))
c.pose("air drawn up", hips=(0, 29), lean=14, nod=0, front_arm=(-30, -20), back_arm=(60, 90), sword=-60, skirt=-20,
       tail=-30, scarf=30, scarf_end=40, **AIR)
c.pose("air thrown up", "air drawn up", lean=-10, nod=-20, front_arm=(150, 178), back_arm=(-30, -10), sword=92,
       skirt=-4, tail=-14, scarf=80, scarf_end=90)
c.pose("air thrown up through", "air thrown up", lean=-14, front_arm=(165, 200), sword=124, scarf=60)
c.clip("AirUpwardAttack", 0.42, (0, "air drawn up"), (0.06, "air drawn up"), (0.12, "air thrown up"),
       (0.42, "air thrown up through"))
c.pose("air over the shoulder", hips=(0, 29), lean=-10, nod=0, front_arm=(150, 205), sword=156, grip=5, skirt=-10,
       tail=-40, scarf=-20, scarf_end=-40, **AIR)
c.pose("air cut down", hips=(2, 29), lean=30, nod=6, front_arm=(80, 74), sword=-10, grip=5, skirt=-40, tail=-80,
       scarf=-30, scarf_end=-50, front_leg=(-30, -80, -90), back_leg=(50, 0, -5))
c.pose("air cut through", "air cut down", lean=36, front_arm=(46, 24), sword=-44, scarf=-10, tail=-70)
c.clip("Air Attack 1", 0.28, (0, "air over the shoulder"), (0.11, "air over the shoulder"), (0.17, "air cut down"),
       (0.21, "air cut through"), (0.28, "air cut through"))
c.pose("air low across", hips=(0, 29), lean=34, nod=10, front_arm=(-40, -70), back_arm=(30, 10), sword=-160, skirt=-30,
       tail=-70, scarf=-20, scarf_end=-30, front_leg=(-30, -80, -90), back_leg=(50, 0, -5))
c.pose("air cut up", "air low across", lean=4, front_arm=(95, 105), back_arm=(-60, -40), sword=20, skirt=-10, tail=-60,
       scarf=10)
c.pose("air cut up through", "air cut up", lean=-6, front_arm=(130, 150), sword=80, scarf=40, tail=-40)
c.clip("Air Attack 2", 0.28, (0, "air low across"), (0.11, "air low across"), (0.17, "air cut up"),
       (0.21, "air cut up through"), (0.28, "air cut up through"))
c.pose("lunge drawn", hips=(-6, 18), lean=20, nod=8, front_foot=(-14, 0, -10), back_foot=(9, 0, 0), front_arm=(-55, 0),
       back_arm=(80, 95), sword=-6, skirt=-4, tail=-4, scarf=50, scarf_end=60)
c.pose("lunging", hips=(10, 14), lean=56, nod=44, front_foot=(-13, 1, -50), back_foot=(22, 0, 0), front_arm=(86, 90),
       back_arm=(-85, -95), sword=0, skirt=-56, tail=-84, scarf=2, scarf_end=-6)
c.pose("lunging on", "lunging", scarf=-6, scarf_end=8, tail=-90, skirt=-62, sword=-1)
for name, seconds in (("LungeAttack", 0.66), ("LungeAttack_Lv2", 0.76), ("LungeAttack_Lv3", 0.86)):
    c.clip(name, seconds, (0, "lunge drawn"), (0.06, "lunge drawn"), (0.11, "lunging"),
            (round(seconds - 0.22, 2), "lunging on"), 
           (round(seconds - 0.12, 2), "lunging"), (seconds, "rising from the knees"))
c.pose("turning the blade down", hips=(0, 31), lean=-4, nod=14, front_leg=(-10, -80, -90), back_leg=(70, -30, -20),
       front_arm=(160, 130), sword=-88, grip=5, skirt=-10, tail=-40, scarf=-30, scarf_end=-60)
c.pose("plunging", hips=(0, 33), lean=4, nod=20, front_leg=(-5, -70, -80), back_leg=(20, -60, -70), front_arm=(110, 70),
       sword=-90, grip=5, skirt=-30, tail=-150, scarf=-80, scarf_end=-92)
c.pose("plunging, cloth beating", "plunging", tail=-162, scarf=-72, scarf_end=-100, skirt=-40)
c.clip("VerticalAttackStart", 0.3, (0, "air over the shoulder"), (0.12, "turning the blade down"),
       (0.3, "turning the blade down"))
c.clip("VerticalAttackFalling", 0.24, (0, "plunging"), (0.08, "plunging, cloth beating"), (0.16, "plunging"),
       (0.24, "plunging, cloth beating"))
c.clip("VerticalAttackLanding", 0.6, (0, "driven in"), (0.1, "driven in"), (0.4, "driven in, held"),
       (0.6, "rising from the knees"))

# Charge, guard and throw
c.pose("charging", hips=(-6, 19), lean=18, nod=2, front_foot=(-15, 0, -8), back_foot=(9, 0, 0), front_arm=(-60, -30),
       show=BACKWARDS, sword=8, back_arm=(20, -30), skirt=6, tail=4, scarf=60, scarf_end=70)
c.pose("charging, trembling", "charging", hips=(-6.6, 18.6), lean=20, scarf=40, scarf_end=30, tail=-12, sword=9)
c.pose("charged", "charging", hips=(-7, 17), lean=24, sword=13, scarf=-30, scarf_end=-60, tail=-60, skirt=-20)
c.pose("charged, cloth beating", "charged", hips=(-7.5, 16.6), scarf=-46, scarf_end=-40, tail=-74, skirt=-28)
c.clip("Charge Start", 0.3, (0, "lunge drawn"), (0.12, "charging"), (0.3, "charging, trembling"))
c.clip("Charging", 0.16, (0, "charging"), (0.08, "charging, trembling"), (0.16, "charging"), loops=True)
c.clip("Charged", 0.14, (0, "charged"), (0.07, "charged, cloth beating"), (0.14, "charged"), loops=True)
c.clip("Charged Attack", 0.75, (0, "raised high"), (0.06, "raised higher"), (0.19, "raised higher"), (0.25, "cleaved"),
       (0.56, "cleaved, held"), (0.75, "rising from the knees"))
c.pose("guard", hips=(-2, 23), lean=-2, nod=6, front_foot=(-10, 0, -6), back_foot=(9, 0, 0), front_arm=(70, 120),
       back_arm=(80, 128), sword=96, skirt=0, tail=2, scarf=66, scarf_end=60)
c.pose("guard rising", "guard", hips=(-1, 24), front_arm=(30, 80), back_arm=(50, 90), sword=40)
c.pose("guard lowered", "guard", hips=(-0.5, 25.5), lean=1, nod=4, front_arm=(4, 45), back_arm=(32, 67), sword=8)
c.pose("guard held", "guard", hips=(-2, 22.6), sword=98, scarf=62, scarf_end=70)
c.clip("ParryStart", 0.08, (0, "guard rising"), (0.08, "guard"))
c.clip("ParryChance", 0.3, (0, "guard"), (0.15, "guard held"), (0.3, "guard"), loops=True)
# It ends before he seems to stand: until then he obeys no button.
c.clip("ParryFailed", 0.12, (0, "guard"), (0.07, "guard rising"), (0.12, "guard lowered"))
c.pose("turned aside", hips=(-6, 21), lean=-14, nod=-8, front_foot=(-14, 0, -10), back_foot=(10, 0, 8),
       front_arm=(110, 160), back_arm=(100, 140), sword=140, skirt=20, tail=24, scarf=130, scarf_end=150)
c.pose("turned aside, held", "turned aside", hips=(-5, 22), lean=-8, sword=132, skirt=6, tail=4, scarf=80, scarf_end=70)
c.clip("ParrySuccess", 0.45, (0, "guard"), (0.05, "turned aside"), (0.3, "turned aside, held"), (0.45, "stand"))
c.clip("ParryRiposte", 0.5, (0, "turned aside"), (0.08, "over the shoulder"), (0.14, "lunging"), (0.34, "lunging on"),
       (0.5, "rising from the knees"))
c.pose("sliding on guard", "guard", hips=(-5, 19), lean=22, nod=10, front_foot=(-16, 0, -10), back_foot=(10, 0, 10),
       front_arm=(60, 110), back_arm=(70, 120), sword=70, skirt=30, tail=44, scarf=160, scarf_end=176)
c.pose("sliding on guard, cloth beating", "sliding on guard", scarf=172, scarf_end=160, tail=52, skirt=24, hips=(-5, 18.5))
c.clip("GuardSlide", 0.2, (0, "sliding on guard"), (0.1, "sliding on guard, cloth beating"), (0.2, "sliding on guard"),
       loops=True)
c.clip("GuardToIdle", 0.355, (0, "sliding on guard"), (0.2, "guard"), (0.355, "stand"))
c.pose("drawn to throw", hips=(-4, 24), lean=-10, nod=0, front_foot=(-10, 0, 0), back_foot=(9, 0, 0),
       front_arm=(-20, 10), back_arm=(170, 215), sword=-30, skirt=6, tail=8, scarf=76, scarf_end=66)
c.pose("thrown", hips=(5, 22), lean=24, nod=4, front_foot=(-12, 0, -14), back_foot=(13, 0, 0), front_arm=(-70, -50),
       back_arm=(90, 92), show=BACKWARDS, sword=16, skirt=-14, tail=-34, scarf=0, scarf_end=-16)
c.pose("thrown, held", "thrown", lean=20, scarf=40, scarf_end=30, tail=-14, back_arm=(84, 96))
c.clip("GroundRangeAttack", 0.45, (0, "drawn to throw"), (0.12, "drawn to throw"), (0.17, "thrown"),
       (0.33, "thrown, held"), (0.45, "stand"))
c.pose("air drawn to throw", "drawn to throw", hips=(0, 29), scarf=20, tail=-30, skirt=-20, **AIR)
c.pose("air thrown", "thrown", hips=(2, 29), scarf=-10, tail=-60, skirt=-30, front_leg=(-30, -80, -90),
       back_leg=(50, 0, -5))
c.clip("MidAirRangeAttack", 0.42, (0, "air drawn to throw"), (0.1, "air drawn to throw"), (0.15, "air thrown"),
       (0.42, "air thrown"))

# Wounds and deaths
c.pose("struck back", hips=(-5, 24), lean=-26, nod=-20, front_foot=(-10, 0, 0), back_foot=(8, 2, 20),
       front_arm=(-50, -20), back_arm=(70, 100), sword=-34, skirt=20, tail=26, scarf=140, scarf_end=160)
c.pose("catching himself", "struck back", hips=(-4, 21), lean=22, nod=16, back_foot=(7, 0, 0), front_foot=(-13, 0, -10),
       front_arm=(-10, 20), back_arm=(30, 50), sword=-16, skirt=-4, tail=-6, scarf=40, scarf_end=20)
c.clip("Hurt", 0.27, (0, "struck back"), (0.08, "struck back"), (0.17, "catching himself"), (0.27, "stand"))
c.pose("struck in the air", "struck back", hips=(-3, 29), lean=-34, front_leg=(10, -30, -30), back_leg=(60, 20, 10),
       front_arm=(-70, -90), back_arm=(120, 150), sword=-120, tail=40, skirt=30, scarf=160, scarf_end=176)
c.pose("tumbling", "struck in the air", lean=-50, nod=-40, front_leg=(40, 0, 0), back_leg=(85, 50, 40),
       front_arm=(-60, -90), sword=-140)
c.clip("Hurt In The Air", 0.45, (0, "struck in the air"), (0.1, "struck in the air"), (0.45, "tumbling"))
c.pose("thrown back", hips=(0, 24), lean=-70, nod=-56, front_leg=(60, 50, 60), back_leg=(95, 70, 80),
       front_arm=(100, 130), back_arm=(150, 170), sword=90, skirt=60, tail=70, scarf=176, scarf_end=186)
c.pose("thrown back, limp", "thrown back", lean=-84, nod=-98, front_leg=(80, 40, 50), back_leg=(110, 60, 70),
       front_arm=(60, 40), back_arm=(100, 80), sword=10, skirt=70, tail=86, scarf=150, scarf_end=130)
c.clip("Falling Over", 0.4, (0, "struck in the air"), (0.1, "thrown back"), (0.4, "thrown back, limp"))
c.clip("ThrowbackTrans", 0.15, (0, "thrown back"), (0.15, "thrown back, limp"))
c.pose("thrown back, cloth beating", "thrown back, limp", skirt=100, tail=120, scarf=200, scarf_end=220,
       front_arm=(90, 110), back_arm=(130, 150), sword=60)
c.clip("ThrowbackDesc", 0.3, (0, "thrown back, limp"), (0.15, "thrown back, cloth beating"), (0.3, "thrown back, limp"),
       loops=True)
c.pose("on the back", rests=True, hips=(0, 5), lean=-88, nod=-90, front_leg=(100, 60, 70), back_leg=(88, 84, 90),
       front_arm=(100, 88), back_arm=(60, 80), sword=2, skirt=80, tail=84, scarf=6, scarf_end=-2)
c.pose("bouncing", "on the back", hips=(0, 9), lean=-80, nod=-60, front_leg=(130, 90, 90), back_leg=(110, 100, 100),
       front_arm=(120, 140), scarf=-20, scarf_end=-40)
c.pose("sitting up", hips=(-3, 6), lean=-20, nod=6, front_leg=(120, 20, 10), back_leg=(96, 60, 60), front_arm=(-30, 10),
       back_arm=(-40, -20), sword=2, skirt=84, tail=84, scarf=60, scarf_end=70)
# Leg and habit come round below him without passing through the floor.
c.pose("drawing a leg in", "sitting up", hips=(-3, 11), lean=14, nod=16, front_leg=(76, -84, -150), back_leg=(100, 20, 10),
       front_arm=(0, 30), back_arm=(10, 10), sword=-2, skirt=70, show={"tail": {"turn": 0, "scale": [1, 0.2]}})
c.pose("on one knee", hips=(-2, 15), lean=30, nod=22, front_leg=(-6, -92, -170), back_foot=(10, 0, 0),
       front_arm=(30, 50), back_arm=(50, 30), sword=-20, skirt=4, tail=-10, scarf=50, scarf_end=64)
c.clip("Grounding Over", 0.95, (0, "bouncing"), (0.1, "on the back"), (0.45, "on the back"), (0.6, "sitting up"),
       (0.7, "drawing a leg in"), (0.8, "on one knee"), (0.95, "stand"))
c.clip("Staying Down", 0.5, (0, "bouncing"), (0.1, "on the back"), (0.5, "on the back"))
c.pose("leaning on the sword", hips=(-6, 15), lean=22, nod=20, front_leg=(-6, -92, -170), back_foot=(6, 0, 0),
       front_arm=(60, 70), back_arm=(66, 72), sword=-90, skirt=4, tail=-6, scarf=66, scarf_end=78, show=STUCK)
c.pose("sinking on the sword", "leaning on the sword", hips=(-7, 12), lean=40, nod=44, front_arm=(70, 96),
       back_arm=(74, 98), back_foot=(8, 0, 0), scarf=70)
c.pose("toppling", "sinking on the sword", rests=True, hips=(-2, 11), lean=60, nod=62, front_leg=(-60, -92, -130),
       back_leg=(-10, -90, -120), skirt=-40, tail=-80)
c.pose("fallen aside", rests=True, hips=(2, 5), lean=84, nod=88, front_leg=(-88, -84, -96), back_leg=(-70, -100, -100),
       front_arm=(84, 92), back_arm=(60, 92), sword=-2, skirt=-84, tail=-86, scarf=-30, scarf_end=0)
c.pose("planting the sword", hips=(-2, 26), lean=-4, nod=6, front_foot=(-9, 0, 0), back_foot=(7, 0, 0),
       front_arm=(110, 150), back_arm=(116, 150), sword=-90, skirt=-4, tail=-10, scarf=50, scarf_end=60)
c.pose("sword in the ground", "planting the sword", hips=(-4, 22), lean=14, nod=16, front_arm=(40, 74),
       back_arm=(44, 80), show=STUCK)
# On its way in, the blade grows shorter, so that it doesn't show in front of the floor.
c.pose("driving the sword in", "sword in the ground", show={"sword": {"scale": [0.47, 1]}})
# He lifts his heel, or the toes would pass through the floor.
c.pose("going down on one knee", "sword in the ground", hips=(-4.5, 18.5), lean=13, nod=20, front_foot=(-15, 6, -85),
       front_arm=(46, 78), back_arm=(50, 82))
c.clip("Death", 1.8, (0, "struck back"), (0.12, "struck back"), (0.24, "planting the sword"),
       (0.295, "driving the sword in"), (0.3, "sword in the ground"), (0.36, "going down on one knee"),
       (0.42, "leaning on the sword"),
       (0.9, "sinking on the sword"), (1.15, "sinking on the sword"), (1.3, "toppling"), (1.45, "fallen aside"),
       (1.8, "fallen aside"))
c.clip("Death Fall", 0.8, (0, "tumbling"), (0.25, "thrown back"), (0.8, "thrown back, limp"))
c.pose("impaled", hips=(0, 26), lean=-104, nod=-140, front_leg=(60, 10, 0), back_leg=(70, 20, 10), front_arm=(-10, -6),
       back_arm=(10, 0), sword=2, skirt=50, tail=20, scarf=96, scarf_end=92)
c.pose("impaling", "impaled", hips=(0, 32), lean=-70, nod=-40, front_leg=(100, 80, 80), back_leg=(130, 90, 90),
       front_arm=(120, 160), back_arm=(150, 170), sword=60, scarf=190, scarf_end=200, skirt=90, tail=110)
c.pose("impaled, swaying", "impaled", front_arm=(-6, 0), back_arm=(4, -6), nod=-146, sword=5)
c.clip("Death Spike", 1.4, (0, "impaling"), (0.1, "impaled"), (0.35, "impaled, swaying"), (0.7, "impaled"),
       (1.4, "impaled"))

# Flask, prayers, and what he does with things
FLASK = {"held": {"picture": "flask"}}
c.pose("taking the flask", hips=(0, 26), lean=8, nod=12, front_foot=(-7, 0, 0), back_foot=(6, 0, 0), front_arm=(-20, 6),
       back_arm=(-20, 60), sword=-24, show=FLASK)
c.pose("drinking", "taking the flask", hips=(-2, 26), lean=-14, nod=-26, back_arm=(110, 190), scarf=80, scarf_end=86,
       tail=6)
c.pose("refreshed", "taking the flask", hips=(0, 27), lean=-8, nod=-8, back_arm=(60, 60), front_arm=(-40, -10),
       sword=-34, scarf=0, scarf_end=-30, tail=-30, skirt=-14)
c.clip("Healing", 0.95, (0, "taking the flask"), (0.2, "drinking"), (0.55, "drinking"), (0.7, "refreshed"), (0.95, "stand"))
c.pose("kneeling", hips=(-5, 15), lean=10, nod=26, front_leg=(-6, -92, -170), back_foot=(6, 0, 0), front_arm=(50, 96),
       back_arm=(52, 100), sword=-90, skirt=4, tail=-4, scarf=66, scarf_end=80, show=STUCK)
c.pose("kneeling, breathing in", "kneeling", hips=(-5, 14.6), lean=13, nod=28, scarf=62, scarf_end=74)
c.pose("resting on the sword", hips=(-3, 27), lean=10, nod=18, front_foot=(-8, 0, 0), back_foot=(4, 0, 0),
       front_arm=(30, 74), back_arm=(34, 80), sword=-90, skirt=0, tail=-3, scarf=66, scarf_end=78, show=STUCK)
c.pose("resting on the sword, breathing in", "resting on the sword", hips=(-3, 26.4), lean=13, nod=22, scarf=60,
       scarf_end=72)
c.clip("Idle Mode", 3.2, (0, "resting on the sword"), (1.6, "resting on the sword, breathing in"),
       (3.2, "resting on the sword"), loops=True)
c.clip("Kneel Down", 0.6, (0, "stand"), (0.16, "planting the sword"), (0.255, "driving the sword in"),
       (0.26, "sword in the ground"), (0.42, "going down on one knee"), (0.6, "kneeling"))
c.clip("Light", 1.7, (0, "stand"), (0.16, "planting the sword"), (0.255, "driving the sword in"),
       (0.26, "sword in the ground"), (0.42, "going down on one knee"), (0.6, "kneeling"), (1.2, "kneeling, breathing in"),
       (1.45, "on one knee"), (1.7, "stand"))
c.clip("Kneeling", 3, (0, "kneeling"), (1.5, "kneeling, breathing in"), (3, "kneeling"), loops=True)
c.clip("Kneel Up", 0.5, (0, "kneeling"), (0.25, "on one knee"), (0.5, "stand"))
c.clip("Unwoken", 3, (0, "kneeling"), (1.5, "kneeling, breathing in"), (3, "kneeling"), loops=True)
c.clip("Awakening", 2.4, (0, "kneeling"), (0.6, "kneeling, breathing in"), (1.1, "going down on one knee"), (1.5, "sword in the ground"),
       (1.75, "sword in the ground"), (1.8, "driving the sword in"), (1.96, "planting the sword"), (2.4, "stand"))
c.pose("gathering the prayer", hips=(0, 22), lean=24, nod=26, front_foot=(-8, 0, -4), back_foot=(8, 0, 0),
       front_arm=(20, 90), back_arm=(24, 96), sword=80, skirt=0, tail=-2, scarf=66, scarf_end=80)
c.pose("calling", hips=(0, 28), lean=-16, nod=-26, front_foot=(-7, 0, -8), back_foot=(7, 0, 0), front_arm=(150, 172),
       back_arm=(130, 160), sword=90, skirt=-18, tail=-60, scarf=-60, scarf_end=-80)
c.pose("calling, cloth beating", "calling", skirt=-26, tail=-74, scarf=-50, scarf_end=-96)
c.clip("AuraTransform", 1, (0, "gathering the prayer"), (0.25, "gathering the prayer"), (0.35, "calling"),
       (0.5, "calling, cloth beating"), (0.65, "calling"), (0.8, "calling, cloth beating"), (1, "stand"))
c.pose("blade to the breast", hips=(-4, 16), lean=-6, nod=-10, front_leg=(-6, -92, -170), back_foot=(7, 0, 0),
       front_arm=(60, 30), back_arm=(70, 36), sword=150, skirt=4, tail=-2, scarf=70, scarf_end=80)
c.pose("blade drawn across", "blade to the breast", hips=(-4, 14), lean=30, nod=30, front_arm=(40, 60),
       back_arm=(70, 60), sword=176, scarf=30, scarf_end=20, tail=-30, skirt=-10)
c.clip("FervourPenance", 1.2, (0, "on one knee"), (0.25, "blade to the breast"), (0.5, "blade to the breast"),
       (0.6, "blade drawn across"), (0.95, "blade drawn across"), (1.2, "stand"))
GONE = {"hips": {"alpha": 0}, **STUCK}
c.pose("fading", "kneeling", show=GONE, nod=-10, scarf=-60, scarf_end=-80, tail=-60)
c.clip("Teleport", 1.2, (0, "planting the sword"), (0.095, "driving the sword in"), (0.1, "sword in the ground"),
       (0.2, "going down on one knee"), (0.3, "kneeling"), (0.7, "kneeling, breathing in"), (1.2, "fading"))
c.clip("Respawn", 1, (0, "fading"), (0.4, "kneeling"), (0.7, "on one knee"), (1, "stand"))
c.pose("bending to take", hips=(0, 18), lean=40, nod=20, front_foot=(-8, 0, -6), back_foot=(9, 0, 0),
       front_arm=(-40, 0), back_arm=(70, 30), sword=-12, skirt=-2, tail=-14, scarf=50, scarf_end=64)
c.pose("taking", "bending to take", hips=(0, 26), lean=2, nod=10, back_arm=(50, 130), sword=-24, front_arm=(-20, 8),
       scarf=60)
c.clip("Take", 0.8, (0, "stand"), (0.25, "bending to take"), (0.4, "bending to take"), (0.6, "taking"), (0.8, "stand"))
c.pose("reaching for the lever", hips=(2, 26), lean=12, nod=6, front_foot=(-7, 0, 0), back_foot=(8, 0, 0),
       front_arm=(-24, 8), back_arm=(110, 120), sword=-24)
c.pose("pulling the lever", "reaching for the lever", hips=(4, 20), lean=34, nod=20, back_arm=(60, 50), scarf=30,
       scarf_end=20, tail=-20)
c.clip("Pull Lever", 0.8, (0, "stand"), (0.2, "reaching for the lever"), (0.3, "reaching for the lever"),
       (0.5, "pulling the lever"), (0.8, "stand"))
c.pose("pushing the door", hips=(1, 26), lean=14, nod=8, front_foot=(-8, 0, -6), back_foot=(7, 0, 0), front_arm=(-30, 0),
       back_arm=(80, 96), sword=-24)
c.pose("leaning into the door", "pushing the door", hips=(5, 24), lean=28, nod=14, front_foot=(-12, 0, -14), back_arm=(84, 90),
       scarf=50, scarf_end=40, tail=-12)
c.clip("Push Door", 0.3, (0, "stand"), (0.08, "pushing the door"), (0.22, "leaning into the door"), (0.3, "stand"))
c.pose("step 1", hips=(0, 26), lean=8, nod=16, front_foot=(-9, 1, -24), back_foot=(8, 0, 6), front_arm=(-10, 16),
       back_arm=(-6, 30), sword=-26, skirt=-4, tail=-10, scarf=50, scarf_end=60)
c.pose("step 2", "step 1", hips=(0, 27), front_foot=(-1, 5, -14), back_foot=(1, 0, 0), back_arm=(8, 40), front_arm=(-20, 10))
c.pose("step 3", "step 1", front_foot=(8, 0, 6), back_foot=(-9, 1, -24), back_arm=(22, 50), front_arm=(-30, 4))
c.pose("step 4", "step 2", front_foot=(1, 0, 0), back_foot=(-1, 5, -14))
c.clip("Enter Door", 0.55, (0, "stand"), (0.1, "step 1"), (0.21, "step 2"), (0.32, "step 3"), (0.43, "step 4"), (0.55, "step 1"))
c.clip("Walking", 1.2, (0, "step 1"), (0.3, "step 2"), (0.6, "step 3"), (0.9, "step 4"), (1.2, "step 1"), loops=True)
c.pose("carried", hips=(0, 32), lean=20, nod=50, front_leg=(10, -20, -50), back_leg=(24, -6, -40), front_arm=(10, 20), back_arm=(16, 24),
       sword=-22, skirt=4, tail=-4, scarf=60, scarf_end=80)
c.pose("carried, swinging", "carried", roll=-6, front_leg=(0, -34, -60), back_leg=(14, -20, -50), tail=-16, sword=-27)
c.clip("Carried", 0.9, (0, "carried"), (0.45, "carried, swinging"), (0.9, "carried"), loops=True)

c.clip("Nobody", 1, (0, "stand"))
c.write(uses=["Nobody", "Light", "Kneel Down", "Kneeling", "Kneel Up", "Take", "Pull Lever", "Push Door", "Enter Door", "Walking"])
