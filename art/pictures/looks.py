"""Turns a person and a list of names into a folder of pictures, each standing where the actor's box expects it."""
from dataclasses import dataclass, field
from functools import partial
from PIL import Image
import specials
from figure import ball, draw
from poses import BATTLE, READY, scene

WAYS = dict(down=('front', False), left=('side', True), right=('side', False), up=('back', False))
# The ways to walk, and what is different in each of their pictures.
WALKS = dict(
    walk={}, walk_bangs={}, walk_back_arm={}, walk_blush=dict(blush=True), walk_smile=dict(face='smile'),
    walk_happy=dict(face='happy'), walk_look_up=dict(glance=(0, -1), tilt=-.07),
    walk_sad=dict(face='sad', head=(0, 1), glance=(0, 1)), walk_unhappy=dict(face='sad', head=(0, 1)),
    walk_bangs_unhappy=dict(face='sad', head=(0, 1)), walk_mad=dict(face='mad', lean=2, head=(1, 1)),
    walk_scared=dict(face='shock', lean=-1, hands=((4, 2), (4, 3))))
# What a star at the end of a name stands for; after a walk it is the four ways.
STARS = {'battle/*': '''idle attackready attack actready act actend itemready item defend hurt defeat victory'''.split(),
         'battle/spell*': ('ready', ''), 'battle_alt/*': specials.COLD}


@dataclass
class Look:
    """What a folder holds. Offsets place a picture on the actor's box, in the box's own pixels. Those given here
    are the ones that actors and scripts rely on; all others follow from the drawing."""
    person: object
    names: str
    offsets: dict = field(default_factory=dict)
    others: dict = field(default_factory=dict)      # what changes the person in some of the names, by how they begin
    stills: dict = field(default_factory=dict)      # names that stand for one picture of a move, and which
    sets: tuple = ()                                # names that stand for a set, though it has one picture

    def all_names(self):
        return [full for name in self.names.split() for full in spelled_out(name)]

    def offset(self, name):
        return next((at for short, at in self.offsets.items() if name in spelled_out(short)), None)

    def who(self, name):
        change = next((change for start, change in self.others.items() if name.startswith(start)), None)
        return change(self.person) if change else self.person


def spelled_out(name):
    return [name[:-1] + end for end in STARS.get(name, WAYS)] if name.endswith('*') else [name]


def pictures(person, name):
    """The pictures of one name, on a common ground."""
    kind, _, rest = name.partition('/')
    if name in specials.SPECIALS:
        return specials.SPECIALS[name](person)
    if name == 'ball':
        return [ball(person, i) for i in range(4)]
    if kind in WALKS:
        view, flip = WAYS[rest]
        return [draw(person, specials.stride(view, i, kind, WALKS[kind]), flip) for i in range(4)]
    if kind == 'battle':
        return [draw(person, pose) for pose in BATTLE[rest](person.ready or READY)]
    if kind == 'battle_alt':
        return specials.COLD[rest](person)
    poses, flip = scene(name)
    return [draw(person, pose, flip) for pose in poses]


def walking(person, way):
    """A plain walk as images, for somebody who needs no `Look`."""
    return [pic.image(*person.size) for pic in pictures(person, f'walk/{way}')]


def placed(look, name):
    """The pictures as images of one size, and their offset from the actor's box."""
    made, (wide, high), offset = pictures(look.who(name), name), look.person.size, look.offset(name)
    left, top = -(wide // 2), 1 - high                              # of the actor's box
    if name.split('/')[0] in WALKS and offset in (None, (0, 0), (0, -2)):
        over = -offset[1] if offset else 0                          # walks fill the box, some have more room above
        return [stamped(pic, left, top - over, wide, high + over) for pic in made], (0, -over)
    xs, ys = [x for pic in made for x, _ in pic], [y for pic in made for _, y in pic]
    x, y = (left + offset[0], top + offset[1]) if offset else (min(xs), min(ys))
    dx, dy = max(0, x - min(xs)), max(0, y - min(ys))               # a given offset may leave too little room
    return [stamped(pic, x - dx, y - dy, max(xs) + dx + 1 - x, max(ys) + dy + 1 - y) for pic in made], (x - left, y - top)


def stamped(pic, x, y, width, height):
    """The part of a picture from x, y on."""
    image = Image.new('RGBA', (width, height))
    pic.stamp(image, -x, -y)
    return image


def cornered(pictures, size, offset=(0, 0)):
    """Images of one size that begin at the top left of an actor's box, or at an offset from there, and reach as far
    to the right and down as they need to. For actors whose scripts fix the offsets, or give none."""
    x, y = offset[0] - size[0] // 2, offset[1] + 1 - size[1]
    right = max(size[0] - size[0] // 2 - 1, *(px for pic in pictures for px, _ in pic))
    bottom = max(0, *(py for pic in pictures for _, py in pic))
    return [stamped(pic, x, y, right + 1 - x, bottom + 1 - y) for pic in pictures]


def files(look, name):
    """One picture stands for itself, unless the name stands for several."""
    images = placed(look, name)[0]
    if name in look.stills:
        return images[look.stills[name]]
    return images if len(images) > 1 or name in look.sets else images[0]


def assets(looks):
    """ASSETS for every name of every folder."""
    return {f'{folder}/{name}': partial(files, look, name) for folder, look in looks.items() for name in look.all_names()}
