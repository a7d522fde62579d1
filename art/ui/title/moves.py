"""What the game shows of itself while nobody plays: short fights and prayers, as tables of who does what, and when.

Writes content/templates/title/attract.json and its clip. Times are seconds from the start of an act, places units from the
middle of the screen; whoever stands on the floor has y = 0. An object's name says what it does.
"""
import json

from preview import CONTENT

FLOOR = -3


class Act:
    def __init__(self, name, zone, caption, seconds):
        self.name, self.zone, self.caption, self.seconds = name, zone, caption, seconds
        self.children, self.tracks = {}, {}

    def add(self, what, start, end, said, path=None):
        """`path`: places by time; one place for who stays."""
        name = f"{len(self.children) + 1} {what}"
        path = path if isinstance(path, list) else [(start, path)]
        self.children[name] = {**said, "at": [path[0][1][0], path[0][1][1] + FLOOR]}
        self.tracks[name] = {"active": [[0, False], [start, True], [end, False]]}
        if len(path) > 1:
            self.tracks[name]["at"] = [[time, [x, y + FLOOR]] for time, (x, y) in path]

    def does(self, figure, *steps):
        """One after the other: (clip, start, place or path), each until the next begins; a facing of -1 looks left."""
        for (clip, start, facing, path), following in zip(steps, [*(step[1] for step in steps[1:]), self.seconds]):
            said = {"like": "title/pose", "SpriteRenderer": {"figure": figure}, "Timeline": {"clips": figure, "clip": clip}}
            if facing < 0:
                said["scale"] = [-1, 1]
            if clip:
                self.add(f"{figure.split('/')[-1]} {clip}", start, following, said, path)

    def cut(self, start, place, facing=1, kind="Basic1_Lv2"):
        """The arc of his sword, from where he stands."""
        said = {"like": "title/pose", "SpriteRenderer": {"figure": "player/slash", "order": 1}, "Timeline": {"clips": "player/slash", "clip": kind}}
        if facing < 0:
            said["scale"] = [-1, 1]
        self.add("cut", start, start + 0.22, said, (place[0], place[1] + 1.1))

    def burst(self, what, start, place):
        self.add(what, start, start + 1, {"like": "title/" + what}, place)

    def fire(self, picture, clip, start, end, place, scale=1):
        said = {"like": "title/pose", "scale": scale, "SpriteRenderer": {"sprite": picture, "order": 2}, "Timeline": {"clips": clip, "clip": "Loop"}}
        self.add("fire", start, end, said, place)


PILGRIM = "player/zerizazu"


def first_to_go_up():
    """He turns her blade aside, and answers."""
    act, she = Act("first", "world/hill", "Bosses/ZUVOVEZE", 6.4), "bosses/zuvoveze"
    act.does(she, ("Idle", 0, -1, (2.6, 0)), ("Downward", 0.7, -1, [(0.7, (2.6, 0)), (1.35, (2.6, 0)), (1.55, (1.5, 0))]), ("Parry", 1.6, -1, (1.5, 0)),
             ("HURT", 2.2, -1, [(2.2, (1.5, 0)), (2.4, (1.9, 0))]), ("HURT", 2.76, -1, (1.9, 0)), ("HURT", 3.16, -1, [(3.16, (1.9, 0)), (3.4, (2.3, 0))]),
             ("BlinkOut", 3.6, -1, (2.3, 0)), ("", 4.1, 1, (0, 0)), ("BlinkIn", 4.3, 1, (-3, 0)), ("Upward", 4.7, 1, [(4.7, (-3, 0)), (5.2, (-3, 0)), (5.35, (-2.2, 0))]))
    here = (-0.4, 0)
    act.does(PILGRIM, ("Idle", 0, 1, here), ("ParryStart", 1.5, 1, here), ("ParrySuccess", 1.6, 1, here), ("ParryRiposte", 2.0, 1, [(2, here), (2.2, (0, 0))]),
             ("Attack", 2.6, 1, (0, 0)), ("Combo_1", 3.02, 1, [(3.02, (0, 0)), (3.2, (0.3, 0))]), ("Idle", 3.42, 1, (0.3, 0)),
             ("Dash", 5, -1, [(5, (0.3, 0)), (5.4, (-4.4, 0))]), ("Dash Stop", 5.4, -1, (-4.4, 0)), ("Idle", 5.68, 1, (-4.4, 0)))
    act.burst("sparks", 1.6, (0.6, 1.3))
    for start, kind in ((2.08, "Combo_Lv2"), (2.68, "Basic1_Lv2"), (3.08, "Basic2_Lv2")):
        act.cut(start, (0.1, 0), 1, kind)
        act.burst("hit", start + 0.08, (1.7, 1.3))
    return act


