// Darkens a battler and draws an outline in the soul's colour round it, as far as `setAlpha` says.
#pragma once

#include "engine/drawfx/fxbase.hpp"

class BattleOutlineFX : public FXBase {
  SCRIPT_MEMBERS(BattleOutlineFX)

 public:
  FIELD(double, amount) = 0;

  METHOD(init) void init_(Number priority = {});
  METHOD(setAlpha) virtual void setAlpha_(double amount);
  bool isActive_(Object* object) override;
  void draw_(Canvas& texture, Object* object) override;
};
