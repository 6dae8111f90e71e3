"""The castle of the template and the example: its sheet of forty tiles, and its two rooms."""
import math
from effects_assets import star
from maps import T, glow, painted, staged, veil
from shapes import Picture, box, limb, line, oval, poly, put, rows, thing
from tiled import Map, Object, Objects, Tiles, Tileset, walls


# ---- stone

def bricks(x, y):
    row, along = y // 5 % 4, (x + y // 5 % 2 * 5) % T
    if y % 5 == 4 or along % 10 == 9:
        return 'night'
    if (row, along // 10) in ((0, 1), (3, 0)):
        return 'blue' if y % 5 == 0 and along % 10 < 7 else 'navy'
    return 'navy'


def wall(x, y):
    """Three tiles wide, with a pillar at each end."""
    inwards = min(x, 59 - x)
    if inwards > 6:
        return 'night' if x == 7 else bricks(x, y)
    return 'ink' if inwards in (0, 6) else 'dusk' if y % 10 == 9 else ('lead', 'slate', 'slate', 'slate',
                                                                       'haze')[x % 53 - 1]


def footing(x, y):
    """The wall's lowest row: a ledge, and panels below it."""
    if y < 3 or min(x, 59 - x) < 7 and y < 15:
        return wall(x, y)
    if y > 14:
        return ('lead', 'slate', 'slate', 'haze', 'night')[y - 15]
    if y < 7:
        return ('gold', 'amber', 'bark', 'ink')[y - 3]
    return 'plum' if x % 10 in (0, 9) or y in (7, 14) else 'night' if x % 10 == 1 or y == 8 else 'violet'


def battlements(x, y):
    merlon = 3 <= x % T < 17 or min(x, 59 - x) < 7
    top = 5 if merlon else 11
    if y < top:
        return None
    return ('ash', 'lead', 'slate', 'ink')[y - top] if y < top + 4 else wall(x, y)


def flagstones(x, y):
    x, y = x % T, y % T
    along = (x + y // 10 * 10) % T
    if y % 10 == 9 or along == 19:
        return 'dusk'
    return 'slate' if (along, y) in ((0, 0), (1, 0), (2, 0), (0, 1), (0, 10), (1, 10), (12, 5), (13, 5)) else 'haze'


def kerb(inwards, along):
    return 'ink' if inwards == 0 else 'dusk' if inwards == 4 or along % 10 == 9 else 'lead' if inwards == 1 else 'slate'


def floor(x, y):
    """Three by three: a kerb all round, and at the front the floor's own thickness."""
    side = min(x, 59 - x)
    if y > 53:
        return 'ink' if y == 59 or side == 0 or x % 10 == 4 else 'dusk' if y < 56 else 'night'
    if y > 49:
        return kerb(min(side, (4, 1, 2, 2)[y - 50]) if side < 2 else (4, 1, 2, 2)[y - 50], x)
    if side < 5 and y > side:
        return kerb(side, y)
    return kerb(y, x) if y < 5 else flagstones(x, y)


def bridge(x, y):
    """Three tiles wide, with a runner down its middle."""
    side = min(x, 59 - x)
    if side < 5:
        return kerb(side, y)
    if side < 14:
        return flagstones(x, y)
    lozenge = abs(x - 29.5) + abs(y - 9.5)
    return {14: 'night', 16: 'amber'}.get(side, 'wine' if side < 19 or 6 < lozenge < 8 else 'amber' if lozenge < 2 else 'blood')


def emblem(x, y):
    """A mosaic of the night light: a star within two rings."""
    far, angle = math.hypot(x - 29.5, y - 29.5), math.atan2(y - 29.5, x - 29.5)
    if far > 29:
        return None
    if far > 21.5:
        return 'night' if far > 28 else 'amber' if not 23 < far < 26.6 else 'sea' if angle * 12 / math.pi % 2 < 1 else 'mire'
    if (x, y) in RAYS:
        return 'gold' if angle * 4 / math.pi % 2 < 1 else 'amber'
    return 'teal' if (x, y) in SHORT_RAYS else 'navy'


RAYS, SHORT_RAYS = star(29.5, 29.5, 22, 6), star(29.5, 29.5, 17, 6, turn=math.pi / 4)


# ---- what hangs on the walls and stands before them

def on_bricks(pic, high=1):
    return staged(painted(T, high * T, bricks), (pic, 10, high * T - 1))


def window():
    arch = [1, 3, 4, 5, 6, 6] + [7] * 23
    panes = rows(-.5, -31, [1, 2, 3, 4, 4] + [5] * 20)
    return on_bricks(thing(
        (rows(-.5, -34, arch), 'coal'), (panes, 'blue2'), ({(x, y) for x, y in panes if y > -14 + x // 3}, 'blue3'),
        (oval(2, -23, 2, 2) - oval(3, -24, 1.5, 1.5), 'gold3'), ({(-4, -25), (-3, -20), (3, -15)}, 'white3'),
        (box(-1, -31, 1, 25) | box(-5, -18, 10, 1), 'coal1'), (box(-8, -6, 16, 3), 'grey')), 2)


def banner():
    cloth = poly([(-6.5, -32), (6.5, -32), (6.5, -3), (0, -9), (-6.5, -3)])
    return on_bricks(thing((cloth, 'red', 0, 2), (box(-6, -29, 13, 1) | box(-6, -13, 13, 1), 'gold1'),
                           (star(0, -21, 6, 2.2), 'gold2'), (box(-8, -34, 17, 2), 'gold')), 2)


def crack():
    gap = line((1, -19), (-1, -15), (2, -11), (-1, -6), (1, 0)) | line((2, -11), (6, -13),
                                                                       (8, -12)) | line((-1, -6), (-6, -8))
    gap |= poly([(1, -13), (4, -10), (1, -4), (-3, -6)])
    return on_bricks(put(Picture(), ({(x + 1, y + 1) for x, y in gap}, 'blue2'), (gap, 'ink0'),
                         ({(0, -8), (1, -9)}, 'gold2')))


def lantern():
    halo = glow(9.5, 10, 8.5, 1)
    light = painted(T, T, lambda x, y: halo(x, y) and math.hypot(x - 9.5, y - 10) < 10.5 and veil('gold', 56))
    return staged(light, (thing((rows(-.5, -5, [3] * 7), 'gold', 2, 1), (box(-1, -3, 2, 4), 'white3'),
                                (rows(-.5, -8, [1, 3, 4]) | rows(-.5, 2, [4, 2, 1]), 'coal')), 10, 11))


def moonlight(x, y):
    """What a window throws on the floor."""
    across = x - 3 - (y - 5) // 3
    return y > 5 and y != 12 and 0 <= across < 11 and across != 5 and veil('sky', 46)


def wear():
    """A flagstone that has cracked, and what grows in the joint."""
    return put(Picture(), (line((-6, -19), (-4, -16), (-5, -14), (-2, -11)) | line((-4, -16), (0, -17)), 'ink2'),
               (box(1, -10, 7, 1) | box(3, -11, 3, 1) | {(2, -9), (6, -9), (4, -12)}, 'murk3'),
               (box(-5, -5, 2, 1), 'coal2'))


def fern():
    fronds = [(limb([(0, -7), (x * .4, y), (x, y + 2)], 1.3, .7), 'teal')
              for x, y in ((-8, -12), (7, -12), (-4, -17), (4, -17))]
    return thing(*fronds, (rows(-.5, -6, [4, 4, 4, 3, 3]), 'tan', 0, 2), (box(-5, -8, 10, 2), 'tan'))


def mouse_hole():
    """Somebody lives here, and has put up an awning."""
    awning = rows(-.5, -18, [6, 7, 8, 9])
    return thing((rows(-.5, -14, [7] * 15), 'brown'), (rows(-.5, -12, [2, 3, 4] + [5] * 10), 'ink0'),
                 (rows(-.5, -7, [1, 2] + [3] * 6), 'brown1'), (box(-4, -1, 8, 2), 'gold1'),
                 (awning, 'red', 0, 0), ({(x, y) for x, y in awning if x // 2 % 2}, 'cream3'))


SHEET = Tileset('castle', 4, 10)
LANTERN, WEAR, CRACK = SHEET.piece(lantern, at=(0, 0)), SHEET.piece(wear, at=(0, 1)), SHEET.piece(crack, at=(0, 2))
WINDOW, BANNER = SHEET.piece(window, 1, 2, (0, 3)), SHEET.piece(banner, 1, 2, (0, 5))
MOONLIGHT = SHEET.piece(lambda: painted(T, T, moonlight), at=(0, 7))
FERN, MOUSE_HOLE = SHEET.piece(fern, at=(0, 8)), SHEET.piece(mouse_hole, at=(0, 9))
BRIDGE, FLOOR, BATTLEMENTS, WALL, FOOTING, EMBLEM = (
    SHEET.piece(lambda paint=paint, high=high: painted(3 * T, high * T, paint), 3, high)
    for paint, high in ((bridge, 1), (floor, 3), (battlements, 1), (wall, 1), (footing, 1), (emblem, 3)))


# ---- the rooms

def back_wall(tiles, left, wide, windows, banners):
    tiles.frame(WALL, box(left, 0, wide, 2)).frame(FOOTING, box(left, 2, wide, 1))
    tiles.put(WINDOW, *((x, 0) for x in windows)).put(BANNER, *((x, 0) for x in banners))


def first_room(shop):
    """A hall, a bridge and a terrace. With `shop`, the mouse hole leads into it; without, it only squeaks."""
    bridge_cells, way_out = box(6, 10, 3, 8), box(14, 5, 7, 2)
    ground = box(1, 3, 13, 6) | way_out | box(5, 9, 5, 1) | box(1, 18, 13, 5) | box(14, 18, 5, 2) | box(16, 16, 3, 2)
    ferns = {(1, 3), (13, 3), (1, 18), (5, 18), (9, 18)}
    tiles, decal = Tiles('tiles', id=1), Tiles('decal', id=2)
    tiles.frame(FLOOR, ground, bridge_cells).frame(BRIDGE, bridge_cells)
    tiles.frame(BATTLEMENTS, box(16, 13, 3, 1)).frame(WALL, box(16, 14, 3, 2)).put(CRACK, (17, 15))
    windows = (3, 7, 11)
    back_wall(tiles, 1, 13, windows, banners=(5, 9))
    decal.put(MOONLIGHT, *((x, 3) for x in windows)).put(LANTERN, *((x, 1) for x in (2, 4, 10, 12)))
    decal.put(FERN, *ferns).put(MOUSE_HOLE, (10, 2)).put(EMBLEM, (6, 19)).put(LANTERN, (17, 14))
    decal.put(WEAR, (2, 7), (4, 5), (12, 7), (9, 4), (2, 21), (11, 21), (12, 19), (17, 18))
    objects = [
        Object('savepoint', 240, 140, 40, 40, text1='* A night light, left on for\nwhoever comes next.'),
        Object('npc', 140, 220, actor='glintrover',
               text1='* (It has found you.)[wait:5]\n* (It is very pleased with\nthis result.)'),
        Object('npc', 140, 820, actor='wall', text1='* I am the Wall Guardian.',
               text2='* That one over there has a\ncrack.[wait:5] We do not talk\nabout it.'),
        Object('chest', 440, 730, 40, 40, item='ultimate_candy'),
        Object('interactable', 680, 600, 40, 40, cutscene='room1.wall'),
        Object('transition', 800, 200, 40, 80, map='room2', marker='entry'),
        Object('squeak', *((520, 120) if shop else (400, 80)), 40, 40)]
    markers = [Object('spawn', 300, 250, id=20), Object('entry', 760, 240, id=30)]
    walkable = (ground | bridge_cells) - ferns
    if shop:
        objects.append(Object('transition', 400, 80, 40, 20, shop='mousehole', marker='shop_exit', facing='down'))
        markers.append(Object('shop_exit', 420, 170))
        walkable |= {(10, 2)}
    return Map('room1', 20, 24, [SHEET], [
        tiles, decal, Objects('collision', *walls(walkable, 20, 24), id=3, opacity=.5), Objects('objects', *objects, id=4),
        Objects('markers', *markers, id=5)], name='Test Map - Room 1')


def second_room():
    """Where the dummy waits."""
    tiles, decal = Tiles('tiles', id=1), Tiles('decal', id=2)
    tiles.frame(FLOOR, box(4, 3, 15, 7) | box(-1, 8, 5, 2))
    back_wall(tiles, 4, 15, windows=(6, 11, 16), banners=(8, 9, 13, 14))
    decal.put(EMBLEM, (10, 5))
    sides = {1: (120, 120, 40, 200), 2: (0, 400, 760, 40), 3: (760, 120, 40, 280), 4: (160, 80, 600, 40),
             7: (0, 280, 120, 40)}
    return Map('room2', 20, 12, [SHEET], [
        tiles, decal, Objects('collision', *(Object('', *place, id=id) for id, place in sides.items()), id=3, opacity=.5),
        Objects('markers', Object('spawn', 360, 240, id=5), Object('entry', 40, 360, id=8), id=4),
        Objects('objects', Object('enemy', 530, 220, 40, 40, id=6, actor='dummy', encounter='dummy'),
                Object('transition', -40, 320, 40, 80, id=9, map='room1', marker='entry'), id=5)], name='Test Map - Room 2')
