"""Pemblow's side battles: the Bookworm, the Scribblor, Rizzle C., the SuperStars and Dapplin, with their bullets."""
import math
from functools import partial
from effects_assets import canvas, film, star
from interface import layers
from letters import write
from shapes import Picture, box, curve, joined, limb, line, oval, paired, poly, put, rows, shift, slid, thing

OWNER = 'Pemblow'


def around(x, y, far, angle):
    """The point so far from x, y; 0 is up, and the angle runs clockwise."""
    return x + far * math.sin(angle), y - far * math.cos(angle)


# ---- the Bookworm: a head and segments that the game stacks over the book it came out of

def open_book():
    pages = paired(poly([(-.5, -5), (4, -8), (8.5, -7), (8.5, -2), (-.5, -1)]), -.5)
    return thing((rows(-.5, -3, [9, 9, 9]), 'red', 0, 1), (pages, 'cream', 0, 1)).image(20, 36)


def segment():
    """White, for the game to tint. It is twice as high as the segments stand apart, and the next one covers its foot."""
    body = oval(-.5, -8, 4.6, 6)
    return thing((body, 'white3'), (body - slid(body, -2, -1), 'white2'), (rows(-.5, -10, [2, 2]), 'white2')).image(12, 16)


def bookworm_head():
    lenses = oval(-6, -10, 3, 3), oval(2, -10, 3, 3)
    return thing(
        (oval(-.5, -8.5, 9, 7.5), 'moss', 2, 2), (rows(0, -18, [6, 6, 7]), 'coal', 0, 1),
        (poly([(-11, -20), (0, -23.5), (11, -20), (0, -16.5)]), 'coal'),
        (line((0, -20), (9, -19), (9, -15)) | box(9, -15, 2, 3), 'gold2'),
        (joined(oval(x, -10, 4, 4) for x in (-6, 2)), 'brown1'), (joined(lenses), 'white3'),
        (box(-7, -11, 2, 3) | box(1, -11, 2, 3), 'ink0'), (line((-4, -4), (-3, -3), (0, -3), (1, -4)), 'moss0'),
        (box(-2, -2, 2, 1), 'white3'), (box(5, -5, 2, 1), 'pink2')).image(24, 25)


def apple():
    return thing((oval(-3, -6.5, 3.5, 5) | oval(2, -6.5, 3.5, 5), 'red', 1, 2), (line((-1, -11), (-1, -14)), 'brown2'),
                 (limb([(1, -13), (4, -14)], .9), 'green3'), (box(-5, -9, 1, 3), 'white3')).image(16, 16)


def snake(head):
    """It crawls in all directions without turning, so it looks at you. Its cell is square, as what hurts is a corner."""
    pic = put(Picture(), (rows(-.5, -15, [5, 7, 7] + [8] * 10 + [7, 7, 5]), 'moss', 1, 2))
    if not head:
        return put(pic, (joined(box(-5, y, wide, 1) for y, wide in ((-11, 9), (-8, 7), (-5, 9))), 'moss1')).image(16, 16)
    return put(pic, (paired(oval(3, -10, 3, 3), -.5), 'brown1'), (paired(oval(3, -10, 2, 2), -.5), 'white3'),
               (paired(box(2, -10, 2, 2), -.5), 'ink0'), (rows(-.5, -5, [3, 3, 2]), 'red0'),
               (box(-2, -5, 3, 1), 'white3')).image(16, 16)


# ---- the Scribblor, a newt with pencils in its back, a rubber on its tail and its temper on its head

def pencil(start, tip, ramp, thick=1.8):
    cone = tuple(b + (a - b) * 4.5 / math.dist(start, tip) for a, b in zip(start, tip))
    return (limb([cone, tip], thick, .5), 'cream2'), (limb([start, cone], thick) - limb([cone, tip], thick, .5),
                                                      ramp), (oval(*tip, .6, .6), ramp + '1')


def fire(x, y, size, i):
    lick = (0, 1, 0, -1)[i % 4] * size / 3
    return [(limb([(x, y + size * (1 - part)), (x - lick * part / 2, y - size * part), (x + lick, y - size * 2.2 * part)],
                  size * part, .5), colour)
            for part, colour in ((1, 'red3'), (.7, 'gold2'), (.4, 'gold3'))]


