"""Pictures that need more than a pose: seats, a hood, a hat over the eyes, a colder mood, and the fall between worlds."""
from dataclasses import replace as but
from figure import Pose, ball, draw
from poses import star, steps, walk
from shapes import Picture, bands, box, thing


def stride(view, i, kind, changes):
    """One picture of a walk in some mood. Heads tilt only where that shows."""
    pose = but(walk(view, i), **{name: value for name, value in changes.items() if name != 'tilt' or view == 'side'})
    if kind == 'walk_back_arm':
        return but(pose, hands=((-4, 4), pose.hands[1]))
    if kind == 'walk_happy' and view != 'side':
        return but(pose, hands=tuple((3, y - 1) for _, y in pose.hands), elbows=.5)
    return pose


def drawn_as(person, poses):
    return [draw(person, pose) for pose in poses]


def seated(person, seat, *poses):
    return [Picture(seat | draw(person, pose)) for pose in poses]


STOOL = thing((box(-8, -9, 3, 9) | box(6, -9, 3, 9) | box(-6, -5, 13, 2), 'brown', 0, 1),
              (box(-10, -11, 21, 3), 'gold', 1, 1))
CHAIR = thing((box(-8, -24, 17, 22), 'brown', 1, 1), (box(-6, -22, 13, 8), 'dark', 0, 0),
              (box(-8, -9, 17, 3), 'brown', 1, 1), (box(-8, -6, 3, 6) | box(6, -6, 3, 6), 'brown', 0, 1))
SITTING = Pose('front', hip=(0, 5), hands=((-1, 5), (-1, 5)), feet=((1, 0), (1, 0)), rise=6)


def on_stool(person):
    return seated(person, STOOL, but(SITTING, face='smile', rise=8, feet=((1, -1), (1, -1))))


def sit(person):
    """The light world has chairs, and legs that dangle from them; elsewhere one sits down on the ground."""
    if not person.weapon:
        left, right = but(SITTING, feet=((1, -1), (1, 0))), but(SITTING, feet=((1, 0), (1, -1)))
        return seated(person, CHAIR, SITTING, left, SITTING, right)
    down = Pose('front', hip=(0, 5), hands=((1, 5), (1, 5)), feet=((2, 0), (2, 0)))
    return drawn_as(person, steps(down, dict(hip=(0, 1)), dict(hip=(0, 3), face='closed'), dict(hip=(0, 6)), {}))


def look_up_left_walk(person):
    return [draw(person, walk('side', i, glance=(0, -1), tilt=-.07), True) for i in range(4)]


# ---- a hat that can be pulled down, and a hood that hides even the hat

def hat_down(person, rows):
    """The brim comes down over so many rows of the face."""
    lines = bands(person.head)['front'].split('\n')
    brim = next(i for i, line in enumerate(lines) if 'Y' in line)
    return but(person, head='front\n' + '\n'.join(lines[:brim] + lines[brim + rows:]), bangs=rows > 2,
               cheek=person.cheek if rows < 4 else None)


GRIP = Pose('front', hands=((3, -3), (3, -3)))


def pullhat(person):
    return [draw(hat_down(person, rows), but(GRIP, hip=(0, rows > 3))) for rows in (3, 4, 5, 4)]


def reveal(person):
    """The brim goes up, row by row, until there is a face."""
    lift = (5, Pose('front')), (5, GRIP), (3, GRIP), (1, GRIP), (0, but(GRIP, face='closed'))
    return [draw(hat_down(person, rows), pose) for rows, pose in lift] + [draw(person, Pose('front', 'smile', blush=True))]


def hooded(person):
    cloth = {letter: 'green' for letter in 'cCvmwp'} | {letter: 'green1' for letter in 'dkby'}
    dark = dict(Y='green1', S='ink1', s='ink1')
    key = {letter: ramp for letter, ramp in (person.key | cloth | dark).items() if letter != 'a'}
    return but(person, key=key, eye=('gold', 3), cheek=None, skin='ink', sleeve='green', hand='cream', trousers='green')


