// A green star that rises from whoever is healed.
#pragma once

#include "engine/objects/sprite.hpp"

class HealSparkle : public Sprite {
  SCRIPT_MEMBERS(HealSparkle)

 public:
  FIELD(double, spin) = -10;  // degrees a frame

  METHOD(init) void init_(Number x = {}, Number y = {});
  void update_() override;
};
