"""Rooms without tiles: whatever shows in them is an object, or the work of their script."""
from tiled import Map, Object, Objects, Tiles


def fountain_room(id):
    return Map(id, 16, 12, [], [
        Tiles('Tile Layer 1', id=1),
        Objects('objects_bg', Object('fountainfloor', 200, 280, 240, 200, id=1), Object('darkfountain', 320, 280, id=2),
                id=2),
        Objects('controllers', Object('fountainshadow', 80, 80, id=4), id=5), Objects('objects', id=4),
        Objects('markers', Object('spawn', 320, 400, id=3), id=3)])
