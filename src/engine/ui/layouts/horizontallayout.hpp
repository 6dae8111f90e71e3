// Lines a component's children up in a row, from left to right.
#pragma once

#include "engine/ui/layouts/layout.hpp"

class HorizontalLayout : public Layout {
  SCRIPT_MEMBERS(HorizontalLayout)

 public:
  METHOD(calculateTotalSize) virtual double calculateTotalSize_() { return contentAlong(Axis::across); }
  void refresh_() override;
  void draw_() override;

 protected:
  std::optional<Axis> line() const override { return Axis::across; }
};
