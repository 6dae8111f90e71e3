"""The engine's own creatures: who walks through the menus, and who turns up when something breaks."""
import math
from dataclasses import replace
from PIL import Image
from figure import Person, Pose, draw
from interface import layers, twice
from letters import write as jot
from palette import rgb
from poses import POSES, walk
from shapes import Picture, box, limb, oval, poly, rows, shade

# Tollick, a turnip who is on his way somewhere.
TOLLICK = Person(
    size=(36, 35), head='''
front             side
....gg.....gg.... ...gg....gg......
.....gg.g.gg..... ....gg.g.gg......
......ggggg...... .....gggggg......
.......ggg....... ......ggg........
.....ppppppp..... ....ppppppp......
...ppppppppppp... ..ppppppppppp....
..ppppppppppppp.. .ppppppppppppp...
..wpppwpppwpppw.. .wppwpppwppppw...
..wwwwwwwwwwwww.. .wwwwwwwwwwwww...
..wwwwwwwwwwwww.. .wwwwwwwwwwwww...
..wwwwwwwwwwwww.. .wwwwwwwwwwwww...
...wwwwwwwwwww... ..wwwwwwwwwww....
....wwwwwwwww.... ...wwwwwwwww.....
.....wwwwwww..... ....wwwwwww......
''', body='''
front     side
.bwwwwwb. .bbwww.
.bbbbbbb. .bbbbb.
.bbbybbb. .bbbbb.
.bbbbbbb. .bbbbb.
.bbbbbbb. .bbbbb.
''', key=dict(g='green', p='pink', w='cream', b='teal', y='gold3'), behind=dict(y='b'), cheek=('pink', 2),
    eyes=(3, -5), eye_side=4, skin='cream', sleeve='cream', trousers='teal', neck=11, hips=6, stance=2, leg=1.3,
    shoulders=4, arm=5)
LOW = 34                                                    # the ground's row in his pictures


def tollick(pose, flip=False):
    return draw(TOLLICK, pose, flip).image(*TOLLICK.size)


def wave():
    """He sees you, lifts a hand, waves it three times and lets it fall."""
    hands = (1, 7), (5, 4), (5, -1), (4, -6), (6, -5), (4, -6), (2, -6), (4, -6), (6, -5), (4, -6), (2, -6), (5, -1), (5, 4), (1, 7)
    return [tollick(Pose('front', 'happy' if 2 < i < 12 else 'plain', hands=(hand, (1, 7)))) for i, hand in enumerate(hands)]


def sleep(i):
    image = tollick(replace(POSES['sit'], face='closed', hip=(0, 4 + i % 2)))
    for n in range(i):
        dots = {(x, y) for x, y in ((0, 0), (1, 0), (2, 0), (1, 1), (0, 2), (1, 2), (2, 2))}
        for x, y in dots:
            image.putpixel((27 + 2 * n + x, 9 - 4 * n + y), rgb('sky'))
    return image


def stone():
    pic = draw(TOLLICK, Pose('front', 'shock', hands=((5, -2), (4, 3))))
    return Picture({dot: ('grey', level) for dot, (_, level) in pic.items()}).image(*TOLLICK.size)


