"""The bell's keeper: bronze, glass and a high voice; and the organ of her fight."""
import numpy as np

from battle import closing, deep
from foley import bell, chain, choir, cloth, groan, hit_iron, scrape, whoosh
from synth import Loop, band, chance, mix, noise, pluck, ring, seconds, shape, thump, tone, tune, varied


def glass(pitch, length=0.6):
    return ring(length, *((pitch * p, length * fade, loud) for p, fade, loud in ((1, 1, 1), (1.51, 0.7, 0.6), (2.32, 0.5, 0.5), (3.1, 0.3, 0.3))))


def shatter(length, count, low=1100):
    return mix(*((at * at * length, glass(chance.uniform(low, low * 2.6), 0.35), 1 - 0.7 * at) for at in chance.uniform(0, 1, count)))


def sweep(length, start, end, swells=True):
    """A singing hiss that glides; it grows, or dies away."""
    t = seconds(length)
    pitch = start * (end / start) ** (t / length)
    hiss = noise(length, lambda at, f: band(f, start * (end / start) ** np.clip(at / length, 0, 1), 0.3))[:len(t)]
    voice = np.sin(2 * np.pi * np.cumsum(pitch) / 44100) * (1 + 0.4 * np.sin(2 * np.pi * 17 * t))
    return (hiss / np.abs(hiss).max() + 0.3 * voice) * shape(t, (0, 0), (length * (0.85 if swells else 0.04), 1), (length, 0))


def cry(length, start, end, vowel="a"):
    return groan([(0, start), (length, end)], [(0, vowel), (1, "u")], 0.25)


def crash(length, pitch=420):
    return mix((0, thump(length, pitch, pitch / 4), 1), (0, scrape(length, pitch * 2, 1), 0.9))


def even(*sounds):
    """Adds sounds up, each at the same peak."""
    return mix(*((0, sound / np.abs(sound).max(), 1) for sound in sounds))


SOUNDS = {
    "shield": (-19, lambda: even(glass(990), hit_iron())),
    "shield-destroy": (-17, lambda: even(shatter(0.7, 26), crash(0.4))),
    "shield-recharge": (-18, lambda: even(sweep(1, 400, 2200), choir("D4 A4", 1.1, "a"))),
    "shield-explosion": (-16, lambda: even(bell(), crash(0.7))),
    "head-explosion": (-18, lambda: even(crash(0.5, 520), shatter(0.3, 8))),
    "attack-charge": (-20, lambda: sweep(3.6, 300, 1900)),
    "energy-charge": (-21, lambda: sweep(0.9, 450, 1500)),
    "death": (-13, lambda: even(cry(2.6, 620, 230), bell(), shatter(2, 30))),
    "move-fast": (-21, lambda: even(cloth(0.35), whoosh(0.35, 500, 1700))),
    "teleport-in": (-22, lambda: sweep(0.3, 2400, 700, False)),
    "teleport-out": (-22, lambda: sweep(0.36, 700, 2400)),
    "turn": (-23, lambda: cloth(0.3)),
    "pain": (-19, lambda: even(cry(0.35, 520, 400), glass(440, 0.4))),
    "recover": (-22, lambda: cry(0.6, 300, 380, "o")),
    "recharge": (-22, lambda: even(glass(587, 0.95), choir("D4", 1))),
    "weapon-spawn": (-18, lambda: even(choir("D4 F4 A4", 1.2, "a"), mix((0.6, glass(1175, 0.9), 1)))),
    "ground-piston": (-20, lambda: crash(0.25, 600)),
    "ground-attack": (-17, lambda: even(crash(0.6), glass(330, 0.8))),
    "fire-shot": (-19, lambda: even(whoosh(0.4, 350, 900), scrape(0.3, 1500, 1))),
    "needle-charge": (-22, lambda: even(sweep(0.3, 900, 1800), glass(1760, 0.3))),
    "needle-fire": (-19, lambda: even(pluck(330, 0.4, 1), whoosh(0.2, 1400, 3400))),
    "needle-fire-fast": (-20, lambda: even(pluck(440, 0.25, 1), whoosh(0.12, 1800, 3800))),
    "horizontal-preattack": (-21, lambda: sweep(0.7, 700, 1100)),
    "vertical-preattack": (-21, lambda: sweep(0.7, 1700, 600)),
    "laser-shot-preattack": (-20, lambda: sweep(0.9, 900, 3200)),
    "needle-hit-ground": (-21, lambda: even(crash(0.14, 800), glass(1500, 0.2))),
    "ray-fire": (-18, lambda: even(sweep(0.7, 2200, 400, False), crash(0.3))),
    "small-ray-fire": (-21, lambda: sweep(0.3, 2600, 900, False)),
    "axe-back": (-21, lambda: even(whoosh(0.4, 900, 400), chain(0.35, 5))),
    "axe-throw-preattack": (-20, lambda: even(cry(0.6, 260, 340, "o"), chain(0.4, 6))),
    "axe-throw": (-19, lambda: mix(*((at, whoosh(0.18, 400, 1200), 1 - at) for at in (0, 0.15, 0.3)))),
    "axe-attack": (-18, lambda: even(whoosh(0.3, 330, 1100, 0.2), cry(0.25, 380, 300))),
    "axe-smash-preattack": (-19, lambda: cry(0.9, 250, 470)),
    "axe-smash": (-17, lambda: even(crash(0.6, 380), hit_iron())),
    "axe-hit-ground": (-19, lambda: even(crash(0.2, 560), hit_iron())),
    "axe-spin": (-24, lambda: whoosh(0.2, 520, 1400, 0.1)),
    "sword-dash-preattack": (-21, lambda: even(sweep(0.45, 1500, 3300), scrape(0.3, 3000, 0.3))),
    "sword-dash": (-18, lambda: whoosh(0.34, 800, 3000, 0.4)),
    "sword-preattack": (-21, lambda: even(glass(1976, 0.5), sweep(0.4, 1200, 2400))),
    "sword-attack": (-18, lambda: whoosh(0.2, 900, 2800, 0.4)),
    "sword-fire-preattack": (-20, lambda: even(sweep(0.7, 400, 1000), cry(0.6, 330, 390, "o"))),
    "spin-proyectile": (-22, lambda: mix(*((at, whoosh(0.12, 1000, 2400), 1) for at in (0, 0.1, 0.2, 0.3)))),
    "lance-dash-preattack": (-21, lambda: even(sweep(0.55, 600, 2000), glass(1319, 0.5))),
    "spike-appear": (-23, lambda: glass(2093, 0.35)),
    "spike-hit-ground": (-20, lambda: even(crash(0.2, 700), glass(1047, 0.4))),
    "spike-destroy": (-20, lambda: shatter(0.25, 10, 1400)),
    "ray-dash-preattack": (-20, lambda: sweep(0.8, 500, 2800)),
    "dash-charge": (-22, lambda: sweep(1.8, 500, 1300)),
    "change-weapon": (-18, lambda: even(choir("D4 A4 D5", 2, "a"), bell())),
}
EFFECTS = {"bosses/veduzorude/" + name: sound for name, sound in SOUNDS.items()}
OFTEN = {"bosses/veduzorude/tornado": (-24, lambda: varied(whoosh(0.22, 450, 1100)))}

