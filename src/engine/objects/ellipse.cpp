/*
 * Turns the radii into a size of twice each, a circle without ry, and draws from that size, so a
 * later width or height reshapes it.
 */
#include "engine/objects/ellipse.hpp"

#include "engine/drawing/draw.hpp"

void Ellipse::init_(Number x, Number y, double rx, Number ry) {
  BASE(Object, init)(x, y, 2 * rx, 2 * ry.value_or(rx));
  setOrigin(0.5, 0.5);
}

void Ellipse::draw_() {
  Graphics->setLineWidth(line_width);
  Graphics->ellipse(line ? "line" : "fill", width / 2, height / 2, width / 2, height / 2);
  Draw->setColor();
  BASE(Object, draw)();
}

SCRIPT_CLASS(Ellipse, Object) {}
