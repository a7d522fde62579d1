"""Poses figures by where hands and feet are, and writes the turns of all limbs into content/clips.

Lengths are pixels, x forwards and y up from the ground between the feet; turns are degrees against the clock as seen in
the world: a limb at 0 hangs down, at 90 points forwards. Each part of the figure can be named by a pose, `-` written as `_`;
one that is not goes along with the part that carries it. What a pose does not say it takes from the one it is `like`,
else from the first of all.

  hips=(x, y)                  the root; also `roll`, its turn
  lean, nod                    how far trunk and head bend forwards
  front_foot=(x, y, turn)      the sole is brought there by hip and knee; (thigh, shin, foot) in `front_leg` turns them freely
  front_arm=(upper, fore)      turns of both; `grip=n` puts the back hand on the weapon, n pixels behind the front one
  show={part: {...}}           picture, scale, alpha or at
  rests=True                   it kneels, lies or drags something: the body is lifted out of the ground, and limbs and weapon
                               are turned that still stick in it
"""
import json
import math
import re

from preview import CONTENT, UNIT, Figure, figure, full, read

NOT_PARTS = {"hips", "roll", "lean", "nod", "front_foot", "back_foot", "front_leg", "back_leg", "front_arm", "back_arm",
             "grip", "show", "rests"}
TRUNK = ("hips", "trunk", "thigh-front", "thigh-back")
SUNK = 2  # pixels that whatever stands or lies on the ground may be in it


def along(turn, length):
    """The end of a limb that hangs down when its turn is 0."""
    return length * math.sin(math.radians(turn)), -length * math.cos(math.radians(turn))


def bend(start, end, upper, lower, side):
    """The turns of two limbs that reach from start to end; side says where the joint between them goes."""
    right, up = end[0] - start[0], end[1] - start[1]
    far = min(max(math.hypot(right, up), abs(upper - lower) + 0.5), upper + lower - 0.05)
    turn = math.degrees(math.atan2(right, -up))

    def corner(beside, across):
        return math.degrees(math.acos(max(-1, min(1, (far * far + beside * beside - across * across) / (2 * far * beside)))))
    return turn + side * corner(upper, lower), turn - side * corner(lower, upper)


