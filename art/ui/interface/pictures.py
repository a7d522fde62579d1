"""Panels, buttons, bars, key caps and emblems. Pictures with a border are stretched between their corners."""
import numpy

from paint import BONE, CLOTH, FLAME, GOLD, INK, IRON, RED, STONE, Picture, colour, inside, moved

NIGHT = "14101a"
LETTERS = {"A": (".##.", "#..#", "####", "#..#", "#..#"), "B": ("###.", "#..#", "###.", "#..#", "###."),
           "X": ("#..#", "#..#", ".##.", "#..#", "#..#"), "Z": ("####", "..#.", ".#..", "#...", "####"), "Y": ("#..#", "#..#", ".###", "...#", ".##."),
           "L": ("#...", "#...", "#...", "#...", "####"), "R": ("###.", "#..#", "###.", "#.#.", "#..#"),
           "1": (".#..", "##..", ".#..", ".#..", "###."), "2": ("##..", "..#.", ".#..", "#...", "###."),
           "C": (".###", "#...", "#...", "#...", ".###"), "D": ("###.", "#..#", "#..#", "#..#", "###."), "E": ("####", "#...", "###.", "#...", "####"),
           "F": ("####", "#...", "###.", "#...", "#..."), "G": (".###", "#...", "#.##", "#..#", ".###"), "H": ("#..#", "#..#", "####", "#..#", "#..#"),
           "I": ("#", "#", "#", "#", "#"), "K": ("#..#", "#.#.", "##..", "#.#.", "#..#"), "M": ("#...#", "##.##", "#.#.#", "#...#", "#...#"),
           "N": ("#..#", "##.#", "#.##", "#..#", "#..#"), "O": (".##.", "#..#", "#..#", "#..#", ".##."), "P": ("###.", "#..#", "###.", "#...", "#..."),
           "S": (".###", "#...", ".##.", "...#", "###."), "T": ("###", ".#.", ".#.", ".#.", ".#."), "U": ("#..#", "#..#", "#..#", "#..#", ".##."),
           "J": ("..##", "...#", "...#", "#..#", ".##."), "Q": (".##.", "#..#", "#..#", "#.##", ".###"), "V": ("#...#", "#...#", "#...#", ".#.#.", "..#.."),
           "W": ("#...#", "#...#", "#.#.#", "##.##", "#...#"), "0": (".##.", "#..#", "#..#", "#..#", ".##."), "3": ("###.", "...#", ".##.", "...#", "###."),
           "4": ("#.#.", "#.#.", "####", "..#.", "..#."), "5": ("####", "#...", "###.", "...#", "###."), "6": (".##.", "#...", "###.", "#..#", ".##."),
           "7": ("####", "...#", "..#.", ".#..", ".#.."), "8": (".##.", "#..#", ".##.", "#..#", ".##."), "9": (".##.", "#..#", ".###", "...#", ".##."),
           "+": ("...", ".#.", "###", ".#.", "..."), "-": ("...", "...", "###", "...", "..."), "*": ("...", "#.#", ".#.", "#.#", "..."),
           "/": ("..#", "..#", ".#.", "#..", "#.."), ".": (".", ".", ".", ".", "#"), " ": (".", ".", ".", ".", "."),
           "return": (".......#", "..#....#", ".##....#", "########", ".##.....", "..#....."), "back": ("..#......", ".##......", "#########", ".##......", "..#......"),
           "space": ("#..........#", "#..........#", "############")}

