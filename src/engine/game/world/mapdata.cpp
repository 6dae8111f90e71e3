/*
 * Holds the longer methods of the record views and the texts of their complaints. Properties words
 * its errors with the owner that is being loaded and notes which names were asked for; the
 * objects, layers and paths derive kinds, nested layers and positions from their raw keys.
 * lowerCase and nameFrom give names one spelling, so that lookups and flags agree.
 */
#include "engine/game/world/mapdata.hpp"

#include <numbers>

#include "engine/core/report.hpp"
#include "utils/texts.hpp"

using script::Any;
using script::Array;

namespace {

std::string complaintAbout(const std::string& property, const std::string& wanted, const Any& value) {
  const std::string given = value.isText() ? "the text \"" + nameFrom(value) + "\"" : value.kind();
  const std::string owner = Properties::owner.empty() ? "The" : Properties::owner + ": the";
  return owner + " property \"" + property + "\" must be " + wanted + ", not " + given;
}

}  // namespace

Array<Any> Properties::list(const char* name) const {
  // The bare name is noted even if the map has "target1" and "target2": warnOfUnreadProperties
  // cuts such numbers off before it compares.
  if (asked_for) asked_for->insert(name);
  return utils::call<Array<Any>>("parsePropertyList", name, *this);
}

Array<Any> Properties::groups(const char* name) const {
  if (asked_for) asked_for->insert(name);
  return utils::call<Array<Any>>("parsePropertyMultiList", name, *this);
}

// Anything has a truth, so the game can go on; but the text "false" is true, which nobody means.
bool Properties::truthOf(const std::string& name, const Any& value) {
  if (value.type() != LUA_TBOOLEAN && !owner.empty())
    warn(complaintAbout(name, "true or false (a \"bool\" in the editor)", value) + ". It counts as true.");
  return bool(value);
}

void Properties::refuse(const std::string& name, const std::string& wanted, const Any& value) {
  script::fail(complaintAbout(name, wanted, value));
}

void Properties::missing(const std::string& name, const std::string& meaning) {
  script::fail((owner.empty() ? "It" : owner + ": it") + " needs the property \"" + name + "\", " + meaning);
}

std::string MapObject::objectKind() const {
  const Any given = (*this)["type"] ? (*this)["type"] : (*this)["class"];
  const std::string kind = given.as<std::string>("");
  return kind.empty() ? name() : kind;
}

std::optional<platform::Point> MapPath::pointAt(double part) const {
  // An ellipse starts at its right end: a quarter of the way lies at x, y + ry. Its parts may pass
  // 1, as the angle just goes round again.
  if (shape() == "ellipse") {
    const double angle = part * 2 * std::numbers::pi;
    return platform::Point{x() + std::cos(angle) * rx(), y() + std::sin(angle) * ry()};
  }
  const Array<MapPoint> corners = points();
  const double goal = part * length();
  double covered = 0;
  for (lua_Integer next = 2; next <= corners.size(); ++next) {
    const MapPoint from = corners[next - 1], to = corners[next];
    const double stretch = utils::dist_(from.x(), from.y(), to.x(), to.y());
    // With stretches of 60 and 40, the part 0.8 has the goal 80: the first is passed, and the
    // second is entered by 20 / 40, its middle. Corners that coincide are skipped, which also
    // avoids a division by zero.
    if (stretch > 0 && covered + stretch > goal) {
      const double along = (goal - covered) / stretch;
      return platform::Point{utils::lerp_(from.x(), to.x(), along), utils::lerp_(from.y(), to.y(), along)};
    }
    covered += stretch;
  }
  return {};
}

Array<MapLayer> MapLayer::layers() const {
  // A layer that is no group gives an empty list, so whoever walks down the layers needs no test
  // of the type.
  return (*this)["layers"].to<std::optional<Array<MapLayer>>>("the key layers").value_or(Array<MapLayer>());
}

std::string MapLayer::lowerName() const { return lowerCase(name()); }

std::string lowerCase(std::string text) {
  // The cast matters: std::tolower is undefined for negative values, which the bytes of accented
  // letters can be.
  for (char& letter : text) letter = char(std::tolower(static_cast<unsigned char>(letter)));
  return text;
}

std::string nameFrom(const Any& value) {
  if (value.isNumber()) return utils::numberText(value.as<double>(0));
  if (value.type() == LUA_TBOOLEAN) return value ? "true" : "false";
  return value.as<std::string>().value_or(value.kind());
}
