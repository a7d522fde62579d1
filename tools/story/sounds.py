"""Voices: murmurs without words."""
import numpy as np

from synth import below, seconds, shape, sing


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
    "voices/en/prayer": (0.6, lambda: prayer(112, "oaeoue")),
    "voices/es/prayer": (0.6, lambda: prayer(118, "aeoaio" "a")),
    # Who tells the story.
    **{f"voices/{language}/ash-{i}": (0.5, lambda pitch=pitch, vowels=vowels: prayer(pitch, vowels))
       for language, pitch, lines in (("en", 78, ("eeiaeoie", "ouaeouiea", "aoeouoa")), ("es", 82, ("aaeaeoaa", "uoaoueoa", "iuoeoeaa")))
       for i, vowels in enumerate(lines, 1)},
    # The people of the square, and who was spared, have one murmur each.
    **{f"voices/{name}": (0.45, lambda pitch=pitch, vowels=vowels: prayer(pitch, vowels))
       for name, pitch, vowels in (("ringer", 104, "oaou"), ("pedlar", 196, "aiea"), ("widow", 232, "ueo"),
                                   ("zuvoveze", 148, "oeoua"))},
    # The bystander mumbles: the vowels of what he says.
    **{f"voices/{language}/bystander-{i}": (0.5, lambda pitch=pitch, vowels=vowels: prayer(pitch, vowels))
       for language, pitch, lines in (("en", 92, ("ueuaea", "eeaoiaea", "iuoue")), ("es", 97, ("eeaoaea", "aaaoaoae", "uiaaai")))
       for i, vowels in enumerate(lines, 1)},
}
