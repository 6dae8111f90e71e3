"""The engine's fonts, built dot by dot, and the free one that stands in for what they lack."""
import io
import json
import logging
from pathlib import Path
from fontTools.fontBuilder import FontBuilder
from fontTools.pens.ttGlyphPen import TTGlyphPen
from fontTools.subset import Options, Subsetter
from fontTools.ttLib import TTFont
from PIL import Image
from alphabet import BOLD, SPACES, fixed, glyphs, heavier, read, slim
from interface import grown, layers, twice
from letters import GLYPHS

MADE = 3850000000                                           # a fixed date: the same letters give the same file
UNIT = 64                                                   # of the font's own measure, to a dot
UNIFONT = Path('/usr/share/fonts/opentype/unifont/unifont.otf')
# Greek, Cyrillic, Vietnamese, signs, kana, Chinese, Korean, wide forms
KEPT = ((0x20, 0x52f), (0x1e00, 0x1fff), (0x2000, 0x2bff), (0x2e80, 0x33ff), (0x4e00, 0x9fff), (0xac00, 0xd7a3),
        (0xfe30, 0xfe4f), (0xff00, 0xffef), (0xfffd, 0xfffd))


def outline(pixels, high):
    """Dots as rectangles, one for every run of dots and the same runs below it."""
    pen, left = TTGlyphPen(None), set(pixels)
    while left:
        x, y = min(left, key=lambda dot: dot[::-1])
        right = x
        while (right, y) in left:
            right += 1
        down = y
        while all((i, down) in left for i in range(x, right)) and not {(x - 1, down), (right, down)} & left:
            left -= {(i, down) for i in range(x, right)}
            down += 1
        if down == y:                                       # a wider run than the one above was cut short
            left -= {(i, y) for i in range(x, right)}
            down = y + 1
        l, r, t, b = x * UNIT, right * UNIT, (high - y) * UNIT, (high - down) * UNIT
        pen.moveTo((l, b))
        pen.lineTo((l, t))
        pen.lineTo((r, t))
        pen.lineTo((r, b))
        pen.closePath()
    return pen.glyph()


def truetype(name, letters, high, ascent, descent, gap=1, space=None):
    """A font of these letters: their capitals' height, the rows of a line above and below their foot,
    and how far they stand apart."""
    spaces = {c: (set(), space if space and c in ' \u00a0' else width) for c, width in SPACES.items()}
    box = {(x, y) for x in range(5) for y in range(high) if x in (0, 4) or y in (0, high - 1)}
    names, widths, shapes, cmap = ['.notdef'], {'.notdef': (6 * UNIT, 0)}, {'.notdef': outline(box, high)}, {}
    for letter, (pixels, width) in sorted((spaces | letters).items()):
        glyph = f'uni{ord(letter):04X}'
        names.append(glyph)
        cmap[ord(letter)] = glyph
        shapes[glyph] = outline(pixels, high)
        widths[glyph] = ((width + (gap if pixels else 0)) * UNIT, min((x for x, _ in pixels), default=0) * UNIT)
    builder = FontBuilder((ascent + descent) * UNIT, isTTF=True)
    builder.font.recalcTimestamp = False
    builder.updateHead(created=MADE, modified=MADE)
    builder.setupGlyphOrder(names)
    builder.setupCharacterMap(cmap)
    builder.setupGlyf(shapes)
    builder.setupHorizontalMetrics(widths)
    builder.setupHorizontalHeader(ascent=ascent * UNIT, descent=-descent * UNIT)
    builder.setupNameTable(dict(familyName=f'Vantora {name}', styleName='Regular'))
    builder.setupOS2(sTypoAscender=ascent * UNIT, sTypoDescender=-descent * UNIT, sTypoLineGap=0,
                     usWinAscent=ascent * UNIT, usWinDescent=descent * UNIT)
    builder.setupPost()
    return saved(builder.font)


def saved(font):
    file = io.BytesIO()
    font.save(file)
    return file.getvalue()


logging.getLogger('fontTools').setLevel(logging.ERROR)      # it worries about Unifont's dates


def stand_in():
    """Unifont without the scripts that are rare in games, one dot lower, so that it stands well beside ours."""
    font = TTFont(UNIFONT, recalcTimestamp=False)
    font['head'].created = font['head'].modified = MADE
    options = Options(desubroutinize=True, layout_features=[], name_IDs=['*'], notdef_outline=True, glyph_names=False,
                      prune_unicode_ranges=False)
    options.drop_tables += ['GPOS', 'GSUB']
    subsetter = Subsetter(options)
    subsetter.populate(unicodes=[code for first, last in KEPT for code in range(first, last + 1)])
    subsetter.subset(font)
    charstrings = font['CFF '].cff.topDictIndex[0].CharStrings
    for glyph in charstrings.keys():
        charstring = charstrings[glyph]
        charstring.decompile()
        program = charstring.program
        at = next((i for i, step in enumerate(program) if str(step).endswith('moveto')), None)
        if at is None:
            continue
        if program[at] == 'hmoveto':
            program[at:at + 1] = [-4, 'rmoveto']
        else:
            program[at - 1] -= 4
    return saved(font)


def settings(size, fallback=None, **more):
    """A font's settings file; fallback is the size of the stand-in beside the font's usual one."""
    if fallback:
        more['fallbacks'] = [dict(font='unifont', size=fallback)]
    return json.dumps(dict(defaultSize=size, **more), indent=2) + '\n'


FONTS = dict(                                               # what makes the letters, and the settings
    main=(lambda: truetype('Main', glyphs(), 9, 13, 3), settings(32, 32)),
    main_mono=(lambda: truetype('Mono', fixed(), 9, 13, 3, gap=0, space=8), settings(32, 32)),
    plain=(lambda: truetype('Plain', heavier(glyphs()), 9, 13, 3), settings(16, 16)),
    plain_cn=(lambda: truetype('Speech', heavier(glyphs()), 9, 13, 3), settings(16, 16, lineSpacing=20)),
    small=(lambda: truetype('Small', read(GLYPHS), 7, 7, 2), settings(18, 16)),
    name=(lambda: truetype('Name', slim(read(GLYPHS)), 14, 15, 3, gap=3), settings(18, 16)),
    smallnumbers=(lambda: truetype('Small Numbers', numbers(), 9, 10, 2, gap=0, space=8), settings(12)),
)


def numbers():
    return {letter: (pixels, 8) for letter, (pixels, _) in heavier(glyphs()).items() if letter in '0123456789/-+%.'}


def strip(letters):
    """Digits with a dark rim, in a row on one picture: columns in the colour of its first dot part them."""
    glyphs = [layers((grown(shape), 'ink'), (shape, 'white'), size=(width + 2, 13), at=(1, 1))
              for shape, width in letters.values()]
    image = Image.new('RGBA', (sum(2 * glyph.width + 1 for glyph in glyphs) + 1, 26), (255, 0, 255, 255))
    x = 1
    for glyph in glyphs:
        image.paste(twice(glyph), (x, 0))
        x += 2 * glyph.width + 1
    return image


ASSETS = {'fonts/unifont.ttf': stand_in, 'fonts/unifont.json': settings(16)}
for font, (letters, its) in FONTS.items():
    ASSETS |= {f'fonts/{font}.ttf': letters, f'fonts/{font}.json': its}
for font in 'bignumbers', 'goldnumbers':
    ASSETS |= {f'assets/fonts/{font}.png': lambda: strip(read(BOLD)),
               f'fonts/{font}.json': json.dumps(dict(glyphs=''.join(BOLD)), indent=2) + '\n'}
