"""The test mod's party member: a knight in blue, with a plume on her helmet and two plaits that it can't hold."""
from dataclasses import replace as but
import head_assets
from figure import Person, Pose, draw
from looks import assets, cornered
from party_assets import BRAWLER, LOOKS, falls
from people import TOLAN
from shapes import Picture, line, oval, put

OWNER = '_testmod'

AZURINE = Person(size=(25, 43), weapon='axe', head='''
front                   side
...........ppp......... .....pppppp............
..........ppppp........ ...ppppppppp...........
..........ppp.pp....... ..ppp...pppp...........
.........aayaa......... ..pp....aayaaa.........
.......aaaayaaaa....... ..p...aaaaayaaaa.......
......aaaaayaaaaa...... .....aaaaaaayaaaa......
.....aaaaaayaaaaaa..... .....aaaaaaayaaaaa.....
....vvvvvvvvvvvvvvv.... ....aaaaaayvvvvvvvv....
...yvVvVvVvvvVvVvVvy... ....aaaaayyyvVvVvVvv...
..hhahhhhhhhhhhhhhahh.. ...haaaaaayhhhhhhh.....
.hhhahhffhhhhfffhhahhh. ..hhaaaaaahhhffhhf.....
.hhhafffffffffffffahhh. .hhhaaaaaahfffffff.....
hhh.afffffffffffffa.hhh .hhhaaaaaaffffffff.....
hhh.asffsffsffsffsa.hhh hhh..aaaaasffsffsfs....
hh...sssssssssssss...hh hhh...aaaassssssss.....
rr...sssssssssssss...rr rr.....aasssssssss.....
hh....sssssssssss....hh hh.......ssssssss......
h.......sssssss.......h h..........sssss.......
''', body='''
front           side
.aaa.vvvvv.aaa. ...vvvvv..
aaaaaaaaaaaaaaa ..aaaaaaa.
aaaabbbbbbbaaaa .aaaaaabb.
..abbbbybbbba.. .aaaaabbb.
..abbbyyybbba.. .aaaaabby.
..abbbbybbbba.. ..aaaabbb.
...bbbbbbbbb... ..aaaabbb.
...bbbbbbbbb... ..aaaabb..
...kkkkykkkk... ..kkkkkk..
..aabbbbbbbaa.. .aaaaabbb.
.aaabbbbbbbaaa. .aaaaabbb.
.aaa.bbbbb.aaa. aaaaaabbb.
.....yyyyy..... ......yyy.
''', key=dict(p='white', a='blue', y='gold2', v='ice', V='blue1', h='gold', f='skin', s='skin', r='red2', b='white',
              k='brown'),
    behind=dict(s='a', f='a', v='a', V='a'), eyes=(3, -6), eye_side=4, cheek=('red', 3), sleeve='blue', hand='ice',
                 trousers='coal',
    shoes='blue', neck=22, hips=10, stance=3, leg=1.8, shoulders=6.5, thick=(1.6, 1.8), arm=9, magic='ice',
    ready=Pose('side', 'plain', (0, 1), 1, hands=((5, 4), (-3, 5)), feet=((4, 0), (-4, 0)), sway=-2, aim=70))

