"""Who can be met in Pemblow away from the main road: Marn, the Witchdoctor, the Knight, Curly and Bubbet."""
import math
from dataclasses import replace as but
from functools import partial
import head_assets
from figure import Person, Pose, draw
from looks import WAYS, stamped, walking
from people import KNIGHT
from portraits import EXTRAS, EYES
from poses import READY, breathing
from shapes import Picture, box, curve, doubled, drawn, joined, limb, line, oval, paired, poly, put, rows, shift, slid, thing

OWNER = 'Pemblow'

# ---- Marn listens for other worlds: headphones with an aerial, a poncho, and a concertina that sticks

MARN = Person(size=(24, 55), head='''
front             side
...............r. ....r............
..............rrr ...rrr...........
...............r. ....r............
...............a. ....a............
..............a.. .....a...........
.....kkkkkkk..a.. .....ahhkhhh.....
...kkhhhhhhhkka.. ...hhahhkhhhhh...
..khhhhhhhhhhhk.. ..hhhhahkhhhhhh..
.khhhhhhhhhhhhhk. .hhhhhahkhhhhhhh.
.khhhhhhshhhhhhk. .hhhhhhhkhhhhhhh.
.khhhhhsssshhhhk. hhhhhhhhkhhhsshh.
uuhhhsssssssshhuu hhhhhhuuuuhssss..
uuhhsssssssssshuu hhhhhuuuuuussss..
uuhssssssssssshuu hhhhhuuUUuusssss.
uuhssssssssssshuu hhhhhuuUUuussssss
uuhssssssssssshuu hhhhhuuuuuusssss.
.hhssssssssssshh. hhhhhhuuuussssss.
hhhssssssssssshhh hhhhhhhhssssssss.
hhhhssssssssshhhh hhhhhhh.sssssss..
.hhh..sssss..hhh. .hhhhh....ssss...
''', body='''
front               side
.......yyyyy....... ....yyyyy....
.....ppyyyyypp..... ...ppyyyyp...
...ppppppppppppp... ..pppppppp...
..ppppppppppppppp.. ..ppppppppp..
.ppppppppppppppppp. .pppppppppp..
.wppppppppppppppww. .wpppppppppw.
pwwwppppppppppwwwpp pwwwppppppww.
ppywwwpppppppwwwypp ppywwwppwwwyp
.pppywwwpppwwwyppp. .pppywwwwyppp
.y.pppywwwwwyppp.y. .y.pppyyppp.y
...y.pppywyppp.y... ...ydppppdy..
.....ydpppppdy..... ...dddppddd..
.....dddypyddd..... ...ddddyddd..
.....ddddydddd..... ...dddddddd..
....ddddddddddd.... ...dddddddd..
....ddddddddddd.... ..ddddddddd..
....ddddddddddd.... ..dddddddddd.
...ddddddddddddd... ..dddddddddd.
...ddddddddddddd... .ddddddddddd.
...DDDDDDDDDDDDD... .DDDDDDDDDDD.
''', key=dict(h='violet', s='tan', k='coal', u='gold', U='gold1', a='white2', r='red', p='teal', w='cream3', y='gold2',
              d='blue',
              D='gold1'),
    behind=dict(s='h'), eyes=(3, -6), eye_side=5, cheek=('red', 2), skin='tan', sleeve='teal', trousers='coal', shoes='red',
    neck=29, hips=14, shoulders=7, arm=10, thick=(1.3, 1.3))
MARN_MOODS = dict(neutral='neutral', smile='smile', sad='sad', what='surprise', another_smile='sincere_smile',
                  another_sad='sad_side')


def crate():
    return thing((box(-10, -11, 21, 11), 'brown'), (box(-8, -9, 17, 7), 'dark', 0, 0), (line((-8, -3), (8, -9)), 'brown2'))


def concertina(half):
    """Its ends stand so far from its middle."""
    bellows = rows(0, -4, [half] * 9)
    folds = {(x, y) for x, y in bellows if round(x * 5 / half) % 2}
    return thing((bellows, 'cream3'), (folds, 'red1'), (paired(box(half, -5, 3, 11)), 'red', 1, 1),
                 (paired({(half + 1, y) for y in (-3, 3)}), 'gold3'))


