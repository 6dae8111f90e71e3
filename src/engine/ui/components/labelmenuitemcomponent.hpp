// A row with a label at its left end and another item at its right, which does all that the row is asked to.
#pragma once

#include "engine/ui/components/abstractmenuitemcomponent.hpp"

class LabelMenuItemComponent : public AbstractMenuItemComponent {
  SCRIPT_MEMBERS(LabelMenuItemComponent)

 public:
  FIELD(Ref<Text>, text){this};
  FIELD(Ref<AbstractMenuItemComponent>, child){this};  // one that has a parent already stays there

  // It fills its parent's width and fits its height, unless other sizings are given.
  METHOD(init)
  void init_(Any text, AbstractMenuItemComponent& child, Sizing* x_sizing = nullptr, Sizing* y_sizing = nullptr,
             Any options = {});
  void onHovered_(bool hovered, bool from_focused = false) override;
  void onSelected_() override;
  void setFocused_() override;
  double spareAlong(Axis axis) override;  // keeps the two apart
};
