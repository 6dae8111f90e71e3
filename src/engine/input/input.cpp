/*
 * Keeps the flags of what happened to each key and answers questions about keys and actions from
 * them. Key events set the flags; the update at the start of a tick wipes them and then lets held
 * keys repeat, so it has to run before the tick's events. A question about an action goes through
 * its bound entries down to single keys, where `sight` decides whether anything is heard. Taken
 * presses are kept apart in `used_`, so that the engine's own askers miss them while scripts with
 * full sight still hear them.
 */
#include "engine/input/input.hpp"

#include <set>

#include "engine/assets/media.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "utils/texts.hpp"

void Input::setUp() {
  for (const auto& [group, key] : {std::pair("shift", "shift"), {"ctrl", "ctrl"}, {"alt", "alt"}, {"cmd", "gui"}}) {
    // Both directions are filled: "cmd" stands for "lgui" and "rgui", and each of these leads back
    // to "cmd".
    const Array<std::string> both = {std::string("l") + key, std::string("r") + key};
    key_groups.set(group, both);
    for (const std::string& one : both) group_for_key.set(one, group);
  }
  listActions();
  listButtonSprites();
  addHandlers();
  addGamepadHandlers();
}

// --- what happens to keys

void Input::onKeyPressed_(std::string key, bool is_repeat) {
  // A repeat changes none of this: repeatKey has already set its flag and timer, and a timer back
  // at 0 would bring the long first delay again.
  if (!is_repeat) {
    key_down.set(key, true);
    key_pressed.set(key, true);
    key_repeated.set(key, false);
    key_down_timer.set(key, 0);
    // A new press under this name is heard even if an earlier one in the same tick was taken.
    used_.erase(key);
  }
  Vantora->onKeyPressed(key, is_repeat);
}

void Input::onKeyReleased_(std::string key) {
  // `key_pressed` stays as it is, so a key that goes down and up within one tick still counts as
  // pressed.
  key_down.set(key, false);
  key_released.set(key, true);
  key_repeated.set(key, false);
  key_down_timer.erase(key);
  Vantora->onKeyReleased(key);
}

// Held keys repeat in real time, also while the game runs faster.
void Input::repeatKey(const std::string& key) {
  const double timer = key_down_timer[key].value_or(0) + BASE_DT;
  const bool due = timer >= KEY_REPEAT_DELAY;
  // Going back by one interval makes the next repeat due after just that time. With a delay of 0.4
  // and an interval of 0.1, say, the timer falls from 0.4 to 0.3 and is due again 0.1 later.
  key_down_timer.set(key, due ? timer - KEY_REPEAT_INTERVAL : timer);
  if (!due) return;
  key_repeated.set(key, true);
  onKeyPressed(key, true);
}

void Input::update_() {
  ++tick_;
  used_.clear();
  // Before the repeats, or it would wipe the flags that they set for this tick.
  clear();
  // A released key stays in the table as false, so its value has to be looked at too.
  for (const std::string& key : key_down.keys())
    if (key_down[key]) repeatKey(key);
}

void Input::clearKey(const std::string& name, bool clear_down) {
  for (const std::string& key : key_groups[name].value_or(Array<std::string>{name})) {
    for (Flags* flags : {&key_pressed, &key_repeated, &key_released}) flags->set(key, false);
    if (!clear_down) continue;
    key_down.set(key, false);
    key_down_timer.erase(key);
  }
}

void Input::clear_(Name name, bool clear_down) {
  if (name) {
    // An unbound name counts as a key. Of a chord every key is cleared: "ctrl+g" clears g and both
    // ctrl keys. An action whose lists are empty clears nothing.
    for (const KeyEntry& entry : getBoundKeys(name).value_or(Entries{*name}))
      for (const std::string& key : entry.keys) clearKey(key, clear_down);
    return;
  }
  for (Flags* flags : {&key_pressed, &key_repeated, &key_released}) flags->clear();
  if (clear_down) {
    key_down.clear();
    key_down_timer.clear();
  }
  clearMouse();
}

// --- the engine's own questions

bool Input::take(const char* action, bool repeatable) {
  if (!hears(action, repeatable)) return false;
  use(action);
  return true;
}

bool Input::hears(const char* action, bool repeatable) {
  // While this is set, keyPressed passes over the keys in `used_`.
  const Meanwhile for_engine(engine_asks_, true);
  return sight == Sight::everything && pressed(action, repeatable);
}

// This relies on the order of the values in Sight. Taken presses don't matter here: a key stays
// held after somebody has used it.
bool Input::holds(const char* action) { return sight >= Sight::held_keys && down(action); }

void Input::use(const Name& name) {
  for (const KeyEntry& entry : getBoundKeys(name).value_or(Entries{*name}))
    for (const std::string& key : entry.keys) used_.insert(key);
}

