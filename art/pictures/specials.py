"""Pictures that need more than a pose: seats, a hood, a hat over the eyes, a colder mood, and the fall between worlds."""
from dataclasses import replace as but
from figure import Pose, ball, draw
from people import MARVI, MARVI_LIGHT, TOLAN, TOLAN_LIGHT
from poses import SCENES, star, steps, walk
from shapes import Picture, bands, box, thing


def stride(view, i, kind, changes):
    """One picture of a walk in some mood. Heads tilt only where that shows."""
    pose = but(walk(view, i), **{name: value for name, value in changes.items() if name != 'tilt' or view == 'side'})
    if kind == 'walk_back_arm':
        return but(pose, hands=((-4, 4), pose.hands[1]))
    if kind == 'walk_happy' and view != 'side':
        return but(pose, hands=tuple((3, y - 1) for _, y in pose.hands), elbows=.5)
    return pose


def seated(person, seat, *poses):
    return [Picture(seat | draw(person, pose)) for pose in poses]


STOOL = thing((box(-8, -9, 3, 9) | box(6, -9, 3, 9) | box(-6, -5, 13, 2), 'brown', 0, 1), (box(-10, -11, 21, 3), 'gold', 1, 1))
CHAIR = thing((box(-8, -24, 17, 22), 'brown', 1, 1), (box(-6, -22, 13, 8), 'dark', 0, 0),
              (box(-8, -9, 17, 3), 'brown', 1, 1), (box(-8, -6, 3, 6) | box(6, -6, 3, 6), 'brown', 0, 1))
SITTING = Pose('front', hip=(0, 5), hands=((-1, 5), (-1, 5)), feet=((1, 0), (1, 0)), rise=6)


def on_stool(person):
    return seated(person, STOOL, but(SITTING, face='smile', rise=8, feet=((1, -1), (1, -1))))


def sit(person):
    """The light world has chairs; elsewhere the ground must do."""
    if person.weapon:
        return [draw(person, pose) for pose in SCENES['sit']]
    return seated(person, CHAIR, SITTING, but(SITTING, feet=((1, -1), (1, 0))), SITTING, but(SITTING, feet=((1, 0), (1, -1))))


def sit_down(person):
    low = Pose('front', 'closed', hip=(0, 5), hands=((1, 5), (1, 5)), feet=((2, 0), (2, 0)))
    return [draw(person, pose) for pose in steps(low, dict(hip=(0, 1), face='plain'), dict(hip=(0, 3)), dict(hip=(0, 6)), dict(face='smile'))]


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
    return [draw(hat_down(person, rows), pose) for rows, pose in (
        (5, Pose('front')), (5, GRIP), (3, GRIP), (1, but(GRIP, hands=((3, -4), (3, -4)))), (0, but(GRIP, face='closed')),
        (0, Pose('front', 'smile', blush=True)))]


def hooded(person):
    cloth = {letter: 'green' for letter in 'cCvmwp'} | {letter: 'green1' for letter in 'dkby'}
    dark = dict(Y='green1', S='ink1', s='ink1')
    key = {letter: ramp for letter, ramp in (person.key | cloth | dark).items() if letter != 'a'}
    return but(person, key=key, eye=('gold', 3), cheek=None, skin='ink', sleeve='green', hand='cream', trousers='green')


def hood(person):
    return [draw(hooded(person), pose) for pose in steps(Pose('front'), {}, dict(hip=(0, 1)), {}, dict(face='closed'))]


def removehood(person):
    under, head = hooded(person), person
    cloak = but(under, head=person.head, key=under.key | {letter: person.key[letter] for letter in 'abcCdksSY'},
                eye=person.eye, skin=person.skin, cheek=person.cheek)
    return [draw(under, Pose('front')), draw(under, GRIP), draw(cloak, but(GRIP, hands=((5, -1), (5, -1)), face='closed')),
            draw(cloak, Pose('front', 'closed')), draw(head, Pose('front', 'smile', hip=(0, 1))), draw(head, Pose('front', 'smile'))]


