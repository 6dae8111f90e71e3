"""Every effect in one to five lines, by owner and id. Most are things of the house: struck, plucked, dragged or spoken
through. Notes are F G A C D, which fit all the music. The first word is the loudness."""
from . import engine

EFFECTS = {
    'engine': engine.EFFECTS,
}
