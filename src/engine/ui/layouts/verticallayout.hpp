// Lines a component's children up in a column, from the top down.
#pragma once

#include "engine/ui/layouts/layout.hpp"

class VerticalLayout : public Layout {
  SCRIPT_MEMBERS(VerticalLayout)

 public:
  METHOD(calculateTotalSize) virtual double calculateTotalSize_() { return contentAlong(Axis::down); }
  void refresh_() override;
  void draw_() override;

 protected:
  std::optional<Axis> line() const override { return Axis::down; }
};
