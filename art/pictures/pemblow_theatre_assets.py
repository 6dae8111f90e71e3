"""The abandoned theatre, the dream in which the puppet is fought, and the empty stage behind the credits."""
import math
from PIL import Image
import pemblow_orvessa_assets as orvessa
import pemblow_storm_assets as storm
import pemblow_toys_assets as toys
from curves import Drawing, blob, inset, polar, ring, rounded, stroke, turned, where
from effects_assets import canvas, glowing, soft, star
from figure import draw
from interface import twice
from maps import chance, glow, lit, painted, staged, tile
from palette import rgb
from people import MARVI, PELLAM, TOLAN
from poses import walk
from screens_assets import HIGH, WIDE, border
from shapes import box, joined, line, oval, paired, poly
from tiled import Backdrop, Map, Object, Objects, Tiles, Tileset, files

OWNER = 'Pemblow'
FIRST_LAYER = 'Слой тайлов 1'


# ---- the hall. Code dims all of it by half, so it is painted as if the lights were on.

def carpet(x, y):
    far = abs(x % 20 - 9.5) + abs(y % 20 - 9.5)
    return 'amber' if far < 2 else 'wine' if far in (7, 19) else 'blood'


def seat(worn):
    """From the front, standing on 0, 0. Some are folded up, some have burst."""
    pic = Drawing().form(rounded(-7, -21, 15, 16, 3), 'brown').form(rounded(-5, -19, 11, 12, 2), 'red', 1, 2)
    pic.fill(paired(box(2, -17, 1, 9)), 'red1')
    pic.form(rounded(-6, -11 if worn < .3 else -7, 13, 8 if worn < .3 else 5), 'red', 1, 1 + 3 * (worn < .3))
    if worn > .92:
        pic.fill(line((-3, -17), (-1, -14), (0, -15), (3, -11)), 'red0')
        pic.fill(line((-2, -17), (0, -16), (3, -12)), 'cream1')
    return pic.form(paired(box(8, -10, 1, 10)), 'brown').fill(paired(box(7, -11, 3, 1)), 'gold2')


DIMMER = dict(coral='red', red='blood', blood='wine', wine='night', clay='oak', oak='bark', bark='wine', gold='amber',
              amber='bark', straw='gold', sand='rose', ash='lead', night='ink', dusk='night', ink='#000000')


def stalls():
    """Rows that rise into the dark on both sides of the aisle, which little lamps mark."""
    image = painted(320, 160, lambda x, y: 'dusk' if (y - 18) % 24 > 3 else 'night')
    for row in range(6):
        for k in range(7):
            for side in -1, 1:
                worn = chance('seat', row, k, side)
                if not .5 < worn < .55:
                    seat(worn).stamp(image, 160 + side * (35 + 18 * k) - (side < 0), 41 + row * 24)
    for depth in range(4):
        lit(image, lambda x, y: abs(x - 159.5) * .62 - y * .55 + (x + y) % 2 * 5 > 4 + depth * 22, DIMMER)
    for depth in range(4):
        lit(image, lambda x, y: y + (x + y) % 2 * 3 < 20 - 3 * depth, DIMMER)
    edge = Drawing().form(paired(box(137, 0, 3, 160), 159.5), 'gold', 0, 1)
    for y in range(14, 160, 24):
        edge.add(glowing(paired(oval(137, y, 2.4, 2.4), 159.5), 'gold', 2))
    return staged(image, (edge, 0, 0))


def front_seats():
    """Their backs, between the viewer and the stage. The warp lifts the lower third of the picture into view."""
    pic = Drawing().fill(box(0, 190, 320, 50), 'ink0')
    for y, shift in (168, 0), (200, 16):
        for x in range(shift - 16, 340, 32):
            back = rounded(x - 14, y, 29, 40, 5) - joined(box(x + u, y, 1, 1) for u in (-9, 9))
            pic.form(back, 'dark', 1, 2).form(inset(back, 3), 'velvet', 1, 3).form(box(x - 2, y + 7, 5, 2), 'gold', 0, 1)
    return pic.cut(320, 240)