# What stands alone on its key is larger: seven rows of five points, a byte each.
LARGE = {"A": "0e11111f111111", "B": "1e11111e11111e", "C": "0e11101010110e", "D": "1e11111111111e", "E": "1f10101e10101f", "F": "1f10101e101010",
        "G": "0e11101713110f", "H": "1111111f111111", "I": "0e04040404040e", "J": "0702020202120c", "K": "11121418141211", "L": "1010101010101f",
        "M": "111b1515111111", "N": "11191513111111", "O": "0e11111111110e", "P": "1e11111e101010", "Q": "0e11111115120d", "R": "1e11111e141211",
        "S": "0f10100e01011e", "T": "1f040404040404", "U": "1111111111110e", "V": "11111111110a04", "W": "11111115151b11", "X": "11110a040a1111",
        "Y": "11110a04040404", "Z": "1f01020408101f", "0": "0e11131519110e", "1": "040c040404040e", "2": "0e11010204081f", "3": "1f02040201110e",
        "4": "02060a121f0202", "5": "1f101e0101110e", "6": "0608101e11110e", "7": "1f010204080808", "8": "0e11110e11110e", "9": "0e11110f01020c"}

# The longer names of keys, and what stands on them. Signs need no translation.
KEYS = {"space": ["space"], "return": ["return"], "backspace": ["back"], "tab": "TAB", "escape": "ESC", "capslock": "CAPS",
        "left shift": "SHIFT", "right shift": "R SHIFT", "left ctrl": "CTRL", "right ctrl": "R CTRL", "left alt": "ALT", "right alt": "R ALT",
        "insert": "INS", "delete": "DEL", "home": "HOME", "end": "END", "pageup": "PG UP", "pagedown": "PG DN", "printscreen": "PRT SC",
        "scrolllock": "SCR LK", "pause": "PAUSE", "numlock": "NUM LK", "application": "MENU", "left gui": "SUPER", "right gui": "R SUPER",
        "middle mouse button": "M 3", "mouse button 4": "M 4", "mouse button 5": "M 5", "mouse wheel up": "M +", "mouse wheel down": "M -",
        **{f"f{number}": f"F{number}" for number in range(1, 13)}, **{f"keypad {sign}": f"NUM {sign}" for sign in "0123456789+-*/."},
        "keypad enter": ["return"]}


SIGNS = {"sign-cross": ("#...#", ".#.#.", "..#..", ".#.#.", "#...#"), "sign-circle": (".###.", "#...#", "#...#", "#...#", ".###."),
         "sign-square": ("#####", "#...#", "#...#", "#...#", "#####"), "sign-triangle": ("..#..", "..#..", ".#.#.", ".#.#.", "#####"),
         "sign-home": ("..#..", ".###.", "#####", ".#.#.", ".#.#."), "sign-share": ("#####", "#...#", "#.#.#", "#...#", "#####")}


def write(p, text, x, y, tone):
    for letter in text:
        p.plot(x, y, LETTERS[letter], {"#": tone})
        x += len(LETTERS[letter][0]) + 1


def panel(fill, line, corner, light=None):
    p = Picture(32, 32)
    p.box(1, 1, 30, 30, fill)
    p.box(0, 2, 32, 28, fill)
    p.box(2, 0, 28, 32, fill)
    edge = p.mask & ~(moved(p.mask, 1, 0) & moved(p.mask, -1, 0) & moved(p.mask, 0, 1) & moved(p.mask, 0, -1))
    p.fill(edge, INK)
    for start, end in (((5, 3), (26, 3)), ((5, 28), (26, 28)), ((3, 5), (3, 26)), ((28, 5), (28, 26))):
        p.line([start, end], line)
    for x, y in ((4, 4), (27, 4), (4, 27), (27, 27)):
        p.dot(x, y, corner)
        p.dot(x + (1 if x < 9 else -1), y, line)
        p.dot(x, y + (1 if y < 9 else -1), line)
    if light:
        p.line([(6, 2), (25, 2)], light)
    return p


def button(fill, line, light):
    p = Picture(24, 18)
    p.shape([(2, 0), (22, 0), (24, 2), (24, 16), (22, 18), (2, 18), (0, 16), (0, 2)], INK)
    p.box(1, 2, 22, 14, fill)
    p.box(2, 1, 20, 16, fill)
    p.line([(3, 1), (20, 1)], light)
    p.line([(3, 16), (20, 16)], line)
    p.line([(1, 3), (1, 14)], line)
    p.line([(22, 3), (22, 14)], line)
    return p


