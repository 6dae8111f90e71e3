// The glow around a soul that grazes a bullet.
#pragma once

#include "engine/objects/object.hpp"

class Texture;

class GrazeSprite : public Object {
  SCRIPT_MEMBERS(GrazeSprite)

 public:
  FIELD(Ref<Texture>, texture){this};
  FIELD(double, graze_scale) = 1;  // of a second glow, for a graze circle of another size
  FIELD(double, timer) = 0;        // seconds of glow that are left

  METHOD(init) void init_(Number x = {}, Number y = {});
  void update_() override;
  void draw_() override;
};
