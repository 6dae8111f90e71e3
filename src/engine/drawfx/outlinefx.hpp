// Draws an outline round the picture; with `cutout`, the outline alone.
#pragma once

#include "engine/drawfx/fxbase.hpp"

class OutlineFX : public FXBase {
  SCRIPT_MEMBERS(OutlineFX)

 public:
  FIELD(ColorList, color){this};
  // In the object's own pixels: 1 at a scale of 2 moves the copies by 2.
  FIELD(double, thickness) = 1;
  // At 0 or below the effect is inactive.
  FIELD(double, amount) = 1;
  FIELD(bool, cutout) = false;
  FIELD(script::Value, cutout_shader){this};

  METHOD(init) void init_(Any color = {}, Any settings = {}, Number priority = {});
  METHOD(setColor) virtual void setColor_(double r, double g, double b, Number a = {});
  // Leaves out the alpha that `setColor` takes as its fourth number.
  METHOD(getColor) virtual std::tuple<double, double, double> getColor_();
  bool isActive_(Object* object) override;
  void draw_(Canvas& texture, Object* object) override;
};
