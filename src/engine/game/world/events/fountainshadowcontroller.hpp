// Gives every character on the stage a FountainShadowFX under the id "shadow", unless its `no_shadow` is true.
#pragma once

#include "engine/game/world/event.hpp"

class FountainShadowController : public Event {
  SCRIPT_MEMBERS(FountainShadowController)

 public:
  METHOD(init) void init_();
  void update_() override;
};
