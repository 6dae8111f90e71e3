"""Tile sheets and maps, written as files of the Tiled map editor. PICTURES.md tells how a place is laid out.

Cells count from 0 at the top left, and a set of them is a shape like any other: `box(1, 3, 13, 6)` is a room.
"""
import os
import random
import re
import subprocess
from dataclasses import dataclass, field
from itertools import count
from xml.etree.ElementTree import Element, SubElement, indent, tostring
from PIL import Image
from interface import grown, twice
from shapes import Picture, box

TILESETS, MAPS, SPRITES = 'scripts/world/tilesets', 'scripts/world/maps', 'assets/sprites'


# ---- sheets

@dataclass(frozen=True)
class Piece:
    """A block of tiles on a sheet."""
    tileset: 'Tileset'
    column: int
    row: int
    wide: int = 1
    high: int = 1

    def part(self, x, y, wide=1, high=1):
        return Piece(self.tileset, self.column + x, self.row + y, wide, high)

    @property
    def index(self):
        """Of its first tile."""
        return self.row * self.tileset.columns + self.column


@dataclass(eq=False)
class Tileset:
    """A sheet of columns by rows tiles or, with `pictures`, a collection of single ones."""
    id: str
    columns: int = 0
    rows: int = 0
    tile: tuple = (40, 40)
    name: str = None                                    # where it isn't the id
    image: str = None                                   # where it isn't tilesets/<id>
    size: tuple = None                                  # of the image, where it is larger than its tiles
    spacing: int = 0
    zoom: int = 2                                       # pieces are drawn this many times smaller
    fills_cell: bool = False                            # tiles are stretched to the cells of the map
    animations: dict = field(default_factory=dict)      # tile -> (the tiles it shows in turn, milliseconds of each)
    pictures: tuple = ()                                # ids of sprites, each of the size `tile`
    pieces: list = field(default_factory=list)

    def __post_init__(self):
        self.name, self.image = self.name or self.id, self.image or f'tilesets/{self.id}'
        self.size = self.size or tuple(n * (side + self.spacing) - self.spacing
                                       for n, side in zip((self.columns, self.rows), self.tile))
        self.count = len(self.pictures) or self.columns * self.rows
        self.taken = set()

    def __getitem__(self, index):
        """The tile of that number."""
        return Piece(self, *reversed(divmod(index, self.columns))) if self.columns else Piece(self, index, 0)

    def piece(self, draw, wide=1, high=1, at=None):
        """Gives a drawing its tiles: at a column and row, or in the first gap. `draw` returns an image, or a
        Picture, which then stands on the middle of the piece's lower edge."""
        places = [at] if at else ((x, y) for y in range(self.rows - high + 1) for x in range(self.columns - wide + 1))
        at = next((at for at in places if not box(*at, wide, high) & self.taken), None)
        if not at:
            raise ValueError(f'No room for {wide}x{high} more tiles on the sheet "{self.id}"')
        self.taken |= box(*at, wide, high)
        self.pieces.append((Piece(self, *at, wide, high), draw))
        return self.pieces[-1][0]

    def sheet(self):
        sheet, (width, height) = Image.new('RGBA', self.size), self.tile
        for piece, draw in self.pieces:
            image = draw()
            if isinstance(image, Picture):
                image = image.image(piece.wide * width // self.zoom, piece.high * height // self.zoom)
            image = twice(image, self.zoom)
            for x, y in box(0, 0, piece.wide, piece.high):
                sheet.paste(image.crop((x * width, y * height, (x + 1) * width, (y + 1) * height)),
                            ((piece.column + x) * (width + self.spacing), (piece.row + y) * (height + self.spacing)))
        return sheet

    def describe(self, node, folder):
        """Fills the element of a file that lies in that folder."""
        node.attrib |= texts(name=self.name, tilewidth=self.tile[0], tileheight=self.tile[1],
                             spacing=self.spacing or None, tilecount=self.count, columns=self.columns,
                             tilerendersize='grid' if self.fills_cell else None)
        if not self.pictures:
            picture(node, self.image, folder, self.size)
        for index in sorted({*range(len(self.pictures)), *self.animations}):
            tile = child(node, 'tile', id=index)
            if self.pictures:
                picture(tile, self.pictures[index], folder, self.tile)
            if index in self.animations:
                (frames, duration), animation = self.animations[index], child(tile, 'animation')
                for frame in frames:
                    child(animation, 'frame', tileid=frame, duration=duration)

    def tsx(self):
        node = Element('tileset', version='1.8')
        self.describe(node, TILESETS)
        return document(node)

    def assets(self):
        """Its file, and its sheet if it has pieces."""
        return {f'{TILESETS}/{self.id}.tsx': self.tsx} | ({self.image: self.sheet} if self.pieces else {})


# ---- layers

class Layer:
    """Settings are the editor's own: offsetx, parallaxx, repeatx, opacity, tintcolor."""

    def __init__(self, name, id=None, properties=None, **settings):
        self.name, self.id, self.properties, self.settings = name, id, properties or {}, settings


class Tiles(Layer):
    tag = 'layer'

    def __init__(self, name, **more):
        super().__init__(name, **more)
        self.cells = {}

    def put(self, piece, *places):
        """The whole piece, with its top left at each of the places."""
        self.cells |= {(x + i, y + j): piece.part(i, j) for x, y in places for i, j in box(0, 0, piece.wide, piece.high)}
        return self

    def fill(self, piece, cells):
        """The piece over and over, from the top left of the cells."""
        left, top = map(min, zip(*cells))
        self.cells |= {(x, y): piece.part((x - left) % piece.wide, (y - top) % piece.high) for x, y in cells}
        return self

    def strew(self, tiles, cells):
        """Any of the tiles on each cell, always the same one."""
        self.cells |= {(x, y): random.Random(x * 1009 + y).choice(tiles) for x, y in cells}
        return self

    def frame(self, piece, cells, beyond=frozenset()):
        """A piece of three by three, or of three by one, whose edges go where the cells end. They don't end
        towards those `beyond`."""
        def third(before, after):
            return 0 if before not in whole else 2 if after not in whole else 1
        whole = cells | beyond
        for x, y in cells:
            self.cells[x, y] = piece.part(third((x - 1, y), (x + 1, y)), third((x, y - 1), (x, y + 1)) % piece.high)
        return self

    def coast(self, piece, points):
        """A piece of four by four from `maps.coasts`, around the points of the grid that lie inside."""
        for x, y in {(x - i, y - j) for x, y in points for i, j in box(0, 0, 2, 2)}:
            corners = sum(((x + k % 2, y + k // 2) in points) << k for k in range(4))
            self.cells[x, y] = piece.part(corners % 4, corners // 4)
        return self

    def describe(self, node, map):
        node.attrib |= texts(width=map.width, height=map.height)
        lines = (','.join(str(map.gid(self.cells.get((x, y)))) for x in range(map.width)) for y in range(map.height))
        child(node, 'data', encoding='csv').text = '\n' + ',\n'.join(lines) + '\n'


class Backdrop(Layer):
    """A layer that shows one sprite."""
    tag = 'imagelayer'

    def __init__(self, name, sprite, **more):
        super().__init__(name, **more)
        self.sprite = sprite

    def describe(self, node, map):
        picture(node, self.sprite, map.folder)


class Objects(Layer):
    tag = 'objectgroup'

    def __init__(self, name, *objects, **more):
        super().__init__(name, **more)
        self.objects = objects

    def describe(self, node, map):
        for it in self.objects:
            x, y, width, height = (*it.place, None, None)[:4]
            element = child(node, 'object', id=it.id or next(map.object_ids), name=it.name or None,
                            gid=it.tile and map.gid(it.tile), x=x, y=y, width=width, height=height)
            add_properties(element, it.properties)
            if it.points:
                child(element, 'polygon' if it.closed else 'polyline', points=' '.join(f'{x},{y}' for x, y in it.points))
            elif width is None:
                child(element, 'point')


class Object:
    """In pixels: a point at x, y, or a rectangle x, y, width, height. With `points` it is a line from x, y on, or
    `closed` a polygon; with `tile` a picture that stands on x, y. All other keywords are its properties."""

    def __init__(self, name, *place, id=None, points=(), closed=False, tile=None, **properties):
        self.name, self.place, self.id, self.properties = name, place, id, properties
        self.points, self.closed, self.tile = points, closed, tile


class Reference(int):
    """A property that points at the object of this id."""


def solid(cells, tile=40, shift=0):
    """Few rectangles that cover the cells. Shifted by minus half a tile, they cover the points of a coast."""
    left, made = set(cells), []
    while left:
        x, y = min(left, key=lambda cell: cell[::-1])
        wide = next(n for n in count(1) if (x + n, y) not in left)
        high = next(n for n in count(1) if not box(x, y + n, wide, 1) <= left)
        left -= box(x, y, wide, high)
        made.append(Object('', x * tile + shift, y * tile + shift, wide * tile, high * tile))
    return made


def walls(floor, width, height, tile=40):
    """Collision all around a floor. Where it reaches the edge of the map, the way stays open."""
    return solid((grown(floor) - floor) & box(0, 0, width, height), tile)


# ---- maps

class Map:
    """Its id is its path below the maps' folder: `town`, or `town/data` where a script lies beside it. Tilesets that
    are `embedded` are written into the map itself. `firsts` are the numbers of the tilesets' first tiles, where they
    don't follow on each other. All other keywords are its properties."""

    def __init__(self, id, width, height, tilesets, layers, *, tile=40, background=None, embedded=(), firsts=None,
                 **properties):
        self.path = f'{MAPS}/{id}.tmx'
        self.folder, self.width, self.height, self.tile = os.path.dirname(self.path), width, height, tile
        self.layers, self.background, self.embedded, self.properties = layers, background, embedded, properties
        firsts = firsts or [1 + sum(before.count for before in tilesets[:i]) for i in range(len(tilesets))]
        self.first_gids = dict(zip(tilesets, firsts))

    def gid(self, tile):
        return self.first_gids[tile.tileset] + tile.index if tile else 0

    def tmx(self):
        node = Element('map', texts(version='1.8', orientation='orthogonal', renderorder='right-down', width=self.width,
                                    height=self.height, tilewidth=self.tile, tileheight=self.tile, infinite=0,
                                    backgroundcolor=self.background))
        add_properties(node, self.properties)
        for tileset, first in self.first_gids.items():
            entry = child(node, 'tileset', firstgid=first)
            if tileset in self.embedded:
                tileset.describe(entry, self.folder)
            else:
                entry.set('source', os.path.relpath(f'{TILESETS}/{tileset.id}.tsx', self.folder))
        layer_ids = unused(self.layers)
        self.object_ids = unused(it for layer in self.layers if isinstance(layer, Objects) for it in layer.objects)
        for layer in self.layers:
            element = child(node, layer.tag, id=layer.id or next(layer_ids), name=layer.name, **layer.settings)
            add_properties(element, layer.properties)
            layer.describe(element, self)
        node.attrib |= texts(nextlayerid=next_id(node.findall('*[@id]')), nextobjectid=next_id(node.iter('object')))
        return document(node)

    def assets(self):
        return {self.path: self.tmx}


def files(*places):
    """ASSETS for tilesets and maps."""
    return {id: make for place in places for id, make in place.assets().items()}


# ---- the editor's files

def unused(things):
    taken = {thing.id for thing in things}
    return (id for id in count(1) if id not in taken)


def next_id(elements):
    return 1 + max((int(element.get('id')) for element in elements), default=0)


def texts(**values):
    return {name: str(int(value) if isinstance(value, bool) else value)
            for name, value in values.items() if value is not None}


def child(node, tag, **values):
    return SubElement(node, tag, texts(**values))


def picture(node, sprite, folder, size=(None, None)):
    child(node, 'image', source=os.path.relpath(f'{SPRITES}/{sprite}.png', folder), width=size[0], height=size[1])


def add_properties(node, properties):
    kinds = {bool: 'bool', int: 'int', float: 'float', Reference: 'object', str: None}
    listed = child(node, 'properties') if properties else None
    for name, value in sorted(properties.items()):
        child(listed, 'property', name=name, type=kinds[type(value)],
              value=str(value).lower() if isinstance(value, bool) else value)


def document(node):
    indent(node, ' ')
    return f'<?xml version="1.0" encoding="UTF-8"?>\n{tostring(node, "unicode")}\n'


def renumbered(text, source):
    """The editor closes gaps between the tilesets' numbers. This gives an export's cells those of its source again."""
    wanted = [int(first) for first in re.findall(r'firstgid="(\d+)"', source)]
    given = [int(first) for first in re.findall(r'firstgid = (\d+)', text)]

    def gid(number):
        return next((str(int(number[0]) - old + new) for old, new in zip(given[::-1], wanted[::-1])
                     if int(number[0]) >= old), '0')
    if wanted == given:
        return text
    return re.sub(r'gid = \d+|data = \{[^}]*', lambda found: re.sub(r'\d+', gid, found[0]), text)


def export(path):
    """Lets the editor write the Lua file that the engine loads."""
    lua, kind = path.with_suffix('.lua'), 'map' if path.suffix == '.tmx' else 'tileset'
    done = subprocess.run(['tiled', f'--export-{kind}', 'lua', path, lua], capture_output=True, text=True,
                          env=os.environ | dict(QT_QPA_PLATFORM='offscreen'))
    if done.returncode:
        raise RuntimeError(f'Tiled could not export {path}:\n{done.stderr}')
    source = path.read_text()
    text = renumbered(lua.read_text(), source)
    if 'tilerendersize="grid"' in source and 'tilerendersize' not in text:     # editors before 1.9 drop it
        text = text.replace('  tileoffset = {', '  tilerendersize = "grid",\n  tileoffset = {', 1)
    lua.write_text(text)
