// The part of Input that reads gamepads.
#include <cmath>

#include "engine/core/vantora.hpp"
#include "engine/input/input.hpp"
#include "platform/pads.hpp"

static constexpr double stick_threshold = 0.5, trigger_threshold = 0.9;  // from there on they are held like keys

static std::string keyOfButton(const std::string& button) { return std::string(Input::button_prefix) + button; }

void Input::addGamepadHandlers() {
  handlers.set("padadded", closure([this](int64_t pad) { active_gamepad = connected_gamepad = pad; }));
  handlers.set("padremoved", closure([this](int64_t pad) {
                 if (active_gamepad == pad) active_gamepad.reset();
                 // An entry left behind would keep moveAxis ignoring the resting values of the
                 // other pads on that axis until one of them is pushed past the threshold.
                 std::erase_if(pushing_pads_, [&](const auto& axis) { return axis.second == pad; });
                 if (connected_gamepad != pad) return;
                 const std::vector<int64_t> left = platform::pads::connected();
                 connected_gamepad = left.empty() ? std::nullopt : std::optional(left[0]);
               }));
  handlers.set("padpressed", closure([this](int64_t pad, std::string button) {
                 active_gamepad = connected_gamepad = pad;
                 onKeyPressed(keyOfButton(button), false);
               }));
  handlers.set("padreleased", closure([this](int64_t, std::string button) { onKeyReleased(keyOfButton(button)); }));
  handlers.set("padmoved",
               closure([this](int64_t pad, std::string axis, double value) { moveAxis(pad, axis, value); }));
}

// It may be asked about whatever getPrimaryBind answers: a chord, or nothing.
std::tuple<bool, script::Any> Input::isGamepad_(Any key) {
  const std::string name = key.as<std::string>("");
  if (!isButton(name)) return {false, key};
  return {true, name.substr(button_prefix.size())};
}

// --- sticks and triggers

namespace {

// One axis by its name in the events, with the field of Input that keeps its value and the buttons
// it acts as. A stick's axis has two, for its negative and its positive side; a trigger has only
// `above`.
struct PadAxis {
  const char* name;
  double Input::*field;
  const char *below, *above;    // the buttons that it stands for
  const char* stick = nullptr;  // none: a trigger
  bool vertical = false;
};
// Up is the negative side of a vertical axis, so "lsup" stands in the place of `below`.
constexpr PadAxis pad_axes[] = {
    {"leftx", &Input::gamepad_left_x, "lsleft", "lsright", "left"},
    {"lefty", &Input::gamepad_left_y, "lsup", "lsdown", "left", true},
    {"rightx", &Input::gamepad_right_x, "rsleft", "rsright", "right"},
    {"righty", &Input::gamepad_right_y, "rsup", "rsdown", "right", true},
    {"lefttrigger", &Input::gamepad_left_trigger, nullptr, "lefttrigger"},
    {"righttrigger", &Input::gamepad_right_trigger, nullptr, "righttrigger"},
};

}  // namespace

// `key_down` doesn't tell whether it was pushed before: who acted on it may have let go of the key.
void Input::pushAsButton(const char* button, bool far_enough) {
  const std::string key = keyOfButton(button);
  // An axis can report many values while it is held over. The set lets only the first one past the
  // threshold press the key, and only the first one back release it.
  if (far_enough && pushed_.insert(key).second) onKeyPressed(key, false);
  if (!far_enough && pushed_.erase(key) > 0) onKeyReleased(key);
}

// With pushed_ empty, a stick that is still held over presses its button again at its next
// reading.
void Input::forgetHeld() {
  pushed_.clear();
  pushing_pads_.clear();
  clear(std::nullopt, true);
}

