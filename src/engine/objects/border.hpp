// What surrounds the game's picture. A mod's borders derive from Border and draw themselves, with (0, 0) at the upper
// left corner of an area of 960 x 540 game pixels, in a white that fades with BORDER_ALPHA.
#pragma once

#include "script/script.hpp"

class Texture;

class Border : public script::Instance {
  SCRIPT_MEMBERS(Border)

 public:
  METHOD(init) void init_() {}
  METHOD(draw) virtual void draw_() {}
};

// A picture as a border: ImageBorder("castle"), or ImageBorder(texture, id).
class ImageBorder : public Border {
  SCRIPT_MEMBERS(ImageBorder)

 public:
  FIELD(Ref<Texture>, texture){this};

  METHOD(init) void init_(Any texture = {}, Any id = {});
  void draw_() override;
};
