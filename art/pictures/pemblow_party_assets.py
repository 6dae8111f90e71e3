"""Pemblow's own party member, Hollis, and what the engine's members can do only there."""
from dataclasses import replace as but
from functools import partial
import head_assets
from figure import Person, Pose, draw
from looks import WAYS, cornered, walking
from people import MARVI, PELLAM, TOLAN
from portraits import MOODS
from poses import BATTLE, SCENES, star, steps
from shapes import Picture, box, curve, limb, line, oval, put, rows, shift, thing

OWNER = 'Pemblow'

# ---- Hollis, a snow hare who feels the cold: earmuffs, a sprig of holly and a duffle coat

EARS = '''
front             side
....ww........... ...ww............
...wwww.......... ..wwww...........
...wpww.......... ..wwpw...........
..wwppw....wwww.. ..wwppw..wwww....
..wwppw...wwwwww. ..wwppw.wwwwww...
..wwppw...wwwwwww ..wwppw.wwwwwww..
..wwppw...wppWwww ..wwppw.www.Wwww.
..wwppw...wppwWww ...wppw.www..Www.
..wwppw...wppw.ww ...wppw.www...ww.
...wppw...wppw... ...wwpw.www......
...wwpw...wpww... ....wpwwww.......
....www...www.... ....wwwWww.......
'''
# When she is hurt they give way, and so they fit into a portrait.
LIMP_EARS = '''
front             side
..wwww.....wwww.. .wwwww...........
.wwwwww...wwwwww. wwwwwww.www......
wwwWppw...wppWwww wwWwppwwwwww.....
ww..www...www..ww ww..wwwWww.......
'''
FACE = '''
front             side
..ggwwwkkkwww.... ..ggwwkwwww......
.gggrrkkwkkkww... .gggrrkwwwwww....
..gkrrwwwwwwkkw.. ..gwrrkwwwwwww...
..kwwwwwwwwwwwk.. ..wwwwkwwwwwwww..
.uwwwwwwwwwwwwwu. .wwwwuuuwwwwwww..
uuwwwwwwwwwwwwwuu .wwwuuuuuwwwwww..
uuwwwwwwwwwwwwwuu .wwwuuuuuwwwwwww.
uuwwwwwwwwwwwwwuu .wwwuuuuuwwwwwwwn
uuwwwwwwnwwwwwwuu .wwwwuuuwwwwwwwww
.uwwwwwwwwwwwwwu. .wwwwwwwwwwwwwww.
.wwwwwwwwwwwwwww. ..wwwwwwwwwwwwww.
..wwwwwwwwwwwww.. ...wwwwwwwwwwww..
....wwwwwwwww.... .....wwwwwwww....
'''


def head(ears):
    return ears + FACE.split('\n', 2)[2]


HOLLIS = Person(
    size=(27, 60), weapon='frost', head=head(EARS), body='''
front           side          back
...GGGGGGGGG... ....GGGGGGG.. ...GGGGGGGGG...
..GGGGGGGGGGG.. ...GGGGGGGGG. ..GGGGGGGGGGG..
..cGGGGGGGGGc.. ..GGGGGGGGG.. ..cGGGGGGGGGc..
..cccccCccGGc.. ..GGccccccc.. ..ccCcccccCcc..
..cccccCccGGc.. .GGGccccccc.. ..ccCcccccCcc..
..ccccyyycGGc.. .GG.ccccccy.. ..cccCcccCccc..
..cccccCccGGc.. .GG.ccccccc.. ..ccccCCCcccc..
..cccccCccycc.. .y..ccccccc.. ..ccccccccccc..
..ccccyyycccc.. ....ccccccy.. ..ccccccccccc..
..cccccCccccc.. ...cccccccc.. ..ccccccccccc..
..cccccCccccc.. ...cccccccc.. ..ccccccccccc..
.cccccyyyccccc. .wwcccccccyc. .cccccwwwccccc.
.ccccccCcccccc. wwwwcccccccc. .ccccwwwwwcccc.
.cCCCccCccCCCc. wwwwccCCCccc. .ccccwwwwwcccc.
.ccccccCcccccc. .wwccccccccc. .cccccwwwccccc.
cccccccCccccccc ..ccccccccccc ccccccccccccccc
cccccccCccccccc ..ccccccccccc ccccccccccccccc
yyyyyyyyyyyyyyy ..yyyyyyyyyyy yyyyyyyyyyyyyyy
''', key=dict(w='cream', W='cream1', p='pink2', n='pink1', g='green', r='red2', k='teal1', u='teal', G='green', c='red',
              C='red1', y='gold3'),
    behind=dict(p='w', n='w'), eyes=(3, -6), eye_side=4, cheek=('pink', 2), skin='cream', sleeve='red', hand='teal',
    trousers='coal', shoes='teal', neck=28, hips=13, stance=3, leg=1.6, shoulders=5.5, arm=9, thick=(1.4, 1.6),
    magic='ice', ready=Pose('side', 'smile', (0, 1), hands=((6, 2), (-2, 6)), feet=((2, 0), (-3, 0)), sway=-1, aim=60))
LIMP = but(HOLLIS, head=head(LIMP_EARS))


def in_her_box(person, pose):
    """Her actor gives no offsets, so she gives way to the right where she leans back, and keeps her sparks near."""
    lights = ((kind, x, y, min(size, 12)) for kind, x, y, size in pose.magic)
    sparks = tuple((kind, max(x, size - 12), max(y, size - 28), size) for kind, x, y, size in lights)
    pic = draw(person, but(pose, magic=sparks, rise=min(pose.rise, 4)))
    return Picture(shift(pic, max(0, -13 - min(x for x, _ in pic)), 0))