def marker():
    """The flame beside what is selected."""
    p = Picture(11, 13)
    p.shape([(5.5, 0), (9, 6), (9, 10), (6, 13), (5, 13), (2, 10), (2, 6)], FLAME[0])
    p.shape([(5.5, 3), (8, 7), (7.5, 11), (3.5, 11), (3, 7)], FLAME[1])
    p.shape([(5.5, 6), (7, 9), (6, 12), (5, 12), (4, 9)], FLAME[3])
    return p


def frame(width, height, finial):
    """A bar's frame with a hole in it; the fill lies below."""
    p = Picture(width + finial, height)
    p.box(finial - 2, 1, width + 1, height - 2, INK)
    p.box(finial - 1, 2, width - 1, height - 4, (GOLD[0], GOLD[1], GOLD[2]))
    p.erase(inside([(finial + 1, 4), (width + finial - 4, 4), (width + finial - 4, height - 4), (finial + 1, height - 4)], p.width, p.height))
    p.line([(finial, 3), (width + finial - 4, 3)], INK)
    middle = height / 2
    if finial > 4:
        p.shape([(0, middle), (finial / 2, 0), (finial, middle), (finial / 2, height)], INK)
        p.shape([(2, middle), (finial / 2, 2), (finial - 2, middle), (finial / 2, height - 2)], (GOLD[0], GOLD[1], GOLD[3]))
        p.disc(finial / 2, middle, 1.8, RED[2])
    return p


def bar(tones):
    p = Picture(8, 8)
    for y, tone in enumerate((tones[2], tones[3], tones[2], tones[2], tones[1], tones[1], tones[1], tones[0])):
        p.line([(0, y), (7, y)], tone)
    return p


def flask():
    p = Picture(13, 19)
    glass = p.shape([(5, 4), (8, 4), (8, 7), (12, 11), (12, 15), (9, 18), (4, 18), (1, 15), (1, 11), (5, 7)], (IRON[0], IRON[1], IRON[3]))
    p.shape([(0, 10), (13, 10), (13, 19), (0, 19)], (RED[0], RED[2], RED[3]), within=glass & moved(glass, 1, 0) & moved(glass, -1, 0))
    p.dot(4, 12, BONE[3])
    p.dot(4, 13, RED[3])
    p.box(4, 1, 5, 3, (GOLD[0], GOLD[1], GOLD[3]))
    return p.outline()


def tear():
    """What the fallen leave."""
    p = Picture(9, 13)
    p.shape([(4.5, 0), (8, 7), (7, 11), (2, 11), (1, 7)], (GOLD[0], GOLD[2], GOLD[3]))
    p.dot(3, 7, BONE[3])
    return p.outline()


def key(width):
    """Dark, since the game writes light letters on it."""
    p = Picture(width, 17)
    p.box(1, 1, width - 2, 15, IRON[0])
    p.box(1, 1, width - 2, 12, (IRON[0], IRON[1], IRON[3]))
    p.line([(2, 12), (width - 3, 12)], IRON[1])
    p.outline()
    for x in (0, width - 1):
        p.pixels[0, x] = p.pixels[16, x] = 0
    return p


