/*
 * Builds tracebacks that name methods by the tables holding them, and finds the script line or
 * definition that a message should point to. traceback lets Lua write out the stack, then rewrites
 * the lines by asking methodAt about the same levels. The coroutine library's resume and wrap are
 * replaced so that L follows the routine being run; stopWhereItRuns depends on this, since it
 * hooks L alone. The opening at the end installs these replacements along with debug.traceback.
 */
#include "script/trace.hpp"

#include <cstdio>
#include <cstdlib>
#include <sstream>

#include "platform/interruptions.hpp"
#include "script/values.hpp"

namespace script {
namespace {

// Replaces the table on top by the one that it takes its methods from. False if there is none.
bool climbToClass(lua_State* thread) {
  if (!luaL_getmetafield(thread, -1, "__index")) return false;
  // The first upvalue of a C closure takes its place, and the climb goes on there. A C function
  // without upvalues stays on top and fails the table test below.
  if (lua_iscfunction(thread, -1) && lua_getupvalue(thread, -1, 1)) lua_remove(thread, -2);  // one with native fields
  lua_remove(thread, -2);
  return lua_istable(thread, -1);
}

// The name under which the table on top, or its class, holds the function.
std::string nameHeldBy(lua_State* thread, const void* function) {
  // Ends the climb where a class leads back to itself through __index.
  constexpr int most_classes = 8;
  for (int step = 0; step < most_classes; ++step) {
    // An early return leaves key and value on the stack, so the caller has to restore the top. The
    // type test must precede lua_tostring, which would turn a number key into text in place and
    // confuse lua_next.
    for (lua_pushnil(thread); lua_next(thread, -2); lua_pop(thread, 1))
      if (lua_type(thread, -2) == LUA_TSTRING && lua_topointer(thread, -1) == function) return lua_tostring(thread, -2);
    if (!climbToClass(thread)) break;
  }
  return {};
}

// What the function at that level is called by its first argument, if it is a method.
std::string methodAt(lua_State* thread, int level) {
  lua_Debug call;
  if (!lua_getstack(thread, level, &call) || !lua_checkstack(thread, LUA_MINSTACK)) return {};
  const int top = lua_gettop(thread);
  lua_getinfo(thread, "fu", &call);
  const void* function = lua_topointer(thread, -1);
  // C functions report no parameters, so they get no name here.
  const bool has_self = call.nparams > 0 && lua_getlocal(thread, &call, 1) && lua_istable(thread, -1);
  const std::string name = has_self ? nameHeldBy(thread, function) : "";
  lua_settop(thread, top);
  return name;
}

bool isOfMod(const lua_Debug& function) {
  std::string_view source(function.source, function.srclen);
  if (!source.starts_with('@')) return false;
  source.remove_prefix(source.starts_with("@./") ? 3 : 1);  // as the hot swapper has it
  return !source.starts_with("src/") && !source.starts_with("data/");
}

// Only for a source that isOfMod accepted: the character dropped is its '@'.
std::string placeIn(const lua_Debug& function, int line) {
  return std::string(function.source + 1, function.srclen - 1) + ":" + std::to_string(line) + ": ";
}

int tracebackForScripts(lua_State* caller) {
  const Running running(caller);
  const int first = lua_isthread(L, 1) ? 2 : 1;
  lua_State* thread = first == 2 ? lua_tothread(L, 1) : L;
  const char* message = lua_tostring(L, first);
  if (!message && !lua_isnoneornil(L, first)) {
    lua_pushvalue(L, first);
    return 1;
  }
  // On the caller's own stack level 0 is this C function, so the default skips it; in another
  // thread level 0 is already of interest.
  const int level = int(luaL_optinteger(L, first + 1, thread == L ? 1 : 0));
  lua_pushstring(L, ((message ? std::string(message) + "\n" : "") + traceback(thread, level)).c_str());
  return 1;
}

// --- a routine that never calls the engine is the running thread all the same: it may be the one to stop

lua_CFunction resume_itself, wrap_itself, call_wrapped_itself;

int resumeRoutine(lua_State* caller) {
  const Running running(lua_isthread(caller, 1) ? lua_tothread(caller, 1) : caller);
  return resume_itself(caller);
}

int callWrappedRoutine(lua_State* caller) {
  const Running running(lua_tothread(caller, lua_upvalueindex(1)));
  // The original looks for its routine in upvalue 1 of the running closure, which is why
  // wrapRoutine puts it there.
  return call_wrapped_itself(caller);
}

int wrapRoutine(lua_State* caller) {
  wrap_itself(caller);
  call_wrapped_itself = lua_tocfunction(caller, -1);
  lua_getupvalue(caller, -1, 1);  // the routine
  lua_pushcclosure(caller, callWrappedRoutine, 1);
  return 1;
}

// Gives the function that stood there.
lua_CFunction replaceInLibrary(const char* library, const char* name, lua_CFunction function) {
  const Balance balance;
  lua_getglobal(L, library);
  lua_getfield(L, -1, name);
  lua_pushcfunction(L, function);
  lua_setfield(L, -3, name);
  return lua_tocfunction(L, -1);
}

const Opening trace_opening([] {
  replaceInLibrary("debug", "traceback", tracebackForScripts);
  resume_itself = replaceInLibrary("coroutine", "resume", resumeRoutine);
  wrap_itself = replaceInLibrary("coroutine", "wrap", wrapRoutine);
});

}  // namespace

std::string traceback(lua_State* thread, int level) {
  luaL_traceback(L, thread, nullptr, level);
  std::istringstream lines(lua_tostring(L, -1));
  lua_pop(L, 1);
  std::string trace;
  std::getline(lines, trace);
  for (std::string line; std::getline(lines, line); trace += "\n" + line) {
    int skipped = 0;
    // The marker stands for one level more than it prints: met at level 10, "skipping 5" goes on
    // at 16.
    if (std::sscanf(line.c_str(), "\t...\t(skipping %d", &skipped) == 1) level += skipped + 1;
    const size_t role = line.find(": in ");
    // A note about tail calls uses up no level; the loop's step still appends it.
    if (role == line.npos) continue;
    if (const std::string name = methodAt(thread, level++); !name.empty())
      line.replace(role, line.npos, ": in method '" + name + "'");
  }
  return trace;
}

std::string lineOfMod() {
  constexpr int deepest = 64;
  lua_Debug call;
  for (int level = 0; level < deepest && lua_getstack(L, level, &call); ++level) {
    lua_getinfo(L, "Sl", &call);
    if (isOfMod(call)) return placeIn(call, call.currentline);
  }
  return {};
}

std::string lineOfMethod(const Any& owner, const std::string& method) {
  const Any function = owner[method];
  if (!function.isFunction()) return {};
  lua_Debug definition;
  function.push();
  // The '>' takes the function off the stack.
  lua_getinfo(L, ">S", &definition);
  return isOfMod(definition) ? placeIn(definition, definition.linedefined) : "";
}

void failInLine(const std::string& line, const std::string& message) {
  if (line.empty()) fail(message);
  // The joined text is freed before lua_error jumps away; Lua keeps its own copy.
  lua_pushstring(L, (line + message).c_str());
  lua_error(L);
  std::abort();
}

void stopWhereItRuns() {
  const auto stop = [](lua_State* thread, lua_Debug*) {
    const Running running(thread);
    std::fprintf(stderr, "Stopped while a script ran without end.\n%s\n", traceback(thread, 0).c_str());
    std::_Exit(platform::Interruptions::exit_code);
  };
  // The traceback is left to the hook, as a signal handler may not allocate memory.
  lua_sethook(L, stop, LUA_MASKCOUNT, 1);
}

}  // namespace script
