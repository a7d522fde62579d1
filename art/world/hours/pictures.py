"""Later hours over three zones, for the rooms that lie deepest in them: dusk over the tannery, night over the foundry, and the end
of the storm over the lofts."""
import numpy

import scenery
from paint import colour
from world.foundry.pictures import gantries, stacks
from world.lofts.pictures import drying_lines, roofs
from world.tannery.pictures import racks, sheds


def tinted(picture, tone):
    picture.pixels[..., :3] = picture.pixels[..., :3] * (numpy.array(colour(tone)[:3]) / 255)
    return picture


def dusk():
    p = scenery.sky(((0, "2a2220"), (40, "40302a"), (80, "604832"), (116, "8c683c"), (150, "b48c4a"), (182, "d6ae62"), (210, "eacb80")))
    p.disc(410, 176, 34, "f6e2a4")
    for x, y, width in ((140, 64, 240), (500, 96, 220), (330, 150, 200)):
        scenery.cloud(p, x, y, width, ("2c211d", "a07848"))
    return p


def night():
    p = scenery.sky(((0, "0c0e1a"), (50, "141626"), (96, "221c32"), (136, "3c2034"), (172, "6a2a30"), (204, "a0402a"), (236, "c05c2c"), (324, "84341e")))
    x, y = p.grid()
    p.fill(((x - 452) ** 2 + (y - 60) ** 2 < 400) & ((x - 444) ** 2 + (y - 54) ** 2 > 324), "c8b4a8")  # a waning moon
    for x, y, width in ((150, 96, 240), (520, 140, 220)):
        scenery.cloud(p, x, y, width, ("100d1a", "7c3430"))
    return p


def storm_passed():
    p = scenery.sky(((0, "302c4c"), (44, "443c60"), (88, "665276"), (128, "8e6c84"), (164, "b88890"), (196, "d8a89c"), (222, "eac6ae")))
    for x, y, width in ((130, 60, 260), (440, 34, 260), (540, 112, 200), (300, 140, 180)):
        scenery.cloud(p, x, y, width, ("2e2a4a", "b8848e"))
    return p


def draw():
    for hour, pictures in {"tannery/dusk": (dusk(), tinted(sheds(), "ffc898"), tinted(racks(), "f0b890")),
                           "foundry/night": (night(), tinted(stacks(), "a890c8"), tinted(gantries(), "9880b0")),
                           "lofts/rose": (storm_passed(), tinted(roofs(), "ffc8c0"), tinted(drying_lines(), "f0b8b8"))}.items():
        for layer, picture in zip(("sky", "far-buildings", "near-arcade"), pictures):
            picture.save(f"world/{hour}/{layer}", pivot=[0, 1])
