// One of the shards into which a GruffCannonBeam bursts.
#pragma once

#include "engine/objects/sprite.hpp"

class GruffCannonBurst : public Sprite {
  SCRIPT_MEMBERS(GruffCannonBurst)

 public:
  FIELD(bool, slow) = false;  // it brakes later, and so flies further

  METHOD(init) void init_(bool red, Number x, Number y, double angle, bool slow = false);  // in radians
  void update_() override;
};
