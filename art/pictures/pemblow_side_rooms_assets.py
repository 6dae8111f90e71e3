"""Pemblow's small rooms, which no road leads to."""
from dataclasses import replace
import pemblow_grove_assets as grove
from bare_rooms import fountain_room
from shapes import box
from tiled import Map, Object, Objects, Tiles, files

OWNER = 'Pemblow'
GROUND = 'Слой тайлов 1'


def grove_steps():
    """The end of the wood's floor, where a path runs down over the cliff."""
    tiles = Tiles(GROUND)
    for column, wide, left, across in (0, 2, 2, 14), (2, 1, 1, 1), (3, 3, 10, 3):
        for row, high, top, deep in (0, 1, 4, 1), (1, 2, 5, 5), (3, 2, 10, 2):
            tiles.fill(grove.ISLAND.part(column, row, wide, high), box(left, top, across, deep))
    return Map('hearthgrove_1', 16, 12, [grove.SHEET], [tiles])


def sound_range():
    """A wave from the speaker crosses the battle area and meets both reflectors."""
    sheet = replace(grove.SHEET, animations={})
    return Map('hearthgrove_test', 24, 24, [sheet], [
        Tiles(GROUND, id=1).fill(sheet[14], box(10, 6, 14, 4) | box(10, 10, 4, 6) | box(0, 16, 14, 4)),
        Objects('objects', Object('speaker', 680, 840, id=2, rotation=-45), Object('reflector', 440, 600, id=5),
                Object('reflector', 160, 880, id=6), Object('savepoint', 120, 640, id=7), Object('ballon', 240, 440, id=8),
                id=3),
        Objects('battleareas', Object('', 400, 600, 160, 200, id=1), id=2)], embedded=[sheet])


ASSETS = files(
    grove_steps(), sound_range(),
    fountain_room('fountain'), fountain_room('spirehold_fountain/data'),
    Map('curly machine/data', 16, 12, [], [Tiles(GROUND)]),
    Map('curly_meeting', 16, 14, [], [Tiles(GROUND)]),
    Map('marn', 20, 15, [], [Tiles(GROUND), Objects('objects', Object('npc', 320, 256, actor='marn', cutscene='marn')),
                             Objects('markers', Object('spawn', 64, 96, 32, 32))], tile=32),
    Map('test', 16, 12, [], [
        Tiles(GROUND),
        Objects('objects', Object('npc', 320, 120, id=15, actor='witchdoctor', cutscene='witchdoctor/test'))]))
