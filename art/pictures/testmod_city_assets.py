"""The rooms of Test City. Each is a floor; houses rise behind it, and roofs lie all around."""
from itertools import cycle
import testmod_city as city
from bare_rooms import fountain_room
from interface import grown
from maps import chance
from shapes import box
from tiled import Map, Object, Objects, Reference, Tiles, files, walls

OWNER = '_testmod'
FRONTS = (city.SWEETS, city.NARROW, city.CAT, city.DRAINPIPE, city.HOME, city.PLAIN, city.BAKERY, city.POSTER, city.WASHING,
          city.PLAIN, city.CLOCKS, city.NARROW, city.GREEN_HOME, city.PLAIN)
MARKS = city.PUDDLE, city.PUDDLE, city.MANHOLE, city.DRAIN, city.WEED


def runs(floor):
    """Where the floor ends upwards: the row, and the first and last column of each stretch."""
    edge = {(x, y) for x, y in floor if (x, y - 1) not in floor and y > 0}
    for x, y in sorted(cell for cell in edge if (cell[0] - 1, cell[1]) not in edge):
        yield y, x, next(last for last in range(x, 99) if (last + 1, y) not in edge)


def district(name, width, height, floor, paving=city.KERBED, marks=MARKS):
    whole, fronts = box(0, 0, width, height), cycle(FRONTS)
    tiles = Tiles(name).strew([city.ROOF] * 30 + [city.CHIMNEY, city.SKYLIGHT], whole)
    tiles.fill(city.RIDGE, {(x, y) for x, y in whole if (y + x // 7) % 4 == 2}).frame(paving, floor)
    if marks:
        tiles.strew(marks, {cell for cell in floor if grown({cell}) <= floor and chance(*cell) < .09})
    for y, first, last in runs(floor & whole):
        x = first + 1
        tiles.put(city.LEFT_END, (first, y - 3)).put(city.RIGHT_END, (last, y - 3))
        while x < last:
            front = next(front for front in fronts if x + front.wide <= last)
            tiles.put(front, (x, y - 3))
            x += front.wide
    return tiles


def terrace(tiles, x, y, *fronts):
    """These fronts side by side."""
    for front in fronts:
        tiles.put(front, (x, y))
        x += front.wide


def neon_signs(tiles):
    """On every bare wall."""
    bare = sorted(cell for cell, tile in tiles.cells.items() if tile == city.PLAIN.part(0, 1))
    signs = Tiles('signs')
    for cell, sign in zip(bare, cycle(city.NEONS)):
        signs.put(sign, cell)
    return signs


def furniture(lamps=(), trees=(), benches=(), crates=()):
    """Each stands on its cell. Gives the layers below the party, the one above it, and the cells that are taken."""
    light = Tiles('light').put(city.LAMPLIGHT, *((x - 1, y) for x, y in lamps))
    feet, tops = Tiles('things').put(city.BENCH, *benches).put(city.CRATES, *crates), Tiles('overhead')
    for piece, places in (city.LAMP, lamps), (city.TREE, trees):
        feet.put(piece.part(0, 2, piece.wide), *places)
        tops.put(piece.part(0, 0, piece.wide, 2), *((x, y - 2) for x, y in places))
    return [light, feet], tops, set(feet.cells)


def skyline(tiles, cells, towers):
    """Two rows of night, and towers in it: their column, roof and storey."""
    tiles.strew(city.SKY, cells)
    top = min(y for _, y in cells)
    for x, roof, storey in towers:
        tiles.put(city.TOWERS[roof], (x, top)).put(city.TOWERS[storey], (x, top + 1))


def sugarplum_alley():
    floor = box(-1, 6, 21, 3) | box(8, 5, 3, 1) | box(16, 9, 2, 4)
    tiles = district('tiles', 21, 12, floor)
    skyline(tiles, box(0, 0, 21, 2),
            ((1, 2, 9), (2, 6, 7), (5, 4, 11), (7, 12, 13), (12, 14, 15), (13, 10, 11), (16, 6, 7), (19, 2, 9)))
    terrace(tiles, 0, 3, city.PLAIN, city.POSTER, city.HOME, city.SWEETS)
    terrace(tiles, 8, 2, city.NARROW, city.PLAIN, city.NARROW)
    terrace(tiles, 12, 3, city.CAT, city.BAKERY, city.DRAINPIPE, city.PLAIN)
    tiles.put(city.NEON[6], (9, 3), (18, 4)).fill(city.RAILING, box(0, 9, 16, 1) | box(18, 9, 2, 1))
    tiles.put(city.POST, *((x, 9) for x in (0, 5, 10, 15, 18))).put(city.IVY, (2, 9), (3, 9),
                                                                    (13, 9)).put(city.SCARF, (8, 9))
    tiles.fill(city.RIDGE, box(0, 2, 8, 1) | box(11, 2, 10, 1))
    below, above, taken = furniture(lamps=[(7, 6), (11, 6)], crates=[(19, 6)])
    return Map('alley', 21, 12, [city.GROUND, city.ALLEY, city.EDGES, city.BORDER, city.NEON, city.GLITCH], [
        tiles, Tiles('signs').put(city.NEONS[2], (0, 4)), *below, above,
        Objects('collision', *walls(floor - taken, 21, 12)),
        Objects('paths', Object('bugglebyte', 480, 340, points=((0, 0), (120, 0)))),
        # The fall from the school lands 90 to the left and right of the spawn, clear of the lamps.
        Objects('markers', Object('spawn', 320, 310), Object('shop_exit', 50, 310), Object('entry_down', 680, 440)),
        Objects('objects', Object('savepoint', 360, 185, 40, 40, id=2),
                Object('transition', 640, 480, 80, 40, id=54, map='alley2', marker='entry', facing='down', sound='dooropen',
                       exit_sound='doorclose', exit_delay=1),
                Object('enemy', 520, 320, 40, 40, id=74, actor='bugglebyte', encounter='bugglebyte', chase=False,
                       path='bugglebyte',
                       progress='-0.1'),
                Object('interactable', 80, 200, 81, 40, id=84, cutscene='test'),
                Object('cybertrash', 640, 240, 40, 40, id=86, item='cd_bagel'),
                Object('transition', -40, 240, 40, 120, id=89, shop='test', marker='shop_exit'))],
        border='castle', light=False, music='wirevale', name='Test City - Sugarplum Alley')


def banana_room():
    """A lane, the yard where bullets fly, and a square with ten bananas and somebody who wants them."""
    yard = box(5, 10, 7, 8)
    floor = box(7, -1, 3, 11) | yard | box(7, 18, 3, 7) | box(3, 25, 24, 11) | box(-1, 30, 4, 3)
    tiles = district('Tile Layer 1', 30, 40, floor)
    skyline(tiles, box(10, 20, 17, 2), [(x, 2 * (x % 8), 2 * (x % 8) + 1) for x in range(10, 27) if x % 5 != 1])
    below, above, taken = furniture(lamps=[(5, 26), (12, 26), (24, 26), (5, 34), (24, 34)],
                                    trees=[(14, 30), (19, 33), (9, 33)],
                                    benches=[(16, 25), (20, 25)], crates=[(26, 25), (26, 35), (3, 35)])
    tape = Tiles('battleborder').frame(city.TAPE, yard).fill(city.SHOOTERS[0],
                                                             box(4, 10, 1, 8)).fill(city.SHOOTERS[1], box(12, 10, 1, 8))
    bananas = (8, 21), (8, 27), (11, 29), (12, 33), (15, 34), (17, 31), (18, 28), (21, 29), (23, 32), (15, 27)
    return Map('alley2/data', 30, 40, [city.ALLEY, city.GROUND, city.EDGES, city.GLITCH, city.NEON, city.BORDER], [
        tiles, neon_signs(tiles), *below, tape, Objects('collision', *walls(floor - taken, 30, 40)),
        Objects('markers', Object('entry', 340, 90), Object('spawn', 340, 90), Object('entry_left', 50, 1270),
                Object('shooter_left', 160, 400, 40, 320), Object('shooter_right', 480, 400, 40, 320)),
        Objects('objects', *(Object('banana', x * 40 + 10, y * 40 + 10, 20, 20) for x, y in bananas),
                Object('enemy', 920, 1160, 40, 40, actor='bugglebyte', encounter='bugglebyte', chase=True),
                Object('npc', 760, 1060, actor='glintrover', cutscene='glintrover'),
                Object('transition', 280, -40, 120, 40, map='alley', marker='entry_down'),
                Object('transition', -40, 1200, 40, 120, map='alley3', marker='entry')),
        above, Objects('battleareas', Object('', 200, 400, 280, 320, id=51))],
        border='city', light=False, music='dogcheck', name='Test City - Banana Room')


def toggle_room():
    """Coming in raises a forcefield and its keeper. Seeing it brings out a button, which is no help."""
    floor = box(2, 5, 6, 7) | box(8, 5, 2, 3) | box(10, 4, 4, 4) | box(14, 4, 10, 7) | box(24, 6, 4, 3)
    tiles = district('Tile Layer 1', 27, 14, floor)
    below, above, taken = furniture(lamps=[(2, 5), (10, 4), (23, 4)], trees=[(15, 9)], crates=[(2, 11), (23, 10)])
    toggles = ((28, 320, 240, 'alley3_enable_forcefield', 29), (32, 800, 240, 'alley3_seen_forcefield', 30),
               (33, 460, 180, 'alley3_enable_glintrover', 27), (98, 240, 400, '!fennick', 13))
    return Map('alley3', 27, 14, [city.NEON, city.ALLEY, city.GROUND], [
        tiles, neon_signs(tiles), *below, Objects('collision', *walls(floor - taken, 27, 14)),
        Objects('markers', Object('entry', 1030, 310), Object('spawn', 1030, 310)),
        Objects('objects', Object('forcefield', 320, 200, 40, 120, id=29),
                Object('tilebutton', 780, 240, 40, 40, id=30, cutscene='alley3.puzzle_fail'),
                Object('npc', 460, 220, id=27, actor='glintrover', cutscene='alley3.glintrover_disable'),
                Object('npc', 240, 420, id=13, actor='bugglebyte', text='* I am only here while Fennick\nis not.'),
                Object('setflag', 960, 240, 40, 120, flag='alley3_enable_forcefield', once=True),
                Object('setflag', 960, 240, 40, 120, flag='alley3_enable_glintrover', once=True),
                Object('setflag', 520, 160, 40, 160, flag='alley3_seen_forcefield', once=True),
                Object('transition', 1080, 240, 40, 120, map='alley2', marker='entry_left')),
        above, Objects('controllers',
                       *(Object('toggle', x, y, id=id, flag=flag, target=Reference(target))
                         for id, x, y, flag, target in toggles))])


def square(id, gap, **properties):
    """With `gap`, a niche opens between its houses."""
    floor, niche = box(3, 7, 25, 7), box(16, 4, 2, 3) if gap else set()
    tiles = district('Tile Layer 1', 31, 17, floor)
    terrace(tiles, 4, 4, city.SWEETS, city.NARROW, city.CAT, city.DRAINPIPE, city.HOME, city.WASHING, *[city.PLAIN] * 4,
            city.CLOCKS, city.POSTER, city.GREEN_HOME, city.PLAIN, city.NARROW)
    if gap:
        tiles.put(city.RIGHT_END, (15, 4)).put(city.LEFT_END, (18, 4)).fill(city.PAVED, niche)
    below, above, taken = furniture(lamps=[(3, 7), (13, 10), (18, 10), (27, 7)], trees=[(7, 11), (23, 11)],
                                    benches=[(9, 11), (21, 11)])
    return Map(id, 31, 17, [city.NEON, city.ALLEY, city.GROUND], [
        tiles, neon_signs(tiles), *below, Objects('collision', *walls(floor - taken | niche, 31, 17)),
        Objects('markers', Object('spawn', 660, 420)), Objects('objects'), above, Objects('controllers')], **properties)


def camera_rooms():
    floor = box(3, 4, 10, 6) | box(13, 5, 13, 3) | box(22, 8, 4, 6) | box(19, 14, 10, 8)
    tiles = district('Tile Layer 1', 32, 24, floor, city.STREET, ())
    for cell in box(0, 13, 15, 11):
        del tiles.cells[cell]
    return Map('test1', 32, 24, [city.ALLEY], [
        tiles, Objects('ref', Object('', 0, 0, 640, 480, id=7), Object('', 640, 480, 640, 480, id=8)),
        Objects('objects', Object('cameratarget', 120, 160, 400, 240, id=1, marker='target1', time=.66),
                Object('cameratarget', 760, 512, 400, 368, id=10, marker='target2'),
                Object('cameratarget', 716, 100, 482, 357, id=11, lockx=False, marker='target3')),
        Objects('markers', Object('target1', 320, 240, id=4), Object('target2', 960, 720, id=9),
                Object('target3', 960, 240, id=12),
                Object('spawn', 320, 280, id=13))])


ASSETS = files(city.ALLEY, city.GROUND, city.EDGES, city.NEON, city.GLITCH, city.BORDER, sugarplum_alley(), banana_room(),
               toggle_room(),
               square('alley4', True), square('light', False, firsts=(1, 37, 398), light=True), camera_rooms(),
               fountain_room('fountain'))
