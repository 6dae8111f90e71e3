/*
 * Ties Lua tables to native objects and classes. Static Registration, Opening and GlobalBase
 * objects just enter themselves in lists; open() later prepares the state, runs the embedded
 * scripts, then the openings, and registers the classes last. From then on, metatables lead
 * construction, field access and collection to the functions here, which find the native half by
 * the table's address in `objects`. Field and method names are looked up by the address of their
 * text in Lua, and methods that scripts replace are noted, so that native code can find them.
 */
#include <chrono>
#include <exception>
#include <stdexcept>
#include <unordered_map>

#include "script/embedded.hpp"
#include "script/script.hpp"

namespace script {
namespace {

int held = 0;  // the registry's list of objects and replaced methods by number, which keeps none of them alive
int last_number = 0;
std::vector<int> free_numbers;
PointerMap<Instance*> objects;  // by the address of the table that scripts see
PointerMap<int> methods;        // numbers by the address of the script's text for the name
PointerMap<GlobalBase*> globals;

struct MethodNames {
  std::unordered_map<std::string, int> numbers;
  std::vector<std::string> names;
};
MethodNames& methodNames() {
  // Built at first use, because static objects of other files may ask for it before this file's
  // own globals are constructed. The same goes for the three lists below.
  static MethodNames names;
  return names;
}
std::vector<GlobalBase*>& declaredGlobals() {
  static std::vector<GlobalBase*> declared;
  return declared;
}
std::vector<void (*)()>& openings() {
  static std::vector<void (*)()> all;
  return all;
}
std::vector<const Registration*>& registrations() {
  static std::vector<const Registration*> all;
  return all;
}

// Methods 64 apart share a bit: 3 and 67 both give bit 3. A clear bit means "not replaced", a set
// one only "perhaps", so a lookup by name or number must follow.
uint64_t bit(int method) { return uint64_t{1} << (method & 63); }

int hold(int index) {
  // Numbers of dead objects and forgotten functions are used again, so the list doesn't grow with
  // every object ever made.
  const int number = free_numbers.empty() ? ++last_number : free_numbers.back();
  if (!free_numbers.empty()) free_numbers.pop_back();
  // Copied before the list is pushed, so that a negative index still means what the caller meant.
  lua_pushvalue(L, index);
  lua_rawgeti(L, LUA_REGISTRYINDEX, held);
  lua_insert(L, -2);
  lua_rawseti(L, -2, number);
  lua_pop(L, 1);
  return number;
}

void pushHeld(int number) {
  lua_rawgeti(L, LUA_REGISTRYINDEX, held);
  if (lua_rawgeti(L, -1, number) == LUA_TNIL) fail("this object is gone");  // a script's finalizer met it
  lua_replace(L, -2);
}

// A text that scripts write for a name keeps its address for as long as something refers to it.
const void* intern(const char* name) {
  // One address for equal texts holds for short ones, up to 40 bytes by default; Lua doesn't share
  // longer ones. Names of fields, methods and globals must stay within that.
  lua_pushstring(L, name);
  const void* address = lua_topointer(L, -1);
  // The reference is never given back, so the address stays valid as a key.
  luaL_ref(L, LUA_REGISTRYINDEX);
  return address;
}

const void* keyAt(int index) { return lua_type(L, index) == LUA_TSTRING ? lua_topointer(L, index) : nullptr; }

// --- objects as scripts see them. Upvalues of all that follows: the class's members, the metatable of its objects,
// and the class itself

Class& classOfUpvalue() { return *static_cast<Class*>(lua_touserdata(L, lua_upvalueindex(3))); }

// `body` is the class with the native side. A class that scripts derive shares its field table; a
// class without a native side has null here.
Field* fieldAt(const Class& type, int index) { return type.body ? type.body->fields.find(keyAt(index)) : nullptr; }

// `name` and `index` are stack positions of the field's name and its new value. The native setter
// judges the value; a refusal becomes an error with class, field and both kinds.
void writeNative(Instance& object, Field& field, int name, int index) {
  if (field.set(field.member(object), index)) return;
  fail(object.type->name + "." + lua_tostring(L, name) + " must be " + field.expected() + ", not " + kindAt(index));
}

int readField(lua_State* thread) {
  Running running(thread);
  // Lua comes here when the object's own table has nothing under the name. Native fields go first,
  // then the members of the class.
  if (Field* field = fieldAt(classOfUpvalue(), 2)) {
    Instance* object = instanceAt(1);
    if (!object) fail("this object is gone");
    return field->get(field->member(*object)), 1;
  }
  lua_settop(L, 2);
  // One raw lookup is enough, since includeMembers() copies inherited members into the class's own
  // table.
  lua_rawget(L, lua_upvalueindex(1));
  return 1;
}

int writeField(lua_State* thread) {  // a native field, or one that the object's table doesn't have yet
  Running running(thread);
  Instance* object = instanceAt(1);
  if (!object) fail("this object is gone");
  if (Field* field = fieldAt(*object->type, 2)) return writeNative(*object, *field, 2, 3), 0;
  // The function itself goes into the object's table below; the bit makes pushReplaced() look
  // there. It is never cleared, which is harmless: if the entry is no function by then, the class
  // is asked instead.
  if (int* method = methods.find(keyAt(2))) object->replaced |= bit(*method);
  lua_rawset(L, 1);
  return 0;
}

int release(lua_State* thread) {
  Instance** found = objects.find(lua_topointer(thread, 1));
  // Not every table with this metatable has a native half: construct() makes none for a class
  // without `create`.
  if (!found) return 0;
  Instance* object = *found;
  free_numbers.push_back(object->table);
  // The address must leave the map, as Lua can give it to a new table later.
  objects.erase(lua_topointer(thread, 1));
  delete object;
  return 0;
}

// --- classes as scripts see them

int construct(lua_State* thread) {
  Running running(thread);
  Class& type = classOfUpvalue();
  // Slot 1 is the class that was called, so it isn't counted.
  const int given = lua_gettop(L) - 1;
  lua_newtable(L);
  lua_pushvalue(L, lua_upvalueindex(2));
  Instance* object = type.create ? type.create() : nullptr;
  // Entered before the metatable is set: from then on the collector may call release(), which
  // looks here. The table lies at -2, under the metatable.
  if (object) objects.set(lua_topointer(L, -2), object);
  lua_setmetatable(L, -2);
  if (object) object->type = &type, object->table = hold(-1);
  // Values that scripts gave to native fields in the class itself. They lie among its members and
  // are written into each new object, since readField() would ask the native field and not see
  // them.
  for (const char* name : type.defaults) {
    lua_pushstring(L, name);
    Field& field = *fieldAt(type, -1);
    lua_pushvalue(L, -1);
    if (lua_rawget(L, lua_upvalueindex(1))) writeNative(*object, field, lua_gettop(L) - 1, lua_gettop(L));
    lua_pop(L, 2);
  }
  if (lua_islightuserdata(L, 2)) return 1;  // a copy, which gets its fields instead of an init
  // The object takes the place of the class, so init gets it as self with the arguments behind it.
  // For Bird(3, 4), `given` is 2 and slots 1 to 3 are passed on.
  lua_replace(L, 1);
  lua_getfield(L, lua_upvalueindex(1), "init");
  for (int i = 0; i <= given; ++i) lua_pushvalue(L, 1 + i);
  // Leaves the object alone on the stack as the result. Lua calls this itself if init slept,
  // otherwise it is called below.
  const auto finish = [](lua_State* thread, int, lua_KContext) { return lua_settop(thread, 1), 1; };
  lua_callk(L, given + 1, 0, 0, finish);  // an init may sleep
  return finish(L, 0, 0);
}

void forget(Class& type, int method) {
  std::erase_if(type.scripted, [&](auto& old) {
    return old.first == method && (free_numbers.push_back(old.second), true);
  });
}

void noteMethod(Class& type, int method, int function) {
  // The old entry goes first, so that a method has one entry at most and its number can be used
  // again.
  forget(type, method);
  // The native body put back in its place is no replacement. Neither is nil or any other value
  // that isn't a function.
  const lua_CFunction body = lua_tocfunction(L, function);
  if (lua_isfunction(L, function) && !(body && body == type.nativeMethod(method)))
    type.scripted.emplace_back(method, hold(function));
  // Built anew from all entries: clearing a single bit could hide another method that shares it.
  type.replaced = 0;
  for (auto& entry : type.scripted) type.replaced |= bit(entry.first);
}

// Members are stored in a table beside the class, not in the class's own. Lua therefore calls this
// at each assignment, also when the name already has a value.
int writeMember(lua_State* thread) {
  Running running(thread);
  Class& type = classOfUpvalue();
  if (int* method = type.body ? methods.find(keyAt(2)) : nullptr) noteMethod(type, *method, 3);
  if (fieldAt(type, 2)) {
    const char* name = lua_tostring(L, 2);
    // The name is taken out first, so that a second assignment doesn't list it twice and nil
    // removes it. What is stored is the pointer from `order`, because `name` belongs to Lua and
    // may be collected.
    std::erase_if(type.defaults, [&](const char* other) { return std::string_view(other) == name; });
    for (const char* known : type.body->order)
      if (!lua_isnil(L, 3) && std::string_view(known) == name) type.defaults.push_back(known);
  }
  lua_rawset(L, lua_upvalueindex(1));
  return 0;
}

int releaseClass(lua_State* thread) {
  Running running(thread);
  Class* type = &classOfUpvalue();
  for (auto& entry : type->scripted) free_numbers.push_back(entry.second);
  delete type;
  return 0;
}

Class& classAt(int index) {
  // luaL_getmetafield() pushes nothing if there is no such field, so the pop below is right only
  // after success.
  if (!lua_istable(L, index) || !luaL_getmetafield(L, index, "__class")) fail("a class is needed here, not " + kindAt(index));
  Class* type = static_cast<Class*>(lua_touserdata(L, -1));
  lua_pop(L, 1);
  return *type;
}

// newClass(class, body, members, metatable of its objects, metatable of the class): `body` is the class whose native
// side this one shares, `true` for a new native class, or nil.
int newClass(lua_State* thread) {
  Running running(thread);
  const Class* base = lua_istable(L, 2) ? &classAt(2) : nullptr;
  Class* made = new Class;
  if (base) made->name = base->name, made->body = base->body, made->line = base->line, made->create = base->create;
  // define() passes `true`, as a new native class has no body until define() sets it. A class
  // derived by a script gets the body of its base.
  const bool is_native = made->body || lua_toboolean(L, 2);
  // Gives the functions their three shared upvalues in the order that classOfUpvalue() and the
  // others count on.
  const auto fill = [&](int table, const luaL_Reg* functions) {
    lua_pushvalue(L, table);
    lua_pushvalue(L, 3), lua_pushvalue(L, 4), lua_pushlightuserdata(L, made);
    luaL_setfuncs(L, functions, 3);
    lua_pop(L, 1);
  };
  const luaL_Reg of_objects[] = {{"__newindex", writeField}, {"__gc", release}, {nullptr, nullptr}};
  const luaL_Reg of_fields[] = {{"__index", readField}, {nullptr, nullptr}};
  const luaL_Reg of_class[] = {{"__call", construct}, {"__gc", releaseClass}, {nullptr, nullptr}};
  const luaL_Reg of_members[] = {{"__newindex", writeMember}, {nullptr, nullptr}};
  if (is_native) fill(4, of_objects), fill(5, of_members);
  // Without native fields, the objects' __index stays as the script set it, which spares a call
  // into C++ at each lookup.
  if (made->body && !made->body->fields.empty()) fill(4, of_fields);
  fill(5, of_class);
  lua_pushlightuserdata(L, made);
  lua_setfield(L, 5, "__class");
  // Set last: Lua notes a table for finalizing only if __gc is already in the metatable at this
  // moment.
  lua_pushvalue(L, 5);
  lua_setmetatable(L, 1);
  return 0;
}

// includeMembers(class, base, dont_include, copy): what the class doesn't have yet. Functions are shared, records of
// defaults copied.
int includeMembers(lua_State* thread) {
  Running running(thread);
  const auto open = [](int index) {  // its native side; its members are then on the stack
    Class& type = classAt(index);
    luaL_getmetafield(L, index, "__index");
    return &type;
  };
  // From here on, slot 5 holds the members of the class and slot 6 those of the base.
  lua_settop(L, 4);
  Class& type = *open(1);
  const Class& base = *open(2);
  for (lua_pushnil(L); lua_next(L, 6); lua_pop(L, 1)) {
    lua_pushvalue(L, -2);
    const bool there = lua_rawget(L, 5) != LUA_TNIL;
    lua_pushvalue(L, -3);
    const bool refused = lua_rawget(L, 3) != LUA_TNIL;
    lua_pop(L, 2);
    if (there || refused) continue;
    lua_pushvalue(L, -2);
    lua_pushvalue(L, -2);
    // A table without a metatable is a record and goes through `copy`, so that two classes don't
    // change the same one. A table with a metatable, such as an object, is shared.
    if (lua_istable(L, -1) && !lua_getmetatable(L, -1)) {
      lua_pushvalue(L, 4);
      lua_insert(L, -2);
      lua_pushboolean(L, true);
      lua_call(L, 2, 1);
    } else if (lua_istable(L, -2)) lua_pop(L, 1);  // its metatable
    // A raw write, which passes by writeMember(). What that would have noted is made up for below.
    lua_rawset(L, 5);
  }
  if (!type.body) return 0;
  for (auto [method, function] : base.scripted) {
    pushHeld(function);
    lua_getfield(L, 5, methodName(method).c_str());
    // A replaced method counts only if this very function came across: the class may have its own,
    // or have refused this one.
    if (lua_rawequal(L, -1, -2)) noteMethod(type, method, lua_gettop(L));
    lua_pop(L, 2);
  }
  for (const char* name : base.defaults)
    if (std::find(type.defaults.begin(), type.defaults.end(), name) == type.defaults.end()) type.defaults.push_back(name);
  return 0;
}

// nativeFields(object): their names, in the order in which the class lists them.
int nativeFields(lua_State* thread) {
  Running running(thread);
  Instance* object = instanceAt(1);
  if (!object) return 0;
  lua_settop(L, 1);
  lua_getmetatable(L, 1);
  // The list is made once and kept in the metatable for all objects of the class, so whoever
  // receives it must not change it.
  if (lua_getfield(L, 2, "__fields") != LUA_TNIL) return 1;
  lua_newtable(L);
  lua_Integer position = 0;
  for (const char* name : object->type->body->order) lua_pushstring(L, name), lua_rawseti(L, -2, ++position);
  lua_pushvalue(L, -1);
  lua_setfield(L, 2, "__fields");
  return 1;
}

// ipairs(list): as in the language, but a text, which answers at every position, is refused: the walk would never end.
int eachOf(lua_State* thread) {
  Running running(thread);
  if (lua_type(L, 1) == LUA_TSTRING) fail("ipairs needs a list, not a text");
  luaL_checkany(L, 1);
  lua_pushcfunction(L, [](lua_State* thread) {
    // lua_geti() respects __index. At the end, the nil on top is the only result, and that ends
    // the loop.
    const lua_Integer next = luaL_checkinteger(thread, 2) + 1;
    lua_pushinteger(thread, next);
    return lua_geti(thread, 1, next) == LUA_TNIL ? 1 : 2;
  });
  lua_pushvalue(L, 1);
  lua_pushinteger(L, 0);
  return 3;
}

// --- globals with a native home

int readGlobal(lua_State* thread) {
  Running running(thread);
  GlobalBase** found = globals.find(keyAt(2));
  // Lua asks here only for names without an entry in the global table. One that is unknown here
  // too gives no result, which reads as nil.
  return found ? (*found)->push(), 1 : 0;
}

int writeGlobal(lua_State* thread) {
  Running running(thread);
  GlobalBase** found = globals.find(keyAt(2));
  // Other names become ordinary globals. Native ones must never be stored this way: a raw entry
  // would hide them from readGlobal() and writeGlobal().
  if (!found) return lua_rawset(L, 1), 0;
  if (!(*found)->take(3))
    fail(std::string((*found)->name) + " must be " + (*found)->kind() + ", not " + kindAt(3));
  return 0;
}

void openGlobals() {
  for (GlobalBase* global : declaredGlobals()) globals.set(intern(global->name), global);
  lua_pushglobaltable(L);
  lua_newtable(L);
  lua_pushcfunction(L, readGlobal), lua_setfield(L, -2, "__index");
  lua_pushcfunction(L, writeGlobal), lua_setfield(L, -2, "__newindex");
  lua_pushboolean(L, false), lua_setfield(L, -2, "__metatable");  // to scripts it is a plain table
  lua_setmetatable(L, -2);
  lua_pop(L, 1);
}

void registerClasses() {
  // Static objects of different files are built in no fixed order, so this goes in rounds. With
  // Character listed before its base Object, the first round defines Object and the second
  // Character.
  std::vector<const Registration*> waiting = registrations();
  while (!waiting.empty()) {
    const size_t before = waiting.size();
    std::erase_if(waiting, [](const Registration* next) {
      if (next->base && !*next->base) return false;
      *next->self = &define(next->name, next->base ? *next->base : nullptr, next->create);
      next->members();
      next->finish();
      return true;
    });
    // A round that defines nothing would repeat forever.
    if (waiting.size() == before) throw std::logic_error(std::string(waiting[0]->name) + " has a base that is no class");
  }
}

}  // namespace

Registration::Registration(const char* name, Class** self, Class** base, Instance* (*create)(), void (*members)(),
                           void (*finish)())
    : name(name), self(self), base(base), create(create), members(members), finish(finish) {
  registrations().push_back(this);
}

Opening::Opening(void (*body)()) { openings().push_back(body); }

GlobalBase::GlobalBase(const char* name) : name(name) { declaredGlobals().push_back(this); }

int alive() { return static_cast<int>(objects.size()); }

int methodNumber(const char* name) {
  MethodNames& known = methodNames();
  // One number for a name, whichever classes have it. Names must be numbered before open(), which
  // fills `methods` once.
  const auto [place, fresh] = known.numbers.emplace(name, int(known.names.size()));
  if (fresh) known.names.push_back(name);
  return place->second;
}
const std::string& methodName(int number) { return methodNames().names[number]; }

void fail(const std::string& message) {
  luaL_checkstack(L, LUA_MINSTACK, nullptr);
  const auto isBridge = [](std::string_view place) { return place.empty() || place.starts_with("src/script/"); };
  // Goes outward past C functions, which have no place, and past the bridge's own scripts. Each
  // rejected place is popped; the last stays, even at level 20, so that lua_concat() finds two
  // values.
  for (int level = 1; luaL_where(L, level), isBridge(lua_tostring(L, -1)) && level < 20; ++level) lua_pop(L, 1);
  lua_pushlstring(L, message.data(), message.size());
  lua_concat(L, 2);  // the nearest line of a script, and what is wrong there
  lua_error(L);
  std::abort();
}

Instance* instanceAt(int index) {
  if (lua_type(L, index) != LUA_TTABLE) return nullptr;
  Instance** found = objects.find(lua_topointer(L, index));
  return found ? *found : nullptr;
}

// stage.addChild(bird) calls a method on the bird: what it should add is missing.
static bool calledWithDot() {
  lua_Debug call;
  // Lua calls it "method" when the call was written with a colon, and "field" when with a dot.
  return lua_getstack(L, 0, &call) && lua_getinfo(L, "n", &call) && std::string_view(call.namewhat) == "field";
}

void failForArgument(int index, int number, const std::string& wanted) {
  // Argument 1 of a method lies at index 2, behind self; for a service both are 1, and there a dot
  // is right.
  const bool of_method = index > number, missing = lua_isnoneornil(L, index);
  fail("argument " + std::to_string(number) + " must be " + wanted + ", not " + kindAt(index) +
       (of_method && missing && calledWithDot() ? ": is there a dot where a colon belongs?" : ""));
}

std::string kindAt(int index) {
  // Asked first, since an object is a table to Lua. The wording is made to follow "not" in an
  // error.
  if (const Instance* object = instanceAt(index)) return "an object of " + object->type->name;
  switch (lua_type(L, index)) {
    case LUA_TNONE:
    case LUA_TNIL: return "nil";
    case LUA_TBOOLEAN: return lua_toboolean(L, index) ? "true" : "false";
    case LUA_TNUMBER: return "a number";
    case LUA_TSTRING: return "a text";
    case LUA_TTABLE: return "a table";
    case LUA_TFUNCTION: return "a function";
    default: return luaL_typename(L, index);
  }
}

void adopt(Class& type, int index) {
  if (!lua_istable(L, index)) return;
  // Leaves a table alone that already has a metatable, so adopting an object twice does no harm.
  if (lua_getmetatable(L, index)) return lua_pop(L, 1);
  // Made absolute, as the pushes below would shift a negative index.
  index = lua_absindex(L, index);
  Instance* object = type.create();
  objects.set(lua_topointer(L, index), object);
  object->type = &type;
  lua_rawgeti(L, LUA_REGISTRYINDEX, type.object_metatable);
  lua_setmetatable(L, index);
  object->table = hold(index);
  // What the table already holds under the names of native fields moves into the native half. A
  // value of the wrong kind raises an error.
  for (const char* name : type.order) {
    lua_pushstring(L, name);
    lua_pushvalue(L, -1);
    if (lua_rawget(L, index) != LUA_TNIL) {
      writeNative(*object, *fieldAt(type, -2), lua_gettop(L) - 1, lua_gettop(L));
      lua_pop(L, 1);
      lua_pushnil(L), lua_rawset(L, index);  // from here on it answers through the metatable
    } else lua_pop(L, 2);
  }
}

void push(const Instance* object) { object ? pushHeld(object->table) : lua_pushnil(L); }

void push(const Class& type) {
  lua_rawgeti(L, LUA_REGISTRYINDEX, type.object_metatable);
  lua_getfield(L, -1, "__metatable");
  lua_replace(L, -2);
}

void keep(Instance* owner, const void* slot, int index) {
  lua_pushvalue(L, index);
  push(owner);
  lua_insert(L, -2);
  // The address of `slot` is the key, which can't collide with a name that scripts use. The value
  // lives as long as the owner's table does, and the raw write doesn't reach writeField().
  lua_rawsetp(L, -2, slot);
  lua_pop(L, 1);
}

void pushKept(const Instance* owner, const void* slot) {
  push(owner);
  lua_rawgetp(L, -1, slot);
  lua_replace(L, -2);
}

bool pushReplaced(const Class& type, int method) {
  for (auto [number, function] : type.scripted)
    if (number == method) return pushHeld(function), true;
  return false;
}

bool pushReplaced(const Instance& object, int method) {
  // Native code can come here from deep in its own calls, where Lua has promised no free slots.
  luaL_checkstack(L, LUA_MINSTACK, nullptr);
  // The object's own function goes before the class's. The bit may stand for another method, so
  // name and type are checked.
  if (object.replaced & bit(method)) {
    push(&object);
    lua_pushstring(L, methodName(method).c_str());
    if (lua_rawget(L, -2) == LUA_TFUNCTION) return lua_replace(L, -2), true;
    lua_pop(L, 2);
  }
  return pushReplaced(*object.type, method);
}

bool pushMethod(const Instance& object, int method) {
  if (pushReplaced(object, method)) return true;
  // The native body comes last. Where there is none either, the result is false and nothing is
  // pushed.
  const lua_CFunction body = object.type->nativeMethod(method);
  return body && (lua_pushcfunction(L, body), true);
}

// What all native functions that scripts call have in common.
int enter(lua_State* thread, int (*body)(int given)) {
  Running running(thread);
  while (lua_gettop(L) && lua_isnil(L, -1)) lua_pop(L, 1);  // as if it weren't there
  int results = 0;
  std::string problem;
  try {
    results = body(lua_gettop(L));
  } catch (const std::exception& error) {
    // An exception without a text needs one, because an empty `problem` means success.
    problem = *error.what() ? error.what() : "something went wrong";
  }
  // Raised only after the catch block is left: lua_error() jumps away, and the exception would not
  // be ended properly from inside it.
  if (!problem.empty()) fail(problem);
  if (results >= 0) return results;
  // Undoes callNative()'s coding: -5 stands for a function with 3 arguments on the stack, -1 for a
  // plain yield without a call.
  const int arguments = -2 - results;  // of a Wait
  if (arguments < 0 && !lua_isyieldable(L)) fail("nothing can wait here: the engine is in the middle of a call");
  if (arguments < 0) return lua_yield(L, 0);
  const auto finish = [](lua_State* thread, int, lua_KContext below) { return lua_gettop(thread) - int(below); };
  // What lies under the function and its arguments: with 5 values and 2 arguments, that is 2.
  // Everything above it after the call is a result, also if the call slept and Lua runs `finish`
  // later.
  const int below = lua_gettop(L) - arguments - 1;
  lua_callk(L, arguments, LUA_MULTRET, below, finish);
  return finish(L, 0, below);
}

bool guard(const std::function<void()>& body, const std::function<void(const Any& error)>& handler) {
  using Handler = std::function<void(const Any&)>;
  const Balance balance;
  luaL_checkstack(L, LUA_MINSTACK, nullptr);
  lua_pushlightuserdata(L, const_cast<Handler*>(&handler));
  // As the message handler of lua_pcall(), it runs where the error arose, before the stack is
  // unwound.
  lua_pushcclosure(L, [](lua_State* thread) {
    Running running(thread);
    (*static_cast<const Handler*>(lua_touserdata(L, lua_upvalueindex(1))))(Any::at(1));
    return 0;
  }, 1);
  lua_pushlightuserdata(L, const_cast<std::function<void()>*>(&body));
  lua_pushcclosure(L, [](lua_State* thread) {
    // enter() takes a function pointer without captures, so the body travels through this
    // variable. It is read at once, before a guard inside the body can set it anew.
    static thread_local const std::function<void()>* running_body;
    running_body = static_cast<const std::function<void()>*>(lua_touserdata(thread, lua_upvalueindex(1)));
    return enter(thread, [](int) { return (*running_body)(), 0; });
  }, 1);
  return lua_pcall(L, 0, 0, -2) == LUA_OK;
}

Class& define(const char* name, Class* base, Instance* (*create)()) {
  lua_getglobal(L, "Class");
  lua_getglobal(L, base ? base->name.c_str() : "");
  lua_pushnil(L);
  lua_pushboolean(L, true);
  lua_call(L, 3, 1);
  luaL_getmetafield(L, -1, "__class");
  Class& made = *static_cast<Class*>(lua_touserdata(L, -1));
  lua_pop(L, 1);
  // A native class is its own body. Classes that scripts derive from it copy this pointer in
  // newClass().
  made.name = name, made.create = create, made.body = &made;
  made.line.push_back(&made);
  // Copies, not links: the base must have all its members by now, which registerClasses() sees to.
  if (base) made.fields = base->fields, made.order = base->order, made.natives = base->natives;
  luaL_getmetafield(L, -1, "__objects");
  made.object_metatable = luaL_ref(L, LUA_REGISTRYINDEX);
  // Held in the registry too, so that the class outlives a script's change to the global.
  lua_pushvalue(L, -1);
  luaL_ref(L, LUA_REGISTRYINDEX);
  lua_setglobal(L, name);
  return made;
}

void addMethod(Class& type, const char* name, int number, lua_CFunction function) {
  if (type.natives.size() <= size_t(number)) type.natives.resize(number + 1);
  // Must come before the assignment below: that leads to writeMember(), and noteMethod() would
  // take a function it doesn't find here for a script's replacement.
  type.natives[number] = function;
  lua_getglobal(L, type.name.c_str());
  lua_pushcfunction(L, function);
  lua_setfield(L, -2, name);
  lua_pop(L, 1);
}

void addField(Class& type, const char* name, Field field) {
  if (type.fields.empty()) {  // until now its objects found their methods without asking
    lua_rawgeti(L, LUA_REGISTRYINDEX, type.object_metatable);
    lua_getfield(L, -1, "__index");
    // Together with the old __index, these are the same upvalues in the same order as in
    // newClass().
    lua_pushvalue(L, -2), lua_pushlightuserdata(L, &type);
    lua_pushcclosure(L, readField, 3);
    lua_setfield(L, -2, "__index");
    lua_pop(L, 1);
  }
  const void* key = intern(name);
  // A name that the base already lists keeps its place, and just the access to it is replaced.
  if (!type.fields.find(key)) type.order.push_back(name);
  type.fields.set(key, field);
}

// As much work as the tick made: 3 microseconds a KB keep the heap within a few MB of what lives, at any load. What a
// long tick made, such as one that loads a mod, is spread over the next ones.
void collect() {
  static int before = lua_gc(L, LUA_GCCOUNT), owed = 0;
  // 500 KB cost 1500 microseconds; 2000 KB cost 6000, of which 4000 are spent now and 2000 stay
  // owed. A heap that shrank lowers the debt, but not below zero.
  owed = std::max(owed + 3 * (lua_gc(L, LUA_GCCOUNT) - before), 0);
  const int share = std::min(owed, 4000);
  owed -= share;
  const auto end = std::chrono::steady_clock::now() + std::chrono::microseconds(share);
  while (std::chrono::steady_clock::now() < end) lua_gc(L, LUA_GCSTEP, 0);
  // Measured after the steps, so that the next call counts what the tick made and not what was
  // freed here.
  before = lua_gc(L, LUA_GCCOUNT);
}

void collectAll() {
  lua_gc(L, LUA_GCCOLLECT);
  lua_gc(L, LUA_GCSTOP);
}

Any runEmbedded(const char* path) {
  for (const Embedded& script : embedded) {
    if (std::string_view(script.path) != path) continue;
    // The "@" marks the name as a file, so places in errors begin with its path, by which fail()
    // knows the bridge's own scripts.
    if (luaL_loadbuffer(L, script.text.data(), script.text.size(), (std::string("@") + path).c_str())) lua_error(L);
    lua_call(L, 0, 1);
    return Any::pop();
  }
  fail(std::string("the program holds no script ") + path);
}

void open(lua_State* state) {
  L = state;
  lua_gc(L, LUA_GCSTOP);
  lua_gc(L, LUA_GCINC, 0, 0, 6);  // steps of microseconds, where the usual ones take milliseconds
  lua_newtable(L);
  lua_newtable(L);
  // Weak values: the list alone doesn't keep an object, otherwise release() would never be called
  // for it.
  lua_pushliteral(L, "v");
  lua_setfield(L, -2, "__mode");
  lua_setmetatable(L, -2);
  held = luaL_ref(L, LUA_REGISTRYINDEX);
  // From here on, keyAt() of a method's name leads to its number.
  for (size_t number = 0; number < methodNames().names.size(); ++number)
    methods.set(intern(methodNames().names[number].c_str()), int(number));
  openGlobals();
  const luaL_Reg bridge[] = {{"newClass", newClass},
                             {"includeMembers", includeMembers},
                             {"nativeFields", nativeFields},
                             {nullptr, nullptr}};
  luaL_newlib(L, bridge);
  // An address that plain Lua code can't make up. Passed as the first argument to a class, it
  // tells construct() to leave out init.
  lua_pushlightuserdata(L, &held);
  lua_setfield(L, -2, "bare");
  lua_setglobal(L, "__bridge");  // classes.lua takes it and clears the global
  lua_register(L, "ipairs", eachOf);
  runEmbedded("src/script/texts.lua");
  runEmbedded("src/script/routines.lua");
  // Before registerClasses(), because define() calls the global `Class`.
  runEmbedded("src/script/classes.lua");
  for (const auto body : openings()) body();
  registerClasses();
}

// --- any value

Any& Any::operator=(const Any& other) {
  if (this == &other) return *this;
  // Takes a new registry reference for the copy; both sides will release their own.
  if (other.type_ > LUA_TNUMBER || other.type_ == LUA_TLIGHTUSERDATA) {
    other.push();
    return *this = pop();
  }
  release();
  type_ = other.type_, data_ = other.data_, integer_ = other.integer_;
  return *this;
}

Any Any::at(int index) {
  Any value;
  value.type_ = lua_isnone(L, index) ? LUA_TNIL : lua_type(L, index);
  switch (value.type_) {
    case LUA_TNIL: break;
    case LUA_TBOOLEAN: value.data_.truth = lua_toboolean(L, index); break;
    case LUA_TNUMBER:
      value.integer_ = lua_isinteger(L, index);
      if (value.integer_) value.data_.whole = lua_tointeger(L, index);
      else value.data_.number = lua_tonumber(L, index);
      break;
    default:
      lua_pushvalue(L, index);
      // The registry keeps the value alive, though no script may refer to it any more.
      value.data_.reference = luaL_ref(L, LUA_REGISTRYINDEX);
  }
  return value;
}

void Any::release() {
  if (type_ > LUA_TNUMBER || type_ == LUA_TLIGHTUSERDATA) luaL_unref(L, LUA_REGISTRYINDEX, data_.reference);
  // Now nil, so that a second release does nothing.
  type_ = LUA_TNIL;
}

void Any::push() const {
  switch (type_) {
    case LUA_TNIL: return lua_pushnil(L);
    case LUA_TBOOLEAN: return lua_pushboolean(L, data_.truth);
    case LUA_TNUMBER: return integer_ ? lua_pushinteger(L, data_.whole) : lua_pushnumber(L, data_.number);
    default: lua_rawgeti(L, LUA_REGISTRYINDEX, data_.reference);
  }
}

bool Any::operator==(const Any& other) const {
  Balance balance;
  push(), other.push();
  return lua_rawequal(L, -1, -2);
}

std::string Any::kind() const {
  Balance balance;
  push();
  return kindAt(-1);
}

lua_Integer Any::size() const {
  // Checked before anything is pushed, as fail() doesn't return.
  if (type_ != LUA_TTABLE && type_ != LUA_TSTRING) fail("a list is needed here, not " + kind());
  Balance balance;
  push();
  return lua_Integer(lua_rawlen(L, -1));
}

}  // namespace script
