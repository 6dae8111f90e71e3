"""The Eternal Orvessa: a porcelain marionette of herself that an old film camera unreels.

Code puts her together. In dots of the actor: the camera stands at 38, 46, the body at 2, 23 and the head at -26, -33,
so that the mouth opens at 30, 37 of the head's picture and the heart beats below its chin, at 32, 58.
"""
import math
from dataclasses import dataclass
from curves import Drawing, blob, inset, polar, ring, rounded, spline, stroke, where
from effects_assets import canvas, glowing, star
from interface import HEART, twice
from shapes import box, dots_of, joined, limb, lines_of, oval, paired, poly, slid

OWNER = 'Pemblow'
MIDDLE = 31                         # of the head's picture


@dataclass(frozen=True)
class Look:
    turn: int = 0                   # dots that the face has turned to the left
    jaw: int = 0                    # how far it hangs
    lids: float = .3                # 0 wide open, 1 shut
    pupil: tuple = (-1, 0)
    beat: float = 0                 # of the hood's lamps and of the hands, 0 to 1
    hands: int = 0                  # how high the strings have drawn them
    cracks: int = 0
    tongue: int = 0


def hood(beat):
    """A proscenium: velvet in folds within a golden arch, with a row of lamps that chase each other."""
    half = [(8, 7), (20, 7.5), (28, 16), (30.4, 28), (26.6, 39), (16, 49.4), (3, 56)]
    edge = [(MIDDLE + x, y) for x, y in half] + [(MIDDLE - x, y) for x, y in half[::-1]]
    arch = blob(*edge)
    cloth = inset(arch, 4)
    pic = Drawing().form(arch, 'gold', 1, 2).fill(inset(arch, 3), 'gold0').fill(cloth, 'velvet2')
    for x, y in cloth:
        fold = math.degrees(math.atan2(abs(x - MIDDLE), 62 - y)) % 12
        pic[x, y] = 'velvet', 1 if fold < 3 else 3 if 6 < fold < 9 else 2
    pic.darken(cloth - inset(cloth)).fill(oval(MIDDLE + 1, 33, 19, 18) & cloth, 'velvet1')
    lamps = (19, 9.4), (25, 14.6), (28, 21.6), (28.4, 29), (26, 36), (21, 42.4), (14, 48.4)
    for k, (x, y) in enumerate(lamps):
        bulb = paired(oval(round(MIDDLE + x), round(y), 1, 1), MIDDLE)
        on = (k + round(beat * 6)) % 3 == 0
        pic.fill(bulb, 'gold3' if on else 'gold0')
        pic.fill(bulb & paired(star(round(MIDDLE + x), round(y), 1.5, 1), MIDDLE), 'white3' if on else 'ember2')
    return pic


def eye(pic, x, y, side, look):
    """Side is -1 for the left one. The outer corner is drawn up into a wing."""
    def at(*points):
        return [(x + side * u, y + v) for u, v in points]
    white = blob(*at((-5, 3), (-5, 3), (-2, -2.6), (3, -4), (6.6, -3.4), (6.6, -3.4), (5, 1.6), (1, 3.8)))
    paint = blob(*at((-5.5, 2), (-5.5, 2), (-2.5, -4.6), (3, -7), (9, -7), (9, -7), (6, 1)))
    pic.fill(paint, 'violet2').fill(where(paint, lambda px, py: (px, py - 1) not in paint), 'violet3')
    pic.fill({(px, py + 1) for px, py in white} | slid(white, side, 0), 'violet0')
    pic.fill(white, 'gold3').fill(where(white, lambda _, py: py > y + 1), 'gold2')
    px, py = x + look.pupil[0], y + look.pupil[1]
    pic.fill(oval(px, py, 2.6, 4) & white, 'ember2').fill(oval(px, py, .7, 3) & white, 'ink0')
    pic.fill({(px - 1, py)} & white, 'white3')
    lid = where(white, lambda u, v: v < y - 4 + 8.5 * look.lids - side * (u - x) * .22)
    pic.fill(lid, 'violet2' if look.lids > .5 else 'violet1')
    rest = white - lid
    lash = {(u, v - 1) for u, v in rest} - rest if rest else {(u, v) for u, v in white if (u, v + 1) not in white}
    pic.fill(lash | limb(at((6, -3.5 + 3 * look.lids), (9, -6 + 2 * look.lids)), .7), 'ink0')


