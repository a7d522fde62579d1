"""The moves of Zuvoveze. Each attack begins from a pose that no other has: blade low behind her for the upward slash, high
over her head for the downward one, upright before her for the guard."""
from finisher import finisher
from rig import Clips

c = Clips("bosses/zuvoveze", ankle=5)
c.pose("stand", hips=(0, 58), lean=0, nod=4, front_foot=(-10, 0, 0), back_foot=(12, 0, 0), front_arm=(4, 34), back_arm=(-14, 6), sword=-34, veil=-6)
c.pose("breathing", "stand", hips=(0, 56.5), lean=3, nod=8, sword=-32, veil=-14)
c.clip("Idle", 2, (0, "stand"), (1, "breathing"), (2, "stand"), loops=True)
c.pose("poised", "stand", hips=(0, 51), lean=12, nod=0, front_foot=(-18, 0, 0), back_foot=(20, 0, 0), front_arm=(30, 84), back_arm=(-60, -20), sword=8, veil=-26)
c.pose("poised lower", "poised", hips=(0, 49), sword=11, veil=-38)
c.clip("Poised", 1, (0, "poised"), (0.5, "poised lower"), (1, "poised"), loops=True)
c.clip("Stance", 0.1, (0, "poised"), (0.1, "poised lower"))
c.pose("saluting", "stand", nod=16, front_foot=(-4, 0, 0), back_foot=(6, 0, 0), front_arm=(40, 130), sword=90)
c.clip("Salute", 1.5, (0, "stand"), (0.4, "saluting"), (1, "saluting"), (1.15, "poised"), (1.5, "stand"))
c.pose("winded", "stand", hips=(-2, 49), lean=30, nod=44, front_arm=(10, 30), back_arm=(10, 20), sword=-30, veil=-10)
c.clip("Rest", 1.4, (0, "poised"), (0.2, "winded"), (1.1, "winded"), (1.4, "stand"))

c.pose("trailing", "stand", hips=(-6, 40), lean=36, nod=6, front_foot=(-26, 0, 0), back_foot=(20, 0, 0), front_arm=(-50, -66), back_arm=(60, 100), sword=-172, veil=-40)
c.pose("rising", "stand", hips=(8, 48), lean=16, front_foot=(-26, 0, -20), back_foot=(26, 0, 0), front_arm=(60, 80), back_arm=(-40, -10), sword=-6, veil=-70)
c.pose("risen", "rising", hips=(8, 56), lean=-14, nod=-16, front_arm=(140, 165), sword=84, veil=-34)
UP = [(0, "poised"), (0.18, "trailing"), (0.58, "trailing"), (0.66, "rising"), (0.74, "risen")]
c.clip("Upward", 1.5, *UP, (1.25, "risen"), (1.5, "stand"))
c.clip("Upward in combo", 0.95, *UP, (0.95, "risen"))

c.pose("lifted", "stand", hips=(-4, 59), lean=-12, nod=-8, front_foot=(-16, 0, 0), back_foot=(12, 0, 0), front_arm=(165, 195), back_arm=(155, 190), sword=120, veil=2)
c.pose("lifted high", "lifted", lean=-20, front_arm=(178, 215), back_arm=(168, 208), sword=156)
c.pose("cleaving", "rising", hips=(10, 36), lean=46, nod=20, front_foot=(-30, 0, -30), back_foot=(32, 0, 0), front_arm=(36, 54), back_arm=(26, 50), sword=-18, veil=-84)
c.pose("cleaved", "cleaving", nod=36, veil=-44)
DOWN = [(0, "poised"), (0.2, "lifted"), (0.8, "lifted high"), (0.9, "cleaving")]
c.clip("Downward", 1.9, *DOWN, (1.2, "cleaved"), (1.6, "cleaved"), (1.9, "stand"))
c.clip("Downward in combo", 1.2, *DOWN, (1.2, "cleaved"))

c.pose("guarding", "stand", hips=(-4, 49), lean=4, nod=14, front_foot=(-20, 0, 0), back_foot=(18, 0, 0), front_arm=(76, 60), back_arm=(110, 130), sword=92, veil=-20)
c.clip("GUARD", 0.5, (0, "poised"), (0.06, "guarding"), (0.5, "guarding"))


def unseen(pose, width, height):
    c.pose(pose + ", gone", pose, show={"hips": {"alpha": 0, "scale": [width, height]}})
    return pose + ", gone"


def tucked(degrees):
    """Rolled backwards by so much, knees to her chest."""
    c.pose(f"tucked {degrees}", "stand", hips=(0, 52), roll=degrees, lean=24 - degrees, nod=40 - degrees, sword=degrees - 20, veil=degrees - 50,
           front_leg=(degrees + 100, degrees - 20, degrees - 40), back_leg=(degrees + 80, degrees - 36, degrees - 50),
           front_arm=(degrees + 30, degrees + 80), back_arm=(degrees + 20, degrees + 90))
    c.poses[f"tucked {degrees}"]["hips"]["turn"] = degrees  # the rig would take the shorter way round
    return f"tucked {degrees}"


c.clip("Flip", 0.55, *((round(step * 0.11, 2), tucked(step * 72)) for step in range(6)))
c.pose("crouched", "poised", hips=(0, 34), lean=34, sword=-10, veil=-50)
c.clip("Land", 0.25, (0, "crouched"), (0.25, "poised"))
c.pose("aiming down", "stand", hips=(-8, 44), lean=30, nod=30, front_leg=(70, -50, -60), back_leg=(20, -70, -70), front_arm=(-80, 40), back_arm=(60, 56), sword=-37, veil=-100)
c.pose("diving", "aiming down", hips=(-8, 40), roll=-50, lean=74, nod=50, front_leg=(-90, -110, -130), back_leg=(-60, -120, -130), front_arm=(56, 53), back_arm=(-110, -120), veil=-124)
c.clip("Dive", 0.6, (0, "aiming down"), (0.37, "aiming down"), (0.42, "diving"), (0.6, "diving"))

