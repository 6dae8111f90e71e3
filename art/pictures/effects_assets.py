"""Blows, spells and small signs. Light has no outline: it goes from white over its colour to a thin dark rim.

A moving effect is a function of the picture's number. What code tints is white or grey.
"""
import math
import random
from functools import partial
from PIL import Image
from palette import rgb
from people import MARVI
from shapes import Picture, box, drawn, limb, oval, poly, rows, shade, shift, thing


def star(x, y, far, near, points=4, turn=0.0):
    """With so many points; near is how deep it is cut in between."""
    return poly([(x + math.sin(a) * r, y - math.cos(a) * r) for i in range(2 * points)
                 for a, r in ((turn + i * math.pi / points, near if i % 2 else far),)])


def sweep(start, bend, end, wide, first=0.0, last=1.0):
    """A stroke along a curve, thick in the middle and thin at its ends; first and last say how much of it there is."""
    left, right = [], []
    for i in range(25):
        t = first + (last - first) * i / 24
        (ax, ay), (bx, by), (cx, cy) = start, bend, end
        x = (1 - t) ** 2 * ax + 2 * t * (1 - t) * bx + t * t * cx
        y = (1 - t) ** 2 * ay + 2 * t * (1 - t) * by + t * t * cy
        dx, dy = 2 * (1 - t) * (bx - ax) + 2 * t * (cx - bx), 2 * (1 - t) * (by - ay) + 2 * t * (cy - by)
        far, half = math.hypot(dx, dy) or 1, wide * math.sin(math.pi * i / 24) ** .8 + .3
        left.append((x - dy / far * half, y + dx / far * half))
        right.append((x + dy / far * half, y - dx / far * half))
    return poly(left + right[::-1])


def glowing(shape, ramp, core=2):
    """White inside, its colour around it, a darker rim."""
    def deep(p, n):
        return all((p[0] + dx, p[1] + dy) in shape for dx, dy in ((n, 0), (-n, 0), (0, n), (0, -n)))
    return {p: ('white', 3) if deep(p, core) else (ramp, 3) if deep(p, 1) else (ramp, 2) for p in shape}


def bits(i, count, ramp, fast=4.0, seed=1, start=6.0, fall=.5, size=2.2):
    """Things that fly apart from the middle, get slower and smaller, and drop."""
    dice, lit = random.Random(seed), {}
    for k in range(count):
        angle, speed = 2 * math.pi * (k + dice.random() * .6) / count, fast * (.6 + dice.random() * .6)
        far = start + speed * (1 - .8 ** i) * 5
        x, y = round(math.cos(angle) * far), round(math.sin(angle) * far + fall * i * i / 2)
        big = size - i * size / 6
        if big > .4:
            lit |= shade(oval(x, y, big - .5, big - .5), ramp, 1, 1)
    return lit


