// A component with the outline of the main menu's buttons around it, in its own colour.
#pragma once

#include "engine/ui/component.hpp"

class MainMenuBoxComponent : public Component {
  SCRIPT_MEMBERS(MainMenuBoxComponent)

 public:
  METHOD(init) void init_(Sizing* x_sizing = nullptr, Sizing* y_sizing = nullptr, Any options = {});
  void draw_() override;
};
