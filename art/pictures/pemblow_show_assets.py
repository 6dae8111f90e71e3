"""Rizzle C.'s stage: the boards and the back wall, then what hangs and stands in front of the players."""
import math
from functools import partial
from effects_assets import star
from interface import grown, twice
from maps import chance, glow, lit, painted, staged, veil
from shapes import Picture, box, curve, joined, limb, oval, put, rows, thing
from tiled import Backdrop, Map, Object, Objects, Tiles, Tileset, files

OWNER = 'Pemblow'
WIDE, HIGH = 320, 240
SPOTS = (40, 100), (260, 118)                   # where the party stands, and the star


def apron(x):
    """The row of the stage's front edge."""
    return 130 + min(x, WIDE - 1 - x, 10) + 34 * math.sqrt(max(0, 1 - ((x - 159.5) / 150) ** 2))


def hall(x, y):
    if y < 40:                                  # a sunrise, of course
        ray = int(math.atan2(y - 52, x - 159.5) * 22 / math.pi)
        return 'amber' if y == 38 else 'ink' if y == 39 else ('navy', 'plum')[ray % 2]
    drop = y - apron(x)
    if drop < 0:
        board = (x - 159.5) / (14 + y / 14)
        return 'ink' if y < 42 else 'night' if board % 1 < .07 or (y + math.floor(board) * 17) % 46 == 0 else 'wine'
    if drop < 18:
        return 'gold' if drop < 1 else 'amber' if drop < 3 or drop > 16 else ('plum', 'violet')[x // 4 % 2]
    return 'ink'


def stage():
    image = painted(WIDE, HIGH, hall)
    pools = [glow(x, y, 36, 1.5) for x, y in SPOTS]
    lit(image, lambda x, y: any(pool(x, y) for pool in pools), dict(wine='bark', night='wine'))
    inlay = {(x + 160, y // 2 + 104) for x, y in star(0, 0, 52, 22, 5)}
    lit(image, lambda x, y: (x, y) in inlay, dict(wine='plum'))
    brass = grown(inlay) - inlay
    lit(image, lambda x, y: (x, y) in brass, dict(wine='oak', night='bark'))
    seat = thing((rows(0, -16, [5, 7, 8] + [9] * 14), 'gloom', 1, 3))
    return twice(staged(image, *((seat, x + y // 16 % 2 * 11, y + round(apron(x) / 3)) for y in (158, 174, 190)
                                 for x in range(0, 330, 22))))


def fountain(i):
    """Jets in a long basin; drops run along them in four steps. Its top five rows lie above the screen."""
    pic = Picture()
    for x, high, reach in (0, 27, 17), (-34, 19, 12), (34, 19, 12), (-64, 13, 9), (64, 13, 9):
        high += (0, 1, 2, 1)[(i + x // 30) % 4]
        for side in -1, 1:
            arc = curve((x, -8), (x + side * reach * .3, -8 - high * 2), (x + side * reach, -8), 16)
            put(pic, (limb(arc, 1.3, .7), 'ice1'), *((oval(*arc[n], .8, .8), 'ice3') for n in range(i, 16, 4)),
                (oval(x + side * reach, -9, 2 + i % 2, 1), 'white3'))
    basin = thing((rows(0, -7, [85, 85, 83, 83, 83, 83, 84]), 'teal', 0, 1), (box(-85, -8, 171, 2), 'gold'),
                  (joined(rows(x, -5, [0, 1, 0]) for x in range(-80, 81, 10)), 'gold3'))
    return twice(Picture(pic | basin).image(175, 45))


def curtain():
    def paint(x, y):
        side = min(x, WIDE - 1 - x)
        hem = 5 + 6 * abs(math.sin(x * math.pi / 40))
        if y < hem + 2:
            return 'gold' if y >= hem else ('blood', 'red', 'blood', 'wine')[int(y * 7 / hem) % 4]
        reach = 30 - 22 * (y / 92) ** 2 if y < 92 else 8 + 7 * math.sin((y - 92) / 40)
        if side > reach or y > 138 + side % 4:
            return None
        if 89 < y < 94:
            return 'gold' if (x + y) % 3 else 'amber'
        return 'ink' if side > reach - 1 else ('blood', 'red', 'blood', 'wine')[int(side / reach * 15) % 4]
    return twice(painted(WIDE, HIGH, paint))


def bouquet(seed):
    """He sends them himself."""
    heads = (-8, -8), (8, -9), (-3, -14), (4, -15), (0, -7)
    ramps = [('red', 'pink', 'gold', 'white')[int(4 * chance(seed, n))] for n in range(5)]
    return thing(*((limb([(0, 0), tip], 2.6, .8), 'green') for tip in ((-15, -4), (15, -5), (-12, -14), (12, -15))),
                 *(part for (x, y), ramp in zip(heads, ramps)
                   for part in ((star(x, y, 4.6, 3.2, 5), ramp, 1, 1), (box(x, y - 1, 2, 2), 'gold1'))))


def flowers():
    return twice(staged(painted(WIDE, HIGH, lambda x, y: None),
                        *((bouquet(x), x, round(apron(x)) + 14) for x in (12, 40, 74, 114, 206, 246, 280, 308))))


def lights():
    def beams(x, y):
        inside = sum(abs(x - (source + (sx - source) * y / sy)) < 3 + 33 * y / sy
                     and (y < sy or math.hypot(x - sx, (y - sy) * 1.5) < 36)
                     for (sx, sy), source in zip(SPOTS, (58, 262)))
        return inside and veil('straw', 26)
    bulb = thing((oval(0, -3, 2, 2), 'gold3'), (rows(0, -2, [4, 4, 3]), 'gold', 0, 1))
    lamp = thing((rows(0, 0, [1, 1, 1, 3, 4, 4, 4, 5, 5, 5]), 'coal'), (oval(0, 10, 4, 1), 'gold3'))
    return twice(staged(painted(WIDE, HIGH, beams), (lamp, 56, 4), (lamp, 262, 4),
                        *((bulb, x, round(apron(x)) + 2) for x in (26, 57, 94, 138, 160, 182, 226, 263, 294))))


BIG = 'tilesets/big/'
FOUNTAIN = Tileset('Fountai', tile=(350, 90), pictures=[f'{BIG}arena_fountain_{n}' for n in range(1, 5)],
                   animations={0: (range(4), 250)})
SHOW = Map('rizzle_final', 32, 24, [FOUNTAIN], [
    Objects('collision', Object('', 0, 260, points=((0, 0), (20, 20))), Object('', 60, 40, 520, 40)),
    Backdrop('location', BIG + 'rizzle_location'), Tiles('fountain').put(FOUNTAIN[0], (7, 3)), Objects('objects'),
    Backdrop('curtain', BIG + 'rizzle_location_curtain'), Backdrop('flowers', BIG + 'rizzle_location_flowers'),
    Backdrop('lights', BIG + 'rizzle_location_light')], tile=20, embedded=[FOUNTAIN])

ASSETS = files(SHOW) | {id: partial(fountain, i) for i, id in enumerate(FOUNTAIN.pictures)} | {
    BIG + 'rizzle_location': stage, BIG + 'rizzle_location_curtain': curtain,
    BIG + 'rizzle_location_flowers': flowers, BIG + 'rizzle_location_light': lights}
