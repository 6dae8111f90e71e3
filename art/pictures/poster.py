"""Poster letters: fat stems, round bowls, thin hairlines. Each is a shape that stands on row -1, from column 0 on."""
from curves import rounded, where
from shapes import box, limb, oval, poly, slid


def small_letters(size, stem, tall):
    """Size is the height of an o, tall that of an l. The capital P comes with them."""
    r, thin = (size - 1) / 2, max(2, stem - 2)
    low = -r - 1

    def bowl(wide, y=low):
        x = (wide - 1) / 2
        return oval(x, y, x, r) - oval(x, y, x - stem + .2, r - thin - .3)

    def post(x, top, bottom=0):
        return rounded(x, -top, stem, top + bottom)

    def arch(x, wide):
        return slid(where(bowl(wide), lambda _, y: y < low), x, 0) | box(x + wide - stem, round(low), stem, 2) | \
            post(x + wide - stem, round(r) + 1)
    o, hump, tail = bowl(size), size - 2, tall - size - 1
    zigzag = [(u * (size + 1) / 4 + stem / 2 - .5, v) for u, v in enumerate(
        (-size + stem / 2, -stem / 2 - .6, -size * .72, -stem / 2 - .6, -size + stem / 2))]
    eye = where(oval(r, low, r, r), lambda _, y: abs(y - low) < thin / 2 + .1)
    return dict(
        o=o, a=o | post(size - stem, size), b=o | post(0, tall), d=o | post(size - stem, tall),
        p=o | post(0, size, tail),
        e=where(o, lambda x, y: x < r + 1 or not low < y < low + thin / 2 + size * .17) | eye,
        l=post(0, tall), n=post(0, size) | arch(0, hump), m=post(0, size) | arch(0, hump) | arch(hump - stem, hump),
        r=post(0, size) | where(bowl(size), lambda x, y: y < low and x < size * .68), w=limb(zigzag, stem / 2 - .1),
        P=post(0, tall + 2) | bowl(size + 2, -tall - 2 + r) | box(0, -tall - 2, size // 2, thin))


def capitals():
    """With slab serifs, 40 high."""
    def foot(x, y=-4, wide=17):
        return rounded(x, y, wide, 4)
    o = oval(19.5, -20.5, 19.5, 19.6) - oval(19.5, -20.5, 9.6, 15.4)
    spine = box(4, -40, 9, 40) | foot(0) | foot(0, -40)
    return dict(
        O=o,
        G=where(o, lambda x, y: x < 24 or not -27 < y < -17) | box(29, -18, 9, 11) | foot(23, -20),
        A=poly([(17, -40.5), (25, -40.5), (38.5, -1), (28.5, -1), (19, -30), (9.5, -1), (4.5, -1)]) | box(11, -15, 18, 4)
        | foot(0, wide=15) | foot(24, wide=19),
        M=box(4, -40, 5, 40) | box(35, -40, 9, 40) | foot(0, wide=14) | foot(31) | foot(0, -40, 12) | foot(35, -40, 13)
        | poly([(5, -40.5), (14.5, -40.5), (23.5, -17), (33.5, -40.5), (38, -40.5), (23.5, -5.5), (19, -5.5)]),
        E=spine | box(4, -40, 29, 4) | box(4, -4, 30, 4) | box(4, -23, 19, 4) | rounded(21, -27, 4, 12)
        | poly([(25, -37), (32.5, -37), (32.5, -28), (30, -28)]) | poly([(25, -4), (33.5, -4), (33.5, -14), (31, -14)]),
        V=poly([(3.5, -40), (13.5, -40), (23, -11), (32.5, -40), (37.5, -40), (24.5, -.5), (17, -.5)])
        | foot(0, -40, 19) | foot(27, -40, 15),
        R=spine | where(oval(21, -29.5, 14, 10.5) - oval(17, -29.5, 8.6, 6.4), lambda x, _: x > 11) | box(4, -40, 18, 4)
        | box(4, -23, 18, 4) | poly([(16, -20), (26, -20), (37, -1), (26.5, -1)]) | foot(27, wide=13))


def set_in(letters, word, gap):
    """The letters of a word side by side, each as its own shape."""
    x = 0
    for letter in word:
        yield slid(letters[letter], x, 0)
        x += max(px for px, _ in letters[letter]) + 1 + gap


def width_of(shapes):
    return max(x for shape in shapes for x, _ in shape) + 1
