"""The moves of the acolyte: he walks as in a procession, and levels his candlestick like a lance."""
from finisher import finisher
from gaits import GONE, KNEELING, PRONE, SITTING, SUPINE, TOPPLING, stride
from rig import Clips

c = Clips("enemies/acolyte", weapon="candlestick", zoom=1.25)
FLARING = {"candlestick": {"picture": "candlestick-flaring"}}

c.pose("stand", hips=(0, 27), lean=2, nod=8, front_foot=(-4, 0, 0), back_foot=(5, 0, 0), front_arm=(30, 100), back_arm=(20, 70), candlestick=86)
c.pose("bowing", "stand", hips=(0, 26.5), lean=5, nod=18, front_arm=(28, 96), candlestick=83)
c.clip("Idle", 2, (0, "stand"), (1, "bowing"), (2, "stand"), loops=True)
stride(c, "Walk", 1, "stand", 9, swing=(dict(roll=4, candlestick=82), dict(roll=-4, candlestick=88)))
c.pose("hurrying", "stand", lean=16, nod=4, front_arm=(20, 90), candlestick=48)
stride(c, "Running", 0.7, "hurrying", 11, lift=6, swing=(dict(roll=6), dict(roll=-6)))
c.pose("braking", "stand", hips=(-3, 24), lean=-8, front_foot=(-6, 0, 0), back_foot=(11, 0, 14), candlestick=70)
c.clip("Stop Running", 0.25, (0, "braking"), (0.25, "stand"))

c.pose("levelling", "stand", hips=(-5, 22), lean=-8, nod=0, front_foot=(-12, 0, 0), back_foot=(8, 0, 0), front_arm=(-50, 20), back_arm=(40, 80), candlestick=16, show=FLARING)
c.pose("levelled", "levelling", hips=(-7, 20), lean=-12, front_arm=(-70, -10), candlestick=4)
c.pose("lunging", "levelling", hips=(3, 20), roll=-14, lean=26, nod=6, front_foot=(-17, 1, -30), back_foot=(13, 0, 0), front_arm=(50, 80), back_arm=(60, 86), candlestick=0)
c.pose("lunged", "lunging", hips=(3, 19), lean=30, candlestick=-5)
c.pose("flaring", "stand", show=FLARING)
c.clip("Attack", 1.4, (0, "flaring"), (0.25, "levelling"), (0.62, "levelled"), (0.72, "lunging"), (1.1, "lunged"), (1.4, "flaring"))

c.pose("struck", "stand", hips=(-4, 25), roll=8, lean=-20, nod=-26, front_arm=(50, 120), back_arm=(-30, 20), candlestick=116)
c.clip("Hurt", 0.55, (0, "struck"), (0.25, "struck"), (0.55, "stand"))
c.pose("reeling", "stand", hips=(-2, 22), lean=28, nod=46, front_foot=(-8, 0, 0), back_foot=(8, 0, 0), front_arm=(0, 20), back_arm=(0, 10), candlestick=-16)
c.pose("reeling on", "reeling", hips=(-3, 23), lean=18, nod=30, candlestick=-20)
c.clip("ParryReaction", 0.8, (0, "struck"), (0.35, "struck"), (0.8, "reeling"))
c.clip("Reeling", 2.2, (0, "reeling"), (1.1, "reeling on"), (2.2, "reeling"), loops=True)

c.pose("toppling", **TOPPLING, candlestick=130)
c.pose("on his back", **SUPINE, candlestick=178)
c.pose("sitting", **SITTING, candlestick=100)
c.pose("on his knees", **KNEELING, lean=14, nod=20, front_arm=(40, 110), back_arm=(20, 50), candlestick=88)
c.clip("Overthrow", 0.8, (0, "struck"), (0.15, "toppling"), (0.4, "on his back"), (0.8, "on his back"))
c.clip("GetUp", 0.7, (0, "on his back"), (0.22, "sitting"), (0.45, "on his knees"), (0.7, "stand"))

c.pose("prone", **PRONE, candlestick=0)
c.pose("gone", "prone", show=GONE)
c.clip("Death", 1.7, (0, "struck"), (0.15, "struck"), (0.45, "on his knees"), (0.7, "on his knees"), (0.95, "prone"), (1.3, "prone"), (1.6, "gone"))
c.pose("dazed", "on his knees", lean=34, nod=56, front_arm=(70, 130))
c.pose("dazed, swaying", "dazed", lean=27, nod=42, front_arm=(62, 126), candlestick=84)
c.clip("DeathEdge", 1, (0, "struck"), (0.2, "struck"), (0.5, "on his knees"), (0.9, "dazed"))
c.clip("Stun", 1.4, (0, "dazed"), (0.7, "dazed, swaying"), (1.4, "dazed"), loops=True)

# He cuts the candlestick from his hands, and then puts out the candle on his head.
c.pose("disarmed", "on his knees", lean=-18, nod=-30, front_arm=(150, 190), back_arm=(80, 130), candlestick=190)
c.pose("pleading", "on his knees", lean=2, nod=-24, front_arm=(-20, -10), back_arm=(70, 140), candlestick=200)
c.pose("beheaded", "pleading", lean=-14, nod=-80, show={"head": {"at": [-0.4, 0.5]}})
c.pose("headless", **SUPINE, candlestick=182, show={"head": {"at": [0, 0.8]}})
c.pose("gone headless", "headless", show={"head": {"at": [0, 0.8]}, **GONE})
c.clip("Executed", 2.9, (0, "dazed"), (0.4, "dazed"), (0.55, "disarmed"), (0.8, "disarmed"), (1.1, "pleading"), (1.55, "pleading"), (1.7, "beheaded"),
       (2.1, "headless"), (2.6, "headless"), (2.9, "gone headless"))
finisher("enemies/acolyte", voice="event:/SFX/Enemies/Acolyte/Death", blows=[(0.45, -0.5, 1.2), (1.56, 0, 1.6)], events=[(1.5, "ShowArc", -1.3, 1.3, 1.7)],
         keys=[(0, "stand", -2), (0.2, "low across", -2), (0.37, "low across", -1.95), (0.45, "cut up", -1.8), (0.7, "cut up held", -1.8), (1.05, "wound round", -1.7),
               (1.46, "wound round", -1.75), (1.56, "cut across", -1.5), (1.7, "cut across through", -1.5), (2.5, "cut across held", -1.5), (2.9, "stand", -1.5)])

c.write(execution=["Stun", "Executed"])
