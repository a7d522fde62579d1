"""What levels are built of: a monastery under a merciless sun, and in other colours the cold undercroft below it and the
belfry in the first light of a day that nobody asked for."""
import blades
from paint import BONE, FLAME, GOLD, INK, IRON, RED, STONE, WOOD, Picture, colour
from world.monastery import below, distance, things
from world.monastery.stone import WALL

# What the player rides on, fears or uses looks the same in every zone: no zone has a picture of that name.
PLAYED_ON = {"spikes", "bier", "bier-sun", "gate", "door", "door-open", "altar", "lever-base", "lever-handle", "chest-box", "chest-lid", "pickup"}
# What the other places draw themselves, in scripts of their own.
OWN = {"undercroft": {"backdrop", "sky", "far-buildings", "near-arcade"},
       "belfry": {"backdrop", "far-buildings", "near-arcade"}}

# The other places: what becomes of these materials there. All other colours follow by how light they are.
PLACES = {
    "undercroft": [(WALL, "2c3f44 344a4e 395054 425a5c"), (STONE, "0d1418 16222a 22343c 34505a 4f7478 7da098 b9d0b8"), (WOOD, "10141a 1e242c 333a42 51585c 7a8078"),
                   (RED, "1c1040 33206c 5a3cae 9a7be0"), (FLAME, "2c58b0 3fa0c8 8fe0d8 f0fff0")],
    "belfry": [(WALL, "40385a 50466a 584d72 655980"), (STONE, "120f1b 1f1a2c 322a42 4e425c 776478 ab90a0 e2c6c4"), (WOOD, "171220 2a2130 45364a 6a5566 967c88"),
               (RED, "3a2410 6e4516 b07a2a e8b85a"), (FLAME, "a03068 e0708c ffb8a8 fff4e4")]}
LIGHT = {  # from black to white, in equal steps
    "undercroft": ["00040a", "9ef6ff"],
    "belfry": ["0a0814", "2a1f40", "683f68", "b2687e", "e89c90", "fcd0b0", "fff6e0"]}

HANGING = {"hanging-roots", "bell", "banner", "banner-torn", "chain", "lantern", "pillar-capital"}
TILES = {"abyss", "bier", "backdrop", "backdrop-ruined", "sky", "far-buildings", "near-arcade"}


def pivot(name):
    """Things stand on their place or hang from it; what repeats has its upper left corner there."""
    if name == "bier-sun":
        return [0.5, 0.5]
    return [0, 1] if name in TILES else [0.5, 1 if name in HANGING else 0]


def lit(tone, ramp):
    """The colour of the same thing in another light."""
    grey = (0.35 * tone[0] + 0.5 * tone[1] + 0.15 * tone[2]) / 255 * (len(ramp) - 1)
    low, high = colour(ramp[int(grey)]), colour(ramp[min(int(grey) + 1, len(ramp) - 1)])
    return tuple(int(a + (b - a) * (grey % 1)) for a, b in zip(low[:3], high[:3]))


def elsewhere(picture, swaps, ramp):
    found = Picture(picture.width, picture.height)
    flat = picture.pixels.reshape(-1, 4)
    for tone in {tuple(pixel[:3]) for pixel in flat if pixel[3]}:
        swaps.setdefault(tone, lit(tone, ramp))
    found.pixels = picture.pixels.copy()
    found.pixels.reshape(-1, 4)[:, :3] = [swaps.get(tuple(pixel[:3]), (0, 0, 0)) for pixel in flat]
    return found


def draw():
    everything = {**below.pieces(), **things.pieces(), **distance.pieces()}
    for name, picture in everything.items():
        picture.save("world/monastery/" + name, pivot=pivot(name))
    things.mourner().save("world/monastery/mourner", pivot=pivot("mourner"))
    for name, fallen in (("impaled", blades.pilgrim()), ("impaled-remains", blades.remains())):
        fallen.save("world/monastery/" + name, pivot=[0, 0])
    for place, materials in PLACES.items():
        swaps = {colour(tone)[:3]: colour(tone)[:3] for tone in (*GOLD, *BONE, *IRON, INK)}
        for material, tones in materials:
            swaps.update({colour(old)[:3]: colour(new)[:3] for old, new in zip(material, tones.split())})
        for name, picture in everything.items():
            if name not in PLAYED_ON | OWN[place]:
                elsewhere(picture, swaps, LIGHT[place]).save(f"world/{place}/{name}", pivot=pivot(name))
