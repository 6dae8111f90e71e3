"""Things that work on Pemblow's side maps: the loudspeaker with its waves, and Curly's machine."""
import math
from effects_assets import canvas, film, glowing
from shapes import Picture, box, joined, line, oval, paired, put, rows, thing

OWNER = 'Pemblow'


def speaker(i):
    """A gramophone's horn, pointing up."""
    wide = 7 + i % 2
    return canvas(thing(
        (box(-5, 4, 11, 5), 'brown'), ({(3, 6)}, 'gold3'),
        (rows(0, -5, [wide, wide - 1, 5, 4, 3, 2, 1, 1, 1]), 'gold', 1, 1),
        (oval(0, -6, wide, 2), 'gold3'), (oval(0, -6, wide - 2, 1), 'gold0')), 19, 21)


def reflector(i):
    """A cymbal, seen from above; the light wanders over it."""
    disc = oval(-.5, -.5, 9, 9)
    gleam = {(x, y) for x, y in disc if math.sin(2 * math.atan2(y + .5, x + .5) - i * math.pi / 2) > .75}
    return canvas(thing((disc, 'ice', 0, 1), (gleam, 'ice3'), (oval(-.5, -.5, 6, 6) - oval(-.5, -.5, 5, 5), 'ice1'),
                        (oval(-.5, -.5, 2.4, 2.4), 'gold')), 24, 24)


def audio_wave(i):
    """Flying right; its bright front lies across the middle, which hurts."""
    def arc(x, thick):
        return (oval(x - 14, 0, 14, 14) - oval(x - 14 - thick, 0, 14, 15)) & box(-9, -11, 18, 23)
    return canvas(glowing(arc(3, 5), 'teal') | put(Picture(), (arc(-4 - i, 1), 'teal2')), 14, 23)


def ripple():
    return canvas(put(Picture(), (oval(0, 0, 15, 15) - oval(0, 0, 13.6, 13.6), 'white3'),
                      (oval(0, 0, 11, 11) - oval(0, 0, 10, 10), 'teal3')), 31, 31)


def gear():
    """It turns, so it is lit from nowhere: only its edges are bright."""
    def toothed(x, y):
        far, angle = math.hypot(x + .5, y + .5), math.atan2(y + .5, x + .5)
        rim = 19 < far < 25 + 5.6 * min(1, max(0, .5 + 1.6 * math.cos(angle * 12)))
        return rim or far < 10 or far < 20 and abs(math.sin(angle * 3)) * far < 7
    wheel = {p for p in box(-32, -32, 64, 64) if toothed(*p)}
    inner = {(x, y) for x, y in wheel if {(x - 1, y), (x + 1, y), (x, y - 1), (x, y + 1)} <= wheel}
    rivets = joined(box(round(22 * math.cos(n * math.pi / 6) - 1), round(22 * math.sin(n * math.pi / 6) - 1), 2, 2)
                    for n in range(12))
    return canvas(thing((wheel, 'brown3'), (inner, 'brown2'), (rivets, 'gold2')), 64, 64)


def hub():
    """As large as the gear, since the game lays corner on corner. It never gets dizzy."""
    return canvas(thing((oval(-.5, -.5, 8, 8), 'gold', 2, 2), (paired(box(2, -3, 2, 3), -.5), 'brown0'),
                        (paired(line((0, 3), (1, 3), (2, 2)), -.5), 'brown0')), 64, 64)


def pipe():
    """Long enough to reach the foot of the screen when it is up."""
    pic = put(Picture(), (box(2, 8, 12, 124), 'teal', 0, 3), (box(4, 8, 2, 124), 'teal3'))
    for y in 44, 84, 124:
        put(pic, (box(1, y, 14, 5), 'gold'), ({(x, y + 2) for x in (3, 7, 11)}, 'gold0'))
    return canvas(put(pic, (box(1, 3, 14, 7), 'gold', 1, 2), (oval(7.5, 3, 6.4, 2), 'gold3'),
                      (oval(7.5, 3, 4.6, 1), 'ink0'),
                      (rows(7.5, 20, [3.5, 3.5, 3.5, 2.5, 1.5]), 'ink0')).outlined(), 16, 132, 0, 0)


def smoke():
    return put(Picture(), (oval(-3, 1, 4, 4) | oval(3, 2, 4, 3) | oval(1, -3, 4, 4), 'white', 2, 1)).image()


ASSETS = {
    'objects/speaker': film(speaker, 2), 'objects/reflector': film(reflector, 4),
    'bullets/world/audiowave': film(audio_wave, 2),
    'effects/soundwave': ripple, 'other/machine gear': gear, 'other/machine gear center': hub, 'other/pipe': pipe,
    'effects/machine/smoke': smoke,
}
