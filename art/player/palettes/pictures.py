"""The pilgrim's skins. A palette is two rows: the colours that he is drawn in, and below each what it becomes."""
import numpy

import preview
from paint import BONE, CLOTH, FLAME, GOLD, INK, IRON, LEATHER, LINEN, RED, SKIN, Picture, colour

RAMPS = {"cloth": CLOTH, "iron": IRON, "leather": LEATHER, "red": RED, "gold": GOLD, "skin": SKIN, "linen": LINEN,
         "bone": BONE, "flame": FLAME[1:], "ink": [INK]}
POCKET = ("1c3820", "b4cc6c")

# Each ramp that changes, by its darkest and its lightest colour.
SKINS = {
    "default": {},
    "backer": {"cloth": ("101c30", "4a6c98"), "red": ("4a4a58", "f0f0e8")},
    "deluxe": {"cloth": ("22101e", "7a3c6c"), "red": ("4d2c14", "ffe49a"), "iron": ("3a2410", "fff0c0")},
    "alms": {"cloth": ("2a2016", "9a8058"), "red": ("2c3018", "90a058"), "gold": ("30241c", "a89078")},
    "bossrush": {"cloth": ("28080c", "962c2c"), "red": ("14121a", "6b6478")},
    "bossrush_s": {"cloth": ("4a4650", "f4f0e4"), "red": ("4d2c14", "ffd060"), "leather": ("3a3034", "b8a888")},
    "konami": {"cloth": ("08241c", "349870"), "red": ("40104c", "f070e0"), "flame": ("30b0e0", "e0ffff")},
    "demake": {"cloth": ("18186c", "6080ff"), "red": ("902000", "ffa020"), "iron": ("303050", "ffffff")},
    "gameboy": {"cloth": ("14281a", "5c8840"), "red": ("406830", "d8e898"),
                **{name: POCKET for name in ("iron", "leather", "gold", "skin", "linen", "bone")}, "flame": ("90b058", "e8f4b0")},
    "pe01": {"cloth": ("24222a", "8c8884"), "red": ("101c3c", "58a0f0"), "flame": ("3868e0", "d8f0ff")},
    "pe02": {"cloth": ("0e080a", "3c2024"), "iron": ("2c080c", "f08870"), "gold": ("3d0b14", "ea5136")},
    "pe03": {"cloth": ("141c14", "54684c"), "red": ("28143c", "a878e0"), "flame": ("8848d0", "f4e0ff")},
}


def pairs(changes):
    for name, ramp in RAMPS.items():
        for step, tone in enumerate(ramp):
            own = numpy.array(colour(tone), float)
            dark, light = (numpy.array(colour(end), float) for end in changes[name]) if name in changes else (own, own)
            yield own, dark + (light - dark) * step / max(len(ramp) - 1, 1)


def standing():
    """The figure at rest. It is drawn on black and on white, and what differs is see-through."""
    clips = preview.read(preview.CONTENT / "clips/player/zerizazu.json")
    pose = {part: {key: preview.value(keys, 0, False) for key, keys in properties.items()}
            for part, properties in preview.tracks(clips["clips"]["Idle"], clips.get("poses", {})).items()}
    black, white = numpy.zeros((80, 80, 3)), numpy.full((80, 80, 3), 255.0)
    for ground in (black, white):
        preview.Figure("player/zerizazu").draw(ground, 32, 78, pose)
    return numpy.dstack([black, numpy.where((white - black).max(axis=2) < 64, 255, 0)])


def draw():
    figure = standing()
    for name, changes in SKINS.items():
        own, new = (numpy.array(row) for row in zip(*pairs(changes)))
        palette, portrait = Picture(len(own), 2), Picture(80, 80)
        palette.pixels[:] = numpy.array([own, new]).round()
        palette.save("player/palettes/" + name)
        nearest = ((figure[:, :, None, :3] - own[:, :3]) ** 2).sum(axis=3).argmin(axis=2)
        portrait.pixels[:] = (figure + (new - own)[nearest]).clip(0, 255).round()
        portrait.save("player/palettes/" + name + "-preview")
