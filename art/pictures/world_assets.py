"""Things that stand on maps and do something: chests, buttons, barriers, doors, the fountain.

A tile is 20x20; the engine draws everything here at twice its size.
"""
import math
import random
from functools import partial
from PIL import Image
from effects_assets import soft
from maps import painted
from palette import rgb
from shapes import Picture, box, limb, oval, poly, put, rows


# ---- things to open

def chest(opened):
    """A toolbox of a chest: round lid, brass corners."""
    body = (box(-8, -9, 17, 9), 'brown', 1, 2), (box(-8, -9, 3, 9) | box(6, -9, 3, 9), 'gold', 1, 1)
    lock = (box(-1, -10, 3, 4), 'gold', 1, 0)
    if not opened:
        lid = rows(0, -16, [6, 7.5] + [8] * 5)
        pic = put(Picture(), *body, (lid, 'brown', 2, 1),
                  (lid & (box(-8, -16, 3, 7) | box(6, -16, 3, 7)), 'gold', 1, 1), lock)
    else:
        pic = put(Picture(), (rows(0, -18, [7, 8, 8, 8, 8, 8, 8]), 'dark', 1, 1),
                  (box(-7, -13, 15, 5), 'ink', 0, 0), *body)
    return pic.outlined().image(20, 20)


def trash(opened):
    """A bin with one eye. The lid is its eyelid."""
    pic = put(Picture(), (poly([(-11, -24), (12, -24), (10, 0), (-9, 0)]), 'coal', 2, 2))
    for x in -6, 0, 6:
        pic.update({p: ('coal', 1) for p in limb([(x * 1.1, -21), (x, -3)], .3)})
    put(pic, (box(-5, -16, 11, 8), 'ink', 0, 0))
    pic.update(dict.fromkeys(oval(0, -12, 3, 2) if opened else box(-3, -12, 7, 1), ('teal', 3)))
    if opened:
        put(pic, (oval(0, -25, 10, 3), 'ink', 0, 0), (limb([(-12, -27), (-6, -36), (7, -33)], 1.6), 'teal', 1, 1))
    else:
        put(pic, (rows(0, -30, [4, 8, 11, 12.5, 13, 13]), 'teal', 2, 1), (box(-3, -33, 7, 3), 'teal', 1, 1))
    return pic.outlined().image(32, 38)


def lantern(i):
    """The save point: a night light with a moth in love."""
    warm = (0, 1, 2, 2, 1, 0)[i]
    pic = put(Picture(), (rows(0, -4, [6, 8, 8.5, 8.5]), 'coal', 1, 1), (rows(0, -6, [4, 4.5]), 'gold', 1, 1))
    put(pic, (rows(0, -16, [4, 5, 5, 5, 5, 5, 5, 5, 5, 4]), 'gold', 0, 0))
    flame = oval(0, -10 - (warm > 1), 1 + warm * .6, 2 + warm * .7)
    pic.update({p: ('gold', 3) for p in rows(0, -16, [3, 4] + [4] * 7 + [3])} | {p: ('white', 3) for p in flame})
    pic.update(dict.fromkeys(box(-5, -16, 1, 10) | box(5, -16, 1, 10), ('gold', 0)))
    put(pic, (rows(0, -19, [2, 4, 5.5]), 'gold', 1, 1), (limb([(-3, -20), (0, -23), (3, -20)], .5), 'coal', 0, 0))
    pic = pic.outlined()
    a = i * math.pi / 3                                 # the moth goes round, behind the lamp and before it
    x, y, wings = round(10 * math.cos(a)), round(-14 + 4 * math.sin(a)), i % 2
    moth = Picture({(x, y): ('white', 3), (x, y + 1): ('white', 2)} | {
        (x + side * far, y - (far - 1) * wings): ('white', 3) for side in (-1, 1) for far in (1, 2)})
    return Picture(pic | moth if math.sin(a) >= -.1 else moth | pic).image(26, 25)


# ---- things to push and to step on

def block(solved):
    """A crate with a drawing of its wish on it: the round mark that lights up on the right button."""
    pic = put(Picture(), (box(-9, -18, 18, 18), 'teal' if solved else 'coal', 1, 1),
              (box(-9, -18, 18, 12), 'grey', 1, 1))
    ring = oval(-.5, -12.5, 4.5, 3.5) - oval(-.5, -12.5, 2.5, 1.6)
    pic.update(dict.fromkeys(ring, ('teal', 3) if solved else ('coal', 1)))
    if solved:
        pic.update(dict.fromkeys(oval(-.5, -12.5, 1.5, .8), ('white', 3)))
    pic.update(dict.fromkeys(((-8, -4), (7, -4), (-8, -2), (7, -2)), ('teal', 3) if solved else ('grey', 2)))
    return pic.outlined().image(20, 20)


