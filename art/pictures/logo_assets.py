"""The logo, other large lettering, the window's icon and the mouse cursor."""
from PIL import Image
from curves import Drawing, blob
from interface import HEART, flat, grown, layers, twice
from letters import write as jot
from palette import rgb
from poster import capitals, set_in, width_of
from shapes import Picture, box, doubled, drawn, joined, limb, oval, paired, shade, slid

# Strokes of large letters in a box one wide and one high.
STROKES = dict(
    A=[((0, 1), (0, .3), (.25, 0), (.75, 0), (1, .3), (1, 1)), ((0, .62), (1, .62))],
    E=[((1, 0), (0, 0), (0, 1), (1, 1)), ((0, .48), (.8, .48))],
    G=[((1, 0), (.25, 0), (0, .25), (0, .75), (.25, 1), (1, 1), (1, .55), (.6, .55))],
    M=[((0, 1), (0, 0), (.5, .5), (1, 0), (1, 1))],
    N=[((0, 1), (0, 0), (1, 1), (1, 0))],
    O=[((.25, 0), (.75, 0), (1, .25), (1, .75), (.75, 1), (.25, 1), (0, .75), (0, .25), (.25, 0))],
    R=[((0, 1), (0, 0), (.75, 0), (1, .16), (1, .4), (.75, .56), (0, .56)), ((.5, .56), (1, 1))],
    T=[((0, 0), (1, 0)), ((.5, 0), (.5, 1))],
    V=[((0, 0), (.5, 1), (1, 0))],
)


def large(text, wide, high, thick, gap):
    """Large letters as one set of dots per letter."""
    for i, letter in enumerate(text):
        if letter in STROKES:
            x = i * (wide + gap)
            yield set().union(*(limb([(x + u * wide, v * high) for u, v in line], thick) for line in STROKES[letter]))


def soul():
    """The logo's heart, its middle at 0, 0."""
    part = drawn(doubled(doubled(HEART)), dict(w='red'), light=3, dark=4)
    return Picture({(x, y - 28): colour for (x, y), colour in part.items()})


LONG, HIGH = 194, 72                                        # the heart stands in the middle of the logo


