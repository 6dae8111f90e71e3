"""The Screenmeadows: islands of grass in an evening sky, where screens grow like flowers."""
import math
from functools import partial
from interface import grown, twice
from maps import BLADES, DASH, DOT, PEBBLE, T, chance, coasts, painted, speckled
from shapes import Picture, box, curve, joined, limb, line, oval, paired, poly, put, rows, thing
from tiled import Backdrop, Map, Object, Objects, Tiles, Tileset, files, solid

OWNER = 'Pemblow'

GRASS = [speckled('fern', marks, seed) for seed, marks in enumerate((
    [('leaf', DASH), ('glade', DASH)], [('leaf', BLADES), ('glade', DOT)], [('glade', BLADES), ('leaf', DOT)],
    [('leaf', BLADES), ('glade', BLADES), ('lime', DOT)]))]
SAND = speckled('clay', [('plank', PEBBLE), ('plank', DASH), ('peach', DASH)], 7)
CLIFF = 'pine', 'wine', 'bark', 'bark', 'wine', 'bark', 'wine', 'plum'


def screen(x, y, ramp):
    return (box(x - 4, y - 3, 9, 7), 'cream', 0, 1), (box(x - 3, y - 2, 6, 5),
                                                      ramp + '2'), (box(x - 2, y - 1, 2, 1), 'white3')


def screen_flower(ramp):
    return thing((line(*curve((0, -1), (-2, -6), (1, -11))), 'green2'),
                 (limb([(0, -3), (4, -5)], .9) | limb([(-1, -4), (-5, -6)], .9), 'green3'),
                 *screen(1, -14, ramp))


def daisies(colour):
    places = (-6, -13), (3, -15), (-2, -6), (6, -8)
    return put(Picture(), (joined(line((x, y), (x, y + 3)) for x, y in places), 'green2'),
               (joined(oval(x, y, 1, 1) - paired({(x - 1, y - 1), (x - 1, y + 1)}, x) for x, y in places), colour),
               (set(places), 'gold2'))