def curtains():
    """Drawn aside over the aisle, and moth-eaten."""
    pic = Drawing()
    for side in -1, 1:
        corners = (4, 8), (12, 26), (24, 40), (30, 47), (26, 76), (161, 76), (161, 8)
        cloth = poly([(159.5 + side * u, v) for u, v in corners])
        cloth = where(cloth, lambda x, y: y < 72 + 2 * math.sin(abs(x - 159.5) * math.pi / 8))
        pic.form(cloth, 'red', 0, 0)
        for x, y in cloth:
            far = abs(x - 159.5)
            fold = (far - max(0, 1 - far / 90) * min(y, 47) * .55) % 16
            pic[x, y] = ('gold', 2 - x % 2) if (x, y + 3) not in cloth and y > 66 else \
                ('velvet', 1 if fold < 3 else 2 if fold < 7 or fold > 13 or y < 24 else 3)
        rope = stroke([(159.5 + side * u, v) for u, v in ((29, 47), (37, 47), (45, 41))], 1)
        pic.form(rope, 'gold').form(poly([(159.5 + side * 45 + u, v) for u, v in ((0, 42), (3, 54), (-3, 54))]), 'gold')
    for x, y in (38, 52), (44, 58), (247, 40), (290, 60), (92, 63):
        pic.fill(blob((x - 2, y), (x, y - 4), (x + 2, y + 1), (x, y + 3)), 'ink0')
    for x in range(0, 321, 40):
        swag = oval(x - .5, 6, 21, 13) & box(-30, 6, 400, 20)
        pic.form(swag, 'gold', 0, 1).fill(swag & oval(x - .5, 5, 20, 12), 'red2')
        pic.fill(swag & (ring(x - .5, 3, 17, 10) | ring(x - .5, 2, 11, 7)), 'red1')
    pic.form(box(-2, 1, 324, 6), 'gold', 1, 2).fill(where(box(0, 3, 320, 2), lambda x, _: x % 8 < 3), 'gold0')
    image = pic.add(orvessa.face('shut', 'smirk'), 151, 3).dye(box(150, 2, 19, 14), 'gold').cut(320, 78)
    for far in 18, 120:                                     # it hangs before the dark that code lays over the hall
        lit(image, lambda x, y: abs(x - 159.5) + (x + y) % 2 * 12 > far + y * .4, DIMMER)
    return image


