"""The engine's fonts, built dot by dot, and the free one that stands in for what they lack."""
import io
import json
import logging
from pathlib import Path
from fontTools.fontBuilder import FontBuilder
from fontTools.pens.t2CharStringPen import T2CharStringPen
from fontTools.pens.transformPen import TransformPen
from fontTools.pens.ttGlyphPen import TTGlyphPen
from fontTools.subset import Options, Subsetter
from fontTools.ttLib import TTFont
from PIL import Image
from alphabet import BOLD, SPACES, fixed, glyphs, heavier, read, slim
from interface import grown, layers, twice
from letters import GLYPHS, READABLE

MADE = 3850000000                                           # a fixed date: the same letters give the same file
UNIT = 64                                                   # of the font's own measure, to a dot
FUSION = Path(__file__).parent / 'vendor/fusion-pixel-12px.woff2'
UNIFONT = Path('/usr/share/fonts/opentype/unifont/unifont.otf')
# Greek, Cyrillic, Vietnamese, signs, kana, Chinese, Korean, wide forms
KEPT = ((0x20, 0x52f), (0x1e00, 0x1fff), (0x2000, 0x2bff), (0x2e80, 0x33ff), (0x4e00, 0x9fff), (0xac00, 0xd7a3),
        (0xfe30, 0xfe4f), (0xff00, 0xffef), (0xfffd, 0xfffd))


def outline(pixels, high):
    """Dots as the lines around them: dots are to the right of a line, holes to its left."""
    ahead = {}                                              # the end of a dot's side -> where the next ones lead
    for x, y in pixels:
        for ax, ay, bx, by, beside in ((x, y, x + 1, y, (x, y - 1)), (x + 1, y, x + 1, y + 1, (x + 1, y)),
                                       (x + 1, y + 1, x, y + 1, (x, y + 1)), (x, y + 1, x, y, (x - 1, y))):
            if beside not in pixels:
                ahead.setdefault((ax, ay), []).append((bx, by))
    pen = TTGlyphPen(None)
    while ahead:
        start = min(ahead)
        line, at, way = [], start, None
        while at in ahead:
            ends = ahead[at]
            # where two dots touch at a corner only, stay with the one we came along
            turns = [end for end in ends if way and (end[0] - at[0], end[1] - at[1]) == (-way[1], way[0])] or ends
            end = turns[0]
            ends.remove(end)
            if not ends:
                del ahead[at]
            if (end[0] - at[0], end[1] - at[1]) != way:
                line.append(at)
            way, at = (end[0] - at[0], end[1] - at[1]), end
        pen.moveTo((line[0][0] * UNIT, (high - line[0][1]) * UNIT))
        for x, y in line[1:]:
            pen.lineTo((x * UNIT, (high - y) * UNIT))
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


def wide():
    """Chinese, Japanese and Korean twelve dots high, in a compact form: four units to a dot."""
    font = TTFont(FUSION)
    glyphs, order, cmap = font.getGlyphSet(), font.getGlyphOrder(), font.getBestCmap()
    scale, shapes, widths = 48 / font['head'].unitsPerEm, {}, {}
    private = dict(defaultWidthX=48, nominalWidthX=0)
    for i, glyph in enumerate(order):
        width = round(glyphs[glyph].width * scale)
        pen = T2CharStringPen(None if width == 48 else width, None)
        glyphs[glyph].draw(TransformPen(pen, (scale, 0, 0, scale, 0, 0)))
        shapes[f'g{i}' if i else '.notdef'], widths[f'g{i}' if i else '.notdef'] = pen.getCharString(), (width, 0)
    names = dict(zip(order, shapes))
    builder = FontBuilder(48, isTTF=False)
    builder.font.recalcTimestamp = False
    builder.updateHead(created=MADE, modified=MADE)
    builder.setupGlyphOrder(list(shapes))
    builder.setupCharacterMap({code: names[glyph] for code, glyph in cmap.items()})
    builder.setupCFF('VantoraWide', {}, shapes, private)
    builder.setupHorizontalMetrics(widths)
    builder.setupHorizontalHeader(ascent=44, descent=-4)
    builder.setupNameTable(dict(familyName='Vantora Wide', styleName='Regular'))
    builder.setupOS2(sTypoAscender=44, sTypoDescender=-4, sTypoLineGap=0, usWinAscent=44, usWinDescent=4)
    builder.setupPost(keepGlyphNames=False)
    return saved(builder.font)


def settings(size, *fallbacks, **more):
    """A font's settings file, with the fonts that stand in for missing letters and their sizes beside its own."""
    if fallbacks:
        more['fallbacks'] = [dict(font=font, size=its) for font, its in fallbacks]
    return json.dumps(dict(defaultSize=size, **more), indent=2) + '\n'


WIDE, UNI, SMALL_UNI = ('wide', 24), ('unifont', 32), ('unifont', 16)
FONTS = dict(                                               # what makes the letters, and the settings
    main=(lambda: truetype('Main', glyphs(), 9, 13, 3), settings(32, WIDE, UNI)),
    main_mono=(lambda: truetype('Mono', fixed(), 9, 13, 3, gap=0, space=8), settings(32, WIDE, UNI)),
    plain=(lambda: truetype('Plain', heavier(glyphs()), 9, 13, 3), settings(16, SMALL_UNI)),
    plain_cn=(lambda: truetype('Speech', heavier(glyphs()), 9, 13, 3), settings(16, SMALL_UNI, lineSpacing=20)),
    small=(lambda: truetype('Small', read(READABLE), 7, 7, 2), settings(18, SMALL_UNI)),
    name=(lambda: truetype('Name', slim(read(GLYPHS)), 14, 15, 3, gap=2), settings(18, WIDE, SMALL_UNI)),
    smallnumbers=(lambda: truetype('Small Numbers', numbers(), 9, 10, 2, gap=0, space=8), settings(12)),
)


def numbers():
    return {letter: (pixels, 8) for letter, (pixels, _) in heavier(glyphs()).items() if letter in '0123456789/-+%.'}


def strip(letters, fill):
    """Digits with a dark rim, in a row on one picture: columns in the colour of its first dot part them."""
    glyphs = [layers((grown(shape), 'ink'), (shape, fill), size=(width + 2, 13), at=(1, 1))
              for shape, width in letters.values()]
    image = Image.new('RGBA', (sum(2 * glyph.width + 1 for glyph in glyphs) + 1, 26), (255, 0, 255, 255))
    x = 1
    for glyph in glyphs:
        image.paste(twice(glyph), (x, 0))
        x += 2 * glyph.width + 1
    return image


ASSETS = {'fonts/unifont.ttf': stand_in, 'fonts/unifont.json': settings(16),
          'fonts/wide.ttf': wide, 'fonts/wide.json': settings(12)}
for font, (letters, its) in FONTS.items():
    ASSETS |= {f'fonts/{font}.ttf': letters, f'fonts/{font}.json': its}
for font, fill in dict(bignumbers='white', goldnumbers='gold').items():
    ASSETS |= {f'assets/fonts/{font}.png': lambda fill=fill: strip(read(BOLD), fill),
               f'fonts/{font}.json': json.dumps(dict(glyphs=''.join(BOLD)), indent=2) + '\n'}
