"""A travelling theatre, its illusionist, and whoever else stands on a stage."""
from mix import PLAIN, SMALL, STRONG, TALK
from synth import hiss, pluck, say, scatter, steps, struck, throat, tone
from voices import brass


def orvessa(phrase, each, vowels, breath=.3):
    """She never just says a thing. The hall answers."""
    return say(phrase, each, vowels, breath=breath, rough=.08).room(.7, .2)


def eternal(phrase, each, vowels):
    """The same throat, with somebody else behind it."""
    own = say(phrase, each, vowels, breath=.6, rough=.3)
    return (own + say(' '.join(n.replace('5', '4') for n in phrase.split()), each, vowels, rough=.5, size=1.3)
            + own.backwards() * .35).drive(2).room(1.8, .45)


EFFECTS = {
    # Typing.
    'voice/orvessa': (TALK, lambda: throat('C4>F4', .08, 'ea').hold(.006, .05, .6, .03) + hiss(.05).band(6500) * .3),
    'voice/hollis': (TALK, lambda: (tone('A3>G3', .06, 'reed').low(1500) + struck('wood', 'A4', .2) * .3).hold(.004, .04, .5, .02)),
    'voice/selkira': (TALK, lambda: throat('A5>C6', .07, 'ie', .15, size=.75).hold(.005, .05, .6, .03)),
    'voice/witchdoctor': (TALK, lambda: throat('F3>D3>G3', .09, 'oi', .3, .5).hold(.004, .06, .6, .02)
                          + steps('wood', 'D5 A5', .03, .15) * .2),
    # Orvessa.
    'orvessa laugh': (PLAIN, lambda: say('D5>A4 F5>C5 D5>A4 C5>G4 A4>F4 G4>D4', .15, 'ae', breath=.35, rough=.1).room(1.6)),
    'orvessa huh': (PLAIN, lambda: orvessa('F4>C5', .28, 'ua')),
    'orvessa ooh': (PLAIN, lambda: orvessa('D4>A4>C5>A4', .7, 'uou')),
    'orvessa ouch': (PLAIN + 1, lambda: orvessa('D5>A5>F4', .3, 'au', .5)),
    'orvessa dislike': (PLAIN, lambda: orvessa('C4>D4 A3>F3', .3, 'm ea', .5)),
    'orvessa shenanigans': (PLAIN, lambda: hiss(.12).band(4200, 2).swell(.05, .12) * .5
                            + orvessa('D4 A4>C5 F4 G4>D4', .17, 'e a i ae').at(.08)),
    'orvessa grand illusions': (PLAIN, lambda: orvessa('F4>D4 C4 D4 A4>C5 F4>D4', .2, 'a i u ui o')
                                + hiss(.1).band(4500, 2).swell(.04, .1).at(.74) * .4),
    'orvessa battle start': (PLAIN + 1, lambda: (orvessa('A4>D5 D5>A5>F5', .32, 'a iea', .4)
                                                 + sum(brass(n, .9, .9) for n in (146.8, 220, 311.1)).at(.3) * .8        # D A E flat
                                                 + struck('pot', 'C5', 2., 1).at(.3) + hiss(1.2).band(6000).swell(.002, 1.2).at(.3) * .5)
                             .room(1., .2)),
    # What she turns into.
    'eternal orvessa dislike': (PLAIN, lambda: eternal('C5>A4 F4>D4', .28, 'ea u')),
    'eternal orvessa laugh': (PLAIN + 1, lambda: eternal('A4>D5 F5>C5 D5>A4 C5>G4 A4>F4 G4>D4 F4>C4', .19, 'ae')),
    'eternal orvessa appear': (PLAIN + 1, lambda: (sum(throat(n, 2.6, 'muoa', .5, .2) for n in ('D3', 'G#3', 'D4', 'A4')).swell(1.7, 1.2)
                                                   + scatter('glass', 'D6 G#6 A6 D7', 1.7, 45, .3, .6, 3).cut(1.8).backwards() * .6
                                                   + struck('bell', 'D4', 1, .7).at(1.78)).room(2., .4)),
    'eternal orvessa charge': (PLAIN + 2, lambda: (tone('D2>D4', 3, 'saw').shake('7>45', .7).low('300>6000')
                                                   + tone('A3>A6', 3, 'flute', 40).shake('9>60', .6) * .4
                                                   + hiss(3).band('400>7000', 2) * .8) * '.12>1'),
    'eternal orvessa laser': (STRONG, lambda: (sum(tone(f'{a}>{b}', 1.7, 'saw', 0, .3) for a, b in ((1400, 220), (1407, 147), (700, 73.4)))
                                               .low('9000>2500').shake(38, .35) + hiss(1.7).band('7000>1200', .6) * 1.3
                                               + tone('160>45', 1.).swell(.002, 1.) * 2).drive(3).hold(.002, .6, .5, .5).room(1.4, .25)),
    'eternal orvessa defeat': (PLAIN + 2, lambda: (scatter('glass', 'D5 F5 A5 C6 D6 F6 A6', 3., 90, .5, .7, 4)
                                                   + throat('D5>F3', 3.2, 'aeou', .8, .2).shake('6>30', .6).swell(.05, 4)
                                                   + hiss(3.2).band('6000>400', 2).shake('30>9', .7).swell(.05, 4) * .8).room(2., .35)),
    # Her props.
    'camera': (PLAIN, lambda: steps('spoon', 'A4 D5', .045, .3, .9) + struck('board', 'A3', .4, .8)
               + hiss(.12).high(3000).swell(.002, .12).at(.045) * .8                                       # flash, then it winds on
               + steps('wood', 'D5 ' * 9, .028, .2, .6).at(.26) * .4 + tone('A5>D7', .5).swell(.3, .2).at(.1) * .08),
    'chirp': (PLAIN - 2, lambda: tone('A6>D7>A6', .06, 'flute').hold(.004, .1, .8, .02)
              + tone('C7>F7>D7', .08, 'flute').hold(.004, .1, .8, .02).at(.085)),
    'choo_choo': (PLAIN, lambda: (sum(tone(n, t, 'reed', 10).hold(.02, .2, .8, .06).at(at) for t, at in ((.16, 0), (.5, .24))
                                      for n in ('A5', 'C6', 'F6')) * .5
                                  + hiss(.08).band(2200, .7).swell(.008, .08).again(10, .09, .9) * 1.2)),
    'snd_trainhonk': (STRONG - 1, lambda: sum(tone(f'{hz * .96}>{hz} {hz} {hz} {hz} {hz} {hz}', 1.7, 'saw', 0, hz / 999)      # not a toy
                                              for hz in (146.8, 174.6, 220, 261.6, 311.1)).low('500>3200 3200 2600').drive(2.5)
                  .hold(.04, .5, .85, .35).room(1.5, .3)),
    'o_carousel': (PLAIN - 2, lambda: (tone('D2', 2.4, 'saw').low(300) * .4 + steps('wood', 'D4 A4 ' * 8, .15, .4, .6) * .8    # its belt
                                       + tone('A3 D4 F4 A4 ' * 4, 2.4, 'organ').low(2500).shake(6.667, .8) * .8
                                       + hiss(2.4).band(900, 2).shake(6.667, .9) * .5).cut(2.4).loop(.001)),
    'o_film_1': (PLAIN - 1, lambda: (steps('wood', 'F5 A5 ' * 14, .024, .2, .9) + hiss(.7).band('1500>4000', 2).shake(41, .9)) * '1>.25'),
    'o_expose': (PLAIN, lambda: hiss(.9).band('300>6500>1200', 1).swell(.22, .7) + tone('D4>D6', .3, 'flute').swell(.22, .1) * .35
                 + struck('glass', 'D6', .4, .3).at(.22) * .4),
    'o_shard': (PLAIN + 1, lambda: struck('glass', 'A5', .4, 1) + scatter('glass', 'C6 F6 A6 D7 G7', .45, 22, .25, 1, 7)
                + hiss(.08).high(3000).swell(.001, .08)),
    'o_thunder': (PLAIN + 2, lambda: (hiss(1.1, 4).band('2500>250', .5).shake('90>25', .9).swell(.002, 1.) * 2          # heard 2 to 5 times
                                      + tone('900>70', .5, 'saw').shake(70, .8).swell(.002, .6)).drive(4)),            # as fast
    'o_firework': (PLAIN, lambda: tone('D5>A6', .9, 'flute', 90).hold(.1, .5, .7, .35) * .6
                   + hiss(.9).band('1500>5000', 1).swell(.02, .9) + struck('board', 'D3', .5, .8)),
    'o_explosion': (PLAIN + 3, lambda: (hiss(.7).low('5000>300').swell(.002, .7) * 2 + tone('180>45', .4).swell(.002, .45) * 1.5
                                        + scatter('wood', 'A4 D5 F5', .4, 10, .4, .8)).drive(3)),
    'rainbow': (PLAIN, lambda: (sum(pluck(n, 1.2, .3).at(i * .055) for i, n in enumerate(
        'C4 D4 F4 G4 A4 C5 D5 F5 G5 A5 C6 D6 F6 G6'.split())) + steps('chime', 'F6 A6 C7', .03, .5, .4).at(.8) * .4).room(.9, .25)),
    'greatshine': (PLAIN + 1, lambda: (steps('chime', 'A5 D6 A6 D7', .012, .9, .9) + tone('D6>D7', .25, 'flute').swell(.02, .3) * .4
                                       + hiss(1.).band('3500>9000', 2).swell(.08, .9) * .5).room(1.6, .35)),
    'spearappear': (PLAIN, lambda: (tone('D4>A4', .5, 'organ').swell(.12, .6) + steps('spoon', 'D6 A6', .05, 1.2, .4).at(.08) * .5
                                    + struck('glass', 'A5', .6, .3).at(.08)).room(.9, .3)),
    'smog': (PLAIN - 1, lambda: (hiss(2.6).band('250>900>350', 1).swell(.8, 2.5) * 2 + throat('D3>C3', 2.6, 'uou', 1.5).swell(.9, 2.4) * .4)
             .room(1.5, .35)),
    # Other people's battles.
    'bigcut': (STRONG, lambda: (hiss(.5).band('6000>400', 1).swell(.03, .5) * 1.6 + tone('D6>D2', .5, 'saw').swell(.02, .5)
                                + steps('spoon', 'D4 A4 D5', .012, 3, 1).at(.04) + tone('110>34', 1.).swell(.002, 1.1).at(.05) * 2)
               .drive(3).room(1.8, .3)),
    'closetimpact': (STRONG, lambda: (tone('120>36', .7).swell(.001, .8) * 1.6 + steps('board', 'D2 A2 F2', .035, 1.6, .9)   # with coats
                                      + struck('pot', 'D3', .8, .6) * .4 + hiss(.5).low('1500>150').swell(.001, .5)).drive(2.5).room(.9, .25)),
    'grab': (PLAIN - 1, lambda: hiss(.07).band(1100, 1).swell(.01, .08) + struck('board', 'D4', .3, .2)
             + hiss(.2).band('700>3000', 1.5).swell(.11, .1).at(.09)),
    'boing': (PLAIN, lambda: tone('D3>C3', .7, 'saw').band('3000>500>2200>450>1500>400>1000', 6).swell(.002, 1)
              + tone('D3>C3', .7).swell(.002, .6) * .15),                                                 # a ruler on a desk
    'bookworm_collect': (PLAIN - 1, lambda: hiss(.05).band(2800).shake(60, .9) * .8 + scatter('board', 'A5 D6', .05, 5, .3, 1)
                         + steps('plank', 'F5 C6', .06, .5, .6).at(.05)),
    'scribblor_fire': (PLAIN, lambda: (hiss(2.4, 2).band('120>420>200', .8).shake('3>7', .7).swell(.1, 2.6)     # heard six times as fast
                                       + tone('70>160>60', 2.4, 'saw').low(300).swell(.1, 2.2) * .4)),
    'scribblor_growl': (PLAIN - 5, lambda: throat('F3>A3>D3', .6, 'uau', .6, .7).shake(28, .7).hold(.03, .3, .7, .15)
                        + hiss(.6).band('500>1200>400').shake(28, .8).swell(.05, .7) * .3),
    'postdestruct': (PLAIN, lambda: sum(struck('wood', 'A5', .4, .9).at(t) for t in (0, .22, .4, .54, .64, .71, .76))
                     + sum(tone('A5', .05, 'pulse').hold(.002, .1, .7, .01).at(t) for t in (0, .22, .4, .54, .64, .71, .76)) * .4
                     + (steps('spoon', 'D5 A4', .03, .4, .9) + tone('D6', .25, 'pulse').hold(.002, .2, .5, .1) * .5).at(.84)),
}

