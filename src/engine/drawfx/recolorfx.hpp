// Multiplies the picture's colours.
#pragma once

#include "engine/drawfx/fxbase.hpp"

// An alpha left out, in setColor or in a list that a script gives, reads as 1 in getColor, so
// three numbers make an opaque tint.
class RecolorFX : public FXBase {
  SCRIPT_MEMBERS(RecolorFX)

 public:
  FIELD(ColorList, color){this};

  METHOD(init) void init_(Number r = {}, Number g = {}, Number b = {}, Number a = {}, Number priority = {});
  METHOD(setColor) virtual void setColor_(double r, double g, double b, Number a = {});
  METHOD(getColor) virtual Color getColor_();
  bool isActive_(Object* object) override;
  void draw_(Canvas& texture, Object* object) override;
};
