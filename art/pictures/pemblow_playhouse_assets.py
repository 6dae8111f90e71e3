"""The Merry Playhouse: foam mats in a sea of balls, and two slides overhead."""
import math
from effects_assets import star
from letters import write
from maps import T, clear, painted, staged
from shapes import Picture, box, joined, limb, oval, paired, poly, rows, shift, slid, thing
from tiled import Map, Objects, Tiles, Tileset, files

OWNER = 'Pemblow'

BALLS = ((3, 3, 'navy', 'blue'), (13, 1, 'plum', 'violet'), (19, 7, 'pine', 'mire'), (9, 8, 'wine', 'blood'),
         (3, 13, 'plum', 'violet'), (15, 13, 'navy', 'blue'), (9, 17, 'pine', 'mire'))


def ball_pit(x, y):
    for bx, by, dark, light in reversed(BALLS):
        dx, dy = (x - bx + 10) % T - 10, (y - by + 10) % T - 10
        if math.hypot(dx, dy) < 4.3:
            return light if math.hypot(dx + 1, dy + 1) < 1.5 else dark
    return 'ink'


def mats(x, y):
    """Four to a tile, locked by their knobs."""
    u, v = x % 10, y % 10
    knob = u < 2 and 3 < v < 7 or v < 2 and 3 < u < 7
    return ('sea', 'glade')[(x // 10 + y // 10 + knob) % 2]


def padded_edge(x, y):
    inwards = min(x, 59 - x, y, 56 - y)
    if y > 56:
        return 'ink' if y == 59 else 'bark'
    if inwards > 4:
        return mats(x, y)
    stripe = ((y if inwards in (x, 59 - x) else x) // 5) % 2
    return 'ink' if inwards == 0 else 'pine' if inwards == 4 else (('amber', 'gold'),
                                                                   ('rouge', 'pink'))[stripe][inwards == 2]


def toy(pic):
    return lambda: staged(painted(T, T, mats), (pic(), 10, 16))


def letter_block(letter, ramp, side=11):
    half = side // 2
    return thing((box(-half, -side, side, side), ramp), (slid(write(letter), -2, -half - 4), 'cream3'))


def beach_ball():
    ball = oval(0, -6, 5, 5)
    return thing((ball, 'white', 2, 1), (ball - oval(0, -6, 2.6, 9), 'red', 0, 1), (ball & box(0, -12, 1, 12), 'blue2'))


def tent_wall(x, y):
    """Three by three: a valance, stripes, and a cushioned foot."""
    if min(x, 59 - x) < 4:
        return 'ink' if x in (0, 59) else ('straw', 'red')[(y + x) // 5 % 2]
    scallop = 9 + math.sqrt(max(0, 25 - (x % 10 - 4.5) ** 2))
    if y < scallop:
        return 'gold' if y in (2, 3) or y > scallop - 1.5 else ('blood', 'sand')[x // 10 % 2]
    if y > 48:
        return 'ink' if y == 59 else 'amber' if y < 51 else 'navy' if x % 10 == 0 or y > 56 else 'azure' if y == 52 else 'blue'
    return 'plum' if y < scallop + 3 else ('violet', 'plum')[(x + 5) // 10 % 2] if (x % T, y % T) not in STARLETS else 'lilac'


STARLETS = star(10, 5, 2.6, 1) | star(0, 15, 1.6, 1) | star(20, 15, 1.6, 1)


def tower():
    return staged(painted(2 * T, 3 * T, ball_pit), (letter_block('A', 'red', 17), 11, 58),
                  (letter_block('B', 'blue', 17), 29, 58),
                  (letter_block('C', 'green', 17), 19, 41), (thing((poly([(-11, .5), (0, -15), (11, .5)]), 'gold', 2, 2),
                  (box(0, -22, 1, 8), 'white2'), (poly([(.5, -23), (8, -20), (.5, -17)]), 'pink')), 19, 23))


def cottage():
    roof = poly([(-28, -30), (-16, -53), (17, -53), (29, -30)])
    return thing(
        (box(9, -58, 6, 8), 'tan'), (box(-23, -32, 47, 32), 'cream', 0, 3), (roof, 'red', 2, 2),
        ({(x, y) for x, y in roof if (y + abs((x + y // 6 * 4) % 8 - 4) // 2) % 6 == 0}, 'red1'),
        (rows(0, -23, [2, 4, 5] + [6] * 20), 'teal'), ({(3, -11), (3, -10)}, 'gold3'),
        (paired(box(10, -23, 10, 10)), 'blue'),
        (paired(box(11, -22, 8, 8) - box(14, -22, 1, 8) - box(11, -19, 8, 1)), 'gold3'),
        (paired(box(9, -13, 12, 3)), 'green'),
        (paired({(11, -14), (15, -14), (19, -14)}), 'pink2'))


def framed(high, *drawing):
    return Picture(shift(thing((box(-15, -high, 31, high), 'gold', 1, 2), (box(-12, 3 - high, 25, high - 6), 'cream3'),
                               *drawing), 0, -5))


def sun_picture():
    return framed(28, (star(5, -19, 7, 3.6, 8), 'gold2'), (oval(-4, -3, 13, 6) & box(-12, -12, 25, 9), 'green2'),
                  (box(-8, -13, 7, 5), 'blue2'), (rows(-5, -17, [1, 2, 3, 4]), 'red2'))


def giraffe_picture():
    return framed(48, (limb([(-3, -36), (0, -16)], 2) | oval(3, -14, 6, 3.6) | oval(-5, -38, 4, 2.4) | box(-1, -12, 2, 8)
                       | box(7, -12, 2, 8), 'gold2'),
                  (joined(box(x, y, 2, 2)
                          for x, y in ((-3, -32), (-1, -26), (-1, -20), (3, -16), (6, -14), (-4, -43), (-1, -43))),
                   'brown2'),
                  ({(-5, -39)}, 'ink0'), (box(-12, -4, 25, 1), 'green2'))


def tube(middle, high, wide=2):
    """`middle` gives its place for each row. Every tile down has a ring, and the colours change there."""
    def paint(x, y):
        across = (x + .5 - middle(y)) / (12 * math.hypot(1, (middle(y + 1) - middle(y - 1)) / 2))
        if abs(across) > 1:
            return None
        along = (y - 4 * math.sqrt(1 - across ** 2)) % T
        colours = ('bark', 'straw', 'gold', 'amber') if 3 < along < 17 else ('wine', 'coral', 'red', 'blood')
        return colours[0 if abs(across) > .91 else 1 if -.65 < across < -.35 else 3 if across > .5 else 2]
    return painted(wide * T, high * T, paint)


def straight():
    return tube(lambda y: 20, 1)


def porthole():
    return staged(straight(), (thing((oval(0, 0, 4, 4), 'ice', 2, 1)), 20, 12))


def mouth(upper):
    """Where one climbs in, or comes out."""
    image = clear(2)
    image.paste(straight().crop((0, 10 * upper, 40, 10 + 10 * upper)), (0, 10 * upper))
    return staged(image, (thing((oval(-.5, 0, 14, 8), 'red', 2, 2), (oval(-.5, 0, 10, 5), 'red0'),
                                (oval(-.5, 2, 8, 3), 'gold1')), 20, 9 + (not upper)))


SHEET = Tileset('merryplayhouse', 13, 18, name='Merry Playhouse', image='tilesets/merry playhouse')
PIT = SHEET.piece(lambda: painted(T, T, ball_pit), at=(0, 0))
MAT = SHEET.piece(lambda: painted(T, T, mats), at=(0, 1))
WALL, TOWER, COTTAGE = SHEET.piece(lambda: painted(60, 60, tent_wall), 3,
                                   3), SHEET.piece(tower, 2, 3), SHEET.piece(cottage, 3, 3)
EDGE = SHEET.piece(lambda: painted(60, 60, padded_edge), 3, 3)
BALL, BLOCK, OTHER_BLOCK = (SHEET.piece(toy(pic))
                            for pic in (beach_ball, lambda: letter_block('P', 'pink'), lambda: letter_block('M', 'violet')))
SLIDE_TOP, SLIDE_FOOT = SHEET.piece(lambda: mouth(True), 2, at=(0, 3)), SHEET.piece(lambda: mouth(False), 2, at=(2, 3))
TUBE, PORTHOLE = SHEET.piece(straight, 2, at=(0, 4)), SHEET.piece(porthole, 2, at=(2, 4))
BEND = SHEET.piece(lambda: tube(lambda y: 40 + 20 * math.cos(math.pi * min(60, max(0, y)) / 60), 3, 4), 4, 3, (0, 5))
SUN, GIRAFFE = SHEET.piece(sun_picture, 2, 2, (4, 3)), SHEET.piece(giraffe_picture, 2, 3, (6, 3))

WALLS = box(3, 0, 14, 5) | box(3, 5, 8, 1)
MATS = (box(8, 5, 9, 1) | box(3, 6, 16, 1) | box(1, 7, 18, 1) | box(1, 8, 16, 1) | box(3, 9, 8, 1) | box(8, 10, 3, 3)
        | box(5, 13, 9, 5) | box(8, 18, 3, 1))
ROOM = Map('merryplayhouse_test', 20, 20, [SHEET], [
    Tiles('floor', id=2).fill(PIT, box(0, 0, 20, 20)).frame(EDGE, MATS, WALLS).put(TOWER, (1, 4), (17, 3))
    .put(BALL, (14, 6), (6, 16)).put(BLOCK, (4, 7)).put(OTHER_BLOCK, (15, 7), (8, 15)),
    Tiles('walls', id=1).frame(WALL, WALLS).put(COTTAGE, (5, 11), (11, 11)),
    Tiles('pictures', id=5).put(SUN, (12, 2)).put(GIRAFFE, (15, 1)),
    Objects('objects', id=4),
    Tiles('slide', id=3).put(TUBE, (9, 0), (9, 2), (7, 7), (12, 14), (10, 19)).put(PORTHOLE, (9, 1), (7, 6), (10, 18))
    .put(BEND, (7, 3), (10, 15)).put(SLIDE_FOOT, (7, 8)).put(SLIDE_TOP, (12, 13))])

ASSETS = files(SHEET, ROOM)
