"""The moves of the roller: he peers out of his cask, blows a nail, and pulls everything in to roll."""
from finisher import finisher
from rig import Clips


def shown(head=(0, 0), boots=0, pipe=1, puffed=False, size=1, alpha=1):
    """The head's step from its rest and how far the boots are pulled in, in units."""
    return {"head": {"at": list(head), "picture": "head-puffed" if puffed else "", "scale": [size, size]}, "pipe": {"scale": [pipe, 1]},
            "boot-front": {"at": [0, boots]}, "boot-back": {"at": [0, boots]}, "hips": {"alpha": alpha}}


c = Clips("enemies/roller", weapon="cask")
c.pose("stand", hips=(0, 21), cask=0, pipe=40, boot_front=0, boot_back=0, show=shown((0, -0.12), pipe=0.7))
c.pose("peering", "stand", nod=8, cask=-5, pipe=30, show=shown((0.03, -0.04), pipe=0.7))
c.clip("Idle", 1.8, (0, "stand"), (0.9, "peering"), (1.8, "stand"), loops=True)

c.pose("breathing in", "stand", nod=-22, cask=16, pipe=20, show=shown((-0.14, 0.14), puffed=True, size=1.15))
c.pose("aiming", "breathing in", nod=0, pipe=0, show=shown((-0.08, -0.1), pipe=1.1, puffed=True, size=1.25))
c.pose("blowing", "stand", nod=6, cask=-16, pipe=0, show=shown((0.16, -0.14), pipe=1.1))
c.clip("Attack", 1.1, (0, "stand"), (0.12, "breathing in"), (0.5, "aiming"), (0.58, "blowing"), (0.8, "blowing"), (1.1, "stand"))

c.pose("shut", "stand", hips=(0, 16), show=shown((0, -0.6), 0.32, 0.1, size=0.6))
c.pose("shut, once round", "shut", cask=-360)
c.clip("Duck", 0.1, (0, "stand"), (0.1, "shut"))
c.clip("Roll", 0.45, (0, "shut"), (0.45, "shut, once round"), loops=True)
c.pose("giddy", "stand", nod=-16, cask=14, show=shown((-0.05, 0.1), pipe=0.7))
c.clip("Emerge", 0.4, (0, "shut"), (0.15, "giddy"), (0.4, "stand"))

c.pose("struck", "stand", nod=-40, cask=30, pipe=80, boot_front=40, show=shown((-0.15, 0.2)))
c.pose("spilt", "stand", hips=(-6, 16), nod=110, cask=80, pipe=-10, boot_front=-100, boot_back=-120, show=shown((0.45, -0.55), 0.1))
c.pose("gone", "spilt", show=shown((0.45, -0.55), 0.1, alpha=0))
c.clip("Death", 1.4, (0, "struck"), (0.15, "struck"), (0.5, "spilt"), (1.05, "spilt"), (1.4, "gone"))

c.pose("dazed", "stand", hips=(0, 17), nod=50, cask=-20, pipe=-70, boot_front=60, boot_back=80, show=shown((0.15, -0.05), 0.12, 0.7))
c.pose("dazed, swaying", "dazed", nod=30, cask=-8)
c.clip("Stun", 1.4, (0, "dazed"), (0.7, "dazed, swaying"), (1.4, "dazed"), loops=True)

# The cooper hides; the pilgrim leaps onto the cask and drives the sword through it.
c.pose("trembling", "shut", hips=(1, 16), cask=-10)
c.pose("pierced", "shut", hips=(0, 15), cask=6, nod=100, pipe=-20, boot_front=-110, boot_back=-90, show=shown((0.45, -0.5), 0.05))
c.pose("limp", "pierced", nod=130, boot_front=-70, boot_back=-50)
c.pose("gone when pierced", "limp", show=shown((0.45, -0.5), 0.05, alpha=0))
c.clip("Executed", 2.6, (0, "dazed"), (0.2, "giddy"), (0.35, "shut"), (0.55, "trembling"), (0.75, "shut"), (0.95, "trembling"), (1.15, "shut"),
       (1.22, "pierced"), (1.6, "pierced"), (1.9, "limp"), (2.3, "limp"), (2.6, "gone when pierced"))
finisher("enemies/roller", voice="event:/SFX/Enemies/Roller/Death", blows=[(1.18, -0.1, 0.8)],
         keys=[(0, "stand", -1.8), (0.25, "landed", -1.8), (0.5, "raised higher", -1.5, 1.4), (0.8, "turning the blade down", -0.8, 2.3),
               (1.05, "blade down high", -0.55, 2.1), (1.18, "driven in", -0.55, 0.85), (1.9, "driven in, held", -0.55, 0.8),
               (2.15, "raised higher", -1.1, 1), (2.35, "landed", -1.5), (2.6, "stand", -1.5)])

c.write(execution=["Stun", "Executed"])
