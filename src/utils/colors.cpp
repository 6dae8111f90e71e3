/*
 * Carries colours between C++ and the script stack, as one list or as four loose numbers, and
 * converts them to and from HSL, HSV and hex text. Reading a list fills a Color whose parts start
 * at 1, so a missing alpha ends up opaque. Malformed lists and texts end in a script error; only
 * colorOf and parseColorProperty_ accept that there is no colour at all.
 */
#include "utils/colors.hpp"

#include <charconv>
#include <cmath>

using script::L;

void script::Convert<utils::Color>::push(const utils::Color& color) {
  lua_createtable(L, 4, 0);
  lua_Integer i = 0;
  for (const double part : {color.r, color.g, color.b, color.a}) {
    pushValue(part);
    lua_rawseti(L, -2, ++i);
  }
}
utils::Color script::Convert<utils::Color>::get(int index) {
  utils::Color color;
  // Each lua_geti below pushes a value, which would shift a negative index.
  index = lua_absindex(L, index);
  int i = 0;
  for (double* part : {&color.r, &color.g, &color.b, &color.a}) {
    const bool absent = lua_geti(L, index, ++i) == LUA_TNIL;
    // Only the fourth part may be nil: {1, 0, 0} is opaque red, while {1, 0} fails at part 3.
    if (!lua_isnumber(L, -1) && !(absent && i == 4))
      fail("a colour's part " + std::to_string(i) + " must be a number, not " + kindAt(-1));
    if (!absent) *part = lua_tonumber(L, -1);
    lua_pop(L, 1);
  }
  return color;
}

void script::Convert<utils::Color>::pushParts(const utils::Color& color) {
  for (const double part : {color.r, color.g, color.b, color.a}) pushValue(part);
}
utils::Color script::Convert<utils::Color>::popParts(const char* method) {
  using Numbers = std::tuple<double, double, double, std::optional<double>>;
  // The answer must fill the top four slots, with nil where it had less. A list is looked for in
  // the first of them, then three numbers with an optional alpha.
  const int first = lua_gettop(L) - parts + 1;
  utils::Color color;
  if (is(first))
    color = get(first);
  else if (Convert<Numbers>::is(first)) {
    const auto [r, g, b, a] = Convert<Numbers>::get(first);
    color = {r, g, b, a.value_or(1)};
  } else
    failForKind(first, method, "must answer", [] { return std::string("the numbers of a colour"); });
  lua_settop(L, first - 1);
  return color;
}

namespace utils {

// The decimals stand for sixths and thirds, and are part of what content was tuned with.
constexpr double sixth = 0.16667, third = 0.33334, two_thirds = 0.66667;

// Red, (0, 1, 0.5), gives q = 1 and p = 0. Its blue channel wraps from -0.33334 to 0.66666, just
// under two_thirds, and so comes out as 0.00006 instead of 0.
Three hslToRgb_(double h, double s, double l) {
  if (s == 0) return {l, l, l};
  const double q = l < 0.5 ? l * (1 + s) : l + s - l * s, p = 2 * l - q;
  const auto channel = [&](double t) {
    if (t < 0) t += 1;
    if (t > 1) t -= 1;
    if (t < sixth) return p + (q - p) * 6 * t;
    if (t < 0.5) return q;
    if (t < two_thirds) return p + (q - p) * (two_thirds - t) * 6;
    return p;
  };
  return {channel(h + third), channel(h), channel(h - third)};
}

Three rgbToHsl_(double r, double g, double b) {
  const double max = std::max({r, g, b}), min = std::min({r, g, b}), l = (max + min) / 2;
  // A grey has no hue, and d would be 0 in the divisions below.
  if (max == min) return {0, 0, l};
  const double d = max - min, s = l > 0.5 ? d / (2 - max - min) : d / (max + min);
  // Counts sixths of the colour circle from red. (1, 0, 0.5) has red greatest and g < b, so it
  // gets -0.5 + 6 = 5.5, which keeps the hue from being negative.
  double sector = (r - g) / d + 4;
  if (max == r)
    sector = (g - b) / d + (g < b ? 6 : 0);
  else if (max == g)
    sector = (b - r) / d + 2;
  return {sector * sixth, s, l};
}

Three hsvToRgb_(double h, double s, double v) {
  if (s <= 0) return {v, v, v};
  h *= 6;
  // With h = 0.25, s = v = 1, h becomes 1.5 and x is 0.5; row 1 then gives (0.5, 1, 0). At h = 1
  // the clamp picks the last row, where x = 0 gives red again.
  const double c = v * s, x = (1 - std::abs(h - 2 * std::floor(h / 2) - 1)) * c, m = v - c;
  const Three sectors[] = {{c, x, 0}, {x, c, 0}, {0, c, x}, {0, x, c}, {x, 0, c}, {c, 0, x}};
  const auto [r, g, b] = sectors[int(clamp_(std::floor(h), 0, 5))];
  return {r + m, g + m, b + m};
}

// Two digits of a colour text as a part of 1.
static double hexPart(std::string_view hex, size_t at) {
  unsigned value = 0;
  const char* const digits = hex.data() + at;
  // The size is tested first, so that from_chars can't read past the text; both characters must be
  // hex digits.
  if (hex.size() < at + 2 || std::from_chars(digits, digits + 2, value, 16).ptr != digits + 2)
    script::fail('"' + std::string(hex) + "\" is no colour: it should look like \"#FF8000\"");
  return value / 255.0;
}

Color hexToRgb_(std::string_view hex, Number alpha) {
  return {hexPart(hex, 1), hexPart(hex, 3), hexPart(hex, 5), alpha.value_or(1)};
}
std::string rgbToHex_(Color color) {
  char text[8];
  // Cuts off rather than rounds: 0.5 becomes 127, written 7F.
  const auto part = [](double value) { return unsigned(clamp_(value, 0, 1) * 255); };
  std::snprintf(text, sizeof text, "#%02X%02X%02X", part(color.r), part(color.g), part(color.b));
  return text;
}
std::optional<Color> parseColorProperty_(std::optional<std::string> property) {
  if (!property) return {};
  return Color{hexPart(*property, 3), hexPart(*property, 5), hexPart(*property, 7), hexPart(*property, 1)};
}

Color mergeColor_(Color from, Color to, double amount) {
  return {lerp_(from.r, to.r, amount), lerp_(from.g, to.g, amount), lerp_(from.b, to.b, amount),
          lerp_(from.a, to.a, amount)};
}
std::tuple<double, double, double, double> unpackColor_(Color color) { return {color.r, color.g, color.b, color.a}; }

Color colorOf(const script::Any& color, Color otherwise) {
  if (!color) return otherwise;
  // as<Color> is empty for anything but a table, so this test must come before the dereference.
  if (!color.isTable()) script::fail("a colour is a list {r, g, b, a}, not " + color.kind());
  return *color.as<Color>();
}

}  // namespace utils