def hollis_defeat(ready):
    """She is too long to lie down here: she folds up, ears last."""
    sunk = Pose('side', 'closed', (-2, 6), 2, (1, 1), ((4, 6), (2, 7)), ((7, 0), (5, 0)), 2)
    return [*BATTLE['hurt'](ready)[::2], but(sunk, hip=(-1, 3), face='hurt', feet=((3, 0), (-2, 0))),
            but(sunk, lean=0, head=(0, 0), face='hurt'), sunk]


def hollis_battle(name):
    poses = (hollis_defeat if name == 'defeat' else BATTLE[name])(HOLLIS.ready)
    limp = dict(hurt=(0, 1), defeat=(0, 4), defend=(1, 2, 3)).get(name, ())
    return cornered([in_her_box(LIMP if i in limp else HOLLIS, pose) for i, pose in enumerate(poses)], HOLLIS.size)


# ---- tricks for Orvessa

def cards():
    """They fly up from his hand, one after the other."""
    pic = Picture()
    for x, y, suit in (10, -15, 'red2'), (6, -10, 'ink1'), (2, -5, 'red2'):
        pic.update(thing((box(x - 2, y - 3, 5, 7), 'white3'), (rows(x, y - 1, [0, 1, 0]), suit)))
    return pic


def bouquet():
    blooms = (1, -11, 'pink'), (7, -9, 'gold'), (4, -6, 'red')
    return thing(*((line((0, 1), (x, y)), 'green2') for x, y, _ in blooms),
                 *((oval(x, y, 2, 2), ramp) for x, y, ramp in blooms), ({(x, y) for x, y, _ in blooms}, 'white3'))


def kerchiefs():
    knots = curve((0, 0), (9, -17), (15, 5), 5)
    return thing(*((limb([a, b], .6, 1.8), ramp, 0, 1)
                   for a, b, ramp in zip(knots, knots[1:], ('gold', 'teal', 'red', 'ice', 'green'))))


def trick(person, prop, face):
    pose = Pose('side', face, hands=((7, 2), (-2, 6)), feet=((2, 0), (-2, 0)),
                magic=(star(person.arm + 5, -16, 2), star(person.arm + 17, -3, 1)))
    held = shift(prop(), person.arm + 2, 3 - person.neck)
    return cornered([Picture(held | draw(person, pose))], person.size)[0]


# ---- Tolan in the air

def balloon():
    """Its knot is at 0, 0."""
    skin = oval(0, -10, 7, 7) | rows(0, -4, [4, 3, 2, 1])
    return thing((skin, 'red', 0, 2), (skin & oval(0, -10, 2, 9), 'cream', 0, 0), (rows(0, 0, [0, 1]), 'red1'),
                 (line((-5, -11), (-5, -13), (-3, -15)), 'red3'))


def loose_balloon(i):
    sway = (0, 2, 0, -2)[i]
    string = line(*curve((0, 2), (sway * 2, 6), (0, 9)), *curve((0, 9), (-sway * 2, 12), (sway, 15)))
    return Picture(shift(put(Picture(), (string, 'white2')) | balloon(), 0, -15)).image(17, 35)


def hanging(i):
    """The balloon takes the top of his box, and he dangles below it."""
    kick, bob = (0, 1, 0, -1)[i], (0, 0, 1, 1)[i]
    pose = Pose('front', 'happy', hands=((4, -6), (1, 6)), feet=((kick, -(kick > 0)), (-kick, -(kick < 0))), sway=2 * kick)
    string = put(Picture(), (line((10, -17), (9, -8 + bob)), 'white2'))
    return Picture(string | shift(balloon(), 10, -18) | shift(draw(TOLAN, pose), 0, 15 + bob))


def sword_down():
    plunge = Pose('side', 'mad', (1, 0), 1, hands=((7, 4), (6, 3)), feet=((-2, -1), (-6, -2)), aim=-90)
    return [Picture(shift(draw(TOLAN, pose), 2, 0))
            for pose in steps(plunge, dict(sway=-2, magic=(star(8, 24, 2),)), dict(sway=1, magic=(star(8, 24, 3),)))]


ASSETS = {
    **{f'party/hollis/dark/walk/{way}': partial(walking, HOLLIS, way) for way in WAYS},
    **{f'party/hollis/dark/battle/{name}': partial(hollis_battle, name) for name in BATTLE if name != 'gruffcannon'},
    'party/hollis/dark/laugh': lambda: [draw(HOLLIS, pose).image(*HOLLIS.size) for pose in SCENES['laugh']],
    **{f'face/hollis/{mood}': partial(head_assets.face, LIMP, mood, 52, 54) for mood in MOODS},
    **head_assets.member('hollis', LIMP, 'red'),
    'party/tolan/dark/trick': partial(trick, TOLAN, cards, 'smile'),
    'party/marvi/dark/trick': partial(trick, MARVI, bouquet, 'plain'),
    'party/pellam/dark/trick': partial(trick, PELLAM, kerchiefs, 'happy'),
    'party/tolan/dark/ballon': lambda: cornered([hanging(i) for i in range(4)], TOLAN.size),
    'party/tolan/dark/fall_sword': lambda: cornered(sword_down(), TOLAN.size),
    'objects/ballon': lambda: [loose_balloon(i) for i in range(4)],
}
