"""Rarazod's moves: she floats, reaps, twirls, sings and fades. The fire on her scythe plays the same clips without events."""
from rig import Clips, whirl

c = Clips("bosses/rarazod", weapon="blade", zoom=2)
GONE = {"hips": {"alpha": 0, "scale": [0.3, 1.3]}}
EDGE_UP = {"blade": {"scale": [1, -1]}}
c.pose("float", hips=(0, 27), roll=0, lean=4, nod=6, front_arm=(10, 70), back_arm=(-14, 10), blade=78, veil=0)
c.pose("float on", "float", hips=(0, 29), roll=-5, nod=0, front_arm=(14, 78), back_arm=(-22, 0), blade=82, veil=-10)
c.clip("IDLE", 1.333, (0, "float"), (0.667, "float on"), (1.333, "float"), loops=True)

c.pose("gone", "float", show=GONE)
c.clip("Vanish", 0.6, (0, "float"), (0.15, "float on"), (0.6, "gone"))
c.clip("OUT", 1, (0, "gone"), (1, "gone"), loops=True)
c.clip("Appear", 0.45, (0, "gone"), (0.45, "float"))

c.pose("drawn back", hips=(-4, 26), roll=14, lean=-16, nod=10, front_arm=(160, 200), back_arm=(60, 90), blade=160, veil=8)
c.pose("drawn far", "drawn back", lean=-22, front_arm=(170, 215), blade=175)
c.pose("reaping", hips=(2, 22), roll=-40, lean=44, nod=20, front_arm=(80, 90), back_arm=(-70, -60), blade=70, veil=-60)
c.pose("reaped", "reaping", hips=(2, 23), roll=-50, front_arm=(60, 80), blade=26, veil=-70)
c.clip("SlashHold", 0.75, (0, "float"), (0.2, "drawn back"), (0.75, "drawn far"))
c.clip("SlashStart", 0.1, (0, "drawn far"), (0.1, "reaping"))
c.clip("SLASH", 0.5, (0, "reaping"), (0.12, "reaped"), (0.5, "reaped"))

c.pose("spread", lean=0, nod=-10, front_arm=(40, 50), back_arm=(-100, -110), blade=8, veil=-50)
c.clip("TWIRL", 0.4, *whirl(c, "spread", 0, 0.4, 1), loops=True)

c.pose("dragging", hips=(0, 18), roll=-44, lean=46, nod=14, front_arm=(-40, -50), back_arm=(70, 110), blade=-165, veil=-60, show=EDGE_UP)
c.pose("dragging on", "dragging", hips=(0, 17), roll=-52, blade=-168, veil=-74)
c.pose("rising", hips=(0, 28), roll=8, lean=-12, nod=-24, front_arm=(130, 160), back_arm=(-40, -30), blade=70, veil=6, show=EDGE_UP)
c.clip("RisingStart", 0.4, (0, "float"), (0.25, "dragging"), (0.4, "dragging on"))
c.clip("RisingHold", 0.2, (0, "dragging on"), (0.1, "dragging"), (0.2, "dragging on"), loops=True)
c.clip("Rising", 0.6, (0, "dragging"), (0.25, "rising"), (0.6, "rising"))

c.pose("blurred", "drawn far", show={"hips": {"alpha": 0.35}})
for name, leaves in (("FadeFirst", 0.17), ("FadeNext", 0.27)):
    c.clip(name, 1, (0, "drawn far"), (leaves, "blurred"), (round(leaves + 0.1, 2), "reaped"), (0.8, "reaped"), (1, "drawn back"))
c.clip("FadeTurn", 0.05, (0, "drawn back"), (0.05, "drawn far"))

c.pose("singing", lean=-14, nod=-30, front_arm=(110, 150), back_arm=(-110, -119), blade=92, veil=-14)
c.pose("singing on", "singing", hips=(0, 29), roll=-6, lean=-18, nod=-38, front_arm=(120, 165), veil=-30)
c.clip("CASTING", 1.333, (0, "singing"), (0.667, "singing on"), (1.333, "singing"), loops=True)

c.pose("bowed", hips=(0, 18), roll=-24, lean=34, nod=60, front_arm=(20, 30), back_arm=(10, 20), blade=-14, veil=-8)
c.pose("bowed and gone", "bowed", show=GONE)
c.clip("Death", 4, (0, "singing"), (0.6, "singing on"), (1.4, "singing"), (2.2, "singing on"), (3.4, "bowed"), (4, "bowed"))
c.clip("Release", 1.2, (0, "bowed"), (1.1, "bowed and gone"), (1.2, "bowed and gone"))

c.write()
c.file("bosses/rarazod-fire", c.clips)