def column_of_light():
    act = Act("column", "world/belfry", "UI_Attract/COLUMN", 4.6)
    act.does(PILGRIM, ("Idle", 0, 1, (0, 0)), ("AuraTransform", 0.9, 1, (0, 0)), ("Idle", 1.9, 1, (0, 0)))
    for figure, facing, far in (("enemies/nun", 1, -1), ("enemies/flagellant", -1, 1), ("enemies/acolyte", 1, -1.9)):
        act.does(figure, ("Walk", 0, facing, [(0, (far * 2.4, 0)), (1.25, (far * 1.25, 0))]), ("Hurt", 1.3, facing, (far * 1.25, 0)),
                 ("Death", 1.65, facing, (far * 1.25, 0)))
        act.burst("hit", 1.35, (far * 1.25, 1.2))
    act.fire("prayers/column/1", "prayers/column", 1.25, 2.5, (0, 0))
    return act


def mother_of_thorns():
    """She brings both fists down; he is no longer there."""
    act, she = Act("thorns", "world/market", "Bosses/PIETY", 6.6), "bosses/piety"
    act.does(she, ("Idle", 0, -1, (3, 0)), ("Smash", 0.5, -1, (3, 0)), ("SmashToIdle", 3.1, -1, (3, 0)), ("Claw", 4.1, -1, (3, 0)))
    act.does(PILGRIM, ("Idle", 0, 1, (0.6, 0)), ("Dash", 1.35, -1, [(1.35, (0.6, 0)), (1.75, (-3.4, 0))]), ("Dash Stop", 1.75, -1, (-3.4, 0)),
             ("Run", 2.02, 1, [(2.02, (-3.4, 0)), (2.7, (0.9, 0))]), ("Attack", 2.7, 1, (0.9, 0)), ("Combo_1", 3.12, 1, (0.9, 0)), ("Combo_2", 3.52, 1, (0.9, 0)),
             ("Combo_3", 3.94, 1, (0.9, 0)), ("Dash", 4.6, -1, [(4.6, (0.9, 0)), (5, (-3.2, 0))]), ("Dash Stop", 5, -1, (-3.2, 0)), ("Idle", 5.28, 1, (-3.2, 0)))
    for x in (3, 1.1, 4.9):
        act.burst("slam", 1.7, (x, 0.1))
    for start, kind in ((2.78, "Basic1_Lv2"), (3.18, "Basic2_Lv2"), (3.59, "Basic1_Lv2"), (4.04, "Combo_Lv2")):
        act.cut(start, (0.9, 0), 1, kind)
        act.burst("hit", start + 0.08, (2.4, 1.7))
    return act


def pillars_of_flame():
    act = Act("pillars", "world/undercroft", "UI_Attract/PYRES", 4.6)
    act.does(PILGRIM, ("Idle", 0, 1, (-5, 0)), ("AuraTransform", 0.7, 1, (-5, 0)), ("Idle", 1.7, 1, (-5, 0)))
    for number in range(8):
        act.fire("prayers/pyre/1", "prayers/pyre", 1.1 + number * 0.1, 1.9 + number * 0.1, (-3.6 + number * 1.15, 0))
    for figure, x in (("enemies/flagellant", -1.6), ("enemies/nun", 0.8), ("enemies/acolyte", 3.2)):
        start = 1.15 + (x + 3.6) / 11.5
        act.does(figure, ("Walk", 0, -1, [(0, (x + 1, 0)), (start, (x, 0))]), ("Hurt", start, -1, (x, 0)), ("Death", start + 0.35, -1, (x, 0)))
    return act


def choir_of_the_dead():
    act, she = Act("choir", "world/foundry", "Bosses/RARAZOD", 6), "bosses/rarazod"
    act.does(she, ("IDLE", 0, -1, (2.4, 0)), ("SlashHold", 0.8, -1, (2.4, 0)), ("SlashStart", 1.55, -1, [(1.55, (2.4, 0)), (1.65, (1.2, 0))]), ("SLASH", 1.65, -1, (1.2, 0)),
             ("IDLE", 2.15, -1, (1.2, 0)), ("Vanish", 3.2, -1, (1.2, 0)), ("", 3.75, 1, (0, 0)), ("Appear", 4, 1, (-3.4, 0.3)),
             ("TWIRL", 4.45, 1, [(4.45, (-3.4, 0.3)), (5.4, (4, 0.3))]), ("TWIRL", 4.85, 1, [(4.45, (-3.4, 0.3)), (5.4, (4, 0.3))]),
             ("TWIRL", 5.25, 1, [(4.45, (-3.4, 0.3)), (5.4, (4, 0.3)), (6, (6, 0.3))]))
    up = [(1.4, (-0.6, 0)), (1.75, (-0.4, 2.5)), (2.05, (-0.1, 2.2)), (2.35, (0, 0))]
    act.does(PILGRIM, ("Idle", 0, 1, (-0.6, 0)), ("Jump", 1.4, 1, up), ("Air Attack 1", 1.85, 1, up), ("Landing", 2.35, 1, (0, 0)), ("Attack", 2.5, 1, (0, 0)),
             ("Combo_1", 2.92, 1, (0, 0)), ("Idle", 3.32, 1, (0, 0)), ("Jump", 4.5, 1, [(4.5, (0, 0)), (4.9, (0.1, 2.9)), (5.35, (0.2, 0))]), ("Landing", 5.35, 1, (0.2, 0)),
             ("Idle", 5.6, 1, (0.2, 0)))
    act.cut(1.96, (-0.1, 2.2), 1)
    for start, kind in ((2.58, "Basic1_Lv2"), (2.98, "Basic2_Lv2")):
        act.cut(start, (0, 0), 1, kind)
        act.burst("hit", start + 0.08, (1.3, 1.4))
    return act


