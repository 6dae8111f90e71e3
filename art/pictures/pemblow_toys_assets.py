"""What Orvessa throws: toys, mostly. Where a bullet is small, all of it is bright."""
from PIL import Image
from curves import Drawing, blob, inset, pinned, rounded, stroke, turned, where
from effects_assets import canvas, glowing, star
from interface import flat
from letters import write
from shapes import bands, box, joined, limb, oval, paired, poly, slid

OWNER = 'Pemblow'
KEY = dict(w='white', f='fog', e='ash', k='ink', y='straw', g='gold', a='amber', r='red', R='blood', c='coral', i='ice',
           s='sky', u='azure', m='mint', t='teal', l='orchid', v='lilac', p='pink', P='rouge', n='leaf', N='lime')


def flats(text, order=None):
    """Texts side by side as pictures, in their own order or in one given by their names."""
    pictures = bands(text)
    return lambda: [flat(pictures[name], KEY) for name in (order.split() if order else pictures)]


# The birdie flies straight at the player, so that it looks right whichever way it goes.
BIRD = '''
up     level  down
.yy.ww .yy... .yy...
.uyyww .uyy.. .uyy..
cyyyw. cyywww cyyyyy
.yyyyy .yyyww .yywwy
..yyy. ..yyy. ..yww.
..c... ..c... ....w.
'''
ENGINE = '''
a                b
................ ................
................ ................
..........gggg.. ..........gggg..
.yyyyyy....gg... .yyyyyy....gg...
..ciic..y..gg... ..ciic..y..gg...
..ciiccccccccc.. ..ciiccccccccc..
..crrrcgccgcccw. ..crrrcgccgcccy.
..crrrrgrrgrrry. ..crrrrgrrgrrrw.
..rrrrrgrrgrrr.. ..rrrrrgrrgrrr..
ggggwwwgggggggg. ggggwwwgggggggg.
..awwuwwyywwgggg ..awuwuwyywwgggg
...wuwuw.wuw.... ...wwuww.wwu....
....www...w..... ....www...w.....
................ ................
................ ................
................ ................
'''
CARRIAGE = '''
a                b
................ ................
................ ................
................ ....ppp.........
....ppp..yyy.... ....pwp.........
....pwp..ywy.... ....ppp..yyy....
..mmmmmmmmmmmm.. ..mmmmmmmmmmmm..
..mttttttttttt.. ..mttttttttttt..
..mtwttwwttwtt.. ..mtwttwwttwtt..
..tttttttttttt.. ..tttttttttttt..
gggggggggggggggg gggggggggggggggg
..awwwaaaawwwa.. ..awwwaaaawwwa..
...wuw....wuw... ...uwu....uwu...
....w......w.... ....w......w....
................ ................
................ ................
................ ................
'''
CARROT = '''
a          b
.......... ..........
.......... ..........
.......cc. .......cc.
.....ccyyc .....cyycc
..cccyyccc ..ccyycccc
cyyccccacc ccyccccacc
...ccacccr ...ccacccr
......rrr. ......rrr.
.......... ..........
.......... ..........
'''
DROP = '''
a        b
...i.... ....i...
...i.... ....i...
...ii... ...ii...
...ii... ...ii...
..iiis.. ..iiis..
..iiss.. ..iiss..
.iissss. .iissss.
.issssu. .issssu.
iisssssu iisssssu
iwssssss issssssu
iwsssssu iwsssssu
iswssssu iwwssssu
.sssssu. .sssssu.
..ssuu.. ..ssuu..
'''
UMBRELLA = '''
a        b
....ggg. .ggg....
...g..g. .g..g...
...g.... ....g...
...g.... ....g...
p..g...p .p.g..p.
pp.ww.pp pp.ww.pp
pppwwppP wwpppwwP
.ppwwpP. .wpppww.
.ppwwpP. .wpppww.
.ppwwpP. .wpppww.
..pwwP.. ..wppw..
..pwwP.. ..wppw..
..pwwP.. ..wppw..
...yy... ...yy...
'''
# It flies point first; the hit area lies in its crown.
GEM = '''
.wiii.....
wwwiisss..
wwiiiisss.
iwwwwwwwww
iissssuuu.
sisssuuu..
.ssuu.....
'''
RABBIT = '''
....www..........www....
...wwpww........wwpwf...
...wpppw........wpppf...
...wpppw.......wwpppf...
...wpppw.......wpppf....
....wppww......wppwf....
....wwpww.....wwpwf.....
.....wwwwwwwwwwwwf......
.....wwwwwwwwwwwwwf.....
....wwwwwwwwwwwwwwwf....
...wwwwuwwwwwwwwuwwwf...
...wwwkkkwwwwwwkkkwwf...
...wwwwkkwwwwwwwkkwwf...
...wwwkkkwwwwwwkkkwwf...
..wwppwuwwwrrwwwuwppff..
..wwppwwwwwkwwwwwwppff..
...wwwwkwwkkkkwwkwwff...
....wwwwkkwkwwkkwwff....
.....wwwwkwkwwkwwff.....
.......wwwkkkkwff.......
..yyggyyrryyggyyrryygg..
.yyggyyrrryyggyyrrryygg.
..yg..yrr..yg..yrr..yg..
'''


