"""Orvessa, the illusionist: a serpent whose hood is a stage curtain and whose opera hat is a camera.

She has no arms. The gloves manage without.
"""
import math
from dataclasses import dataclass
from curves import Drawing, blob, inset, pinned, stroke, where
from effects_assets import star
from shapes import Picture, bands, box, oval

OWNER = 'Pemblow'
SIZE = 31, 50

KEY = dict(s='jade2', S='jade1', L='jade3', o='jade0', k='ink0', y='gold3', g='gold2', a='gold1', b='gold0',
           v='violet2', V='violet1', l='violet3', p='violet0', w='white3', f='white2', e='white1', n='white0',
           r='red2', R='red1', m='red0', i='ice3', u='ice1', U='blue1', c='pink2')

HEAD = '''
....SSSSSSSSS....
..SSSSSSSSSSSSS..
.sssssssssssssSS.
.ssssssssssssssS.
sssssssssssssssSS
sssssssssssssssSS
sssssssssssssssSS
sssssssssssssssS.
.sssssssssssssSS.
..sssssssssssSS..
...sssssssssSS...
.....ssssSSS.....
'''
EYES = bands('''
sly             wide            shut            glad            tight           sad             spun            glowing
k.ll.....lll..k ..kk.....kkk... ............... ............... ............... ....k...k...... ..kk.....kkk... ...............
.kkvv...vvvkkk. .kyyk...kyyyk.. ..ll.....lll... ..kk.....kkk... .kk........kk.. ..kk.....kk.... .kwwk...kwwwk.. .y..........y..
.kkkk...kkkkk.. .ykyy...ykyyy.. kvvvv...vvvvv.k .k..k...k...k.. ...kk...kkk.... .kkkk...kkkkk.. .wkww...wwkkw.. .yyy......yyy..
.wkky...wkkyy.. .ykyy...ykyyy.. .kkkk...kkkkkk. kk..k...k...kk. .kk........kk.. kkwkk...kwkkkk. .wkkw...wkwww.. ..ykg...gkyy...
..gg.....ggg... ..gg.....ggg... ............... ............... ............... ..ii.....iii... ..ww.....www... ...............
''')
MOUTHS = bands('''
smirk     hiss      open      wide      frown     gasp
........o ........o o.......o o.......o ......... .........
o......o. o......o. .ooooooo. .ooooooo. ...ooo... ...ooo...
.oooooo.. .oooooo.. .mwmmmwm. .mwmmmwm. ..o...o.. ..mwmwm..
..w..w... ..wr.w... ..mrrrm.. .mmmmmmm. ......... ..mmmmm..
......... ...r..... ......... ..mrrrm.. ......... ...rrr...
......... ..r.r.... ......... ......... ......... .........
''')
GLOVES = bands('''
open    point   fist    limp
..w.w.. .w..... ....... .......
w.w.w.. .w..... ....... .......
wwwww.w .wwwf.. .wwwf.. ..ll...
.wwwwww wwwwf.. wwwwf.. .wwwf..
.wwwff. wwwff.. wwwff.. wwwwwf.
..ll... ..ll... ..ll... w.w.w..
''')
LENS = '''
..bbbb..
.byyggb.
byUUUUgb
byUwuUab
bgUuUUab
bgUUUUab
.bgaaab.
..bbbb..
'''
BOW = '''
vl...vv
vvvgvvV
VV...VV
'''
BIRDIE = '''
.yy...
rkyy.g
.yyygg
..gg..
'''


@dataclass(frozen=True)
class Act:
    """How she stands in one picture."""
    eyes: str = 'sly'
    mouth: str = 'smirk'
    head: tuple = (0, 0)            # moves head, hood and hat; the neck follows
    hat: int = 0                    # its height above the head
    pleats: int = 4                 # how many of the hat's folds are open
    lens: int = 0                   # how far it has come out
    hood: float = 1                 # how wide it is spread
    gloves: tuple = (('open', 1, 34), ('point', 23, 33))
    tail: int = 0                   # where its tip points


