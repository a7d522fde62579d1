#!/usr/bin/python3
"""Poses figures by their clips and prints contact sheets, to look at motion without playing the game.

  art/preview player/zerizazu                      every clip, one row of frames each
  art/preview player/zerizazu Run Attack --frames 12 --zoom 3
  art/preview player/zerizazu --black              filled in black: does the pose still read?
  art/preview --pictures world/monastery       all pictures of a folder side by side

The sheet goes to --out (build/preview.png). Limbs are turned at the game's own resolution, as the game does it.
"""
import argparse
import json
import math
import pathlib
import re

import numpy
from PIL import Image, ImageDraw

CONTENT = pathlib.Path(__file__).resolve().parents[2] / "content"
UNIT = 32  # pixels to a world unit


def read(path):
    text = re.sub(r'("(?:\\.|[^"\\])*")|//[^\n]*', lambda found: found[1] or "", path.read_text())
    return json.loads(text)


def figure(name):
    data = read(CONTENT / "figures" / (name + ".json"))
    if "like" in data:
        base = figure(data["like"])
        parts = {part: dict(values) for part, values in base["parts"].items()}
        for part, values in data.get("parts", {}).items():
            parts.setdefault(part, {}).update(values)
        data = {**base, **data, "parts": parts}
    return data


def slope(keys, index, axis):
    """How fast a value passes its key: standing still where it turns back, else no steeper than the gentler side."""
    if index in (0, len(keys) - 1):
        return 0.0
    before, here, after = keys[index - 1:index + 2]
    left = (here[1][axis] - before[1][axis]) / (here[0] - before[0])
    right = (after[1][axis] - here[1][axis]) / (after[0] - here[0])
    if left * right <= 0:
        return 0.0
    return math.copysign(min(2 * abs(left), 2 * abs(right), abs(left + right) / 2), left)


def value(keys, time, loops):
    if not isinstance(keys[0][1][0], (int, float)):  # pictures jump
        return [number for at, number in keys if at <= time + 1e-6 or at == keys[0][0]][-1]
    if loops and len(keys) > 2 and keys[0][1] == keys[-1][1]:  # the way through the seam
        span = keys[-1][0] - keys[0][0]
        keys = [(keys[-2][0] - span, keys[-2][1])] + keys + [(keys[1][0] + span, keys[1][1])]
    if time <= keys[0][0]:
        return keys[0][1]
    for index, ((start, _), (end, _)) in enumerate(zip(keys, keys[1:])):
        if time < end:
            span, part = end - start, (time - start) / (end - start)
            return [a + part * (span * sa + part * ((3 * (b - a) - span * (2 * sa + sb)) + part * (span * (sa + sb) - 2 * (b - a))))
                    for a, b, sa, sb in ((keys[index][1][axis], keys[index + 1][1][axis],
                                          slope(keys, index, axis), slope(keys, index + 1, axis))
                                         for axis in range(len(keys[index][1])))]
    return keys[-1][1]


def tracks(clip, poses):
    """All keys of a clip by part and property: those of its poses, then its moves."""
    found = {}
    for time, pose in clip.get("poses", []):
        for part, values in full(pose, poses).items():
            for key, number in values.items():
                found.setdefault(part, {}).setdefault(key, []).append((time, number))
    for part, properties in clip.get("move", {}).items():
        for key, keys in properties.items():
            keys = [(time, listed(number)) for time, number in timed(keys)]
            found.setdefault(part, {})[key] = [(time, number * 2 if key == "scale" and len(number) == 1 else number) for time, number in keys]
    return found


def timed(keys):
    """A track may be one value that stays."""
    return keys if isinstance(keys, list) and isinstance(keys[0], list) else [[0, keys]]


def listed(number):
    return number if isinstance(number, list) else [number]


def full(pose, poses):
    if isinstance(pose, str):
        pose = poses[pose]
    result = dict(full(pose["like"], poses)) if "like" in pose else {}
    for part, values in pose.items():
        if part == "like":
            continue
        if isinstance(values, (int, float)):
            values = {"turn": values}
        if isinstance(values, list):
            values = {"at": values}
        result[part] = {**result.get(part, {}), **{key: listed(number) for key, number in values.items()}}
    return result