def scribblor(mood, i):
    low = (0, 0, 1, 1)[i % 4] + 2 * (mood == 'spared')
    lean = dict(angry=-1, hurt=3).get(mood, 0)
    bristle = dict(angry=2, hurt=1, spared=-2).get(mood, 0)
    pic = put(Picture(), (limb(curve((6, -7), (19, -4), (17, -15)), 4, 2), 'violet', 1, 1),
              (rows(17, -21, [1, 2, 2, 2]), 'pink'), (rows(17, -17, [2, 2]), 'white'))
    for angle, long, ramp in (.16, 26, 'blue'), (.46, 25, 'gold'), (.76, 20, 'green'):
        put(pic, *pencil((3, -12), around(3, -14 + low, long + bristle, angle), ramp))
    put(pic, (rows(-8, -4, [2, 3, 4, 4]), 'violet', 0, 2), (oval(1, -11 + low / 2, 9, 9), 'violet', 1, 2),
        (oval(-4, -9, 4, 6), 'cream', 0, 1),
        (oval(5, -5, 4, 3) | rows(3, -2, [4, 5]), 'violet'),
        (box(5, -14, 2, 2) | box(12, -8, 2, 2) | box(5, -7, 2, 2), 'gold2'),
        *pencil((-2, -7 + low), (-18, -11 + low), 'red', 1.4),
        (limb([(0, -13 + low), (-5, -9 + low)], 1.8), 'violet'))
    head = put(Picture(), (oval(-7, -23, 10, 7) | oval(-12, -30, 3, 3) | oval(-3, -30, 3.4, 3.4), 'violet', 1, 2),
               (box(-3, -22, 3, 2), 'gold2'))
    eyes = (-12, -30), (-3, -30)
    if mood in ('hurt', 'spared'):
        lid = ((-2, -2), (1, 0), (-2, 1)) if mood == 'hurt' else ((-2, 1), (-1, -1), (1, -1), (2, 1))
        put(head, (joined(slid(line(*lid), *eye) for eye in eyes), 'violet0'))
    else:
        put(head, (joined(oval(*eye, 2, 2) for eye in eyes), 'white3'),
            (joined(box(x - 2, y - 1, 2, 3) for x, y in eyes), 'ink0'))
    if mood == 'angry':
        put(head, (line((-15, -34), (-10, -31)) | line((-6, -31), (0, -34)), 'violet0'), (oval(-11, -21, 5, 3), 'violet0'),
            (oval(-12, -20, 2 + i % 2, 1 + i % 2), 'gold2'), ({(-13, -24), (-13, -23), (-8, -24), (-8, -23)}, 'white3'))
    elif mood == 'hurt':
        put(head, (line((-15, -21), (-13, -22), (-11, -20), (-9, -22), (-7, -20)), 'violet0'))
    else:
        put(head, (line((-16, -22), (-13, -20), (-8, -20), (-6, -22)), 'violet0'), ({(-12, -19), (-9, -19)}, 'white3'))
    blaze = put(Picture(), *fire(lean - 7, low - 34, dict(angry=5.2, hurt=3, spared=3.4).get(mood, 4.6), i))
    return Picture(blaze | pic.put(shift(head, lean, low)).outlined()).image(44, 46)


def flame(i):
    """Its hot heart is in the corner that hurts."""
    tongues = joined(limb([(2.5, 2.5), (6, y)], 1.6, .5) for y in ((1, 5), (3, 6), (0, 4))[i])
    return canvas(put(Picture(), (tongues, 'red3'), (oval(2, 2, 2.4, 2.4), 'gold2'), (box(1, 1, 3, 3), 'gold3'),
                      (box(1, 1, 2, 2), 'white3')), 7, 7, 0, 0)


def falling_pencils(i):
    """A bundle, since all of its width hurts."""
    parts = (part for n, ramp in enumerate(('ice', 'gold', 'pink'))
             for part in pencil((5 * n - 5, -14), (5 * n - 5, -((n + i) % 2)), ramp, 2.2))
    return put(Picture(), *parts, (box(-7, -11, 15, 2), 'white3')).image(16, 16)