def hat(pleats=4, out=0):
    """The middle of its brim is at 0, 0."""
    pic, top = Drawing(), -4 - 2 * pleats
    for y in range(top, -1):
        half = 6 if y < -4 and (y - top) % 2 == 0 else 5
        pic.fill(box(-half, y, 2 * half + 1, 1), 'violet1' if (y - top) % 2 and y < -4 else 'violet2')
        pic.fill(box(-half, y, 3, 1), 'violet2' if (y - top) % 2 and y < -4 else 'violet3')
    pic.fill(box(-5, -3, 11, 2), 'gold2').fill(box(3, -3, 3, 2), 'gold1')
    pic.fill(box(-8, -1, 17, 1) | box(-10, -2, 2, 1) | box(9, -2, 2, 1) | {(-9, -1), (9, -1)}, 'violet2')
    pic.fill(box(-8, 0, 17, 1), 'violet1').fill(box(-10, -2, 2, 1) | box(-8, -1, 4, 1), 'violet3')
    pic = Drawing(pic.outlined())
    for step in range(out):                                 # the bellows
        pic.fill(box(-step, -9, 1, 9), 'ink0').fill(box(-step, -8, 1, 7), 'red1' if step % 2 else 'red3')
    return pic.add(pinned(LENS, KEY), -5 - out, -9)


def hood(spread):
    """Red velvet with a golden hem; the chin is at 0, 0."""
    wide = 13.7 * spread
    half = [(5, -12), (wide - 1.5, -10), (wide, -4), (wide - 3, 2), (4, 7)]
    cloth = blob(*half, *[(-x, y) for x, y in half[::-1]])
    pic = Drawing().form(cloth, 'gold').fill(inset(cloth), 'velvet2')
    for side in -1, 1:
        for reach, y in (wide - 2, -7), (wide - 2, -2):
            pic.fill(stroke([(side * 2, 5), (side * (reach - 2), y + 4), (side * reach, y)]) & inset(cloth), 'velvet3')
    return pic.fill(oval(1, -3, 8.4, 6) & inset(cloth), 'velvet1')


def scales(pic, shape):
    """A row of diamonds down the back."""
    return pic.dye(where(shape, lambda x, y: abs(x % 6 - 2) + abs(y - min(b for a, b in shape if a == x) - 1) < 2),
                   'teal')


def coil(chin, tail):
    """From the chin down to the ground."""
    x, y = chin
    pic = Drawing().form(stroke([(23, 45), (27, 43), (27.5 + tail / 2, 40), (27 + tail, 37.5)], 2, .6), 'jade', 0, 1)
    low = stroke([(7, 45), (11, 45.6), (16, 45.8), (23, 45)], 2.9)
    scales(pic.form(low, 'jade', 0, 2), low)
    high = stroke([(10, 41), (15, 42), (20, 41)], 2.6)
    neck = stroke([(x, y), (x - .5, y + 4), ((x + 19) / 2, 38), (19, 41)], 2.9)
    pic.form(high | neck, 'jade', 0, 2)
    belly = stroke([(x - 1, y), (x - 1.5, y + 4), ((x + 16) / 2, 38), (16, 40)], 1.6, 1.2) & neck
    pic.fill(belly, 'cream3').fill(where(belly, lambda _, py: py % 2), 'cream2')
    return pic.fill(stroke([(11, 39), (14, 40.4), (17, 40.6)]) - belly, 'jade0')


def face(eyes, mouth):
    """Its top left is at 0, 0."""
    pic = Drawing(Picture(pinned(HEAD, KEY)).outlined())
    pic.fill({(12, 7), (13, 7), (1, 7)}, 'pink2')
    return pic.add(pinned(EYES[eyes], KEY, 0, 2)).add(pinned(MOUTHS[mouth], KEY, 3, 7))


def bow():
    return Picture(pinned(BOW, KEY)).outlined()


