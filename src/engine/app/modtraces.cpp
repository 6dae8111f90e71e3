// What scripts change without a hook while a mod is there, and how it comes back. No step of it asks a script: the mod
// may have written over whatever that one would call.
#include <clocale>

#include "engine/core/vantora.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/stage.hpp"

using script::Any;

namespace {

// Which fields of a table are a mod's to change for its own time only. Others are the engine's state, as are the
// callbacks of TextInput: the console may stay open.
enum Owned { functions, members, everything };

bool owns(Owned owned, const Any& name, const Any& value) {
  if (owned == functions) return value.isFunction() && !name.as<std::string>("").ends_with("_callback");
  return owned == everything || !value.isTable() || !name.as<std::string>("").starts_with("__");
}

Owned ownedIn(const Any& known) { return Owned(known.get("owned", int(everything))); }

// A value's metatable, or nothing.
Any behaviourOf(const Any& value) {
  const script::Balance balance;
  value.push();
  return lua_getmetatable(script::L, -1) ? Any::at(-1) : Any();
}

void setBehaviour(const Any& value, const Any& behaviour) {
  value.push();
  behaviour.push();
  lua_setmetatable(script::L, -2);
  lua_pop(script::L, 1);
}

Any globals() {
  lua_pushglobaltable(script::L);
  return Any::pop();
}

// The fields of each table that a mod may write into, by table.
void remember(const Any& tables, const Any& table, Owned owned) {
  const Any fields = Any::table();
  table.each([&](const Any& name, const Any& value) {
    if (owns(owned, name, value)) fields.set(name, value);
  });
  tables.set(table, script::table("owned", int(owned), "fields", fields, "behaviour", behaviourOf(table)));
}

// With the tables that it holds for all its objects, such as Text.COLORS.
void rememberDeeply(const Any& tables, const Any& table) {
  remember(tables, table, members);
  table.each([&](const Any& name, const Any& value) {
    if (value.isTable() && !behaviourOf(value) && owns(members, name, value)) remember(tables, value, everything);
  });
}

void restoreFields(const Any& table, const Any& known) {
  setBehaviour(table, known["behaviour"]);  // first: a mod's may refuse what follows
  const Any fields = known["fields"];
  const Owned owned = ownedIn(known);
  std::vector<Any> added;
  table.each([&](const Any& name, const Any& value) {
    if (fields[name].absent() && owns(owned, name, value)) added.push_back(name);
  });
  for (const Any& name : added) table.set(name, nullptr);
  fields.each([&](const Any& name, const Any& value) {
    if (!(table[name] == value)) table.set(name, value);
  });
}

// debug.setmetatable gives behaviour to all values of a kind. In the engine only texts have one.
void restoreKinds(const Any& behaviour_of_texts) {
  for (const Any& value : {Any(), Any(true), Any(0), globals()["next"], Any("")})
    setBehaviour(value, value.isText() ? behaviour_of_texts : Any());
}

// A hook of debug.sethook, which may fail, would go on in the menu; os.setlocale changes how numbers are written.
void restoreProcess() {
  std::setlocale(LC_ALL, "C");
  lua_rawgeti(script::L, LUA_REGISTRYINDEX, LUA_RIDX_MAINTHREAD);
  lua_sethook(lua_tothread(script::L, -1), nullptr, 0, 0);
  lua_pop(script::L, 1);
}

}  // namespace

void Vantora::rememberGlobals_() {
  const Any self = Any::of(this), utils = Any::global("Utils"), modules = Any::global("package")["loaded"];
  const auto holdsNoState = [&](const Any& name, const Any& value) {
    return value == self || value == utils || modules[name] == value;
  };
  const Any tables = Any::table(), on_stage = Any::table(), texts = behaviourOf(Any(""));
  globals().each([&](const Any& name, const Any& value) {
    if (!value.isTable() || value == globals()) return;
    if (value["__index"] == value || name == "package")
      rememberDeeply(tables, value);
    else
      remember(tables, value, holdsNoState(name, value) ? members : functions);
  });
  remember(tables, globals(), everything);
  remember(tables, texts, everything);
  remember(tables, Any::of(Registry)["paths"], everything);
  remember(tables, self["States"], everything);
  self["States"].each([&](const Any&, const Any& state) { remember(tables, state, functions); });
  self["Stage"]["children"].each([&](const Any&, const Any& object) { on_stage.set(object, true); });
  before_mod_ = script::table("tables", tables, "texts", texts, "on_stage", on_stage);
}

void Vantora::restoreGlobals_() {
  const Any before = before_mod_;
  if (!before) return;
  restoreProcess();
  before["tables"].each(restoreFields);
  restoreKinds(before["texts"]);
  Stage& stage = field("Stage").need<Stage>();
  for (Object* object : stage.children.copy())
    if (!before["on_stage"][object]) object->remove();
  stage.timer->clear();
}

void Vantora::forgetGlobals_() { before_mod_ = Any(); }

// The engine's own scripts ran again while the mod was there: what is new since `before`, fields by table, is to stay.
void Vantora::keepChanges_(Any before) {
  const Any known = before_mod_;
  if (!known) return;
  before.each([&](const Any& table, const Any& fields) {
    const Any kept = known["tables"][table];
    if (!kept) return;
    table.each([&](const Any& name, const Any& value) {
      if (!(fields[name] == value) && owns(ownedIn(kept), name, value)) kept["fields"].set(name, value);
    });
  });
}
