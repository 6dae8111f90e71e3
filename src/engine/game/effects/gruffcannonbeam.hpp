// The beam of an attack spell: it curves towards its target, and bursts there.
#pragma once

#include "engine/objects/sprite.hpp"

class GruffCannonBeam : public Sprite {
  SCRIPT_MEMBERS(GruffCannonBeam)

 public:
  FIELD(bool, red) = false;
  FIELD(double, target_x) = 0;
  FIELD(double, target_y) = 0;
  FIELD(bool, pressed) = false;        // "confirm", during the flight
  FIELD(Held<Function>, after){this};  // (pressed), when it hits
  FIELD(double, afterimg_timer) = 0;   // frames

  METHOD(init) void init_(bool red, double x, double y, double target_x, double target_y, Function after = {});
  void update_() override;

  static const char* picture(bool red);

 private:
  void burst();
  void leaveTrail();
};