def logo(shadow=False):
    letters = [{(x - 88, y - 14) for x, y in letter} for letter in large('VANTORA', 18, 28, 2.6, 8.4)]
    pic = Picture().put(soul())
    pic = pic.outlined()
    word = Picture()
    for letter in letters:
        word.put(shade(letter, 'gold', 1, 2), False)
    word = word.outlined().outlined()
    image = Image.new('RGBA', (LONG, HIGH))
    if shadow:
        for x, y in {(x + 2, y + 3) for x, y in (*pic, *word)}:
            image.putpixel((x + LONG // 2, y + HIGH // 2), rgb('plum'))
    pic.stamp(image, LONG // 2, HIGH // 2)
    word.stamp(image, LONG // 2, HIGH // 2)
    return image


def logo_heart():
    image = Image.new('RGBA', (LONG, HIGH))
    soul().outlined().stamp(image, LONG // 2, HIGH // 2)
    return image.crop((LONG // 2 - 36, 0, LONG // 2 + 36, HIGH))


def game_over():
    """In the dark world the letters sag around a heart that gave way."""
    image = Image.new('RGBA', (320, 64))
    for i, letter in enumerate(large('GAME OVER', 24, 34, 3, 8)):
        x, sag = (14, 26)[i > 3], (0, 1, 3, 5, 5, 3, 1, 0)[i]
        Picture(shade(letter, 'violet', 2, 3)).outlined().outlined().stamp(image, x, 10 + sag)
    heart = drawn(doubled(HEART), dict(w='red'), light=2, dark=3)
    for side in -1, 1:                                      # the crack runs in a zigzag, and the halves part
        half = {(x + 2 * side, y + side): colour for (x, y), colour in heart.items()
                if (x > abs(y % 10 - 5) - 3) == (side > 0)}
        Picture(half).outlined().stamp(image, 160, 20)
    return image


def plain_game_over():
    """In the light world they are printed, like the last page of a picture book. At screen size."""
    pic = Drawing()
    for text, y in ('GAME', 48), ('OVER', 112):
        letters = list(set_in(capitals(), text, 4))
        word = slid(joined(letters), (209 - width_of(letters)) // 2, y)
        pic.fill(slid(word, 1, 1) | slid(word, 2, 2), 'cream0').fill(word, 'cream3')
    leaf = blob((99, 60), (99, 60), (93, 56), (85, 60), (85, 60), (93, 64))
    pic.fill(paired(box(20, 60, 61, 1) | leaf, 104), 'cream1').fill(oval(104, 60, 2, 2), 'cream3')
    return twice(pic.cut(209, 118))


ARROW = '''
i..........
ii.........
iwi........
iwwi.......
iwwwi......
iwwwwi.....
iwwwwwi....
iwwwwwwi...
iwwwwwwwi..
iwwwwwwwwi.
iwwwwwwooii
iwwiwwoi...
iwi.iwwoi..
ii..iwwoi..
i....iwwoi.
.....iooi..
......ii...
'''
MOD = '''
......gggg..gggg......
.....ggGGGggGGGgg.....
.....gG...gg...Gg.....
.....ggg.gggg.ggg.....
......gggggggggg......
.vvvvvvvvggggvvvvvvvv.
.vvvvvvvvggggvvvvvvvv.
.vvvvvvvvggggvvvvvvvv.
.vvvvvvvvggggvvvvvvvv.
..vvvvvvvggggvvvvvvv..
..vvvrrvvrrggvvvvvvv..
..vvvvvvvggggvvvvvvv..
..vvvvvvvggggvvvvvvv..
..vvvvvvvggggvvvvvvv..
..vvvvvvvggggvvvvvvv..
..vvvvvvvggggvvvvvvv..
..vvvvvvvggggvvvvvvv..
..vvvvvvvggggvvvvvvv..
..vvvvvvvggggvvvvvvv..
'''


def mod_icon():
    """A parcel: nobody knows yet what is in it."""
    image = Image.new('RGBA', (28, 26))
    part = drawn(MOD.replace('r', 'v'), dict(g='gold', G='gold3', v='violet'), light=1, dark=2)
    Picture(part).outlined().stamp(image, 14, 4)
    return image


def app_icon():
    """The logo's heart in a lantern's light."""
    image = Image.new('RGBA', (32, 32))
    pic = Picture(shade(oval(15.5, 15.5, 15, 15), 'gloom', 0, 0))
    for radius, colour in (15, ('gloom', 0)), (14, ('violet', 2)), (13, ('ink', 1)), (10.5, ('ink', 2)):
        pic.update(dict.fromkeys(oval(15.5, 15.5, radius, radius), colour))
    pic.stamp(image, 0, 0)
    heart = Picture({(x, y): c for (x, y), c in drawn(HEART, dict(w='red'), light=2, dark=2).items()}).outlined()
    heart.stamp(image, 16, 10)
    return twice(image, 4)


def sign(text):
    return flat(text, dict(w='white'))


ASSETS = {
    'vantora/title_logo': logo,
    'vantora/title_logo_heart': logo_heart,
    'vantora/title_logo_shadow': lambda: twice(logo(True)),
    'ui/gameover': game_over,
    'ui/gameover_zq': plain_game_over,
    'icon.png': app_icon,
    'vantora/mouse': lambda: twice(flat(ARROW, dict(i='ink', w='white', o='orchid'))),
    'vantora/mod_icon': mod_icon,
    'vantora/doorblack': lambda: Image.new('RGBA', (100, 100), rgb('white')),
    'vantora/menu_infinity': lambda: sign('''
..www...www..
.ww.ww.ww.ww.
ww...www...ww
ww....w....ww
ww...www...ww
.ww.ww.ww.ww.
..www...www..
'''),
    'vantora/menu_plus': lambda: sign('''
...ww...
...ww...
...ww...
wwwwwwww
wwwwwwww
...ww...
...ww...
...ww...
'''),
    'vantora/menu_star': lambda: sign('''
....w....
...www...
...www...
wwwwwwwww
.wwwwwww.
..wwwww..
.wwwwwww.
.ww...ww.
'''),
}


def waiting(text, i):
    """A word whose letters hop one after the other."""
    dots, x = set(), 0
    for at, letter in enumerate(text):
        shape = jot(letter)
        dots |= {(px + x, py + 2 - (at % 5 == i)) for px, py in shape}
        x += max(px for px, _ in shape) + 2
    return layers((grown(dots), 'ink'), (dots, 'white'), size=(x + 2, 13), at=(1, 1))


for name, text in dict(loading='LOADING', quit='LEAVING').items():
    ASSETS[f'ui/{name}'] = lambda text=text: [waiting(text, i) for i in range(5)]
