"""The moves of the nun: she shuffles, and swings the censer over her head."""
from finisher import finisher
from rig import Clips

c = Clips("enemies/nun", weapon="chain")


def shoes(front, back):
    return {"shoe-front": {"at": [front[0], front[1]]}, "shoe-back": {"at": [back[0], back[1]]}}


c.pose("stand", hips=(0, 34), lean=12, nod=10, front_arm=(34, 96), back_arm=(10, 60), chain=0, chain_end=0, censer=0, veil=2)
c.pose("censer back", "stand", hips=(0, 33.5), lean=14, front_arm=(36, 97), chain=-9, chain_end=-13, censer=-10, veil=-2)
c.pose("censer forth", "stand", hips=(0, 33.5), lean=14, nod=13, chain=9, chain_end=13, censer=10, veil=4)
c.clip("Idle", 2.4, (0, "censer back"), (0.6, "stand"), (1.2, "censer forth"), (1.8, "stand"), (2.4, "censer back"), loops=True)

c.pose("step 1", "censer back", hips=(0, 33), lean=16, roll=3, show=shoes((0.22, 0.02), (-0.2, 0.02)))
c.pose("step 2", "stand", hips=(0, 35), lean=14, show=shoes((0, 0), (0, 0.1)))
c.pose("step 3", "censer forth", hips=(0, 33), lean=16, roll=-2, show=shoes((-0.2, 0.02), (0.2, 0.02)))
c.pose("step 4", "stand", hips=(0, 35), lean=14, show=shoes((0, 0.1), (0, 0)))
c.clip("Walk", 1, *((0.25 * i, f"step {i % 4 + 1}") for i in range(5)), loops=True)

# She ends looking the other way; the game then turns her.
c.pose("turning", "stand", hips=(0, 33), lean=4, chain=24, chain_end=34, censer=40, veil=-14, show={"hips": {"scale": [0.35, 1]}})
c.pose("turned half", "turning", show={"hips": {"scale": [-0.35, 1]}})
c.pose("turned", "stand", show={"hips": {"scale": [-1, 1]}})
c.clip("TurnAround", 0.5, (0, "stand"), (0.23, "turning"), (0.25, "turned half"), (0.5, "turned"))

c.pose("gathering", "stand", hips=(-3, 31), lean=-4, nod=-6, front_arm=(-44, -70), back_arm=(50, 90), chain=-84, chain_end=-100,
       censer=-106, veil=10)
c.pose("lifting", "stand", hips=(-2, 34), lean=-8, nod=-10, front_arm=(-20, 0), back_arm=(44, 84), chain=-50, chain_end=-66, censer=-74)
c.pose("gathered", "gathering", hips=(-4, 30), lean=-10, front_arm=(-50, -80), chain=-110, chain_end=-126, censer=-130)
c.pose("overhead", "gathering", hips=(0, 35), lean=0, nod=-10, front_arm=(170, 180), back_arm=(90, 120), chain=-190, chain_end=-170,
       censer=-160, veil=20)
c.pose("cast", "gathering", hips=(5, 30), lean=34, nod=20, front_arm=(92, 90), back_arm=(-20, 10), chain=-268, chain_end=-266,
       censer=-262, veil=-40)
c.pose("cast down", "cast", hips=(5, 29), lean=38, front_arm=(76, 78), chain=-306, chain_end=-296, censer=-290, veil=-20)
c.pose("dragging", "cast down", hips=(3, 33), lean=22, front_arm=(52, 100), chain=-346, chain_end=-338, censer=-330, veil=4)
c.pose("swung out", "stand", chain=-360, chain_end=-360, censer=-360)
c.clip("Attack", 1.5, (0, "stand"), (0.1, "lifting"), (0.3, "gathering"), (0.62, "gathered"), (0.74, "overhead"), (0.84, "cast"), (0.92, "cast down"),
       (1.25, "dragging"), (1.5, "swung out"))

