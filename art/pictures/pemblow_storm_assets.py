"""What the Eternal Orvessa throws and brings along: lightning, glass, fireworks, stage lamps and the night train."""
import random
from curves import Drawing, polar, rounded, stroke, where
from effects_assets import canvas, film, glowing, soft, star
from interface import HEART
from letters import write
from pemblow_toys_assets import flats
from shapes import box, dots_of, joined, limb, lines_of, oval, paired, poly, slid

OWNER = 'Pemblow'

BIG_BIRD = '''
up        level     down
.ww...... ......... .........
.www.yyy. .....yyy. .....yyy.
..wwyyyky y.yyyyyky ..yyyyyky
y.ywyyycc ywwwwyycc yyyyyyycc
yyyyyyyy. .ywwyyyy. yywwwyyy.
.yyyyyyg. .yyyyyyg. .ywwwyyg.
..gggg... ..gggg... ..wwgg...
......... ......... ..w......
'''
HATTED_BIRD = '''
up        level     down
.rr..vl.. .....vl.. .....vl..
.rrrvvvvv ....vvvvv ....vvvvv
..rrmmmkm m.mmmmmkm ..mmmmmkm
m.mrmmmgg mrrrrmmgg mmmmmmmgg
mmmmmmmm. .mrrmmmm. mmrrrmmm.
.mmmmmmt. .mmmmmmt. .mrrrmmt.
..tttt... ..tttt... ..rrtt...
......... ......... ..r......
'''
SHARD = '''
a        b        c        d
...w.... ........ ....i... ........
...wi... w....... ....w... ......wi
..wwi... .wwwiis. ....w... ...wwiis
..wiis.. .wwiiss. ...iw... wwwiiss.
.wwiis.. ..wiss.. ...iw... ..iissl.
.wiissl. ..issl.. ...sw... ....sl..
.iissl.. ...sl... ...l.... ........
..s..... ........ ...l.... ........
'''


def bolt_shape(i):
    """A flash that covers the hit area, 12x6 in the middle of the picture, whichever way it flickers."""
    points = (-.6, 6), (9.5, -.9), (13, 2.6), (24.6, 3.4), (14, 11.9), (10, 8.4), (1.5, 11)
    return poly([(x, 11 - y if i > 1 else y) for x, y in points]) | box(6, 3, 12, 6)


def bolt(i, ramp):
    sparks = ({(1, 2)}, set(), {(20, 10)}, set())[i]
    return canvas(glowing(bolt_shape(i), ramp) | dict.fromkeys(sparks, (ramp, 3)), 24, 12, 0, 0)


def big_diamond(i):
    """A chandelier's drop; the light goes round its facets."""
    top, left, right, tip = (11, 2), (0, 12), (22, 12), (11, 28)
    pic = Drawing().form(poly([top, right, tip, left]), 'ice')
    inner = (7, 12), (15, 12)
    facets = ([top, left, inner[0]], [top, *inner], [top, inner[1], right],
              [tip, inner[1], right], [tip, *inner], [tip, left, inner[0]])
    for k, facet in enumerate(facets):
        pic.fill(poly(facet), ('white3', 'ice3', 'ice2', 'ice1', 'violet3', 'ice2')[(k - i) % 6])
    pic.fill(box(1, 12, 21, 1), 'white3').form(box(10, 1, 3, 3), 'gold')
    return pic.cut(23, 29)


def puppeteer(i):
    """A glove comes down out of its sleeve and pinches the string, at 23, 56."""
    gap, pic = (7, 6, 4, 2, 0)[i], Drawing()
    sleeve = poly([(10, 0), (30, 0), (28, 26), (12, 26)])
    pic.form(sleeve, 'velvet', 2, 4).fill(limb([(17, 2), (18, 24)], .5) | limb([(23, 6), (22, 24)], .5), 'velvet1')
    for x, y, tip in (12, 40, (6, 46 - gap / 2)), (14, 42, (10, 50 - gap / 2)), (17, 43, (14, 53 - gap / 2)):
        pic.form(stroke([(x + 2, y - 4), (x - 1.5, y + 1), tip], 2.4, 1.8), 'white', 2, 1)
    palm = oval(20, 36, 8, 7)
    pinch = (stroke([(20, 40), (18.5 - gap / 3, 49), (21.5 - gap * .6, 56)], 2.6, 1.8),
             stroke([(25, 37), (29 + gap / 2, 46), (25.5 + gap, 55)], 3, 1.8))
    pic.form(pinch[1], 'white', 2, 1).form(pinch[0], 'white', 2, 1).fill(palm, 'white3')
    pic.fill(where(palm, lambda x, y: (x + 2, y) not in palm and y < 38), 'white2')
    pic.fill({(x, y) for x in (16, 19, 22) for y in range(33, 38)}, 'white1')
    pic.form(rounded(10, 25, 21, 5), 'violet').form(oval(25, 27, 1.2, 1.2), 'gold')
    return pic.cut(40, 76)


