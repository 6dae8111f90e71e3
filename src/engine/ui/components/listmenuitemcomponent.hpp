// A choice among texts or numbers. Once it is chosen, left and right go through them until confirm or cancel; its text
// has `selected_color` meanwhile, and the item's `color` afterwards.
#pragma once

#include "engine/core/constants.hpp"
#include "engine/ui/components/abstractmenuitemcomponent.hpp"

class ListMenuItemComponent : public AbstractMenuItemComponent {
  SCRIPT_MEMBERS(ListMenuItemComponent)

 public:
  struct Options : Table {
    KEY(Color, color, namedColor("white"))
    KEY(Color, selected_color, namedColor("yellow"))
    KEY(std::string, prefix, "")
    KEY(std::string, suffix, "")
    KEY(bool, wrap, true)
    KEY(bool, hold)
    KEY(double, step, 1)
    KEY(std::string, sound, "ui_move")
    KEY(double, sound_delay, 1)
    KEY(bool, sound_at_limit)
    // of the subclasses with arrows
    KEY(double, offset, 26)
    KEY(bool, hide_unfocused_arrows)
  };

  FIELD(List<Any>, list){this};
  FIELD(int, value) = 1;                    // the place in the list
  FIELD(Held<Function>, on_changed){this};  // (value)
  FIELD(Ref<Text>, text){this};
  FIELD(Held<Color>, selected_color){this};
  FIELD(std::string, prefix);
  FIELD(std::string, suffix);
  FIELD(bool, wrap) = true;   // beyond one end lies the other
  FIELD(bool, hold) = false;  // it runs on while a direction is held...
  FIELD(double, step) = 1;    // ...by so many entries a frame
  FIELD(double, delay) = 0;   // entries until the next one
  FIELD(std::string, sound) = "ui_move";
  FIELD(double, sound_delay) = 1;  // frames between two sounds
  FIELD(double, sound_timer) = 0;
  FIELD(bool, sound_at_limit) = false;  // it also sounds while it is held against an end

  // A function in the place of the value is asked once.
  METHOD(init) void init_(Array<Any> list, Any value, Function on_changed = {}, Options options = {});
  METHOD(previous) virtual void previous_();
  METHOD(next) virtual void next_();
  METHOD(keepInRange) virtual void keepInRange_();
  METHOD(updateSelected) virtual void updateSelected_();  // shows the value, and tells on_changed
  void onSelected_() override;
  void update_() override;

 protected:
  void showValue(const Any& reported);
  void drawArrows(bool hide_unfocused);

 private:
  std::string words() const;
  bool runWhileHeld();
  void stepOnPress();
  void readDirections();
  void endEditing();
};
