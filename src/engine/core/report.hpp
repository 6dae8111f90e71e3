// What the engine tells the person at the keyboard and whoever reads its output.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace script {
class Any;
}

void say(const std::string& text);          // a line of the standard output
void warn(const std::string& text);         // "[WARNING] ...": something is wrong, and the engine goes on
void reportError(const std::string& text);  // "[ERROR] ...": something is lost, and the engine goes on
void openReport();                          // the scripts' print and warn go the same way

// About a mod's mistake that would come up every frame. It names the mod's line, and comes again when the next mod
// begins.
void warnOnce(const std::string& text);
// The same about a name that isn't among the keys of `known`, with a guess; if none is near, from the keys of `more`.
// Where no line of the mod runs, it names the one that holds the name.
void warnOfName(const std::string& text, const std::string& name, const script::Any& known, const script::Any& more);
void warnOfName(const std::string& text, const std::string& name, const script::Any& known);
// The same where the text itself says what it is about, such as an object of a map.
void warnOfContent(const std::string& text);
void forgetWarnings();
std::vector<std::string> latestWarnings();        // of this mod: they may tell why it failed later
inline const std::string* blamed_line = nullptr;  // while the engine does what a line asked for earlier

// For what the engine can do without, such as a file on a full disk: a std::runtime_error becomes a warning, once,
// which ends in `consequence`. False then.
bool tryOrWarn(const std::string& consequence, const std::function<void()>& task);

// The same for what scripts take part in, whose errors it also catches: the message, and nothing if all went well.
std::optional<std::string> problemOf(const std::function<void()>& work);
std::string messageOf(const script::Any& error);

// Scripts raise plain texts. "mods/abc/mod.lua:3: no such item: sword" tells where and what; if one error was passed on
// by another, the innermost place counts. Only a file with a line is a place: there may be none.
struct ErrorText {
  explicit ErrorText(const std::string& message);
  std::string place, what;
};

// The lines since the last call of forgetLines, for tests.
std::vector<std::string>& saidLines();
void forgetLines();
