"""Selkira, who wears a seal and flies a bathtub under a pony; the party's balloons; and the evening sky they hang in."""
import math
from curves import Drawing, blob, ring, rounded, stroke, where
from effects_assets import bits, film, glowing, star
from figure import Person, Pose, draw
from interface import twice
from maps import chance, painted
from pemblow_theatre_assets import FIRST_LAYER
from pemblow_toys_assets import flats
from portraits import portrait
from shapes import box, joined, limb, line, oval, paired, poly, rows
from tiled import Backdrop, Map, Objects, Tiles, files

OWNER = 'Pemblow'

# A hood with a seal's face on it, headphones over that, and two plaits that got out.
SELKIRA = Person(
    size=(28, 42), head='''
front
.......ppppppppp.......
.....ppiiiiiiiiipp.....
....piiiiiiiiiiiiip....
...piiiiiiiiiiiiiiip...
...piiikiiiiiiikiiip...
..piiiikiiwkwiikiiiip..
..piiiiiiwwwwwiiiiiip..
..piiiiiiwwiwwiiiiiip..
.ppiiihhhhhhhhhhhiiipp.
pppiihhhhhhhhhhhhhiippp
pypihhhhshhhhhsshhhipyp
pypihhsssshhssssshhipyp
pypihssssssssssssshipyp
pppihssssssssssssshippp
.ppihssssssssssssshipp.
...ihssssssssssssshi...
...ihhssssssssssshhi...
...hhiisssssssssiihh...
..hhh..iiiiiiiii..hhh..
..yy...............yy..
''', body='''
front
...iiiiiii...
..iiiiiiiii..
..iiiwwwiii..
.iiiwwwwwiii.
.iiwwwwwwwii.
.iiwwwwwwwii.
iiiwwwwwwwiii
iiiwwwwwwwiii
iiiwwwwwwwiii
iiiiwwwwwiiii
.iiiiwwwiiii.
.iiiiiiiiiii.
..iiiiiiiii..
...iiiiiii...
''', key=dict(i='ice', p='pink', y='gold3', k='ink0', w='white3', h='violet', s='tan'),
    eyes=(4, -8), cheek=('pink', 2), skin='tan', sleeve='ice', hand='ice', trousers='ice', shoes='ice', neck=18, hips=6,
    shoulders=5, thick=(1.5, 1.9))

MINI = '''
a            b
....iiii.... ....iiii....
..piiiiiip.. ..piiiiiip..
.ppkiiiikpp. .ppkiiiikpp.
.ppiiwwiipp. .ppiiwwiipp.
.ppiwkkwipp. .ppiwkkwipp.
i.iiiwwiii.i ..iiiwwiii..
iiiiiiiiiiii ..iiiiiiii..
.iiiwwwwiii. iiiiwwwwiiii
..iwwwwwwi.. iiiwwwwwwiii
..iwwwwwwi.. i.iwwwwwwi.i
..iwwwwwwi.. ..iwwwwwwi..
..siwwwwis.. ..siwwwwis..
...siiiis... ...siiiis...
....siis.... ....siis....
..ssssssss.. .ssssssssss.
.sss....sss. ..ss....ss..
'''


def standing(face='smile', **how):
    return draw(SELKIRA, Pose('front', face, glance=(-1, 0), **how)).image(*SELKIRA.size)


def bouncing(i):
    return standing(('smile', 'happy', 'happy', 'smile')[i], hip=(0, i % 2), lean=(0, -1, 0, 1)[i], elbows=1,
                    hands=(((4, 3), (3, 5)), ((4, 1), (4, 4)), ((3, 5), (4, 3)), ((4, 4), (4, 1)))[i])


def posting(mood, i):
    """Large, behind her telephone, on a cloud."""
    pic = Drawing().add(portrait(SELKIRA, mood, 56), 33, 2 + i).form(rounded(7, 38, 11, 17), 'pink', 1, 2)
    pic.fill(box(9, 40, 2, 2), 'ink0').fill(star(12.5, 47, 3.4, 1.4, 5), 'gold3').form(oval(18, 50 - i, 3.4, 3), 'ice')
    return pic.form(joined(oval(x, 58, 7, 4) for x in range(9, 58, 11)), 'white', 3, 1).cut(64, 64)


