// The part of Input that knows which keys and buttons each action, an alias, stands for.
#include <fmt/format.h>

#include <map>
#include <set>

#include "engine/core/jsonfiles.hpp"
#include "engine/core/report.hpp"
#include "engine/input/input.hpp"
#include "engine/mods/mods.hpp"

using script::Any;
using script::Array;

// --- entries. In the file "+" stands between the keys of a chord, and in the names of some.

KeyEntry script::Convert<KeyEntry>::get(int index) {
  // A list makes a chord, even with a single name in it, and a chord never equals the plain key of
  // that name.
  if (lua_istable(L, index)) return Convert<std::vector<std::string>>::get(index);
  return Convert<std::string>::get(index);
}

static size_t lengthOfFirstName(std::string_view text) {
  // The longer name comes first, since "kp+" also begins "kp+/-". A name counts only if the text
  // ends or another "+" follows: "kp++a" starts with "kp+", but "kp+a" with "kp".
  for (const std::string_view name : {"kp+/-", "kp+", "+"})
    if (text.starts_with(name) && (text.size() == name.size() || text[name.size()] == '+')) return name.size();
  // Without a "+" find gives the largest size_t, and the minimum is the whole text.
  return std::min(text.find('+'), text.size());
}

KeyEntry KeyEntry::read(std::string_view text) {
  std::vector<std::string> names;
  // Each round skips a name and the "+" behind it. "ctrl++" gives "ctrl" at 0 and "+" at 5, then
  // `at` is 7 and past the end. The `<=` lets an empty text have its one round, so `names[0]`
  // exists.
  for (size_t at = 0; at <= text.size(); at += names.back().size() + 1)
    names.emplace_back(text.substr(at, lengthOfFirstName(text.substr(at))));
  return names.size() > 1 ? KeyEntry(names) : KeyEntry(names[0]);
}

std::string KeyEntry::text() const { return fmt::format("{}", fmt::join(keys, "+")); }
// A chord is never a button, so loadBinds sorts it to the keyboard and setBind refuses it for a
// gamepad.
bool KeyEntry::isButton() const { return !chord && Input::isButton(keys.at(0)); }

namespace {

constexpr const char* bindings_file = "keybinds.json";

struct EngineAction {
  const char* alias;
  bool required;
  std::vector<const char*> keys, buttons;
};
// The rows give `order` its order, and the first entry of each list is the one that prompts show.
// The texts go through KeyEntry::read, so "ctrl+o" becomes a chord.
const EngineAction engine_actions[] = {
    {"down", true, {"down"}, {"gamepad:dpdown", "gamepad:lsdown"}},
    {"right", true, {"right"}, {"gamepad:dpright", "gamepad:lsright"}},
    {"up", true, {"up"}, {"gamepad:dpup", "gamepad:lsup"}},
    {"left", true, {"left"}, {"gamepad:dpleft", "gamepad:lsleft"}},
    {"confirm", true, {"z", "return"}, {"gamepad:a"}},
    {"cancel", true, {"x", "shift"}, {"gamepad:b"}},
    {"menu", true, {"c", "ctrl"}, {"gamepad:y"}},
    {"console", false, {"`"}, {}},
    {"debug_menu", false, {"shift+`"}, {}},
    {"object_selector", false, {"ctrl+o"}, {}},
    {"fast_forward", false, {"ctrl+g"}, {}},
    {"mod_rebind", false, {"/"}, {"gamepad:x"}},
};

// An element of a manifest's "keybinds".
struct DeclaredAction : script::Table {
  // declaredBy lets only tables with a text here through; the other members may be missing.
  KEY(std::string, id)
  KEY(Any, name)
  KEY(Any, keys)  // an entry, or a list of them
  KEY(Any, gamepad)
};

// Those of a mod and then of its libraries; nothing where none of them has a list.
std::optional<std::vector<DeclaredAction>> declaredBy(const Any& mod) {
  // Nothing and an empty list differ: resetBinds gives a mod an entry in `mod_keybinds` only if
  // there was a list, even an empty one.
  std::optional<std::vector<DeclaredAction>> actions;
  const auto add = [&](const Any& manifest) {
    const auto elements = manifest["keybinds"].as<Array<Any>>();
    if (!elements) return;
    if (!actions) actions.emplace();
    for (const Any& element : *elements)
      if (element.isTable() && element["id"].isText()) actions->push_back(element.to<DeclaredAction>());
  };
  add(mod);
  for (const Any& id : mod["lib_order"].as(Array<Any>())) add(mod["libs"][id]);
  return actions;
}

std::vector<DeclaredAction> actionsOf(const Any& mod) {
  return declaredBy(mod).value_or(std::vector<DeclaredAction>());
}

Array<Any> installedMods() { return Mods->getMods().to<Array<Any>>("the list of mods"); }

Array<Any> asList(const Any& value) { return value.isTable() ? value.to<Array<Any>>() : Array<Any>{value}; }

// Manifests come from strangers: the key 1 may be a number there, and what is no key is left out.
Input::Entries entriesOf(const Any& declared) {
  // "a" gives one entry, {"a", "b"} two, and {{"ctrl", "g"}} one chord. Without any keys the list
  // is empty, which still makes the id a known action.
  Input::Entries entries;
  for (const Any& entry : asList(declared)) {
    std::vector<std::string> keys;
    for (const Any& key : asList(entry))
      if (const auto name = key.as<std::string>()) keys.push_back(*name);
    if (!keys.empty()) entries.add(entry.isTable() ? KeyEntry(keys) : KeyEntry(keys[0]));
  }
  return entries;
}

}  // namespace

