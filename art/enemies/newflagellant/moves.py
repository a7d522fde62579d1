"""The moves of the thorn-crowned flagellant: he walks upright, whirls his flail overhead, or crouches and darts in."""
from finisher import finisher
from gaits import GONE, KNEELING, PRONE, SUPINE, TOPPLING, stride
from rig import Clips

c = Clips("enemies/newflagellant", weapon="flail", zoom=1.15)

c.pose("stand", hips=(0, 26.5), lean=4, nod=8, front_foot=(-6, 0, 0), back_foot=(7, 0, 0), front_arm=(10, 80), back_arm=(-10, 20), flail=110, lump=6)
c.pose("breathing", "stand", hips=(0, 25.5), lean=8, nod=16, flail=104, lump=-10)
c.clip("Idle", 1.8, (0, "stand"), (0.9, "breathing"), (1.8, "stand"), loops=True)
stride(c, "Walk", 0.95, "stand", 10, swing=(dict(back_arm=(24, 50), lump=-18), dict(back_arm=(-26, -6), lump=16)))
c.pose("running", "stand", lean=28, nod=14, front_arm=(-40, 0), back_arm=(30, 110), flail=-50, lump=-80)
stride(c, "Run", 0.52, "running", 14, lift=9, height=25, swing=(dict(back_arm=(60, 130), lump=-104, rests=True), dict(back_arm=(-20, 60), lump=-66, rests=True)))
c.pose("slowing", "running", rests=True, hips=(0, 25), lean=22, front_foot=(12, 0, 8), back_foot=(-12, 1, -25))
c.clip("Slowing", 0.12, (0, "slowing"), (0.12, "slowing"))

c.pose("whirling 1", "stand", hips=(-3, 26), lean=-8, nod=-10, front_foot=(-11, 0, 0), back_foot=(9, 0, 0), front_arm=(160, 180), back_arm=(70, 90), flail=170, lump=90)
c.pose("whirling 2", "whirling 1", flail=196, lump=270)
c.pose("whirling 3", "whirling 1", hips=(-5, 25), lean=-18, front_arm=(176, 216), flail=240, lump=310)
c.pose("coming over", "whirling 1", lean=16, front_arm=(140, 150), flail=150, lump=190)
c.pose("smashed", "stand", hips=(4, 19), lean=48, nod=26, front_foot=(-14, 0, -20), back_foot=(13, 0, 0), front_arm=(66, 70), back_arm=(-40, -10), flail=68, lump=76)
c.pose("spent", "smashed", lean=52, nod=46, front_arm=(56, 64), lump=84)
c.clip("Attack", 1.6, (0, "stand"), (0.2, "whirling 1"), (0.34, "whirling 2"), (0.48, "whirling 1"), (0.68, "whirling 3"), (0.76, "coming over"), (0.82, "smashed"),
       (1.25, "spent"), (1.6, "stand"))

c.pose("crouching", "stand", hips=(-5, 16), lean=50, nod=10, front_foot=(-14, 0, -30), back_foot=(7, 0, 0), front_arm=(-70, -60), back_arm=(30, 40), flail=-84, lump=-92)
c.pose("darting", "crouching", hips=(2, 19), lean=60, front_foot=(-20, 4, -50), back_foot=(14, 2, 10), lump=-100)
c.pose("swung up", "stand", hips=(2, 26), lean=-8, nod=-16, front_foot=(-10, 0, -20), back_foot=(10, 0, 0), front_arm=(110, 130), back_arm=(-40, -20), flail=130, lump=116)
c.pose("swung through", "swung up", front_arm=(150, 180), flail=200, lump=270)
c.clip("FastAttack", 1.3, (0, "stand"), (0.18, "crouching"), (0.45, "crouching"), (0.5, "darting"), (0.62, "darting"), (0.72, "swung up"), (0.95, "swung through"), (1.3, "stand"))

c.pose("struck", "stand", hips=(-5, 25), lean=-20, nod=-28, front_arm=(50, 100), back_arm=(60, 110), flail=130, lump=70)
c.pose("doubled up", "stand", hips=(-3, 22), lean=34, nod=44, back_arm=(10, 110), flail=90)
c.clip("HURT", 0.9, (0, "struck"), (0.15, "struck"), (0.45, "doubled up"), (0.9, "stand"))
c.pose("reeling", "doubled up", lean=24, nod=30, front_arm=(0, 20), flail=40, lump=80)
c.pose("reeling on", "reeling", hips=(-4, 21), lean=36, nod=54)
c.clip("Parried", 2, (0, "struck"), (0.3, "struck"), (0.6, "reeling"), (1.1, "reeling on"), (1.6, "reeling"), (2, "stand"))
c.pose("falling", hips=(0, 26), lean=8, nod=20, front_leg=(40, -20, -30), back_leg=(10, -40, -40), front_arm=(120, 150), back_arm=(130, 160), flail=160, lump=180)
c.clip("Falling", 0.25, (0, "struck"), (0.25, "falling"))
c.clip("Landing", 0.3, (0, "doubled up"), (0.3, "stand"))

c.pose("toppling", **TOPPLING, flail=120, lump=80)
c.pose("on his back", **SUPINE, flail=88, lump=96)
c.pose("gone", "on his back", show=GONE)
c.clip("Death", 1.6, (0, "struck"), (0.3, "struck"), (0.5, "toppling"), (0.7, "on his back"), (1.2, "on his back"), (1.55, "gone"))
c.pose("dazed", **KNEELING, lean=24, nod=48, front_arm=(10, 40), back_arm=(0, 20), flail=70, lump=94)
c.pose("dazed, swaying", "dazed", lean=16, nod=32)
c.clip("Stun", 1.3, (0, "dazed"), (0.65, "dazed, swaying"), (1.3, "dazed"), loops=True)

# He hooks the sword into the wreath, drags him down by it, and pins him to the floor.
c.pose("hooked", "dazed", lean=-8, nod=-34, back_arm=(130, 190))
c.pose("dragged down", **PRONE, flail=90, lump=96)
c.pose("pinned", "dragged down", nod=40, lean=72, back_arm=(120, 150))
c.pose("gone when pinned", "dragged down", show=GONE)
c.clip("Executed", 3, (0, "dazed"), (0.36, "dazed"), (0.46, "hooked"), (0.75, "hooked"), (1, "dragged down"), (1.68, "dragged down"), (1.76, "pinned"), (2.1, "pinned"),
       (2.3, "dragged down"), (2.7, "dragged down"), (3, "gone when pinned"))
finisher("enemies/newflagellant", voice="event:/SFX/Enemies/NewFlagellant/Death", blows=[(0.4, -0.2, 1.6), (1.7, -0.4, 0.3)], events=[(1, "ShowSlam", -0.8)],
         keys=[(0, "stand", -1.9), (0.2, "drawn low", -1.9), (0.32, "drawn low", -1.85), (0.4, "cut up", -1.6), (0.75, "cut up held", -1.6), (0.95, "cleaved", -2.3),
               (1.25, "turning the blade down", -1.5, 1.1), (1.58, "blade down high", -1.1, 1.2), (1.7, "driven in", -1.1, 0.1), (2.55, "driven in, held", -1.1, 0.1), (3, "stand", -1.6)])

c.write(execution=["Stun", "Executed"])
