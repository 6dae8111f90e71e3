// What many effects draw: a picture that is scaled about its middle.
#pragma once

#include "engine/drawing/draw.hpp"

inline void drawCentred(Texture& texture, double x, double y, double scale_x, double scale_y) {
  Draw->draw(&texture, x, y, 0, scale_x, scale_y, texture.getWidth() / 2.0, texture.getHeight() / 2.0);
}
