"""The four party members: what each of their folders holds. PICTURES.md tells how to add one."""
from functools import partial
import specials
from looks import Look, assets, stamped
from people import CARROW, CARROW_LIGHT, MARVI, MARVI_LIGHT, PELLAM, PELLAM_HAT, TOLAN, TOLAN_LIGHT, fringe

# Actors of Marvi's build share these offsets.
BRAWLER = {
    'walk_bangs/*': (0, -2), 'walk_bangs_unhappy/*': (0, -2), 'walk_unhappy/up': (0, -2), 'slide': (-5, -12),
    'battle/idle': (-22, -1), 'battle/item': (-22, -1), 'battle/itemready': (-22, -1), 'battle/defeat': (-22, -1),
    'battle/hurt': (-22, -1), 'battle/attack': (-26, -25), 'battle/attackready': (-26, -25), 'battle/act': (-24, -25),
    'battle/actend': (-24, -25), 'battle/actready': (-24, -25), 'battle/spell': (-22, -30),
        'battle/spellready': (-22, -15),
    'battle/defend': (-20, -23), 'battle/victory': (-28, -7), 'battle/gruffcannon': (-44, -33)}

LOOKS = {
    'party/tolan/dark': Look(TOLAN, '''
        walk/* walk_blush/down slide fall ball landed fell sit battle/* battle/intro
        pose peace rude_gesture reach t_pose hug_left hug_right sword_jump_down sword_jump_settle sword_jump_up''', {
            'battle/idle': (-5, -1), 'slide': (0, 0), 'peace': (0, 0), 'rude_gesture': (0, 0), 'ball': (1, 8),
            'sword_jump_down': (-19, -5), 'sword_jump_settle': (-27, 4), 'sword_jump_up': (-17, 2)}, stills=dict(sit=-1)),
    'party/tolan/light': Look(TOLAN_LIGHT, '''
        walk/* sit fall fallen ghostwalk_lf ghostwalk_lu ghostwalk_rf ghostwalk_ru''', {
            'fallen': (-8, 16), 'sit': (-4, -8), 'ghostwalk_lf': (-4, 3), 'ghostwalk_lu': (-4, 3),
            'ghostwalk_rf': (-4, 3), 'ghostwalk_ru': (-4, 3)}, stills=dict(fall=0)),

    'party/marvi/dark': Look(MARVI, '''
        walk/* walk_unhappy/* walk_bangs/* walk_bangs_unhappy/* walk_back_arm/left walk_back_arm/right
        slide fall ball landed fell battle/* battle/spell* battle/gruffcannon diagonal_kick_left diagonal_kick_right
        pose t_pose playful_punch turn_around away away_turn away_hand away_hips away_scratch angry_down
        exasperated_left exasperated_right kneel_left kneel_right laugh_left laugh_right point_left point_right
        point_laugh_left point_laugh_right point_up point_up_turn shock_left shock_right shock_up shock_down
        shock_down_flip shock_behind wall_left wall_right bangs_wall_left bangs_wall_right''',
        BRAWLER, dict(walk_bangs=fringe, bangs=fringe), sets=('bangs_wall_right',)),
    'party/marvi/light': Look(MARVI_LIGHT, '''
        walk/* walk_bangs/* look_up_left_walk sit fall blink chill look_up turn_around away_scratch angry_down
        laugh_left laugh_right shock_down shock_down_flip playful_punch playful_punch_shock kick slam
        eat_chalk hold_chalk_box disappointed_chalk_box''', {
            'walk/*': (0, -2), 'walk_bangs/*': (0, -2), 'chill': (2, -2), 'slam': (-6, -5), 'kick': (-5, 0)},
        dict(walk_bangs=fringe), dict(fall=0, away_scratch=0, playful_punch=1)),

    'party/pellam/dark': Look(PELLAM, '''
        walk/* walk_blush/* walk_unhappy/* slide fall ball landed splat battle/* battle/spell* battle/intro
        pose blunt laugh hug hug_stop wave_start wave_down shocked_behind surprised_down stool''', {
            'slide': (-2, 2), 'battle/idle': (-2, -6), 'battle/item': (-7, -14), 'splat': (-15, 21)}),
    'party/pellam/dark_ch1': Look(PELLAM_HAT, '''
        walk/* walk_blush/* walk_unhappy/* battle/* battle/spell* battle/intro
        hood removehood reveal pullhat sing sit shock fallen''', {
            'battle/idle': (-7, -2), 'battle/hurt': (-13, -2), 'shock': (-17, -4), 'fallen': (-8, 20)}),

    'party/carrow/dark': Look(CARROW, '''
        walk/* walk_smile/* walk_happy/* walk_blush/* walk_sad/* walk_look_up/* walk_mad/left walk_mad/right
        walk_scared/left walk_scared/right battle/* battle/spell* battle/intro battle_alt/*
        laugh blush blush_side smile_left smile_right headtilt hand_mouth hand_mouth_side point_up hurt
        head_lowered head_lowered_look_left head_lowered_look_right shocked shocked_behind
        kneel kneel_shocked_left kneel_shocked_right kneel_smile_left kneel_smile_right
        collapsed collapsed_look_up collapsed_reach''', {
            'walk_mad/right': (5, 2), 'battle/intro': (-11, -7), 'battle_alt/intro': (-11, -7),
            'battle_alt/defend': (-3, -6), 'collapsed': (-14, 29)}),
    'party/carrow/light': Look(CARROW_LIGHT, 'walk/* shocked', {'shocked': (0, 0)}),
}


def fall(person, plain, name):
    """The fall into the dark world places nothing, so each picture fills the actor's box from its top left corner."""
    (wide, high), made = person.size, []
    for pic in specials.falling(person, plain, name):
        ys = [y for _, y in pic]
        top, bottom = (min(ys), max(ys)) if name == 'ball' else (min(1 - high, *ys), 0)
        made.append(stamped(pic, -(wide // 2), top, wide, bottom + 1 - top))
    return made


def falls(who, person, plain):
    """ASSETS for all that the fall asks for."""
    return {f'party/{who}/dark_transition/{name}': partial(fall, person, plain, name) for name in specials.FALLING}


ASSETS = assets(LOOKS) | falls('tolan', TOLAN, TOLAN_LIGHT) | falls('marvi', MARVI, MARVI_LIGHT)