# At school a bow stands in for the plume.
AZURINE_LIGHT = but(AZURINE, weapon=None, hand='skin', shoes='brown', head='''
front                   side
........pp...pp........ .......pp..pp..........
........pppPppp........ .......pppPpp..........
.......hpphhhpph....... ......hhpphhphh........
.....hhhhhhhhhhhhh..... .....hhhhhhhhhhhh......
....hhhhhhhhhhhhhhh.... ....hhhhhhhhhhhhhh.....
...hhhhhhhhhhhhhhhhh... ...hhhhhhhhhhhhhhhh....
..rhhhhhhhhhhhhhhhhhr.. ..rhhhhhhhhhhhhhhhh....
.hrhhhhffhhhhfffhhhhrh. .hrhhhhhhhhhhffhhfh....
.hhhhfffffffffffffhhhh. .hhhhhhhhhhfffffff.....
hhh.hfffffffffffffh.hhh hhhhhhhhhhffffffff.....
hhh.hsffsffsffsffsh.hhh hhh.hhhhhhsffsffsfs....
hh...sssssssssssss...hh hhh..hhhhhssssssss.....
rr...sssssssssssss...rr rr....hhhsssssssss.....
hh....sssssssssss....hh hh.......ssssssss......
h.......sssssss.......h h..........sssss.......
''', body='''
front       side
..wwwswww.. ..wwww.
.jjwwkwwjj. .jjjjww
.jjjwkwjjj. .jjjjjk
.jjjjkjjjj. .jjjjjk
.jjjjjjjyj. .jjjjjj
.jjjjjjjjj. .jjjjjj
.jjjjjjjjj. .jjjjjj
.jjjjjjjjj. .jjjjjj
.kKkKkKkKk. .kKkKkK
kkKkKkKkKkk kkKkKkK
kkKkKkKkKkk kkKkKkK
kkKkKkKkKkk kkKkKkK
''', shoulders=5.5, thick=(1.3, 1.4), behind=dict(s='h', f='h', w='j'),
    key=AZURINE.key | dict(p='red', P='red1', j='blue', w='white3', k='green', K='green1'))

DARK = BRAWLER | dict(
    pose=(-1, -1), fall=(0, -4), ball=(1, 7), landed=(-5, -2), shock_left=(0, -4), shock_right=(-16, -4),
    shock_down=(0, -2),
    shock_up=(-6, 0), shock_behind=(-15, -3), shock_down_flip=(0, -2), laugh_left=(-8, -2), laugh_right=(-4, -2),
    point_laugh_left=(-14, 2), point_laugh_right=(0, 2), point_left=(-11, 2), point_right=(0, 2), point_up=(-2, -12),
    point_up_turn=(-4, -12), playful_punch=(-8, 0), wall_left=(0, -2), wall_right=(0, -2), bangs_wall_left=(0, -2),
    bangs_wall_right=(0, -2), exasperated_left=(-1, 0), exasperated_right=(-5, 0), angry_down=(-10, 2),
    turn_around=(-12, 2),
    away=(-1, -2), away_turn=(-1, -2), away_hips=(-2, -1), away_hand=(-2, -2), away_scratch=(-2, -2), t_pose=(-6, 0),
    fell=(-18, -2), kneel_right=(-4, -2), kneel_left=(-12, -2), diagonal_kick_right=(-5, -1), diagonal_kick_left=(-3, -1)
) | {'walk_back_arm/left': (-3, -2), 'walk_back_arm/right': (0, -2)}
LIGHT = {name: DARK[name]
         for name in 'laugh_left laugh_right playful_punch angry_down turn_around away_scratch'.split()} | dict.fromkeys(
    '''walk/* walk_bangs/* disappointed_chalk_box hold_chalk_box blink look_up eat_chalk shock_down shock_down_flip
    look_up_left_walk'''.split(), (0, -2)) | dict(
    chill=(2, -2), fall=(-2, -2), playful_punch_shock=(-8, 0), kick=(-5, 0), slam=(-6, -5), sit=(0, 0))


def balling():
    """Tolan spins a ball on one finger, and crouches so that everybody sees it."""
    pic = draw(TOLAN, Pose('front', 'grin', (0, 3), hands=((8, -2), (3, 4)), feet=((3, 0), (3, 0)), elbows=1, tilt=-.08))
    ball = oval(15, -22, 5, 5)
    pic.update(put(Picture(), (ball, 'teal', 1, 2), (ball & oval(15, -22, 1.4, 6), 'cream3'),
                   (line((14, -16), (14, -15)), 'skin2')).outlined())
    return cornered([pic], TOLAN.size, (-3, -1))[0]


ASSETS = assets({
    'party/azurine/dark': but(LOOKS['party/marvi/dark'], person=AZURINE, offsets=DARK, sets=('turn_around',)),
    'party/azurine/light': but(LOOKS['party/marvi/light'], person=AZURINE_LIGHT, offsets=LIGHT),
}) | head_assets.member('azurine', AZURINE, 'blue') | falls('azurine', AZURINE, AZURINE_LIGHT) | {
    'party/tolan/dark/balling': balling,
}
