"""The clips of a serpent's head, which faces right, and the pilgrim's part in its execution."""
from finisher import finisher
from rig import Clips

c = Clips("bosses/snake")
X, Y = -42, -21


def pose(name, skull, jaw, tongue=None, at=(0, 0), roll=0, blind=False):
    """Skull and jaw are turns. Without a turn of its own the tongue is drawn in."""
    c.pose(name, hips=(X + at[0], Y + at[1]), roll=roll, nod=-skull, jaw=jaw, tongue=tongue or 0, show={
        "head": {"picture": "head-blind" if blind else "head"},
        "tongue": {"scale": [0.3, 0.3] if tongue is None else [1, 1]}, "throat": {"scale": [1, min(1, 0.4 + (skull - jaw) / 60)]}})


pose("shut", 0, 0)
pose("shut, breathing", 2, 1, at=(0, 3))
pose("panting", 12, -8, -12)
pose("panting, low", 9, -11, -20, at=(0, -3))
pose("drawn back", -6, -6, at=(-10, 2), roll=-6)
pose("gaping", 42, -14, -4, at=(-4, 2), roll=8)
pose("gaping wide", 48, -16, 4, at=(-2, 0), roll=10)
pose("snapped", -4, -2, at=(8, -3), roll=-4)
pose("singing", 34, -6, -10, at=(0, 2), roll=12)
pose("singing, trembling", 38, -8, -16, at=(0, 0), roll=14)
pose("hissing", 16, -18, -18, at=(2, -2), roll=-8)
pose("hissing, trembling", 20, -20, -12, at=(0, 0), roll=-6)
pose("screaming", 66, 8, 24, at=(-6, 8), roll=26)
pose("writhing", 14, -24, -30, at=(2, -6), roll=-12, blind=True)

c.clip("Closed", 2, (0, "shut"), (1, "shut, breathing"), (2, "shut"), loops=True)
c.clip("Loll", 0.25, (0, "shut"), (0.25, "panting"))
c.clip("Idle", 1.2, (0, "panting"), (0.6, "panting, low"), (1.2, "panting"), loops=True)
c.clip("Gape", 1.3, (0, "shut"), (0.2, "drawn back"), (0.55, "gaping"), (0.7, "gaping wide"), (1, "gaping"), (1.3, "gaping wide"))
c.clip("Lunge", 0.3, (0, "gaping wide"), (0.15, "gaping"), (0.3, "gaping wide"), loops=True)
c.clip("Snap", 0.45, (0, "gaping wide"), (0.08, "snapped"), (0.2, "snapped"), (0.45, "shut"))
c.clip("Open", 0.4, (0, "shut"), (0.12, "drawn back"), (0.4, "singing"))
c.clip("Cast", 0.4, (0, "singing"), (0.2, "singing, trembling"), (0.4, "singing"), loops=True)
c.clip("Hiss", 0.4, (0, "shut"), (0.15, "singing"), (0.4, "hissing"))
c.clip("Summon", 0.2, (0, "hissing"), (0.1, "hissing, trembling"), (0.2, "hissing"), loops=True)
c.clip("Shut", 0.35, (0, "singing"), (0.2, "snapped"), (0.35, "shut"))
c.clip("Dying", 2, (0, "gaping"), (0.2, "screaming"), (0.6, "writhing"), (0.9, "screaming"), (1.3, "writhing"), (1.6, "screaming"), (2, "writhing"))
c.clip("Last Gape", 0.3, (0, "writhing"), (0.3, "gaping wide"))

# On the ground its nose lies at the origin. He splits its brow.
FALLEN = (-72, 60)
pose("fallen", 4, 0, -2, at=FALLEN, blind=True)
pose("fallen, gasping", 11, 0, 2, at=(-72, 62), blind=True)
pose("struck", 30, 4, 14, at=(-80, 68), roll=8)
pose("slain", -2, 0, -4, at=(-74, 56), blind=True)
c.clip("Stun", 2, (0, "fallen"), (1, "fallen, gasping"), (2, "fallen"), loops=True)
c.clip("Executed", 3, (0, "fallen"), (0.48, "fallen"), (0.6, "struck"), (1.3, "fallen, gasping"), (1.82, "struck"), (1.92, "slain"))
c.clip("Slain", 1, (0, "slain"))
finisher("bosses/snake", voice="event:/SFX/Bosses/Snake/Death", blows=[(0.5, 0.3, 0.9), (1.85, 0.9, 1.6)], events=[(1.8, "ShowArc", -0.7, 1.6, 2.2)],
         keys=[(0, "stand", -1.7), (0.25, "lunge drawn", -2), (0.42, "lunge drawn", -2.05), (0.5, "cut across", -1.5), (0.85, "cut across held", -1.45),
               (1.1, "lunge drawn", -1.6), (1.45, "raised high", -1.4, 1.7), (1.74, "raised higher", -1.1, 2), (1.86, "cleaved", -0.9, 0.3), (1.95, "cleaved", -0.9),
               (2.6, "cleaved, held", -0.9), (3, "stand", -1)])

c.write(execution=["Stun", "Executed", "Slain"])
