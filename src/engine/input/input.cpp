#include "engine/input/input.hpp"

#include <algorithm>
#include <cctype>

#include "engine/core/jsonfiles.hpp"
#include "engine/core/report.hpp"
#include "platform/events.hpp"
#include "platform/pads.hpp"

using script::Any;

namespace {

constexpr const char* bindings_file = "keybinds.json";

bool containsAny(const std::string& name, std::initializer_list<const char*> parts) {
  return std::any_of(parts.begin(), parts.end(), [&](const char* part) { return name.find(part) != name.npos; });
}

// "PS5 Controller" and "Wireless PS4 pad", but not "Steps".
bool startsAWord(const std::string& name, const std::string& start) {
  for (size_t at = name.find(start); at != name.npos; at = name.find(start, at + 1))
    if (at == 0 || !std::isalpha(static_cast<unsigned char>(name[at - 1]))) return true;
  return false;
}

}  // namespace

Any Input::readBinds_() {
  const Any saved = readOrSetAside(bindings_file, "the keys are those of the start");
  return saved.isTable() ? saved : Any::table();
}

void Input::writeBinds_(Any bindings) { writeJsonFile(bindings_file, bindings); }

bool Input::checkKey_(std::string name) {
  if (platform::events::keyExists(name)) return true;
  warnOnce("There is neither an action nor a key \"" + name + "\"");
  return false;
}

std::vector<int64_t> Input::getGamepads_() { return platform::pads::connected(); }

std::optional<std::string> Input::getControllerType_() {
  const std::optional<int64_t> pad = connectedGamepad();
  if (!pad) return {};
  std::string name = platform::pads::name(*pad);
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
  if (containsAny(name, {"nintendo", "switch", "joy-con", "wii", "gamecube", "nso", "nes"})) return "switch";
  if (containsAny(name, {"sony", "playstation", "dualshock", "dualsense", "dualforce"}) || startsAWord(name, "ps"))
    return "ps4";
  return "xbox";
}

void Input::vibrate_(double first, Number second, Number third) {
  const std::optional<int64_t> pad = connectedGamepad();
  if (!pad) return;
  if (third)
    platform::pads::vibrate(*pad, first, second.value_or(first), *third);
  else if (second)
    platform::pads::vibrate(*pad, first, first, *second);
  else
    platform::pads::vibrate(*pad, 1, 1, first);
}

Input::Point Input::getWindowMousePosition_() {
  const auto [x, y] = platform::events::mouse();
  return {x, y};
}

std::tuple<bool, double> Input::clickOn(Number button, const std::function<bool(double x, double y)>& hits) {
  if (button) {
    const auto [pressed, x, y, presses] = mousePressed(*button);
    if (!pressed) return {false, 0};
    return {hits(x, y), *button};
  }
  double missed = 0;
  const double last = Any::of(this).get("mouse_button_max", 0.0);
  for (double each = 1; each <= last; ++each) {
    const auto [hit, pressed] = clickOn(each, hits);
    if (hit) return {true, each};
    missed = std::max(missed, pressed);
  }
  return {false, missed};
}

SCRIPT_CLASS(Input) {
  for (const char* part : {"handlers", "keys", "bindings", "gamepads", "pointer", "prompts"})
    script::runEmbedded(("src/engine/input/" + std::string(part) + ".lua").c_str());
}
