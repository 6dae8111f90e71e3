// A menu that the player steers with two directions, confirm and cancel while it has the focus.
//
// It reads the keys after its children, one in a tick, and clears what it acts on.
#pragma once

#include "engine/ui/components/abstractmenucomponent.hpp"

class BasicMenuComponent : public AbstractMenuComponent {
  SCRIPT_MEMBERS(BasicMenuComponent)

 public:
  struct Options : Table {
    KEY(bool, horizontal)
    KEY(bool, hold)
  };

  FIELD(bool, horizontal) = false;  // left and right, not up and down
  FIELD(bool, hold) = false;        // a held direction repeats
  FIELD(Held<Function>, cancel_callback){this};

  METHOD(init) void init_(Sizing* x_sizing = nullptr, Sizing* y_sizing = nullptr, Options options = {});
  METHOD(setCancelCallback) virtual void setCancelCallback_(Function callback = {}) { cancel_callback = callback; }
  void update_() override;
};
