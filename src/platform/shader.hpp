// A pixel shader with named inputs. What authors write is plain GLSL with one function to fill in:
//
//   uniform float amount;                 // an input: send("amount", …)
//
//   vec4 pixel(vec2 uv, vec4 color) {     // the colour of one pixel
//     return texture(picture, uv) * color * amount;
//   }
//
// `uv` runs from (0, 0) at the upper left to (1, 1) at the lower right of what is drawn, `color` is the draw colour,
// `picture` what is drawn (white under plain shapes), `position` the pixel's place on the canvas or window, from its
// upper left corner. `discard` leaves the pixel out, also of the stencil. Inputs are 0 until they are sent.
//
// A line `#pragma reach 4` promises that it draws nothing further than 4 pixels from what the picture holds. It then
// runs over that part of a canvas only.
#pragma once

#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "platform/image.hpp"

namespace platform {

class Shader {
 public:
  // `name` is for errors, which give the line as the author counts it.
  Shader(const std::string& name, std::string_view source);
  ~Shader();
  Shader(const Shader&) = delete;
  Shader& operator=(const Shader&) = delete;

  // Numbers for numbers, vectors, matrices (row by row) and arrays (one element after another).
  // An input that the source declares and doesn't use takes anything; one that it doesn't declare is an error.
  void send(const std::string& input, std::span<const float> numbers);
  void send(const std::string& input, const TextureRef& texture);
  bool has(const std::string& input) const { return inputs_.contains(input); }

  // What it makes of the transparent pixels of a picture. Where they stay empty, a canvas is drawn as far as it holds
  // something, which is much faster.
  enum class Gaps { filled, transparent, discarded };
  void setGaps(Gaps gaps) { gaps_ = gaps; }

 private:
  friend class Graphics;
  struct Input {
    int location = -1;  // -1: declared, not used
    unsigned type = 0;
    int count = 1;
    int unit = 0;  // of a texture
    TextureRef texture;
  };
  void findInputs(const std::string& source);
  void findReach(const std::string& source);
  Input& find(const std::string& input);

  Context context_;
  std::string name_;
  unsigned program_ = 0;
  int view_ = -1;
  Gaps gaps_ = Gaps::filled;
  int reach_ = 0;  // pixels into the gaps that it fills all the same
  std::map<std::string, Input> inputs_;
};

using ShaderRef = std::shared_ptr<Shader>;

}  // namespace platform
