// The part of Input that follows the mouse, and the cursor that a gamepad moves in its place.
#include <cmath>

#include "engine/core/vantora.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/input/input.hpp"
#include "utils/maths.hpp"

static Input::Click clickAt(double x, double y, double presses) { return Input::Click().x(x).y(y).presses(presses); }
static Input::Click heldAt(double x, double y, double presses) { return clickAt(x, y, presses).dx(0).dy(0); }

void Input::onMousePressed_(double x, double y, int button, bool, Any presses) {
  if (button > 255) script::fail("no mouse has a button " + std::to_string(button));  // every tick walks over them
  // The loops over buttons end at the highest one seen so far. The field is a byte, which is why
  // they count with a wider type: at 255, a byte would wrap around and never get past it.
  mouse_button_max = uint8_t(std::max<int>(mouse_button_max, button));
  mouse_pressed.set(button, clickAt(x, y, presses.as(1.0)));
  mouse_down.set(button, heldAt(x, y, presses.as(1.0)));
}

void Input::onMouseReleased_(double x, double y, int button, bool, Any presses) {
  mouse_released.set(button, clickAt(x, y, presses.as(1.0)));
  // Zero presses means not held; findClick takes such an entry for none.
  mouse_down.set(button, heldAt(0, 0, 0));
}

void Input::onMouseMoved_(double x, double y, double dx, double dy) {
  // findClick leaves out buttons that aren't held, and finds none at all while `sight` is nothing:
  // then what is held keeps its old position.
  for (int button = 1; button <= mouse_button_max; ++button)
    if (std::optional<Click> held = findClick(mouse_down, button)) held->x(x).y(y).dx(dx).dy(dy);
}

void Input::onWheelMoved_(double x, double y) { Vantora->onWheelMoved(x, y); }

// At the start of a tick nothing has happened yet, and what is held hasn't moved.
void Input::clearMouse() {
  for (int button = 1; button <= mouse_button_max; ++button) {
    for (Clicks* clicks : {&mouse_pressed, &mouse_released}) {
      const std::optional<Click> last = (*clicks)[button];
      // Entries already at zero stay, so that a tick without clicks makes no new ones.
      if (!last || last->presses() > 0) clicks->set(button, clickAt(0, 0, 0));
    }
    if (std::optional<Click> held = mouse_down[button])
      held->dx(0).dy(0);
    else
      mouse_down.set(button, heldAt(0, 0, 0));
  }
}

// --- questions

std::optional<Input::Click> Input::findClick(const Clicks& clicks, Number button) {
  if (sight == Sight::nothing) return {};
  if (button) {
    const std::optional<Click> click = clicks[*button];
    return click && click->presses() > 0 ? click : std::nullopt;
  }
  // Without a given button, the lowest one that has a click wins.
  for (int each = 1; each <= mouse_button_max; ++each)
    if (const std::optional<Click> click = findClick(clicks, each)) return click;
  return {};
}

static std::tuple<bool, double, double, double> answerFor(const std::optional<Input::Click>& click) {
  if (!click) return {};
  return {true, click->x(), click->y(), click->presses()};
}

std::tuple<bool, double, double, double> Input::mousePressed_(Number button) {
  return answerFor(findClick(mouse_pressed, button));
}

std::tuple<bool, double, double, double> Input::mouseReleased_(Number button) {
  return answerFor(findClick(mouse_released, button));
}

std::tuple<bool, double, double, double, double, double> Input::mouseDown_(Number button) {
  const std::optional<Click> held = findClick(mouse_down, button);
  if (!held) return {};
  return {true, held->x(), held->y(), held->dx(), held->dy(), held->presses()};
}

// The second value is the button that hit, or one that was pressed and missed, or 0 for no press.
// If buttons 1 and 3 are both pressed and miss, the answer without a given button is false and 3,
// the highest.
std::tuple<bool, double> Input::clickOn(Number button, const std::function<bool(double x, double y)>& hits) {
  if (button) {
    const auto [pressed, x, y, presses] = mousePressed(*button);
    if (!pressed) return {false, 0};
    return {hits(x, y), *button};
  }
  double missed = 0;
  for (double each = 1; each <= mouse_button_max; ++each) {
    const auto [hit, pressed] = clickOn(each, hits);
    if (hit) return {true, each};
    missed = std::max(missed, pressed);
  }
  return {false, missed};
}

// --- positions

static Input::Point inGamePixels(double x, double y, bool relative) {
  const double scale = Vantora->getGameScale();
  // A distance is rounded to the nearest pixel and needs no offset; a position belongs to the
  // pixel that it lies in. At a scale of 2 with 100 to the left, 305 is at floor(205 / 2) = 102,
  // while a way of 5 is floor(2.5 + 0.5) = 3.
  if (relative) return {std::floor(x / scale + 0.5), std::floor(y / scale + 0.5)};
  const auto [left, top] = Vantora->getSideOffsets();
  return {std::floor((x - left) / scale), std::floor((y - top) / scale)};
}

Input::Point Input::getMousePosition_(Number x, Number y, bool relative) {
  const auto [mouse_x, mouse_y] = platform::events::mouse();
  return inGamePixels(x.value_or(mouse_x), y.value_or(mouse_y), relative);
}

Input::Point Input::getGamepadCursorPosition_(Number x, Number y, bool relative) {
  const double scale = Vantora->getGameScale();
  // The cursor is kept in window pixels divided by the scale, side margins included. Multiplying
  // gives the window position that inGamePixels expects.
  return inGamePixels(x.value_or(gamepad_cursor_x * scale), y.value_or(gamepad_cursor_y * scale), relative);
}

Input::Point Input::getCurrentCursorPosition_(Number x, Number y, bool relative) {
  return usingGamepad() ? getGamepadCursorPosition(x, y, relative) : getMousePosition(x, y, relative);
}

void Input::moveGamepadCursor_() {
  const auto [x, y] = getLeftThumbstick();
  const double scale = Vantora->getGameScale(), speed = 16 * DTMULT;
  // The limits are those of the whole window, so the cursor can also stand in the side margins.
  gamepad_cursor_x = utils::clamp(gamepad_cursor_x + x * speed, 0, Graphics->getWidth() / scale);
  gamepad_cursor_y = utils::clamp(gamepad_cursor_y + y * speed, 0, Graphics->getHeight() / scale);
}
