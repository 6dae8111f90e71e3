"""The test mod's odds and ends: the Glintrover's moves, a shopkeeper, bullets, a door, a border."""
import math
from functools import partial
import glintrover
from effects_assets import canvas, film, glowing, soft, star
from figure import Pose, draw
from interface import HEART, grown, layers, twice
from letters import write
from looks import cornered, stamped
from maps import chance, painted
from people import CARROW
from screens_assets import HIGH, WIDE, border
from shapes import Picture, box, curve, dots_of, joined, limb, line, lines_of, oval, paired, put, rows, shift, slid, thing
from ui_assets import plate

OWNER = '_testmod'

# ---- the Glintrover: the offset that its actor gives each move, and the poses

HOVER = dict(wings=.4)
ROVER_MOVES = dict(
    wings=((-6, -4), [dict(wings=beat, glint=glint) for beat, glint in ((0, 0), (.3, 3), (.8, 5), (1, 3), (.5, 0))]),
    shoot_1=((0, 0), [dict(wings=.2, lean=3, lift=2, eye='shut', glint=5)]),
    shoot_2=((-5, 0), [dict(wings=1, lean=-3, bark=2, lift=1)]),
    reaching=((-8, -1), [dict(HOVER, paw=(-17 - i, -12 - i), lean=-1, wings=.3 + i / 4) for i in range(2)]),
    acting=((-24, -1), [dict(HOVER, paw=(x, -13), lean=lean, eye=eye) for x, lean, eye in (
        (-14, 1, 'open'), (-11, 2, 'open'), (-22, -3, 'shut'), (-23, -3, 'shut'), (-20, -2, 'open'))]),
    pointing=((-8, -1), [dict(HOVER, paw=(x, -13), lean=lean) for x, lean in ((-14, 0), (-22, -2))]),
    pointing_up=((-6, -11), [dict(HOVER, paw=paw, lift=i * .7, lean=i // 2 + i // 4)
                             for i, paw in enumerate(((-12, -8), (-18, -13), (-20, -17), (-21, -22), (-21, -27)))]))


def rover_move(name):
    offset, poses = ROVER_MOVES[name]
    pictures = [glintrover.glintrover(**pose) for pose in poses]
    if name == 'acting':                        # the button that it presses
        for i, pic in enumerate(pictures):
            pic.update(thing((rows(-33, -19, [6] + [7] * 10 + [6]), 'gold' if i > 1 else 'violet'),
                             (star(-33, -13.5, 5, 2), 'white3')))
    return cornered(pictures, glintrover.SIZE, offset)


# ---- Grommet, an octopus who sells everything and holds most of it

def tentacle(*points):
    path = curve(*points[:3]) + (curve(*points[2:])[1:] if len(points) > 3 else [])
    return (limb(path, 7, 2), 'red', 2, 3), (joined(oval(x, y + 2, 1, .6) for x, y in path[3:-2:2]), 'cream2')


def grommet(cup=0, mouth=0, eyes='open', tap=0, low=0):
    pic = put(Picture(), *tentacle((-18, -22), (-62, -14), (-56, -44), (-52, -62), (-44, -56)),
              *tentacle((18, -22), (60, -8), (58, -34 - cup), (57, -48 - cup), (50, -46 - cup)),
              (oval(-45, -66, 7, 7) - oval(-45, -66, 3, 3), 'gold', 2, 2),
              (rows(0, -34, [20, 22, 24, 25, 26] + [27] * 30), 'green', 2, 4), (rows(0, -34, range(12, 0, -1)), 'white3'),
              (joined(oval(0, y, 2, 2) - {(0, y)} for y in (-17, -9)), 'gold2'),
              *tentacle((-22, -24), (-44, -12), (-36, -5), (-28, 0), (-16, -6 - tap)),
              *tentacle((22, -24), (44, -12), (36, -5), (28, 0), (16, -6 - (4 - tap) * (eyes == 'half'))),
              (oval(59, -57 - cup, 4, 3) - oval(59, -57 - cup, 2, 1), 'white'),
              (rows(49, -62 - cup, [8] * 7 + [7, 7, 6, 4, 3, 10, 8]), 'white', 1, 2),
              (box(41, -59 - cup, 17, 2), 'blue2'))
    head = put(Picture(), (oval(0, -72, 29, 26) | oval(0, -48, 25, 14), 'red', 3, 5),
               (oval(17, -86, 3, 2) | oval(23, -77, 2, 2) | oval(-22, -78, 2, 1.6), 'red1'),
               (rows(-6, -104, [5, 8, 10, 11, 12, 12, 13, 13, 13]), 'violet', 2, 2), (box(-20, -96, 29, 3), 'gold'),
               (paired(oval(21, -47, 4, 2)), 'pink2'))
    for x in -12, 12:
        if eyes == 'shut':
            put(head, (limb(curve((x - 5, -58), (x, -67), (x + 5, -58)), 1), 'red0'))
            continue
        put(head, (oval(x, -60, 6, 7), 'white', 4, 0), (oval(x + (cup > 3) * 2, -59, 3, 4), 'ink0'),
            (box(x - 2 + (cup > 3) * 2, -62, 2, 2), 'white3'))
        if eyes == 'half':
            put(head, (oval(x, -60, 6, 7) & box(-20, -70, 40, 10), 'red1'), (box(x - 6, -61, 13, 1), 'red0'))
    put(head, (oval(12, -60, 10, 10) - oval(12, -60, 7.6, 7.6), 'gold', 1, 1),
        (line(*curve((21, -55), (33, -38), (20, -32))), 'gold3'))
    if mouth:
        gape = oval(0, -45, 4 + mouth, 1 + mouth * 1.4) & box(-12, -46, 25, 12)
        put(head, (gape, 'red0'), (gape & oval(0, -43 + mouth * 1.4, 4, 1.6), 'pink1'))
    else:
        put(head, (limb(curve((-6, -45), (0, -45 if eyes == 'half' else -39), (6, -45)), .7), 'red0'))
    return stamped(pic.put(shift(head, 0, low)).outlined(), -67, -108, 135, 109)


# ---- small things

def banana(i):
    fruit = limb(curve((-6, -9), (-3, 1), (7, -5)), 1.2, 1) | limb(curve((-5, -7), (-2, -1), (4, -4)), 2.4)
    pic = thing((fruit, 'gold', 1, 1), (box(-7, -12, 2, 3) | {(8, -6)}, 'brown2'))
    return put(pic, (star(3, -10, (0, 2, 4, 2)[i], 1), 'white3')).image(19, 15)


def smile_bullet(i):
    eyes = paired(box(2, -3, 1, 3 - 2 * i))
    return canvas(put(Picture(), (oval(0, 0, 6, 6), 'white3'), (oval(0, 0, 6, 6) - oval(0, 0, 5, 5), 'pink2'),
                      (eyes | rows(0, 1, [3, 2, 1][:2 + i]), 'violet0')), 13, 13)


def dark_door():
    """A school's store cupboard. What is behind it leaks out at the seams."""
    panels = paired(box(4, -47, 11, 16) | box(4, -21, 11, 15), -.5)
    return thing((box(-21, -54, 42, 54), 'coal'), (box(-18, -51, 36, 51), 'gloom', 0, 1), (panels, 'gloom1'),
                 (panels - slid(panels, -1, -1), 'gloom3'),
                 (box(-1, -51, 2, 51) | box(-18, -2, 36, 2), 'ink0'), (box(-1, -38, 1, 36) | box(-11, -1, 22, 1), 'teal3'),
                 (paired(box(2, -28, 2, 5), -.5), 'gold'),
                 (star(-10, -40, 3, 1) | star(9, -38, 2, 1), 'teal2')).image(44, 56)


def depth():
    """Clouds that thin out towards the corner where its four copies meet."""
    def paint(x, y):
        billow = math.sin(x / 13 + 2 * math.sin(y / 17)) + math.sin(y / 9 + 1.6 * math.sin(x / 21 + 1))
        billow += math.sin(math.hypot(x, y * 1.3) / 7)
        level = (billow + 3) / 6 * min(1, math.hypot(x, y) / 60) * 5 + (x + y) % 2 * .3
        return ('ink', 'night', 'navy', 'blue', 'azure', 'sky')[int(level)]
    return painted(160, 120, paint)


def heart_blur():
    heart = dots_of(lines_of(HEART), 2, 3)
    return soft(20, 20, lambda x, y: 1 if (x, y) in heart else len(box(x - 2, y - 2, 5, 5) & heart) / 16)


def city_border():
    def paint(x, y):
        for wide, top, spread, wall, lamp in (34, 150, 70, 'ink', 'gold'), (26, 80, 90, 'night',
                                                                            'rouge'), (19, 40, 70, 'plum', 'violet'):
            house, u = divmod(x + wide // 3, wide)
            v = y - int(top + spread * chance(house, wide))
            if v >= 0 and u > 0:
                window = u % 6 in (3, 4) and v % 8 in (4, 5, 6) and u < wide - 2 and chance(x // 6, house, v // 8) < .45
                return lamp if window else 'haze' if v == 0 else wall
        moon = math.hypot(x - 40, y - 24) < 11 < math.hypot(x - 46, y - 21) + 2
        return 'straw' if moon else 'sky' if chance(x, y) < .006 else 'navy' if y + (x + y) % 2 * 8 < 60 else 'violet'
    return border(painted(WIDE, HIGH, paint))


DOG = '''
..##........
.####......#
##.###....##
######....#.
..#########.
...########.
...########.
...##....##.
..###...###.
'''
RUDE = write('DOLT!')

ASSETS = {
    'npcs/glintrover/glintrover': lambda: glintrover.glintrover().image(*glintrover.SIZE),
    **{f'npcs/glintrover/glintrover_{name}': partial(rover_move, name) for name in ROVER_MOVES},
    'face/glintrover': glintrover.portrait,
    'face/mini/sweet/talk': lambda: stamped(draw(CARROW, Pose('front', 'laugh')), -9, -40, 19, 19),
    'shopkeepers/grommet/idle': lambda: [grommet(), grommet(4), grommet(8, eyes='shut', low=1), grommet(4)],
    'shopkeepers/grommet/talk': lambda: [grommet(mouth=2), grommet()],
    'shopkeepers/grommet/impatient': lambda: [grommet(mouth=mouth, eyes='half', tap=4 * mouth) for mouth in (1, 0)],
    'shopkeepers/grommet/laugh': lambda: [grommet(low * 2, 4 - low // 2, 'shut', 2 * low, low) for low in (0, 2)],
    'banana': film(banana, 4), 'bullets/smile_bullet': film(smile_bullet, 2),
    'bullets/star': lambda: canvas(glowing(star(0, .4, 8.4, 4.2, 5), 'gold'), 17, 17),
    'darkdoor_closed': dark_door, 'IMAGE_DEPTH': depth, 'player/heart_blur': heart_blur, 'borders/city': city_border,
    'ui/battle/btn/dog': partial(plate, DOG, 'ash', 'fog', 'slate'),
    'ui/battle/btn/dog_h': partial(plate, DOG, 'white', 'white', 'lead'),
    'ui/battle/btn/dog_a': partial(plate, DOG, 'white', 'night', 'ash', 'white'),
    'ui/battle/msg/dumbass': lambda: twice(layers((grown(RUDE), 'ink'), (RUDE, 'white'))),
    'shaders/wave.glsl': '''\
// Shifts each row of pixels sideways along a sine.
uniform float wave_sine;    // the phase, in thirtieths
uniform float wave_mag;     // how far a row moves at most, in pixels
uniform float wave_height;  // rows for each radian
uniform vec2 texsize;

vec4 pixel(vec2 uv, vec4 color) {
  float shift = sin(uv.y * texsize.y / wave_height + wave_sine / 30.0) * wave_mag / texsize.x;
  return texture(picture, clamp(uv + vec2(shift, 0.0), 0.0, 1.0)) * color;
}
''',
}
