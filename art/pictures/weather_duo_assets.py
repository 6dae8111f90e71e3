"""Pemblow's library WeatherDuo: Nimbra is on her way to the office, Sunny is on holiday."""
import math
from effects_assets import canvas, film, glowing
from enemies import cloud
from shapes import Picture, box, joined, limb, line, oval, paired, put, rows

OWNER = 'Pemblow/libraries/WeatherDuo'


def nimbra_blows(i):
    """She draws breath, holds it, and lets a small cloud go."""
    pic = cloud(1, cheeks=(1, 2, 3, 3, 1, 0)[i])
    if i > 3:
        x, size = -17 - 2 * (i - 4), i - 2
        pic.update(put(Picture(), (oval(x, -29, size, size - .6) | oval(x + 3, -28, 2, 1.4), 'ice')).outlined())
    return pic.image(48, 56)


def sunny(i, flare=0, aiming=False):
    """His rays go round by one in four pictures."""
    up, pic = (0, 1, 1, 0)[i % 4], Picture()
    y = -41 - up
    for side in -1, 1:
        put(pic, (limb([(side * 4, -12), (side * 5, -3)], 1.4), 'gold', 0, 1), (rows(side * 6, -2, [3, 3.5]), 'red'),
            (rows(side * 4, -16, [3] * 6), 'cream', 0, 1))
    hand = (-16, -32) if aiming else (-12, -15 - up)
    put(pic, (limb([(-6, -26 - up), (-11, -23 - 3 * aiming), hand], 1.4) | oval(*hand, 2, 2), 'gold', 0, 1),
        (limb([(6, -26 - up), (12, -20), (14, -22 - up)], 1.4), 'gold', 0, 1),
        (rows(0, -29 - up, [5, 8, 9, 9, 9, 7, 7, 7, 7, 7, 7, 8, 8, 8]), 'teal', 1, 2),
        (joined(oval(x, dy - up, 1, .6) for x, dy in ((-4, -24), (4, -22), (-3, -19), (5, -18))), 'pink3'),
        (box(0, -26 - up, 1, 10), 'teal1'),
        (box(13, -28 - up, 5, 6), 'ice'), (line((16, -28 - up), (17, -31 - up), (19, -32 - up)), 'pink2'),
        (oval(14, -22 - up, 1.4, 1), 'gold2'))
    angles = [(n + i / 4) * math.pi / 5 for n in range(10)]
    rays = joined(limb([(9 * math.sin(a), y - 9 * math.cos(a)),
                        ((16 + flare) * math.sin(a), y - (16 + flare) * math.cos(a))], 3.6, .7)
                  for a in angles if math.cos(a) > -.85)
    eyes = line((3, y - 2), (4, y - 1), (6, y - 1), (7, y - 2)) if flare < 0 else box(4, y - 3, 2, 4)
    put(pic, (rays, 'gold2' if flare > 0 else 'red3'), (oval(0, y, 11, 11), 'gold3' if flare > 0 else 'gold', 2, 2),
        (paired(eyes), 'brown0'),
        (paired(box(7, y + 2, 3, 2)), 'red3'), (oval(0, y + 4, 2, 2) if aiming else rows(0, y + 3, [3, 3, 2]), 'brown0'))
    return pic.outlined().image(42, 61)


def sunbeam():
    """A drop of sun that fills what hurts."""
    spark = oval(-.5, -.5, 5.6,
                 6.6) | paired(line((0, -9), (0, 8)) | line((-7, -7), (6, 6)) | line((-7, -1), (6, -1))
                               | line((-7, 0), (6, 0)), -.5)
    return canvas(glowing(spark, 'gold', 3), 14, 18)


ASSETS = {
    'npcs/nimbra/idle': lambda: [cloud(i).image(48, 56) for i in range(4)],
    'npcs/nimbra/shoot': film(nimbra_blows, 6),
    'npcs/sunny/idle': film(sunny, 4),
    'npcs/sunny/shoots': lambda: [sunny(i, flare, i > 1) for i, flare in enumerate((-1, -2, -3, 2, 1))],
    'bullets/sunny/bolt': sunbeam,
    'bullets/nimbra/rain': lambda: put(Picture(), (rows(0, -5, [0, 1, 1, 1, 1, 1]), 'ice2'),
                                       (box(0, -4, 1, 4), 'white3')).image(3, 6),
}
