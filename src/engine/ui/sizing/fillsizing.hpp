// All that lies inside the padding of the component around it, and beside its siblings in a row or a column; at least
// what fits, unless the component cuts off what doesn't.
#pragma once

#include "engine/ui/sizing/fitsizing.hpp"

class FillSizing : public FitSizing {
  SCRIPT_MEMBERS(FillSizing)

 public:
  double getWidth_() override;
  double getHeight_() override;

 private:
  Component* outer();
  double fillAlong(Axis axis, double fitting);
};
