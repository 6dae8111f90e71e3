// Shows the picture only inside the shape of another object, or only outside of it.
#pragma once

#include "engine/drawfx/fxbase.hpp"

class MaskFX : public FXBase {
  SCRIPT_MEMBERS(MaskFX)

 public:
  // an object, a function that answers one or nothing, or nil for the effect's own object
  FIELD(script::Value, mask){this};
  FIELD(bool, draw_children) = false;
  FIELD(bool, inverted) = false;

  METHOD(init) void init_(Any mask = {}, std::optional<bool> draw_children = {}, Number priority = {});
  void draw_(Canvas& texture, Object* object) override;

 private:
  void drawMask(Object& shape);

  bool at_work_ = false;
};
