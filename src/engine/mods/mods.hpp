// The mods that were found, as Vantora.Mods: their manifests, the order of their libraries, their compiled scripts.
#pragma once

#include "script/script.hpp"

class Mods : public script::Instance {
  SCRIPT_MEMBERS(Mods)

 public:
  static constexpr bool service = true;

  METHOD(clear) void clear_();
  METHOD(loadData) void loadData_(Any mods, Any failed_mods = {});  // records by id, from the loader thread
  METHOD(sortLibraries) std::vector<std::string> sortLibraries_(Any mod);
  METHOD(getMods) Any getMods_();
  METHOD(getMod) Any getMod_(std::string id);  // or its display name
  METHOD(getAndLoadMod) Any getAndLoadMod_(std::string id);
  METHOD(getName) std::string getName_(std::string id);

 private:
  Any field(const char* name) const { return Any::of(this)[name]; }
  void add(const std::string& id, const Any& mod);
  void keepKnownLibraries(const std::string& id, const Any& mod);
};
SERVICE(Mods)
