// Just large enough for the children, and the padding. Children that fill count with the least that they need.
#pragma once

#include "engine/ui/sizing/sizing.hpp"

class FitSizing : public Sizing {
  SCRIPT_MEMBERS(FitSizing)

 public:
  double getWidth_() override { return fitAlong(Axis::across); }
  double getHeight_() override { return fitAlong(Axis::down); }

  double fitAlong(Axis axis);

 protected:
  // Set while one that fills looks for the least that it needs. A component that cuts its children off can do without
  // room for them.
  inline static bool least = false;
};
