// Three snowflakes that wind around each other for a second, in a FrostPyreSpell.
#pragma once

#include "engine/objects/object.hpp"

class Texture;

class FrostPyreSnowflake : public Object {
  SCRIPT_MEMBERS(FrostPyreSnowflake)

 public:
  FIELD(Ref<Texture>, texture){this};
  FIELD(double, siner) = 0;
  FIELD(double, timer) = 0;  // frames

  METHOD(init) void init_(Number x = {}, Number y = {});
  void update_() override;
  void draw_() override;
};
