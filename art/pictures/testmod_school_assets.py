"""The school's corridor, with the door that leads somewhere else."""
from functools import partial
from maps import T, painted, plant, staged, veil
from shapes import box, joined, line, oval, paired, thing
from tiled import Map, Object, Objects, Tiles, Tileset, files, walls

OWNER = '_testmod'


def plaster(x, y):
    if y < 4:
        return ('bark', 'milk', 'sand', 'rose')[y]
    if y > 54:
        return 'bark' if y == 59 else 'oak'
    return 'wall' if y < 36 else 'milk' if y < 38 else 'sea' if y == 38 or x % 5 == 4 else 'teal'


def lino(x, y):
    return ('clay', 'plank')[(x // 10 + y // 10) % 2]


def wall(wide, *parts):
    image = painted(wide * T, 3 * T, plaster)
    return staged(image, (thing(*parts), wide * T // 2, 3 * T - 1)) if parts else image


def classroom_door():
    return wall(2, (box(-14, -45, 28, 45), 'white', 0, 1), (box(-11, -42, 22, 42), 'brown'),
                (box(-7, -38, 14, 13), 'ice', 3, 0),
                (box(-9, -7, 18, 5), 'gold1'), (box(5, -21, 4, 2), 'gold3'), (box(-5, -52, 10, 5), 'white3'),
                (box(-3, -50, 6, 1), 'coal2'))


def lockers():
    return wall(2, *(part for x, ramp in ((-19, 'blue'), (-6, 'blue'), (7, 'red')) for part in (
        (box(x, -40, 12, 39), ramp), (joined(box(x + 3, y, 6, 1) for y in (-36, -34, -32)), ramp + '0'),
        (box(x + 8, -23, 2, 4), 'white3'))),
        (box(-3, -16, 4, 4), 'gold3'))


def notice_board():
    notes = (-13, -44, 'white3'), (-3, -46, 'gold3'), (6, -42, 'pink2'), (-7, -35, 'ice2')
    return wall(2, (box(-17, -49, 34, 25), 'brown'), (box(-15, -47, 30, 21), 'tan2'),
                *((box(x, y, 7, 8), colour) for x, y, colour in notes),
                ({(x + 3, y) for x, y, _ in notes}, 'red1'),
                (joined(box(x + 1, y + dy, 5, 1) for x, y, _ in notes for dy in (3, 5)), 'grey1'))


def window():
    panes = paired(box(1, -48, 12, 9) | box(1, -38, 12, 11), -.5)
    return wall(2, (box(-16, -50, 32, 25), 'white3'), (panes, 'ice2'),
                (panes & (oval(7, -27, 9, 7) | oval(-9, -25, 7, 4)), 'green2'),
                (panes & oval(-7, -44, 5, 1.6), 'white3'), (box(-18, -25, 36, 2), 'white', 0, 1))


def clock():
    return wall(1, (oval(0, -42, 6, 6), 'coal'), (oval(0, -42, 4.6, 4.6), 'white3'),
                (line((0, -46), (0, -42), (3, -42)), 'ink0'))


def alcove():
    """The light doesn't like it here."""
    def paint(x, y):
        inwards = min(x, 59 - x)
        return plaster(x, y) if y < 4 else ('rose', 'lead', 'slate', 'haze')[min(3, (inwards + (x + y) % 2) // 2)]
    return painted(3 * T, 3 * T, paint)


def sunlight(x, y):
    across = x - 4 - y // 3
    return 3 < y < 26 and y != 14 and 0 <= across < 26 and across not in (12, 13) and veil('milk', 90)


SHEET = Tileset('schooltiles', 9, 12, image='tilesets/bg_schooltiles_0')
WALL, CLOCK = SHEET.piece(partial(wall, 1), 1, 3), SHEET.piece(clock, 1, 3)
DOOR, LOCKERS, BOARD, WINDOW = (SHEET.piece(draw, 2, 3) for draw in (classroom_door, lockers, notice_board, window))
ALCOVE, SUNLIGHT = SHEET.piece(alcove, 3, 3), SHEET.piece(partial(painted, 2 * T, 2 * T, sunlight), 2, 2)
FLOOR, PLANT = SHEET.piece(partial(painted, T, T, lino)), SHEET.piece(plant, 1, 2)
SHADOW = SHEET.piece(partial(painted, T, T, lambda x, y: y < 3 and veil('bark', 70)))

CORRIDOR, PLANTS = box(3, 6, 25, 2) | box(14, 8, 3, 5), {(3, 6), (27, 6)}
SCHOOL = Map('schooldoor/data', 31, 12, [SHEET], [
    Tiles('Tile Layer 1').fill(FLOOR, CORRIDOR).fill(WALL, box(3, 3, 11, 3) | box(17, 3, 11, 3)).put(DOOR, (4, 3), (25, 3))
    .put(LOCKERS, (6, 3), (8, 3), (22, 3)).put(WINDOW, (10, 3), (18, 3)).put(BOARD, (20, 3)).put(CLOCK, (12, 3)),
    Tiles('light').fill(SHADOW, box(3, 6, 25, 1)),
    Tiles('decal').put(ALCOVE, (14, 3)).put(SUNLIGHT, (10, 6), (18, 6)).put(PLANT, (3, 5), (27, 5)),
    Objects('collision', *walls(CORRIDOR - PLANTS | {(25, 5), (26, 5)}, 31, 12)),
    Objects('markers', Object('spawn', 620, 400), Object('entry_down', 620, 400)),
    Objects('objects', Object('transition', 560, 460, 120, 40, id=54, map='schooldoor', marker='entry_down'),
            Object('interactable', 160, 200, 81, 40, id=84, text='* (The door is locked.)'),
            Object('interactable', 560, 200, 120, 40, id=100, cutscene='enterdark'),
            Object('darkdoor', 576, 124, 88, 112, id=101),
            Object('transition', 1000, 200, 80, 40, id=102, map='schooldoor', marker='entry_down'))],
    background='#000000', light=True, music='mus_school', name='School')

ASSETS = files(SHEET, SCHOOL)