BEAT = 0.5  # seconds
CHORDS = ("D3 A3 F4", "A#2 A#3 F4", "G2 A#3 D4", "A2 A3 E4", "D3 A3 F4", "F3 A3 C4", "G2 A#3 D4", "A2 C#4 E4")
VERSES = ("D5 - - A4 A#4 - D5 - G5 - F5 D5 E5 - - - F5 - E5 D5 C5 - A4 - A#4 C5 D5 G4 A4 - - .",
          "A5 - - F5 F5 - D5 - D5 E5 F5 G5 E5 - C#5 - D5 F5 A5 - C6 - A5 - A#5 A5 G5 F5 E5 - - .")


def organ(frequency, length):
    t = seconds(length + 0.06)
    pipes = sum(loud * np.sin(2 * np.pi * frequency * rank * (1 + 0.0006 * rank) * t) for rank, loud in ((1, 1), (2, 0.7), (3, 0.4), (4, 0.35), (6, 0.15)))
    return pipes * shape(t, (0, 0), (0.025, 1), (length, 0.85), (length + 0.06, 0))


def fight(verses, frantic):
    """Eight bars to a verse; None is one without the tune."""
    piece = Loop(len(verses) * 32 * BEAT)
    for number, verse in enumerate(verses):
        start = number * 32 * BEAT
        if verse:
            tune(piece, start, verse, BEAT, organ, 0.5, 0.1)
        piece.add(start, bell(), 1.2, -0.3)
        for bar, chord in enumerate(CHORDS):
            at, notes = start + bar * 4 * BEAT, [tone(name) for name in chord.split()]
            piece.add(at, organ(notes[0], 4 * BEAT), 0.25)
            piece.add(at, deep(notes[0] / 2, 4 * BEAT), 0.2)
            steps = 16 if frantic or not verse else 8
            for step in range(steps):
                piece.add(at + step * 4 * BEAT / steps, organ(notes[(1, 2, 0, 2)[step % 4]] * 2, 3 * BEAT / steps), 0.14, -0.4)
            for beat in (0, 1, 1.5, 2, 3, 3.5) if frantic else (0, 1.5, 2):
                piece.add(at + beat * BEAT, thump(0.3, 320, 70), 0.9)
    piece.room(2.2, 0.35)
    return piece


LOOPS = {"music/veduzorude-1": (-18, lambda: fight((VERSES[0], VERSES[1], None, VERSES[0]), False), 1),
         "music/veduzorude-2": (-17, lambda: fight((VERSES[1], VERSES[0], None, VERSES[1]), True), 1),
         "music/veduzorude-end": (-18, lambda: closing(120, "A5 - A#5 A5 G5 F5 E5 D5", organ, 6, 1), 1)}
