"""The landmark of the tuning hall: a rack of bells that wait to be tried, the largest lowest."""
from paint import Picture

BRONZE = ("2c1c14", "553620", "8a5a2c")
FRAME = ("140e10", "281c1c", "42302a")


def draw():
    p = Picture(208, 330)
    for side in (-1, 1):
        p.shape([(104 + side * x, y) for x, y in ((102, 330), (90, 330), (22, 14), (32, 14))], FRAME)
    for y, count, size in ((14, 1, 16), (62, 2, 14), (118, 3, 15), (178, 2, 26), (250, 1, 46)):
        reach = 32 + y * 0.22
        p.box(104 - reach - 6, y, 2 * reach + 12, 7, FRAME)
        for place in range(count):
            x = 104 + (place - (count - 1) / 2) * size * 2.3
            half = [(0.3, 0), (0.55, 0.3), (0.65, 1), (1, 1.45)]
            p.disc(x, y + 9 + size * 1.45, size / 6, FRAME)
            p.shape([(x + across * size, y + 8 + down * size) for across, down in half] + [(x - across * size, y + 8 + down * size) for across, down in reversed(half)], BRONZE)
            p.line([(x - size * 0.75, y + 8 + size * 1.25), (x + size * 0.75, y + 8 + size * 1.25)], BRONZE[0])
    p.outline().save("world/foundry/carillon", pivot=[0.5, 0])