class Figure:
    def __init__(self, name):
        self.data = figure(name)
        self.parts = self.data["parts"]
        self.pictures = {}

    def picture(self, name):
        if name not in self.pictures:
            path = CONTENT / "pictures" / (self.data["pictures"] + name + ".png")
            self.pictures[name] = numpy.array(Image.open(path).convert("RGBA")) if path.exists() else None
        return self.pictures[name]

    def place(self, part, pose):
        """The part's pivot in the world as a matrix: x right, y up."""
        rest, posed = self.parts[part], pose.get(part, {})
        at = numpy.add(rest.get("at", [0, 0]), posed.get("at", [0, 0]))
        turn = math.radians(rest.get("turn", 0) + posed.get("turn", [0])[0])
        scale = numpy.multiply(rest.get("scale", [1, 1]), posed.get("scale", [1, 1]))
        c, s = math.cos(turn), math.sin(turn)
        matrix = numpy.array([[c * scale[0], -s * scale[-1], at[0]], [s * scale[0], c * scale[-1], at[1]], [0, 0, 1]])
        return self.place(rest["on"], pose) @ matrix if "on" in rest else matrix

    def depth(self, part, pose):
        """How many pixels the part's picture reaches below the ground; less than 0 above it."""
        name = pose.get(part, {}).get("picture", [None])[0] or self.parts[part].get("picture", part)
        pixels = self.picture(name) if name else None
        if pixels is None:
            return -math.inf
        rows, columns = numpy.nonzero(pixels[:, :, 3] > 128)
        height, width = pixels.shape[:2]
        pivot, world = self.parts[part].get("pivot", [0.5, 0.5]), self.place(part, pose)
        across, up = columns + 0.5 - pivot[0] * width, height - rows - 0.5 - pivot[1] * height
        return -(world[1, 0] * across + world[1, 1] * up + world[1, 2] * UNIT).min() + 0.5 if len(rows) else -math.inf

    def draw(self, target, x, y, pose, black=False):
        """Draws into an array with the figure's own origin at pixel (x, y)."""
        for part, rest in self.parts.items():
            name = pose.get(part, {}).get("picture", [None])[0] or rest.get("picture", part)
            pixels = self.picture(name) if name else None
            alpha, carrier = 1, part
            while carrier:
                alpha *= pose.get(carrier, {}).get("alpha", [1])[0]
                carrier = self.parts[carrier].get("on")
            if pixels is None or alpha <= 0:
                continue
            height, width = pixels.shape[:2]
            pivot = rest.get("pivot", [0.5, 0.5])
            world = self.place(part, pose)
            if abs(numpy.linalg.det(world)) < 1e-6:
                continue
            back = numpy.linalg.inv(world)
            corners = [world @ [(across - pivot[0]) * width / UNIT, (up - pivot[1]) * height / UNIT, 1]
                       for across in (0, 1) for up in (0, 1)]
            left, right = (f(corner[0] for corner in corners) for f in (min, max))
            low, high = (f(corner[1] for corner in corners) for f in (min, max))
            for row in range(max(0, int(y - high * UNIT) - 1), min(target.shape[0], int(y - low * UNIT) + 2)):
                across = numpy.arange(max(0, int(x + left * UNIT) - 1), min(target.shape[1], int(x + right * UNIT) + 2))
                if not len(across):
                    continue
                place = back @ numpy.array([(across + 0.5 - x) / UNIT, numpy.full(len(across), (y - row - 0.5) / UNIT),
                                            numpy.ones(len(across))])
                u = numpy.floor(place[0] * UNIT + pivot[0] * width + 1e-6).astype(int)
                v = numpy.floor(height - (place[1] * UNIT + pivot[1] * height) + 1e-6).astype(int)
                seen = (u >= 0) & (u < width) & (v >= 0) & (v < height)
                found = pixels[v[seen], u[seen]].astype(float)
                cover = found[:, 3:4] / 255 * alpha
                there = target[row, across[seen]]
                target[row, across[seen]] = there * (1 - cover) + (found[:, :3] * (0 if black else 1)) * cover


def sheet(names, clips, frames, zoom, black, size, out, backdrop):
    rows = []
    for name in names:
        who = Figure(name)
        for data in map(read, sorted((CONTENT / "clips").glob(name + "*.json"))):
            if data.get("figure") != name:
                continue
            for title, clip in data["clips"].items():
                if not clips or title in clips:
                    rows.append((who, title, clip, tracks(clip, data.get("poses", {}))))
    width, height = (int(number * UNIT) for number in size)
    picture = numpy.zeros((height * len(rows), width * frames, 3), float)
    picture[:] = [200, 190, 170] if black else backdrop
    for row, (who, title, clip, keys) in enumerate(rows):
        floor = int(height * 0.8)
        picture[row * height + floor, :] = picture[0, 0] * 0.6
        loops = clip.get("loops", False)
        for column in range(frames):
            time = clip["seconds"] * column / (frames if loops else max(1, frames - 1))
            pose = {part: {key: value(found, time, loops) for key, found in properties.items()}
                    for part, properties in keys.items()}
            cell = picture[row * height:(row + 1) * height, column * width:(column + 1) * width]
            who.draw(cell, width * 0.45, floor, pose, black)
    image = Image.fromarray(picture.astype(numpy.uint8))
    image = image.resize((image.width * zoom, image.height * zoom), Image.NEAREST)
    pen = ImageDraw.Draw(image)
    for row, (_, title, clip, _) in enumerate(rows):
        pen.text((4, row * height * zoom + 2), f"{title}  {clip['seconds']} s", fill=(120, 20, 20) if black else (235, 220, 170))
    image.save(out)


def pictures(folder, zoom, out, backdrop):
    x = y = line = 0
    image = Image.new("RGB", (1600 // zoom, 3000), tuple(backdrop))
    for path in sorted((CONTENT / "pictures" / folder).rglob("*.png")):
        one = Image.open(path).convert("RGBA")
        if x + one.width + 4 > image.width:
            x, y, line = 0, y + line + 4, 0
        image.paste(one, (x + 2, y + 2), one)
        x, line = x + one.width + 4, max(line, one.height)
    image = image.crop((0, 0, image.width, y + line + 4))
    image.resize((image.width * zoom, image.height * zoom), Image.NEAREST).save(out)


if __name__ == "__main__":
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("figure", nargs="?")
    parser.add_argument("clips", nargs="*")
    parser.add_argument("--frames", type=int, default=8)
    parser.add_argument("--zoom", type=int, default=2)
    parser.add_argument("--black", action="store_true")
    parser.add_argument("--size", type=float, nargs=2, default=[4, 4], help="world units around each frame")
    parser.add_argument("--backdrop", default="4a4046")
    parser.add_argument("--pictures")
    parser.add_argument("--out", default="build/preview.png")
    options = parser.parse_args()
    pathlib.Path(options.out).parent.mkdir(parents=True, exist_ok=True)
    shade = [int(options.backdrop[at:at + 2], 16) for at in (0, 2, 4)]
    if options.pictures:
        pictures(options.pictures, options.zoom, options.out, shade)
    else:
        sheet([options.figure], options.clips, options.frames, options.zoom, options.black, options.size, options.out, shade)
