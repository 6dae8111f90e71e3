// A Bézier curve as scripts hold it: a smooth way from its first control point to its last, for t from 0 to 1.
#pragma once

#include "platform/bezier.hpp"
#include "script/script.hpp"

class BezierCurve : public script::Instance {
  SCRIPT_MEMBERS(BezierCurve)

 public:
  using Pair = std::tuple<double, double>;

  METHOD(init) void init_(std::vector<double> coordinates);  // {x1, y1, x2, y2, ...}

  METHOD(evaluate) Pair evaluate_(double t);
  METHOD(getDerivative) BezierCurve* getDerivative_();  // a new one, whose points are this one's velocity
  METHOD(translate) void translate_(double x, double y);
  // The whole curve or a stretch of it as {x1, y1, x2, y2, ...}, for Graphics.line.
  METHOD(getPolyline) std::vector<double> getPolyline_(Number from = {}, Number to = {}, Number steps = {});
  METHOD(onClone) void onClone_(BezierCurve& source) { curve_ = source.curve_; }

 private:
  platform::Bezier curve_;
};
