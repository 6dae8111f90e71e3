/*
 * Turns the system's events into plain records and hands them out oldest first. `next` polls what
 * the system holds, `take` picks a translator by type, and `add` updates the record of held keys,
 * buttons and mouse before it appends to the queue. Events pushed from other threads go through
 * the same `add`, so they change that record too. Places become window pixels and key names take
 * their short form on the way in, so readers meet one convention.
 */
#include "platform/events.hpp"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <deque>
#include <mutex>
#include <set>
#include <stdexcept>

#include "platform/interruptions.hpp"
#include "platform/pads.hpp"
#include "platform/system.hpp"

namespace platform::events {
namespace {

// The lock covers the queue, the held keys and buttons, and the mouse. These run ahead of the
// queue: a key may already count as up while its press still waits there.
struct State {
  std::mutex lock;
  std::deque<Event> queue;
  std::set<std::string> keys;
  std::set<std::string> bound_keys;
  std::set<int> buttons;
  Position mouse{};
  bool repeat = false;
  bool in_background = false;  // another window has the focus
} state;

// The system calls keys "Left Shift", "Keypad +", "PageUp"; here they are "lshift", "kp+", "pageup".
std::string keyName(std::string name) {
  // The space that ends each long form matters: "Left Shift" becomes "lshift", but the arrow
  // "Left" has none and stays "left".
  for (const auto& [long_form, short_form] : {std::pair{"Keypad ", "kp"}, {"Left ", "l"}, {"Right ", "r"}}) {
    if (name.starts_with(long_form)) name.replace(0, std::string_view(long_form).size(), short_form);
  }
  std::erase(name, ' ');
  std::transform(name.begin(), name.end(), name.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? c + 32 : c; });
  return name;
}

// What a layout such as the Russian or the Greek one has where others have z, x and c.
bool isForeignLetter(SDL_Keycode key) {
  // Cyrillic 0x44f counts as foreign, é at 0xe9 lies below the limit, and the euro sign at 0x20ac
  // falls among the signs. Keys without a character, such as the arrows, carry SDL's scancode bit
  // and would otherwise pass as huge numbers.
  constexpr SDL_Keycode greek = 0x370;  // where Unicode leaves the Latin letters
  constexpr std::pair<SDL_Keycode, SDL_Keycode> more_latin{0x1e00, 0x1eff}, signs{0x2000, 0x2bff};
  const auto within = [key](const auto& range) { return key >= range.first && key <= range.second; };
  return key >= greek && !(key & SDLK_SCANCODE_MASK) && !within(more_latin) && !within(signs);
}

// A foreign letter takes the name of its place, unless its own is among the bound ones. Those are
// compared after shortening, so they must be given in the short form.
std::string keyName(SDL_Keycode key, SDL_Scancode place) {
  const std::string name = keyName(SDL_GetKeyName(key));
  return isForeignLetter(key) && !state.bound_keys.contains(name) ? keyName(SDL_GetScancodeName(place)) : name;
}

// How many pixels a step of the system's own measure has, and how many the window holds.
struct Scale {
  double x = 1, y = 1;
  int width = 0, height = 0;

