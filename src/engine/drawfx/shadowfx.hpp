// Turns the picture into a silhouette with a lit upper edge, and mirrors it below as a shadow.
#pragma once

#include "engine/drawfx/fxbase.hpp"

class ShadowFX : public FXBase {
  SCRIPT_MEMBERS(ShadowFX)

 public:
  FIELD(double, alpha) = 0.75;
  FIELD(ColorList, highlight){this};  // of the upper edge; where its alpha is 0, the picture's own colours
  FIELD(double, scale) = 1;           // how long the shadow is
  FIELD(double, shadow_offset) = 0;

  METHOD(init) void init_(Number alpha = {}, Any highlight = {}, Number scale = {}, Number priority = {});
  METHOD(getAlpha) virtual double getAlpha_();
  METHOD(getScale) virtual double getScale_();
  METHOD(getHighlight) virtual Color getHighlight_();
  METHOD(setHighlight) virtual void setHighlight_(Number r = {}, Number g = {}, Number b = {}, Number a = {});
  bool isActive_(Object* object) override;
  void draw_(Canvas& texture, Object* object) override;

 private:
  void drawSilhouette(Canvas* texture, bool own_colors, double alpha);
};