def doodle(i):
    """A figure in chalk, whose lines won't hold still. Its scribbled frock is what hurts."""
    wobble = (0, 1, -1)[i]
    frock = poly([(-3, -20), (3, -20), (8.5, -3), (-8.5, -3)])
    face = oval(0, -25, 4.6, 4.4)
    return put(Picture(), (frock, 'gold2'), ({(x, y) for x, y in frock if (x + y + i) % 3}, 'gold3'),
               (face - oval(0, -25, 3.6, 3.4) | {(-2, -26), (2, -26), (-1, -23), (0, -23), (1, -23)}, 'white3'),
               (line((-2, -19), (-7, -22 + 2 * wobble)) | line((2, -19), (7, -22 - 2 * wobble))
                | paired(line((3, -3), (3, 0), (6, 0)))
                | line((-2, -30), (-3 + wobble, -31)) | line((1, -30), (2 + wobble, -31)), 'white3')).image(16, 32)


def growl(i):
    """A scribble with teeth."""
    knot = [(20 + k * .42 - 14 + 5 * math.cos(k * .9 + i * 2),
             9 + (5 + math.sin(k * .37 + i) * 2) * math.sin(k * .9 + i * 2)) for k in range(42)]
    return layers((line(*knot), 'ink'), (slid(write('!!'), 33, 5 + i % 2), 'red'), size=(38, 18))


