// The ring that spreads from the target of an ice spell.
#pragma once

#include "engine/objects/object.hpp"

class IceSpellBurst : public Object {
  SCRIPT_MEMBERS(IceSpellBurst)

 public:
  FIELD(double, timer) = 0;  // frames

  METHOD(init) void init_(Number x = {}, Number y = {});
  void update_() override;
  void draw_() override;
};
