"""The short sounds, by the path of their file: how loud each is, and what makes it."""
import numpy as np

from synth import above, band, below, chance, mix, noise, pluck, ring, seconds, shape, sing, thump, tone


def scrape(length, centre, octaves=0.5, fade=None):
    """A dry rub that dies away."""
    fade = fade or length
    return noise(length, lambda t, f: band(f, centre, octaves) * np.exp(-6.9 * max(t, 0) / fade)) * np.minimum(
        1, seconds(length) / 0.001)


# ---- walking and climbing

def step(floor):
    """The heel, then the sole, and what the floor answers."""
    heel, sole = chance.uniform(0.85, 1.15), chance.uniform(0.055, 0.085)
    answer = {
        "stone": ring(0.12, (190 * heel, 0.05, 0.5), (610 * heel, 0.03, 0.2), (1900 * heel, 0.012, 0.25)),
        "wood": ring(0.25, (128 * heel, 0.16, 0.9), (246 * heel, 0.12, 0.7), (413 * heel, 0.07, 0.35)),
        "dirt": below(scrape(0.12, 420, 0.8), 900) * 0.8,
        "metal": ring(0.3, (331 * heel, 0.2, 0.4), (887 * heel, 0.14, 0.35), (1420 * heel, 0.09, 0.3), (2650 * heel, 0.04, 0.2)),
        "water": noise(0.22, lambda t, f: band(f, 500 + 5500 * max(t, 0), 0.7) * np.exp(-22 * max(t, 0))),
    }[floor]
    grit = {"stone": 3100, "wood": 1500, "dirt": 2300, "metal": 3600, "water": 1100}[floor]
    return mix((0, thump(0.09, 240 * heel, 85), 0.35), (0, answer, 0.8), (0.002, scrape(0.03, grit), 1.0),
               (sole, scrape(0.07, grit * 1.3, 0.7), 0.6), (sole, answer, 0.3))


def landing():
    return mix((0, thump(0.22, 190, 55), 0.8), (0, step("stone"), 1.2), (0.02, step("stone"), 0.8),
               (0.01, cloth(0.2), 0.35), (0.05, chain(0.15, 4), 0.12))


def cloth(length=0.28):
    """Heavy wool that is pulled through the air."""
    flutter = chance.uniform(0.4, 1, 40)
    return noise(length, lambda t, f: band(f, 900 + 900 * np.sin(np.pi * np.clip(t / length, 0, 1)), 0.9)
                 * np.sin(np.pi * np.clip(t / length, 0, 1)) * flutter[int(np.clip(t, 0, length) / length * 39)])


def jump():
    return mix((0, scrape(0.06, 2600), 0.5), (0, thump(0.08, 120, 70), 0.35), (0.02, cloth(0.3), 1))


def ladder():
    knock = chance.uniform(0.9, 1.1)
    return mix((0, ring(0.2, (310 * knock, 0.1, 1), (520 * knock, 0.08, 0.6), (1180 * knock, 0.03, 0.3)), 0.8),
               (0, thump(0.06, 200, 100), 0.5), (0.05, scrape(0.1, 1700), 0.3))


# ---- the sword and what it meets

def whoosh(length, low, high, edge=0.0):
    """Air that gives way: the pitch rises and falls with the speed."""
    def colour(t, f):
        moment = np.clip(t / length, 0, 1)
        speed = np.sin(np.pi * moment ** 0.75) ** 2
        return band(f, low + (high - low) * speed, 0.45) * speed + edge * band(f, 6500, 0.3) * speed ** 3
    return noise(length, colour)


def swing(weight):
    blade = ring(0.3, (2380 / weight, 0.25, 0.5), (3710 / weight, 0.2, 0.4), (5230 / weight, 0.12, 0.3))
    length = 0.2 + 0.07 * weight
    return mix((0, whoosh(length, 320 / weight, 2100 / weight, 0.35), 1),
               (length * 0.42, blade, 0.035), (0, cloth(0.16), 0.12))


def hit_flesh():
    wet = chance.uniform(0.9, 1.1)
    return mix((0, thump(0.16, 300 * wet, 75, 0.02), 0.7), (0, scrape(0.025, 2600 * wet, 0.8), 1.6),
               (0.012, below(scrape(0.14, 700 * wet, 0.6), 1500), 1.8), (0.05, scrape(0.12, 1400 * wet, 0.35), 0.6))