def glove(kind, flip=False):
    return Picture(pinned(GLOVES[kind], KEY, flip=flip)).outlined()


def figure(act):
    x, y = 15 + act.head[0], 28 + act.head[1]
    pic = Drawing().add(hood(act.hood), x, y).add(coil((x, y), act.tail))
    pic.add(bow(), x - 4, y + 3)
    pic.add(face(act.eyes, act.mouth), x - 8, y - 11)
    pic.add(hat(act.pleats, act.lens), x, y - 11 - act.hat)
    if act.lens > 3:
        pic.add(Picture(pinned(BIRDIE, KEY)).outlined(), x - 2, y - 20 - act.hat - 2 * act.pleats)
    for flip, (kind, gx, gy) in enumerate(act.gloves):
        pic.add(glove(kind, flip), gx, gy)
    return pic


def still(**how):
    return figure(Act(**how)).cut(*SIZE)


def swaying(i, count=12):
    """She weaves from side to side; hat, gloves and tail come late. Once a round the tongue shows."""
    def wave(late, by):
        return round(by * math.sin(2 * math.pi * (i - late) / count))
    return Act(head=(wave(0, .9), 0), hat=max(0, wave(1, .7)), tail=wave(3, 1.4),
               mouth='hiss' if i % count in (7, 8, 9) else 'smirk',
               gloves=(('open', 1, 34 + wave(2, 1.6)), ('point', 23, 31 - wave(2, 1.6))))


def shadowed(act):
    """In the dark nothing is left of her but a rim of light, the eyes and the grin."""
    lit, (x, y) = figure(act), act.head
    pic = Drawing({dot: ('shadow', min(level, 2)) for dot, (_, level) in lit.items()})
    pic.fill({(a, b) for a, b in lit if (a - 1, b) not in lit or (a, b - 1) not in lit}, 'shadow3')
    pic.add(pinned(EYES['glowing'], KEY, 7 + x, 19 + y))
    pic.add(pinned(MOUTHS['smirk'], dict(o='violet3', w='white3'), 10 + x, 24 + y))
    return pic.fill({(13 + x, 11 + y), (14 + x, 11 + y), (13 + x, 12 + y)}, 'ice2').cut(*SIZE)


def taking_aim():
    """The hat folds, the lens comes out, the birdie appears."""
    hands = ('open', 1, 33), ('point', 23, 30)
    return [Act(gloves=hands, head=(1, -1)),
            Act(gloves=(('open', 1, 29), ('fist', 23, 24)), head=(1, 1), pleats=2, eyes='shut'),
            Act(gloves=(('point', 1, 26), ('fist', 23, 14)), head=(1, 2), pleats=2, lens=3, eyes='shut'),
            Act(gloves=(('point', 1, 24), ('fist', 23, 10)), head=(1, 0), pleats=3, lens=7, eyes='wide', mouth='open'),
            Act(gloves=(('point', 1, 25), ('fist', 23, 11)), head=(1, 1), pleats=3, lens=5, mouth='open')]


def laughing(i):
    up = (0, 1, 2, 1)[i]
    return Act('glad', 'wide' if up else 'open', (1, 1 - up), hat=(0, 0, 1, 2)[i], tail=up - 1,
               gloves=(('open', 1, 29 - up), ('open', 23, 33 + up)))


def flinching(i, badly=False):
    hands = ('open', 1, 27 + i), ('open', 23, 31 - i)
    if badly:
        return Act('spun', 'gasp', (2 * i - 1, 3), pleats=1 + i, hood=.9,
                   gloves=(('limp', 1, 37 + i), ('limp', 23, 35 - i)))
    return Act('tight', 'gasp', (1, i), hat=3 - i, gloves=hands, tail=1 - 2 * i)