def button(i):
    """20x12: a plate in the floor that glows while it waits; i is None while it is held down."""
    pic, up = Picture(), i is not None
    put(pic, (oval(0, 0, 8.5, 4), 'coal', 0, 1))
    put(pic, (oval(0, -1 if up else 0, 6.5, 2.6), 'teal', 1, 1))
    glow = {0: 2, 1: 3, 2: 3, 3: 2}.get(i, 1)
    pic.update(dict.fromkeys(oval(0, -1 if up else 0, 4, 1.2), ('teal', glow)))
    if up and i in (1, 2):
        pic.update(dict.fromkeys(oval(0, -1, 1.5, .4), ('white', 3)))
    image = Image.new('RGBA', (20, 12))
    pic.outlined().stamp(image, 10, 6)
    return image


def glass():
    """Soft light within a bright frame, cut by two reflections."""
    def paint(x, y):
        edge = min(x, y, 19 - x, 19 - y)
        if edge == 0 and (x in (0, 19)) and (y in (0, 19)):
            return None
        shine = 7 <= x + y <= 9 or x + y == 12
        name = 'white' if shine or edge == 0 and x + y < 20 else ('sky', 'ice', 'azure')[min(edge, 2)]
        r, g, b, _ = rgb(name)
        return r, g, b, 255 if edge == 0 else 200 if shine or edge == 1 else 120
    return painted(20, 20, paint)


# ---- the barrier: posts at its ends, between them threads of lightning that meet at the seams

def thread(x, i, high):
    """Height of a thread at x; it is the same at both edges of a tile."""
    slow, fast = x * math.pi / 10 + i * math.pi / 2, x * math.pi / 5 + high - i * math.pi
    return high + round(2.4 * math.sin(slow) + 1.2 * math.sin(fast))


def barrier(kind, i):
    lit = {}
    for x in range(-10, 10) if kind == 'middle' else range(0, 10) if kind == 'end' else ():
        for high, ramp in (-6, 'teal'), (0, 'ice'), (6, 'teal'):
            y = thread(x + 10, i, high)
            lit |= {(x, y - 1): (ramp, 1), (x, y + 1): (ramp, 1)}
            lit[x, y] = ('white', 3) if (x + 3 * i) % 7 < 3 else (ramp, 3)
    pic = Picture()
    if kind == 'end':
        put(pic, (rows(-4, -9, [1.5, 2.5, 3] + [2] * 11 + [3, 4, 4]), 'coal', 1, 1))
        pic.update(dict.fromkeys(oval(-4, -6, 1, 1), ('white', 3) if i % 2 else ('teal', 3)))
    if kind == 'single':                # a coil with a knot of light
        put(pic, (rows(0, 5, [4, 6, 6]), 'coal', 1, 1), (rows(0, -9, [3, 4, 2]), 'coal', 1, 1))
        for y in range(-6, 5):
            x = round(3 * math.sin(y * .9 + i * math.pi / 2))
            lit |= {(x - 1, y): ('teal', 2), (x + 1, y): ('teal', 2), (-x, y): ('teal', 3), (x, y): ('white', 3)}
    image = Image.new('RGBA', (20, 20))
    Picture(lit | pic.outlined()).stamp(image, 10, 10)
    return image


# ---- the door that stands alone

def door(state):
    """Off: bricked up with boards. Closed: a plain door with a porthole. Open: somewhere else."""
    frame = rows(0, -47, [9, 12, 14, 15, 16] + [16] * 42)
    inside = rows(0, -43, [8, 10, 11, 12] + [12] * 39)
    pic = put(Picture(), (frame, 'grey' if state == 'off' else 'violet', 2, 2))
    if state == 'off':
        put(pic, (inside, 'ink', 0, 0))
        for y, tilt in (-36, 1), (-27, -1), (-18, 1), (-9, -1):
            put(pic, (limb([(-11, y + tilt), (11, y - tilt)], 2.2), 'dark', 1, 1))
    elif state == 'closed':
        put(pic, (inside, 'teal', 2, 2), (oval(0, -31, 6, 6), 'gold', 1, 1), (oval(0, -31, 4, 4), 'ice', 2, 0),
            (box(-8, -20, 17, 14), 'teal', 0, 1), (oval(8, -22, 1, 1), 'gold', 0, 0))
    else:
        put(pic, (inside, 'white', 0, 0))
        for p in inside:
            far = math.hypot(p[0] / 1.1, (p[1] + 20) / 2.2)
            pic[p] = ('white', 3) if far < 5 else ('ice', 3) if far < 8 + (sum(p) % 2) else ('ice', 2)
        put(pic, (poly([(-12, -41), (-16, -45), (-16, 0), (-12, -2)]), 'teal', 0, 1))
    put(pic, (box(-17, -2, 35, 3), 'coal', 1, 1))
    return pic.outlined().image(36, 49)