c.clip("BlinkOut", 0.55, (0, "stand"), (0.2, "saluting"), (0.35, "saluting"), (0.55, unseen("saluting", 0.1, 1.4)))
c.clip("HIDDEN", 1, (0, "saluting, gone"), (1, "saluting, gone"), loops=True)
c.clip("BlinkIn", 0.4, (0, "saluting, gone"), (0.15, "saluting"), (0.4, "stand"))
c.pose("skimming", "cleaving", hips=(4, 26), lean=66, nod=30, front_foot=(-44, 0, -40), front_arm=(80, 90), back_arm=(-90, -100), sword=0, veil=-96)
c.clip("BlinkSlash", 0.7, (0, unseen("trailing", 1.5, 0.6)), (0.04, "trailing"), (0.38, "trailing"), (0.43, "skimming"), (0.7, "skimming"))

c.pose("struck", "stand", hips=(-8, 54), lean=-22, nod=-26, front_arm=(-30, 10), back_arm=(70, 120), sword=-30, veil=16)
c.pose("thrown open", "struck", lean=-30, front_arm=(190, 230), sword=170)
c.clip("HURT", 0.65, (0, "struck"), (0.2, "struck"), (0.45, "winded"), (0.65, "winded"))
c.clip("HURT_RECOVERY", 0.3, (0, "winded"), (0.3, "stand"))
c.clip("Parry", 1.2, (0, "thrown open"), (0.4, "thrown open"), (0.7, "winded"), (1, "winded"), (1.2, "stand"))
c.pose("kneeling", "stand", rests=True, hips=(-2, 32), lean=22, nod=44, front_leg=(0, -90, -90), back_leg=(82, 0, 0), front_arm=(120, 150), back_arm=(20, 50), sword=-86, veil=-12)
c.pose("panting", "kneeling", lean=27, nod=54, veil=-20)
c.clip("HURT_2_KNEELED", 0.25, (0, "winded"), (0.25, "kneeling"))
c.clip("Kneeling", 0.8, (0, "kneeling"), (0.4, "panting"), (0.8, "kneeling"), loops=True)
c.clip("Rise", 0.25, (0, "kneeling"), (0.25, "stand"))

c.pose("bursting", "stand", hips=(0, 60), lean=-16, nod=-40, front_arm=(170, 180), back_arm=(-80, -100), sword=90, veil=-110)
c.clip("Unseal", 2, (0, "winded"), (0.3, "kneeling"), (0.85, "panting"), (1, "bursting"), (1.7, "bursting"), (2, "poised"))
c.clip("Death", 1.6, (0, "crouched"), (0.3, "struck"), (0.7, "winded"), (1.1, "kneeling"), (1.6, "kneeling"))

# He knocks her sword aside, and strikes the ring from her head. She goes up as ash, to come back.
c.clip("Stun", 1.2, (0, "kneeling"), (0.6, "panting"), (1.2, "kneeling"), loops=True)
c.pose("disarmed", "kneeling", lean=-14, nod=-20, front_arm=(-60, -50), sword=-170)
c.pose("offering", "disarmed", lean=-4, nod=-36, back_arm=(-30, -20), veil=-4)
c.clip("Executed", 3.2, (0, "kneeling"), (0.45, "panting"), (0.55, "disarmed"), (1.8, "offering"), (1.9, "disarmed"), (2.3, "offering"), (3.2, unseen("offering", 0.7, 1.3)))
finisher("bosses/zuvoveze", voice="event:/SFX/Bosses/Zuvoveze/Death", blows=[(0.5, -0.4, 1.6), (1.85, 0, 2.6)], events=[(1.8, "ShowArc", -1.4, 2, 1.9)],
         keys=[(0, "stand", -2), (0.3, "lunge drawn", -2.2), (0.5, "cut up", -1.9), (0.9, "cut up through", -1.9), (1.4, "raised high", -1.9),
               (1.72, "raised higher", -1.7, 1.3), (1.9, "cleaved", -1.7, 0.4), (2.05, "cleaved", -1.7), (2.8, "cleaved, held", -1.7), (3.2, "stand", -1.6)])

# With the true heart his blow takes only the ring, and she stands up without it.
for pose in ("disarmed", "kneeling", "stand", "breathing"):
    c.pose(pose + ", free", pose, show={"ring": {"alpha": 0, "scale": [2.5, 2.5]}})
c.clip("Released", 4, (0, "kneeling"), (0.8, "panting"), (1.78, "kneeling"), (2.1, "disarmed, free"), (2.9, "kneeling, free"), (3.7, "stand, free"), (4, "stand, free"))
c.clip("Free", 2, (0, "stand, free"), (1, "breathing, free"), (2, "stand, free"), loops=True)
finisher("bosses/zuvoveze-true", source="bosses/zuvoveze", voice="event:/SFX/Bosses/Zuvoveze/Unseal", blows=[(1.85, 0, 2.8)],
         events=[(1.8, "ShowArc", -1.4, 2.2, 1.9), (1.86, "BWEffect"), (1.9, "Paradinha")],
         keys=[(0, "stand", -2), (0.7, "raised high", -2), (1.4, "raised higher", -2), (1.72, "raised higher", -1.8, 1.5), (1.88, "cut across", -1.8, 1.5),
               (2.15, "cut across held", -2), (3, "cut across held", -2), (3.6, "stand", -2), (4, "stand", -2)])

c.write(execution=["Stun", "Executed", "Released", "Free"])
