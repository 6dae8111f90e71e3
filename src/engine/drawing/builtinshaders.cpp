// The shaders that the engine brings along, as Vantora.Shaders: name to shader.
#include <array>
#include <map>

#include "engine/assets/media.hpp"
#include "engine/core/vantora.hpp"

namespace {

// Two colours that repeat along one side of the picture, `scale` of it at a time.
const std::string gradient = R"(
uniform vec3 from, to;
uniform float scale;
vec4 pixel(vec2 uv, vec4 color) {
  float place = fract(uv.AXIS / scale);
  return texture(picture, uv) * vec4(mix(from, to, place), 1.0) * color;
}
)";

std::string along(const std::string& axis) {
  std::string source = gradient;
  return source.replace(source.find("AXIS"), 4, axis);
}

const std::map<std::string, std::string> sources = {
    {"GradientH", along("x")},
    {"GradientV", along("y")},

    // Through the colours of a small picture, which is `colorSize` pixels large.
    {"DynGradient", R"(
uniform sampler2D colors;
uniform vec2 colorSize;
vec4 pixel(vec2 uv, vec4 color) {
  vec2 place = uv * (colorSize - 1.0) + 0.5;
  vec2 corner = (max(vec2(0.0), floor(place - vec2(0.5, 1.0))) + 0.5) / colorSize;
  vec2 next = corner + 1.0 / colorSize;
  vec2 share = place - corner * colorSize;
  vec4 upper = mix(texture(colors, corner), texture(colors, vec2(next.x, corner.y)), share.x);
  vec4 lower = mix(texture(colors, vec2(corner.x, next.y)), texture(colors, next), share.x);
  return texture(picture, uv) * mix(upper, lower, share.y) * color;
}
)"},

    // Two colours along a direction inside a box, laid over the picture.
    {"AngleGradient", R"(
uniform vec4 from, to, bounds;
uniform float amount, angle;
vec4 pixel(vec2 uv, vec4 color) {
  vec4 shown = texture(picture, uv);
  vec2 place = (uv - bounds.xy) / max(bounds.zw, vec2(1e-6)) - 0.5;
  float along = dot(place, vec2(cos(angle), sin(angle))) + 0.5;
  return mix(shown, mix(from, to, smoothstep(0.0, 1.0, along)) * shown.a, amount);
}
)"},

    {"White", R"(
uniform float whiteAmount;
vec4 pixel(vec2 uv, vec4 color) {
  vec4 shown = texture(picture, uv) * color;
  return vec4(mix(shown.rgb, vec3(1.0), whiteAmount), shown.a);
}
)"},

    {"AddColor", R"(
uniform vec3 inputcolor;
uniform float amount;
vec4 pixel(vec2 uv, vec4 color) {
  vec4 shown = texture(picture, uv) * color;
  return vec4(mix(shown.rgb, inputcolor, amount), shown.a);
}
)"},

    // The picture's shape, for the stencil.
    {"Mask", R"(
vec4 pixel(vec2 uv, vec4 color) {
  if (texture(picture, uv).a == 0.0) discard;
  return vec4(1.0);
}
)"},
};

}  // namespace

void Vantora::openShaders() {
  using Gaps = platform::Shader::Gaps;
  const script::Any shaders = script::Any::table();
  for (const auto& [name, source] : sources) {
    const auto shader = std::make_shared<platform::Shader>(name, source);
    shader->setGaps(name == "Mask" ? Gaps::discarded : Gaps::transparent);
    if (shader->has("scale")) shader->send("scale", std::array{1.f});
    shaders.set(name, wrap<Shader>(shader));
  }
  script::Any::of(this).set("Shaders", shaders);
}