def bulb(i):
    pic = Drawing().form(box(6, 13, 5, 4), 'grey').add(glowing(oval(8, 8, 4.4, 4.4) | box(6, 11, 5, 2), 'gold'))
    for k in range(5):
        pic.fill(limb([polar(8, 8, far, 180 + k * 45) for far in (7, 7 + i)], .5), 'gold3')
    return pic.cut(17, 18)


def rocket(i):
    pic = Drawing().add(glowing(poly([(7, 2.5), ((0, 2, 1)[i], (4, 5.5, 7)[i]), (7, 8.5)]) | oval(5, 5.5, 2, 2),
                                'gold', 1))
    pic.fill(poly([(5, -.5), (11, 3), (11, 8), (5, 11.5), (7, 5.5)]), 'teal3').fill(box(6, 3, 12, 6), 'red3')
    pic.fill(where(box(6, 3, 12, 6), lambda x, y: (x + y + i * 2) % 6 < 3), 'white3')
    return pic.fill(poly([(17.5, .6), (24, 5.5), (17.5, 10.4)]), 'gold3').cut(24, 12)


def stick(i):
    """A conjurer's wand, wound with ribbon and fizzing at its tip."""
    pic = Drawing().fill(rounded(1, 3, 19, 6), 'violet3')
    pic.fill(where(box(5, 3, 11, 6), lambda x, y: (x + y) % 4 < 2), 'pink3')
    pic.fill(rounded(1, 3, 4, 6) | box(16, 3, 3, 6), 'white3')
    return pic.add(glowing(star(20, 5.5, 4 + i % 2, 1.5, 4, i * .4), 'gold', 1)).cut(24, 12)


def film_floor():
    """Grey, because code dyes it red for a blow."""
    pic = Drawing().fill(box(0, 0, 320, 20), 'grey1').fill(box(0, 0, 320, 1), 'white3')
    for x in range(0, 320, 20):
        pic.fill(rounded(x + 2, 6, 16, 8), 'white0').fill(box(x + 3, 7, 14, 1), 'white1')
    holes = where(box(0, 0, 320, 20), lambda x, y: x % 5 in (1, 2) and y in (2, 3, 16, 17))
    return Drawing({dot: colour for dot, colour in pic.items() if dot not in holes}).cut(320, 20)


def stage_lamp():
    """All that isn't a hole stays lit when the stage goes dark. The light ends in a round pool about 31, 107."""
    cone = poly([(22, 26), (40, 26), (52.4, 107), (9.6, 107)]) | oval(31, 107, 21, 21)
    image = canvas({}, 63, 129)
    for x, y in cone:
        image.putpixel((x, y), (255, 230, 138, 32 + 24 * sum(y + (x + y) % 2 * 5 < step for step in (44, 62, 84))))
    pic = Drawing().form(box(30, 0, 3, 7), 'coal').form(box(19, 6, 25, 2) | paired(box(19, 6, 2, 10), 31), 'gold')
    pic.form(poly([(26, 9), (36, 9), (40, 24), (22, 24)]), 'grey', 2, 3)
    pic.fill(box(26, 13, 10, 1) | box(25, 16, 12, 1), 'grey0')
    pic.form(paired(poly([(21, 21), (23, 25), (16, 33), (14, 30)]), 31), 'coal')
    pic.add(glowing(oval(31, 25, 9, 2.6), 'gold', 1))
    pic.stamp(image, 0, 0)
    return image


def charge(sign, ramp):
    return Drawing().form(oval(0, 0, 6, 6), ramp, 1, 2).fill(sign, 'white3').cut(15, 15, 7, 7)


# ---- the night train, 96 dots to a car

def wheel(pic, x, y, size):
    pic.form(oval(x, y, size, size), 'red').fill(oval(x, y, size - 2, size - 2), 'red0')
    for k in range(0, 180, 45 if size > 5 else 90):
        pic.fill(limb([polar(x, y, size - 2, k), polar(x, y, 2 - size, k)], .5), 'red2')
    pic.fill(oval(x, y, 1, 1), 'gold3')


