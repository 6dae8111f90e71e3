// An entry of a menu. One that edits a value takes the focus meanwhile, so that the menu reads no keys.
#pragma once

#include "engine/ui/component.hpp"

class Text;

class AbstractMenuItemComponent : public Component {
  SCRIPT_MEMBERS(AbstractMenuItemComponent)

 public:
  FIELD(bool, selected) = false;          // the menu's cursor is on it
  FIELD(Held<Function>, callback){this};  // (item), when it is chosen
  // moves the heart of an EasingSoulMenuComponent from its usual place beside the item
  FIELD(double, soul_offset_x) = 0;
  FIELD(double, soul_offset_y) = 0;

  METHOD(init)
  void init_(Sizing* x_sizing = nullptr, Sizing* y_sizing = nullptr, Function callback = {}, Any options = {});
  // The cursor came or went. `from_focused`: only because the menu got the focus, which makes no sound.
  METHOD(onHovered) virtual void onHovered_(bool hovered, bool from_focused = false);
  METHOD(onSelected) virtual void onSelected_();  // the player chose it

 protected:
  void initFitting(const Function& callback, const Any& options);  // as large as what it holds
  Text* addText(const Any& text);                                  // words, or a ready Text
};
