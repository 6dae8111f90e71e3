// A progress bar. It draws no children.
#pragma once

#include "engine/ui/component.hpp"

class BarComponent : public Component {
  SCRIPT_MEMBERS(BarComponent)

 public:
  struct Options : Table {
    KEY(bool, vertical)
    KEY(Color, background, Color{0.5, 0, 0})
    KEY(Color, fill, Color{1, 0, 0})
  };

  FIELD(Value, progress){this};   // from 0 to 1, or a function that is asked for it at each draw
  FIELD(bool, vertical) = false;  // it fills from the bottom, not from the left
  FIELD(Held<Color>, background){this};
  FIELD(Held<Color>, fill){this};

  METHOD(init) void init_(Any progress, Sizing* x_sizing = nullptr, Sizing* y_sizing = nullptr, Options options = {});
  METHOD(getProgress) virtual double getProgress_();
  void draw_() override;
};
