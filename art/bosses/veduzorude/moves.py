"""The moves of the bell's keeper. She floats; her body and her weapon are two figures that play these same clips.

Poses that the game turns towards a target point 40 degrees below the horizontal.
"""
from rig import Clips

c = Clips("bosses/veduzorude", weapon="weapon")


def body(x=1, y=1, alpha=1):
    return {"hips": {"scale": [x, y], "alpha": alpha}}


c.pose("afloat", hips=(0, 56), roll=-3, lean=2, nod=6, front_arm=(-14, 40), back_arm=(24, 70), weapon=36, veil=-6, clapper=4, show=body())
c.pose("lifted", "afloat", hips=(0, 60), roll=3, lean=-1, nod=2, front_arm=(-20, 34), back_arm=(32, 84), weapon=32, veil=-16, clapper=-12)
c.clip("IDLE", 2, (0, "afloat"), (1, "lifted"), (2, "afloat"), loops=True)

c.pose("edge on", "afloat", veil=-24, show=body(0.15, 1.04))
c.pose("mirrored", "afloat", show=body(-1))
c.clip("TURN AROUND", 0.3, (0, "afloat"), (0.15, "edge on"), (0.3, "mirrored"))

c.pose("praying", "afloat", roll=0, nod=26, front_arm=(20, 140), back_arm=(30, 150), weapon=90)
c.pose("calling", "afloat", hips=(0, 62), lean=-10, nod=-24, front_arm=(165, 178), back_arm=(100, 120), weapon=90, veil=-34)
c.clip("SUMMON", 1, (0, "afloat"), (0.3, "praying"), (0.5, "praying"), (0.65, "calling"), (1, "calling"))
c.clip("SUMMONED", 0.6, (0, "calling"), (0.3, "calling"), (0.6, "afloat"))

c.pose("thread", "praying", show=body(0.06, 1.5, 0.8))
c.pose("gone", "praying", show=body(0.02, 1.8, 0))
c.clip("BLINK OUT", 0.4, (0, "afloat"), (0.18, "praying"), (0.32, "thread"), (0.4, "gone"))
c.clip("OUT", 1, (0, "gone"), (1, "gone"), loops=True)
c.clip("BLINK IN", 0.3, (0, "gone"), (0.08, "thread"), (0.2, "praying"), (0.3, "afloat"))

c.pose("wound up", "afloat", hips=(-8, 60), roll=12, lean=-18, nod=-6, front_arm=(195, 225), back_arm=(70, 110), weapon=160, veil=4, clapper=26)
c.pose("wound further", "wound up", lean=-22, front_arm=(202, 232), weapon=172)
c.pose("swinging", "afloat", hips=(4, 56), roll=-8, lean=12, front_arm=(120, 125), back_arm=(0, 30), weapon=50, veil=-40, clapper=-20)
c.pose("struck down", "swinging", hips=(12, 50), roll=-18, lean=34, nod=20, front_arm=(52, 62), back_arm=(-50, -30), weapon=-32, veil=-62, clapper=-44)
c.pose("still down", "struck down", hips=(11, 51), lean=31, veil=-30, clapper=-10)
c.clip("WIND UP", 0.16, (0, "afloat"), (0.12, "wound up"), (0.16, "wound further"))
c.clip("STROKE", 0.22, (0, "wound further"), (0.05, "swinging"), (0.11, "struck down"), (0.22, "struck down"))
c.clip("MELEE HOLD", 0.6, (0, "struck down"), (0.6, "still down"))
c.clip("RECOVER", 0.25, (0, "still down"), (0.25, "afloat"))

c.pose("whirling", "afloat", roll=0, lean=0, front_arm=(-50, -70), back_arm=(50, 70), weapon=-90, veil=-58, clapper=0)
c.pose("whirled", "whirling", show=body(-1))
c.clip("SPIN", 0.24, (0, "whirling"), (0.12, "whirled"), (0.24, "whirling"), loops=True)
c.clip("SPIN END", 0.2, (0, "whirling"), (0.2, "afloat"))