def flip():
    """A somersault: down, up, once round and down again."""
    crouch = tollick(Pose('back', hip=(0, 2), hands=((2, 5), (2, 5))))
    still = draw(TOLLICK, Pose('back', hands=((4, -4), (4, -4)))).image()
    side = max(still.size)
    square = Image.new('RGBA', (side, side))
    square.paste(still, ((side - still.width) // 2, (side - still.height) // 2))
    frames = [crouch]
    for turn, up in (0, 3), (90, 5), (180, 6), (270, 5), (0, 2):
        image = Image.new('RGBA', TOLLICK.size)
        turned = square.rotate(turn)
        image.paste(turned, ((36 - side) // 2, max(0, LOW - side - up + 2)))
        frames.append(image)
    return frames


# ---- the error screen

def banana(i):
    """It slipped. It sways, kicks, and is not sure how this could happen."""
    tilt = (0, 8, 14, 8, 0, -8, -8)[i]
    pic = Picture()

    def turned(points):
        angle = math.radians(tilt)
        return [(x * math.cos(angle) - y * math.sin(angle), y * math.cos(angle) + x * math.sin(angle)) for x, y in points]

    kick = (0, 2, 4, 2, 0, 1, 1)[i]
    for side in -1, 1:
        foot = side * 6 + (kick if side > 0 else 0), -kick * (side > 0)
        pic.put(shade(limb([(side * 3, -9), (side * 5, -4), foot], 1.2), 'coal', 0))
        pic.put(shade(rows(foot[0] + side, foot[1] - 1, [2, 2.5]), 'red', 0))
    arc = turned([(7, -43), (1, -38), (-4, -29), (-3, -18), (3, -9)])
    pic.put(shade(limb(arc, 4.5, 6.5), 'gold', 2, 3))
    pic.put(shade(limb(turned([(8, -48), (7, -43)]), 1.4, 2.2), 'brown', 0, 1))
    for side in -1, 1:
        (x, y), = turned([(side * 3.4 - 3.5, -25)])
        pic.put(shade(oval(round(x), round(y), 1, 2), 'white', 0, 0), False)
        pic.put(shade(box(round(x), round(y) - (i in (2, 3)), 1, 2), 'ink', 0, 0), False)
        (x, y), = turned([(side * 6 - 3, -21)])
        pic.put(shade(box(round(x) - 1, round(y), 2, 1), 'pink', 0, 0), False)
        (x, y), (u, v) = turned([(side * 8 - 2, -17), (side * 13 - 1, -21 - side * kick)])
        pic.put(shade(limb([(x, y), (u, v)], 1), 'coal', 0, 0))
    (x, y), = turned([(-3, -19)])
    pic.put(shade(oval(round(x), round(y), 1, 1), 'dark', 0, 0), False)
    return pic.outlined().image(44, 54)


def glintrover():
    """A small hound that carries its lamp behind it and is first to find whatever is wrong. Its nose points."""
    pic = Picture()

    def put(shape, ramp, light=1, dark=1, edge=True):
        pic.put(shade(shape, ramp, light, dark), edge)

    put(limb([(30, 25), (38, 20), (39, 11), (35, 7)], 1.5, 1), 'blue')
    put(oval(34, 8, 4, 4), 'gold', 2, 1)
    put(box(33, 6, 2, 2), 'white', 3, 0, False)
    for x in 16, 29:
        put(limb([(x, 26), (x + 1, 36)], 2), 'blue', 0, 2)
    put(limb([(14, 25), (28, 25)], 7, 6), 'blue', 2, 3)
    for x in 12, 25:
        put(limb([(x, 27), (x - 1, 36)], 2.2), 'blue', 0, 1)
        put(rows(x - 2, 35, [2.5, 3]), 'white', 0, 1)
    put(limb([(17, 22), (13, 14)], 5), 'blue', 1, 1)
    put(limb([(13, 12), (4, 5)], 6.5, 2.8), 'blue', 2, 2)
    put(oval(2, 3, 1.5, 1.5), 'ink', 0, 0)
    put(limb([(17, 9), (21, 15), (19, 20)], 2.4, 3), 'violet', 1, 1)
    put(box(10, 7, 2, 3), 'ink', 0, 0, False)
    put(limb([(11, 20), (19, 23)], 1.4), 'red', 0, 0)
    put(oval(12, 24, 1.4, 1.4), 'gold', 1, 0)
    return pic.outlined().image()


def card():
    """Dapplin Fopple, a playing card who fell out of his pack and kept the hat."""
    pic = Picture()

    def put(shape, ramp, light=1, dark=1, edge=True):
        pic.put(shade(shape, ramp, light, dark), edge)

    for side in -1, 1:
        put(limb([(side * 9, -26), (side * 10, -6)], 2), 'violet' if side < 0 else 'teal', 0, 1)
        put(rows(side * 12, -6, [3, 4, 4.5, 4.5]), 'gold', 1, 1)
        put(limb([(side * 21, -56), (side * 29, -46), (side * 24, -36)], 2), 'teal' if side < 0 else 'violet', 0, 1)
        put(oval(side * 24, -35, 2.4, 2.4), 'white', 0, 1)
    put(rows(0, -78, [19, 20] + [21] * 54 + [20, 19]), 'white', 0, 2)
    frame = rows(0, -75, [17] * 52) - rows(0, -74, [16] * 50)
    put(frame, 'red', 0, 0, False)
    for side in -1, 1:                                      # the suit in two corners, one upside down
        y = -70 if side < 0 else -30
        put(rows(side * 12, y - 2, [0, 1, 2, 1, 0]), 'red', 0, 0, False)
    put(oval(0, -53, 10, 9), 'cream', 0, 1)
    for side in -1, 1:
        put(box(side * 4 - (side > 0), -56, 2, 4), 'ink', 0, 0, False)
        put(poly([(side * 4 - 2, -50), (side * 4 + 2, -50), (side * 4, -46)]), 'teal' if side < 0 else 'violet', 0, 0, False)
    put(limb([(-3, -47), (0, -46), (4, -48)], .5), 'dark', 0, 0, False)
    put(oval(0, -51, 1, 1), 'red', 0, 0, False)
    put(set().union(*(oval(x, -43 + abs(x) % 2, 3, 2.4) for x in range(-10, 11, 5))), 'gold', 1, 1)
    for side in -1, 1:                                      # a cap with two horns and a bell on each
        put(limb([(side * 3, -66), (side * 13, -78), (side * 23, -70)], 5, 2), 'violet' if side > 0 else 'teal', 2, 2)
        put(oval(side * 24, -67, 2, 2), 'gold', 1, 1)
    put(rows(0, -64, [9, 10, 10]), 'gold', 1, 1)
    return pic.outlined().image()


# ---- small things

ASSETS = {
    'vantora/tollick/stone': lambda: [stone()],
    'vantora/tollick/sleep': lambda: [sleep(i) for i in range(4)],
    'vantora/tollick/wave': wave,
    'vantora/tollick/up_flip': flip,
    'vantora/banana': lambda: [banana(i) for i in range(7)],
    'vantora/glintrover': glintrover,
    'vantora/glintrovertext': lambda: twice(layers((jot('Found one!'), 'white'))),
    'vantora/dapplin_fopple': card,
}
for way, view, mirrored in ('down', 'front', False), ('up', 'back', False), ('right', 'side', False), ('left', 'side', True):
    ASSETS[f'vantora/tollick/walk/{way}'] = lambda view=view, mirrored=mirrored: [
        tollick(walk(view, i), mirrored) for i in range(4)]
