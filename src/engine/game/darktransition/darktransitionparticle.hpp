// A white dot that the glowing line of a DarkTransition sheds. It rises ever faster, and fades within 20 frames.
#pragma once

#include "engine/objects/object.hpp"

class DarkTransitionParticle : public Object {
  SCRIPT_MEMBERS(DarkTransitionParticle)

 public:
  // In pixels of the screen, which are half as large as the transition's.
  FIELD(double, hspeed) = 0;
  FIELD(double, vspeed) = -2;
  FIELD(double, friction) = 0.07;  // pulls it upwards
  FIELD(double, image_alpha) = 1;

  METHOD(init) void init_(Number x = {}, Number y = {});
  void update_() override;
  void draw_() override;
};
