// What the player does, as named actions: "confirm" is whatever keys and gamepad buttons are bound to it.
//
//   if (Input->pressed("confirm")) ...
//
// What happened to a key (pressed, repeated, released) can be seen until the end of the tick, unless somebody clears
// it. The state lies in tables that scripts read and write directly.
//
// Scripts hear every press. Among the engine's own texts, choices and menus, one press does one thing. So these ask
// with `take`: whoever asks first has the press, and the others don't hear it any more. Nor do those that have come to
// their stage in this tick, or that have something in front of them. There is one thing that a script's object doesn't
// hear either: the press that has led to it, by way of a text, a choice or a menu.
#pragma once

#include <map>
#include <set>

#include "platform/events.hpp"
#include "script/keyed.hpp"

class Object;
class Texture;

// What an action is bound to: to scripts the name of a key, or a list of names that are held together.
struct KeyEntry {
  std::vector<std::string> keys;
  bool chord = false;

  KeyEntry() = default;
  KeyEntry(std::string key) : keys{std::move(key)} {}
  KeyEntry(const char* key) : keys{key} {}
  KeyEntry(std::vector<std::string> together) : keys(std::move(together)), chord(true) {}
  bool operator==(const KeyEntry&) const = default;

  static KeyEntry read(std::string_view text);  // "ctrl+g"
  std::string text() const;
  bool isButton() const;  // of a gamepad
  void push() const { chord ? script::pushValue(keys) : script::pushValue(keys.at(0)); }
};
template <>
struct script::Convert<KeyEntry> {
  static bool is(int index) { return lua_isstring(L, index) || lua_istable(L, index); }
  static KeyEntry get(int index);
  static std::string kind() { return "the name of a key, or a list of them"; }
};

class Input : public script::Instance {
  SCRIPT_MEMBERS(Input)

 public:
  using Point = std::tuple<double, double>;
  using Name = std::optional<std::string>;
  using Entries = Array<KeyEntry>;  // the first one is what prompts show
  using Bindings = script::Keyed<std::optional<Entries>>;
  using Flags = script::Keyed<bool>;
  static constexpr bool service = true;

  void setUp();
  METHOD(update) void update_();  // at the start of a tick, before its events
  void forgetHeld();              // before a time in which somebody else reads the events

  // What the engine does with each kind of event, by name. The current state hears of it afterwards (inputevents.cpp).
  FIELD(script::Keyed<Function>, handlers){this};
  void handle(const platform::Event& event);

  FIELD(List<Any>, component_stack){this};  // the menu components that took the focus; the last one has it

  // --- actions. A name is an action, a key, or a pair of keys ("shift").

  METHOD(down) bool down_(Name name = {});
  METHOD(up) bool up_(Name name = {});
  METHOD(pressed) bool pressed_(Name name = {}, bool repeatable = false);
  METHOD(released) bool released_(Name name = {});
  // Consumes what happened to it, so that nobody else sees it in this tick; without a name, everything. With
  // `clear_down` the keys also count as let go.
  METHOD(clear) void clear_(Name name = {}, bool clear_down = false);

  // Whether the key of an event means an action: by itself, or with the others of a chord, which are held.
  METHOD(is) bool is_(Name alias = {}, Name key = {});
  METHOD(isConfirm) bool isConfirm_(Name key = {});
  METHOD(isCancel) bool isCancel_(Name key = {});
  METHOD(isMenu) bool isMenu_(Name key = {});
  METHOD(shift) bool shift_();
  METHOD(ctrl) bool ctrl_();
  METHOD(alt) bool alt_();
  METHOD(gui) bool gui_();

  // --- for the engine's own texts, choices and menus

  bool take(const char* action, bool repeatable = false);   // whether it was pressed; then the others don't hear it
  bool hears(const char* action, bool repeatable = false);  // the same, and leaves it to the others
  bool holds(const char* action);
  void use(const Name& name);  // an action or a key, by whoever has acted on its event: the others don't hear it

  // What an object hears that is being updated. It may be new, and then the engine hears only what is held in it. With
  // something in front of it, the engine hears nothing there, or else nobody does.
  enum class Sight { nothing, for_scripts, held_keys, everything };
  Sight sight = Sight::everything;
  using Covered = std::vector<std::pair<const Object*, Sight>>;
  Covered covered;  // what has something in front of it, with its children
  Sight sightOf(const Object& object, int64_t joined_in) const;
  int64_t tick() const { return tick_; }  // its number

  // --- keys

  FIELD(Flags, key_down){this};
  FIELD(Flags, key_pressed){this};
  FIELD(Flags, key_repeated){this};
  FIELD(Flags, key_released){this};
  FIELD(script::Keyed<Number>, key_down_timer){this};  // seconds that count towards a held key's next repeat
  FIELD(script::Keyed<std::optional<Array<std::string>>>, key_groups){this};  // a name for either key of a pair
  FIELD(script::Keyed<Name>, group_for_key){this};

