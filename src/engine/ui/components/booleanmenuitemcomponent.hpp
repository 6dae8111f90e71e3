// A switch, which flips when it is chosen.
#pragma once

#include "engine/ui/components/abstractmenuitemcomponent.hpp"

class BooleanMenuItemComponent : public AbstractMenuItemComponent {
  SCRIPT_MEMBERS(BooleanMenuItemComponent)

 public:
  struct Options : Table {
    KEY(std::string, on_text, "ON")
    KEY(std::string, off_text, "OFF")
  };

  FIELD(bool, value) = false;
  FIELD(Held<Function>, on_changed){this};  // (value)
  FIELD(std::string, on_text);
  FIELD(std::string, off_text);
  FIELD(Ref<Text>, text){this};

  METHOD(init) void init_(Any value = {}, Function on_changed = {}, Options options = {});  // a function is asked once
  void onSelected_() override;
};