def mask(look):
    """The face down to the upper lip, and the jaw that hangs behind it."""
    x = MIDDLE - look.turn
    skull = MIDDLE - look.turn / 2
    whole = blob((skull, 11), (skull + 12, 13), (skull + 18.4, 22), (skull + 18, 32), (x + 11, 42), (x, 47.6),
                 (x - 11, 42), (skull - 18, 32), (skull - 18.4, 22), (skull - 12, 13))

    def lip(u):
        return 39.4 - ((u - x) / 14) ** 2 * 7 + (abs(u - x) < 2)
    upper = where(whole, lambda u, v: v < lip(u) or abs(u - x) > 13)
    jaw = slid(whole - upper, 0, look.jaw)
    throat = joined(slid(whole - upper, 0, k) for k in range(-1, look.jaw + 1))
    pic = Drawing().fill(throat, 'velvet0')
    if look.jaw > 2:                                        # the projector's lamp is in her throat
        for size, colour in (1.15, 'velvet1'), (.85, 'red2'), (.6, 'gold2'), (.36, 'white3'):
            pic.fill(oval(x, 39 + look.jaw / 2, look.jaw * size, look.jaw * size * .7) & throat, colour)
    pic.form(slid(jaw, 0, 1), 'jade', 0, 2).form(upper, 'jade', 2, 3)
    pic.fill(where(upper, lambda u, v: (u, v + 1) not in upper and abs(u - x) < 13), 'pink1')
    pic.fill(where(slid(jaw, 0, 1), lambda u, v: (u, v - 2) not in jaw and abs(u - x) < 6), 'pink1')
    for side in -1, 1:
        fx = x + side * 7
        pic.form(poly([(fx - 1.6, lip(fx)), (fx + 1.6, lip(fx)), (fx - side * .4, lip(fx) + 6)]), 'white', 2, 0)
        pic.fill({(x + side * 2, 34), (x + side * 3, 33)}, 'jade0')
        hinge = round(skull + side * 15), 33
        pic.fill(oval(*hinge, 1.6, 1.6), 'gold1').fill(box(hinge[0] - 1, hinge[1] - 1, 2, 2), 'gold3')
        eye(pic, x + side * 9 + (side < 0) * (look.turn // 2), 26, side, look)
    pic.fill(poly([(x, 15.5), (x + 2.6, 20), (x, 24.5), (x - 2.6, 20)]), 'pink1').fill({(x - 1, 19), (x, 18)}, 'pink3')
    if look.tongue:
        root, fork = (x, 41), (x - 1, 41 + look.tongue)
        pic.fill(limb([root, fork], .8) | limb([(fork[0] - 2, fork[1] + 3), fork, (fork[0] + 2, fork[1] + 3)], .5),
                 'red2')
    cracks = ([(8, 12), (6, 15), (8, 17), (6, 19)], [(-17, 30), (-12, 32), (-10, 31), (-7, 34)],
              [(-9, 13), (-6, 16), (-7, 18)], [(10, 30), (8, 33), (9, 35)])
    for crack in cracks[:1 + look.cracks]:
        pic.fill(limb([(x + u, v) for u, v in crack], .5) & upper, 'jade0')
    return pic


def hat(x):
    """Hers, but it hasn't grown with the rest."""
    pic = Drawing().form(poly([(x - 8.5, .5), (x + 8.5, .5), (x + 7, 12), (x - 7, 12)]), 'violet', 2, 2)
    pic.darken(where(box(x - 8, 2, 17, 6), lambda _, y: y % 2 == 0)).dye(box(x - 7, 9, 15, 2), 'gold')
    pic.form(stroke([(x - 14, 10), (x - 9, 12.4), (x, 13), (x + 9, 12.4), (x + 14, 10)], 1), 'violet', 1, 1)
    return pic.add(lens(4), x, 7)


def lens(size):
    pic = Drawing().form(oval(0, 0, size, size), 'gold').fill(oval(0, 0, size - 1.6, size - 1.6), 'blue0')
    return pic.fill(oval(0, 0, size - 2.6, size - 2.6), 'blue2').fill({(-1, -1), (0, -1), (-1, 0)}, 'white3')


def hand(x, y, side, curl):
    """A jointed glove that hangs from its wrist at x, y and plays on strings that aren't there."""
    def at(*points):
        return [(x + side * u, y + v) for u, v in points]
    pic = Drawing()
    for k, (u, far) in enumerate(((4, 8), (1.4, 10.5), (-1.4, 11), (-3.6, 8))):
        bend = math.sin(curl * 2 * math.pi + k * 1.3)
        pic.form(limb(at((u * .7, 5), (u * 1.5, 4 + far * .55), (u * 1.7 - .6, 4.5 + far + bend)), 1.35, .9), 'white',
                 2, 0)
    palm = oval(x, y + 4, 3.6, 3.2)
    pic.fill(palm, 'white3').fill(where(palm, lambda u, v: (u + 1, v) not in palm), 'white1')
    pic.fill({(x - 1, y + 4), (x - 1, y + 5), (x + 1, y + 4), (x + 1, y + 5)}, 'white1')
    return pic.form(rounded(x - 4, y - 2, 9, 3), 'violet')


def string(x, y):
    """It comes out of the dark."""
    return {(x, v): ('grey', 2 if v > y * .7 else 1 if v > y * .35 else 0) for v in range(y) if v > 8 or v % 2}


def head(**how):
    look, pic = Look(**how), Drawing()
    sway = round(1.4 * math.sin(look.beat * 2 * math.pi))
    left, right = (9, 55 + sway - look.hands), (71, 42 - sway - look.hands)
    pic.add(string(*right)).add(string(*left)).add(hood(look.beat)).add(mask(look)).add(hat(MIDDLE - look.turn // 2))
    return pic.add(hand(*left, -1, look.beat)).add(hand(*right, 1, look.beat + .5)).cut(82, 75)


# ---- film

def strip(pic, line, half, ramps, roll=0, pitch=9):
    """Film along a line: its half width at 0 to 1 of the way, holes on both sides, and lit frames in these ramps."""
    marks, far = [], 0
    for a, b in zip(line, line[1:]):
        marks.append((*a, far, math.atan2(b[1] - a[1], b[0] - a[0])))
        far += math.dist(a, b)
    band = joined(oval(x, y, half(s / far), half(s / far)) for x, y, s, _ in marks)
    pic.form(band, 'gloom', 0, 0)
    for u, v in sorted(band):
        x, y, s, angle = min(marks, key=lambda mark: math.hypot(mark[0] - u, mark[1] - v))
        along = s + (u - x) * math.cos(angle) + (v - y) * math.sin(angle) + roll
        across, wide = (v - y) * math.cos(angle) - (u - x) * math.sin(angle), half(s / far)
        if abs(across) < wide * .5:
            pic[u, v] = (ramps[int(along // pitch) % len(ramps)], 3 if across > 0 else 2) if along % pitch > 1.6 \
                else ('gloom', 1)
        elif wide * .5 + .9 < abs(across) < wide - .1 and along % 3 < 1.3:
            pic[u, v] = 'violet', 3
    return pic


def plume(i):
    """Spent film streams from behind the hood. The picture lies over the head's, 42 dots to the right and 6 down."""
    def wave(k):
        return 1.8 * math.sin(i * math.pi / 3 - k * 1.3) * min(1, k / 2)
    way = (12, 12), (21, 8), (31, 9), (41, 16), (50, 17), (57, 11)
    line = spline([(x, y + wave(k)) for k, (x, y) in enumerate(way)], steps=12)
    pic = strip(Drawing(), line, lambda t: 5.4 - 2.6 * t * t, ('ice', 'pink', 'jade'), -i * 4.5)
    behind = slid(set(hood(0)), -42, -6)
    return Drawing({dot: colour for dot, colour in pic.items() if dot not in behind}).cut(63, 26)


def body():
    """From under the heart down into the camera's lens, along the way that the sparks run."""
    line = spline([(7, 6), (6.8, 15), (10, 23), (18, 23), (25, 17), (31, 18), (34, 25), (37, 32)], steps=12)
    pic = Drawing()
    strip(pic, line, lambda t: 6 - 3.9 * t ** 1.6, ('jade',), 3, 7)
    return pic.cut(40, 36)


def heart():
    """A ruby in a golden setting. It hangs low in its picture, clear of the hood."""
    stone = dots_of(lines_of(HEART), 2, 2)
    pic = Drawing().form(stone | joined(slid(stone, *way) for way in ((1, 0), (-1, 0), (0, 1), (0, -1))), 'gold')
    pic.fill(stone, 'red2').fill(where(stone, lambda x, y: x + y > 19), 'red1')
    pic.fill(poly([(5, 6), (14, 6), (9.5, 12)]), 'red3')
    return pic.fill({(4, 4), (5, 3), (4, 5), (5, 4)}, 'white3').cut(20, 28, 0, 10)


def heart_back():
    """What shows behind the heart when it draws together."""
    return Drawing().form(dots_of(lines_of(HEART), 1, 2) & box(1, 0, 16, 18), 'velvet', 0, 2).cut(18, 28, 0, 10)


# ---- the camera

def camera(legs=12):
    """Mahogany and brass, looking left. Its lens is at 2, 10, the reel's axle at 18, -6 and the crank's at 37, 8."""
    pic, floor = Drawing(), 18 + legs
    for top, foot, ramp in (22, 23, 'dark'), (19, 10, 'brown'), (25, 34, 'brown'):
        pic.form(limb([(top, 19), (foot, floor - 1)], 1.2, .9), ramp, 0, 1).fill(box(foot - 1, floor - 1, 3, 2), 'gold2')
    pic.form(box(17, 18, 11, 3), 'gold').form(box(33, 6, 4, 4), 'coal').form(rounded(12, 1, 22, 17), 'brown', 1, 2)
    pic.fill(box(16, 5, 14, 9), 'brown1').fill(box(17, 6, 13, 8), 'brown2').add(lens(3), 23, 10)
    pic.fill(paired({(13, 2), (14, 2), (13, 3), (13, 15), (13, 16), (14, 16)}, 22.5), 'gold2')
    pic.form(poly([(4.5, 6), (11.5, 2.5), (11.5, 16.5), (4.5, 14)]), 'red', 0, 1)
    pic.darken(where(box(5, 2, 7, 15), lambda x, _: x % 2 == 0))
    return pic.form(rounded(1, 5, 4, 11), 'gold').fill(box(1, 7, 1, 7), 'ice3')


def reel(size=12):
    pic = Drawing().form(oval(0, 0, size, size), 'white', 1, 2).fill(ring(0, 0, size - 2), 'white1')
    for k in range(5):
        hole = oval(*polar(0, 0, size * .54, k * 72 - 90), size * .2, size * .2)
        pic.fill(hole, 'gloom1').fill(where(hole, lambda x, y: (x, y - 1) not in hole), 'gloom0')
    return pic.form(oval(0, 0, size * .14, size * .14), 'gold')


def crank():
    """Its axle is in the middle of the picture: code flattens and flips it to make it turn."""
    return Drawing().form(box(2, 7, 2, 7), 'gold', 0, 1).form(rounded(2, 12, 6, 3), 'red').cut(9, 16)


def camera_at_rest():
    """As it stands in the theatre, on longer legs."""
    pic = Drawing().add(camera(21), 1, 16).add(reel(9), 19, 10)
    pic.form(limb([(38, 24), (38, 30)], .9), 'gold', 0, 1).form(rounded(37, 30, 4, 3), 'red')
    return twice(pic.cut(42, 56))


def talking(i):
    return head(jaw=(0, 3, 6, 4, 1, 5)[i], beat=i / 6, lids=.2)


TURN = [dict(turn=1, pupil=(-2, 0), lids=.6), dict(turn=2, pupil=(-2, 0), lids=.4, hands=2),
        dict(turn=4, pupil=(-2, 1), lids=.1, hands=4), dict(turn=4, pupil=(-2, 1), lids=.2, hands=3, tongue=5)]
GAPE = [dict(lids=.6), dict(jaw=3, lids=.3, hands=1), dict(jaw=6, lids=.1, hands=3), dict(jaw=9, lids=0, hands=6),
        dict(jaw=8, lids=0, hands=5)]
STARE = [dict(lids=.6), dict(lids=1), dict(lids=1), dict(lids=.4, pupil=(0, 0)), dict(lids=0, pupil=(0, 0), jaw=1)]
PAIN = [dict(lids=1, jaw=7, cracks=3, turn=-2, hands=7), dict(lids=1, jaw=5, cracks=3, turn=1, hands=4),
        dict(lids=.7, jaw=4, cracks=3, turn=-1, hands=-2), dict(lids=.55, jaw=3, cracks=3, pupil=(0, 1), hands=-1)]


def heads(looks):
    return lambda: [head(**look) for look in looks]


ASSETS = {f'npcs/eternal_orvessa/{name}': make for name, make in {
    'head': heads([dict(beat=i / 12 % 1, tongue={8: 3, 9: 6, 10: 4}.get(i, 0), lids={19: .6, 20: 1, 21: .6}.get(i, .3))
                   for i in range(24)]),
    'head/talk': lambda: [talking(i) for i in range(6)],
    'head/looks': heads(TURN),
    'head/normalize': heads(TURN[::-1]),
    'head/open_mouth': heads(GAPE),
    'head/close_mouth': heads(GAPE[::-1]),
    'head/check': heads(STARE),
    'head/hurt': heads(PAIN),
    'headFrames': lambda: [plume(i) for i in range(6)],
    'body': body,
    'body_effect_1': lambda: canvas(glowing(star(0, 0, 4.4, 1.5), 'gold', 1), 9, 9),
    'body_effect_2': lambda: canvas(glowing(star(0, 0, 2.4, 1.1), 'ice', 1), 5, 5),
    'heart': heart,
    'heart_b': heart_back,
    'camera_base': lambda: camera().cut(38, 32),
    'camera_rot': lambda: reel().cut(27, 27, 13, 13),
    'camera_handle_1': lambda: Drawing().form(rounded(1, 5, 6, 6), 'gold').cut(8, 16),
    'camera_handle_2': crank,
}.items()} | {'other/orvessa_camera_static': camera_at_rest}
