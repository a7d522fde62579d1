"""The moves of the axe roller: he lobs a cleaver, and curls up under his hide to roll."""
from finisher import finisher
from gaits import KNEELING, PRONE, SUPINE, TOPPLING
from rig import Clips


def shown(body=1, ball=0, cleaver=1, bristle=1):
    return {"hips": {"alpha": body}, "ball": {"alpha": ball}, "cleaver": {"alpha": cleaver}, "mantle": {"scale": [bristle, bristle]}}


c = Clips("enemies/axeroller", weapon="cleaver")
c.pose("stand", hips=(0, 24), lean=26, nod=8, front_foot=(-8, 0, 0), back_foot=(8, 0, 0), front_arm=(10, 60), back_arm=(20, 40), cleaver=10, ball=0, show=shown())
c.pose("breathing", "stand", hips=(0, 23), lean=30, nod=14, front_arm=(6, 52), cleaver=0)
c.clip("Idle", 1.6, (0, "stand"), (0.8, "breathing"), (1.6, "stand"), loops=True)

c.pose("raising", "stand", hips=(-2, 26), lean=-6, nod=-24, front_arm=(150, 200), back_arm=(60, 90), cleaver=130)
c.pose("raised", "raising", hips=(-4, 25), lean=-16, front_arm=(190, 235), cleaver=170)
c.pose("thrown", "stand", hips=(3, 24), lean=30, nod=-10, front_arm=(125, 125), back_arm=(-30, 0), cleaver=40, show=shown(cleaver=0))
c.pose("letting go", "raised", front_arm=(165, 175), cleaver=100)
c.pose("reaching back", "stand", front_arm=(-40, -20), cleaver=-90, show=shown(cleaver=0))
c.clip("Attack", 0.95, (0, "stand"), (0.2, "raising"), (0.45, "raised"), (0.5, "letting go"), (0.54, "thrown"), (0.66, "thrown"), (0.8, "reaching back"), (0.95, "stand"))

c.pose("bristling", "stand", hips=(-3, 15), lean=56, nod=40, front_arm=(0, 30), back_arm=(10, 30), cleaver=0, show=shown(bristle=1.2))
c.pose("curled", "bristling", hips=(-8, 13), lean=84, nod=110, show=shown(bristle=1.1))
c.pose("ball", "curled", show=shown(0, 1))
c.pose("ball, rocked back", "ball", ball=45)
c.pose("ball, a quarter on", "ball", ball=-90)
c.clip("Curl", 0.55, (0, "stand"), (0.15, "bristling"), (0.28, "curled"), (0.32, "ball"), (0.48, "ball, rocked back"), (0.55, "ball"))
c.clip("Roll", 0.14, (0, "ball"), (0.14, "ball, a quarter on"), loops=True)
c.clip("Uncurl", 0.45, (0, "ball"), (0.05, "curled"), (0.2, "bristling"), (0.45, "stand"))

c.pose("struck", "stand", hips=(-4, 24), lean=-14, nod=-30, front_arm=(60, 110), back_arm=(70, 120), cleaver=80)
c.clip("Hurt", 0.55, (0, "struck"), (0.25, "struck"), (0.55, "stand"))

c.pose("on his knees", "stand", **KNEELING, lean=20, nod=30, front_arm=(10, 20), cleaver=-20)
c.pose("under his hide", "stand", **PRONE, cleaver=0)
c.pose("gone", "under his hide", show=shown(0))
c.clip("Death", 1.8, (0, "struck"), (0.15, "struck"), (0.45, "on his knees"), (0.75, "on his knees"), (1, "under his hide"), (1.45, "under his hide"), (1.8, "gone"))

c.pose("dazed", "on his knees", lean=40, nod=56)
c.pose("dazed, swaying", "dazed", lean=32, nod=42)
c.clip("Stun", 1.5, (0, "dazed"), (0.75, "dazed, swaying"), (1.5, "dazed"), loops=True)

# The pilgrim turns him over with a cut from below, since only his belly is bare.
c.pose("toppling", "stand", **TOPPLING, cleaver=120)
c.pose("on his back", "stand", **{**SUPINE, "hips": (8, 14)}, cleaver=150)
c.pose("run through", "on his back", nod=-40, front_arm=(160, 190), back_arm=(150, 170), front_leg=(150, 110, 100))
c.pose("gone on his back", "on his back", show=shown(0))
c.clip("Executed", 3, (0, "dazed"), (0.38, "dazed"), (0.6, "toppling"), (0.9, "on his back"), (1.55, "on his back"), (1.65, "run through"), (2.1, "run through"),
       (2.35, "on his back"), (2.7, "on his back"), (3, "gone on his back"))
finisher("enemies/axeroller", voice="event:/SFX/Enemies/AxeRoller/Death", blows=[(0.42, -0.4, 0.9), (1.58, 0, 0.6)],
         keys=[(0, "stand", -1.9), (0.2, "low across", -1.9), (0.34, "low across", -1.85), (0.42, "cut up", -1.6), (0.65, "cut up through", -1.6),
               (0.85, "landed", -1.7), (1.05, "raised higher", -1.4, 1.3), (1.3, "turning the blade down", -0.8, 2), (1.46, "blade down high", -0.55, 1.8),
               (1.58, "driven in", -0.55, 0.5), (2.3, "driven in, held", -0.55, 0.45), (2.55, "raised higher", -1.1, 0.8), (2.75, "landed", -1.6), (3, "stand", -1.6)])

c.write(execution=["Stun", "Executed"])