def canvas(pixels, width, height, x=None, y=None):
    """With 0, 0 in the middle, or where it is said."""
    image = Image.new('RGBA', (width, height))
    Picture(pixels).stamp(image, width // 2 if x is None else x, height // 2 if y is None else y)
    return image


# ---- blows over an enemy: a flash of one picture, then the shape, then what is left of it

def cut(i):
    stroke = partial(sweep, (20, -21), (10, 10), (-21, 20))
    return [lambda: glowing(stroke(1.5, 0, .45), 'ice'),
            lambda: glowing(stroke(6, 0, 1), 'ice') | glowing(star(0, 2, 12, 3), 'ice'),
            lambda: glowing(stroke(4.5, .1, 1), 'ice') | bits(1, 7, 'ice'),
            lambda: glowing(stroke(2.5, .35, 1), 'ice') | bits(2, 7, 'ice'),
            lambda: glowing(stroke(1, .7, 1), 'ice', 3) | bits(3, 7, 'ice'),
            lambda: bits(4, 7, 'ice')][i]()


def mash(i):
    shock = [None, (star(0, 0, 25, 11, 9, .2), 'gold'), (star(0, 0, 22, 9, 9, .4), 'red'), None, None, None, None][i]
    lit = glowing(star(0, 0, 9, 4, 6), 'gold') if i == 0 else glowing(*shock, 4) if shock else {}
    if 2 <= i < 6:                      # a ring that thins out, and rubble
        ring = oval(0, 0, 15 + 3 * i, 9 + 2 * i) - oval(0, 0, 13 + 3.6 * i, 7 + 2.6 * i)
        lit = {p: ('gold', 3) for p in ring} | lit
    return lit | (bits(i - 1, 9, 'brown', 6, 3, 14, 1, 3.6) if i > 1 else {})


PALM = '''
.....ww......
..ww.ww.ww...
..ww.ww.ww.ww
..ww.ww.ww.ww
..ww.ww.ww.ww
..wwwwwwwwwww
..wwwwwwwwwww
ww.wwwwwwwwww
www.wwwwwwwww
.wwwwwwwwwwww
..wwwwwwwwww.
...wwwwwwwww.
....wwwwwww..
'''


def slap_c(i):
    """An open hand, cold, with a ring on it."""
    if i == 0:
        return glowing(sweep((22, -10), (10, -14), (2, -2), 2), 'ice')
    if i in (1, 2):
        hand = Picture(shift(drawn(PALM, dict(w='ice'), light=1, dark=1), 0, -6)).outlined()
        hand.update(dict.fromkeys(box(2, -3, 2, 2), ('gold', 2)))
        return glowing(star(0, 0, 27 - 4 * i, 13, 8, i * .2), 'ice', 3 + i) | hand
    return bits(i - 1, 6, 'ice', 4, 5, 9, .3, 3) | {(x, y): ('white', 3) for x, y in FLAKE.at(i * 4, -i, 4)} | {
        (x, y): ('ice', 3) for x, y in FLAKE.at(-12, 4 + i, 3)}


def slap_p(i):
    """A scarf goes over twice, softly, and leaves fluff."""
    there, back = partial(sweep, (22, -16), (2, 10), (-22, -8)), partial(sweep, (-22, 12), (0, -8), (22, 14))
    strokes = [[there(2.5, 0, .6)], [there(5, .1, 1)], [there(2, .6, 1), back(3, 0, .6)], [back(5, .1, 1)],
               [back(1.5, .6, 1)], []][i]
    lit = {}
    for stroke in strokes:
        lit |= glowing(stroke, 'pink', 3 if i in (1, 3) else 2)
    if i in (1, 3):
        lit |= glowing(star(*((-4, -2), (6, 4))[i // 2], 9, 4, 5, .2 * i), 'gold')
    return lit | (bits(i - 1, 7, 'white', 3, 8, 6, .2, 3) if i > 1 else {})


# ---- ice

class FLAKE:
    """Snowflakes with six arms, as sets of pixels."""
    @staticmethod
    def at(x, y, size):
        shape = set()
        for k in range(6):
            dx, dy = math.sin(k * math.pi / 3), -math.cos(k * math.pi / 3)
            shape |= limb([(x, y), (x + dx * size, y + dy * size)], .5)
            if size > 5:
                for t, long in (.45, .38), (.72, .26):
                    for way in -1, 1:
                        a = k * math.pi / 3 + way * math.pi / 3
                        root = x + dx * size * t, y + dy * size * t
                        tip = root[0] + math.sin(a) * size * long, root[1] - math.cos(a) * size * long
                        shape |= limb([root, tip], .5)
        return shape


def snowflake():
    shape = FLAKE.at(0, 0, 10)
    return canvas({p: ('white', 3) for p in shape}, 23, 23)


def hexagon():
    corners = [(math.sin(k * math.pi / 3) * 10, -math.cos(k * math.pi / 3) * 10) for k in range(7)]
    inner = [(x * .55, y * .55) for x, y in corners]
    lit = dict.fromkeys(set().union(*(limb([a, b], .5) for a, b in zip(corners, inner))) | limb(inner, .5), ('ice', 2))
    return canvas(lit | dict.fromkeys(limb(corners, .8), ('white', 3)), 23, 23)


def soft(width, height, strength, colour='white', levels=5):
    """A picture whose opacity comes from a function, in a few steps so that it stays pixel art."""
    image, (r, g, b, _) = Image.new('RGBA', (width, height)), rgb(colour)
    for x, y in box(0, 0, width, height):
        alpha = max(0, min(1, strength(x, y)))
        step = math.floor(alpha * levels + (.25 if (x + y) % 2 else .75))
        if step > 0:
            image.putpixel((x, y), (r, g, b, min(255, round(255 * step / levels))))
    return image


def mist():
    puffs = (30, 24, 17), (20, 27, 12), (41, 26, 13), (27, 17, 11), (36, 18, 9)

    def thick(x, y):
        return .8 * sum(max(0, 1 - math.hypot(x - px, (y - py) * 1.3) / r) for px, py, r in puffs)
    return soft(60, 44, thick, 'ice')


def snowfall():
    """It repeats on all sides."""
    dice, image = random.Random(4), Image.new('RGBA', (96, 96))
    for i in range(46):
        x, y, kind = dice.randrange(96), dice.randrange(96), i % 6
        shape = FLAKE.at(0, 0, 3) if kind == 0 else box(0, 0, 2, 2) if kind < 3 else {(0, 0)}
        for dx, dy in shape:
            image.putpixel(((x + dx) % 96, (y + dy) % 96), rgb('white' if kind < 4 else 'ice'))
    return image


def gradient():
    """From the night sky down to ice, in bands with a chequered seam, as large as the screen."""
    bands = 'navy blue azure sky ice white'.split()
    image = Image.new('RGBA', (320, 240))
    for x, y in box(0, 0, 320, 240):
        at = (y + 6 * math.sin(x / 320 * 2 * math.pi)) / 240 * (len(bands) - 1) + .25
        whole = math.floor(at)
        up = at - whole > (.85 if (x + y) % 2 else .6) - .1 * ((x // 2 + y // 2) % 2)
        image.putpixel((x, y), rgb(bands[max(0, min(len(bands) - 1, whole + up))]))
    return image.resize((640, 480), Image.NEAREST)


# ---- the snow globe: 60x68, a ball of glass on a foot

GLASS = oval(30, 30, 28, 28)


def globe(what):
    image = Image.new('RGBA', (60, 68))
    for x, y in box(0, 0, 60, 68):
        if what == 'mask':              # it keeps out whatever it covers, so it has a round hole
            if (x, y) not in GLASS:
                image.putpixel((x, y), rgb('white'))
        elif (x, y) in GLASS:
            night = 'navy blue azure sky'.split()[min(3, (y + (x + y) % 2 * 2) // 14)]
            image.putpixel((x, y), rgb('ice' if y > 48 + 2 * math.sin(x / 7) else night))
    return image


def globe_snow():
    dice, image = random.Random(9), Image.new('RGBA', (60, 68))
    for i in range(34):
        x, y = dice.randrange(2, 56), dice.randrange(2, 60)
        for p in box(x, y, 2, 2) if i % 3 else FLAKE.at(x, y, 2):
            image.putpixel(p, rgb('white'))
    return image


def globe_shade():
    return soft(60, 68, lambda x, y: (math.hypot(x - 24, y - 23) / 34) ** 2.5 if (x, y) in GLASS else 0)


# ---- the cannon beam: a blade of light, pointing right

def beam(ramp, i):
    flick = (0, 2, 1, 3)[i]
    blade = poly([(27, 0), (12, -8 + flick % 2), (-4, -6), (-20 - flick, -9 + flick), (-10, -3), (-27 + flick, 0),
                  (-10, 3), (-20 + flick, 9 - flick), (-4, 6), (12, 8 - flick % 2)])
    lit = glowing(blade, ramp, 3)
    for x, y in (-24 + 5 * i, -9), (-16 - 3 * i, 10), (4 - 4 * i, -11 + i % 2):
        lit |= dict.fromkeys(box(x, y, 3, 1), (ramp, 3))
    return canvas(lit, 57, 25)


# ---- small signs

def twinkle(i):
    far = (1, 3, 5, 3)[i]
    lit = dict.fromkeys(star(0, 0, far + .3, .9 if far < 5 else 1.6), ('white', 3))
    if i == 2:
        lit |= dict.fromkeys(((-3, -3), (3, 3), (3, -3), (-3, 3)), ('white', 3))
    return canvas(lit, 11, 11)


def sparkle(i):
    far = (3, 6, 8, 5, 2)[i]
    return canvas(glowing(star(0, 0, far + .3, far / 3.2, 4, i * .12), 'gold', 2), 19, 19)


def soulshine(i):
    """A star opens around the soul, turns and closes, and a ring runs off."""
    far = (2, 5, 8, 9.5, 9, 8, 6.5, 5, 3, 1.5)[i]
    lit = dict.fromkeys(star(0, 0, far, far / 3, 4, i * .08), ('white', 3))
    if 2 < i < 9:
        lit |= dict.fromkeys(oval(0, 0, i + 1, i + 1) - oval(0, 0, i, i), ('gold', 3))
    return canvas(lit, 21, 21)


def dust(i):
    size = (2, 3.6, 4.6, 4.4, 3.4)[i]
    puff = oval(-3, 1, size, size * .8) | oval(3, 0, size * .9, size * .8) | oval(0, -size * .5, size, size * .8)
    hole = set() if i < 3 else oval(0, 0, (0, 0, 0, 2, 4)[i], (0, 0, 0, 2, 3)[i])
    return canvas({p: ('white', max(1, 3 - (i > 2)) if p[1] < 1 else 1) for p in puff - hole}, 19, 15)


def sweat(i):
    drops = Picture()
    for k, angle in enumerate((-150, -115, -65, -30)):
        a, far = math.radians(angle), 5 + (i + k % 2) % 3 * 4
        x, y = math.cos(a) * far * 1.3, math.sin(a) * far
        drops.put(shade(limb([(x, y), (x + math.cos(a) * 2.5, y + math.sin(a) * 2.5)], 1.4, .5), 'ice'))
    return canvas(drops.outlined(), 43, 31, y=24)


def alert():
    """A speech bubble with one thing to say."""
    shape = rows(0, -17, [5, 6] + [7] * 9 + [6, 5]) | rows(0, -4, [2, 1, 0])
    pic = Picture({p: ('white', 3 if (p[0] + 1, p[1] + 1) in shape else 2) for p in shape}).outlined()
    pic.update(dict.fromkeys(rows(0, -15, [1, 1, 1, 1, .5]) | box(-1, -9, 3, 2), ('red', 2)))
    return pic.image()


def snore():
    letter = limb([(-3, -4), (3, -4), (-3, 4), (3, 4)], .9)
    return Picture({p: ('white', 3) for p in letter}).outlined().image()


# ---- odds and ends

def dog(i):
    """White, asleep, on duty."""
    up = (0, 1)[i]
    pic = Picture()
    pic.put(shade(limb([(9, -4), (12, -6 + up)], 1.3), 'white'))
    pic.put(shade(rows(1, -8 - up, [4, 6, 7, 8] + [8.5] * (4 + up)), 'white', 1, 2))
    pic.put(shade(oval(-7, -4, 4, 3), 'white', 1, 1))
    pic.put(shade(oval(-5, -6, 1, 2), 'brown', 0, 1))
    pic.update(dict.fromkeys(((-9, -4), (-8, -4)), ('ink', 0)) | {(-11, -3): ('ink', 0)})
    pic = pic.outlined()
    for x, y in limb([(-11, -11 - up), (-9, -11 - up), (-11, -9 - up), (-9, -9 - up)], .3) if up else ():
        pic[x, y] = 'white', 3
    return canvas(pic, 29, 14, 14, 12)


def explosion(i, count=16):
    """Far too much of it: fire that rolls upwards, smoke that thinks about it, sparks."""
    t, dice, lit = i / (count - 1), random.Random(2), {}
    puffs = []
    for k in range(26):
        angle, far, big = dice.random() * 2 * math.pi, dice.random() ** .5, 5 + dice.random() * 9
        born = dice.random() * .2
        age = (t - born) / (1 - born)
        if age <= 0:
            continue
        reach = 26 * (1 - (1 - age) ** 3) * far
        size = big * min(1, age * 6) * (1.15 - age ** 2)
        puffs.append((age + far * .25, math.cos(angle) * reach, math.sin(angle) * reach * .8 - 14 * age * age, size))
    hot = [('white', 3), ('gold', 3), ('gold', 2), ('red', 3), ('red', 2), ('red', 1)] + [('coal', 2)] + 2 * [('coal', 1)]
    for age, x, y, size in sorted(puffs, reverse=True):
        if size < .8:
            continue
        for px, py in oval(x, y, size, size):
            deep = 1 - math.hypot(px - x + size * .2, py - y + size * .25) / (size + 1)
            lit[px, py] = hot[max(0, min(8, math.floor(age * 8 - deep * 3 + 1.2)))]
    if i < 2:
        lit |= glowing(star(0, 0, 18 + 14 * i, 8 + 6 * i, 8, .3), 'gold', 5)
    return canvas(lit | (bits(i / 2, 14, 'gold', 7, 6, 8, .5, 3) if 0 < i < 11 else {}), 80, 80, y=46)


def paper_ball():
    pic = thing((oval(0, -6, 6, 6), 'white', 1, 3))
    for line in ([(-4, -8), (-1, -6), (0, -10)], [(-1, -6), (2, -3), (5, -5)], [(-4, -3), (-1, -2)]):
        pic.update({p: ('white', 1) for p in limb(line, .3) if p in pic})
    return pic.image()


def film(draw, count, *size):
    return lambda: [canvas(made, *size) if isinstance(made := draw(i), dict) else made for i in range(count)]


ASSETS = {
    'effects/attack/cut': film(cut, 6, 56, 56), 'effects/attack/mash': film(mash, 7, 64, 60),
    'effects/attack/slap_c': film(slap_c, 6, 56, 56), 'effects/attack/slap_p': film(slap_p, 6, 56, 56),
    'effects/criticalswing/sparkle': film(sparkle, 5), 'effects/defeat/sweat': film(sweat, 3),
    'effects/gruffcannon/beam': film(partial(beam, MARVI.magic), 4),
    'effects/gruffcannon/beam_red': film(partial(beam, 'red'), 4),
    'effects/slide_dust': film(dust, 5), 'effects/soulshine': film(soulshine, 10), 'effects/spare/star': film(twinkle, 4),
    'effects/alert': alert, 'effects/spare/z': snore,
    'effects/icespell/gradient': gradient, 'effects/icespell/hexagon': hexagon, 'effects/icespell/mist': mist,
    'effects/icespell/snowfall': snowfall, 'effects/icespell/snowflake': snowflake,
    'effects/snowglobe/background': partial(globe, 'sky'), 'effects/snowglobe/mask': partial(globe, 'mask'),
    'effects/snowglobe/gradient': globe_shade, 'effects/snowglobe/snow': globe_snow,
    'misc/dog_sleep': film(dog, 2), 'misc/realistic_explosion': film(explosion, 16), 'misc/trash_ball': paper_ball,
}
