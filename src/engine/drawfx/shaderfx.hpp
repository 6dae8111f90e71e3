// Draws the picture through any shader.
#pragma once

#include "engine/drawfx/fxbase.hpp"

class ShaderFX : public FXBase {
  SCRIPT_MEMBERS(ShaderFX)

 public:
  FIELD(script::Ref<Shader>, shader){this};
  FIELD(script::Value, vars){this};  // its inputs by name; for a function, what it answers at each draw

  METHOD(init) void init_(Any shader = {}, Any vars = {}, bool transformed = false, Number priority = {});
  void draw_(Canvas& texture, Object* object) override;

  // As the last of an object's effects it can draw straight onto the screen, which saves a pass over all of it.
  bool canDrawStraight();
  void drawStraight(Canvas& texture);
};