def hit_iron():
    plate = chance.uniform(0.94, 1.06)
    sings = ring(0.7, *((f * plate, fade, loud) for f, fade, loud in (
        (523, 0.5, 0.5), (871, 0.45, 0.6), (1409, 0.4, 0.7), (2237, 0.3, 0.6), (3391, 0.2, 0.5), (4903, 0.12, 0.4))))
    return mix((0, sings, 0.5), (0, scrape(0.02, 4200, 0.9), 0.8), (0, thump(0.1, 260, 90), 0.7))


def hit_stone():
    crumbs = [(chance.uniform(0.04, 0.28), ring(0.03, (chance.uniform(1800, 4200), 0.015, 1)),
               chance.uniform(0.03, 0.12)) for _ in range(12)]
    return mix((0, ring(0.12, (760, 0.04, 0.6), (1730, 0.03, 0.7), (2950, 0.02, 0.6)), 0.6),
               (0, scrape(0.05, 3300, 0.9), 0.8), (0, thump(0.1, 210, 80), 0.6), *crumbs)


def parry():
    """Two blades that lock: bright, with a beat between them, and a deep knock that is felt."""
    modes = [(f * d, 0.9 * (1500 / f) ** 0.5, loud) for f, loud in (
        (1174, 0.6), (1863, 0.8), (2794, 0.7), (4010, 0.5), (5587, 0.35), (7420, 0.2)) for d in (1, 1.006)]
    return mix((0, ring(1.1, *modes), 0.35), (0, scrape(0.035, 5200, 0.8), 1), (0, thump(0.2, 190, 52), 0.9),
               (0.03, scrape(0.16, 3600, 0.25), 0.25))


# ---- the pilgrim's body

def dash():
    return mix((0, whoosh(0.36, 180, 1250), 1), (0, scrape(0.22, 2400, 0.6), 0.22), (0.02, cloth(0.3), 0.5),
               (0, thump(0.12, 110, 50), 0.5))


def groan(pitches, vowels, rough, breath=0.12):
    t = seconds(pitches[-1][0])
    loudness = shape(t, (0, 0), (0.03, 1), (t[-1] * 0.55, 0.75), (t[-1], 0))
    return np.tanh(1.8 * sing(shape(t, *pitches), vowels, breath, rough, 0.01) * loudness)


def hurt():
    voice = groan([(0, 150), (0.05, 172), (0.34, 104)], [(0, "a"), (0.5, "o"), (1, "m")], 0.8)
    return mix((0, below(voice, 3200), 0.8), (0, hit_flesh(), 0.35))


def death():
    voice = groan([(0, 138), (0.15, 150), (0.7, 108), (1.7, 66)], [(0, "a"), (0.35, "o"), (1, "u")], 0.9, 0.2)
    return mix((0, below(voice, 2800), 0.8), (1.05, landing(), 0.7), (1.25, hit_iron(), 0.2), (1.4, cloth(0.5), 0.3))


# ---- creatures

def moan():
    """An old nun who has forgotten the words of her prayer."""
    t = seconds(1.9)
    pitch = shape(t, (0, 205), (0.35, 246), (0.8, 232), (1.2, 251), (1.9, 168))
    voice = sing(pitch, [(0, "m"), (0.15, "o"), (0.45, "u"), (0.7, "o"), (1, "m")], 0.16, 0.35, 0.022)
    shiver = 1 - 0.35 * (0.5 + 0.5 * np.sin(2 * np.pi * 6.3 * t + 2 * np.sin(2 * np.pi * 0.9 * t)))
    return below(voice * shiver * shape(t, (0, 0), (0.3, 1), (1.3, 0.8), (1.9, 0)), 3600)


def scream():
    """A runner that has seen the player."""
    t = seconds(0.95)
    pitch = shape(t, (0, 380), (0.09, 790), (0.5, 860), (0.95, 430))
    voice = sing(pitch, [(0, "e"), (0.2, "a"), (0.8, "a"), (1, "o")], 0.3, 1.5, 0.015)
    torn = np.tanh(3 * voice * (1 + 0.5 * np.sin(2 * np.pi * 71 * t)))
    return above(torn * shape(t, (0, 0), (0.03, 1), (0.6, 0.8), (0.95, 0)), 300)


