"""How everyone moves. A move is a list of poses, one for each picture; it works for every person.

Battle moves start from the person's own stance, so that each of them returns to it.
"""
from dataclasses import replace as but
from figure import Pose

READY = Pose('side', hip=(0, 1), lean=1, hands=((4, 4), (-2, 6)), feet=((3, 0), (-4, 0)), sway=-2, aim=55)


def walk(view, i, face='plain', **more):
    """One of the four pictures of a step: stand, one foot, stand, the other."""
    step = (0, 1, 0, -1)[i % 4]
    low, near, far = abs(step), step > 0, step < 0
    if view == 'side':
        pose = Pose(view, face, (0, low), feet=((4 * step, -far), (-4 * step, -near)),
                    hands=((-3 * step, 6.5), (3 * step, 6.5)), sway=-low)
    else:
        pose = Pose(view, face, (0, low), feet=((0, -2 * near), (0, -2 * far)), hands=((1, 7 - step), (1, 7 + step)))
    return but(pose, **more)


def moved(points, dx=0, dy=0):
    return tuple((x + dx, y + dy) for x, y in points)


def breathing(pose, deep=1, aim=3):
    """Six pictures: the chest rises and sinks, the hands follow, the cloth comes last."""
    steps = (0, 0, -2), (0, 0, -3), (deep, 1, -3), (deep, 2, -2), (deep, 2, -1), (0, 1, -1)
    return [but(pose, hip=(pose.hip[0], pose.hip[1] - up), hands=moved(pose.hands, 0, -hand * .5),
                sway=pose.sway + 2 + sway, aim=pose.aim if pose.aim is None else pose.aim + hand * aim / 2)
            for up, hand, sway in steps]


def star(x, y, size=1):
    return 'star', x, y, size


# ---- in battle, from the person's stance

def idle(r):
    return breathing(r)


def attackready(r):
    up = but(r, face='mad', hip=(-1, 2), lean=-1, hands=((-2, -4), (4, 3)), feet=((4, 0), (-4, 0)), aim=125)
    tip = star(-16, -22)
    return [up, but(up, hip=(-1, 1), sway=-3), but(up, hip=(-1, 1), sway=-1, aim=128, magic=(tip,)), but(up, aim=127)]


def attack(r):
    """Back, a held breath, then everything at once; the weapon swings past its aim and comes to rest."""
    back = but(r, face='mad', hip=(-2, 2), lean=-2, hands=((-3, -4), (4, 2)), feet=((3, 0), (-5, 0)), sway=-1, aim=140)
    hit = but(r, face='mad', hip=(3, 2), lean=4, hands=((7, 1), (-5, 3)), feet=((7, 0), (-6, 0)), sway=-6, aim=-5)
    past = but(hit, hands=((6, 5), (-5, 4)), sway=-4, aim=-35)
    return [back, but(back, hip=(-3, 3), aim=150), but(hit, swing=(140, 9), aim=5),
            but(hit, swing=(80, 5), aim=-10), but(past, swing=(50, 2)), but(past, sway=-2, aim=-38),
            but(past, hip=(2, 2), lean=3, sway=-1, aim=-32)]


def actready(r):
    call = but(r, hip=(0, 0), lean=0, hands=((7, 0), (-3, 4)), feet=((2, 0), (-2, 0)), aim=None, sway=-1)
    return [call, but(call, hands=((6.5, -1), (-3, 4))), but(call, hands=((6, -2), (-3, 4)), face='smile'),
            but(call, hands=((6.5, -1), (-3, 4)), face='smile')]


def act(r):
    wind = but(r, face='mad', hip=(-1, 2), lean=-1, hands=((-4, 3), (3, 4)), feet=((2, 0), (-4, 0)), aim=None)
    out = but(r, face='grin', hip=(2, 1), lean=2, hands=((8, -2), (-4, 4)), feet=((5, 0), (-4, 0)), aim=None, sway=-5)
    burst = star(14, 0, 3), star(18, -5), star(18, 5)
    return [wind, but(wind, hip=(-2, 3)), but(out, magic=burst[:1]), but(out, magic=burst, sway=-4),
            but(out, magic=(star(17, 0), star(21, -7), star(21, 7)), sway=-3),
                but(out, hands=((7, -1), (-3, 5)), sway=-2)]


