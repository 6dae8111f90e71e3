// An item around any object, with the heart at its left while the cursor is on it.
#pragma once

#include "engine/ui/components/abstractmenuitemcomponent.hpp"

class SoulMenuItemComponent : public AbstractMenuItemComponent {
  SCRIPT_MEMBERS(SoulMenuItemComponent)

 public:
  FIELD(bool, draw_soul) = true;  // off in a menu that has a heart of its own

  METHOD(init) void init_(Object* child = nullptr, Function callback = {}, Any options = {});
  void onAdd_(Object* parent) override;
  void draw_() override;
};