def hood(person):
    return drawn_as(hooded(person), steps(Pose('front'), {}, dict(hip=(0, 1)), {}, dict(face='closed')))


def removehood(person):
    """First the hood, then the cloak."""
    under = hooded(person)
    bare = {letter: person.key[letter] for letter in 'abcCdksSY'}
    cloaked = but(under, key=under.key | bare, eye=person.eye, skin=person.skin, cheek=person.cheek)
    return (drawn_as(under, [Pose('front'), GRIP])
            + drawn_as(cloaked, [but(GRIP, hands=((5, -1), (5, -1)), face='closed'), Pose('front', 'closed')])
            + drawn_as(person, [Pose('front', 'smile', hip=(0, 1)), Pose('front', 'smile')]))


def note(x, y):
    return 'note', x, y, 0


def sing(person):
    song = Pose('front', 'sing', hands=((-2, 4), (-2, 4)))
    return drawn_as(person, steps(
        song, dict(magic=(note(14, -12),)), dict(magic=(note(15, -16), note(-14, -9)), face='closed', tilt=.05),
        dict(magic=(note(-14, -14),)), dict(magic=(note(-15, -19), note(13, -9)), face='closed', tilt=-.05)))


# ---- somebody colder

STILL = Pose('side', 'cold', hands=((1, 7), (0, 7)))


def cold(*poses):
    return lambda person: [draw(but(person, eye=('ice', 3), cheek=None), pose) for pose in poses]


def flakes(*places):
    return tuple(star(x, y, size) for x, y, size in places)


FLOAT = Pose('front', 'cold', hands=((3, 5), (3, 5)), feet=((-1, 2), (-1, 3)), rise=7)
PRAY = Pose('front', 'closed', hands=((-4, 3), (-4, 3)), head=(0, 1))
WARD = but(STILL, hands=((8, -1), (0, 7)))
RAISED = but(FLOAT, hands=((4, -8), (4, -8)))
SPREAD = but(FLOAT, hands=((8, 0), (8, 0)))
BURST = flakes((-18, -12, 3), (18, -16, 3), (-12, 14, 2), (14, 12, 2))
COLD = dict(
    idle=cold(
        but(STILL, magic=flakes((10, -2, 1))), but(STILL, magic=flakes((9, 2, 0), (-11, -9, 1))),
        but(STILL, magic=flakes((-12, -4, 1)), sway=1), but(STILL, magic=flakes((-11, 2, 0), (12, -8, 1)), sway=1)),
    defend=cold(
        but(WARD, hands=((5, 2), (0, 7))), but(WARD, magic=(('orb', 15, 2, 2),)), but(WARD, magic=(('ring', 15, 2, 6),)),
        but(WARD, magic=flakes((15, -8, 2), (17, 2, 3), (15, 12, 2)))),
    hurt=cold(
        but(STILL, face='closed', lean=-2, head=(-1, 0), tilt=-.08), but(STILL, face='closed', lean=-1, tilt=-.04), STILL),
    float=cold(
        FLOAT, but(FLOAT, rise=8), but(FLOAT, rise=9, hands=((4, 5), (4, 5))), but(FLOAT, rise=8, hands=((4, 5), (4, 5)))),
    intro=cold(
        but(STILL, face='closed', magic=(('orb', 0, 8, 9),)),
        but(STILL, face='closed', magic=(('ring', 0, 18, 11), *flakes((-8, -8, 2), (9, 0, 2)))),
        but(STILL, face='closed', magic=flakes((-10, -12, 1), (10, -6, 2))), but(STILL, magic=flakes((11, -10, 0))), STILL),
    pray=cold(PRAY, PRAY, but(PRAY, hip=(0, 1)), but(PRAY, hip=(0, 1))),
    spell_special=cold(
        PRAY, but(PRAY, magic=(('ring', 0, 20, 12),)), but(FLOAT, rise=3, face='closed'), FLOAT,
        but(RAISED, magic=(('orb', 0, -32, 3),)), but(RAISED, magic=(('orb', 0, -33, 5),)),
        but(RAISED, magic=(('orb', 0, -34, 7), *flakes((-12, -36, 2), (12, -30, 2)))),
        but(RAISED, magic=(('orb', 0, -34, 6), *flakes((-14, -28, 3), (13, -38, 3)))),
        but(SPREAD, magic=(('ring', 0, 2, 22), *BURST)),
        but(SPREAD, magic=flakes((-23, -16, 2), (23, -20, 2), (-17, 18, 1), (19, 16, 1))),
        but(FLOAT, hands=((6, 3), (6, 3))), FLOAT),
)


