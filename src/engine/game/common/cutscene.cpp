/*
 * Lets native subclasses reach the scene logic written in Lua: looking up a script, starting it
 * and calling replaced methods.
 */
#include "engine/game/common/cutscene.hpp"

#include "engine/mods/registry.hpp"
#include "utils/utility.hpp"

script::Rest Cutscene::findScript(const char* getter, const Rest& named) {
  const auto [found, list] = parseFromGetter(Any::of(Registry)[getter], named);
  Rest call = utils::call<Rest>("unpack", list);
  call.insert(call.begin(), found);
  return call;
}

void Cutscene::begin(const Rest& script_and_arguments) { callBase(init_number, script_and_arguments); }

void Cutscene::callBase(int method, const Rest& arguments) {
  const std::string& name = script::methodName(method);
  // The replaced function is pushed first; the call below then runs it.
  if (!script::pushReplaced(*script::native<Cutscene>, method)) script::fail("Cutscene." + name + " is gone");
  script::call<void>(name.c_str(), this, arguments);
}

script::Wait Cutscene::waitIf(bool waiting, const Function& condition, Rest others) {
  if (waiting) return wait(condition);
  // Without a wait, the script gets the condition itself, followed by the others, as plain
  // results.
  return closure([](Rest results) { return results; }).call<script::Wait>(condition, others);
}

SCRIPT_CLASS(Cutscene) { script::runEmbedded("src/engine/game/common/cutscene.lua"); }