def engine():
    """Its lamp is at 91, 17."""
    pic = Drawing().form(poly([(68, 1), (82, 1), (78, 6), (78, 12), (72, 12), (72, 6)]), 'blue', 1, 2)
    pic.dye(box(68, 1, 15, 2), 'gold')
    pic.form(oval(50, 10, 5, 5), 'gold', 1, 2).form(oval(85, 20, 5, 9), 'coal', 1, 2)
    pic.form(box(28, 10, 56, 20), 'blue', 2, 5)
    pic.fill(box(30, 14, 52, 1), 'blue3').dye(where(box(28, 10, 56, 20), lambda x, _: x % 19 in (3, 4)), 'gold')
    pic.fill(oval(51, 21, 4, 4) - oval(53, 20, 3.4, 3.4), 'gold3').fill(star(70, 21, 3.6, 1.2), 'gold3')
    pic.form(box(4, 4, 25, 26), 'blue', 1, 2).form(rounded(1, 1, 31, 4), 'violet')
    pic.form(rounded(9, 9, 15, 10), 'gold', 3, 0).fill(box(16, 9, 1, 10), 'gold0').fill(box(8, 23, 17, 1), 'gold2')
    pic.form(poly([(82, 30), (88, 30), (96, 44), (82, 44)]), 'red')
    pic.darken(where(box(82, 33, 14, 11), lambda x, _: x % 3 == 0))
    pic.form(box(0, 30, 89, 3), 'gold').form(rounded(87, 13, 5, 8), 'gold').fill(box(91, 14, 2, 6), 'white3')
    for x, y, size in (16, 36, 9), (37, 36, 9), (59, 40, 5), (73, 40, 5):
        wheel(pic, x, y, size)
    return pic.form(limb([(19, 39), (40, 39), (58, 35)], .8), 'white').cut(96, 47)


def carriage():
    """A length of film on wheels: every window is a frame, and in most somebody sits."""
    pic = Drawing().form(box(0, 31, 96, 2), 'coal').form(box(4, 4, 88, 27), 'blue', 1, 2)
    pic.form(rounded(2, 1, 92, 4), 'violet')
    pic.fill(where(box(6, 0, 84, 30), lambda x, y: x % 5 in (2, 3) and y in (7, 8, 25, 26)), 'blue0')
    for k, x in enumerate(range(8, 88, 16)):
        pane = rounded(x + 1, 11, 13, 12)
        pic.form(pane, 'gold', 3, 0)
        guest = oval(x + 7, 16.5, 2.6, 2.2) | box(x + 6, 19, 3, 1) | oval(x + 7, 23, 4.4, 3)
        hat, ears = box(x + 5, 12, 5, 3) | box(x + 3, 14, 9, 1), paired(box(x + 5, 12, 1, 4), x + 7)
        pic.fill((guest | hat, guest, guest | ears, set(), guest)[k] & pane, 'gold0')
    pic.form(box(4, 30, 88, 3), 'gold')
    for x in 14, 27, 68, 81:
        wheel(pic, x, 40, 5)
    return pic.form(box(12, 35, 18, 1) | box(66, 35, 18, 1), 'grey').cut(96, 47)


def headlight():
    return soft(220, 47, lambda x, y: .8 * (1 - (x - 93) / 127) * (x > 92 and abs(y - 16.5) < 3 + (x - 93) * .11),
                'straw', 8)


# ---- light and glass

def laser():
    """From the shield, where it splashes, back to her mouth."""
    top = [(x, 14 - x % 3 * 2) for x in range(10, 131, 10)]
    beam = poly(top + [(x - 4, 47 - y) for x, y in top[::-1]]) | star(16, 23.5, 23, 12, 10, .3) \
        | star(124, 23.5, 24, 11, 8, 0)
    return canvas(glowing(beam, 'gold', 4), 156, 48, 4, 0)


def firework(i):
    """White, for code to colour."""
    rays = (limb([polar(0, 0, max(0, i * 1.6 - 2), k), polar(0, 0, min(8, 2 + i * 1.7), k)], .5)
            for k in range(0, 360, 45))
    return {(x, y): ('white', 3) for x, y in joined(rays) if i < 5 or (x + y + i) % 2}


def twinkle(i):
    far = (1.2, 2.4, 4.4, 6.4, 4.4, 3.2, 2.4, 1.2)[i]
    return glowing(star(0, 0, far, max(.9, far / 3.6)), 'violet', 1)


# ---- what she says: pictures for a white bubble

