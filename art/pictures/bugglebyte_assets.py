"""The test mod's library bugglebyte: a ladybird that is half chip, and has a cold."""
import math
from functools import partial
from effects_assets import bits, canvas, film, glowing, star
from figure import Pose, draw
from looks import cornered
from people import CARROW, MARVI, PELLAM, TOLAN
from shapes import Picture, box, curve, joined, limb, line, oval, paired, put, rows, shift, slid, thing
from testmod_azurine_assets import AZURINE

OWNER = '_testmod/libraries/bugglebyte'
SIZE = 38, 51


def bugglebyte(mood='idle', i=0):
    well, beat = mood == 'spared', i % 2
    pins = joined(line((8, y), (12 + beat, y + 2), (12 + beat, y + 4)) for y in (-22, -17, -12))
    shell = paired(limb([(8, -27), (13 + beat, -20 - 2 * beat)], 4.6, 3.6))
    pic = put(Picture(), (paired(limb([(8, -28), (15, -33 + 5 * beat)], 1.6, 2.6)), 'ice'), (paired(pins), 'gold2'),
              (rows(0, -26, [8] * 16 + [7, 5]), 'green', 1, 2),
              (paired(line((2, -24), (2, -19), (5, -16), (5, -12))) | box(-1, -14, 3, 3), 'gold2'),
              (shell, 'red', 1, 2), (paired(box(11, -25, 2, 2) | box(13 + beat, -21 - beat, 2, 2)), 'ink0'))
    droop = 0 if well else 3
    for side in -1, 1:
        tip = side * (9 + droop), -47 + droop + (side > 0) * beat
        put(pic, (line(*curve((side * 3, -41), (side * 5, -49), tip)), 'white1'),
            (box(tip[0] - 1, tip[1] - 1, 3, 3), 'teal3' if well else 'red3'))
    put(pic, (oval(0, -34, 10, 8), 'cream' if well else 'moss', 2, 2),
        (limb(curve((-8, -27), (0, -23), (8, -27)), 1.8) | box(4, -25, 3, 7), 'blue'))
    if well:
        put(pic, (slid(paired(line((3, -35), (4, -37), (5, -37), (6, -35))), -1, 0)
                  | line((-3, -31), (-2, -30), (0, -30), (1, -31)), 'ink0'),
            (box(-9, -33, 3, 2) | box(5, -33, 3, 2), 'pink2'))
    elif mood == 'hurt':
        put(pic, (slid(paired(line((6, -38), (3, -36), (6, -34))), -1, 0) | oval(-1, -29, 2, 1), 'ink0'),
            (oval(-1, -33, 2, 1.4), 'red'))
    else:
        put(pic, (slid(paired(box(3, -37, 4, 4)), -1, 0), 'white3'),
            (box(-7, -36, 2, 3) | box(2, -36, 2, 3) | slid(paired(box(3, -37, 5, 1)), -1, 0), 'ink0'),
            (oval(-1, -33, 2, 1.4), 'red'), (line((-2, -29), (-14, -31 + beat)), 'white3'),
            (box(-16, -32 + beat, 2, 2), 'red2'),
            (box(0, -31, 1, 1 + i % 4 // 2), 'ice2'))
    return Picture(shift(pic.outlined(), 0, 2 if mood != 'idle' else (0, 1, 2, 1)[i]))


def nurse(person, cap):
    """With a cup of tea, and a cap so many pixels above the neck."""
    pose = Pose('side', 'happy', hands=((8, 3), (-1, 6)), feet=((2, 0), (-1, 0)), hold='tea')
    pic, y = draw(person, pose), -person.neck - cap
    pic.update(thing((rows(3, y, [3, 4, 4, 4, 5]), 'white3'), (box(2, y + 2, 3, 1) | box(3, y + 1, 1, 3), 'green2')))
    return cornered([pic], person.size)[0]


def mite(i):
    """It marches on six pins, three at a time."""
    legs = joined(box(x, 12, 2, 2 + (n + i) % 2 * 2) for n, x in enumerate((1, 4, 7, 10, 13)))
    return canvas(put(Picture(), (legs | line((4, 2), (3 - i, 0)) | line((11, 2), (12 + i, 0)), 'gold3'),
                      (rows(7.5, 1, [4.5, 6.5, 7.5] + [7.5] * 9), 'white3'),
                      (box(0, 10, 16, 3), 'green3'), (paired(box(3, 5, 2, 3), 7.5) | box(7, 1, 2, 3), 'green0'),
                      (box(7, 7, 2, 2), 'red2')), 16, 16, 0, 0)


def sniffle(i):
    """What hurts is the foot of the drop."""
    drop = rows(7, 6, [0, 0, 1, 1, 2, 2, 2, 2, 1])
    return canvas(glowing(drop, 'green', 1) | put(Picture(), ({(7, 1 + i), (7, 3 + i)}, 'green3')), 15, 16, 0, 0)


def splat(i):
    wide = (3, 6, 7)[i]
    drops = paired({(2 + 2 * i, -4 - i), (4 + i, -2 - i // 2), (1 + i, -6 + i * i)})
    return put(Picture(), (rows(0, i // 2 - 1, [wide - 2, wide][i // 2:]) | drops, 'green3')).image(15, 8)


def syringe(length=16):
    whole = put(Picture(), (box(0, 5, 1, 5) | box(1, 7, 3, 1) | box(3, 4, 1, 7) | box(11, 7, 5, 1), 'white2'),
                (box(4, 5, 7, 5), 'white3'),
                (box(6, 6, 4, 3), 'green3'))
    return canvas({p: colour for p, colour in whole.items() if abs(p[0] - 7.5) < length / 2}, 16, 15, 0, 0)


def germ(i):
    knobs = [(round(6 * math.cos(a) - .5), round(6 * math.sin(a) - .5))
             for a in ((n + i / 3) * math.pi / 3 for n in range(6))]
    return canvas(put(Picture(), (joined(line((0, 0), knob) | box(*knob, 2, 2) for knob in knobs), 'pink2'),
                      (oval(-.5, -.5, 4, 4), 'white3'),
                      (paired(box(1, -2, 1, 2), -.5), 'pink0')), 16, 16)


def poison(i):
    ring = oval(0, 0, 4 + 3 * i, 4 + 3 * i) - (oval(0, 0, 4 * i - 1, 4 * i - 1) if i else set())
    return canvas((glowing(ring, 'green') if i < 4 else {}) | bits(i, 7, 'green', 2, start=4, fall=.2), 36, 36)


def burst(i):
    return canvas((glowing(star(0, 0, 7 - 2 * i, 3 - i, 6), 'ice') if i < 2 else {})
                  | bits(i, 6, 'ice', 1.1, start=3, fall=0, size=1.5), 16, 15)


NURSES = dict(tolan=(TOLAN, 15), marvi=(MARVI, 17), pellam=(PELLAM, 14), carrow=(CARROW, 14), azurine=(AZURINE, 15))
ASSETS = {
    'enemies/bugglebyte/idle': lambda: cornered([bugglebyte(i=i) for i in range(4)], SIZE, (-6, -3)),
    'enemies/bugglebyte/hurt': lambda: cornered([bugglebyte('hurt', 1)], SIZE, (-2, -2))[0],
    'enemies/bugglebyte/spared': lambda: cornered([bugglebyte('spared')], SIZE, (-1, 0))[0],
    **{f'enemies/bugglebyte/take_care/{who}': partial(nurse, *how) for who, how in NURSES.items()},
    'bullets/bugglebyte/invader': film(mite, 2), 'bullets/bugglebyte/invader_bullet': film(sniffle, 2),
    'bullets/bugglebyte/invader_bullet_impact': film(splat, 3),
    'bullets/bugglebyte/needle': lambda: [syringe(n) for n in (4, 8, 12, 16)],
    'bullets/bugglebyte/needle_pop': film(burst, 4), 'bullets/bugglebyte/poison_big': film(poison, 6),
    'bullets/bugglebyte/virus': film(germ, 3),
}