# ---- figures of light

def recoloured(pic, ramp, steps=(1, 2, 3, 3)):
    return Picture({p: (ramp, steps[level]) for p, (_, level) in pic.items()})


def ghost(i):
    """Bent, pale, without a face."""
    pose = but(walk('front', i), hip=(0, 2), head=(0, 2), hands=((0, 7), (0, 7)))
    return lambda person: [recoloured(draw(but(person, bangs=True, cheek=None), pose), 'white')]


SPECIALS = dict(
    stool=on_stool, sit=sit, look_up_left_walk=look_up_left_walk, hood=hood, removehood=removehood, reveal=reveal,
    pullhat=pullhat, sing=sing, ghostwalk_lf=ghost(1), ghostwalk_lu=ghost(2), ghostwalk_rf=ghost(3), ghostwalk_ru=ghost(0))


# ---- the fall into the dark world

def shining(pic, i):
    """Bands of light run down the figure."""
    return Picture({(x, y): ('white', 3) if (y + 3 * i + x // 3) % 12 < 4 else ('ice', (1, 2, 3, 3)[level])
                    for (x, y), (_, level) in pic.items()})


CALM, LOW, DOWN = ((2, 4), (2, 4)), ((1, 5), (1, 5)), ((0, 8), (0, 8))
STAND = Pose('front', hands=((2, 6), (2, 6)))
FLY = Pose('back', hands=((3, 3), (3, 3)), feet=((-1, -2), (-1, -1)), head=(0, 1))
TURN = Pose('back', hands=CALM, feet=((1, -1), (0, 0)))
FALLING = dict(
    run=[walk('back', i, feet=((0, -3 * (i == 1)), (0, -3 * (i == 3)))) for i in range(4)],
    forward=steps(FLY, dict(sway=1), dict(sway=3, hands=((3, 2), (3, 2))), dict(sway=1), dict(sway=-1)),
    turn=steps(TURN, {}, dict(gaze='side'), dict(view='side', hands=((3, 5), (-3, 5))), dict(view='front', gaze='side'),
               dict(view='front')),
    dark=steps(STAND, dict(sway=-2), {}, dict(sway=2), {}),
    smear=steps(Pose('front', 'closed'), dict(hip=(0, 4), hands=LOW, feet=((1, 0), (1, 0))),
                dict(hands=DOWN, stretch=(.9, 1)), dict(hands=DOWN, stretch=(.7, 1.3))),
    landed=steps(Pose('front'), dict(face='closed', hip=(0, 5), head=(0, 2), hands=LOW, feet=((1, 0), (1, 0))),
                 dict(hip=(0, 2), head=(0, 1)), {}),
    light=None, white=None, ball=None)


def falling(person, plain, name):
    """One set of it. Plain is how the person looked before: that look turns to light, and into the other one."""
    person = but(person, weapon=None)
    if name == 'ball':
        return [ball(person, i) for i in range(4)]
    if name == 'light':
        return [shining(draw(but(plain, bangs=True, cheek=None), STAND), i) for i in range(4)]
    if name == 'white':
        return [recoloured(pic, 'white', (3, 3, 3, 3)) for pic in falling(person, plain, 'dark')]
    return drawn_as(plain if name in ('run', 'forward', 'turn') else person, FALLING[name])
