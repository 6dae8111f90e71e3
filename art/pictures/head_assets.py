"""Portraits for the text boxes, head icons for battle and menus, and the names in capitals."""
import math
from functools import partial
from PIL import Image
from effects_assets import star
from figure import WEAPONS, Pose, draw
from interface import HEART
from letters import GLYPHS
from palette import rgb
from people import CARROW, MARVI, MARVI_BANGS, PELLAM, PELLAM_HAT, TOLAN
from portraits import MOODS, head_icon, portrait
from shapes import Picture, bands, box, drawn, limb, oval, poly, rows, shift, thing

# Text boxes put a portrait beside the text by the actor's own offset; these sizes fill the room that it leaves.
FACES = dict(marvi=(MARVI, 45, 49), marvi_bangs=(MARVI_BANGS, 45, 49), pellam=(PELLAM, 55, 54),
             pellam_hat=(PELLAM_HAT, 55, 54), carrow=(CARROW, 52, 54))
# The ramp of a member's icons.
MEMBERS = dict(tolan=(TOLAN, 'teal'), marvi=(MARVI, 'pink'), pellam=(PELLAM, 'green'), carrow=(CARROW, 'gold'))


def face(person, mood, width, height):
    pic, image = portrait(person, mood, height), Image.new('RGBA', (width, height))
    pic.stamp(image, width // 2, -min(y for _, y in pic))
    return image


# ---- icons of 34x24, from shapes around their middle

def weapon(person, ramp):
    angle, parts = math.radians(40), []
    cos, sin, back = math.cos(angle), math.sin(angle), dict(frost=5, scarf=7.5).get(person.weapon, 7)
    big = dict(frost=2.8, scarf=1.4).get(person.weapon, 1.15)
    for line, *radii, colour in WEAPONS[person.weapon]:
        line = [(((u - back) * cos + v * sin) * big, ((back - u) * sin + v * cos) * big) for u, v in line]
        parts.append((limb(line, *(radius * big for radius in radii)) if radii else poly(line), colour, 1, 1))
    return thing(*parts)


def speech(person, ramp):
    pic = thing((oval(0, -1, 12, 8) | poly([(-9, 3), (-2, 5), (-10, 11)]), 'white', 0, 2))
    pic.update(dict.fromkeys(rows(0, -6, [1.5, 1.5, 1.5, 1, 1]) | box(-1, 1, 3, 2), (ramp, 1)))
    return pic


def burst(person, ramp):
    pic = thing((star(-1, 1, 11, 4.6), ramp, 2, 1), (star(10, -6, 5, 2), ramp, 1, 1), (star(-11, -7, 4, 1.7), ramp, 1, 1))
    pic.update(dict.fromkeys(oval(-1, 1, 2, 2), ('white', 3)))
    return pic


def satchel(person, ramp):
    return thing((limb([(-7, -2), (-5, -9), (5, -9), (7, -2)], 1), 'brown', 0, 1),
                 (box(-10, -4, 21, 14) | box(-9, 10, 19, 1), 'brown', 1, 2),
                 (rows(0, -4, [10, 10, 10, 10, 9, 7, 4]), ramp, 1, 1), (box(-1, 1, 3, 4), 'gold', 1, 0))


def flag(person, ramp):
    return thing((limb([(-8, -10), (-6, 10)], 1), 'brown', 0, 1),
                 (poly([(-7, -10), (-2, -11), (3, -9), (10, -11), (11, 0), (4, 2), (-1, 0), (-6, 1)]), 'white', 1, 2))


def shield(person, ramp):
    shape = rows(0, -10, [9, 9.5, 9.5, 9.5, 9.5, 9.5, 9.5, 9.5, 9, 9, 8.5, 8, 7, 6, 5, 4, 3, 2, 1, 0])
    inner = {(x, y) for x, y in shape if all((x + dx, y + dy) in shape for dx in (-2, 2) for dy in (-2, 2))}
    return thing((shape, 'white', 1, 1), (inner, ramp, 2, 2))


def target(person, ramp):
    return Picture(shift(drawn(HEART, dict(w='red')), 0, -7)).outlined()


def on_head(mood, mark=None):
    def make(person, ramp):
        image = head_icon(person, mood)
        if mark:
            mark().stamp(image, 14, 12)
        return image
    return make


def cross():
    return thing((limb([(-8, -7), (8, 8)], 1.3) | limb([(8, -7), (-8, 8)], 1.3), 'red', 0, 0))


def snores():
    z = [limb([(x, y), (x + s, y), (x, y + s), (x + s, y + s)], .5) for x, y, s in ((5, -3, 3), (10, -10, 5))]
    return thing(*((shape, 'white', 0, 0) for shape in z))


ICONS = dict(head=on_head('neutral'), head_hurt=on_head('hurt'), head_error=on_head('annoyed', cross),
             sleep=on_head('pensive', snores), attack=weapon, act=speech, spell=burst, item=satchel, spare=flag,
             defend=shield, heart=target)


def icon(name, person, ramp):
    made = ICONS[name](person, ramp)
    if isinstance(made, Image.Image):
        return made
    image = Image.new('RGBA', (34, 24))
    made.stamp(image, 17, 12)
    return image


def menu_head(person):
    """The face of the walking figure; menus draw it at twice its size."""
    image = Image.new('RGBA', (23, 22))
    draw(person, Pose('front')).stamp(image, 11, person.neck + 20)
    return image


# These have too much inside for strokes two wide.
WIDE = bands('''
M        N       W
##....## ##...## ##....##
###..### ###..## ##....##
######## ####.## ##....##
##.##.## ##.#### ##.##.##
##....## ##..### ########
##....## ##...## ###..###
##....## ##...## ##....##
''')


def name(text):
    """Tall narrow capitals, at most 58 wide, as the battle boxes have room for."""
    x, pixels = 0, set()
    for letter in text.upper():
        lines, thick = (WIDE[letter].split('\n'), 1) if letter in WIDE else (GLYPHS[letter].split('\n')[:7], 2)
        pixels |= {(x + i + j, 2 * y + k) for y, line in enumerate(lines) for i, c in enumerate(line) if c == '#'
                   for j in range(thick) for k in (0, 1)}
        x += len(lines[0]) + thick + 7 - len(text)
    image = Image.new('RGBA', (max(x for x, _ in pixels) + 1, 14))
    for pixel in pixels:
        image.putpixel(pixel, rgb('white'))
    return image


def member(who, person, ramp):
    """ASSETS for the icons, the menu's head and the name of somebody in the party."""
    return {f'party/{who}/icon/{kind}': partial(icon, kind, person, ramp) for kind in ICONS} | {
        f'party/{who}/head': partial(menu_head, person), f'party/{who}/name': partial(name, who)}


ASSETS = {f'face/{folder}/{mood}': partial(face, person, mood, *size)
          for folder, (person, *size) in FACES.items() for mood in MOODS}
for who, (person, ramp) in MEMBERS.items():
    ASSETS |= member(who, person, ramp)
ASSETS['party/pellam/head_ch1'] = partial(menu_head, PELLAM_HAT)
