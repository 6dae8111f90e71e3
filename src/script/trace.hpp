// Where the scripts are: for messages.
#pragma once

#include <string>

struct lua_State;

namespace script {

class Any;

// The calls that stand, from that level outwards, as the language lists them; but a method goes by its own name,
// whoever called it. Scripts get the same from debug.traceback.
std::string traceback(lua_State* thread, int level);

// The innermost running line that isn't the engine's own, "mods/abc/mod.lua:3: ", or nothing.
std::string lineOfMod();
// The line where an object's or a class's method begins, in the same form; nothing for the engine's own.
std::string lineOfMethod(const Any& owner, const std::string& method);
// How the bridge tells of what is allowed, but probably a mistake. The engine sees to it that it is told once.
inline void (*advise)(const std::string& text) = [](const std::string&) {};
// An error in a line that lineOfMod gave earlier, and not in the one that runs now.
[[noreturn]] void failInLine(const std::string& line, const std::string& message);

// Ends the program before the running script's next step, and tells the terminal where that was. For signals' handlers.
void stopWhereItRuns();

}  // namespace script