def tuft():
    return put(Picture(), *((line(*curve((x // 3, -4), (x // 3, y), (x, y))), colour)
                            for x, y, colour in ((-6, -9, 'green2'), (6, -10, 'green2'), (-3, -13, 'green3'),
                                                 (2, -14, 'green2'))))


def fence():
    return thing((box(-12, -12, 24, 2) | box(-12, -6, 24, 2), 'cream1'),
                 *((rows(x, -17, [0, 1] + [2] * 15), 'cream', 0, 1) for x in (-5, 5)))


def bush():
    return thing((oval(-9, -7, 8, 6) | oval(9, -7, 8, 6), 'green', 1, 3), (oval(0, -11, 10, 9), 'green', 2, 3),
                 (joined(box(x, y, 2, 2) for x, y in ((-12, -8), (-4, -14), (4, -10), (11, -7), (-2, -6))), 'pink2'))


def aerial_tree():
    """It has very good reception."""
    bars = joined(line((-half, y + 2), (half, y - 2)) for y, half in ((-54, 6), (-47, 11), (-39, 15)))
    leaves = (-6, -52), (6, -56), (-11, -45), (11, -49), (-15, -37), (15, -41), (-7, -38), (7, -40)
    return thing((limb([(0, -3), (-1, -25), (0, -56)], 2.4, .6) | rows(0, -3, [3, 4, 5]), 'grey', 1, 1), (bars, 'white2'),
                 *((oval(x, y, 3, 2), 'pink') for x, y in leaves), (line((10, -39), (10, -31)), 'coal1'),
                 *screen(10, -27, 'gold'))


def fish_programme(i):
    """A wide set, sunk into the grass. It shows one fish."""
    glass, x, flick = rows(-5, -31, [26] + [27] * 22 + [26]), (-16, -8, 0, -8)[i], (1, 1, -1, -1)[i]
    weeds = joined(line(*((wx + math.sin(y / 2 + i * math.pi / 2), y) for y in range(top, -8)))
                   for wx, top in ((-27, -20), (-23, -15), (16, -22)))
    grass = joined(poly([(gx - 3, 0), (gx + 1, -5 - gx * 7 % 5), (gx + 3, 0)]) for gx in range(-36, 38, 4))
    return thing(
        (rows(0, -35, [35] + [36] * 33), 'brown', 1, 2), (grown(glass), 'ink0'), (glass, 'blue2'),
        ({(px, y) for px, y in glass if (y - i) % 4 == 0}, 'blue3'), (weeds, 'green3'),
        (oval(x, -20, 5, 3) | poly([(x - 4 * flick, -20), (x - 10 * flick, -24), (x - 10 * flick, -16)]), 'red3'),
        ({(x + 3 * flick, -21)}, 'ink0'),
        ({(x + 8 * flick, -24), (x + 9 * flick, -27)}, 'white3'), (oval(30, -27, 2, 2) | oval(30, -20, 2, 2), 'gold'),
        (joined(box(27, y, 7, 1) for y in (-14, -12, -10)), 'brown0'), (grass, 'green', 1, 0))


def mushroom():
    """Its spots are screens too."""
    cap = oval(0, -36, 18, 20) & box(-20, -60, 41, 27) | oval(0, -34, 18, 4)
    return twice(thing(
        (limb(curve((0, -5), (-3, -16), (0, -32)), 5, 3.6) | rows(0, -3, [6, 7, 7]), 'cream', 0, 2),
        (rows(-1, -24, [5, 6, 7]), 'cream', 0, 1),
        (oval(0, -31, 15, 3), 'pink1'), (cap, 'violet', 2, 3), *screen(-8, -40, 'teal'), *screen(2, -49, 'gold'),
        *screen(8, -38, 'pink')).image(40, 60))


SET_TILES = *range(79, 83), *range(92, 96)
SHEET = Tileset('screenmeadows', 13, 19, animations={t: ((t, t + 4, t + 8, t + 30), 200) for t in SET_TILES})
DECOR = Tileset('screenmeadowsDecor', tile=(80, 120), pictures=('tilesets/screenmeadows_mush',))
WIDE_SET, *_ = [SHEET.piece(partial(fish_programme, i), 4, 2, at) for i, at in enumerate(((1, 6), (5, 6), (9, 6), (5, 8)))]
ISLAND = SHEET.piece(lambda: coasts(GRASS[0], lambda x, y: None, 'lime', CLIFF), 4, 4)
PATH = SHEET.piece(lambda: coasts(SAND, GRASS[0], 'oak', 'leaf'), 4, 4)
TREE, BUSH, FENCE = SHEET.piece(aerial_tree, 2, 3), SHEET.piece(bush, 2), SHEET.piece(fence)
LAWN = [SHEET.piece(partial(painted, T, T, paint)) for paint in GRASS]
FLOWERS = [SHEET.piece(partial(screen_flower, ramp)) for ramp in ('pink', 'ice', 'gold')]
WEEDS = [SHEET.piece(tuft), SHEET.piece(partial(daisies, 'white3')), SHEET.piece(partial(daisies, 'pink2'))]


def corners(x, y):
    return box(x, y, 2, 2)


def meadow(size, land, path, sets, trees, bushes, mushrooms, fences=frozenset()):
    """Land and path are points of the grid, all else stands on cells. Gives the ground, what grows on it, the
    mushrooms as objects, and the collision."""
    inland = {cell for cell in box(0, 0, *size) if corners(*cell) <= land}
    ground = Tiles('tiles', id=1).coast(ISLAND, land).strew(LAWN, inland).coast(PATH, path)
    plants = Tiles('decal', id=2).put(WIDE_SET, *sets).put(TREE, *trees).put(BUSH, *bushes).put(FENCE, *fences)
    free = {cell for cell in inland - set(plants.cells) if not corners(*cell) & path}
    plants.strew(WEEDS, {cell for cell in free if chance(*cell) < .3})
    plants.strew(FLOWERS, {cell for cell in free if chance(*cell) > .84})
    edge = solid((grown(land) - land) & box(0, 0, size[0] + 1, size[1] + 1), shift=-20)
    feet = [Object('', x * 40 + dx, y * 40 + dy, wide, high) for places, (dx, dy, wide, high) in (
        (sets, (8, 10, 144, 70)), (trees, (24, 60, 32, 60)), (bushes, (8, 4, 64, 36)), (mushrooms, (24, -24, 32, 24)))
            for x, y in places]
    return ground, plants, [Object('', x * 40, y * 40, 80, 120, tile=DECOR[0]) for x, y in mushrooms], edge + feet


def trail(*points):
    return limb(points, .75)


def sky(name, picture, id, x, y, far, **properties):
    return Backdrop(name, f'tilesets/parallax/screenmeadow_{picture}', id=id, offsetx=x, offsety=y, parallaxx=far,
                    parallaxy=far,
                    repeatx=True, properties=properties)


def entrance():
    land = oval(7, 7, 5, 3) | limb([(8, 8), (10, 12), (9, 15)],
                                   2.2) | oval(9, 17, 6, 3) | oval(18, 18, 6, 4) | box(20, 18, 9, 3)
    land |= oval(20, 6, 3, 2) | oval(2, 12, 1, 1)
    path = trail((6, 7), (8, 8), (10, 12), (9, 16), (11, 18), (15, 19), (28, 19))
    ground, plants, mushrooms, collision = meadow(
        (27, 24), land, path, sets=[(16, 15), (18, 5)], trees=[(3, 4), (5, 13), (21, 14)],
        bushes=[(8, 5), (5, 18), (12, 15)],
        mushrooms=[(9, 7), (3, 18), (14, 17)])
    beat = Object('scribblor', 560, 740, points=((0, 0), (320, 0), (320, 80), (0, 80)), closed=True)
    return Map('screenmeadows_3', 27, 24, [SHEET, DECOR], [
        sky('frames', 'frames', 7, 840, 40, .1, speedx=1), sky('nightsky', 'nightsky', 5, 320, -40, .25, speedx=.5),
        sky('sky', 'sky', 4, -120, 200, .5), ground, plants, Objects('collision', *collision, id=9),
        Objects('paths', beat, id=11),
        Objects('markers', Object('spawn', 260, 300), Object('1', 1030, 790), id=12),
        Objects('objects', Object('enemy', 760, 800, 40, 40, id=2, actor='scribblor', chase=False,
                                  encounter='bookworm n scribblor',
                                  path='scribblor', progress='-0.1'),
                Object('savepoint', 240, 200, 40, 40), *mushrooms,
                Object('interactable', 648, 610, 144, 72, text='* It is the programme about\nthe fish.'),
                Object('transition', 1080, 720, 40, 120, id=28, map='screenmeadows_4', marker='1'), id=10)],
        background='#f15928', embedded=[SHEET], music='screenmeadows', name='Screenmeadows - Entrance')


def far_meadow():
    land = box(-1, 6, 7, 4) | oval(10, 8, 5, 3) | limb([(13, 9), (18, 10)],
                                                       2.2) | oval(22, 10, 5, 4) | limb([(22, 13), (19, 17)], 2.2)
    land |= oval(20, 21, 7, 3) | box(19, 23, 6, 3) | oval(6, 17, 3, 2) | oval(9, 23, 1, 1)
    path = trail((-1, 8), (8, 8), (13, 9), (19, 10), (22, 12), (19, 17), (20, 21), (21, 22)) | oval(21, 22, 2, 1)
    ground, plants, mushrooms, collision = meadow(
        (30, 28), land, path, sets=[(20, 7), (21, 19)], trees=[(8, 3), (24, 8), (14, 19), (4, 14)],
        bushes=[(11, 6), (8, 10), (24, 12), (16, 22)],
        mushrooms=[(6, 7), (13, 8), (6, 18), (25, 22), (16, 20)], fences=box(0, 6, 5, 1) | box(19, 24, 5, 1))
    return Map('screenmeadows_4', 30, 28, [SHEET, DECOR], [
        sky('frames', 'frames', 7, 840, -40, .1, speedx=1), sky('frames2', 'frames', 8, 880, 0, .1, speedx=-1),
        sky('nightsky', 'nightsky', 5, 320, -40, .25, speedx=.5), sky('sky', 'sky', 4, -120, 200, .5), ground, plants,
        Objects('objects', *mushrooms, Object('transition', -40, 280, 40, 100, map='screenmeadows_3', marker='1'), id=3),
        Objects('markers', Object('1', 50, 340), Object('spawn', 50, 340), id=6),
        Objects('collision', Object('', 0, 240, 200, 40, id=21), *collision, Object('', 760, 960, 200, 40, id=35), id=9,
                tintcolor='#ff0000')],
        background='#f15928', music='screenmeadows')


ASSETS = files(SHEET, DECOR, entrance(), far_meadow()) | {'tilesets/screenmeadows_mush': mushroom}
