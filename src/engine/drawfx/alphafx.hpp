// Fades the whole picture: what overlaps in it doesn't show through.
#pragma once

#include "engine/drawfx/fxbase.hpp"

class AlphaFX : public FXBase {
  SCRIPT_MEMBERS(AlphaFX)

 public:
  FIELD(double, alpha) = 1;

  METHOD(init) void init_(Number alpha = {}, Number priority = {});
  bool isActive_(Object* object) override;
  void draw_(Canvas& texture, Object* object) override;
};
