/*
 * Draws the filling or outline first, so that what Object draws comes after it.
 */
#include "engine/objects/rectangle.hpp"

#include "engine/drawing/draw.hpp"

void Rectangle::draw_() {
  Graphics->setLineWidth(line_width);
  Graphics->rectangle(line ? "line" : "fill", 0, 0, width, height);
  Draw->setColor();
  BASE(Object, draw)();
}

SCRIPT_CLASS(Rectangle, Object) {}
