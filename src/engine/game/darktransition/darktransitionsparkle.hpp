// A twinkling star in a DarkTransition. It drifts to one side and rises until it has left the screen.
#pragma once

#include "engine/objects/sprite.hpp"

class DarkTransitionSparkle : public Sprite {
  SCRIPT_MEMBERS(DarkTransitionSparkle)

 public:
  static constexpr const char* star = "effects/spare/star";
  static constexpr const char* sound = "sparkle_glock";  // of a burst of them
  static constexpr int most = 1000;                      // in one burst

  FIELD(double, hspeed) = 0;
  FIELD(double, vspeed) = 0;
  FIELD(double, gravity) = -0.1;

  METHOD(init) void init_(Any texture = {}, Number x = {}, Number y = {});  // a picture, or frames
  void update_() override;
};