  METHOD(onKeyPressed) void onKeyPressed_(std::string key, bool is_repeat = false);
  METHOD(onKeyReleased) void onKeyReleased_(std::string key);
  METHOD(keyDown) bool keyDown_(Name key = {}) { return key && isSet(key_down, *key); }
  METHOD(keyUp) bool keyUp_(Name key = {});
  METHOD(keyPressed) bool keyPressed_(Name key = {}, bool repeatable = false);
  METHOD(keyReleased) bool keyReleased_(Name key = {}) { return key && isSet(key_released, *key); }
  METHOD(shouldProcess) bool shouldProcess_(Name key = {}, bool repeatable = false);  // nobody has consumed it yet

  // --- bindings (inputbindings.cpp): the engine's own, those of mods, and the player's choice

  FIELD(Bindings, key_bindings){this};
  FIELD(Bindings, gamepad_bindings){this};
  FIELD(Bindings, stray_key_bindings){this};  // the player's, for mods that aren't there
  FIELD(Bindings, stray_gamepad_bindings){this};
  FIELD(script::Keyed<std::optional<Array<std::string>>>, mod_keybinds){this};  // the aliases of each mod that has some
  FIELD(List<std::string>, order){this};                                        // of the engine's aliases
  FIELD(Flags, required_binds){this};                                           // they never lose their last entry

  // Of both devices, or of gamepads (true) or the keyboard (false) alone. "VANTORA" is the engine's own part, a mod's
  // id that mod's.
  METHOD(resetBinds) void resetBinds_(std::optional<bool> gamepad = {}, Name mod_id = {});
  METHOD(loadBinds) void loadBinds_();
  METHOD(saveBinds) void saveBinds_();
  METHOD(readBinds) Any readBinds_();  // the file: a table of lists, empty without one
  METHOD(writeBinds) void writeBinds_(Any bindings);
  // Puts a key at a place of the alias's list; "escape" takes away what is there. A key has one meaning: whoever had it
  // gets the entry that it replaces, or loses it. False: it can't be done, and nothing changed.
  METHOD(setBind) bool setBind_(std::string alias, int index, KeyEntry key, bool gamepad = false);
  // All entries of an alias, or the very list of one device.
  METHOD(getBoundKeys) std::optional<Entries> getBoundKeys_(Name alias = {}, std::optional<bool> gamepad = {});
  // The entry that prompts show, on the device that is in use unless one is named.
  METHOD(getPrimaryBind) Any getPrimaryBind_(Name alias = {}, std::optional<bool> gamepad = {});
  METHOD(getBindName) Name getBindName_(std::string alias);  // as a mod declared it
  // The aliases by number, as menus list them: the engine's in their order, then all others by name.
  METHOD(orderedNumberToKey) Name orderedNumberToKey_(int number);

  // --- gamepads (inputgamepads.cpp). Their buttons are keys ("gamepad:a"), and so are a stick's directions and a
  // trigger once they are pushed far enough ("gamepad:lsup").

  FIELD(std::optional<int64_t>, active_gamepad);     // while there is one, the player uses it and not the keyboard
  FIELD(std::optional<int64_t>, connected_gamepad);  // the one that vibrates and decides how buttons look
  FIELD(bool, gamepad_locked) = false;               // the developer tools use it as a pointer
  FIELD(double, gamepad_left_x) = 0;
  FIELD(double, gamepad_left_y) = 0;
  FIELD(double, gamepad_right_x) = 0;
  FIELD(double, gamepad_right_y) = 0;
  FIELD(double, gamepad_left_trigger) = 0;
  FIELD(double, gamepad_right_trigger) = 0;

  static constexpr std::string_view button_prefix = "gamepad:";
  static bool isButton(std::string_view key) { return key.starts_with(button_prefix); }
  METHOD(isGamepad) std::tuple<bool, Any> isGamepad_(Any key = {});           // and its name without the prefix
  METHOD(isThumbstick) bool isThumbstick_(std::string key, Name which = {});  // "left" or "right"
  METHOD(usingGamepad) bool usingGamepad_() { return active_gamepad.has_value(); }
  METHOD(hasGamepad) bool hasGamepad_() { return connected_gamepad.has_value(); }
  METHOD(getControllerType) Name getControllerType_();
  // Where a stick points, at most 1 from its middle and 0 inside its dead zone. `raw` leaves the rest as it is.
  METHOD(getThumbstick) Point getThumbstick_(std::string stick, bool raw = false);
  METHOD(getLeftThumbstick) Point getLeftThumbstick_();
  METHOD(getRightThumbstick) Point getRightThumbstick_();
  METHOD(getLeftTrigger) double getLeftTrigger_() { return gamepad_left_trigger; }
  METHOD(getRightTrigger) double getRightTrigger_() { return gamepad_right_trigger; }
  METHOD(vibrate)  // (seconds), (strength, seconds) or (left, right, seconds)
  void vibrate_(double first, Number second = {}, Number third = {});

