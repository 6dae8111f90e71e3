/*
 * Shows a stick and buttons on phones and turns touches on them into key presses and releases,
 * which go to Input's own handlers. Loading lays the controls out and wraps the touch handlers;
 * from then on each touch arrives in onTouch, which moves the stick or looks for a button under
 * the finger. The stick's position becomes a list of directions, and the difference from the
 * previous list decides which keys go down or up. A button's key is remembered by touch until that
 * touch ends.
 */
#include "engine/input/touchcontrols.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/input/input.hpp"
#include "engine/input/textinput.hpp"
#include "platform/system.hpp"
#include "utils/maths.hpp"

using script::Any;

void TouchControls::init_() {
  Config config = Config().enabled(false).btn_size(90).stick_radius(108).stick_handle(45);
  CONFIG = config.threshold(0.3).safe_margin(10).opacity(0.5);
  joystick = Stick().active(false).base_x(0).base_y(0).handle_x(0).handle_y(0).dx(0).dy(0);
}

bool TouchControls::isPhone_() {
  const std::string system = platform::system::name();
  return system == "Android" || system == "iOS";
}

// The order matters: place reads the screen size and puts the images into the buttons, so both
// must be there first. Each call wraps the touch handlers once more, so it is meant to run once;
// after a second call one touch would go through onTouch twice.
void TouchControls::load_() {
  if (!isPhone()) return;
  const double scale = Vantora->getGameScale();
  CONFIG->enabled(true).screen_w(Graphics->getWidth() / scale).screen_h(Graphics->getHeight() / scale);
  load_images();
  place();
  active_buttons.clear();
  active_dirs.clear();
  last_dirs.clear();
  register_touch_callbacks();
}

void TouchControls::load_images_() {
  const auto read = [](const std::string& name) {
    return Assets->readTexture("src/engine/mobilecontrols/spr_" + name + ".png");
  };
  images.set("base", read("joybase_1"));
  images.set("handle", read("joystick_1"));
  for (const std::string key : {"z", "x", "c"})
    images.set(key, Array<Texture*>{read(key + "_button_0"), read(key + "_button_1")});
}

// The stick at the lower left; the buttons at the lower right, one above the other, each further right.
void TouchControls::place() {
  const Config config = *CONFIG;
  const double size = config.btn_size(), radius = config.stick_radius(), margin = config.safe_margin();
  joystick->base_x(margin + radius).base_y(config.screen_h() - margin - 1.7 * radius);

  const double x = config.screen_w() - margin - 2.2 * size, y = config.screen_h() - margin - 1.7 * size;
  const auto button = [&](const char* name, const char* key, double left, double up) -> Button {
    return Button().name(name).key(key).x(x - left * size).y(y - up * size).size(size).img(images[key]);
  };
  // In an area of 1000 by 600, with the sizes from init, x is 792 and y is 437, so confirm stands
  // at 648, 437, cancel at 720, 365 and menu at 792, 293. Neighbours overlap in a corner of 18 by
  // 18, where onTouch gives the touch to the earlier one in this list.
  buttons = {button("confirm", "z", 1.6, 0), button("cancel", "x", 0.8, 0.8), button("menu", "c", 0, 1.6)};
  validate_button_positions();
}

// A button's position is its top left corner, so its far limits leave room for the whole square.
// The stick's is its centre, so the radius is kept free on both sides.
void TouchControls::validate_button_positions_() {
  const double radius = CONFIG->stick_radius(), margin = CONFIG->safe_margin();
  const double right = CONFIG->screen_w() - margin, bottom = CONFIG->screen_h() - margin;
  for (Button button : buttons) {
    button.x(utils::clamp(button.x(), margin, right - button.size()));
    button.y(utils::clamp(button.y(), margin, bottom - button.size()));
  }
  Stick stick = *joystick;
  stick.base_x(utils::clamp(stick.base_x(), margin + radius, right - radius));
  stick.base_y(utils::clamp(stick.base_y(), margin + radius, bottom - radius));
  stick.handle_x(stick.base_x()).handle_y(stick.base_y());
}

// --- keys

bool TouchControls::has_value_(Any list, Any value) { return list && utils::call<bool>("containsValue", list, value); }

// The directions have the names of the arrow keys, so a known one comes back as it is. Anything
// else gives no key, and then no press or release is sent.
TouchControls::Key TouchControls::dir_to_key_(Any direction) {
  for (const char* key : {"left", "right", "up", "down"})
    if (direction == key) return key;
  return {};
}

void TouchControls::simulate_keypress_(Key key) {
  if (key) Input->handlers["keypressed"](key);
}

void TouchControls::simulate_keyrelease_(Key key) {
  if (key) Input->handlers["keyreleased"](key);
}

// --- the stick

bool TouchControls::is_in_stick_area_(double x, double y) {
  return std::hypot(x - joystick->base_x(), y - joystick->base_y()) <= CONFIG->stick_radius();
}

void TouchControls::update_stick_(double x, double y) {
  Stick stick = *joystick;
  const double radius = CONFIG->stick_radius();
  // Inside the circle the offset is divided by the radius, outside it by the distance, so the
  // handle stops at the rim and keeps its direction. With a radius of 108, a touch 54 to the right
  // gives a dx of 0.5, and one 216 to the right gives 1.
  const double reach = std::max(radius, std::hypot(x - stick.base_x(), y - stick.base_y()));
  const double dx = (x - stick.base_x()) / reach, dy = (y - stick.base_y()) / reach;
  stick.dx(dx).dy(dy).handle_x(stick.base_x() + dx * radius).handle_y(stick.base_y() + dy * radius);
  active_dirs.clear();
  // Each axis is tested by itself, so a diagonal holds two directions: a touch 80 right and 60
  // down gives about 0.74 and 0.56, both above 0.3. A share of exactly the threshold does not
  // count.
  for (const auto& [direction, share] : {std::pair("left", -dx), {"right", dx}, {"up", -dy}, {"down", dy}})
    if (share > CONFIG->threshold()) active_dirs.add(direction);
}