// --- back to the defaults

void Input::listActions() {
  for (const EngineAction& action : engine_actions) {
    // This appends, so a second call would list every alias twice.
    order.add(action.alias);
    if (action.required) required_binds.set(action.alias, true);
  }
}

void Input::resetDevice(bool gamepad, const Name& mod_id) {
  Bindings& bindings = bindingsOf(gamepad);
  if (!mod_id) {
    // New tables, so that aliases which nobody declares any more vanish along with the player's
    // changes.
    bindings = Any::table();
    (gamepad ? stray_gamepad_bindings : stray_key_bindings) = Any::table();
  }
  if (!mod_id || mod_id == "VANTORA") {
    for (const EngineAction& action : engine_actions) {
      Entries entries;
      for (const char* text : gamepad ? action.buttons : action.keys) entries.add(KeyEntry::read(text));
      bindings.set(action.alias, entries);
    }
  }
  if (mod_id == "VANTORA") return;
  // Later declarations replace earlier ones with the same id: a library's its mod's, a later mod's
  // an earlier one's, and a mod's the engine's when everything is reset.
  for (const Any& mod : mod_id ? Array<Any>{Mods->getMod(*mod_id)} : installedMods())
    for (const DeclaredAction& action : actionsOf(mod))
      bindings.set(action.id(), entriesOf(gamepad ? action.gamepad() : action.keys()));
}

void Input::resetBinds_(std::optional<bool> gamepad, Name mod_id) {
  // Without a device neither this test nor the next one stops anything, so both are reset.
  if (gamepad != false) resetDevice(true, mod_id);
  if (gamepad == true) return;
  resetDevice(false, mod_id);
  if (mod_id) return;
  mod_keybinds = Any::table();
  for (const Any& mod : installedMods()) {
    const auto actions = declaredBy(mod);
    if (!actions) continue;
    // Only actions with keys for the keyboard are listed; one that declares just gamepad buttons
    // isn't.
    Array<std::string> aliases;
    for (const DeclaredAction& action : *actions)
      if (action.keys()) aliases.add(action.id());
    mod_keybinds.set(mod["id"], aliases);
  }
}

// --- the file: {"confirm": ["z", "return", "gamepad:a"], "fast_forward": ["ctrl+g"]}

Any Input::readBinds_() {
  const Any saved = readOrSetAside(bindings_file, "the keys are those of the start");
  // Whatever isn't a table counts as an empty one, so loadBinds keeps the defaults.
  return saved.isTable() ? saved : Any::table();
}

void Input::writeBinds_(Any bindings) {
  tryOrWarn("the keys last until the program ends", [&] { writeJsonFile(bindings_file, bindings); });
}

void Input::loadBinds_() {
  // First, because the lists that this fills tell known aliases from stray ones below, and an
  // alias that the file doesn't name keeps its defaults.
  resetBinds();
  readBinds().each([&](const Any& alias, const Any& texts) {
    // The file speaks for both devices: ["z", "gamepad:a"] gives z to the keyboard and the button
    // to the gamepad, while ["z"] alone leaves the gamepad's list empty.
    Entries keys, buttons;
    for (const Any& text : asList(texts)) {
      if (!text.isText()) continue;
      const KeyEntry entry = KeyEntry::read(text.to<std::string>());
      (entry.isButton() ? buttons : keys).add(entry);
    }
    (key_bindings[alias] ? key_bindings : stray_key_bindings).set(alias, keys);
    (gamepad_bindings[alias] ? gamepad_bindings : stray_gamepad_bindings).set(alias, buttons);
  });
  keepBoundNames();
}

void Input::saveBinds_() {
  std::map<std::string, std::vector<std::string>> texts;
  // Keys come before buttons in each list. The stray ones are written too, so a mod that comes
  // back finds the player's choice.
  for (const Bindings* bindings : {&key_bindings, &stray_key_bindings, &gamepad_bindings, &stray_gamepad_bindings}) {
    for (const std::string& alias : bindings->keys()) {
      // This creates the list even if no entry follows, so an alias that was emptied is saved as
      // empty and doesn't return to its defaults.
      std::vector<std::string>& listed = texts[alias];
      for (const KeyEntry& entry : (*bindings)[alias].value_or(Entries())) listed.push_back(entry.text());
    }
  }
  const Any saved = Any::table();
  for (const auto& [alias, listed] : texts) saved.set(alias, listed);
  writeBinds(saved);
  keepBoundNames();
}

