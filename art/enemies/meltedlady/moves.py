import ladies

c = ladies.clips("enemies/meltedlady")
c.pose("drawn back", "floating", roll=10, arm=190, head=20, show={"head": {"scale": [1.25, 1.25]}})
c.pose("flinging", "floating", roll=-8, arm=85, head=-14)
c.clip("Attack", 1.3, (0, "floating"), (0.25, "drawn back"), (0.72, "drawn back"), (0.8, "flinging"), (1, "flinging"), (1.3, "floating"))
c.write()