def marn_seated(low=4, half=None, height=-13, face='plain', tilt=0, notes=()):
    """On her crate; `half` is how far the concertina is drawn out, if she holds it."""
    reach = ((half + 4 - MARN.shoulders) * .7, (height + 20) * .7) if half else (0, 6)
    pose = Pose('front', face, (0, low), hands=(reach, reach), feet=((2, 0), (2, 0)), tilt=tilt, elbows=.6,
                magic=tuple(('note', x, y, 0) for x, y in notes))
    pic = Picture(crate() | draw(but(MARN, magic='gold'), pose))
    if half:
        pic.update(shift(concertina(half), 0, height) | thing((paired(oval(half + 3, height, 1, 1.5)), 'tan', 0, 0)))
    return pic


def seated(*looks):
    return [marn_seated(**look).image(54, 55) for look in looks]


def marn_plays():
    return seated(*(dict(half=round(8 + 3 * math.cos(i * math.pi / 6)), face='sing' if i % 6 > 1 else 'closed',
                         tilt=.07 * math.sin(i * math.pi / 6), notes=((17 + i % 4 // 2, -6 - i), (-18, -6 - (i + 6) % 12)))
                    for i in range(12)))


# ---- the Witchdoctor: a free spirit who makes house calls. The skull is a matter of style

SKULL = """
..........hhhh.......
.........hhhhhhhh....
........hhhhhh.hhh...
........hhhhh....y...
.......hhhhhhh.......
.......hhhoohhh......
......bbboOOobbb.....
.hhhhhhhhoOOohhhhhhh.
hhhhhhhhhhoohhhhhhhhh
....sssssssssssss....
..gsssssssssssssssg..
.ggsskkkssssskkkssgg.
.ggskkkkkssskkkkksgg.
gggskkkkkssskkkkksggg
.ggsskkkssksskkkssgg.
..g.sssssssssssss.g..
......sssssssss......
"""
COAT = """
....wwcgggcww....
..wwwwcgggcwwww..
.wwwwwcgggcwwwww.
.wwwwwwcgcwwwwww.
.wwwwwwwcwwwwwww.
.wwwwwwwcwwwbwww.
.wwwwwwwcwwbbbww.
.wwwwwwooWwwbwww.
.wwwwwwooWwwwwww.
.wwwwwwwgWwwwwww.
.wwwwwwgggwwwwww.
wwwWWwwgggwwWWwww
wwwwwwgggggwwwwww
wwwwwwgggggwwwwww
wwwwwgggggggwwwww
"""
SPIRIT = dict(h='violet', b='green2', y='gold3', o='gold2', O='white3', s='cream3', k='ink0', g='teal', w='white',
              W='white1', c='coal1')
# What glows in his left and right socket, how far his jaw hangs, and what else shows.
SKULL_MOODS = dict(normal=('open', 'open', 0, ''), annoyed=('half', 'half', 0, 'vein'), blush=('low', 'low', 1, 'blush'),
                   calm=('shut', 'shut', 0, ''), fuck=('wide', 'wide', 5, 'sweat'), laugh=('happy', 'happy', 4, ''),
                   perfect=('shine', 'shine', 2, 'blush'), wink=('open', 'happy', 1, ''))


def witchdoctor(i):
    """He floats; below the coat he is a wisp."""
    turn = i * math.pi / 3
    bob = round(1.4 * math.sin(turn))
    wisp = [(3 * t / 5 * math.sin(turn - t * 1.1), -23 + bob + t * 3.8) for t in range(6)]
    pic = put(Picture(), (limb(wisp, 6, .8), 'teal', 2, 2)).put(shift(drawn(COAT, SPIRIT, light=0, dark=1), 0, bob - 36))
    bag = round(math.sin(turn - 1)) + bob
    put(pic, (limb([(-7, bob - 33), (-11, bob - 29), (-11, bob - 35)], 1.7), 'white'),
        (oval(-11, bob - 38, 1.4, 1.4), 'teal'),
        (limb([(7, bob - 33), (10, bob - 29), (9, bag - 25)], 1.7), 'white'), (oval(9, bag - 23, 1.4, 1.4), 'teal'),
        (rows(8, bag - 21, [3, 4, 4, 4, 4, 4]), 'brown'), (box(7, bag - 21, 3, 2), 'gold2'))
    pic.put(shift(drawn(SKULL, SPIRIT, light=1), 0, bob - 55))
    return put(pic, (paired(box(4, bob - 43, 1, 2)), 'teal3'), (rows(0, bob - 38, [4, 3]), 'cream3'),
               (paired(box(1, bob - 39, 1, 2) | box(3, bob - 39, 1, 2)), 'cream1')).outlined()


def skull_face(left, right, jaw, extra):
    pic = Picture(shift(drawn(doubled(COAT), SPIRIT, light=0), 0, 40))
    gaps = joined(box(x, 0, 1, 3) for x in range(-7, 7, 3))
    put(pic, (box(-8, 33, 16, 3 + jaw), 'ink0'), (rows(-.5, 35 + jaw, [9, 9, 9, 8, 6]), 'cream3'),
        (slid(gaps, 1, 34 + jaw), 'cream1'))
    pic.put(drawn(doubled(SKULL), SPIRIT, light=2))
    put(pic, (slid(gaps, 1, 31), 'cream1'), (box(-8, 34, 16, 1), 'ink0'), (box(-14, 18, 28, 2), 'cream1'))
    for eye, x in (left, -9), (right, 9):
        glow = drawn(EYES[eye], dict(k='teal3', w='teal1'), x > 0)
        pic.update(shift(glow, x, 26 - (max(y for _, y in glow) + 1) // 2))
    if extra == 'blush':
        put(pic, (paired(box(8, 30, 5, 2), -.5), 'pink2'))
    elif extra:
        pic.update(shift(drawn(EXTRAS[extra][2], dict(k='ink0', w='white3', a='ice2', r='red2')), 18, 8))
    return stamped(pic.outlined(), -23, -1, 46, 52)


# ---- the Knight

def knight_face(worried):
    """Worried, he comes to the boil."""
    eyes = paired(rows(5, -27, [1, 1.5, 1.5, 1.5, 1]) - (poly([(4, -28), (9, -28), (9, -23)]) if worried else set()))
    pic = thing(
        (rows(0, -10, [8, 12, 14] + [15] * 7), 'white', 1, 3), (paired(oval(14, -3, 4, 5) & box(0, -9, 22, 9)), 'blue'),
        (rows(0, -6, [0, 1, 2, 3, 2, 1]), 'blue2'), (rows(0, -12, [9, 9, 8]), 'blue', 0, 1),
        (oval(-18, -25, 6, 7) - oval(-18, -25, 3, 4), 'white'),
        (limb([(14, -19), (20, -23), (22, -32)], 4, 2), 'white', 1, 2),
        (oval(0, -24, 16, 12), 'white', 2, 3), (rows(0, -38, [6, 9, 11, 11]), 'blue'), (oval(0, -41, 3, 2.4), 'gold'),
        (rows(0, -29, [9] + [11] * 7 + [9]), 'ink0'), (eyes, 'gold3'),
        (joined(rows(x, -17 - abs(x) // 8, [0, 1, 0]) for x in (-10, -5, 0, 5, 10)), 'blue2'))
    if worried:
        pic.update(thing((oval(22, -38, 2, 1.4) | oval(19, -43, 3, 2), 'white3'),
                         (rows(-13, -35, [0, 0, 1, 1.5, 1]), 'ice')))
    return pic.image(55, 48)


# ---- Curly, a telephone receiver who got away with the cord

def coil(points, radius, turns):
    """A cord wound around a line: the far halves of its loops, then the near ones."""
    steps, far, near = turns * 16, set(), set()
    for k in range(steps + 1):
        along, angle = k / steps * (len(points) - 1), k * math.pi / 8
        i = min(int(along), len(points) - 2)
        x, y = (a + (b - a) * (along - i) for a, b in zip(points[i], points[i + 1]))
        (near if math.sin(angle) > -.2 else far).update(oval(x + radius * math.cos(angle), y + 1.3 * math.sin(angle), .6,
                                                             .5))
    return (far, 'red1'), (near, 'red', 1, 0)


def curly(sag=0, sway=0, feet=((-6, 0), (6, 0)), hands=((-12, -30), (12, -30)), laughing=0):
    neck, hip = (sway, -50 + sag), (0, -26 + sag // 2)
    pic = Picture()
    for x, y in feet:
        put(pic, *coil([hip, (x * .9, (y - 26) / 2 - 2), (x, y - 6)], 2.2, 4),
            (rows(x + (x > 0) - .5, y - 4, [2, 3, 4, 4]), 'cream'))
    for x, y in hands:
        put(pic, (limb(curve((sway, neck[1] + 5), (x * 1.2, neck[1] + 6), (x, y + sag)), .8), 'red2'),
            (oval(x, y + sag, 2, 2), 'cream'))
    put(pic, *coil([neck, (-sway / 2, -38 + sag), hip], 5, 5), 
        (slid(paired(poly([(-.5, 2), (6, -1.5), (6, 5.5)])), *neck), 'teal'), (oval(neck[0], neck[1] + 2, 1, 1), 'teal1'))
    mouth = oval(0, -7, 3, laughing) & box(-4, -7, 9, 5) if laughing else line((-2, -7), (-1, -6), (1, -6), (2, -7))
    eyes = line((2, -11), (3, -13), (4, -13), (5, -11)) if laughing else box(3, -13, 2, 4)
    holes = {(round(8 * math.sin(n * .7)), round(-9 - 7.4 * math.cos(n * .7))) for n in range(-3, 4)}
    receiver = limb(curve((-9, -21), (0, -26), (9, -21)), 1.9) | paired(rows(10, -21, [2, 3, 3, 3]))
    head = put(Picture(), (rows(0, -18, [6, 7, 8, 8, 9, 9, 9, 10, 10, 10, 11, 11, 11, 12, 12, 12, 12, 11]), 'red', 1, 2),
               (paired(box(3, -21, 2, 3)), 'white1'), (slid(receiver, 0, -(laughing > 2)), 'teal'),
               (oval(0, -9, 6.6, 6.4), 'cream3'), (holes, 'gold3'), (slid(paired(slid(eyes, -1, 0)), 0, 1), 'ink0'),
               (slid(mouth, 0, 1 - bool(laughing)), 'red0'), (paired(box(4, -7, 2, 1)), 'pink2'))
    return pic.put(shift(head, neck[0], neck[1] + 1)).outlined().image(32, 78)


def curly_idle():
    return [curly(round(2 - 2 * math.cos(i * math.pi / 6)),
                  hands=[(x, -30 + round(math.sin(i * math.pi / 6) * x / 6)) for x in (-12, 12)])
            for i in range(12)]


def curly_runs():
    strides = (-9, 0, 9, -7), (-4, 0, 5, -11), (-2, -5, 3, -3), (-9, -7, 9, 0), (-5, -11, 4, 0), (-3, -3, 2, -5)
    return [curly((3, 1, -1)[i % 3], 0, ((a, b), (c, d)), ((-12, -38 - b), (12, -38 - d)), 2)
            for i, (a, b, c, d) in enumerate(strides)]


# ---- Bubbet, a sock puppet with nobody's arm in it, who talks in soap bubbles

def bubble(x, y, radius):
    ring = oval(x, y, radius, radius) - oval(x, y, radius - 1, radius - 1)
    return ({p for p in ring if p[0] + p[1] <= x + y}, 'ice3'), ({p for p in ring if p[0] + p[1] > x + y}, 'pink2')


def bubbet(i, cross=False):
    turn = i * math.pi / 6
    sway, gape = round(1.6 * math.sin(turn)), (2 if cross else 1) * (1 - math.cos(turn)) + 1
    neck = [(4 + 2 * math.sin(turn - t) * t / 5 + (0, -1, -1, 0, 1, 1)[t], -6 - t * 9) for t in range(6)]
    sock = limb(neck, 7, 5.5) & box(-20, -80, 40, 76)
    pic = put(Picture(), (sock, 'gold', 1, 2))
    pic.update({(x, y): ('teal', level) for (x, y), (_, level) in pic.items() if (y + (x - 4) ** 2 // 20) // 5 % 2})
    put(pic, (rows(4, -8, [8, 8, 8, 8, 9, 9, 9, 9]), 'cream', 0, 2),
        (joined(box(x, -7, 1, 7) for x in range(-3, 12, 3)), 'cream1'),
        (box(2, -27, 6, 6), 'red'), ({(1, -26), (1, -23), (8, -25), (4, -21), (5, -28)}, 'cream3'))
    eye = 'red' if cross else 'blue'
    head = put(Picture(), *((limb(curve((5, -60), (5 + dx, -70), (5 + dx * 1.5, y)), 1), 'pink')
                            for dx, y in ((-3, -68), (0, -71), (3, -68), (5, -63))),
               (poly([(2, -56), (-10, -55 - gape), (-9, -50 + gape)]), 'red1'),
               (limb([(4, -51), (-8, -49 + gape)], 4, 2.2), 'gold', 0, 1),
               (limb([(5, -57), (-8, -57 - gape)], 6, 3), 'gold', 1, 1),
               (oval(8, -56, 3, 4), 'teal', 0, 1), (oval(-3, -63, 2.4, 2.4), 'white'), (box(-4, -64, 2, 2), 'ink0'),
               (oval(3, -61, 3, 3), eye), ({(2, -62), (4, -62), (2, -60), (4, -60)}, 'white3'))
    if cross:
        put(head, (line((-6, -66), (-1, -68)) | line((0, -64), (6, -67)), 'ink0'))
    done = pic.put(shift(head, sway, 0)).outlined()
    for age in i, i + 12:
        put(done, *bubble(-11 + round(math.sin(age / 2)), -44 + round(age * 1.5), (2, 3, 3, 4, 3, 2)[age // 4]))
    return done.image(32, 78)


ASSETS = {
    **{f'npcs/marn/walk/{way}': partial(walking, MARN, way) for way in WAYS},
    'npcs/marn/sit/sit': lambda: seated(*(dict(low=low, face=face)
                                          for low, face in zip((0, 2, 3, 5, 4),
                                                               'plain plain closed closed plain'.split()))),
    'npcs/marn/play/start': lambda: seated({}, dict(half=2, height=-9), dict(half=2, height=-11),
                                           dict(half=2, face='smile')),
    'npcs/marn/play/pull': lambda: seated(dict(half=2, face='mad', tilt=-.05), dict(half=3, face='hurt', tilt=.05)),
    'npcs/marn/play/out': lambda: seated(dict(half=7, face='hurt'), dict(half=15, height=-15, face='shock'),
                                         dict(half=13, face='shock'),
                                         dict(half=11, face='happy')),
    'npcs/marn/play/play': marn_plays,
    **{f'face/marn/{name}': partial(head_assets.face, MARN, mood, 58, 58) for name, mood in MARN_MOODS.items()},
    'npcs/witchdoctor/idle': lambda: [witchdoctor(i).image(29, 60) for i in range(6)],
    **{f'face/witchdoctor/{name}': partial(skull_face, *mood) for name, mood in SKULL_MOODS.items()},
    **{f'npcs/knight/walk/{way}': partial(walking, KNIGHT, way) for way in WAYS},
    'npcs/knight/battle': lambda: [draw(KNIGHT, pose, True).image(*KNIGHT.size)
                                   for pose in breathing(but(READY, lean=0, hands=((6, 6), (-3, 5)), aim=88), aim=1)],
    'face/knight/neutral': partial(knight_face, False), 'face/knight/worried': partial(knight_face, True),
    'npcs/curly/idle': curly_idle, 'npcs/curly/run': curly_runs,
    'npcs/curly/laugh': lambda: [curly(sag, hands=((-6, -34), (6, -36)), laughing=wide)
                                 for sag, wide in ((0, 3), (4, 2), (1, 3), (5, 2))],
    'npcs/bubbet/idle': lambda: [bubbet(i) for i in range(12)],
    'npcs/bubbet/battle/idle': lambda: [bubbet(i, True) for i in range(12)],
}
