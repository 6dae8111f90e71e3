// Objects and classes as both sides see them.
#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include <lua.hpp>

#include "script/pointermap.hpp"

namespace script {

struct Class;
class Any;

inline lua_State* L = nullptr;  // the thread that is running now

// What every native class derives from.
class Instance {
 public:
  static constexpr bool service = false;  // true for a table of functions that take no self

  Class* type = nullptr;
  int table = 0;          // what scripts see, by its number in the list that `push` reads
  uint64_t replaced = 0;  // methods that scripts put onto this one object: a bit for each number, modulo 64

  virtual ~Instance() = default;
};

void push(const Instance* object);
void push(const Class& type);  // the class object of a native class
Instance* instanceAt(int index);  // null for anything but a living object
std::string kindAt(int index);    // as errors call it: "nil", "a text", "Character"
void adopt(Class& type, int index);  // makes the plain table there an object of the type, its entries the fields
[[noreturn]] void fail(const std::string& message);  // an error in the nearest line of a script
[[noreturn]] void failForArgument(int index, int number, const std::string& wanted);

// Hangs the value at `index` on `owner` under `slot`, and brings it back.
void keep(Instance* owner, const void* slot, int index);
void pushKept(const Instance* owner, const void* slot);

struct Field {
  void* (*member)(Instance&) = nullptr;
  void (*get)(const void* member) = nullptr;       // this and the next: one for all members of a type
  bool (*set)(void* member, int index) = nullptr;  // false: the value doesn't fit
  std::string (*expected)() = nullptr;
};

struct Class {
  std::string name;
  Class* body = nullptr;           // the native class that its objects are made of: itself, if it is native
  std::vector<const Class*> line;  // the native classes from the root down to that one
  Instance* (*create)() = nullptr;
  uint64_t replaced = 0;                      // as in Instance
  std::vector<std::pair<int, int>> scripted;  // replaced methods: the method's number and its function's
  std::vector<const char*> defaults;          // native fields for which the class has a value of its own

  // Of native classes only:
  std::vector<lua_CFunction> natives;  // by method number
  PointerMap<Field> fields;            // by the address of the script's text for the name
  std::vector<const char*> order;      // their names, as `pairs` meets them
  int object_metatable = LUA_NOREF;

  lua_CFunction nativeMethod(int number) const {
    return body && size_t(number) < body->natives.size() ? body->natives[number] : nullptr;
  }
};

template <class T>
inline Class* native = nullptr;  // the class object of a native class
template <class T>
inline T* only = nullptr;  // the one object of a service

template <class T>
T* castTo(Instance* object) {
  if (!object || !native<T>) return nullptr;
  const auto& line = object->type->line;
  const size_t depth = native<T>->line.size();
  return line.size() >= depth && line[depth - 1] == native<T> ? static_cast<T*>(object) : nullptr;
}
template <class T>
T* at(int index) {
  return castTo<T>(instanceAt(index));
}

// Makes `thread` the running one for the length of a call: scripts may call from one that the bridge hasn't met yet.
struct Running {
  explicit Running(lua_State* thread) : outer(std::exchange(L, thread)) {}
  ~Running() { L = outer; }
  Running(const Running&) = delete;
  lua_State* outer;
};

// Restores the stack's height at the end of a block. An error that leaves it lies on top, and whoever catches it clears
// the stack.
struct Balance {
  Balance() : state(L), top(lua_gettop(L)) {}
  ~Balance() {
    if (!std::uncaught_exceptions()) lua_settop(state, top);
  }
  Balance(const Balance&) = delete;
  lua_State* state;
  int top;
};

int methodNumber(const char* name);
const std::string& methodName(int number);

void open(lua_State* state);            // makes the class system, then every native class of the program
struct Opening {                        // what else scripts have from the start; runs before the native classes join
  explicit Opening(void (*body)());
};
Any runEmbedded(const char* path);      // runs one of the engine's own scripts: "src/engine/cutscene.lua"
void collect();                         // between ticks: a slice of the collector's work
void collectAll();                      // when a map or mod changes
int alive();                            // objects that the collector has not taken yet

// Runs `body`. An error is handed to `handler` while the failing stack still exists; the answer is then false.
bool guard(const std::function<void()>& body, const std::function<void(const Any& error)>& handler);

}  // namespace script
