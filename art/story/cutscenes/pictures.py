"""Two pictures of the opening, as the credits show them."""
import preview
from ui.title import pictures_scenes as title

def layered(sky, *layers):
    """Pictures over a sky, each with the place of its upper left corner."""
    for picture, x, y in layers:
        rows, columns = slice(max(y, 0), min(y + picture.height, 360)), slice(max(x, 0), min(x + picture.width, 640))
        part = picture.pixels[rows.start - y:rows.stop - y, columns.start - x:columns.stop - x]
        there = part[..., 3] > 0
        sky.pixels[rows, columns][there] = part[there]
    return sky


def bell():
    """It hangs still over the town."""
    return layered(title.bell_sky(), (title.bell_far(), -60, 145), (title.belfry_arch(), 220, -9),
                   (title.great_bell(214, 250, title.VERDIGRIS, 3.2), 323, 11), (title.bell_near(), -60, 140))


def risen():
    """He kneels among the swords, and his candles burn."""
    near, before = title.hill_near()
    p = layered(title.hill_sky(), (title.hill_far(), -60, 267 - 170), (title.hill_mid(), -60, 318 - 170), (near, -60, 140))
    clips = preview.read(preview.CONTENT / "clips/story/pilgrim-near.json")
    pose = {part: {key: preview.value(keys, 0, False) for key, keys in properties.items()}
            for part, properties in preview.tracks(clips["clips"]["Kneeling"], clips["poses"]).items()}
    picture = p.pixels[..., :3].astype(float)
    preview.Figure("story/pilgrim-near").draw(picture, 413, 298, pose)
    p.pixels[..., :3] = picture.round()
    return layered(p, (before, -60, 140))


def draw():
    for name, picture in (("bell", bell()), ("risen", risen())):
        picture.save("story/cutscenes/ash-" + name)