# ---- things of the house

def bell():
    """Cast bronze: its minor third, its hum an octave below, and the slow beat of an uneven rim."""
    strike = 220
    partials = ((0.5, 4.5, 0.5), (1, 3.2, 0.7), (1.19, 2.8, 0.65), (1.5, 1.8, 0.3), (2, 2.4, 0.9), (2.51, 1.2, 0.35),
                (2.66, 1.1, 0.3), (3.01, 0.9, 0.35), (4.17, 0.6, 0.3), (5.43, 0.4, 0.22), (6.8, 0.25, 0.15))
    modes = [(strike * p * d, fade, loud) for p, fade, loud in partials for d in (1, 1.0021)]
    return mix((0, ring(4.2, *modes), 0.2), (0, scrape(0.02, 2600, 0.8), 0.3), (0, thump(0.1, 300, 120), 0.3))


def creak(length, pitches, wood=(240, 410, 730, 1240)):
    """Something that sticks and slips many times a second, heard through old wood."""
    t = seconds(length)
    phase = np.cumsum(shape(t, *pitches) * (1 + 0.12 * np.interp(t, np.linspace(0, length, 40),
                                                              chance.uniform(-1, 1, 40)))) / 44100
    slips = np.diff(np.floor(phase), prepend=0) * chance.uniform(0.5, 1, len(t))
    body = ring(0.05, *((f * chance.uniform(0.95, 1.05), 0.04, 1 / (1 + i)) for i, f in enumerate(wood)))
    return np.convolve(slips, body)[:len(t)]


def door():
    return mix((0, creak(1.0, [(0, 34), (0.4, 62), (0.8, 48), (1, 30)]), 0.35), (0, scrape(0.9, 300, 0.7, 2), 0.5),
               (1.02, thump(0.4, 120, 38), 1.1), (1.02, ring(0.4, (86, 0.35, 1), (143, 0.25, 0.7), (231, 0.15, 0.4)), 0.7),
               (1.05, hit_iron(), 0.13))


def lever():
    return mix((0, creak(0.3, [(0, 70), (0.3, 130)], (520, 990, 1730)), 0.3), (0.31, hit_iron(), 0.5),
               (0.31, thump(0.2, 160, 60), 0.7), (0.42, chain(0.4, 9), 0.25))


def chest():
    return mix((0, hit_iron(), 0.18), (0.09, creak(0.45, [(0, 45), (0.3, 95), (0.45, 70)]), 0.35),
               (0.56, ring(0.3, (152, 0.2, 1), (271, 0.14, 0.7), (488, 0.08, 0.4)), 0.7), (0.56, thump(0.12, 140, 70), 0.5))


def candle():
    """The wick catches: a breath of flame, then two crackles."""
    flame = noise(0.5, lambda t, f: band(f, 380 + 300 * np.exp(-max(t, 0) * 9), 0.9)
                  * np.interp(t, [0, 0.05, 0.16, 0.5], [0, 1, 0.4, 0]))
    sparks = [(at, scrape(0.008, 5200, 0.7), loud) for at, loud in ((0.0, 0.3), (0.17, 0.35), (0.21, 0.2), (0.33, 0.15))]
    return mix((0, flame, 1), *sparks)


def chain(length, links):
    """The chain of a censer: many small rings that knock each other."""
    knocks = []
    for at in np.sort(chance.uniform(0, length, links)):
        f = chance.uniform(2100, 3900)
        knocks.append((at, ring(0.16, (f, 0.12, 1), (f * 1.83, 0.08, 0.7), (f * 2.71, 0.05, 0.4)),
                       chance.uniform(0.3, 1)))
    return mix(*knocks)


def censer():
    return mix((0, chain(0.55, 16), 0.4), (0.05, whoosh(0.5, 140, 480), 0.7),
               (0.3, ring(0.5, (640, 0.4, 1), (1515, 0.3, 0.6), (2630, 0.2, 0.4)), 0.12))


