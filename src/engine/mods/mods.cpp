/*
 * Holds the records of the found mods in tables on the instance: `list` in order, `data` by id,
 * and `named` from display name to id. loadData passes records to add, which makes textures of
 * their decoded pictures, settles the order of their libraries and enters them in all three.
 * Scripts wait until getAndLoadMod first asks for a mod, and are then shared out to its libraries.
 */
#include "engine/mods/mods.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "engine/assets/media.hpp"
#include "engine/core/report.hpp"
#include "engine/mods/scriptfiles.hpp"

using script::Any;
using Ids = std::vector<std::string>;

namespace {

Ids keysOf(const Any& record) {
  Ids keys;
  record.each([&](const Any& key, const Any&) { keys.push_back(key.as<std::string>("")); });
  // Lua promises no order for the keys of a table; sorting makes the order of mods and libraries
  // the same each time.
  std::sort(keys.begin(), keys.end());
  return keys;
}

// Images of the decoded pictures at 1, 2, 3 up to the first gap.
Any images(const Any& pictures) {
  const Any list = Any::table();
  for (lua_Integer i = 1; PictureData* picture = pictures[i].object<PictureData>(); ++i)
    list.append(wrap<Texture>(picture->get()));
  return list;
}

// A library's scripts are among its mod's, under longer names.
Any scriptsBelow(const Any& scripts, const std::string& folder) {
  const Any below = Any::table();
  scripts.each([&](const Any& key, const Any& script) {
    const std::string path = key.to<std::string>("a script's path");
    // With the folder "libraries/abc/", "libraries/abc/scripts/x" becomes "scripts/x". The slash
    // at the end keeps out "libraries/abcd/".
    if (path.starts_with(folder)) below.set(path.substr(folder.size()), script);
  });
  return below;
}

}  // namespace

void Mods::clear_() {
  for (const char* name : {"list", "data", "named", "failed_mods"}) Any::of(this).set(name, Any::table());
}

void Mods::loadData_(Any mods, Any failed_mods) {
  // A later load adds to the mods that are there, whereas the failed ones are replaced.
  if (!field("list")) clear();
  Any::of(this).set("failed_mods", failed_mods ? failed_mods : Any::table());
  for (const std::string& id : keysOf(mods)) add(id, mods[id]);
  Any::global("Input")["loadBinds"].call();
}

void Mods::add(const std::string& id, const Any& mod) {
  const Any list = field("list"), data = field("data"), named = field("named");
  // A record with the same id takes the old one's place. Its old name must go too, since the new
  // record may have another, and `list` would otherwise hold both.
  if (const Any old = data[id]) {
    if (const Any name = old["name"]) named.set(name, nullptr);
    Any::global("Utils")["removeFromTable"].call(list, old);
  }

  if (mod["preview_data"]) mod.set("preview", images(mod["preview_data"]));
  if (mod["icon_data"]) mod.set("icon", images(mod["icon_data"]));
  if (PictureData* logo = mod["logo_data"].object<PictureData>()) mod.set("logo", wrap<Texture>(logo->get()));

  mod.set("script_chunks", Any::table());
  // A replaced mod starts over here, so getAndLoadMod compiles it anew.
  mod.set("loaded_scripts", false);
  if (!mod["libs"]) mod.set("libs", Any::table());
  mod["libs"].each([](const Any&, const Any& library) { library.set("script_chunks", Any::table()); });
  if (mod["lib_order"])
    keepKnownLibraries(id, mod);
  else
    mod.set("lib_order", sortLibraries(mod));

  data.set(id, mod);
  if (const Any name = mod["name"]) named.set(name, id);
  list.append(mod);
}

void Mods::keepKnownLibraries(const std::string& id, const Any& mod) {
  Ids order;
  for (const std::string& library : mod.get<Ids>("lib_order", {})) {
    // Unknown ids are dropped with a warning, repeated ones silently. Libraries that the list
    // leaves out aren't added.
    if (!mod["libs"][library])
      warn(fmt::format("Mod '{}' lists library '{}' in \"lib_order\", but has no such library", id, library));
    else if (std::find(order.begin(), order.end(), library) == order.end())
      order.push_back(library);
  }
  mod.set("lib_order", order);
}

// In layers: whatever has all that it depends on before it.
Ids Mods::sortLibraries_(Any mod) {
  const Any libraries = mod["libs"];
  Ids waiting = keysOf(libraries), sorted;
  std::set<std::string> placed;
  const auto ready = [&](const std::string& id) {
    for (const std::string& other : libraries[id].get<Ids>("dependencies", {}))
      if (!placed.contains(other)) return false;
    // An optional dependency holds a library back if the mod has it; a missing required one does
    // so for good.
    for (const std::string& other : libraries[id].get<Ids>("optionalDependencies", {}))
      if (libraries[other] && !placed.contains(other)) return false;
    return true;
  };
  while (!waiting.empty()) {
    const size_t before = waiting.size();
    // `placed` grows during the pass. If a needs c and b needs a, the first pass places c, and the
    // second a and then b.
    std::erase_if(waiting, [&](const std::string& id) {
      if (!ready(id)) return false;
      placed.insert(id);
      sorted.push_back(id);
      return true;
    });
    // A pass that placed nothing would repeat forever. The rest are then appended as they stand,
    // so no library is lost from the order.
    if (waiting.size() < before) continue;
    for (const std::string& id : waiting) {
      warn(fmt::format(
          "Issue loading mod '{}' - Dependencies for library '{}' failed to load, likely circular dependency",
          mod.get<std::string>("id", ""), id));
      sorted.push_back(id);
    }
    break;
  }
  return sorted;
}

Any Mods::getMods_() {
  const Any list = field("list");
  return list ? list : Any::table();
}

Any Mods::getMod_(std::string id) {
  if (!field("data")) return {};
  const Any mod = field("data")[id];
  // An id goes before a display name that reads the same.
  return mod ? mod : field("data")[field("named").get<std::string>(id, "")];
}

Any Mods::getAndLoadMod_(std::string id) {
  const Any mod = getMod(id);
  if (!mod || mod["loaded_scripts"]) return mod;
  const Any scripts = compileScripts(mod.get<std::string>("path", ""));
  mod.set("script_chunks", scripts);
  mod["libs"].each([&](const Any&, const Any& library) {
    library.set("script_chunks", scriptsBelow(scripts, "libraries/" + library.get<std::string>("folder", "") + "/"));
  });
  mod.set("loaded_scripts", true);
  return mod;
}

std::string Mods::getName_(std::string id) {
  const Any mod = field("data") ? field("data")[id] : Any();
  return mod ? mod.get<std::string>("name", id) : id;
}

SCRIPT_CLASS(Mods) {}
