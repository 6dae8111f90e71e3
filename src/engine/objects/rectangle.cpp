#include "engine/objects/rectangle.hpp"

#include "engine/drawing/draw.hpp"

void Rectangle::draw_() {
  Graphics& graphics = *script::only<Graphics>;
  graphics.setLineWidth(line_width);
  graphics.rectangle(line ? "line" : "fill", 0, 0, width, height);
  script::only<Draw>->setColor();
  BASE(Object, draw)();
}

SCRIPT_CLASS(Rectangle, Object) {}
