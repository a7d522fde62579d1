"""The hall of traps: behind iron plates run the chains and the weights that work them. Nine units high."""
import random

from paint import moved
from world.foundry.pictures import SOOT
from world.tannery.pictures import bricks

IRON = ("2c262c", "443b42", "50464c", "6c5c5c")
CHAIN = ("2a2428", "5c5054", "786a68")


def wheel(p, x, y, radius, within):
    p.disc(x, y, radius, (IRON[0], "5a4c4c", "7a6860"), within=within)
    p.disc(x, y, radius * 0.68, "3e3438", within=within)
    for way in (0, 1):
        p.shape([(x - radius * (1 - way) - 2 * way, y - radius * way - 2 * (1 - way)), (x + radius * (1 - way) + 2 * way, y - radius * way - 2 * (1 - way)),
                 (x + radius * (1 - way) + 2 * way, y + radius * way + 2 * (1 - way)), (x - radius * (1 - way) - 2 * way, y + radius * way + 2 * (1 - way))], "5a4c4c", within=within)
    p.disc(x, y, radius * 0.25, "7a6860", within=within)


def chain(p, x, top, foot, within):
    for y in range(int(top), int(foot), 8):
        p.box(x - 2, y, 5, 6, CHAIN)
        p.dot(x, y + 2, CHAIN[0])
        p.box(x, y + 6, 1, 3, CHAIN[1])


def draw():
    p, dice = bricks(320, 288, SOOT, 7), random.Random(18)
    for x in (0, 160):
        shaft = p.box(x + 38, 14, 84, 244, "483d41")
        p.fill(shaft & ~moved(shaft, 3, 5), "3a3035")
        for y in range(18, 256, 14):  # the rack
            p.box(x + 112, y, 8, 7, IRON[1:])
        high, low = (52, 176) if x else (66, 132)
        wheel(p, x + 62, 40, 19, shaft)
        wheel(p, x + 96, 78 if x else 208, 13, shaft)
        chain(p, x + 46, 40, high + 60, shaft)
        chain(p, x + 80, 40, low, shaft)
        for at, y, tall in ((x + 46, high + 60, 46), (x + 80, low, 58)):
            p.shape([(at - 4, y), (at + 5, y), (at + 11, y + 10), (at + 11, y + tall), (at - 10, y + tall), (at - 10, y + 10)], ("342b30", "62545a", "84716c"), within=shaft)
            p.box(at - 10, y + tall - 12, 21, 3, "7c4a30")
        for y in (96, 180):  # plates that still cover it
            if dice.random() < 0.5 or y == 96 and x:
                p.box(x + 34, y + 50, 92, 26, IRON[0:3])
                for rivet in range(x + 39, x + 124, 12):
                    p.dot(rivet, y + 54, "80706c")
                    p.dot(rivet, y + 71, "80706c")
        p.box(x + 32, 8, 96, 8, IRON[0:1] + IRON[2:])
        for side in (32, 120):
            p.box(x + side, 8, 8, 254, IRON[0:1] + IRON[2:])
            for y in range(16, 258, 18):
                p.dot(x + side + 4, y, "80706c")
    for x in range(0, 320, 16):  # the rod that couples them all
        p.box(x + 3, 247, 9, 6, IRON[0:1] + IRON[2:])
    p.box(-2, 252, 324, 6, ("2e272c", "574a4c", "7a6862"))
    p.box(-2, 258, 324, 30, ("322930", "40353a", "5e4b48"))
    for x in range(10, 320, 20):
        p.dot(x, 266, "745e58")
    p.save("world/foundry/works-wall", pivot=[0, 1])