  // If 800 steps hold 1600 pixels, x is 2. A window that is gone leaves the factors at 1 and the
  // size at 0: mouse places then pass unchanged and touches land at 0.
  explicit Scale(uint32_t id) {
    SDL_Window* window = SDL_GetWindowFromID(id);
    if (!window) return;
    int across, down;
    SDL_GetWindowSize(window, &across, &down);
    SDL_GetWindowSizeInPixels(window, &width, &height);
    if (across > 0 && down > 0) {
      x = static_cast<double>(width) / across;
      y = static_cast<double>(height) / down;
    }
  }
};

// Needs the lock held, which `add` sees to.
void note(const Event& event) {
  switch (event.kind) {
    case Event::keyPressed:
      state.keys.insert(event.text);
      break;
    case Event::keyReleased:
      state.keys.erase(event.text);
      break;
    case Event::mousePressed:
      state.buttons.insert(event.button);
      break;
    case Event::mouseReleased:
      state.buttons.erase(event.button);
      break;
    case Event::mouseMoved:
      break;
    default:
      return;
  }
  // Of the kinds that get here, the mouse ones come last in the enum. A key event carries no place
  // and must not move the mouse to 0, 0.
  if (event.kind >= Event::mousePressed) state.mouse = {event.x, event.y};
}

void add(Event event) {
  const std::lock_guard guard(state.lock);
  note(event);
  state.queue.push_back(std::move(event));
}

void key(const SDL_KeyboardEvent& event, Event::Kind kind) {
  // Repeats end here unless asked for; those let through are marked by `on`.
  if (event.repeat && !state.repeat) return;
  add({.kind = kind,
       .text = keyName(event.keysym.sym, event.keysym.scancode),
       .scancode = keyName(SDL_GetScancodeName(event.keysym.scancode)),
       .on = event.repeat != 0});
}

void mouseButton(const SDL_MouseButtonEvent& event, Event::Kind kind) {
  // The system counts left, middle, right; here the right button is the second.
  const int button = event.button == SDL_BUTTON_RIGHT ? 2 : event.button == SDL_BUTTON_MIDDLE ? 3 : event.button;
  const Scale scale(event.windowID);
  add({.kind = kind,
       .on = event.which == SDL_TOUCH_MOUSEID,
       .button = button,
       .presses = event.clicks,
       .x = event.x * scale.x,
       .y = event.y * scale.y});
}

// SDL gives touches as shares of the window, so they are multiplied by its whole size and not by
// the factor: 0.5 of 1600 pixels is 800.
void touch(const SDL_TouchFingerEvent& event, Event::Kind kind) {
  const Scale scale(event.windowID);
  add({.kind = kind,
       .device = event.fingerId,
       .x = event.x * scale.width,
       .y = event.y * scale.height,
       .dx = event.dx * scale.width,
       .dy = event.dy * scale.height});
}

void padButton(const SDL_ControllerButtonEvent& event, Event::Kind kind) {
  // SDL gives null for a button it has no name for; such an event is dropped.
  const char* button = SDL_GameControllerGetStringForButton(static_cast<SDL_GameControllerButton>(event.button));
  if (button) add({.kind = kind, .text = button, .device = event.which});
}

void padAxis(const SDL_ControllerAxisEvent& event) {
  if (state.in_background) return;  // the system still tells of a stick that comes back to its middle
  const char* axis = SDL_GameControllerGetStringForAxis(static_cast<SDL_GameControllerAxis>(event.axis));
  add({.kind = Event::padMoved, .text = axis, .device = event.which, .value = pads::share(event.value)});
}

// The system does so with keys, but not with pads.
void letGoOfPads() {
  // Asks what each pad still holds and queues the release itself, or the game would go on seeing
  // it held. An axis is sent with the default value 0, its rest.
  for (const int64_t pad : pads::connected()) {
    for (int i = 0; i < SDL_CONTROLLER_BUTTON_MAX; ++i) {
      const char* button = SDL_GameControllerGetStringForButton(static_cast<SDL_GameControllerButton>(i));
      if (pads::pressed(pad, button)) add({.kind = Event::padReleased, .text = button, .device = pad});
    }
    for (int i = 0; i < SDL_CONTROLLER_AXIS_MAX; ++i) {
      const char* axis = SDL_GameControllerGetStringForAxis(static_cast<SDL_GameControllerAxis>(i));
      if (pads::axis(pad, axis) != 0) add({.kind = Event::padMoved, .text = axis, .device = pad});
    }
  }
}

void window(const SDL_WindowEvent& event) {
  if (event.event == SDL_WINDOWEVENT_FOCUS_GAINED || event.event == SDL_WINDOWEVENT_FOCUS_LOST) {
    // Set before the pads are let go, so that `padAxis` drops the late return of a stick already
    // reported at 0. The focus event is queued first, so handlers learn of the loss before the
    // releases.
    state.in_background = event.event == SDL_WINDOWEVENT_FOCUS_LOST;
    add({.kind = Event::focus, .on = !state.in_background});
    if (state.in_background) letGoOfPads();
  }
  if (event.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
    const Scale scale(event.windowID);
    add({.kind = Event::resize, .x = static_cast<double>(scale.width), .y = static_cast<double>(scale.height)});
  }
}

void take(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
      Interruptions::answered();
      return add({.kind = Event::quit});
    case SDL_WINDOWEVENT:
      return window(event.window);
    case SDL_KEYDOWN:
      return key(event.key, Event::keyPressed);
    case SDL_KEYUP:
      return key(event.key, Event::keyReleased);
    case SDL_TEXTINPUT:
      return add({.kind = Event::textInput, .text = event.text.text});
    case SDL_MOUSEBUTTONDOWN:
      return mouseButton(event.button, Event::mousePressed);
    case SDL_MOUSEBUTTONUP:
      return mouseButton(event.button, Event::mouseReleased);
    case SDL_MOUSEMOTION: {
      const Scale scale(event.motion.windowID);
      return add({.kind = Event::mouseMoved,
                  .on = event.motion.which == SDL_TOUCH_MOUSEID,
                  .x = event.motion.x * scale.x,
                  .y = event.motion.y * scale.y,
                  .dx = event.motion.xrel * scale.x,
                  .dy = event.motion.yrel * scale.y});
    }
    case SDL_MOUSEWHEEL:
      return add({.kind = Event::wheelMoved,
                  .x = static_cast<double>(event.wheel.x),
                  .y = static_cast<double>(event.wheel.y)});
    case SDL_FINGERDOWN:
      return touch(event.tfinger, Event::touchPressed);
    case SDL_FINGERMOTION:
      return touch(event.tfinger, Event::touchMoved);
    case SDL_FINGERUP:
      return touch(event.tfinger, Event::touchReleased);
    case SDL_CONTROLLERDEVICEADDED:
      // On arrival `which` is an index in SDL's list, on removal the pad's lasting id. So the
      // event takes its id from `open` here, but straight from `which` below.
      if (const auto pad = pads::open(event.cdevice.which)) add({.kind = Event::padAdded, .device = *pad});
      return;
    case SDL_CONTROLLERDEVICEREMOVED:
      if (pads::close(event.cdevice.which)) add({.kind = Event::padRemoved, .device = event.cdevice.which});
      return;
    case SDL_CONTROLLERBUTTONDOWN:
      return padButton(event.cbutton, Event::padPressed);
    case SDL_CONTROLLERBUTTONUP:
      return padButton(event.cbutton, Event::padReleased);
    case SDL_CONTROLLERAXISMOTION:
      return padAxis(event.caxis);
    default:
      return;
  }
}

}  // namespace

