"""The landmark of the hall of traps: the hammer that forged the bells' clappers, lifted by the cams of a great wheel."""
import math

from bulk import mass
from paint import Picture
from world.foundry.pictures import bell_outline

IRONWORK = ["32292f", "4a3e45", "5e4f54", "8a6c5e"]
TIMBER = ["342827", "4c3a35", "5f4840", "7c5a46"]
HEAT = ("a03a1c", "d8642a", "f4a04a")


def turned(points, x, y, angle):
    return [(x + a * math.cos(angle) - b * math.sin(angle), y + a * math.sin(angle) + b * math.cos(angle)) for a, b in points]


def draw():
    p = Picture(384, 236)
    for x in (196, 232):  # the post on which the beam rides
        mass(p, [(x - 9, 66), (x + 9, 66), (x + 15, 236), (x - 15, 236)], TIMBER, 4)
    x, y, radius = 316, 146, 62
    for cam in range(6):
        angle = cam * math.pi / 3 + 0.2
        mass(p, turned([(radius - 8, -12), (radius + 20, -5), (radius + 20, 8), (radius - 8, 12)], x, y, angle), IRONWORK, 3)
    p.disc(x, y, radius, IRONWORK[0:1] + IRONWORK[2:])
    p.disc(x, y, radius - 12, "483d41")  # no darker, or whoever stands before it is lost
    for spoke in range(6):
        mass(p, turned([(0, -6), (radius - 8, -5), (radius - 8, 5), (0, 6)], x, y, spoke * math.pi / 3 + 0.2), TIMBER, 3)
    p.disc(x, y, 15, IRONWORK[0:1] + IRONWORK[2:])
    mass(p, [(x - 16, y + 8), (x + 16, y + 8), (x + 26, 236), (x - 26, 236)], IRONWORK, 4)
    tilt = 0.17
    mass(p, turned([(-146, -13), (96, -10), (96, 10), (-146, 13)], 214, 70, tilt), TIMBER, 5)
    for band in (-96, -50, -4, 42, 80):
        mass(p, turned([(band, -15), (band + 9, -15), (band + 9, 15), (band, 15)], 214, 70, tilt), IRONWORK, 2)
    p.disc(214, 70, 12, IRONWORK[0:1] + IRONWORK[2:])
    mass(p, turned([(-190, -36), (-126, -36), (-126, 34), (-134, 62), (-182, 62), (-190, 34)], 214, 70, tilt), IRONWORK, 8)  # its head
    for band in (-30, 26):
        mass(p, turned([(-194, band), (-122, band), (-122, band + 9), (-194, band + 9)], 214, 70, tilt), IRONWORK, 2)
    mass(p, [(10, 174), (104, 174), (94, 192), (82, 204), (96, 236), (18, 236), (32, 204), (20, 192)], IRONWORK, 7)  # the anvil
    p.shape(bell_outline(57, 150, 46, 24), HEAT)
    p.outline().save("world/foundry/trip-hammer", pivot=[0.5, 0])
