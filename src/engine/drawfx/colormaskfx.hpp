// Moves the picture's colours towards one, up to a silhouette.
#pragma once

#include "engine/drawfx/fxbase.hpp"

class ColorMaskFX : public FXBase {
  SCRIPT_MEMBERS(ColorMaskFX)

 public:
  FIELD(ColorList, color){this};
  // At 0 or below the effect is inactive; at 1 the picture takes on the colour entirely.
  FIELD(double, amount) = 1;

  METHOD(init) void init_(Any color = {}, Number amount = {}, Number priority = {});
  METHOD(setColor) virtual void setColor_(double r, double g, double b);
  // Answers three parts only; the alpha that `color` holds is left out.
  METHOD(getColor) virtual std::tuple<double, double, double> getColor_();
  bool isActive_(Object* object) override;
  void draw_(Canvas& texture, Object* object) override;
};
