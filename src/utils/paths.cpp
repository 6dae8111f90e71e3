#include "utils/paths.hpp"

#include "platform/files.hpp"

namespace files = platform::files;

namespace utils {

std::string getDirname_(std::string_view path) {
  path = path.substr(0, path.rfind('/') + 1);
  while (path.size() > 1 && path.ends_with('/')) path.remove_suffix(1);
  return std::string(path);
}

// Visits what lies below a folder with its path from there, each folder before what it holds.
template <class F>
static void walk(const std::string& folder, const std::string& below, const F& visit) {
  for (const std::string& name : files::list(folder)) {
    const std::string path = folder + "/" + name;
    const auto info = files::info(path);
    const bool is_folder = info && info->folder;
    visit(below + name, is_folder);
    if (is_folder) walk(path, below + name + "/", visit);
  }
}

std::vector<std::string> getFilesRecursive_(std::string folder, std::optional<std::string> ending) {
  std::vector<std::string> found;
  walk(folder, "", [&](std::string path, bool is_folder) {
    if (is_folder || (ending && !path.ends_with(*ending))) return;
    if (ending) path.resize(path.size() - ending->size());
    found.push_back(path);
  });
  return found;
}

std::vector<std::string> findFiles_(std::string folder) {
  std::vector<std::string> found;
  walk(folder, "", [&](const std::string& path, bool) { found.push_back(path); });
  return found;
}

}  // namespace utils