GREEN_SOUL = {
    'greensoul/shield': (PLAIN - 1, lambda: struck('spoon', 'D5', .7, .7) + struck('cup', 'A5', .5, .8)),
    'supportshield': (PLAIN - 1, lambda: (struck('glass', 'D5', .45, .8) + struck('chime', 'A5', .3, .6).at(.03)).room(.5, .2)),
    'swipe': (PLAIN, lambda: hiss(.45).band('700>3200>900>3200', 3).hold(.05, .3, .5, .15) + struck('spoon', 'A4', 1.2, .4) * .25),
    'bomb': (STRONG, lambda: (hiss(.9).low('8000>900>120').swell(.002, .9) * 2 + tone('240>32', .8).swell(.002, .9) * 2
                              + tone('D6>D3', .2, 'square').swell(.001, .2) * .5).drive(4).room(.9, .2)),
}

# The band plays its sounds several at once, so each is soft.
SHADOWMEN = {
    'shadowmen_note': (SMALL - 4, lambda: pluck('D4', .5, .3).hold(.001, 9, 1, .3) + struck('plank', 'D5', .4, .5) * .5),
    'shadowmen_shoot': (PLAIN - 4, lambda: (hiss(.35).low('9000>500').swell(.001, .3) * 2 + tone('400>60', .15).swell(.001, .2)
                                            + struck('board', 'D3', .6, 1)).drive(5).room(.6, .25)),
    'shadowmen_saxophone': (PLAIN - 4, lambda: (sum(tone(f'{a}>{b} {b} {b} {b}', long, 'reed', 25).band('700>1500>1100', .6)
                                                    .hold(.025, .3, .8, .06).at(at) for a, b, long, at in (
        ('C4', 'D4', .2, 0), ('E4', 'F4', .14, .2), ('G4', 'G#4', .14, .34), ('F4', 'G4', .14, .48), ('C4', 'D4', .6, .62)))
                                                + hiss(1.2).band(2500, 1) * .04).drive(1.5).room(1., .3)),
    'shadowmen_scream': (PLAIN + 1, lambda: (throat('A4>A5>F5>C5', 1.2, 'aeao', .5, .4) + throat('A4>G#5>E5>B4', 1.2, 'aeao', .5, .4))
                         .drive(3).hold(.04, .5, .8, .35).room(1.4, .3)),
}