for name, down in (("", 40), (" LEVEL", 0)):
    drawn, coiled, thrust, flying = (word + name.lower() for word in ("drawn back", "coiled", "thrust", "flying"))
    c.pose(drawn, "afloat", hips=(-8, 54), roll=10, lean=-8 + down / 3, front_arm=(-70, 40), back_arm=(90 - down, 96 - down), weapon=-down, veil=0, clapper=24)
    c.pose(coiled, drawn, hips=(-13, 52), roll=16, front_arm=(-84, 24))
    c.pose(thrust, "afloat", hips=(6, 50), roll=-48 - down / 2, lean=46 + down / 2, nod=14 + down / 2, front_arm=(82 - down, 90 - down), back_arm=(-50, -60),
           weapon=-down, veil=-84 - down / 2, clapper=-70 - down / 2)
    c.pose(flying, thrust, veil=-96 - down / 2, clapper=-60 - down / 2)
    c.clip("ANTICIPATION" + name, 3, (0, "afloat"), (0.13, drawn), (3, drawn))
    c.clip("CHARGE" + name, 0.08, (0, drawn), (0.08, coiled))
    c.clip("LUNGE" + name, 0.16, (0, thrust), (0.08, flying), (0.16, thrust), loops=True)
c.pose("tugging", "thrust level", hips=(-2, 52), roll=6, lean=14, back_arm=(76, 88), veil=-12, clapper=10)
c.pose("tugging hard", "tugging", hips=(-6, 52), roll=16, lean=4, nod=-14, clapper=34)
c.clip("STUCK", 0.5, (0, "tugging"), (0.2, "tugging hard"), (0.5, "tugging"), loops=True)

c.pose("aiming", "afloat", roll=-12, lean=16, nod=30, front_arm=(50, 50), back_arm=(-100, 44), weapon=-40, veil=-44, clapper=-30)
c.pose("aiming on", "aiming", back_arm=(-106, 42), veil=-52)
c.pose("loosed", "aiming", back_arm=(-120, -60))
c.pose("aiming, unseen", "aiming", show=body(0.3, 1.2, 0))
c.clip("BOW", 0.6, (0, "aiming"), (0.3, "aiming on"), (0.6, "aiming"), loops=True)
c.clip("BLINKSHOT", 0.3, (0, "aiming"), (0.08, "loosed"), (0.22, "loosed"), (0.3, "aiming, unseen"))

c.pose("recoiling", "afloat", hips=(-8, 58), roll=20, lean=-26, nod=-34, front_arm=(-50, -10), back_arm=(90, 140), weapon=130, veil=16, clapper=50)
c.pose("slumped", "afloat", hips=(0, 48), roll=6, lean=36, nod=62, front_arm=(4, 6), back_arm=(10, 14), weapon=-20, veil=-14, clapper=-6)
c.pose("gasping", "slumped", hips=(0, 50), lean=28, nod=48, clapper=10)
c.clip("HURT", 0.7, (0, "recoiling"), (0.2, "recoiling"), (0.45, "gasping"), (0.7, "afloat"))
c.clip("PARRIED", 1.4, (0, "recoiling"), (0.3, "recoiling"), (0.6, "slumped"), (1.1, "gasping"), (1.4, "afloat"))
c.clip("TIRED", 1.1, (0, "slumped"), (0.55, "gasping"), (1.1, "slumped"), loops=True)

c.pose("tolling", "praying", roll=10, clapper=-22, veil=-22)
c.pose("tolling back", "praying", roll=-10, clapper=22, veil=-8)
c.pose("huddled", "praying", hips=(0, 52), lean=26, nod=56, front_arm=(40, 190), back_arm=(50, 200), veil=-50, show=body(0.92, 0.92))
c.pose("flung open", "calling", roll=0, front_arm=(-105, -125), back_arm=(105, 125), veil=-70, show=body(1.08, 1.08))
c.clip("RECHARGE", 1, (0, "tolling"), (0.5, "tolling back"), (1, "tolling"), loops=True)
c.clip("GATHER", 0.8, (0, "praying"), (0.8, "huddled"))
c.clip("SHOCKWAVE", 0.7, (0, "flung open"), (0.45, "flung open"), (0.7, "afloat"))

c.pose("arched", "flung open", hips=(-4, 70), roll=14, lean=-30, nod=-56, front_arm=(-85, -110), clapper=40)
c.pose("ascended", "arched", hips=(-4, 96), show=body(0.05, 1.7, 0))
c.clip("DEATH", 1.2, (0, "recoiling"), (0.25, "flung open"), (0.85, "arched"), (1.15, "ascended"), (1.2, "ascended"))

c.write()
c.file("bosses/veduzorude-weapon", c.clips)  # the same without the events
