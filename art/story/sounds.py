"""Voices: murmurs without words, cries, and the widow's tears."""
import numpy as np

from foley import cloth, groan, scrape
from synth import below, chance, mix, seconds, shape, sing, thump


def prayer(pitch, vowels, breath=0.1, rough=0.25):
    t = seconds(0.34 * len(vowels))
    melody = shape(t, (0, pitch), (t[-1] * 0.2, pitch * 1.12), (t[-1] * 0.7, pitch * 1.06), (t[-1], pitch * 0.84))
    points = []
    for index, vowel in enumerate(vowels):
        points += [((index + 0.12) / len(vowels), "m"), ((index + 0.4) / len(vowels), vowel),
                   ((index + 0.75) / len(vowels), vowel)]
    syllables = np.interp((t / 0.34) % 1, [0, 0.15, 0.35, 0.8, 1], [0.35, 0.5, 1, 0.9, 0.35])
    voice = below(sing(melody, points, breath, rough, 0.01) * syllables * shape(t, (0, 0), (0.05, 1), (t[-1] - 0.15, 1), (t[-1], 0)), 4200)
    consonants = [(0.34 * index + 0.02, scrape(length, centre, 0.35), loudness) for index in range(1, len(vowels))
                  for length, centre, loudness in [((0.02, 1900, 0.5), (0.03, 3600, 0.4), (0.1, 6200, 0.22))[chance.integers(3)]]]
    return mix((0, voice, 1), *consonants)


def murmur(pitch, vowels, *how):
    """The same vowels, in another order each time."""
    return prayer(pitch, "".join(chance.permutation(list(vowels))), *how)


def sob(high, low, length, vowel="u"):
    return below(groan([(0, high), (length, low)], [(0, vowel), (1, "m")], 0.15, 0.5), 2600)


def weeping():
    tears = mix((0.3, sob(340, 262, 0.6), 1), (1.05, sob(310, 280, 0.22), 0.6), (1.36, sob(300, 270, 0.2), 0.5),
                (2.3, scrape(0.24, 2400, 0.7), 0.2), (5.2, sob(320, 240, 0.9, "o"), 0.8), (6.3, sob(290, 262, 0.2), 0.4),
                (8.9, scrape(0.02, 2400), 0))
    return tears


EFFECTS = {
    # The bystander under the sword.
    "voices/struck": (-18, lambda: groan([(0, 190), (0.06, 260), (0.32, 170)], [(0, "a"), (1, "u")], 0.6, 0.3)),
    "voices/dies": (-16, lambda: mix((0, groan([(0, 230), (0.25, 200), (0.8, 105)], [(0, "a"), (0.5, "o"), (1, "m")], 0.5, 0.35), 1),
                                     (0.5, thump(0.2, 420, 130), 0.9), (0.52, cloth(0.3), 0.3))),
    "voices/en/prayer": (-18, lambda: prayer(112, "oaeoue")),
    "voices/es/prayer": (-18, lambda: prayer(118, "aeoaio" "a")),
    # Who tells the story.
    **{f"voices/{language}/ash-{i}": (-18, lambda pitch=pitch, vowels=vowels: prayer(pitch, vowels))
       for language, pitch, lines in (("en", 78, ("eeiaeoie", "ouaeouiea", "aoeouoa")), ("es", 82, ("aaeaeoaa", "uoaoueoa", "iuoeoeaa")))
       for i, vowels in enumerate(lines, 1)},
    # The bystander mumbles: the vowels of what he says.
    **{f"voices/{language}/bystander-{i}": (-18, lambda pitch=pitch, vowels=vowels: prayer(pitch, vowels))
       for language, pitch, lines in (("en", 92, ("ueuaea", "eeaoiaea", "iuoue", "eaaieou", "iaeioai")), ("es", 97, ("eeaoaea", "aaaoaoae", "uiaaai", "eoeaeao", "aeeaoai")))
       for i, vowels in enumerate(lines, 1)},
}
OFTEN = {
    # What they say in a fight stands there for as long as the voice, so these take as long as reading does.
    "voices/pontiff": (-18, lambda: murmur(172, "euaoeuoaeu", 0.7, 0.8)),  # dried out
    "voices/zuvoveze": (-18, lambda: murmur(148, "oeouaeoueoua")),
    "voices/dedari": (-18, lambda: murmur(232, "ueoaeuoueo")),
    "voices/fallen": (-18, lambda: murmur(88, "uou", 0.5)),
    "voices/keeper": (-18, lambda: murmur(128, "eoae", 0.3)),
    # The people of the square.
    **{f"voices/{name}": (-18, lambda pitch=pitch, vowels=vowels: murmur(pitch, vowels))
       for name, pitch, vowels in (("ringer", 104, "oaou"), ("pedlar", 196, "aiea"), ("widow", 232, "ueo"),
                                   ("lamplighter", 152, "ieae"), ("innkeeper", 118, "aoua"))},
}
LOOPS = {"voices/weeping": (-22, weeping, 2)}