def stage():
    """Boards from row 40 to the footlights at row 165, the aisle's last steps above, and the pit below."""
    def edge(x):
        return 174 - ((x - 159.5) / 160) ** 2 * 12

    def paint(x, y):
        if y < 40:
            return 'night' if not 140 <= x < 180 else 'wine' if y > 24 and y % 5 == 4 else carpet(x, y)
        if y > edge(x):
            below = y - edge(x)
            return 'gold' if below < 2 else 'amber' if below < 3 else 'ink' if below > 24 else 'night' if x % 20 < 2 \
                else 'wine'
        row = (y - 40) // 8
        board = (x + int(chance(row) * 64)) // 64
        if y % 8 == 7 or (x + int(chance(row) * 64)) % 64 == 0:
            return 'bark'
        base, grain = ('plank', 'oak') if chance(row, board) < .3 else ('oak', 'bark')
        return grain if chance(x // 7, y) < .035 else base
    image = painted(320, 240, paint)
    lit(image, lambda x, y: 40 <= y < 47 + (x + y) % 2 * 4 or y < edge(x) and not glow(160, 116, 150, 1.7)(x, y),
        dict(plank='oak', oak='bark', bark='wine'))
    emblem = ring(160, 112, 62, 31, 2) | ring(160, 112, 54, 26) | {
        (x, 112 + y // 2) for x, y in star(160, 0, 50, 15, 8) - star(160, 0, 40, 10, 8)}
    lit(image, lambda x, y: (x, y) in emblem and chance(x // 5, y // 2, 'worn') > .14, dict(oak='clay', plank='peach'))
    things = Drawing().form(box(34, 92, 34, 20), 'dark', 0, 0).form(box(36, 94, 30, 16), 'brown', 0, 1)      # a trapdoor
    things.fill(box(36, 99, 30, 1) | box(36, 104, 30, 1), 'brown1')
    things.fill(ring(60, 102, 2.4) | box(35, 96, 6, 2) | box(35, 106, 6, 2), 'grey2')
    for x, y, angle in (92, 66, 20), (252, 84, -15), (262, 92, 35), (70, 140, -30), (286, 138, 10):          # playbills
        things.form(poly(turned([(-5, -3.6), (5, -3.6), (5, 3.6), (-5, 3.6)], angle, x, y)), 'cream', 0, 1)
        things.fill(line(*turned([(0, -1), (3, -1)], angle, x, y)) | line(*turned([(0, 1), (3, 1)], angle, x, y)),
                    'cream1')
        things.fill(oval(*turned([(-2.4, 0)], angle, x, y)[0], 1, 1), 'teal2')
    things.fill(line((226, 146), (236, 142)), 'green2').form(oval(224, 146, 2, 1.6), 'red')      # the only rose
    for k, x in enumerate(range(20, 320, 40)):
        y = round(edge(x))
        if k not in (1, 6):
            lit(image, lambda px, py: py < y and glow(x, y - 4, 12, 1.3)(px, py),
                dict(bark='oak', oak='clay', plank='clay', wine='bark'))
            things.add(glowing(oval(x, y - 5, 3, 3), 'gold', 1))
        things.form(oval(x, y, 6, 5) & box(0, 0, 320, y + 1), 'gold', 1, 2)
        things.fill(paired(line((x, y), (x + 3, y - 3)), x), 'gold0')
    return twice(staged(image, (things, 0, 0)))


AISLE = Tileset('abandoned_scene', 1, 1)
CARPET = AISLE.piece(lambda: tile(carpet))
CAMERA = Tileset('orvessa_camera_static', 1, 1, (84, 112), image='other/orvessa_camera_static')
MEETING = 'eternal_orvessa_encounter'
WALLS = {2: (0, 160, 280, 400), 3: (360, 160, 280, 400), 5: (0, 80, 640, 80), 10: (300, 760, 40, 40),
         12: (-40, 560, 40, 400), 14: (0, 800, 640, 160), 17: (641, 561, 40, 240)}
THEATRE = Map('abandoned_scene/data', 16, 24, [AISLE, CAMERA], [
    Tiles(FIRST_LAYER).fill(CARPET, box(7, 4, 2, 19)),
    Backdrop('scene', 'tilesets/big/big_scene', offsetx=0, offsety=480),
    Objects('collisions', *(Object('', *place, id=id) for id, place in WALLS.items())),
    Objects('markers', Object('spawn', 320, 200, id=6)),
    Objects('objects', Object('npc', 380, 800, id=7, actor='orvessa', sprite='defeated', cutscene=MEETING),
            Object('', 280, 800, 84, 112, id=11, tile=CAMERA[0]),
            Object('script', 280, 560, 80, 40, id=18, cutscene=MEETING, once=False)),
], embedded=[CAMERA], music='darkroom')


# ---- the dream

def faded(image, colours):
    """A picture in a few colours, from dark to light, as old film keeps it."""
    grey = image.convert('LA')

    def paint(x, y):
        light, there = grey.getpixel((x, y))
        return there and colours[light * len(colours) // 256]
    return painted(*image.size, paint)


def memories():
    """What the camera has seen, 64 by 76 dots each."""
    def scene(*things):
        return staged(Image.new('RGBA', (64, 76)), *things)
    party = [(draw(who, walk('front', 0)), x, 62) for who, x in ((MARVI, 13), (PELLAM, 52), (TOLAN, 33))]
    return [scene((twice(orvessa.figure(orvessa.laughing(2)).cut(31, 38)), 1, 0)),
            scene((storm.engine().crop((32, 0, 96, 47)), 0, 18)),
            scene(*party), scene((staged(toys.pinwheel(0), (toys.flower_face(), 0, 0)).crop((4, 0, 68, 71)), 0, 3))]


def film_strip():
    """Four frames to a screen. Bullets fly before it, so it stays dark."""
    panes = joined(rounded(x + 4, 18, 72, 84, 3) for x in range(0, 320, 80))
    holes = joined(rounded(x + 4, y, 8, 7) for x in range(0, 320, 16) for y in (6, 107))

    def paint(x, y):
        if (x, y) in panes:
            return 'navy' if math.hypot(x % 80 - 40, y - 60) < 36 + (x + y) % 2 * 5 else 'ink'
        return None if (x, y) in holes else 'plum' if y in (0, 119) or (x, y - 1) in holes or (x, y - 1) in panes \
            else 'night'
    image = painted(320, 120, paint)
    for k, scene in enumerate(memories()):
        image.alpha_composite(faded(scene, ('ink', 'night', 'plum', 'haze', 'violet')), (k * 80 + 8, 22))
    return image


def dream_border():
    """A length of her film runs down each side."""
    image = painted(WIDE, HIGH, lambda x, y: 'night' if (x if x < 240 else WIDE - 1 - x) < 74 else 'ink')
    scenes = memories()
    for side, left in enumerate((0, WIDE - 74)):
        holes = joined(rounded(left + x, y, 4, 6) for x in (2, 68) for y in range(3, HIGH, 12))
        Drawing().fill(holes, 'shadow3').stamp(image, 0, 0)
        for k, y in enumerate(range(-30 * side - 16, HIGH, 84)):
            frame = Image.new('RGBA', (58, 76), rgb('navy'))
            frame.alpha_composite(faded(scenes[(k + 3 * side) % 4], ('ink', 'plum', 'violet', 'lilac', 'orchid')),
                                  source=(3, 0))
            image.paste(frame, (left + 8, y))
    return border(image)


def fog():
    def thick(x, y):
        turn = x * math.pi / 160
        drift = math.sin(y / 11 + 1.6 * math.sin(turn) + .7 * math.sin(3 * turn + y / 30)) \
            * (.6 + .4 * math.sin(2 * turn + y / 17))
        return y / 260 + .4 * drift - .1
    return soft(320, 240, thick, 'orchid', 4)


def turntable(x, y, wide, high, turn, holes=5):
    """A film reel lying flat, for somebody to stand on. Turn goes from 0 to 1 between two holes."""
    pic = Drawing().form(oval(x, y + 4, wide, high), 'gloom', 0, 1).form(oval(x, y + 2, wide - 2, high - 1), 'ink', 0, 0)
    pic.form(oval(x, y, wide, high), 'coal', 1, 1).fill(ring(x, y, wide, high), 'gold1')
    for k in range(holes):
        u, v = polar(0, 0, .6, (k + turn) * 360 / holes)
        hole = oval(x + u * wide, y + v * high, wide * .19, high * .17)
        pic.fill(hole, 'gloom1').fill(where(hole, lambda a, b: (a, b - 1) not in hole), 'gloom0')
    for k in range(2 * holes):
        u, v = polar(0, 0, 1, (k + 2 * turn) * 180 / holes)
        pic.fill(box(round(x + u * wide), round(y + 3 + v * high), 2, 1) if v > .3 else (), 'gold3')
    return pic.fill(oval(x, y, 2, .8), 'gold2')


def column(x, top, half, size):
    """A carousel's twisted pole, which loses itself in the dark."""
    def paint(px, py):
        if py < top or abs(px - x) > half + max(0, top + 18 - py) * .6:
            return None
        stripe, dark = (px + py) // 5 % 2, (px - x > half / 3) + (py - top - 20 + (px + py) % 2 * 5) // 16
        return (('amber', 'bark', 'wine', 'night', None),
                ('blood', 'wine', 'night', 'ink', None))[stripe][max(0, min(4, dark))]
    return painted(*size, paint)


ASSETS = {
    'tilesets/big/big_scene': stage,
    'tilesets/parallax/bgseats': stalls,
    'tilesets/parallax/seats': front_seats,
    'tilesets/parallax/curtains': curtains,
    'other/gradient_screen': lambda: twice(soft(320, 240, lambda x, y: (y / 240) ** 2.4, levels=12)),    # code dyes it
    'effects/hearthgrove_lamp_particle': lambda: canvas(glowing(oval(0, 0, .8, .8), 'gold', 1), 3, 3),
    'tilesets/parallax/eternal_orvessa_frames': film_strip,
    'tilesets/parallax/fog': fog,
    'borders/eternal': dream_border,
    'other/pole_top': lambda: [turntable(24, 13, 22, 8, i / 5).cut(49, 28) for i in range(5)],
    'other/pole_bottom': lambda: column(24, 14, 3, (49, 100)),
    'other/orvessa_pole_top': lambda: [turntable(55, 22, 44, 12, i / 6, 7).cut(102, 41) for i in range(6)],
    'other/orvessa_pole_bottom': lambda: column(55, 28, 7, (102, 114)),
} | files(AISLE, THEATRE, Map('eternal orvessa arena/data', 16, 12, [], [Tiles(FIRST_LAYER)]),
          Map('arena/data', 20, 15, [], [Tiles(FIRST_LAYER)], tile=32))