def oil():
    """Bubbles that burst in thick oil."""
    return mix(*((at, thump(0.09, chance.uniform(380, 720), 160), chance.uniform(0.4, 1)) for at in np.linspace(0, 1.1, 14) ** 1.1))


# ---- what flies

def spit():
    """A stone throat that coughs."""
    return mix((0, thump(0.18, 170, 60), 0.7), (0, below(scrape(0.2, 520, 0.7), 1400), 1.2), (0.03, whoosh(0.3, 260, 1300), 0.7))


def fizzle():
    return mix((0, thump(0.14, 210, 70), 0.6), (0, candle(), 1.2), (0.02, scrape(0.35, 4800, 0.6), 0.25))


def shatter():
    """Fired clay, and its shards on the floor."""
    shards = [(at, ring(0.08, (f, 0.05, 1), (f * 1.62, 0.03, 0.6)), chance.uniform(0.1, 0.4) * (1 - at * 2))
              for at, f in zip(chance.uniform(0.02, 0.4, 16), chance.uniform(1200, 3400, 16))]
    return mix((0, ring(0.15, (410, 0.08, 1), (930, 0.06, 0.8), (1570, 0.04, 0.6)), 0.5), (0, scrape(0.07, 2400, 0.9), 1), *shards)


def cage():
    """Bars that give way, and a child's voice that rises."""
    t = seconds(0.8)
    voice = sing(shape(t, (0, 520), (0.25, 700), (0.8, 784)), [(0, "o"), (0.3, "a"), (1, "a")], 0.05)
    return mix((0, hit_iron(), 0.8), (0.04, chain(0.4, 12), 0.3), (0.2, voice * shape(t, (0, 0), (0.15, 1), (0.8, 0)), 0.45))


# ---- menus: what lies on a sacristan's table

def menu_move():
    """A rosary bead slips along its string."""
    return mix((0, ring(0.07, (1320, 0.035, 1), (2890, 0.02, 0.6), (4700, 0.01, 0.4)), 0.7), (0, scrape(0.012, 3800), 0.3))


def menu_accept():
    return mix((0, menu_move(), 0.6), (0.01, pluck(146.8, 0.9, 0.45, 1.6), 0.8), (0.045, pluck(220, 0.85, 0.4, 1.6), 0.6),
               (0.08, pluck(293.7, 0.8, 0.4, 1.6), 0.5))


def menu_back():
    return mix((0, menu_move(), 0.4), (0.01, pluck(220, 0.5, 0.25, 1), 0.7), (0.07, pluck(146.8, 0.6, 0.2, 1.1), 0.8))


def menu_tab():
    """A leaf of parchment is turned."""
    return mix((0, noise(0.2, lambda t, f: band(f, 2300 + 7000 * max(t, 0), 0.6)
                         * np.interp(t, [0, 0.02, 0.07, 0.12, 0.2], [0, 0.8, 0.3, 1, 0])), 1),
               (0.13, thump(0.05, 260, 130), 0.25))


def strum(notes, length=1.6, spread=0.03, bright=0.5):
    """A chord, from its lowest string up."""
    return mix(*((i * spread, pluck(tone(name), length, bright, 3), 0.6) for i, name in enumerate(notes.split())))


def equip(up):
    """Something small is put into its place, or taken out."""
    click = ring(0.14, (1850, 0.08, 0.7), (3120, 0.05, 0.6), (4870, 0.03, 0.4))
    notes = (("A3", 0.03), ("E4", 0.09)) if up else (("E4", 0.03), ("A3", 0.09))
    return mix((0, click, 0.4), (0, cloth(0.14), 0.3), *((at, pluck(tone(name), 0.5, 0.35, 0.9), 0.5) for name, at in notes))


def bead(pitch=1.0):
    return mix((0, ring(0.05, (1650 * pitch, 0.03, 1), (3300 * pitch, 0.015, 0.5)), 0.7), (0, scrape(0.01, 4200), 0.3))


# ---- moments that stop the game for a breath

def choir(notes, length, vowel="o", rough=0.0):
    t = seconds(length)
    swell = shape(t, (0, 0), (0.15 * length, 1), (0.5 * length, 0.8), (length, 0))
    return mix(*((0, sing(np.full(len(t), tone(name) * drift), [(0, "u"), (0.4, vowel), (1, "u")], 0.12, rough) * swell, 0.4)
                 for name in notes.split() for drift in (0.997, 1.004)))


