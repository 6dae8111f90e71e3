// A choice among texts or numbers between two arrows, which swing while it is edited.
#pragma once

#include "engine/ui/components/listmenuitemcomponent.hpp"

class ArrowListMenuItemComponent : public ListMenuItemComponent {
  SCRIPT_MEMBERS(ArrowListMenuItemComponent)

 public:
  FIELD(double, offset) = 26;  // the padding that it was given for each arrow
  FIELD(bool, hide_unfocused_arrows) = false;

  METHOD(init) void init_(Array<Any> list, Any value, Function on_changed = {}, Options options = {});
  void draw_() override;
};