def bed(i):
    pic = Drawing().form(rounded(1, 1, 7, 30, 2), 'gold', 1, 2).form(rounded(80, 7, 7, 24, 2), 'gold', 1, 2)
    sag = (0, 1, 2, 1)[i]
    quilt = where(box(8, 0, 72, 24), lambda x, y: y > sag * math.sin((x - 8) * math.pi / 72))
    pic.form(box(8, 23, 72, 7), 'white', 2, 2).fill(where(box(9, 25, 70, 3), lambda x, y: (x + y) % 4 == 0), 'ice1')
    pic.form(quilt, 'pink', 2, 2).dye(where(quilt, lambda x, y: (x // 8 + y // 8) % 2), 'cream')
    return pic.form(rounded(9, 1, 17, 9, 2), 'white', 4, 1).cut(88, 32)


def cloud(i):
    puffs = (10, 22, 8), (21, 14, 10), (36, 12, 10.4), (49, 18, 9), (55, 23, 6.6), (24, 22, 8), (40, 22, 8)
    shape = joined(oval(x, y, size + .5 * ((k + i) % 2), size) for k, (x, y, size) in enumerate(puffs))
    pic = Drawing().form(shape, 'ice', 0, 0).fill(where(shape, lambda x, y: (x + 1, y + 3) in shape), 'white3')
    pic.fill(paired(line((38, 18), (40, 16), (41, 16), (43, 18)), 31.5) | line((29, 20), (30, 22), (33, 22), (34, 20)),
             'ice0')
    return pic.fill(paired(oval(46, 21, 2, 1), 31.5), 'pink2').cut(64, 32)


def sandbag():
    pic = Drawing().form(poly([(4, .5), (12, .5), (9, 5), (7, 5)]), 'cream')
    pic.form(blob((8, 4), (13, 8), (13.6, 14), (8, 15), (2, 14), (3, 8)), 'cream', 1, 2)
    return pic.fill(box(6, 4, 5, 1) | line((10, 4), (13, 5)), 'red2').fill(box(5, 10, 3, 3), 'teal2').cut(16, 17)


def slap(i):
    flash = glowing(star(0, 0, (7, 14, 11)[i], (3, 6, 2.4)[i], 7, i * .3), 'gold') if i < 3 else {}
    return flash | (bits(i - 1, 8, 'cream', 2, 2, 7, .3) if i > 1 else {})


# ---- balloons. The strings are code's; the pictures give them rings to hold.

def balloon(ramp, stripe, top):
    """Strings hang from 0, 16 and 32, 16."""
    skin = blob((16, 3), (27, 6), (31.4, 14), (26, 22), (16, 26), (6, 22), (.6, 14), (5, 6))
    pic = Drawing().form(skin, ramp, 2, 3)
    pic.dye((oval(16, 14.5, 10, 13) - oval(16, 14.5, 4, 13)) & skin, stripe).form(box(1, 15, 31, 2), 'brown', 0, 1)
    pic.fill(paired(box(0, 15, 2, 3), 16), 'gold2').fill(line((6, 10), (8, 7), (10, 6)), 'white3')
    return pic.form(*top).cut(33, 28)


def basket():
    """It held the washing until this morning. Strings end at 8, 6 and 48, 6."""
    wicker = poly([(4, 6), (52, 6), (47, 21), (9, 21)])
    pic = Drawing().form(wicker, 'tan', 0, 2).darken(where(wicker, lambda x, y: (x // 4 + y // 2) % 2))
    pic.form(rounded(2, 4, 53, 3), 'brown').fill(paired(ring(48, 5, 2), 28), 'gold2')
    sock = limb([(38, 4), (38, 12), (41, 14)], 1.8)
    return pic.form(sock, 'white', 2, 1).dye(where(sock, lambda _, y: y % 4 < 2), 'red').cut(57, 23)


def bathtub():
    """Strings end at 2, 5 and 77, 5. She stands ankle-deep in the foam, around 28."""
    foam = (9, 4), (18, 4), (23, 3), (28, 3), (33, 3), (38, 4), (48, 4), (53, 3), (59, 4)
    pic = Drawing().form(joined(oval(x, y, 3.4, 2.8) for x, y in foam), 'ice', 2, 0)
    for x in 18, 61:
        pic.form(limb([(x, 22), (x + (x - 40) / 10, 28)], 2, 1.4), 'gold')
    tub = oval(39.5, 7, 35, 18) & box(0, 7, 80, 20)
    pic.form(tub, 'pink', 2, 3)
    pic.fill(joined(star(x, y, 3.4, 1.4, 5) for x, y in ((22, 15), (39, 17), (56, 15))), 'white3')
    return pic.form(rounded(1, 5, 78, 3), 'white', 1, 1).fill(paired(ring(77, 5, 2), 39.5), 'gold2').cut(80, 32)


def pony():
    """Her pet is very round and full of hot air. Strings hang from 0, 32 and 64, 32."""
    pic = Drawing().form(stroke([(53, 24), (56, 15), (61, 16), (61, 25)], 3.4, 1.2), 'pink')
    for x in 26, 49:
        pic.form(limb([(x, 48), (x + 1, 57)], 3.4), 'cream', 0, 4).form(rounded(x - 2, 57, 7, 4), 'violet')
    pic.form(oval(36, 36, 26, 17.6), 'cream', 3, 4)
    for x in 18, 42:
        pic.form(limb([(x, 50), (x - 1, 59)], 3.4), 'cream', 0, 2).form(rounded(x - 4, 59, 7, 4), 'violet')
    saddle = oval(43, 22, 9, 13) & oval(36, 36, 26, 17.6)
    pic.form(saddle, 'teal', 1, 2).form(box(1, 31, 63, 2), 'gold', 0, 1).fill(paired(box(0, 31, 2, 3), 32), 'gold2')
    for k, lock in enumerate(([(28, 18), (35, 21), (35, 29)], [(26, 11), (34, 12), (38, 19)],
                              [(20, 7), (28, 4), (34, 8)])):
        pic.form(stroke(lock, 4, 1.4), ('violet', 'ice', 'pink')[k])
    pic.form(blob((22, 11), (22, 5), (25, 1), (25, 1), (27, 6), (26, 12)), 'cream').fill(line((24, 5), (24, 9)), 'pink2')
    head = oval(20, 17, 9, 8.6) | limb([(18, 18), (7, 24)], 7, 5.4)
    pic.form(head, 'cream', 2, 2).dye(oval(4, 25, 5, 8) & head, 'white')
    pic.form(stroke([(20, 8), (14, 9), (10, 14)], 3, 1), 'pink').fill(line((11, 17), (13, 28)) & head, 'teal2')
    pic.fill(rounded(18, 15, 3, 5) | {(21, 15), (22, 14), (4, 22), (4, 23)}, 'ink0').fill({(19, 16)}, 'white3')
    return pic.fill(line((4, 27), (8, 27), (10, 25)), 'cream0').fill(oval(22, 22, 2, 1), 'pink2').cut(65, 65)


# ---- the sky: layers that repeat sideways, before the map's own orange

def billows(x, base, sizes, seed):
    """The row at which a bank of round clouds begins."""
    step = 320 / sizes
    return base - max(math.sqrt(max(0, (step * (.6 + .35 * chance(seed, k % sizes))) ** 2 - (x - k * step) ** 2)) * .6
                      + 9 * chance(k % sizes, seed) for k in range(int(x / step) - 1, int(x / step) + 3))


def banks(high, *layers, hanging=False):
    """Layers from back to front: where each begins, how many clouds it has, its lit edge and its colour."""
    tops = [[billows(x, base, count, base) for x in range(320)] for base, count, *_ in layers]

    def paint(x, y):
        y = high - 1 - y if hanging else y
        for top, (*_, edge, colour) in zip(tops[::-1], layers[::-1]):
            if y > top[x]:
                return edge if y < top[x] + 2 or y < top[x] + 4 and (x + y) % 2 else colour
    return painted(320, high, paint)


def night_sky():
    image = banks(110, (24, 10, 'coral', 'rouge'), (38, 8, 'rouge', 'violet'), (56, 7, 'violet', 'plum'), hanging=True)
    for k in range(36):
        Drawing().fill(star(4 + k * 8.7 // 1, 4 + chance('star', k) * 52 // 1, 2.4 if k % 5 == 0 else .6, .8),
                       'gold3').stamp(image, 0, 0)
    return twice(image)


def screens():
    """A train of little screens, each with its own programme."""
    pic = Drawing().fill(box(0, 10, 320, 1), 'red0')
    for k, x in enumerate(range(0, 320, 32)):
        glass = rounded(x + 5, 4, 19, 12)
        pic.form(rounded(x + 3, 2, 26, 16), 'velvet').fill(box(x + 26, 6, 1, 2) | box(x + 26, 10, 1, 2), 'gold1')
        shown = (where(glass, lambda u, _: u // 3 % 2), star(x + 14, 10, 5.4, 2.4, 5),
                 where(glass, lambda u, v: v > 10 + 2 * math.sin(u)),
                 oval(x + 14, 10, 4, 4) - oval(x + 16, 9, 3, 3), where(glass, lambda u, v: chance(u, v) < .3))[k % 5]
        pic.fill(glass, 'pink1').fill(shown & glass, 'red3')
    return twice(pic.cut(320, 20))


def sky_layer(name, sprite, x, y, speed):
    return Backdrop(name, f'tilesets/parallax/screenmeadow_{sprite}', offsetx=x, offsety=y, repeatx=True,
                    properties=dict(speedx=speed))


SKY = Map('selkira battle/data', 16, 12, [], [
    Tiles(FIRST_LAYER), sky_layer('farclouds', 'farsky', 0, -80, 2), sky_layer('frame', 'frames', -40, 280, 6),
    sky_layer('frame2', 'frames', -40, 240, -6), sky_layer('below', 'sky', 0, 80, 8),
    sky_layer('above', 'nightsky', 0, -80, 4), Objects('objects')], background='#f15928')

ASSETS = {
    'npcs/selkira/idle': standing,
    'npcs/selkira/shock': lambda: standing('shock', hands=((5, -1), (5, -1)), hip=(0, -1), stretch=(.94, 1.04)),
    'npcs/selkira/battle/idle': lambda: [bouncing(i) for i in range(4)],
    **{f'face/selkira/{name}': lambda mood=mood: portrait(SELKIRA, mood).image()
       for name, mood in dict(happy='happy', owo='owo', uwu='pleased').items()},
    'bullets/selkira/big': lambda: [posting('smirk', i // 4) for i in range(8)],
    'bullets/selkira/big_speak': lambda: [posting('happy', 0), posting('pleased', 1)],
    'bullets/selkira/bed': lambda: [bed(i) for i in range(4)],
    'bullets/selkira/cloud': lambda: [cloud(i // 3) for i in range(6)],
    'bullets/selkira/mini': flats(MINI, 'a a b b'),
    'battle/bag': sandbag,
    'effects/attack/slap': film(slap, 5, 33, 33),
    'other/ballon_tolan': lambda: balloon('gold', 'teal', (rows(16, 1, [1, 4, 6, 7]), 'brown')),
    'other/ballon_marvi': lambda: balloon('moss', 'cream', (rows(16, 1, [2, 4, 5]), 'red')),
    'other/ballon_pellam': lambda: balloon('violet', 'white', (paired(line((18, 3), (19, 1), (22, 1)), 16), 'pink')),
    'other/ballon_bottom': basket,
    'other/ballon_selkira': pony,
    'other/ballon_bottom_selkira': bathtub,
    'tilesets/parallax/screenmeadow_farsky': lambda: twice(banks(280, (140, 5, 'gold', 'coral'),
                                                                 (176, 8, 'straw', 'peach'))),
    'tilesets/parallax/screenmeadow_sky': lambda: twice(banks(300, (136, 8, 'milk', 'blush'), (162, 6, 'blush', 'pink'),
                                                              (196, 5, 'pink', 'rouge'))),
    'tilesets/parallax/screenmeadow_nightsky': night_sky,
    'tilesets/parallax/screenmeadow_frames': screens,
} | files(SKY)