Input::Sight Input::sightOf(const Object& object, int64_t joined_in) const {
  // What lies in front of an object goes before its being new. In both cases the smaller value
  // wins, so an object never hears more than `sight` allows.
  for (const auto& [behind, what] : covered)
    if (behind == &object) return std::min(sight, what);
  return joined_in == tick_ ? std::min(sight, Sight::held_keys) : sight;
}

// --- questions about keys

bool Input::isSet(const Flags& flags, const std::string& key) {
  if (sight == Sight::nothing) return false;
  // A pair is set when either of its keys is; the list counts from 1, as in scripts.
  if (const auto group = key_groups[key]) return flags[(*group)[1]] || flags[(*group)[2]];
  return flags[key] && !(gamepad_locked && isButton(key));
}

// Also true without a name, and for a held key while `sight` is nothing, since keyDown answers
// false then.
bool Input::keyUp_(Name key) { return !keyDown(key); }

bool Input::keyPressed_(Name key, bool repeatable) {
  if (!key) return false;
  const bool hides_used = engine_asks_ || sight == Sight::held_keys;
  // Ahead of both flags, so a taken key's repeat is hidden as well.
  if (hides_used && used_.contains(*key)) return false;
  return isSet(key_pressed, *key) || (repeatable && isSet(key_repeated, *key));
}

bool Input::shouldProcess_(Name key, bool repeatable) { return keyPressed(key, repeatable); }

// --- questions about actions

// A misspelt name would just never be pressed. Letters depend on the keyboard, so any single one will do.
static void checkKeyName(const std::string& name) {
  // Questions may come every tick, so a name that was found is looked up only once. One that
  // wasn't is checked again each time.
  static std::set<std::string> known;
  if (known.contains(name)) return;
  const bool exists = utils::length(utils::valid(name)) == 1 || Input->key_groups[name] || Input::isButton(name) ||
                      platform::events::keyExists(name);
  if (exists)
    known.insert(name);
  else
    warnOnce("There is neither an action nor a key \"" + name + "\"");
}

template <class F>
bool Input::anyEntry(const std::string& alias, F&& passes) {
  for (const bool gamepad : {false, true})
    if (const std::optional<Entries> entries = bindingsOf(gamepad)[alias])
      for (lua_Integer i = 1, count = entries->size(); i <= count; ++i)
        if (passes((*entries)[i])) return true;
  return false;
}

// Keys that belong together count when it happens to one of them while the others are held.
template <class F>
bool Input::happenedInChord(const KeyEntry& entry, F&& happened_to) {
  // For "ctrl+g", g pressed now while ctrl is held counts. Both merely held don't, as nothing
  // happened to either, and g without ctrl fails at ctrl.
  if (!entry.chord) return happened_to(entry.keys[0]);
  bool any = false;
  for (const std::string& key : entry.keys) {
    if (happened_to(key))
      any = true;
    else if (!keyDown(key))
      return false;
  }
  return any;
}

// A name that isn't bound is a key.
template <class F>
bool Input::happened(const Name& name, F&& happened_to) {
  if (!name) return false;
  // Actions go before keys: "up" is both, and here it means whatever is bound to it. An action
  // with empty lists stays an action and isn't tried as a key.
  if (key_bindings[*name] || gamepad_bindings[*name])
    return anyEntry(*name, [&](const KeyEntry& entry) { return happenedInChord(entry, happened_to); });
  checkKeyName(*name);
  return happened_to(*name);
}

bool Input::down_(Name name) {
  return happened(name, [&](const std::string& key) { return keyDown(key); });
}

bool Input::up_(Name name) { return !down(name); }

bool Input::pressed_(Name name, bool repeatable) {
  return happened(name, [&](const std::string& key) { return keyPressed(key, repeatable); });
}

bool Input::released_(Name name) {
  return happened(name, [&](const std::string& key) { return keyReleased(key); });
}

bool Input::is_(Name alias, Name key) {
  if (!alias || !key) return false;
  // Events name one side, bindings the pair: "lshift" becomes "shift" and so matches a "cancel"
  // that is bound to "shift".
  const std::string meant = group_for_key[*key].value_or(*key);
  const auto isMeant = [&](const std::string& other) { return other == meant; };
  return anyEntry(*alias, [&](const KeyEntry& entry) { return happenedInChord(entry, isMeant); });
}

bool Input::isConfirm_(Name key) { return is("confirm", key); }
bool Input::isCancel_(Name key) { return is("cancel", key); }
bool Input::isMenu_(Name key) { return is("menu", key); }
bool Input::shift_() { return down("shift"); }
bool Input::ctrl_() { return down("ctrl"); }
bool Input::alt_() { return down("alt"); }
bool Input::gui_() { return down("cmd"); }

SCRIPT_CLASS(Input) {}
