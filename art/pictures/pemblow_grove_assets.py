"""Hearthgrove: a wood in which it is always an autumn evening, and the people keep one fire going for everybody."""
import math
import random
from functools import partial
import pemblow_orvessa_assets as orvessa
from curves import Drawing, blob, inset, ring, rounded, stroke, where
from effects_assets import glowing, star
from maps import T, chance, coasts, glow, lit, painted, speckled, veil
from screens_assets import HIGH, WIDE, border, lantern
from shapes import Picture, box, joined, limb, line, oval, paired, poly, rows, slid
from tiled import Map, Object, Objects, Tiles, Tileset, files, walls

OWNER = 'Pemblow'
LEAF, TWIG, DOT = ((0, 0), (1, 0), (1, -1), (2, -1)), ((0, 0), (1, 0), (2, 1)), ((0, 0),)
LITTER = [speckled('wine', marks, seed) for seed, marks in enumerate((
    [('bark', LEAF), ('night', TWIG)], [('bark', DOT), ('night', TWIG)], [('blood', LEAF), ('bark', DOT)],
    [('bark', TWIG)]), 3)]


def litter(x, y):
    return LITTER[x // T % 2 + y // T % 2 * 2](x % T, y % T)


EARTH = speckled('bark', [('oak', DOT), ('wine', ((0, 0), (1, 0)))], 8)


def earth(x, y):
    return EARTH(x % T, y % T)


def island():
    """Six tiles by five: the far edge, two rows of ground, the near edge and the cliff. The third column is the
    left end, and through the last three a path runs down to steps."""
    def paint(x, y):
        wave, end = 2 * math.sin(x * math.pi / 10), 45 + 2 * math.sin(y * math.pi / 10)
        top, lip, left = 8 + wave, 66 + wave, 40 <= x < 60
        if y < top or left and (x < end or math.hypot(max(0, 58 - x), max(0, 20 - y)) > 14):
            return None
        aside = abs(x - 89.5) + (y < 60) * math.sin(y * math.pi / 10)
        if aside < 20 and y >= 60:
            return ('oak', 'bark', 'bark', 'bark', 'bark', 'wine', 'wine', 'night')[y % 8 if y < 92 else 7]
        if y > lip:
            deep, rib = y - lip + (x + y) % 2 * 3, (x + y // 9 * 3) % 10
            return None if deep > 31 else 'ink' if deep > 22 or y - lip < 3 else 'night' if rib < 3 or deep > 15 \
                else 'dusk'
        if y < top + 1 or y > lip - 1.4 or left and x < end + 1:
            return 'bark'
        return earth(x, y) if aside < 20 else litter(x, y + T)
    return painted(6 * T, 5 * T, paint)


def crown(pic, puffs, ramp):
    """Large scalloped masses of leaves, from back to front."""
    for x, y, size in puffs:
        mass = oval(x, y, size, size * .72) | joined(
            oval(x + size * .9 * math.cos(k * math.pi / 5 + x), y + size * .66 * math.sin(k * math.pi / 5 + x), 3.4, 2.8)
            for k in range(10))
        pic.form(mass, ramp, 0, 4)
        pic.fill(where(mass, lambda u, v: (u - 2, v - 3 - (u % 6 < 3)) not in mass and v < y), ramp + '3')
        for u, v in (-.4, .1), (.25, -.15), (.1, .4):
            pic.fill(line((x + u * size - 2, y + v * size), (x + u * size, y + v * size + 1),
                          (x + u * size + 2, y + v * size)), ramp + '1')
    return pic


def trunk(half, high, ramp='dark'):
    shape = blob((-half - 6, -1), (-half - 6, -1), (-half, -9), (-half + 1, -high), (-half + 1, -high),
                 (half - 1, -high), (half - 1, -high), (half, -9), (half + 7, -1), (half + 7, -1), (0, -1))
    pic = Drawing().form(shape, ramp, 2, 3)
    for k, x in enumerate(range(3 - half, half - 1, 5)):
        pic.fill(stroke([(x, -high + k % 3 * 5), (x + 1, -high / 2), (x * 1.2, -4 - k % 2 * 7)]) & inset(shape),
                 ramp + '1')
    return pic


def tree(ramp):
    pic = trunk(5, 50, 'brown').form(stroke([(2, -32), (12, -40), (16, -52)], 2.4, 1.6), 'brown')
    return crown(pic, ((0, -80, 17), (-19, -66, 15), (20, -66, 14), (-14, -51, 14), (15, -52, 13), (1, -63, 15)), ramp)


def deep_wood():
    """Trunks behind trunks under a roof of leaves. It repeats sideways."""
    image = painted(4 * T, 4 * T, lambda x, y: 'ink' if y + (x + y) % 2 * 5 < 44
                    else 'night' if y + (x + y) % 2 * 4 < 66 else 'plum')
    for shift in -80, 0, 80:
        for x, half in (6, 2), (31, 1), (44, 2), (70, 1):
            Drawing().fill(box(x - half, 0, 2 * half + 1, 80), 'ink0').stamp(image, shift, 0)
        for x, half in (19, 4), (58, 5):
            trunk(half, 82, 'shadow').stamp(image, x + shift, 81)
    for shift in -80, 0, 80:
        crown(Drawing(), ((10, 4, 16), (62, 8, 17), (36, 0, 16)), 'shadow').stamp(image, shift, 0)
    return image


def house():
    """Somebody lives in the oldest tree."""
    pic = trunk(21, 64, 'brown')
    door = rows(-3, -29, [3, 5, 6, 7] + [8] * 24)
    pic.form(door | slid(door, -2, -1) | slid(door, 2, -1), 'grey', 0, 1).form(door, 'teal', 0, 1)
    pic.fill(paired(box(0, -27, 1, 25), -3), 'teal1').fill(box(2, -14, 2, 2), 'gold3').form(box(-13, -2, 21, 2), 'grey')
    for x, y in (12, -37), (-11, -44):
        pic.form(oval(x, y, 4.4, 4.4), 'gold', 4, 0).fill(box(x, y - 4, 1, 9) | box(x - 4, y, 9, 1), 'gold0')
    pic.form(limb([(22, -44), (31, -46), (31, -56)], 1.8), 'coal')
    return crown(pic, ((0, -85, 14), (-26, -76, 17), (26, -77, 17), (-14, -66, 16), (14, -67, 15)), 'gold')


def flame(x, y, size, i):
    lean = (-1, 0, 1)[i] * size / 6
    tongues = ((0, 1, 1), (-.45, (.55, .7, .5)[i], .6), (.45, (.7, .5, .62)[i], .6))
    fire = joined(blob((x + u * size + lean, y - tall * size * 2.1), (x + u * size + lean, y - tall * size * 2.1),
                       (x + (u + .5 * wide) * size, y - size * .5), (x + u * size * .6, y),
                       (x + (u - .5 * wide) * size, y - size * .5))
                  for u, tall, wide in tongues)
    pic = Drawing().fill(fire, 'ember1').fill(inset(fire), 'ember2')
    pic.fill(inset(fire, 2) & oval(x, y, size * .7, size * 1.4), 'gold2')
    return pic.fill(inset(fire) & oval(x, y - size * .3, size * .3, size * .55), 'gold3')


def hearth(i):
    """A fireplace without a house around it, with a kettle on the shelf."""
    pic = Drawing().form(rows(0, -57, [9] * 10 + [10, 12, 14, 16, 18, 20] + [22] * 38), 'coal', 1, 3)
    pic.darken(where(box(-22, -57, 45, 55), lambda x, y: y % 6 == 0 or (x + y // 6 * 5) % 10 == 0))
    mouth = rows(0, -31, [6, 9, 11, 12, 13] + [14] * 23)
    pic.form(mouth | slid(mouth, -2, -2) | slid(mouth, 2, -2), 'tan', 1, 1).fill(mouth, 'velvet0')
    pic.fill(mouth & oval(0, -8, 13, 15), 'velvet1')
    pic.add(flame(0, -6, 10, i)).form(limb([(-9, -5), (8, -7)], 1.6), 'brown')
    pic.form(limb([(-7, -7), (9, -5)], 1.4), 'dark')
    pic.fill({(-7 + 3 * i, -24 - i), (7 - i, -20 - 2 * i)}, 'gold3')
    pic.form(box(-25, -39, 51, 3), 'brown').form(rounded(-27, -4, 55, 4), 'grey')
    pic.form(ring(-17, -47, 3, 3), 'gold', 0, 0).form(oval(-17, -43, 4, 2.6) | line((-21, -43), (-24, -46)), 'teal')
    return pic.form(box(15, -44, 4, 4), 'cream')


def candles(i):
    pic = Drawing().form(rows(0, -7, [6] * 5 + [7, 8]), 'brown', 0, 2).form(oval(0, -7, 6, 2), 'tan', 0, 0)
    return pic.form(box(-1, -12, 3, 5), 'cream').add(glowing(oval(i - 1, -16, 1, 2) | oval(0, -15, 1, 1), 'gold', 1))


def fireflies(i):
    dots = ((-5, -14), (4, -9), (-1, -4))
    return Picture({dot: colour for k, (x, y) in enumerate(dots)
                    for dot, colour in glowing(star(x, y - i % 2, (k + i) % 3 * .8 + .6, .6), 'gold', 1).items()})


def lamp_post():
    pic = Drawing().form(stroke([(-6, -2), (-7, -24), (-6, -48), (-1, -55), (3, -53)], 1.5, 1), 'brown', 0, 1)
    pic.add({(x, y): colour for (x, y), colour in lantern().items() if y > -15}, 3, -39)
    return pic.form(box(-8, -3, 6, 3), 'coal')


def pool():
    def paint(x, y):
        steps = sum(glow(29.5, 19.5, radius, 1.7)(x, y) for radius in (12, 22))
        return steps and veil('coral', 26 * steps)
    return painted(3 * T, 2 * T, paint)


def playbill():
    """Hers. Only one of the party can read it."""
    pic = Drawing().form(paired(box(11, -12, 2, 12)), 'brown', 0, 1).form(box(-16, -37, 33, 27), 'brown')
    pic.fill(box(-14, -35, 29, 23) - poly([(9, -12), (15, -18), (15, -12)]), 'cream2').add(orvessa.hat(3), 0, -22)
    return pic.fill(box(-11, -18, 22, 1) | box(-8, -15, 14, 1), 'red1').fill(paired(star(10, -30, 2.4, 1)), 'red2')


def fence():
    pic = Drawing().form(box(-29, -12, 58, 2) | box(-29, -6, 58, 2), 'dark', 1, 0)
    for x in range(-26, 27, 13):
        pic.form(rows(x, -16 + x % 3, [0, 1] + [1.5] * (14 - x % 3)), 'brown')
    return pic


def bench():
    return Drawing().form(paired(box(10, -6, 3, 6)), 'dark').form(rounded(-17, -11, 35, 6), 'tan', 1, 2)


def pumpkins():
    pic = Drawing()
    for x, y, size in (-2, -8, 6), (4, -4, 3.6):
        pic.form(box(x, round(y - size), 2, 3), 'moss').form(oval(x, y, size, size * .75), 'gold', 1, 2)
        pic.darken(ring(x, y, size * .45, size) & oval(x, y, size, size * .75))
    return pic


def toadstools():
    pic = Drawing()
    for x, y, size in (-3, -9, 4.6), (5, -5, 2.6):
        pic.form(box(x - 1, y, 2, -y - 1), 'cream', 0, 0)
        pic.form(oval(x, y, size, size * .9) & box(-10, -20, 20, y + 21), 'teal')
    return pic


def bush(ramp):
    return crown(Drawing(), ((-6, -14, 9), (7, -10, 8), (-4, -9, 7)), ramp)


def ferns():
    """Three tiles for the foreground; the middle one repeats."""
    pic = Drawing()
    for x in range(-20, 21, 10):
        for lean, tall in (-7, 10), (7, 11), (-3, 15 + x % 20 // 5), (3, 14):
            pic.form(stroke([(x, -1), (x + lean * .4, -tall * .7), (x + lean, -tall)], 1.5, .5), 'moss' if x % 20
                     else 'green', 0, 1)
    return pic


def fallen_leaves(seed):
    dice, pic = random.Random(seed), Drawing()
    for colour in 'red1', 'gold1', 'red2', 'brown2':
        pic.fill(slid({(0, 0), (1, 0), (1, -1), (2, -1), (0, 1)} if dice.random() < .5
                      else {(0, -1), (1, -1), (1, 0), (2, 0)},
                      dice.randint(-9, 6), dice.randint(-17, -2)), colour)
    return pic


def stones(seed):
    dice, pic = random.Random(seed), Drawing()
    for x, y in (-4, -14), (3, -6):
        wide = dice.randint(4, 8)
        pic.form(rounded(x - wide // 2 + dice.randint(-1, 1), y + dice.randint(-2, 1), wide, 3), 'brown', 1, 0)
    return pic


# The first tile of each shows the others in turn.
FLICKER = {35: ((35, 36, 37, 36), 120), 94: ((94, 95, 96), 160)} | {
    tile: ((tile, tile + 3, tile + 6, tile + 3), 120) for tile in (117, 118, 119, 130, 131, 132, 143, 144, 145)}
SHEET = Tileset('hearthgrove', 13, 19, animations=FLICKER)
ISLAND = SHEET.piece(island, 6, 5, (0, 0))
FAR_EDGE, GROUND, CLIFF = ISLAND.part(0, 0, 2, 1), ISLAND.part(0, 1, 2, 2), ISLAND.part(0, 3, 2, 2)
FIREFLIES, *_ = [SHEET.piece(partial(fireflies, i), at=(9 + i, 2)) for i in range(3)]
CANDLE, *_ = [SHEET.piece(partial(candles, i), at=(3 + i, 7)) for i in range(3)]
HEARTH, *_ = [SHEET.piece(partial(hearth, i), 3, 3, (3 * i, 9)) for i in range(3)]
FERNS = SHEET.piece(ferns, 3, 1, (10, 8))
HOUSE = SHEET.piece(house, 5, 5, (8, 3))
RED_TREE, GOLD_TREE = (SHEET.piece(partial(tree, ramp), 4, 5, (4 * k, 14)) for k, ramp in enumerate(('red', 'gold')))
WOOD = SHEET.piece(deep_wood, 4, 4, (9, 9))
PATH = SHEET.piece(lambda: coasts(earth, lambda x, y: None, 'night', ()), 4, 4, (8, 14))
POOL, LAMP, PLAYBILL = SHEET.piece(pool, 3, 2), SHEET.piece(lamp_post, 1, 3), SHEET.piece(playbill, 2, 2)
FENCE, BENCH = SHEET.piece(fence, 3), SHEET.piece(bench, 2)
RED_BUSH, GREEN_BUSH = (SHEET.piece(partial(bush, ramp), 2, 2) for ramp in ('velvet', 'moss'))
PUMPKINS, TOADSTOOLS = SHEET.piece(pumpkins), SHEET.piece(toadstools)
LEAVES, STONES = ([SHEET.piece(partial(draw, seed)) for seed in range(3)] for draw in (fallen_leaves, stones))


def meeting_place():
    """A road from the house past the hearth to a clearing, where something stands under a cloth at 1140, 310."""
    floor = box(4, 5, 27, 5)
    road = box(7, 6, 2, 2) | box(8, 7, 7, 2) | box(13, 8, 6, 1) | box(14, 7, 12, 2) | box(19, 6, 4, 1) \
        | box(26, 6, 4, 4) | box(25, 7, 6, 2)
    ground = Tiles('tiles', id=1).fill(GROUND, box(2, 4, 32, 6)).fill(CLIFF, box(2, 10, 32, 2))
    around = Tiles('wood and road', id=2).fill(WOOD, box(0, 0, 34, 4)).coast(PATH, road)
    around.fill(GROUND, box(0, 4, 2, 6)).put(CLIFF, (0, 10))
    paved = {(x, y) for x, y in road if box(x, y, 2, 2) <= road}
    trees = Tiles('trees', id=3).strew(LEAVES, {cell for cell in box(3, 5, 31, 5) if chance('leaves', *cell) < .3})
    trees.strew(STONES, {cell for cell in paved if chance('stones', *cell) < .5})
    trees.put(POOL, (9, 5), (19, 5), (24, 5), (29, 5))
    trees.put(RED_TREE, (1, 0), (11, 0), (22, 0)).put(GOLD_TREE, (15, 0), (26, 0)).put(HOUSE, (5, 0))
    trees.put(HEARTH, (19, 2))
    things = Tiles('things', id=4).put(LAMP, (10, 2), (25, 2), (30, 2)).put(PLAYBILL, (14, 3))
    things.put(BENCH, (17, 4), (22, 4))
    things.put(FENCE, (26, 4)).put(PUMPKINS, (9, 4), (29, 4)).put(TOADSTOOLS, (4, 4), (11, 4), (31, 9))
    things.put(CANDLE, (5, 4), (24, 4))
    things.put(FIREFLIES, (13, 5), (27, 3), (6, 9), (22, 9), (19, 1)).put(RED_TREE.part(0, 0, 3, 5), (31, 3))
    things.put(GOLD_TREE.part(1, 0, 3, 5), (0, 3)).put(GREEN_BUSH, (2, 6), (32, 8)).put(RED_BUSH, (2, 8))
    return Map('hearthgrove_orvessa/data', 34, 12, [SHEET], [
        ground, around, trees, things,
        Objects('collision', *walls(floor, 34, 12), id=5),
        Objects('markers', Object('spawn', 300, 290), id=6),
        Objects('objects', Object('script', 560, 200, 40, 200, id=37, cutscene='orvessa_encounter', once=False), id=8),
        Tiles('foreground tiles', id=7).frame(FERNS, box(4, 8, 3, 1) | box(20, 9, 4, 1))])


def grove_border():
    """Trees lean in from both sides, with lanterns in them."""
    image = painted(WIDE, HIGH, lambda x, y: 'night' if y + (x + y) % 2 * 8 < 150 else 'plum' if y < 236
                    else litter(x, y))
    for x, ramps in (30, ('velvet', 'red', 'gold')), (WIDE - 30, ('velvet', 'gold', 'red')):
        inwards = 1 if x < 240 else -1
        lit(image, glow(x + inwards * 30, 132, 20, 1), dict(night='plum', plum='wine'))
        trunk(3, 240, 'shadow').stamp(image, x + inwards * 38, 238)
        pic = Drawing().form(stroke([(0, -120), (inwards * 16, -136), (inwards * 36, -140)], 4, 1.6), 'brown')
        pic.add(trunk(13, 250, 'brown')).add(lantern(), inwards * 30, -117)
        for depth, ramp in enumerate(ramps):
            crown(pic, [(inwards * u, -178 - 30 * depth + v, 19) for u, v in ((-24, 0), (36, -8), (6, 4))], ramp)
        pic.add(bush('moss'), -inwards * 16, 12).add(pumpkins(), inwards * 28, 8).add(toadstools(), inwards * 12, 14)
        pic.stamp(image, x, 252)
    crown(Drawing(), [(x, -2, 17) for x in range(96, 400, 29)], 'red').stamp(image, 0, 0)
    return border(image)


ASSETS = {'borders/hearthgrove': grove_border} | files(SHEET, meeting_place())
