"""The four party members: every walk, battle move, pose, head and icon, under the ids that the engine asks for.

A look is a folder of pictures: a person of people.py and the names of what it holds. The names are those of
poses.py, so a new look, or a new member, is one more entry here.
"""
from dataclasses import dataclass, field
from functools import partial
from people import (CARROW, CARROW_LIGHT, MARVI, MARVI_BANGS, MARVI_LIGHT, MARVI_LIGHT_BANGS, PELLAM, PELLAM_HAT,
                    TOLAN, TOLAN_LIGHT)
from PIL import Image
from poses import BATTLE, READY, SCENES, scene, walk
from figure import ball, draw
from shapes import Picture, shift
import specials

WAYS = dict(down=('front', False), left=('side', True), right=('side', False), up=('back', False))
MOODS = dict(                           # of the ways to walk: what is different in each picture
    walk={}, walk_blush=dict(blush=True), walk_smile=dict(face='smile'), walk_happy=dict(face='happy'),
    walk_look_up=dict(glance=(0, -1), tilt=-.07), walk_sad=dict(face='sad', head=(0, 1), glance=(0, 1)),
    walk_unhappy=dict(face='sad', head=(0, 1)), walk_mad=dict(face='mad', lean=2, head=(1, 1)),
    walk_scared=dict(face='shock', lean=-1, hands=((4, 2), (4, 3))), walk_back_arm=dict(),
    look_up_left_walk=dict(glance=(0, -1), tilt=-.07), walk_bangs={}, walk_bangs_unhappy=dict(face='sad', head=(0, 1)))
ALL = 'down left right up'.split()
FIGHTER = ['battle/' + move for move in '''idle attackready attack actready act actend itemready item defend hurt defeat
    victory'''.split()]
CASTER = [*FIGHTER, 'battle/spellready', 'battle/spell']


@dataclass
class Look:
    """What a folder holds. Offsets place a picture on the actor's box, in the box's own pixels; those given
    here are the ones that actors and scripts rely on, all others follow from the drawing."""
    person: object
    names: list
    offsets: dict = field(default_factory=dict)
    others: dict = field(default_factory=dict)      # the person in some of the sets, by the beginning of their names
    stills: dict = field(default_factory=dict)      # names that stand for one picture only, and which
    sets: tuple = ()                    # names that stand for a set, even of one picture


def walks(*names):
    return [f'{name}/{way}' for name in names for way in ALL]


# Shared by everyone of Marvi's build.
BRAWLER = {f'{walk}/{way}': (0, -2) for walk in ('walk_bangs', 'walk_bangs_unhappy') for way in ALL} | {
    'walk_unhappy/up': (0, -2), 'slide': (-5, -12), 'battle/idle': (-22, -1), 'battle/attack': (-26, -25),
    'battle/attackready': (-26, -25), 'battle/act': (-24, -25), 'battle/actend': (-24, -25), 'battle/actready': (-24, -25),
    'battle/spell': (-22, -30), 'battle/spellready': (-22, -15), 'battle/gruffcannon': (-44, -33)}

LOOKS = {
    'tolan/dark': Look(TOLAN, walks('walk') + ['walk_blush/down', 'battle/intro', *FIGHTER] + '''slide fall ball landed fell pose peace
        rude_gesture reach sit t_pose hug_left hug_right sword_jump_down sword_jump_settle sword_jump_up'''.split(), {
            'battle/idle': (-5, -1), 'slide': (0, 0), 'peace': (0, 0), 'rude_gesture': (0, 0), 'ball': (1, 8),
            'sword_jump_down': (-19, -5), 'sword_jump_settle': (-27, 4), 'sword_jump_up': (-17, 2)}, stills=dict(sit=0)),
    'tolan/light': Look(TOLAN_LIGHT, walks('walk') + '''sit fall fallen ghostwalk_lf ghostwalk_lu ghostwalk_rf
        ghostwalk_ru'''.split(), {'fallen': (-8, 16), 'sit': (-4, -8)} | {
            'ghostwalk_' + name: (-4, 3) for name in ('lf', 'lu', 'rf', 'ru')}, stills=dict(fall=0)),
    'marvi/dark': Look(MARVI, walks('walk', 'walk_unhappy', 'walk_bangs', 'walk_bangs_unhappy') + [
        'walk_back_arm/left', 'walk_back_arm/right', *CASTER, 'battle/gruffcannon'] + '''slide fall ball landed fell pose
        t_pose turn_around away away_turn away_hand away_hips away_scratch angry_down exasperated_left exasperated_right
        kneel_left kneel_right laugh_left laugh_right point_left point_right point_laugh_left point_laugh_right point_up
        point_up_turn shock_left shock_right shock_up shock_down shock_down_flip shock_behind wall_left wall_right
        bangs_wall_left bangs_wall_right playful_punch diagonal_kick_left diagonal_kick_right'''.split(),
        BRAWLER, dict(walk_bangs=MARVI_BANGS, bangs=MARVI_BANGS), sets=('bangs_wall_right',)),
    'marvi/light': Look(MARVI_LIGHT, walks('walk', 'walk_bangs') + '''look_up_left_walk sit fall blink chill look_up
        turn_around away_scratch angry_down laugh_left laugh_right shock_down shock_down_flip playful_punch
        playful_punch_shock kick slam eat_chalk hold_chalk_box disappointed_chalk_box'''.split(),
        {f'{walk}/{way}': (0, -2) for walk in ('walk', 'walk_bangs') for way in ALL} | {
            'chill': (2, -2), 'slam': (-6, -5), 'kick': (-5, 0)}, dict(walk_bangs=MARVI_LIGHT_BANGS),
        dict(fall=0, away_scratch=0, playful_punch=1)),
    'pellam/dark': Look(PELLAM, walks('walk', 'walk_blush', 'walk_unhappy') + ['battle/intro', *CASTER] + '''slide fall ball landed pose
        laugh hug hug_stop wave_start wave_down blunt shocked_behind surprised_down splat stool'''.split(), {
            'slide': (-2, 2), 'battle/idle': (-2, -6), 'battle/item': (-7, -14), 'splat': (-15, 21)}),
    'pellam/dark_ch1': Look(PELLAM_HAT, walks('walk', 'walk_blush', 'walk_unhappy') + ['battle/intro', *CASTER] + '''hood removehood reveal
        pullhat sing sit shock fallen'''.split(), {
            'battle/idle': (-7, -2), 'battle/hurt': (-13, -2), 'shock': (-17, -4), 'fallen': (-8, 20)}),
    'carrow/dark': Look(CARROW, walks('walk', 'walk_smile', 'walk_happy', 'walk_blush', 'walk_sad', 'walk_look_up') + [
        f'{walk}/{way}' for walk in ('walk_mad', 'walk_scared') for way in ('left', 'right')] + ['battle/intro', *CASTER] + [
        'battle_alt/' + move for move in specials.COLD] + '''laugh blush blush_side collapsed collapsed_look_up
        collapsed_reach hand_mouth hand_mouth_side head_lowered head_lowered_look_left head_lowered_look_right headtilt
        hurt kneel kneel_shocked_left kneel_shocked_right kneel_smile_left kneel_smile_right point_up shocked
        shocked_behind smile_left smile_right'''.split(), {
            'walk_mad/right': (5, 2), 'battle/intro': (-11, -7), 'battle_alt/intro': (-11, -7),
            'battle_alt/defend': (-3, -6), 'collapsed': (-14, 29)}),
    'carrow/light': Look(CARROW_LIGHT, walks('walk') + ['shocked']),
}