def actend(r):
    half = but(r, hip=(1, 1), hands=((5, 2), (-2, 5)), aim=None, sway=-3)
    return [half, but(r, hands=((2, 5), (-2, 6)), aim=None), but(r, aim=20)]


def itemready(r):
    show = but(r, hip=(0, 0), lean=0, hands=((7, 2), (-1, 6)), feet=((2, 0), (-2, 0)), aim=None, hold='bottle', sway=-1)
    return [show, but(show, hands=((7, 1.4), (-1, 6))), but(show, hands=((7, 1), (-1, 6)), magic=(star(13, -5),)),
            but(show, hands=((7, 1.4), (-1, 6)), face='closed')]


def item(r):
    low = but(r, hip=(0, 3), lean=1, hands=((5, 5), (1, 6)), feet=((3, 0), (-3, 0)), aim=None, hold='bottle')
    high = Pose('front', 'happy', hands=((6, -4), (2, 6)), hold='bottle')
    glad = [(star(17, -12, 2), star(11, -17)), (star(20, -8, 1), star(16, -16, 2), star(-13, -10)),
            (star(21, -13, 1), star(-15, -14, 2), star(18, -3))]
    return [low, but(low, hip=(0, 4)), but(high, feet=((1, -1), (1, -1)), magic=glad[0]), but(high, magic=glad[1]),
            but(high, magic=glad[2]), high]


def spellready(r):
    gather = but(r, hip=(0, 1), lean=0, hands=((5, 2), (5, 3)), feet=((2, 0), (-3, 0)), aim=None)
    around = (6, 0), (3, 5), (-3, 3), (-4, -3)
    return [but(gather, hip=(0, i in (0, 3)), sway=-1 - i % 2, face='closed' if i > 1 else 'plain',
                magic=(('orb', 12, 4, 2 + (i in (1, 2))), star(12 + x, 4 + y), star(12 - x, 4 - y, 0)))
            for i, (x, y) in enumerate(around)]


def spell(r):
    """The light is pressed together, thrown up, and rains down as sparks."""
    low = but(r, face='closed', hip=(0, 3), lean=1, hands=((5, 4), (5, 5)), feet=((3, 0), (-4, 0)), aim=None)
    high = Pose('front', 'happy', hands=((4, -6), (4, -6)), sway=2)
    rain = (-15, -18), (-9, -27), (1, -31), (11, -26), (16, -17)
    sparks = [tuple(star(x * (1 + i / 6), y + i * i, (2, 1, 1, 0)[i]) for x, y in rain) for i in range(4)]
    return [but(low, magic=(('orb', 12, 5, 3),)), but(low, hip=(0, 4), magic=(('orb', 12, 6, 2), star(12, 6, 5))),
            but(high, rise=3, feet=((0, -1), (0, -1)), magic=(('orb', 0, -27, 5), ('ring', 0, 12, 13))),
            but(high, rise=1, magic=(('ring', 0, 16, 18), *sparks[0])), but(high, magic=sparks[1]),
            but(high, magic=sparks[2]), but(high, hands=((6, -2), (6, -2)), magic=sparks[3]),
            but(r, face='smile', hands=((5, 2), (-3, 5)), aim=None, sway=-1)]


def defend(r):
    guard = but(r, face='closed', hip=(-2, 3), lean=1, head=(0, 1), hands=((7, 1), (5, 3)), feet=((3, 0), (-4, 0)),
        aim=86)
    return [but(r, hip=(-1, 2), hands=((5, 2), (3, 4)), aim=70),
        but(guard, hip=(-2, 4), sway=-4, magic=(star(9, -8, 3),)),
            but(guard, magic=(star(9, -12, 1),)), guard]


