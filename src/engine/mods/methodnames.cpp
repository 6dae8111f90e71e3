#include "engine/mods/methodnames.hpp"

#include <algorithm>
#include <map>
#include <set>

#include "engine/core/report.hpp"
#include "engine/core/state.hpp"
#include "engine/mods/advice.hpp"
#include "script/trace.hpp"
#include "utils/typos.hpp"

using script::Any;

namespace {

struct NewMethod {
  Any owner;  // a class, an object, or a table such as Mod
  std::string name;
  std::string line;  // "mods/abc/mod.lua:3: "
};

std::vector<NewMethod> unreviewed;
std::map<std::string, std::set<std::string>> noted;  // the lines of each name: one may make its class at each call
bool handlers_noted = false;

void note(const Any& owner, const std::string& name, const std::string& line) {
  if (!line.empty() && noted[name].insert(line).second) unreviewed.push_back({owner, name, line});
}

// Whether it is the mod's own table, or that of one of its libraries.
bool isEntry(const Any& table) {
  const Any mod = Any::global("Mod");
  bool found = table == mod;
  if (mod.isTable() && mod["libs"].isTable())
    mod["libs"].each([&](const Any&, const Any& library) { found |= table == library; });
  return found;
}

// What the engine may call there.
std::vector<std::string> namesFor(const Any& owner) {
  if (const Any type = owner["__index"]; type.isTable()) return script::declaredMethods(type);
  std::vector<std::string> names;
  const auto add = [&](const Any& name, const Any&) { names.push_back(name.as<std::string>("")); };
  if (isEntry(owner)) {
    names = {"preInit", "loadObject", "loadController"};
    Any::global("VANTORA_EVENT").each(add);
  } else {
    owner.each([&](const Any& name, const Any& value) {
      if (value.isFunction() && script::lineOfMethod(owner, name.as<std::string>("")).empty()) add(name, value);
    });
  }
  return names;
}

void noteHandlers(const Any& owner) {
  if (!owner.isTable()) return;
  const std::vector<std::string> known = namesFor(owner);
  owner.each([&](const Any& key, const Any& value) {
    const auto name = key.as<std::string>("");
    if (value.isFunction() && std::ranges::find(known, name) == known.end())
      note(owner, name, script::lineOfMethod(owner, name));
  });
}

// Whether nobody would choose the one name beside the other. A letter more or less tells that only of what the engine
// calls by itself: "getStats" and "getStatus" are both right.
bool isMisspelt(const std::string& typed, const std::string& meant) {
  if (!utils::isSlip(typed, meant)) return false;
  return typed.size() == meant.size() || meant.starts_with("on") || meant == "update" ||
         Any::global("VANTORA_EVENT")[meant];
}

// Whoever defines the right one too means what they write.
bool definesItself(const Any& owner, const std::string& name, const std::string& misspelt) {
  const Any method = owner[name];
  if (method == owner[misspelt]) return true;  // a second name
  if (script::lineOfMethod(owner, name).empty()) return false;
  bool inherited = false;
  const Any bases = owner["__includes"];
  if (bases) bases.each([&](const Any&, const Any& base) { inherited |= base[name] == method; });
  return !inherited;
}

}  // namespace

void methodnames::watch() {
  script::onNewMethod = [](const Any& owner, const std::string& name) { note(owner, name, script::lineOfMod()); };
}

void methodnames::review() {
  if (const Any mod = handlers_noted || MOD_LOADING ? Any() : Any::global("Mod"); mod.isTable()) {
    handlers_noted = true;
    noteHandlers(mod);
    if (mod["libs"].isTable()) mod["libs"].each([](const Any&, const Any& library) { noteHandlers(library); });
  }
  for (const auto& [owner, name, line] : std::exchange(unreviewed, {})) {
    const std::vector<std::string> known = namesFor(owner);
    const auto meant = std::ranges::find_if(known, [&](const std::string& other) { return isMisspelt(name, other); });
    if (meant == known.end() || definesItself(owner, *meant, name) || advice::isUsed(name, noted[name])) continue;
    warnOfContent(line + "the engine doesn't call \"" + name + "\". Did you mean \"" + *meant + "\"?");
  }
}

void methodnames::forget() {
  unreviewed.clear();
  noted.clear();
  handlers_noted = false;
}
