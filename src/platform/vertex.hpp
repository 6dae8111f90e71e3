// What the renderer hands to the device.
#pragma once

#include <array>
#include <cstdint>

namespace platform {

struct Vertex {
  float x, y;  // in the pixels of the canvas or window
  float u, v;  // in the texture, from 0 to 1
  std::array<uint8_t, 4> color;
};

using Corners = std::array<Vertex, 4>;  // of a quad, in the order in which they go round

}  // namespace platform
