"""Vododo's moves: he hovers on his toes, melts away and is poured anew. His figure's sword shows only while he holds it."""
from rig import Clips

c = Clips("bosses/vododo", zoom=2)


def shown(sword=0, **hips):
    return {"sword": {"alpha": sword}, "hips": {"alpha": 1, "scale": [1, 1], **hips}}


c.pose("hover", hips=(0, 32), roll=0, lean=0, nod=4, front_leg=(8, -6, -55), back_leg=(0, -22, -65), front_arm=(-14, 10), back_arm=(30, 100), sword=0, stole=-10,
       show=shown())
c.pose("hover high", "hover", hips=(0, 34), nod=-4, front_arm=(-20, 2), back_arm=(36, 110), stole=-20)
c.clip("Idle", 2, (0, "hover"), (1, "hover high"), (2, "hover"), loops=True)
c.pose("rung", "hover", hips=(-3, 32), lean=-14, nod=-30, front_arm=(20, 60), stole=4)
c.pose("ringing", "hover", nod=22)
c.clip("Hurt", 0.4, (0, "rung"), (0.1, "rung"), (0.25, "ringing"), (0.4, "hover"))

c.pose("cold", hips=(0, 15), lean=20, nod=36, front_leg=(10, -92, -92), back_leg=(4, -90, -90), front_arm=(20, 50), back_arm=(10, 40), stole=-40)
c.pose("tolling", "cold", lean=6, nod=-30)
c.pose("spread", "hover", hips=(0, 40), lean=-8, nod=-20, front_arm=(-100, -130), back_arm=(100, 130), stole=-50)
c.pose("spread wide", "spread", hips=(0, 42), nod=24, stole=-36)
c.clip("Asleep", 1, (0, "cold"), (1, "cold"), loops=True)
c.clip("Intro", 3.2, (0, "cold"), (0.3, "cold"), (0.5, "tolling"), (0.9, "cold"), (1.2, "tolling"), (1.9, "spread"), (2.6, "spread wide"), (3.2, "hover"))

c.pose("coiled", hips=(-6, 21), lean=22, nod=10, front_foot=(12, 0, 0), back_foot=(-18, 0, 0), front_arm=(-80, -30), back_arm=(70, 140), stole=-50)
c.pose("coiled tight", "coiled", hips=(-9, 18), lean=32, stole=-64)
c.pose("flying", hips=(-10, 16), roll=-70, lean=78, nod=70, front_leg=(-60, -84, -130), back_leg=(-76, -96, -140), front_arm=(-84, -96), back_arm=(80, 90), stole=-96)
c.pose("flying on", "flying", stole=-84, hips=(-10, 17))
c.clip("Prepare", 0.9, (0, "hover"), (0.18, "coiled"), (0.9, "coiled tight"))
c.clip("Dash", 0.14, (0, "flying"), (0.07, "flying on"), (0.14, "flying"), loops=True)
c.clip("Brake", 0.6, (0, "coiled tight"), (0.3, "coiled"), (0.6, "hover"))

c.pose("melted", "coiled", hips=(0, 6), show=shown(alpha=0, scale=[1.5, 0.2]))
c.pose("poured", "hover", hips=(0, 44), show=shown(alpha=0.2, scale=[0.15, 1.4]))
c.pose("dropping", "hover", hips=(0, 29), front_leg=(2, 0, -80), back_leg=(-2, -2, -80), front_arm=(200, 185), back_arm=(160, 175), stole=-160)
c.pose("landed", "coiled", hips=(0, 14), lean=46, nod=50, front_arm=(10, 10), back_arm=(-70, -100), stole=-90)
c.clip("TeleportOut", 0.35, (0, "coiled"), (0.35, "melted"))
c.clip("TeleportIn", 0.25, (0, "poured"), (0.18, "hover"), (0.25, "hover"))
c.clip("Poised", 0.5, (0, "hover"), (0.15, "hover high"), (0.5, "hover"))
c.clip("Plunge", 0.1, (0, "dropping"), (0.1, "dropping"))
c.clip("Land", 0.9, (0, "landed"), (0.55, "landed"), (0.9, "hover"))

c.pose("arm back", "hover", lean=-14, nod=-14, front_arm=(40, 80), back_arm=(190, 220))
c.pose("arm out", "hover", lean=22, nod=16, front_arm=(-50, -30), back_arm=(90, 90))
c.clip("Throw", 1.4, (0, "hover"), (0.4, "arm back"), (0.5, "arm back"), (0.62, "arm out"), (1.1, "arm out"), (1.4, "hover"))

# On a wall, which is behind him.
c.pose("clinging", hips=(-2, 14), lean=34, nod=10, front_leg=(40, -80, -150), back_leg=(10, -60, -140), front_arm=(-70, -60), back_arm=(70, 90), sword=0, stole=-30,
       show=shown(1))
c.pose("poured on the wall", "clinging", show=shown(0, alpha=0.2, scale=[0.15, 1.4]))
c.pose("aiming", "clinging", lean=20, front_arm=(-84, -76), sword=0)
c.pose("tossed", "clinging", lean=56, nod=30, front_arm=(50, 70), back_arm=(-60, -80), show=shown())
c.pose("spent", "tossed", lean=48, nod=60, front_arm=(10, 20))
c.pose("pulling", "clinging", lean=30, front_arm=(-40, -20), sword=180)
c.pose("reaching", "pulling", show=shown(1, alpha=0.2, scale=[0.15, 1.4]))
c.pose("straining", "pulling", hips=(3, 14), lean=50, nod=40, front_arm=(-50, -40))
c.pose("overhead", "clinging", hips=(0, 18), lean=-10, nod=-20, front_arm=(170, 200), sword=130)
c.pose("cleaving", "clinging", lean=56, nod=40, front_arm=(60, 60), sword=-26)
c.clip("ToWall", 0.25, (0, "poured on the wall"), (0.25, "clinging"))
c.clip("Aim", 0.7, (0, "clinging"), (0.7, "aiming"))
c.clip("Toss", 2.3, (0, "aiming"), (0.18, "aiming"), (0.25, "tossed"), (1, "tossed"), (1.5, "spent"), (2.3, "spent"))
c.clip("ToSword", 0.25, (0, "reaching"), (0.25, "pulling"))
c.clip("Pull", 2.3, (0, "pulling"), (0.5, "straining"), (0.7, "overhead"), (1.02, "overhead"), (1.13, "cleaving"), (2.3, "cleaving"))

c.pose("cracking", "spread", nod=34, lean=8)
c.pose("slag", "cold", hips=(0, 5), show=shown(scale=[1.4, 0.3]))
c.pose("cooled", "slag", hips=(0, 2), show=shown(alpha=0, scale=[1.8, 0.1]))
c.clip("Death", 4.4, (0, "rung"), (0.4, "spread"), (0.7, "cracking"), (1, "spread"), (1.3, "cracking"), (1.6, "spread"), (1.9, "cracking"), (2.2, "cold"), (2.8, "cold"),
       (3.7, "slag"), (4.4, "cooled"))

c.write()