def purr(i):
    """The same line, calmed down, and where it leads."""
    loops = [(2 + k * .3 + 2.6 * math.sin(k * .4), 10 + 3.4 * math.cos(k * .4) + math.sin(k * .1 + i * 1.6))
             for k in range(66)]
    heart = paired(oval(33, 6, 2.4, 2.4), 30.5) | rows(30.5, 8, [4.5, 3.5, 2.5, 1.5, .5])
    return layers((line(*loops), 'ink'), (slid(heart, 0, i // 2), 'red'), size=(38, 18))


# ---- Rizzle C., a cockerel in a tailcoat, who has never needed his microphone

def rizzle(low=0, plume=0, hands=((-15, -47), (11, -32)), beak=0, happy=False):
    pic = Picture()
    for n, (bend, tip) in enumerate((((13, -82), (22, -62)), ((23, -66), (23, -46)), ((26, -50), (22, -33)),
                                     ((23, -36), (18, -22)))):
        put(pic, (limb(curve((5, -30), bend, (tip[0], tip[1] + plume)), 4.4, 1.6), ('teal', 'blue')[n % 2], 1, 2))
    for x in -5, 4:
        put(pic, (limb([(x, -20), (x + 1, -11), (x, -3)], 1.3), 'gold', 0, 1),
            (limb([(x - 6, -2), (x + 3, -2)], 1.2), 'gold'),
            (rows(x, -7, [1.5, 2, 2, 2.5]), 'white'), (oval(x, -22 + low, 4, 5), 'white', 0, 2))
    body = put(Picture(), (poly([(3, -36), (11, -34), (16, -15), (8, -20)]), 'violet'),
               (oval(-1, -38, 11, 14), 'violet', 1, 3),
               (oval(-6, -39, 6, 11), 'gold', 1, 1), ({(-8, y) for y in (-41, -37, -33)}, 'brown0'),
               (line((1, -49), (0, -40), (-2, -29)), 'violet3'))
    head = put(Picture(), (joined(limb([(-4, -68), tip], 2, 2.6) for tip in ((-11, -75), (-5, -78), (2, -77), (6, -71))),
                           'red', 1, 1),
               (oval(-4, -63, 8, 7) | poly([(-10, -60), (4, -62), (7, -49), (2, -51), (-1, -47), (-5, -50), (-10, -48)]),
                'white', 2, 2),
               (limb([(-11, -57), (-11, -53 + beak)], 1.4, 2.4), 'red'),
               (poly([(-10, -61), (-17, -59 + beak * 1.6), (-10, -57)]), 'gold1'),
               (poly([(-9, -66), (-15, -65 - beak), (-20, -61 - beak), (-9, -60)]), 'gold'), (box(-4, -60, 3, 1), 'pink2'),
               (paired(poly([(-6.5, -48), (0, -52), (0, -44)]), -6), 'red'), (oval(-6, -48, 1, 1), 'red1'))
    put(head, *([(line((-8, -64), (-7, -66), (-5, -66), (-4, -64)), 'ink0')] if happy else
                [(box(-7, -66, 2, 4), 'ink0'), (line((-9, -67), (-4, -69), (-2, -68)), 'coal1')]))
    (fx, fy), (nx, ny) = hands
    put(pic, (limb(curve((-7, -44 + low), (fx, max(fy, -38) + low), (fx, fy + low)), 2.6, 2), 'violet', 0, 2))
    pic.put(shift(body, 0, low)).put(shift(head, happy, low))
    put(pic, (limb(curve((5, -46 + low), (16, min(ny, -42) + low), (nx, ny + low)), 3, 2.2), 'violet'),
        (oval(nx, ny + low, 2.8, 2.6), 'white'),
        (limb([(fx, fy + low + 4), (fx - 2, fy + low - 5)], .9), 'coal'),
        (oval(fx - 2, fy + low - 7, 2.4, 3), 'grey', 1, 1),
        (box(fx - 4, fy + low - 7, 5, 1), 'coal1'), (oval(fx, fy + low, 2.8, 2.6), 'white'))
    return pic.outlined().image(53, 84)


STRUT = (0, 0), (0, 1), (1, 2), (2, 2), (1, 0), (0, -1)       # how low he is, and his plumes, which follow late


# ---- the SuperStar, and its one fan

def superstar(mood='idle', squash=0, tilt=0):
    middle = -24 + squash
    tips = [around(0, middle, 19 - (squash if n == 0 else 0), n * math.pi * .4 + tilt) for n in range(5)]
    pic = put(Picture(), (joined(limb([(0, middle), tip], 10, 1.8) for tip in tips), 'gold', 2, 3))
    for x in -10, 10:
        put(pic, (rows(x, -11, [3, 3, 3, 3, 3]) | rows(x + x // 8, -6, [4, 5, 5]), 'pink'),
            (rows(x + x // 8, -3, [5, 5, 5]), 'white'))
    if mood == 'idle':
        face = [(paired(rows(5, -4, [4, 4, 4, 3, 2])) | box(-10, -4, 21, 1), 'violet0'),
                (line((-7, -1), (-5, -3)) | line((3, -1), (5, -3)), 'pink2'),
                (rows(0, 3, [4, 4, 3]) | {(5, 2)}, 'brown0'), (box(-3, 3, 7, 2), 'white3')]
    elif mood == 'hurt':
        face = [(paired(line((6, -4), (3, -2), (6, 0))), 'brown0'), (oval(0, 4, 2, 2), 'brown0'),
                (slid(rows(-4, 0, [3, 3, 2]) | rows(4, -2, [3, 3, 2]) | box(-1, 0, 3, 1), 3, -11), 'violet0')]
    else:
        face = [(paired(oval(4, -2, 1, 2)), 'ink0'), ({(-5, -3), (3, -3)}, 'white3'), (paired(box(6, 1, 3, 2)), 'red3'),
                (line((-2, 3), (-1, 4), (1, 4), (2, 3)), 'brown0')]
    return put(pic, *((slid(shape, 0, middle), colour) for shape, colour in face)).outlined().image(48, 48)


def dapplin():
    """A paper fan, with a sign."""
    pleats = [limb([(0, -10), around(0, -10, 16 - 5 * angle * angle, angle)], .8, 2.6)
              for angle in (-.68, .68, -.33, .33, 0)]
    return thing(
        (box(9, -40, 1, 31), 'brown2'), (box(-6, -53, 17, 14), 'white', 1, 1), (star(2, -45.6, 6.6, 2.8, 5), 'gold2'),
        (paired(line((1, -9), (3, -3))), 'tan2'), (paired(rows(4, -2, [1.5, 2])), 'red'),
        (line((1, -10), (8, -11)) | line((-1, -10), (-6, -8)), 'tan2'),
        *((pleat, colour) for pleat, colour in zip(pleats, ('pink2', 'pink2', 'pink3', 'pink3', 'cream3'))),
        ({(-9, -21), (-5, -26), (0, -27), (5, -26), (9, -21), (-6, -17), (6, -17)}, 'pink1'),
        (paired(box(3, -23, 1, 3)), 'ink0'), (rows(0, -19, [1, 1, 0]), 'red1'), (oval(0, -10, 1.4, 1.4), 'gold'),
        (oval(9, -11, 1, 1) | oval(-7, -8, 1, 1), 'cream3')).image(24, 55)


def cutter(i):
    """A saw blade of a star. Three pictures turn it by one tooth."""
    return put(Picture(), (star(0, 0, 13, 8, 8, i * math.pi / 12), 'white', 2, 1),
               (oval(0, 0, 6, 6) - oval(0, 0, 5, 5), 'white1'),
               (star(0, 0, 4.6, 2, 5, i * math.pi * 2 / 15), 'gold2'))


def banknote(i):
    """One star, payable to nobody. A gleam runs along its thread."""
    def frame(inset):
        return box(inset - 48, inset - 96, 96 - 2 * inset, 192 - 2 * inset)
    weave = {(x, y) for x,
             y in frame(10) if abs(math.sin(x / 5) * 4 - (y % 10 - 4.5)) < .6 or abs(math.sin(x / 5) * 4 + (y % 10 - 4.5)) < .6}
    one = joined(box(2 * x - 5, 2 * y - 7, 2, 2) for x, y in write('1'))
    pic = put(Picture(), (frame(0), 'green3'), (frame(3), 'green1'),
              ({(x, y) for x, y in frame(5) if (x // 2 + y // 2) % 2}, 'green2'),
              (frame(9), 'green3'), (frame(10), 'green1'), (weave, 'green2'),
              ({(24, y) for y in range(-86, 86) if (y // 4 - i) % 4}, 'gold3'),
              (star(0, 0, 40, 35, 24), 'green3'), (oval(0, 0, 31, 31), 'green1'), (oval(0, 0, 29, 29), 'green0'))
    for x, y in (-30, -78), (29, -78), (-30, 77), (29, 77):
        put(pic, (oval(x, y, 12, 12), 'green3'), (oval(x, y, 10, 10), 'green0'), (slid(one, x, y), 'green3'))
    for text, y in ('ONE STAR', -54), ('NO REFUND', 48):
        put(pic, (rows(-.5, y - 3, [32] * 13), 'green3'), (slid(write(text), 1 - 3 * len(text), y), 'green0'))
    image = canvas(pic, 96, 192)
    image.alpha_composite(superstar(), (24, 70))
    return image


ASSETS = {
    'npcs/bookworm': open_book, 'npcs/bookworm/body': segment, 'npcs/bookworm/head': bookworm_head,
    'bullets/bookworm/apple': apple, 'bullets/bookworm/snake': partial(snake, True),
    'bullets/bookworm/snake_body': partial(snake, False),
    **{f'npcs/scribblor/{mood}': film(partial(scribblor, mood), 4) for mood in ('scribblor', 'angry', 'spared')},
    'npcs/scribblor/hurt': film(partial(scribblor, 'hurt'), 2),
    'bullets/scribblor/flame': film(flame, 3), 'bullets/scribblor/pencil': film(falling_pencils, 2),
    'bullets/scribblor/person': film(doodle, 3),
    'text/growl': film(growl, 3), 'text/happy': film(purr, 4),
    'npcs/rizzle/rizzle': lambda: [rizzle(low, plume, ((-17, -36), (9, -31))) for low, plume in STRUT],
    'npcs/rizzle/battle/idle': lambda: [rizzle(low, plume, ((-20, -42), (17, -56 + plume)), beak=low)
                                        for low, plume in STRUT],
    'npcs/rizzle/laugh': lambda: [rizzle(low, 2 - low, ((-19, -32), (-1, -33)), 3 - low / 2, True) for low in (0, 2)],
    'npcs/rizzle/tpose': lambda: [rizzle(low, plume, ((-20, -44), (22, -46)), 1, True) for low, plume in STRUT[1:]],
    'npcs/superstar/idle': lambda: [superstar('idle', *pose) for pose in ((0, 0), (2, -.08), (1, 0), (-1, .08))],
    'npcs/superstar/hurt': lambda: [superstar('hurt', 2, .2)],
    'npcs/superstar/spared': lambda: [superstar('spared', 0, tilt) for tilt in (0, .06, 0, -.06)],
    'npcs/dapplin/idle': dapplin,
    'bullets/superstar/cutter': film(cutter, 3, 27, 27), 'bullets/superstar/darkdollar': film(banknote, 4),
}
