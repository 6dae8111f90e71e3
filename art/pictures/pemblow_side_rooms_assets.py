"""Pemblow's small rooms, which no road leads to."""
from bare_rooms import fountain_room
from tiled import Map, Object, Objects, Tiles, files

OWNER = 'Pemblow'
GROUND = 'Слой тайлов 1'

ASSETS = files(
    fountain_room('fountain'), fountain_room('spirehold_fountain/data'),
    Map('curly machine/data', 16, 12, [], [Tiles(GROUND)]),
    Map('curly_meeting', 16, 14, [], [Tiles(GROUND)]),
    Map('marn', 20, 15, [], [Tiles(GROUND), Objects('objects', Object('npc', 320, 256, actor='marn', cutscene='marn')),
                             Objects('markers', Object('spawn', 64, 96, 32, 32))], tile=32),
    Map('test', 16, 12, [], [
        Tiles(GROUND), Objects('objects', Object('npc', 320, 120, id=15, actor='witchdoctor', cutscene='witchdoctor/test'))]))
