"""The moves of the wheel carrier: he drags himself along under his wheel, and brings it down on people."""
from finisher import finisher
from rig import Clips

c = Clips("enemies/wheelcarrier", weapon="wheel", zoom=1.5)
c.pose("stand", hips=(0, 26), lean=14, nod=20, front_foot=(-8, 0, 0), back_foot=(9, 0, 0), front_arm=(20, 60), back_arm=(20, 64), wheel=0)
c.pose("breathing", "stand", hips=(0, 25.5), lean=17, nod=25, front_arm=(18, 56), back_arm=(16, 58))
c.clip("Idle", 2.2, (0, "stand"), (1.1, "breathing"), (2.2, "stand"), loops=True)

c.pose("step 1", "stand", hips=(0, 25), lean=20, front_foot=(10, 0, 8), back_foot=(-10, 1, -25), front_arm=(14, 54), back_arm=(30, 70), wheel=-20)
c.pose("step 2", "stand", hips=(0, 27), lean=16, front_foot=(0, 0, 0), back_foot=(1, 4, -8), wheel=-60)
c.pose("step 3", "step 1", front_foot=(-10, 1, -25), back_foot=(10, 0, 8), front_arm=(28, 66), back_arm=(14, 56), wheel=-100)
c.pose("step 4", "step 2", front_foot=(1, 4, -8), back_foot=(0, 0, 0), wheel=-140)
c.pose("step 5", "step 1", wheel=-180)
c.clip("Walk", 1.1, (0, "step 1"), (0.275, "step 2"), (0.55, "step 3"), (0.825, "step 4"), (1.1, "step 5"), loops=True)

c.pose("gathering", "stand", hips=(-3, 23), lean=-4, nod=0, front_arm=(-30, 10), back_arm=(20, 50), wheel=30)
c.pose("gathered", "gathering", hips=(-4, 22), lean=-10, front_arm=(-60, -30), back_arm=(40, 80), wheel=60)
c.pose("overhead", "gathering", hips=(0, 27), lean=-14, nod=-20, front_arm=(170, 190), back_arm=(150, 185), wheel=-60)
c.pose("held high", "overhead", hips=(-1, 26), lean=-18, front_arm=(176, 200), back_arm=(156, 192), wheel=-70)
c.pose("down", "gathering", hips=(5, 18), lean=46, nod=20, front_foot=(-9, 0, 0), back_foot=(14, 0, 0), front_arm=(64, 72), back_arm=(60, 70), wheel=-200)
c.pose("still down", "down", hips=(5, 17.5), lean=48, wheel=-204)
c.pose("heaving", "down", hips=(1, 21), lean=34, nod=30, front_arm=(30, 50), back_arm=(30, 50), wheel=-270)
c.pose("swung out", "stand", wheel=-360)
c.clip("Attack", 1.7, (0, "stand"), (0.12, "gathering"), (0.4, "gathered"), (0.7, "overhead"), (0.85, "held high"), (0.97, "down"),
       (1.3, "still down"), (1.5, "heaving"), (1.7, "swung out"))

c.pose("struck", "stand", hips=(-5, 25), lean=-20, nod=-24, front_arm=(-30, 0), back_arm=(60, 110), wheel=20)
c.pose("reeling", "struck", hips=(-4, 21), lean=30, nod=44, front_arm=(6, 20), back_arm=(0, 20), wheel=50)
c.pose("reeling on", "reeling", lean=22, nod=34, front_arm=(10, 24), wheel=44)
c.clip("Parry", 1.1, (0, "struck"), (0.2, "struck"), (0.45, "reeling"), (0.75, "reeling on"), (1.1, "reeling"))

c.pose("on his knees", rests=True, hips=(-2, 15), lean=10, nod=10, front_leg=(0, -92, -92), back_leg=(6, -90, -90), front_arm=(30, 40), back_arm=(30, 50), wheel=40)
c.pose("under the wheel", rests=True, hips=(4, 6), roll=-80, lean=86, nod=92, front_leg=(-88, -92, -100), back_leg=(-80, -96, -100), front_arm=(80, 92), back_arm=(96, 92),
       wheel=100)
c.pose("gone", "under the wheel", show={"hips": {"alpha": 0}})
c.clip("Death", 2, (0, "struck"), (0.15, "struck"), (0.5, "on his knees"), (0.95, "on his knees"), (1.25, "under the wheel"), (1.65, "under the wheel"),
       (2, "gone"))

c.pose("dazed", "on his knees", lean=36, nod=56, front_arm=(44, 76), back_arm=(20, 50))
c.pose("dazed, swaying", "dazed", lean=29, nod=42, front_arm=(44, 70), wheel=34)
c.clip("Stun", 1.5, (0, "dazed"), (0.75, "dazed, swaying"), (1.5, "dazed"), loops=True)

# He knocks the wheel aside, leaps onto the bowed back and drives the sword through it.
c.pose("wheel knocked up", "on his knees", lean=-16, nod=-30, front_arm=(130, 170), back_arm=(40, 80), wheel=140)
c.pose("on all fours", "on his knees", hips=(-8, 15), lean=76, nod=80, front_arm=(80, 100), back_arm=(50, 80), wheel=200)
c.pose("pinned", "under the wheel", hips=(-10, 6), nod=50, front_arm=(100, 130), wheel=220)
c.pose("still", "pinned", nod=92, wheel=230)
c.pose("gone when pinned", "still", show={"hips": {"alpha": 0}})
c.clip("Executed", 3.2, (0, "dazed"), (0.38, "dazed"), (0.55, "wheel knocked up"), (0.8, "wheel knocked up"), (1.25, "on all fours"), (1.72, "on all fours"),
       (1.85, "pinned"), (2.3, "pinned"), (2.5, "still"), (2.9, "still"), (3.2, "gone when pinned"))
finisher("enemies/wheelcarrier", voice="event:/SFX/Enemies/WheelCarrier/Death", blows=[(0.42, -0.6, 1.1), (1.76, -0.2, 0.9)], events=[(1.85, "ShowSlam", -0.2)],
         keys=[(0, "stand", -2.5), (0.2, "low across", -2.5), (0.34, "low across", -2.45), (0.42, "cut up", -2.3), (0.6, "cut up through", -2.3),
               (0.85, "landed", -2.4), (1.05, "raised higher", -2, 1.4), (1.35, "turning the blade down", -0.9, 2.3), (1.62, "blade down high", -0.75, 2.1),
               (1.76, "driven in", -0.85, 0.85), (1.86, "driven in", -0.85, 0.4), (2.5, "driven in, held", -0.85, 0.4), (2.75, "raised higher", -1.3, 0.7),
               (2.95, "landed", -1.7), (3.2, "stand", -1.7)])

c.write(execution=["Stun", "Executed"])
