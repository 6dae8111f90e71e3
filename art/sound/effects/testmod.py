"""The small mods: the template and its example, and the one that tries everything out."""
from mix import PLAIN, STRONG
from synth import hiss, steps, struck, throat, tone

TOY = {
    'squeak': (PLAIN - 1, lambda: (tone('A5>F6>D6', .13, 'reed').hold(.008, .1, .7, .03)
                                   + tone('D6>A5', .1, 'reed').hold(.01, .1, .5, .04).at(.17)).high(900)),
}

EFFECTS = {
    'won': (PLAIN, lambda: sum(tone(note, long, 'reed', 10).low(3500).hold(.01, .2, .7, long / 2).at(at)
                               for note, long, at in (('C5', .1, 0), ('F5', .1, .12), ('G5', .1, .24), ('Bb5', .26, .36),
                                                      ('F4', .7, .64), ('C5', .7, .64), ('A5', .7, .64))).room(.5, .2)),
    'bell': (PLAIN + 1, lambda: struck('bell', 'D5', 1, .6).room(1.5, .2)),
    'bullet': (PLAIN - 2, lambda: tone('A5>D3', .13, 'pulse').swell(.001, .16) + hiss(.06).high(2000).swell(.001, .06)),
    'stardrop': (PLAIN - 1, lambda: steps('chime', 'D7 A6 F6', .045, .25, .7) + tone('D7>A5', .3, 'flute').swell(.01, .3) * .4),
    'spearrise': (PLAIN + 1, lambda: hiss(.22).band('900>5000', 4).swell(.16, .1) * 1.5                # the fork drawer, upwards
                  + steps('spoon', 'D5 F5 A5 C6 D6', .035, .7, .9)),
    'splash': (PLAIN + 1, lambda: hiss(.7).band('700>3500>1500', .8).swell(.02, .7)
               + tone('180>600', .14).swell(.02, .2).again(3, .11, .6).at(.12) * .7),
    'pombark': (PLAIN, lambda: throat('A4>D5>F4', .1, 'oau', .4, .4, .7).hold(.006, .08, .6, .03).again(2, .19, .9)),
    'awkward': (PLAIN - 2, lambda: (sum(struck('spoon', 'A4', .9 - i * .08, .5).at(t) * .75 ** i           # a spoon falls; nobody
                                        for i, t in enumerate((0, .3, .5, .63, .71, .76, .79, .81)))       # says anything
                                    + tone('D4>C#4', .5, 'reed', 20).low(900).hold(.05, .3, .6, .2).at(1.25) * .35).room(.9, .3)),
    'AUDIO_APPEARANCE': (PLAIN, lambda: (sum(throat(n, 2.2, 'uoa', .3) for n in ('D4', 'A4', 'G4')).swell(.7, 1.6)
                                         + hiss(2.2).band('900>7000>3000', 3).swell(.7, 1.4) * .5
                                         + steps('glass', 'D6 A6 G6 D7', .03, 1., .3).at(.68) * .5).room(2., .4)),
    'mysterygo': (PLAIN - 1, lambda: (tone('F4>G#5', 1.3, 'flute', 60).shake('5>22', .7) + tone('D5>F6', 1.3, 'flute').shake('6>26', .7) * .5
                                      + hiss(1.3).band('700>6000', 5) * .5).swell(.05, 1.9).room(1.5, .5)),
    'ominous': (PLAIN + 1, lambda: (sum(tone(n, 3.4, 'saw', 0, .2) for n in ('D2', 'D#2', 'A2')).low('120>700>150').swell(.9, 3)
                                    + struck('bell', 'D3', 1, .1) + throat('G#3>G3', 3, 'uou', 1.).swell(1.4, 2.5) * .7).room(2., .4)),
    'vine_boom': (STRONG, lambda: (tone('130>F1', 2., 'sine').swell(.002, 2.6) * 2 + struck('pot', 'F2', 2.5, .9)    # the wardrobe
                                   + struck('board', 'F2', 1.5, 1) + hiss(.3).low('2500>200').swell(.001, .3)).drive(3).room(2.2, .35)),
    'rumble': (PLAIN, lambda: (hiss(3.3, 5).low('90>140>80', 2) + hiss(3.3, 6).band('60>45>70', 4) * 2).drive(2).loop(.6)),
}
