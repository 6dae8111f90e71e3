"""Shapes with flowing edges, and what large figures and lettering do with shapes: move, turn, inset, pattern."""
import math
from PIL import Image
from shapes import Picture, SIDES, box, limb, lines_of, oval, poly, shade


def spline(points, closed=False, steps=6):
    """A smooth line through the points. A point that stands twice in a row is a corner."""
    points = list(points)
    ends = [points[-1], *points, *points[:2]] if closed else [points[0], *points, points[-1]]
    line = []
    for four in zip(ends, ends[1:], ends[2:], ends[3:]):
        for t in (i / steps for i in range(1 if four[1] == four[2] else steps)):
            line.append(tuple(b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)))
                              for a, b, c, d in zip(*four)))
    return line if closed else line + [points[-1]]


def blob(*points):
    """What a smooth line through the points encloses."""
    return poly(spline(points, closed=True))


def stroke(points, start=.5, end=None):
    """A smooth line whose radius runs from start to end."""
    return limb(spline(points), start, end)


def ring(x, y, rx, ry=None, thick=1):
    ry = rx if ry is None else ry
    return oval(x, y, rx, ry) - oval(x, y, rx - thick, ry - thick)


def rounded(x, y, width, height, corner=1):
    """A box without so many dots of each corner."""
    return {(px, py) for px, py in box(x, y, width, height)
            if min(px - x, x + width - 1 - px) + min(py - y, y + height - 1 - py) >= corner}


def inset(shape, by=1):
    for _ in range(by):
        shape = {(x, y) for x, y in shape if all((x + dx, y + dy) in shape for dx, dy in SIDES)}
    return shape


def where(shape, test):
    return {dot for dot in shape if test(*dot)}


def polar(x, y, far, degrees):
    return x + far * math.cos(math.radians(degrees)), y + far * math.sin(math.radians(degrees))


def turned(points, degrees, x=0, y=0):
    """Points turned clockwise about 0, 0, which then goes to x, y."""
    cos, sin = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return [(x + u * cos - v * sin, y + u * sin + v * cos) for u, v in points]


def pinned(text, key, x=0, y=0, flip=False):
    """A text as an unlit part, its top left at x, y. The key gives each letter one colour of a ramp: 'red3'."""
    return {(x + i, y + j): (key[c][:-1], int(key[c][-1])) for j, line in enumerate(lines_of(text))
            for i, c in enumerate(line[::-1] if flip else line) if c in key}


class Drawing(Picture):
    """A picture that is painted by hand: forms with a line of their own, and flat colour on top."""

    def form(self, shape, ramp, light=1, dark=1):
        self.update(Picture(shade(shape, ramp, light, dark)).outlined())
        return self

    def fill(self, shape, colour):
        """With one colour of a ramp: 'red3'."""
        self.update(dict.fromkeys(shape, (colour[:-1], int(colour[-1]))))
        return self

    def dye(self, shape, ramp):
        """Another ramp under the same light."""
        self.update({dot: (ramp, self[dot][1]) for dot in shape if dot in self})
        return self

    def darken(self, shape):
        """One step down, but never as far as the outline's colour."""
        self.update({dot: (self[dot][0], self[dot][1] - 1) for dot in shape if dot in self and self[dot][1] > 1})
        return self

    def add(self, part, x=0, y=0):
        self.update({(px + x, py + y): colour for (px, py), colour in part.items()})
        return self

    def cut(self, width, height, x=0, y=0):
        """As an image of that size, with 0, 0 at x, y."""
        image = Image.new('RGBA', (width, height))
        self.stamp(image, x, y)
        return image