class Clips:
    def __init__(self, name, weapon="sword", ankle=4, zoom=1):
        """`zoom` is the one that the pictures were drawn with: the places of hips and feet grow by it."""
        self.name, self.weapon, self.ankle, self.zoom = name, weapon, ankle * zoom, zoom
        self.figure = Figure(name)
        self.parts = self.figure.parts
        self.said, self.poses, self.base, self.clips = {}, {}, {}, {}

    def known(self, part):
        if part not in self.parts:
            raise SystemExit(f"{self.name}: the figure has no part {part}")
        return part

    def joint(self, part):
        return [number * UNIT for number in self.parts[part].get("at", [0, 0])]

    def length(self, part):
        return math.hypot(*self.joint(part))

    def turn(self, part, turns):
        """In the world; a part of which nothing is said goes along with its carrier."""
        if part is None or part in turns:
            return turns.get(part, 0)
        return self.turn(self.parts[part].get("on"), turns)

    def place(self, part, turns, hips):
        if "on" not in self.parts[part]:
            return hips
        carrier = self.parts[part]["on"]
        right, up = self.joint(part)
        x, y = self.place(carrier, turns, hips)
        turn = math.radians(self.turn(carrier, turns))
        c, s = math.cos(turn), math.sin(turn)
        return x + right * c - up * s, y + right * s + up * c

    def pose(self, pose_name, like=None, **said):
        before = dict(self.said.get(like or next(iter(self.said), None), {}))
        for way in ("front", "back"):
            if way + "_leg" in said or way + "_foot" in said:
                before.pop(way + "_leg", None), before.pop(way + "_foot", None)
            if way + "_foot" in said:
                before.pop("rests", None)
            if way + "_arm" in said and way == "back":
                before.pop("grip", None)
        said = {**before, **said}
        self.said[pose_name], self.base[pose_name] = said, like
        self.poses[pose_name] = self.solved(**said)
        if said.get("rests"):
            self.settle(self.poses[pose_name])

    def solved(self, hips, roll=0, lean=0, nod=0, grip=None, show=None, **said):
        turns = {"hips": roll, "trunk": -lean, "head": -nod}
        for part, turn in said.items():
            if part not in NOT_PARTS:
                turns[self.known(part.replace("_", "-"))] = turn
        for way in ("front", "back"):
            if way + "_arm" in said:
                turns["upper-arm-" + way], turns["forearm-" + way] = said[way + "_arm"]
            if way + "_leg" in said:
                turns["thigh-" + way], turns["shin-" + way], turns["foot-" + way] = said[way + "_leg"]
        feet = {way: said[way + "_foot"] for way in ("front", "back") if way + "_foot" in said}
        feet = {way: (x * self.zoom, y * self.zoom, turn) for way, (x, y, turn) in feet.items()}
        hips = hips[0] * self.zoom, hips[1] * self.zoom
        for _ in range(20):  # low enough for both feet to reach the ground
            if all(math.dist(self.place("thigh-" + way, turns, hips), (x, y + self.ankle)) <=
                   self.length("shin-" + way) + self.length("foot-" + way) + 0.2 for way, (x, y, _) in feet.items()):
                break
            hips = hips[0], hips[1] - 0.5
        for way, (x, y, turn) in feet.items():
            start = self.place("thigh-" + way, turns, hips)
            turns["thigh-" + way], turns["shin-" + way] = bend(start, (x, y + self.ankle), self.length("shin-" + way),
                                                               self.length("foot-" + way), 1)
            turns["foot-" + way] = turn
        if grip is not None:
            hand = self.place(self.weapon, turns, hips)
            turn = math.radians(turns[self.weapon])
            start = self.place("upper-arm-back", turns, hips)
            turns["upper-arm-back"], turns["forearm-back"] = bend(
                start, (hand[0] - grip * math.cos(turn), hand[1] - grip * math.sin(turn)),
                self.length("forearm-back"), self.length(self.weapon), -1)

        for part in show or {}:
            self.known(part)
        pose = {}
        for part, rest in self.parts.items():
            turn = self.turn(part, turns) - self.turn(rest.get("on"), turns)
            if part != self.weapon:  # a weapon may go right round; limbs stay within what a body can do
                middle = 60 if part.startswith(("upper-arm", "scarf")) else 0
                turn = (turn - middle + 180) % 360 - 180 + middle
            pose[part] = {"turn": round(turn), **(show or {}).get(part, {})}
        pose["hips"]["at"] = [round((place - rest) / UNIT, 2) for place, rest in zip(hips, self.joint("hips"))]
        return pose

    def settle(self, pose):
        """Lifts a body that rests on the ground out of it, then turns each limb that still sticks in it."""
        def depth(part):
            return self.figure.depth(part, full(pose, {})) - SUNK

        def carriers(part):
            return 1 + carriers(self.parts[part]["on"]) if "on" in self.parts[part] else 0
        if "trunk" in self.parts and abs(pose["hips"]["turn"]) >= 60:  # a wide skirt tilts whoever lies
            rest, found = pose["hips"]["turn"], []
            for turn in range(-26, 28, 2):
                pose["hips"]["turn"] = rest + turn
                found.append((abs(round(depth("hips") - depth("trunk"))), abs(turn), rest + turn))
            pose["hips"]["turn"] = min(found)[2]
        lift = max(0, *(depth(part) for part in TRUNK if part in self.parts))
        pose["hips"]["at"][1] = round(pose["hips"]["at"][1] + lift / UNIT, 2)
        for part in sorted(set(self.parts) - set(TRUNK), key=lambda part: (carriers(part), part)):
            if carriers(part) == 0 or depth(part) <= 0:
                continue
            rest, found = pose[part]["turn"], []
            for turn in range(-60, 65, 5):
                pose[part]["turn"] = rest + turn
                found.append((max(0, round(depth(part))), abs(turn), rest + turn))
            left, _, pose[part]["turn"] = min(found)
            if left:  # beside the hand, say
                carrier = self.figure.place(self.parts[part]["on"], full(pose, {}))
                aside = pose[part].get("at", [0, 0])
                pose[part]["at"] = [round(aside[axis] + carrier[1, axis] * left / UNIT, 2) for axis in (0, 1)]

    def complete(self):
        """What one pose of a clip changes, the others and those that are like it have to change back."""
        own = {"turn": 0, "at": [0, 0], "scale": [1, 1], "alpha": 1, "picture": ""}
        together = [[self.poses[pose] for _, pose in clip["poses"]] for clip in self.clips.values()]
        together += [[self.poses[base], self.poses[pose]] for pose, base in self.base.items() if base]
        for _ in range(4):
            for poses in together:
                for part in self.parts:
                    for key in [key for key in own if any(key in pose[part] for pose in poses)]:
                        for pose in poses:
                            pose[part].setdefault(key, own[key])
        for part in self.parts:
            if not any(pose[part]["turn"] for pose in self.poses.values()):
                for pose in self.poses.values():
                    del pose[part]["turn"]

    def difference(self, pose):
        """What the file says of a pose: only what its base does not say."""
        base = self.poses[self.base[pose]] if self.base[pose] else {}
        said = {"like": self.base[pose]} if base else {}
        for part, values in self.poses[pose].items():
            new = {key: value for key, value in values.items() if base.get(part, {}).get(key) != value}
            if new:
                said[part] = next(iter(new.values())) if set(new) in ({"turn"}, {"at"}) else new
        return said

    def clip(self, name, seconds, *keys, loops=False):
        for _, pose in keys:
            if pose not in self.poses:
                raise SystemExit(f"{self.name}/{name}: there is no pose '{pose}'")
        for (_, one), (_, other) in zip(keys, keys[1:]):
            for part in self.parts:
                way = self.poses[other][part]["turn"] - self.poses[one][part]["turn"]
                if abs(way) > 230 and part != self.weapon:
                    print(f"{self.name}/{name}: {part} turns {way} degrees from '{one}' to '{other}'")
        self.clips[name] = {"seconds": seconds, **({"loops": True} if loops else {}), "poses": [list(key) for key in keys]}

    def write(self, **apart):
        """Into the figure's own file, and the clips that are named apart into another one each: what only a part of
        the game plays has events that others don't take. Events and whatever else a file says of a clip are written
        there by hand, and stay."""
        self.complete()
        rest = dict(self.clips)
        for name, clips in apart.items():
            self.file(self.name + "-" + name, {clip: rest.pop(clip) for clip in clips})
        self.file(self.name, rest)

    def file(self, name, clips):
        path = CONTENT / "clips" / (name + ".json")
        there = read(path)["clips"] if path.exists() else {}
        used = {pose for clip in clips.values() for _, pose in clip["poses"]}
        for pose in reversed(self.poses):
            if pose in used and self.base[pose]:
                used.add(self.base[pose])
        for clip_name, clip in clips.items():
            clip.update({key: value for key, value in there.get(clip_name, {"events": []}).items()
                         if key not in ("seconds", "loops", "poses", *clip)})

        def rows(table):
            return ",\n".join(f"  {json.dumps(key)}: {text(value)}" for key, value in table.items())
        path.write_text(f"// Poses and times come from art/{self.name}/moves.py; events are written here. A pose tells how parts\n"
                        "// differ from their rest in the figure: a number is a turn in degrees, a pair a step aside.\n"
                        f'{{"figure": "{self.name}",\n "poses": {{\n' +
                        rows({pose: self.difference(pose) for pose in self.poses if pose in used}) +
                        '},\n "clips": {\n' + rows(clips) + "}}\n")


def text(value):
    return re.sub(r"(?<=\d)\.0(?=[,\]}])", "", json.dumps(value)).replace("-0,", "0,").replace("-0]", "0]")


def whirl(clips, pose, start, seconds, rounds):
    """Keys that spin a figure about its upright axis, by squeezing and mirroring a pose."""
    steps = ((0, 1), (0.22, 0.4), (0.28, -0.4), (0.5, -1), (0.72, -0.4), (0.78, 0.4))
    for _, width in steps:
        clips.pose(f"{pose}, {width} wide", pose, show={"hips": {"scale": [width, 1]}})
    return [(round(start + (turn + at) * seconds / rounds, 3), f"{pose}, {width} wide") for turn in range(rounds) for at, width in steps] + [
        (round(start + seconds, 3), f"{pose}, 1 wide")]
