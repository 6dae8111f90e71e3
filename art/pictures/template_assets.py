"""What every new mod starts with."""
import castle
import glintrover
from effects_assets import canvas, glowing
from enemies import dummy
from shapes import Picture, box, joined, line, oval, paired, poly, put, rows
from tiled import files

OWNER = 'mod_template'


def wall_guardian(mouth=0):
    """A piece of wall that was told to stay put, and has. One of its bricks is its jaw."""
    pic = put(Picture(), (paired(rows(15, -6, [6, 7, 8, 8, 8, 8])), 'coal', 1, 2))
    body = box(-27, -56, 55, 51) | joined(box(x, -65, 13, 9)
                                          for x in (-27, -6)) | poly([(14.5, -62), (21, -63), (27.5, -58), (27.5, -55),
                                                                      (14.5, -55)])
    put(pic, (body, 'brown1'))
    for row, y in enumerate(range(-65, -6, 7)):
        for n, x in enumerate(range(-34 + row % 2 * 7, 28, 14)):
            put(pic, (box(x, y, 13, 6) & body, 'tan' if (row * 3 + n * 2) % 7 else 'cream', 1, 1))
    crack = line((21, -62), (18, -55), (22, -50), (19, -44)) | line((22, -50), (26, -48))
    ivy = (-25, -10), (-22, -16), (-26, -21), (-23, -27), (-18, -9), (-26, -33)
    put(pic, (crack, 'brown0'), *((oval(x, y, 2, 1.6), 'green') for x, y in ivy))
    for x in -10, 10:
        put(pic, (oval(x, -38, 5, 4), 'white', 3, 0), (box(x - 1, -38, 3, 4), 'ink0'), ({(x - 1, -38)}, 'white3'),
            (box(x - 7, -44 - (x > 0) * (mouth > 1), 15, 4), 'brown'), (box(x * 17 // 10 - 2, -31, 5, 2), 'red3'))
    put(pic, (box(-8, -27, 17, 2 + mouth), 'brown0'), (box(-8, -25 + mouth, 17, 5), 'tan'), (box(-3, -34, 7, 6), 'red'))
    return pic.outlined().image(60, 70)


def spikes():
    """They fill the eight rows that hurt, across the arena."""
    teeth = joined(rows(x, 2, [3, 3, 3, 3, 2, 2, 1, 1, 0, 0]) for x in range(3, 70, 7))
    return canvas(put(Picture(), (teeth, 'white3'), ({(x, y) for x, y in teeth if x % 7 > 4}, 'ice2'),
                      (box(0, 0, 70, 2), 'white2')), 70, 12, 0, 0)


SHARED = {
    'enemies/dummy/idle': lambda: [dummy(i).image(27, 45) for i in range(4)],
    'npcs/wall': lambda: [wall_guardian(mouth) for mouth in (0, 3)],
    'npcs/glintrover': lambda: glintrover.glintrover().image(*glintrover.SIZE),
    'bullets/arenahazard': spikes,
    'bullets/smallbullet': lambda: canvas(glowing(oval(-.5, -.5, 3.5, 3.5), 'gold'), 8, 8),
} | files(castle.SHEET, castle.second_room())
ASSETS = SHARED | files(castle.first_room(shop=False))
