"""The sewer: ankle-deep water under an arcade, where whatever went down the plughole ends up."""
import math
from maps import T, chance, glow, lit, painted, staged
from shapes import box, joined, limb, line, oval, poly, rows, thing
from tiled import Map, Tiles, Tileset, files

OWNER = 'Pemblow'


def masonry(x, y):
    """Five tiles by four: an arch with a grating between two half pillars."""
    far = math.hypot(x - 49.5, min(0, y - 44))
    if y > 73:
        return ('glade', 'mire', 'mire', 'pine', 'fern', 'teal' if x % 10 < 6 else 'sea')[y - 74]
    if far < 19 and y < 66:
        return 'slate' if x % 6 == 1 else 'dusk' if x % 6 == 2 or y in (38, 54) else 'ink'
    if far < 26 and y < 70:
        joint = y % 8 == 5 if y > 44 else math.atan2(y - 44, x - 49.5) * 9 / math.pi % 1 < .12
        return 'ink' if far > 25 or far < 20 and y < 66 else 'dusk' if joint else 'slate' if far > 23 else 'haze'
    if min(x, 99 - x) < 6:
        return 'ink' if x in (5, 94) else 'dusk' if y % 10 == 9 else 'slate' if x in (95, 96) else 'haze'
    brick = (x + y // 5 % 2 * 5) // 10, y // 5
    if y % 5 == 4 or (x + y // 5 % 2 * 5) % 10 == 9 or y < 6 * chance(*brick):
        return 'ink'
    return 'mire' if y > 60 + 10 * chance(x // 2) or chance(*brick) < .15 else 'pine'


def arcade():
    image = painted(5 * T, 4 * T, masonry)
    lit(image, glow(15, 40, 13, 1), dict(pine='mire', mire='glade', ink='pine', haze='slate'))
    fall = rows(49.5, 62, [12, 13, 13] + [14] * 13)
    return staged(image, (thing(
        (box(-2, 9, 104, 5), 'brown', 1, 2), (box(83, 12, 5, 48) | limb([(85, 59), (79, 63)], 2.4), 'brown', 1, 2),
        (box(24, 8, 3, 7) | box(70, 8, 3, 7) | box(82, 26, 7, 3) | box(82, 50, 7, 3), 'gold', 0, 1),
        (oval(85, 39, 5, 5) - oval(85, 39, 3, 3) | box(81, 39, 9, 1) | box(85, 35, 1, 9), 'red'),
        (box(15, 15, 1, 19), 'coal2'), (rows(15, 34, [1, 3, 4]), 'coal'), (oval(15, 40, 3, 3), 'gold3'),
        (fall, 'teal2'), ({(x, y) for x, y in fall if chance(x, (y + x * 3) // 6) < .3}, 'teal3'),
        (joined(oval(x, 77, 3, 1.6) for x in range(36, 66, 5)), 'ice3')), 0, 0))


def water(x, y):
    x, y = x % T, y % T
    return 'sea' if (x, y) in RIPPLES else 'pine' if y % 10 == 9 and x % 5 or (x + y // 10 * 10) % T == 7 and y % 2 else 'mire'


RIPPLES = line((2, 4), (4, 3), (7, 3)) | line((12, 14), (15, 13), (17, 14))


def foam(x, y):
    ring = math.hypot((x - 29.5) / 2.2, y + 2)
    if ring < 8:
        return 'mint' if ring < 7 and chance(x // 2, y) < .5 else 'teal'
    return 'teal' if 11 < ring < 12 and x % 7 else 'sea' if ring < 10 else water(x, y)


def brink(x, y):
    kerb = 'teal', 'lead', 'slate', 'slate', 'haze', *['night'] * 4
    return water(x, y) if y < 10 else 'ink' if y == 19 else 'dusk' if x % 10 == 9 else kerb[y - 10]


def afloat(*parts):
    def draw():
        ring = oval(10, 14, 9, 3) - oval(10, 14, 8, 2)
        return staged(painted(T, T, lambda x, y: 'sea' if (x, y) in ring else water(x, y)), (thing(*parts), 10, 14))
    return draw


SHEET = Tileset('sewer', 18, 18)
ARCADE = SHEET.piece(arcade, 5, 4, (0, 0))
WATER = SHEET.piece(lambda: painted(T, T, water), at=(0, 4))
FOAM, BRINK = SHEET.piece(lambda: painted(3 * T, T, foam), 3,
                          at=(1, 4)), SHEET.piece(lambda: painted(T, T, brink), at=(4, 4))
DUCK = SHEET.piece(afloat((oval(1, -2, 5, 2.6) | oval(-2, -7, 2.6, 2.6) | {(6, -5), (6, -4)}, 'gold'),
                          (box(-7, -7, 3, 2), 'red3'), ({(-3, -8)}, 'ink0')))
BOAT = SHEET.piece(afloat((poly([(-4, -3), (0, -11), (4, -3)]), 'white', 0, 2), (rows(0, -4, [7, 6, 5, 4, 4]), 'white3')))
SOCK = SHEET.piece(afloat((limb([(3, -6), (2, -1), (-4, 0)], 2), 'pink'), (box(1, -7, 5, 2), 'white3')))
LILY = SHEET.piece(afloat((oval(0, 0, 6, 2) - line((1, 0), (6, 2)), 'green'), (rows(-1, -4, [0, 2, 1]), 'pink3')))

TUNNEL = Map('sewer_1', 31, 12, [SHEET], [
    Tiles('Слой тайлов 1').fill(ARCADE, box(4, 1, 25, 4)).fill(WATER, box(4, 5, 25, 3)).fill(BRINK, box(4, 8, 25, 1))
    .put(FOAM, *((x, 5) for x in range(5, 29, 5))).put(DUCK, (18, 6)).put(BOAT, (9, 7)).put(SOCK, (26, 7))
    .put(LILY, (4, 5), (5, 7), (13, 5), (14, 5), (23, 5), (28, 6))], music='deep waters')

ASSETS = files(SHEET, TUNNEL)
