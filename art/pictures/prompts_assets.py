"""Button prompts for three kinds of pads, and the touch controls."""
from interface import flat, layers, prompt, twice
from shapes import box

PADS = dict(                                                # what each picture shows: a kind of button and its label
    switch=dict(
        a='button A', b='button B', x='button X', y='button Y', plus='button plus', minus='button minus',
        home='button home', l='shoulder L', r='shoulder R', zl='shoulder ZL', zr='shoulder ZR',
        lStickClick='stick L', rStickClick='stick R', up='pad up', down='pad down', left='pad left', right='pad right'),
    ps4=dict(
        cross='button cross', circle='button circle', square='button square', triangle='button triangle',
        options='button menu', share='button share', ps='button home', l1='shoulder L1', r1='shoulder R1',
        l2='shoulder L2', r2='shoulder R2', l3='stick L', r3='stick R',
        dpad_up='pad up', dpad_down='pad down', dpad_left='pad left', dpad_right='pad right'),
    xbox=dict(
        a='button A', b='button B', x='button X', y='button Y', menu='button menu', view='button view',
        xbox='button home', left_bumper='shoulder LB', right_bumper='shoulder RB', left_trigger='shoulder LT',
        right_trigger='shoulder RT', left_stick='stick L', right_stick='stick R',
        up='pad up', down='pad down', left='pad left', right='pad right'))
PADS['common'] = {f'{side}_stick_{way}': f'stick {side[0].upper()} {way}'
                  for side in ('left', 'right') for way in ('up', 'down', 'left', 'right')}

ASSETS = {'vantora/buttons/unknown': lambda: prompt('key', '?')}
for pad, buttons in PADS.items():
    for name, shown in buttons.items():
        ASSETS[f'vantora/buttons/{pad}/{name}'] = lambda shown=shown: prompt(*shown.split(' ', 1))


# ---- touch controls, drawn at a third of their size

def disc(size, *rings):
    """Rings from the outside in, each a radius and a colour."""
    middle = size / 2 - .5
    return layers(*(({(x, y) for x, y in box(0, 0, size, size)
                      if (x - middle) ** 2 + (y - middle) ** 2 <= radius ** 2}, colour) for radius, colour in rings),
                  size=(size, size))


SIGNS = dict(z='''
#######
#######
....##.
...##..
..##...
.##....
#######
#######
''', x='''
##...##
###.###
.#####.
..###..
..###..
.#####.
###.###
##...##
''', c='''
.######
#######
###....
##.....
##.....
###....
#######
.######
''')


def touch(name, pressed):
    rim, face, sign = ('gold', 'haze', 'straw') if pressed else ('orchid', 'dusk', 'white')
    image = disc(30, (15, 'ink'), (14, rim), (12, 'night'), (11.5 if pressed else 11, face))
    image.alpha_composite(flat(SIGNS[name], {'#': sign}), (12 if name != 'c' else 11, 11))
    return twice(image, 3)


for name in SIGNS:
    for pressed in False, True:
        ASSETS[f'src/engine/mobilecontrols/spr_{name}_button_{int(pressed)}.png'] = \
            lambda name=name, pressed=pressed: touch(name, pressed)
ASSETS |= {
    'src/engine/mobilecontrols/spr_joybase_1.png': lambda: twice(
        disc(72, (36, 'ink'), (35, 'lilac'), (33, 'ink'), (32, 'night'), (14, 'dusk')), 3),
    'src/engine/mobilecontrols/spr_joystick_1.png': lambda: twice(
        disc(30, (15, 'ink'), (14, 'orchid'), (12, 'lilac'), (8, 'orchid')), 3),
}
