// A white star that a spared enemy leaves behind.
#pragma once

#include "engine/objects/sprite.hpp"

class SpareSparkle : public Sprite {
  SCRIPT_MEMBERS(SpareSparkle)

 public:
  FIELD(double, spin) = 10;  // degrees a frame

  METHOD(init) void init_(Number x = {}, Number y = {});
  void update_() override;
};