def pictures(person, name):
    """The pictures of one id, on a common ground."""
    kind, _, rest = name.partition('/')
    if name in specials.SPECIALS:
        return specials.SPECIALS[name](person)
    if name == 'ball':
        return [ball(person, i) for i in range(4)]
    if kind in MOODS:
        view, flip = WAYS[rest or 'left']
        return [draw(person, specials.stride(view, i, kind, MOODS[kind]), flip) for i in range(4)]
    if kind == 'battle':
        return [draw(person, pose) for pose in BATTLE[rest](person.ready or READY)]
    if kind == 'battle_alt':
        return specials.COLD[rest](person)
    poses, flip = scene(name)
    return [draw(person, pose, flip) for pose in poses]


def of(look, name):
    """Who a look shows under a name."""
    return next((person for start, person in look.others.items() if name.startswith(start)), look.person)


def placed(look, name):
    """The pictures as images of one size, and their offset from the actor's box."""
    person = of(look, name)
    made, (wide, high), fixed = pictures(person, name), look.person.size, look.offsets.get(name)
    left, top = -(wide // 2), 1 - high
    if name.split('/')[0] in MOODS and name.split('/')[0] != 'walk_mad' and name != 'look_up_left_walk':
        return [image(pic, left, top + (fixed or (0, 0))[1], wide, high - (fixed or (0, 0))[1]) for pic in made], fixed or (0, 0)
    xs, ys = [x for pic in made for x, _ in pic], [y for pic in made for _, y in pic]
    x, y = (left + fixed[0], top + fixed[1]) if fixed else (min(xs), min(ys))
    made = [Picture(shift(pic, max(0, x - min(xs)), max(0, y - min(ys)))) for pic in made]
    width, height = (max(q[i] for pic in made for q in pic) + 1 - (x, y)[i] for i in (0, 1))
    return [image(pic, x, y, width, height) for pic in made], (x - left, y - top)


def framed(look, name):
    """What goes into the files: one picture stands for itself, unless the name stands for several."""
    images = placed(look, name)[0]
    if name in look.stills:
        return images[look.stills[name]]
    return images if len(images) > 1 or name in look.sets else images[0]


def fall(person, plain, name):
    """Nothing places these pictures, so each fills the actor's box, or more, from the top left corner."""
    wide, high = person.size
    made = []
    for pic in specials.falling(person, plain)[name]:
        top = min(y for _, y in pic) if name == 'ball' else min(1 - high, *(y for _, y in pic))
        made.append(image(pic, -(wide // 2), top, wide, max(y for _, y in pic) + 1 - top if name == 'ball' else 1 - top))
    return made


def image(pic, x, y, width, height):
    canvas = Image.new('RGBA', (width, height))
    pic.stamp(canvas, -x, -y)
    return canvas


ASSETS, OFFSETS = {}, {}
for folder, look in LOOKS.items():
    ASSETS |= {f'party/{folder}/{name}': partial(framed, look, name) for name in look.names}
for who, (person, plain) in specials.FALLS.items():
    ASSETS |= {f'party/{who}/dark_transition/{name}': partial(fall, person, plain, name) for name in specials.FALLING}
