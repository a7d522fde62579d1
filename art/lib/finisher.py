"""Writes the pilgrim's clip of an execution, with all its events, from poses of his own clips.

  finisher("enemies/nun", voice="event:/SFX/Enemies/Nun/Moan", blows=[(0.5, 0, 1), (1.6, 0, 1.2)],
           keys=[(0, "stand", -1.4), (0.5, "lunging", -1.2), (1.2, "raised high", -1.2, 0.4), ...])

He stands to the left of the victim, whose feet are at the origin. A key is seconds, one of his poses, x and, for a leap, y;
x stays below 0. A blow is seconds and the place of its blood; the last one kills, in slow motion, a second or more before
the end. The victim's clips "Stun" and "Executed" are written by its own moves, with c.write(execution=[...]).
"""
from preview import CONTENT, figure, full, read
from rig import text

PILGRIM = "player/zerizazu"
REST = {"turn": [0], "at": [0, 0], "scale": [1, 1], "alpha": [1], "picture": [""]}
HIT = "event:/SFX/Executions/Blow"


def poses_of(keys):
    """Every pose says all that any of them says, since a track runs on through a pose that leaves it out."""
    known = read(CONTENT / "clips" / (PILGRIM + ".json"))["poses"]
    poses = [full(name, known) for _, name, *_ in keys]
    said = {(part, key) for pose in poses for part, values in pose.items() for key in values} | {("hips", "at")}
    result = []
    for pose, (_, _, x, *y) in zip(poses, keys):
        whole = {}
        for part in figure(PILGRIM)["parts"]:
            values = {key: pose.get(part, {}).get(key, rest) for key, rest in REST.items() if (part, key) in said}
            if part == "hips":
                values["at"] = [round(values["at"][0] + x, 2), round(values["at"][1] + sum(y), 2)]
            values = {key: value[0] if len(value) == 1 else value for key, value in values.items()}
            if values:
                whole[part] = values["turn"] if set(values) == {"turn"} else values
        result.append(whole)
    return result


def events_of(blows, voice, seconds, more):
    last = blows[-1][0]
    events = [[0, "LaunchEvent", "INTERACTION_START"], [0, "ZoomIn"], [0, "PlayExecutionSound"], [max(0, last - 0.65), "DoSlowMotion"],
              [last - 0.03, "StopSlowMotion"], [last, "PlaySound", voice], [last + 0.45, "ZoomOut"], [last + 0.5, "StopExecutionSound"],
              [seconds, "LaunchEvent", "INTERACTION_END"], *map(list, more)]
    for count, (time, x, y) in enumerate(blows, 1):
        events += [[time, "UpdateExecutionSoundEventParam", count], [time, "PlaySound", HIT], [time, "ShowRemains", x, y],
                   [time, "CamShake"], [time, "Rumble"]]
    return sorted(([round(time, 2), *rest] for time, *rest in events), key=lambda event: event[0])


def finisher(kind, keys, blows, voice, events=(), source=None):
    """`events` are more of them, such as (1.55, "ShowArc", -0.8, 1.2, 1.6). `source` is the script's folder, if not `kind`."""
    seconds = keys[-1][0]
    objects = {".": {"shown": True}, "victim": {"active": True}, "feet": {"at": [[time, [x, 0]] for time, _, x, *_ in keys]}}
    rows = ",\n".join("  " + text([time, pose]) for (time, *_), pose in zip(keys, poses_of(keys)))
    (CONTENT / "clips" / (kind + "-finisher.json")).write_text(
        f"// Written by art/{source or kind}/moves.py.\n"
        f'{{"figure": "{PILGRIM}", "clips": {{"Finisher": {{"seconds": {seconds}, "poses": [\n{rows}],\n'
        f' "objects": {text(objects)},\n "events": {text(events_of(blows, voice, seconds, events))}}}}}}}\n')
