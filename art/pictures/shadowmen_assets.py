"""Pemblow's library Shadowmen: the shadow of a quaver, in the loudest socks in town. He faces left."""
from functools import partial
from effects_assets import canvas, film, glowing, star
from figure import Pose, draw
from looks import cornered
from people import CARROW, MARVI, PELLAM, TOLAN
from shapes import Picture, box, curve, joined, limb, line, oval, paired, poly, put, rows, shift, slid, thing

OWNER = 'Pemblow/libraries/Shadowmen'
SIZE = 54, 56
OFFSETS = dict(play=(-18, 0), prepare=(0, -8), scream=(9, -7), hurt=(9, -7))    # as the actor has them
TAP = 0, 2, 3, 0                                                                # how high he lifts his toe


def socks(toe=0, high=11):
    pic = Picture()
    for x, lift in (7, 0), (-5, toe):
        sock = limb([(x, -high), (x, -4), (x - 6, -3 - lift)], 2.3) & box(-20, -high - 1, 40, high + 1)
        put(pic, (sock, 'red'), ({(px, y) for px, y in sock if y % 4 < 2 and y < -4}, 'cream3'),
            (sock & oval(x - 7, -3 - lift, 2, 3), 'gold2'))
    return pic


def head(face, flag):
    """The note itself. Its flag is his quiff."""
    skull = limb([(-5, 1.6), (3, -1.6)], 6.6)
    pic = put(Picture(), (limb(curve((9, -14), (13 + flag, -10), (17 + flag, -8)) + [(17, -2 + flag)], 2.2, 1), 'gloom', 1,
                          0),
              (box(7, -16, 3, 15) | skull, 'gloom', 1, 4))
    eyes = dict(cool=rows(0, 0, [2, 2, 1]), shut=line((-2, 1), (-1, 2), (1, 2), (2, 1)),
                glad=line((-2, 1), (-1, -1), (1, -1), (2, 1)),
                wide=oval(0, -1, 2, 3) - box(-1, -1, 1, 2), hurt=line((-2, -2), (2, 2)) | line((2, -2), (-2, 2)))[face]
    put(pic, (slid(eyes, -7, -1) | slid(eyes, 0, -2), 'gold3'))
    if face == 'wide':
        return put(pic, (oval(-3, 5, 3, 2), 'gold3'), (box(-4, 6, 3, 2), 'red2'))
    return put(pic, (line((-5, 5), (-2, 5), (1, 3)), 'violet3')) if face in ('cool', 'glad') else pic


def saxophone(puff):
    return put(Picture(), (limb([(-9, 0), (-15, -1), (-17, 4)], .9, 1.4), 'gold'),
               (limb([(-17, 4), (-14, 17), (-18, 21), (-23, 18), (-25, 11)], 1.6, 3.4), 'gold', 1, 2),
               (limb([(-29 - puff, 10), (-22, 7 - puff)], 1.9), 'gold', 2, 0), (line((-28, 9), (-23, 7)), 'gold0'),
               ({(-16, 7), (-15, 10), (-15, 13)}, 'white3'))


