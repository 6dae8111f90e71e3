// Just large enough for the children where they stand, and the padding. Children that fill don't count.
#pragma once

#include "engine/ui/sizing/sizing.hpp"

class FitSizing : public Sizing {
  SCRIPT_MEMBERS(FitSizing)

 public:
  double getWidth_() override { return fitAlong(Axis::across); }
  double getHeight_() override { return fitAlong(Axis::down); }

 private:
  double fitAlong(Axis axis);
};
