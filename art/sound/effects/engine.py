"""What the engine itself plays: menus, text, battles, maps, the way into the dark world, the intro."""
import numpy as np
from mix import PLAIN, SMALL, STRONG, TALK
from synth import RATE, hertz, hiss, pluck, say, scatter, steps, struck, throat, tone
from voices import keys, whistle


def bite(tune):
    """Somebody bites into a disc, and it plays."""
    return (hiss(.1).band(2600, .8).shake(70, .9).swell(.002, .14) + scatter('board', 'A5 C6 F6', .08, 9, .3, 1)) + tune.at(.2)


def played(instrument, notes, every, force=.7):
    return sum(instrument(hertz(note), every * .9, force).at(i * every) for i, note in enumerate(notes.split()))


def meeting(note, late):
    """One note from three places, which have met when the logo has: after 2.65 seconds."""
    t = np.arange(round((6 - late) * RATE)) / RATE
    apart = np.clip(1 - (t + late) / 2.65, 0, 1)
    return sum(tone(hertz(note) * 2 ** (apart * np.sin(3 * t + k * 2.1) / 12), len(t) / RATE, 'organ')
               for k in range(3)).swell(.35, 9).at(late)


EFFECTS = {
    # Menus: wood for moving, china for deciding.
    'ui_move': (SMALL, lambda: struck('wood', 'A5', .6, .5)),
    'ui_select': (SMALL + 1, lambda: steps('cup', 'D6 G6', .055, .6)),
    'ui_cancel': (SMALL + 1, lambda: steps('cup', 'G5 D5', .07, .4, .3) + struck('board', 'D4', .4, .3).at(.07) * .7),
    'ui_cancel_small': (SMALL, lambda: struck('board', 'D5', .35, .25)),
    'ui_cant_select': (SMALL + 2, lambda: (tone('F3', .07, 'reed').low(1500).hold(.003, .1, .6, .02)    # a drawer sticks
                                           + struck('board', 'F4', .3, .7)).again(2, .1)),
    'ui_spooky_action': (PLAIN - 2, lambda: (steps('glass', 'D5 G#5>G5', .001, 1.2).cut(.9).backwards()
                                             + struck('glass', 'D4', .8, .2).at(.88)).shake('9>4').room(1.2, .3)),
    'levelup': (PLAIN - 1, lambda: (played(whistle, 'C5 F5 A5', .09) + steps('chime', 'C6 F6', .03, .6, .5).at(.27)
                                    + tone('F4', .5, 'reed', 10).low(2500).hold(.01, .2, .6, .3).at(.27) * .5).room(.5, .2)),
    # Text: one letter each, up to thirty a second.
    'voice/default': (TALK, lambda: tone('G4', .05, 'pulse').low(2200).hold(.003, .02, .3, .015)),
    'voice/marvi': (TALK, lambda: throat('D3>C3', .07, 'oa', .1, .35, 1.1).hold(.004, .05, .5, .02)),
    'voice/pellam': (TALK, lambda: (tone('C5>D5', .08, 'flute').low(1800) + hiss(.08).low(900) * .2).hold(.015, .05, .6, .03)),
    'voice/carrow': (TALK, lambda: throat('F5>D5', .05, 'i').hold(.003, .03, .4, .02) + struck('chime', 'D7', .06) * .2),
    # Good news.
    'item': (PLAIN - 2, lambda: hiss(.09).band('900>2500').swell(.03, .1) * .5 + steps('cup', 'A5 D6', .08, .9).at(.05)),
    'equip': (PLAIN - 2, lambda: hiss(.14).band('2500>900').swell(.04, .15) * .6
              + steps('spoon', 'A5 F5', .06, .5).at(.1) + struck('board', 'C4', .5).at(.16)),
    'power': (PLAIN - 1, lambda: steps('chime', 'F5 A5 C6 F6', .07, .5, .35)
              + tone('F4>F5', .5, 'flute').swell(.2, .5) * .3 + hiss(.5).band('800>5000', 3).swell(.2, .5) * .25),
    'save': (PLAIN - 1, lambda: (steps('chime', 'C5 F5 G5 A5', .11, .8, .4)
                                 + steps('chime', 'F4 F4 C5 F5', .11, .6, .2)).room(1.2, .2)),
    'mercyadd': (PLAIN - 3, lambda: struck('chime', 'G5', .4, .4) + struck('cup', 'G6', .5, .3).at(.03) * .4),
    'spare': (PLAIN - 1, lambda: (tone('C6 C6>A5 A5 A5 A5', .6, 'flute', 15).hold(.02, .2, .5, .35)       # sits down to tea
                                  + steps('cup', 'F5 C5', .11, .9, .3).at(.24) * .6).room(.9, .2)),
    'spell_pacify': (PLAIN - 2, lambda: (steps('glass', 'A5 F5 C5 F4', .17, .7, .15)
                                         + throat('F4>C4', .9, 'um', .4).swell(.3, 1.2) * .5).shake(5, .3).room(1.4, .3)),
    'sparkle_gem': (PLAIN - 3, lambda: steps('chime', 'D6 G6 A6 D7', .045, .35, .6)
                    + scatter('chime', 'A6 C7 D7', .3, 6, .15).at(.12) * .4),
    'sparkle_glock': (PLAIN - 2, lambda: (steps('chime', 'F6 C7', .012, .5, .8)
                                          + scatter('chime', 'C6 F6 G6 A6 C7 D7 F7', .9, 26, .35, .8, 3)).room(.9, .25)),
    'boost': (PLAIN, lambda: (tone('D3>D5', .5, 'saw').low('300>5000') + hiss(.5).band('500>7000') * .5).swell(.45, .4)
              + steps('chime', 'D5 A5 D6', .01, .8, .7).at(.42) * .6),
    'cardrive': (PLAIN - 1, lambda: (steps('wood', 'A5 ' * 7, .035, .4, .8) * '.4>.9'    # wound up and let go; played at 1.4,
                                     + (tone('G#2>C#4', .7, 'saw').low('500>3500').shake('25>70', .5)    # where G# is a D
                                        + tone('G#3>C#5', .7, 'pulse').low(2500) * .3).hold(.03, .5, .8, .25).at(.22))),
    'egg': (PLAIN - 2, lambda: sum(struck('cup', 'A5', .2, .4).at(.75 * (1 - .8 ** i)) * .93 ** i for i in range(15))
            + steps('cup', 'D6 F6', .04, .5, .9).at(.85)),                                # rocks, and stands
    'shadowcrystal': (PLAIN - 2, lambda: (steps('glass', 'D5 A5 G#5 D6', .1, 1., .25).shake(6, .5)
                                          + throat('D3', 1.6, 'uou', .3).swell(.6, 1.6) * .5).room(1.6, .4)),
    # Food and phones.
    'swallow': (PLAIN - 1, lambda: (tone('170>420', .09) + hiss(.09).band(1400) * .2).hold(.01, .1, .8, .03).again(3, .17)),
    'cd_bagel/tolan': (PLAIN - 1, lambda: bite(played(keys, 'C4 F4 G4 F4 G4 F4 G4 C5 A4', .11))),                  # it skips
    'cd_bagel/marvi': (PLAIN - 1, lambda: bite(sum(
        (pluck(low, long, .1) + pluck(high, long, .1)).drive(4).low(3800).hold(.001, 9, 1, .03).at(t)           # an axe has strings
        for low, high, t, long in (('D3', 'A3', 0, .1), ('D3', 'A3', .13, .1), ('F3', 'C4', .26, .2), ('D3', 'A3', .52, .1),
                                   ('G3', 'D4', .65, .5))))),
    'cd_bagel/pellam': (PLAIN - 1, lambda: bite(played(whistle, 'C5 F5 G5 C6 A5', .16, .5).room(.6, .2))),
    'cd_bagel/carrow': (PLAIN - 1, lambda: bite(steps('chime', 'A5 C6 A5 C6 D6 G6 F6', .1, .35, .3))),
    'bageldefeat': (PLAIN, lambda: hiss(.12).band(1800).shake(60, .9).swell(.03, .12) * .6                  # into the bin, and
                    + sum(struck('pot', 'D4', .35 - i * .08, .6).at(t) * .6 ** i for i, t in enumerate((.12, .32, .43, .49))) * .7
                    + say('A3>G3 G3>F3 F3>E3', .3, 'uau', size=1.2).at(.75) * 2                           # a trombone is sorry
                    + throat('D3 D3 D3 D3>C3', 1., 'uauauau', size=1.2).hold(.02, .5, .8, .4).at(1.65) * 2),
    'phone': (PLAIN, lambda: steps('cup', 'A5 C6', .025, .7, .7).again(10, .05).again(2, .7).room(.3, .2)),
    'smile': (PLAIN - 1, lambda: ((hiss(6.5, 3).band('900>2200>700', .6) * .2 + tone('G2', 6.5, 'saw').shake('7>2', .6) * .2
                                   + steps('glass', 'A4 C5 G4 F4 C4', .62, .8, .3).cut(4.2).backwards().at(.5)  # the theme, from behind
                                   + say('D4>A3 C4>F4 A3 D4>G3', .55, 'mua', breath=.4, rough=.2).shake(13, .6).at(1.6) * .8
                                   + tone('A5>D6>C6', 2.2, 'flute', 60).swell(1.9, .5).at(4.1) * .35)           # and their kettle
                                  .high(450).low(2600).drive(3) + struck('spoon', 'D5', .2, .9) * .5
                                  + steps('spoon', 'A4 D4', .08, .3, .9).at(6.45) * .7)),
    # Warnings.
    'alert': (PLAIN, lambda: tone('D5>A6 A6 A6 A6 A6', .28, 'pulse', 40).low(6000).hold(.002, .2, .6, .12)
              + hiss(.25).band(3500, 4).swell(.03, .25) * .4),                                          # a kettle, briefly
    'tensionhorn': (PLAIN + 2, lambda: sum(tone(note, .42, 'saw') for note in ('C4>D4 D4 D4', 'F4>G#4 G#4 G#4', 'D3'))
                    .low('500>3500>2500').drive(2.5).hold(.015, .3, .7, .12)),
    # Blows.
    'hurt': (PLAIN + 2, lambda: (tone('D5>F3', .2, 'square').low('4000>700') + hiss(.1).low(3000).swell(.001, .1)
                                 + struck('board', 'D3', .6, .8)).drive(2).hold(.002, .09, .15, .05)),
    'damage': (PLAIN + 3, lambda: (hiss(.3).low('7000>300').swell(.001, .3) * 1.5 + struck('pot', 'G3', .5, .9)
                                   + tone('300>60', .2).swell(.001, .3)).drive(4)),
    'impact': (STRONG - 1, lambda: (tone('140>38', .5).swell(.001, .55) * 1.4 + struck('board', 'F2', 1.4, .7)
                                    + hiss(.15).low(900).swell(.001, .15)).drive(2)),
    'laz_c': (PLAIN, lambda: hiss(.24).band('700>5000>1800', 2.5).swell(.07, .2)
              + struck('spoon', 'D5', 1.2, .8).at(.05) * .5),
    'criticalswing': (PLAIN + 2, lambda: hiss(.3).band('500>7000>1500').swell(.08, .25) * 1.3
                      + (struck('spoon', 'A5', 1.6, .8) + steps('chime', 'D6 A6', .001, .5, .8)).at(.08) * .25),
    'swipe': (PLAIN - 2, lambda: hiss(.16).band('1200>3800', 1.5).swell(.08, .08)),
    'weaponpull_fast': (PLAIN + 1, lambda: hiss(.2).band('2500>7000', 6).swell(.15, .1) * 1.2
                        + steps('spoon', 'C6 D6', .01, 2, .6).at(.13) * .3),
    'graze': (SMALL - 1, lambda: hiss(.05).band('9000>5000', 3).swell(.004, .05) + struck('glass', 'A7', .05, .4) * .25),
    'badexplosion': (STRONG, lambda: (hiss(1.1).low('6000>500>90').swell(.002, 1.2) * 2 + tone('110>30', .7).swell(.002, .8)
                                      + scatter('board', 'F2 C3 A2', .5, 14, .6, .9) * .3).drive(6)),
    'break1': (PLAIN, lambda: struck('cup', 'F5', .25, 1) + scatter('cup', 'D7 F7 A7', .05, 6, .15, 1) * .6),
    'break2': (PLAIN + 2, lambda: scatter('glass', 'F6 A6 C7 D7 G7', .5, 34, .25, .9, 4)
               + scatter('cup', 'F5 A5 D6', .15, 8, .4, 1) + hiss(.12).high(4000).swell(.001, .12)),
    'defeatrun': (PLAIN - 1, lambda: steps('wood', 'F4 C4 G4 D4 A4 F4 C5 G4 D5 A4', .075, .6, .6) * '1>.3'
                  + tone('F4>F6', .8, 'flute', 30).hold(.05, .5, .5, .3) * .35),
    'deathnoise': (PLAIN, lambda: (hiss(.9).band('500>7000', 3).shake('18>60', .9)
                                   + tone('G5>G3', .9, 'square').shake('25>70', 1) * .25).swell(.03, 1.1)),
    # Spells.
    'icespell': (PLAIN, lambda: (scatter('glass', 'D6 F6 A6 C7 F7', .8, 26, .4, .5, 2)
                                 + hiss(1.1).band('1500>6000', 5).swell(.5, .8) * .5).room(1.2, .2)),
    'petrify': (PLAIN, lambda: (scatter('glass', 'D6 F6 A6 C7', .6, 30, .2, .9, 5) * 1.2).cut(.66).backwards()  # frost creeps up
                + (struck('glass', 'D5', .5, .9) + struck('cup', 'A4', 1.2, .9) + struck('board', 'D3', .8, .8)).at(.64)),
    'frostpyre': (STRONG + 1, lambda: (                                            # half as loud in the game; strikes at frame 95
        steps('glass', 'A5 D6', .06, .8, .5) + hiss(3.3, 2).band('400>900>600>2800', 4).swell(2.5, .9) * 5 + throat('D4>A4>D5', 3.3, 'uoi', 1.).swell(2.5, .9) * 1.5
        + scatter('glass', 'D6 F6 A6 C7 D7', 2.6, 60, .3, .6, 8).cut(2.8).backwards().at(.35) * 1.5
        + (scatter('glass', 'D5 A5 D6 F6 A6 C7', .9, 60, .6, 1, 9) + tone('160>36', .9).swell(.002, 1.) * 3
           + hiss(1.2).low('9000>300').swell(.002, 1.1) * 2).drive(2).at(3.17)).room(1.6, .25)),
    'gruffcannon_swing': (PLAIN + 3, lambda: (hiss(.6).band('180>1500>500', 1.2).swell(.22, .35) * 1.6
                                              + tone('55>130>70', .6, 'saw').low('300>1200').swell(.2, .45)
                                              + tone('D4>D6', .3, 'saw').low(5000).swell(.03, .4).at(.24) * .35).drive(2)),
    'gruffcannon_hit': (STRONG - 1, lambda: (tone('D6>D2', .5, 'saw').low('9000>600').swell(.001, .55)
                                             + hiss(.5).band('5000>700', .6).shake(45, .6).swell(.001, .5) * 1.2
                                             + struck('pot', 'D3', 1.2, 1) + tone('150>40', .4).swell(.001, .5)).drive(4)),
    'scytheburst': (PLAIN + 2, lambda: (tone('D4>D6>A5', .45, 'pulse', 30).shake('40>12', .8).swell(.01, .5)
                                        + hiss(.6).band('9000>1200', 1).swell(.005, .5)
                                        + steps('glass', 'A5 D5 A4 D6', .05, .6, .9).at(.03) * .8).room(1.1, .3)),
    # The house, and who lives there.
    'dooropen': (PLAIN - 1, lambda: struck('spoon', 'F5', .3, .4) * .12 + struck('board', 'A2', .5, .2).at(.4) * .3
                 + tone('70>110>85', .38, 'saw').band('900>1500>1100', 4).shake('14>22', .8).swell(.1, .8).at(.07) * 1.2),
    'doorclose': (PLAIN + 2, lambda: (struck('board', 'D3', 1.1, .5) + tone('110>55', .2).swell(.001, .2)).room(.35, .3)
                  + struck('spoon', 'D5', .25, .5).at(.07) * .25),
    'camera_flash': (PLAIN - 1, lambda: steps('spoon', 'D5 A4', .07, .3, .9) + steps('wood', 'A6 F6', .07, .5, .9) + hiss(.03).band(3000).again(2, .07, .5) * .5),
    'ghostappear': (PLAIN - 2, lambda: (throat('D4>F4>D4', 1.1, 'ueu', 1.5).shake(5) + hiss(1.1).band('400>1200>300', 5))
                    .swell(.5, 1).room(1.5, .4)),
    'locker': (PLAIN + 2, lambda: (steps('pot', 'C4 F3', .05, 1, .9) + struck('board', 'C3', .8, .7).at(.05))
               .drive(1.5).room(.4, .2)),
    'noise': (PLAIN - 3, lambda: hiss(.13).band('1100>800', 4).shake(55, 1).swell(.02, .3) + struck('board', 'D3') * .2),
    'splat': (PLAIN, lambda: (hiss(.16).band('400>1600>500', 3).shake('50>25', .6).swell(.004, .2) * 1.5
                              + tone('320>90', .1).swell(.002, .12)).drive(2)
              + tone('250>700', .06).hold(.01, .1, .6, .03).at(.15) * .4),
    'wing': (PLAIN - 4, lambda: hiss(.07).band('700>1800', 1.2).swell(.03, .06).again(4, .075, .85)),
    # The fall into the dark world, in its order.
    'dtrans_square': (PLAIN, lambda: (tone('D2>A2', .5, 'saw').low('300>900') + tone('D3>A3', .5, 'organ') * .6    # a cellar door
                                      + hiss(.5).band('250>1200', 2)).swell(.04, .6).room(1., .25)),              # behind a door
    'dtrans_drone': (PLAIN + 1, lambda: (sum(tone(hertz(n) * d, 9, 'saw', 0, d) for n, d in (
        ('D2', 1), ('D2', 1.004), ('A2', .997), ('D3', 1.003), ('G3', .998))).low('350>1600>900')
        + throat('D3', 9, 'uoaoua', .4) * 1.5 + tone('D2', 9) * 1.5).shake('1.5>5', .35).hold(.05, 1, 1, .8)),
    'dtrans_twinkle': (PLAIN - 1, lambda: struck('chime', 'D6', .25, .5) + struck('glass', 'A6', .2, .5).at(.04) * .7),
    'dtrans_flip': (STRONG - 2, lambda: (struck('pot', 'A3', .25, 1) + hiss(.02).band(2500).swell(.001, .03)       # the main switch
                                         + (struck('pot', 'D3', .6, 1) + struck('board', 'D2', 1.5, .8)
                                            + tone('120>40', .4).swell(.001, .45) * 1.5).at(.06)).drive(1.5).room(1.2, .25)),
    'him_quick': (PLAIN - 1, lambda: (scatter('spoon', 'A6 C7 D7', .35, 14, .15, .4, 6) * .15 + hiss(.5).band('900>3500', 1).swell(.35, .4) * .3
                                      + sum(throat(n, 1.8, 'oa', .2) for n in ('F3', 'C4', 'A4')).swell(.35, 1.6)  # curtains
                                      + struck('bell', 'F4', .6, .3).at(.3)).room(1.6, .35)),
    'dtrans_lw': (PLAIN + 1, lambda: (sum(tone(n, 2.67, 'saw', 0, .3 * i) for i, n in enumerate(('F2>F4', 'C3>C5', 'A3>A5', 'F3>F5')))
                                      .low('250>7000') * '.05>1' * .6 + hiss(2.67).band('300>8000', 2) * '.05>1'
                                      + steps('chime', 'F5 A5 C6 F6', .015, .8, .7).at(2.63) * .9).swell(.02).room(1.2, .25)),
    # The logo gathers on the theme's first four notes. The last one stands and waits until everything is loaded.
    'vantora_intro': (PLAIN, lambda: (sum(meeting(note, i * .883) for i, note in enumerate(('F3', 'Bb3', 'C4', 'Eb4'))) * .5
                                      + steps('chime', 'F5 Bb5 C6 Eb6', .883, 1.3, .35)
                                      + struck('bell', 'F3', .9, .2).at(2.65) * .5).cut(5.6, 1.5).room(1.8, .3, sides=2)),
    'vantora_intro_end': (PLAIN + 2, lambda: (steps('chime', 'Bb4 F5 D6 Bb6', .02, 1.6, .7)                       # and sits
                                              + struck('bell', 'Bb3', 1.2, .4) + tone('90>Bb1', 2).swell(.004, 2.4)
                                              + hiss(5).band('600>6000', 3).shake('1>5', .8).swell(1.2, 6) * .5
                                              + sum(tone(n, 5.5, 'organ', 8) for n in ('Bb2', 'F3', 'D4')).shake('1>5', .5)
                                              .hold(.15, 3, .3, 3) * .7
                                              + scatter('chime', 'Bb5 C6 D6 F6 G6 Bb6', 3, 30, .5, .5, 2).at(.2) * .35)
                          .cut(6.5, 1.5).room(2., .35, sides=2)),
    # Loops: made longer than needed, since the end melts into the beginning.
    'paper_surf': (PLAIN - 4, lambda: hiss(1.7, 7).band('2200>3000>2000', .8).shake(11, .25).loop(.4)),
}