def hurt(r):
    hit = Pose('side', 'hurt', (-3, 1), -4, (-1, 1), ((7, 1), (-7, -1)), ((5, -3), (-3, 0)), 5, -20, tilt=-.12)
    return [hit, but(hit, hip=(-3, 2), feet=((4, -1), (-3, 0)), sway=3, hands=((6, 3), (-6, 1))),
            but(hit, hip=(-2, 2), lean=-2, feet=((3, 0), (-3, 0)), sway=0, hands=((4, 5), (-4, 3)), tilt=0)]


def defeat(r):
    knees = Pose('side', 'closed', (0, 4), 2, (1, 1), ((5, 6), (2, 7)), ((3, 0), (-5, 0)), -1, aim=-40)
    down = Pose('side', 'closed', hands=((3, 5), (-2, 6)), feet=((1, 0), (-1, 0)), lying='back')
    return [hurt(r)[0], hurt(r)[2], but(knees, hip=(0, 3), face='hurt'), knees, but(knees, lean=4, head=(2, 2)),
            but(down, rise=2), down]


def flourish(r, last):
    """The weapon goes round once and stops with a glint."""
    spin = [but(r, face='smile', hip=(0, 0), lean=0, hands=((7, 1), (-2, 6)), feet=((2, 0), (-3, 0)), aim=aim,
        swing=swing)
            for aim, swing in ((100, None), (190, (-110, 5)), (300, (-120, 6)), (400, (-110, 6)))]
    return [*spin, *last]


def victory(r):
    up = Pose('front', 'happy', hands=((3, -6), (4, 4)), aim=68)
    crouch = but(up, hip=(0, 2), hands=((4, 3), (4, 5)), aim=20)
    return flourish(r, [crouch, but(up, rise=3, hands=((4, -5), (6, -2)), feet=((1, -1), (1, -1))),
                        but(up, hip=(0, 1)), but(up, magic=(star(15, -19, 3),)), up])


def intro(r):
    """Down from a jump, into the knees, up into the stance."""
    air = but(r, rise=5, hip=(0, -1), hands=((5, -4), (-6, -3)), feet=((3, -3), (-3, -1)), sway=6, aim=100)
    land = but(r, face='mad', hip=(0, 4), lean=2, hands=((5, 5), (-5, 2)), feet=((5, 0), (-5, 0)), sway=-4, aim=10)
    return [but(air, rise=7), air, but(land, hip=(0, 5), swing=(90, 6)), land,
            but(r, hip=(0, 2), aim=35, sway=-3), but(r, magic=(star(14, -10, 2),)), r]


def gruffcannon(r):
    """The axe goes round twice, faster each time, and sends something off that is not an axe."""
    whirl = [but(r, face='mad', hip=(-1, 2), lean=-1, hands=hands, feet=((4, 0), (-5, 0)), aim=aim, swing=(-130, 7))
             for aim, hands in ((200, ((-4, 2), (4, 2))), (320, ((3, 4), (-3, 4))), (440, ((4, -4), (-4, 3))))]
    back = but(r, face='mad', hip=(-3, 3), lean=-3, hands=((-4, -3), (5, 0)), feet=((3, 0), (-6, 0)), aim=150)
    hit = but(r, face='shock', hip=(4, 2), lean=5, hands=((8, 2), (-6, 2)), feet=((8, 0), (-7, 0)), sway=-6, aim=0)
    return [back, *whirl, but(back, magic=(star(-18, -16, 3),)), but(back, hip=(-4, 3), magic=(star(-18, -16, 5),)),
            but(hit, swing=(150, 13), magic=(('orb', 27, 5, 5),)),
                but(hit, swing=(90, 8), magic=(('orb', 30, 5, 3), star(30, 5, 7))),
            but(hit, swing=(50, 4), aim=-20), but(hit, aim=-25, sway=-3),
                but(hit, face='mad', hip=(2, 2), lean=3, aim=-20, sway=-1)]


