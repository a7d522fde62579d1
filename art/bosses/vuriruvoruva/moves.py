"""The moves of the elder brother, and of the decoy that plays his intro."""
from rig import Clips

c = Clips("bosses/vuriruvoruva", weapon="mace", ankle=10)
c.pose("stand", hips=(0, 52), lean=4, nod=0, front_foot=(-20, 0, 0), back_foot=(20, 0, 0), front_arm=(-6, 50), back_arm=(20, 40), mace=-22)
c.pose("breathing", "stand", hips=(0, 50), lean=8, nod=8, front_arm=(-8, 48), back_arm=(14, 30), mace=-19)
c.pose("shouldered", "stand", hips=(-4, 48), lean=-8, front_arm=(90, 160), back_arm=(60, 110), mace=130)
c.pose("raised", "stand", hips=(-8, 54), lean=-24, nod=-20, front_arm=(165, 205), back_arm=(140, 190), mace=178)
c.pose("overhead", "raised", hips=(0, 55), lean=0, front_arm=(150, 160), back_arm=(130, 150), mace=95)
c.pose("struck down", "stand", hips=(10, 38), lean=42, nod=30, back_foot=(32, 0, 0), front_arm=(40, 50), back_arm=(20, 40), mace=-8)
c.pose("leaning on it", "struck down", hips=(9, 37), lean=44, nod=44, mace=-6)
c.pose("crouching", "stand", hips=(0, 30), lean=26, nod=-10, front_arm=(-50, -10), back_arm=(-30, 0), mace=10)
c.pose("leaping", "stand", hips=(0, 56), lean=-8, nod=-14, front_leg=(-12, -20, -50), back_leg=(6, -10, -50), front_arm=(100, 150), back_arm=(120, 150), mace=120)
c.pose("tucked", "leaping", hips=(0, 46), lean=10, nod=24, front_leg=(60, -10, 0), back_leg=(76, 10, 0))
c.pose("landed", "crouching", lean=20, nod=26, front_foot=(-28, 0, 0), back_foot=(28, 0, 0), front_arm=(10, 70), back_arm=(50, 40), mace=-6)

for who in ("", "Decoy "):
    c.clip(who + "Idle", 2.4, (0, "stand"), (1.2, "breathing"), (2.4, "stand"), loops=True)
    c.clip(who + "Preparation", 0.8, (0, "stand"), (0.35, "shouldered"), (0.8, "raised"))
    c.clip(who + "Smash", 1.25, (0, "raised"), (0.18, "overhead"), (0.28, "struck down"), (0.85, "leaning on it"), (1.25, "stand"))
    c.clip(who + "Jump", 1.4, (0, "stand"), (0.35, "crouching"), (0.62, "crouching"), (0.75, "leaping"), (1.05, "leaping"), (1.4, "tucked"))
c.clip("Landing", 0.9, (0, "tucked"), (0.1, "landed"), (0.5, "landed"), (0.9, "stand"))

c.pose("howling", "stand", hips=(-6, 54), lean=-22, nod=-34, front_arm=(-30, 10), back_arm=(120, 170), mace=-12)
c.pose("tottering", "howling", hips=(2, 48), lean=16, nod=30, back_arm=(40, 110), mace=-8)
c.pose("sitting", "stand", rests=True, hips=(-14, 20), lean=-10, nod=30, front_leg=(80, 90, 70), back_leg=(92, 86, 80), front_arm=(-6, 30), back_arm=(10, 30), mace=0)
c.pose("on his back", "sitting", rests=True, hips=(-18, 22), roll=60, lean=-82, nod=-96, front_leg=(110, 70, 70), front_arm=(110, 150), back_arm=(170, 200), mace=170)
c.pose("run out", "on his back", hips=(-18, 8), show={"hips": {"alpha": 0, "scale": [0.4, 1]}})
c.clip("Death", 4, (0, "howling"), (0.5, "howling"), (0.9, "tottering"), (1.3, "howling"), (1.7, "sitting"), (2.2, "sitting"), (2.6, "on his back"),
       (3.2, "on his back"), (4, "run out"))
c.write(decoy=["Decoy Idle", "Decoy Preparation", "Decoy Smash", "Decoy Jump"])
