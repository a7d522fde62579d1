"""The moves of the cross crawler: he drags himself along, rears up, and lets the cross fall over his head."""
from finisher import finisher
from gaits import GONE, KNEELING, PRONE, turn_round
from rig import Clips

c = Clips("enemies/crosscrawler", weapon="cross", zoom=1.5)

c.pose("stand", rests=True, hips=(-9, 15), roll=-40, lean=68, nod=50, front_leg=(4, -92, -110), back_leg=(-8, -90, -110), front_arm=(-14, 30), back_arm=(4, 40), cross=20)
c.pose("breathing", "stand", lean=72, nod=66, front_arm=(-24, 42), back_arm=(-6, 50), cross=18)
c.clip("Idle", 2.2, (0, "stand"), (1.1, "breathing"), (2.2, "stand"), loops=True)
c.pose("crawl 1", "stand", front_leg=(-24, -94, -110), back_leg=(24, -90, -110), front_arm=(20, 44), back_arm=(-36, 10), cross=18)
c.pose("crawl 2", "stand", hips=(-9, 16), lean=64, back_arm=(-10, 80), cross=23)
c.pose("crawl 3", "crawl 1", front_leg=(24, -90, -110), back_leg=(-24, -94, -110), front_arm=(-36, 10), back_arm=(20, 44))
c.pose("crawl 4", "stand", hips=(-9, 16), lean=64, front_arm=(-10, 80), cross=23)
c.clip("Walk", 1.2, *((round(0.3 * i, 1), f"crawl {i % 4 + 1}") for i in range(5)), loops=True)
turn_round(c, "TurnAround", 0.8, "stand", lean=40, cross=50)

c.pose("rearing", **{**KNEELING, "hips": (-9, 15)}, roll=0, lean=6, nod=-20, front_arm=(150, 220), back_arm=(140, 210), cross=84)
c.pose("heaving", "stand", lean=34, nod=-10, front_arm=(70, 130), back_arm=(60, 120), cross=56)
c.pose("reared", "rearing", lean=-12, nod=-36, cross=106, show={"cross": {"at": [0, 0.6]}})
c.pose("slammed", "stand", hips=(-2, 14), lean=76, nod=90, front_arm=(60, 96), back_arm=(70, 100), cross=-14, show={"cross": {"at": [0.25, 1.05]}})
c.pose("spent", "slammed", lean=80, nod=104)
c.clip("Attack", 2.4, (0, "stand"), (0.12, "heaving"), (0.45, "rearing"), (0.85, "reared"), (0.97, "slammed"), (1.9, "spent"), (2.4, "stand"))

c.pose("crushed", **{**PRONE, "hips": (-9, 6)}, cross=4)
c.pose("gone", "crushed", show=GONE)
c.clip("Death", 2.2, (0, "stand"), (0.25, "rearing"), (0.7, "reared"), (1, "crushed"), (1.9, "crushed"), (2.2, "gone"))
c.pose("dazed", "stand", lean=84, nod=110, front_arm=(-10, 88), back_arm=(6, 90), cross=10)
c.pose("swaying", "dazed", lean=80, nod=92, cross=13)
c.clip("Stun", 1.8, (0, "dazed"), (0.9, "swaying"), (1.8, "dazed"), loops=True)

# A cut from below sets him upright; a thrust, and the cross does the rest.
c.pose("pierced", "rearing", lean=24, nod=60, front_arm=(30, 60), back_arm=(20, 50), cross=70)
c.clip("Executed", 3.2, (0, "dazed"), (0.5, "dazed"), (0.75, "reared"), (1.45, "rearing"), (1.58, "pierced"), (2.05, "pierced"), (2.3, "crushed"), (2.9, "crushed"), (3.2, "gone"))
finisher("enemies/crosscrawler", voice="event:/SFX/Enemies/CrossCrawler/Death", blows=[(0.55, -0.8, 0.9), (1.55, 0.2, 1.3)],
         events=[(1.5, "ShowThrust", -1.3, 1.1, 2), (2.3, "ShowSlam", -1)],
         keys=[(0, "stand", -2.8), (0.25, "cut through", -2.6), (0.45, "cut through", -2.6), (0.55, "cut up", -2.2), (0.8, "cut up through", -2.2), (1.05, "lunge drawn", -2.2),
               (1.43, "lunge drawn", -2.3), (1.55, "lunging", -1.3), (1.9, "lunging on", -1.3), (2.2, "landed", -3), (3.2, "stand", -3)])

c.write(execution=["Stun", "Executed"])