def static(i):
    dice, screen = random.Random(i), rounded(2, 2, 36, 20, 2)
    pic = Drawing().form(screen, 'ink', 0, 0)
    for x, y in sorted(screen):
        band = (y - 5 * i) % 20 < 4
        pic[x, y] = dice.choice((('white', 3), ('white', 1), ('violet', 3)) if band
                                else (('ink', 0), ('ink', 3), ('white', 1)))
    return pic.cut(40, 24)


def breaking(i):
    """It beats, it cracks, and its halves lean apart and shed crumbs."""
    whole, gap = dots_of(lines_of(HEART), 12, 4 - (i == 1)), (0, 0, 0, 0, 1, 2, 3, 4, 4, 4, 4, 4)[i]
    pic = Drawing()
    if not gap:
        pic.form(whole, 'red', 2, 2)
        pic.fill(where(whole, lambda x, y: x == 18 + abs(y % 6 - 3) and y < 4 + 6 * (i - 1)), 'red0')
    for side in (-1, 1) if gap else ():
        half = where(whole, lambda x, y: (x > 17 + abs(y % 6 - 3)) == (side > 0))
        pic.form({(x + side * round(gap * (1 + (18 - y) / 16)), y + gap // 2) for x, y in half}, 'red', 2, 2)
    if i > 5:
        pic.fill(box(18, 2 * i - 2, 2, 2) | {(22, 2 * i - 5)}, 'red1')
    return pic.cut(40, 24)


def cackle(i):
    """A grin with nobody behind it, and the laughs that hop out."""
    drop = (5, 8, 10, 7)[i]
    mouth = oval(12, 10, 10, drop) - oval(12, 6, 13, 5) - box(0, -2, 24, 8)
    pic = Drawing().form(mouth, 'velvet', 0, 0).fill(oval(12, 10 + drop, 4, 3) & mouth, 'red3')
    pic.fill(paired(poly([(5.5, 10), (9.5, 11), (7.5, 16)]), 12) & mouth, 'white3')
    pic.fill(paired(limb([(4, 6), (6, 3), (9, 6)], .8), 12), 'violet1')
    for k, (x, y) in enumerate(((25, 2), (28, 13))):
        pic.fill(slid(write('HA'), x, y + (i // 2 + k) % 2 * 2), ('violet1', 'red1')[k])
    return pic.cut(40, 24)


ASSETS = {
    'bullets/eternal orvessa/bolt': lambda: [bolt(i, 'gold') for i in range(4)],
    'bullets/eternal orvessa/bounce_bolt': lambda: [bolt(i, 'pink') for i in range(4)],
    'bullets/eternal orvessa/big_diamond_flash': lambda: [big_diamond(i) for i in range(6)],
    'bullets/eternal orvessa/bigbird': flats(BIG_BIRD, 'up level down level'),
    'bullets/eternal orvessa/bigbird_orvessa': flats(HATTED_BIRD, 'up level down level'),
    'bullets/eternal orvessa/hand': lambda: [puppeteer(i) for i in (0, 0, 0, 1, 1, 2, 3, 4)],
    'bullets/eternal orvessa/light': lambda: [bulb(i) for i in range(2)],
    'bullets/eternal orvessa/rocket': lambda: [rocket(i) for i in range(3)],
    'bullets/eternal orvessa/stick': lambda: [stick(i) for i in range(4)],
    'battle/eternal orvessa/frame_ground': film_floor,
    'battle/eternal orvessa/light': stage_lamp,
    'battle/eternal orvessa/positive': lambda: charge(box(-4, -1, 9, 3) | box(-1, -4, 3, 9), 'red'),
    'battle/eternal orvessa/negative': lambda: charge(box(-4, -1, 9, 3), 'blue'),
    'battle/eternal orvessa/train_head': engine,
    'battle/eternal orvessa/train_body': carriage,
    'battle/eternal orvessa/train_light': headlight,
    'effects/eternal orvessa/clear_bolt': lambda: canvas(glowing(bolt_shape(0), 'ice', 1), 24, 12, 0, 0),
    'effects/eternal orvessa/laser': laser,
    'effects/eternal orvessa/firework': film(firework, 7, 17, 17),
    'effects/eternal orvessa/shard': flats(SHARD),
    'effects/eternal orvessa/star': film(twinkle, 8, 13, 13),
    'text/static': lambda: [static(i) for i in range(4)],
    'text/break_heart': lambda: [breaking(i) for i in range(12)],
    'text/eternal_orvessa_laugh': lambda: [cackle(i) for i in range(4)],
}
