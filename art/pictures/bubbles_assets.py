"""Speech bubbles that grow with their text: nine parts and a tail, and the file that puts them together."""
import json
from interface import flat, twice

# A bubble in small, cut into three by three parts at 4 and 5. The tail points at a speaker on the right.
STYLES = dict(
    round=(dict(w='white', f='fog', a='ash'), '''
..fffff..
.fwwwwwf.
fwwwwwwwf
fwwwwwwwf
fwwwwwwwf
fwwwwwwwf
fwwwwwwwf
.fwwwwwf.
..aaaaa..
''', '''
ww......
wwww....
wwwwww..
wwwwwwwf
wwwwwff.
wwwff...
wff.....
f.......
'''),
    cyber=(dict(w='ice', f='azure', a='blue'), '''
..fffffff
.fwwwwwwf
fwwwwwwwf
fwwwwwwwf
fwwwwwwwf
fwwwwwwwf
fwwwwwwwf
fwwwwwwa.
aaaaaaa..
''', '''
.f......
.fff....
.fwwff..
.fwwwwff
.fwwwwaa
.fwwaa..
.faa....
.a......
'''))
ROWS, COLUMNS = ('top', '', 'bottom'), ('left', '', 'right')
CUTS = (0, 4), (4, 5), (5, 9)


def parts(style):
    key, body, tail = STYLES[style]
    whole, found = flat(body, key), dict(tail=twice(flat(tail, key)))
    for row, (top, bottom) in zip(ROWS, CUTS):
        for column, (left, right) in zip(COLUMNS, CUTS):
            name = '_'.join(filter(None, (row, column))) or 'fill'
            found[name] = twice(whole.crop((left, top, right, bottom)))
    return found


def settings(style):
    return json.dumps(dict(
        auto=True, text_padding=dict(left=4, top=2, right=4, bottom=0), text_color=[0.08, 0.06, 0.12, 1],
        sprites={name: f'{style}/{name}' for name in sorted(parts(style))}), indent=2) + '\n'


ASSETS = {}
for style in STYLES:
    ASSETS[f'bubbles/{style}.json'] = lambda style=style: settings(style)
    for part in parts(style):
        ASSETS[f'bubbles/{style}/{part}'] = lambda style=style, part=part: parts(style)[part]