void Input::moveAxis(int64_t pad, const std::string& name, double value) {
  const PadAxis* axis = std::ranges::find(pad_axes, name, &PadAxis::name);
  if (axis == std::end(pad_axes)) return;
  const double threshold = axis->stick ? stick_threshold : trigger_threshold;
  // The pad that holds this axis past the threshold, if one does. The pads share the same fields,
  // so only that one may bring the value back to rest, but another takes the axis over by pushing
  // it.
  std::optional<int64_t>& pushing = pushing_pads_[name];
  if (std::abs(value) > threshold)
    active_gamepad = connected_gamepad = pushing = pad;
  else if (pushing.value_or(pad) != pad)
    return;  // a second pad that lies there is never quite at rest, and would let go of the first one's stick
  else
    pushing.reset();
  // This has to be stored first, as getThumbstick reads both axes from the fields. Even its raw
  // answer respects the dead zone of the whole stick: with one of 0.6, a stick at (0.55, 0) gives
  // 0 and presses nothing.
  this->*axis->field = value;
  if (axis->stick) {
    const auto [x, y] = getThumbstick(axis->stick, true);
    value = axis->vertical ? y : x;
    pushAsButton(axis->below, value < -threshold);
  }
  pushAsButton(axis->above, value > threshold);
}

bool Input::isThumbstick_(std::string key, Name which) {
  return std::ranges::any_of(pad_axes, [&](const PadAxis& axis) {
    if (!axis.stick || (which && which != axis.stick)) return false;
    return key == keyOfButton(axis.below) || key == keyOfButton(axis.above);
  });
}

Input::Point Input::getThumbstick_(std::string stick, bool raw) {
  if (stick != "left" && stick != "right") script::fail("a stick is \"left\" or \"right\", not \"" + stick + '"');
  double x = stick == "left" ? gamepad_left_x : gamepad_right_x;
  double y = stick == "left" ? gamepad_left_y : gamepad_right_y;
  const double dead_zone = Vantora->setting((stick + "StickDeadzone").c_str()).as(0.2);
  double length = std::sqrt(x * x + y * y);
  // A stick may report more than a length of 1 in its corners. (1, 1) becomes about (0.71, 0.71),
  // so a diagonal reaches no further than a straight push.
  if (!raw && length > 1) {
    x /= length;
    y /= length;
    length = 1;
  }
  if (length <= dead_zone) return {0, 0};
  // The share grows from 0 at the edge of the dead zone to 1 at full length. With a dead zone of
  // 0.2, a stick at (0.6, 0) has a share of 0.4 / 0.8 = 0.5 and answers (0.3, 0).
  const double share = raw ? 1 : (length - dead_zone) / (1 - dead_zone);
  return {x * share, y * share};
}

Input::Point Input::getLeftThumbstick_() { return getThumbstick("left"); }
Input::Point Input::getRightThumbstick_() { return getThumbstick("right"); }

// --- the device

static bool containsAny(const std::string& name, std::initializer_list<const char*> parts) {
  return std::any_of(parts.begin(), parts.end(), [&](const char* part) { return name.find(part) != name.npos; });
}

// "PS5 Controller" and "Wireless PS4 pad", but not "Steps".
static bool startsAWord(const std::string& name, const std::string& start) {
  for (size_t at = name.find(start); at != name.npos; at = name.find(start, at + 1))
    if (at == 0 || !std::isalpha(static_cast<unsigned char>(name[at - 1]))) return true;
  return false;
}

// The answers are the keys of the tables in listButtonSprites. Names are compared in lower case,
// and an unfamiliar pad counts as "xbox"; only without a pad is there no answer.
std::optional<std::string> Input::getControllerType_() {
  const std::optional<int64_t> pad = connected_gamepad;
  if (!pad) return {};
  std::string name = platform::pads::name(*pad);
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
  if (containsAny(name, {"nintendo", "switch", "joy-con", "wii", "gamecube", "nso", "nes"})) return "switch";
  if (containsAny(name, {"sony", "playstation", "dualshock", "dualsense", "dualforce"}) || startsAWord(name, "ps"))
    return "ps4";
  return "xbox";
}

// The last argument given is also the last one passed on. (2) calls the platform with 1, 1, 2;
// (0.5, 2) with 0.5, 0.5, 2; and (0.5, 0.3, 2) with just those.
void Input::vibrate_(double first, Number second, Number third) {
  const std::optional<int64_t> pad = connected_gamepad;
  if (!pad) return;
  if (third)
    platform::pads::vibrate(*pad, first, second.value_or(first), *third);
  else if (second)
    platform::pads::vibrate(*pad, first, first, *second);
  else
    platform::pads::vibrate(*pad, 1, 1, first);
}
