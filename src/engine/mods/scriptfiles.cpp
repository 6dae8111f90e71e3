/*
 * Turns Lua files into functions without running them. Both ways in go through pushCompiled, which
 * leaves the function on the Lua stack for its caller to pop, or raises a Lua error.
 */
#include "engine/mods/scriptfiles.hpp"

#include "engine/core/report.hpp"
#include "platform/files.hpp"

namespace files = platform::files;

namespace {

constexpr std::string_view extension = ".lua";
constexpr std::string_view byte_order_mark = "\xEF\xBB\xBF";

void pushCompiled(const std::string& path) {
  const std::string text = files::read(path);
  std::string_view code = text;
  // The buffer loader takes the bytes as they are, and Lua would stop at a byte order mark with a
  // syntax error.
  if (code.starts_with(byte_order_mark)) code.remove_prefix(byte_order_mark.size());
  if (luaL_loadbufferx(script::L, code.data(), code.size(), ("@" + path).c_str(), "t")) lua_error(script::L);
}

}  // namespace

script::Any compileScripts(const std::string& folder, const std::string& prefix) {
  const script::Any scripts = script::Any::table();
  if (!files::exists(folder)) return scripts;
  const files::Tree tree = files::below(folder);
  for (const std::string& problem : tree.refused) warn(problem);
  for (const auto& [path, is_folder] : tree.entries) {
    if (is_folder || !path.ends_with(extension)) continue;
    pushCompiled(folder + "/" + path);
    // With the prefix "data/", the file "actors/a.lua" gets the key "data/actors/a".
    scripts.set(prefix + path.substr(0, path.size() - extension.size()), script::Any::pop());
  }
  return scripts;
}

script::Function compileScript(const std::string& path) {
  pushCompiled(path);
  return script::Function(script::Any::pop());
}
