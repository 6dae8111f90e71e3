// Colours and what they are written as. To scripts a colour is a list {r, g, b, a} of numbers from 0 to 1, and four
// numbers where a method answers one.
#pragma once

#include "platform/pixels.hpp"
#include "utils/maths.hpp"

namespace utils {

struct Color {
  double r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Color&) const = default;
  operator platform::Color() const { return {float(r), float(g), float(b), float(a)}; }

  constexpr Color withAlpha(double alpha) const { return {r, g, b, alpha}; }
  constexpr Color faded(double amount) const { return {r, g, b, a * amount}; }
  constexpr Color operator*(Color tint) const { return {r * tint.r, g * tint.g, b * tint.b, a * tint.a}; }
};

using Three = std::tuple<double, double, double>;

Three hslToRgb_(double h, double s, double l);
Three rgbToHsl_(double r, double g, double b);
Three hsvToRgb_(double h, double s, double v);
UTILITY(hslToRgb)
UTILITY(rgbToHsl)
UTILITY(hsvToRgb)

Color hexToRgb_(std::string_view hex, Number alpha = {});  // "#RRGGBB"
std::string rgbToHex_(Color color);
std::optional<Color> parseColorProperty_(std::optional<std::string> property);  // "#AARRGGBB", as maps have it
Color mergeColor_(Color from, Color to, double amount);
std::tuple<double, double, double, double> unpackColor_(Color color);
Color colorOf(const script::Any& list, Color otherwise = {});  // where there is none
UTILITY(hexToRgb)
UTILITY(rgbToHex)
UTILITY(parseColorProperty)
UTILITY(mergeColor)
UTILITY(unpackColor)

}  // namespace utils

using utils::Color;

template <>
struct script::Convert<utils::Color> {  // a list without alpha is opaque
  static bool is(int index) { return lua_istable(L, index); }
  static void push(const utils::Color& color);
  static utils::Color get(int index);
  static std::string kind() { return "a colour {r, g, b, a}"; }

  static constexpr int parts = 4;
  static void pushParts(const utils::Color& color);
  static utils::Color popParts(const char* method);  // a list in the place of the numbers will do
};
