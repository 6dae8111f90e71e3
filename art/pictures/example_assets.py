"""The example mod: the template's pictures, and a shop in a mouse hole."""
from functools import partial
import castle
from large import shopkeeper
from looks import stamped
from maps import chance, glow, lit, painted, staged
from shapes import Picture, box, curve, joined, limb, line, oval, poly, put, rows, thing
from template_assets import SHARED
from tiled import files

OWNER = 'example'


def amelia(**look):
    """Her outstretched paw needs 26 pixels more on the left."""
    more = 26 * look.get('showing', False)
    return stamped(shopkeeper(**look), -48 - more, -113, 96 + more, 114)


def talking(**look):
    return [amelia(mouth=mouth, **look) for mouth in (0, 2, 1, 2)]


# ---- behind the skirting board, everything is furniture

def laths(x, y):
    if y > 103:
        return 'ink' if y == 104 else 'pine' if y == 105 or (x + y) % 8 == 0 or (x - y) % 8 == 0 else 'mire'
    if ((x - 160) / 178) ** 4 + ((y - 104) / 108) ** 4 > 1:
        return 'ink'
    return 'night' if y % 13 == 12 else 'plum' if chance(x // 9, y) < .06 else 'wine'


def cheese():
    holes = (-14, -10, 3), (-3, -6, 2), (6, -13, 4), (16, -6, 2.4), (19, -18, 1.6)
    return thing((poly([(-25, -14), (24, -27), (24, 0), (-25, 0)]), 'gold', 0, 2),
                 (poly([(-25, -14), (10, -32), (24, -27)]), 'gold3'), *((oval(x, y, r, r), 'gold1') for x, y, r in holes))


def matchboxes():
    """A chest of drawers."""
    parts = []
    for y, x, ramp in (-13, 0, 'blue'), (-26, 2, 'red'), (-39, -1, 'teal'):
        parts += [(box(x - 20, y, 41, 13), ramp), (box(x - 17, y + 3, 35, 8), 'cream', 0, 1),
                  (oval(x, y + 6, 1.6, 1.6), 'gold')]
    return thing(*parts)


def reel(ramp):
    return thing((box(-11, -4, 23, 4), 'tan'), (box(-8, -20, 17, 16), ramp, 2, 3),
                 (joined(line((-8, y), (8, y - 1)) for y in range(-17, -4, 3)), ramp + '1'), (box(-11, -24, 23, 4), 'tan'))


def candle(i):
    lean, tall = (0, 1, 0, -1)[i], (0, 1, 2, 1)[i]
    pic = thing((box(-4, -24, 9, 22), 'cream', 1, 2), (limb([(-3, -23), (-3, -16)], 1.2) | box(-4, -25, 9, 2), 'cream3'),
                (rows(0, -4, [10, 10, 9, 9]), 'red'), ({(x, -2) for x in range(-8, 9, 2)}, 'red1'))
    return put(pic, (limb([(0, -30), (lean, -37 - tall)], 3.2, .6), 'gold2'),
               (limb([(0, -29), (lean / 2, -33 - tall)], 1.8, .5), 'white3'))


def framed_friend():
    """A picture of the Wall Guardian, which she forgot that she put there."""
    return thing((box(-13, -14, 27, 29), 'gold', 1, 2), (box(-10, -11, 21, 23), 'blue3'),
                 (box(-7, -4, 15, 16) | box(-7, -7, 3, 3) | box(-1, -7, 3, 3) | box(5, -6, 3, 2), 'tan2'),
                 (box(-7, 3, 15, 1) | box(-7, 8, 15, 1) | box(-2, 5, 5, 1), 'tan1'),
                 (box(-4, -1, 2, 3) | box(3, -1, 2, 3), 'ink0'),
                 (rows(12, -14, [2, 3, 3, 2, 1, 0]) - {(12, -14)}, 'pink'))


def stamp():
    teeth = {(x, y) for x, y in box(-10, -12, 21, 25) if (x + y) % 2 == 0} | box(-9, -11, 19, 23)
    return thing((teeth, 'white', 0, 0), (box(-7, -9, 15, 19), 'teal1'), (oval(0, -1, 5, 5) - oval(3, -3, 4, 4), 'gold3'),
                 (box(-7, 7, 15, 3), 'green2'))


def garland(i):
    """Fairy lights, each as large as a lantern here."""
    wire = curve((-2, 6), (60, 34), (130, 5), 5) + curve((190, 5), (260, 34), (322, 6), 5)
    pic = put(Picture(), (line(*wire), 'murk3'))
    for n, (x, y) in enumerate(wire):
        ramp, x, y = ('red', 'gold', 'teal', 'pink')[n % 4], round(x), round(y)
        pic.update(thing((box(x - 1, y, 3, 3), 'green1'), (oval(x, y + 6, 2, 3), ramp + ('3' if (n + i // 2) % 2 else '2')),
                         ({(x - 1, y + 5)}, 'white3')))
    return pic


def mouse_hole(i):
    image = painted(320, 120, laths)
    for radius in 92, 44 + (0, 1, 2, 1)[i]:
        pools = glow(78, 48, radius, 1.1), glow(250, 62, radius * .8, 1.1)
        lit(image, lambda x, y: any(pool(x, y) for pool in pools),
            dict(wine='bark', plum='wine', night='wine', bark='oak', pine='mire', mire='glade'))
    return staged(image, (garland(i), 0, 0), (framed_friend(), 222, 50), (stamp(), 32, 54), (matchboxes(), 284, 110),
                  (reel('pink'), 292, 71), (candle((i + 2) % 4), 250, 112), (reel('teal'), 78, 110), (candle(i), 78, 86),
                  (cheese(), 34, 113), (reel('gold'), 222, 114))


ASSETS = SHARED | files(castle.first_room(shop=True)) | {
    'shops/mousehole_background': lambda: [mouse_hole(i) for i in range(4)],
    'shopkeepers/amelia/idle': lambda: [amelia(lids=lids) for lids in range(3)],
    'shopkeepers/amelia/talk': talking,
}
for name, look in dict(left=dict(glance=-4), happy=dict(happy=True), explaining=dict(showing=True)).items():
    ASSETS |= {f'shopkeepers/amelia/{name}': partial(amelia, **look),
               f'shopkeepers/amelia/{name}_talk': partial(talking, **look)}
