// A white line across its parent, or down it.
#pragma once

#include "engine/ui/component.hpp"

class SeparatorComponent : public Component {
  SCRIPT_MEMBERS(SeparatorComponent)

 public:
  struct Options : Table {
    KEY(bool, vertical)
  };

  FIELD(bool, vertical) = false;

  METHOD(init) void init_(Options options = {});
  void draw_() override;
};
