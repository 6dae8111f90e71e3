"""Every heart: the soul among the bullets, cursors, and what becomes of it. White, for the engine to tint."""
import math
from PIL import Image
from interface import HEART, flat, grown, heart, layers, twice
from shapes import SIDES, dots_of, doubled, lines_of, poly

SOUL = dots_of(lines_of(HEART), 0, 1)

SMALL = '''
.ww..ww.
wwwwwwwf
wwwwwwwf
wwwwwwwf
wwwwwwff
.wwwwff.
..wwff..
...ff...
'''
TINY = '''
.ww.ww.
wwwwwwf
wwwwwwf
wwwwwff
.wwwff.
..wff..
...f...
'''
KEY = dict(w='white', f='fog')


def small():
    return dots_of(lines_of(SMALL))


def cracked():
    image = heart()
    crack = [(8, 1), (7, 2), (7, 3), (8, 4), (9, 5), (9, 6), (8, 7), (7, 8), (6, 9), (7, 10), (8, 11), (8, 12), (7, 13), (7, 14)]
    for x, y in crack + [(x + 1, y) for x, y in crack[3:9]] + [(6, 8), (5, 8), (10, 6), (11, 5)]:
        image.putpixel((x, y), (0, 0, 0, 0))
    return image


def shard(i):
    """A splinter that tumbles through a quarter turn; then it looks as it did."""
    def turned(x, y):
        angle = i * math.pi / 4
        return 4 + x * math.cos(angle) - y * math.sin(angle), 4 + x * math.sin(angle) + y * math.cos(angle)
    whole = poly([turned(*p) for p in ((-3.6, -3), (3.8, -1), (-1.5, 3.8))])
    return layers((whole, 'white'), ({(x, y) for x, y in whole if (x + 1, y + 1) not in whole}, 'ash'), size=(9, 9))


def ring(inner, outer=None, size=18):
    return layers((inner - (outer or set()), 'white'), size=(size, size), at=(1, 1))


def round_about(shape):
    return shape | {(x + dx, y + dy) for x, y in shape for dx, dy in SIDES}


def core(shape):
    return {(x, y) for x, y in shape if grown({(x, y)}) <= shape}


def graze():
    """A line around the heart at some distance, with a breath of light on both sides."""
    large = dots_of(lines_of(doubled(HEART)), 2, 4)
    image = Image.new('RGBA', (36, 36))
    for shape, alpha in (round_about(round_about(large)), 60), (round_about(large), 255), (large, 110), (core(large), 0):
        for dot in shape:
            image.putpixel(dot, (255, 255, 255, alpha))
    return image


def blur():
    """Doubled, it lies behind a letter of the main font, its middle behind the letter's."""
    image = Image.new('RGBA', (20, 20))
    left, top = min(x for x, _ in SOUL), min(y for _, y in SOUL)
    right, bottom = max(x for x, _ in SOUL), max(y for _, y in SOUL)
    shape = {(x + (19 - left - right) // 2, y + (20 - top - bottom) // 2) for x, y in SOUL}
    inside = core(shape)
    for dots, alpha in (grown(shape), 40), (shape, 95), (inside, 150), (core(inside), 200), (core(core(inside)), 235):
        for dot in dots:
            image.putpixel(dot, (255, 255, 255, alpha))
    return image


# A heart between two arrows that beckon outwards.
CHOOSER = """
.....ww.ww.....
....wwwwwwf....
..w.wwwwwwf.w..
.ww.wwwwwff.ww.
..w..wwwff..w..
......wff......
.......f.......
""", """
.....ww.ww.....
....wwwwwwf....
.w..wwwwwwf..w.
ww..wwwwwff..ww
.w...wwwff...w.
......wff......
.......f.......
"""


ASSETS = {
    'player/heart': heart,
    'player/heart_dodge': heart,
    'player/heart_break': cracked,
    'player/heart_shard': lambda: [shard(i) for i in range(8)],
    'player/heart_menu': lambda: flat(SMALL, KEY),
    'player/heart_menu_small': lambda: flat(TINY, KEY),
    'player/heart_menu_outline': lambda: layers((round_about(small()) - small(), 'white'), size=(10, 10), at=(1, 1)),
    'player/heart_blur': blur,
    'player/heart_harrows': lambda: [twice(flat(text, KEY)) for text in CHOOSER],
    'player/heart_outline_outer': lambda: ring(grown(SOUL), SOUL),
    'player/heart_outline_inner': lambda: ring(SOUL, core(SOUL)),
    'player/heart_outline_filled_inner': lambda: ring(SOUL),
    'player/graze': graze,
}
