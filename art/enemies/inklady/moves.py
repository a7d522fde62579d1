import ladies

c = ladies.clips("enemies/inklady")
c.pose("dipping", "floating", roll=10, arm=175, head=18)
c.pose("writing", "floating", roll=-4, arm=84, head=-10)
c.pose("scratching", "writing", hips=(-1, 0), arm=90)
c.clip("Attack", 0.55, (0, "floating"), (0.15, "dipping"), (0.42, "dipping"), (0.55, "writing"))
c.clip("Firing", 0.16, (0, "writing"), (0.08, "scratching"), (0.16, "writing"), loops=True)
c.clip("Recover", 0.3, (0, "writing"), (0.3, "floating"))
c.write()