def sing(person):
    song = Pose('front', 'sing', hands=((-2, 4), (-2, 4)))
    return [draw(person, pose) for pose in steps(
        song, dict(magic=(('note', 14, -12, 0),)), dict(face='closed', tilt=.05, magic=(('note', 15, -16, 0), ('note', -14, -9, 0))),
        dict(magic=(('note', -14, -14, 0),)), dict(face='closed', tilt=-.05, magic=(('note', -15, -19, 0), ('note', 13, -9, 0))))]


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
COLD = dict(
    idle=cold(*steps(STILL, dict(magic=flakes((10, -2, 1))), dict(magic=flakes((9, 2, 0), (-11, -9, 1))),
                     dict(magic=flakes((-12, -4, 1)), sway=1), dict(magic=flakes((-11, 2, 0), (12, -8, 1)), sway=1))),
    defend=cold(*steps(WARD, dict(hands=((5, 2), (0, 7))), dict(magic=(('orb', 15, 2, 2),)),
                       dict(magic=(('ring', 15, 2, 6),)), dict(magic=flakes((15, -8, 2), (17, 2, 3), (15, 12, 2))))),
    hurt=cold(but(STILL, face='closed', lean=-2, head=(-1, 0), tilt=-.08), but(STILL, face='closed', lean=-1, tilt=-.04), STILL),
    float=cold(*steps(FLOAT, {}, dict(rise=8), dict(rise=9, hands=((4, 5), (4, 5))), dict(rise=8, hands=((4, 5), (4, 5))))),
    intro=cold(but(STILL, face='closed', magic=(('orb', 0, 8, 9),)), but(STILL, face='closed', magic=(('ring', 0, 18, 11), *flakes((-8, -8, 2), (9, 0, 2)))),
               but(STILL, face='closed', magic=flakes((-10, -12, 1), (10, -6, 2))), but(STILL, magic=flakes((11, -10, 0))), STILL),
    pray=cold(*steps(PRAY, {}, {}, dict(hip=(0, 1)), dict(hip=(0, 1)))),
    spell_special=cold(PRAY, but(PRAY, magic=(('ring', 0, 20, 12),)), but(FLOAT, rise=3, face='closed'), FLOAT,
                       but(RAISED, magic=(('orb', 0, -32, 3),)), but(RAISED, magic=(('orb', 0, -33, 5),)),
                       but(RAISED, magic=(('orb', 0, -34, 7), *flakes((-12, -36, 2), (12, -30, 2)))),
                       but(RAISED, magic=(('orb', 0, -34, 6), *flakes((-14, -28, 3), (13, -38, 3)))),
                       but(FLOAT, hands=((8, 0), (8, 0)), magic=(('ring', 0, 2, 22), *flakes((-18, -12, 3), (18, -16, 3), (-12, 14, 2), (14, 12, 2)))),
                       but(FLOAT, hands=((8, 0), (8, 0)), magic=flakes((-23, -16, 2), (23, -20, 2), (-17, 18, 1), (19, 16, 1))),
                       but(FLOAT, hands=((6, 3), (6, 3))), FLOAT))


# ---- figures of light

def recoloured(pic, ramp, steps=(1, 2, 3, 3)):
    return Picture({p: (ramp, steps[level]) for p, (_, level) in pic.items()})


def ghost(i):
    """Bent, pale, without a face."""
    pose = but(walk('front', i), hip=(0, 2), head=(0, 2), hands=((0, 7), (0, 7)))
    return lambda person: [recoloured(draw(but(person, bangs=True, cheek=None), pose), 'white')]


SPECIALS = dict(stool=on_stool, sit=sit, hood=hood, removehood=removehood, reveal=reveal, pullhat=pullhat, sing=sing,
                ghostwalk_lf=ghost(1), ghostwalk_lu=ghost(2), ghostwalk_rf=ghost(3), ghostwalk_ru=ghost(0))


def falling(person, plain):
    """The fall into the dark world; plain is how the person looked before it. Every picture fills the actor's box
    from its top left corner, because nothing places these."""
    bare = but(person, weapon=None)
    fly = Pose('back', hands=((3, 3), (3, 3)), feet=((-1, -2), (-1, -1)), head=(0, 1))
    stand = Pose('front', hands=((2, 6), (2, 6)))
    dark = [draw(bare, but(stand, sway=sway)) for sway in (-2, 0, 2, 0)]

    def shining(i):
        """Bands of light run down the plain clothes."""
        pic = draw(but(plain, bangs=True, cheek=None), stand)
        return Picture({(x, y): (('white', 3) if (y + 3 * i + x // 3) % 12 < 4 else ('ice', (1, 2, 3, 3)[level]))
                        for (x, y), (_, level) in pic.items()})

    return dict(
        run=[draw(bare, but(walk('back', i), feet=((0, -3 * (i == 1)), (0, -3 * (i == 3))))) for i in range(4)],
        forward=[draw(bare, pose) for pose in steps(fly, dict(sway=1), dict(sway=3, hands=((3, 2), (3, 2))), dict(sway=1), dict(sway=-1))],
        turn=[draw(bare, Pose(view, hands=hands, gaze=gaze, feet=((1, -1), (0, 0))), flip) for view, gaze, flip, hands in (
            ('back', None, False, ((2, 4), (2, 4))), ('back', 'side', False, ((2, 4), (2, 4))), ('side', None, False, ((3, 5), (-3, 5))),
            ('front', 'side', False, ((2, 4), (2, 4))), ('front', None, False, ((2, 4), (2, 4))))],
        light=[shining(i) for i in range(4)], white=[recoloured(pic, 'white', (3, 3, 3, 3)) for pic in dark], dark=dark,
        smear=[draw(bare, pose) for pose in steps(Pose('front', 'closed'), dict(hip=(0, 4), hands=((1, 5), (1, 5)), feet=((1, 0), (1, 0))),
                                                  dict(hands=((0, 8), (0, 8)), stretch=(.9, 1)), dict(hands=((0, 8), (0, 8)), stretch=(.7, 1.3)))],
        ball=[ball(person, i) for i in range(4)],
        landed=[draw(bare, pose) for pose in steps(Pose('front'), dict(face='closed', hip=(0, 5), head=(0, 2), hands=((1, 5), (1, 5)), feet=((1, 0), (1, 0))),
                                                   dict(hip=(0, 2), head=(0, 1)), {})])


FALLING = 'run forward turn light white dark smear ball landed'.split()
FALLS = dict(tolan=(TOLAN, TOLAN_LIGHT), marvi=(MARVI, MARVI_LIGHT))