void TouchControls::sync_directions_() {
  const Array<std::string> old = last_dirs, now = active_dirs;
  // It has to be a copy, because update_stick empties and refills active_dirs in place at the next
  // move.
  last_dirs = utils::call<Array<std::string>>("copy", now);
  // Directions in both lists send nothing, so a held key is not pressed again at every move. From
  // up and right to right alone, just the release of up is sent.
  for (const std::string& direction : old)
    if (!has_value(now, direction)) simulate_keyrelease(dir_to_key(direction));
  for (const std::string& direction : now)
    if (!has_value(old, direction)) simulate_keypress(dir_to_key(direction));
}

void TouchControls::reset_stick_() {
  Stick stick = *joystick;
  stick.active(false).touch_id({}).dx(0).dy(0).handle_x(stick.base_x()).handle_y(stick.base_y());
  const Array<std::string> held = active_dirs;
  active_dirs.clear();
  last_dirs.clear();
  for (const std::string& direction : held) simulate_keyrelease(dir_to_key(direction));
}

// --- touches

bool TouchControls::is_in_button_area_(double x, double y, Button button) {
  return x >= button.x() && x <= button.x() + button.size() && y >= button.y() && y <= button.y() + button.size();
}

// The letters that the buttons stand for write nothing. So to whoever types, they are the keys that end it.
static std::string keyFor(const TouchControls::Button& button) {
  // With several lines, confirm keeps its own key even while somebody types.
  if (TextInput->active && button.name() == "cancel") return "escape";
  if (TextInput->active && button.name() == "confirm" && !TextInput->multiline) return "return";
  return button.key();
}

void TouchControls::onTouch(const std::string& event, const Any& id, double x, double y) {
  Stick stick = *joystick;
  const bool pressed = event == "touchpressed", released = event == "touchreleased";
  if (pressed && !stick.active() && is_in_stick_area(x, y)) stick.active(true).touch_id(id);
  // The stick follows the touch that took it and no other. A press that has just claimed it passes
  // here too, so the handle jumps to the finger at once.
  if (stick.active() && stick.touch_id() == id) {
    if (released) {
      reset_stick();
    } else {
      update_stick(x, y);
      sync_directions();
    }
  }
  if (released) {
    // A touch that began on no button has no key here, and the release is then skipped. Moving off
    // a button releases nothing: its key stays held until the finger is lifted.
    const Key key = active_buttons[id];
    active_buttons.erase(id);
    simulate_keyrelease(key);
  }
  if (!pressed) return;
  for (const Button& button : buttons) {
    if (!is_in_button_area(x, y, button)) continue;
    const std::string key = keyFor(button);
    // Stored before the press is sent, since the press may end the typing and change what keyFor
    // returns. The release must send the same key as the press.
    active_buttons.set(id, key);
    return simulate_keypress(key);
  }
}

// Whoever handled touches before hears of them afterwards.
void TouchControls::register_touch_callbacks_() {
  // The event's name and the earlier handler are bound when the closure is made; the other
  // arguments come with each touch. The earlier handler gets the coordinates undivided.
  const auto handle = [this](std::string event, Function earlier, Any id, double x, double y, Rest more) {
    const double scale = Vantora->getGameScale();
    onTouch(event, id, x / scale, y / scale);
    if (earlier) earlier(id, x, y, more);
  };
  for (const char* event : {"touchpressed", "touchmoved", "touchreleased"})
    Input->handlers.set(event, closure(handle, event, Input->handlers[event]));
}

// --- each frame

void TouchControls::update_() {
  // Whoever reads the presses of this frame has to do so before this call.
  if (!CONFIG->enabled()) return;
  Input->key_pressed.clear();
  Input->key_released.clear();
}

static void drawSquare(const Any& image, double x, double y, double size) {
  Texture& picture = image.need<Texture>();
  // The scale comes from the picture's own size: one 45 pixels wide is drawn at twice its width to
  // fill 90.
  Draw->draw(&picture, x, y, 0, size / picture.getWidth(), size / picture.getHeight());
}

void TouchControls::draw_() {
  if (!CONFIG->enabled()) return;
  const Stick stick = *joystick;
  const double radius = CONFIG->stick_radius(), handle = CONFIG->stick_handle();
  Draw->setColor(1, 1, 1, CONFIG->opacity());
  drawSquare(images["base"], stick.base_x() - radius, stick.base_y() - radius, 2 * radius);
  drawSquare(images["handle"], stick.handle_x() - handle, stick.handle_y() - handle, 2 * handle);
  for (const Button& button : buttons) {
    const bool pressed = has_value(Any::of(active_buttons), button.key());
    drawSquare(button.img()[pressed ? 2 : 1], button.x(), button.y(), button.size());
  }
  // Back to opaque white, or whatever is drawn next would take on the controls' opacity.
  Draw->setColor(1, 1, 1, 1);
}

SCRIPT_CLASS(TouchControls) { Any::setGlobal("MobileControls", script::make<TouchControls>()); }
