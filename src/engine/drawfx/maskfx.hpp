// Shows the picture only inside the shape of another object, or only outside of it.
#pragma once

#include "engine/drawfx/fxbase.hpp"

class MaskFX : public FXBase {
 public:
  script::Value mask{this};  // an object, a function that answers one or nothing, or nil for the effect's own object
  bool draw_children = false, inverted = false;

  METHOD(init) void init_(Any mask = {}, std::optional<bool> draw_children = {}, Number priority = {});
  void draw_(Canvas& texture, Object* object) override;

 private:
  void drawMask(Object& shape);
};