BATTLE = dict(idle=idle, attackready=attackready, attack=attack, actready=actready, act=act, actend=actend,
              itemready=itemready, item=item, spellready=spellready, spell=spell, defend=defend, hurt=hurt,
              defeat=defeat, victory=victory, intro=intro, gruffcannon=gruffcannon)

# ---- single poses, and moves that don't start from a stance

POSES = dict(
    ready=READY,
    breathe=but(READY, hip=(0, 0), hands=((4, 3), (-2, 6)), sway=-1, aim=58),
    raise_weapon=Pose('side', 'mad', (-1, 1), -1, hands=((-2, -5), (3, 4)), feet=((3, 0), (-4, 0)), sway=-1, aim=120),
    strike=Pose('side', 'mad', (2, 2), 3, hands=((7, 1), (-4, 4)), feet=((6, 0), (-6, 0)), sway=-5, aim=10),
    defend=Pose('side', 'closed', (-1, 3), 1, (0, 1), ((4, 1), (4, 3)), ((3, 0), (-4, 0)), aim=85),
    cast=Pose('side', 'plain', hands=((5, -5), (5, -3)), feet=((2, 0), (-2, 0)), sway=3),
    hurt=Pose('side', 'hurt', (-1, 1), -3, (-1, 1), ((6, 3), (-6, 1)), ((4, -2), (-3, 0)), 3, -20),
    down=Pose('side', 'closed', hands=((3, 5), (-2, 6)), feet=((1, 0), (-1, 0)), lying='back'),
    victory=Pose('front', 'happy', hands=((3, -6), (1, 7)), aim=60),
    point=Pose('side', hands=((7, -1), (-1, 7)), feet=((1, 0), (-1, 0))),
    kneel=Pose('side', 'sad', (0, 4), 1, hands=((4, 5), (0, 7)), feet=((3, 0), (-5, 0))),
    sit=Pose('front', 'plain', (0, 5), hands=((1, 5), (1, 5)), feet=((2, 0), (2, 0))),
    laugh=Pose('front', 'happy', (0, 0), head=(0, -1), hands=((-2, 4), (-2, 5))),
    shock=Pose('front', 'shock', (0, -1), hands=((5, -4), (5, -4)), feet=((1, 0), (1, 0))),
    spread=Pose('front', hands=((7, 0), (7, 0))),
)


# ---- out of battle: the name of a picture, or of a set of them, and its poses

def lower(pose, glance=(0, 1)):
    """With the head hanging."""
    return but(pose, head=(pose.head[0], pose.head[1] + 1), glance=glance)


def steps(pose, *changes):
    return [but(pose, **change) for change in changes]


SQUAT = Pose('side', hip=(0, 4), lean=2, head=(1, 1), hands=((5, 6), (-4, 3)), feet=((4, 0), (-4, 0)))
KNEEL = Pose('side', 'sad', (0, 4), 1, hands=((4, 5), (0, 7)), feet=((3, 0), (-5, 0)))
ON_BACK = Pose('side', 'closed', hands=((3, 5), (-2, 6)), feet=((1, 0), (-1, 0)), lying='back')
WALL = Pose('side', 'plain', (3, 0), -4, (1, 0), ((4, 2), (4, 3)), ((4, 0), (2, 0)))      # leaning backwards
FALL = Pose('front', 'shock', hands=((5, -5), (5, -5)), feet=((1, -1), (1, 0)), rise=2)
SLIDE = Pose('side', 'shock', (-1, 3), -3, hands=((7, 1), (-6, -1)), feet=((7, -1), (3, 0)), sway=4)
HANDS_UP = ((5, -4), (5, -4))
LAUGH = Pose('side', 'laugh', (0, 1), -1, (0, -1), ((3, 3), (3, 4)), ((1, 0), (-1, 0)), tilt=-.1)
POINT = Pose('side', hands=((8, -2), (-1, 7)), feet=((2, 0), (-1, 0)))
SHOCK = Pose('side', 'shock', (-1, 0), -2, (0, -1), ((5, -3), (-5, -2)), ((2, 0), (-1, 0)), 3)
HUG = Pose('side', 'closed', (1, 0), 2, (1, 0), ((7, 2), (7, 3)), ((1, 0), (-2, 0)))
PUNCH = Pose('side', 'grin', (-1, 1), -1, hands=((-3, 2), (4, 3)), feet=((2, 0), (-3, 0)))
KICK = Pose('side', 'mad', (-1, 0), -3, hands=((-3, 3), (4, 3)), feet=((10, -6), (-1, 0)))

