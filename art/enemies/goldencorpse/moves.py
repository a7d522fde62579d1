"""The moves of the golden corpse: he sleeps crouched or at prayer, and walks with his arms out."""
from rig import Clips

c = Clips("enemies/goldencorpse", weapon=None)
c.pose("stand", hips=(0, 29), lean=8, nod=4, front_foot=(4, 0, 0), back_foot=(-5, 0, 0), front_arm=(60, 84), back_arm=(70, 96))
c.pose("swaying", "stand", lean=12, nod=12, front_arm=(54, 76))
c.clip("Idle", 2, (0, "stand"), (1, "swaying"), (2, "stand"), loops=True)

c.pose("step 1", "stand", hips=(0, 28), lean=14, nod=14, front_foot=(10, 0, 0), back_foot=(-10, 0, -20))
c.pose("step 2", "stand", front_foot=(0, 0, 0), back_foot=(-2, 3, -30))
c.pose("step 3", "stand", hips=(0, 28), lean=4, nod=-8, front_foot=(-10, 0, -20), back_foot=(10, 0, 0), front_arm=(70, 96), back_arm=(58, 80))
c.pose("step 4", "stand", front_foot=(-2, 3, -30), back_foot=(0, 0, 0))
c.clip("Walk", 1, *((0.25 * i, f"step {i % 4 + 1}") for i in range(5)), loops=True)

c.pose("crouched", hips=(-5, 9), lean=48, nod=84, front_foot=(5, 0, 0), back_foot=(2, 0, 0), front_arm=(20, 120), back_arm=(30, 130))
c.pose("praying", hips=(0, 16), lean=8, nod=44, front_leg=(8, -90, -90), back_leg=(14, -90, -90), front_arm=(14, 140), back_arm=(10, 146))
c.pose("arching", "stand", lean=-22, nod=-44, front_arm=(130, 160), back_arm=(110, 150))
for number, pose in enumerate(("crouched", "praying")):
    c.pose(pose + ", stirring", pose, nod=-14)
    c.clip(f"Asleep {number}", 1, (0, pose))
    c.clip(f"Awaken {number}", 1.4, (0, pose), (0.15, pose + ", stirring"), (0.5, pose + ", stirring"), (0.95, "arching"), (1.15, "arching"), (1.4, "stand"))
    c.clip(f"Sink {number}", 0.5, (0, "arching"), (0.12, "arching"), (0.5, pose))

c.pose("gone", "crouched", show={"hips": {"alpha": 0}})
c.clip("Death", 1.2, (0, "arching"), (0.4, "crouched"), (0.8, "crouched"), (1.2, "gone"))
c.write()
