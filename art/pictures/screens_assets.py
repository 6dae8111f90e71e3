"""Pictures that fill or surround the screen: window borders, the legend's stage, a shop."""
import math
import random
from interface import HEART, icon, twice
from maps import glow, lit, painted
from palette import rgb
from shapes import SIDES, Picture, box, dots_of, limb, lines_of, oval, poly, rows, shade, thing

# ---- borders: 480x270 dots, of which the game covers the middle 320x240

WIDE, HIGH, GAME = 480, 270, (80, 15, 320, 240)


def border(image):
    """The place of the game goes dark, so that it has a frame even before it shows."""
    x, y, width, height = GAME
    for grown, colour in (4, 'ink'), (3, 'violet'), (2, 'lilac'), (1, 'plum'), (0, 'ink'):
        image.paste(rgb(colour), (x - grown, y - grown, x + width + grown, y + height + grown))
    return twice(image, 4)


def bricks(x, y):
    row = y // 10
    if y % 10 == 9 or (x + row % 2 * 12) % 24 == 23:
        return 'ink'
    if y % 10 == 0:
        return 'haze' if (x // 24 * 7 + row * 5) % 6 == 0 else 'dusk'
    return 'dusk' if (x // 24 * 7 + row * 5) % 6 == 0 else 'night'


def lantern():
    return thing((box(-1, -20, 2, 10), 'coal', 0, 0), (rows(0, -11, [2, 4, 5]), 'coal', 0, 1),
                 (rows(0, -8, [4] * 8), 'gold', 2, 2), (rows(0, -6, [1, 2, 2, 1]), 'white', 0, 0),
                 (rows(0, 0, [5, 4, 1]), 'coal', 0, 1))


def banner(ramp):
    """Cloth with a heart on it."""
    heart = dots_of(lines_of(HEART), -8, 16)
    pic = Picture()
    pic.put(shade(poly([(-14, 0), (15, 0), (15, 52), (0, 42), (-14, 52)]), ramp, 2, 3))
    pic.put(shade(heart, 'gold', 1, 2))
    pic.put(shade(box(-17, -3, 35, 4), 'brown', 0, 2))
    return pic.outlined()


def window():
    """A pointed window with the night in it."""
    def arch(inset):
        return rows(0, -34 + inset, [max(0, half - inset) for half in (2, 5, 7, 9, 10, 11, 12, 12)]
                    + [12 - inset] * (30 - 2 * inset))
    pic = thing((arch(0), 'coal', 1, 2), (arch(2), 'blue', 0, 0))
    pic.update({dot: ('blue', 1) for dot in arch(2)})
    for x, y in (-5, -20), (3, -26), (6, -12), (-2, -9), (-7, -5):
        pic[x, y] = 'ice', 3
    pic.update({dot: ('gold', 3) for dot in oval(3, -18, 3, 3) - oval(5, -19, 3, 3)})
    pic.update({(x, -14): ('coal', 1) for x in range(-10, 11)})
    pic.update({(0, y): ('coal', 1) for y in range(-30, 2) if (0, y) in arch(2)})
    return pic


def castle():
    image = painted(WIDE, HIGH, bricks)
    for side, x in enumerate((38, WIDE - 39)):
        glows = [(x, 96, 30), (x, 236, 26)]
        pools = [glow(*spot, flat=1) for spot in glows]
        lit(image, lambda px, py: any(pool(px, py) for pool in pools),
            dict(night='dusk', dusk='haze', haze='slate', ink='night'))
        banner('violet' if side else 'teal').stamp(image, x, 134)
        window().stamp(image, x, 56)
        for gx, gy, _ in glows:
            lantern().stamp(image, gx, gy)
        inner = 70 if not side else WIDE - 71
        pillar = thing((rows(inner, 0, [5] * HIGH), 'coal', 1, 3))
        for y in range(24, HIGH, 60):
            pillar.put(shade(rows(inner, y, [6, 7, 7, 6]), 'coal', 1, 1))
        pillar.stamp(image, 0, 0)
    return border(image)


def bloom():
    petals = set().union(*(oval(a * 3, b * 3, 2, 2) for a, b in SIDES))
    return thing((petals, 'pink', 1, 1), (oval(0, 0, 1, 1), 'gold', 0, 0))


def leaves():
    """A trellis in the sun; the hedge grows through it from outside."""
    def trellis(x, y):
        if (x + y) % 24 < 3 or (x - y) % 24 < 3:
            return 'rose' if (x + y) % 24 == 2 or (x - y) % 24 == 2 else 'sand'
        return 'sage' if (x // 2 * 3 + y // 2 * 5) % 17 else 'lime'
    image = painted(WIDE, HIGH, trellis)
    dice = random.Random(4)
    for side in 0, 1:
        for depth, ramp, size in (30, 'green', 15), (14, 'moss', 13), (0, 'green', 12):
            y = -6
            while y < HIGH + 16:
                x = depth + dice.randint(-5, 5)
                puff = set().union(*(oval(x + a * size * .7, y + b * size * .6, size * .62, size * .55)
                                     for a, b in ((-1, 0), (1, 0), (0, -1), (0, 1), (0, 0))))
                pic = Picture(shade(puff, ramp, 2, 3))
                for dx, dy in (-5, -3), (3, 1), (-1, 6):    # a few leaves within, as short strokes of light
                    pic.update({(x + dx + i, y + dy - i // 2): (ramp, 3) for i in range(4)})
                pic = pic.outlined()
                if side:
                    pic = Picture({(WIDE - 1 - px, py): colour for (px, py), colour in pic.items()})
                pic.stamp(image, 0, 0)
                if dice.random() < .3:
                    bloom().stamp(image, (x + 4) if not side else WIDE - 5 - x, y)
                y += dice.randint(15, 20)
    x, y, width, height = GAME
    for grown, colour in (6, 'bark'), (5, 'milk'), (2, 'rose'), (1, 'bark'), (0, 'ink'):
        image.paste(rgb(colour), (x - grown, y - grown, x + width + grown, y + height + grown))
    return twice(image, 4)


def simple():
    hearts = dots_of(lines_of(HEART))

    def paint(x, y):
        row = (y + 6) // 30
        return 'dusk' if ((x + 4 + row % 2 * 20) % 40 - 8, (y + 6) % 30 - 8) in hearts else 'night'
    return border(painted(WIDE, HIGH, paint))


# ---- the legend: 320x240 dots

def night_sky():
    """Dark enough for white letters everywhere."""
    bands = (0, 'ink'), (70, 'night'), (150, 'navy'), (215, 'plum')

    def paint(x, y):
        y += round(5 * math.sin(x / 31) + 3 * math.sin(x / 13 + 2))
        colour = 'ink'
        for i, (start, name) in enumerate(bands):
            if y >= start or y >= start - 6 and (x + y) % 2 == 0:
                colour = name
        return colour
    image = painted(320, 240, paint)
    dice = random.Random(11)
    for i in range(70):
        x, y = dice.randrange(320), dice.randrange(200)
        image.putpixel((x, y), rgb(dice.choice(('slate', 'lead', 'haze', 'orchid'))))
    return twice(image)


def book():
    """The cover of an old book, cut open: a large window for slides and texts."""
    image = painted(320, 240, lambda x, y: 'wine' if (x // 2 + y // 2) % 7 else 'bark')
    frame = (0, 'ink'), (1, 'bark'), (3, 'wine'), (9, 'amber'), (10, 'gold'), (11, 'bark'), (12, 'ink')
    for inset, colour in frame:
        if colour != 'wine':
            image.paste(rgb(colour), (inset, inset, 320 - inset, 240 - inset))
        else:
            image.paste(painted(320 - 2 * inset, 240 - 2 * inset, lambda x, y: 'wine' if (x * 3 + y * 5) % 23 else 'blood'),
                        (inset, inset))
    image.paste((0, 0, 0, 0), (13, 13, 307, 227))
    metal = Picture()
    metal.put(shade(poly([(0, 0), (34, 0), (24, 10), (14, 14), (10, 24), (0, 34)]), 'gold', 2, 2))
    metal.put(shade(oval(9, 9, 4, 4), 'red', 1, 2))
    metal = metal.outlined()
    for flip_x in False, True:
        for flip_y in False, True:
            turned = Picture({(319 - x if flip_x else x, 239 - y if flip_y else y): c for (x, y), c in metal.items()})
            turned.stamp(image, 0, 0)
    return twice(image)


# ---- a shop: 320x120 dots, the keeper stands in the middle

def shelf(width):
    return thing((box(-width // 2, 0, width, 3), 'brown', 1, 1), (box(-width // 2 + 4, 3, 3, 4), 'dark', 0, 0),
                 (box(width // 2 - 7, 3, 3, 4), 'dark', 0, 0))


def shop():
    def wall(x, y):
        if y > 96:
            return 'bark' if (y - 97) % 8 == 7 or (x + (y - 97) // 8 * 23) % 60 == 0 else 'oak'
        return 'bark' if y > 92 else 'haze' if x % 16 < 2 else 'dusk'
    image = painted(320, 120, wall)
    lamps = [(84, 22), (236, 22)]
    pools = [glow(x, y + 6, 34, 1.2) for x, y in lamps]
    lit(image, lambda x, y: any(pool(x, y) for pool in pools),
        dict(dusk='haze', haze='slate', bark='oak', oak='clay'))
    goods = 'potion lantern mug key bun potion mug bun lantern key potion bun'.split()
    for i, (x, y, wide) in enumerate(((42, 40, 64), (42, 72, 64), (278, 40, 64), (278, 72, 64))):
        shelf(wide).stamp(image, x, y)
        for n in range(3):
            image.alpha_composite(icon(goods[(i * 4 + n * 5) % len(goods)]), (x - 27 + n * 20, y - 16))
    for x, y in lamps:
        lantern().stamp(image, x, y)
    arch = thing((rows(159.5, 14, [30, 36, 39, 41] + [42] * 79), 'dark', 2, 3))
    arch.update(dict.fromkeys(rows(159.5, 19, [28, 33, 36] + [37] * 75), ('ink', 0)))
    arch.stamp(image, 0, 0)
    for side in -1, 1:                                      # curtains of the back room
        cloth = poly([(159.5 + side * x, y) for x, y in ((38, 17), (4, 17), (20, 46), (28, 96), (38, 96))])
        pic = Picture(shade(cloth, 'red', 2, 3))
        for fold in 12, 22, 31:
            pic.put({d: ('red', 1) for d in limb([(159.5 + side * fold, 18), (159.5 + side * (26 + fold / 3), 95)], .5) & cloth}, False)
        pic.outlined().stamp(image, 0, 0)
    thing((box(112, 12, 96, 4), 'gold', 1, 1)).stamp(image, 0, 0)
    return image


ASSETS = {
    'borders/castle': castle,
    'borders/leaves': leaves,
    'borders/simple': simple,
    'intro/background': night_sky,
    'intro/cover': book,
    'ui/shop/bg_grommet': shop,
}