def master_of_the_vats():
    act, he = Act("vats", "world/tannery", "Bosses/VURIR_UVORUVA", 5.6), "bosses/vuriruvoruva"
    act.does(he, ("Idle", 0, -1, (3.2, 0)), ("Preparation", 0.6, -1, (3.2, 0)), ("Smash", 1.4, -1, (3.2, 0)), ("Idle", 2.65, -1, (3.2, 0)),
             ("Preparation", 4.2, -1, (3.2, 0)), ("Smash", 5, -1, (3.2, 0)))
    act.does(PILGRIM, ("Idle", 0, 1, (-0.4, 0)), ("Dash", 1.35, 1, [(1.35, (-0.4, 0)), (1.75, (5.4, 0))]), ("Dash Stop", 1.75, 1, (5.4, 0)), ("Attack", 2.03, -1, (5, 0)),
             ("Combo_1", 2.45, -1, (5, 0)), ("Combo_2", 2.85, -1, (5, 0)), ("Combo_4", 3.27, -1, (5, 0)), ("Idle", 3.9, -1, (5, 0)))
    act.burst("slam", 1.68, (-0.4, 0.1))
    for start, kind in ((2.11, "Basic1_Lv2"), (2.51, "Basic2_Lv2"), (2.92, "Basic1_Lv2"), (3.4, "Combo_Lv2")):
        act.cut(start, (5, 0), -1, kind)
        act.burst("hit", start + 0.08, (3.7, 1.5))
    return act


def rounded(value):
    if isinstance(value, float):
        return int(value) if value == int(value) else round(value, 3)
    if isinstance(value, (list, tuple)):
        return [rounded(one) for one in value]
    return {key: rounded(one) for key, one in value.items()} if isinstance(value, dict) else value


def write(acts):
    stage, tracks, veil, captions, now = [], [], [], [], 0
    for act in acts:
        children = ",\n".join(f"    {json.dumps(name)}: {json.dumps(rounded(child))}" for name, child in act.children.items())
        stage.append(f'  "{act.name}": {{"active": false, "like": "title/act", "ZoneTheme": {{"pictures": "{act.zone}"}}, "children": {{\n{children}}}}}')
        end = now + act.seconds
        tracks.append(f'  "stage/{act.name}": {{"active": {json.dumps(rounded([[0, False], [now, True], [end, False]]))}}}')
        for name, kinds in act.tracks.items():
            kinds = {kind: [[0 if time == 0 and kind == "active" else now + time, value] for time, value in keys] for kind, keys in kinds.items()}
            if kinds["active"][0][0] == kinds["active"][1][0]:
                del kinds["active"][0]
            tracks.append(f'  "stage/{act.name}/{name}": {json.dumps(rounded(kinds))}')
        tracks.append(f'  "screen/captions/{act.name}": {{"alpha": {json.dumps(rounded([[0, 0], [now + 0.4, 0], [now + 0.8, 1], [end - 0.8, 1], [end - 0.3, 0]]))}}}')
        captions.append(f'    "{act.name}": {{"like": "title/caption", "text": {{"text": "{act.caption}"}}}}')
        veil += [[now, "#000000"], [now + 0.35, "#00000000"], [end - 0.3, "#00000000"], [end - 0.01, "#000000"]]
        now = end
    head = "// Made by art/ui/title/moves.py.\n"
    (CONTENT / "templates/title/attract.json").write_text(
        head + '{"children": {\n' + ",\n".join(stage) + "}}\n")
    (CONTENT / "templates/title/captions.json").write_text(
        head + '{"rect": {"fill": [1, 1]}, "children": {\n' + ",\n".join(captions) + "}}\n")
    (CONTENT / "clips/title/attract.json").write_text(
        head + f'{{"clips": {{"Acts": {{"seconds": {rounded(now)}, "loops": true, "objects": {{\n' + ",\n".join(tracks) +
        f',\n  "screen/veil": {{"colour": {json.dumps(rounded(veil))}}}}}}}}}}}\n')


write([first_to_go_up(), column_of_light(), mother_of_thorns(), pillars_of_flame(), choir_of_the_dead(), master_of_the_vats()])