  // --- how an action is shown (inputprompts.cpp): by its first entry, on the device in use

  FIELD(script::Keyed<Any>, button_sprites){this};  // below "vantora/buttons/": one picture, or one for each type

  METHOD(getText) std::string getText_(Name alias = {}, std::optional<bool> gamepad = {});  // "[CTRL+G]", "[button:a]"
  METHOD(getTexture) Texture* getTexture_(Name alias = {}, std::optional<bool> gamepad = {});
  METHOD(getButtonSprite) std::string getButtonSprite_(std::string key);
  METHOD(getButtonTexture) Texture* getButtonTexture_(std::string key);

  // --- the mouse, and the cursor that a gamepad moves in its place (inputpointer.cpp), in the game picture's pixels

  struct Click : Table {
    KEY(double, x, 0)
    KEY(double, y, 0)
    KEY(double, presses, 0)  // 0: it didn't happen in this tick
    KEY(double, dx, 0)       // of a held button: the motion of this tick
    KEY(double, dy, 0)
  };
  using Clicks = script::Keyed<std::optional<Click>>;  // by button

  FIELD(Clicks, mouse_pressed){this};
  FIELD(Clicks, mouse_released){this};
  FIELD(Clicks, mouse_down){this};
  FIELD(uint8_t, mouse_button_max) = 3;   // the highest that was seen
  FIELD(double, gamepad_cursor_x) = 315;  // in the window's pixels, divided by the scale of the game's picture
  FIELD(double, gamepad_cursor_y) = 235;
  FIELD(double, gamepad_cursor_size) = 10;

  METHOD(onMousePressed) void onMousePressed_(double x, double y, int button, bool is_touch = false, Any presses = {});
  METHOD(onMouseReleased)
  void onMouseReleased_(double x, double y, int button, bool is_touch = false, Any presses = {});
  METHOD(onMouseMoved) void onMouseMoved_(double x, double y, double dx, double dy);
  METHOD(onWheelMoved) void onWheelMoved_(double x, double y);

  // For a button, or the first to which it happened: whether it did, x, y, (dx, dy,) and the number of clicks.
  METHOD(mousePressed) std::tuple<bool, double, double, double> mousePressed_(Number button = {});
  METHOD(mouseReleased) std::tuple<bool, double, double, double> mouseReleased_(Number button = {});
  METHOD(mouseDown) std::tuple<bool, double, double, double, double, double> mouseDown_(Number button = {});
  // Whether that button, or any, was pressed at a place for which `hits` answers true; and which one was pressed.
  std::tuple<bool, double> clickOn(Number button, const std::function<bool(double x, double y)>& hits);

  // From the window's pixels; its own position where none is given. `relative`: a motion, not a place.
  METHOD(getMousePosition) Point getMousePosition_(Number x = {}, Number y = {}, bool relative = false);
  METHOD(getGamepadCursorPosition) Point getGamepadCursorPosition_(Number x = {}, Number y = {}, bool relative = false);
  METHOD(getCurrentCursorPosition) Point getCurrentCursorPosition_(Number x = {}, Number y = {}, bool relative = false);
  METHOD(moveGamepadCursor) void moveGamepadCursor_();  // each tick in which the cursor shows

 private:
  int64_t tick_ = 0;
  std::set<std::string> used_;  // the keys whose presses were taken in this tick
  bool engine_asks_ = false;
  bool isSet(const Flags& flags, const std::string& key);
  void repeatKey(const std::string& key);
  void clearKey(const std::string& key, bool clear_down);
  template <class F>
  bool anyEntry(const std::string& alias, F&& passes);
  template <class F>
  bool happened(const Name& name, F&& happened_to);
  template <class F>
  bool happenedInChord(const KeyEntry& entry, F&& happened_to);

  void listActions();
  void resetDevice(bool gamepad, const Name& mod_id);
  bool isFree(const Bindings& bindings, const KeyEntry& key, const std::string& alias);
  void keepBoundNames();
  Bindings& bindingsOf(bool gamepad) { return gamepad ? gamepad_bindings : key_bindings; }

  void addHandlers();
  void addGamepadHandlers();
  void moveAxis(int64_t pad, const std::string& axis, double value);
  void pushAsButton(const char* button, bool far_enough);
  std::set<std::string> pushed_;                                // the buttons that sticks and triggers stand for now
  std::map<std::string, std::optional<int64_t>> pushing_pads_;  // by axis
  void listButtonSprites();
  KeyEntry shownEntry(const Name& alias, std::optional<bool> gamepad);
  void clearMouse();
  std::optional<Click> findClick(const Clicks& clicks, Number button);
};
SERVICE(Input)
