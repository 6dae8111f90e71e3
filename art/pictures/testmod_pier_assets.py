"""A pier in tiles of eight pixels, which the map stretches to sixteen. The pictures of a moving tile run down its column."""
import math
from functools import partial
from PIL import Image
from effects_assets import canvas
from maps import chance, painted, staged
from shapes import Picture, box, curve, limb, line, oval, put, rows, thing
from tiled import Map, Object, Objects, Tiles, Tileset, files, walls

OWNER = '_testmod'
STEPS = 8


def strip(draw, wide=1):
    image = Image.new('RGBA', (8 * wide, 8 * STEPS))
    return staged(image, *((draw(i), 0, 8 * i) for i in range(STEPS)))


def water(i):
    return painted(8, 8, lambda x, y: 'blue' if y != 2 + ((x + i) % 8 in (1, 2)) or (x + i) % 8 > 3 else 'sea')


def small(*parts, wide=1):
    return canvas(put(Picture(), *parts), 8 * wide, 8, 0, 0)


def glitter(i):
    size = (0, 1, 2, 1, 0, -1, -1, -1)[i]
    return small((box(4 - size, 4, 2 * size + 1, 1) | box(4, 4 - size, 1, 2 * size + 1), 'ice3'))


def buoy(i):
    y = (0, 0, 1, 1, 1, 1, 0, 0)[i]
    return small((rows(3.5, y, [.5, .5, 1.5, 1.5, 2.5, 2.5]), 'red2'), (box(2, y + 2, 4, 1), 'white3'),
                 (box(0, 6 + y, 8, 1), 'ice2'))


def fish(i):
    x, y = 3 + 2 * i, 6 - round(4 * math.sin(i * math.pi / 5))
    if i > 5:
        return small(({(13 - (i - 5), 6), (13 + (i - 5), 6), (13, 11 - i)}, 'ice3'), wide=2)
    return small((oval(x, y, 1.6, .8) | {(x - 3, y - 1), (x - 3, y + 1)}, 'red3'), wide=2)


def flag(i):
    return small(({(x, y + round(math.sin(x - i * math.pi / 4) * x / 7)) for x, y in box(1, 1, 6, 3)}, 'pink2'),
                 (box(1, 0, 1, 8), 'white3'))


def gull(i):
    tip = 3 + round(2 * math.sin(i * math.pi / 4))
    return small((line((2, tip), (5, 2), (7, 4), (9, 2), (12, tip)), 'white3'), wide=2)


def shore(x, y):
    """Three by three."""
    inwards = 11.5 - math.hypot(max(0, abs(x - 11.5) - 4), max(0, abs(y - 11.5) - 4)) - 4
    dry = 'sand' if (x % 8, y % 8) in ((2, 5), (6, 1)) else 'peach'
    return None if inwards < 0 else 'ice' if inwards < 1 else 'clay' if inwards < 3 else dry


def boards(x, y):
    if y > 20:
        return 'wine' if x % 8 < 2 or y == 21 else 'navy'
    return 'bark' if x % 4 == 3 or y in (0, 20) else 'wine' if y in (2, 18) and x % 4 == 1 else 'oak'


def boat():
    hull = rows(0, -9, [14, 14, 13, 13, 12, 11, 9])
    return thing((line((-4, -9), (8, -14)), 'tan3'), (hull, 'red', 0, 1), (box(-14, -9, 29, 2), 'white3'),
                 (box(-12, -2, 25, 1), 'ice2'))


def palm():
    fronds = (limb(curve((2, -28), (2 + x * .6, y - 5), (2 + x, y)), 2, .8)
              for x, y in ((-13, -24), (12, -24), (-9, -33), (9, -33), (-7, -20), (6, -19)))
    return thing((limb(curve((-2, -3), (-3, -18), (2, -28)), 2.2, 1.4), 'brown'), *((frond, 'green') for frond in fronds),
                 (oval(2, -26, 1.4, 1.4), 'dark'))


def parasol():
    shade = oval(0, -13, 10, 6) & box(-11, -20, 23, 8)
    return thing((box(0, -13, 1, 12), 'white2'), (shade, 'teal'),
                 ({(x, y) for x, y in shade if (x + 2) // 4 % 2}, 'cream3'))


MOVING = {0: (water, 1), 1: (glitter, 1), 496: (buoy, 1), 1302: (fish, 2), 1328: (flag, 1), 1798: (gull, 2)}
SHEET = Tileset('hlx', 62, 62, (8, 8), size=(565, 564), spacing=1, zoom=1, fills_cell=True, animations={
    head + n: (range(head + n, head + n + 62 * STEPS, 62), 200) for head, (_, wide) in MOVING.items() for n in range(wide)})
WATER, GLITTER, BUOY, FISH, FLAG, GULL = (
    SHEET.piece(partial(strip, draw, wide), wide, STEPS, (head % 62, head // 62)).part(0, 0, wide)
    for head, (draw, wide) in MOVING.items())
BOAT = SHEET.piece(lambda: staged(painted(32, 16, lambda x, y: 'blue'), (boat(), 16, 15)), 4, 2, (2, 7))
SHORE, BOARDS = SHEET.piece(partial(painted, 24, 24, shore), 3, 3), SHEET.piece(partial(painted, 24, 24, boards), 3, 3)
PALM, PARASOL = SHEET.piece(palm, 4, 5), SHEET.piece(parasol, 3, 3)

ISLAND, PIER = box(1, 8, 11, 12), box(11, 13, 30, 4)
SEA = box(0, 0, 40, 30) - ISLAND - PIER
BEACH = Map('16x16test', 40, 30, [SHEET], [
    Tiles('tiles').fill(WATER, box(0, 0, 40, 30)).put(BOAT, (30, 7)),
    Tiles('land').strew([GLITTER], {cell for cell in SEA if chance(*cell) < .02}).frame(SHORE, ISLAND).frame(BOARDS, PIER)
    .put(BUOY, (18, 22), (27, 24), (36, 21)).put(FISH, (22, 9), (14, 26)).put(GULL, (16, 3), (19, 5), (35, 2)),
    Tiles('things').put(PALM, (1, 5), (7, 5)).put(PARASOL, (5, 9)).put(FLAG, *((x, 12) for x in range(14, 40, 6))),
    Objects('collision', *walls(box(2, 12, 9, 7) | PIER, 40, 30, 16)), Objects('markers', Object('spawn', 120, 256)),
    Objects('objects', Object('transition', 640, 0, 16, 480, id=3, map='alley', marker='shop_exit'),
            Object('script', 256, 224, 16, 32, id=16, cutscene='hlx'))], tile=16, music='wirevale')

ASSETS = files(SHEET, BEACH)
