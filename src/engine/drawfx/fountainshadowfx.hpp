// The long shadow of somebody who stands before a dark fountain, lit in its colour.
#pragma once

#include "engine/drawfx/shadowfx.hpp"

class FountainShadowFX : public ShadowFX {
  SCRIPT_MEMBERS(FountainShadowFX)

 public:
  METHOD(init) void init_(Number priority = {});
  Color getHighlight_() override;
};
