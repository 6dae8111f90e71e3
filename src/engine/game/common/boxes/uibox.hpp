// A panel with a frame around it. Its size is the inside; the frame lies outside of it.
//
// The frame's pictures are those of a skin, the folder sprites/ui/box/SKIN: left, top and corner, each one picture or
// several that take turns.
#pragma once

#include "engine/objects/object.hpp"
#include "utils/geometry.hpp"

class UIBox : public Object {
  SCRIPT_MEMBERS(UIBox)

 public:
  FIELD(std::string, skin);
  FIELD(ColorList, fill_color){this};
  // lists of textures
  FIELD(script::Value, left){this};
  FIELD(script::Value, top){this};
  FIELD(script::Value, corner){this};
  FIELD(double, left_frame) = 0;
  FIELD(double, top_frame) = 0;
  FIELD(double, corner_frame) = 0;
  FIELD(List<platform::Point>, corners){this};  // as parts of the size
  FIELD(double, speed) = 10;                    // frames of 1/30 s for each picture

  METHOD(init)
  void init_(Number x = {}, Number y = {}, Number width = {}, Number height = {}, std::optional<std::string> skin = {});
  METHOD(getBorder) virtual Pair getBorder_();  // how far the frame reaches to the side, and up and down
  std::vector<double> getDebugRectangle_() override;
  void draw_() override;
};
