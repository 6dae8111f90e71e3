// How the dark menu and the health bar come in from the screen's edge and leave again. A bar has the fields
// animation_done, animation_timer and animate_out; its offset is 0 in its place and negative outside.
#pragma once

#include <cmath>

#include "engine/core/state.hpp"

namespace bar_slide {

constexpr double frames_in = 9;
constexpr double frames_out = 4;
constexpr double full_speed = 30;
constexpr double braking_distance = 40;
constexpr double braking = 2.5;

template <class Bar>
void begin(Bar& bar, bool out) {
  bar.animate_out = out;
  bar.animation_timer = 0;
  bar.animation_done = false;
}

// Answers whether the bar has left for good.
template <class Bar>
bool countTime(Bar& bar) {
  const double frames = bar.animate_out ? frames_out : frames_in;
  bar.animation_timer += DTMULT;
  if (bar.animation_timer <= frames) return false;
  bar.animation_timer = frames;
  bar.animation_done = true;
  return bar.animate_out;
}

inline double nextOffset(double offset, double hidden, bool out) {
  if (out)
    return offset <= hidden ? hidden : offset - (offset > 0 ? std::floor(offset / braking) : full_speed) * DTMULT;
  if (offset >= 0) return 0;
  return offset + (offset <= -braking_distance ? full_speed : std::ceil(-offset / braking)) * DTMULT;
}

}  // namespace bar_slide
