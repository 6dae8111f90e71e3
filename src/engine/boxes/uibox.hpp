// A panel with a frame around it. Its size is the inside; the frame lies outside of it.
//
// The frame's pictures are those of a skin, the folder sprites/ui/box/SKIN: left, top and corner, each one picture or
// several that take turns.
#pragma once

#include "engine/object.hpp"

class UIBox : public Object {
 public:
  std::string skin;
  ColorList fill_color{this};
  script::Value left{this}, top{this}, corner{this};  // lists of textures
  double left_frame = 0, top_frame = 0, corner_frame = 0;
  std::vector<std::vector<double>> corners = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};  // as parts of the size
  double speed = 10;                                                            // frames of 1/30 s for each picture

  METHOD(init)
  void init_(Number x = {}, Number y = {}, Number width = {}, Number height = {}, std::optional<std::string> skin = {});
  METHOD(getBorder) virtual Pair getBorder_();  // how far the frame reaches to the side, and up and down
  std::vector<double> getDebugRectangle_() override;
  void draw_() override;
};