def pinwheel(i):
    """Eight petals, twisted like the vanes of a fan."""
    pic = Drawing()
    for k in range(8):
        def at(*points):
            return turned(points, k * 45, 35, 35)
        petal = blob(*at((5, 0), (14, -7), (26, -9), (33.4, -2), (33.4, -2), (27, 5), (15, 5)))
        ramp = ('pink', 'cream')[k % 2]
        pic.form(petal, ramp, 1, 2).fill(stroke(at((9, 0), (18, -2.5), (27, -2.5)), 1, .4), ramp + '1')
        pic.fill(oval(*at((14 + (i * 5 + k * 5) % 15, -5.4))[0], 1.4, 1.4) & inset(petal), 'white3')
    return pic.cut(71, 71)


def flower_face():
    """It holds still and blows."""
    pic = Drawing().form(stroke([(35, 42), (37, 56), (34, 69)], 2, 1.6), 'green')
    pic.form(blob((37, 64), (37, 64), (43, 57), (52, 57), (52, 57), (46, 65)), 'green')
    pic.form(oval(35, 35, 12, 12), 'gold', 2, 3)
    for x in 29, 38:
        pic.fill(limb([(x - 2, 32), (x, 30), (x + 2, 32)], .5), 'gold0')
    pic.fill(oval(40, 37, 3, 2.4), 'ember2').fill(rounded(29, 37, 4, 4), 'gold0')
    return pic.cut(71, 71)


def petal(i):
    shape = blob((1, 10), (1, 10), (2, 4), (6, 1), (10, 1), (10, 1), (10.6, 6), (7, 10))
    pic = Drawing().fill(shape, 'pink2').fill(shape & oval(4, 4, 3 + i, 3 + i), 'pink3')
    return pic.fill(limb([(2, 9), (7, 4)], .5), 'white3').cut(12, 12)