def found(last="E4"):
    """Something holy has been found: a few notes that climb, and a small bell."""
    return mix((0, strum("E2 B2 E3", 2.6), 0.5), (0.22, pluck(tone("F3"), 1.2, 0.5, 2), 0.5),
               (0.44, pluck(tone("G#3"), 1.2, 0.5, 2), 0.5), (0.66, pluck(tone("B3"), 1.4, 0.55, 2), 0.5),
               (0.92, pluck(tone(last), 2, 0.6, 3), 0.6), (0.92, ring(1.8, (1318, 1.6, 1), (2637, 1.0, 0.4), (3560, 0.6, 0.3)), 0.07))


def dread():
    """They come: two beats of a great drum and voices that are a semitone apart."""
    drum = mix((0, thump(0.9, 105, 38, 0.05), 1), (0, scrape(0.05, 380, 0.9), 0.5))
    return mix((0, drum, 1), (0.28, drum, 0.8), (0.05, choir("E2 F2 B2", 2.2, "a", 0.9), 0.45))


def place():
    """The name of a place appears."""
    return mix((0, above(bell(), 150), 0.6), (0.1, choir("E2 B2", 2.6, "u"), 0.3))


def fallen():
    return mix((0, thump(1.3, 90, 31, 0.08), 1), (0, choir("E2 A#2", 3.2, "u", 0.5), 0.5),
               (0.5, pluck(tone("E3"), 1.6, 0.3, 3), 0.4), (1.0, pluck(tone("C3"), 1.6, 0.25, 3), 0.4),
               (1.6, pluck(tone("E2"), 2.2, 0.2, 4), 0.5))


def guilt(swell=1.1):
    """A bell heard backwards, and what it leaves behind."""
    toll = bell()[:int(swell * 44100)][::-1]
    return mix((0, toll * np.linspace(0, 1, len(toll)) ** 2, 0.8), (swell - 0.05, thump(0.5, 120, 40), 0.8),
               (swell - 0.05, choir("E2", 1.4, "m", 0.6), 0.4))


def victory():
    return mix((0, strum("E2 B2 E3 G#3 B3 E4", 3.5, 0.045, 0.7), 0.5), (0, thump(0.9, 105, 40, 0.05), 0.7),
               (0.1, bell(), 0.4), (0.1, choir("E3 B3", 3, "a"), 0.3))


def white():
    t = seconds(2.4)
    air = noise(2.4, lambda now, f: band(f, 500 * 2 ** np.clip(now * 1.4, 0, 4), 0.7)) * (t / 2.4) ** 2
    return mix((0, air, 0.6), (0, choir("E4 B4", 2.4, "a") * 0.7, 0.35))


def portal():
    t = seconds(1.8)
    churn = noise(1.8, lambda now, f: band(f, 260 + 160 * np.sin(now * 17), 0.25) + 0.3 * band(f, 1900, 0.2))
    return mix((0, churn * shape(t, (0, 0), (0.5, 1), (1.8, 0)), 0.8), (0.1, guilt()[:int(1.6 * 44100)], 0.5))


def fervour():
    """Blood that is offered burns."""
    t = seconds(0.9)
    burn = noise(0.9, lambda now, f: band(f, 500 + 900 * np.exp(-max(now, 0) * 4), 0.7) + 0.2 * band(f, 4200, 0.4))
    return mix((0, burn * np.exp(-4 * t) * np.minimum(1, t / 0.04), 1), (0, choir("B2 F3", 0.9, "a", 0.8), 0.35),
               (0, thump(0.3, 140, 52), 0.6))


# ---- voice lines: a murmured prayer without words

def prayer(pitch, vowels):
    t = seconds(0.34 * len(vowels))
    melody = shape(t, (0, pitch), (t[-1] * 0.2, pitch * 1.12), (t[-1] * 0.7, pitch * 1.06), (t[-1], pitch * 0.84))
    points = []
    for index, vowel in enumerate(vowels):
        points += [((index + 0.12) / len(vowels), "m"), ((index + 0.4) / len(vowels), vowel),
                   ((index + 0.75) / len(vowels), vowel)]
    syllables = np.interp((t / 0.34) % 1, [0, 0.15, 0.35, 0.8, 1], [0.35, 0.5, 1, 0.9, 0.35])
    return below(sing(melody, points, 0.1, 0.25, 0.01) * syllables * shape(t, (0, 0), (0.05, 1), (t[-1] - 0.15, 1),
                                                                            (t[-1], 0)), 4200)


