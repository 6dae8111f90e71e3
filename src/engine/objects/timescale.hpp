// Time as a subtree sees it, for the length of its update or draw.
#pragma once

#include "engine/core/state.hpp"

class Timescale {
 public:
  // `offset` gathers how far the subtree's RUNTIME has run ahead of the one outside.
  Timescale(double scale, std::optional<double>& offset) : dt_(DT), dtmult_(DTMULT), runtime_(RUNTIME) {
    if (scale != 1) {
      offset = offset.value_or(0) + (scale - 1) * DT;
      DT *= scale;
      DTMULT *= scale;
    }
    if (offset) RUNTIME += *offset;
    changed_ = scale != 1 || offset;
  }
  ~Timescale() {
    if (changed_) {
      DT = dt_;
      DTMULT = dtmult_;
      RUNTIME = runtime_;
    }
  }
  Timescale(const Timescale&) = delete;

 private:
  double dt_, dtmult_, runtime_;
  bool changed_;
};