def musician(face='cool', low=0, lean=0, toe=0, hands=((-11, -20), (13, -19)), flag=0, sock=11, playing=None):
    neck = lean, -31 + low
    pic = put(Picture(), *((limb([(x * .4 + 1, -18 + low / 2), (x - low / 2, -13), (x, -9)], 1.6), 'gloom', 1, 0)
                           for x in (7, -5)))
    pic.put(socks(toe, sock))

    def arm(side, hand):
        bend = (neck[0] + side * 13 + hand[0]) / 2, max(hand[1], neck[1] + 5)
        return (limb(curve((neck[0] + side * 4, neck[1] + 3), bend, hand), 1.6), 'gloom', 1,
                0), (oval(*hand, 2, 2), 'white')
    tails = poly([(4, -22 + low), (15, -13 + low / 2), (3, -16 + low / 2)])
    put(pic, (tails | limb([(neck[0], neck[1] + 4), (1, -21 + low / 2)], 4.6, 5.6), 'gloom', 1, 3),
        (slid(rows(-2, 1, [3, 3, 3, 2, 2, 2, 1, 1, 0]), *neck), 'white2'))
    pic.put(shift(head(face, flag), neck[0] + lean // 2, neck[1] - 6))
    put(pic, (slid(paired(rows(1, 2, [0]) | box(2, 1, 2, 3) | {(0, 2)}), neck[0] - 2, neck[1] + 1), 'teal2'))
    if playing is not None:
        pic.put(shift(saxophone(playing), neck[0], neck[1] - 2))
    put(pic, *arm(-1, hands[0]), *arm(1, hands[1]))
    return Picture({p: ('gloom', 2) if colour == ('gloom', 0) else colour for p, colour in pic.outlined().items()} | pic)


MOVES = dict(
    shadowmen=[dict(low=i // 2, toe=toe, flag=i % 3 - 1, hands=((-13, -27 - toe), (12, -19))) for i, toe in enumerate(TAP)],
    play=[dict(face='shut', low=low, lean=lean, toe=toe, flag=lean, playing=toe // 2,
               hands=((lean - 18, low - 27), (lean - 12, low - 20 + toe % 2)))
          for low, lean, toe in ((0, 2, 0), (0, 1, 2), (1, 0, 3), (2, -1, 0), (2, 0, 0), (1, 1, 0))],
    shoots=[dict(lean=-2, low=1, flag=flag, hands=((-24, -22), (12, -20))) for flag in (0, 2)],
    prepare=[dict(face='shut', low=low, hands=((-9, -49 + low), (15, -27))) for low in (-2, 0)],
    pullsocks=[dict(low=9 - 2 * up, lean=-3, sock=9 + 2 * up, hands=((-7, -10 - 2 * up), (9, -10 - 2 * up)))
               for up in range(3)],
    scream=[dict(face='wide', low=-2, lean=2 + i, flag=-2 * i, hands=((-13, -44 - i), (17, -36 + i))) for i in range(2)],
    hurt=[dict(face='hurt', lean=4, low=1, toe=3, flag=-2, hands=((-13, -33), (18, -25)))])


def move(name):
    return cornered([musician(**pose) for pose in MOVES[name]], SIZE, OFFSETS.get(name, (0, 0)))


def gun():
    """A cornet with a trigger."""
    return canvas(thing(
        (limb([(22, 8), (28, 11)], 2.2), 'brown'), (oval(16, 9, 4, 2.4) - oval(16, 9, 3, 1.4), 'gold1'),
        (limb([(8, 7), (22, 7)], 1.4) | poly([(1, 0), (6, 4.5), (11, 6), (11, 8), (6, 9.5), (1, 14)]), 'gold'),
        (box(1, 1, 1, 13), 'gold3'), (joined(box(x, 3, 1, 3) for x in (13, 16, 19)), 'white2')), 33, 15, 0, 0)


def shot(i):
    """A blast of sound, flying left."""
    return canvas(glowing(limb([(3, 3), (9, 3)], 3.2), 'gold')
                  | put(Picture(), ({(x, y) for x, y in box(12, 0, 3, 7) if (y + i) % 2}, 'gold3')), 15, 7, 0, 0)


def note(i):
    beamed = oval(2.6, 9.6, 2.4, 2) | oval(9.4, 9, 2.4, 2) | box(4, 1, 2, 9) | box(10, 1, 2, 8) | box(4, 1, 8, 4)
    return canvas(put(Picture(), (beamed, 'white3'), (beamed - slid(beamed, 0, -1), ('gold2', 'pink2')[i])), 13, 13, 0, 0)


def mark():
    ring = oval(0, 0, 15, 15) - oval(0, 0, 12, 12)
    ticks = paired(box(9, -1, 9, 3)) | box(-1, -17, 3, 9) | box(-1, 9, 3, 9)
    return canvas(thing((ring, 'pink', 1, 1), (ticks, 'white3'), (small_heart(), 'red2')), 37, 37)


def small_heart():
    return paired(oval(2.4, -2, 2, 2)) | rows(0, -2, [4, 4, 4, 3, 2, 1, 0])


def dance(person):
    """Everybody points at the band."""
    pose = Pose('side', 'happy', (0, 2), 2, hands=((8, 1), (-5, -3)), feet=((5, -2), (-3, 0)), sway=-1, tilt=-.07,
                magic=(('note', person.arm + 8, -8, 0),))
    pic = draw(person, pose)
    return cornered([Picture(shift(pic, max(0, -(person.size[0] // 2) - min(x for x, _ in pic)), 0))], person.size)[0]


ASSETS = {
    **{f'npcs/shadowmen/{name}': partial(move, name) for name in MOVES},
    'npcs/shadowmen/spared': lambda: musician('glad', hands=((-14, -36), (12, -19))).image(*SIZE),
    'npcs/shadowmen/socks': lambda: [socks(toe).outlined().image(*SIZE) for toe in TAP],
    'npcs/shadowmen/gun': gun,
    'npcs/shadowmen/shoot': lambda: canvas(glowing(star(0, 0, 9, 4, 7, .3), 'gold'), 19, 19),
    'bullets/shadowmen/bullet': film(shot, 2), 'bullets/shadowmen/note': film(note, 2),
    'player/mark': mark, 'player/shoot_heart': lambda: put(Picture(), (small_heart(), 'white3')).image(),
    **{f'party/{who}/dark/battle/thriller': partial(dance, person)
       for who, person in dict(tolan=TOLAN, marvi=MARVI, pellam=PELLAM, carrow=CARROW).items()},
}
