#include "engine/mods/scriptfiles.hpp"

#include "platform/files.hpp"

namespace files = platform::files;

namespace {

constexpr std::string_view extension = ".lua";
constexpr std::string_view byte_order_mark = "\xEF\xBB\xBF";

void pushCompiled(const std::string& path) {
  const std::string text = files::read(path);
  std::string_view code = text;
  if (code.starts_with(byte_order_mark)) code.remove_prefix(byte_order_mark.size());
  if (luaL_loadbufferx(script::L, code.data(), code.size(), ("@" + path).c_str(), "t")) lua_error(script::L);
}

void compileBelow(const std::string& folder, const std::string& prefix, const script::Any& scripts) {
  for (const std::string& name : files::list(folder)) {
    const std::string path = folder + "/" + name;
    const auto about = files::info(path);
    if (about && about->folder)
      compileBelow(path, prefix + name + "/", scripts);
    else if (about && name.ends_with(extension)) {
      pushCompiled(path);
      scripts.set(prefix + name.substr(0, name.size() - extension.size()), script::Any::pop());
    }
  }
}

}  // namespace

script::Any compileScripts(const std::string& folder, const std::string& prefix) {
  const script::Any scripts = script::Any::table();
  if (files::exists(folder)) compileBelow(folder, prefix, scripts);
  return scripts;
}

script::Function compileScript(const std::string& path) {
  pushCompiled(path);
  return script::Function(script::Any::pop());
}
