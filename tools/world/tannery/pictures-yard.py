"""The landmark of the drying yard: the hide of something far too large, laced into a frame."""
from paint import INK, LINEN, Picture

HIDE = ("3c3420", "5c5030", "7c7044")
BEAM = ("14180f", "262c1a", "3c4428")


def draw():
    p = Picture(256, 232)
    for box in ((4, 4, 10, 228), (242, 4, 10, 228), (0, 10, 256, 9), (0, 204, 256, 8)):
        p.box(*box, BEAM)
    half = [(0, 24), (16, 30), (22, 56), (52, 58), (98, 36), (92, 62), (66, 88), (60, 118), (68, 146), (98, 190), (58, 176), (24, 170), (8, 180), (0, 202)]
    hide = p.shape([(128 + x, y) for x, y in half] + [(128 - x, y) for x, y in reversed(half)], HIDE)
    for side in (-1, 1):
        for (x, y), to in (((98, 36), (114, 22)), ((66, 88), (114, 84)), ((60, 118), (114, 120)), ((68, 146), (114, 152)), ((98, 190), (114, 202)), ((16, 30), (30, 18))):
            p.line([(128 + side * x, y), (128 + side * to[0], to[1])], LINEN[1])
        for y in range(70, 166, 14):
            p.shape([(128 + side * 4, y), (128 + side * 44, y + 9), (128 + side * 4, y + 6)], HIDE[0], within=hide)
        p.disc(128 + side * 8, 42, 3, INK)
    p.outline().save("world/tannery/great-hide", pivot=[0.5, 0])
