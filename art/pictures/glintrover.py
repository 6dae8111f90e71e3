"""The hound with the lamp on its tail, as an actor that can be posed. It faces left, in a box of 37x36."""
import math
from effects_assets import star
from shapes import Picture, box, curve, joined, limb, line, oval, put, rows, shift

SIZE = 37, 36


def wing(beat, far=False):
    """Feathers of lamplight. The beat runs from 0, up, to 1, down."""
    root, turn = (2 - 2 * far, -17), .25 + 1.15 * beat - .4 * far
    tips = [(root[0] + long * math.sin(turn + spread), root[1] - long * math.cos(turn + spread))
            for spread, long in ((.85, 9), (.42, 12.5), (0, 15))]
    if far:
        return [(joined(limb([root, tip], 2.4, 2) for tip in tips), 'gold2')]
    return [part for tip in tips for part in ((limb([root, tip], 2.8, 2.6), 'gold2'), (limb([root, tip], 2, 1.7), 'gold3'))]


def head(lift, bark, eye):
    nose = -15, -22 - lift
    pic = put(Picture(),
              (limb([(-2, -29), (-1, -31)], 2), 'violet', 0, 1),
              (limb([(-6, -21), (-12, -18 - lift + 2 * bark)], 2.4, 1.4), 'white', 0, 1),
              (oval(-5, -25, 6, 5.5), 'blue', 2, 1),
              (limb([(-9, -22 - lift / 2), (-14, -22 - lift)], 2.6, 2.2), 'white', 1, 1),
              (oval(nose[0], nose[1] - 1, 1, 1), 'ink1'),
              (limb([(-1, -28), (2, -24), (1, -19)], 1.8, 2.6), 'violet'),
              (box(-6, -22, 2, 1), 'pink2'))
    if eye == 'shut':
        return put(pic, (line((-9, -26), (-8, -27), (-7, -27), (-6, -26)), 'ink0'))
    return put(pic, (box(-9, -28, 2, 3), 'ink0'), ({(-9, -28)}, 'white3'))


def glintrover(paw=None, wings=None, lift=0, bark=0, lean=0, eye='open', glint=0):
    """paw: where the near fore paw is held; wings: their beat, if they are out; lift: of the nose."""
    pic, flying = Picture(), wings is not None
    lamp = (19, -14) if flying else (12, -29)
    if flying:
        put(pic, *wing(wings, True))
    put(pic, (limb(curve((10, -13), (18, -6 if flying else -18), lamp), 1.4, .8), 'blue', 0, 1),
        (oval(*lamp, 3, 3), 'gold', 2, 1), (box(lamp[0] - 1, lamp[1] - 1, 2, 2), 'white3'))
    for x in -1, 11:
        put(pic, (limb([(x, -10), (x + 3 * flying, -3 - 2 * flying)], 1.8), 'blue', 0, 3))
    put(pic, (limb([(-2 + lean, -13), (8, -12)], 5.5, 4.6), 'blue', 1, 2), (oval(-5 + lean, -12, 2.5, 4), 'white', 0, 1),
        ({(4, -14), (8, -12), (7, -15)}, 'blue3'))
    for x, foot in (8, None), (-4, paw):
        if not foot:
            toe = x - 1 + 3 * flying, -3 - flying
            put(pic, (limb([(x, -9), toe], 1.8), 'blue', 0, 1), (rows(toe[0] - .5, toe[1] + 1, [2, 2.5]), 'white', 0, 1))
    if flying:
        put(pic, *wing(wings))
    put(pic, (limb([(-7 + lean, -18), (1 + lean, -17)], 1.3), 'red', 0, 0), (oval(-6 + lean, -15, 1, 1), 'gold2'))
    pic.put(shift(head(lift, bark, eye), lean, 0))
    if paw:
        elbow = min(-8, (paw[0] - 4) / 2 - 2), max(paw[1], -13)
        put(pic, (limb([(-3 + lean, -12), elbow, paw], 1.8), 'blue', 1, 1), (oval(*paw, 2, 2), 'white', 1, 1))
    done = pic.outlined()
    return put(done, (star(lamp[0] + 2, lamp[1] - 2, glint, 1), 'white3')) if glint else done


def portrait():
    """From the front, with the lamp looking over its shoulder."""
    def both(part):
        return joined(part(side) for side in (-1, 1))
    return put(
        Picture(),
        (limb(curve((12, -4), (26, -14), (20, -36)), 1.8, 1.2), 'blue', 0, 1), (oval(19, -41, 5, 5), 'gold', 2, 2),
        (box(17, -43, 2, 3), 'white3'),
        (rows(-2, -13, [8, 10, 11, 12] + [13] * 9), 'blue', 1, 3), (oval(-2, -3, 6, 5) & box(-9, -9, 20, 9), 'white', 0, 1),
        (limb(curve((-12, -13), (-2, -7), (8, -13)), 1.6), 'red'), (oval(-2, -7, 2, 2), 'gold'),
        (oval(-2, -28, 14, 13), 'blue', 2, 3),
        (oval(-2, -21, 8, 6) | rows(-2, -38, [0, 1, 1, 1, 1, 1, 1, 1, 2, 2, 3, 4]), 'white', 2, 1),
        (limb([(-12, -38), (-19, -30), (-19, -20)], 3, 4.4), 'violet', 2, 2),
        (limb([(8, -39), (14, -33), (14, -23)], 3, 4.2), 'violet', 2, 2),
        (both(lambda side: oval(side * 7 - 2, -30, 1.6, 3)), 'ink0'),
        (both(lambda side: box(side * 7 - 3, -32, 2, 2)), 'white3'),
        (rows(-2, -25, [3, 3, 2, 1]), 'ink1'), ({(-4, -25), (-3, -25)}, 'coal3'), (rows(-1, -18, [2, 2, 2, 1]), 'pink2'),
        (line((-7, -20), (-5, -18), (-2, -20), (1, -18), (3, -20)), 'ink1')).outlined().image(54, 49)