def doorstep(i):
    """Light on the ground before the open door; 28 wide, brightest at the sill."""
    reach = (7, 8, 9, 8)[i]
    return soft(28, 11, lambda x, y: (1 - y / reach) * (1 if abs(x - 13.5) < 10 + y * .45 else 0), 'ice', 4)


# ---- the fountain: white and grey, the engine gives it its colours

def streaks():
    """60x60, repeating: long drops that bend as they rise."""
    dice, image = random.Random(7), Image.new('RGBA', (60, 60))
    for k in range(15):
        x, y, long = dice.randrange(60), dice.randrange(60), dice.randint(10, 26)
        for t in range(long):
            half = 2.6 * math.sin(math.pi * t / long) ** .7
            for dx in range(-math.floor(half), math.floor(half) + 1):
                px = round(x + 2.5 * math.sin((y + t) * math.pi / 15)) + dx
                shade_ = 'white' if abs(dx) < half - 1.2 else 'fog' if k % 3 else 'ash'
                image.putpixel((px % 60, (y + t) % 60), rgb(shade_))
    return image


def banks():
    """Both edges in one picture: black outside, a bright lip, a paler echo; 140 high, repeating."""
    def paint(x, y):
        side = min(x, 99 - x)
        wave = 11 + 3 * math.sin(y * math.pi / 35 + (x > 50) * 2) + 1.6 * math.sin(y * math.pi / 14 + (x > 50))
        if side < wave - 2:
            return 0, 0, 0, 255
        if side < wave:
            return 'white'
        if side < wave + 2:
            return 'ash'
        if side < wave + 5 and (x + y) % 2:
            return (*rgb('ash')[:3], 150)
        return None
    return painted(100, 140, paint)


def basin():
    """The foot of the column: it spreads, foams and throws up drops."""
    def paint(x, y):
        off = abs(x - 59.5)
        high = 88 + 34 * (off / 60) ** 2.5 + 4 * math.sin(x * .35) + 2.5 * math.sin(x * .8 + 1)
        if y < high:
            return None
        deep = y - high
        if deep < 2:
            return 'white'
        foam = math.sin(x * .5 + deep * .25) + math.sin(x * .23 - deep * .4 + 2)
        if deep < 9:
            return 'white' if foam > -.2 else 'fog'
        if deep < 22:
            return 'fog' if foam > .3 or (foam > 0 and (x + y) % 2) else 'ash'
        return 'ash' if foam > .9 else 'lead' if (deep < 30 and (x + y) % 2) or foam > -.6 else 'slate'
    image = painted(120, 140, paint)
    dice = random.Random(5)
    for k in range(26):
        x, y = dice.randrange(8, 112), dice.randrange(40, 84)
        size = 2 + (k % 3 == 0) if y > 60 else 1
        for px, py in oval(x, y, size - .6, size - .4):
            if image.getpixel((px, py))[3] == 0:
                image.putpixel((px, py), rgb('white' if py <= y else 'fog'))
    return image


def film(draw, count):
    return lambda: [draw(i) for i in range(count)]


E = 'world/events/'
ASSETS = {
    E + 'treasure_chest': film(chest, 2), E + 'cyber_trash': film(trash, 2), E + 'savepoint': film(lantern, 6),
    E + 'push_block': partial(block, False), E + 'push_block_solved': partial(block, True),
    E + 'glowtile/idle': film(button, 4), E + 'glowtile/pressed': partial(button, None), E + 'magical_glass': glass,
    E + 'shortcut_door': lambda: [door('closed'), door('open')], E + 'shortcut_door_off': partial(door, 'off'),
    E + 'shortcut_light': film(doorstep, 4),
    E + 'darkfountain/bg': streaks, E + 'darkfountain/edge': banks, E + 'darkfountain/bottom': basin,
} | {f'{E}forcefield/{kind}': film(partial(barrier, kind), 4) for kind in ('end', 'middle', 'single')}