Source::Source() {
  // A pad steers only the window in front. Without a display no window ever is.
  SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, system::hasDisplay() ? "0" : "1");
  if (SDL_InitSubSystem(SDL_INIT_EVENTS | SDL_INIT_GAMECONTROLLER) != 0) {
    throw std::runtime_error(std::string("can't listen to keys and pads: ") + SDL_GetError());
  }
  SDL_StopTextInput();
}

Source::~Source() {
  // Pads must be closed while SDL's controller part still runs.
  pads::closeAll();
  SDL_QuitSubSystem(SDL_INIT_EVENTS | SDL_INIT_GAMECONTROLLER);
  forget();
}

std::optional<Event> next() {
  // Polls before taking the lock, because `add` takes the same one and a thread can't lock it
  // twice. Each call drains all that waits, though it returns one event.
  for (SDL_Event event; SDL_PollEvent(&event);) take(event);
  const std::lock_guard guard(state.lock);
  if (state.queue.empty()) return {};
  Event first = std::move(state.queue.front());
  state.queue.pop_front();
  return first;
}

void push(Event event) { add(std::move(event)); }

// The mouse's place, the repeat setting and the bound names outlive this.
void forget() {
  const std::lock_guard guard(state.lock);
  state.queue.clear();
  state.keys.clear();
  state.buttons.clear();
}

const char* name(Event::Kind kind) {
  constexpr std::array names = {"quit",         "focus",        "resize",        "keypressed",  "keyreleased",
                                "textinput",    "mousepressed", "mousereleased", "mousemoved",  "wheelmoved",
                                "padadded",     "padremoved",   "padpressed",    "padreleased", "padmoved",
                                "touchpressed", "touchmoved",   "touchreleased", "threaderror"};
  // Catches a kind without a name, but not names in the wrong order: the list must follow the
  // enum.
  static_assert(names.size() == Event::threadError + 1);
  return names[kind];
}

bool keyDown(const std::string& key) {
  const std::lock_guard guard(state.lock);
  return state.keys.contains(key);
}

bool keyExists(const std::string& key) {
  // Tries each place under the current layout, so the answer changes with the layout and the bound
  // names. Places without a key have an empty name, which an empty `key` would match; hence the
  // test on return.
  for (int code = 0; code < SDL_NUM_SCANCODES; ++code) {
    const auto place = static_cast<SDL_Scancode>(code);
    if (keyName(SDL_GetKeyFromScancode(place), place) == key) return !key.empty();
  }
  return false;
}

bool mouseDown(int button) {
  const std::lock_guard guard(state.lock);
  return state.buttons.contains(button);
}

Position mouse() {
  const std::lock_guard guard(state.lock);
  return state.mouse;
}

void setTextInput(bool on) { on ? SDL_StartTextInput() : SDL_StopTextInput(); }
void setKeyRepeat(bool on) { state.repeat = on; }
void setBoundKeys(std::set<std::string> keys) { state.bound_keys = std::move(keys); }

}  // namespace platform::events
