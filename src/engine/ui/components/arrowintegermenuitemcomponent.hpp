// A choice among whole numbers between two arrows, which swing while it is edited.
#pragma once

#include "engine/ui/components/integermenuitemcomponent.hpp"

class ArrowIntegerMenuItemComponent : public IntegerMenuItemComponent {
  SCRIPT_MEMBERS(ArrowIntegerMenuItemComponent)

 public:
  FIELD(double, offset) = 26;  // the padding that it was given for each arrow
  FIELD(bool, hide_unfocused_arrows) = false;

  METHOD(init) void init_(double from, double to, Any value = {}, Function on_changed = {}, Options options = {});
  void draw_() override;
};
