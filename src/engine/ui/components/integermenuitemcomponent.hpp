// A choice among the whole numbers of a range. `on_changed` gets the number; `value` is still its place in the list.
#pragma once

#include "engine/ui/components/listmenuitemcomponent.hpp"

class IntegerMenuItemComponent : public ListMenuItemComponent {
  SCRIPT_MEMBERS(IntegerMenuItemComponent)

 public:
  // It starts at `from` unless the value is one of its numbers.
  METHOD(init) void init_(double from, double to, Any value = {}, Function on_changed = {}, Options options = {});
  void updateSelected_() override { showValue(list[value]); }
};
