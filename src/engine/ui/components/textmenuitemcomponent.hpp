// An item that is a text. It has the item's `color` under the cursor, and `selected_color` otherwise.
#pragma once

#include "engine/core/constants.hpp"
#include "engine/ui/components/abstractmenuitemcomponent.hpp"

class TextMenuItemComponent : public AbstractMenuItemComponent {
  SCRIPT_MEMBERS(TextMenuItemComponent)

 public:
  struct Options : Table {
    KEY(bool, highlight, true)
    KEY(Color, color, namedColor("yellow"))
    KEY(Color, selected_color, namedColor("white"))
  };

  FIELD(Ref<Text>, text){this};
  FIELD(bool, highlight) = true;  // whether the cursor changes its colour
  FIELD(Held<Color>, selected_color){this};

  METHOD(init) void init_(Any text, Function callback = {}, Options options = {});  // words, or a ready Text
  void onHovered_(bool hovered, bool from_focused = false) override;
};