SCENES = dict(
    # falling, sliding, sitting, lying
    fall=steps(FALL, {}, dict(hands=((6, -3), (4, -6)), feet=((0, 0), (2, -2)), tilt=.08)),
    slide=steps(SLIDE, {}, dict(hands=((7, 0), (-6, 1)), hip=(-1, 4), sway=6), dict(hands=((7, 2), (-6, 0)), sway=5)),
    landed=[SQUAT],
    fell=[ON_BACK],
    fallen=[ON_BACK],
    splat=[Pose('front', 'hurt', hands=((7, 1), (7, 1)), stretch=(1.35, .45))],
    collapsed=[but(ON_BACK, hands=((2, 6), (-1, 7)))],
    collapsed_look_up=[Pose('side', 'sad', lying='belly', glance=(0, -1))],
    collapsed_reach=[Pose('side', 'hurt', lying='belly', hold='nothing')],
    kneel=[but(KNEEL, face='plain')],
    kneel_right=[but(KNEEL, face='plain')],
    kneel_shocked_right=[but(KNEEL, face='shock', lean=-1, hands=((5, 0), (4, 4)))],
    kneel_smile_right=[but(KNEEL, face='smile', hands=((3, 4), (3, 5)))],
    # moods
    blush=[Pose('front', blush=True, glance=(1, 0), hands=((-2, 5), (-2, 5)))],
    blush_side=[Pose('side', blush=True, hands=((3, 4), (3, 5)), head=(0, 1), glance=(0, 1))],
    hand_mouth=[Pose('front', 'plain', hands=((-5, -1), (1, 7)), over=True)],
    hand_mouth_side=[Pose('side', 'plain', hands=((6, -1), (0, 7)))],
    head_lowered=[lower(Pose('front', 'closed'))],
    head_lowered_look_left=[lower(Pose('front', 'sad'), glance=(-1, 1))],
    head_lowered_look_right=[lower(Pose('front', 'sad'), glance=(1, 1))],
    headtilt=[Pose('front', tilt=.16, head=(-1, 0), hands=((1, 7), (-1, 5)))],
    hurt=[Pose('side', 'hurt', (-2, 2), -3, (-1, 1), ((5, 4), (4, 5)), ((3, 0), (-3, 0)), 2)],
    smile_right=[Pose('side', 'smile', hands=((0, 7), (0, 7)))],
    laugh=steps(
        Pose('front', 'laugh', hands=((-2, 4), (-2, 4))), {}, dict(head=(0, -1), hands=((-2, 3), (-2, 3))), {},
        dict(head=(0, -1), hands=((-2, 3), (-2, 3)), face='happy')),
    laugh_right=[LAUGH],
    angry_down=[Pose('front', 'mad', (0, 1), hands=((3, 4), (3, 4)), elbows=1, feet=((1, 0), (1, 0)))],
    exasperated_right=[Pose('side', 'closed', (0, 0), -1, (0, -1), ((5, 1), (-2, 5)), ((1, 0), (-1, 0)), tilt=-.14)],
    shocked=[Pose('front', 'shock', hands=((1, -1), (1, -1)), feet=((1, 0), (1, 0)), over=True)],
    shocked_behind=[Pose('back', hip=(0, -1), hands=HANDS_UP, feet=((1, 0), (1, 0)))],
    surprised_down=[Pose('front', 'shock', hands=((5, -1), (5, -1)), head=(0, -1))],
    shock_down=[Pose('front', 'shock', hands=((6, -3), (3, 3)), feet=((2, 0), (0, 0)), tilt=-.06)],
    shock_right=[SHOCK],
    shock_up=[Pose('back', hands=((5, -3), (3, 1)), feet=((1, 0), (1, 0)))],
    shock_behind=[Pose('back', gaze='side', hands=HANDS_UP, feet=((2, 0), (1, 0)))],
    shock=[Pose('front', 'shock', hands=((7, -3), (7, -3)), feet=((2, 0), (2, 0)), rise=2)],
    # gestures
    point_right=[POINT],
    point_laugh_right=[but(POINT, face='laugh', head=(0, -1), lean=-1, hands=((8, -1), (3, 4)), tilt=-.1)],
    point_up=[Pose('front', 'plain', hands=((4, -8), (1, 7)), glance=(0, -1))],
    point_up_turn=[Pose('front', gaze='side', hands=((4, -8), (1, 7)), glance=(0, -1))],
    t_pose=[Pose('front', hands=((7, 0), (7, 0)))],
    reach=[Pose('side', 'sad', (1, 1), 3, hands=((9, -1), (-2, 6)), feet=((4, 0), (-3, 0)), sway=-2)],
    hug_right=[HUG],
    hug=steps(
        HUG, dict(face='plain', hands=((7, -1), (7, 0)), lean=0), dict(face='smile', lean=1), {}, dict(head=(2, 1))),
    hug_stop=steps(
        HUG, {}, dict(face='smile', lean=1), dict(face='smile', lean=0, hands=((5, 4), (4, 5))),
        dict(face='smile', hip=(0, 0), lean=0, hands=((0, 7), (0, 7)), feet=((0, 0), (0, 0)))),
    peace=[Pose(
        'front', 'happy', tilt=.1, hands=((5, -3), (2, 5)), magic=(star(13, -4), star(15, -2, 0)), elbows=.6)],
    rude_gesture=[Pose('front', 'tongue', hands=((2, -4), (2, -4)), elbows=1, feet=((1, 0), (1, 0)))],
    wave_start=steps(Pose('front'), {}, dict(hands=((4, 3), (1, 7))), dict(hands=((6, -1), (1, 7)), face='smile')),
    wave_down=steps(Pose('front', 'happy'), dict(hands=((5, -5), (1, 7))), dict(hands=((7, -4), (1, 7)), tilt=.04)),
    pose=[Pose('front', 'grin', (0, 1), hands=((4, -5), (2, 4)), elbows=1, feet=((3, 0), (1, 0)), tilt=-.06, aim=75)],
    blunt=[Pose('front')],
    blink=[Pose('front', 'closed')],
    chill=[Pose('front', 'grin', hands=((-2, 5), (-2, 5)))],
    look_up=[Pose('front', glance=(0, -1), head=(0, -1))],
    playful_punch=steps(PUNCH, {}, dict(hip=(2, 1), lean=3, hands=((9, 0), (-4, 4)), feet=((5, 0), (-4, 0)))),
    playful_punch_shock=[but(
        PUNCH, face='shock', hip=(1, 0), lean=0, hands=((8, 0), (-4, 3)), feet=((4, 0), (-3, 0)))],
    # looking away, leaning
    away=[Pose('back')],
    away_turn=[Pose('back', gaze='left')],
    turn_around=[Pose('back', gaze='side', hands=((4, 4), (2, 6)))],
    away_hand=[Pose('back', hands=((5, -4), (1, 7)), elbows=.5)],
    away_hips=[Pose('back', hands=((0, 5), (0, 5)), elbows=1)],
    away_scratch=steps(Pose('back', hands=((1, -5), (1, 7)), elbows=1, over=True), {}, dict(hands=((0, -6), (1, 7)))),
    wall_left=[WALL],
    bangs_wall_left=[lower(WALL)],
    # kicks and blows
    diagonal_kick_right=steps(
        KICK, dict(hip=(0, 3), feet=((2, 0), (-2, 0)), lean=1), dict(feet=((4, -5), (-1, 0)), hip=(0, 0), rise=2),
        dict(rise=5, feet=((10, -2), (-3, -3)), magic=(star(13, 12, 3),)), dict(rise=3, feet=((9, -1), (-3, -2))),
        dict(hip=(0, 2), feet=((4, 0), (-3, 0)), lean=1)),
    kick=steps(
        KICK, dict(feet=((-3, -2), (0, 0)), lean=0), dict(feet=((-5, -3), (0, 0)), lean=1, hip=(0, 1)),
        dict(magic=(star(15, 12, 3),)), {}, dict(feet=((6, -2), (0, 0)), lean=-1),
        dict(face='plain', hip=(0, 0), lean=0, feet=((0, 0), (0, 0)), hands=((0, 7), (0, 7)))),
    slam=steps(
        Pose('side', 'mad', feet=((2, 0), (-3, 0))), dict(hands=((-2, -3), (2, 5)), lean=-1),
        dict(hands=((-3, -5), (2, 5)), lean=-2, hip=(-1, 1)),
        dict(hands=((9, 0), (-3, 4)), lean=2, hip=(1, 1), magic=(star(12, 2, 4),)),
        dict(hands=((9, 0), (-3, 4)), lean=2, hip=(1, 1), magic=(star(13, -4), star(13, 8), star(16, 2))),
        dict(hands=((8, 1), (-2, 5)), lean=1)),
    # chalk is food to some
    eat_chalk=steps(
        Pose('front', hold='chalk'), dict(hands=((-2, 3), (1, 7)), glance=(0, 1)),
        dict(hands=((-5, -1), (1, 7)), over=True, face='shock'),
        dict(hands=((-5, -1), (1, 7)), over=True, face='closed', magic=(star(3, 1, 0), star(-2, 2, 0))),
        dict(hold=None, face='closed', head=(0, 1), magic=(star(4, 4, 0), star(-3, 5, 0))),
        dict(hold=None, face='closed'), dict(hold=None, face='closed', head=(0, 1)), dict(hold=None, face='happy')),
    hold_chalk_box=[Pose('front', 'smile', hands=((-8, 4), (-4, 5)), hold='box')],
    disappointed_chalk_box=[lower(Pose('front', 'sad', hands=((-8, 5), (-4, 6)), hold='box'))],
    # the leader's leap
    sword_jump_settle=steps(
        READY, dict(hip=(-1, 4), lean=2, hands=((-3, 3), (4, 4)), aim=170),
        dict(hip=(-1, 5), lean=3, hands=((-4, 3), (4, 4)), aim=175)),
    sword_jump_up=steps(
        READY,
        dict(hip=(0, 1), lean=2, head=(0, 1), hands=((-5, 4), (6, -3)), feet=((4, -4), (-5, 1)), aim=195, sway=-4),
        dict(hip=(0, 1), lean=2, head=(0, 1), hands=((-5, 5), (6, -2)), feet=((3, -4), (-6, 1)), aim=200, sway=-6)),
    sword_jump_down=steps(
        READY, dict(rise=4, face='mad', hands=((-1, -7), (3, -5)), feet=((4, -3), (-4, -4)), aim=130, sway=7),
        dict(rise=4, face='mad', hands=((-1, -7), (3, -5)), feet=((4, -2), (-4, -5)), aim=134, sway=9)),
)

TO_THE_LEFT = {'playful_punch', 'playful_punch_shock'}   # the scenes that use them have their victim on that side


def scene(name):
    """The pictures of a scene, and whether they are mirrored: a name that ends in _left needs only its _right."""
    if name in SCENES:
        return SCENES[name], name in TO_THE_LEFT
    for here, there in ('left', 'right'), ('right', 'left'), ('_flip', ''):
        if name.endswith(here) and name[:-len(here)] + there in SCENES:
            return SCENES[name[:-len(here)] + there], True
    raise KeyError(name)