// A player with a Russian keyboard may have bound "я" itself, in an older version.
void Input::keepBoundNames() {
  // From the keyboard's lists without the stray ones, and name by name: "ctrl+g" adds "ctrl" and
  // "g". setBind doesn't pass its change on; saving or loading does.
  std::set<std::string> names;
  for (const std::string& alias : key_bindings.keys())
    for (const KeyEntry& entry : key_bindings[alias].value_or(Entries()))
      names.insert(entry.keys.begin(), entry.keys.end());
  platform::events::setBoundKeys(std::move(names));
}

// --- the player's choice

// Whether `key` can leave its places for a new one in the alias's list.
bool Input::isFree(const Bindings& bindings, const KeyEntry& key, const std::string& alias) {
  for (const std::string& holder : bindings.keys()) {
    const Entries entries = bindings[holder].value_or(Entries());
    const auto found = std::ranges::count(entries, key);
    // A required holder must keep something: "c" can leave a "menu" of c and ctrl, where 1 of 2
    // entries matches, but not one that has only c.
    if (found > 0 && (holder == alias || (required_binds[holder] && found == entries.size()))) return false;
  }
  return true;
}

bool Input::setBind_(std::string alias, int index, KeyEntry key, bool gamepad) {
  Bindings& bindings = bindingsOf(gamepad);
  // This shares the list in the table, so changes to it need no `set` afterwards.
  std::optional<Entries> entries = bindings[alias];
  if (!entries || index < 1) return false;
  if (key == "escape") {
    if (entries->size() <= 1 && required_binds[alias]) return false;
    entries->removeAt(index);
    return true;
  }
  if (key.isButton() != gamepad) return false;
  // Before any comparison, since single keys are kept by the name of their pair: "lshift" becomes
  // "shift". The keys of a chord stay as they are.
  if (!key.chord) key = group_for_key[key.keys[0]].value_or(key.keys[0]);

  const bool replaces = index <= entries->size();
  // A replacement needs no such test, because every former holder gets the replaced entry and no
  // list becomes shorter.
  if (!replaces && !isFree(bindings, key, alias)) return false;
  // Copied before the loop, which may write to this very place.
  const KeyEntry replaced = replaces ? (*entries)[index] : KeyEntry();
  // With "confirm" on z and return and "cancel" on x and shift, putting x at place 1 of "confirm"
  // gives "cancel" z and shift, then "confirm" x and return. A key from another place of the same
  // list just swaps.
  for (const std::string& holder : bindings.keys()) {
    Entries others = bindings[holder].value_or(Entries());
    // Backwards, so that a removal doesn't shift entries still to be looked at.
    for (lua_Integer i = others.size(); i >= 1; --i)
      if (others[i] == key) replaces ? others.set(i, replaced) : others.removeAt(i);
  }
  // A place beyond the end becomes the next free one: 5 in a list of two is 3, without a gap.
  entries->set(std::min<lua_Integer>(index, entries->size() + 1), key);
  return true;
}

// --- questions

std::optional<Input::Entries> Input::getBoundKeys_(Name alias, std::optional<bool> gamepad) {
  if (gamepad) return bindingsOf(*gamepad)[alias];
  // A new list, unlike the one above: changing it binds nothing. It stays absent only if neither
  // device knows the alias, which is how clear and use recognise a plain key.
  std::optional<Entries> all;
  for (const bool device : {false, true}) {
    const std::optional<Entries> entries = bindingsOf(device)[alias];
    if (!entries) continue;
    if (!all) all.emplace();
    for (const KeyEntry& entry : *entries) all->add(entry);
  }
  return all;
}

Any Input::getPrimaryBind_(Name alias, std::optional<bool> gamepad) {
  const std::optional<Entries> entries = getBoundKeys(alias, gamepad ? *gamepad : usingGamepad());
  // An empty list has no first element, so the answer is nothing, as for an unknown alias.
  return entries ? Any(*entries)[1] : Any();
}

Input::Name Input::getBindName_(std::string alias) {
  for (const Any& mod : installedMods())
    for (const DeclaredAction& action : actionsOf(mod))
      if (action.id() == alias) return action.name().as<std::string>();
  return {};
}

Input::Name Input::orderedNumberToKey_(int number) {
  std::vector<std::string> aliases = Any::of(order).to<std::vector<std::string>>();
  // The keyboard's table is enough, as a reset enters each declared alias for both devices, if
  // need be with an empty list.
  std::vector<std::string> others = key_bindings.keys();
  std::erase_if(others, [&](const std::string& alias) { return std::ranges::count(aliases, alias) > 0; });
  std::ranges::sort(others);
  aliases.insert(aliases.end(), others.begin(), others.end());
  // Numbers start at 1. With the engine's twelve actions in `order`, 13 is the first of the
  // others, and a number past the end gives nothing.
  if (number < 1 || size_t(number) > aliases.size()) return {};
  return aliases[number - 1];
}
