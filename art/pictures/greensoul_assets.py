"""The shields that turn around the green heart, and the ring that they run on. The heart is in their middle."""
from curves import Drawing, ring, where
from effects_assets import glowing
from shapes import box, oval, paired, poly

OWNER = 'Pemblow/libraries/GreenSoul'
MIDDLE = 23.5


def bow(half, thick):
    """Flatter than the ring, since what blocks is a straight line."""
    crescent = oval(MIDDLE, 45, 45, 44) - oval(MIDDLE, 61 + thick, 70, 60)
    return where(crescent, lambda x, y: abs(x - MIDDLE) < half and y < 12)


def shield(hit):
    shape = bow(22, 5) | paired(poly([(1, 4), (6, 5), (2, 11)]), MIDDLE)
    boss = poly([(MIDDLE, -1), (MIDDLE + 5, 4.5), (MIDDLE, 10), (MIDDLE - 5, 4.5)])
    if hit:
        return Drawing(Drawing(glowing(shape | boss, 'gold', 1)).outlined()).cut(48, 48)
    pic = Drawing().form(shape, 'jade', 1, 1).form(boss, 'gold')
    return pic.fill(box(23, 3, 2, 3), 'white3').cut(48, 48)


def second_shield(hit):
    """Thinner, in three panes: one for each blow that it can take."""
    shape = bow(20, 4) - paired(box(16, 0, 1, 12), MIDDLE)
    return (Drawing().fill(shape, 'white3') if hit else Drawing().form(shape, 'ice', 1, 1)).cut(48, 48)


def track():
    """White: the library's settings give it its colour."""
    return Drawing().fill(ring(MIDDLE, MIDDLE, 19.5), 'white3').cut(48, 48)


ASSETS = {
    'player/greenCircle': track,
    'player/shield': lambda: shield(False),
    'player/shieldHit': lambda: shield(True),
    'player/secondshield': lambda: second_shield(False),
    'player/secondshieldHit': lambda: second_shield(True),
}
