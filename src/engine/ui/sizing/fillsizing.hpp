// All that lies inside the padding of the component around it, whatever its siblings take; at least what fits.
#pragma once

#include "engine/ui/sizing/fitsizing.hpp"

class FillSizing : public FitSizing {
  SCRIPT_MEMBERS(FillSizing)

 public:
  double getWidth_() override;
  double getHeight_() override;

 private:
  double fillAlong(Axis axis, double fitting);
};