def named_key(name):
    words = KEYS[name]
    length = sum(len(LETTERS[letter][0]) + 1 for letter in words) - 1
    p = key(max(length + 8, 17))
    write(p, words, (p.width - length) // 2, 4 + (5 - len(LETTERS[words[0]])) // 2, BONE[3])
    return p


def letter_key(letter):
    p = key(17)
    p.plot(6, 3, [f"{row:05b}".replace("0", ".").replace("1", "#") for row in bytes.fromhex(LARGE[letter])], {"#": BONE[3]})
    return p


def pad_button(letter):
    p = Picture(17, 17)
    p.disc(8.5, 8.5, 8.4, INK)
    p.disc(8.5, 8.5, 7.4, (IRON[0], IRON[1], IRON[3]))
    write(p, letter, 7, 6, BONE[3])
    return p


def pad_sign(name):
    p = pad_button("")
    p.plot(6, 6, SIGNS[name], {"#": BONE[3]})
    return p


def shoulder(text, trigger=False):
    p = Picture(21, 15)
    top = 1 if trigger else 3
    p.shape([(3, top), (18, top), (21, top + 3), (21, 14), (0, 14), (0, top + 3)], INK)
    p.shape([(4, top + 1), (17, top + 1), (20, top + 4), (20, 13), (1, 13), (1, top + 4)], (IRON[0], IRON[1], IRON[3]))
    write(p, text, (22 - sum(len(LETTERS[letter][0]) + 1 for letter in text)) // 2, 7, BONE[3])
    return p


def stick(letter):
    p = Picture(19, 19)
    p.disc(9.5, 9.5, 9.4, INK)
    p.disc(9.5, 9.5, 8.3, IRON[1])
    p.disc(9.5, 9.5, 6.6, INK)
    p.disc(9.5, 9.5, 5.8, (IRON[0], IRON[2], IRON[4]))
    if letter:
        write(p, letter, 8, 7, INK)
    return p


ARROW = ("...#...", "..###..", ".#####.", "#######")  # upwards
TURNS = {"up": 0, "left": 1, "down": 2, "right": 3}


def arrow(p, direction, x, y, tone):
    """x and y are its middle."""
    rows = ["".join(row) for row in numpy.rot90(numpy.array([list(row) for row in ARROW]), TURNS[direction])]
    p.plot(x - len(rows[0]) // 2, y - len(rows) // 2, rows, {"#": tone})
    return p


def pushed_stick(letter, direction):
    right, down = {"up": (0, -1), "down": (0, 1), "left": (-1, 0), "right": (1, 0)}[direction]
    p = Picture(19, 19)
    x, y = 9 - 2 * right, 9 - 2 * down
    p.disc(x + 0.5, y + 0.5, 6.4, (IRON[0], IRON[2], IRON[4]))
    write(p, letter, x - 1, y - 2, INK)
    return arrow(p, direction, 9 + 7 * right + (right > 0), 9 + 7 * down + (down > 0), GOLD[3]).outline()


def cross(direction=None):
    p = Picture(19, 19)
    arms = {"left": (1, 7, 6, 5), "right": (12, 7, 6, 5), "up": (7, 1, 5, 6), "down": (7, 12, 5, 6)}
    for x, y, width, height in ((1, 7, 17, 5), (7, 1, 5, 17)):
        p.box(x, y, width, height, IRON[1])
    if direction:
        p.box(*arms[direction], BONE[3])
    else:
        p.line([(7, 1), (11, 1)], IRON[3])
        p.line([(1, 7), (6, 7)], IRON[3])
        p.line([(12, 7), (17, 7)], IRON[3])
    p.dot(9, 9, IRON[3])
    return p.outline()


def menu_button(bars):
    p = Picture(17, 11)
    p.shape([(3, 0), (14, 0), (17, 3), (17, 8), (14, 11), (3, 11), (0, 8), (0, 3)], INK)
    p.shape([(3, 1), (14, 1), (16, 3), (16, 8), (14, 10), (3, 10), (1, 8), (1, 3)], (IRON[0], IRON[1], IRON[3]))
    if bars:
        for y in (3, 5, 7):
            p.line([(5, y), (11, y)], BONE[3])
    else:
        p.box(4, 3, 5, 4, BONE[2])
        p.box(7, 5, 5, 3, BONE[3])
    return p


def gamepad():
    p = Picture(37, 23)
    body = p.shape([(8, 3), (29, 3), (34, 8), (36, 19), (32, 21), (25, 14), (12, 14), (5, 21), (1, 19), (3, 8)], (IRON[0], IRON[1], IRON[3]))
    p.line([(9, 3), (13, 2)], IRON[3])
    p.line([(24, 2), (28, 3)], IRON[3])
    p.box(8, 8, 5, 1, BONE[3])
    p.box(10, 6, 1, 5, BONE[3])
    for x, y in ((26, 6), (28, 8), (24, 8), (26, 10)):
        p.dot(x, y, GOLD[3])
    for x in (14, 21):
        p.disc(x + 0.5, 11.5, 1.6, INK, within=body)
    return p.outline()


def mouse(button):
    p = Picture(15, 19)
    body = p.shape([(4, 1), (11, 1), (14, 5), (14, 14), (10, 18), (5, 18), (1, 14), (1, 5)], (IRON[0], IRON[1], IRON[3]))
    p.shape([(1, 1), (7, 1), (7, 8), (1, 8)] if button == "left" else [(8, 1), (14, 1), (14, 8), (8, 8)], BONE[3], within=body)
    p.line([(7, 1), (7, 8)], INK)
    p.line([(1, 8), (14, 8)], INK, within=body)
    return p.outline()


def ring(radius, strong):
    """A touch control's rim, see-through, so that one sees what one fights."""
    size = radius * 2
    p = Picture(size, size)
    x, y = numpy.meshgrid(numpy.arange(size) + 0.5, numpy.arange(size) + 0.5)
    far = numpy.hypot(x - radius, y - radius)
    p.pixels[far < radius] = (*colour(INK)[:3], 130 if strong else 70)
    p.pixels[(far < radius - 1) & (far > radius - 3)] = (*colour(GOLD[2] if strong else BONE[2])[:3], 200 if strong else 150)
    return p


def sign(what):
    """What a touch control does, for the middle of its rim."""
    p = Picture(24, 24)
    if what == "attack":
        p.shape([(20, 1), (23, 4), (10, 16), (8, 14)], (BONE[1], BONE[2], BONE[3]))
        p.line([(5, 12), (12, 19)], GOLD[2])
        p.line([(4, 12), (11, 19)], GOLD[1])
        p.line([(7, 16), (3, 20)], BONE[1])
    elif what == "jump":
        p.shape([(12, 2), (21, 12), (16, 12), (16, 16), (8, 16), (8, 12), (3, 12)], (BONE[1], BONE[2], BONE[3]))
        p.box(6, 19, 12, 2, GOLD[2])
    elif what == "dash":
        for x in (3, 10):
            p.shape([(x, 4), (x + 4, 4), (x + 11, 12), (x + 4, 20), (x, 20), (x + 6, 12)], (BONE[1], BONE[2], BONE[3]))
    elif what == "parry":
        p.shape([(4, 3), (20, 3), (20, 12), (12, 22), (4, 12)], (BONE[1], BONE[2], BONE[3]))
        p.line([(12, 5), (12, 18)], GOLD[1])
        p.line([(6, 9), (18, 9)], GOLD[1])
    elif what == "range":
        p.shape([(2, 12), (12, 5), (22, 12), (12, 19), (16, 12), (12, 8)], (BONE[1], BONE[2], BONE[3]))
    elif what == "prayer":
        p.shape([(12, 1), (17, 9), (18, 18), (12, 22), (6, 18), (7, 9)], (BONE[1], BONE[2], BONE[3]))
        p.line([(12, 3), (12, 20)], GOLD[1])
    elif what == "interact":
        p.shape([(9, 2), (13, 2), (13, 10), (20, 12), (19, 20), (9, 22), (4, 14), (6, 12), (9, 14)], (BONE[1], BONE[2], BONE[3]))
    elif what == "inventory":
        p.shape([(6, 8), (18, 8), (21, 14), (19, 21), (5, 21), (3, 14)], (BONE[1], BONE[2], BONE[3]))
        p.line([(7, 8), (9, 3), (15, 3), (17, 8)], GOLD[2])
        p.line([(4, 13), (20, 13)], GOLD[1])
    elif what == "pause":
        for x in (6, 14):
            p.box(x, 5, 4, 14, (BONE[1], BONE[2], BONE[3]))
    elif what == "skip":
        for x in (4, 12):
            p.shape([(x, 5), (x + 9, 12), (x, 19)], (BONE[1], BONE[2], BONE[3]))
    elif what == "close":
        p.shape([(4, 7), (7, 4), (20, 17), (17, 20)], BONE[2])
        p.shape([(17, 4), (20, 7), (7, 20), (4, 17)], BONE[3])
    elif what == "flask":  # paler than those that the display counts, which can't be pressed
        glass = p.shape([(9, 5), (15, 5), (15, 9), (20, 14), (20, 19), (16, 23), (8, 23), (4, 19), (4, 14), (9, 9)], (BONE[1], BONE[2], BONE[3]))
        p.shape([(8, 15), (16, 15), (17, 18), (14, 20), (10, 20), (7, 18)], RED[2], within=glass)
        p.box(8, 1, 8, 3, GOLD[2])
        p.outline()
    return p


def sun(p, x, y, radius, broken=(2, 3, 7)):
    """The sign of the land: a sun that has lost three of its rays."""
    for step in range(12):
        angle = step * numpy.pi / 6
        far = radius * (1.25 if step in broken else 2.1 if step % 3 == 0 else 1.75)
        side = angle + numpy.pi / 2
        width = radius * 0.2
        foot = (x + radius * numpy.sin(angle), y - radius * numpy.cos(angle))
        tip = (x + far * numpy.sin(angle), y - far * numpy.cos(angle))
        spread = (width * numpy.sin(side), -width * numpy.cos(side))
        points = [(foot[0] - spread[0], foot[1] - spread[1]), tip, (foot[0] + spread[0], foot[1] + spread[1])]
        p.shape(points, (GOLD[0], GOLD[1], GOLD[2]))
    p.disc(x, y, radius, (GOLD[0], GOLD[2], GOLD[3]))
    p.disc(x, y, radius * 0.78, (GOLD[1], GOLD[0], GOLD[0]))


def emblem():
    """Turns while one waits."""
    p = Picture(48, 48)
    sun(p, 24, 24, 10)
    p.disc(24, 24, 6, NIGHT)
    return p


def candle(p, x, foot, height):
    """A thick one, x at its middle."""
    top = foot - height
    p.box(x - 3, top, 6, height, (BONE[1], BONE[2], BONE[3]))
    p.shape([(x, top - 11), (x + 3, top - 4), (x + 1, top), (x - 1, top), (x - 3, top - 4)], FLAME[1])
    p.shape([(x, top - 6), (x + 1.5, top - 2), (x, top), (x - 1.5, top - 2)], FLAME[3])


def crest():
    """The game's sign: a hooded iron mask before the broken sun, a broken ring of candles round it, a sword below."""
    p = Picture(208, 176)
    sun(p, 104, 74, 38, broken=(0, 2, 7, 9))
    p.disc(104, 74, 29, NIGHT)
    for side in (-1, 1):                                            # torn ribbons
        ribbon = [(104, 118), (104 + side * 34, 112), (104 + side * 62, 122), (104 + side * 88, 114), (104 + side * 80, 124),
                  (104 + side * 94, 132), (104 + side * 62, 138), (104 + side * 34, 128), (104, 134)]
        cloth = p.shape(ribbon, (RED[0], RED[1], RED[2]))
        p.line([(104, 126), (104 + side * 34, 120), (104 + side * 62, 130), (104 + side * 86, 124)], RED[0], within=cloth)
    p.shape([(101, 96), (107, 96), (107, 160), (104, 174), (101, 160)], (IRON[2], IRON[3], IRON[4]))          # the blade
    p.line([(104, 100), (104, 162)], IRON[1])
    hood = p.shape([(104, 32), (118, 36), (129, 48), (134, 68), (132, 92), (138, 112), (127, 107), (122, 119), (113, 111), (104, 118),
                    (95, 111), (86, 119), (81, 107), (70, 112), (76, 92), (74, 68), (79, 48), (90, 36)], (CLOTH[0], CLOTH[1], CLOTH[3]))
    for side in (-1, 1):                                            # folds
        p.line([(104 + side * 14, 40), (104 + side * 25, 66), (104 + side * 24, 96), (104 + side * 29, 108)], CLOTH[2], within=hood)
        p.line([(104 + side * 20, 50), (104 + side * 28, 74), (104 + side * 27, 94)], CLOTH[0], within=hood)
    p.disc(104, 76, 24, INK)
    mask = p.disc(104, 78, 20.5, (IRON[1], IRON[3], IRON[4]))
    p.shape([(104, 50), (130, 50), (130, 104), (96, 104), (108, 92)], IRON[2], within=mask)
    p.line([(104, 58), (104, 72)], IRON[1], within=mask)            # seam
    p.box(88, 73, 32, 3, INK)                                       # the slit
    for x in (96, 111):
        p.box(x, 74, 2, 1, FLAME[1])
    for row, width in enumerate((4, 3, 2)):
        for step in range(-width, width + 1):
            p.dot(104 + step * 3, 83 + row * 4, IRON[0])
    for x, foot, height in ((84, 38, 12), (104, 34, 16), (122, 37, 9)):  # the ring's far side, then its near one
        candle(p, x, foot, height)
    p.line([(62, 46), (70, 41), (84, 38), (104, 36), (124, 38), (134, 41)], GOLD[1])
    p.line([(62, 47), (70, 42), (84, 39), (104, 37), (124, 39), (134, 42)], GOLD[0])
    for x, foot, height in ((62, 48, 17), (78, 56, 12), (146, 47, 15)):
        candle(p, x, foot, height)
    for down, tone in enumerate((GOLD[3], GOLD[2], GOLD[1])):
        p.line([(60, 47 + down), (66, 52 + down), (78, 56 + down), (96, 59 + down), (112, 59 + down), (118, 57 + down)], tone)
        p.line([(134, 53 + down), (143, 49 + down), (149, 44 + down)], tone)
    for x, height in ((41, 26), (29, 16), (169, 26), (181, 16)):
        candle(p, x, 118, height)
    return p.outline()


SCHEME = {"en": ("MOVE", "JUMP", "STRIKE", "PARRY", "DASH", "USE"), "es": ("MOVER", "SALTAR", "GOLPEAR", "PARAR", "ESQUIVAR", "USAR")}


def diamond(lit):
    """The four right-hand buttons of any pad, with the one that is meant."""
    p = Picture(17, 17)
    for name, x, y in (("up", 8, 3), ("left", 3, 8), ("right", 13, 8), ("down", 8, 13)):
        p.disc(x + 0.5, y + 0.5, 3.4, INK)
        p.disc(x + 0.5, y + 0.5, 2.4, BONE[3] if name == lit else IRON[1])
    return p


def scheme(language, with_pad):
    """What the usual keys or buttons do, for the main menu: a line that ends at the right."""
    p = Picture(420, 19)
    keys = ([stick("L"), diamond("down"), diamond("left"), shoulder("L", True), shoulder("R", True), diamond("up")] if with_pad else
            [letter_key("D"), named_key("space"), *(letter_key(letter) for letter in "JKLE")])
    x = p.width
    for word, picture in reversed(list(zip(SCHEME[language], keys))):
        x -= sum(len(LETTERS[letter][0]) + 1 for letter in word)
        write(p, word, x, 6, BONE[2])
        x -= picture.width + 4
        p.paste(picture, x, (19 - picture.height) // 2)
        if word == SCHEME[language][0] and not with_pad:
            p.paste(letter_key("A"), x - 18, 1)
        x -= 10
    return p


def draw():
    bordered = {"panel": (panel(NIGHT, GOLD[1], GOLD[3], light=CLOTH[2]), 9), "panel-plain": (panel(NIGHT, STONE[2], STONE[4]), 9),
                "slot": (panel(CLOTH[0], STONE[3], STONE[4]), 9), "slot-selected": (panel(CLOTH[1], GOLD[2], GOLD[3], light=RED[2]), 9),
                "button": (button(CLOTH[0], STONE[2], STONE[3]), 6), "button-selected": (button(RED[1], GOLD[1], GOLD[3]), 6),
                "button-pressed": (button(RED[0], GOLD[0], RED[1]), 6), "button-disabled": (button(INK, STONE[1], STONE[1]), 6),
                "key": (key(17), 5),
                "boss-frame": (frame(240, 15, 15), [16, 5, 5, 5]), "enemy-frame": (frame(32, 9, 2), 4)}
    for name, (picture, border) in bordered.items():
        picture.save("ui/interface/" + name, border=border)
    plain = {"marker": marker(), "life": bar(RED), "life-lost": bar(BONE),
             "boss-life": bar(["3d0b14", "5c1018", "8a1720", "b82428"]), "guilt": bar(CLOTH), "flask-full": flask(),
             "tear": tear(), "emblem": emblem(), "crest": crest(), "knob": stick("")}
    for letter in "ABXY":
        plain["pad/" + letter.lower()] = pad_button(letter)
    for name in SIGNS:
        plain["pad/" + name] = pad_sign(name)
    for name in KEYS:
        plain["keys/" + name.replace("/", "slash").replace("*", "times").replace(".", "point")] = named_key(name)
    for letter in LARGE:
        plain["keys/" + letter.lower()] = letter_key(letter)
    for language in SCHEME:
        plain["scheme/keys-" + language], plain["scheme/pad-" + language] = scheme(language, False), scheme(language, True)
    for text in ("L1", "R1", "LB", "RB", "L", "R", "P1", "P2", "P3", "P4"):
        plain["pad/" + text.lower()] = shoulder(text)
    for text in ("L2", "R2", "LT", "RT", "ZL", "ZR"):
        plain["pad/" + text.lower()] = shoulder(text, trigger=True)
    plain.update({"pad/left-stick": stick("L"), "pad/right-stick": stick("R"), "pad/cross": cross(), "pad/start": menu_button(True),
                  "pad/select": menu_button(False), "pad/whole": gamepad(), "mouse-left": mouse("left"), "mouse-right": mouse("right")})
    for direction in ("left", "right", "up", "down"):
        plain["pad/cross-" + direction] = cross(direction)
        plain["key-" + direction] = arrow(key(17), direction, 8, 7, BONE[3])
        plain["pad/left-stick-" + direction] = pushed_stick("L", direction)
        plain["pad/right-stick-" + direction] = pushed_stick("R", direction)
        plain["touch/stick-" + direction] = arrow(ring(10, True), direction, 10, 10, BONE[3])
    plain.update({"touch/large-rim": ring(30, False), "touch/large-rim-pressed": ring(30, True), "touch/small-rim": ring(17, False)})
    plain.update({"touch/rim": ring(24, False), "touch/rim-pressed": ring(24, True), "touch/stick-rim": ring(40, False),
                  "touch/stick": ring(18, True)})
    for what in ("attack", "jump", "dash", "parry", "range", "prayer", "interact", "inventory", "flask", "pause", "skip", "close"):
        plain["touch/" + what] = sign(what)
    for name, picture in plain.items():
        picture.save("ui/interface/" + name)