def toy_box(i):
    """The rabbit sits in its window until it jumps."""
    pic = Drawing().form(rounded(1, 1, 30, 30), 'red', 1, 2)
    pic.dye(where(box(1, 1, 30, 30), lambda x, y: (x + y + 2 * i) // 4 % 2), 'cream')
    pic.form(rounded(5, 5, 22, 21, 3), 'gold').fill(rounded(6, 6, 20, 19, 3), 'blue1')
    pic.fill(star(15.5, 16, 8, 3.6, 5), 'gold3')
    return pic.form(box(1, 1, 30, 2), 'gold').form(box(1, 28, 30, 3), 'gold').cut(32, 32)


def rabbit():
    key = dict(w='white3', f='white2', p='pink2', k='ink0', u='ice2', r='red2', y='gold3', g='gold2')
    return Drawing(Drawing(pinned(RABBIT, key, 0, 1)).outlined()).cut(24, 25)


def spring():
    pic = Drawing()
    for y in range(0, 12, 3):
        pic.fill(limb([(16, y + 1), (7, y + 3)], .6), 'grey1').fill(limb([(7, y), (16, y + 1)], .7), 'white3')
    return pic.cut(24, 13)


def doll(part):
    """A snow lady on strings. They hold her at 10, 2 and 13, 13; the carrot goes to 10, 7."""
    pic = Drawing()
    if part == 'head':
        pic.form(oval(14, 7.5, 6, 5.6), 'white', 3, 1).fill({(10, 5), (10, 4), (14, 5), (14, 4)}, 'ink0')
        pic.fill({(10, 10), (12, 11), (14, 10)}, 'ink2').fill({(16, 7), (17, 7)}, 'pink2')
        pic.form(blob((9, 2.6), (13, .4), (19, 1), (22, 5), (20, 6), (16, 2.8)), 'teal')
        pic.form(oval(23, 7, 1.6, 1.6), 'pink')
    elif part == 'body':
        pic.form(oval(15, 31, 10.4, 8), 'white', 4, 2).form(oval(14.5, 19.5, 7, 6), 'white', 3, 2)
        pic.fill(box(11, 19, 2, 2) | box(10, 28, 2, 2) | box(10, 33, 2, 2), 'teal1')
        pic.form(limb([(19, 14), (23, 17), (24, 23)], 1.4), 'red').form(limb([(9, 14), (19, 14)], 1.3), 'red')
        pic.dye({(x, y) for x in (11, 15) for y in (13, 14, 15)} | box(23, 20, 3, 1), 'cream')
    elif part == 'hands':
        for points in [(8, 19), (4, 22), (2.6, 27)], [(21, 21), (26, 26), (28, 30)]:
            pic.form(limb(points, .7), 'tan', 0, 0).form(oval(*points[-1], 1.7, 2), 'red')
    else:
        for x, y in (11, 0), (20, 1):
            pic.form(box(x, 40, 1, 5), 'tan', 0, 0).form(box(x - 1, 44 + y, 3, 2) | box(x - 4, 46 + y, 6, 2), 'red')
            pic.fill(box(x - 5, 49 + y, 8, 1) | {(x - 6, 48 + y)}, 'ice3')
    return pic.cut(32, 52)


def card(i):
    """The ace of clubs, with a gleam that runs over it."""
    face = rounded(0, 0, 32, 48, 2)
    pic = Drawing().fill(face, 'cream2').fill(where(face, lambda x, y: (x + y - i * 20) % 80 < 14), 'cream3')
    pic.fill(inset(face, 2) - inset(face, 3), 'gold2')
    club = paired(oval(10.6, 25.5, 3.6, 3.6), 15.5) | oval(15.5, 19, 3.8, 3.8) | box(13, 21, 6, 5) \
        | poly([(15.5, 20), (18.6, 33), (12.4, 33)])
    corner = slid(write('A'), 5, 5)
    return pic.fill(club | corner | {(31 - x, 47 - y) for x, y in corner}, 'violet0').cut(32, 48)


def rail():
    """The wheels touch it 8 dots below its top."""
    pic = Drawing().fill(where(box(0, 9, 152, 3), lambda x, _: x % 8 in (2, 3, 4, 5)), 'tan3')
    return pic.fill(box(0, 8, 152, 1), 'white3').fill(box(0, 9, 152, 1), 'white1').cut(152, 12)


def wind_sign():
    gusts = ([(28, 11), (12, 11), (7, 10), (6, 6), (9, 4), (12, 6)], [(25, 16), (14, 16), (3, 16)],
             [(29, 21), (16, 21), (11, 22), (10, 26), (13, 28), (16, 26)])
    return Drawing().fill(joined(stroke(gust, .75) for gust in gusts), 'ice2').cut(32, 32)


def smoke():
    puff = oval(2, 4, 2, 2) | oval(5, 4, 2, 2) | oval(3.6, 2, 2, 2)
    return Drawing().fill(puff, 'white2').fill(puff & slid(puff, -1, -1), 'white3').cut(8, 7)


def streak():
    pic = Drawing().fill(where(box(0, 0, 56, 1), lambda x, _: x < 40 or x % 5 < 3) | box(3, 1, 22, 1), 'white3')
    return pic.cut(56, 2)


ASSETS = {
    'bullets/diamond': lambda: flat(GEM, KEY),
    'bullets/invisible': lambda: [Image.new('RGBA', (16, 16))],
    'bullets/orvessa/bird': flats(BIRD, 'up level down level'),
    'bullets/orvessa/card/club': lambda: [card(i) for i in range(4)],
    'bullets/orvessa/doll/part_nose': flats(CARROT),
    **{f'bullets/orvessa/doll/part_{part}': lambda part=part: doll(part) for part in ('head', 'body', 'hands', 'legs')},
    'bullets/orvessa/droplet': flats(DROP),
    'bullets/orvessa/umbrella': flats(UMBRELLA),
    'bullets/orvessa/flower_petals': lambda: [pinwheel(i) for i in range(3)],
    'bullets/orvessa/flower_base': flower_face,
    'bullets/orvessa/petal': lambda: [petal(i) for i in range(2)],
    'bullets/orvessa/jackbox/box': lambda: [toy_box(i) for i in range(4)],
    'bullets/orvessa/jackbox/jack': rabbit,
    'bullets/orvessa/jackbox/spring': spring,
    'bullets/orvessa/train_head': flats(ENGINE),
    'bullets/orvessa/train_body': flats(CARRIAGE),
    'battle/orvessa/rail': rail,
    'battle/orvessa/wind': wind_sign,
    'effects/orvessa/smoke': smoke,
    'effects/wind': streak,
    'effects/sparkle': lambda: canvas(glowing(star(0, 0, 6.6, 2.1), 'ice', 1), 13, 13),
}
