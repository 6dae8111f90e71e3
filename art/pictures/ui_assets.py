"""Boxes, buttons, icons, gauges and words of the menus and the battle."""
from PIL import Image
from alphabet import bold, write
from interface import FRAME_KEY, FRAMES, flat, grown, layers, twice
from letters import write as jot
from palette import RAMPS, rgb
from shapes import Picture, bands, dots_of, drawn, lines_of, rows

# ---- boxes

GLINTS = 'gG', 'gG', 'gG', 'gG', 'GW', 'WG'                 # the knob on a dark box's corner catches the light


def edge(skin, upright):
    """One dot of an edge, from the outside in; the engine stretches it."""
    colours = FRAMES[skin][0].split()
    image = Image.new('RGBA', (len(colours), 1))
    for x, colour in enumerate(colours):
        image.putpixel((x, 0), rgb(colour))
    return image if upright else image.transpose(Image.TRANSPOSE)


def corner(skin, glint='gG'):
    swapped = FRAMES[skin][1].translate(str.maketrans('gG', glint))
    return flat(swapped, FRAME_KEY | dict(W='milk'))


# ---- icons: white with greys, so that they take any tint

TONES = dict(w='white', f='fog', a='ash')
ICONS = bands('''
sword     armor     axe       ring      scarf     magic     demon     down
.......ww .ww...ww. ...www... ...www... .wwwwwww. ....w.... w.......w ...www...
......www wwww.wwww ..wwwwaa. ...wfw... wwwwwwwwf ....w.... ww.....ww ...www...
.....wwwf wwwwwwwff .wwwwaaa. ...fff... waaaaaawf ...www... wwwwwwwww ...www...
.f..wwwf. .fwwwwwf. .fwwaaww. ..aaaaa.. wwwwwwwff ..wwwww.. w..www..w ...www...
.ffwwwf.. ..wwwwf.. ..faawwww .aa...aa. .wwwwwff. wwwwwwwww wa..w..aw wwwwwwwww
..ffwf... ..aaaaa.. ..aa.fwwf .a.....a. ..wwfwww. ..wwwww.. wwwwwwwww .wwwwwff.
..ffff... ..wwwwf.. .aa...ff. .a.....a. ..www.wwf ...www... .wwwwwww. ..wwwff..
.ff..f... ..wwwwf.. .aa...... .aa...aa. ..wwf.www ....w.... .w.w.w.w. ...wff...
ff....... ..wwwff.. aa....... ..aaaaa.. ..www.a.a ....w.... ..wwwww.. ....f....
f........ ......... ......... ......... ..a.a.... ......... ......... .........

exclamation fire      fluff     lollipop  smile     smile_dog snow
...www..... ....w.... ..ww.ww.. ..wwwww.. ..wwwww.. ww.....ww ....w....
...www..... ....ww... .wwwwwww. .wfffffw. .wwwwwww. www...www ..w.w.w..
...www..... ...www.w. wwfwwwwww wfwwwwwfw ww.www.ww waw.w.waw ...www...
...wwf..... .w.wwwww. wfwwwfwww wfwfffwfw ww.www.ww .wwwwwww. .w..w..w.
....w...... .wwwwwwww wwwwfwwww wfwfwwwfw wwwwwwwww .w.www.w. wwwwwwwww
....f...... wwwwfwwww wwfwwwwfw wfwwfffww w.wwwww.w .wwaaaww. .w..w..w.
........... wwwffffww wwwwwfwwf .wwwwwww. ww.....ww .w.waw.w. ...www...
....w...... wwffaaffw .fwwwwwf. ..wwwww.. .wwwwwww. .ww...ww. ..w.w.w..
...www..... .wffaafw. ..wf.ff.. ....a.... ..wwwww.. ..wwwww.. ....w....
....f...... ..wwaaw.. ......... ....a.... ......... ......... .........
''')


ICONS['up'] = '\n'.join(reversed(lines_of(ICONS['down'])))

# ---- what someone wears, drawn in colour

