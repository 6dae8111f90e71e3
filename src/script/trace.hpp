// Tells which lines of scripts are running, for messages.
#pragma once

#include <string>
#include <vector>

struct lua_State;

namespace script {

class Any;

// A stack traceback from that level on, like Lua's own, but with the names under which classes hold their methods. In
// scripts, debug.traceback returns the same.
std::string traceback(lua_State* thread, int level);

// The innermost running line that isn't in the engine's own scripts, "mods/abc/mod.lua:3: ", or an empty text.
std::string lineOfMod();
// The line where a method of an object or a class begins, in the same form. Empty for methods of the engine.
std::string lineOfMethod(const Any& owner, const std::string& method);
// Called by the bridge about what is allowed, but probably a mistake. The engine sets it, and shows a text once.
inline void (*advise)(const std::string& text) = [](const std::string&) {};
// Called when a script gives a class, an object or a table a method of a new name: it is the script's own, or misspelt.
inline void (*onNewMethod)(const Any& owner, const std::string& name) = [](const Any&, const std::string&) {};
// The names of the methods and hooks that the engine may call on a class's objects. None for any other table.
std::vector<std::string> declaredMethods(const Any& owner);
// The native classes whose global variables hold something else now, which can't make an object.
std::vector<std::string> lostClasses();
// Raises an error that names a line which lineOfMod returned earlier, instead of the running one.
[[noreturn]] void failInLine(const std::string& line, const std::string& message);

// Ends the program before the running script's next instruction, and prints a traceback. Signal handlers may call it.
void stopWhereItRuns();

}  // namespace script