def slumped(i):
    """Her chin lies on her coil, the hat is flat, the gloves have dropped."""
    pic = Drawing().add(hood(.9), 16, 42 + i).add(coil((15, 40), -i))
    pic.add(face('shut', 'frown'), 5, 31 + i).add(hat(0), 14, 31 + i)
    return pic.add(glove('limp'), 1, 43).add(glove('limp', True), 22, 43).cut(*SIZE)


def cloth(lift=0, blow=0):
    """A conjurer's cloth over a hat and a hood. Pulled away, it gathers towards the upper right."""
    def at(x, y):
        return x + (28 - x) * blow, 2 + (y - 2) * (1 - lift)
    edge = ((8, 4), (8, 4), (22, 4), (22, 4), (23, 11), (27, 15), (27, 15), (29, 25), (27, 38), (29, 48), (29, 48),
            (23, 47), (19, 49), (14, 47), (8, 49), (1, 48), (1, 48), (3, 38), (1, 25), (3, 15), (3, 15), (7, 11))
    shape = blob(*(at(*point) for point in edge))
    pic = Drawing().form(shape, 'gloom', 2, 3)
    for fold in ((10, 14), (8, 28), (8, 46)), ((15, 20), (14, 34), (14, 46)), ((20, 14), (22, 28), (23, 46)):
        pic.fill(stroke([at(*point) for point in fold], .3, 1) & shape, 'gloom1')
    for x, y in ((14, 10), (18, 26), (10, 36), (19, 39), (6, 22))[:5 if lift < .5 else 1]:
        sx, sy = map(round, at(x, y))
        pic.fill({(sx, sy), (sx - 1, sy), (sx + 1, sy), (sx, sy - 1), (sx, sy + 1)} & shape, 'gold2')
        pic.fill({(sx, sy)} & shape, 'gold3')
    return pic.fill({(x, y) for x, y in shape if (x, y + 2) not in shape and y > at(0, 44)[1]}, 'gold2')


def appearing(i):
    """The cloth ducks, jumps off her, and is gone in a twinkle. The picture is two dots wider on each side."""
    act = (None, None, Act('shut', gloves=()), Act('shut', pleats=1, head=(0, 2), hood=.85, gloves=()),
           Act('shut', pleats=1, head=(0, 2), hood=.85), Act('wide', 'open', pleats=2, hood=.9),
           Act('wide', 'open', (0, -1), gloves=(('open', 1, 27), ('open', 23, 27))),
           Act('glad', 'open', gloves=(('open', 1, 29), ('open', 23, 29))), Act('sly', 'hiss'))[i]
    pic = Drawing().add(figure(act) if act else {}, 2, 0)
    if i < 6:
        pic.add(cloth(*((0, 0), (.03, 0), (.18, .05), (.42, .2), (.62, .5), (.8, .78))[i]), 2 - (i == 1), 0)
    elif i < 8:
        pic.fill(star(28, 5, 11 - i, 1.3), 'gold3')
    return pic.cut(SIZE[0] + 4, SIZE[1])


def reel(acts):
    return [figure(act).cut(*SIZE) for act in acts]


ASSETS = {f'npcs/orvessa/{name}': make for name, make in {
    'idle': still,
    'sad': lambda: still(eyes='sad', mouth='frown', head=(0, 2), pleats=2, hood=.9,
                         gloves=(('limp', 3, 36), ('limp', 21, 36))),
    'dark': lambda: shadowed(Act()),
    'cloth': lambda: cloth().cut(*SIZE),
    'appear': lambda: [appearing(i) for i in range(9)],
    'battle/idle': lambda: reel(map(swaying, range(12))),
    'dark/idle': lambda: [shadowed(swaying(i, 8)) for i in range(8)],
    'on/on': lambda: reel(taking_aim()),
    'off/off': lambda: reel(taking_aim()[::-1]),
    'laugh': lambda: reel(map(laughing, range(4))),
    'hurt': lambda: reel(map(flinching, range(2))),
    'badlyhurt': lambda: reel(flinching(i, True) for i in range(2)),
    'defeated': lambda: [slumped(i // 6) for i in range(12)],
}.items()}