WORN = bands('''
sword           axe             ring            scarf           armor_1         armor_2
............ww. ....rr..www.... ......www...... ..ppppppppp.... ...ccc...ccc... ......ggg......
...........wwww ....rrwwwwww... .....wwwww..... .ppppppppppp... ..ccccc.ccccc.. ....gg...gg....
..........wwww. ....rwwwwwwww.. .....wwwww..... .pPPPPPPPPPp... .cccccccccccccc ...g.......g...
.........wwww.. ....rwwwwwwww.. ......www...... .ppppppppppp... .ccycccccccycc. ..g.........g..
........wwww... ....rwwwwwwww.. .....ggggg..... ..pppppppppp... ..cyycccccyyc.. ..g.........g..
..gg...wwww.... ....rrwwwwww... ....gg...gg.... ....pppPPppp... ...cycccccyc... ..g.........g..
..ggg.wwww..... ....rr..www.... ...gg.....gg... ...pppp..ppp... ...ccccccccc... ...g.......g...
...gggwww...... ....rr......... ...g.......g... ...ppp...pppp.. ...ccccccccc... ...gg.....gg...
....ggg........ ....rr......... ...g.......g... ..pppp....ppp.. ...bbbbybbbb... ....ggtttgg....
...rrggg....... ....rr......... ...gg.....gg... ..PPPP....PPP.. ...ccccccccc... .....ttTtt.....
..rrr.ggg...... ....rr......... ....gg...gg.... ..p.pp....p.p.. ...ccccccccc... .....tTTtt.....
.rrr...gg...... ....rr......... .....ggggg..... ............... ....ccccccc.... ......ttt......
.rr............ ....rr......... ............... ............... ............... ...............
''')
WORN_KEYS = dict(w='white', g='gold', r='brown', p='pink', P='pink1', c='teal', y='gold3', b='brown1', t='ice', T='ice3')


def worn(name):
    part = drawn(WORN[name], WORN_KEYS | (dict(w='pink') if name == 'ring' else {}), light=1, dark=1)
    image = Image.new('RGBA', (17, 15))
    Picture(part).outlined().stamp(image, 8, 1)
    return image


# ---- battle commands: a plate with a sign

SIGNS = bands('''
fight       act         magic       item        spare       defend
.........## .#########. ....#...... ...#...#... ..##...##.. ####.#.####
........### ########### ....#....#. ....###.... .####.####. ####.#.####
.......###. ###.#.#.### ...###..### .....#..... .#..######. ####.#.####
......###.. ########### ...###...#. ...#####... .#.#######. ####.#.####
##...###... .#########. .#######... ..#######.. .#########. ...........
.##.###.... ...###..... #########.. .####.####. .#########. .###.#.###.
..####..... ..##....... .#######... .###...###. ..#######.. .###.#.###.
..###...... .#......... ...###...#. .####.####. ...#####... ..##.#.##..
.##.##..... ........... ...###..... ..#######.. ....###.... ...#.#.#...
##......... ........... ....#...... ........... .....#..... .....#.....
''')


def plate(sign, rim, colour, shadow, ground='night'):
    """A command button, 16 by 14 and saved doubled. Mods make their own with it."""
    whole = rows(7.5, 0, [6.5, 7.5] + [7.5] * 10 + [7.5, 6.5])
    inner = rows(7.5, 1, [5.5, 6.5] + [6.5] * 8 + [6.5, 5.5])
    dots = dots_of(lines_of(sign), 2, 2)
    return twice(layers((whole, rim), (inner, ground), ({(x, y + 1) for x, y in dots} & inner, shadow), (dots, colour),
                        size=(16, 14)))


LOOKS = {'': ('lilac', 'orchid', 'plum'), '_h': ('gold', 'straw', 'bark'), '_a': ('white', 'white', 'sky')}

# ---- the dark menu's tags: a sign, and below it the place of the chooser's heart

TAGS = bands('''
item        equip       power       config
....###.... ..##...##.. .....#..... ..#..#..#..
...#...#... .####.####. ....###.... ...#####...
.#########. .#########. .#########. .###...###.
.#########. .#.#####.#. ..#######.. ..##...##..
.####.####. ...#####... ...#####... .###...###.
.#########. ...#####... ..###.###.. ...#####...
.#########. ...#####... ..#.....#.. ..#..#..#..
''')


def tag(name, rim, colour, ground):
    whole = rows(7, 0, [3, 5, 6] + [7] * 14 + [7, 6])
    inner = rows(7, 1, [2, 4, 5] + [6] * 12 + [6, 5])
    sign = dots_of(lines_of(TAGS[name]), 2, 2)
    socket = rows(7, 10, [3, 3, 3, 2, 1, 0]) | {(5, 9), (6, 9), (8, 9), (9, 9)}
    return layers((whole, rim), (inner, ground), (sign, colour), (socket, 'ink'), size=(15, 19))


# ---- words

