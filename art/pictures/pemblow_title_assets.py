"""What Pemblow shows before it begins: the maker's splash, the warning, the logo, the badge and the icons."""
import math
from itertools import product
from PIL import Image, ImageDraw, ImageFont
import pemblow_orvessa_assets as orvessa
from curves import Drawing, inset, rounded, where
from effects_assets import star
from fonts_assets import FUSION
from interface import grown, twice
from letters import write
from poster import set_in, small_letters, width_of
from shapes import box, joined, line, oval, paired, poly, slid

OWNER = 'Pemblow'


def printed(text):
    """A line in the font that has Chinese, as a shape."""
    font = ImageFont.truetype(str(FUSION), 12)
    image = Image.new('1', (round(font.getlength(text)), 16))
    ImageDraw.Draw(image).text((0, -3), text, 1, font)
    return {dot for dot in box(0, 0, *image.size) if image.getpixel(dot)}


def centred(shape, x, y):
    return slid(shape, x - width_of([shape]) // 2, y)


def logo():
    """Gold letters over a length of film. The o is the lens of her hat, and so it wears the hat."""
    letters = [slid(letter, 3, 31) for letter in set_in(small_letters(14, 4, 21), 'Pemblow', 1)]
    word, pic = joined(letters), Drawing()
    for x in range(2, 110):
        hole, notch = 'h' if x % 3 == 0 else 'e', max(0, 4 - min(x - 2, 109 - x))
        frame = 'fff' if (x - 2) % 9 and 6 < x < 105 else 'eee'
        for row, part in enumerate('e' + hole + 'e' + frame + 'e' + hole + 'e'):
            if abs(row - 4) >= notch:
                pic.fill({(x, 34 + row + (abs(x - 55.5) < 36))},
                         dict(e='violet1', h='ink0', f='violet2' if row > 3 else 'violet3')[part])
    pic.fill(grown(grown(word)) | slid(grown(grown(word)), 0, 1), 'velvet2').fill(grown(word), 'velvet1')
    pic.fill(word, 'gold2').fill(where(word, lambda x, y: y < 21 or (x, y - 1) not in word), 'gold3')
    pic.fill(where(word, lambda x, y: (x, y + 1) not in word), 'gold1')
    x = min(px for px, _ in letters[5]) + 6
    glass = oval(x + .5, 23.5, 4, 5) - word
    pic.fill(glass, 'blue2').fill(glass & oval(x + 2, 26, 3, 3), 'blue1').fill(box(x - 1, 21, 2, 2), 'white3')
    pic.add(orvessa.hat(4), x + 2, 14)
    for sx, sy, far in (29, 8, 4.4), (39, 4, 2.4), (102, 8, 3.4), (46, 10, 1.4):
        pic.fill(star(sx, sy, far, 1.2), 'gold3').fill({(sx, sy)}, 'white3')
    return twice(pic.cut(112, 44))


def maker():
    """Ondrapel: a paper boat on a wave, under the moon."""
    letters = list(set_in(small_letters(22, 6, 33), 'ondrapel', 3))
    left = (294 - 88 - width_of(letters)) // 2
    word = slid(joined(letters), left + 88, 55)
    pic = Drawing().fill(slid(word, 0, 2), 'teal1').fill(word, 'cream3')
    pic.fill(where(word, lambda x, y: y > 47 + 2 * math.sin(x / 5)), 'teal3')
    disc = oval(37, 45, 35, 35)
    badge = Drawing().fill(oval(37, 45, 37, 37), 'cream3').fill(disc, 'blue0')
    badge.fill(oval(52, 26, 7, 7) - oval(49, 24, 6, 6), 'gold3')
    badge.fill(star(20, 28, 3.4, 1) | {(32, 17), (12, 42), (64, 41)}, 'ice3')
    for k, colour in enumerate(('blue1', 'teal1', 'teal2')):
        if k == 1:
            badge.form(poly([(35, 27), (47, 50), (25, 52)]), 'cream', 0, 0)
            badge.fill(poly([(35, 27), (47, 50), (37, 51)]), 'cream1')
            badge.form(poly([(13, 46), (36, 52), (59, 42), (50, 61), (25, 63)]), 'cream', 2, 0)
            badge.fill(poly([(36, 52), (59, 42), (50, 61)]), 'cream2').fill(line((25, 62), (36, 52), (50, 60)), 'cream1')
        sea = where(disc, lambda x, y: y > 53 + k * 7 + 4 * abs(math.sin(x / 5.4 + k * 2)))
        badge.fill(sea, colour).fill(where(sea, lambda x, y: (x, y - 1) in disc - sea), ('blue2', 'teal3', 'white3')[k])
    return twice(pic.add(badge, left, 0).cut(294, 91))


def warning():
    """A notice in a frame of lamps, as it would hang in the foyer."""
    board = rounded(24, 44, 272, 160, 5)
    pic = Drawing().form(board, 'velvet', 0, 2).fill(inset(board, 9), 'gold2').fill(inset(board, 10), 'ink0')
    for x, y in *product(range(34, 290, 12), (48, 199)), *product((28, 291), range(58, 195, 12)):
        pic.fill(oval(x, y, 1.6, 1.6), 'gold2').fill(box(x - 1, y - 1, 2, 2), 'gold3')
    pic.add(orvessa.figure(orvessa.Act(mouth='hiss')), 145, 3)
    heading = {(2 * x + i, 2 * y + j) for x, y in printed('注 意') for i, j in box(0, 0, 2, 2)}
    pic.fill(centred(heading, 160, 65), 'gold1').fill(centred(heading, 160, 64), 'gold3')
    pic.fill(paired(line((70, 77), (112, 77)) | star(120, 77, 4.4, 1.4), 159.5), 'gold2')
    for y, text in (99, '本场演出含有闪光与画面晃动。'), (116, '如果感到不适，请立刻停下休息。'), (133, '幕布不会跑，戏法可以等。'):
        pic.fill(centred(printed(text), 162, y), 'white3' if y < 130 else 'jade2')
    for y, text in (160, 'This show flashes, and the screen shakes.'), (173, 'If you feel unwell, stop and rest.'):
        pic.fill(centred(write(text), 160, y), 'grey2')
    return twice(pic.cut(320, 240))


def badge():
    """A coffer that a coin drops into."""
    pic = Drawing().form(rounded(1, 1, 64, 14, 2), 'teal', 0, 1).form(oval(10, 4, 2, 2), 'gold')
    pic.form(rounded(4, 6, 13, 7), 'brown').fill(box(6, 6, 1, 7) | box(14, 6, 1, 7) | box(9, 8, 3, 3), 'gold3')
    name = slid(write('Cofferly'), 20, 4)
    return pic.fill(slid(name, 0, 1), 'teal0').fill(name, 'white3').cut(66, 16)


def emblem():
    """Orvessa from the hat to the bow, 31 dots each way."""
    pic = Drawing().add(orvessa.hood(1), 15, 23).add(orvessa.face('sly', 'smirk'), 7, 12)
    return pic.add(orvessa.hat(3), 15, 12).add(orvessa.bow(), 12, 25)


ASSETS = {
    'other/logo': logo,
    'other/ondrapel': maker,
    'other/warning': warning,
    'other/cofferly': badge,
    'icon': lambda: twice(emblem().cut(32, 32), 4),
    'icon.png': lambda: emblem().cut(31, 31),
}
