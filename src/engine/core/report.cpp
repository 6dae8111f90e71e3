/*
 * Carries prints, warnings and errors to the console or the standard output, and takes error
 * messages apart. Warnings and errors go through tell, which hands them to the console if there is
 * one and else to say; a script's print goes straight to say. The warnings that come once share
 * the texts in given_once, so a text given by one of them is silent in the others until
 * forgetWarnings. openReport needs the Lua state to exist, as it sets print and warn among its
 * globals.
 */
#include "engine/core/report.hpp"

#include <cstdio>
#include <set>
#include <stdexcept>

#include "engine/core/vantora.hpp"
#include "script/trace.hpp"
#include "utils/typos.hpp"

namespace {

constexpr size_t most_lines = 2000;

std::string arguments(lua_State* thread) {
  std::string line;
  for (int i = 1; i <= lua_gettop(thread); ++i) {
    size_t length;
    const char* text = luaL_tolstring(thread, i, &length);
    line += (i > 1 ? "\t" : "") + std::string(text, length);
    // luaL_tolstring pushes its result. Left there, it would raise lua_gettop at each turn and the
    // loop would never end.
    lua_pop(thread, 1);
  }
  return line;
}

// Whether a piece of a message is a place in a script: "mods/abc/mod.lua:3".
bool isPlace(const std::string& piece) {
  const size_t colon = piece.rfind(':');
  const bool in_file = piece.find('.') < colon || piece.starts_with("[string ");
  return colon != std::string::npos && in_file && colon + 1 < piece.size() &&
         piece.find_first_not_of("0123456789", colon + 1) == std::string::npos;
}

}  // namespace

// The list is made at the first call, so it is ready however early something is said.
std::vector<std::string>& saidLines() {
  static std::vector<std::string> lines;
  return lines;
}

void forgetLines() { saidLines().clear(); }

void say(const std::string& text) {
  std::fwrite(text.data(), 1, text.size(), stdout);
  std::fputc('\n', stdout);
  std::fflush(stdout);
  // When the list is full, later lines are still printed but not kept: the first 2000 stay, not
  // the last.
  if (saidLines().size() < most_lines) saidLines().push_back(text);
}

// Through the console where there is one: it prints the line as well.
static void tell(const char* method, const char* mark, const std::string& text) {
  const script::Any console = Vantora ? Vantora->field("Console") : script::Any();
  if (console)
    script::invoke(console, method, text);
  else
    say(mark + text);
}

static std::vector<std::string> latest_warnings;
std::vector<std::string> latestWarnings() { return latest_warnings; }

void warn(const std::string& text) {
  constexpr size_t kept = 3;
  // A repeated warning moves to the end instead of standing twice: after A, B, C another A gives
  // B, C, A, and then D gives C, A, D.
  std::erase(latest_warnings, text);
  latest_warnings.push_back(text);
  if (latest_warnings.size() > kept) latest_warnings.erase(latest_warnings.begin());
  tell("warn", "[WARNING] ", text);
}

static std::set<std::string> given_once;
void warnOfContent(const std::string& text) {
  if (given_once.insert(text).second) warn(text);
}

void warnOnce(const std::string& text) {
  // The set holds the text without its place, so the same warning from another line of a mod stays
  // silent.
  if (given_once.insert(text).second) warn((blamed_line ? *blamed_line : script::lineOfMod()) + text);
}

void warnOfName(const std::string& text, const std::string& name, const script::Any& known) {
  warnOfName(text, name, known, {});
}

void warnOfName(const std::string& text, const std::string& name, const script::Any& known, const script::Any& more) {
  if (!given_once.insert(text).second) return;
  std::string line = blamed_line ? *blamed_line : script::lineOfMod();
  // Without a line of a script to blame, the registry is asked where the name is written.
  if (line.empty()) line = script::Any::global("Registry")["placeOfText"].call<std::string>(name);
  const std::string guess = utils::didYouMean(name, known);
  warn(line + text + (guess.empty() ? utils::didYouMean(name, more) : guess));
}

bool tryOrWarn(const std::string& consequence, const std::function<void()>& task) {
  try {
    task();
    return true;
  } catch (const std::runtime_error& problem) {
    const std::string text = std::string(problem.what()) + "; " + consequence + ".";
    // The same failure warns once, but each call still returns false.
    if (given_once.insert(text).second) warn(text);
    return false;
  }
}

void forgetWarnings() {
  given_once.clear();
  latest_warnings.clear();
}

void reportError(const std::string& text) { tell("error", "[ERROR] ", text); }

std::string messageOf(const script::Any& error) {
  // An error may be a table with its text in msg, or the text itself.
  return (error.isTable() ? error["msg"] : error).as<std::string>("unknown");
}

std::optional<std::string> problemOf(const std::function<void()>& work) {
  std::string message;
  if (script::guard(work, [&](const script::Any& error) { message = messageOf(error); })) return {};
  return message;
}

ErrorText::ErrorText(const std::string& message) {
  size_t start = 0;  // of what comes behind the place
  // Looks at the pieces between ": " in the first line, and the last place wins. "a.lua:3:
  // b.lua:7: no such key" gives the place "b.lua:7" and the rest "no such key"; without a place,
  // the whole message is kept as what.
  for (size_t from = 0, end; (end = message.find(": ", from)) < message.find('\n'); from = end + 2) {
    const std::string piece = message.substr(from, end - from);
    if (!isPlace(piece)) continue;
    place = piece;
    start = end + 2;
  }
  what = message.substr(start);
}

void openReport() {
  script::advise = warnOfContent;
  static constexpr luaL_Reg functions[] = {
      {"print",
       [](lua_State* thread) {
         say(arguments(thread));
         return 0;
       }},
      {"warn",
       [](lua_State* thread) {
         warn(arguments(thread));
         return 0;
       }},
      {nullptr, nullptr},
  };
  lua_pushglobaltable(script::L);
  luaL_setfuncs(script::L, functions, 0);
  lua_pop(script::L, 1);
}