c.pose("struck", "stand", hips=(-5, 33), lean=-14, nod=-20, front_arm=(60, 100), back_arm=(60, 110), chain=40, chain_end=60, censer=70,
       veil=-24)
c.clip("Lower", 0.5, (0, "gathering"), (0.2, "lifting"), (0.5, "stand"))
c.clip("Hurt", 0.35, (0, "struck"), (0.08, "struck"), (0.35, "stand"))
BAREFOOT = {"shoe-front": {"alpha": 0}, "shoe-back": {"alpha": 0}}
KNEELING = {"hips": {"picture": "habit-kneeling"}, **BAREFOOT}
c.pose("dazed", "stand", hips=(0, 24), lean=34, nod=44, front_arm=(10, 20), back_arm=(0, 20), chain=70, chain_end=90, censer=60, veil=6,
       show=KNEELING)
c.pose("dazed, swaying", "dazed", lean=26, nod=30, front_arm=(14, 22), veil=0)
c.clip("Stun", 1.2, (0, "dazed"), (0.6, "dazed, swaying"), (1.2, "dazed"), loops=True)

c.pose("last breath", "struck", hips=(-3, 34), lean=-24, nod=-40, front_arm=(120, 150), back_arm=(110, 150), chain=10, chain_end=0, censer=0)
c.pose("on her knees", "dazed", hips=(-2, 24), lean=-10, nod=-30, front_arm=(60, 100), back_arm=(50, 90), chain=10, chain_end=0, censer=0)
c.pose("sunk", "dazed", hips=(0, 12), lean=66, nod=70, front_arm=(66, 76), back_arm=(62, 80), chain=80, chain_end=86, censer=80, veil=-70,
       show={"hips": {"picture": "habit-heap"}, **BAREFOOT})
c.pose("gone", "sunk", show={"hips": {"picture": "habit-heap", "alpha": 0}, **BAREFOOT})
c.clip("Death", 1.9, (0, "struck"), (0.2, "last breath"), (0.4, "last breath"), (0.6, "on her knees"), (0.85, "on her knees"),
       (1.1, "sunk"), (1.55, "sunk"), (1.9, "gone"))

# He runs her through, lifts her on the blade, and cuts her down as she falls.
c.pose("pierced", "dazed", hips=(-2, 24), lean=52, nod=60, front_arm=(50, 70), back_arm=(40, 70), veil=-30)
c.pose("lifted", "last breath", hips=(6, 72), roll=14, lean=30, nod=50, front_arm=(10, 10), back_arm=(-10, 0), veil=-10)
c.pose("tossed", "last breath", hips=(0, 88), roll=24, chain=60, chain_end=90, censer=100, veil=-60)
c.pose("cut in the air", "last breath", hips=(-4, 46), roll=-20, lean=-40, veil=-80)
c.clip("Executed", 3, (0, "dazed"), (0.45, "dazed, swaying"), (0.52, "pierced"), (0.85, "pierced"), (1.2, "lifted"), (1.5, "tossed"),
       (1.85, "cut in the air"), (2.05, "on her knees"), (2.3, "sunk"), (2.7, "sunk"), (3, "gone"))
finisher("enemies/nun", voice="event:/SFX/Enemies/Nun/Moan", blows=[(0.5, 0.1, 0.9), (1.85, 0.1, 1.6)], events=[(1.8, "ShowArc", -1.2, 1.2, 1.7)],
         keys=[(0, "stand", -1.95), (0.25, "lunge drawn", -2.05), (0.42, "lunge drawn", -2.1), (0.5, "cut across", -1.95), (0.85, "cut across held", -1.9),
               (1.2, "cut up", -1.65), (1.4, "cut up through", -1.65), (1.6, "raised high", -1.75), (1.76, "raised higher", -1.75, 0.2), (1.86, "cleaved", -1.75),
               (2.6, "cleaved, held", -1.75), (3, "stand", -1.5)])

c.write(execution=["Stun", "Executed"])