EFFECTS = {
    **{f"player/step-{floor}-{i}": (0.42, lambda floor=floor: step(floor))
       for floor in ("stone", "wood", "dirt", "metal", "water") for i in (1, 2, 3)},
    **{f"player/sword-{i}": (0.55, lambda weight=weight: swing(weight)) for i, weight in ((1, 1), (2, 1.15), (3, 1.5))},
    **{f"player/hit-flesh-{i}": (0.8, hit_flesh) for i in (1, 2)},
    **{f"player/hit-iron-{i}": (0.7, hit_iron) for i in (1, 2)},
    **{f"player/ladder-{i}": (0.4, ladder) for i in (1, 2)},
    "player/hit-stone": (0.65, hit_stone),
    "player/parry": (0.85, parry),
    "player/dash": (0.6, dash),
    "player/jump": (0.4, jump),
    "player/land": (0.6, landing),
    "player/cloth": (0.3, cloth),
    "player/hurt": (0.75, hurt),
    "player/death": (0.8, death),
    "enemies/oil": (0.4, oil),
    "enemies/nun-moan": (0.6, moan),
    "enemies/runner-scream": (0.65, scream),
    "enemies/cage": (0.7, cage),
    "projectiles/spit": (0.55, spit),
    "projectiles/fizzle": (0.5, fizzle),
    "projectiles/shatter": (0.65, shatter),
    "level/bell": (0.7, bell),
    "level/door": (0.75, door),
    "level/lever": (0.65, lever),
    "level/chest": (0.6, chest),
    "level/candle": (0.45, candle),
    "level/censer": (0.5, censer),
    "ui/move": (0.35, menu_move),
    "ui/accept": (0.5, menu_accept),
    "ui/back": (0.45, menu_back),
    "ui/tab": (0.4, menu_tab),
    "ui/equip": (0.45, lambda: equip(True)),
    "ui/unequip": (0.45, lambda: equip(False)),
    "ui/count": (0.3, bead),
    "ui/tick": (0.4, lambda: mix((0, bead(0.6), 1), (0, thump(0.1, 170, 75), 0.6))),
    "ui/fail": (0.6, lambda: mix((0, strum("E2 F2 A#2", 1.2, 0.02, 0.3), 0.6), (0, thump(0.5, 110, 40), 0.8))),
    "ui/white": (0.5, white),
    "moments/found": (0.6, found),
    "moments/prayer": (0.6, lambda: found("F4")),
    "moments/dread": (0.8, dread),
    "moments/place": (0.5, place),
    "moments/fallen": (0.8, fallen),
    "moments/guilt": (0.65, guilt),
    "level/guilt-vanish": (0.55, lambda: guilt(0.5)),
    "moments/victory": (0.8, victory),
    "player/fervour": (0.65, fervour),
    "level/portal": (0.6, portal),
    "voices/en/prayer": (0.6, lambda: prayer(112, "oaeoue")),
    "voices/es/prayer": (0.6, lambda: prayer(118, "aeoaio" "a")),
    # Who tells the story.
    **{f"voices/{language}/ash-{i}": (0.5, lambda pitch=pitch, vowels=vowels: prayer(pitch, vowels))
       for language, pitch, lines in (("en", 78, ("eeiaeoie", "ouaeouiea", "aoeouoa")), ("es", 82, ("aaeaeoaa", "uoaoueoa", "iuoeoeaa")))
       for i, vowels in enumerate(lines, 1)},
    # The bystander mumbles: the vowels of what he says.
    **{f"voices/{language}/bystander-{i}": (0.5, lambda pitch=pitch, vowels=vowels: prayer(pitch, vowels))
       for language, pitch, lines in (("en", 92, ("ueuaea", "eeaoiaea", "iuoue")), ("es", 97, ("eeaoaea", "aaaoaoae", "uiaaai")))
       for i, vowels in enumerate(lines, 1)},
}
