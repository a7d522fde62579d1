"""The moves of the flagellant: he creeps along bent double, lashes his own back, and runs with the whip trailing."""
from finisher import finisher
from gaits import GONE, KNEELING, PRONE, SITTING, SUPINE, TOPPLING, stride
from rig import Clips

c = Clips("enemies/flagellant", weapon="whip", zoom=1.1)


def whip(handle, middle, end):
    return dict(whip=handle, thong=middle, tails=end)


c.pose("stand", hips=(-2, 25), lean=34, nod=30, front_foot=(-7, 0, 0), back_foot=(6, 0, 0), front_arm=(14, 84), back_arm=(20, 120), **whip(10, -56, -90))
c.pose("breathing", "stand", hips=(-2, 24), lean=39, nod=38)
c.pose("whip raised", "stand", lean=16, nod=0, front_arm=(100, 170), **whip(130, 60, 20))
c.pose("lashing himself", "stand", hips=(-1, 23), lean=30, nod=-20, front_arm=(130, 230), **whip(270, 320, 370))
c.pose("wincing", "lashing himself", lean=44, nod=50, **whip(262, 310, 350))
c.pose("drawing it off", "stand", front_arm=(80, 130), **whip(140, 170, 150))
c.clip("Idle", 2.87, (0, "stand"), (0.7, "breathing"), (1.3, "stand"), (1.65, "whip raised"), (1.8, "lashing himself"), (2.2, "wincing"), (2.5, "drawing it off"),
       (2.87, "stand"), loops=True)
stride(c, "Walk", 0.9, "stand", 10, height=24, swing=(dict(front_arm=(2, 76), **whip(-10, -70, -90)), dict(front_arm=(22, 92))))
c.pose("running", "stand", lean=50, nod=24, front_arm=(-50, -30), back_arm=(60, 130), **whip(-80, -96, -84))
stride(c, "Run", 0.5, "running", 14, lift=9, height=24, swing=(whip(-70, -104, -110), dict(back_arm=(20, 100), **whip(-90, -80, -70))))

c.pose("winding up", "stand", hips=(-4, 26), lean=-6, nod=-6, front_foot=(-10, 0, 0), back_foot=(8, 0, 0), front_arm=(150, 210), back_arm=(60, 90), **whip(230, 290, 330))
c.pose("wound up", "winding up", hips=(-5, 25), lean=-16, front_arm=(170, 230), **whip(256, 320, 350))
c.pose("whip rising", "wound up", lean=14, front_arm=(140, 160), **whip(160, 200, 240))
c.pose("cracking", "stand", hips=(3, 21), lean=44, nod=20, front_foot=(-13, 0, -20), back_foot=(12, 0, 0), front_arm=(84, 86), back_arm=(-40, -10), **whip(88, 90, 94))
c.pose("cracked", "cracking", lean=52, nod=44, front_arm=(50, 56), **whip(64, 80, 90))
c.pose("panting", "cracked", hips=(2, 20), lean=56, nod=54, front_arm=(30, 40))
c.pose("whip hanging", "stand", lean=10, nod=20, front_arm=(90, 160), **whip(20, 0, -10))
c.clip("Attack", 1.7, (0, "stand"), (0.14, "drawing it off"), (0.3, "winding up"), (0.52, "wound up"), (0.58, "whip rising"), (0.64, "cracking"), (0.85, "cracked"),
       (1.3, "panting"), (1.5, "whip hanging"), (1.7, "stand"))

c.pose("struck", "stand", hips=(-5, 25), lean=-14, nod=-30, front_arm=(60, 110), back_arm=(70, 130), **whip(110, 70, 30))
c.clip("Hurt", 0.4, (0, "struck"), (0.15, "struck"), (0.4, "stand"))
c.pose("reeling", "stand", hips=(-5, 21), lean=-4, nod=30, front_arm=(-30, -20), back_arm=(100, 190), **whip(-30, -70, -90))
c.clip("ParryReaction", 1.2, (0, "struck"), (0.25, "struck"), (0.38, "whip hanging"), (0.5, "reeling"), (0.95, "reeling"), (1.2, "stand"))
c.pose("falling", hips=(0, 26), lean=10, nod=20, front_leg=(40, -20, -30), back_leg=(10, -40, -40), front_arm=(130, 160), back_arm=(140, 170), **whip(170, 190, 170))
c.clip("Falling", 0.3, (0, "struck"), (0.3, "falling"))

c.pose("toppling", **TOPPLING, **whip(120, 90, 60))
c.pose("on his back", **SUPINE, **whip(84, 90, 90))
c.pose("sitting", **SITTING, **whip(70, 86, 90))
c.pose("on his knees", **KNEELING, lean=20, nod=30, front_arm=(10, 30), back_arm=(20, 60), **whip(60, 88, 90))
c.clip("Overthrow", 0.8, (0, "struck"), (0.12, "toppling"), (0.35, "on his back"), (0.8, "on his back"))
c.clip("GetUp", 0.6, (0, "on his back"), (0.2, "sitting"), (0.35, "on his knees"), (0.48, "whip hanging"), (0.6, "stand"))

c.pose("thankful", "on his knees", lean=-18, nod=-46, front_arm=(130, 160), back_arm=(140, 170), **whip(60, 10, 0))
c.pose("prone", **PRONE, **whip(88, 90, 90))
c.pose("gone", "prone", show=GONE)
c.clip("Death", 1.7, (0, "struck"), (0.12, "struck"), (0.4, "thankful"), (0.75, "thankful"), (1, "prone"), (1.3, "prone"), (1.6, "gone"))
c.pose("dazed", "on his knees", lean=46, nod=62)
c.pose("dazed, swaying", "dazed", lean=38, nod=48)
c.clip("Stun", 1.1, (0, "dazed"), (0.55, "dazed, swaying"), (1.1, "dazed"), loops=True)
c.clip("Stunt", 1.1, (0, "dazed"), (0.55, "dazed, swaying"), (1.1, "dazed"))

# He gets the three strokes that he has begged for, on his back.
c.pose("bared", "on his knees", lean=72, nod=84, front_arm=(60, 90), back_arm=(70, 90))
c.pose("arching", "bared", lean=52, nod=0)
c.clip("Executed", 3.1, (0, "dazed"), (0.36, "bared"), (0.46, "arching"), (0.8, "bared"), (0.92, "arching"), (1.3, "thankful"), (1.75, "thankful"), (1.9, "prone"),
       (2.8, "prone"), (3.1, "gone"))
finisher("enemies/flagellant", voice="event:/SFX/Enemies/Flagellant/Death", blows=[(0.4, -0.2, 0.9), (0.85, -0.2, 0.9), (1.78, 0, 1.1)], events=[(1.72, "ShowArc", -1.3, 1.2, 1.7)],
         keys=[(0, "stand", -1.8), (0.2, "over the shoulder", -1.8), (0.32, "over the shoulder", -1.8), (0.4, "cut down", -1.7), (0.52, "cut through", -1.7),
               (0.76, "over the shoulder", -1.75), (0.85, "cut down", -1.7), (1, "cut through", -1.7), (1.35, "raised high", -1.7), (1.68, "raised higher", -1.65, 0.3),
               (1.78, "cleaved", -1.6), (2.7, "cleaved, held", -1.6), (3.1, "stand", -1.5)])

c.write(execution=["Stun", "Executed"])
