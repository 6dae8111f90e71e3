"""The tiles of Test City: low shops under towers that haven't quite finished loading."""
from functools import partial
from effects_assets import star
from interface import grown
from letters import write
from maps import T, chance, glow, lit, painted, staged, veil
from shapes import Picture, box, curve, joined, limb, line, oval, paired, put, rows, slid, thing
from tiled import Tileset

# ---- house fronts, three tiles high: mortar, brick, a lighter brick

BRICKS = dict(plum=('night', 'plum', 'violet'), navy=('ink', 'navy', 'blue'), wine=('night', 'wine', 'bark'),
              pine=('ink', 'pine', 'mire'))


def brickwork(kind):
    mortar, brick, odd = BRICKS[kind]

    def paint(x, y):
        if y < 6:
            return ('ink', 'lead', 'slate', 'slate', 'dusk' if x % 4 else 'slate', 'ink')[y]
        if y > 53:
            return 'ink' if y == 59 else 'slate' if y == 54 else 'night' if x % 10 == 9 else 'dusk'
        along = x + y // 4 % 2 * 5
        return mortar if y % 4 == 3 or along % 10 == 9 else odd if y % 4 == 0 and chance(along // 10, y) < .3 else brick
    return paint


def front(kind, wide, *parts):
    """Its parts are measured from the middle of its foot."""
    image = painted(wide * T, 3 * T, brickwork(kind))
    return staged(image, (thing(*parts), wide * T // 2, 3 * T - 1)) if parts else image


def window(x, y, ramp='gold', wide=10, high=12):
    pane = box(x - wide // 2, y, wide, high)
    return ((grown(pane), 'coal1'), (pane, ramp + '2'), (box(x - wide // 2, y, wide, high // 3), ramp + '3'),
            (box(x, y, 1, high) | box(x - wide // 2, y + high // 2, wide, 1), 'coal1'),
            (box(x - wide // 2 - 2, y + high + 1, wide + 4, 2), 'coal'))


def door(x, ramp):
    return ((rows(x - .5, -32, [4, 6, 7, 8] + [9] * 28), 'coal'), (rows(x - .5, -30, [3, 5, 6] + [7] * 27), ramp, 0, 1),
            (oval(x - .5, -22, 3, 3), 'gold3'), (box(x + 3, -13, 2, 2), 'gold2'), (box(x - 5, -9, 9, 6), ramp + '1'))


def shop(kind, name, ramp, goods):
    awning = rows(-.5, -39, [24, 25, 25, 26, 26, 27, 27]) | joined(oval(x - .5, -33, 2, 2) for x in range(-24, 25, 6))
    sign = write(name)
    return front(kind, 3, (box(-25, -31, 50, 25), 'brown'), (box(-23, -31, 46, 22), 'gold1'),
                 (box(-23, -26, 46, 16), 'gold3'),
                 *(part for n, x in enumerate(range(-17, 18, 11)) for part in goods(x, n)), (box(-26, -10, 52, 3), 'brown'),
                 (awning, ramp, 0, 1), ({(x, y) for x, y in awning if (x + 3) // 6 % 2}, 'cream2'),
                 (box(-22, -52, 44, 11), 'ink0'),
                 (slid(sign, -(max(x for x, _ in sign) + 1) // 2, -50), ramp + '3'))


def jars(x, n):
    return (rows(x, -21, [2, 3] + [4] * 9), ('violet', 'red', 'teal', 'pink')[n], 1, 1), (box(x - 2, -23, 5, 2), 'white')


def loaves(x, n):
    return (oval(x, -13 - n % 2 * 2, 4, 2.6 + n % 2 * 2), 'tan', 1,
            1), (line((x - 2, -14), (x, -16)) | line((x + 1, -13), (x + 3, -15)), 'cream3')


def clocks(x, n):
    y = -16 - n % 2 * 4
    return (oval(x, y, 4, 4), 'blue'), (oval(x, y, 2.6, 2.6), 'white3'), (line((x, y - 2), (x, y), (x + n - 2, y + 1)),
                                                                          'ink0')


def washing():
    pegs = curve((-19, -45), (0, -35), (19, -45), 4)[1:-1]
    return front('navy', 2, *window(-9, -24, 'ice'), *window(9, -24),
                 (line(*curve((-19, -45), (0, -35), (19, -45))), 'white1'),
                 *((limb([(x, y + 2), (x, y + 7), (x + 3, y + 8)], 1.7), ramp)
                   for (x, y), ramp in zip(pegs, ('red', 'white', 'gold'))))


def cat_window():
    cat = oval(-1, -24, 4, 3) | oval(3, -29, 2.6, 2) | {(1, -32), (5, -32)} | line((-5, -23), (-7, -27), (-6, -29))
    return front('wine', 2, *window(0, -40, 'gold', 20, 19), (cat, 'ink0'), ({(2, -29), (4, -29)}, 'green3'))


def poster():
    return front('plum', 1, (box(-7, -36, 14, 19), 'cream', 0, 1), (oval(0, -29, 3, 3.4), 'violet'),
                 (line((0, -33), (2, -35)), 'green2'),
                 (box(-5, -23, 10, 1) | box(-5, -21, 7, 1), 'cream0'))


def drainpipe():
    return front('plum', 1, (box(-2, -50, 4, 45) | limb([(0, -6), (3, -3)], 1.8), 'teal', 1, 1),
                 (rows(-.5, -55, [4, 4, 3, 2]), 'teal'),
                 (box(-3, -36, 6, 2) | box(-3, -18, 6, 2), 'coal'))


def corner(side):
    """Quoins, where a wall ends."""
    return front('plum', 1, *((box(-9 if side < 0 else 9 - wide, y, wide, 6), 'coal')
                              for y, wide in zip(range(-54, 0, 6), (9, 6) * 5)))


def slates(x, y):
    u = (x + y // 5 % 2 * 5) % 10
    return 'ink' if y % 5 == 4 or u == 9 or y % 5 == 3 and u in (0, 8) else 'night'


def ridge(x, y):
    return slates(x, y) if y > 9 else 'ink' if y < 4 or y == 9 or x % 10 == 9 else 'haze' if y == 4 else 'dusk'


def on_roof(*parts):
    return staged(painted(T, T, slates), (thing(*parts), 10, 17))


# ---- the ground

def cobbles(x, y):
    u, v = (x + y // 5 % 2 * 3) % T % 7, y % 5
    stone = (x + y // 5 % 2 * 3) % T // 7, y % T // 5
    return 'dusk' if v == 4 or u == 6 or v in (0, 3) and u in (0, 5) else 'slate' if v == 0 and chance(*stone) < .4 else 'haze'


def slabs(x, y):
    worn = (x % T, y % T) in ((0, 0), (1, 0), (10, 10), (11, 10))
    return 'haze' if x % 10 == 9 or y % 10 == 9 else 'lead' if worn else 'slate'


def street(x, y):
    """Three by three: cobbles within a pavement."""
    inwards = min(x, 59 - x, y, 59 - y)
    if inwards > 9:
        return cobbles(x, y)
    return {0: 'ink', 1: 'dusk' if y == 1 else 'lead', 8: 'lead', 9: 'night'}.get(inwards) or slabs(x + 4, y + 4)


def on_cobbles(*parts):
    return staged(painted(T, T, cobbles), (put(Picture(), *parts), 10, 10))


def puddle():
    water = oval(-2, 0, 6, 3) | oval(3, 2, 5, 2)
    return on_cobbles((water, 'blue0'), (water - slid(water, 0, -1), 'blue1'),
                      (box(-5, -1, 5, 1) | box(0, 2, 4, 1), 'pink1'))


def manhole():
    lid = oval(0, 0, 7, 5)
    return on_cobbles((grown(lid), 'ink1'), (lid, 'coal', 1, 1),
                      ({(x, y) for x, y in oval(0, 0, 5, 3) if x % 2 and y % 2}, 'ink1'))


def railing(*parts):
    """Before the roofs, and with whatever has got caught in it."""
    bars = box(-12, -14, 24, 1) | box(-12, -4, 24, 1) | joined(rows(x, -18, [0, 1] + [0] * 15) for x in (-8, -3, 2, 7))
    return staged(painted(T, T, slates),
                  (thing((bars, 'teal1'), ({(x, -18) for x in (-8, -3, 2, 7)}, 'teal2'), *parts), 10, 19))


def street_lamp():
    return thing((box(-1, -42, 2, 38) | rows(-.5, -7, [2, 2, 2, 3, 3, 4]) | box(-4, -39, 8, 1), 'teal', 1, 1),
                 (oval(-.5, -49, 5, 5), 'pink', 2, 1), (oval(-1, -50, 2.4, 2.4), 'white3'),
                 (rows(-.5, -57, [1, 2, 4]), 'teal'))


def lamplight():
    pool = glow(29.5, 19.5, 21, 1.5)
    return painted(3 * T, 2 * T, lambda x, y: pool(x, y) and veil('pink', 34))


def plum_tree():
    crown = oval(0, -41, 13, 12) | oval(-9, -33, 9, 8) | oval(9, -33, 9, 8)
    fruit = (-11, -33), (-4, -44), (6, -46), (2, -33), (11, -36)
    return thing((limb([(0, -8), (1, -28)], 2), 'brown'), (rows(0, -10, [9, 9, 8, 8, 8, 8, 7, 7, 7]), 'tan', 1, 2),
                 (crown, 'teal', 2, 4),
                 *((oval(x, y, 1.8, 2), 'violet', 1, 1) for x, y in fruit))


def bench():
    return thing((paired(box(12, -16, 2, 15)), 'coal'), (box(-16, -17, 33, 3), 'brown'), (box(-16, -13, 33, 2), 'brown'),
                 (box(-17, -9, 35, 4), 'tan'))


def crates():
    return thing((box(-8, -13, 16, 12), 'brown'), (box(-6, -9, 12, 1) | box(-6, -5, 12, 1), 'brown0'),
                 *((oval(x, -15, 2, 2), 'violet') for x in (-5, 4, 0)))


# ---- signs and towers

SIGNS = (('pink', oval(0, 1, 4, 4) - oval(0, 1, 3, 3) | line((0, -3), (2, -6), (4, -6))),                      # a plum
         ('teal', line((-6, 0), (6, 0)) | line((2, -4), (6, 0), (2, 4))),
         ('teal', line((-6, 0), (6, 0)) | line((-2, -4), (-6, 0), (-2, 4))),
         ('gold', star(0, 0, 7, 3.4, 5) - star(0, 0, 4, 1.6, 5)), ('gold', oval(0, 0, 5, 5) - oval(3, -2, 4, 4)),
         ('ice', line((-5, -2), (-4, 4), (2, 4), (3, -2), (-5, -2)) | line((3, -1), (6, 0), (3, 2))
          | line((-1, -4), (0, -6))),   # a cup
         ('red', paired(line((0, 5), (5, 0), (5, -3), (3, -4), (0, -2)))), ('green', slid(write('24'), -5, -3)),
         ('pink', oval(-2, 3, 2, 1.4) | line((0, 3), (0, -5), (4, -3))),
         ('ice', line((-6, -3), (3, 3), (6, 0), (3, -3), (-6, 3), (-6, -3))))


def neon(ramp=None, tube=frozenset(), level=0):
    """On the middle row of a plain wall."""
    image = front('plum', 1).crop((0, T, T, 2 * T))
    if level == 3:
        lit(image, glow(9.5, 9.5, 9, 1), dict(plum='violet', night='plum'))
    return staged(image, (put(Picture(), (grown(tube), 'ink0'), (tube, f'{ramp}{level}')), 10, 10)) if tube else image


def night_sky(seed):
    return painted(T, T, lambda x, y: 'sky' if chance(seed, x, y) < .006 else 'ink')


def tower(kind, glitch=0):
    """Even kinds are roofs, odd ones the storeys below them. In the glitch its rows slip and lose their colours."""
    wall, edge, lamp = (('plum', 'violet', 'pink'), ('navy', 'blue', 'straw'), ('pine', 'sea', 'mint'))[kind // 2 % 3]
    top = 0 if kind % 2 else 4 + kind * 5 % 7

    def paint(x, y):
        slip = glitch > 1 and chance(kind, glitch, y // 3) < .3
        x = (x + slip * (glitch * 4 - 10)) % T
        if y < top or not 0 < x < 19:
            return 'red' if (x, y) == (6, top - 4) and glitch % 2 == 0 else 'slate' if x == 6 and y > top - 4 else 'ink'
        if x == 1 or top and y == top:
            return 'teal' if slip else edge
        window = x % 5 in (3, 4) and x < 17 and y % 5 in (2, 3) and y > top + 1
        if window:
            return 'night' if chance(kind, x // 5, y // 5, glitch == 1) >= .55 else 'white' if slip else lamp
        return 'rouge' if slip else wall
    return painted(T, T, paint)


def hazard(x, y):
    """Three by three: a striped tape around a battle area."""
    inwards = min(x, 59 - x, y, 59 - y)
    return None if inwards > 5 else 'pink' if inwards in (0, 5) else ('rouge', 'ink')[(x + y) // 5 % 2]


# ---- the sheets

ALLEY = Tileset('alley', 15, 21)
STREET = ALLEY.piece(partial(painted, 60, 60, street), 3, 3)
LEFT_END, PLAIN, RIGHT_END, POSTER, DRAINPIPE = (
    ALLEY.piece(draw, 1, 3)
    for draw in (partial(corner, -1), partial(front, 'plum', 1), partial(corner, 1), poster, drainpipe))
NARROW = ALLEY.piece(lambda: front('plum', 1, *window(0, -38)), 1, 3)
HOME, GREEN_HOME, WASHING, CAT = (ALLEY.piece(draw, 2, 3) for draw in (
    lambda: front('navy', 2, *door(0, 'red'), *window(0, -49, 'ice', 14, 8)),
    lambda: front('pine', 2, *door(-8, 'violet'), *window(11, -42, 'pink', 8, 16)), washing, cat_window))
SWEETS, BAKERY, CLOCKS = (ALLEY.piece(partial(shop, *how), 3, 3) for how in (
    ('navy', 'PLUMS', 'pink', jars), ('pine', 'BUNS', 'red', loaves), ('wine', 'TICKS', 'teal', clocks)))
ROOF, RIDGE = ALLEY.piece(partial(painted, T, T, slates)), ALLEY.piece(partial(painted, T, T, ridge))
CHIMNEY = ALLEY.piece(lambda: on_roof((box(-4, -10, 9, 10), 'dark', 0, 2), (box(-5, -12, 11, 3), 'ink'),
                                      (box(-2, -15, 4, 3), 'brown1')))
SKYLIGHT = ALLEY.piece(lambda: on_roof((box(-6, -12, 12, 10), 'ink', 1, 0), (paired(box(1, -10, 3, 6), -.5), 'gold1')))
SKY = [ALLEY.piece(partial(night_sky, seed)) for seed in range(3)]

GROUND = Tileset('city_alley', 11, 10)
KERBED = GROUND.piece(partial(painted, 60, 60, street), 3, 3)
PUDDLE, MANHOLE = GROUND.piece(puddle), GROUND.piece(manhole)
DRAIN = GROUND.piece(lambda: on_cobbles((box(-6, -4, 13, 8), 'coal'),
                                        (joined(box(x, -2, 1, 5) for x in range(-4, 6, 2)), 'ink0')))
WEED = GROUND.piece(lambda: on_cobbles((line((-3, 0), (0, 4), (0, -1)) | line((0, 4), (3, 1)), 'green1'),
                                       (box(0, -3, 2, 2), 'gold2')))
PAVED = GROUND.piece(partial(painted, T, T, slabs))

LAMP, TREE, LAMPLIGHT = GROUND.piece(street_lamp, 1, 3), GROUND.piece(plum_tree, 2, 3), GROUND.piece(lamplight, 3, 2)
BENCH, CRATES = GROUND.piece(bench, 2), GROUND.piece(crates)

EDGES = Tileset('street_edges', 13, 16)
RAILING, POST, IVY, SCARF = (EDGES.piece(partial(railing, *parts)) for parts in (
    (), ((box(-4, -13, 8, 13) | box(-5, -15, 10, 2) | oval(-.5, -16, 2, 2), 'coal'),),
    [(oval(x, y, 2, 1.4), 'green') for x, y in ((-6, -3), (-2, -6), (3, -4), (-5, -10), (1, -12), (6, -8))],
    ((limb([(-2, -6), (-2, -14), (2, -14), (4, -9)], 1.4), 'red'),)))

NEON = Tileset('alley_animated', 3, 11, animations={n: ((n, n + 1, n + 2, n), 1000) for n in range(3, 31, 3)})
for sign in SIGNS[:3]:
    NEON.piece(partial(neon, *sign, 1))
NEONS = [[NEON.piece(partial(neon, *sign, level)) for level in (3, 2, 1)][0] for sign in SIGNS]

GLITCH = Tileset('alley_buildings_glitch', 8, 9, animations={n: (range(n, n + 4), 1000) for n in range(8, 69, 4)})
for kind in range(8):
    GLITCH.piece(partial(tower, kind))
TOWERS = [[GLITCH.piece(partial(tower, kind, glitch)) for glitch in range(4)][0] for kind in range(16)]

BORDER = Tileset('test_battleborder', 5, 3)
TAPE = BORDER.piece(partial(painted, 60, 60, hazard), 3, 3)
SHOOTERS = [BORDER.piece(lambda side=side: thing((rows(0, -15, [5] + [6] * 9 + [5]), 'pink'),
                                                 (oval(3 * side, -10, 2, 3), 'ink0'))) for side in (1, -1)]