def word(text, fill, rim='ink'):
    """A word in thick letters with a dark rim, at screen size."""
    dots = bold(text)
    return twice(layers((grown(dots), rim), (dots, fill)))


def stamp(text, ramp):
    """A word that is pressed onto the battle: lit from above, in a rim of light and one of dark."""
    dots = bold(text)
    outline, shade, base, light = RAMPS[ramp]
    upper = {(x, y) for x, y in dots if y < 4}
    lower = {(x, y) for x, y in dots if y > 7}
    back = grown(dots) | {(x, y + 1) for x, y in grown(dots)}
    return twice(layers((grown(back), 'white'), (back, outline), (dots, base), (upper, light), (lower, shade)))


def caption(text, colour='white', room=0):
    """A heading; in the middle of its room where it stands in a gap of a line."""
    dots = jot(text)
    long = max(x for x, _ in dots) + 1
    return layers((dots, colour), size=(max(long, room), 7), at=(max(0, room - long) // 2, 0))


def title(text):
    return layers((write(text), 'white'))


def tall(text):
    """Letters one under the other, as on the tension gauge."""
    dots = set()
    for i, letter in enumerate(text):
        dots |= {(x + dx, y + dy + 10 * i) for x, y in jot(letter) for dx in (0, 1) for dy in (0, 1)}
    return twice(layers((dots, 'white')))


# ---- gauges and marks

def gauge(old, fill):
    """The tension gauge at its own size, 25 by 196. The fill is laid over the outline's inside."""
    def tube(inset):
        steps = (0, 0) if old else (6, 4, 2, 2, 0)
        ends = [step for step in steps for _ in (0, 1)][:10]
        high = 196 - 2 * inset
        return {(x, y + inset) for y in range(high) for x in range(25)
                if inset + (cut := (ends[min(y, high - 1 - y)] if min(y, high - 1 - y) < len(ends) else 0)) <= x < 25 - inset - cut}
    if fill:
        return layers((tube(3), 'white'), size=(25, 196))
    return layers((tube(0), 'ink'), (tube(1), 'orchid'), ({d for d in tube(1) if d[0] > 12}, 'lilac'), (tube(3), 'ink'),
                  size=(25, 196))


def arrow(halves):
    """A triangle that points left, from the half heights of its columns."""
    return {(x, y) for x, half in enumerate(halves) for y in range(-half, half + 1)}


def turned(shape):
    return {(-x, y) for x, y in shape}


def target(i):
    """Four brackets that close in on someone."""
    out, dots = (0, 1, 2, 1)[i], set()
    for x in range(-9 - out, 10 + out):
        for y in range(-9 - out, 10 + out):
            far = 9 + out
            if max(abs(x), abs(y)) in (far, far - 1) and min(abs(x), abs(y)) > 4 + out:
                dots.add((x, y))
    image = layers((grown(dots), 'ink'), (dots, 'gold'), ({d for d in dots if sum(d) < 0}, 'straw'), size=(25, 25), at=(12, 12))
    return image


STAR = '''
....y....
....y....
...yYy...
yyyYYYyyy
.yYYYYYy.
..yYYYy..
..yYyYy..
.yyy.yyy.
.y.....y.
'''
SLEEP = '''
....sssss
.......s.
......s..
.....sssss
ssss......
..s......
.s.......
ssss.....
'''
PRESS = '''
.......ww.......
.......ww.......
.......ww.......
.....wwwwww.....
......wwww......
.......ww.......
................
..wwwwwwwwwwww..
.wwwwwwwwwwwwww.
.wwwwwwwwwwwwww.
.wwwwwwwwwwwwww.
.ffffffffffffff.
.ffffffffffffff.
..aaaaaaaaaaaa..
'''


def mark(text, key):
    """A small sign after an enemy's name."""
    image = Image.new('RGBA', (10, 10))
    image.alpha_composite(flat(text, key))
    return twice(image)


def shop_icon(name, colour):
    """The equipment preview draws them at their own size."""
    dots = {(x, y): c for y, line in enumerate(lines_of(ICONS[name])) for x, c in enumerate(line) if c != '.'}
    image = Image.new('RGBA', (20, 20))
    small = layers((set(dots), colour), ({d for d, c in dots.items() if c != 'w'}, 'ash'), size=(10, 10))
    image.alpha_composite(twice(small))
    return image


def gradient(ramp):
    """Behind a recruit: greys that rise in waves, for any tint."""
    image = Image.new('RGBA', (119, 104))
    for y in range(104):
        for x in range(119):
            t = y * len(ramp) / 104
            level = int(t)
            if t - level > .62 and (x // 2 + y // 2) % 2 == 0 and level + 1 < len(ramp):
                level += 1
            image.putpixel((x, y), (*[ramp[level]] * 3, 255))
    return image


ASSETS = {
    'ui/battle/chartarget': lambda: [target(i) for i in range(4)],
    'ui/battle/press': lambda: twice(flat(PRESS, TONES)),
    'ui/battle/sparestar': lambda: mark(STAR, dict(y='gold', Y='straw')),
    'ui/battle/tiredmark': lambda: mark(SLEEP, dict(s='sky')),
    'ui/battle/tp_text': lambda: tall('TP'),
    'ui/hp': lambda: layers((hp(), 'white'), size=(19, 9)),
    'ui/flat_arrow_left': lambda: layers((arrow(range(5)), 'white')),
    'ui/flat_arrow_right': lambda: layers((turned(arrow(range(5))), 'white')),
    'ui/page_arrow_down': lambda: layers((rows(6, 0, [6, 6, 4, 4, 2, 2, 0, 0]), 'white')),
    'vantora/menu_arrow_left': lambda: layers((arrow((0, 1, 2, 3, 4, 5)), 'white'), size=(8, 12), at=(1, 6)),
    'vantora/menu_arrow_right': lambda: layers((turned(arrow((0, 1, 2, 3, 4, 5))), 'white'), size=(8, 12), at=(6, 6)),
    'ui/menu/caption_tp': lambda: caption('TP'),
    'ui/menu/caption_tp_old': lambda: caption('TP', 'amber'),
    'ui/menu/recruit/gradient_bright': lambda: gradient((90, 120, 150, 180, 210, 235, 255)),
    'ui/menu/recruit/gradient_dark': lambda: gradient((20, 36, 54, 72, 92, 114, 138)),
}


def hp():
    return {(x + i, y) for x, y in write('HP', gap=3) for i in (0, 1)}


for skin in FRAMES:
    ASSETS |= {f'ui/box/{skin}/left': lambda skin=skin: [edge(skin, True)],
               f'ui/box/{skin}/top': lambda skin=skin: [edge(skin, False)],
               f'ui/box/{skin}/corner': lambda skin=skin: [corner(skin, g) for g in (GLINTS if skin == 'dark' else ['gG'])]}
for name in SIGNS:
    for end, look in LOOKS.items():
        ASSETS[f'ui/battle/btn/{name}{end}'] = lambda name=name, look=look: plate(SIGNS[name], *look)
for name in ICONS:
    ASSETS[f'ui/menu/icon/{name}'] = lambda name=name: flat(ICONS[name], TONES)
for name in WORN:
    ASSETS[f'ui/menu/equip/{name}'] = lambda name=name: worn(name)
for name in TAGS:
    ASSETS |= {f'ui/menu/btn/{name}': lambda name=name: tag(name, 'lilac', 'orchid', 'night'),
               f'ui/menu/btn/{name}_h': lambda name=name: tag(name, 'gold', 'straw', 'wine'),
               f'ui/menu/desc/{name}': lambda name=name: title(name.upper())}
for name, room in dict(armors=66, char=0, equipped=0, spells=0, stats=48, weapons=66).items():
    ASSETS[f'ui/menu/caption_{name}'] = lambda name=name, room=room: caption(name.upper(), room=room)
for name, fill in dict(down='white', max='white', mercy='gold', miss='white', up='white').items():
    ASSETS[f'ui/battle/msg/{name}'] = lambda name=name, fill=fill: word(name.upper(), fill)
for name, ramp in dict(recruit='gold', lost='grey', frozen='ice').items():
    ASSETS[f'ui/battle/msg/{name}'] = lambda name=name, ramp=ramp: stamp(name.upper(), ramp)
for end in '', '_old':
    ASSETS |= {f'ui/battle/tp_bar_fill{end}': lambda old=bool(end): gauge(old, True),
               f'ui/battle/tp_bar_outline{end}': lambda old=bool(end): gauge(old, False)}
for name, icon, colour in (('attack', 'sword', 'white'), ('magic', 'magic', 'orchid'),
                           ('defense_1', 'armor', 'mint'), ('defense_2', 'ring', 'straw')):
    ASSETS[f'ui/shop/icon_{name}'] = lambda icon=icon, colour=colour: shop_icon(icon, colour)
